// Shows which rule of the level was broken. Not there yet.
#pragma once
#include "core/engine.h"

class ConstraintMover : public Component {
  public:
    static inline Ref<ConstraintMover> instance;
    void StartMoving(Node&) {}
};
