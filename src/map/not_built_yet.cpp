// Bodies that are on their way.
#include "map/level_buttons.h"
#include "map/next_job.h"
#include "map/views.h"

void MyLevelButtonNew::OpenLevelPanel() {}
Routine MyLevelButtonNew::SetFirstTimeUnlocked(float) { co_return; }
void LevelsInitializer::TurnOnOffCanvas(bool) {}
void LevelsAndTruckViewController::ScreenSwitched(bool) {}
void LevelsAndTruckViewController::OpenAvailableTruckLevelSelection() {}
std::pair<bool, int> FindLatestLevel::FindExtraShift(int, bool) { return {}; }
