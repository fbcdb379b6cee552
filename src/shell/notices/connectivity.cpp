#include "shell/notices/connectivity.h"

#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/time/server_clock.h"
#include "platform/doors/device.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"
#include "shell/widgets/in_out_popup.h"

// ------------------------------------------------------------------ InternetConnection

void InternetConnection::onWake() {
    if (Instance) return node().destroy();
    Instance = this;
    Scenes::keep(node());
}

bool InternetConnection::IsInternetOff() { return isOffline(); }
bool InternetConnection::IsSlowInternet() { return Device::online() && isOffline(); }

void InternetConnection::OpenNoInternetConnectionPanel(std::function<void()> closeAction) {
    CloseAction = std::move(closeAction);
    OpenNoInternetConnectionPanel();
}

void InternetConnection::OpenNoInternetConnectionPanel() {
    Canvas->setActive(true);
    if (NoInternetPanel->active() && !closing_.running()) return;
    closing_.stop();
    NoInternetPanel->setActive(true);
    isOpen = true;
    opening_ = scaleThrough({{1.03f, 0.25f}, {0.99f, 0.15f}, {1, 0.1f}});
}

void InternetConnection::CloseNoInternetConnectionPanel() {
    if (!isOpen || closing_.running()) return;
    opening_.stop();
    closing_ = scaleThrough({{1.03f, 0.1f}, {1.05f, 0.05f}, {0, 0.1f}});
    closing_.done([this] { closed(); });
}

Sequence InternetConnection::scaleThrough(std::initializer_list<std::pair<float, float>> steps) {
    Sequence motion = sequence();
    for (auto [scale, seconds] : steps)
        motion.append(tween::scale(*NoInternetPanel, scale, seconds * offsetTest).ease(CustomEase));
    motion.real();
    return motion;
}

void InternetConnection::closed() {
    DebugClass::DebugErrorMessage("Popup Uo Close Compeleted");
    Canvas->setActive(false);
    NoInternetPanel->setActive(false);
    isOpen = false;
    if (auto action = std::exchange(CloseAction, {}))
        guarded("CloseNoInternetConnectionPanel CloseAction Error ", action);
}

void InternetConnection::ShowToast() { showToast("Please Check Your Internet Connection!!"); }

// ------------------------------------------------------------------ NoInternetActionPopUp

void NoInternetActionPopUp::onWake() {
    if (instance) return node().destroy();
    instance = this;
    Scenes::keep(node());
}

void NoInternetActionPopUp::PerformActionIfInternet(std::function<void()> action, bool needed) {
    actionToCall = std::move(action);
    isInternetMust = needed;
    currentPopUp = needed ? InternetActionProblemPopUp : InternetConnectionProblemPopUp;
    currentPopUp->InAnimation();
}

void NoInternetActionPopUp::OnButtonClick_Enter() {
    if (currentPopUp) currentPopUp->OutEffectAnim();
    PerformActionAndReset(false);
}
void NoInternetActionPopUp::OnButtonClick_TryAgain() {
    if (!retrying_.running()) retrying_ = run(retry());
}

void NoInternetActionPopUp::PerformActionAndReset(bool online) {
    auto action = std::exchange(actionToCall, {});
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
    if (!checking_.running()) checking_ = run(check());
}

// Starts the cloud where needed and asks it for its time; each may take five seconds.
Routine NoInternetActionPopUp::check() {
    static constexpr double patience = 5;
    co_await nextFrame();
    if (!FirebaseCommonInitilizer::IsFirebaseInitialized) {
        co_await seconds(0.15f);
        DebugClass::DebugMessageWithColor("db is null", "red");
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
        online = probe.done() && probe.result();
    }
    for (auto& answer : std::exchange(waiting_, {})) answer(online);
}

void NoInternetActionPopUp::InitialPanelOpenCall(std::function<void()> closeAction) {
    InternetConnection::Instance->OpenNoInternetConnectionPanel(std::move(closeAction));
}
