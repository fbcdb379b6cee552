/*
 * Runs three overlays: the yes-or-no question, the clock notice and the waiting screen. The first
 * two open and close through their PopOpenCloseAnim, while the waiting screen switches its own
 * node on and off and tells OpenPopupContainer about it. The question keeps one pair of answers at
 * a time, and each new question replaces them.
 */
#include "shell/popups/overlays.h"

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "platform/doors/device.h"
#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/open_popups.h"

// ------------------------------------------------------------------ Yes or no

void ConfimationPopupController::ShowConfimationPopUp(const std::string& header, const std::string& info,
                                                      std::function<void()> yes, std::function<void()> no) {
    yesClickAction = std::move(yes);
    noClickAction = std::move(no);
    setPanelTitle(*HeaderTxt, header);
    InfoText->set(info);
    // Without IsAutoClose, OpenPanel and ClosePanel go straight to the animations and not through
    // CommonPopUpOpener.
    popOpenCloseAnim->IsAutoClose = false;
    popOpenCloseAnim->OpenPanel();
}

// By value, and after the closing: the answer may ask the next question.
void ConfimationPopupController::answer(std::function<void()> action) {
    // If the action asks another question while this panel is still closing, the request isn't
    // lost: the popup remembers that it is wanted and opens again when the closing has settled.
    popOpenCloseAnim->ClosePanel();
    if (action) action();
}
void ConfimationPopupController::YesButtonClicked() { answer(yesClickAction); }
void ConfimationPopupController::NoButtonClicked() { answer(noClickAction); }

void askFirst(const std::string& question, std::function<void()> yes) {
    // With an empty second answer, No only closes the panel. The controller has to exist in the
    // scene, as it is used without a check.
    ConfimationPopupController::instance->ShowConfimationPopUp(words("Are you sure?"), question, std::move(yes), {});
}

// ------------------------------------------------------------------ The clock can't be trusted

bool NewAlertPopupController::CheckServerTimeIsMisMatched() const { return GameUtilities::IsTimeMisMatched(); }

void NewAlertPopupController::onStart() {
    auto& clock = ServerTimeCheckController::instance;
    if (clock && !clock->IsCheckedServerTime()) clock->FetchServerTime();
    if (!popOpenCloseAnim) popOpenCloseAnim = node().get<PopOpenCloseAnim>();
    if (TesterTime) TesterTime->setActive(CheckQOR_STORE::IsTester());
}

void NewAlertPopupController::OpenPopup() {
    popOpenCloseAnim->OpenPanel();
    SetTimeReasonsText();
    // A second opening replaces the watcher, so that there are never two of them trying to close
    // the same notice.
    watching_.stop();
    watching_ = run(closeWhenClockIsRight([this] { return popOpenCloseAnim->isPopupOn; }, [this] { ClosePopup(); }));
}

// However it closes, the queue goes on.
void NewAlertPopupController::ClosePopup() {
    popOpenCloseAnim->ClosePanel();
    panelCloseCall();
}

void NewAlertPopupController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    OpenPopup();
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
}

void NewAlertPopupController::OpenAndroidSetting() {
    if (!Device::openSettings(Device::Settings::dateAndTime))
        DebugClass::DebugErrorMessage("there are no settings for date and time");
}

void NewAlertPopupController::onFocus(bool focused) {
    // Catches the player coming back from the device's settings with the clock put right.
    if (focused && popOpenCloseAnim && popOpenCloseAnim->isPopupOn && !CheckServerTimeIsMisMatched()) ClosePopup();
}

void NewAlertPopupController::SetTimeReasonsText() {
    auto& clock = ServerTimeCheckController::instance;
    if (!serverTimeText || !deviceTimeText || !CheckQOR_STORE::IsTester() || !clock || !clock->IsCheckedServerTime())
        return;
    showClocks(*serverTimeText, *deviceTimeText);
}

// ------------------------------------------------------------------ Please wait

// It takes all touches at once, but most answers come before anything is to be seen.
void CommonLoadingObject::SetLoading(bool shown, float longest) {
    // Only a change from hidden to shown starts the fade, so asking again while it is up doesn't
    // make it blink but does renew the timer. It begins after .25 s and is complete at .25 + .15 =
    // .4 s, in real time.
    if (shown && !loadingObj->activeSelf()) {
        tween::stopAll(*loadingObj);
        loadingObj->need<Group>().alpha = 0;
        tween::fade(*loadingObj, 1, .15f).delay(.25f).real();
    }
    loadingObj->setActive(shown);
    // With this flag set isBusy is true, and the back key does nothing while the overlay is up.
    if (auto& open = OpenPopupContainer::instance) open->IsOpenAnyOtherPopup = shown;
    timer = shown ? longest : 0;
}

void CommonLoadingObject::onFrame() {
    if (timer > 0) timer -= gameDelta();
    // Hiding clears both conditions, so this runs once for each showing. With the default of 5 the
    // overlay goes in the first frame in which the timer is down to 0 or below.
    if (timer <= 0 && loadingObj->activeSelf()) SetLoading(false);
}
