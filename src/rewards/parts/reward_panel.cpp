/*
 * Runs an opening from its guards to the return of its turn. OpenPanel attaches the popup once but
 * builds the view anew each time, and close() undoes the opening in a fixed order. A turn of the
 * queue comes in through takeTurn, which keeps the callback; close() runs it, or takeTurn itself
 * if the panel didn't open.
 */
#include "rewards/parts/reward_panel.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/date_time.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"

bool RewardPanel::isShown() const { return popup_ && popup_->isPopupOn; }

// The |= lets this listener raise the flag but not lower it, so a need that another listener has
// reported stands.
static const Listening strip = SideDiamondCoinPanel::isStripNeeded.add(
    [](bool& needed) { needed |= std::ranges::any_of(Scenes::every<RewardPanel>(), &RewardPanel::needsBalances); });

void RewardPanel::OpenPanel() {
    if (open_ || !mayOpen() || (habits_.guarded && !clockAllows())) return;
    if (!popup_) {
        popup_ = node().attach<PopOpenCloseAnim>();
        buildPopup(*popup_, [this] { ClosePanel(); });
        popup_->RegisterOpenAction([this] {
            auto& side = SideDiamondCoinPanel::instance;
            if (side && habits_.showsBalances) side->ForcedOpenSidePanel();
        });
    }
    // Set before addView() and opened(), so that both find IsPanelOpen() true.
    open_ = true;
    popup_->MyPanel->destroyChildren();
    popup_->MyPanel->build("View", [this](Node& screen) {
        screen.stretch();
        addView(screen);
    });
    popup_->OpenPanel();
    opened();
}

void RewardPanel::close() {
    // The exchange turns a second call into nothing, so closed() and the callback run once for
    // each opening.
    if (!std::exchange(open_, false)) return;
    popup_->ClosePanel();
    closed();
    rewardsChanged();
    isAutoOpen = false;
    panelCloseCall();
}

bool RewardPanel::paysWhenClosed() { return !GameUtilities::IsTimeMisMatched(); }

bool RewardPanel::pay(Claim what) {
    if (!claim(*this, std::move(what))) return false;
    rewardsChanged();
    return true;
}

Node& RewardPanel::addBody(Node& screen, const std::string& title, const char* colour, Vec2 size) {
    return addPanel(screen, title, colour, size, [this] { ClosePanel(); });
}

// ------------------------------------------------------------------ Opening by itself

void RewardPanel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // Noted before the attempt, so a turn that mayOpen() or the clock refuses also uses up the
    // day.
    SetLastAutoOpenDay();
    takeTurn(std::move(closeCallback));
}

void RewardPanel::takeTurn(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    isAutoOpen = true;
    OpenPanel();
    if (open_) return;
    isAutoOpen = false;
    panelCloseCall();
}

bool RewardPanel::IsMatchLastAutoOpenDay() const {
    // The device's date counts here, not rewardDay(), so the two can turn at different hours.
    return habits_.autoOpenKey && SPrefs::GetInt(habits_.autoOpenKey) == DateTime::device().dayOfYear();
}
void RewardPanel::SetLastAutoOpenDay() {
    if (habits_.autoOpenKey) SPrefs::SetInt(habits_.autoOpenKey, DateTime::device().dayOfYear());
}
