// The names of the saved values that more than one feature uses, and a few settings that features compile in. All keys
// share one flat namespace; the features that read and write a key fix its kind and meaning.
#pragma once
#include <string>

// Unlock markers of the boosters.
enum class Boosterkeys {
    // Each marker's name is also that of a DBKeys string further down, so the two spellings have
    // to stay alike.
    UnlockedTwoX,
    UnlockedInstaServe,
    UnlockedInstaCook,
    UnlockedNoBurn,
    UnlockedCandy,
    UnlockedMagicBooster
};

// Stored timers: the time of expiry under the member's name, that of the last extension under the name + "_StartTime".
enum class TimerKeys {
    // The key comes from nameOf, so renaming a member would cut off the timers that players have
    // running. This one is filled by the reward InfiniteHeartTime and read by GetInfLifeTime.
    UnlimitedPlayTimeTimer,
    LifeTimer,
    DailyTaskHoursCounter,
    SaleOffer,
    NoburnTimer,
    InstaCookTimer,
    TwoXCoinTimer,
    AutoServeTimer
};

// The boosters chosen before a level, named as their storage keys.
enum class SelectBoosterKey {
    // DBKeys has these four under the same names; a name changed in one place has to change in the
    // other.
    NoBurnBoosterStorage,
    TwoXBoosterStorage,
    InstaCookBoosterStorage,
    AutoServeBoosterStorage
};

// First come the names fixed at compile time, then those that can be reassigned at run time, then
// the settings.
struct DBKeys {
// KEY(LifeStorage) declares LifeStorage with the text "LifeStorage". The member's name is thus the
// stored key, and renaming one makes the values that players have saved under it unreachable. An
// entry whose stored text differs is written out in full.
#define KEY(name) static constexpr const char* name = #name
    // Put behind a key, not before it: GameTotalCoinsOfflinePrefix collects the changes of coins
    // that were made without a connection. The sum has the opposite sign, so 50 coins spent add 50
    // to it.
    KEY(OfflinePrefix);
    KEY(LifeStorage);
    // 1 for a newcomer. At loading, when the newest restaurant comes out below 1, this is set to
    // the restaurant of the player's level.
    KEY(LastTruckUnlocked);
    KEY(InboxLivesKey);
    KEY(LastPlayedLevel);
    KEY(TotalPlayedLevel);
    // Starts as the last level of the first restaurant, at a key a level.
    KEY(TotalKeysToCollect);
    // Checked at loading against LastHighestLevelCompleted and LastHighestLevelUnlocked; a number
    // that exceeds the greater of them by more than 5 is set back.
    KEY(BoxKeyCounter);
    KEY(LastHighestLevelCompleted);
    KEY(LastHighestLevelPlayed);
    // Mended at loading when it is 0 or below both the completed level and the number of keys.
    KEY(LastHighestLevelUnlocked);
    KEY(NoBurnBoosterStorage);
    KEY(TwoXBoosterStorage);
    KEY(InstaCookBoosterStorage);
    KEY(AutoServeBoosterStorage);
    // Separate from AutoServeBoosterStorage: a newcomer gets 3 of this one and no entry for the
    // other.
    KEY(InstaServeBoosterStorage);
    KEY(CandyBoosterStorage);
    KEY(CandyBoosterStorageLimit);
    KEY(MagicBoosterStorage);
    KEY(CandyStorageLastPosValue);
    KEY(CandyStorageLastAchivedPos);
    KEY(CandyLastUpgradeCost);
    KEY(CandyHoursCounter);
    KEY(CandyMytime);
    KEY(MTimeCandy);
    KEY(STimeCandy);
    KEY(CandyStartHour);
    KEY(CandyTotalLastSeconds);
    KEY(CandyClaimReady);
    KEY(NewDayCandyStore);
    // Changed by ChangeBalance, which also keeps the offline sum; a bare SETDATA would leave that
    // out.
    KEY(GameTotalCoins);
    KEY(GameTotalDiamonds);
    KEY(ChancesOutOfTime);
    KEY(ChancesOutOfCustomer);
    KEY(ChancesSpecialConstraint);
    KEY(TimeGapForIntersitalAd);
    static constexpr const char* TotalDailyTask = "TotalDailyTaskCompleted";
    KEY(DailyTaskKeyAnyBooster);
    KEY(DailyTaskKeyCoin);
    KEY(DailyTaskKeyDish);
    KEY(DailyTaskKeyDiamond);
    KEY(DailyTaskKeyLike);
    KEY(DailyTaskKeyCandyBooster);
    KEY(DailyTaskKeyTwoXCoin);
    KEY(DailyTaskKeyComboCoins);
    KEY(DailyTaskKeyTips);
    static constexpr const char* DailyTaskExtrashift = "DailyTaskExtraShift";
    KEY(DailyTaskWinThreeStarLevel);
    KEY(DailyTaskKeyKeysCollect);
    KEY(DailyTaskKeyKitchenUpgrade);
    KEY(DailyTaskKeyCustomerServe);
    KEY(IsTruck1LevelsCompleted);
    KEY(DailyTaskKeyWatchAD1);
    KEY(FullScreenAdsCounter);
    KEY(PurchaseCounter);
    KEY(Achievement);
    KEY(TotalCoinSpentOnUpgrade);
    KEY(TotalGemsSpentOnUpgrade);
    KEY(MoveToDustbinMode);
    // What counts is whether the key exists: its value is 0. While it is missing, MyDB::onWake
    // sets up the save anew.
    KEY(IsFreshGameInstalled);
    KEY(IsOldGameData);
    // A float, as is SoundVolume; both start at 1 and have to be written with FloatType.
    KEY(MusicVolume);
    KEY(SoundVolume);
    KEY(Notification);
    KEY(Hint);
    KEY(NewDayForTimer);
    KEY(UnlimitedPlayTime);
    KEY(TimeOfToday);
    KEY(LastMTimer);
    KEY(LastSTimer);
    KEY(HeartTimer);
    KEY(MultiLagSelect);
    KEY(Daily60minlife);
    // Dishes won as rewards are counted only while this key exists, whatever its value.
    KEY(IsCurretlyRunningSignatureEvent);
    KEY(StartDateForSignatureEvent);
    // A prefix: the dish's distance from Dish1 follows, so Dish1 is counted under
    // SignatureDishCurrentTask0.
    KEY(SignatureDishCurrentTask);
    KEY(IsCurretlyRunningEventChefDelivery);
    // A prefix too, with a number behind it that is 0 for the bronze card.
    KEY(ChefDeliveryCard);
    KEY(IsCurretlyRunningEventDice);
    KEY(StartDateForDiceEvent);
    KEY(DiceSpoonCount);
    KEY(IsCurretlyRunningEventFlower);
    KEY(StartDateForFlowerEvent);
    KEY(TotalFlowersInDB);
    KEY(IsCurretlyRunningGrossaryEvent);
    KEY(StartDateForGrossaryEvent);
    KEY(IsCurretlyRunningPickPlateEvent);
    KEY(IsCurretlyRunningTeamTournamentEvent);
    KEY(TeamTournamentScore);
    KEY(TeamTournamentDataKey);
    KEY(TeamTournamentScore_Date);
    KEY(IsCurretlyRunningTeamTreasureEvent);
    KEY(TeamTreasureDataKey);
    static constexpr const char* TeamTreasureScore = "TeamTrmScore";
    KEY(TeamTreasureScore_Date);
    KEY(IsCurretlyRunningKeyLeagueEvent);
    KEY(IsCurretlyRunningCarRaceEvent);
    KEY(CarRaceDataKey);
    KEY(CarRaceScore);
    KEY(IsCurretlyRunningSpringSeasonEvent);
    KEY(SpringScore);
    KEY(SpringDataKey);
    KEY(IsCurretlyRunningLikeFeverEvent);
    KEY(LikeScore);
    KEY(LikeDataKey);
    KEY(IsCurretlyRunningLightningClashEvent);
    KEY(LightningClashDataKey);
    KEY(LightningClashScore);
    KEY(WeeklyContestDataKey);
    KEY(TeamQuestEvent);
    KEY(IsCurretlyRunningBuildupEvent);
    KEY(SpinnerCount);
    KEY(SpinnerLastTime);
    KEY(LastDate);
    KEY(LastHrsSpinner);
    KEY(LastMinSpinner);
    KEY(LastSecSpinner);
    KEY(SpinTimer);
    KEY(SpinnerPurchasedCount);
    KEY(AdsDisplayTimer);
    KEY(GameLevelFailCount);
    KEY(LocalKey_);
    KEY(ServerKey_);
    KEY(KeysOfLevels);
    KEY(GameFailedCounterSpecailOffer);
    KEY(IsCurrentlyRunningWeeklyHunt);
    KEY(WeaklyHuntCurrentProgress);
    static constexpr const char* WeaklyHuntGiftCollectedInfosKey = "HuntKeyGiftCollectedInfos";
    KEY(ActiveHuntID);
    KEY(DayTimerKeyForHunt);
    KEY(WeeklyFirstTimeOpenKey);
    KEY(ActiveHarvesType);
    KEY(ActiveDishSubHarvestType);
    KEY(HarvestCurrentProgress);
    KEY(FoodRushData);
    KEY(TotalCustomerServed);
    KEY(TotalFoodRushChestCollect);
    KEY(HarvestActiveCellID);
    KEY(BoosterHarvestActiveCellID);
    KEY(SpoonHarvestActiveCellID);
    KEY(lastHarvestEndDate);
    KEY(BoosterDishHarvestPurchaseDate);
    KEY(SpoonDishHarvestPurchaseDate);
    KEY(DishHarvestFirstTimePlay);
    KEY(DishHarvestActiveStatus);
    KEY(CookingHarvestActiveStatus);
    KEY(Login_UserID);
    KEY(Login_UserName);
    KEY(IsProfileSavedOnce);
    static constexpr const char* FBProfilePicURL = "ProfilePicURL";
    KEY(FBDisplayName);
    KEY(GoogleProfileUrl);
    KEY(LoggedInDate);
    KEY(ZodiacSigns);
    KEY(SloganKey);
    KEY(IsCollectFBReward);
    KEY(IsCollectGoogleReward);
    KEY(AvtarKey);
    KEY(FrameKey);
    KEY(TeamIconKey);
    KEY(IsSelectFBPhoto);
    KEY(Gender);
    KEY(IsGlobalChatWarningShowen);
    KEY(Country);
    KEY(TwoLetterISORegionName);
    KEY(IsTier1Country);
    // Three whose stored texts look nothing like their members; use the members, not the texts.
    static constexpr const char* CookPass = "TZSP";
    static constexpr const char* GemPass = "GMSP";
    static constexpr const char* HalloweenPass = "NSPSP";
    KEY(IsCurretlyRunningChefFortuneEvent);
    KEY(ChefFortuneEvent);
    KEY(StartDateForChefFortuneEvent);
    KEY(totalSaleOfferCollectedRewardCount);
    KEY(totalSpoonTreasureCollectedRewardCount);
    KEY(totalBoosterTreasureCollectedRewardCount);
    KEY(EndlessTreasureEndDate);
    static constexpr const char* IsNewFormat = "IsNewFormatKey4";
    KEY(IsInviteOnce);
    KEY(StreakCount);
    KEY(StreakEnded);  // when the last row of wins did, by the device's clock
    KEY(MaxStreakCount);
    KEY(CardFound);
    KEY(SetCompleted);
    KEY(IsCurretlyRunningEndlessTreasureEvent);
    KEY(CardCollectionData);
    KEY(FirstTimeUnlockedLevel);
    KEY(MaxContiniousDayPlayed);
    KEY(CurrentMinigameNumber);
    KEY(MinigameSavePlayerpref);
    KEY(EmailEntrysForDBDocument);
    KEY(UserUniqueIDForDataSave);
    KEY(AdToggle);
    KEY(NotificationAllowedLevel);
    KEY(TruckUnlockMissMatchedSuffix);
    KEY(FirstTimeFreeSpin);
    KEY(SpinnerTimer);
    KEY(SpinnerTimerLastClaimDate);
    KEY(DailyRewardIndexKey);
    KEY(DailyRewardClaimedKey);
    KEY(DailyRewardStreak);
    KEY(DailyRewardClaimedDay);
    KEY(DailyRewardCurrentDateKey);
    KEY(DailyRewardNextDateKey);
    KEY(DailyFirst6DaySaved);
    KEY(lastWelcomeBackRewardDay);
    KEY(lastWelcomeBackRewardDate);
    KEY(lastWelcomeBackRewardDate_StartTime);
    KEY(TodaysRewardID);
    KEY(DailyBoosterRewardGenerated);
    KEY(DayStringBoosterReward);
    // The restaurant's number, an underscore and ForceFullyTruckUpdateVersion are put behind it,
    // which makes a mark for each restaurant and version.
    KEY(ForceFullyTruck_);
#undef KEY

    // Some events' start checks put the name of their schedule into these.
#define KEY(name) static inline std::string name = #name
    // These are std::string objects, one for the whole program, and can't be used as constants.
    // Whoever assigns to one changes the key for all later readers, so read the member when it is
    // needed and don't keep a copy.
    KEY(UnlockedMagicBooster);
    KEY(UnlockedCandy);
    KEY(UnlockedNoBurn);
    KEY(UnlockedInstaCook);
    KEY(UnlockedInstaServe);
    KEY(UnlockedTwoX);
    KEY(TeamTournamentEvent);
    KEY(TeamTreasureEvent);
    KEY(KeyLeagueEvent);
    KEY(KeyLeagueScore);
    KEY(KeyLeagueDataKey);
    KEY(BonusLevelEvent);
    KEY(BonusLevelScore);
    KEY(BonusLevelDataKey);
    KEY(BonusLevelEndOnRound);
    KEY(CarRaceEvent);
    KEY(SpringSeasonEvent);
    KEY(LikeFeverEvent);
    KEY(LightningClashEvent);
    KEY(DailyTaskHoursCounter);
    // Holds the name of the TimerKeys member, which lacks the word Timer.
    static inline std::string SaleOfferTimer = "SaleOffer";
    KEY(FoodRushAutoOpenOnce);
    KEY(SeasonPassDataKey);
    KEY(seasonPassActiveID);
    KEY(seasonPassCollectedRewardsIDs);
    KEY(seasonPassPurchaseIDs);
    KEY(seasonPassCollectedKeyCount);
    KEY(seasonPasseslevelPlayCount);
    KEY(seasonPassStartTime);
    KEY(seasonPassCompleteTime);
    KEY(seasonPassDataModified);
    KEY(CurrentChangableSeasonPassIndex);
    KEY(ChefFortuneCapCounter);
    static inline std::string ChefFortuneChestCounter = "ChefFortuneCurrentChestCounter";
    KEY(ChefFortuneChestBoosterCounter);
    KEY(ChefFortuneChestSpoonCounter);
    KEY(ChefFortuneSpoonBuy);
    KEY(ChefFortuneBoosterBuy);
    KEY(ChefFortuneData);
    KEY(BoosterRushEvent);
    KEY(FrozenQuestEvent);
    KEY(AllTruckCompleted);
    KEY(AllLevelCompleted);
    KEY(CookPassDataKey);
    KEY(CookPassEvent);
    KEY(CookPassScore);
    KEY(vipOfferPlayerDataKey);
    KEY(vipOfferPlayerDataKeyNew);
    KEY(IsVIP);
    KEY(AdWordEvent);
    KEY(FirstLevelStartEvent);
    KEY(LastOpenStarterPack);
    KEY(LastBoughtStarterPack);
    KEY(LastBoughtStarterPack_Priority);
    KEY(cookingHarvestSaveData);
    KEY(NoAds_PurchasedKey);
    KEY(isLocalNotificationSet);
    KEY(HarvestUnlockPanelShowen);
    KEY(OfflineCurrentTruckKey);
    KEY(OfflineAllTrucksKey);
    KEY(AutoIncrementLevel);
#undef KEY

    // Settings.
    static constexpr int TeamTournamentEvent_RequiredMembers = 10;
    static constexpr int TeamQuestEvent_RequiredMembers = 10;
    static constexpr int TeamTreasureRequiredScore = 10;
    static constexpr int CarRaceEvent_GoalInterval = 15;
    static constexpr int MaxPlayersInTeam = 50;
    static constexpr int MinStreakCount = 5;
    static constexpr int LoadAdAtTime = 540;
    static constexpr int LoadRewardAdAtTime = 1;
    static constexpr const char* DefaultCountry = "India";
    // Inclusive: with 6 as the highest level IsAutoNextLevelComplete is still true, with 7 it is
    // false.
    static constexpr int levelToAutoNext = 6;
    static constexpr bool WantForceFullyUpdate = true;
    // Compared for equality with the app's version, so on an older or newer one no new download is
    // asked for. It is also part of the stored mark: another version here starts with no marks
    // set.
    static constexpr const char* ForceFullyTruckUpdateVersion = "2.1.4";
    static constexpr int TrucksAvailableInLocal = 5;  // restaurants that ship with the app
    static constexpr const char* MultipleSessonPopupPath = "MultipleSessonPopup/MultipleSessonPopupController";

    static bool IsAutoNextLevelComplete();
    // On the version that replaced them, restaurants beyond the shipped ones count as present only once they have been
    // downloaded anew.
    static bool IsNewTruck_Bundle_Download_OnCurrentVersion(int restaurant);
    // Does nothing for a shipped restaurant or on another version, so callers needn't test for
    // either.
    static void SetNewTruck_Bundle_Download_OnCurrentVersion(int restaurant);
};

struct GlobalVariable {
    static inline bool _Cheat_bonusLevelActive = false;  // the tester module lets all levels count as completed
    static constexpr const char* minigameSceneName = "GameplayPinMiniGame";
    static int BotScoreIncreaseBaseTimer();  // seconds: how fast the bots of team competitions score
};

// What a value is stored as, see MyDB::SETDATA.
struct GetTypeClass {
    // The type asked for decides, not the type of the value given: IntType rounds 2.6 to 3 and
    // reports the change to listeners, StringType stores the text "2.6". FloatType reports
    // nothing.
    enum Type { IntType, StringType, FloatType };
};
