// Each level hides one key on one of its three sub-levels. These are the keys of the restaurant that the player is
// working through; all of them together open the next one.
#pragma once
#include <utility>
#include <vector>

// Which sub-level carries each level's key, an entry a level: 0 to 2, or `noKey`.
struct KeyPlaces {
    static constexpr int noKey = 3;
    static std::vector<int> readList();
    // The sub-levels that are won with the key: all, where there is none.
    static int wonUpTo(int place) { return place == noKey ? noKey : place + 1; }
};

struct KeysOfActiveTruck {
    enum KeyState { NotCollected, Active, Collected };  // Active: won, and still to fly into the map's counter
    struct Key {
        int Item1;  // the level within the restaurant, from 1
        int Item2;  // its KeyState
    };
    static constexpr int most = 40;
    static inline std::vector<Key> MyKeys;

    static void LoadKeysData();
    static void SaveKeysData();
    static void ResetKeysDB();  // for the next restaurant

    static void ActivateLevelKeyOnLevelComplete(int restaurant, int level);
    static void CollectActiveKey(int restaurant, int levelInRestaurant);
    static std::pair<bool, int> IsAnyKeyActiveThenGet();  // the first one's level within the restaurant
    static bool IsKeyAvailableOnLevel(int restaurant, int level);
    static bool IsKeyStorageFull(int restaurant, int keyCounter);
};
