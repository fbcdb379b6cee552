/*
 * Builds the panel's nodes and hands the parts to `SideDiamondCoinPanel`, which moves and fills
 * them later. Strip, store and lives tab are drawers on one canvas group that starts unseen; each
 * begins outside the screen, and offset zero is its place in view. What flies has a node beside
 * that canvas, so hiding the group leaves it visible.
 */
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

// Stands at a corner or edge and slides from there; what it holds is placed from its own middle.
static Node& addDrawer(Node& parent, const char* name, Vec2 anchor, Vec2 at, Vec2 size) {
    // The outer node holds to the corner or edge and only the inner one moves, so a drawer's
    // position is an offset from its place.
    Node& place = parent.add(std::string(name) + " place", at);
    place.setAnchor(anchor);
    return place.add(name, {}, size);
}

static Particles& addBurst(Node& parent, const char* effect, Vec2 at = {}) {
    auto& burst = parent.add("Burst", at).attach<Particles>(effect);
    // Otherwise it would go off as soon as its node is enabled.
    burst.playOnEnable = false;
    return burst;
}

static BoosterClass addCell(Node& parent, RewardType type, Vec2 at) {
    Node& cell = addFrame(parent, "card_white", at, {74, 78});
    Picture& picture = addPicture(cell, RewardSpriteController::GetRewardSprite(type), {0, 9}, {48, 48});
    picture.keepShape = true;
    return {type, picture, addAmount(picture.node(), "0"), addBurst(cell, "sparkle", {0, 9})};
}

static void buildSideCanvas(Node& node) {
    node.attach<SidePanelManager>();
    node.attach<Screen>(screen_order::balances, true);
    node.attach<ReadingDirection>();
    auto& panel = node.attach<SideDiamondCoinPanel>();

    Node& canvas = node.add("Balances");
    canvas.stretch();
    panel.SideUICanvasGrp = canvas.attach<Group>();
    panel.SideUICanvasGrp->alpha = 0;
    panel.SideUICanvasGrp->touchable = false;
    panel.flying = node.add("Flying");
    panel.flying->attach<ReadingDirection>(true);  // from and to places on the screen

    Node& strip = addDrawer(canvas, "Coins and diamonds", {0, 1}, {78, -74}, {132, 116});
    // Far out to the left: with its place at 78 and a width of 132, the right edge lies at -856.
    strip.setPosition({-1000, 0});
    auto& floating = strip.attach<Floating>();
    floating.setEnabled(false);  // until it is out
    floating.place = [&panel] { panel.placeStrip(); };
    panel.LeftStorageParent = strip;
    panel.CoinsText = addCounter(strip, "count", {0, 30}, {}, "coin");
    panel.DiamondsText = addCounter(strip, "count", {0, -30}, {}, "diamond");
    // The icon is a sibling of the amount, found by the name `Icon` under their common parent.
    auto landing = [](const Ref<Label>& amount) { return Ref(*amount->node().parent()->find("Icon")); };
    panel.CoinsAddPos = panel.CoinBack = landing(panel.CoinsText);
    panel.DiamodsAddPos = panel.DiamondBack = landing(panel.DiamondsText);
    panel.CoinsParticle = addBurst(*panel.CoinsAddPos, "sparkle");
    panel.DiamodsParticle = addBurst(*panel.DiamodsAddPos, "sparkle");

    Node& store = addDrawer(canvas, "Boosters", {0, .5f}, {92, -44}, {172, 428});
    store.setPosition({-250, 0});
    panel.BoosterStorage = store;
    store.attach<Frame>("card_cream");
    int index = 0;
    for (RewardType type : RewardSpriteController::Boosters) {
        // Two columns, filled row by row: index 3 gives x = 1 * 78 - 39 = 39 and, as 3 / 2 is 1, y
        // = 164 - 82 = 82.
        panel.boostersAr.push_back(addCell(store, type, {index % 2 * 78 - 39.f, 164 - index / 2 * 82.f}));
        ++index;
    }

    Node& tab = addDrawer(canvas, "Lives", {1, 1}, {-86, 0}, {132, 56});
    tab.setPosition({0, 200});
    panel.HeartTab = tab;
    panel.TimnerText = addCounter(tab, "count", {}, {}, "heart");
    panel.TimnerText->node().setSize({68, 36});  // "59m 59s", clear of the heart
    panel.HeartImg = tab.at("Counter/Icon").need<Picture>();
    panel.HeartParticleSystem = addBurst(panel.HeartImg->node(), "hearts");
}

static const TemplateDefinition sideCanvas{"IAPCanvas/SideDiamondCanvas", buildSideCanvas};
