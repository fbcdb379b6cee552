/*
 * Keeps the record of a player's life as JSON, adds days to it, and prints it as tables. Days are
 * in the order in which they were lived, and a day's number is its place in that list, counted
 * from 1. The features still to be met are worked out from a fixed list of buttons together with
 * the events of the calendar. The growth of memory is worked out from the days' own figures.
 */
#include "devtools/life/diary.h"

#include <cstdio>
#include <fstream>
#include <sstream>

#include "platform/json.h"
#include "platform/resources.h"

namespace life {

// These names are the keys in diary.json, so renaming a field cuts it off from diaries already
// written.
JSON_FIELDS(Day, date, level, coins, diamonds, coinsGained, diamondsGained, won, livesLost, lostForFree, upgrades,
            secondsCooking, secondsWithoutLives, filmsChosen, filmsForced, openedByThemselves, kilobytes, nodes)
JSON_FIELDS(Gains, coins, diamonds)
JSON_FIELDS(Diary, days, met, gains, failuresInARow)

// Each by the button that makes use of it. The events come from their calendar; the bonus level has no button
// on the map, and is met by playing a round.
static constexpr const char* features[] = {"BuyUpgrade",       "CollectDay",   "ClaimTask",     "Spin",
                                           "CollectFreeCoins", "CollectCandy", "ClaimPlayTime", "ClaimMysteryBox",
                                           "Achievements",     "DownloadThis", "PlayRound",     "ShopButton",
                                           "Backpack",         "Inbox",        "Friends",       "SignInWithGoogle",
                                           "JoinTeam",         "Leaderboard",  "LivesInbox",    "SettingsButton"};

static std::vector<std::string> allThereIs() {
    std::vector<std::string> all(std::begin(features), std::end(features));
    engine::Resources::use("events/calendar", [&](const engine::Json& calendar) {
        // An event that gives neither "dormant" nor "place" counts as one to be met.
        for (const engine::Json& event : calendar)
            if (!event.value("dormant", false) && event.value("place", "") != "none") all.push_back(event.at("name"));
    });
    return all;
}

Diary Diary::read(const std::string& folder) {
    std::ifstream file(folder + "/diary.json");
    // No file means that a life begins, so an empty diary is the answer and not an error.
    if (!file) return {};
    std::ostringstream text;
    text << file.rdbuf();
    return engine::parseJson(text.str()).get<Diary>();
}

void Diary::write(const std::string& folder) const { std::ofstream(folder + "/diary.json") << engine::jsonText(*this); }

Day& Diary::dayOf(const std::string& date) {
    // The date is compared with the last day alone. Adding a day may move the others in memory, so
    // a reference from an earlier call mustn't be used after a call with a new date.
    if (days.empty() || days.back().date != date) days.emplace_back().date = date;
    return days.back();
}

std::vector<std::string> Diary::missed() const {
    auto names = allThereIs();
    std::erase_if(names, [this](const std::string& name) { return met.contains(name); });
    return names;
}

int Diary::kilobytesGrown() const {
    // With 10 days a quarter is 2 days, so days 9 and 10 are compared with days 3 and 4. The first
    // quarter is left out of it, and fewer than 4 days give 0.
    const size_t quarter = days.size() / 4;
    if (quarter == 0) return 0;
    auto most = [&](size_t first) {
        // The peak of a quarter is taken, not its mean, so one heavy evening is enough to raise
        // it.
        return std::ranges::max(std::span(days).subspan(first, quarter), {}, &Day::kilobytes).kilobytes;
    };
    return most(days.size() - quarter) - most(quarter);
}

static void printDays(const std::vector<Day>& days) {
    std::puts(
        "day  date        level   coins (gained) diamonds (gained)  won  lives lost (free)  upgrades"
        "  minutes cooking (no lives)  films (forced)  MB   nodes  opened by themselves");
    // This number agrees with the day that meet() stores, as both count the entries from 1.
    for (int number = 1; const Day& day : days) {
        int opened = 0;
        for (auto& [panel, times] : day.openedByThemselves) opened += times;
        std::printf("%3d  %s %6d %7d %8d %8d %8d %4d %11d %6d %9d %16d %10d %6d %8d %5.1f %5d %5d\n", number++,
                    day.date.c_str(), day.level, day.coins, day.coinsGained, day.diamonds, day.diamondsGained, day.won,
                    day.livesLost, day.lostForFree, day.upgrades, day.secondsCooking / 60, day.secondsWithoutLives / 60,
                    day.filmsChosen, day.filmsForced, day.kilobytes / 1024., day.nodes, opened);
    }
}

static void printPanels(const std::vector<Day>& days) {
    struct Openings {
        int times = 0, days = 0, mostInADay = 0;
    };
    std::map<std::string, Openings> panels;
    for (const Day& day : days)
        for (auto& [name, times] : day.openedByThemselves) {
            Openings& panel = panels[name];
            // A panel has one entry in a day's map, so passing here once adds one day, however
            // often it opened.
            panel = {panel.times + times, panel.days + 1, std::max(panel.mostInADay, times)};
        }
    std::printf("\n%-32s  times  on days  most in a day\n", "opened by itself");
    for (auto& [name, panel] : panels)
        std::printf("%-32s %6d %8d %14d\n", name.c_str(), panel.times, panel.days, panel.mostInADay);
}

void Diary::print() const {
    printDays(days);
    printPanels(days);
    std::printf("\n%-32s    coins  diamonds\n", "gained at");
    for (auto& [place, gained] : gains) std::printf("%-32s %8d %9d\n", place.c_str(), gained.coins, gained.diamonds);
    std::printf("\nmet (on day):");
    // Going through the known features keeps other tapped buttons and panels, which met holds too,
    // out of the print.
    for (const std::string& name : allThereIs())
        if (met.contains(name)) std::printf(" %s (%d)", name.c_str(), met.at(name));
    std::printf("\nnot met:");
    for (const std::string& name : missed()) std::printf(" %s", name.c_str());
    std::printf("\n");
}

}  // namespace life
