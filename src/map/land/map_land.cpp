#include "map/land/map_land.h"

#include <sstream>

#include "map/land/scenery.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_pages.h"
#include "platform/log.h"
#include "platform/resources.h"

static constexpr float highest = 1.11f;  // the outermost buttons stay on the screen
static constexpr float skysFoot = 340;   // of the land's 640 units: what lies lower hides the sky

void MapLand::onWake() {
    if (!instance) instance = this;
    std::istringstream road(Resources::text("art/map/world/road.txt").value_or(""));
    for (Vec2& place : road_) road >> place.x >> place.y;
    if (!road) logError("art/map/world/road.txt: expected the places of " + std::to_string(road_.size()) + " levels");
}

void MapLand::onLateFrame() {
    if (land->sprite() != sprite_) follow(sprite_ = land->sprite());
    sky->visible = sights->visible = landmark->visible = land->visible;
    if (Screen::visible() != visible_) fit(visible_ = Screen::visible());
    auto& levels = LevelsInitializer::instance;
    if (!levels) return;
    float scale = levels->containers.front()->parent()->scale().x;
    if (std::exchange(buttons_, scale) != scale) placeButtons();
}

// "art/map/world/land3" brings all else that belongs to it.
void MapLand::follow(const std::string& sprite) {
    const std::string kind = "land";
    size_t name = sprite.rfind('/') + 1;
    if (sprite.compare(name, kind.size(), kind) != 0) return;  // an event's background
    std::string folder = sprite.substr(0, name), number = sprite.substr(name + kind.size());
    sky->set(folder + "sky" + number);
    clouds->show(folder + "cloud" + number);
    birds->show(folder + "bird" + number);
    sights->set(folder + "sights" + number);
    landmark->set(folder + "landmark" + number + "@foot");
    gulls->setActive(number == "2");
    camel->setActive(number == "3");
    swan->setActive(number == "4");
}

void MapLand::fit(Vec2 visible) {
    float high = std::clamp(visible.y / designSize.y, 1.f, highest);
    stretch_ = {std::max(high, visible.x / land->node().size().x), high};
    for (auto& layer : {land, sights}) layer->node().setScale(stretch_);
    sky->node().setPosition({0, skysFoot * high});
    sky->node().setScale({stretch_.x, std::max(high, (visible.y - skysFoot * high) / sky->node().size().y)});
    const std::pair<Node&, Vec2> standing[] = {
        {landmark->node(), {236, 334}}, {*camel, {400, 468}}, {*swan, {188, 452}}};
    for (auto& [thing, place] : standing) {
        thing.setPosition(toScreen(place));
        thing.setScale(high);
    }
    buttons_ = 0;
    if (auto& pages = LevelNextPreviousController::instance) pages->ResetContainerPosition(pages->currentIndex);
}

Vec2 MapLand::toScreen(Vec2 onLand) const {
    return {(onLand.x - designSize.x / 2) * stretch_.x, (designSize.y - onLand.y) * stretch_.y - visible_.y / 2};
}
Vec2 MapLand::placeOnRoad(int level) const { return toScreen(road_[size_t(level) % road_.size()]); }

void MapLand::placeButtons() {
    auto& buttons = AllLevelButtonsContainer::instance->AllLevelButton;
    for (int i = 0; i < int(buttons.size()); ++i) buttons[size_t(i)]->node().setPosition(placeOnRoad(i) / buttons_);
}

// ------------------------------------------------------------------ The picture

void LS_BackgroundScript::UpdateBackGround(int restaurant) {
    UpdateBackGround(bgSprites.at(std::clamp(restaurant - 1, 0, int(bgSprites.size()) - 1)));
}
void LS_BackgroundScript::UpdateBackGround(const std::string& sprite) { backGroundRenderer->set(sprite); }
void LS_BackgroundScript::EnableBG(bool shown) { backGroundRenderer->visible = shown; }
