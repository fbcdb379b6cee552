// The backpack on the map: every booster that the player has unlocked and how many there are of it. A tap on one tells
// what it does.
#pragma once
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
class Picture;
class Scroll;
}  // namespace engine

struct BoosterInfoClass {
    RewardType rewardType{};
    int purchaseAmount = 0;
};

class BoosterBackPackCell : public Component {
  public:
    Ref<Label> HeaderText, QuanntityText;
    Ref<Picture> BoosterSprite;
    RewardType boosterType{};
    int price = 0;
    void SetInfo(RewardType type, int purchaseAmount);
    void OnClick();
};
BoosterBackPackCell& addBackpackCell(Node& list);

class BoosterBackPackPopupController : public Single<BoosterBackPackPopupController> {
  public:
    static constexpr int withoutScrolling = 8;  // cells
    Ref<PopOpenCloseAnim> panel;
    Ref<Scroll> scrollView;
    std::vector<BoosterInfoClass> boosterInfos;

    void OpenPopup();
    void ClosePopup();

  private:
    void SetBoosters();
    bool isGenerated = false;
};

class BoosterInfoPopupController : public Single<BoosterInfoPopupController> {
  public:
    Ref<PopOpenCloseAnim> popup;
    Ref<Node> panel;  // its ribbon shows the name
    Ref<Label> InfoText;
    Ref<Picture> BoosterImg;
    RewardType boosterType{};

    void OpenPopup(RewardType type);
    void ClosePopup();
};
