// The garden's ground, its pieces and their buttons, and how a piece rises from its ruin.
#include "core/state/event_restaurant.h"
#include "map/map_camera.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"
#include "solo_events/build_up/area.h"

using Garden = BuildupEventBuildAreaController;

// The description counts from the upper left corner with y downwards, nodes from the centre with y
// upwards: {0, 0} becomes {-1280, 320}, and {1280, 320} the centre.
static Vec2 fromCorner(Vec2 place) { return {place.x - Garden::gardenSize.x / 2, Garden::gardenSize.y / 2 - place.y}; }

// ------------------------------------------------------------------ Building

Routine BuildEventAreaModel::PlayModelAnimation(int look) {
    // First, because the bursts below are placed by the size of the new look's picture.
    ChangeModel(look);
    Node& shown = built->node();
    playSound("BuildUpRise");
    for (float x : {-.25f, .25f}) burst(node(), "stars", {shown.size().x * x, shown.size().y / 2});
    shown.setScale({.7f, 0});
    // A rise that is still under way from an earlier look would otherwise go on changing the same
    // scale.
    tween::stopAll(shown);
    sequence()
        .append(tween::scale(shown, {.92f, 1.14f}, .35f))
        .append(tween::scale(shown, {1.06f, .94f}, .18f).ease(Ease::sineInOut))
        .append(tween::scale(shown, 1, .25f).ease(Ease::backOut));
    // The three steps take .78 seconds together; whoever waits for this goes on shortly after the
    // last one.
    co_await seconds(.9f);
}

Routine BuildEventAreaModel::RemoveDustyArea() {
    if (task.hasDustyAnimation) {
        const Ref ruin = base->node();
        playSound("BuildUpHammers");
        tween::punchPosition(*ruin, {9, 0}, .7f, 14);
        // Delay and duration add up to .9 seconds, as long as the three bursts below take. The
        // ruin is thus flat just when PlayModelAnimation hides it; change one and the other has to
        // follow.
        tween::scale(*ruin, {1.1f, 0}, .3f).ease(Ease::backIn).delay(.6f);
        for (float x : {-.25f, .25f, 0.f}) {
            burst(node(), "building_dust", {ruin->size().x * x, ruin->size().y * .3f});
            co_await seconds(.3f);
        }
    }
    co_await PlayModelAnimation(1);
}

// ------------------------------------------------------------------ What stands where

// Those further down stand in front.
static std::vector<Ref<BuildEventAreaModel>> addPieces(Node& parent) {
    std::vector<Ref<BuildEventAreaModel>> pieces;
    for (const BuildEventTaskScriptable& task : BuildEventTaskScriptable::load()) {
        Node& node = parent.add(task.key, fromCorner(task.at));
        auto& piece = node.attach<BuildEventAreaModel>();
        // Waking reads the task's key and changes both pictures, so all three must be set before
        // the piece wakes.
        piece.task = task;
        piece.base = addPicture(node, task.picture(0), {});
        piece.built = addPicture(node, task.picture(1), {});
        pieces.push_back(piece);
    }
    // A copy is sorted, because the returned order is the one in which the pieces are meant to be
    // built, and nextThumb relies on it. With y at 200, 500 and 350, the piece at 500 comes to the
    // front last and covers the others.
    auto backToFront = pieces;
    std::ranges::stable_sort(backToFront, {}, [](auto& piece) { return piece->task.at.y; });
    for (auto& piece : backToFront) piece->node().toFront();
    return pieces;
}

static BuildEventThumbScript& addThumb(Node& parent, BuildEventAreaModel& piece) {
    Node& node = parent.add("Piece_" + piece.task.key, fromCorner(piece.task.thumb), {88, 88});
    auto& thumb = node.attach<BuildEventThumbScript>();
    thumb.model = piece;
    thumb.onRuin = node.position();
    thumb.onPiece = fromCorner(piece.task.brush);
    node.attach<TouchArea>();
    node.attach<Button>().clicked.add([&thumb] { thumb.OnButtonClicked(); });

    Node& price = node.add("Price");
    thumb.affordable = price.add("Affordable");
    addRays(*thumb.affordable, {0, 6}, 150);
    addPicture(price, "events/build_up/pin", {});
    addIcon(price, "moon", {-14, 7}, 36);
    addLabel(price, std::to_string(piece.task.taskCost), style::heading(28), {19, 8}, {32, 40});
    // The dearer the piece, the slower it bobs: 1.05 seconds for 5 moons, 1.2 for 10. Buttons with
    // different prices so drift out of step.
    tween::moveY(price, 6, .9f + .03f * float(piece.task.taskCost)).ease(Ease::sineInOut).loop(-1, true);
    thumb.needToUpgradeBox = price;
    thumb.upgradedBox = addPicture(node, "events/build_up/brush", {}).node();
    return thumb;
}

void Garden::build(Node& node) {
    node.stretch();
    node.attach<TouchArea>();
    auto& garden = node.attach<Garden>();
    garden.mapCamera = node.attach<MapCamera>();
    Node& place = node.add("Place");
    // The camera and fitToScreen must work on the same node, as the bounds are reckoned from the
    // scale that is set on it.
    garden.buildArea = garden.mapCamera->place = place;
    const float aside = gardenSize.x / 4 - .5f;  // a little less, so that no gap shows
    addPicture(place, EventRestaurant::path("garden_left"), {-aside, 0});
    addPicture(place, EventRestaurant::path("garden_right"), {aside, 0});
    garden.buildAreaModels = addPieces(place.add("Pieces"));
    // After the pieces, so that the buttons lie above them, and under one node, so that ShowThumbs
    // can switch them together.
    garden.canvasButtons = place.add("Buttons");
    for (auto& piece : garden.buildAreaModels) {
        piece->fireflies = piece->node().add("Fireflies", {0, 110});
        piece->fireflies->attach<Particles>("fireflies");
        garden.thumbScripts.push_back(addThumb(*garden.canvasButtons, *piece));
    }
}

// The kitchen's backdrop has the garden's ground there.
void Garden::SpawnInGameplay(Node& kitchen) {
    // The pieces read the same save as in the garden, so the kitchen shows the looks chosen there.
    // No controller, camera or buttons are made.
    kitchen.findBelow("backdrop")->build("Garden", [](Node& garden) {
        garden.setPosition({0, 140});
        garden.setScale(.5f);
        addPieces(garden);
    });
}
