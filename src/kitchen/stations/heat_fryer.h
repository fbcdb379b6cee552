// The fryer that asks for more than one tap. Either the player holds its heat in the middle of a bar with a plus and a
// minus button, and it fills its plates for as long as that goes well; or its food is made in two steps, the second of
// which the player adds when the first is done.
#pragma once
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/station.h"

struct PlateObject {
    std::vector<Ref<Node>> Plates;  // a row, in the order in which they are bought
};

// On a stove: what happens when the first step of its food is done.
struct ItemReadyScript : Component {
    Signal<> _ItemReadyScript;
    void ItemReady() const { _ItemReadyScript(); }
};

class NonAutoFryerController : public kitchen::StoveStation {
  public:
    enum class FryerState { Idle, Making1, Making2, Making3, FinalMaking, Burn };
    // Shares of the bar: between the first two it cooks, from the third on it burns.
    static constexpr float warm = .2f, hot = .8f, tooHot = .81f;

    Ref<Item> FryerItemData, PlateItemData;  // each upgrade brings a stove, and a plate in each row
    std::vector<Ref<Node>> FryerUnlocked;
    std::vector<PlateObject> PlateForUnlock;   // `Plates` has them row after row
    bool IsAutoPlattingOn = false;             // what is done goes to the plates by itself
    bool CheckmakingStapes = false;            // food is made in steps
    FryerState fryerState = FryerState::Idle;  // one for all its stoves
    Signal<> FryerFunction;                    // burnt food has been thrown away
    Signal<bool, bool> _FryercoolDown;         // it has cooled down; it has warmed up

    Ref<Picture> FryerProcessBar;
    bool IsProcessBarInscress = false, IsProcessBarDecress = false;
    float ProcessTime = 16, CurruntParocess = 0;  // seconds of heat: when the bar is full, and now
    float heat() const { return CurruntParocess / ProcessTime; }

    void PluseButton();
    void MinuesButton();
    bool ItemOnFryer(std::string_view state, Node* invalidTap);
    void SpawnTimer(Node& holder) override;
    void SpawnRedTimer();  // the food begins to burn
    void DestroyTimer();
    void ChangeFryerAnimatorState(std::string_view state);
    bool CheckPlateAveblity() const;
    void ItemInPlate();  // on all free plates
    void ItemBurn(Animator& stove);
    void RemoveToDustbinStoveItems(Node& stove);
    void RemoveToDestbin(Node& plate);
    void ResatFryer();

    void onStart() override;
    void onLateFrame() override;

  private:
    void UnlockItem();
    void addHeat(float seconds);
    void heatUp();
    void coolDown();
};

// The clock over such a fryer's food: it hands what is done over to the fryer.
class ProcessTimerController : public CookTimerScript {
  public:
    static constexpr const char* Path = "TimerPrefabs/ProcessTimer";
    void onStart() override;

  private:
    void cooked() override;
    bool cookedAtOnce() override;
    void countDown() override;
    void warn() override;
    void loseStreak() override {}
    void handOver(NonAutoFryerController& fryer);
};
