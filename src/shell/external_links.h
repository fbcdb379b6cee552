// Addresses outside the game: its pages in the stores and on social networks, and its documents.
#pragma once
#include <string>

struct ExtentionMethods {
    static inline const std::string discordLink = "https://brisolo.example/discord";
    static std::string GetRateUsLink() { return "https://brisolo.example/store"; }
    static std::string MoreApps() { return "https://brisolo.example/more"; }
    static std::string TermsOfService() { return "https://brisolo.example/terms"; }
    static std::string PrivacyPolicy() { return "https://brisolo.example/privacy"; }
    static std::string YouTube() { return "https://brisolo.example/youtube"; }
    static std::string Twitter() { return "https://brisolo.example/twitter"; }
    static std::string Instagram() { return "https://brisolo.example/instagram"; }
    static std::string Facebook() { return "https://brisolo.example/facebook"; }
};
