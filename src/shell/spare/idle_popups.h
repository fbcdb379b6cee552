// Popups that nothing opens: what can be done with a player, a question about the game, one with up to three answers, a
// caption for what is still to come, and a service that proves the connection before it runs an action.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "shell/popups/event_panel.h"
#include "shell/popups/info_popups.h"
#include "shell/popups/popup.h"

class IN_OUT_Pop;
namespace engine {
class Button;
class Label;
}  // namespace engine

enum class UserPossibleAction { block, kick, promote, demote, delete_, usewildcard };
struct UserActionButton {
    UserPossibleAction buttonType{};
    std::function<void()> buttonClickAction;
};

class UserActionPopup : public Single<UserActionPopup, InfoBubble> {
  public:
    struct MyButton {
        UserPossibleAction buttonType{};
        Ref<Button> button;
    };
    std::vector<MyButton> AllButtons;  // in a column on the content

    void ShowUserActionPopup(const std::vector<UserActionButton>& buttons, const Node& thing,
                             InfoPopUpLayoutType layout);
    void HidePopUp();

    void onWake() override;
    void onFrame() override;

  private:
    RoutineHandle hideCo;
    Routine hideSoon();
};

class FeedbackPopupController : public Single<FeedbackPopupController, EventBasePanelInitialzer> {
  public:
    static constexpr const char* FeedbackKey = "FeedbackKey";
    static constexpr const char* FeedbackKey_LastOpenedTruck = "FeedbackKey_LastOpenedTruck";
    struct FeedbacData {
        int TruckNo = 0;
        std::string Header, Quote;  // text keys
    };
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> QuoteText;
    Ref<Node> HeaderText;  // the panel whose ribbon shows it
    std::vector<FeedbacData> feedbacDatas;

    bool CheckOpenCondition() const { return false; }  // it never adds itself to the queue
    void AddInAutoPoupIfConditionMatched() {}
    void OpenPopup();
    void ClosePopup();
    void YesClick();
    void NoClick();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "FeedPop"; }

    void onStart() override;
};

// As many answers as are given, up to its slots.
class DynamicConfirmationPopupController : public Single<DynamicConfirmationPopupController, PopOpenCloseAnim> {
  public:
    struct ConfirmationBtn {
        Ref<Button> btn;
        Ref<Label> btnText;
    };
    std::vector<ConfirmationBtn> confirmationBtns;
    Ref<Label> QuoteText;
    Ref<Node> HeaderText;         // the panel whose ribbon shows it
    bool IsCustomCanvas = false;  // shows on these two instead of the scene's
    Ref<Node> CustomCanvas;
    Ref<Graphic> CustomBlackBG;

    void OpenPopup(const std::string& headerKey, const std::string& messageKey,
                   const std::vector<std::function<void()>>& actions);
    void ClosePopup() { ClosePanel(); }
};

class EventComingSoonScript : public Component {
  public:
    Ref<Node> MyPanel;
    Ref<Group> MyCanvasGroup;
    Ease CustomEase = Ease::linear;
    bool isAnimating = false;

    bool CheckAnimateObject() const { return !MyPanel || !MyCanvasGroup; }
    void OpenComingSoonTextAnim();
    void On();
    void ClosePanel();

    void onStart() override;

  private:
    Sequence moving_;
};

class NoInternetActionPopUp : public First<NoInternetActionPopUp> {
  public:
    Ref<IN_OUT_Pop> InternetConnectionProblemPopUp;  // the action can do without
    Ref<IN_OUT_Pop> InternetActionProblemPopUp;      // it can't
    Ref<IN_OUT_Pop> currentPopUp;
    std::function<void()> actionToCall;
    bool isInternetMust = false;

    void PerformActionIfInternet(std::function<void()> action, bool isInternetMust);
    void OnButtonClick_Enter();
    void OnButtonClick_TryAgain();
    void PerformActionAndReset(bool online);
    void ResetPopUp();
    void CancelAction();
    void IsInternetAvailable(std::function<void(bool)> answer);
    void InitialPanelOpenCall(std::function<void()> closeAction);

    void onWake() override;

  private:
    Routine retry();
    Routine check();
    RoutineHandle retrying_, checking_;
    std::vector<std::function<void(bool)>> waiting_;
};
