// How an event makes itself known: one definition beside its code, under the name of its row in the calendar. The map,
// the level and the results find it by that; docs/adding_an_event.md tells the rest.
//
//     static const EventDefinition boosterRush{{.name = "BoosterRushEvent",
//                                               .startCheck = attachCheck<BoosterRushEventStartCheck>,
//                                               .build = buildBoosterRush,
//                                               .levelWon = countWin}};
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "accounts/saved_keys.h"
#include "core/engine.h"
#include "core/state/journey.h"

struct UpgradeData;
class EventStartCheck;
enum class RewardType : int;

struct WonLevel {
    LevelKind kind = LevelKind::journey;
    bool hasKey = false;
    int coins = 0;
};

// What a level has earned for an event.
struct EarnedItem {
    std::string picture;  // or an icon's name
    int amount = 0;
    std::string event{};
};

// The count in the save that a won level adds to. By how much it has grown is what the results show.
struct EarnedCount {
    std::string picture;
    std::function<int()> total;
    explicit operator bool() const { return bool(total); }
};

// What the player loses with a level that is given up.
struct Stake {
    std::string picture;
    int amount = 0;          // none isn't written
    std::string question{};  // asked once more, on a page of its own
};

// What a tap tells when the event isn't placed: by default "next week" for a weekly event, and else "next month".
enum class FinishedToast {
    weekOrMonth,
    daysAreWeeks,       // the same, and next week for SingleDay and MoreThanOneDay
    weekMonthOrSilent,  // nothing but for Weekly and Monthly
    weekOrForGood
};

// A step that fails is a line in the log, and the other events go on.
struct EventParts {
    std::string name;

    // --- On the map
    EventStartCheck& (*startCheck)(Node&) = nullptr;
    std::function<void(Node&)> build{};  // its panels, placed while it is available
    bool placedBetweenRuns = false;      // its own panels tell whether it runs, and pay for the last run
    FinishedToast finishedToast = FinishedToast::weekOrMonth;
    bool capitalToast = false;      // "Has been finished"
    bool besideLevelPanel = false;  // has a card there, so the invitation to sign in has no place

    // --- With levels of its own, in the restaurant of core/state/event_restaurant.h
    std::function<UpgradeData(int level)> ownUpgrades{};  // nothing is bought there
    std::function<void(Node& kitchen)> ownScenery{};
    std::function<void()> ownLevelWon{};  // in place of the journey's progress

    // --- In a level, once the player has unlocked the event: whether it runs today is for the event to ask.
    // In other levels it promises, threatens and gives nothing. What counts on the journey goes on after its end,
    // unless it asks for Journey::keysLeft or starsLeft: without any, nobody is invited.
    std::vector<LevelKind> countsIn{LevelKind::journey};
    int (*asksFor)() = nullptr;
    std::function<void(Node&)> levelHelper{};  // fills a node of the level's scene
    std::function<void()> levelStarted{};
    std::function<std::optional<Stake>()> atStake{};
    std::function<void(const WonLevel&)> levelWon{};  // saved with the win
    EarnedCount earned{};                             // for the strip on the results
    std::function<bool()> wantsLikes{};               // now, and only some levels bring any: the map marks them
    std::function<int(RewardType)> freeBooster{};     // the seconds for which it is given away; 0 for none

    // --- In the save: what the player's next device gets, and what ends with the account or the team
    std::vector<SavedKey> saved{};                       // of a run (accounts/runs.h). The first value tells which
    std::vector<SavedKey> lasting{};                     // whatever run it is
    bool runsByCalendar = true;                          // else the player begins them: Runs::begin
    std::function<bool()> awaitsPlayer{};                // its last run has a board to be looked at: the next one waits
    SavedKey::EndsWith runEndsWith = SavedKey::nothing;  // EventSchedule's records of its run
};

struct EventDefinition {
    EventDefinition(EventParts parts);
    static const EventParts* find(std::string_view name);
    static bool countsIn(const EventParts& event, LevelKind kind);
    static bool hasLevelsLeft(std::string_view name);  // in which the player can win something for it
};

template <class Check>
EventStartCheck& attachCheck(Node& node) {
    return node.attach<Check>();
}

// --- For the map and the level

void addEventsToMap(Node& scene);
void addEventsToLevel(Node& events);

struct EventsInLevel {
    static void started();
    static void won(const WonLevel& level);
    static std::vector<Stake> atStake();
    static void banks(const std::function<void()>& win);  // all that a win writes, so that it is known afterwards:
    static const std::vector<EarnedItem>& earned();       // with the last win
    static bool areLikesWanted();
    static int freeBooster(RewardType booster);
};
