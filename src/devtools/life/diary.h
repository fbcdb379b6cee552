// What happened in a player's life, day by day. It lies beside the save, so that it outlives every run of the game, and
// is printed for a designer to read.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace life {

struct Day {
    std::string date;
    int level = 0, coins = 0, diamonds = 0;  // in the evening
    int coinsGained = 0, diamondsGained = 0;
    int won = 0, livesLost = 0, lostForFree = 0, upgrades = 0;
    int secondsCooking = 0, secondsWithoutLives = 0;
    int filmsChosen = 0, filmsForced = 0;
    std::map<std::string, int> openedByThemselves;
    int kilobytes = 0, nodes = 0;  // of the game on the map, in the evening; the pictures have a limit of their own
};

struct Gains {
    int coins = 0, diamonds = 0;
};

struct Diary {
    std::vector<Day> days;
    std::map<std::string, int> met;      // names of the buttons tapped and of the panels seen: on which day first
    std::map<std::string, Gains> gains;  // by where the player was
    int failuresInARow = 0;

    static Diary read(const std::string& folder);
    void write(const std::string& folder) const;

    Day& dayOf(const std::string& date);  // the last one, or a new one
    void meet(const std::string& name) { met.emplace(name, int(days.size())); }

    void print() const;
    std::vector<std::string> missed() const;  // of the game's features and events
    // By how much the game's memory at its most in the last quarter of the days lies above that of the second quarter.
    int kilobytesGrown() const;
};

}  // namespace life
