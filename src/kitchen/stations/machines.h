// Machines that make their dish by themselves once started, straight onto all their free plates: a juicer, a kettle, an
// oven. Some start by a tap, some with the level and again whenever a plate is served.
#pragma once
#include <string>
#include <vector>

#include "kitchen/stations/station.h"

class Item;
class MoveToDestinationItem;
class Multi_Auto;

// What a single machine and one of a group have in common.
class CookingMachine : public kitchen::Station {
  public:
    enum class AutoMachineType {
        AutoServeMachine,  // starts with the level
        TapToServeMachine,
        TapToFirst  // fills its last plate only
    };
    AutoMachineType MachineType = AutoMachineType::TapToServeMachine;
    Ref<Node> Machine;  // carries the Item: servings and times
    Ref<Animator> MachineAnim, ParentAnim;
    Ref<Node> TimerHolder, Timer;
    std::string ItemServeCode;
    bool isAutoStart = false;  // starts again after each serve, and without a tap's sound
    std::string ItemInPlateSound, MachineMakingSound, ExtraServeSound;

    void SpawnTimer();  // starts a batch, unless one is being made
    virtual void ItemIsReady() = 0;
    bool AddStartTopings(std::string_view topping, std::string_view only, std::string_view final, Node* tapped);

  protected:
    virtual void PlayMachineMaking(float speed);
};

class AutoMachine : public CookingMachine {
  public:
    std::vector<Ref<Node>> PlatesForUnlock;
    bool IsPlateAnimation = false;        // a dish can be seen growing on its plate
    bool IsDusbinMove = false;            // quick taps throw away what is on its plates
    bool allowSequentialServing = false;  // a tap on the machine serves its plates, which take no taps of their own
    std::vector<Ref<MoveToDestinationItem>> moveToDestinationItems;

    void ItemIsReady() override;
    void SpawnItemInPlates();
    void PlayMachineIdle();
    void MakingInPlataAnimation(float speed);
    bool MouseDownCall(bool animateMiss);  // serves the first plate that somebody wants
    void AutoServerBooster();
    bool CanStartMachine() const;
    void RemoveToDestbin(Node& plate);
    void CheckAvaialbePlates();

    void onStart() override;
    void onPress(Vec2) override { MouseDownCall(true); }

  protected:
    void PlayMachineMaking(float speed) override;

  private:
    Routine startWithLevel();
    void prepareServing();
};

// One machine of a group that shares its plates.
class Multiple_Auto : public CookingMachine {
  public:
    Ref<Multi_Auto> Group;
    void ItemIsReady() override;
    void SpawnItemInPlates();  // on its own plates, for one that shares none
    void onStart() override;

  private:
    Routine startWithLevel();
};

class Multi_Auto : public Component {
  public:
    Ref<Node> MachineData;                // carries the group's Item: how many machines
    std::vector<Ref<Node>> TotalUnlocks;  // the machines, in the order in which they are bought
    std::vector<Ref<Animator>> Plates;
    std::string ItemServeCode;

    void SpawnItemInPlates2();  // one finished batch fills every free plate
    void onStart() override;
    void onPress(Vec2 at) override;
    int startOrder() const override { return -1; }
};
