/*
 * Draws the popup for the state that the last look() found: a tug of war for an offer or a running
 * duel, two cards for a result. addView() picks the scene and adds headline, clock and button
 * around it. The scores and the state are only read here. What it leaves behind for the popup's
 * other methods is rope_, the button and, for a running duel, the opponent's nodes that the search
 * animates.
 */
#include "team_events/lightning_clash/duel_popup.h"

#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"

using enum OnlineEventState;

// A body that leans back, on the left for side -1. Returns where its head belongs.
static Node& addPuller(Node& rope, float side) {
    Node& puller = rope.add("Puller", {side * 236, -76});
    puller.setRotation(side * 2);
    // The left one sways from -2 to 3 degrees, the right one from 2 to -3. The different durations
    // keep them out of step.
    tween::rotate(puller, side * -3, side < 0 ? .5f : .58f).ease(Ease::sineInOut).loop(-1, true).real();
    addPicture(puller, duelArt + (side < 0 ? "puller_blue" : "puller_red"), {0, 60}).flipped = side > 0;
    return puller.add("Head", {side * 34, 150});
}

// Returns the name.
static Node& addScoreCard(Node& arena, float side, const std::string& name, int score, int pace) {
    // Multiplying by side mirrors the card: spiral and score lie towards the middle and the name
    // outside, on the left at +88, +46 and -44.
    Node& card = addFrame(arena, side < 0 ? "card_gold" : "card_white", {side * 292, -150}, {236, 54});
    addIcon(card, duelArt + "spiral", {side * -88, 2}, 40);
    addLabel(card, std::to_string(score), style::amount(28), {side * -46, 3}, {48, 36});
    addPace(card, pace, {side * 90, -18});
    TextStyle type = style::body(22);
    type.wrap = false;
    return addLabel(card, name, type, {side * 44, 3}, {128, 30}).node();
}

static void addPrizeTag(Node& parent, Vec2 at) {
    Node& tag = parent.add("RewardTag", at);
    addPicture(tag, duelArt + "tag", {0, -44});
    if (const auto prize = LightningClash_Scriptable::read().RewardsList; !prize.empty())
        addPrize(tag, prize, {0, -66}, 62);
    Sequence swinging = sequence();
    // The last angle is the one the tag starts with, so the loop begins again without a jump.
    for (float angle : {10.f, -10.f, 10.f, 0.f}) swinging.append(tween::rotate(tag, angle, 1).ease(Ease::linear));
    swinging.loop().real();
}

void LightningClash_PlayerAreaPopup::addTugOfWar(Node& arena) {
    const bool running = duel.eventState == Running;
    // A settled record stays in memory with its old scores, so an offer shows 0 on both sides
    // instead of asking for them.
    const int mine = running ? duel.CurrentScore() : 0, theirs = running ? duel.OppponentScore() : 0;
    // The player pulls on the left: a share of .7 moves the rope to -80, .3 to 80, and .5 leaves
    // it in the middle.
    auto shift = [](float share) { return (.5f - share) * 400; };
    Node& rope = arena.add("Rope", {running ? shift(rope_) : 0, -8});
    addPicture(rope, duelArt + "rope", {0, -6});
    addPrizeTag(rope, {});
    addPortrait(addPuller(rope, -1), localPlayer(), {}, 92, popup_);
    Node& head = addPuller(rope, 1);
    // The rope was placed by the old value above; the new one is where it now slides to, and where
    // the next view starts from.
    rope_ = duel.ropeAt(mine, theirs);
    tween::moveX(rope, shift(rope_), 1.2f).ease(Ease::linear).delay(.3f).real();

    addScoreCard(arena, -1, shownName(localPlayer()), mine, running ? duel.record->PlayTimeAtStartTime : 0);
    // An offer has no opponent yet, so a question mark takes the head's place. The return leaves
    // the opponent's nodes unset by this view, so nothing may animate them until a duel runs.
    if (!running) {
        addIcon(addFrame(head, "card_locked", {}, {88, 88}), "question", {0, 2}, 60);
        addScoreCard(arena, 1, words("Opponent"), 0, 0);
        return;
    }
    const LightningClashUser& bot = duel.record->OpponentUser;
    OpponentProfilePic = addProfilePicture(head, {}, 92, false);
    OpponentProfilePic->show(bot.Avtar, bot.Frame, bot.UserID);
    OpponentName = addScoreCard(arena, 1, playersWords(bot.DisplayName), theirs, bot.LevelTime);
    searchingOpponent = addFrame(arena, "pill", {0, 120}, {330, 48});
    addIcon(*searchingOpponent, "magnifier", {-140, 1}, 44);
    addLabel(*searchingOpponent, words("Finding an opponent"), style::heading(22), {20, 1}, {260, 34});
    // Hidden by default, since a duel that is merely opened again has its opponent;
    // OpponentProfileChanger() shows it for the search.
    searchingOpponent->setActive(false);
}

// The winner stands taller.
static Node& addDuelist(Node& arena, const LBUserDetail& user, int score, float x, bool won) {
    const Vec2 at{x, won ? -14.f : -26};
    if (won) addRays(arena, at + Vec2{0, 44}, 340);
    Node& card = addFrame(arena, won ? "card_gold" : "card_cream", at, {260, 270});
    // Scales the whole card with its contents: 260 by 270 becomes 208 by 216.
    if (!won) card.setScale(.8f);
    addPortrait(card, user, {0, 50}, 120);
    if (won) addIcon(card, "crown", {0, 128}, 84);
    Label& name = addName(card, {0, -30}, {220, 32});
    showName(name, user);
    name.style.align = Align::middle;
    addIcon(card, duelArt + "spiral", {-30, -70}, 40);
    addLabel(card, std::to_string(score), style::amount(28), {24, -68}, {70, 36});
    return card;
}

static void addResult(Node& arena, bool won) {
    // The bot gets the opposite of the player's result, so one of the two cards is always the
    // winner's; after a tie it is the bot's.
    addDuelist(arena, asUser(duel.record->OpponentUser), duel.OppponentScore(), 142, !won);
    const LBUserDetail me = isSignedInAndLoaded() ? CurrentUser::User() : localPlayer();
    Node& card = addDuelist(arena, me, duel.CurrentScore(), -142, won);
    addLabel(addFrame(card, won ? "ribbon_green" : "ribbon_red", {0, -128}, {300, 78}),
             won ? words("WIN") : words("LOSS"), style::heading(36), {0, 6}, {180, 46});
    if (!won) return;
    Node& prize = arena.add("Prize", {326, 130});
    prize.toBack();
    addRays(prize, {0, -80}, 340);
    prize.setScale(1.6f);
    addPrizeTag(prize, {});
    celebrate(*arena.parent());
}

static std::string headline() {
    switch (duel.eventState) {
        case NotActivate: return words("Find An Opponent And Double Your Coins!");
        case Running: return words("Use More Sprial Than your Oponent To win!");
        case Win: return words("You Won the Duel!");
        // A loss leaves the switch for the return below, which also covers a value outside the
        // four cases.
        case Loss: break;
    }
    return words("You Loss the Duel!");
}

void LightningClash_PlayerAreaPopup::addView(Node& panel) {
    const OnlineEventState state = duel.eventState;
    const bool over = state == Win || state == Loss;
    panel.at("ContestHint").setPosition({388, -224});  // the balances slide in over its usual place
    Node& arena = addBackdrop(panel, duelArt + "arena", {0, 44});
    arena.name = "Scene";
    over ? addResult(arena, state == Win) : addTugOfWar(arena);
    addLabel(panel, headline(), style::body(26), {0, -166}, {800, 38});

    // One label serves the three phases: the event's time for an offer, the duel's own while it
    // runs, and a fixed word once it is over.
    Label& _30MinTimerText = addCountdown(panel, {-310, -228});
    if (state == NotActivate) LightningClashStartCheck::instance->eventTimer->showCountdownOn(_30MinTimerText);
    // The lambda holds a reference to the label, so it must not outlive the label's node, to which
    // it is tied here.
    if (state == Running)
        keepFresh(_30MinTimerText.node(), [&_30MinTimerText] { _30MinTimerText.set(timeLeftText(duel.timeLeft())); });
    if (over) _30MinTimerText.set(words("Finished"));

    // Indexed by the state's number, so these texts must stand in the order of OnlineEventState's
    // values.
    const std::string texts[] = {words("Start"), words("Play"), words("Claim"), words("Continue")};
    std::string text = texts[int(state)];
    const bool costs = state == NotActivate && duel.IsActivateOnceInAWeek();
    if (costs) text += " <icon=art/ui/icons/coin>" + std::to_string(duel.fee);
    // Kept because PlayBtnClick() sends the coins of a paid start to this node's position. The
    // wider button makes room for the price.
    PlayBtn = addAction(panel, "DuelButton", text, "green", {0, -236}, {costs ? 330.f : 260.f, 80}, [this](Button&) {
                  PlayBtnClick();
              }).node();
}
