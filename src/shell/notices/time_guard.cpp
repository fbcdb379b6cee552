/*
 * Holds back an action while GameUtilities reports a clock mismatch, and shows a popup in its
 * place. TimeCheck decides and asks ServerTimeCheckController for the server's time;
 * TimeMismatchPopUpUI does the showing and starts closeWhenClockIsRight, which closes it once the
 * mismatch ends. Both classes destroy a second instance of themselves as it wakes. TimeCheck
 * reaches the popup through its static Instance, which may be null.
 */
#include "shell/notices/time_guard.h"

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/time/server_clock.h"
#include "platform/doors/device.h"
#include "platform/text/text.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/input_switch.h"

// ------------------------------------------------------------------ TimeCheck

void TimeCheck::onWake() {
    if (Instance != this) return node().destroy();
}
void TimeCheck::onEnable() {
    listening_.add(GameDelegates::onFirebaseInitialized, [this] { LoadServerTimeData(); });
}
void TimeCheck::onDisable() { listening_.clear(); }

bool TimeCheck::IsClockTimeMismatch() const { return GameUtilities::IsTimeMisMatched(); }

// Only a claim on the map is held back, and only where the player can answer the popup.
void TimeCheck::CheckForTimeMismatchAndOpenPopUpIfMismatch(const std::function<void()>& action) {
    auto& input = MyInputController::instance;
    // The action runs at once with no mismatch, in another scene, without an input controller or
    // when CheckInputs says no; the null test has to come before CheckInputs.
    if (!IsClockTimeMismatch() || Scenes::current() != "LevelScene" || !input || !input->CheckInputs()) {
        if (action) action();
    } else if (TimeMismatchPopUpUI::Instance) {
        TimeMismatchPopUpUI::Instance->OnOpenPopup();
    }
}

void TimeCheck::LoadServerTimeData() {
    auto& clock = ServerTimeCheckController::instance;
    if (!clock || clock->IsServerTimeFetchSuccess) return;
    bool trusted =
        PlatformDetector::CurrentPlatform() == GamePlatform::Android && GameUtilities::IsAutoTimeSet_Android();
    if (!trusted) clock->FetchServerTime();
}

void TimeCheck::onFocus(bool) {
    if (!isCheckMismatchOnApplicationResume) return;
    // Read before LoadServerTimeData, so a fetch that starts below has no part in whether this
    // call closes the popup.
    bool mismatched = IsClockTimeMismatch();
    DebugClass::DebugNormalMessage(std::string("CheckTime is Mismtached: ") + (mismatched ? "True" : "False"));
    LoadServerTimeData();
    auto& popup = TimeMismatchPopUpUI::Instance;
    if (!mismatched && popup && popup->popUpDetector->node().active()) popup->OnClosePopUp();
}

// ------------------------------------------------------------------ TimeMismatchPopUpUI

void TimeMismatchPopUpUI::onWake() {
    if (Instance != this) return node().destroy();
    Scenes::keep(node());
    listening_.add(Scenes::loaded(), [this](auto&) { SetPopUp(false); });  // only the map asks for the time
}

void TimeMismatchPopUpUI::OnOpenPopup() {
    SetPopUp(true);
    popUpDetector->InAnimation();
    SetTimeReasonsText();
    // Reopening while a routine still waits would otherwise leave two of them, each ready to close
    // the popup.
    watching_.stop();
    watching_ =
        run(closeWhenClockIsRight([this] { return popUpDetector->node().active(); }, [this] { OnClosePopUp(); }));
}
void TimeMismatchPopUpUI::OnClosePopUp() {
    GameUtilities::HideBannerAD(&node());
    popUpDetector->OutEffectAnim();
}
void TimeMismatchPopUpUI::SetPopUp(bool shown) {
    shown ? GameUtilities::ShowBannerAD(&node()) : GameUtilities::HideBannerAD(&node());
    popUpDetector->node().setActive(shown);
}

void TimeMismatchPopUpUI::OnClosePopUpAndCheckForTimeMismatch() {
    // Hidden at once, without the closing animation; a clock that is still wrong then brings the
    // popup in again from the start.
    SetPopUp(false);
    CheckForTimeMismatchResult(GameUtilities::IsTimeMisMatched());
}
void TimeMismatchPopUpUI::CheckForTimeMismatchResult(bool mismatched) { mismatched ? OnOpenPopup() : OnClosePopUp(); }

void TimeMismatchPopUpUI::OpenAndroidSetting() {
    if (!Device::openSettings(Device::Settings::dateAndTime))
        DebugClass::DebugErrorMessage("this device has no date and time settings to open");
}

void TimeMismatchPopUpUI::SetTimeReasonsText() {
    if (!serverTimeText || !deviceTimeText) return;
    auto& clock = ServerTimeCheckController::instance;
    bool shown = clock && clock->IsServerTimeFetchSuccess && CheckQOR_STORE::IsTester();
    serverTimeText->node().setActive(shown);
    deviceTimeText->node().setActive(shown);
    // showClocks uses the server clock without a null test, so it may run only past this point.
    if (!shown) return;
    showClocks(*serverTimeText, *deviceTimeText);
}

// Asks once per real second, first after a full one: a clock put right 0.4 seconds after one
// question is noticed about 0.6 seconds later. Closing the popup by other means doesn't end the
// wait, so isShown is asked before close is called.
Routine closeWhenClockIsRight(std::function<bool()> isShown, std::function<void()> close) {
    do co_await realSeconds(1);
    while (GameUtilities::IsTimeMisMatched());
    if (isShown()) close();
}

void showClocks(Label& server, Label& device) {
    server.set("Server Time : " + ServerTimeCheckController::instance->GetServerDateTime().text() + " UTC");
    device.set("Device Time : " + DateTime::device().text() + " UTC");
}
