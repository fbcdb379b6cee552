/*
 * Leads the player to the VIP pass by three ways: the map button, the queue of popups that open by
 * themselves, and the map's start animations. Each asks VIPOfferManager afresh whether rewards are
 * due, a pass runs or the offer is visible, and due rewards go before any offer. The button, the
 * queue and the animation pay through the same Claim from todaysRewards. The queue and the
 * animation pass in a callback and wait for it, so each path has to end by calling it or handing
 * it on.
 */
#include "shop/offers/vip_popup.h"

#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "shell/hud/map_marks.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/purchase_animations.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "shop/prompts/rate_us.h"
#include "shop/purchases.h"

using Pass = VIPOfferManager;

// ------------------------------------------------------------------ The button on the map

void VIPOfferNewPopupController::onStart() {
    button_ = addMapButton("VipButton", "art/shop/vip_gold", {}, [this] { OnButtonClick_VIPOffer(); });
    dot_ = addWaitingDot(*button_.node, MapSign::corner, WaitingDot::today);
    keepFresh(node(), [this] { updateButton(); });
}

void VIPOfferNewPopupController::updateButton() {
    // Comes first, so that the caption and the dot below are drawn from a record whose dates and
    // flag are already put right.
    Pass::CheckForVIPOfferTimeOver();
    button_.node->setActive(Pass::IsOfferVisible());
    button_.caption->set(Pass::IsVIPOfferPurchased() ? timeLeft() : words("VIP Offer"));
    dot_->setActive(Pass::CanCollectTodayReward());
}

std::string VIPOfferNewPopupController::timeLeft() {
    // A pass that is kept on a mismatched clock can be past its end; the difference is then
    // negative and is shown as zero.
    return timeLeftText(std::max(TimeSpan{}, Pass::offerPurchaseEndTime() - GameUtilities::Now()));
}

void VIPOfferNewPopupController::OnButtonClick_VIPOffer() {
    if (!Pass::CanCollectTodayReward()) return OpenPopup();
    OpenDailyRewards();
}

// ------------------------------------------------------------------ The offer

void VIPOfferNewPopupController::OpenPopup() {
    if (Pass::VIPOfferDataList().empty() || !clockAllows()) return;
    // Without a running pass, the last kind in the list is the one shown first.
    SetOfferPanel(Pass::bought() ? *Pass::bought() : Pass::VIPOfferDataList().back());
}

void VIPOfferNewPopupController::OnVIPOfferPurchaseSuccessfull(const VIPOfferData& kind, const Bought& bought) {
    const auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    const std::string granted = "AtLvl_(" + std::to_string(play.level) + "-" + std::to_string(play.subLevel) + ")_" +
                                GameUtilities::GetDataEntryDateString();
    // The popup may be gone by the time the rewards have been shown, hence the Ref and its check.
    showBanked(bought.goods, RewardBoxType::Common, kind.offerType + " Offer Rewards!", granted, [self = Ref(this)] {
        if (self) self->ClosePopup();
    });
    // Draws the panel again, which now finds a running pass and puts its countdown where the price
    // was.
    if (IsOpen()) SetOfferPanel(kind);
}

// ------------------------------------------------------------------ The day's rewards

static Claim todaysRewards() {
    // Dereferences bought() unchecked: call this only when a pass runs. Both callers ask first,
    // one through IsVIPOfferPurchased, the other through CanCollectTodayReward, which includes it.
    const VIPOfferData& kind = *Pass::bought();
    // The date in the name makes each day a claim of its own.
    return {.name = forThreeWeeks("VIP " + GameUtilities::Now().date().text()),
            .rewards = kind.dailyRewards,
            .header = kind.offerType + " Offer Daily Rewards!",
            .granted = "DailyVipRewards_" + kind.offerType,
            .due = Pass::CanCollectTodayReward,
            .mark = Pass::OnTodayRewardCollect,
            .box = RewardBoxType::Common};
}

bool VIPOfferNewPopupController::OpenDailyRewards() {
    if (!Pass::IsVIPOfferPurchased()) return false;
    Claim today = todaysRewards();
    today.shown = [this] { panelCloseCall(); };
    return claim(*this, std::move(today));
}

// Without a pass it tries the offer, with one the day's rewards. If neither opens, as when
// clockAllows refuses, the callback runs at once. It is stored first because OpenDailyRewards
// passes it on.
void VIPOfferNewPopupController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    panelCloseCall = std::move(closeCallback);
    if (!Pass::IsVIPOfferPurchased()) OpenPopup();
    if (!IsOpen() && !OpenDailyRewards()) panelCloseCall();
}

static const AutoOpenCandidate candidate{AutoOpenOfferType::VIP_OFFER, [](OfferOccasion) {
                                             const bool isOnOffer =
                                                 !Pass::IsVIPOfferPurchased() && Pass::IsOfferVisible();
                                             // Null means nothing to offer. A running pass ends up
                                             // here too, as its rewards get their turn through the
                                             // entry below.
                                             return isOnOffer ? VIPOfferNewPopupController::instance.get() : nullptr;
                                         }};
// What is paid for doesn't wait until the offers have nothing better.
static const InTurn bought{UiPanelOpener::wishes, 32, [](UiPanelOpener& queue) {
                               if (Pass::CanCollectTodayReward())
                                   queue.InsertInQueue(VIPOfferNewPopupController::instance.get());
                           }};
static const RopeOffer advertisedPass{LevelPanelButtonType::VIP, Pass::IsOfferVisible,
                                      [] { VIPOfferNewPopupController::instance->OpenPopup(); }};

// ------------------------------------------------------------------ As a start animation

bool VIPOfferDailyAnimationPlayer::CheckForAnimationPlay() {
    // The waiting time is shared by all instances and starts at the first check, not at the start
    // of the program.
    if (firstOpenTime == 0) firstOpenTime = realTime();
    canAutoOpenPurchasePopUp = false;
    if (Pass::CanCollectTodayReward()) return true;
    if (!Pass::IsOfferVisible() || RateUsScript::IsLevelComplete) return false;
    const int minutes = Pass::VIPOfferDataList().back().autoOpenPopUpInMinutes;
    // With autoOpenPopUpInMinutes at 30, true from 1800 seconds on. A running pass isn't ruled out
    // here but in OnPlayAnimation, which then just calls over.
    return canAutoOpenPurchasePopUp = realTime() - firstOpenTime >= minutes * 60;
}

// Calls over itself or hands it on, once on each path. The state is asked again, as it may have
// changed since CheckForAnimationPlay.
void VIPOfferDailyAnimationPlayer::OnPlayAnimation(std::function<void()> over) {
    if (Pass::CanCollectTodayReward()) {
        Claim today = todaysRewards();
        today.unseen = true;
        // Passed without a move, since today.rewards is still needed for the summary below.
        if (!claim(*this, today)) return over();
        CommonSummaryAnimationView::Instance->OnShowRewardCollectionSummary(words("VIP Pass Daily Rewards !"),
                                                                            today.rewards, std::move(over));
    } else if (canAutoOpenPurchasePopUp && !Pass::IsVIPOfferPurchased()) {
        // Starts the wait again, so the next offer comes after another full span.
        firstOpenTime = realTime();
        VIPOfferUIPanel::Instance->OnOpenPopUp(Pass::VIPOfferDataList().back(), std::move(over));
    } else {
        over();
    }
}

void VIPOfferUIPanel::OnOpenPopUp(const VIPOfferData& kind, std::function<void()> closed) {
    actionToCallOnClose = std::move(closed);
    fill(kind);
}

void VIPOfferUIPanel::ClosePopup() {
    close();
    // The member is emptied before the call, so a second ClosePopup, or one from within the
    // callback, doesn't call it twice.
    if (auto closed = std::exchange(actionToCallOnClose, nullptr)) closed();
}

void VIPOfferUIPanel::OnVIPOfferPurchaseSuccessfull(const VIPOfferData& kind, const Bought& bought) {
    showToast("VIP Offer Purchase Successfully!");
    // Only close(), not ClosePopup: the waiting animation may go on only after the bought goods
    // have been shown.
    close();
    showBanked(bought.goods, RewardBoxType::Common, "VIP Offer Rewards!", "OfferType_" + kind.offerType,
               [self = Ref(this)] {
                   if (self) self->ClosePopup();
               });
}
