#include "solo_events/spare/calls.h"

#include <algorithm>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "events/event_button.h"
#include "events/event_column.h"
#include "events/start_check.h"
#include "solo_events/parts/run_clock.h"

DiceEventProbType GetDiceEventProbTypeFromReward(const DiceEventRewardProbablity& chances, DiceReward content) {
    for (auto& entry : chances.rewardProbablityList)
        if (std::ranges::count(entry.rewardTypes, content)) return entry.ProbType;
    return DiceEventProbType::BlankSpace;
}

void ActionForFirstTutorialStep(DiceEventPlayScript& panel) {
    DiceEventStartCheck::instance->eventUIButton->ClickButton->node().toBack();
    LeftSidePanelLevelScene::instance->arrange();
    panel.EventTimer->EventOpenOnce();
}

void AutoOpenHarvestPanel(HarvestController& panel) {
    if (!panel.IsTargetAchieved()) return panel.panelCloseCall();
    panel.CallAnalyticLogEvent_OnRewardClaim("Cell_" +
                                             std::to_string(panel.ladder.activeCell(panel.currentOpenHarvest)));
    panel.OpenPanel();
}

void OpenUnlockPanel(HarvestUnlockNotification& notice) { notice.InitialPanelOpenCall({}); }

void ResetKey() { SPrefs::DeleteKey(DBKeys::DayTimerKeyForHunt); }

void TestCall(EventRewardBoxManager& box) {
    box.SetRewardInformation(RewardBoxType::ChefDelivery_Red, {{RewardType::BronzeCard, 1}, {RewardType::Diamond, 5}});
}
