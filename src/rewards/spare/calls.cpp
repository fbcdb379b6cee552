#include "rewards/spare/calls.h"

#include "core/save/secure_store.h"
#include "rewards/achievements/achievements_popup.h"

bool CheckMysteryBoxAvailability() {
    using Keys = MysteryBoxStaticData;
    if (MysteryBoxHandler::IsOpenOnce || Keys::levelPlayCount < 2 || !Keys::isFull()) return false;
    Keys::levelPlayCount = 0;
    return true;
}

bool IsFirstTimeUnlocked() {
    using Popup = AchievementPopupController;
    return Popup::IsAvailable() && !SPrefs::GetBool(Popup::IsFirstTimeOpenAchievementPopup);
}
