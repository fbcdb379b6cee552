/*
 * Builds the duel's two appearances in a level from its saved record: the entrance that covers the
 * screen, and the card of scores beside the results. Both put the player on the left and the
 * opponent on the right through one helper, which draws the entrance at twice the size. Neither
 * checks for a record, so there must be one before either is called. Their motion runs on the real
 * clock, because the game's own time may stand still meanwhile.
 */
#include "team_events/lightning_clash/in_level.h"

#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"
#include "team_cloud/documents/user_record.h"
#include "team_events/contest/standings.h"
#include "team_events/lightning_clash/duel.h"

// Picture, name and points, one below the other; 110 x 120 around `at`.
static void addSide(Node& parent, const IBotData& side, Vec2 at, float scale) {
    Node& node = parent.add("Side", at);
    node.setScale(scale);
    // Portrait and labels take no touches, so they don't catch a tap meant for what lies around
    // them.
    node.attach<Group>().touchable = false;
    const LBUserDetail user = asUser(side);
    addPortrait(node, user, {0, 26}, 62);
    TextStyle type = style::body(18);
    type.wrap = false;
    addLabel(node, shownName(user), type, {0, -16}, {100, 24});
    addIcon(node, duelArt + "spiral", {-20, -41}, 26);
    addLabel(node, std::to_string(side.gain()), style::amount(24), {14, -40}, {44, 30});
}

void buildDuelEntrance(Node& screen) {
    screen.stretch();
    screen.attach<Group>();
    screen.attach<Plain>(Color::hex(0x1d1040, .72f));
    // Made before the tappable layer, whose action keeps a reference to it; both hang on the same
    // screen.
    auto& panel = screen.attach<LightningClash_GamePlayStartPanel>();
    Node& anywhere = screen.add("SkipDuelEntrance");
    anywhere.stretch();
    makeTappable(anywhere, [&panel] { panel.Click(); });

    Node& left = addFrame(screen, "card_gold", {-230, -10}, {250, 290});
    left.name = "Left";
    addSide(left, duel.record->CurrentUser, {0, 2}, 2);
    Node& right = addFrame(screen, "card_white", {230, -10}, {250, 290});
    right.name = "Right";
    addSide(right, duel.record->OpponentUser, {0, 2}, 2);
    addPicture(screen, duelArt + "bolt", {0, -10}).node().name = "Bolt";
    addLabel(screen, words(duel.event), style::heading(48), {0, 220}, {800, 70}).node().name = "Title";
    panel.animator = screen.attach<Animator>(ClipSet::load(duelArt + "moves"), "ClashStart_Anim", Clock::real);
}

Node& addDuelScores(Node& canvas, float ropeBefore) {
    Node& card =
        addFrame(canvas, "card_cream", {134, -154}, {244, 176});  // the right side tells what the level brought
    card.name = "DuelScores";
    card.setAnchor({0, 1});
    card.attach<KeptClear>();
    card.attach<Floating>();
    // One step above the popups' order, so a popup of that order can't cover the card.
    card.setOrder(screen_order::popups + 1);
    card.attach<Group>().alpha = 0;
    tween::fade(card, 1, .4f).ease(Ease::linear).real();
    addSide(card, duel.record->CurrentUser, {-62, 18}, 1);
    addSide(card, duel.record->OpponentUser, {62, 18}, 1);
    addPicture(card, duelArt + "bolt", {0, 36}, {42, 70});

    card.attach<ReadingDirection>(true);
    // The full pink bar lies under the blue one, so whatever blue leaves open reads as the
    // opponent's part of the rope.
    addBar(card, "pink", {0, -58}, 212).setFillAmount(1);
    Picture& mine = addBar(card, "blue", {0, -58}, 212);
    mine.node().parent()->need<Frame>().visible = false;
    mine.setFillAmount(ropeBefore);
    // Blue starts at ropeBefore and waits until the card has faded in: with .5 before and .6 now,
    // it grows from half to six tenths between .4 and .9 seconds.
    tween::fill(mine.node(), duel.ropeAt(duel.CurrentScore(), duel.OppponentScore()), .5f)
        .ease(Ease::linear)
        .delay(.4f)
        .real();
    return card;
}
