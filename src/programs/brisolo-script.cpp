// Plays the game by a player's script, as a person would: without a window, far faster than real time, through the same
// taps. Stops at the first line that does not hold and tells what it saw instead. The lines are explained in
// tests/scripts/README.md.
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "devtools/script/play.h"

static bool isOption(std::string_view word, script::PlayedAs& as) {
    if (word == "--signed-in") return as.signedIn = true;
    if (word == "--new-phone") return as.signedIn = as.onNewPhone = true;
    if (word == "--asleep") return as.asleep = true;
    if (word == "--tablet") return as.shape = {1024, 768}, true;
    if (word == "--wide") return as.shape = {1600, 720}, true;
    if (word.starts_with("--called=")) return (as.calledAfter = std::atof(word.substr(9).data())) > 0;
    return false;
}

int main(int count, char** words) {
    script::PlayedAs as;
    int first = 1;
    while (first < count && isOption(words[first], as)) ++first;
    if (first >= count) {
        std::cerr << "usage: brisolo-script [--signed-in|--new-phone] [--asleep] [--tablet|--wide] [--called=SECONDS] "
                     "SCRIPT...\n";
        return 2;
    }
    const char* places = std::getenv("BRISOLO_TEXT_PLACES");
    if (places) std::ofstream{places};  // empty, also for who sees none
    for (int i = first; i < count; ++i) {
        char folder[] = "/tmp/brisolo-save-XXXXXX";
        if (!mkdtemp(folder)) return 1;
        bool fine = false;
        try {
            fine = script::playScript(words[i], script::readScript(words[i]), folder, {}, as).fine;
        } catch (const std::exception& failure) { std::cerr << failure.what() << "\n"; }
        std::filesystem::remove_all(folder);
        if (!fine) {
            if (places) std::filesystem::remove(places);  // it hasn't seen all
            return 1;
        }
        std::cout << words[i] << ": fine\n";
    }
}
