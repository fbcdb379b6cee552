// The frozen quest's panels besides the board: the offer, the field that gathers, and the winners with their share.
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/input_switch.h"
#include "solo_events/frozen_quest/board.h"
#include "solo_events/frozen_quest/quest_flow.h"

// Amounts from 1000 up go into a translatable pattern as thousands and remainder. Adding 1000 to
// the remainder and cutting off the first character keeps its leading zeros: 10050 gives 10 and,
// from 1050, "050", so "10,050". The pattern has one separator, which suits amounts below a
// million.
std::string grandPrizeText() {
    const int coins = FrozenQuestController::quest().frozenQuestData->totalRewardCoins;
    if (coins < 1000) return std::to_string(coins);
    return withValues(words("{0},{1}"), {std::to_string(coins / 1000), std::to_string(1000 + coins % 1000).substr(1)});
}

// The scale drops to 0 at the call and not when the tween begins, so a node that waits for its
// turn in a sequence is invisible until then.
static Tween popIn(Node& node, float scale = 1) {
    node.setScale(0);
    return tween::scale(node, scale, .3f).ease(Ease::backOut);
}

// The words, and the whole screen with them.
static Node& addTapToContinue(Node& panel, std::function<void()> tapped) {
    // The tap area is there as soon as a sequence is built with it, long before the words pop in.
    // It is the InputPause of the calling routine that holds taps back until the show has ended.
    Node& screen = panel.add("QuestContinue", {}, Screen::withBars() * 1.2f);
    makeTappable(screen, std::move(tapped));
    screen.need<Button>().shrinks = false;
    // Handing back the label's node lets popIn scale the words alone and leave the tap area at its
    // full size.
    return addLabel(screen, words("Tap to continue"), style::heading(30), {0, -256}, {500, 44}).node();
}

static Node& addTreasure(Node& panel, Vec2 at, float size) {
    Node& treasure = panel.add("Treasure", at);
    // The rays are added before the chest so that they lie behind it, and at twice its size so
    // that they show around it.
    addRays(treasure, {}, size * 2);
    addPicture(treasure, "art/ui/big/chest_open", {}, {size, size}).keepShape = true;
    return treasure;
}

static Label& addCoins(Node& parent, std::string amount, Vec2 at) {
    Node& pill = addFrame(parent, "pill", at, {190, 46});
    addIcon(pill, "coin", {-80, 1}, 54);
    return addLabel(pill, std::move(amount), style::heading(30, style::gold), {16, 1}, {136, 40});
}

// ------------------------------------------------------------------ The offer

void FrozenQuestController::showInfo(bool canPlay) {
    const FrozenQuestData& data = *quest().frozenQuestData;
    FrozenQuestEventStartCheck& check = *FrozenQuestEventStartCheck::instance;
    Node& panel = infoPopup->open(words(FrozenQuestEvent::key), "blue", {620, 520});
    Node& banner = addBackdrop(panel, questArt + "banner", {0, 96});
    // The rays are 248 wide here, so the treasure goes into the clipped inside of the banner. The
    // coins and the players are added to the banner itself, after it, and lie on top.
    addTreasure(addInside(banner), {0, 24}, 124);
    addCoins(banner, grandPrizeText(), {0, -62});
    for (float x : {-222.f, -170.f, 170.f, 222.f})
        FrozenQuestPlayerUI::add(banner, {x, -66}, false).node->setScale(1.2f);

    const std::string text =
        canPlay ? withNumbers(words("{0} players set out. Win {1} levels in a row to share the grand prize!"),
                              {data.totalNumberOfPlayersThatCanJoin, data.totalLevelStreakToCompleteForWin})
                : words("This quest is over. The next one begins soon!");
    addLabel(panel, text, style::body(26), {0, -66}, {520, 84});
    // Without canPlay there is no way on to the matchmaking, but the countdown and the hint below
    // stay.
    if (canPlay)
        addAction(panel, "QuestPlay", words("Play"), "green", {0, -162}, {248, 80},
                  [this](Button&) { OnCheckForNewMatchmaking(); });
    check.eventTimer->showCountdownOn(addCountdown(panel, {0, -246}));
    addInfoButton(panel, "QuestInfo", [&check] { check.showHint(); });
}

// ------------------------------------------------------------------ The field gathers

Routine FrozenQuestController::playMatchmaking() {
    // Seconds in which the rivals appear and the count climbs. Both begin at .7, so a change here
    // keeps them together.
    constexpr float gathering = 1.8f;
    const int field = quest().frozenQuestData->totalNumberOfPlayersThatCanJoin;
    // As a local of the routine it lasts until the show is over, so an early tap can't skip ahead.
    InputPause pause;
    Node& panel = matchmakingPanel->openOnDark(words("Finding players"), "blue", {700, 520});
    Sequence show = sequence();
    show.insert(.1f, popIn(addPicture(panel, questArt + "gathering", {0, -84}, {680, 292}).node()));
    Label& count = addLabel(panel, {}, style::heading(54), {0, 166}, {360, 72});
    auto showCount = [&count, field](int found) { count.set(outOfText(found, field)); };
    showCount(0);

    // Three rows, each from its middle outwards; the player stands in front.
    for (int row = 0; row < 3; ++row)
        for (int place = 0; place < 9 + row % 2; ++place) {
            // Steps from the middle of the row: nine places run from -4 to 4, ten from -4.5 to
            // 4.5, so the middle row stands in the gaps of the other two.
            const float side = float(place) - float(8 + row % 2) / 2;
            // This place in the front row is kept free for the player, who is added below.
            if (row == 2 && side == 0) continue;
            // The last term bends the outer rows: at side 4 the back row sinks by 16 * .8 = 12.8
            // and the front row rises by as much, while the middle row stays straight.
            const Vec2 feet{side * 58, -14 - 42 * float(row) + side * side * float(row - 1) * .8f};
            Node& rival = *FrozenQuestPlayerUI::add(panel, feet, false).node;
            // The front row begins and the ends of the back row come last: row 2 at side 1 starts
            // at .7 + 1.8 * .2 / 3 = .82, row 0 at side 4 at .7 + 1.8 * 2.8 / 3 = 2.38.
            show.insert(.7f + gathering * (float(2 - row) + std::abs(side) / 5) / 3, popIn(rival, 1.35f));
        }
    // Added after the rivals, the player is drawn over them, yet pops in before the first of them.
    show.insert(.4f, popIn(*FrozenQuestPlayerUI::add(panel, {0, -124}, true).node, 1.5f))
        .insert(.7f, tween::count(0, field, gathering, showCount).ease(Ease::linear))
        .insert(.7f, tween::scale(count.node(), 1.2f, gathering / 8).loop(8, true))
        .call([&panel] {
            celebrate(panel.at("Ribbon"));
            playSound("QuestChime");
        })
        .wait(.3f)
        .append(popIn(addTapToContinue(panel, [this] { continueToBoard(); })));
    playSound("QuestGather");
    co_await show.real().with(panel);
}

// ------------------------------------------------------------------ The winners

Routine FrozenQuestController::playResult() {
    constexpr int mostShown = 6;
    // The player is one of the winners, so others leaves them out. When nobody else has won it is
    // 0, and the loop below draws no rival.
    const int others = quest().winners() - 1, share = quest().GetEventReward().Amount;
    InputPause pause;
    Node& panel = resultPanel->openOnDark(words("You made it!"), "orange", {700, 540});
    Node& floe = addPicture(panel, questArt + "floe2", {0, -112}, {520, 160}).node();
    Node& treasure = addTreasure(panel, {0, 136}, 160);
    treasure.setSiblingIndex(panel.at("Ribbon").siblingIndex());  // its light shines behind the title
    Label& coins = addCoins(treasure, "0", {0, -88});
    const std::string sharing = withNumbers(words("You are sharing the reward with {0} other winners!"), {others});

    Sequence show = sequence();
    show.append(popIn(floe))
        .append(popIn(treasure))
        .append(tween::count(0, share, 1.2f, [&coins](int amount) { coins.set(std::to_string(amount)); }))
        .join(popIn(*FrozenQuestPlayerUI::add(panel, {0, -116}, true).node, 1.5f))
        .join(tween::scale(treasure, 1.15f, .6f).loop(2, true))
        .call([&treasure] { burst(treasure, "coins"); })
        .append(popIn(addLabel(panel, sharing, style::heading(25), {0, -210}, {760, 40}).node()));
    for (int i = 0; i < std::min(others, mostShown); ++i) {
        // Even numbers stand on the right and odd ones on the left, each pair further out and a
        // little higher: 0 and 1 at 72 and -72, 2 and 3 at 130 and -130, 4 and 5 at 188 and -188.
        const Vec2 feet{(i % 2 ? -1.f : 1.f) * (72 + 58 * float(i / 2)), -110 + 6 * float(i / 2)};
        Tween pop = popIn(*FrozenQuestPlayerUI::add(panel, feet, false).node, 1.35f);
        // 2.1 is where the steps above end: .3 for the floe, .3 for the treasure, 1.2 for the
        // count and .3 for the sentence. Change one of those and this has to follow.
        show.insert(2.1f + .1f * float(i), pop);
    }
    // Appended after the loop, so that the words come when the last rival has popped in.
    show.append(popIn(addTapToContinue(panel, [this] { collect(); })));
    playSound("QuestWon");
    co_await show.real().with(panel);
}
