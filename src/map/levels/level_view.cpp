// A restaurant's levels on the road: four pages of ten buttons, the arrows between them, and the marker that hovers
// over the chosen one.
#include "map/levels/level_buttons.h"
#include "map/levels/level_pages.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/small_things.h"
#include "social/leaderboards/map_faces.h"

// Builds the node tree of the template "Map/Levels" and wires its components together. buildLevels
// puts the controllers on the view first, because the arrows look one of them up, and then makes
// four empty pages and forty buttons that wait under an inactive node. The helpers store
// references to the nodes they make in the component that works with them. Which level a button
// shows, where it stands and which arrow can be seen is not settled here but left to those
// components.
static std::string world(const char* picture) { return std::string("art/map/world/") + picture; }

// ------------------------------------------------------------------ A button

static void addStars(Node& node, MyLevelButtonNew& button) {
    // The stars go into the list from left to right (x is -21, 0, 21), so an index in Stars is
    // also a place on the button.
    for (Vec2 at : {Vec2{-21, -43}, Vec2{0, -48}, Vec2{21, -43}})
        button.Stars.push_back(addPicture(node, world("star_small"), at, {25, 25}));
}

static MyLevelButtonNew& addLevelButton(Node& parent) {
    Node& node = parent.add("Level", {}, {92, 92});
    auto& button = node.attach<MyLevelButtonNew>();
    node.attach<TouchArea>(Vec2{100, 104});
    // The handler keeps a reference to the component; both sit on the same node, so it lasts as
    // long as the button that uses it.
    node.attach<Button>().clicked.add([&button] { button.OpenLevelPanel(); });

    Picture& face = addPicture(node, world("level_locked"), {}, {92, 92});
    face.node().name = "Face";
    button.LevelButtonStateImage = face;
    button.LevelText = addLabel(face.node(), {}, style::heading(30), {0, 4}, {52, 44});
    addStars(node, button);

    Picture& key = addPicture(node, world("key_marker@foot"), {}, {36, 40});
    key.node().name = "Key";
    button.KeyHolder = key.node();
    button.likesMark = addIcon(node, "thumb", {-36, -26}, 34).node();
    button.likesMark->name = "BringsLikes";
    button.userDisplayer = addMapFaces(node, {58, -8}, 46);
    button.userDisplayer->raised = node;
    button.keyPositions = {{-44, 2}, {-32, 27}, {38, 20}};  // beside the pin
    return button;
}

// ------------------------------------------------------------------ The chosen one

static void addGlow(Node& parked, LevelButtonGlowController& controller) {
    Node& glow = parked.add("Chosen");
    Picture& rays = addPicture(glow, "art/ui/big/rays", {0, 10}, {190, 190});
    rays.color = Color::hex(0xfff3a0, .85f);
    rays.node().attach<RotatorZ>();
    Picture& marker = addPicture(glow.add("Pin"), world("avatar_marker@foot"), {0, 52}, {66, 83});
    marker.catchesTouch = true;  // a level behind it would have the finger
    Node& pin = marker.node();
    addIcon(pin, "chef_hat", {0, 10}, 38);
    tween::moveY(pin, 62, .5f).ease(Ease::sineInOut).loop(-1, true).real();
    controller.GlowObj = glow;
    // The controller gets the holder "Pin", not the picture inside it. The endless tween owns the
    // picture's y (52 to 62), so the holder can be moved without the two fighting over one
    // position.
    controller.Pin = pin.parent();
    pin.attach<KeptClear>();
}

// ------------------------------------------------------------------ The pages

// Side by side above the button that plays the next level, where no level lies on any screen.
static Vec2 besidePages(bool right) { return {right ? -44.f : -108.f, 140}; }

static Ref<Node> addArrow(Node& view, const char* name, bool right, void (LevelNextPreviousController::*go)()) {
    auto& pages = view.need<LevelNextPreviousController>();
    Button& button = addButton(view, {}, "brown", besidePages(right), {56, 56}, right ? "arrow_right" : "arrow_left");
    Node& node = button.node();
    node.name = name;
    node.setAnchor({1, 0});
    // The two arrows of a pair stand 64 units apart (x -108 and -44), so areas 64 wide just meet,
    // although the pictures are 56 wide. Wider ones would overlap and take each other's touches.
    node.attach<TouchArea>(Vec2{64, 80});
    button.clicked.add([&pages, go] { (pages.*go)(); });
    return node;
}

// To another restaurant: the arrow stands before the map.
static Ref<Node> addWayOut(Node& view, const char* name, bool right, void (LevelNextPreviousController::*go)()) {
    // This arrow lands on the same spot as the page arrow of its side, since both ask besidePages;
    // the two would cover each other if they were shown together.
    Ref<Node> node = addArrow(view, name, right, go);
    // The lookups go by the names that addButton gives its parts, so a change of those names has
    // to be made here too.
    Node& face = node->at("Face");
    Node& arrow = face.at("Icon");
    arrow.setSize({25, 25});
    arrow.setPosition({right ? 10.f : -10, -7});
    // The map is added last and would cover the arrow, so it is sent behind it.
    addIcon(face, "map", {right ? -6.f : 6, 5}, 32).node().toBack();
    return node;
}

// The newest level waits where this arrow leads.
static Ref<Label> addNewestMark(const Ref<Node>& arrow) {
    Node& mark = addPicture(*arrow, "art/map/world/level_current", {20, -26}, {40, 40}).node();
    mark.name = "Newest";
    tween::scale(mark, 1.15f, .5f).ease(Ease::sineInOut).loop(-1, true).real();
    // The text is left empty for the pages' controller to fill, which is why the label is returned
    // and not the picture around it.
    return addLabel(mark, {}, style::heading(18), {0, 2}, {30, 24});
}

static void buildLevels(Node& view) {
    view.stretch();
    view.attach<TouchArea>();  // a finger may turn the pages anywhere
    auto& levels = view.attach<LevelsInitializer>();
    auto& pages = view.attach<LevelNextPreviousController>();
    auto& all = view.attach<AllLevelButtonsContainer>();
    auto& glow = view.attach<LevelButtonGlowController>();

    Node& grid = view.add("Pages", {}, {900, 440});
    levels.canvas = view.attach<Group>();
    view.attach<LevelGridController>().ResizeObject = grid;
    for (int page = 1; page <= 4; ++page) levels.containers.push_back(grid.add("Page " + std::to_string(page)));
    Node& parked = view.add("Not in use");
    parked.setActive(false);
    levels.UnusedLevelParent = parked;
    // Four pages of ten need 40 buttons; change this number together with the loop over the pages.
    // They stay hidden until they are moved out of the inactive node.
    for (int i = 0; i < 40; ++i) all.AllLevelButton.push_back(addLevelButton(parked));
    addGlow(parked, glow);

    Node& sign = view.add("PageLevels", {-184, 17});  // below the road, where it bends away
    sign.setAnchor({.5f, 0});
    pages.levelsText = addLandWords(sign, {}, {}, 180, 17);

    using Pages = LevelNextPreviousController;
    pages.leftButton = addArrow(view, "EarlierLevels", false, &Pages::LeftClick);
    pages.rightButton = addArrow(view, "LaterLevels", true, &Pages::RightClick);
    pages.newestOnLeft = addNewestMark(pages.leftButton);
    pages.newestOnRight = addNewestMark(pages.rightButton);
    pages.previousTruckBtn = addWayOut(view, "PreviousRestaurant", false, &Pages::PrevTruckClicked);
    pages.nextTruckBtn = addWayOut(view, "NextRestaurant", true, &Pages::NextTruckClicked);
}
static const TemplateDefinition levels{"Map/Levels", buildLevels};
