/*
 * Draws the play time panel: records and help on top, below them a sideways list of mark cards
 * that opens at the next mark. The parts are built once and then switched by functions given to
 * keepFresh, which read the state again from the static methods of PlayTime. A claim therefore
 * needn't tell the view anything. List cells are reused, so each is emptied and rebuilt for the
 * index it takes on.
 */
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "rewards/play_time/play_time_panel.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"

using PlayTime = PlayTimeRewardController;

static constexpr Vec2 cellSize{150, 262};

static void addMark(Node& card, PlayTime& panel, int index) {
    // Indexed by RewardStatus, so the order must follow the enum: white for None, green for
    // Claimed, gold for ReadyToClaim.
    static constexpr const char* looks[] = {"card_white", "card_green", "card_gold"};
    const PlayTimeMark& mark = PlayTimeMark::all()[size_t(index)];
    card.setSize(cellSize);
    Frame& frame = card.attach<Frame>(looks[0]);
    Node& timer = addPicture(card, "art/rewards/kitchen_timer", {0, 78}, {104, 92}).node();
    addLabel(timer, minutesText(mark.minutes), style::heading(21), {0, -14}, {86, 30});
    Node& reward = addRewards(card, RewardHandOut::asGranted(mark.rewards), {0, -3}, 58);

    // Button, tick, lock and countdown share this one place; the refresh below must leave just one
    // of them active.
    const Vec2 low{0, -90};
    // `reward` is where the payment flies from. It is a child of the same card as the button, so
    // the reference lasts as long as the button does.
    Button& take = addAction(card, "ClaimPlayTime", words("Claim"), "green", low, {128, 56},
                             [&panel, &reward, index](Button&) { panel.claimMark(index, reward); });
    Node& done = addIcon(card, "done", low, 48).node();
    Node& locked = addIcon(card, "lock", low, 42).node();
    Node& countdown = addCountdown(card, low, 132, [&mark] {
        // For a mark at 10 minutes with 540 seconds played this is 600 - 540 = 60 seconds. Holding
        // `mark` by reference is fine because the list of marks lives for the whole run.
        return timeLeftText(TimeSpan::seconds(mark.minutes * 60 - PlayTime::TimeSinceStart()));
    });
    keepFresh(card, [&, index] {
        const RewardStatus status = PlayTime::statusOf(index);
        // nextMark() gives only marks with status None, so a card can't show the countdown
        // together with the button or the tick. The unreached marks after it show the lock.
        const bool isNext = PlayTime::nextMark() == index;
        frame.sprite = looks[int(status)];
        take.node().setActive(status == RewardStatus::ReadyToClaim);
        done.setActive(status == RewardStatus::Claimed);
        countdown.setActive(isNext);
        locked.setActive(status == RewardStatus::None && !isNext);
    });
}

static void explain(const Node& thing, const std::string& text, const Rewards& rewards = {}) {
    if (auto& common = CommonPanelHandler::instance)
        common->MessageRewardInfoPopup->OnShowPopUpInformation(text, rewards, thing, InfoPopUpLayoutType::HORIZONTAL);
}

static void addRecords(Node& body) {
    Node& best = addFrame(body, "card_cream", {-246, 140}, {348, 56});
    addIcon(best, "fire", {-142, 2}, 38);
    Label& streak = addLabel(best, {}, style::body(22), {18, 2}, {280, 30});
    Node& next = addFrame(body, "card_cream", {136, 140}, {392, 56});
    Label& milestone = addLabel(next, {}, style::body(22), {-22, 2}, {320, 30});
    Node& parcel = addPicture(next, "art/rewards/parcel", {164, 3}, {44, 44}).node();
    makeTappable(parcel, [&parcel] {
        // Asked again at the tap, since the milestone moves on once its mark is claimed.
        if (auto index = PlayTime::milestone()) explain(parcel, "", PlayTimeMark::all()[size_t(*index)].rewards);
    });
    addAction(
        body, "PlayTimeHelp", "", "blue", {372, 140}, {56, 56},
        [](Button& help) {
            explain(help.node(),
                    words("Only time spent playing counts. The clock starts over when you leave the game."));
        },
        "question");
    // With no unclaimed mark at a whole hour left, the line says "Completed" and the parcel hides,
    // even if marks between the hours are still open.
    keepFresh(next, [&] {
        const auto index = PlayTime::milestone();
        streak.set(withValues(words("Best streak: {0}"), {minutesText(PlayTime::streakMinutes())}));
        milestone.set(
            index ? withValues(words("Next milestone: {0}"), {minutesText(PlayTimeMark::all()[size_t(*index)].minutes)})
                  : words("Completed"));
        parcel.setActive(index.has_value());
    });
}

void PlayTime::addView(Node& screen) {
    Node& body = addBody(screen, words("Play Time"), "blue", {904, 440});
    addRecords(body);
    auto& list = body.add("Marks", {0, -42}, {840, cellSize.y}).attach<RecycledList>();
    list.vertical = false;
    list.cellSize = cellSize;
    list.gap = 10;
    // Left empty because fillCell makes the whole content.
    list.buildCell = [](Node&) {};
    list.fillCell = [this](Node& cell, int index) {
        // A reused cell still holds the card of its former index, which would otherwise stay
        // beneath the new one.
        cell.destroyChildren();
        cell.build("Mark", [&](Node& card) { addMark(card, *this, index); });
    };
    const int count = int(PlayTimeMark::all().size());
    list.reload(count);
    // When no mark is left to reach, the list opens at its last card: index 7 of 8.
    list.show(nextMark().value_or(count - 1));
}

static const TemplateDefinition playTime{"Rewards/PlayTime", [](Node& node) { node.attach<PlayTime>(); }};
