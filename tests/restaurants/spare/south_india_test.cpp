/*
 * Calls the handlers of SouthIndiaMain on a kitchen put together by hand, without art or level
 * data. The fixture builds that kitchen while its members are initialised, and gives the animators
 * one shared set of clips that are no more than names. The test presses handlers as taps would,
 * lets a frame pass and reads states and dish names.
 */
#include "restaurants/spare/south_india.h"

#include <gtest/gtest.h>

#include "kitchen/kitchen_items.h"
#include "steps.h"

namespace {

struct SouthIndia : testing::Test {
    std::shared_ptr<ClipSet> states = std::make_shared<ClipSet>();
    SouthIndiaMain* kitchen = nullptr;
    // Must stay the last member: building it calls fill(), which adds to states and sets kitchen,
    // so both have to be initialised before it.
    Node& top = Scenes::root().build("Kitchen", [this](Node& node) { fill(node); });

    void fill(Node& node) {
        for (const char* state :
             {"Idle",        "ClickAnimation",   "CoconutStorage",  "MakingCoconut",     "DosaKhira",
              "CookingDosa", "CookedDosa",       "GoingToBurn",     "DosaOnPlate",       "CoconutChutni",
              "Samber",      "SamberAfterDosa",  "ChutniAfterDosa", "ChutniAfterSamber", "SamberAfterChutni",
              "IdliKhira",   "StartIdliSteamer", "CookedIdli",      "IdliOnPlate",       "IdliCream",
              "GreenChutni", "CreamAfterIdli",   "ChutniAfterIdli", "CreamAfterChutni",  "ChutniAfterCream"}) {
            Clip clip;
            clip.name = state;
            states->add(clip);
        }
        auto& k = node.attach<SouthIndiaMain>();
        kitchen = &k;
        for (auto* one :
             {&k.coconutStorage, &k.dosaKhira, &k.coconutChatni, &k.samber, &k.idliKhira, &k.idliCream, &k.greenChutni})
            *one = animated(node);
        k.CoconutTimer = node.add("timer");
        k.CoconutTimer->setActive(false);
        for (auto* group : {&k.coconutWater, &k.dosaPan, &k.dosaPlate, &k.idliSteamer, &k.idliPlate}) {
            Node& holder = node.add("holder");
            // Three places with a TotalServing of 2: the third press of the test finds no pan and
            // leaves dosaPan[2] inactive.
            holder.attach<Item>("none").TotalServing = 2;
            for (auto& member : *group) {
                member = animated(holder.add("place"));
                member->node().setActive(false);
            }
        }
        for (int i = 0; i < 3; ++i) {
            k.dosa[i] = k.dosaPlate[i]->node().add("dish");
            k.idli[i] = k.idliPlate[i]->node().add("dish");
        }
    }
    Animator& animated(Node& parent) { return parent.add("thing").attach<Animator>(states, "Idle"); }

    // A handler that takes a reference needs its type spelled out, as the calls for DosaPan do;
    // from the argument alone a plain Animator would be deduced, which clashes with the handler.
    template <class... A>
    void press(void (SouthIndiaMain::*handler)(A...), A... arguments) {
        (kitchen->*handler)(arguments...);
        step();
    }
};

}  // namespace

TEST_F(SouthIndia, ToppingsGoToTheDosaThatHasTheOtherOne) {
    using Main = SouthIndiaMain;
    step(2);
    auto& k = *kitchen;
    for (int i = 0; i < 3; ++i) press(&Main::DosaKhira);  // two pans are bought
    EXPECT_TRUE(k.dosaPan[1]->in("CookingDosa"));
    EXPECT_FALSE(k.dosaPan[2]->node().active());
    press<Animator&>(&Main::DosaPan, *k.dosaPan[0]);
    EXPECT_TRUE(k.dosaPlate[0]->in("Idle"));  // it still cooks
    for (auto* pan : {&k.dosaPan[0], &k.dosaPan[1]}) {
        (*pan)->play("CookedDosa");
        step();
        press<Animator&>(&Main::DosaPan, **pan);
        EXPECT_TRUE((*pan)->in("Idle"));
    }
    EXPECT_EQ(k.dosa[1]->name, "0");
    // The two presses of Samber serve one dosa each, which makes 0 into 03. The chutney then finds
    // no bare dosa and joins the samber on the first, whose name becomes 02.
    press(&Main::Samber);
    press(&Main::Samber);
    press(&Main::CoconutChutni);
    EXPECT_TRUE(k.dosaPlate[0]->in("ChutniAfterSamber"));
    EXPECT_EQ(k.dosa[0]->name, "02");
    EXPECT_EQ(k.dosa[1]->name, "03");

    press(&Main::CoconutStorage);
    EXPECT_TRUE(k.CoconutTimer->active());
    EXPECT_TRUE(k.coconutWater[1]->in("MakingCoconut"));
}
