/*
 * Small helpers for the solo events, independent of one another for the most part. Some look up
 * chances or names, some open the harvest's panel and pay its cells, and others reset or read
 * saved keys. The last ones let testers see dates and animations without waiting. The state they
 * touch lies in the save or in the panels passed in, apart from one remembered day.
 */
#include "solo_events/spare/calls.h"

#include <algorithm>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/time/local_time.h"
#include "events/event_button.h"
#include "events/event_column.h"
#include "events/start_check.h"
#include "solo_events/parts/run_clock.h"
#include "solo_events/pick_plate/plate_popups.h"

DiceEventProbType GetDiceEventProbTypeFromReward(const DiceEventRewardProbablity& chances, DiceReward content) {
    // The first entry that lists the reward wins, even if a later one lists it too. A reward in no
    // entry counts as a blank space.
    for (auto& entry : chances.rewardProbablityList)
        if (std::ranges::count(entry.rewardTypes, content)) return entry.ProbType;
    return DiceEventProbType::BlankSpace;
}

// In the order of the list, so an index here is also the index of its entry.
std::vector<int> RewardProbabilityArray(const DiceEventRewardProbablity& chances) {
    std::vector<int> percents;
    for (auto& entry : chances.rewardProbablityList) percents.push_back(entry.probability);
    return percents;
}

// The popup must have a parent.
std::string GetObjectName(const Node& popup) { return popup.parent()->name + "/" + popup.name; }

void ActionForFirstTutorialStep(DiceEventPlayScript& panel) {
    DiceEventStartCheck::instance->eventUIButton->ClickButton->node().toBack();
    LeftSidePanelLevelScene::instance->arrange();
    panel.EventTimer->EventOpenOnce();
}

void AutoOpenHarvestPanel(HarvestController& panel) {
    // With nothing to collect, the panel reports itself closed instead of opening.
    if (!panel.IsTargetAchieved()) return panel.panelCloseCall();
    panel.CallAnalyticLogEvent_OnRewardClaim("Cell_" +
                                             std::to_string(panel.ladder.activeCell(panel.currentOpenHarvest)));
    panel.OpenPanel();
}

void OpenUnlockPanel(HarvestUnlockNotification& notice) { notice.InitialPanelOpenCall({}); }

void ResetKey() { SPrefs::DeleteKey(DBKeys::DayTimerKeyForHunt); }

bool IsAutoOpenThiPopup() {
    static int before = 0;
    const int day = SPrefs::GetInt(DBKeys::DayTimerKeyForHunt);
    // Remembers the day it has just read, so each change is reported once. If the save holds 12,
    // the first question after a start says yes, and the next ones no until the number changes.
    return std::exchange(before, day) != day;
}

void GiveRewardOfCurrentCell(HarvestController& panel, std::function<void()> collected) {
    const SidePanels path = panel.currentOpenHarvest;
    // Read before the claim, because mark moves the ladder on to the next cell. The claim's name,
    // its rewards and its log entry must speak of the same cell.
    const int id = panel.ladder.activeCell(path);
    claim(panel, {.name = HarvestWeek::claimName(path, id),
                  .rewards = panel.ladder.cell(id).rewards[size_t(path)],
                  .header = "Dish Harvest Rewards!",
                  .granted = "ActiveCell_" + std::to_string(id) + "_" + GameUtilities::GetDataEntryDateString(),
                  .due = [&] { return panel.IsTargetAchieved(); },
                  .mark = [&] { panel.ladder.SetDataToNextCell(path); },
                  .shown = std::move(collected)});
}
// The panel is drawn again only when the reward has been shown.
void OnCellAnimationComplete(HarvestController& panel) {
    GiveRewardOfCurrentCell(panel, [&panel] { panel.showAnew(); });
}
void RemoveDate() { SPrefs::SetString(DBKeys::lastHarvestEndDate, ""); }

bool InitMe(int restaurant) {
    // The level of unlocking itself is enough; below it nothing is written.
    if (restaurant < PickPlateEventStartCheck::instance->eventTimer->UnlockedAt) return false;
    SPrefs::SetString(DBKeys::IsCurretlyRunningPickPlateEvent, "Yes");
    return true;
}

void TestCall(EventRewardBoxManager& box) {
    box.SetRewardInformation(RewardBoxType::ChefDelivery_Red, {{RewardType::BronzeCard, 1}, {RewardType::Diamond, 5}});
}

void DebugStartAndEndDates(const FrozenQuestEvent& quest) {
    // Without saved data there is no start to reckon from, so nothing is logged.
    if (!quest.frozenQuestPlayerPrefs) return;
    const DateTime start = inLocalTime({quest.frozenQuestPlayerPrefs->frozenQuestStartTime});
    DebugClass::DebugNormalMessage(start.text());
    DebugClass::DebugNormalMessage(
        (start + TimeSpan::minutes(quest.frozenQuestData->eventTotalRunTimeInMinutes)).text());
}

void Tst_PlayerTranslateToNextCheckpoint(FrozenQuestMainPopupUI& board) {
    board.after(1, [&board] { board.run(board.advance(0, 1)); });
}
void Tst_PlayerLoseEventAnimation(FrozenQuestMainPopupUI& board) {
    board.after(1, [&board] { board.run(board.eliminate(0)); });
}

DateTime HarvestWeekTester::currentEndDate() const {
    const DateTime today = inLocalTime(DateTime::device()).date() + TimeSpan::days(cheatAddday);
    // Adds one to seven days. With Sunday as 0, a Monday gives 7 - 0 = 7, a Wednesday 7 - 2 = 5
    // and a Sunday 7 - 6 = 1, so a Monday leads to the one after it.
    return today + TimeSpan::days(7 - (today.dayOfWeek() + 6) % 7);
}
// Uses TestAddDays, while currentEndDate uses cheatAddday, so the two can be shifted apart.
bool HarvestWeekTester::isOver(DateTime weeksEnd) const {
    return weeksEnd.date() < (GameUtilities::Now() + TimeSpan::days(TestAddDays)).date();
}
