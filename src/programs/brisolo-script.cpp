// Plays the game by a player's script, as a person would: without a window, far faster than real time, through the same
// taps. Stops at the first line that does not hold and tells what it saw instead. The lines are explained in
// tests/scripts/README.md.
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "devtools/script/play.h"

int main(int count, char** words) {
    if (count < 2) {
        std::cerr << "usage: brisolo-script SCRIPT...\n";
        return 2;
    }
    const char* places = std::getenv("BRISOLO_TEXT_PLACES");
    if (places) std::ofstream{places};  // empty, also for who sees none
    for (int i = 1; i < count; ++i) {
        char folder[] = "/tmp/brisolo-save-XXXXXX";
        if (!mkdtemp(folder)) return 1;
        bool fine = false;
        try {
            fine = script::playScript(words[i], script::readScript(words[i]), folder).fine;
        } catch (const std::exception& failure) { std::cerr << failure.what() << "\n"; }
        std::filesystem::remove_all(folder);
        if (!fine) {
            if (places) std::filesystem::remove(places);  // it hasn't seen all
            return 1;
        }
        std::cout << words[i] << ": fine\n";
    }
}
