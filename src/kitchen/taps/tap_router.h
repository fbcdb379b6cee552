// Every tappable thing of a kitchen carries its restaurant's tap router: a tap on a thing of some name runs that name's
// steps, told in the restaurant's table. Quick taps throw burnt food away.
//
// A table reads like the sentence a cook would say:
//     {{"Stove1", "Stove2", "Stove3"}, {clickEffect(), toPlate("AddVada_In_Pav")}},
// Its words are in tap_words.h.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "kitchen/tap.h"
#include "kitchen/taps/deeds.h"

class AutoMachine;
class NonAutoItemScript;
class TapRouter;

struct TapStep {
    std::function<void(TapRouter&)> run;
    std::function<void(TapRouter&, Deeds&)> tell = {};  // what it brings about, if it moves any food
};
using TapSteps = std::vector<TapStep>;
struct TapRow {
    std::vector<std::string> things;
    TapSteps steps;
};
struct TapTable {
    std::vector<TapRow> rows;
    bool effectAfterEveryTap = false;                 // also on things without a row; a row can leave it out
    std::function<void(Node& kitchen)> furnish = {};  // adds what only this kitchen has, before any of it wakes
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
    QuickTaps mouseClicks;

    virtual void PlayItemClickEffect();
    virtual void OnClick();
    void CheckMouseDoubleClick();
    void perform(const TapSteps& steps);
    void noEffectNow() { effectWanted_ = false; }

    void onStart() override;
    void onPress(Vec2 at) override;
    void onRelease(Vec2) override { OnClick(); }

    // Of its kitchen; these throw when there is none.
    Node& thing(std::string_view name) const;
    kitchen::Station& station(std::string_view name = "") const;  // without a name its own

  protected:
    void uncoverBoughtSlot(std::string_view secondCover, std::string_view thirdCover, size_t second = 1);
    virtual void uncoverBoughtSlots();

  private:
    void act();
    Routine actOnceLanded();
    bool waitsForLanding();

    bool effectWanted_ = false;
    RoutineHandle waiting_;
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
std::vector<int> restaurantsWithTaps();
const TapTable& tapsOf(int restaurant);  // throws when nobody has told them
TapRouter& attachRouter(Node& thing, int restaurant);
