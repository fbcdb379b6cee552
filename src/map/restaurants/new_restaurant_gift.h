// A new restaurant opens with a gift; then the player sees its card unlock in the list and comes to its levels.
#pragma once
#include <functional>

#include "core/engine.h"
#include "core/state/under_way.h"

class NewTruckGiftSpawner : public First<NewTruckGiftSpawner> {
  public:
    static constexpr const char* LastUnlockedTruckCollectReward = "LastUnlockedTruckCollectReward";
    static constexpr const char* giftTemplate = "UI/NewRestaurantGift";
    static inline bool& hasCloneGenerated = UnderWay::newRestaurant;
    std::function<void()> actioAfterGiftCollect;

    // The gift is owed from here on until the player has claimed it, also over a restart.
    static void OweGift();
    static bool IsGiftOwed();

    void OpenGiftsPanel(std::function<void()> afterGift);
    void NewTruckUnlockSetups(std::function<void(bool)> done);  // when the gift has closed
    void TurnOnEvents();

    void onStart() override;
    void onDestroy() override { hasCloneGenerated = false; }

  private:
    Routine unlock(std::function<void(bool)> done);
    void leadOn();
    Ref<Node> gift_;
};

// On the list of restaurants.
class PlayNewTruckUnlockParticles : public First<PlayNewTruckUnlockParticles> {
  public:
    void PlayNewTruckUnlockEffect(int restaurant);

  private:
    Routine play(int restaurant);
};
