/*
 * Builds the panel's nodes: the records on top, the calendar as a recycled list of weeks, the
 * buttons below, and a column of small rewards if advertisements are offered. The parts keep no
 * state of the run; functions given to keepFresh ask the login days and the timers again and
 * switch nodes on and off. Taps go back to the panel's own methods. The calendar also writes the
 * cell of the current day into today_, where stampToday looks for the stamp after a payment.
 */
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/time_words.h"
#include "rewards/calendar/calendar_panel.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"

using Days = DailyRewardInitilizer;

static constexpr Vec2 daySize{92, 112};
static constexpr float dayStep = 97;

static std::string dayText(int day) { return withValues(words("Day {0}"), {std::to_string(day)}); }

// ------------------------------------------------------------------ The calendar

static Node& addDay(Node& row, int index) {
    // The order must match TabStatus, whose number picks the sheet: Default 0, ReadyToClaim 1,
    // Claimed 2.
    static constexpr const char* sheets[] = {"art/rewards/day_ahead", "art/rewards/day_today", "art/rewards/day_had"};
    const TabStatus status = Days::statusOf(index);
    // Indexes 6, 13, 20 and so on end a week; 99 is named apart, because 100 days don't divide by
    // seven.
    const bool endsWeek = index % Days::week == Days::week - 1 || index == Days::MaxRewardDays - 1;
    const char* sheet = endsWeek && status == TabStatus::Default ? "art/rewards/day_seventh" : sheets[int(status)];
    // Taking 3 off centres the seven columns: they run from -3 to 3 steps, so x goes from -291 to
    // 291.
    Node& day = addPicture(row, sheet, {dayStep * float(index % Days::week - 3), 0}, daySize).node();
    day.name = "Day" + std::to_string(index + 1);
    addLabel(day, dayText(index + 1), style::heading(17), {0, 32}, {80, 24});
    if (status == TabStatus::Claimed) {
        // stampToday finds the stamp by this name.
        addPicture(day, "art/rewards/stamp", {0, -16}, {66, 66}).node().name = "Stamp";
    } else {
        Node& reward = addRewards(day, Days::rewardsOf(index), {0, -8}, 44);
        if (status == TabStatus::ReadyToClaim) breathe(reward);
    }
    return day;
}

void DailyRewardHandler::stampToday() {
    playSound("CalendarStamp");
    // The cell has a stamp only after it was filled again as claimed. If it wasn't, or no cell is
    // known, the sound plays alone.
    Node* stamp = today_ ? today_->find("Stamp") : nullptr;
    if (!stamp) return;
    stamp->setScale(2.4f);
    tween::scale(*stamp, 1, .2f).ease(Ease::quadIn).real().done([stamp] { burst(*stamp, "stars"); });
}

// The list's fillCell keeps the reference to today, so what is passed must live as long as the
// list; addView passes the panel's own field.
static void addCalendar(Node& body, Vec2 at, Ref<Node>& today) {
    auto& weeks = body.add("Calendar", at, {dayStep * Days::week, 300}).attach<RecycledList>();
    weeks.cellSize = {dayStep * Days::week, daySize.y};
    weeks.gap = 6;
    // Rows begin empty, since fillCell builds all their days.
    weeks.buildCell = [](Node&) {};
    weeks.fillCell = [&today](Node& row, int week) {
        // A recycled row still holds the days of the week it showed before.
        row.destroyChildren();
        // The last row is short: week 14 would cover 98 to 104 and stops after 99.
        for (int index = week * Days::week; index < std::min((week + 1) * Days::week, Days::MaxRewardDays); ++index) {
            Node& day = addDay(row, index);
            if (index == Days::currentRewardIndex()) today = day;
        }
    };
    // Rounded up, so the rest gets a row too: (100 + 6) / 7 = 15.
    weeks.reload((Days::MaxRewardDays + Days::week - 1) / Days::week);
    addScrollBar(weeks.scroll());
    // No real index is -1, so the first call always scrolls and fills. After that the rows are
    // rebuilt only when the day's index changes or its reward opens or closes, and the player's
    // own scrolling isn't disturbed in between.
    keepFresh(weeks.node(), [&weeks, shown = std::pair(-1, false)]() mutable {
        const std::pair now(Days::currentRewardIndex(), Days::isOpen());
        if (std::exchange(shown, now) == now) return;
        // Index 16 is in row 16 / 7 = 2, the third week.
        weeks.show(now.first / Days::week);
        weeks.refresh();
    });
}

static void addRecords(Node& body, Vec2 at) {
    Node& line = body.add("Records", at);
    Node& fire = addIcon(line, "fire", {-318, 0}, 36).node();
    Label& best = addLabel(line, {}, style::left(style::body(22)), {-160, 0}, {270, 30});
    TextStyle toTheRight = style::body(22);
    toTheRight.align = Align::right;
    Label& next = addLabel(line, {}, toTheRight, {134, 0}, {300, 30});
    Node& parcel = addPicture(line, "art/rewards/parcel", {314, 2}, {46, 46}).node();
    parcel.name = "Milestone";
    makeTappable(parcel, [&parcel] {
        RewardPopController::ViewRewardsInfo(Days::milestoneRewards(), parcel, CommonRewardPop::Right);
    });
    keepFresh(line, [&] {
        fire.setActive(Days::streak() > 0);
        best.set(Days::streak() > 0 ? withValues(words("Best streak: {0}"), {dayText(Days::streak())}) : "");
        next.set(withValues(words("Next milestone: {0}"), {dayText(Days::milestone())}));
    });
}

static void addButtons(Node& body, Vec2 at, DailyRewardHandler& panel) {
    Node& row = body.add("Buttons", at, {560, 80});
    row.attach<Layout>(Layout::row, 16);
    Button& twice = addAction(
        row, "DoubleDay", words("Double"), "purple", {}, {260, 80},
        [&panel](Button&) { panel.OnAdCollectButton_Clicked(); }, "film");
    Button& collect = addAction(row, "CollectDay", words("Collect"), "green", {}, {260, 80},
                                [&panel](Button&) { panel.OnCollectButton_Clicked(); });
    breathe(*collect.node().find("Face"));
    Button& had = addAction(row, "DayClaimed", words("Claimed"), "grey", {}, {184, 64},
                            [](Button&) { showToast("You already collected today reward!"); });
    Node& countdown = addCountdown(row, {}, 170, [] {
        // Counts to the next midnight: at 21:30 it shows two and a half hours.
        return timeLeftText(GameUtilities::Now().date() + TimeSpan::days(1) - GameUtilities::Now());
    });
    keepFresh(row, [&] {
        const bool open = Days::isOpen();
        collect.node().setActive(open);
        // Without a connection or advertisements only the plain collect button is left.
        twice.node().setActive(open && offersAds() && !isOffline());
        had.node().setActive(!open);
        countdown.setActive(!open);
    });
}

// ------------------------------------------------------------------ For an advertisement

static void addAdReward(Node& body, Vec2 at, DailyRewardHandler& panel, const DailyRewardHandler::AdReward& offer) {
    // The functions below keep a reference to the offer, which holds because adRewards is static.
    Node& card = addFrame(body, "card_white", at, {236, 108});
    addReward(card, offer.reward, {-74, 12}, 54);
    Button& watch = addAction(
        card, offer.timerKey, words("Free"), "purple", {38, 2}, {142, 52},
        [&panel, &offer](Button&) { panel.WatchAdReward(offer); }, "film");
    Node& countdown = addCountdown(
        card, {38, 2}, 136, [&offer] { return timeLeftText(GlobalTimerScript::GetRemainningTime(offer.timerKey)); });
    // One answer switches both, so the button and the countdown can share the same place.
    keepFresh(card, [&] {
        const bool ready = GlobalTimerScript::GetTimer(offer.timerKey).expired;
        watch.node().setActive(ready);
        countdown.setActive(!ready);
    });
}

void DailyRewardHandler::addView(Node& screen) {
    // Without advertisements the right column is missing: the body is narrower and the calendar
    // moves almost to its middle.
    const float left = offersAds() ? -136 : -12;
    Node& body = addBody(screen, words("Daily Rewards!"), "orange", {offersAds() ? 1016.f : 768.f, 510});
    addRecords(body, {left, 186});
    addCalendar(body, {left, 4}, today_);
    addButtons(body, {left, -208}, *this);
    if (!offersAds()) return;
    addLabel(body, words("Watch and win"), style::body(22), {358, 186}, {190, 30});
    // The cards stand 120 apart, at 100, -20 and -140.
    for (size_t i = 0; i < adRewards.size(); ++i) addAdReward(body, {358, 100 - 120 * float(i)}, *this, adRewards[i]);
}

static const TemplateDefinition calendar{"Rewards/DailyReward", [](Node& node) { node.attach<DailyRewardHandler>(); }};
