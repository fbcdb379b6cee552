#include "rewards/spare/reward_parts.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/named_timers.h"

int LikeFreeSpinScript::GetProgress() { return SPrefs::GetInt(progressKey); }
void LikeFreeSpinScript::ResetProgress() { SPrefs::SetInt(progressKey, 0); }
void LikeFreeSpinScript::OnLikeButtonClicked() {
    if (!GlobalTimerScript::GetTimer(DBKeys::SpinnerTimer).expired || GetProgress() >= likesInAll) return;
    GlobalTimerScript::SetTimer(DBKeys::SpinnerTimer, timeInMinutes);
    MyDB::Count(progressKey);
}
