/*
 * Builds the results panel and hands LevelCompleteScript the nodes that it will move, fill or
 * switch later. Most positions are measured from the panel's upper edge, and its height depends on
 * whether the level has a key and needs room for buttons. Much of it starts inactive or at scale 0
 * and waits for the script. It has to be built before the win is banked, because banking clears
 * the key flag and raises the key counter that are read here.
 */
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "level/results/event_strip.h"
#include "level/results/level_coins.h"
#include "level/results/level_complete_panel.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/pointing_hand.h"

// The coins are the number of the moment; the diamonds stand beside them. Both return the amount.
static Label& addCoins(Node& panel, Vec2 at) {
    Node& card = addFrame(panel, "card_gold", at, {304, 96});
    addIcon(card, "coins", {-98, 2}, 76);
    addLabel(card, words("Coins"), style::left(style::caption(20)), {48, 26}, {190, 28});
    // Added directly to the card: buildLevelComplete takes the label's parent as the node that
    // pops in, so a node in between would leave the card behind.
    return addLabel(card, {}, style::left(style::amount(48)), {48, -10}, {190, 54});
}
static Label& addDiamonds(Node& panel, Vec2 at) {
    Node& card = addFrame(panel, "card_cream", at, {216, 80});
    addIcon(card, "diamond", {-70, 2}, 52);
    addLabel(card, words("Diamonds"), style::left(style::caption(18)), {34, 17}, {132, 26});
    return addLabel(card, {}, style::left(style::amount(28)), {34, -11}, {132, 36});
}

// How many of the keys that open the next restaurant the player has with this one, as the map counts them.
static Node& addKey(Node& panel, float y) {
    // The win hasn't been banked yet, so its key is added by hand: 4 stored keys show as 5.
    int keys = SPrefs::GetInt(DBKeys::BoxKeyCounter) + 1;
    int needed = SPrefs::GetInt(DBKeys::TotalKeysToCollect);
    Node& card = addFrame(panel, "card_white", {0, y}, {536, 96});
    addLabel(card, words("Keys"), style::left(style::caption(20)), {-134, 19}, {220, 28});
    TextStyle right = style::body(20);
    right.align = Align::right;
    addLabel(card, outOfText(keys, needed), right, {76, 19}, {200, 28});
    // The lower bound of 1 avoids a division by zero when no total is stored. With 5 of 20 keys
    // the bar is a quarter full.
    addBar(card, "gold", {-34, -14}, 424).setFillAmount(float(keys) / float(std::max(1, needed)));
    addIcon(card, "key", {220, 3}, 64);
    return card;
}

// The stages of a level, as steps on a path.
static void addStars(Node& panel, LevelCompleteScript& script, float top) {
    constexpr float size = 116, apart = 156;
    Node& path = panel.add("Stages", {0, top + 84});
    path.attach<ReadingDirection>();
    path.attach<FadesBehind>(1);
    // Twice the distance between places, so the bar of 312 runs from the centre of the first to
    // the centre of the last, at x -156 and 156. It is added first, so that the places lie over
    // it.
    script.starPath = addBar(path, "gold", {0, -2}, 2 * apart);
    for (int i = 0; i < int(script.stars.size()); ++i) {
        const Vec2 place{apart * float(i - 1), 0};
        Node& toWin = addPicture(path, "art/ui/big/star_to_win", place, {size, size}).node();
        addLabel(toWin, std::to_string(i + 1), style::amount(size * .42f), {0, -4}, {60, 70});
        script.starPlaces[size_t(i)] = toWin;
        // Lies exactly on its numbered place and covers it. landStar decides which stars are
        // active.
        script.stars[size_t(i)] = addPicture(path, "art/ui/big/star", place, {size, size}).node();
    }
}

void buildLevelComplete(Node& node) {
    auto& script = node.attach<LevelCompleteScript>();
    const bool withKey = AlwaysAliveScript::instance->ThisContainsKey;
    // Has to agree with the check in SetInfo that holds the buttons back; otherwise they would
    // appear on a panel without room for them, or leave a gap.
    const bool withButtons = !withKey || AlwaysAliveScript::instance->SubLevel > 1 ||
                             highestLevel() >= DBKeys::levelToAutoNext;  // else it leads on by itself
    // The key's row adds 92 to the plain 290. Without buttons the lower part can be shorter, so a
    // level that leads on by itself gets 324.
    const float height = !withKey ? 290 : withButtons ? 382 : 324, top = height / 2;
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    const int stage = LevelCompleteScript::wonStage();
    // Stages 1 and 2 are named by number. Stage 3 finishes the level, and 0 means that it has no
    // stages, so both get the general title.
    const std::string title =
        stage == 1 || stage == 2 ? withNumbers(words("Stage {0} complete!"), {stage}) : words("Level Complete!");
    Node& panel = buildPopupPanel(popup, title, "green", {600, height}, [] {});
    // The results are left by a next button or a tap to go on, so the popup's own way out is taken
    // away.
    panel.at("Close").destroy();
    // Keeps the upper edge at y 144 whatever the height: at 382 the centre lies at -47, and half
    // the height above that is 144.
    panel.setPosition({0, 144 - top});
    Picture& rays = addPicture(*panel.parent(), "art/ui/big/rays", {0, 130}, {620, 620});
    rays.color.a = .8f;
    rays.node().toBack();
    // On the real clock, because game time stands still during the results.
    rays.node().attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);

    Node& side = panel.parent()->add("Beside the results", {438, 236}, {212, 480});
    // With the pivot at the top, the column hangs from its upper edge and cards are stacked
    // downwards.
    side.setPivot({.5f, 1});
    side.attach<Layout>(Layout::column, 14).align = {.5f, 1};
    addEventStrip(*panel.parent(), side);
    script.dailyTasks = addFrame(side, "card_white", {}, side.size());
    script.dailyTasks->name = "Daily tasks";
    script.dailyTasks->attach<Layout>(Layout::column, 4, 8).fit = true;
    script.dailyTasks->attach<KeptClear>();
    // Stays unseen until SetInfo scales it up, which it does only when there are tasks to show.
    script.dailyTasks->setScale(0);

    addStars(panel, script, top);
    script.levelTxt = addLabel(panel, {}, style::body(24), {0, top - 62}, {500, 36});
    script.coinTxt = addCoins(panel, {-116, top - 132});
    script.coinObj = script.coinTxt->node().parent();
    script.diamondTxt = addDiamonds(panel, {160, top - 132});
    script.diamondObj = script.diamondTxt->node().parent();
    if (withKey) script.keyObj = addKey(panel, top - 242);

    // Needs the coin label from above, as the extra coins jump to it and are added there.
    script.doubleCoins = addDoubleCoins(panel, {0, top - 160}, *script.coinTxt);

    Node& streak = addFrame(panel, "badge_purple", {-222, top - 61}, {88, 34});
    addIcon(streak, "fire", {-20, 2}, 28);
    script.StreakCount = addLabel(streak, {}, style::heading(20), {16, 1}, {44, 28});
    streak.name = "Streak";
    // Larger than the drawn badge of 88 by 34, to be easier to hit with a finger. The share button
    // gets the same help.
    streak.attach<TouchArea>(Vec2{100, 60});
    streak.attach<Button>().clicked.add([&script] { script.StreakSharePanelActive(); });
    Button& share = addButton(streak, {}, "blue", {78, 0}, {48, 36});
    addIcon(share.node(), "share", {0, 2}, 22);
    share.node().attach<TouchArea>(Vec2{56, 60});
    share.node().name = "ShareStreak";
    share.clicked.add([&script] { script.InviteClick(); });
    // showStreak turns the badge on through the parent of StreakCount, so the label has to stay a
    // direct child of it.
    streak.setActive(false);

    // Shares its row with the pair below, and showButtons activates one or the other. The pair
    // fits side by side: the advertisement button ends at x -59 and the small next button begins
    // at -42.
    script.bigNextButtn = addButton(panel, words("Next"), "green", {0, 34 - top}, {248, 80});
    script.smallNextButtn = addButton(panel, words("Next"), "green", {108, 34 - top}, {300, 84});
    script.watchAdButtn = addButton(panel, words("Double"), "purple", {-164, 30 - top}, {210, 64}, "film");
    for (auto& next : {script.bigNextButtn, script.smallNextButtn})
        next->clicked.add([&script] { script.QuitGamePlay(); });
    script.watchAdButtn->clicked.add([&script] { script.WatchAdsToDoubleTheReward(); });
    // Made after the buttons, since a hand needs the node it points at.
    auto pointAt = [&panel](const Ref<Button>& button) {
        PointingHand& hand = PointingHand::add(panel);
        hand.pointAt(button->node());
        return Ref(hand.node());
    };
    script.handHintNextBtn = pointAt(script.bigNextButtn);
    script.handHintWatchAd = pointAt(script.watchAdButtn);

    // Stretched over the whole screen, so it stays inactive until leadOn needs it; before that it
    // could take taps meant for other things.
    Node& tap = panel.parent()->add("Tap to go on");
    tap.stretch();
    tap.setActive(false);
    tap.attach<TouchArea>();
    tap.attach<Button>().clicked.add([&script] { script.goOn(); });
    tap.need<Button>().shrinks = false;
    addLabel(tap, words("Tap to continue"), style::heading(26), {0, -250}, {500, 40});
    script.tapToGoOn = tap;

    Node& sky = panel.parent()->add("Confetti", {0, 150}, {900, 20});
    script.confetti = sky.attach<Particles>("confetti");
    // landStar starts the confetti when the star has landed; by itself it would go off as soon as
    // the node is enabled.
    script.confetti->playOnEnable = false;
    sky.toBack();  // no paper lies on the words
    // Sent back once more, because the confetti has just gone behind everything and the rays
    // belong behind that, too.
    rays.node().toBack();
}
