// What players are praised for. Not there yet.
#pragma once
#include "core/engine.h"
#include "shell/popups/auto_open_queue.h"

class AchievementPopupController : public Component {
  public:
    static inline Ref<AchievementPopupController> instance;
    virtual bool HasNewAchievementAvailable() = 0;
};

class AchievementPopAnimation : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<AchievementPopAnimation> instance;
};
