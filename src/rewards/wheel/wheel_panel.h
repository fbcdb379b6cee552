// The panel with the prize wheels. A spin is drawn and banked at the tap; the wheel then turns onto its slot, and the
// prize is shown. Bought spins that still wait are turned one after another.
#pragma once
#include "rewards/parts/reward_panel.h"
#include "rewards/wheel/jackpot_winners.h"
#include "rewards/wheel/wheels.h"

class SpinWheelControllerScript;

class SpinnerEventHandler : public Single<SpinnerEventHandler, RewardPanel> {  // none below its level
  public:
    static constexpr int SpinWheelUnlockLevel = 10;
    SpinnerType currentSpinnerType = SpinnerType::Lucky;
    bool isSpinOn = false;  // from the draw until the prize has been shown
    Ref<SpinnerJacpotUserHandler> winners;
    Ref<SpinWheelControllerScript> wheel;

    SpinnerEventHandler() : Single({.autoOpenKey = "LastAutoOpenDay_Spinner", .showsBalances = true}) {}
    static bool IsUnlocked();
    static bool IsFreeSpinAvailable() { return FreeSpin::IsFreeSpinAvailable(); }
    static bool hasSpinWaiting() { return IsFreeSpinAvailable() || PaidSpins::nextWaiting(); }

    void OpenSpinnerPanel() { OpenPanel(); }
    void ClosePanel() override;
    void ResetSpinner();  // the lucky wheel while its spin waits, else the premium one
    void ChangeSpinner(SpinnerType type);
    void LuckySpinTheWheel();
    void spinWhatIsPaid();

    void onWake() override { winners = node().attach<SpinnerJacpotUserHandler>(); }
    void onStart() override {
        ResetSpinner();
        run(watchForSpins());
    }

  private:
    void addView(Node& screen) override;
    void opened() override;
    void closed() override;
    void showWheel();
    void InfoOpen();
    void Spin(int slot, Claim what);
    Routine goOnAfterSpin();
    Routine watchForSpins();

    Ref<Node> view_, body_, side_, infoPanel;
    bool isFreeSpinOffered_ = false;  // by the first tab
};
