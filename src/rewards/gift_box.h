// The gift box that comes with a new restaurant: it opens by itself, shows its gifts, pays them when the player claims
// them, and leads on to the new restaurant. The daily tasks use the same box.
#pragma once
#include "core/engine.h"
#include "platform/draw.h"

class OtherPopup;
class RandomGiftGenerator;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class GiftOpenPAnel : public Component {
  public:
    Ref<RandomGiftGenerator> randomGiftGeneratorObject;  // its node is switched on when the gifts come out
    Ref<Button> ClaimButton;
    Ref<Label> TruckName;
    Ref<Picture> TruckImage;
    Ref<OtherPopup> otherPopup;
    Ref<Animator> animator;
    bool isClaimed = false;

    void StartRandomGiftGenerator();
    void PlayCapOpenSound();
    void PlayFoodComeOutSound();
    void EnableButton();
    void ClaimMyGifts();
    void CloseGiftPanel();

    void onEnable() override;
    void onDisable() override;
};
