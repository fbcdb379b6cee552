#include "devtools/harm/lives.h"

#include <random>
#include <sstream>

#include "devtools/harm/after_life.h"
#include "devtools/script/play.h"

namespace harm {

static std::string lifeOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    auto oneIn = [&from](int times) { return from(1, times) == 1; };
    std::ostringstream life;
    life << "clock 2026-0" << from(1, 9) << "-" << from(10, 28) << "T" << from(10, 23) << ":00:00Z\n";
    life << "seed " << seed << "\n";
    if (oneIn(4)) life << "screen " << (oneIn(2) ? "1024 768" : "1600 720") << "\n";
    if (!oneIn(4)) {
        life << "reach " << (oneIn(8) ? "end" : std::to_string(from(2, oneIn(2) ? 60 : 800)));
        life << (oneIn(2) ? " upgraded\n" : "\n");
        if (oneIn(2)) {
            life << "world 60 6\nsigned-in Maya\n";
            if (oneIn(2)) life << "in-team 900001\n";
        }
    }
    if (oneIn(8)) life << "device offline\n";
    for (int day = from(2, 5); day > 0; --day) {
        life << "start\n";
        for (int sitting = from(1, 2); sitting > 0; --sitting) {
            if (oneIn(3))
                life << "live " << from(2, 12) << " sharp\n";
            else
                life << "monkey " << from(5, 90) << " " << from(1, 1'000'000) << " sharp\n";
            if (oneIn(3)) life << "sleep " << from(0, 23) << "\n";
        }
        if (oneIn(4)) life << "device online\n";
        life << (oneIn(4) ? "stop\n" : "kill\n");
        if (oneIn(2)) life << "sleep " << from(0, 23) << "\n";
    }
    life << "start\nmonkey 20 1\n";  // there is still a way home
    return life.str();
}

Toll liveAtRandom(uint32_t seed, int lives) {
    Toll toll;
    for (uint32_t life = seed; life < seed + uint32_t(lives); ++life) {
        const TemporaryPlace place;
        const std::string name = "life " + std::to_string(life), text = lifeOf(life);
        std::istringstream lines(text);
        const bool fine = script::playScript(name, script::readScript(lines, name), place.path).fine;
        toll.count(name, fine ? "" : "\n" + text);
    }
    return toll;
}

}  // namespace harm
