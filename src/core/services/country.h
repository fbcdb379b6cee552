// Which country the player is in, without asking: the one whose money the store names its prices in.
#pragma once
#include <string>

#include "core/engine.h"

class GeoCountry : public Component {
  public:
    static inline Ref<GeoCountry> THIS;
    std::string CountryName;  // in English; empty until it is known
    std::string TwoLetterISORegionName;
    bool IsDone = false;  // has looked, or need not

    // A product that the store prices in the player's money.
    static inline std::string AndroidInAppId = "brisolo.pack.starter", iOsInAppId = "brisolo.pack.starter";

    static void SetTierKey(const std::string& regionCode);  // players of some countries see other offers

    void onWake() override;
    void onStart() override;

  private:
    Routine find();
    std::string fromStore();
    Subscriptions listening_;
};

// A country is stored by its English name, and shown in the player's language.
std::string countryWords(const std::string& englishName);
