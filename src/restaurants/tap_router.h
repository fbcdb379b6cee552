// Every tappable thing of a kitchen carries its restaurant's tap router: a tap on a thing of some name runs that name's
// steps, told in the restaurant's table. Quick taps throw burnt food away.
//
// A table reads like the sentence a cook would say:
//     {{"Stove1", "Stove2", "Stove3"}, {clickEffect(), toPlate("AddVada_In_Pav")}},
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "kitchen/tap.h"

class AutoMachine;
class NonAutoItemScript;
class TapRouter;
namespace engine {
class Animator;
}

struct TapStep {
    std::function<void(TapRouter&)> run;
    std::vector<std::string> plateStates = {};  // that the station's plates must have for it
};
struct TapRow {
    std::vector<std::string> things;
    std::vector<TapStep> steps;
};
struct TapTable {
    std::vector<TapRow> rows;
    bool effectAfterEveryTap = false;  // also on things without a row; a row can leave it out
    int restaurant = 0;
    const TapRow* find(std::string_view thing) const;
};

class TapRouter : public InputButton {
  public:
    const TapTable* taps = nullptr;  // its restaurant's
    std::string ThisObjectName;
    Ref<AutoMachine> AutoMachineScript;  // the nearest above
    Ref<NonAutoItemScript> NonAutoScript;
    Ref<Animator> CommanClickAnimator;  // what the click effect moves
    bool mouseClicksStarted = false;    // a series of quick taps runs
    int mouseClicks = 0;

    virtual void PlayItemClickEffect();
    void OnClick();
    void CheckMouseDoubleClick();
    void noEffectNow() { effectWanted_ = false; }

    void onStart() override;
    void onPress(Vec2 at) override;
    void onRelease(Vec2) override { OnClick(); }

  private:
    void uncoverBoughtSlot();
    bool effectWanted_ = false;
};

// A restaurant's taps and the router class that its things carry; stands beside that class.
class RestaurantTaps {
  public:
    template <class Router>
    static RestaurantTaps of(int restaurant, TapTable table) {
        return {restaurant, std::move(table), [](Node& thing) -> TapRouter& { return thing.attach<Router>(); }};
    }

  private:
    RestaurantTaps(int restaurant, TapTable table, std::function<TapRouter&(Node&)> attach);
};
const TapTable& tapsOf(int restaurant);  // throws when nobody has told them
TapRouter& attachRouter(Node& thing, int restaurant);

// --- The words of the tables
namespace tap {

TapStep sound(std::string clip);
TapStep clickEffect();
TapStep noClickEffect();
TapStep invalidTap();
TapStep toFryer();                                // raw food on the first free stove
TapStep toPlate(std::string freePlate = "Idle");  // from the tapped stove to the first plate in that state
TapStep topping(std::string topping, std::string only, std::string final);
TapStep startMachine();
TapStep whenIdle(std::vector<TapStep> steps, std::vector<TapStep> busy);  // asks the machine first

// A router's own step, with the plate states that it needs.
template <class Router, class... Taken, class... Given>
TapStep own(std::vector<std::string> plateStates, void (Router::*step)(Taken...), Given... given) {
    return {[=](TapRouter& router) { (static_cast<Router&>(router).*step)(given...); }, std::move(plateStates)};
}

}  // namespace tap
