// The hidden panel on the map from which a tester jumps to a level, sets diamonds and boosters, and takes the features'
// short cuts. Four taps on unseen places reveal its switch; the switch asks for the passcode, and only that shows it.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/ui/ui.h"

class TestModule : public First<TestModule> {
  public:
    static inline bool IsCompleteThisLevel = false;       // "Play" wins the level; outlasts the map's reloading
    static inline bool _Cheat_MinigameUnlockAll = false;  // nothing reads it
    Ref<TextField> InputFieldSaveLevels, InputFieldJustUnlock, InputFieldEnterPasscode;
    Ref<Node> TestModuleObject, passcodeCard, reopenButton;
    Ref<Switch> MyToggle;
    Ref<Button> AdToggleBtnImg;
    std::vector<Ref<Node>> TestButtons;  // for testers' devices only
    std::vector<int> TapCodes;
    bool IsTapCheckingAllowed = false;
    int ToLevel = 0, _cheatChangeValue = 50;

    static bool IsTestModuleOn();

    // --- The way in
    void CheckTapCode(int Code);
    void TurnOnOffTestModule();
    void OnApplyButtonClick();

    // --- What it does
    void CompletedThisLevel();
    static void _CheatMinigameUnlockStatus(bool status) { _Cheat_MinigameUnlockAll = status; }
    static void _CheatBonusLevelUnlockStatus(bool status);
    void _CheatSetBoosterValue() const;
    void AdToggle();

    void onWake() override;

  private:
    void SetTestBtn();
    void VerifyUser();
    Routine SaveToLevels();
    void JustUnlockTo(int diamonds, bool restart);
};

// Names in the debug log all that is animated, each time it is enabled.
class TestScript : public Component {
  public:
    void onEnable() override;
};

void buildTesterPanel(Node& screen);
