// What the shell adds to the level map: the top bar, and the queue of panels that open by themselves.
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/top_bar.h"
#include "shell/scene_parts.h"

static void buildTopBar(Node& node) {
    node.attach<Screen>(screen_order::scene, true);
    auto& top = node.attach<TopPanelObjects>();
    Node& bar = node.add("Top bar", {}, {0, 70});
    bar.setAnchors({0, 1}, {1, 1});
    bar.setPivot({.5f, 1});
    bar.attach<FadesBehind>(2);  // where rewards are given, the purse comes in its place
    top.mainTransform = bar;
    auto shop = [&top] { top.OpenPurchasePanel(0); };
    auto counter = [&](const char* kind, float x) {
        Label& label = addCounter(bar, kind, {x, -2}, shop);
        label.node().parent()->setAnchor({0, .5f});
        label.node().parent()->attach<OwnBalance>();
        return Ref(label);
    };
    top.CoinText = counter("coins", 286);
    top.DiamondText = counter("diamonds", 470);
    top.CoinsTab = top.CoinText->node().parent();
    top.DiamondTab = top.DiamondText->node().parent();
}

static void buildQueue(Node& node) { node.attach<UiPanelOpener>(); }

static const TemplateDefinition mapParts[] = {{"UI/TopBar", buildTopBar}, {"UI/AutoOpenQueue", buildQueue}};
