// Addresses outside the game.
#pragma once
#include <string>

struct ExtentionMethods {
    static inline const std::string discordLink = "https://brisolo.example/discord";
    static std::string GetRateUsLink() { return "https://brisolo.example/store"; }
};
