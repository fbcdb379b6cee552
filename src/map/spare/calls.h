// What could be asked of the map, its upgrades, lists and downloads, and told them. Nobody does.
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "map/downloads/all_downloads.h"
#include "map/map_camera.h"
#include "map/restaurants/completion.h"
#include "map/restaurants/restaurant_list.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_hints.h"
#include "shop/purchases.h"

inline int FilterQuantity(const Bought& lives, int Amount) { return Amount * std::max(1, lives.quantity); }

// --- The camera
inline void DragBegin(MapCamera& camera) { camera.isScrollViewDragging = true; }
inline void DragEnd(MapCamera& camera) {
    camera.after(.05f, [&camera] { camera.isScrollViewDragging = false; });
}
inline void MoveToWorldPositionAndDelayBeforeContinue(MapCamera& camera, float x, float delay,
                                                      std::function<void()> then) {
    camera.MoveToWorldPosition(x);
    camera.after(delay, std::move(then));
}
void TestCameraFocus(MapCamera& camera, bool last);  // on the first or the last level

// --- The upgrades
inline const std::vector<ItemMaster>& GetItemMastersList(const UpgradeController& screen) {
    return screen.itemMastersList;
}
inline void HoldAutoRecommendation(UpgradeController& screen, bool held) { screen.stopAutoRecommendForHint = held; }
inline Node& GetRecommendObject(const UpgradeController& screen) { return *screen.recommededObj; }
inline Picture& GetItemImage(const UpgradeItemHandler& tile) { return *tile.itemImage; }
inline int GetCurrentStatus(const UpgradeItemHandler& tile) { return tile.currentUpgradeStatus; }
void HidePanel(UpgradeLevelPanelShortcut& suggestion);

// --- The list of restaurants, and their downloads
inline MyTruckButton::State GetThisTruckState(const MyTruckButton& button) { return button._currentState; }
void InitTruckButton(MyTruckButton& card, int restaurant);
inline void TestScrollToTruckNum(YearButtonsTruckSelection& years, int restaurant) {
    years.MoveToCurrentTruckNumber(restaurant);
}
void _TestUnlockAnimation(int restaurant);
inline bool IsDownloadingAllTruck() {
    return AllTruckDownloaderPop::instance && !AllTruckDownloaderPop::isDownloadProcessDone;
}
void TestOpen(TruckCompleteNewScript& praise);               // for the restaurant before the newest
void UpdateTruckScroll(const AllTruckTabInitializer& list);  // back to the newest restaurant
void SetAllDownloadViewIfCan(SettingsDownloadAllTruck& row);
