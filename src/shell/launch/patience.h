// For waits on the player's way into the game that would last for ever if something broke.
#pragma once
#include <functional>
#include <string>

// `ready`, or true after so many seconds, which is a line in the log that names `what` was waited for. Who waits then
// asks once more, and gives the player a way on. While a notice holds the game's time, nobody grows impatient.
std::function<bool()> patiently(std::string what, float seconds, std::function<bool()> ready);

// For a loading screen: if it went earlier, the scene would come together before the player's eyes.
std::function<bool()> picturesCome();
