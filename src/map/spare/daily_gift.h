// Half an hour of unlimited lives as a gift, once a day. Nothing opens it.
#pragma once
#include "core/engine.h"
#include "shell/popups/panel_turn.h"

class PopOpenCloseAnim;
namespace engine {
class Button;
}

class Free1HrUnlimitedTime : public First<Free1HrUnlimitedTime>, public IBasePanelOpenConditionInterface {
  public:
    static constexpr int giftMinutes = 30;
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Button> ClaimButton;
    bool IsInfinitePopOpened = false;
    PanelCloseCall panelCloseCall;

    bool CheckForDailyInfiniteHeart();  // true once a day: the day's gift counts as given then
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void OpenDailyInfinitePanel();
    void CloseDailyInfiteLife(bool isClaimed);

  private:
    Routine claim();
};
