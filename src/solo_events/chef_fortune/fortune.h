// The rules of the chef's fortune: seven chests on each of three paths, two of which are bought. Caps from marked
// customers open the leading chest on any path; the other paths then follow without caps.
#pragma once
#include <array>
#include <optional>
#include <string>

#include "core/state/reward_lists.h"
#include "level/customers/customer_marks.h"
#include "shell/rewards/claim.h"
#include "solo_events/parts/paths.h"

namespace engine {
class Label;
}

struct ChefFortuneData {
    static constexpr int chestCount = 7;
    static constexpr const char* boardEndKey = "ChefFortuneEventBoardLastSetDate";
    std::string StartDate;
    int CapCounter = 0;  // toward the leading chest
    int ChestMainCounter = 0, ChestBoosterCounter = 0, ChestSpoonCounter = 0;
    bool GemBuy = false, BoosterBuy = false;

    static ChefFortuneData saved();  // a new one when it is missing or damaged
    void save() const;
    static void payLastBoards();  // the chests that were filled, if the player never came for them
    // Lays out a board that lasts so many days after today, unless there is one. True when the record is new.
    static bool beginBoardIfDue(int days);
    static bool isBoardOver();
    static std::string formerTicket(SidePanels path);  // the key of a mark that older games set

    int GetChestCount(SidePanels path) const;  // that are open
    int lead() const;
    static int GetCapNeededAsPerChestCounter(int chest);
    int capsNeeded() const { return GetCapNeededAsPerChestCounter(lead()); }
    bool hasEnoughCaps() const { return CapCounter >= capsNeeded(); }
    bool owns(SidePanels path) const;
    bool isComplete(SidePanels path) const { return GetChestCount(path) >= chestCount; }
    bool IsAllRewardCollected() const;
    bool CanCollect(SidePanels path) const;  // whether it is bought or not
    bool hasChestWaiting(SidePanels path) const;
    bool hasChestWaiting() const;  // on a path that the player owns
    int reach() const;             // how many chests a path has open after collecting

    void collect(SidePanels path);
    void SetBuyData(SidePanels path, bool isBought = true);
    bool isOfBoard(SidePanels path) const;  // else a ticket may open it
};

// What lies in the chests: assets/events/chef_fortune/chests.json.
using FortuneChests = std::array<std::array<Rewards, ChefFortuneData::chestCount>, allPaths.size()>;
std::optional<FortuneChests> readFortuneChests();
std::vector<Claim> waitingChests(const FortuneChests& chests, const ChefFortuneData& record, SidePanels path);
std::string fortuneProduct(SidePanels path);

// Counts the caps of a level; they are the player's when it is won.
class ChefFortuneEventHelper
    : public Single<ChefFortuneEventHelper, CustomerMarkHelper> {  // none while the event doesn't run
  public:
    static constexpr const char* capPicture = "events/chef_fortune/cap";
    int CapCounter = 0;

    static void addTo(Node& level);
    void markedCustomerServed(CustomerMaster& customer) override;
    void GameCompleted() const;

  private:
    void showCapFrom(const Node& customer);
    Ref<Label> ChefFortuneCounterText;
};
