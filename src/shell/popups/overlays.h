// Small things that any feature lays over the screen with a few arguments: a question with two or more answers, the
// notice that the device's clock can't be trusted, and the overlay shown while something is being waited for.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "shell/popups/event_panel.h"
#include "shell/popups/popup.h"

namespace engine {
class Button;
class Label;
class TouchArea;
}  // namespace engine

class ConfimationPopupController : public Single<ConfimationPopupController> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Node> HeaderTxt;  // the panel whose ribbon shows it
    Ref<Label> InfoText;
    std::function<void()> yesClickAction, noClickAction;

    void ShowConfimationPopUp(const std::string& header, const std::string& info, std::function<void()> yes,
                              std::function<void()> no);
    void YesButtonClicked();
    void NoButtonClicked();

  private:
    void answer(std::function<void()> action);
};

// "Are you sure?", before what can't be taken back.
void askFirst(const std::string& question, std::function<void()> yes);

// Asks the player to let the device set its clock by itself; closes when that is done.
class NewAlertPopupController : public Single<NewAlertPopupController, EventBasePanelInitialzer> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> serverTimeText, deviceTimeText;  // for testers, as is
    Ref<Node> TesterTime;

    bool CheckServerTimeIsMisMatched() const;
    void OpenPopup();
    void ClosePopup();
    void OnButtonClick_Ok() { OpenAndroidSetting(); }
    void OpenAndroidSetting();
    void SetTimeReasonsText();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "AlertPop"; }

    void onStart() override;
    void onFocus(bool focused) override;

  private:
    RoutineHandle watching_;
};

// Lies over the screen while a feature waits, and goes by itself after so many seconds of game time.
class CommonLoadingObject : public First<CommonLoadingObject> {
  public:
    Ref<Node> loadingObj;
    float timer = 0;
    void SetLoading(bool shown, float longest = 5);

    void onFrame() override;
};
