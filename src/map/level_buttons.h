// The map's level buttons. Not there yet.
#pragma once
#include <vector>

#include "core/engine.h"

// Describes a level button by its level, its state and the node of its key, and shares one list of
// the active buttons; users test the instance and the entries for null first.
enum class ButtonState { Locked, Unlocked, Hard, FullyCompleted, ExtraShift };

class MyLevelButtonNew : public Component {
  public:
    int LevelID = 0;
    Ref<Node> KeyHolder;
    ButtonState LevelButtonState{};
    void OpenLevelPanel() {}
    Routine SetFirstTimeUnlocked(float) { co_return; }
};

class LevelsInitializer : public Component {
  public:
    static inline Ref<LevelsInitializer> instance;
    std::vector<Ref<MyLevelButtonNew>> AllActiveButtons;
    Ref<MyLevelButtonNew> FirstTimeUnlockedButton;
    bool IsNewEffectAvailable() const { return false; }
    void TurnOnOffCanvas(bool) {}
};
