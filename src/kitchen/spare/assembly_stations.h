// Two stations of the beach kitchen that know their dishes themselves, in place of the general station and its tap
// table: bread with a fried egg, and a bun with a fried vada. A kitchen that uses them binds its things' taps to
// these operations. Things are known by their number in the kitchen's positions. The beach kitchen as it is has
// general stations.
#pragma once
#include <array>
#include <string_view>

#include "core/engine.h"
#include "platform/scene/clip.h"

class CookTimerScript;

class AssemblyStation : public Component {
  public:
    Ref<Node> StovesHolder, PlatesHolder;  // carry the Items that tell how many are in use
    std::array<Ref<Animator>, 3> Fryers, Plates;
    std::array<Ref<Node>, 3> TimerHolders;
    std::array<Ref<Node>, 3> MovingObject;  // what is served of each plate: named by its dish, a picture for each
    Ref<Node> TempFryer, Timer;

    void SpawnTimer(Node& holder);
    void EnableMovingObjectImage(Node& dish) const;
    static void DisableMovingObject(Node& dish);
    void RemoveDishItemsToDustbin(Node& dish) const;

  protected:
    virtual std::vector<std::string_view> codes() const = 0;  // in the order of the pictures
    void switchOffUnbought(bool platesWithParents);
    bool fry(std::string_view state);
    // On the first plate in that state; a base has no code.
    bool lead(std::string_view from, std::string_view to, std::string_view code = {}, const char* sound = nullptr);
    static bool throwIfBurnt(Node& food);
};

class eggfryScript : public First<eggfryScript, AssemblyStation> {
  public:
    void Add_Egg_In_Fryer();
    void AddBread_In_Dish();
    void Add_EggOmlet_In_Bread(Node& egg);
    void AddTomato_In_OmletToast();
    void RemoveOmletToDustbin(Node& omelette);
    void onStart() override;

  private:
    std::vector<std::string_view> codes() const override { return {"0", "01"}; }
};

class VadapavScript : public First<VadapavScript, AssemblyStation> {
  public:
    void AddVada_In_Fryer();
    void AddBread_In_Dish();
    void Add_Vada_In_Vadapav(Node& vada);
    void AddChatni_In_Vada();
    void AddChilli_In_Vada();
    void RemoveVadaToDustbin(Node& vada) { throwIfBurnt(vada); }
    void onStart() override;

  private:
    std::vector<std::string_view> codes() const override { return {"1", "11", "12"}; }
};

// Keeps a plate's name in step with what it shows.
class ServeFixInMumbaiTruck : public Component {
  public:
    Ref<Animator> MyAnimator;
    Ref<Node> TargetObjectToRename;
    bool IsVadapav = false;
    void onStart() override { run(watch()); }

  private:
    Routine watch();
};
