// The gift box that comes with a new restaurant, and after the chest of the day's tasks. It opens by itself, shows its
// gifts, pays them when the player claims them, and leads on: to the new restaurant, or out of the tasks' panel.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "shell/rewards/reward_card.h"

class OtherPopup;
class RandomGiftGenerator;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class GiftOpenPAnel : public Component {
  public:
    Ref<RandomGiftGenerator> randomGiftGeneratorObject;  // its node holds the gifts, and is off until they come out
    std::vector<RewardCard> gifts;
    Ref<Animator> box;
    Ref<Picture> boxPicture, TruckImage, card;
    Ref<Label> TruckName;
    Ref<Node> restaurant;                    // beside the box, until that is empty
    Ref<Button> ClaimButton, WatchAdButton;  // the second only with a new restaurant
    Ref<OtherPopup> otherPopup;
    bool isClaimed = false;
    Signal<> closed;  // with a new restaurant: the map leads on

    void ClaimMyGifts();
    void CloseGiftPanel();

    void onStart() override;

  private:
    Routine open();
    void StartRandomGiftGenerator();
    bool isForDailyTasks() const;
    void gainsFly();
};
