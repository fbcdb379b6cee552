/*
 * Small calls that don't depend on one another: some open or close a panel under a condition, some
 * answer whether a reward waits or how long until the next, and one serves testers. The rules
 * themselves stay with the panels' own classes.
 */
#include "rewards/spare/calls.h"

#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "platform/ui/ui.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/tester_hooks.h"

bool CheckMysteryBoxAvailability() {
    using Keys = MysteryBoxStaticData;
    // Asking has an effect: a true answer resets the count to 0, so a second call right after it
    // returns false until two more levels are counted.
    if (MysteryBoxHandler::IsOpenOnce || Keys::levelPlayCount < 2 || !Keys::isFull()) return false;
    Keys::levelPlayCount = 0;
    return true;
}

void CheckForWelcomeBackReward(WelcomeBackController& panel) {
    if (WelcomeBackController::CheckWelcomePanelAppearance()) panel.OpenPanel();
}

using PlayTime = PlayTimeRewardController;

// Claims the ready marks one by one. A mark whose claim is refused stays ready and gets one more
// try in ClosePanel().
void GiveAllRemaningRewardOnClose(PlayTime& panel) {
    for (int mark = 0; mark < int(PlayTimeMark::all().size()); ++mark)
        if (PlayTime::statusOf(mark) == RewardStatus::ReadyToClaim) panel.claimMark(mark, panel.node());
    panel.ClosePanel();
}
bool IsRewardPending() {
    const bool isLeftOver = !SPrefs::GetString(PlayTime::leftOverKey).empty();
    return PlayTime::CheckNotification() || (isLeftOver && FreeRewardPanelHandler::IsUnlocked());
}
int GetNextRewardTimeInSeconds() {
    const auto mark = PlayTime::nextMark();
    // Zero means that no mark is left to reach; a real wait is at least one second, as nextMark()
    // skips marks already reached.
    return mark ? PlayTimeMark::all()[size_t(*mark)].minutes * 60 - PlayTime::TimeSinceStart() : 0;
}

void ScrollAnimation(Scroll& tabs) {
    tween::value(tabs.range().x, 0, 1, [&tabs](float x) { tabs.setScrolled({x, 0}); }).with(tabs.node());
}

bool IsFirstTimeUnlocked() {
    using Popup = AchievementPopupController;
    return Popup::IsAvailable() && !SPrefs::GetBool(Popup::IsFirstTimeOpenAchievementPopup);
}

void AchievementTester::TestIncrease(AchievementPopupController& popup, AchievementCell& row) const {
    if (!CheckQOR_STORE::IsTester()) return;
    // Leaves before any progress is raised, so the celebration can be repeated without changing
    // the score.
    if (CheckAnimationTest) return row.celebrate({});
    RewardTesterHooks::TestIncrease(popup.achievementProgressClass.of(row.type).data());
    popup.UpdateScoreData();
}
