/*
 * Reads each tab's chain of offers from a table, keeps in the save which card is open, and tracks
 * the state and end of the event's cycle. A chain is a loop: after the last card the position
 * returns to 0 and the tab's rounds go up by one. Bought cards are paid by grantCard, which moves
 * a chain on only if the paid card is the open one. The saved state counts only while
 * IsCurrentRecord accepts the stored end.
 */
#include "solo_events/endless_treasure/chains.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"
#include "core/time/named_timers.h"
#include "core/time/saved_moment.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shop/purchases.h"

using Type = SaleOfferCardType;
using Cycle = StaticEndlessTreasureEventTimer;

static constexpr const char* products = "brisolo.treasure.";

std::string SaleOfferDataByIndex::product() const { return products + bundleName; }

std::string SaleOfferDataByIndex::report() const {
    // Card 3 with an ad is reported as "3_WatchAD".
    const std::string how = offerType == Type::InAppPurchase ? "IB_" + bundleName
                            : offerType == Type::watchAd     ? "WatchAD"
                                                             : "Free";
    return std::to_string(offerIndex) + "_" + how;
}

// ------------------------------------------------------------------ A chain

TreasureChain TreasureChain::of(SidePanels tab) {
    TreasureChain chain{tab, {}};
    auto& cards = chain.AllSaleOfferData;
    const bool read = Resources::use("events/endless_treasure/chains", [&](const Json& file) {
        for (const Json& card : file.at(pathName(tab))) {
            const auto type = card.contains("bundle")   ? Type::InAppPurchase
                              : card.value("ad", false) ? Type::watchAd
                                                        : Type::free;
            // offerIndex counts from 1, while a place counts from 0.
            cards.push_back({readRewards(card.at("rewards")), int(cards.size()) + 1, type, card.value("bundle", "")});
        }
    });
    // Cards read before a failure go too. GetCurrentOfferCount and card() divide by the number of
    // cards, so an empty chain must be ruled out before calling them.
    if (!read) cards.clear();
    return chain;
}

const char* TreasureChain::positionKey(SidePanels tab) {
    return std::array{DBKeys::totalSaleOfferCollectedRewardCount, DBKeys::totalBoosterTreasureCollectedRewardCount,
                      DBKeys::totalSpoonTreasureCollectedRewardCount}
        .at(size_t(tab));
}

std::string TreasureChain::roundsKey(SidePanels tab) { return std::string(positionKey(tab)) + "_Rounds"; }

int TreasureChain::GetCurrentOfferCount() const {
    // If the table has shrunk to ten cards, a saved position of 12 becomes 2.
    return std::max(0, SPrefs::GetInt(positionKey(tab))) % int(AllSaleOfferData.size());
}

const SaleOfferDataByIndex& TreasureChain::card(int place) const {
    // Place 11 of ten is the card at place 1; a place must not be negative.
    return AllSaleOfferData[size_t(place) % AllSaleOfferData.size()];
}

void TreasureChain::IncrementCardOfferIndexAndSave() const {
    const int next = (GetCurrentOfferCount() + 1) % int(AllSaleOfferData.size());
    if (next == 0) MyDB::Count(roundsKey(tab));
    MyDB::SETDATA(positionKey(tab), next);
}

std::string TreasureChain::noteOn(int place) const {
    // grantCard compares this text with the note of an order, so changing its form would leave
    // orders already placed unrecognised.
    return pathName(tab) + "/" + std::to_string(card(place).offerIndex);
}

ClaimName TreasureChain::claimName(int place) const { return ofThisRun(positionKey(tab), " " + std::to_string(place)); }

// The card that was ordered is paid, whichever is open by now. If the table has changed since, another of its price is.
static void grantCard(Bought& bought) {
    Rewards goods;
    for (SidePanels tab : allPaths) {
        const TreasureChain chain = TreasureChain::of(tab);
        for (int place = 0; place < std::ssize(chain.AllSaleOfferData); ++place) {
            if (chain.card(place).product() != bought.product) continue;
            const bool ordered = chain.noteOn(place) == bought.note;
            // The first card with the same product is held in reserve until the ordered one turns
            // up and replaces it. The position moves only if the ordered card is still open, so a
            // late payment skips no other card.
            if (ordered || goods.empty()) goods = chain.card(place).giveRewards;
            if (ordered && chain.GetCurrentOfferCount() == place) chain.IncrementCardOfferIndexAndSave();
        }
    }
    bought.goods = goods;
}
static const GrantDefinition cards{products, grantCard};

// ------------------------------------------------------------------ The cycle

bool Cycle::IsCurrentRecord() {
    const auto end = savedMoment(DBKeys::EndlessTreasureEndDate);
    // An end on day 20 counts through day 19. While the clock is mismatched, any saved end will
    // do.
    return end && (GameUtilities::IsTimeMisMatched() || end->date() > GameUtilities::Now().date());
}

Cycle::State Cycle::GetCurrentState() {
    // An expired cycle reads as None although its old status stays in the save.
    if (IsCurrentRecord())
        return memberNamed<State>(SPrefs::GetString(ChefEndlessTreasureEventStatus)).value_or(State::None);
    DebugClass::DebugNormalMessage("EndlessTreausre Reset In next Week");
    return State::None;
}

void Cycle::SetCurrentState(State state) {
    // Saved by name, so renaming a member of State would make statuses saved earlier read as None.
    MyDB::SETDATA(ChefEndlessTreasureEventStatus, std::string(nameOf(state)), GetTypeClass::StringType);
}

bool Cycle::IsEventFreshUnlocked() { return !SPrefs::HasKey(ChefEndlessTreasureEventUnlockedKey); }
void Cycle::EventOpenOnce() { SPrefs::SetBool(ChefEndlessTreasureEventUnlockedKey, true); }

void Cycle::beginCycle(int days) {
    // Counted from the scheduled begin rather than from now: of 7 days, a player who comes after 2
    // has 5 left.
    const DateTime end = EventSchedule::beginOfRun(event) + TimeSpan::days(days);
    SetCurrentState(State::Running);
    GlobalTimerScript::write(ChefEndlessTreasureEventTimerKey, std::to_string(end.ticks));
    // Positions are written back as they read, not reset, so a chain goes on from its saved card.
    for (SidePanels tab : allPaths)
        MyDB::SETDATA(TreasureChain::positionKey(tab), SPrefs::GetInt(TreasureChain::positionKey(tab)));
    // Until this is stored, the old end still decides in IsCurrentRecord, whatever state was set
    // above.
    SPrefs::SetString(DBKeys::EndlessTreasureEndDate, end.text());
}
