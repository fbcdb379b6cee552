/*
 * Thin entry points that pass a request on to the map's camera, upgrade suggestion, restaurant
 * list and downloads. They keep no state of their own and mostly reach their targets through the
 * instance pointers, so the map's components have to exist before a call.
 */
#include "map/spare/calls.h"

#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/restaurant_numbering.h"
#include "map/downloads/restaurant_content.h"
#include "map/levels/level_buttons.h"
#include "map/restaurants/new_restaurant_gift.h"

void TestCameraFocus(MapCamera& camera, bool last) {
    auto& levels = LevelsInitializer::instance->AllActiveButtons;
    // Without active buttons the camera stays where it is.
    if (!levels.empty()) camera.FocusCameraToButton((last ? levels.back() : levels.front())->node(), {}, .8f);
}

void HidePanel(UpgradeLevelPanelShortcut& suggestion) {
    tween::scale(*suggestion.panel, {0, 1}, .15f).ease(Ease::sineOut).real();
}

void InitTruckButton(MyTruckButton& card, int restaurant) {
    // Restaurants count from 1, so the number equal to the size is the last valid one: with 5
    // names, 5 passes and 6 is ignored.
    if (restaurant > int(TrucksLevelMaintain::instance->TruckNames.size())) return;
    const TruckTabButtonInfos info = AllTruckTabInitializer::infoOf(restaurant);
    card.InitTruckTabButton(info, AllTruckTabInitializer::stateOf(info));
}

void _TestUnlockAnimation(int restaurant) {
    PlayNewTruckUnlockParticles::instance->PlayNewTruckUnlockEffect(restaurant);
    GameDelegates::RaiseOnTruckFinished();
}

void TestOpen(TruckCompleteNewScript& praise) {
    praise.Open([] { DebugClass::DebugNormalMessage("TestOpen completed"); });
}

void UpdateTruckScroll(const AllTruckTabInitializer& list) {
    YearButtonsTruckSelection::RaiseOnUserDataChanged(list.currentTruckSelected);
}

void SetAllDownloadViewIfCan(SettingsDownloadAllTruck& row) {
    if (AssetBundleDownloader::Missing().empty()) row.ShowDownloadProgressIfStarted();
}
