// What to do with full lives.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}  // namespace engine

class EnergyAlreadyFullPop : public First<EnergyAlreadyFullPop> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Node> cookPassRedirector;  // the season pass, which holds more lives
    Ref<Node> leaderboardButton;
    Ref<Label> LivesText;

    void OpenEnergyAlreadyFullPanel();
    void offerMore();  // by a pass, whose season may end meanwhile, and by a team
    void CloseAlreadyEnergyFullPanel();
    void OnSeasonPassLimitIncreaseClick();
    void OnSendLifeClick();
    void StartClick();
};
