/*
 * Builds the loading screen as a template. The loader and the tips manager sit on the node itself,
 * the picture in a child that starts inactive and transparent. The loader keeps references to the
 * fill, percentage and tip, which it changes later.
 */
#include "platform/draw/draw.h"
#include "platform/ui/ui.h"
#include "shell/launch/loading_view.h"
#include "shell/launch/scene_loader.h"
#include "shell/launch/tips.h"
#include "shell/scene_parts.h"

static void buildSceneLoader(Node& node) {
    auto& loader = node.attach<Sceneloader>();
    loader.tipsManager = node.attach<LoadingScreenTipsManager>();

    // A sibling of the curtain, not its parent: switching it on marks a load without showing the
    // picture.
    loader.LoadingCanvas = node.add("Loading");
    loader.LoadingCanvas->setActive(false);

    Node& screen = node.add("Curtain");
    screen.setActive(false);
    screen.attach<Screen>(screen_order::loading);
    screen.attach<TouchArea>();
    loader.curtain = screen.attach<Group>();
    loader.curtain->alpha = 0;
    LoadingView view = buildLoadingView(screen);
    loader.ProgressFill = view.fill;
    loader.ProgressFillText = view.percent;
    loader.TipText = view.tip;
    view.tip.node().attach<TouchArea>(Vec2{800, 50});
    auto& tip = view.tip.node().attach<Button>();
    tip.shrinks = false;
    tip.clicked.add([&loader] { loader.OnclickTip(); });
}
static const TemplateDefinition sceneLoader{"FirstScreenObjects/SceneLoader", buildSceneLoader};
