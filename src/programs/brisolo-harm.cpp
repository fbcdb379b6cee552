// Harms the game at random and looks whether it gets over it. A run is told by its seed, and comes again by it:
//     brisolo-harm kills SEED RUNS SCRIPT...     killed while each of these scripts is played
//     brisolo-harm spoil SEED RUNS SCRIPT...     with a spoiled value in what each of them leaves
//     brisolo-harm late SEED RUNS SCRIPT...      whose day ends before a tap, or soon after it
//     brisolo-harm lives SEED RUNS               random lives
//     brisolo-harm devices SEED RUNS             one account on two open devices
//     brisolo-harm twins SEED RUNS               both claim and buy the same, or different things
//     brisolo-harm people SEED RUNS              three people with several accounts share three devices
//     brisolo-harm team SEED RUNS                four people live two weeks in a team
#include <cstdlib>
#include <iostream>

#include "devtools/harm/kills.h"
#include "devtools/harm/late.h"
#include "devtools/harm/lives.h"
#include "devtools/harm/spoil.h"

int main(int count, char** words) {
    const std::string how = count > 3 ? words[1] : "";
    const bool isAlone = how == "lives" || how == "devices" || how == "twins" || how == "people" || how == "team";
    const bool hasScripts = how == "kills" || how == "spoil" || how == "late";
    if ((!isAlone && !hasScripts) || isAlone != (count == 4)) {
        std::cerr << "usage: brisolo-harm kills|spoil|late SEED RUNS SCRIPT...\n       brisolo-harm "
                     "lives|devices|twins|people|team "
                     "SEED RUNS\n";
        return 2;
    }
    const uint32_t seed = uint32_t(std::atoi(words[2]));
    const int runs = std::atoi(words[3]);
    harm::Toll all;
    if (how == "lives") all += harm::liveAtRandom(seed, runs);
    if (how == "devices") all += harm::liveOnTwoDevices(seed, runs);
    if (how == "twins") all += harm::claimOnTwoDevices(seed, runs);
    if (how == "people") all += harm::shareDevices(seed, runs);
    if (how == "team") all += harm::liveInTeam(seed, runs);
    const auto harm = how == "kills" ? harm::killDuring : how == "spoil" ? harm::spoilAfter : harm::tapLate;
    for (int i = 4; i < count; ++i) all += harm(words[i], seed, runs);
    std::cout << all.runs << " runs, " << all.faults << " faults\n";
    return all.faults > 0;
}
