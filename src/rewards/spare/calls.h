// What could be asked of the panels of rewards, and other names for opening them. Nobody does, and nobody has them.
#pragma once
#include "rewards/achievements/achievements_popup.h"
#include "rewards/candy/candy_store.h"
#include "rewards/free/mystery_box.h"
#include "rewards/free/watch_ad_panels.h"
#include "rewards/gifts/gift_of_the_day.h"
#include "rewards/gifts/welcome_back.h"
#include "rewards/play_time/play_time_panel.h"
#include "rewards/tasks/task_panel.h"
#include "rewards/wheel/wheel_panel.h"

namespace engine {
class Scroll;
}

inline void OpenLollipopStore(CandyStore& panel) { panel.OpenPanel(); }
inline void OpenMysteryBox(MysteryBoxHandler& panel) { panel.OpenPanel(); }
inline void OpenSortOnCoinsPanel(ShortOnCoinsControlls& panel) { panel.OpenPanel(); }
inline void OpenWatchAD_Panel(WatchAdMainPanel& panel) { panel.OpenPanel(); }
inline void OpenDailyTaskPanel(DailyTaskMaster& panel) { panel.OpenPanel(); }

inline bool IsPanelActive(const DailyTaskMaster& panel) { return panel.IsPanelOpen(); }
inline bool IsFreeSpinerAvailable(const SpinnerEventHandler& panel) {
    return panel.currentSpinnerType == SpinnerType::Lucky;
}
inline bool IsTodaysRewardCollectPending() {
    return DailyBoosterRewardController::GetGenerateBoosterForReward().has_value();
}
void CheckForWelcomeBackReward(WelcomeBackController& panel);
void GiveAllRemaningRewardOnClose(PlayTimeRewardController& panel);  // and the play clock goes on
bool IsRewardPending();                                              // for time that was played
int GetNextRewardTimeInSeconds();                                    // of play; 0 after the last one
void ScrollAnimation(engine::Scroll& tabs);                          // from its end to its start
inline void On_FreeSpinAvailable(Node& badge, bool available) { badge.setActive(available); }

// A button on an achievement's row: a tester gets a fiftieth further, or only sees the star jump.
struct AchievementTester {
    bool CheckAnimationTest = false;
    void TestIncrease(AchievementPopupController& popup, AchievementCell& row) const;
};
bool IsFirstTimeUnlocked();          // the achievements, which nobody has opened yet
bool CheckMysteryBoxAvailability();  // worth opening by itself
