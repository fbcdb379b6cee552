// One season pass on the map: it takes the player from one season into the next, says what can be claimed, pays it, and
// opens the panels. What a bought pass has earned and nobody claimed is paid when the next season begins.
#pragma once
#include <string>

#include "events/season_pass/pass_record.h"

#include "shell/popups/event_panel.h"
#include "shell/rewards/claim.h"

struct Bought;

enum class SeasonPassCoinsChestState { NOT_ACTIVE, ACTIVE, READY_TO_CLAIM_REWARDS, REWARDS_CLAIMED };

class SeasonPassController : public EventBasePanelInitialzer {
  public:
    SeasonPassData seasonPassData;
    int unlockAtLevel = 0;
    SeasonPassState currentSeasonPassState = SeasonPassState::NONE;
    SeasonPassPlayerData seasonPassPlayerData;
    SeasonPassStateData seasonPassStateData;
    Season season;
    SeasonPassRewardCollection oldSeasonPassRewardCollection;  // banked, and still to be shown
    Signal<> onSeasonPassStateChanged, onSeasonPassRewardClaimed;

    // --- Starting, once a visit of the map
    void CheckForPlayerDataReset();
    void payLastSeason();
    void OnInitializeSeasonPass();

    bool IsSeasonPassActive() const { return currentSeasonPassState != SeasonPassState::NONE; }
    bool IsSeasonPassPurchased() const { return seasonPassPlayerData.isSeasonPassPurchased; }
    bool IsSeasonPassPeriodActive() const { return !season.isOver(); }
    bool IsSeasonPassRewardClaimPeriodActive() const;  // the season, and some days after it
    bool paysOut() const { return seasonPassData.hasFreeRow() || IsSeasonPassPurchased(); }
    bool IsKeyClaimedAndTargetReached() const;  // by the level just won

    // --- Claims. A stage is told by its number; 0 is the initial one.
    bool CanClaimReward(int stage, SeasonPassState row) const;
    bool IsRewardClaimed(int stage, SeasonPassState row) const;
    SeasonPassCoinsChestState chestState() const;
    bool IsAnyRewardClaimable() const { return !claimable().ids.empty(); }
    bool HasClaimAvailableOnClose() const;
    bool OnClaimSeasonPassReward(int stage, SeasonPassState row, Node& from);
    // In the reward popup, or else in the panel's summary.
    void CollectAllRewardsAndShowSummery(bool forceRewards);
    std::string rewardsHeader() const { return headerOf(seasonPassData.seasonPassName); }
    static std::string headerOf(const std::string& pass) { return pass + " Rewards!"; }

    // --- The panels
    void OnSeasonPassButtonClick();
    void OnSeasonPassCloseButtonClick();  // collects first, if there is anything
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    bool canWaitForNextVisit() const override { return oldSeasonPassRewardCollection.rewards.empty(); }
    std::string GetEventCode() const override { return "CPass"; }

    bool CanPurchaseSeasonPass() const;
    void OnSeasonPassPurchaseButtonClick();
    void showPurchase(const Bought& bought);

    // --- For testers
    void AddSeasonPassKeys(int keysToAdd);
    void ClearSeasonPassPlayerData();

    void onWake() override;

  private:
    struct Claimable {
        std::vector<std::string> ids;
        std::vector<Claim> claims;
        SeasonPassRewardCollection collection;
    };
    Claimable claimable() const;
    std::string SeasonPassCoinChestRewardKey() const;
    ClaimName claimName(const std::string& id) const;
    void readSave();
    void markCollected(const std::vector<std::string>& ids);
    void tellOfClaim();
    void sendOwedTeamGift();
    void OnSeasonPassPurchased();
    Routine waitForSeasonsEnd();

    Subscriptions listening_;
};
