// What makes a tester's game of the game: the testers' rights, the hidden panel on the map and the figures over every
// scene. A player's game is linked without this folder. docs/testing.md tells how to use it.
#pragma once
#include <string>

// They come with the build, never from the source. What is empty is switched off.
struct TesterSettings {
    std::string passcode{};  // a whole number
    std::string taps{};      // the hidden places that reveal the panel, a digit from 1 to 4 for each tap
    std::string googleAccount{}, googleAccount2{}, facebookAccount{};
    std::string addressService{}, placeService{};  // tell the caller's IP address, and where such an address is
};

void openTesterTools(TesterSettings settings);  // before the first scene
const TesterSettings& testerSettings();
