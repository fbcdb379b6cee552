// Throws food away. Not there yet.
#pragma once
#include "core/engine.h"

class ThrowInDustbin : public Component {
  public:
    static inline Ref<ThrowInDustbin> instance;
    bool Move = false;
};

class Dustbin_Mover : public Component {
  public:
    bool isTrowingOnlyItem = false;
    Ref<Node> DustbinObject;
    void MoveToDustbinCall() {}
};
