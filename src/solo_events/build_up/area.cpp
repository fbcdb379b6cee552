/*
 * Holds the state of the garden's pieces and what their buttons do with it. The bundle's
 * description gives each piece its price, places and pictures, and the save gives its look.
 * ChangeModel only shows a look, while SaveStatus makes it the chosen one, which the buttons go
 * by. The controller adds up the moons spent, finds the next piece to build and fits the ground to
 * the screen.
 */
#include "solo_events/build_up/area.h"

#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "map/map_camera.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "solo_events/build_up/popups.h"
#include "solo_events/build_up/screen.h"

using Progress = BuildupEventStaticVariables;

std::string BuildEventTaskScriptable::picture(int look) const {
    return EventRestaurant::path(key + std::to_string(look) + "@foot");
}

std::vector<BuildEventTaskScriptable> BuildEventTaskScriptable::load() {
    std::vector<BuildEventTaskScriptable> tasks;
    auto place = [](const Json& pair) { return Vec2{pair.at(0), pair.at(1)}; };
    const bool read = Resources::use(EventRestaurant::path(Progress::ResourcePathArea), [&](const Json& file) {
        // A missing key, text, price or place throws. Only the brush and the dust are optional:
        // the brush then goes to the piece's foot, and the ruin is cleared with dust.
        for (const Json& piece : file.at("areas"))
            tasks.push_back({piece.at("key"), piece.at("taskDefination"), piece.at("taskCost"), place(piece.at("at")),
                             place(piece.at("thumb")), place(piece.value("brush", piece.at("at"))),
                             piece.value("hasDustyAnimation", true)});
    });
    if (!read) throw std::runtime_error("the garden is missing or damaged");
    return tasks;
}

// ------------------------------------------------------------------ A piece

int BuildEventAreaModel::GetStatus() const {
    // A saved 7 counts as 3 and a negative value as 0, so the result always fits picture().
    return std::clamp(SPrefs::GetInt(DataKey()), 0, BuildEventTaskScriptable::looks);
}

void BuildEventAreaModel::SaveStatus(int look) {
    keptStatus = look;
    // Once the event has ended a look can still be chosen and shown, but it isn't written into the
    // wiped save.
    if (Progress::isRunning()) SPrefs::SetInt(DataKey(), look);
}

void BuildEventAreaModel::ChangeModel(int look) {
    currentStatus = look;
    base->node().setActive(look == 0 || !task.hasDustyAnimation);
    built->node().setActive(look > 0);
    // Only the garden sets the fireflies; the pieces in the kitchen have none.
    if (fireflies) fireflies->setActive(look > 0);
    if (look == 0) return;
    built->set(task.picture(look));
    // The looks can differ in size, and PlayModelAnimation measures the built picture right after
    // this.
    built->takeNaturalSize();
}

// ------------------------------------------------------------------ Its button

void BuildEventThumbScript::UpdateButtonStatus() {
    const bool isBuilt = model->keptStatus > 0;
    node().setPosition(isBuilt ? onPiece : onRuin);
    needToUpgradeBox->setActive(!isBuilt);
    upgradedBox->setActive(isBuilt);
    affordable->setActive(model->task.taskCost <= Progress::GetTotalMoons());
}

void BuildEventThumbScript::OnButtonClicked() {
    if (BuildupEventUI::instance->isBusy()) return;
    if (model->keptStatus == 0) return BuildupEventUpgradePopup::instance->OpenPanel(*model);
    BuildupEventUI::instance->ShowUIObjects(false);
    BuildupEventSelectionPopup::instance->OpenPopup(*model);
}

// ------------------------------------------------------------------ The garden

int BuildupEventBuildAreaController::GetTotalMoonUsed() const {
    int spent = 0;
    for (auto& piece : buildAreaModels)
        if (piece->GetStatus() > 0) spent += piece->task.taskCost;
    return spent;
}

Node& BuildupEventBuildAreaController::GetThumbTransform(const BuildEventAreaModel& piece) const {
    // The piece must be one of this garden's, for the search result is used without a check.
    return (*std::ranges::find_if(thumbScripts, [&](auto& thumb) { return thumb->model == &piece; }))->node();
}

Node* BuildupEventBuildAreaController::nextThumb() const {
    for (auto& thumb : thumbScripts)
        if (thumb->model->keptStatus == 0) return &thumb->node();
    return nullptr;
}

void BuildupEventBuildAreaController::onLateFrame() {
    if (Screen::visible() != fitted_) fitToScreen();
}

// It is as high as the screen, and the camera stops at its ends.
void BuildupEventBuildAreaController::fitToScreen() {
    fitted_ = Screen::visible();
    constexpr float outside = 1;  // of the ground's ends, which lie between two pixels
    // On a screen of 1280 by 720 the scale is 1.125. The ground is then 2558 * 1.125 = 2877.75
    // wide, and the camera may go 798.875 to either side. If the screen is wider than the ground,
    // the bound is 0.
    const float scale = fitted_.y / gardenSize.y;
    buildArea->setScale(scale);
    float bound = std::max(0.f, ((gardenSize.x - 2 * outside) * scale - fitted_.x) / 2);
    if (MapCamera::isIpad()) bound /= MapCamera::tabletReach;
    mapCamera->SetCameraBounds(-bound, bound);
}
