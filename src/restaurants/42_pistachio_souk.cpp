// A stall under the arches of a covered market. Kofta from the ovens and chicken, fried in two steps, each take up to
// three toppings. Kataifi must be rolled with pistachios before it can go into its oven.
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"
#include "level/game_controller.h"
#include "platform/draw/draw.h"

// Makes the kataifi of restaurant 42 in two taps and tells the table of all its taps. A tap on the
// pistachios fills a bar that onFrame empties. Once it is empty the kataifi's state turns to
// Ready, and only then does StorageClick send it to the stove and set the state back to Idle. That
// state lives on the router of "KataifiStorage" and is reached through storage(), while
// IsStorageMaking belongs to the router whose bar runs.
class Truck42ClickScript : public TapRouter {
  public:
    enum class StorageState { Idle, Making, Ready };
    StorageState _Soragestate = StorageState::Idle;  // on the kataifi's router
    bool IsStorageMaking = false;                    // on the pistachios': the bar runs

    Truck42ClickScript& storage() const { return thing("KataifiStorage").need<Truck42ClickScript>(); }
    Animator& StorageAnimaController() const { return storage().node().at("look").need<Animator>(); }

    void StorageMaking() {
        // With the booster the state is Ready at once, so the next line returns and no bar starts.
        if (GameController::instance->InstaCookBooster) finishRolling();
        if (storage()._Soragestate != StorageState::Idle) return;
        storage()._Soragestate = StorageState::Making;
        kitchen::play("NutChop");
        showBar(true);
        // A full bar is 1 and onFrame takes gameDelta() off it: with frames of 0.25 it goes to
        // 0.75, 0.5, 0.25 and 0, and the fifth frame finishes.
        Processbar().setFillAmount(1);
    }

    void StorageClick() {
        if (NonAutoScript->Fryers.empty() || !NonAutoScript->node().active()) return kitchen::invalidTap(&node());
        // Only the first stove is asked. If it is busy or the kataifi is not rolled yet, the tap
        // ends here without invalidTap.
        if (!NonAutoScript->Fryers.front()->in("Idle") || _Soragestate != StorageState::Ready) return;
        NonAutoScript->ItemOnFryer(&node());
        _Soragestate = StorageState::Idle;
        StorageAnimaController().play("Idle");
    }

    void onFrame() override {
        if (!IsStorageMaking) return;
        Picture& bar = Processbar();
        if (bar.fillAmount() > 0) return bar.setFillAmount(std::max(0.f, bar.fillAmount() - gameDelta()));
        finishRolling();
        showBar(false);
    }

  private:
    Picture& Processbar() const { return thing("Processbar").need<Picture>(); }
    void showBar(bool runs) {
        IsStorageMaking = runs;
        for (const char* part : {"ProcessObj", "Processbar"}) thing(part).setActive(runs);
    }
    void finishRolling() const {
        storage()._Soragestate = StorageState::Ready;
        // The look's "Making" means rolled, whereas StorageState::Making means that the bar still
        // runs.
        StorageAnimaController().play("Making");
    }
};

using namespace tap;
using Router = Truck42ClickScript;

static Places board(TapRouter& router) { return {static_cast<Router&>(router).StorageAnimaController()}; }

static TapStep rollKataifi() {
    auto tell = [](TapRouter& router, Deeds& deeds) {
        auto& storage = static_cast<Router&>(router).storage();
        deeds.push_back({router.node(), board(router), {{"Idle", "Making"}}, [&storage] {
                             // The look stays "Idle" while the bar runs, so the state has to tell
                             // whether rolling can begin.
                             bool empty = storage._Soragestate == Router::StorageState::Idle;
                             return empty ? &storage.StorageAnimaController() : nullptr;
                         }});
    };
    return {own(&Router::StorageMaking).run, tell};
}

static TapStep bakeKataifi() {
    // StorageClick does the work; the put words tell the same move, a stove going from "Idle" to
    // "Frying" with the board at "Making".
    return like(put({{"Idle", "Frying"}}).ontoStoves().from(board, "Making"), own(&Router::StorageClick));
}

// Rows of one dish share the codes of their pairs, so the order of taps does not matter: olives
// and mushrooms both name "03", olives and cheese "06", mushrooms and cheese "05", and all three
// "07".
static const auto restaurant42 = RestaurantTaps::of<Router>(
    42, {{
            {{"MeatStorage"}, {clickEffect(), toFryer()}},
            {{"MeatOven", "KataifOven1"},
             {sound("CommonTap"), put({{"Idle", "RawItemOnPlate", rawCode}}).fromStove().otherwise({invalidTap()})}},
            {{"ChickenStorage"}, {clickEffect(), firstStep()}},
            {{"Salad_Storage"}, {clickEffect(), secondStep()}},
            {{"ChickenFryer1", "ChickenFryer2", "ChickenFryer3"},
             {clickEffect(), sound("CommonTap"), secondStepToPlate("2", {invalidTap()})}},
            {{"OleaveStorage"}, {clickEffect(), threeToppings("ToppingOne", "01", "03", "06", "07")}},
            {{"MushroomStorage"}, {clickEffect(), threeToppings("ToppingTwo", "02", "03", "05", "07")}},
            {{"CheeseStorage"}, {clickEffect(), threeToppings("ToppingThree", "04", "06", "05", "07")}},
            {{"DatesStorage"}, {clickEffect(), stall(oneOfThree("ToppingOne", "21", "23", "26", "27"))}},
            {{"CapsicumStorage"}, {clickEffect(), stall(oneOfThree("ToppingTwo", "22", "23", "25", "27"))}},
            {{"PotatoStorege"}, {clickEffect(), stall(oneOfThree("ToppingThree", "24", "26", "25", "27"))}},
            {{"PistaStorage"}, {clickEffect(), rollKataifi()}},
            {{"KataifiStorage"}, {clickEffect(), bakeKataifi()}},
        }});
