// What outlives a scene: the restaurant and level about to be played with its boosters, flags that features share, and
// the device's safe area and language.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/save/save_keys.h"
#include "core/time/date_time.h"

struct GameplayCollection;

class AlwaysAliveScript : public Component {
  public:
    static inline Ref<AlwaysAliveScript> instance;
    static inline Signal<int> TruckIndexChanged;  // a restaurant was chosen

    // --- The next or running play
    int SubLevel = 0;  // 3 is a level's last
    bool ThisContainsKey = false;
    bool ThisNoBurn = false, ThisTwoX = false, ThisInstaCook = false, ThisAutoServeBooster = false;
    std::vector<SelectBoosterKey> boostersPaidFor;  // from the stock
    bool IsExtraShiftLevel = false;
    bool IsBuildEvent = false;

    bool winLastLevel = false;
    bool FromMainScene = false;
    std::shared_ptr<GameplayCollection> lastGameplayCollection;  // of the last level that was won

    // The global level; 0 is none. Beyond the game's end it is the last one, which then counts as unlocked.
    int ThiscurrentLevel() const { return level_; }
    void SetThiscurrentLevel(int level);
    // The restaurant, from 1, with the same guard.
    int CurrentTruckIndex() const { return restaurant_; }
    void SetCurrentTruckIndex(int restaurant);
    void ChanceCurrentTruckIndex(int restaurant);  // and tells TruckIndexChanged

    struct LevelInfo {
        int level = 0, subLevel = 0;
        bool containsKey = false;
        bool noBurn = false, twoX = false, instaCook = false, autoServe = false;  // its boosters
        bool extraShift = false, buildEvent = false;
    };
    void SetCurrentLevelInfo(const LevelInfo& info);
    void ResetCurrentLevelInfo();
    void ClearData();

    struct Play {
        int level, subLevel;
        bool operator==(const Play&) const = default;
    };
    Play GetCurrentLevel() const;  // the highest unlocked level when none is chosen
    struct Place {
        int restaurant, level, subLevel;  // the level counts within its restaurant
        bool operator==(const Place&) const = default;
    };
    Place GetCurrentTruck_Level_SublevelValues() const;
    bool AnyBoosterIsActivated() const { return ThisNoBurn || ThisTwoX || ThisInstaCook || ThisAutoServeBooster; }
    int GetCandyStorageCapacity() const;
    bool HasLife();  // opens the lives panel when there is none

    bool IsUnlimitedTimerRunning(TimerKeys timer) const;

    void InitKeysDatabase();
    void onEnable() override;
    void onDestroy() override;

  private:
    int level_ = 0, restaurant_ = 0;
    Listening deletion_ = 0;
};

struct StaticGameVariables {
    enum class SignInPlatform { Google, Apple, Facebook, Guest };  // the user id of each is saved under its name

    static inline bool showShortOnCoins = false, GameFailed = false, IsLevelFailed = false, IsLevelExited = false;
    static inline int LastFailedLevel = 0, levelCompleteCount = 0;
    static inline bool IsSeasonPassKeyCollectedFromLevel = false;
    static inline std::vector<std::string> IsSeasonPassOnGoing;  // ids of the passes whose season runs
    static inline bool BuildEventOn = false, ForceOpenUpgrade = false, BonusLevelOn = false;
    static inline bool IsSyncRunning = false, isStartSceneLoaded = false;
    static inline std::string GuestID = "Guest";

    static int currentMaxHeartStorage();  // lives that can be stored
    static bool CheckIsLoggedInId(SignInPlatform platform);
    static bool IsAllLevelCompleted();
    static void SetIsAllLevelCompleted(bool completed);
};

struct StaticMethods {
    static std::string GetApplicationCurrentLanguage_Code();
    static int GetApplicationCurrentLanguage_ID();  // 0, English, for a language the game doesn't know
};
