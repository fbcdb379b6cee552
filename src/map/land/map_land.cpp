/*
 * Fits the country to the screen and keeps its parts together. Each late frame compares the land's
 * picture, the visible area and the scale of the buttons' container with the last values seen, and
 * redoes what a change touches. Fitting comes before the buttons are placed, since places on the
 * road depend on its stretch. The second class picks a restaurant's picture and delays a change
 * until the new ones are drawn.
 */
#include "map/land/map_land.h"

#include <sstream>

#include "map/land/scenery.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_pages.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "shell/launch/patience.h"

static constexpr float highest = 1.11f;  // the outermost buttons stay on the screen
static constexpr float skysFoot = 340;   // of the land's 640 units: what lies lower hides the sky

void MapLand::onWake() {
    std::istringstream road(Resources::text("art/map/world/road.txt").value_or(""));
    for (Vec2& place : road_) road >> place.x >> place.y;
    // A stream that has failed stays failed, so one test after the loop finds any missing or
    // malformed number. Surplus numbers pass unnoticed.
    if (!road) logError("art/map/world/road.txt: expected the places of " + std::to_string(road_.size()) + " levels");
}

void MapLand::onLateFrame() {
    if (land->sprite() != sprite_) follow(sprite_ = land->sprite());
    sky->visible = sights->visible = landmark->visible = land->visible;
    // visible_ is assigned before fit's body runs, which matters because toScreen, called from
    // there, reads it.
    if (Screen::visible() != visible_) fit(visible_ = Screen::visible());
    auto& levels = LevelsInitializer::instance;
    if (!levels) return;
    float scale = levels->containers.front()->parent()->scale().x;
    if (std::exchange(buttons_, scale) != scale) placeButtons();
}

// Without a digit this is the length, so the number becomes empty. The search covers the whole
// path: folder names must hold no digits.
static size_t numberIn(const std::string& land) { return std::min(land.find_first_of("0123456789"), land.size()); }

std::string MapLand::partOf(const std::string& land, const char* part) {
    return land.substr(0, land.rfind('/') + 1) + part + land.substr(numberIn(land));
}

void MapLand::follow(const std::string& sprite) {
    if (!sprite.substr(sprite.rfind('/') + 1).starts_with("land")) return;  // an event's background
    sky->set(partOf(sprite, "sky"));
    clouds->show(partOf(sprite, "cloud"));
    birds->show(partOf(sprite, "bird"));
    sights->set(partOf(sprite, "sights"));
    landmark->set(partOf(sprite, "landmark") + "@foot");
    const std::string number = sprite.substr(numberIn(sprite));
    gulls->setActive(number == "2");
    camel->setActive(number == "3");
    swan->setActive(number == "4");
}

void MapLand::fit(Vec2 visible) {
    float high = std::clamp(visible.y / designSize.y, 1.f, highest);
    stretch_ = {std::max(high, visible.x / land->node().size().x), high};
    for (auto& layer : {land, sights}) layer->node().setScale(stretch_);
    sky->node().setPosition({0, skysFoot * high});
    // The sky fills what the land leaves. With a design height of 640, a screen 800 high gives
    // 1.25, held to 1.11; the foot lies at 377.4 and the sky covers the other 422.6.
    sky->node().setScale({stretch_.x, std::max(high, (visible.y - skysFoot * high) / sky->node().size().y)});
    const std::pair<Node&, Vec2> standing[] = {
        {landmark->node(), {236, 334}}, {*camel, {400, 468}}, {*swan, {188, 452}}};
    for (auto& [thing, place] : standing) {
        thing.setPosition(toScreen(place));
        thing.setScale(high);
    }
    // Forces placeButtons at the next comparison, even if the container's scale is unchanged.
    buttons_ = 0;
    if (auto& pages = LevelNextPreviousController::instance) pages->ResetContainerPosition(pages->currentIndex);
}

Vec2 MapLand::toScreen(Vec2 onLand) const {
    return {(onLand.x - designSize.x / 2) * stretch_.x, (designSize.y - onLand.y) * stretch_.y - visible_.y / 2};
}
Vec2 MapLand::placeOnRoad(int level) const { return toScreen(road_[size_t(level) % road_.size()]); }

void MapLand::placeButtons() {
    auto& buttons = AllLevelButtonsContainer::instance->AllLevelButton;
    // The container's scale is divided out: a place 200 from the middle at scale .8 becomes 250.
    for (int i = 0; i < int(buttons.size()); ++i) buttons[size_t(i)]->node().setPosition(placeOnRoad(i) / buttons_);
}

// ------------------------------------------------------------------ The picture

const std::string& LS_BackgroundScript::landOf(int restaurant) const {
    return bgSprites.at(std::clamp(restaurant - 1, 0, int(bgSprites.size()) - 1));
}
void LS_BackgroundScript::UpdateBackGround(int restaurant) { UpdateBackGround(landOf(restaurant)); }

// Another country comes once it is drawn: until then the last one stays.
void LS_BackgroundScript::UpdateBackGround(const std::string& sprite) {
    Drawing::preload({sprite, MapLand::partOf(sprite, "sky"), MapLand::partOf(sprite, "sights"),
                      MapLand::partOf(sprite, "landmark") + "@foot"});
    // An earlier wait must end here, or its older picture could replace the newer choice.
    coming_.stop();
    if (backGroundRenderer->sprite().empty()) return backGroundRenderer->set(sprite);
    coming_ = run(showOnceDrawn(sprite));
}
Routine LS_BackgroundScript::showOnceDrawn(std::string sprite) {
    co_await until(picturesCome());
    backGroundRenderer->set(sprite);
}
void LS_BackgroundScript::EnableBG(bool shown) { backGroundRenderer->visible = shown; }
