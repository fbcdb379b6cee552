/*
 * Holds the day's hunt in the saved preferences: its number, the stamp of its day, the progress,
 * what the player has seen of it and the gifts taken. Deeds done in levels arrive through a
 * listener, which turns each into a hunt by its place in a table; only the active hunt counts
 * them. The weekday alone decides which hunt is active, so hunts, deeds and weekdays must keep the
 * same order. hunt() needs an unlocked hunt and a complete table, as its at() throws otherwise.
 */
#include "solo_events/weekly_hunt/hunt_day.h"

#include "accounts/runs.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/level_deeds.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "rewards/parts/reward_day.h"
#include "solo_events/weekly_hunt/weekly_hunt.h"

static constexpr const char *seenKey = "WeeklyHuntSeenProgress", *unseenDayKey = "WeeklyHuntIsNew",
                            *previousKey = "WeeklyHuntPreviousRewardKey";
static constexpr int daysInWeek = 7;

void MyHuntCollectInGameplay::CollectHunt(ChestHuntType chestHuntType, int HuntValue) {
    // A deed may come in before the panel has noticed a new day. The day is moved on first, or the
    // deed would be measured against yesterday's hunt. While the event is locked no day begins.
    if (HuntDay::ActiveHuntID() != HuntDay::locked && !HuntDay::isOf(rewardDay())) HuntDay::begin(rewardDay());
    if (int(chestHuntType) == HuntDay::ActiveHuntID()) MyDB::Count(DBKeys::WeaklyHuntCurrentProgress, HuntValue);
}

// By ChestHuntType.
static constexpr EventGoalTarget hunted[] = {EventGoalTarget::CoinCollect,
                                             EventGoalTarget::DishServed,
                                             EventGoalTarget::LikeCollect,
                                             EventGoalTarget::MagicDish_BoosterUse,
                                             EventGoalTarget::InstaCook_BoosterUse,
                                             EventGoalTarget::CustomerServed,
                                             EventGoalTarget::LevelWin};
static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) {
    // The position found is the hunt's number: DishServed stands at 1, which huntOf() gives to
    // Tuesday. Deeds that aren't in the table are ignored.
    const auto hunt = std::ranges::find(hunted, deed);
    if (hunt != std::end(hunted)) MyHuntCollectInGameplay::CollectHunt(ChestHuntType(hunt - hunted), amount);
});

// Read once, at the first call, and kept from then on.
const std::vector<HuntData>& HuntDay::MyHuntData() {
    static const std::vector<HuntData> table = [] {
        std::vector<HuntData> hunts;
        Resources::use("events/weekly_hunt/hunts", [&](const Json& file) {
            for (const Json& hunt : file.at("hunts"))
                hunts.push_back({hunt.at("title"), hunt.at("text"), hunt.at("day"), hunt.at("picture"),
                                 readTargetGifts(hunt.at("gifts"), giftCount)});
        });
        // The index is the weekday, so a table of any other length is dropped whole rather than
        // used with its days shifted.
        return hunts.size() == daysInWeek ? hunts : std::vector<HuntData>();
    }();
    return table;
}

// ------------------------------------------------------------------ The day

static int stamp(DateTime day) { return day.year() * 10000 + day.month() * 100 + day.day(); }  // 20260302
// Counts from Monday, while dayOfWeek() has Sunday as 0: Monday gives (1 + 6) % 7 = 0, Sunday (0 +
// 6) % 7 = 6.
static int huntOf(DateTime day) { return (day.dayOfWeek() + daysInWeek - 1) % daysInWeek; }
static std::string collectedKey(int gift) { return DBKeys::WeaklyHuntGiftCollectedInfosKey + std::to_string(gift); }

// The event's definition takes this list, so a new key of the hunt has to be entered here to reach
// it.
std::vector<SavedKey> HuntDay::saved() {
    using enum SavedKey::Type;
    using enum SavedKey::Kind;
    std::vector<SavedKey> values = {{DBKeys::DayTimerKeyForHunt, latest, date},
                                    {seenKey, player},
                                    {unseenDayKey, player},
                                    {DBKeys::IsCurrentlyRunningWeeklyHunt, player},
                                    {DBKeys::ActiveHuntID, player},
                                    {DBKeys::WeaklyHuntCurrentProgress, balance},
                                    {previousKey, latest, text}};
    for (int gift = 0; gift < giftCount; ++gift) values.push_back({collectedKey(gift), most});
    return values;
}

int HuntDay::ActiveHuntID() {
    const int saved = SPrefs::GetInt(DBKeys::ActiveHuntID, locked);
    // A saved number outside 0 to 6 reads as locked, which keeps it from being used as an index.
    return saved >= 0 && saved < daysInWeek ? saved : locked;
}

// The day and its hunt are both saved: with one of them damaged, the other still tells that the progress is today's.
bool HuntDay::isOf(DateTime day) {
    const int saved = SPrefs::GetInt(DBKeys::DayTimerKeyForHunt);
    // A key that was never written isn't damage, so a new player begins a day. A saved 5 is, being
    // no possible stamp, and then the hunt's number decides.
    const bool isDamaged = SPrefs::HasKey(DBKeys::DayTimerKeyForHunt) && (saved < 20000101 || saved > 99991231);
    return saved == stamp(day) || (isDamaged && ActiveHuntID() == huntOf(day));
}

bool HuntDay::isFor(ChestHuntType hunt, DateTime day) { return huntOf(day) == int(hunt); }

void HuntDay::begin(DateTime day) {
    Runs::goOn("WeeklyHuntEvent");
    SPrefs::SetInt(DBKeys::WeaklyHuntCurrentProgress, progress());
    for (int gift = 0; gift < giftCount; ++gift) SPrefs::SetInt(collectedKey(gift), isCollected(gift));
    SPrefs::SetInt(seenKey, 0);
    SPrefs::SetBool(unseenDayKey, true);
    goOn(day);
}

// The key's presence counts, not its value, which is why markSeen() deletes it.
bool HuntDay::isNew() { return SPrefs::HasKey(unseenDayKey); }

// Writes the stamp and the hunt together, which mends whichever was damaged and reopens a hunt
// locked earlier the same day.
void HuntDay::goOn(DateTime day) {
    SPrefs::SetInt(DBKeys::DayTimerKeyForHunt, stamp(day));
    SPrefs::SetString(DBKeys::IsCurrentlyRunningWeeklyHunt, "Yes");
    SPrefs::SetInt(DBKeys::ActiveHuntID, huntOf(day));
}

// The stamp and the progress stay, so goOn() can take up the same day again.
void HuntDay::lock() { SPrefs::SetInt(DBKeys::ActiveHuntID, locked); }

// ------------------------------------------------------------------ Progress

int HuntDay::progress() { return SPrefs::GetInt(DBKeys::WeaklyHuntCurrentProgress); }
// Never more than the progress, so the hunter doesn't walk backwards after the progress has been
// cut.
int HuntDay::seenProgress() { return std::min(SPrefs::GetInt(seenKey), progress()); }
void HuntDay::markSeen() {
    SPrefs::SetInt(seenKey, progress());
    SPrefs::DeleteKey(unseenDayKey);
}

float HuntDay::shareAt(int progress) {
    const TargetGifts& gifts = hunt().gifts;
    float share = std::clamp(float(progress) / float(gifts.back().target), 0.f, 1.f);
    // With targets 10, 20 and 100, a progress of 10 is a share of only .1; the first milestone
    // lifts it to .344, so that the trail reaches the gift. At the last target the share is 1.
    for (size_t i = 0; i < gifts.size(); ++i)
        if (progress >= gifts[i].target) share = std::max(share, huntMilestones[i]);
    return share;
}

float HuntDay::GetProgressNew() {
    const int last = hunt().gifts.back().target;
    // Reading also saves: with a last target of 100, a progress of 130 becomes 100. It then rests
    // exactly on the target, where offersCollectButton() can offer the last gift.
    if (progress() > last) SPrefs::SetInt(DBKeys::WeaklyHuntCurrentProgress, last);
    return shareAt(progress());
}

// ------------------------------------------------------------------ Gifts

bool HuntDay::isCollected(int gift) { return SPrefs::GetInt(collectedKey(gift)) != 0; }
void HuntDay::markCollected(int gift) { SPrefs::SetInt(collectedKey(gift), 1); }

std::optional<int> HuntDay::firstWaitingGift() {
    // Has to come first, since isReached() looks up hunt(), which throws while locked.
    if (ActiveHuntID() == locked) return {};
    // The lowest gift goes first, so several waiting gifts are handed out in order.
    for (int gift = 0; gift < giftCount; ++gift)
        if (isReached(gift) && !isCollected(gift)) return gift;
    return {};
}

// Only right at a target. Beyond it the gift comes with "Continue".
bool HuntDay::offersCollectButton() {
    // With targets 10, 20 and 30, a progress of 15 offers no button for the first gift, while 20
    // offers one for the second. Once the last gift is collected, an earlier one still waiting is
    // offered at any progress.
    for (int gift = 0; gift < giftCount; ++gift)
        if (isReached(gift) && !isCollected(gift) &&
            (progress() == hunt().gifts[size_t(gift)].target || isCollected(giftCount - 1)))
            return true;
    return false;
}

Rewards HuntDay::previousRewards() {
    Rewards rewards;
    const bool read = readRecord(previousKey, "WeeklyHunt", false, [&](std::string text) {
        // Takes out the escapes before quotes, which would keep the text from being parsed as
        // JSON.
        std::erase(text, '\\');
        for (const Json& reward : parseJson(text))
            rewards.push_back({reward.at("rewardType"), reward.at("Amount"),
                               reward.value("remoteConfigType", RewardConfigType::Default)});
    });
    // A record that fails midway may have filled part of the list; none of it is used then.
    return read ? rewards : Rewards();
}

void HuntDay::forgetPreviousRewards() { SPrefs::DeleteKey(previousKey); }
