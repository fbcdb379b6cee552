// The step from the map into a level: what the level asks for, what it pays, where its key lies, the boosters to take
// along, and Play. Playing takes a life and the chosen boosters.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/save/save_keys.h"
#include "core/state/level_config.h"
#include "map/levels/level_buttons.h"

class MyBooterButton;
class PanelRopePackButtonController;
class PopOpenCloseAnim;
enum class LevelKind;
enum class RewardType : int;
namespace engine {
class Button;
}

class NewLevelPanel : public First<NewLevelPanel> {
  public:
    enum PanelState { Default, BuildupEvent, BonusLevel };  // a level of the map, or of an event
    static inline int numberOfOpenSidePanels = 0;           // of team competitions, beside the popup
    bool isRopesPlaceTaken = false;                         // where the rope advertises, help is offered
    static constexpr RewardType noRecommendation{30};

    PanelState currentPanelState = Default;
    int LevelID = 1, SubLevelID = 1;  // sub-level 4: all three are won, and the third is played again
    bool ContainsKey = false;
    std::shared_ptr<const LevelConfig> config;  // none when the level is missing
    RewardType _RecommendedBooster = noRecommendation;
    bool isOpenBoosterInfo = false;
    LevelKind kind() const;

    // --- The look, see level_popup_view.cpp
    Ref<PopOpenCloseAnim> PopAnimInstance;
    Ref<Frame> ribbon;
    Ref<Label> LevelHeaderText;
    struct Aim {  // a card with a picture, which tells more when it is tapped
        Ref<Node> card;
        Ref<Picture> image;
        Ref<Label> caption, text;
    };
    Aim target, mainConstraint, specialConstraint;
    std::array<Ref<MyBooterButton>, 4> boosters;  // by SelectBoosterKey
    std::array<Ref<Picture>, 3> stars;
    std::array<Ref<Label>, 3> gemsText;  // the diamonds that each sub-level pays
    Ref<Node> KeyOnLevel, RecommendedBooster;
    Ref<Node> buildupLogo, NonExtraShiftObj, extraShiftStar, hardLevelAnimation;
    Ref<Node> boosterInfo;  // what the boosters do
    Ref<Button> playButton, upgradeButton;
    Ref<Node> note;  // below the panel: why this level
    Ref<Picture> noteIcon;
    Ref<Label> noteText;
    Ref<Button> newestButton;
    Ref<PanelRopePackButtonController> rope;

    struct Opening {
        PanelState why;
        ButtonState state;
        int level, subLevel, keyPosition;
    };
    void InitAndOpenPanel(const Opening& opening);
    void PlayGameNow();
    // With a booster that costs nothing. The start may take a while, or not come about: `started` tells.
    void PlayGameWithGift(std::optional<SelectBoosterKey> booster, std::function<void()> started);
    void ClosePanel();
    void MakeWay();  // for what it led to: it comes back afterwards
    bool comesBack() const { return comingBack_.running(); }
    void StayAway() { comingBack_.stop(); }
    void UpgradeNowClick();
    void openOtherLevel();  // of which the note speaks
    void OpenBoosterInfoPanel();
    void CloseBoosterInfoPanel();
    bool DeductLife();
    static bool IsCovered();  // by the shop or the loading screen
    void onWake() override;

  private:
    void SetConfigFile();
    void CheckForUpgradeButtonAvailbility();
    void SetBoosterBtns();
    void SetLevelDetails();
    void SetTargetDetails();
    void SetupLevelDifficultySpritesAndObjs();
    void SetupUnlockedLevel();
    void SetRecommendedBooster();
    void setNote();
    void SetGemsAmount();
    void OpenRopePanel();
    void closeOthers();
    bool isExtraShift() const { return state_ == ButtonState::ExtraShift; }
    bool isWonElsewhere() const;
    bool goOnFromWonElsewhere();  // to the next stage; false: there is nothing to go on from
    void ContinueToPlay(bool forced);
    void askForLives();
    void startLevel();
    void recordStart();
    bool takesAlong(SelectBoosterKey booster) const;
    void InvokeEffectAfferLoaderClosed();

    Routine comeBack();

    ButtonState state_{};  // of the button that led here
    int keyPosition_ = 0;
    RoutineHandle comingBack_;
    std::optional<SelectBoosterKey> gift_;
    std::function<void()> giftTaken_;
    int other_ = 0;  // the level that the note leads to
    Subscriptions whileOpen_, elsewhere_;
};

// Explains a target or a limit when its picture is tapped.
class LevelTargetInfoDisplayer : public Component {
  public:
    std::string InfoToDisplay = "Complete the target to win the level!";
    Ref<Label> ItemPopText;
    Ref<Node> InfoPop;
    Vec2 offset{0, 56};
    void InitializePopInfos(const Picture& icon);

  private:
    Sequence showing_;
};
