// The game of four covered plates. Each of up to forty levels hides three prizes and, mostly, one spoiled dish; the
// prizes gather in a basket that the player may take at any time, and the spoiled dish loses it unless they pay to go
// on. This is the table with a run on it; plate_popups.h has the ways in and out.
#pragma once
#include <array>
#include <vector>

#include "core/state/reward.h"
#include "shell/popups/event_panel.h"
#include "solo_events/parts/event_popup.h"

namespace engine {
class Animator;
class Scroll;
}  // namespace engine

struct PickPlateRules {  // events/pick_plate/plates
    static constexpr int levels = 40, plates = 4;
    int PurchaseDiamond = 20;                       // for a run after the day's free one
    int DiamondCount = 20, IncrementDiamonds = 15;  // to go on, and so many more each time
    std::vector<int> badFoodCounter;                // levels at which the first tap finds the spoiled dish
    static const PickPlateRules& get();
};

// What a run has gathered. It is also in the save, so that it outlasts a game that is closed in the middle.
struct PlateBasket {
    static constexpr const char* key = "PickPlateBasket";
    // Tells its game: the day of a free one, which each device finds, and the moment in which one was paid for.
    static constexpr const char* gameKey = "PickPlateBasketWon";
    static constexpr const char* untouchedKey =
        "PickPlateUntouched";  // 1: a run, free or paid, waits for its first lid
    static std::vector<RewardDataType>& rewards();
    static bool isThere();  // it is emptied when another device has had it
    static void belongTo(DateTime game);
    static void keep();
    static void putAtStake();  // a spoiled dish: closing the game doesn't save it
    static void restore();
    static void empty();
};

struct PlateTableView {
    struct Plate {
        Ref<Node> node, glow, tile;
        Ref<Animator> lid;
    };
    std::array<Plate, PickPlateRules::plates> plates;
    Ref<Node> panel, basket, SelectedLevelIndicator;
    Ref<Scroll> ladder;

    void serve(size_t plate, const RewardDataType& reward);
    void showLevel(int level);
    void showBasket(const std::vector<RewardDataType>& rewards);
    Sequence flyToBasket(size_t plate, size_t slot);
};

class PickPlateEvent_PlayAreaController : public Single<PickPlateEvent_PlayAreaController, EventBasePanelInitialzer> {
  public:
    Ref<EventPopup> popup;
    PlateTableView view;
    std::vector<RewardDataType> onPlates;
    int LevelIncCounter = 0;
    bool IsPickPlateRunning = false;
    bool IsPlayAgain = false;    // the level being drawn follows a continue
    bool IsUsedDiamond = false;  // there has been one since the last tap
    int LastBadFoodPlatIndex = 0, LastBadfoodCounter = -1;

    void OpenPlayAreaPopup();
    void ClosePlayAreaPopup();
    void OpenPlateClick(int plate);  // 1 to 4
    void playOn();                   // after a spoiled dish
    void ExitButttonClick();
    bool isBusy() const { return showing_.running(); }

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "PPlate"; }
    bool canWaitForNextVisit() const override { return false; }

  private:
    void addView();
    void SetRandomRewards(int badFoodSlot);
    bool forcesBadFood(int plate) const;
    Routine reveal(size_t plate);
    Routine coverAndGoOn();
    void PPEventINCLevel();

    RoutineHandle showing_;
    bool isLevelOpen_ = false;  // its plates are drawn, and none has been picked
};
