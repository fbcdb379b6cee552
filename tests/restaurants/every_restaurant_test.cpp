// What holds for each restaurant that has a table of taps, in its real levels.
#include "core/state/event_restaurant.h"
#include "devtools/cook.h"
#include "devtools/follow.h"
#include "kitchen/aids/hint_hand.h"
#include "kitchen/kitchen_builder.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/station.h"
#include "kitchen/taps/tap_router.h"
#include "level/customers/customer.h"
#include "level/customers/order_bubble.h"
#include "level/level_fixture.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "shell/widgets/free_place.h"

namespace {

struct EveryRestaurant : RunningLevel, testing::WithParamInterface<int> {
    EveryRestaurant() {
        setLogHook([](LogLevel level, std::string_view line) { EXPECT_NE(level, LogLevel::error) << line; });
    }

    static bool isOfEvent() { return GetParam() == EventRestaurant::number; }
    // Both starts are the number before the first level, hence the one added here. An event that
    // starts at 100 and has 20 levels would run from 101 to 120, which is what lastLevel() yields.
    static int firstLevel() {
        if (isOfEvent()) return EventRestaurant::startingGameLevel + 1;
        return TrucksLevelMaintain::instance->CurrentTruckStart(GetParam()) + 1;
    }
    static int lastLevel() {
        if (isOfEvent()) return EventRestaurant::startingGameLevel + EventRestaurant::levelCount;
        return TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(GetParam());
    }
    // Level 2 is written straight into the save data at no price. Its callers open a level
    // afterwards, so that the kitchen is built with the upgrades in place.
    static void buyAll() {
        for (const ItemMaster& item : loadItems(GetParam()))
            GameDataSave::instance->GameUpgradesData[GetParam()].upgradesInfo[item.ItemID] = 2;
    }
    static void open(int level) {
        // Progress has to be saved before load(). It is never below 12: level 3 opens with 12
        // recorded as unlocked and completed, level 40 with 40.
        for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
            MyDB::SETDATA(key, std::max(level, 12));
        MyDB::SETDATA(DBKeys::LastTruckUnlocked, GetParam());
        load(level, 1);
    }
    static bool wins(int level) {
        open(level);
        EXPECT_EQ(cook(.45f, [] { step(); }), "");
        return GameController::instance->IsTargetReached();
    }

    // The level that has just been opened gets customers without end, who wait for ever.
    static void keepBusy(const std::function<void(LevelConfig&)>& change) {
        GameController& game = *GameController::instance;
        LevelConfig& busy = config();
        busy.firstCustomerSpawnTime = busy.nextCustomerTime = .2f;
        busy.customerWaitTime = 1000;
        busy.specialConstraint = SpecialConstraint::NO_CONSTRAINT;
        // Comes after the settings above, so a caller may override them, and before begin(), so
        // that the level starts with them.
        change(busy);
        begin([] { step(); });
        wait(1);  // until nothing lies over the kitchen
        // A target this high is out of reach, so that serving does not end the level in the middle
        // of a test.
        game.TargetValue = 1e6;
        game.SetMainConstraint(1000);
    }
    // One a customer, in the last level.
    static Json orderEachDish() {
        const Json dishes = Resources::json("art/restaurant" + std::to_string(GetParam()) + "/kitchen")->at("dishes");
        open(lastLevel());
        keepBusy([&](LevelConfig& level) {
            level.orders.clear();
            for (const Json& dish : dishes) {
                const std::string code = dish.at("code");
                // The first digit of a code and the rest of it are the two numbers of an ordered
                // item: 010 becomes 0 and 10, and a lone 2 becomes 2 and 0.
                level.orders.push_back({{{code[0] - '0', code.size() > 1 ? std::stoi(code.substr(1)) : 0}}});
            }
            level.constraintValue = 1000;
        });
        return dishes;
    }
    // Four guests, each with as much as a bubble can hold.
    static void orderTheTallest() {
        const std::string folder = "art/restaurant" + std::to_string(GetParam()) + "/";
        std::vector<Json> dishes = Resources::json(folder + "kitchen")->at("dishes");
        std::ranges::stable_sort(dishes, std::greater{}, [&](const Json& dish) {
            const Vec2 size = Drawing::naturalSize(folder + dish.at("picture").get<std::string>());
            return size.x * size.y;
        });
        open(lastLevel());
        keepBusy([&](LevelConfig& level) {
            level.orders.assign(4, {});
            // Twelve items make four orders of three: item 7 goes to order 2 and is dish 1 of the
            // three largest. A menu of two dishes repeats them, so that the order stays full.
            for (size_t i = 0; i < 12; ++i) {
                const std::string code = dishes[i % std::min(dishes.size(), size_t{3})].at("code");
                level.orders[i / 3].orderItems.push_back(
                    {code[0] - '0', code.size() > 1 ? std::stoi(code.substr(1)) : 0});
            }
            level.constraintValue = 1000;
        });
        until([] { return Scenes::tagged("ActiveCustomer").size() == 4; }, 30);
        wait(2);
        GameController::instance->ShowMainConstrainPopUp("Hurry Up");
        wait(.6f);
    }
    static void followUntil(const std::function<bool()>& holds, float seconds) {
        // Thrown from within the step that follow() calls, it is the way out once the condition
        // holds. If follow() returns by itself, the condition was not met, and its answer becomes
        // the text of the failure.
        struct Enough {};
        try {
            ADD_FAILURE() << follow(seconds, [&] { holds() ? throw Enough{} : step(); });
        } catch (Enough) {}
    }
    // ASSERT_EQ needs a function without a result and returns from this one alone; the test that
    // called it runs on.
    static void begin(const std::function<void()>& step) { ASSERT_EQ(waitForKitchen(step), ""); }
};

// Waits, and does the kitchen's chores meanwhile.
bool tendUntil(const Deeds& deeds, const std::function<bool()>& holds, int seconds) {
    // Sixty frames are a second. The condition is asked before the chores, so that nothing more is
    // tapped once it holds. Frames that tapOn() steps through are not counted, which can make the
    // wait longer than it says.
    for (int frame = 0; frame < seconds * 60; ++frame, step()) {
        if (holds()) return true;
        for (const Deed& deed : deeds)
            if (deed.isDue && deed.tapped->active() && deed.isDue()) tapOn(*deed.tapped, [] { step(); });
    }
    return false;
}

// As soon as it is of use, if it tells when that is.
void tapInTurn(const Deeds& deeds, const std::string& name) {
    auto routers = Scenes::every<TapRouter>();
    auto named = std::ranges::find(routers, name, &TapRouter::ThisObjectName);
    if (named == routers.end()) return;  // a machine that works by itself
    // The first router of that name is a mere default, since several pans may share one name;
    // isOfUse replaces it by the one that a deed can use now.
    Node* thing = &(*named)->node();
    // Three answers are possible. A deed of that name that can be done now aims at its own node
    // and ends the wait; deeds that can't be done yet keep it going; where no deed tells, the
    // thing is tapped at once.
    auto isOfUse = [&] {
        bool tells = false;
        for (const Deed& deed : deeds) {
            if (!deed.target || !deed.tapped || deed.tapped->need<TapRouter>().ThisObjectName != name) continue;
            if (deed.tapped->active() && deed.isPossible()) return thing = deed.tapped.get(), true;
            tells = true;
        }
        return !tells;
    };
    // After twelve seconds without use the tap is left out without a failure here; a dish that
    // lacks it is missed later, where the test waits for the plate.
    if (tendUntil(deeds, isOfUse, 12)) tapOn(*thing, [] { step(); });
}

// A plate's node bears the code of what lies on it. One that is already on its way has Move set
// and is passed over, so that it isn't served a second time.
MoveToDestinationItem* plateWith(const std::string& code) {
    for (auto* plate : Scenes::every<MoveToDestinationItem>())
        if (plate->node().name == code && !plate->Move) return plate;
    return nullptr;
}

struct EveryFirstLesson : EveryRestaurant {};  // events have none

}  // namespace

TEST_P(EveryRestaurant, MakesEachDishByItsTapsAndServesIt) {
    const Json dishes = orderEachDish();
    const Deeds deeds = deedsIn(Food_Container_For_Hint::instance->node());
    for (const Json& dish : dishes) {
        const std::string code = dish.at("code");
        SCOPED_TRACE(code + " " + dish.at("name").get<std::string>());
        for (const Json& name : dish.at("taps")) tapInTurn(deeds, name);
        ASSERT_TRUE(tendUntil(deeds, [&] { return plateWith(code); }, 15));
        auto waits = [](Node* order) { return order->above<CustomerMaster>()->node().tag == "ActiveCustomer"; };
        // An order bears the code of its dish as a tag. The guest above it must have become active
        // too before the plate is tapped.
        ASSERT_TRUE(tendUntil(deeds, [&] { return std::ranges::any_of(Scenes::tagged(code), waits); }, 15));
        const int served = GameController::instance->totalCustomerServed;
        tapOn(servedBy(plateWith(code)->node()), [] { step(); });
        ASSERT_TRUE(tendUntil(deeds, [&] { return GameController::instance->totalCustomerServed > served; }, 5));
    }
}

// What landed on it would be lost: the next plate takes it, or none.
TEST_P(EveryRestaurant, NothingLandsOnADishInTheAir) {
    orderEachDish();
    for (const Deed& deed : deedsIn(Food_Container_For_Hint::instance->node())) {
        if (!deed.target || !deed.tapped || !deed.tapped->active()) continue;
        for (const kitchen::Way& way : deed.ways)
            for (const std::string& state : way.from) {
                if (state == "Idle") continue;
                // The plates are put into the air by hand: those that know the state play it with
                // Move set, as if on their way to a guest. They are listed so that they can be
                // checked and brought back after the tap.
                std::vector<Animator*> flying;
                for (auto& plate : deed.onto)
                    if (auto* dish = plate->node().get<MoveToDestinationItem>();
                        dish && plate->has(state) && plate->node().active())
                        dish->Move = true, plate->play(state), flying.push_back(plate.get());
                // A place that is itself among the flying plates is left alone, or playing the
                // food would wipe out the state under test.
                for (auto& place : deed.from)  // food for it is there
                    if (place->has(deed.holding) && !std::ranges::count(flying, place.get())) place->play(deed.holding);
                step(2);
                tapOn(*deed.tapped, [] { step(); });
                for (Animator* plate : flying) {
                    EXPECT_EQ(plate->state(), state) << "after a tap on " << deed.tapped->name;
                    // Brought down again, since the next state and the next deed may use the same
                    // plates.
                    plate->node().need<MoveToDestinationItem>().Move = false;
                    plate->play("Idle");
                }
                step(2);
            }
    }
}

TEST_P(EveryRestaurant, TheHintHandAloneLeadsToEachDish) {
    std::set<std::string> unserved;
    for (const Json& dish : orderEachDish()) unserved.insert(dish.at("code"));
    GameplayHintIndicator::Instance->showAfterTapTime = .4f;
    const auto plates = Scenes::every<MoveToDestinationItem>();
    followUntil(
        [&] {
            for (auto* plate : plates) unserved.erase(plate->servedItemName);
            return unserved.empty();
        },
        40.f * float(unserved.size()));
    EXPECT_EQ(unserved, std::set<std::string>{});
}

TEST_P(EveryFirstLesson, LeadsToTheFirstDishAndTheLevelIsWon) {
    copyTemplate("FirstScreenObjects/CommonPanelHandler");
    open(firstLevel());
    followUntil([] { return GameController::instance->isGameStarted; }, 120);
    wait(1);
    const bool bare = std::ranges::any_of(Scenes::find("Stations")->children(), [](Node* station) {
        return station->get<kitchen::Station>() && !station->active();
    });
    EXPECT_EQ(Scenes::find("keepsake") != nullptr, bare) << "make/keepsakes.py furnishes it until its stations come";
    EXPECT_GT(GameController::instance->totalDishServed, 0);
    EXPECT_EQ(cook(.7f, [] { step(); }), "");
    EXPECT_TRUE(GameController::instance->IsTargetReached());
}

TEST_P(EveryRestaurant, ALessonLeadsToWhateverIsNewOnTheMenu) {
    if (isOfEvent()) GTEST_SKIP() << "the levels of events have no lessons";
    copyTemplate("FirstScreenObjects/CommonPanelHandler");
    std::set<std::string> parts;
    const auto kitchen = Resources::json("art/restaurant" + std::to_string(GetParam()) + "/kitchen");
    // Items that are part of some dish matter here; the levels at which they come are those where
    // something new is on the menu. Two items of one level share one entry in the set.
    for (const Json& dish : kitchen->at("dishes")) parts.insert(dish.at("items").begin(), dish.at("items").end());
    std::set<int> levels;
    for (const ItemMaster& item : loadItems(GetParam()))
        if (parts.contains(item.ItemID)) levels.insert(item.MinimumLevelRequiredForUpgrade);
    levels.erase(firstLevel());
    // Without this an empty set would skip the loop and the test would pass unseen.
    EXPECT_FALSE(levels.empty());
    for (int level : levels) {
        SCOPED_TRACE(level);
        // Not done by open(), which would also record the level as completed and raise the
        // progress to 12 at least.
        MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, level);
        MyDB::SETDATA(DBKeys::LastTruckUnlocked, GetParam());
        load(level, 1);
        followUntil([] { return GameController::instance->isGameStarted; }, 120);
        EXPECT_EQ(SPrefs::GetInt("Lesson_NewDish"), level);
        EXPECT_TRUE(until([] { return GameController::instance->totalDishServed > 0; }, 3));  // it has landed
    }
}

TEST_P(EveryRestaurant, UpgradesAreSeenWhereTheyAreSoldAndInTheKitchen) {
    open(lastLevel());
    ASSERT_TRUE(until([] { return GameController::instance->upgradeData != nullptr; }, 5));
    auto kitchen = [] {
        // A second kitchen is built beneath an inactive node, its pictures are read and it is
        // destroyed, so the running one isn't disturbed.
        Node& unseen = Scenes::all().add("Unseen");
        unseen.setActive(false);
        kitchen::build(unseen, GetParam());
        std::vector<std::vector<std::string>> looks;
        for (auto* picture : unseen.allBelow<Picture>(true)) looks.push_back(picture->look());
        unseen.destroy();
        return looks;
    };
    auto onShelf = [](const ItemMaster& item, int level) {
        return std::pair(lookAt(level, item.ItemUpgradeSprite), item.RosetteAt.empty() ? "" : rosetteFor(level));
    };
    auto before = kitchen();
    for (const ItemMaster& item : loadItems(GetParam()))
        for (int level : {1, 2}) {
            // An item keeps its level 2 when the next one's turn comes, so each look is compared
            // with the one just before, a single step away. exchange() stores it for the next
            // round.
            GameController::instance->upgradeData->upgradesInfo[item.ItemID] = level;
            auto now = kitchen();
            EXPECT_TRUE(now != std::exchange(before, now)) << item.ItemID;
            EXPECT_NE(onShelf(item, level), onShelf(item, level - 1)) << item.ItemID;
        }
    // By now before shows the kitchen with each item at level 2. A picture that consists of the
    // rosette alone would be found here.
    EXPECT_EQ(std::ranges::count(before, std::vector{rosetteFor(2)}), 0) << "a medal beside an ornament";
}

// So nothing sticks out behind heads or into what stands beside it.
TEST_P(EveryRestaurant, UpgradedWareIsNoLargerThanBefore) {
    const std::string folder = "art/restaurant" + std::to_string(GetParam()) + "/";
    const auto upgraded = Resources::json(folder + "upgraded");
    for (auto& [picture, steps] : upgraded->items())
        for (const std::string step : steps)
            EXPECT_EQ(Drawing::naturalSize(folder + step), Drawing::naturalSize(folder + picture)) << step;
}

TEST_P(EveryRestaurant, AFingerFindsUpgradedWareWhereItWas) {
    auto reaches = [] {
        std::map<std::string, Vec2> reaches;
        open(lastLevel());
        for (auto* router : Scenes::every<TapRouter>()) reaches[router->ThisObjectName] = router->node().size();
        return reaches;
    };
    const auto before = reaches();
    buyAll();
    auto after = reaches();
    for (auto& [thing, reach] : before) EXPECT_EQ(after[thing], reach) << thing;
}

TEST_P(EveryRestaurant, FirstLevelIsWon) { EXPECT_TRUE(wins(firstLevel())); }

TEST_P(EveryRestaurant, LastLevelIsWon) {
    buyAll();
    EXPECT_TRUE(wins(lastLevel()));
}

// On a tablet and on phones of either end, nothing lies on a dish that a guest asks for, and no bubble is cut off.
TEST_P(EveryRestaurant, TheTallestOrderCanBeRead) {
    orderTheTallest();
    auto isDish = [](const Graphic& it) { return it.node().above<TotalCoinsForFood>() != nullptr; };
    auto isPaper = [](const Graphic& it) { return it.node().name == "Paper"; };
    for (ScreenShape shape : {ScreenShape{1024, 768}, {1136, 640}, {1600, 720}}) {
        Drawing::resize(shape);
        step(2);
        SCOPED_TRACE(std::to_string(shape.width) + "x" + std::to_string(shape.height));
        if (const char* folder = std::getenv("PICTURES"))
            Drawing::save(std::string(folder) + "/" + std::to_string(GetParam()) + "_" + std::to_string(shape.width) +
                          ".png");
        for (auto* bubble : Scenes::every<Adjust_Character_Items>()) {
            const Rect paper = areaOf(bubble->paper->node());
            EXPECT_EQ(paper.common(Rect::around({}, Screen::visible())), paper);
        }

        // The same frame is drawn three times: whole, dishes alone, and dishes on their paper. The
        // paper is needed for the comparison, since it shines through the soft edges of a dish,
        // which would otherwise count as covered.
        const auto whole = Drawing::pixels(), dishes = Drawing::pixels(isDish),
                   orders = Drawing::pixels([&](const Graphic& it) { return isDish(it) || isPaper(it); });
        const uint32_t nothing = dishes.front();
        std::vector<size_t> covered;
        for (size_t i = 0; i < whole.size(); ++i)
            if (dishes[i] != nothing && whole[i] != orders[i]) covered.push_back(i);
        if (covered.empty()) continue;
        std::string topmost;
        // Each thing that is shown gets drawn alone. The last one that leaves a mark on the first
        // covered pixel is named, which takes the list to be in the order of drawing.
        for (const Drawing::Shown& it : Drawing::shown())
            if (it.seen() && Drawing::pixels([&](auto& other) { return &other == it.graphic; })[covered[0]] != nothing)
                topmost = it.node->name;
        ADD_FAILURE() << "'" << topmost << "' lies on a dish, of which it hides " << covered.size() << " pixels";
    }
}

// For tools/kitchen_pictures.
TEST_P(EveryRestaurant, DISABLED_Pictures) {
    const std::string name = std::to_string(GetParam());
    open(firstLevel());
    begin([] { step(); });
    wait(6);
    picture(name + "_first");
    buyAll();
    open(lastLevel());
    keepBusy([](LevelConfig&) {});
    GameController::instance->SetMainConstraint(200);
    struct Enough {};
    int frame = 0;
    auto look = [&] {
        step();
        // At 60 frames a second this takes pictures after 11, 22 and 33 seconds. The third falls
        // on the last frame, so it must come before the throw.
        if (++frame % (11 * 60) == 0) picture(name + "_busy" + std::to_string(frame / (11 * 60)));
        if (frame == 33 * 60) throw Enough{};
    };
    EXPECT_THROW(cook(.5f, look), Enough);
    for (auto& [screen, shape] : {std::pair{"_tablet", ScreenShape{1024, 768}}, {"_wide", {1422, 640}}}) {
        Drawing::resize(shape);
        step(2);
        Drawing::waitForPictures();
        Drawing::draw();
        EXPECT_TRUE(Drawing::save(std::string(std::getenv("PICTURES")) + "/" + name + screen + ".png"));
    }
}

static std::vector<int> restaurantsWithLessons() {
    std::vector<int> all = restaurantsWithTaps();
    std::erase(all, EventRestaurant::number);
    return all;
}
static std::string nameOfCase(const testing::TestParamInfo<int>& info) {
    return "restaurant" + std::to_string(info.param);
}
INSTANTIATE_TEST_SUITE_P(, EveryRestaurant, testing::ValuesIn(restaurantsWithTaps()), nameOfCase);
INSTANTIATE_TEST_SUITE_P(, EveryFirstLesson, testing::ValuesIn(restaurantsWithLessons()), nameOfCase);
