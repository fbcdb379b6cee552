// What could be asked of the solo events, and told them. Nobody does.
#pragma once
#include <string>
#include <vector>

#include "solo_events/dice_board/dice_panel.h"
#include "solo_events/dish_harvest/harvest.h"
#include "solo_events/dish_harvest/harvest_panel.h"
#include "solo_events/food_rush/food_rush.h"
#include "solo_events/frozen_quest/board.h"
#include "solo_events/frozen_quest/quest.h"
#include "solo_events/spare/reward_box.h"
#include "solo_events/weekly_hunt/hunt_panel.h"

DiceEventProbType GetDiceEventProbTypeFromReward(const DiceEventRewardProbablity& chances, DiceReward content);
std::vector<int> RewardProbabilityArray(const DiceEventRewardProbablity& chances);
std::string GetObjectName(const Node& popup);                 // "parent/popup", of the one that sells spoons
void ActionForFirstTutorialStep(DiceEventPlayScript& panel);  // the event's button goes last
void AutoOpenHarvestPanel(HarvestController& panel);          // when there is something to collect
void OpenUnlockPanel(HarvestUnlockNotification& notice);      // without a place in the queue
inline void ResetDatas() { FoodRushEventStaticData::SaveToPlayerPref({}); }  // of the food rush
void ResetKey();            // the next set-up of the weekly hunt finds a new day
bool IsAutoOpenThiPopup();  // the hunt of another day has begun since the last question
inline void AddIntoOpenOnce(WeaklyChallengesController& hunt) { hunt.AddEventInAutoOpen(); }
void GiveRewardOfCurrentCell(HarvestController& panel, std::function<void()> collected);  // in a popup
void OnCellAnimationComplete(HarvestController& panel);
void RemoveDate();            // of the week in which dishes are harvested
bool InitMe(int restaurant);  // the game of plates is open from there on
void TestCall(EventRewardBoxManager& box);

// Between two cycles the endless treasure could rest.
inline int eventHoldInMinutes = 0;
inline DateTime nextCycleBegins(DateTime end) { return end + TimeSpan::minutes(eventHoldInMinutes); }

// --- For testers
void DebugStartAndEndDates(const FrozenQuestEvent& quest);  // to the log, as clocks read them here
void Tst_PlayerTranslateToNextCheckpoint(FrozenQuestMainPopupUI& board);
void Tst_PlayerLoseEventAnimation(FrozenQuestMainPopupUI& board);

// The week of the harvest, as if it were so many days later.
struct HarvestWeekTester {
    int cheatAddday = 0, TestAddDays = 0;
    DateTime currentEndDate() const;       // the next Monday's first moment
    bool isOver(DateTime weeksEnd) const;  // and may be paid
};
