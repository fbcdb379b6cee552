// Lessons for new players. There are none yet.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"

class Tutorial;

class TutorialManager : public Component {
  public:
    static inline Ref<TutorialManager> instance;
    bool tutorialRunning = false;
    void Init(const std::vector<Ref<Tutorial>>&) {}
    bool IsTutorialAvailable() const { return false; }
    void StartTutorial(std::function<void()>) {}
};
