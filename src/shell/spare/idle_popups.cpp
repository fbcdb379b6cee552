/*
 * Runs several separate popups: a bubble of action buttons beside a thing, a question about the
 * game, a notice that comes and goes by itself, a question with a variable number of answers, and
 * a gate that holds an action back until the player has answered about the connection. They share
 * no state with each other. Each sets its texts and buttons before it opens. The gate stores one
 * action at a time, and its connection check is a routine that answers through callbacks collected
 * in waiting_.
 */
#include "shell/spare/idle_popups.h"

#include "core/save/save_store.h"
#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/overlays.h"
#include "shell/widgets/in_out_popup.h"

// ------------------------------------------------------------------ Buttons

void UserActionPopup::onWake() { InfoBubble::onWake(); }

void UserActionPopup::ShowUserActionPopup(const std::vector<UserActionButton>& buttons, const Node& thing,
                                          InfoPopUpLayoutType layout) {
    // While the bubble is up, a further request is ignored and the old buttons stay.
    if (mainParent->active()) return;
    for (auto& [type, button] : AllButtons) {
        // Goes through the buttons the bubble has, not those asked for: a type missing from
        // AllButtons never shows, and of two requests with the same type the first wins.
        auto wanted = std::ranges::find(buttons, type, &UserActionButton::buttonType);
        button->node().setActive(wanted != buttons.end());
        // The buttons are used again at each showing, so an action left from last time would run
        // along with the new one.
        button->clicked.clear();
        if (wanted != buttons.end()) button->clicked.add(wanted->buttonClickAction);
    }
    // Hiding buttons changes the size of the content, which showBeside needs for placing the
    // bubble, so the layout must be settled first.
    Layout::settle(*contentParent);
    showBeside(thing, layout, contentParent->size());
}

void UserActionPopup::onFrame() {
    if (isIn && Input::down()) HidePopUp();
}

// The button under the finger shall still hear of it.
void UserActionPopup::HidePopUp() {
    // isIn stays true until the hiding ends, so onFrame may ask again in the meantime; only one
    // routine runs at a time.
    if (!hideCo.running()) hideCo = run(hideSoon());
}
Routine UserActionPopup::hideSoon() {
    co_await seconds(.1f);
    co_await until([] { return !Input::down(); });
    isIn = false;
    popOut();
}

// ------------------------------------------------------------------ What do you think of the game?

void FeedbackPopupController::onStart() {
    if (!popOpenCloseAnim) popOpenCloseAnim = node().get<PopOpenCloseAnim>();
}

void FeedbackPopupController::OpenPopup() {
    int restaurant = newestRestaurant();
    MyDB::SETDATA(FeedbackKey, 0);
    MyDB::SETDATA(FeedbackKey_LastOpenedTruck, restaurant);
    auto found = std::ranges::find(feedbacDatas, restaurant, &FeedbacData::TruckNo);
    // A restaurant without an entry of its own gets the first one, so feedbacDatas must not be
    // empty: at(0) throws then.
    const FeedbacData& shown = found == feedbacDatas.end() ? feedbacDatas.at(0) : *found;
    setPanelTitle(*HeaderText, words(shown.Header));
    QuoteText->set(words(shown.Quote));
    popOpenCloseAnim->OpenPanel();
}

void FeedbackPopupController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    OpenPopup();
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
}

void FeedbackPopupController::ClosePopup() {
    popOpenCloseAnim->ClosePanel();
    panelCloseCall();
}
void FeedbackPopupController::YesClick() {
    openPage(ExtentionMethods::GetRateUsLink());
    ClosePopup();
}
void FeedbackPopupController::NoClick() {
    openPage(ExtentionMethods::discordLink());
    ClosePopup();
}

// ------------------------------------------------------------------ Coming soon

void EventComingSoonScript::onStart() {
    if (CheckAnimateObject()) return;
    MyPanel->setScale(0);
    MyCanvasGroup->alpha = 0;
}

void EventComingSoonScript::OpenComingSoonTextAnim() {
    if (!CheckAnimateObject()) On();
}

void EventComingSoonScript::On() {
    isAnimating = true;
    moving_.stop();
    MyPanel->setScale(0);
    MyCanvasGroup->alpha = 0;
    moving_ = sequence()
                  .append(tween::scale(*MyPanel, 1.08f, .27f))
                  .append(tween::scale(*MyPanel, .99f, .2f))
                  .append(tween::scale(*MyPanel, 1.01f, .2f))
                  .append(tween::scale(*MyPanel, 1, .15f))
                  .insert(0, tween::fade(MyCanvasGroup->node(), 1, .2f));
    // The steps take .27 + .2 + .2 + .15 = .82 seconds, with the fade beside the first of them.
    // The end leads straight into ClosePanel, so the notice needs no tap to go.
    moving_.ease(CustomEase).real().with(node()).done([this] { ClosePanel(); });
}

void EventComingSoonScript::ClosePanel() {
    moving_.stop();
    moving_ = sequence()
                  .append(tween::scale(*MyPanel, 1.05f, .1f))
                  .append(tween::scale(*MyPanel, 1.07f, .1f))
                  .append(tween::scale(*MyPanel, .3f, .1f))
                  .append(tween::scale(*MyPanel, 0, 0))
                  .insert(0, tween::fade(MyCanvasGroup->node(), 0, .2f));
    // isAnimating falls only here, after the closing steps of .3 seconds, and not when they begin.
    // The fade takes .2, so the panel is already invisible during its last shrink.
    moving_.ease(CustomEase).real().with(node()).done([this] { isAnimating = false; });
}

// ------------------------------------------------------------------ Several answers

void DynamicConfirmationPopupController::OpenPopup(const std::string& headerKey, const std::string& messageKey,
                                                   const std::vector<std::function<void()>>& actions) {
    if (IsCustomCanvas) {
        CustomCanvas->setActive(true);
        CustomBlackBG->node().setActive(true);
        TargetCanvas = CustomCanvas;
        BlackBGUsed = CustomBlackBG;
    }
    setPanelTitle(*HeaderText, words(headerKey));
    QuoteText->set(words(messageKey));
    // Answers and buttons are matched by position. With three buttons and two actions the third is
    // hidden; actions beyond the last button are left out.
    for (size_t i = 0; i < confirmationBtns.size(); ++i) {
        Button& button = *confirmationBtns[i].btn;
        button.clicked.clear();
        button.node().setActive(i < actions.size());
        if (i >= actions.size()) continue;
        // Closing is added before the action. The other way round, a question that the action
        // opens in this same popup would be closed at once.
        button.clicked.add([this] { ClosePopup(); });
        button.clicked.add(actions[i]);  // it may ask the next question
    }
    IsAutoClose = false;
    OpenPanel();
}

// ------------------------------------------------------------------ NoInternetActionPopUp

void NoInternetActionPopUp::onWake() {
    // Only the one that `instance` points to stays and is kept across scenes; a further copy
    // removes itself.
    if (instance != this) return node().destroy();
    Scenes::keep(node());
}

void NoInternetActionPopUp::PerformActionIfInternet(std::function<void()> action, bool needed) {
    // Nothing is checked or run yet: the action waits for a button of the popup. A second call
    // before that replaces the first action.
    actionToCall = std::move(action);
    isInternetMust = needed;
    currentPopUp = needed ? InternetActionProblemPopUp : InternetConnectionProblemPopUp;
    currentPopUp->InAnimation();
}

void NoInternetActionPopUp::OnButtonClick_Enter() {
    if (currentPopUp) currentPopUp->OutEffectAnim();
    // Goes on without a check, as if offline: an action that doesn't need the internet runs, one
    // that does is dropped.
    PerformActionAndReset(false);
}
void NoInternetActionPopUp::OnButtonClick_TryAgain() {
    if (!retrying_.running()) retrying_ = run(retry());
}

void NoInternetActionPopUp::PerformActionAndReset(bool online) {
    auto action = std::exchange(actionToCall, {});
    // Worked out before ResetPopUp, which clears isInternetMust, just as the action is moved out
    // first. The action runs last, so it may call PerformActionIfInternet again without its new
    // state being wiped.
    bool allowed = online || !isInternetMust;
    ResetPopUp();
    if (action && allowed) action();
}
void NoInternetActionPopUp::ResetPopUp() {
    actionToCall = {};
    currentPopUp = {};
    isInternetMust = false;
}
void NoInternetActionPopUp::CancelAction() {
    if (currentPopUp) currentPopUp->OutEffectAnim();
    ResetPopUp();
}

static void setLoading(bool shown) {
    if (CommonLoadingObject::Instance) CommonLoadingObject::Instance->SetLoading(shown);
}

Routine NoInternetActionPopUp::retry() {
    setLoading(true);
    if (currentPopUp) currentPopUp->OutEffectAnim();
    co_await realSeconds(0.5f);
    // Shared, because the callback sits in waiting_ and could outlast this routine. It starts as
    // false, so no answer counts as offline.
    auto online = std::make_shared<bool>();
    waiting_.push_back([online](bool found) { *online = found; });
    co_await check();
    if (*online)
        PerformActionAndReset(true);
    else if (currentPopUp)
        currentPopUp->InAnimation();
    setLoading(false);
}

void NoInternetActionPopUp::IsInternetAvailable(std::function<void(bool)> answer) {
    waiting_.push_back(std::move(answer));
    // Questions that arrive during a check started here join it and get the same result.
    if (!checking_.running()) checking_ = run(check());
}

// Starts the cloud where needed and asks it for its time; each may take five seconds.
Routine NoInternetActionPopUp::check() {
    static constexpr double patience = 5;
    // Because of this wait no answer comes within the call that asked.
    co_await nextFrame();
    if (!FirebaseCommonInitilizer::IsFirebaseInitialized) {
        co_await seconds(0.15f);
        DebugClass::DebugMessageWithColor("db is null", "red");
        // Started but not awaited, so a start that hangs can't hold up the check beyond the time
        // limit below.
        run(FirebaseDataSave::InitializeFirebase());
        double end = realTime() + patience;
        co_await until([end] { return FirebaseCommonInitilizer::IsFirebaseInitialized || realTime() > end; });
    }
    bool online = false;
    if (FirebaseCommonInitilizer::IsFirebaseInitialized) {
        auto probe = readServerTime();
        double end = realTime() + patience;
        auto over = [&probe, end] { return probe.done() || realTime() > end; };
        co_await until(over);
        // The result is read only when the probe is done; running out of time counts as offline.
        // If the start and the probe each use nearly their full time, the answer takes a little
        // over ten seconds.
        online = probe.done() && probe.result();
    }
    // The list is taken out first, so a callback that adds a question doesn't change the vector
    // being walked.
    for (auto& answer : std::exchange(waiting_, {})) answer(online);
}

void NoInternetActionPopUp::InitialPanelOpenCall(std::function<void()> closeAction) {
    // Uses the panel of InternetConnection, not the two popups of this class, so a stored action
    // is left untouched.
    InternetConnection::Instance->OpenNoInternetConnectionPanel(std::move(closeAction));
}
