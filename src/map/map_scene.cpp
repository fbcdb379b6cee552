// The scene in which players choose what to cook next: the country with its clouds and birds, the views of restaurants
// and levels before it, and around them the balances and the features' buttons. Features come from the scene's list of
// parts.
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "events/event_column.h"
#include "events/event_definition.h"
#include "map/land/map_land.h"
#include "map/land/scenery.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_configs.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/restaurants/restaurant_name.h"
#include "map/views.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/top_bar.h"
#include "shell/scene_parts.h"
#include "shell/widgets/bonus_look.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/small_things.h"

namespace {

// ------------------------------------------------------------------ The country

Picture& addLayer(Node& screen, const char* name, float high = 640) {
    // The layer has no picture yet, only its size. Anchor and pivot are both at the bottom middle,
    // so it stands on the screen's lower edge, and a change of height moves only its top.
    Picture& layer = addPicture(screen, {}, {}, {1280, high});
    layer.node().name = name;
    layer.node().setAnchor({.5f, 0});
    layer.node().setPivot({.5f, 0});
    return layer;
}

// Called between the sky and the land, so that clouds and birds pass in front of the one and
// behind the other.
void addSkyLife(Node& screen, MapLand& land) {
    land.clouds = screen.add("Clouds").attach<CloudGenerator>();
    land.clouds->addCloud({92, 208}, 1.25f);
    land.clouds->addCloud({362, 170}, 1.25f);
    land.birds = screen.add("Birds").attach<BirdsGenerator>();
}

void addGull(Node& screen, MapLand& land) {
    Node& gull = screen.add("Gull");
    auto& flight = gull.attach<BirdMovementWorld6>();
    // Each start belongs to the end with the same index: the gull crosses to the right, to the
    // left and to the right again. At 700 from the middle a picture 70 wide is wholly outside a
    // layer of 1280, which ends at 640, so the flights begin and end out of sight there.
    flight.startPos = {{-700, 60}, {700, 110}, {-700, 140}};
    flight.endPos = {{700, 120}, {-700, 60}, {700, 90}};
    addPicture(gull, "art/map/world/bird_a2", {}, {70, 60});
    land.gulls = gull;
}

// The kind is both the node's name and the folder: "camel" takes its parts from art/map/camel and
// its clips from art/map/camel/moves.
Animator& addAnimal(Node& screen, const std::string& kind) {
    const std::string folder = "art/map/" + kind;
    return buildPuppet(screen.add(kind), folder, ClipSet::load(folder + "/moves"));
}

// Needs land.birds, so addSkyLife has to run first. The birds' generator gets the animators, and
// the land gets the nodes of the same two animals.
void addAnimals(Node& screen, MapLand& land) {
    land.birds->camel1 = addAnimal(screen, "camel");
    land.birds->swan1 = addAnimal(screen, "swan");
    land.camel = land.birds->camel1->node();
    land.swan = land.birds->swan1->node();
}

// What is added later lies in front, so the order of these calls is the order of depth, from the
// sky up to the views of restaurants and levels.
void addCountry(Node& scene) {
    Node& screen = scene.add("Country");
    screen.attach<Screen>(screen_order::scene);
    screen.attach<Group>();  // an event may take its place
    auto& land = screen.attach<MapLand>();
    land.sky = addLayer(screen, "Sky", 500);
    addSkyLife(screen, land);
    land.land = addLayer(screen, "Land");
    addGull(screen, land);
    land.sights = addLayer(screen, "Sights");
    land.landmark = addPicture(screen, "art/map/world/landmark1@foot", {}, {256, 193});  // below the menus
    addAnimals(screen, land);

    auto& background = screen.attach<LS_BackgroundScript>();
    background.backGroundRenderer = land.land;
    // One land to begin with, so that the list isn't empty before the table of restaurants
    // replaces it.
    background.bgSprites = {"art/map/world/land1"};
    Resources::use("restaurants", [&](const Json& file) { file.at("TruckLands").get_to(background.bgSprites); });
    screen.add("Views").attach<LevelsAndTruckViewController>();
    screen.at("Views").stretch();
}

// ------------------------------------------------------------------ The frame

Ref<Node> addPlace(Node& frame, const char* name, Vec2 corner, Vec2 at, Vec2 size, Layout::Kind kind, float gap = 10) {
    // One corner serves as anchor, pivot and alignment, so at is the distance from that corner of
    // the screen, and the children gather there. {1, 1} with {-10, -8} means 10 to the left of the
    // upper right corner and 8 below it.
    Node& place = frame.add(name, at, size);
    place.setAnchor(corner);
    place.setPivot(corner);
    place.attach<Layout>(kind, gap).align = corner;
    return place;
}

void addFrameAround(Node& scene) {
    Node& screen = scene.add("Frame");
    screen.attach<Screen>(screen_order::scene, true);
    Node& menus = screen.add("Menus");
    menus.stretch();
    auto& frame = menus.attach<MainUIHolder>();
    // A single group on the node that holds all the places is enough for UpdatePanelStatus to fade
    // them and to switch their touches together.
    frame.SideMenus = {menus.attach<Group>()};
    menus.attach<FadesBehind>(2);  // with the top bar
    // The side menus start one sign's height below the rows of offers and rewards, so the two
    // don't overlap; a change to MapSign::size moves them along.
    const float below = -70, edge = 8, column = below - MapSign::size.y;
    frame.Corner = addPlace(menus, "Corner", {1, 1}, {-10, -8}, {240, 56}, Layout::row);
    frame.LeftTop = addPlace(menus, "Offers", {0, 1}, {edge - 4, below}, MapSign::size, Layout::row, 0);  // wider signs
    frame.RightTop = addPlace(menus, "Rewards", {1, 1}, {-edge, below}, MapSign::size, Layout::row, 0);
    for (auto& row : {frame.LeftTop, frame.RightTop}) row->need<Layout>().fit = true;
    frame.LeftSideMenu = addPlace(menus, "Left menu", {0, 1}, {edge, column}, {80, 400}, Layout::column, 0);
    frame.RightSideMenu = addPlace(menus, "Right menu", {1, 1}, {-edge, column}, {78, 400}, Layout::column, 0);
    frame.LeftBottom = addPlace(menus, "Left bottom", {0, 0}, {6, 6}, {240, 54}, Layout::row);
    frame.RightBottom = addPlace(menus, "Right bottom", {1, 0}, {-8, 8}, {240, 96}, Layout::row);
}

// The column hangs in the right menu, whatever its class is called. Its group is the one that
// LeftSidePanelLevelScene fades, so it must be set before that component starts.
void addEventColumn(MainUIHolder& frame) {
    Node& column = frame.RightSideMenu->add("Event column");
    column.attach<Floating>();  // over the land
    auto& icons = column.attach<LeftSidePanelLevelScene>();
    icons.canvasGroup = column.attach<Group>();
    icons.scrollRect = addScroll(column, {}, column.size());
    icons.scrollRect->node().need<TouchArea>().setEnabled(false);  // beside its icons lies the land
}

void addSettings(MainUIHolder& frame) {
    Button& settings = addButton(*frame.Corner, {}, "brown", {}, {56, 56}, "settings");
    settings.node().name = "SettingsButton";
    settings.clicked.add([] { Wanted::settings(); });
}

// Leads to the level that is to be played next.
void addShortcut(MainUIHolder& frame, AutoOpenLevelPanel& next) {
    // The node that takes the touch and the face that pulses are kept apart: the endless scaling
    // changes only the face, and the area for the finger keeps its size.
    Node& button = frame.RightBottom->add("PlayNext", {}, {228, 96});
    Node& face = button.add("Face", {}, button.size());
    // The rays, the level's picture and its number share this centre. The green sign is added
    // between the rays and the picture, so it covers the one and lies under the other.
    const Vec2 medal{-66, 0};
    Picture& halo = addPicture(face, "art/ui/big/rays", medal, {190, 190});
    halo.color = Color::hex(0xfff3a0, .85f);
    halo.node().attach<RotatorZ>();
    Node& sign = addFrame(face, "button_green", {12, -2}, {204, 84});
    addLabel(sign, words("Play"), style::heading(36), {35, 4}, {106, 50});
    next.image = addPicture(face, "art/map/world/level_current", medal, {100, 100});
    next.buttonSprites = {"art/map/world/level_current", "art/map/world/level_hard", "art/map/world/level_extra"};
    next.CurrentLevelText = addLabel(face, {}, style::heading(30), medal + Vec2{0, 5}, {55, 42});
    tween::scale(face, 1.05f, .8f).ease(Ease::sineInOut).loop(-1, true).real();
    next.autoLevelButton = button;
    button.attach<TouchArea>();
    button.attach<Button>().clicked.add([&next] { next.PlayCurrentSelectedLevel(); });
}

// The restaurant's name, which leads to the list of all.
void addName(Node& bar, MainUIHolder& frame) {
    Node& sign = bar.add("Restaurants", {860, -2}, {244, 52});
    sign.setAnchor({0, .5f});
    sign.attach<TouchArea>();
    // The controller is looked up at the tap and not while the bar is being built.
    sign.attach<Button>().clicked.add([] { LevelsAndTruckViewController::instance->StartLoadingTruckSelection(); });
    Node& face = addFrame(sign, "pill", {}, {244, 44});
    face.need<Frame>().cornerScale = 1.6f;
    addIcon(face, "map", {-94, 1}, 40);
    Label& name = addLabel(face, " ", style::heading(23), {20, 1}, {180, 34});
    name.node().attach<BonusLevelTextChanger>();
    sign.attach<TruckNameSetter>().TruckNameText = name;
    frame.truckSelectionButton = sign;
}

void addKeys(Node& bar, MainUIHolder& frame, KeyStorageController& keys) {
    auto explain = [] { TopPanelObjects::instance->LoadKeyHint_i_ButtonPress(); };
    // The counter itself is the parent of the node that addCounter gives back; name, anchor and
    // the further labels belong on that parent.
    Node& counter = *addCounter(bar, "keys", {650, -2}, explain, "key").node().parent();
    addIcon(counter, "info", {69, 18}, 26);
    counter.name = "Keys";
    counter.setAnchor({0, .5f});
    frame.GlobalKeysCounter = counter;
    // The three boxes meet without a gap: from -20 to 22, to 32 and to 74. The first number is
    // aligned right and the second left, so both stay close to the stroke and grow away from it,
    // however many digits they have.
    auto add = [&](const char* text, Align align, float x, float width) {
        TextStyle type = style::heading(17);
        type.align = align;
        return Ref(addLabel(counter, text, type, {x, 0}, {width, 36}));
    };
    keys.CurrentKeyStorage = add("", Align::right, 1, 42);
    add("/", Align::middle, 27, 10);
    keys.TargetKeyStorage = add("", Align::left, 53, 42);
}

// ------------------------------------------------------------------ What the levels are marked with

void addTables(Node& scene) {
    // Added before everything else in the scene, so that the tables of levels and keys are there
    // when the other parts are built.
    Node& tables = scene.add("Tables");
    tables.attach<TruckLevelConfigs>();
    tables.attach<GameKeys>().AllGameKeysList = GameKeys::readList();
    auto& marks = tables.attach<ExtraShiftScript>();
    Resources::use("restaurants", [&](const Json& file) {
        file.at("extraShiftLevels").get_to(marks.extraShiftLevels);
        file.at("hardLevels").get_to(marks.hardLevels);
    });
}

// The order matters. The scene's parts have to be there before the shortcut, the top bar and the
// popups' container are looked up below, and the frame before the event column and the settings,
// which hang in its places.
void buildMap(Node& scene) {
    addTables(scene);
    addCountry(scene);
    addFrameAround(scene);
    addSceneParts(scene, "LevelScene");

    auto& frame = scene.needBelow<MainUIHolder>();
    scene.needBelow<OpenPopupContainer>().SideButtonCanvas = frame.node();
    addEventColumn(frame);
    addSettings(frame);
    addShortcut(frame, scene.needBelow<AutoOpenLevelPanel>());
    Node& bar = *scene.needBelow<TopPanelObjects>().mainTransform;
    // The bar comes with the scene's parts, so the frame learns of it only here. Until then
    // GetSideUIPixelSize counts its height as zero, and the level grid would get too much room.
    frame.TopPanel = bar;
    addName(bar, frame);
    scene.add("Gift").attach<NewTruckGiftSpawner>();
    addEventsToMap(scene);
    addKeys(bar, frame, scene.add("Keys").attach<KeyStorageController>());
}

// The scene is registered under the same name by which addSceneParts finds its parts, so the two
// must change together.
const SceneDefinition map{"LevelScene", buildMap};

}  // namespace
