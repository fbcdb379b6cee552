/*
 * Opens and closes the offline panel and runs the caller's action once it has closed. Opening and
 * closing are two scale animations that stop each other, and both ways of closing, by the player
 * or by a new scene, end in closed(). One instance lives on through all scenes.
 */
#include "shell/notices/connectivity.h"

#include "core/services/debug_log.h"
#include "core/services/network.h"

// ------------------------------------------------------------------ InternetConnection

void InternetConnection::onWake() {
    if (Instance != this) return node().destroy();
    Scenes::keep(node());
    listening_.add(Scenes::loaded(), [this](auto&) {  // it spoke of the scene before
        // Stopped first, or the running animation would call closed() a second time at its end.
        closing_.stop();
        if (isOpen) closed();
    });
}

bool InternetConnection::IsInternetOff() { return isOffline(); }

void InternetConnection::OpenNoInternetConnectionPanel(std::function<void()> closeAction) {
    CloseAction = std::move(closeAction);
    OpenNoInternetConnectionPanel();
}

void InternetConnection::OpenNoInternetConnectionPanel() {
    Canvas->setActive(true);
    // Already open and staying so. A panel that is just closing goes on instead and grows again.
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
    // With offsetTest at 0.9, the opening's 0.25, 0.15 and 0.1 seconds take 0.45 together.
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
    // Emptied before the call, so it runs once, and an action that opens the panel again can set a
    // new one.
    if (auto action = std::exchange(CloseAction, {}))
        guarded("CloseNoInternetConnectionPanel CloseAction Error ", action);
}
