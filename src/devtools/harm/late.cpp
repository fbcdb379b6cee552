#include "devtools/harm/late.h"

#include <sstream>

#include "devtools/harm/after_life.h"
#include "devtools/script/play.h"

namespace harm {

using script::Line;

// "tap #Claim" and "until 5 tap #Claim" as "until 20 reachable #Claim" and "late tap #Claim".
static std::pair<Line, Line> lateTap(const Line& line) {
    const size_t tap = size_t(std::ranges::find(line.words, "tap") - line.words.begin());
    Line seen = line, late = line.from(tap);
    seen.words[tap] = "reachable";
    if (tap == 0) seen.words.insert(seen.words.begin(), {"until", "20"});
    late.words.insert(late.words.begin(), "late");
    return {seen, late};
}

// Plays the script up to one of its taps, and then what takes the tap's place.
static Toll harmTaps(const std::string& script, uint32_t seed, int taps, const std::string& harm,
                     const std::function<std::vector<Line>(const Line& tap)>& instead) {
    const std::vector<Line> all = withoutPictures(script);
    std::vector<size_t> places;
    for (size_t i = 0; i < all.size(); ++i)
        if (std::ranges::count(all[i].words, "tap")) places.push_back(i);

    Toll toll;
    for (size_t run = seed; toll.runs < std::min(taps, int(places.size())); ++run) {
        const size_t place = places[run % places.size()];
        std::vector<Line> lines(all.begin(), all.begin() + long(place));
        std::ranges::copy(instead(all[place]), std::back_inserter(lines));
        const TemporaryPlace folder;
        const bool fine = script::playScript(script, lines, folder.path).fine;
        toll.count(script + ", seed " + std::to_string(run),
                   fine ? "" : harm + " in line " + std::to_string(all[place].number));
    }
    return toll;
}

Toll tapLate(const std::string& script, uint32_t seed, int taps) {
    return harmTaps(script, seed, taps, "a late tap", [](const Line& tap) -> std::vector<Line> {
        const auto [seen, late] = lateTap(tap);
        return {seen, late};
    });
}

Toll callAfterTap(const std::string& script, uint32_t seed, int taps) {
    return harmTaps(script, seed, taps, "a call after a tap", [seconds = 0](const Line& tap) mutable {
        seconds = seconds % 4 + 1;
        std::istringstream call("wait " + std::to_string(seconds) + "\nasleep\nawake\nmonkey 5 1");
        std::vector<Line> lines = script::readScript(call, "a call");
        lines.insert(lines.begin(), tap);
        return lines;
    });
}

}  // namespace harm
