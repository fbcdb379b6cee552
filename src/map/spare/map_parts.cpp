/*
 * Small helpers for the map's scene that act on views owned by others: they switch screens, place
 * a button beside the restaurant's name, toggle info popups and work out scroll positions. Most
 * reach their targets through instance pointers without a test, so those views have to exist
 * first.
 */
#include "map/spare/map_parts.h"

#include <algorithm>

#include "core/save/secure_store.h"
#include "map/levels/level_buttons.h"
#include "map/restaurants/restaurant_list.h"
#include "map/restaurants/restaurant_name.h"
#include "map/views.h"
#include "platform/ui/ui.h"

void BackToTruckScene::BackToTruckSelection() { LevelsAndTruckViewController::instance->StartLoadingTruckSelection(); }
void BackToTruckScene::OpenLevelPanelTest(int TruckID) {
    LevelsInitializer::instance->InitializeLevels(TruckID, false);
}

void HarvestButtonsDynamicPosition::SetPosition() {
    // Without a name to stand beside, nothing is settled and a later call can try again.
    if (isPositionSettled || !TruckNameSetter::instance) return;
    const Node& name = TruckNameSetter::instance->TruckNameText->node();
    node().setWorldPosition(name.worldPosition());
    // Half of both widths brings the edges together: a name 200 wide and a button 60 wide give a
    // shift of 130 to the left.
    node().setPosition(node().position() - Vec2{(name.size().x + node().size().x) / 2, 0});
    isPositionSettled = true;
}

// ------------------------------------------------------------------ Buttons and what they open

void LevelScenePanels::lock(Node& button, bool locked) {
    button.child(0).setActive(!locked);
    button.child(1).setActive(locked);
}

void LevelScenePanels::OpenMystryBoxClone() {
    if (Node* panel = copyTemplate(mysteryBoxPanel, &Scenes::every<engine::Screen>().at(0)->node())) panel->stretch();
}

void LevelScenePanels::OnClickInfoPop(Node& InfoPop) {
    // Ends the earlier countdown, which could otherwise close a popup that was just opened again.
    closeAutomatic.stop();
    InfoPop.setActive(!InfoPop.activeSelf());
    if (InfoPop.activeSelf()) closeAutomatic = run(closeSoon(InfoPop));
}

Routine LevelScenePanels::closeSoon(Ref<Node> InfoPop) {
    co_await realSeconds(2);
    // The node may have been destroyed during the two seconds.
    if (InfoPop) InfoPop->setActive(false);
}

// ------------------------------------------------------------------ The list of restaurants

void LastTruckScroller::onWake() { LastValue = SPrefs::GetFloat(TruckListScrollerValue); }
// Only the saved value changes; LastValue keeps what onWake read.
void LastTruckScroller::SetTruckScrollTo(float value) { SPrefs::SetFloat(TruckListScrollerValue, value); }

static const RecycledList& cards() { return *AllTruckTabInitializer::instance->ScrollRect_; }
float LastTruckScroller::GetXOffset() const { return cards().before + cards().cellSize.x; }
float LastTruckScroller::GetContentAnchorPosition(int TruckId) const {
    const RecycledList& list = cards();
    const float first = list.before + list.cellSize.x / 2;
    // Restaurants count from 1. With a list 1000 wide, 20 before the first card, cards of 100 and
    // gaps of 10, restaurant 3 gives 500 - 70 - 220 = 210.
    return list.node().size().x / 2 - first - (list.gap + list.cellSize.x) * float(TruckId - 1);
}

Node* WorldInfoScript::GetSelectedImage(int restaurant) const {
    auto found = std::ranges::find(trucks, restaurant, &TruckImagesInfo::truckId);
    // Null stands both for an unknown restaurant and for one whose image is not set.
    return found == trucks.end() ? nullptr : found->selectedImage.get();
}
