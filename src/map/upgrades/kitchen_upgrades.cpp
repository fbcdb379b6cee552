/*
 * Runs the kitchen's upgrade screen for one restaurant at a time. InitializeUpgrades loads the
 * restaurant's items, builds a tile for each in the rows and then works out what to recommend
 * next. Going to the screen and back swaps the views behind a loading screen, and the steps that
 * the player should see follow afterwards. Tiles, recommendation and the suggestion outside the
 * screen are brought up to date by listeners at the end, which live as long as the program and so
 * test for the controller on each call.
 */
#include "map/upgrades/kitchen_upgrades.h"

#include <algorithm>

#include "core/save/progress_records.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/restaurant_content.h"
#include "map/land/map_land.h"
#include "map/levels/level_popup.h"
#include "map/upgrades/upgrade_hints.h"
#include "map/upgrades/upgrade_popups.h"
#include "map/upgrades/upgrade_tile.h"
#include "map/views.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/popups/top_bar.h"
#include "shop/shop_panel.h"

// Null before a restaurant is chosen or while there are no records, so callers have to test the
// result.
UpgradeData* UpgradeController::upgradeData() const {
    auto& records = GameDataSave::instance;
    return records && currentTruckID > 0 ? records->GetUpgradeData(currentTruckID) : nullptr;
}

// ------------------------------------------------------------------ The restaurant's things

void UpgradeController::InitializeUpgrades(int restaurant, bool force) {
    if (restaurant == currentTruckID && !force) return;
    // A restaurant that is not on the device leaves the previous one and its tiles in place.
    if (!isRestaurantOnDevice(restaurant))
        return DebugClass::DebugNormalMessage(std::to_string(restaurant) + " Truck Not Downloaded In Upgrades");
    currentTruckID = restaurant;
    // Two loads must not overlap, as both would fill itemMastersList and the rows.
    loading_.stop();
    loading_ = run(load());
}

Routine UpgradeController::load() {
    isInitializationRunning = true;
    itemMastersList.clear();
    // Higher numbers than the local ones come from the download cache and may take a while. With 5
    // local restaurants, 5 is read directly and 6 from the cache.
    if (currentTruckID > TrucksLevelMaintain::TrucksAvailableInLocal()) {
        auto take = [this](const std::vector<ItemMaster>& items) { itemMastersList = items; };
        co_await AssetBundleDownloader::LoadFromCacheTruckUpgrades(currentTruckID, take);
    } else {
        guarded("the kitchen's items", [this] { itemMastersList = loadItems(currentTruckID); });
    }
    // Stable, so that items unlocked at the same level keep the order of their source. The tiles'
    // indices and the choice in cheapestStep follow this order.
    std::ranges::stable_sort(itemMastersList, {}, &ItemMaster::MinimumLevelRequiredForUpgrade);
    showItems();
    // A downloaded restaurant's record may still be in the making: it calls InitializeUpgrades anew when it is there.
    if (!upgradeData()) co_return;
    ResetRecommendation();
    CheckIsFullUpgraded();
    // Stays true after the early return above, until a later load gets this far.
    isInitializationRunning = false;
}

void UpgradeController::showItems() {
    UpgradeData* record = upgradeData();  // before the rows are emptied: making it fills them, too
    // The marker may hang below a tile. It moves to the canvas first, or it would be destroyed
    // with the rows' children.
    recommededObj->setParent(upgradeCanvas.get(), false);
    recommededObj->setActive(false);
    upgradeItemHandlerList.clear();
    for (auto& row : rows) row->destroyChildren();
    if (!record || itemMastersList.empty()) return;
    for (auto& picture : scenery)
        picture->set("art/restaurant" + std::to_string(currentTruckID) + "/" + picture->node().name);
    // The return on an empty list above has to come first, since std::ranges::max needs at least
    // one element.
    const int columns = std::ranges::max(itemMastersList, {}, &ItemMaster::Column).Column;
    for (const ItemMaster& item : itemMastersList) {
        // Rows count from 1, and numbers outside the range go to the nearest row: with two rows, 0
        // lands in the first and 5 in the second. There has to be at least one row.
        Node& row = *rows[size_t(std::clamp(item.Row, 1, int(rows.size())) - 1)];
        UpgradeItemHandler& tile = buildUpgradeTile(row, columnWidth(columns));
        // The last argument is the tile's place in upgradeItemHandlerList, the same numbering that
        // OpenUpgradePanel looks up.
        tile.Initialize(item, record->GetUpgradeStatus(item.ItemID), int(upgradeItemHandlerList.size()));
        upgradeItemHandlerList.push_back(tile);
    }
    // A copy is sorted, because the list itself has to keep the order that the tiles' indices
    // refer to. Bringing the tiles to the front from the lowest column to the highest leaves the
    // nodes in column order.
    auto inPlace = upgradeItemHandlerList;
    std::ranges::stable_sort(inPlace, {}, [](auto& tile) { return tile->itemMaster.Column; });
    for (auto& tile : inPlace) tile->node().toFront();
    spreadColumns(columns);
}

// One that the record lacks was there before the player's save.
void UpgradeController::OnItemUpgrade(const std::string& item) {
    GameDataSave& records = *GameDataSave::instance;
    UpgradeData* record = upgradeData();
    // A negative status means that the record does not know the item. Then it is added and the
    // whole record saved; otherwise, or without a record, GameDataSave handles the single upgrade.
    if (!record || record->GetUpgradeStatus(item) >= 0) return records.SaveItemUpgrade(currentTruckID, item);
    record->AddNewItem(item);
    records.SaveUpgradeData(currentTruckID, *record);
}

void UpgradeController::CheckIsFullUpgraded() const {
    auto& tiles = upgradeItemHandlerList;
    // The test for an empty list matters: all_of is true for no tiles, and a kitchen that failed
    // to load would count as complete.
    bool all = !tiles.empty() && std::ranges::all_of(tiles, [](auto& tile) { return tile->maxUpgrade; });
    if (all) DebugClass::DebugNormalMessage("Truck-" + std::to_string(currentTruckID) + " All Items has been Upgarded");
    // Reported in both cases, so the achievement also hears that a kitchen is not complete.
    AchievementStaticClass::AddUpgradeTruck(currentTruckID, all);
}

// What was unlocked since the player was here last comes out of the dark, once.
void UpgradeController::showNewItems() {
    UpgradeData* record = upgradeData();
    if (!record) return;
    for (auto& tile : upgradeItemHandlerList)
        if (tile->isValidForUnlockAnimation) {
            tile->ShowItemUnlockAnimationEffect();
            // Noted in the record for each tile shown; the record is then saved once, after the
            // loop.
            record->AddUpgradeInUnlocked(tile->GetItemId());
        }
    GameDataSave::instance->SaveUnlockedItems(currentTruckID, *record);
}

// ------------------------------------------------------------------ What to improve next

static Ref<UpgradeItemHandler> cheapestStep(const std::vector<Ref<UpgradeItemHandler>>& tiles) {
    // Prices are not compared: the lowest level wins, and within it the first tile in the list.
    // With levels 1, 0, 0 and nothing locked or at its maximum, the second tile is chosen.
    for (int level = 0; level <= 2; ++level)
        for (auto& tile : tiles)
            if (tile->currentUpgradeStatus == level && !tile->IsItemLocked() && !tile->IsItemAtMax()) return tile;
    return {};
}

// Points both the marker on the screen and the suggestion outside it at the same next step.
// stopAutoRecommendForHint holds back only the moving of the marker; the suggestion is still
// updated, and the marker is still hidden when nothing is left to improve.
void UpgradeController::ResetRecommendation() {
    Ref<UpgradeItemHandler> next = cheapestStep(upgradeItemHandlerList);
    if (!next)
        recommededObj->setActive(false);
    else if (!stopAutoRecommendForHint)
        SetRecommendToItem(next->GetParentForRecommendation());
    auto& suggestion = UpgradeLevelPanelShortcut::instance;
    if (!suggestion) return;
    suggestion->IsUpgradeAvailable(bool(next));
    if (next) suggestion->SetUpgradeItem(next);
}

void UpgradeController::SetRecommendToItem(Node& parent) {
    recommededObj->setParent(&parent, false);
    recommededObj->setPosition({});
    recommededObj->setActive(true);
}

UpgradeItemHandler* UpgradeController::GetUpgradeItemData(std::string_view item) const {
    for (auto& tile : upgradeItemHandlerList)
        if (tile->GetItemId() == item) return tile.get();
    return nullptr;
}

// Falls back to the first tile when the item is missing or its level is outside 0 to 2, so the
// result is null only if there are no tiles.
UpgradeItemHandler* UpgradeController::SetSideUpgradeForTutorial(std::string_view item) const {
    UpgradeItemHandler* tile = GetUpgradeItemData(item);
    if (tile && tile->currentUpgradeStatus >= 0 && tile->currentUpgradeStatus <= 2) return tile;
    return upgradeItemHandlerList.empty() ? nullptr : upgradeItemHandlerList.front().get();
}

// ------------------------------------------------------------------ To the screen and back

static void logScreen(const char* name) {
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_Screen(name);
}

// The canvas being active is what counts as being on the screen; no separate flag has to be kept
// in step.
bool UpgradeController::IsInUpgradeScene() const { return upgradeCanvas->active(); }

// The map may be gone when the loading screen is.
void UpgradeController::behindLoadingScreen(void (UpgradeController::*change)(), void (UpgradeController::*then)()) {
    Sceneloader::instance->FakeLoadingScreen([=, this] { (this->*change)(); },
                                             [then, self = Ref(this)] {
                                                 if (self) ((*self).*then)();
                                             });
}

void UpgradeController::OnUpgradeButtonClicked() {
    logScreen("UpgradeScene");
    behindLoadingScreen(&UpgradeController::ChangeToUpgradeScene, &UpgradeController::OnUpgradeSceneLoadComplete);
}

// The map's frame, levels and land are the exact opposite of the canvas. Each of them may be
// absent and is then skipped.
void UpgradeController::showScreen(bool shown) {
    upgradeCanvas->setActive(shown);
    if (auto& frame = MainUIHolder::instance) {
        frame->node().setActive(!shown);
        for (auto& button : {frame->truckSelectionButton, frame->GlobalKeysCounter})
            if (button) button->setActive(!shown);
    }
    if (auto& views = LevelsAndTruckViewController::instance) views->ShowLevelScene(!shown);
    if (auto& land = LS_BackgroundScript::instance) land->EnableBG(!shown);
}

void UpgradeController::ChangeToUpgradeScene() {
    // Refreshed while the canvas is still to be shown, so that it does not open with old levels.
    for (auto& tile : upgradeItemHandlerList) tile->UpdateInformation();
    showScreen(true);
    // Paired with RemoveThisPopup in ChangeToLevelScene; the two have to stay balanced.
    upgradeCanvas->need<OtherPopup>().AddThisPopup();
}

void UpgradeController::OnUpgradeSceneLoadComplete() {
    // Waits for this second step, since the unlock animations would otherwise play behind the
    // loading screen.
    showNewItems();
    screenOpened();
    if (auto& bar = TopPanelObjects::instance) bar->PlayInAnimation();
}

bool UpgradeController::_CanExitUpgradePanel() const {
    return std::ranges::none_of(upgradeItemHandlerList, [](auto& tile) { return tile->isBeingUnlocked(); });
}

void UpgradeController::ContinueButtonClicked() {
    if (auto& side = SideDiamondCoinPanel::instance; side && side->IsSidePanelOpen) side->ForcedCloseSideStorage();
    // Leaving is refused while a tile is being unlocked. The side panel has been closed by then in
    // either case.
    if (!_CanExitUpgradePanel()) {
        showToast("Item is Upgrading Please wait!");
        return;
    }
    logScreen("LevelScene");
    behindLoadingScreen(&UpgradeController::ChangeToLevelScene, &UpgradeController::ContinueAutoOpenPanels);
}

void UpgradeController::ChangeToLevelScene() {
    showScreen(false);
    upgradeCanvas->need<OtherPopup>().RemoveThisPopup();
    ResetRecommendation();  // a purchase may still have been on its way
}

void UpgradeController::ContinueAutoOpenPanels() {
    // Cleared before the returns below, so it does not stay set whichever way this ends.
    StaticGameVariables::ForceOpenUpgrade = false;
    // A level panel that comes back takes precedence over the queue of panels that open by
    // themselves.
    if (auto& level = NewLevelPanel::instance; level && level->comesBack()) return;
    auto& queue = UiPanelOpener::Instance;
    if (queue && !StaticGameVariables::BonusLevelOn && !UnderWay::lesson) queue->ShowAutoOpenPanels();
}

// ------------------------------------------------------------------ A thing is tapped

void UpgradeController::OpenUpgradePanel(int index) {
    // The index counts in upgradeItemHandlerList; at throws if it is out of range.
    UpgradeItemHandler& tile = *upgradeItemHandlerList.at(size_t(index));
    // Locked is tested first, so a locked item shows the level it needs whatever its own upgrade
    // level is.
    if (tile.IsItemLocked())
        OpenLockedPanel(tile.itemMaster.MinimumLevelRequiredForUpgrade);
    else if (tile.IsItemAtMax())
        fullPanel->OpenPanel(tile.itemMaster, tile.currentUpgradeStatus);
    else
        upgradePanelHandler->OpenPanel(tile);
}

void UpgradeController::OpenLockedPanel(int unlockAt) {
    lockedPanelTxt->set(withNumbers(words("Reach Level {0} to unlock"), {unlockAt}));
    lockPanelObj->OpenPanel();
}

void UpgradeController::CloseUpgradePanel() { upgradePanelHandler->ClosePanel(); }

bool UpgradeController::CheckAnyUpgradePopupIsOpen() const {
    // The popups count only while the screen itself is shown.
    return IsInUpgradeScene() &&
           (upgradePanelHandler->popOpenCloseAnim->isPopupOn || fullPanel->panel->isPopupOn || lockPanelObj->isPopupOn);
}

static void showSuggestion() {
    auto& suggestion = UpgradeLevelPanelShortcut::instance;
    // Nothing to do unless the suggestion is visible and its button can be pressed.
    if (!suggestion || !suggestion->panel->active() || !suggestion->upgradeButton->interactable) return;
    // With a next step it is filled anew; without one it disappears.
    suggestion->isUpgradeAvailable ? suggestion->ResetUpgradeItem() : suggestion->panel->setActive(false);
}
static const Listening elsewhere = changedElsewhere.add([] {
    auto& upgrades = UpgradeController::instance;
    for (size_t i = 0; upgrades && i < upgrades->upgradeItemHandlerList.size(); ++i) {
        UpgradeItemHandler& tile = *upgrades->upgradeItemHandlerList[i];
        const int shown = tile.currentUpgradeStatus;
        tile.UpdateInformation();
        // An open popup may describe a step that has since been taken, so any changed level closes
        // it.
        if (tile.currentUpgradeStatus != shown) upgrades->CloseUpgradePanel();
    }
    // After the loop, because the choice depends on the new levels of all tiles.
    if (upgrades) upgrades->ResetRecommendation();
    showSuggestion();
});
static const Listening balances = GameDelegates::onBalancesChanged.add([] {
    auto& upgrades = UpgradeController::instance;
    // Off the screen the tiles are left alone; ChangeToUpgradeScene updates them on the way in.
    if (upgrades && upgrades->IsInUpgradeScene())
        for (auto& tile : upgrades->upgradeItemHandlerList) tile->showPrice();
    showSuggestion();
});
static const Listening strip = SideDiamondCoinPanel::isStripNeeded.add([](bool& needed) {
    auto& upgrades = UpgradeController::instance;
    // Adds to the answers of other listeners: it can set needed, but never clears it.
    needed |= upgrades && upgrades->IsInUpgradeScene();
});
static const Listening bar = PurchasePanelController::isBarred.add([](bool& barred) {
    auto& upgrades = UpgradeController::instance;
    // The shop stays barred while an upgrade, full or locked popup is open; a bar set by another
    // listener is kept.
    barred |= upgrades && upgrades->CheckAnyUpgradePopupIsOpen();
});
