/*
 * Takes a claim from its checks through the save to the show. `claim` builds the hand-out, banks
 * the rewards through countOnce, and only then gives the hand-out to the pipeline or finishes it
 * without one. payLeftovers uses the same banking but skips checks and show.
 */
#include "shell/rewards/claim.h"

#include "core/services/utilities.h"
#include "platform/ui/ui.h"
#include "shell/notices/time_guard.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"

bool clockAllows() {
    bool allowed = !TimeCheck::Instance;
    // The lambda writes to a local, so the check has to call it before it returns.
    if (!allowed) TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch([&] { allowed = true; });
    return allowed;
}

ClaimName markedBy(const std::string& key) { return ofThisRun(key, {}); }
ClaimName markedBy(const std::string& key, int number) { return ofThisRun(key, std::to_string(number)); }
ClaimName markedIn(const std::string& record, const std::string& mark) { return ClaimName(record + "=" + mark); }
ClaimName ofThisRun(const std::string& key, const std::string& what) {
    std::string name = key;
    // Listeners complete the key alone; `what` is added afterwards. For number 3 the name is the
    // completed key followed by "3".
    naming(name);
    return ClaimName(name + what);
}
ClaimName forThreeWeeks(std::string name) { return ClaimName(std::move(name)); }
ClaimName ofThisTurn(const std::string& what, TimeSpan every) {
    // Whole division gives one number per turn: with `every` at 100 ticks, 250 and 299 both give
    // 2, and 300 gives 3.
    return ClaimName(what + " " + std::to_string(GameUtilities::Now().ticks / every.ticks));
}

std::vector<RewardDataType> Claim::allRewards() const {
    std::vector<RewardDataType> all = rewards;
    for (const Claim& it : with) std::ranges::copy(it.rewards, std::back_inserter(all));
    return all;
}

void countOnce(const ClaimName& name, const std::function<void()>& mark, const std::function<void()>& pay) {
    claiming();
    if (mark) mark();
    pay();
    claimed(name.text);
}

static void bank(const Claim& what) {
    countOnce(what.name, what.mark, [&] {
        RewardHandOut{.rewards = RewardHandOut::asGranted(what.rewards), .hasSetInplayerPrefs = true}.bank();
    });
    std::ranges::for_each(what.with, bank);
}

void payLeftovers(const Claim& owed) {
    bank(owed);
    if (!owed.allRewards().empty()) RewardSpriteController::UpdateValues();
}

bool claim(Component& owner, Claim what) {
    // The button is tested first, so a tap on a locked one doesn't bring up the clock's message.
    // everyClock skips both tests.
    if (!what.everyClock && ((what.button && !what.button->interactable) || !clockAllows())) return false;
    if (what.due && !what.due()) {
        showToast("This reward is no longer available!");
        return false;
    }
    // Locked before anything is saved, so a second tap is refused above.
    if (what.button) what.button->interactable = false;

    RewardHandOut handOut{.rewardBoxType = what.box,
                          .rewards = RewardHandOut::asGranted(what.allRewards()),
                          .hasSetInplayerPrefs = true,
                          .collected =
                              [owner = Ref(owner), shown = std::move(what.shown)](bool) {
                                  if (owner && shown) shown();
                              },
                          .IsClaimWithWatchAd = what.doubleForAd,
                          .RewardHeader = what.header,
                          .IsWelcomeBackReward = what.welcomeBack,
                          .RewardGrantedString = what.granted};
    if (what.flyFrom) handOut.flyFromThing(*what.flyFrom);
    handOut.delay = what.delay;
    // Marks the rewards as paid, since bank puts them into the save before any show.
    handOut.banked = true;
    bank(what);

    // Without a show the end is posted, so `shown` doesn't run before this function has returned.
    auto& pipeline = RewardSpriteController::instance;
    if (pipeline && !what.unseen)
        pipeline->handOut(std::move(handOut));
    else
        post([handOut]() mutable { handOut.finish(); });
    return true;
}
