/*
 * Decides which popup is on the screen and when a reward hand-out may run. Opening puts a popup at
 * the back of popUpQueues and closing takes it out; TryOpenLastQueue then shows whatever is at the
 * back. Hand-outs have a list of their own, and while it holds any, new popups are only queued,
 * until OnRewardGiveActionComplete finds it empty.
 */
#include "shell/popups/popup_stack.h"

#include "core/services/debug_log.h"
#include "shell/popups/popup.h"

void CommonPopUpOpener::AddPopUpInOpenQueue(ICommonPopUp& popup) {
    std::erase(popUpQueues, nullptr);
    if (auto found = std::ranges::find(popUpQueues, &popup); found != popUpQueues.end()) {
        DebugClass::DebugErrorMessage("Alreadyy Exist: " + std::to_string(found - popUpQueues.begin()));
        RemoveAll();
    }
    if (rewardGivePopUpQueues.empty()) {
        // The one that is shown goes, but comes back later.
        if (!popUpQueues.empty() &&
            !guarded("Error Cloing Popup", [&] { popUpQueues.back()->ClosePanelOutAnimation(); }))
            popUpQueues.pop_back();
        popUpQueues.push_back(popup);
        TryOpenLastQueue();
    } else {
        popUpQueues.push_back(popup);
    }
}

void CommonPopUpOpener::TryOpenLastQueue() {
    // A popup whose opening fails is dropped, and the next one below gets its try.
    while (!popUpQueues.empty() && popUpQueues.back() != currentActivePopUp) {
        Ref<ICommonPopUp> last = currentActivePopUp = popUpQueues.back();
        if (guarded("Error Opening Popup", [&] { last->OpenPanelInAnimation(); })) return;
        std::erase(popUpQueues, last);
    }
}

void CommonPopUpOpener::ClosePopUp(ICommonPopUp* popup) {
    std::erase(popUpQueues, nullptr);
    if (popup) {
        // Unless this is cleared, a popup closed as the last one would still count as active, and
        // TryOpenLastQueue would not open it the next time.
        currentActivePopUp = nullptr;
        guarded("Error Closing Popup", [&] { popup->ClosePanelOutAnimation(); });
        std::erase(popUpQueues, popup);
    }
    TryOpenLastQueue();
}

void CommonPopUpOpener::GiveRewardsWithPanel(std::function<void()> action) {
    if (!action) return;
    // A std::function can't be compared, so the shared pointer is what the list is searched by.
    // The local copy also keeps the function alive if it reports its end during its own call.
    auto give = std::make_shared<std::function<void()>>(std::move(action));
    rewardGivePopUpQueues.push_back(give);
    if (currentActiveRewardGiveAction) return;
    currentActiveRewardGiveAction = give;
    if (!guarded("reward", *give)) OnRewardGiveActionComplete();
}

void CommonPopUpOpener::OnRewardGiveActionComplete() {
    while (true) {
        std::erase(rewardGivePopUpQueues, std::exchange(currentActiveRewardGiveAction, nullptr));
        if (rewardGivePopUpQueues.empty()) break;
        // Newest first: with A running and B, then C waiting, C comes next and B after it.
        RewardGiveAction next = currentActiveRewardGiveAction = rewardGivePopUpQueues.back();
        if (guarded("reward", *next)) return;
    }
    if (!popUpQueues.empty()) ClosePopUp();
}

void CommonPopUpOpener::RemoveAll() {
    popUpQueues.clear();
    rewardGivePopUpQueues.clear();
}

void CommonPopUpOpener::onWake() {
    if (Instance != this) return node().destroy();
}

void CommonPopUpOpener::onEnable() {
    listening_.add(Scenes::loaded(), [this](const std::string&) { forgetScene(); });
}
void CommonPopUpOpener::onDisable() { listening_.clear(); }

void CommonPopUpOpener::forgetScene() {
    RemoveAll();
    currentActivePopUp = nullptr;
    currentActiveRewardGiveAction = nullptr;
}
