#include "solo_events/spare/event_parts.h"

#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "events/event_column.h"
#include "solo_events/food_rush/rush_panel.h"

using enum SidePanels;
using Keys = StaticChefFortuneKeyVariables;

static std::string counterKey(SidePanels path) {
    if (path == MainPanel) return DBKeys::ChefFortuneChestCounter;
    return path == Gem ? DBKeys::ChefFortuneChestSpoonCounter : DBKeys::ChefFortuneChestBoosterCounter;
}

int Keys::GetCapCount() { return SPrefs::GetInt(DBKeys::ChefFortuneCapCounter); }
void Keys::SetCapCount(int caps) { SPrefs::SetInt(DBKeys::ChefFortuneCapCounter, caps); }
int Keys::GetChestCounter(SidePanels path) { return SPrefs::GetInt(counterKey(path)); }
void Keys::SetChestCounter(SidePanels path, int chests) { SPrefs::SetInt(counterKey(path), chests); }

void Keys::SetBuyData(SidePanels path, bool bought) {
    if (path != MainPanel)
        SPrefs::SetBool(path == Gem ? DBKeys::ChefFortuneSpoonBuy : DBKeys::ChefFortuneBoosterBuy, bought);
}

void Keys::ResetEventData() {
    SetCapCount(0);
    for (SidePanels path : allPaths) {
        SetChestCounter(path, 0);
        SetBuyData(path, false);
    }
}

void FoodRushBtnTutorial::CheckForTutorial(Tutorial& lesson) {
    if (highestLevel() == FoodRushEventStartCheck::instance->eventTimer->UnlockedAt)
        TutorialManager::instance->AddEventsTutorial(lesson);
}

void FoodRushBtnTutorial::begin() {
    LeftSidePanelLevelScene& column = *LeftSidePanelLevelScene::instance;
    inputButton = FoodRushEventStartCheck::instance->eventTimer->UnlockedButton->parent();
    inputButton->toBack();
    column.arrange();
    column.scrollRect->setShare({0, 0});
    column.DisableScroll();
    StepUIButtonClick::begin();
}

void FoodRushBtnTutorial::release() {
    if (auto& column = LeftSidePanelLevelScene::instance) column->EnableScroll();
    StepUIButtonClick::release();
}
