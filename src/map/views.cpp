/*
 * Switches the map between the levels of a restaurant, the restaurant list and the bonus level.
 * The level and bonus views are made once and then turned on and off, while the list is destroyed
 * on leaving and copied anew. BonusLevelOn says which of the two kept views is meant, so it is set
 * before loading. When the list opens by itself it takes a turn in the queue of panels, and
 * leaving it for a view of levels ends that turn through PanelCloseCallback.
 */
#include "map/views.h"

#include "core/state/bonus_rounds.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/text_sound/sound_manager.h"
#include "map/downloads/content_updates.h"
#include "map/downloads/restaurant_content.h"
#include "map/land/map_land.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_popup.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/restaurant_name.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "shell/hud/map_frame.h"
#include "shell/popups/auto_open_queue.h"

// Capped at the number of restaurants, then counted down. With 5 asked for and only 1 to 3 on the
// device, the result is 3.
int nearestPlayableRestaurant(int restaurant) {
    restaurant = std::min(restaurant, numbering().TruckLength());
    while (restaurant > 0 && !isRestaurantOnDevice(restaurant)) --restaurant;
    return restaurant;
}

// ------------------------------------------------------------------ What the map starts with

void LevelsAndTruckViewController::onStart() {
    if (auto& sound = SoundManager::instance) sound->PlayTruckMusic(sound->LevelScreenMusic);
    ChooseStartingViewOfLevelscene();
}

void LevelsAndTruckViewController::ChooseStartingViewOfLevelscene() {
    int restaurant = currentRestaurant();
    // Restaurants up to TrucksAvailableInLocal open their levels without further checks. A later
    // one has to be on the device with no update available; otherwise the list is shown.
    IsStartingViewLevelSelection =
        restaurant <= TrucksLevelMaintain::TrucksAvailableInLocal() ||
        (isRestaurantOnDevice(restaurant) && !TruckUpdateCheck::IsCurrentTruckUpdateAvailable());
    // True when the list already waits in the queue, that is, when this is called again before its
    // turn is over.
    if (!IsStartingViewLevelSelection && truckSelectionIsAutoOpenQueue) {
        // A new restaurant's gift waits before the list, and wants a map to be seen on.
        IsStartingViewLevelSelection = true;
        return OpenAvailableTruckLevelSelection();
    }
    if (!IsStartingViewLevelSelection) return AddEventInAutoOpen();
    StaticGameVariables::BonusLevelOn ? LoadBonusLevel() : LoadLevelSelection();
}

// ------------------------------------------------------------------ From view to view

void LevelsAndTruckViewController::StartLoadingLevelSelection(bool reloadUpgrades) {
    ScreenSwitched(true);
    DestroyTruckSelection();
    // Has to be false before the view is loaded, because ShowLevelScene picks the view by it.
    StaticGameVariables::BonusLevelOn = false;
    LoadLevelSelection(reloadUpgrades);
    PanelCloseCallback();  // last: the next panel may want the levels
}

void LevelsAndTruckViewController::StartLoadingTruckSelection() {
    ScreenSwitched(false);
    // Hidden, not destroyed, so the way back finds them as they were. A view that was never made
    // is passed over.
    TurnOnOffLevelSelectionView(false);
    TurnOnOffBonusLevelView(false);
    playEffect(&SoundManager::POPUP_IN_OUT_COMMON_2);
    if (!TempTruckSelection) TempTruckSelection = copyTemplate("Map/Restaurants", &node());
}

void LevelsAndTruckViewController::StartLoadingBonusLevel() {
    ScreenSwitched(true);
    DestroyTruckSelection();
    TurnOnOffLevelSelectionView(false);
    StaticGameVariables::BonusLevelOn = true;
    LoadBonusLevel();
    PanelCloseCallback();
}

void LevelsAndTruckViewController::LoadLevelSelection(bool reloadUpgrades) {
    int restaurant = currentRestaurant();
    if (auto& land = LS_BackgroundScript::instance) land->UpdateBackGround(restaurant);
    // The result tells whether a bonus view exists at all, so without one onMapView isn't called.
    if (TurnOnOffBonusLevelView(false)) BonusLevelStaticVariables::onMapView(false);
    // A false result means there was no view to switch on, and the first copy is made. This comes
    // before the filling below, where whatever has no instance is skipped.
    if (!TurnOnOffLevelSelectionView(true)) TempLevelSelection = copyTemplate("Map/Levels", &node());
    if (auto& levels = LevelsInitializer::instance) levels->InitializeLevels(restaurant, false);
    if (auto& upgrades = UpgradeController::instance) upgrades->InitializeUpgrades(restaurant, reloadUpgrades);
    if (auto& name = TruckNameSetter::instance) name->SetTruckNameText();
    if (auto& keys = KeyStorageController::instance) keys->SetKeysToText();
    BonusLevelStaticVariables::RaiseOnBonusLevelStatusUpdate(false);
}

void LevelsAndTruckViewController::LoadBonusLevel() {
    if (!TurnOnOffBonusLevelView(true)) TempBonusLevelSelection = copyTemplate("Map/BonusLevel", &node());
    BonusLevelStaticVariables::onMapView(true);
    BonusLevelStaticVariables::RaiseOnBonusLevelStatusUpdate(true);
}

void LevelsAndTruckViewController::ShowLevelScene(bool shown) {
    // Turns a view on or off but doesn't make one; before the first load this does nothing.
    StaticGameVariables::BonusLevelOn ? TurnOnOffBonusLevelView(shown) : TurnOnOffLevelSelectionView(shown);
}

static bool turn(const Ref<Node>& view, bool shown) {
    if (view) view->setActive(shown);
    return bool(view);
}
bool LevelsAndTruckViewController::TurnOnOffLevelSelectionView(bool shown) { return turn(TempLevelSelection, shown); }
bool LevelsAndTruckViewController::TurnOnOffBonusLevelView(bool shown) { return turn(TempBonusLevelSelection, shown); }

void LevelsAndTruckViewController::ScreenSwitched(bool sidePanels) {
    // On the main screen neither the level popup nor the frame is touched.
    if (Scenes::current() == "MainScene") return;
    if (auto& level = NewLevelPanel::instance) level->StayAway();  // its kitchen isn't here
    if (auto& frame = MainUIHolder::instance) {
        frame->UpdatePanelStatus(sidePanels);
        if (frame->TopPanel) frame->TopPanel->setScale(sidePanels ? 1 : 0);
    }
}

// Switched off at once, so that whoever comes next finds the map free.
bool LevelsAndTruckViewController::DestroyTruckSelection() {
    if (!TempTruckSelection) return false;
    TempTruckSelection->setActive(false);
    TempTruckSelection->destroy();
    // Cleared so that StartLoadingTruckSelection makes a new list; it copies the template only
    // when this is empty.
    TempTruckSelection = nullptr;
    playEffect(&SoundManager::BIG_POPUP_OUT);
    return true;
}

void LevelsAndTruckViewController::OpenAvailableTruckLevelSelection() {
    // With 0, no kitchen is on the device and the current restaurant stays chosen; its levels are
    // loaded all the same.
    if (int nearest = nearestPlayableRestaurant(currentRestaurant()))
        AlwaysAliveScript::instance->ChanceCurrentTruckIndex(nearest);
    StartLoadingLevelSelection();
}

// ------------------------------------------------------------------ The list's turn among the panels that open by
// themselves

void LevelsAndTruckViewController::AddEventInAutoOpen() {
    auto& queue = UiPanelOpener::Instance;
    // The order matters: without a queue the flag stays false. With one, the exchange sets it and
    // stops a second call from inserting the list twice.
    if (!queue || std::exchange(truckSelectionIsAutoOpenQueue, true)) return;
    queue->InsertInQueue(this, true);
}

void LevelsAndTruckViewController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // Kept until the player leaves the list for a view of levels, which is when the queue hears
    // that the turn is over.
    panelCloseCall = std::move(closeCallback);
    StartLoadingTruckSelection();
}

void LevelsAndTruckViewController::PanelCloseCallback() {
    // Nothing to report when the list was opened by the player and not by the queue.
    if (!panelCloseCall) return;
    truckSelectionIsAutoOpenQueue = false;
    if (!Questions::isLessonDue()) return panelCloseCall();
    // With a lesson due, the queue's callback is dropped and the queue is asked to show its panels
    // instead.
    panelCloseCall = nullptr;
    if (auto& queue = UiPanelOpener::Instance) queue->ShowAutoOpenPanels();
}
