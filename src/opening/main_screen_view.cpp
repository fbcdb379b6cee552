/*
 * Builds the main screen as a template: the town with truck, board and cat, the garland and plants
 * at the edges, the Play button, the sign-in buttons and the settings. buildMainScreen attaches
 * mainScene first, so that the later steps can put their nodes and label into its fields and
 * connect the taps to it. The order of the steps also matters for what covers what. The scales set
 * to 0 here are raised later, that of the sign-in buttons by mainScene::InitialAnimation.
 */
#include "opening/main_screen.h"

#include "accounts/sign_in_buttons.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/launch/screen_fitting.h"
#include "shell/popups/popup.h"
#include "shell/popups/prompts.h"
#include "shell/scene_parts.h"
#include "shell/widgets/food_truck.h"

static std::string title(const char* picture) { return std::string("art/map/title/") + picture; }

// A layer that hangs or grows at the upper or lower edge.
static Node& addEdge(Node& parent, const char* picture, float edge) {
    // An edge of 1 is the top and 0 the bottom. Anchor and pivot share it, so the layer's own edge
    // stays on the screen's edge at any screen height.
    Node& layer = addPicture(parent, title(picture), {}, {1280, 640}).node();
    layer.setAnchor({.5f, edge});
    layer.setPivot({.5f, edge});
    layer.attach<Backdrop>(Backdrop::acrossWidth);
    return layer;
}

// Lanterns swing below the garland, each in its own time.
static void addGarland(Node& parent) {
    struct Hung {
        float x, y;  // from the garland's upper left corner; assets/art/map/make/alive.py tells them
        int picture;
    };
    constexpr Hung lanterns[] = {{51, 27, 1},  {172, 50, 2}, {299, 58, 3}, {430, 49, 1}, {605, 8, 2},
                                 {737, 26, 3}, {838, 52, 1}, {933, 64, 2}, {1036, 64, 3}};
    Node& garland = addEdge(parent, "garland", 1);
    for (const Hung& it : lanterns) {
        // The table counts from the left and downwards, the node from the upper middle of the 1280
        // wide garland and upwards. The first lantern, 51 and 27, comes to -589 and -25.
        Node& lantern =
            addPicture(garland, title("lantern") + std::to_string(it.picture), {it.x - 640, 2 - it.y}, {44, 52}).node();
        lantern.setAnchor({.5f, 1});
        // With the pivot at its top, the lantern turns about the point it hangs from.
        lantern.setPivot({.5f, 1});
        lantern.setRotation(-5);
        // The remainder of x by 7 varies the time of a swing between 1.5 and 1.92 s. For x = 51 it
        // is 2, which gives 1.64 s; for 172 it is 4, which gives 1.78 s.
        tween::rotate(lantern, 5, 1.5f + .07f * float(int(it.x) % 7)).ease(Ease::sineInOut).loop(-1, true);
    }
}

// As anchor and pivot are the same point and the size is the parent's, the picture covers its
// parent exactly wherever the pivot lies. The pivot only decides what the part turns about, such
// as the root of the cat's tail.
static Node& addPart(Node& parent, std::string name, const char* picture, Vec2 pivot = {.5f, .5f}) {
    Node& part = addPicture(parent, title(picture), {}, parent.size()).node();
    part.name = std::move(name);
    part.setPivot(pivot);
    part.setAnchor(pivot);
    return part;
}

static void addSquare(Node& screen) {
    Node& town = screen.add("Town", {}, {1280, 640});
    for (const char* layer : {"sky", "hills", "houses", "square"}) addPicture(town, title(layer), {}, {1280, 640});
    Backdrop& backdrop = town.attach<Backdrop>();

    Node& truck = screen.add("Truck", {}, {620, 466});
    addPicture(truck, title("steam@foot"), {112, 208}, {86, 129}).node().name = "steam";
    Node& van = truck.add("van", {}, truck.size());
    // Scaling from the foot keeps the wheels on the ground.
    van.setAnchor({.5f, 0});
    van.setPivot({.5f, 0});
    addFoodTruck(van);
    backdrop.stand(truck, {200, -296});
    // A child of the screen and not of the town, so that buildMainScreen can find it by name and
    // bring it in front of the Play button's glow.
    Node& board = addPicture(screen, title("board@foot"), {}, {104, 136}).node();
    board.name = "Board";
    backdrop.stand(board, {-90, -282});

    Node& cat = screen.add("Cat", {}, {88, 103});
    addPart(cat, "tail", "cat_tail", {.65f, .14f});
    addPart(cat, "body", "cat_body@foot", {.5f, 0});
    addPart(cat, "lids", "cat_lids");
    backdrop.stand(cat, {300, -303});
    screen.attach<Animator>(ClipSet::load("art/map/title/moves"), "alive", Clock::real);
}

// Larger than other buttons. Light glows behind it and passes over its face.
static void addPlayButton(Node& parent, mainScene& screen) {
    // This outer node is the one that InitialAnimation scales, while the beat scales the button
    // inside it. On a single node the two would overwrite each other's scale.
    Node& place = parent.add("PlayButton", {-278, 88}, {270, 98});
    place.setAnchor({.5f, 0});
    Node& glow = addPicture(place, title("play_glow"), {}, {322, 150}).node();
    Button& play = addButton(place, " ", "green", {}, place.size(), "play");
    // mainScene::play makes the sound of the tap itself.
    play.sound = "";
    // The reference holds as long as the button does, since the button lies below the node that
    // carries the screen.
    play.clicked.add([&screen] { screen.PlayButtonClicked(); });

    Node& face = *play.node().find("Face");
    Node& icon = face.at("Icon");
    icon.setPosition({-80, 2});
    icon.setSize({62, 62});
    Node& light = face.add("Light", {}, {254, 74});
    // Behind the icon and the words, so the shine passes under them.
    light.toBack();
    light.attach<Clipping>();
    // The window is 254 wide and reaches 127 to each side of its middle. At -300 the shine, 100
    // wide, ends at -250, and at 200 it begins at 150, so it is out of sight both at the start and
    // when it jumps back.
    Node& shine = addPicture(light, title("play_shine"), {-300, 0}, {100, 80}).node();

    screen.StartText = face.at("Words").need<Label>();
    screen.StartText->style = style::heading(56);
    screen.StartText->node().setPosition({34, 2});
    screen.StartText->node().setSize({152, 70});
    // Needs StartText, which is set just above.
    screen.SetMultiLanguageText();
    screen.startButton = place;
    auto& life = place.attach<MainSceneButtonGlowAndAnim>();
    life.AnimateObject = play.node();
    life.AnimateGlowObject = glow;
    life.AnimateShineObject = shine;
}

// The settings, and the panels that they lead to. Each is there as soon as its feature has a template.
static void addPanels(Node& node) {
    auto& panels = node.attach<MainScenePanelGenerate>();
    panels.TargetCanvas = node;
    panels.SettingsPrefab = "UI/SettingsPanel";
    panels.DiscordPrefab = "UI/Discord";
    panels.RateUsPrefab = "UI/RateUs";
    panels.MultiPrefab = "FirstScreenObjects/MultiLangPanelController";
    // The centre is 42 from the corner and half the button is 30, which leaves a margin of 12. The
    // community button stands 70 further left, with a gap of 10.
    Button& settings = addButton(node, {}, "orange", {-42, -42}, {60, 60}, "settings");
    settings.node().name = "SettingsButton";
    settings.node().setAnchor({1, 1});
    settings.clicked.add([] { Wanted::settings(); });
    // Without a link there is no community button. A button added below this line would be missing
    // as well.
    if (ExtentionMethods::discordLink().empty()) return;
    Button& community = addButton(node, {}, "blue", {-112, -42}, {60, 60}, "friends");
    community.node().name = "CommunityButton";
    community.node().setAnchor({1, 1});
    community.clicked.add([] {
        // Looked up at the tap, because the panels are copied in only after the screen has
        // started. Before that a tap does nothing.
        if (auto& popup = DiscordPopController::instance) popup->OpenDiscordPopUp();
    });
}

static void buildMainScreen(Node& node) {
    node.stretch();
    auto& screen = node.attach<mainScene>();
    addSquare(node);
    addGarland(node);
    addEdge(node, "plants", 0);
    addPicture(node, title("logo"), {-302, -150}, {480, 215}).node().setAnchor({.5f, 1});

    addPlayButton(node, screen);
    node.at("Board").toFront();  // the button's glow lies behind it
    screen.signinButton = node.add("Above Play", {-278, 196});
    // The buttons keep their own .8 inside this node, so the node itself can grow from 0 to 1
    // without changing their final size.
    addSignInButtons(*screen.signinButton, {}, SignInPlace::mainScreen).node().setScale(.8f);
    screen.signinButton->setAnchor({.5f, 0});
    screen.signinButton->setScale(0);
    addPanels(node);
    node.setScale(0);  // out of a finger's reach until the loading screen gives way
}
static const TemplateDefinition mainScreen{"FirstScreenObjects/MainScreen", buildMainScreen};
