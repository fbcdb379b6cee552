// The rules of items, toppings and grouped machines, on bare nodes; what taps make of them is in kitchen_test.cpp.
#include <algorithm>

#include "kitchen/kitchen_fixture.h"
#include "kitchen/spare/calls.h"
#include "kitchen/stations/machines.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/topping_station.h"
#include "kitchen/taps/tap_router.h"

namespace {

// States without any motion.
std::shared_ptr<ClipSet> states(std::initializer_list<const char*> names) {
    auto set = std::make_shared<ClipSet>();
    for (const char* name : names) {
        Clip clip;
        clip.name = name;
        set->add(clip);
    }
    return set;
}

const auto toppedStates =
    states({"Idle", "RawItemOnPlate", "ToppingOne", "ToppingTwo", "ToppingThree", "ToppingOneAddOne",
            "ToppingOneAddTwo", "ToppingTwoAddOne", "ToppingTwoAddTwo", "ToppingThreeAddOne", "ToppingThreeAddTwo",
            "ToppingFinalOne", "ToppingFinalTwo", "ToppingFinalThree"});

// The codes of a dish with toppings 1, 2 and 3: alone, in pairs, and with all.
struct Stall {
    // The last two codes are those of a pair, told apart by whether the other topping has the
    // lower or the higher number of the two that remain. ToppingTwo gives 04 together with
    // ToppingOne and 06 together with ToppingThree.
    const char *topping, *only, *withLower, *withHigher;
};
constexpr Stall stalls[] = {
    {"ToppingOne", "01", "04", "05"}, {"ToppingTwo", "02", "04", "06"}, {"ToppingThree", "03", "05", "06"}};
// The sum of two different indices names the pair in either order: 0 + 1 gives 04, 0 + 2 gives 05
// and 1 + 2 gives 06. Equal indices would be mistaken for another pair.
const char* pairOf(int a, int b) { return a + b == 1 ? "04" : a + b == 2 ? "05" : "06"; }

// The method comes as a member pointer, so one test body serves different station classes whose
// methods share this signature. The base is the state in which the plate accepts its first
// topping.
template <class Station>
void addInEveryOrder(const char* base, bool (Station::*add)(std::string_view, std::string_view, std::string_view,
                                                            std::string_view, std::string_view, Node*)) {
    // The order has to begin sorted, because the loop ends when next_permutation wraps round to
    // the sorted one. From here it goes through all six.
    std::array order{0, 1, 2};
    do {
        Node& node = Scenes::root().add("station");
        auto& station = node.attach<Station>();
        auto& plate = node.add("Plate").template attach<Animator>(toppedStates, base);
        station.Plates = {plate};
        auto put = [&](int i) {
            const Stall& stall = stalls[i];
            bool done = (station.*add)(stall.topping, stall.only, stall.withLower, stall.withHigher, "07", nullptr);
            // A step passes after each topping, so that the next call and the checks meet the
            // plate as this one left it.
            step();
            return done;
        };
        EXPECT_TRUE(put(order[0]));
        EXPECT_EQ(plate.node().name, stalls[order[0]].only);
        EXPECT_FALSE(put(order[0]));  // it has that one
        // The refused repetition must leave no trace: the second topping still has to give the
        // code of a plain pair.
        EXPECT_TRUE(put(order[1]));
        EXPECT_EQ(plate.node().name, pairOf(order[0], order[1]));
        EXPECT_TRUE(put(order[2]));
        EXPECT_EQ(plate.node().name, "07");
        // Which of the final states is shown may depend on the order of the toppings, so only
        // their common beginning is compared. The code 07 is the same for all.
        EXPECT_TRUE(plate.state().starts_with("ToppingFinal"));
    } while (std::ranges::next_permutation(order).found);
}

}  // namespace

TEST(Toppings, ThreeMakeTheSameDishesInEveryOrder) {
    addInEveryOrder("RawItemOnPlate", &NonAutoItemScript::ThreeToppings);
    addInEveryOrder("Idle", &OnlyToppingScript::ThreeToppings);
    addInEveryOrder("RawItemOnPlate", &OnlyToppingScript::ThreeToppingsWithRaw);
}

TEST(Items, TakeTheValuesOfTheirUpgrade) {
    auto& game = Scenes::root().add("Game").attach<KitchenTables>();
    ItemMaster table;
    table.ItemID = "pan";
    table.CookTime = {99};
    game.ItemsData = {table, table};  // the first one counts
    // Only the first of the two records gets these values, the second keeps 99. A lookup that took
    // the last match would show 99 below.
    game.ItemsData[0].CookTime = {5, 4, 3};
    game.ItemsData[0].numberOfServing = {1, 2};
    UpgradeData upgrades;
    game.upgradeData = &upgrades;
    auto make = [] {
        return Scenes::root().build("pan", [](Node& node) { node.attach<Item>("pan").Coins = 7; }).get<Item>();
    };
    Item* pan = make();
    EXPECT_EQ(pan->currentStatus, -1);  // the record doesn't know it
    EXPECT_EQ(pan->CookTime, 5);
    // A status beyond the end of a list takes its last value. With status 5 the new pan gets 3
    // from {5, 4, 3} and 2 from {1, 2}.
    upgrades.AddNewItem("pan", 5);
    EXPECT_EQ(pan->CookTime, 5);  // the next level's pan cooks faster
    pan = make();
    EXPECT_EQ(pan->CookTime, 3);
    EXPECT_EQ(pan->TotalServing, 2);
    EXPECT_EQ(pan->Coins, 7);  // the table says nothing of it
}

TEST(Items, CodesAreReadAsAuthorsWriteThem) {
    auto& tags = Scenes::root().add("Tags").attach<TagsController>();
    // Blanks, dashes and line ends all separate codes, and the order of the text is kept.
    SetTags(tags, "01 02-03\n21");
    EXPECT_EQ(tags.TagList, (std::vector<std::string>{"01", "02", "03", "21"}));
    // A text of nothing but blanks must not make HasTag refuse a code.
    SetTags(tags, " \n");
    EXPECT_TRUE(TagsController::HasTag("03"));
}

TEST(Machines, OneOfAGroupFillsAllItsPlates) {
    // The preferences are kept in memory, so the test neither reads nor leaves a file.
    Preferences::open(":memory:");
    Scenes::root().add("PlayState").attach<AlwaysAliveScript>();
    auto machineStates = states({"Idle", "MachineMaking", "ItemInPlate"});
    Node& top = Scenes::root().build("Juicers", [&](Node& node) {
        auto& group = node.attach<Multi_Auto>();
        auto& item = node.attach<Item>("juicer");
        item.TotalServing = 2;
        item.CookTime = 3;
        group.MachineData = node;
        group.ItemServeCode = "21";
        for (int i = 0; i < 3; ++i) {
            group.Plates.push_back(node.add("Glass").attach<Animator>(machineStates, "Idle"));
            Node& machine = node.add("Juicer");
            // The juicers start switched off, and the group has to switch on as many as there are
            // servings. With two servings the third isn't among the machines found below.
            machine.setActive(false);
            auto& juicer = machine.attach<Multiple_Auto>();
            juicer.Machine = node;
            juicer.MachineAnim = machine.attach<Animator>(machineStates, "Idle");
            juicer.TimerHolder = machine.add("timer");
            // Through this link a juicer's work reaches the plates of the group. The juicer in the
            // next test has no group and fills plates of its own.
            juicer.Group = group;
            group.TotalUnlocks.push_back(machine);
        }
    });
    step(2);
    auto machines = top.allBelow<Multiple_Auto>();
    ASSERT_EQ(machines.size(), 2u);  // that many are bought
    for (auto* machine : machines) machine->SpawnTimer();
    // These 150 steps fall short of the cooking time of 3 s, so the machine is still at work. The
    // 40 after them take it past the end.
    step(150);
    EXPECT_TRUE(machines[1]->MachineAnim->in("MachineMaking"));
    step(40);
    EXPECT_TRUE(machines[1]->MachineAnim->in("Idle"));
    // All three glasses are filled although only two juicers were bought, because the group serves
    // its whole list of plates.
    for (auto& glass : top.get<Multi_Auto>()->Plates) EXPECT_EQ(glass->node().name, "21");
}

TEST(Machines, OneWithPlatesOfItsOwnFillsAndTopsThem) {
    auto looks = states({"Idle", "ItemInPlate", "ToppingOne", "ToppingTwo", "ToppingOneFinal", "ToppingTwoFinal"});
    Node& node = Scenes::root().add("Juicer");
    auto& juicer = node.attach<Multiple_Auto>();
    juicer.ItemServeCode = "2";
    for (int i = 0; i < 2; ++i) juicer.Plates.push_back(node.add("Glass").attach<Animator>(looks, "Idle"));
    // A plate that is switched off is passed over by filling and by toppings alike, and so keeps
    // its first name to the end.
    juicer.Plates[1]->node().setActive(false);
    juicer.SpawnItemInPlates();
    step();
    // The codes are those of the topping alone and of both together. Two comes first and gives 22,
    // then One gives 23, and a second One is refused.
    EXPECT_TRUE(juicer.AddStartTopings("ToppingTwo", "22", "23", nullptr));
    step();
    EXPECT_TRUE(juicer.AddStartTopings("ToppingOne", "21", "23", nullptr));
    step();
    EXPECT_FALSE(juicer.AddStartTopings("ToppingOne", "21", "23", nullptr));
    EXPECT_EQ(juicer.Plates[0]->node().name, "23");
    EXPECT_EQ(juicer.Plates[1]->node().name, "Glass");
}

namespace {

// A router of some restaurant on `thing`, below a station with three slots of which so many are bought.
Node& tappable(const char* thing, int restaurant, int bought, int cookTime = 0) {
    // The routers keep a pointer to this table, so it has to outlive the call. It is shared: the
    // next call changes the restaurant for earlier routers too, and a result should be checked
    // before another is made.
    static TapTable taps;
    taps.restaurant = restaurant;
    Node& station = Scenes::root().build("station", [&](Node& node) {
        auto& script = node.attach<NonAutoItemScript>();
        node.attach<Item>().CookTime = cookTime;
        for (int slot = 0; slot < 3; ++slot) {
            script.FryerForUnlock.push_back(node.add("slot"));
            // With two bought, slots 0 and 1 are on and slot 2 is off.
            script.FryerForUnlock.back()->setActive(slot < bought);
        }
        Node& it = node.add(thing);
        it.attach<TapRouter>().taps = &taps;
        // All three events fire at the very start of the clip, so the caller needn't know which of
        // them a restaurant's router answers to.
        it.attach<Animator>(ClipSet::parse("clip Cook 1\nevent 0 SpeedController\nevent 0 JuicerSpeedController\n"
                                           "event 0 TeaSpeedController",
                                           thing),
                            "Cook");
    });
    step(2);
    return *station.find(thing);
}

}  // namespace

TEST(Routers, ShowWhichSlotsAreStillToBuy) {
    // A cover stays as long as its own slot is not bought: the one for slot two is gone with two
    // bought, the one for slot three with three. OvenOne is no cover and stays even when all are
    // bought.
    for (auto [cover, bought, covered] : {std::tuple{"OvenTwoUnlockedSprite", 1, true},
                                          {"OvenTwoUnlockedSprite", 2, false},
                                          {"OvenThreeUnlockedSprite", 2, true},
                                          {"OvenThreeUnlockedSprite", 3, false},
                                          {"GrillUnlockTwoSprite", 3, false},
                                          {"GrillUnlockThreeSprite", 2, true},
                                          {"OvenOne", 3, true}})
        EXPECT_EQ(tappable(cover, 6, bought).active(), covered) << cover << " " << bought;
}

TEST(Routers, AnimationsKeepUpWithTheCooking) {
    // The speed goes by restaurant and cooking time together and need not rise or fall steadily:
    // in restaurant 6 it is 1.51 for 5 s, 1 for 7 s and 2.3 for 9 s. A speed of 1 is that of an
    // animator nobody has changed.
    for (auto [restaurant, cookTime, speed] : {std::tuple{6, 5, 1.51f},
                                               {6, 7, 1.f},  // stays
                                               {6, 9, 2.3f},
                                               {10, 7, .45f},
                                               {11, 6, 1.3f},
                                               {14, 5, .75f},
                                               {17, 4, 4.f},
                                               {38, 4, 2.f},
                                               {5, 5, 1.f}})
        EXPECT_EQ(tappable("Juicer", restaurant, 3, cookTime).need<Animator>().speed, speed)
            << restaurant << ", " << cookTime << " s";
}
