// The shop's boosters: three of a kind for diamonds, from the level at which the kind is unlocked. A lesson can make
// one card free. Its cards are there while the shop is open.
#pragma once
#include <array>
#include <string>

#include "core/engine.h"
#include "core/state/reward.h"

namespace engine {
class Button;
class Label;
class Picture;
class Scroll;
}  // namespace engine

class BoosterPanelHandler : public Component {
  public:
    enum BoosterType {
        ExtraCustomer,
        ExtraTime,
        ExtraChance,
        InstaServe,
        NoBurn,
        InstaCook,
        MagicServe,
        DoubleCoin,
        AutoServe
    };
    enum class BoosterContState { None, Locked, Unlocked, Free };
    static constexpr int HowMuchUserGet = 3;
    static RewardType rewardOf(BoosterType type);
    static BoosterType typeOf(RewardType reward);  // throws for what isn't sold here
    static int priceOf(BoosterType type);          // diamonds

    Ref<Node> panel;
    Ref<Button> closeButton;  // the shop's

    void fill(Node& page);
    void CheckBoosterUnlock();
    void UpdateBoostersCount();
    void BuyBooster(BoosterType type);
    void BuyBoosterFree(BoosterType type);
    void ShowLockedNotification(BoosterType type);  // tells what it does
    void CloseInfoPopup();

    // --- For lessons
    void EnableFreeButton(BoosterType type);
    Button& GetFreeButton(BoosterType type) const { return *cards_[type].FreeBtn; }
    void ScrollToBooster(BoosterType type);  // into the middle
    void ScrollToFirstBooster();
    void EnableScrollView(bool on);

  private:
    struct Card {
        BoosterContState currentState = BoosterContState::None;
        Ref<Node> node, amount, lock;
        Ref<Picture> iconImg;
        Ref<Label> currentCountTxt;
        Ref<Button> BuyBtn, FreeBtn;
    };
    void addCard(Node& row, BoosterType type);
    Node& addInfo(BoosterType type);
    void setState(BoosterType type, BoosterContState state);
    void give(BoosterType type);

    std::array<Card, AutoServe + 1> cards_;
    Ref<Scroll> scrollRect;
    Ref<Node> infoPopup;
    RoutineHandle closingInfo_;
};
