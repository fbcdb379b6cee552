// Addresses outside the game: its pages in the stores and on social networks, and its documents.
#pragma once
#include <string>

enum class RewardType : int;

struct ExtentionMethods {
    static inline const std::string ANDROID_URL = "https://brisolo.example/android",
                                    IOS_URL = "https://brisolo.example/ios";
    static inline const std::string discordLink = "https://brisolo.example/discord";
    static inline const std::string MoreAppsLink_Android = "https://brisolo.example/more/android",
                                    MoreAppsLink_iOS = "https://brisolo.example/more/ios";

    // Of the platform the game runs on.
    static const std::string& GetRateUsLink();
    static const std::string& MoreApps();
    // The same everywhere.
    static std::string TermsOfService() { return "https://brisolo.example/terms"; }
    static std::string PrivacyPolicy() { return "https://brisolo.example/privacy"; }
    static std::string YouTube() { return "https://brisolo.example/youtube"; }
    static std::string Twitter() { return "https://brisolo.example/twitter"; }
    static std::string Instagram() { return "https://brisolo.example/instagram"; }
    static std::string Facebook() { return "https://brisolo.example/facebook"; }

    static RewardType GetRewardType(int giftCode);  // of the random gift, from 1 to 9
};
