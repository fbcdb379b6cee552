// The night stall in the alley: omelettes from the pan and rice from the pot, each with two toppings, and noodle soup.
// Rice goes only on a board that has its bamboo leaf.
#include "kitchen/stations/cooking_look.h"
#include "kitchen/taps/tap_words.h"

using namespace tap;

// Ties each thing in this kitchen to what a tap on it does, and adds the kitchen's sounds. Every
// router knows by ThisObjectName which thing it stands for, so one class serves them all. Cooking
// sounds don't come from the tap: at the start a router hooks into the CookingLook on its own
// node, if there is one, and from then on plays by the states that are shown.
class TokyoClickAnimations : public TapRouter {
  public:
    static void PlayOmletFrySound() { kitchen::play("MumbaiEggFry1"); }
    static void PlayRiceBoilSound() { kitchen::play("GujaratDrinkBoil"); }
    static void PlayRiceLidRemoveSound() { kitchen::play("IdliRelease1"); }
    static void PlaySoupPourSound() { kitchen::play("DrinkPour_Newyork"); }

    void onStart() override {
        TapRouter::onStart();
        if (auto* look = node().get<kitchen::CookingLook>())
            look->onShown = [this](const std::string& state) { accompany(state); };
    }

    // The basket also cracks an egg, unless it is still busy with the last one.
    void PlayItemClickEffect() override {
        TapRouter::PlayItemClickEffect();
        // In any state but "Idle" the crack is left out, while the usual click effect above has
        // already played.
        if (ThisObjectName == "EggStorage") perform({whenIn("Idle", {play("EggStorage")})});
    }

  private:
    // The state alone doesn't settle the sound: "Frying" is an omelette in the "Fryer" but boiling
    // rice in the "RiceSteamer". Other pairs stay silent.
    void accompany(const std::string& state) const {
        if (ThisObjectName == "Fryer" && state == "Frying") PlayOmletFrySound();
        if (ThisObjectName == "RiceSteamer" && state == "Frying") PlayRiceBoilSound();
        if (ThisObjectName == "RiceSteamer" && state == "Ready") PlayRiceLidRemoveSound();
        if (ThisObjectName == "SoupMachine" && state == "MachineMaking") PlaySoupPourSound();
    }
};

// The name must stay the same as in the "RiceSteamer" row, whose toPlate() asks for it.
static TapStep LeafOnPlate() { return lay("LeafOnPlate"); }

// No row names a clickEffect(), because effectAfterEveryTap covers the whole table.
static const auto restaurant8 =
    RestaurantTaps::of<TokyoClickAnimations>(8, {.rows =
                                                     {
                                                         {{"EggStorage", "RiceStorage"}, {toFryer()}},
                                                         {{"Fryer"}, {toPlate()}},
                                                         {{"RiceSteamer"}, {toPlate("LeafOnPlate")}},
                                                         {{"LeafStorage"}, {LeafOnPlate()}},
                                                         {{"KetchupBowl"}, {topping("ToppingOne", "13", "12")}},
                                                         {{"CabageBox"}, {topping("ToppingTwo", "11", "12")}},
                                                         {{"Chutni"}, {topping("ToppingOne", "02", "03")}},
                                                         {{"FishStorage"}, {topping("ToppingTwo", "01", "03")}},
                                                         {{"SoupMachine"}, {machineStart({})}},
                                                     },
                                                 .effectAfterEveryTap = true});
