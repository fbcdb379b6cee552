// A restaurant's orders of taps and its refusals as a table, each case in a fresh kitchen with all upgrades:
//     expectOfTaps(21, {{"MeatMachine, wait, MeatFry, OnionStall, !OnionStall", "meat", "15"}});
#pragma once
#include "kitchen/kitchen_fixture.h"
#include "platform/audio/audio.h"

struct TapCase {
    // Between commas. "Pan 2" is the second of that name, "wait" lets food cook and "wait 1.5" passes so many seconds.
    // A tap with "!" before it is answered as invalid, and no other is.
    const char* taps;
    const char *station, *dishes;  // the codes on its plates afterwards, "12 14"
    const char* state = nullptr;   // of its first plate
};

inline void tapThrough(const Kitchen& kitchen, const std::string& taps) {
    std::istringstream words(taps);
    for (std::string word; std::getline(words >> std::ws, word, ',');) {
        if (word.starts_with("wait")) {
            Kitchen::seconds(word == "wait" ? 7 : std::stof(word.substr(4)));
            continue;
        }
        const bool invalid = word.starts_with('!');
        Kitchen::seconds(.15f);  // no sound is heard twice in quick succession
        Audio::begun();
        kitchen.tap(word.substr(invalid));
        EXPECT_EQ(std::ranges::any_of(Audio::begun(), [](auto& clip) { return clip.ends_with("common_empty_tap"); }),
                  invalid)
            << word;
    }
}

inline void expectOfTaps(int restaurant, std::initializer_list<TapCase> cases) {
    for (const TapCase& one : cases) {
        SCOPED_TRACE(one.taps);
        Kitchen kitchen(restaurant);
        kitchen.listen();
        tapThrough(kitchen, one.taps);
        EXPECT_EQ(kitchen.dishes(one.station), one.dishes);
        if (one.state) EXPECT_EQ(kitchen.station(one.station).Plates.front()->state(), one.state);
    }
}
