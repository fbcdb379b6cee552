// Today's hunt as the save has it, and the table of all seven (events/weekly_hunt/hunts).
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "accounts/saved_keys.h"
#include "core/time/date_time.h"
#include "solo_events/parts/gifts.h"

enum class ChestHuntType;

struct HuntData {
    std::string HuntName, HuntHintText, day;  // text keys
    std::string picture;
    TargetGifts gifts;
};

struct HuntDay {
    static constexpr int locked = -1, giftCount = 3;
    static const std::vector<HuntData>& MyHuntData();  // from Monday on; none when the table is damaged

    static std::vector<SavedKey> saved();
    static int ActiveHuntID();  // or `locked`
    static const HuntData& hunt() { return MyHuntData().at(size_t(ActiveHuntID())); }
    static bool isOf(DateTime day);
    static bool isFor(ChestHuntType hunt, DateTime day);
    static void begin(DateTime day);  // what the day before has left uncollected is gone
    static void goOn(DateTime day);   // on the same day
    static void lock();
    static bool isNew();  // the player hasn't seen its hunt

    static int progress();
    static float GetProgressNew();  // the share of the trail; the saved progress stops at the last target
    static int seenProgress();      // when the panel was open last
    static void markSeen();
    static float shareAt(int progress);

    static bool isReached(int gift) { return progress() >= hunt().gifts[size_t(gift)].target; }
    static bool isCollected(int gift);
    static void markCollected(int gift);
    static std::optional<int> firstWaitingGift();  // reached and not collected
    static bool offersCollectButton();

    static Rewards previousRewards();  // left over from an earlier day; nothing leaves any yet
    static void forgetPreviousRewards();
};

inline constexpr float huntMilestones[HuntDay::giftCount] = {.344f, .703f, .9f};  // a reached gift shows at least this
