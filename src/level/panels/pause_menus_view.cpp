/*
 * Builds the three popups of the pause menus, each on a node of its own with its script and its
 * PopOpenCloseAnim, and connects the buttons to the script's methods. Closing a panel means the
 * mildest answer: the pause resumes, the quit question returns to the pause, and the offer just
 * closes. It also holds showStakes, which lays out what the events would lose and is done again at
 * each opening, since the stakes change during a level.
 */
#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "kitchen/tap.h"
#include "level/panels/pause_menus.h"
#include "map/levels/booster_buttons.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/widgets/setting_switches.h"

// Who leaves now would lose a level that is as good as won.
static Node& addGoalNote(Node& panel, float y) {
    // Built once for the pause and once for the quit question. The scripts switch it on or off at
    // each opening by IsAsGoodAsWon.
    Node& note = addFrame(panel, "card_green", {0, y}, {600, 56});
    note.name = "Goal reached";
    addIcon(note, "done", {-268, 2}, 42);
    addLabel(note, words("Goal reached! You win when the last guest has left."), style::left(style::body(20)), {26, 1},
             {520, 50});
    return note;
}

static void buildPause(Node& node) {
    auto& script = node.attach<PauseScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    // The panel's own close action is the same as the Resume button, so boosters selected here are
    // applied either way.
    Node& panel =
        buildPopupPanel(popup, words("Pause"), "blue", {724, 460}, [&script] { script.ResumeGamePlay(true); });
    script.levelTxt = addLabel(panel, {}, style::body(24), {0, 164}, {260, 36});

    constexpr float apart = 138;  // of the switches, in a row with the dustbin's
    addSettingSwitches(panel, {-apart / 2, 76});
    // The resting place is kept in the script because dropTouchMode moves the switch 300 above it
    // and lets it fall back there.
    script.touchModePlace = {2 * apart, 90};
    script.touchModeRect = addDustbinTouchMode(panel, script.touchModePlace, node);

    // These four are reached through the member pointers in levelBoosters, so each must be set
    // before the script's onStart goes through the table.
    script.NoBurnBooster = addBoosterButton(panel, SelectBoosterKey::NoBurnBoosterStorage, -58);
    script.TwoXBooster = addBoosterButton(panel, SelectBoosterKey::TwoXBoosterStorage, -58);
    script.InstaCookBooster = addBoosterButton(panel, SelectBoosterKey::InstaCookBoosterStorage, -58);
    script.AutoServeBooster = addBoosterButton(panel, SelectBoosterKey::AutoServeBoosterStorage, -58);

    addButton(panel, words("Quit"), "red", {-164, -196}, {210, 64}, "home").clicked.add([&script] {
        script.OpenQuitConfirmation();
    });
    Button& resume = addButton(panel, words("Resume"), "green", {108, -192}, {300, 84}, "play");
    resume.node().name = "Resume";
    resume.clicked.add([&script] { script.ResumeGamePlay(true); });
    script.goalNote = addGoalNote(panel, -272);
}

static void buildQuitConfirmation(Node& node) {
    auto& script = node.attach<QuitConfirmationScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    Node& panel = buildPopupPanel(popup, words("Quit"), "red", {560, 340}, [&script] { script.OpenPausePanel(); });
    Node& card = addFrame(panel, "card_white", {0, 8}, {496, 172});
    script.heartImage = addIcon(card, "heart", {-164, 2}, 112);
    // Beats without end on the real clock, as game time is held. breakHeart stops it.
    tween::scale(script.heartImage->node(), 1.12f, .45f).loop(-1, true).real();
    script.infoText = addLabel(card, {}, style::body(26), {60, 2}, {320, 130});

    Button& quit = addButton(panel, words("Quit"), "red", {-154, -136}, {180, 64});
    quit.node().name = "QuitLevel";
    quit.clicked.add([&script] { script.QuitGamePlay(); });
    addButton(panel, words("Back"), "green", {98, -132}, {300, 84}).clicked.add([&script] { script.OpenPausePanel(); });
    script.goalNote = addGoalNote(panel, -216);
}

// What the events would lose with the level, below the panel, which makes room.
void QuitConfirmationScript::showStakes() {
    constexpr float width = 600, line = 58;
    Node& panel = *goalNote->parent();
    std::vector<Stake> stakes = EventsInLevel::atStake();
    // Moves the stakes without a question to the front and returns the rest, keeping the order
    // within both groups. The first group shares one line, each question gets its own: with 3
    // counted and 2 asked there are 3 lines and a height of 3 * 58 + 12 = 186.
    const auto asked = std::ranges::stable_partition(stakes, &std::string::empty, &Stake::question);
    const size_t counted = stakes.size() - asked.size(), lines = asked.size() + (counted > 0);
    const float height = lines ? float(lines) * line + 12 : 0, top = goalNote->activeSelf() ? -250.f : -184;
    // The card from the last opening goes first, even if nothing is at stake now, or it would stay
    // under the panel.
    if (stakes_) stakes_->destroy();
    // Centres the panel and the card as one block. The panel reaches 170 up from its middle, the
    // card down to top - height. With a height of 186 and no goal note that is (186 + 184 - 170) /
    // 2 = 100 upwards, and with the note 133. Without stakes the panel returns to the middle.
    panel.setPosition({0, lines ? (height - top - 170) / 2 : 0});
    if (!lines) return;

    Node& card = addFrame(panel, "card_cream", {0, top - height / 2}, {width, height});
    card.name = "Stakes";
    stakes_ = card;
    // Centre of the first line, measured from the card's middle: 58 for three lines, then 0 and
    // -58.
    float y = (height - line) / 2 - 6;
    if (counted) {
        addLabel(card, words("You will lose what you've collected!"), style::left(style::body(20)), {-132, y},
                 {300, 50});
        for (size_t i = 0; i < counted; ++i) {
            // Columns stand at 48, 136 and 224. The third one's amount ends at 293, just inside
            // the card's half width of 300.
            const float x = 48 + 88 * float(i);
            addIcon(card, stakes[i].picture, {x, y}, 42);
            // A stake without an amount shows its picture alone.
            if (stakes[i].amount > 0)
                addLabel(card, std::to_string(stakes[i].amount), style::left(style::amount(22)), {x + 46, y}, {46, 30});
        }
        y -= line;
    }
    for (const Stake& stake : asked) {
        addIcon(card, stake.picture, {-262, y}, 46);
        addLabel(card, stake.question, style::left(style::body(20)), {32, y}, {520, 52});
        y -= line;
    }
}

static void buildOutOfBooster(Node& node) {
    auto& script = node.attach<OutOfBoosterScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    script.popOpenCloseAnim = popup;
    Node& panel =
        buildPopupPanel(popup, words("Out of boosters"), "purple", {480, 360}, [&script] { script.ClosePanel(); });
    Node& card = addFrame(panel, "card_white", {0, 14}, {416, 200});
    // Only a first picture: OpenPanel sets the one that fits the booster, along with the text.
    script.boosterImg = addPicture(card, BoosterKind::of(RewardType::MagicBooster).picture(), {0, 34}, {112, 112});
    script.boosterDefinationTxt = addLabel(card, {}, style::body(24), {0, -62}, {390, 56});
    // Taken from the constant that BuyBooster charges, so the button can't show another price.
    std::string price = std::to_string(OutOfBoosterScript::boosterPrice);
    Button& buy = addButton(panel, price, "green", {0, -146}, {240, 80}, "diamond");
    buy.clicked.add([&script] { script.BuyBooster(); });
    script.buyButton = buy.node();
}

void buildPauseMenus(Node& node) {
    buildPause(node.add("Pause"));
    buildQuitConfirmation(node.add("Quit"));
    buildOutOfBooster(node.add("Out of boosters"));
}
