// The first scene: the loading screen with the services that wake behind it, and the place where the main screen
// appears. Also the empty scene between two others.
#include "core/text_sound/localised_text.h"
#include "opening/launch.h"
#include "platform/draw/draw.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/text/text.h"
#include "shell/launch/loading_view.h"
#include "shell/scene_parts.h"

// assets/scenes/services.json lists what lives through all scenes, in the order in which it wakes.
static void addServices(Node& scene) {
    auto& services = scene.add("Services").attach<MainSceneObjects>();
    if (MainSceneObjects::areObjectsInstantiated) return;
    std::vector<std::string> list;
    Resources::use("scenes/services", [&](const Json& file) { file.get_to(list); });
    for (const std::string& path : list) {
        Node* service = copyTemplate(path, &services.node());
        if (!service) continue;
        translateBelow(*service);  // made before there is a language, and for good
        service->setActive(false);
        services.mainSceneObjectsToEnable.push_back(service);
    }
}

static void addLoadingScreen(Node& scene) {
    Node& screen = scene.add("Loading");
    screen.attach<Screen>(screen_order::loading + 1);
    LoadingView view = buildLoadingView(screen);
    Node& version = view.kitchen.add("Version", {12, 12}, {200, 24});
    version.setAnchor({0, 0});
    version.setPivot({0, 0});

    view.kitchen.attach<Group>();
    auto& loader = view.kitchen.attach<ObjectsLoaderMainScene>();
    loader.mainParent = screen;
    loader.logoImg = view.logo;
    loader.progressImg = view.progress;
    loader.ProgressFill = view.fill;
    loader.ProgressFillText = view.percent;
    loader.versionText =
        version.attach<Label>("", TextStyle{.size = 18, .color = Color::hex(0xfff4dc), .align = Align::left});
    Node& main = scene.add("Main screen");
    main.attach<Screen>(screen_order::scene);
    loader.MainScreenParent = main;
}

static const TemplateDefinition generator{
    "FirstScreenObjects/APIGenerator",
    [](Node& node) { node.attach<APIGenerator>().APIHandlerPrefab = "FirstScreenObjects/APIHandler"; }};

static const SceneDefinition first{"MainScene", [](Node& scene) {
                                       addServices(scene);
                                       addLoadingScreen(scene);
                                       addSceneParts(scene, "MainScene");
                                   }};

static const SceneDefinition between{"supportScene", [](Node&) {}};
