#include "rewards/spare/calls.h"

bool CheckMysteryBoxAvailability() {
    using Keys = MysteryBoxStaticData;
    if (MysteryBoxHandler::IsOpenOnce || Keys::levelPlayCount < 2 || !Keys::isFull()) return false;
    Keys::levelPlayCount = 0;
    return true;
}
