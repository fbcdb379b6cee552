// Small popups that explain the thing the player has just tapped: a speech bubble with words or rewards, the same
// bubble with buttons, and the hint that lies over the whole screen.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"

class HintInfo;
class InputTouchDetector;
class OtherPopup;
class SeasonPassInfoPopUpReward;
class TutorialView;
struct RewardDataType;
namespace engine {
class Button;
class Label;
}  // namespace engine

enum class InfoPopUpLayoutType { HORIZONTAL, VERTICAL };  // above or below the thing; left or right of it

struct InfoMessageTheme {
    Color textColor{1, 1, 1, 1};
    int textSize = 15;
    bool isUseOutline = true;
    Color outlineColor = Color::hex(0x0c2a71);
};

// How a bubble finds its place beside a thing: on the side that faces the middle of the screen, within the safe area.
class InfoBubble : public Component {
  public:
    Ref<Node> mainParent;          // stands on the thing
    Ref<Node> mainPopUpTransform;  // the arrow's frame, turned towards the thing
    Ref<Node> imageBgParent;       // the bubble, moved along the thing's side
    Ref<Node> popUpBGImage;
    Ref<Node> contentParent;
    Vec2 popUpContentOffset;  // around the content
    bool isIn = false;
    InfoPopUpLayoutType infoPopUpLayoutType{};

  protected:
    void standOn(Node& thing, InfoPopUpLayoutType layout);
    void place(Vec2 contentSize);
    void popIn(std::function<void()> done = {});
    void popOut();

  private:
    Vec2 towardsMiddle_;
};

class RewardInfoPopUp : public InfoBubble {
  public:
    Ref<Label> informationText;         // a plain message
    Ref<Label> informationMeshProText;  // a message with an icon in it
    Ref<Node> rewardsContentParent;
    std::vector<Ref<SeasonPassInfoPopUpReward>> seasonPassInfoPopUpRewards;
    std::vector<Ref<Node>> plusSigns;  // between rewards
    int maxItemCountInRow = 3;
    Ref<Node> ArrowImageFollow;

    // An icon is a picture's name; "{0}" in the message stands for it.
    void OnShowPopUpInformation(const std::string& message, const std::vector<RewardDataType>& rewards, Node& thing,
                                InfoPopUpLayoutType layout, const InfoMessageTheme* theme = nullptr);
    void OnShowPopUpInformation(const std::string& message, const std::string& icon,
                                const std::vector<RewardDataType>& rewards, Node& thing, InfoPopUpLayoutType layout,
                                const InfoMessageTheme* theme = nullptr);
    void OnShowPopUpInformation(const std::string& message, Node& thing, InfoPopUpLayoutType layout,
                                const InfoMessageTheme* theme = nullptr, bool closesOnTouch = false);
    void OnShowPopUpInformation(const std::string& message, const std::string& icon, Node& thing,
                                InfoPopUpLayoutType layout, const InfoMessageTheme* theme = nullptr,
                                bool closesOnTouch = false);
    void OnShowPopUpInformation(const std::vector<RewardDataType>& rewards, Node& thing, InfoPopUpLayoutType layout);
    void HidePopUp();
    void SetTheme(const InfoMessageTheme* theme);
    int GetPlusSignCount(const std::vector<RewardDataType>& rewards) const;

  private:
    struct Content;
    void show(const Content& content, Node& thing, InfoPopUpLayoutType layout);
    Routine closeSoon();
    RoutineHandle closing_;
};

enum class UserPossibleAction { block, kick, promote, demote, delete_, usewildcard };
struct UserActionButton {
    UserPossibleAction buttonType{};
    std::function<void()> buttonClickAction;
};

class UserActionPopup : public InfoBubble {
  public:
    static inline Ref<UserActionPopup> Instance;
    struct MyButton {
        UserPossibleAction buttonType{};
        Ref<Button> button;
    };
    std::vector<MyButton> AllButtons;

    void ShowUserActionPopup(const std::vector<UserActionButton>& buttons, Node& thing, InfoPopUpLayoutType layout);
    void HidePopUp();

    void onWake() override { Instance = this; }
    void onFrame() override;

  private:
    RoutineHandle hideCo_;
};

// The hint over the whole screen behind an "i" button: up to four pieces slide in from the corners and float.
class HintInfo : public Component {
  public:
    Ref<Node> hintParent;
    Ref<Graphic> blackBg;
    Ref<Node> topLeftObj, topRightObj, bottomLeftObj, bottomRightObj;
    std::function<void()> OnOpenEvent;
    bool WantToDestroy = false;  // when it closes
    bool IsKeyHint = false;      // the top bar's
    float blackBGFadeMax = .8f;
    bool waitForClose = false;  // it is open: only then does it close
    Ref<OtherPopup> otherPopup;
    std::string StartTime, EndTime;

    void ShowHint(bool withCalendar);
    void CloseHint();
    void SetTime(std::string start, std::string end);
    void ActicateEventCalenderBtn();

    void onWake() override;
    void onEnable() override;

  private:
    struct Corner {
        Ref<Node> piece;
        Vec2 place;
    };
    std::vector<Corner> corners_;
};

// One button that pops up at a place and goes again.
class WildCardButtonScript : public Component {
  public:
    Ref<Button> Btn;
    Ref<Label> BtnText;
    void AddClickEvent(std::function<void()> click, const std::string& textKey);
    void OnClick();
};

class WildcardButtonController : public Component {
  public:
    static inline Ref<WildcardButtonController> instance;
    std::string ViewButtonPrefab;  // a template's path
    Ref<WildCardButtonScript> cloneView;
    void ShowUserActionPopup(std::function<void()> click, Node& place, const std::string& textKey);

    void onWake() override { instance = this; }

  private:
    Sequence showing_;
};

// What outlives the scenes: the tutorial's view and the shared info bubble.
class CommonPanelHandler : public Component {
  public:
    static inline Ref<CommonPanelHandler> instance;
    Ref<TutorialView> tutorialView;
    Ref<RewardInfoPopUp> MessageRewardInfoPopup;

    void onWake() override;
};
