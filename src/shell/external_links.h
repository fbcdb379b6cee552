// Addresses outside the game: its pages in the stores and on social networks, and its documents. They are settings, in
// assets/links.json; the button of an empty one is hidden.
#pragma once
#include <string>

enum class RewardType : int;

// Says so, too: the browser may come up behind the game.
void openPage(const std::string& address);

struct ExtentionMethods {
    // Of the platform the game runs on.
    static std::string GetRateUsLink() { return link("storePage"); }
    static std::string MoreApps() { return link("moreApps"); }
    static std::string discordLink() { return link("community"); }
    static std::string TermsOfService() { return link("terms"); }
    static std::string PrivacyPolicy() { return link("privacy"); }
    static std::string YouTube() { return link("youtube"); }
    static std::string Twitter() { return link("twitter"); }
    static std::string Instagram() { return link("instagram"); }
    static std::string Facebook() { return link("facebook"); }
    static std::string messengerApp() { return link("messengerApp"); }  // its name on the device

    static RewardType GetRewardType(int giftCode);  // of the random gift, from 1 to 9

  private:
    static std::string link(const char* name);
};
