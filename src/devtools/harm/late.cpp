/*
 * Plays a script up to one of its taps, then has the day end before that tap or soon after it, and
 * counts how the runs come out. The run number alone settles which tap it is and on which side of
 * it the day ends, and each run is played in a folder of its own.
 */
#include "devtools/harm/late.h"

#include <sstream>

#include "devtools/harm/after_life.h"
#include "devtools/script/play.h"

namespace harm {

using script::Line;

// "tap #Claim" and "until 5 tap #Claim" as "until 20 reachable #Claim" and "late tap #Claim".
static std::pair<Line, Line> lateTap(const Line& line) {
    // The line has to contain tap: without it the index would lie past the last word, and the
    // write below would go out of bounds.
    const size_t tap = size_t(std::ranges::find(line.words, "tap") - line.words.begin());
    Line seen = line, late = line.from(tap);
    seen.words[tap] = "reachable";
    if (tap == 0) seen.words.insert(seen.words.begin(), {"until", "20"});
    late.words.insert(late.words.begin(), "late");
    return {seen, late};
}

// Plays the script up to one of its taps.
Toll tapLate(const std::string& script, uint32_t seed, int taps) {
    const std::vector<Line> all = withoutPictures(script);
    std::vector<size_t> places;
    for (size_t i = 0; i < all.size(); ++i)
        if (std::ranges::count(all[i].words, "tap")) places.push_back(i);

    Toll toll;
    // From seed 0 the runs go after the first tap, before it, after the second. The cap of twice
    // the places tries no case again, and is 0 for a script without taps, so that the modulo never
    // meets zero places.
    for (size_t run = seed; toll.runs < std::min(taps, 2 * int(places.size())); ++run) {
        const size_t place = places[run / 2 % places.size()];
        std::vector<Line> lines(all.begin(), all.begin() + long(place));
        const bool endsBefore = run % 2 != 0;
        if (endsBefore) {
            const auto [seen, late] = lateTap(all[place]);
            lines.insert(lines.end(), {seen, late});
        } else {
            std::istringstream night("wait 2\nsleep 0\nmonkey 5 1");
            lines.push_back(all[place]);
            std::ranges::copy(script::readScript(night, "a night"), std::back_inserter(lines));
        }
        const TemporaryPlace folder;
        const bool fine = script::playScript(script, lines, folder.path).fine;
        toll.count(script + ", seed " + std::to_string(run),
                   fine ? ""
                        : std::string("the day ends ") + (endsBefore ? "before" : "after") + " the tap in line " +
                              std::to_string(all[place].number));
    }
    return toll;
}

}  // namespace harm
