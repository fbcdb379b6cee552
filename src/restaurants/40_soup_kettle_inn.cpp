// An inn with a kettle over the hearth. Its soup is filled in four steps, cooked, and ladled into several bowls.
// Sausages take mash or pickles and vegetables from pans of their own; bread from the oven takes one of two gravies.
#include "kitchen/kitchen_items.h"
#include "kitchen/stations/cooking_look.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/taps/tap_words.h"
#include "shell/popups/open_popups.h"

// Runs the inn's tap logic, in which the kettle is a small state machine and the sausages and
// bread are rows of state changes. The step, the bowls left and the pouring flag live on the
// router of the kettle's node, and the other routers reach it through kettle(). Three storages
// fill the pan in a fixed order, and the broth completes it after a delay. The next tap on the
// kettle starts cooking, and once the soup is cooked, further taps ladle it until emptyPan returns
// to Idle. The helpers below the class tie these methods to object names in the table at the end.
class Truck40ClickScript : public TapRouter {
  public:
    enum class PanAnimationState { Idle, AddItemStep1, AddItemStep2, AddItemStep3, AddItemStep4 };
    using enum PanAnimationState;

    // On the kettle's router:
    PanAnimationState _PanAnimationState = Idle;
    int ServingCount = 0;  // bowls left
    // True from the first broth tap until the kettle may be cooked, about 1.7 seconds later.
    bool isPouring = false;

    // Needs at least one fryer; the first one is the kettle, and its node must carry a router of
    // this class for kettle() to work.
    Animator& pan() const { return *NonAutoScript->Fryers.front(); }
    Truck40ClickScript& kettle() const { return pan().node().need<Truck40ClickScript>(); }

    // In a tutorial the kettle counts as filled at once, without the wait of SoupIsReadyForMaking.
    void SuopStorageClick() {
        auto& popups = OpenPopupContainer::instance;
        if (popups && popups->CheckTutorialIsRunning()) {
            pan().play("AddItemStep4");
            kettle()._PanAnimationState = AddItemStep4;
        } else if (pan().in("AddItemStep3")) {
            perform({tap::play("ItemAddInPan"), tap::sound("BrothPour")});
            kettle()._PanAnimationState = AddItemStep3;
            // The pan stays in AddItemStep3 for another .7 seconds, so a quick second tap gets
            // here too; the exchange lets just the first one start the routine.
            if (!std::exchange(kettle().isPouring, true)) kettle().run(kettle().SoupIsReadyForMaking());
        } else {
            PlayItemClickEffect();
        }
    }

    // The step stays at AddItemStep4 through cooking and ladling, so the pan's own state tells the
    // phases apart. Taps while the soup still cooks end at the isCooked check.
    void SoupPan() {
        if (_PanAnimationState != AddItemStep4) return;
        if (pan().in("AddItemStep4")) {
            NonAutoScript->fry(pan(), "Frying");
            ServingCount = SoupPanData().TotalServing;
            return;
        }
        if (!kitchen::isCooked(pan())) return;
        // A bowl is counted only after a plate has taken it, so a tap with no free plate loses
        // nothing. With 3 servings the taps leave 2, 1 and 0, and the third also empties the
        // kettle.
        if (ServingCount > 0) {
            if (!SoopPlateItem()) return;
            --ServingCount;
            pan().setEnabled(false);
        }
        // Quick taps would otherwise leave two tweens pulling the same food to different heights.
        tween::stopAll(ReadyObject());
        tween::move(ReadyObject(), ItemPosition(ServingCount), .5f).ease(Ease::linear);
        if (ServingCount == 0) emptyPan();
    }

  private:
    const Item& SoupPanData() const { return thing("SuopStorage").need<Item>(); }
    Node& ReadyObject() const { return *node().need<kitchen::CookingLook>().food; }

    // The pan shows AddItemStep4 a second before the kettle's step says so; in that second SoupPan
    // still turns taps away.
    Routine SoupIsReadyForMaking() {
        co_await seconds(.7f);
        pan().play("AddItemStep4");
        co_await seconds(1);
        _PanAnimationState = AddItemStep4;
        isPouring = false;
    }

    bool SoopPlateItem() const {
        return NonAutoScript->add({{"Idle", "ItemInPlate", kitchen::rawCode, kitchen::Sound::plate}});
    }

    void emptyPan() {
        // Ladling switched the animator off, so it has to be on again before Idle is played.
        pan().setEnabled(true);
        pan().play("Idle");
        NonAutoScript->TimerHolder.front()->destroyChildren();
        _PanAnimationState = Idle;
    }

    // Where the soup stands with so many bowls left.
    Vec2 ItemPosition(int index) const {
        static constexpr float sceneUnit = 64;
        // Rows go by upgrade status, entries by bowls left after the tap. With status 1 and 2
        // bowls left, the offset is {0, -.228} times 64, so the soup sinks to -14.592.
        static const std::vector<Vec2> byUpgrade[] = {
            {{}, {0, -.151f}},
            {{}, {.054f, -.321f}, {0, -.228f}, {0, -.104f}},
            {{}, {.038f, -.317f}, {.033f, -.235f}, {0, -.164f}, {0, -.071f}, {0, -.027f}}};
        const int status = SoupPanData().currentStatus;
        // A status or bowl count beyond the table gives the zero offset instead of reading past
        // its end.
        if (status < 0 || status >= std::ssize(byUpgrade) || index >= std::ssize(byUpgrade[status])) return {};
        return byUpgrade[status][size_t(index)] * sceneUnit;
    }
};

using namespace tap;
using Router = Truck40ClickScript;

// ------------------------------------------------------------------ Soup

static Router& kettleOf(TapRouter& router) { return static_cast<Router&>(router).kettle(); }
static Put inKettle(const char* from, const char* to) { return put({{from, to}}).ontoStoves(); }

static TapSteps addToPan(const char* from, const char* to, Router::PanAnimationState step) {
    // The tapped router belongs to a storage, so the step has to be written to the kettle's
    // router.
    TapStep note{[step](TapRouter& router) { kettleOf(router)._PanAnimationState = step; }};
    return {clickEffect(), inKettle(from, to).done({note, sound("KettlePlop")})};
}

static TapStep pourBroth() {
    // Without this test the move would still look open during the first .7 seconds of pouring,
    // when the pan hasn't left AddItemStep3.
    auto isStill = [](TapRouter& router) { return !kettleOf(router).isPouring; };
    return like(when(isStill, {inKettle("AddItemStep3", "AddItemStep4")}), own(&Router::SuopStorageClick));
}

static TapStep cookOrLadle() {
    // Asks for the kettle's step and not the pan's look, to agree with the first check in SoupPan.
    auto isFilled = [](TapRouter& router) { return kettleOf(router)._PanAnimationState == Router::AddItemStep4; };
    return like(
        when(isFilled, {inKettle("AddItemStep4", "Frying"), put({{"Idle", "ItemInPlate", rawCode}}).fromStove()}),
        own(&Router::SoupPan));
}

// ------------------------------------------------------------------ Sausages and bread

static TapSteps fromPan(Ways ways) {
    return {clickEffect(), sound("CommonTap"), put(std::move(ways)).fromStove().otherwise({invalidTap()})};
}

// Both gravies start from ItemInPlate and leave that state, so a bread takes one of them and not
// the other.
static TapSteps BreadToppingTopping(const char* topping, const char* code) {
    return {sound("CommonTap"), put({{"ItemInPlate", topping, code, Sound::topping1}}), play("ClickAnimation1")};
}

// The filling order is kept by the states alone: a storage accepts just the state that the one
// before it leaves. Sausage toppings may come in either order and end in the same code: mash 01
// then vegetables gives 03, and so does vegetables 02 then mash. No row joins mash with pickles.
static const auto restaurant40 = RestaurantTaps::of<Router>(
    40, {{
            {{"MeatStorage"}, addToPan("Idle", "AddItemStep1", Router::AddItemStep1)},
            {{"PotatoStorage"}, addToPan("AddItemStep1", "AddItemStep2", Router::AddItemStep2)},
            {{"CarrotStorage"}, addToPan("AddItemStep2", "AddItemStep3", Router::AddItemStep3)},
            {{"SuopStorage"}, {pourBroth()}},
            {{"SoupPan"}, {clickEffect(), cookOrLadle()}},
            {{"SausageStorage"}, {clickEffect(), sound("CommonTap"), toFryer()}},
            {{"VeggiesStorage"}, {toFryer(), sound("CommonTap"), clickEffect()}},
            {{"SausagePan1", "SausagePan2", "SausagePan3"}, fromPan({{"Idle", "RawItemOnPlate", rawCode}})},
            {{"VaggiePan1", "VaggiePan2", "VaggiePan3"},
             fromPan({{"RawItemOnPlate", "ToppingTwo", "02", Sound::topping2},
                      {"ToppingOne", "ToppingTwoFinal", "03", Sound::topping2},
                      {"ToppingThree", "ToppingTwoFinal1", "05", Sound::topping2}})},
            {{"PasteStorage"},
             {clickEffect(), put({{"RawItemOnPlate", "ToppingOne", "01"}, {"ToppingTwo", "ToppingOneFinal", "03"}})
                                 .sounding(Sound::topping1)}},
            {{"CucumberStorage"},
             {clickEffect(), put({{"RawItemOnPlate", "ToppingThree", "04"}, {"ToppingTwo", "ToppingThreeFinal", "05"}})
                                 .sounding(Sound::topping3)}},
            {{"GreenGravy"}, BreadToppingTopping("ToppingOne", "21")},
            {{"PaneerGravy"}, BreadToppingTopping("ToppingTwo", "22")},
            {{"BreadStorage"}, {machineStart()}},
        }});
