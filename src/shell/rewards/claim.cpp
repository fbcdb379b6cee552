#include "shell/rewards/claim.h"

#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"

bool clockAllows() {
    bool allowed = !TimeCheck::Instance;
    if (!allowed) TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch([&] { allowed = true; });
    return allowed;
}

void countOnce(const std::function<void()>& mark, const std::function<void()>& pay) {
    claiming(ClaimStep::due);
    if (mark) mark();
    claiming(ClaimStep::marked);
    pay();
    claiming(ClaimStep::banked);
}

void payLeftovers(const std::vector<RewardDataType>& owed, const std::function<void()>& mark) {
    countOnce(mark,
              [&] { RewardHandOut{.rewards = RewardHandOut::asGranted(owed), .hasSetInplayerPrefs = true}.bank(); });
    if (!owed.empty()) RewardSpriteController::UpdateValues();
}

bool claim(Component& owner, Claim what) {
    const bool mayBeRefused = !what.paidFor && !what.everyClock;
    if (mayBeRefused && ((what.button && !what.button->interactable) || !clockAllows())) return false;
    if (what.due && !what.due()) {
        showToast("This reward is no longer available!");
        return false;
    }
    if (what.button) what.button->interactable = false;

    RewardHandOut handOut{.rewardBoxType = what.box,
                          .rewards = RewardHandOut::asGranted(what.rewards),
                          .hasSetInplayerPrefs = true,
                          .collected =
                              [owner = Ref(owner), shown = std::move(what.shown)](bool) {
                                  if (owner && shown) shown();
                              },
                          .IsClaimWithWatchAd = what.doubleForAd,
                          .RewardHeader = what.header,
                          .IsWelcomeBackReward = what.welcomeBack,
                          .RewardGrantedString = what.granted,
                          .flyFrom = what.flyFrom ? std::optional(what.flyFrom->worldPosition()) : std::nullopt};
    handOut.delay = what.delay;
    if (what.paidFor) {
        if (what.mark) what.mark();
        handOut.bank();
    } else {
        countOnce(what.mark, [&] { handOut.bank(); });
    }

    auto& pipeline = RewardSpriteController::instance;
    if (pipeline && !what.unseen)
        pipeline->handOut(std::move(handOut));
    else
        post([handOut]() mutable { handOut.finish(); });
    return true;
}
