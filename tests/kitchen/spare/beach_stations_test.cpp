// The beach's own stations and machines, which no kitchen's file uses yet, in a kitchen made of bare nodes.
#include "core/save/secure_store.h"
#include "kitchen/kitchen_fixture.h"
#include "kitchen/spare/assembly_stations.h"
#include "kitchen/spare/refill_machines.h"

namespace {

struct BeachStations : testing::Test {
    BeachStations() {
        auto& positions = Food_Container_For_Hint::instance->ObjectPositions;
        // All thirteen entries refer to one and the same thing, so a lookup at any index from 0 to
        // 12 finds an entry here.
        positions.assign(13, kitchen.thing("BreadStorage"));
        // The halva test below counts on this 50: a pot that unlocks at 50 is open, one that
        // unlocks at 51 is not.
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 50);
    }

    // Each state is parsed as a clip of its own, a tenth of a second long, and copied into one
    // shared set. The animator starts in the first state, so the list must not be empty.
    static Animator& addAnimated(Node& parent, const std::vector<std::string>& states) {
        auto clips = std::make_shared<ClipSet>();
        for (const std::string& state : states)
            clips->add(*ClipSet::parse("clip " + state + " 0.1", state)->find(state));
        return parent.add("place").add("thing").attach<Animator>(clips, states.front());
    }
    static Node& addItem(Node& node, int servings) {
        auto& item = node.attach<Item>();
        item.TotalServing = servings;
        // Cooking and burning take one second each, which is what the waits in the tests are
        // measured against: 1.1 s is past cooking, 2.3 s past both.
        item.CookTime = item.BurnTime = 1;
        return node;
    }
    // Three fryers and three plates are built whatever the servings are, so that the tests can see
    // the surplus ones switched off. The stoves have two servings and the plates as many as asked
    // for.
    template <class Station>
    static Station& addStation(int plates, const std::vector<std::string>& plateStates) {
        Node& node = Scenes::root().add("Station");
        auto& station = node.attach<Station>();
        station.StovesHolder = addItem(node.add("Stoves"), 2);
        station.PlatesHolder = addItem(node.add("Plates"), plates);
        for (size_t i = 0; i < 3; ++i) {
            station.Fryers[i] = addAnimated(node, {"Idle", "eggdrop", "VadaFry"});
            // The food has to be added before the timer, because the tests take it as child 0 of
            // its fryer.
            station.Fryers[i]->node().add("food").template attach<Dustbin_Mover>();
            station.TimerHolders[i] = station.Fryers[i]->node().add("timer");
            station.Plates[i] = addAnimated(node, plateStates);
            station.MovingObject[i] = station.Plates[i]->node().add("dish");
            for (int picture = 0; picture < 3; ++picture) station.MovingObject[i]->add("picture");
        }
        step(2);
        return station;
    }

    Kitchen kitchen{2};
};

}  // namespace

TEST_F(BeachStations, AVadaPavIsBuiltInItsOrder) {
    auto& station =
        addStation<VadapavScript>(1, {"Idle", "VadaAnimInDish", "AddVada_In_Pav", "Chatni_In_Vada", "Mirchi_In_Vada"});
    Node &vada = station.Fryers[0]->node().child(0), &dish = *station.MovingObject[0];
    // The returned name is a copy, read two steps after the tap. It is the dish's code, so an
    // unchanged name means that the tap was refused.
    auto after = [&](const std::function<void()>& tap) { return tap(), step(2), dish.name; };
    station.AddVada_In_Fryer();
    // The second bun finds no plate, since this station has only one; the next check sees that the
    // second plate stayed off.
    for (int buns = 0; buns < 2; ++buns) after([&] { station.AddBread_In_Dish(); });
    EXPECT_FALSE(station.Plates[1]->node().active() || station.Fryers[2]->node().active());
    EXPECT_EQ(after([&] { station.Add_Vada_In_Vadapav(vada); }), "dish") << "it is still raw";
    Kitchen::seconds(1.1f);
    EXPECT_EQ(after([&] { station.Add_Vada_In_Vadapav(vada); }), "1");
    EXPECT_TRUE(station.Fryers[0]->in("Idle") && !station.Timer);
    // Chilli before chatni is refused and leaves the code at 1. After the chatni has made it 11,
    // the same tap gives 12.
    EXPECT_EQ(after([&] { station.AddChilli_In_Vada(); }), "1");
    EXPECT_EQ(after([&] { station.AddChatni_In_Vada(); }), "11");
    EXPECT_EQ(after([&] { station.AddChilli_In_Vada(); }), "12");
    station.EnableMovingObjectImage(dish);
    EXPECT_TRUE(dish.child(2).active() && !dish.child(0).active() && !dish.child(1).active());

    auto& fix = dish.attach<ServeFixInMumbaiTruck>();
    fix.MyAnimator = station.Plates[0];
    fix.TargetObjectToRename = dish;
    fix.IsVadapav = true;
    // The wrong name is put right without another tap: the component finds 12 again while the
    // plate's animator stands where the chilli left it.
    dish.name = "wrong";
    Kitchen::seconds(1.2f);
    EXPECT_EQ(dish.name, "12");
}

TEST_F(BeachStations, AnEggGoesOnBreadOnceItsTimerIsGoneAndABurntOneIntoTheDustbin) {
    auto& station =
        addStation<eggfryScript>(2, {"Idle", "AddBread_In_Plate", "AddEggMasala_In_Plate", "AddTomatosInEgg"});
    Node &egg = station.Fryers[0]->node().child(0), &dish = *station.MovingObject[0];
    auto after = [&](const std::function<void()>& tap) { return tap(), step(2), dish.name; };
    after([&] { station.Add_Egg_In_Fryer(), station.AddBread_In_Dish(); });
    EXPECT_EQ(after([&] { station.Add_EggOmlet_In_Bread(egg); }), "dish");
    // Removing the timer is enough to make the egg ready. No cooking time has to pass, and the
    // same tap that was refused above now succeeds.
    after([&] { station.Timer->destroy(); });
    EXPECT_EQ(after([&] { station.Add_EggOmlet_In_Bread(egg); }), "0");
    EXPECT_EQ(after([&] { station.AddTomato_In_OmletToast(); }), "01");

    after([&] { station.Add_Egg_In_Fryer(), station.RemoveOmletToDustbin(egg); });
    EXPECT_FALSE(ThrowInDustbin::instance->Move);
    // The egg went in anew just before, so 2.3 s takes it past its second of cooking and its
    // second of burning. Only then does the dustbin accept it.
    Kitchen::seconds(2.3f);
    station.RemoveOmletToDustbin(egg);
    EXPECT_TRUE(ThrowInDustbin::instance->Move);
}

TEST_F(BeachStations, TheFaludaMachineFillsItsGlassesAndBeginsAnewWhenOneIsServed) {
    Node& node = addItem(Scenes::root().add("Faluda"), 2);
    auto& machine = node.attach<faludaScript>();
    machine.FaludaMachine = node;
    for (auto& glass : machine.Glasses) glass = addAnimated(node, {"GlassEmpty", "GlassWithFaluda"});
    machine.FaludaMachineAnimation = addAnimated(node, {"MachineIdle", "FaludaMachineMaking"});
    for (auto* part : {&machine.FaludaMixParticle, &machine.FaludaInGlass, &machine.FallParticle, &machine.TimerHolder})
        *part = node.add("part");
    Kitchen::seconds(1.2f);
    ASSERT_EQ(machine.TimerHolder->childCount(), 1);
    // With its timer gone the machine is refilled by hand. Two servings fill the first two
    // glasses, and the third stays off.
    machine.Timer->destroy();
    machine.RefillGlasses();
    step(2);
    EXPECT_TRUE(machine.Glasses[1]->in("GlassWithFaluda") && !machine.Glasses[2]->node().active());
    EXPECT_TRUE(machine.FaludaMachineAnimation->in("MachineIdle"));

    machine.run(machine.MakeEmptyGlass(machine.Glasses[0]));
    step(4);
    EXPECT_TRUE(machine.Glasses[0]->in("GlassEmpty") && machine.Timer);
    EXPECT_TRUE(machine.FaludaMachineAnimation->in("FaludaMachineMaking"));
}

TEST_F(BeachStations, TheHalvaPotWaitsForItsLevelAndFillsAtOnceWithTheBooster) {
    GameController::instance->InstaCookBooster = true;
    // The pot for level 51 is still locked and its bowls stay empty, while the one for level 50
    // fills. Neither has a timer: the first doesn't begin, the second skips the wait.
    for (int unlockedAt : {51, 50}) {
        Node& node = addItem(Scenes::root().add("Halva"), 3);
        node.need<Item>().MinimumLevelToUnlock = unlockedAt;
        auto& pot = node.attach<HalvaScript>();
        for (auto& bowl : pot.Bawls) bowl = addAnimated(node, {"HalvaEmptyDish", "HalvaDishanim"});
        pot.TimerHolder = node.add("timer");
        Kitchen::seconds(1.2f);
        EXPECT_EQ(pot.Bawls[2]->in("HalvaDishanim"), unlockedAt == 50);
        EXPECT_FALSE(pot.Timer);
    }
}
