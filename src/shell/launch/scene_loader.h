// Leads from scene to scene.
#pragma once
#include "core/engine.h"

class Sceneloader : public Component {
  public:
    static inline Ref<Sceneloader> instance;
    virtual void LoadFirstScene() = 0;
};
