// Small popups that explain the thing the player has just tapped: a speech bubble with words or rewards, the same
// bubble with buttons, and the hint that lies over the whole screen.
#pragma once
#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class HintInfo;
class OtherPopup;
struct RewardDataType;
namespace engine {
class Button;
class Label;
}  // namespace engine

enum class InfoPopUpLayoutType { HORIZONTAL, VERTICAL };  // above or below the thing; left or right of it

struct InfoMessageTheme {
    Color textColor = Color::hex(0x5b2e12);
    int textSize = 22;
    bool isUseOutline = false;
    Color outlineColor = Color::hex(0x0c2a71);
};

// A speech bubble beside a thing: on the side that faces the middle of the screen, moved along it to stay within the
// safe area. It doesn't cover the thing's own words, and as little as it can of what can be tapped. It stands on a
// Screen of its own.
class InfoBubble : public Component {
  public:
    Ref<Node> mainParent;  // stands on the thing
    Ref<Node> popUpBGImage, contentParent, ArrowImageFollow;
    Vec2 popUpContentOffset{48, 40};  // around the content
    bool isIn = false;

    void onWake() override;

  protected:
    void showBeside(const Node& thing, InfoPopUpLayoutType layout, Vec2 contentSize);
    void popOut();
    Sequence popping_;
};
void buildBubble(InfoBubble& bubble);  // its look, without content

class RewardInfoPopUp : public InfoBubble {
  public:
    Ref<Label> informationText;
    Ref<Node> rewardsContentParent;
    int maxItemCountInRow = 4;

    // A message may hold "{0}", the place of its icon, which is a picture's name.
    void OnShowPopUpInformation(std::string message, const std::vector<RewardDataType>& rewards, const Node& thing,
                                InfoPopUpLayoutType layout, const InfoMessageTheme& theme = {},
                                std::string_view icon = {});
    void OnShowPopUpInformation(std::string message, const Node& thing, InfoPopUpLayoutType layout,
                                const InfoMessageTheme& theme = {}, bool closesOnTouch = false,
                                std::string_view icon = {});
    void OnShowPopUpInformation(const std::vector<RewardDataType>& rewards, const Node& thing,
                                InfoPopUpLayoutType layout);
    void stay();  // until it is hidden, and not only for as long as it takes to read
    void HidePopUp();
    void SetTheme(const InfoMessageTheme& theme);

    void onWake() override;
    void onFrame() override;

  private:
    void show(std::string message, std::string_view icon, const std::vector<RewardDataType>& rewards, const Node& thing,
              InfoPopUpLayoutType layout);
    Vec2 showRewards(const std::vector<RewardDataType>& rewards);
    Routine closeSoon();
    bool closesOnTouch_ = false, stays_ = false;
    Ref<Node> panel_;  // on which the thing stands: the bubble goes with it
    RoutineHandle closing_;
    Subscriptions listening_;
};

// The hint over the whole screen behind an "i" button: up to four pieces slide in from the corners and float. All
// hints of events are kinds of this one.
class HintInfo : public Component {
  public:
    Ref<Node> hintParent;
    Ref<Graphic> blackBg;
    Ref<Node> topLeftObj, topRightObj, bottomLeftObj, bottomRightObj;
    std::function<void()> OnOpenEvent, ClosePanelEvents;
    bool WantToDestroy = false;  // when it closes
    bool IsKeyHint = false;      // the top bar's
    float blackBGFadeMax = .8f, fadeSeconds = .2f;
    std::array<float, 4> slideSeconds{.5f, .6f, .7f, .8f};  // of the pieces, in the order above
    bool waitForClose = false;                              // it is open: only then does it close
    Ref<OtherPopup> otherPopup;                             // added when it is missing
    std::string StartTime, EndTime;

    void ShowHint(bool withCalendar);
    void CloseHint();
    void SetTime(std::string start, std::string end);
    void ActicateEventCalenderBtn();

    void onWake() override;

  private:
    virtual void bringContentIn(Sequence& opening);  // which has dimmed the screen so far
    void slideIn(Sequence& opening, const Ref<Node>& corner, Vec2 place, float seconds);
    Vec2 topLeftObjPos, topRightObjPos, bottomLeftObjPos, bottomRightObjPos;
};

// What outlives the scenes: the lessons' view below its node, and the shared info bubble.
class CommonPanelHandler : public First<CommonPanelHandler> {
  public:
    Ref<RewardInfoPopUp> MessageRewardInfoPopup;

    void onWake() override;
};
