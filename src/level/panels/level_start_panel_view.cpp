/*
 * Builds the node tree of the level start screen and wires it to two components that sit on the
 * same node. FoodHintCanvasScript gets the card, the welcome screen, the labels and the tap area,
 * while LevelTargetMover gets the nodes that later fly off the card. Both point at the same three
 * lines, so what one of them hides is hidden for the other. The card, the welcome and the tap area
 * start inactive and wait for the panel script.
 */
#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "level/panels/level_start_panel.h"
#include "level/panels/target_flight.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/guest.h"

// Gives back the line's node together with its label and icon, because the texts are filled in
// later and the mover needs the node alone. The label is left empty here.
static FoodHintCanvasScript::Line addLine(Node& card, float y, bool goal = false) {
    Node& line = addFrame(card, goal ? "card_gold" : "card_cream", {0, y}, goal ? Vec2{464, 82} : Vec2{408, 62});
    line.attach<Group>();
    Picture& icon = addIcon(line, "coin", {goal ? -188.f : -168, 2}, goal ? 66 : 46);
    return {line, addLabel(line, {}, style::left(style::body(goal ? 32 : 24)), {36, 2}, {goal ? 360.f : 330, 50}),
            icon};
}

static Node& addBooster(Node& row, RewardType booster) {
    Node& slot = addFrame(row, "card_white", {}, {92, 92});
    slot.attach<Group>();
    addPicture(slot, BoosterKind::of(booster).picture(), {-2, 3}, {72, 72});
    return slot;
}

static void buildWelcome(Node& screen, FoodHintCanvasScript& panel) {
    Node& welcome = screen.add("Welcome");
    welcome.stretch();
    welcome.setActive(false);
    welcome.attach<Group>();
    // Runs on the real clock, like the card's animator below, since game time stands still while
    // this screen is up.
    panel.WelcomeScreenAnim =
        welcome.attach<Animator>(ClipSet::load("art/ui/moves/start_card"), "TargetHint", Clock::real);
    addGuestAtEdge(welcome, "headwrap_lady", "MusicTime", -300);
    Node& bubble = addFrame(welcome, "speech", {90, 80}, {480, 200});
    panel.WelcomeText = addLabel(bubble, {}, style::body(30), {0, 12}, {410, 130});
    panel.WelcomeScreen = welcome;
}

void buildLevelStartPanel(Node& scene) {
    Node& screen = scene.add("Level start");
    screen.attach<engine::Screen>(screen_order::scene + 20);
    auto& panel = screen.attach<FoodHintCanvasScript>();
    Node& dimmer = addDimmer(screen);
    // The dimmer starts fully transparent, so the scene isn't darkened at the moment the screen is
    // built.
    dimmer.need<Picture>().color.a = 0;
    panel.BlockInputObject = dimmer;

    auto& mover = screen.attach<LevelTargetMover>();

    Node& holder = screen.add("Card");
    holder.setActive(false);
    holder.attach<Group>();
    panel.TargetInfoHolder = holder;
    panel.TargetHint = holder.attach<Animator>(ClipSet::load("art/ui/moves/start_card"), "TargetHint", Clock::real);
    Node& card = addPanel(holder, "Level", "orange", {520, 320}, {});
    panel.levelTxt = card.at("Ribbon/Title").get<Label>();
    // Positions are centres: the gold line spans 31 to 113 and the next one -37 to 25, which
    // leaves a gap of 6 between them.
    panel.mainTarget = addLine(card, 72, true);
    panel.mainConstraint = addLine(card, -6);
    panel.specialConstraint = addLine(card, -84);
    mover.mainTargetObj = panel.mainTarget.line;
    mover.mainConstraintObj = panel.mainConstraint.line;
    mover.specialConstraintObj = panel.specialConstraint.line;

    // Four slots of 92 with three gaps of 12 take 404 of the 480. LevelTargetMover::onStart hides
    // the slots whose booster wasn't chosen.
    Node& row = card.add("Boosters", {0, -160}, {480, 92});
    row.attach<Layout>(Layout::row, 12);
    mover.boosterHolder = row;
    mover.NoBurnBooster = addBooster(row, RewardType::NoBurn);
    mover.TwoXBooster = addBooster(row, RewardType::TwoXCoin);
    mover.InstaServe = addBooster(row, RewardType::InstaCook);
    mover.AutoServe = addBooster(row, RewardType::AutoServeBooster);

    buildWelcome(screen, panel);
    Node& tap = screen.add("Tap to go on");
    tap.stretch();
    tap.setActive(false);
    // The reference to the panel stays valid because the tap area is a child of the screen that
    // carries it.
    tap.attach<Button>().clicked.add([&panel] { panel.StartGame(); });
    tap.attach<TouchArea>();
    TextStyle type = style::heading(26);
    addLabel(tap, words("Tap to continue"), type, {0, -250}, {500, 40});
    panel.TapDetectObject = tap;
}
