/*
 * Builds the title screen: a town as backdrop, the truck and its neighbours standing on it, layers
 * along the upper and lower edge, the logo and the Play button. The things on the square are
 * children of the screen, not of the town, and the backdrop is told where each one's foot belongs.
 * `mainScene` gets the logo and the button, and handles the click.
 */
#include "shell/launch/main_screen.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui.h"
#include "shell/launch/screen_fitting.h"
#include "shell/popups/popup.h"
#include "shell/scene_parts.h"

static std::string title(const char* picture) { return std::string("art/map/title/") + picture; }

// A layer that hangs or grows at the upper or lower edge.
static void addEdge(Node& parent, const char* picture, float edge) {
    Node& layer = addPicture(parent, title(picture), {}, {1280, 640}).node();
    // Anchor and pivot share the edge, 1 for the upper and 0 for the lower, so the layer stays on
    // it whatever its scale.
    layer.setAnchor({.5f, edge});
    layer.setPivot({.5f, edge});
    layer.attach<Backdrop>(Backdrop::acrossWidth);
}

static void addSquare(Node& screen) {
    Node& town = screen.add("Town", {}, {1280, 640});
    for (const char* layer : {"sky", "hills", "houses", "square"}) addPicture(town, title(layer), {}, {1280, 640});
    Backdrop& backdrop = town.attach<Backdrop>();

    // The truck with all that belongs to it; the van's three pictures lie on each other.
    Node& truck = screen.add("Truck", {}, {620, 466});
    addPicture(truck, title("steam@foot"), {112, 208}, {86, 129}).color.a = .85f;
    for (const char* layer : {"pan_sign@foot", "truck@foot", "window@foot"})
        addPicture(truck, title(layer), {0, -233}, {620, 466});
    backdrop.stand(truck, {200, -296});
    backdrop.stand(addPicture(screen, title("board@foot"), {}, {104, 136}).node(), {-90, -282});
    backdrop.stand(addPicture(screen, title("cat@foot"), {}, {88, 103}).node(), {300, -303});
}

static void buildMainScreen(Node& node) {
    // A local name for the static method; in this function it hides any other `words`.
    auto words = MultiLanguage_TextSet::GetLocalizedString;
    node.stretch();
    auto& screen = node.attach<mainScene>();
    addSquare(node);
    addEdge(node, "lanterns", 1);
    addEdge(node, "plants", 0);
    screen.titleImg = addPicture(node, title("logo"), {-302, 170}, {480, 215});

    Button& play = addButton(node, words("Play"), "green", {-278, -232}, {270, 98}, "play");
    play.sound = "";
    play.clicked.add([&screen] { screen.PlayButtonClicked(); });
    screen.startButton = play.node();
    play.node().attach<MainSceneButtonGlowAndAnim>().AnimateObject = play.node();
}
static const TemplateDefinition mainScreen{"FirstScreenObjects/MainScreen", buildMainScreen};
