// On the panel after a won level: what the double-coins booster has added, and the shine behind coins and diamonds.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/text.h"

class TwoXCoinAddAnimation : public Component {
  public:
    Ref<Node> parentHolder;  // jumps to the level's coins
    Ref<Node> coinImage, twoXIconWhite, twoXIcon, coinJumpTransform;
    Ref<Label> twoXCoinCount, coinAmountText;
    float coinImageScaleDuration = .7f, twoXTextScaleDuration = .2f, twoXIconScaleDuration = .5f,
          twoXAmountChangeDuration = .7f, jumpDuration = .85f;

    void PlayExtraCoinCollectAnimation(std::function<void()> animationCompleteAction = {});
    void ScaleZero();
    void ChangeTwoXCount(int amount) { twoXCoinCount->set("+" + std::to_string(amount)); }
    void ChangeCoinCount(int amount) { coinAmountText->set(std::to_string(amount)); }

  private:
    Routine play(std::function<void()> over);
};

class CoinDiamondShineLevelPanel : public Component {
  public:
    static inline Ref<CoinDiamondShineLevelPanel> instance;
    std::vector<Ref<Node>> DiamondsShines, AllShines;
    void TurnOnDiamondsShine(int No);  // from the No-th one on
    void TurnOffAllShines();           // but for the last
    void onWake() override {
        if (!instance) instance = this;
    }
};
