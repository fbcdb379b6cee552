// Starter packs are on offer one at a time, each for a quarter of an hour of the device's clock; then the next one of
// the day's pattern follows. A button on the map counts down, and opens the offer. The packs and the two patterns stand
// in assets/store/offers.json.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/time/date_time.h"
#include "shop/parts.h"

struct Bought;

struct OfferPackData {
    std::string id, product, offerName, colour, picture;
    int priority = 0;
};

struct StarterPackPersistantData {
    int selectedPackIndex = 0;
    int selectedPatternIndex = 0;  // the parity of the count of days on which the game was opened
    int64_t starterPackStartTime = 0;
};

class StarterPackScript : public Single<StarterPackScript, ShopPopup> {
  public:
    static constexpr const char* StarterPackPersistantDataSaveKey = "StarterPackPersistantDataSave";
    static inline Signal<> onStarterPackInitialized, onStarterPackPurchased;

    static bool CanShowAnyStarterPack();
    static void ChooseStarterPackOffer();
    static const OfferPackData* GetStarterPackOfferPackData();  // none before the first choice
    static int GetRemaningTime();                               // seconds
    static bool IsCurrentOfferPurchased();

    void SpawnStarterPack();
    void ClosePopup() override;

    void onStart() override;

  private:
    void openByItself() override;
    bool showOffer();  // the one of this moment, if there is any
    void SetUI(const OfferPackData& pack, int discountAmount);
    void OnPurchaseComplete(const OfferPackData& pack, const Bought& bought);
    void CheckForButtonEnable();
    static std::string clockText(int seconds);  // "14:59"
    MapButton button_;
};

// What other features note and ask about starter packs.
struct StarterPackStaticVariables {
    static bool IsPurchased();
    static bool CanShow();
    static void InitializeShow();
    static void ResetCounter();
};
