// What the endless treasure offers: three chains of cards, each repeated without end, and the cycle of some days after
// which all begin again. The cards stand in assets/events/endless_treasure/chains.json.
#pragma once
#include <string>
#include <vector>

#include "core/state/reward_lists.h"
#include "shell/rewards/claim.h"
#include "solo_events/parts/paths.h"

enum class SaleOfferCardType : int { free = 1, watchAd, InAppPurchase };

struct SaleOfferDataByIndex {
    Rewards giveRewards;
    int offerIndex = 0;  // in reports
    SaleOfferCardType offerType = SaleOfferCardType::free;
    std::string bundleName;  // of one that is bought: "small_1"

    bool isInBag() const { return giveRewards.size() > 3 || offerType == SaleOfferCardType::InAppPurchase; }
    std::string product() const;
    std::string report() const;  // "5_IB_small_1"
};

struct TreasureChain {
    SidePanels tab{};
    std::vector<SaleOfferDataByIndex> AllSaleOfferData;  // none when the table is damaged

    static TreasureChain of(SidePanels tab);
    static const char* positionKey(SidePanels tab);
    static std::string roundsKey(SidePanels tab);  // in which all its cards have been taken
    int GetCurrentOfferCount() const;              // the open card's place in the chain
    const SaleOfferDataByIndex& card(int place) const;
    void IncrementCardOfferIndexAndSave() const;
    std::string noteOn(int place) const;  // ties an order in the store to its card
    ClaimName claimName(int place) const;
};

struct StaticEndlessTreasureEventTimer {
    enum class State { None, Running };
    static constexpr const char *event = "EndlessTreasure",
                                *ChefEndlessTreasureEventTimerKey = "ChefEndlessTreasureEventTimerKey",
                                *ChefEndlessTreasureEventStatus = "ChefEndlessTreasureEventStatus",
                                *ChefEndlessTreasureEventUnlockedKey = "ChefEndlessTreasureEventUnlockedKey";

    static State GetCurrentState();  // None from the cycle's last day on
    static void SetCurrentState(State state);
    static bool IsCurrentRecord();
    static bool IsEventFreshUnlocked();
    static void EventOpenOnce();
    static void beginCycle(int days);  // the one that every device finds today
};
