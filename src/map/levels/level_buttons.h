// The level buttons on the map's road: how far each level is, where its key lies, and the way into its start popup.
// They are made once and shown anew for each restaurant.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class UserDisplayer;
namespace engine {
class Label;
}

enum class ButtonState { Locked, Unlocked, Hard, FullyCompleted, ExtraShift };

class MyLevelButtonNew : public Component {
  public:
    int LevelID = 0;                            // of the whole game
    int LevelIndex = 0;                         // sub-levels won, 0 to 3
    int CurrentTruckID = 1, LatestTruckID = 1;  // its restaurant, and that of the highest unlocked level
    int LastUnlocked = 0;
    int KeyHolderPosID = 3;  // the sub-level that carries the key, from 0; 3: no key to be seen
    ButtonState LevelButtonState{};

    Ref<Picture> LevelButtonStateImage;
    Ref<Label> LevelText;
    Ref<Node> KeyHolder;
    Ref<Node> likesMark;  // a stage that is left brings likes, and an event asks for them
    Ref<UserDisplayer> userDisplayer;
    std::vector<Ref<Picture>> Stars;
    std::vector<Vec2> keyPositions{{-50, 55}, {-2, 60}, {45, 55}};

    void SetLevelButton();
    ButtonState DetectSetButtonState();
    void SetKeyHolderToPos(int position);
    int GetLevelIndex() const;
    void OpenLevelPanel();
    void OpenNoLevelsAvailable();
    void lookLocked();                         // until that effect, or for a few seconds if it doesn't come
    Routine SetFirstTimeUnlocked(float wait);  // the effect on a level that has just opened
    Node& GetButtonObject() const { return LevelButtonStateImage->node(); }

  private:
    void showFace(ButtonState state);
    void showStars(int count);
    bool bringsLikes() const;
    static inline bool areLikesWanted_ = false;  // since the levels were placed
    friend class LevelsInitializer;
};

class AllLevelButtonsContainer : public First<AllLevelButtonsContainer> {
  public:
    std::vector<Ref<MyLevelButtonNew>> AllLevelButton;  // as many as the largest restaurant needs
};

class LevelsInitializer : public First<LevelsInitializer> {
  public:
    std::vector<Ref<MyLevelButtonNew>> AllActiveButtons;  // of the shown restaurant, in order
    std::vector<Ref<Node>> containers;                    // the pages, ten levels each
    Ref<Node> UnusedLevelParent;
    bool IsFirstTimeUnlocked = false;  // a level has opened since the player last looked at one
    Ref<MyLevelButtonNew> FirstTimeUnlockedButton;
    Ref<Group> canvas;

    void InitializeLevels(int restaurant, bool doNotJump);
    void CheckForMissingKeys(int restaurant);
    bool IsNewEffectAvailable() const { return IsFirstTimeUnlocked && FirstTimeUnlockedButton; }
    void TurnOnOffCanvas(bool shown);

  private:
    bool isNewEffectToCome() const;
    void placeButtons(int restaurant, int highest, int latest);
    void jumpToNextJob(int restaurant, int highest);
};

// Shows which level comes next, or was chosen: it glows and bounces.
class LevelButtonGlowController : public First<LevelButtonGlowController> {
  public:
    Ref<Node> GlowObj, Pin;
    void ChangeGlowPosToButton(int level);
    void hopTo(int level);
    void Hide();

  private:
    Ref<Node> chosen_;
};

// The levels that are marked hard, and those that can be played once more when all of their restaurant is done.
class ExtraShiftScript : public First<ExtraShiftScript> {
  public:
    std::vector<int> extraShiftLevels, hardLevels;
    bool IsExtrashiftAllowOnLevelButton = false;  // in the restaurant looked at last

    void TruckReadyForExtraShift(int restaurant);
    bool CheckForExtraShift_New(int level) const;
    bool CheckHardLevel(int level) const;
};
