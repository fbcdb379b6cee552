// One customer at the counter: what it ordered, how long it will still wait, how it feels, and what it pays. The same
// figure comes again and again in a level; each time it is shown it begins anew.
#pragma once
#include <string_view>

#include "core/engine.h"
#include "core/state/level_config.h"

class Adjust_Character_Items;
class CustomerMarkHelper;
namespace engine {
class Animator;
class Picture;
}  // namespace engine

class CustomerMaster : public Component {
  public:
    // Named as the puppets' clips.
    enum ThisAnimationState { Idle, MusicTime, Sad, Angry, Walk, Walk2, WhenAllItemServed };

    Ref<Adjust_Character_Items> FoodItemContainer;  // the bubble with its order
    Ref<Animator> figure;
    Ref<Picture> moodMark;  // over its head

    // --- Patience, from 1 when it arrives down to 0
    float MyFillAmount = 1;
    float CustomerWaitTime = 24;     // seconds that it lasts
    bool IsRunUpdate = false;        // it waits at its spot
    bool IsInTutorial = false;       // patience stands still for a lesson
    bool ApplyCandyBooster = false;  // or while a candy refills it
    Ref<Node> movingCandy;           // that flies here
    void setPatience(float left);
    void ResetFillers() { setPatience(1); }
    void GiveCandyToThisUser(Node& candy);
    bool isContent() const { return bar_ == green; }

    // --- The order
    Order myOrder;           // what of it is still to come
    int TotalitemCount = 0;  // dishes that haven't been delivered yet
    bool IsCustomerSatisfied = false;
    void AddToMyOrder(const OrderItem& dish) { myOrder.orderItems.push_back(dish); }
    void OnOrderServed(std::string_view code);
    void receive(Node& dish);                   // of the bubble, whatever has served it
    void CheckIsCustomerSatisfied(Node& dish);  // it came on a plate, which is paid for at once
    void giveLike();
    void PlayAllItemServed();
    void OpenFoodItems() { run(openSoon()); }
    void DestroyOldItemHolder();

    // On coin levels coins fly to the header and count when they land.
    void SpawnCoinParticle(int coins, Vec2 from);

    Ref<CustomerMarkHelper> eventMark;  // of the event for which it carries something

    ThisAnimationState CurrentState = Walk;
    void PlayAnimation(ThisAnimationState state);

    void onEnable() override;
    void onDisable() override;
    void onFrame() override;

  private:
    void showMood();
    void blink();
    void loseThePatience();
    void servedOut();
    void CheckForTipsCoins(Node& dish);
    void markServed(Node& dish);
    Routine openSoon();
    Routine refill();

    enum Bar { green, yellow, red } bar_ = green;
    bool blinkFalls_ = true;
    bool likes_ = true;  // thumb up
};
