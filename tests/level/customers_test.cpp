// Customers, what they wait for and pay, and who gets a dish.
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "kitchen/aids/constraint_highlight.h"
#include "kitchen/reward_flights.h"
#include "kitchen/serving_flight.h"
#include "kitchen/spare/kitchen_parts.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "level/customers/combo.h"
#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/level_fixture.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_end.h"
#include "level/spare/calls.h"
#include "level/spare/level_parts.h"
#include "platform/audio/audio.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/scene/clip.h"
#include "platform/ui/input.h"
#include "rewards/achievements.h"
#include "shell/popups/popup.h"
#include "shell/widgets/guest.h"

// A failed comparison names them.
void PrintTo(CustomerMaster* guest, std::ostream* out) { *out << (guest ? guest->node().name : "nobody"); }

namespace {

// A second number of zero adds no digit, so {1, 0} is served as 1 and not as 10.
constexpr OrderItem roti{1, 0}, chole{1, 2};  // item codes "1" and "12"

struct Customers : RunningLevel {
    // The level with these orders, at the moment at which the first `count` customers wait. They wait for 20 seconds.
    static void play(int level, std::vector<Order> orders, int count = 1, LevelTarget target = LevelTarget::COINS) {
        // The level is loaded first, since everything below overwrites the configuration that
        // loading brings.
        load(level, 1);
        GameController& game = *GameController::instance;
        LevelConfig& asked = config();
        asked.levelTarget = target;
        asked.mainConstraint = MainConstraint::CUSTOMERS;
        asked.constraintValue = 20;
        asked.specialConstraint = SpecialConstraint::NO_CONSTRAINT;
        asked.orders = std::move(orders);
        asked.customerWaitTime = 20;
        asked.nextCustomerTime = 0;
        game.SetMainConstraint(20);
        // The target is far above what the orders of these tests pay, so that no coin test ends by
        // winning. Tests that want to win set a target of their own.
        game.TargetValue = 1000;
        // ASSERT_TRUE can only stand in a function that returns nothing, which is why the tests
        // fetch their customers through waiting() instead of getting them from here.
        ASSERT_TRUE(until([&] { return waiting().size() == size_t(count); }));
        wait(.5f);  // their orders open
        // Patience has been running since the customers arrived. Filling it up again makes the
        // full 20 seconds begin when play returns, and the waits in the tests count from there.
        for (CustomerMaster* customer : waiting()) customer->ResetFillers();
    }
    static std::vector<CustomerMaster*> waiting() {
        std::vector<CustomerMaster*> customers;
        for (auto& figure : CustomerFoodServeHandle::instance->ActiveCustomers)
            customers.push_back(figure->get<CustomerMaster>());
        return customers;
    }
    // Sets how much patience is left, as a fraction of 1, and holds it there; the customer doesn't
    // go away. The reset has to come first, or it would overwrite the fraction.
    static void leave(CustomerMaster& customer, float patience) {
        customer.ResetFillers();
        customer.IsInTutorial = true;  // the clock stands still for it
        customer.MyFillAmount = patience;
    }
    // Puts a dish on a plate and taps it.
    static MoveToDestinationItem& serve(const char* code, size_t plate = 0) {
        // A plate number beyond the station's list throws instead of reading past its end.
        Animator& dish = *NonAutoItemScript::instance->Plates.at(plate);
        dish.node().setActive(true);
        step(2);
        // One side is made a std::string so that the texts are compared and not two addresses.
        // Code 1 is shown as the plain item, any other code as one with a topping.
        kitchen::become(dish, code == std::string("1") ? "RawItemOnPlate" : "ToppingOne", code);
        step(2);
        auto& serving = dish.node().need<MoveToDestinationItem>();
        serving.SetIntrectable(true);
        // The press is handed to the plate directly, with an empty event, so no screen position is
        // involved. The plate is returned while its dish is still on the way, for tests that look
        // at the flight.
        serving.onPress({});
        return serving;
    }
};

}  // namespace

TEST_F(Customers, HaveClothesForEveryClimate) {
    std::set<std::string> climates;
    // The climates come from the restaurants file, so a climate added there fails here until each
    // person has pictures for it.
    Resources::use("restaurants", [&](const Json& file) { file.at("Climates").get_to(climates); });
    EXPECT_GT(climates.size(), 1u);
    for (const std::string& climate : climates)
        for (const std::string person : people) {
            Node& puppet = Scenes::root().add("puppet");
            buildPuppet(puppet, "art/customers/" + person + "/" + climate, nullptr);
            EXPECT_GT(puppet.childCount(), 10) << person << " has nothing for " << climate;
            // A part whose picture has no width counts as missing, even if the part itself was
            // built.
            for (auto* part : puppet.allBelow<Picture>())
                EXPECT_GT(part->node().size().x, 0) << climate << part->node().name;
        }
}

TEST_F(Customers, AreTwelveEverywhereAndSomebodyNewComesUntilLate) {
    std::set<std::string> met;
    int lastNew = 0;
    for (int restaurant = 1; restaurant <= numbering().TruckLength(); ++restaurant) {
        const std::vector<std::string> guests = guestsOf(restaurant);
        EXPECT_EQ(std::set(guests.begin(), guests.end()).size(), 12u) << restaurant;
        const size_t before = met.size();
        met.insert(guests.begin(), guests.end());
        // The set only grows when a restaurant brings somebody who wasn't met before. The last
        // such restaurant has to lie beyond the 35th, and by the end all people must have been
        // met.
        if (met.size() > before) lastNew = restaurant;
    }
    EXPECT_EQ(met.size(), people.size());
    EXPECT_GT(lastNew, 35);
}

// ------------------------------------------------------------------ Patience

TEST_F(Customers, ShowTheirMoodAndLeave) {
    play(12, {{{roti}}});
    CustomerMaster& customer = *waiting().front();
    int lost = 0;
    GameDelegates::onCustomerLeave.add([&](CustomerMaster&) { ++lost; });
    int left = GameController::instance->mainconstraintvalue;
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Idle);
    // Of 20 seconds of patience 9.2 are gone here, and the customer is sad; after 8 more, at 17.2,
    // it is angry.
    wait(9.2f);
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Sad);
    wait(8);
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Angry);
    holdTime("a popup");
    // These 10 seconds would exhaust the 2.8 that are left if they counted. Nobody is lost until
    // the 3 seconds after the popup, which bring the sum to 20.2.
    wait(10);
    releaseTime("a popup");
    EXPECT_EQ(lost, 0);
    wait(3);
    EXPECT_EQ(lost, 1);
    EXPECT_EQ(customer.node().tag, "Untagged");  // still there, but nobody serves it any more
    wait(1);
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Walk2);
    // In a level limited by its customers, one who leaves unserved uses up one of them.
    EXPECT_EQ(GameController::instance->mainconstraintvalue, left - 1);
}

TEST_F(Customers, GrowImpatientAgainAfterACandy) {
    play(12, {{{roti}}});
    SPrefs::SetInt(DBKeys::CandyBoosterStorage, 1);
    CustomerMaster& customer = *waiting().front();
    wait(9.2f);
    // The candy is given to a customer who is already sad. Two seconds later the mood is back to
    // idle, and nine more make it sad again, so the candy refills patience but doesn't stop the
    // clock.
    CustomerFoodServeHandle::instance->FindCustomerWithLowestFillRateForCandy();
    wait(2);
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Idle);
    wait(9);
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Sad);
}

TEST_F(Customers, LeaveWithTheirCompanions) {
    play(12, {{{roti}}});
    Node& customer = waiting()[0]->node();
    // The dog is a child of the customer with an animator and handle of its own. It sets off a
    // little later than its owner: still idle after 0.6 s, walking after 0.8 s.
    Node& dog = customer.build("Dog", [](Node& node) {
        node.attach<Animator>(ClipSet::parse("clip Idle 0\nclip Walk 1 loop", "dog"), "Idle");
        node.attach<CharacterAnimationHandle>();
    });
    customer.need<CharacterMovement>().MoveToDestinationSpot();
    wait(.6f);
    EXPECT_TRUE(dog.need<Animator>().in("Idle"));
    wait(.2f);
    EXPECT_TRUE(dog.need<Animator>().in("Walk"));
    EXPECT_EQ(customer.need<CustomerMaster>().CurrentState, CustomerMaster::Walk) << "who has just come isn't cross";
}

TEST_F(Customers, OfBeginnersWaitForEver) {
    play(5, {{{roti}}});
    CustomerMaster& customer = *waiting().front();
    // Twice the waiting time of 20 s goes by, and the customer is neither sad nor gone and can
    // still be served.
    wait(40);
    EXPECT_EQ(customer.node().tag, "ActiveCustomer");
    EXPECT_EQ(customer.CurrentState, CustomerMaster::Idle);
    EXPECT_EQ(customer.FoodItemContainer->patience->sprite(), "art/kitchen/patience_yellow");
    serve("1");
    wait(1);
    EXPECT_TRUE(customer.IsCustomerSatisfied);
}

TEST_F(Customers, WhoComesBeforeItsOrderStillGetsIt) {
    play(12, {{{roti}}});
    // This customer is spawned directly, without an order from the level, so it stands there with
    // its bubble closed until an item is put into it.
    Node* early = CharacterSpawner::instance->SpawnCharacter(18, 20);
    ASSERT_TRUE(until([&] { return early->tag == "ActiveCustomer"; }));
    wait(1);
    auto& bubble = early->need<CustomerMaster>().FoodItemContainer;
    EXPECT_FALSE(bubble->node().active());
    CustomerFoodServeHandle::instance->SpawnItemInCustomerBox(1, 0, *early);
    wait(.1f);
    EXPECT_TRUE(bubble->node().active());
}

// ------------------------------------------------------------------ Serving

TEST_F(Customers, TheLeastPatientIsServedFirst) {
    play(12, {{{roti}}, {{roti, roti}}}, 2);
    auto customers = waiting();
    auto& serving = *CustomerFoodServeHandle::instance;
    // Each call takes the dish it finds, so the same question gets a new answer every time. The
    // customer at 0.4 gets both its rotis first, then the one at 0.7 gets its own, and the fourth
    // call finds nobody.
    auto next = [&] {
        Node* dish = serving.FindItemWhoNeedsIT("1");
        return dish ? dish->above<CustomerMaster>() : nullptr;
    };
    leave(*customers[0], .7f);
    leave(*customers[1], .4f);
    EXPECT_EQ(next(), customers[1]);
    EXPECT_EQ(next(), customers[1]);
    EXPECT_EQ(next(), customers[0]);
    EXPECT_EQ(next(), nullptr);
    EXPECT_EQ(serving.FindItemWhoNeedsIT("12"), nullptr);
    // A plate with nothing on it still bears this name, which must not match any order.
    EXPECT_EQ(serving.FindItemWhoNeedsIT("Plate"), nullptr);
}

TEST_F(Customers, PayTheDishAndATipForPatience) {
    // The two values lie on either side of the limit for a tip: at 0.5 only the price is paid, at
    // 0.6 one coin more.
    for (float patience : {.5f, .6f}) {
        play(12, {{{roti, chole}}});
        CustomerMaster& customer = *waiting().front();
        GameController& level = *GameController::instance;
        int price = 0;
        // The price is added up before serving, while both dishes are still in the bubble.
        for (Node* dish : customer.FoodItemContainer->GetItemHolders())
            price += dish->need<TotalCoinsForFood>().TotalCoins;
        EXPECT_GT(price, 0);
        serve("12", 0);
        wait(1);
        EXPECT_GT(customer.MyFillAmount, .95f);  // it has something to eat, and waits anew
        EXPECT_EQ(customer.myOrder.orderItems, std::vector{roti});
        // The first dish has filled the patience up again, so the fraction that decides on the tip
        // can only be set now, before the last dish.
        leave(customer, patience);
        serve("1", 1);
        wait(.6f);
        EXPECT_TRUE(customer.IsCustomerSatisfied);
        wait(2);
        bool tip = patience > .55f;
        EXPECT_EQ(level.AchievedTargetValue, price + tip);
        EXPECT_EQ(level.earnedTips, tip);
        EXPECT_EQ(GetDishServerd(level), 2);
        EXPECT_EQ(GetCustomerServerd(level), 1);
    }
}

TEST_F(Customers, DishesAndLikesCountWhenTheyLand) {
    play(12, {{{roti}}}, 1, LevelTarget::LIKES);
    serve("1");
    // One second after the tap the like is still on its way and must not count; after two it has
    // landed. The same holds for dishes in the second half.
    wait(1);
    EXPECT_EQ(GameController::instance->AchievedTargetValueLikes, 0);
    wait(1);
    EXPECT_EQ(GameController::instance->AchievedTargetValueLikes, 1);
    play(12, {{{roti}}}, 1, LevelTarget::DISHES);
    serve("1");
    wait(1);
    EXPECT_EQ(GameController::instance->AchievedTargetValueDish, 0);
    wait(1);
    EXPECT_EQ(GameController::instance->AchievedTargetValueDish, 1);
}

TEST_F(Customers, ADishWaitsInTheAirWhileTheGameIsPaused) {
    Drawing::openOffscreen({1136, 640});
    play(12, {{{roti}}});
    auto& plate = serve("1");
    // After 0.2 s the dish is in mid-flight, so a place that stays the same through the pause
    // shows that it really stopped there.
    wait(.2f);
    Vec2 place = plate.node().worldPosition();
    holdTime("the pause");
    wait(3);
    EXPECT_EQ(plate.node().worldPosition(), place);
    EXPECT_TRUE(plate.Move);
    EXPECT_NE(Input::reached(Screen::fromWorld(place)), &plate.node());  // it is in no finger's way
    releaseTime("the pause");
    wait(.5f);
    EXPECT_FALSE(plate.Move);
    // After the flight the plate is back at its own origin under its old name, ready for the next
    // dish.
    EXPECT_EQ(plate.node().position(), Vec2{});
    EXPECT_EQ(plate.node().name, "Plate");
    EXPECT_TRUE(waiting().front()->IsCustomerSatisfied);
}

// ------------------------------------------------------------------ Boosters and combos

TEST_F(Customers, CoinsFlyAlsoWhileTheGameIsPaused) {
    play(12, {{{roti}}});
    GameController& level = *GameController::instance;
    const int before = level.AchievedTargetValue;
    holdTime("a popup");
    Scenes::root().add("Tip", {0, 100}).attach<MoveCoins>(7);
    // The coins land between 0.4 and 0.5 s although time is held, and the amount is added on
    // landing, not at the start.
    wait(.4f);
    EXPECT_EQ(level.AchievedTargetValue, before);
    wait(.1f);
    EXPECT_EQ(level.AchievedTargetValue, before + 7);

    Node& coin = RewardFlights::instance->addFlyer("art/kitchen/coin_1", {});
    bool landed = false;
    // The destination comes before the point in between: the coin flies to {0, 100}, rests there,
    // and goes on to {300, 200}. The callback runs at the end of the second part.
    TweenMovement::InitializeMovements(coin, {300, 200}, {0, 100}, TweenMovement::Sequence, [&] { landed = true; });
    wait(.6f);
    EXPECT_EQ(coin.worldPosition(), (Vec2{0, 100}));  // it rests in the middle
    wait(1);
    EXPECT_TRUE(landed);
    EXPECT_EQ(coin.worldPosition(), (Vec2{300, 200}));
    releaseTime("a popup");
}

TEST_F(Customers, MagicDoesNotPayForADishThatIsAlreadyInTheAir) {
    play(12, {{{roti, roti}}});
    CustomerMaster& customer = *waiting().front();
    // Both dishes are rotis, so the price of the first stands for either of them.
    int price = customer.FoodItemContainer->GetItemHolders().front()->need<TotalCoinsForFood>().TotalCoins;
    MyDB::SETDATA(DBKeys::InstaServeBoosterStorage, 2);
    serve("1");
    wait(.2f);
    CustomerFoodServeHandle::instance->InstaServeBooster();
    // Two boosters are in store and one must be left at the end, which shows that the second call
    // neither served nor used up anything.
    CustomerFoodServeHandle::instance->InstaServeBooster();  // a second tap at once is none
    wait(4);
    EXPECT_EQ(GameController::instance->AchievedTargetValue, 2 * price + 2);  // a coin of its own, and the tip
    EXPECT_EQ(GameController::instance->totalCustomerServed, 1);
    EXPECT_EQ(GameController::instance->totalCustomerLost, 0);
    EXPECT_EQ(saved(DBKeys::InstaServeBoosterStorage), 1);
}

TEST_F(Customers, BoostersPassOverAGuestWhoseLastDishIsInTheAir) {
    play(12, {{{roti}}, {{chole}}}, 2);
    for (const char* booster : {DBKeys::InstaServeBoosterStorage, DBKeys::CandyBoosterStorage})
        MyDB::SETDATA(booster, 1);
    // By patience alone the first guest would be chosen, with 0.4 against 0.6. But its only dish
    // is already flying, so candy and magic both have to go to the second.
    waiting()[0]->setPatience(.4f);
    waiting()[1]->setPatience(.6f);
    CustomerMaster& other = *waiting()[1];
    serve("1");
    wait(.2f);
    CustomerFoodServeHandle::instance->FindCustomerWithLowestFillRateForCandy();
    EXPECT_TRUE(other.movingCandy);
    CustomerFoodServeHandle::instance->InstaServeBooster();
    EXPECT_TRUE(other.IsCustomerSatisfied);
}

TEST_F(Customers, AGuestLikesAllDishesOnce) {
    play(12, {{{roti, chole}}}, 1, LevelTarget::LIKES);
    MyDB::SETDATA(DBKeys::InstaServeBoosterStorage, 1);
    // Magic serves both dishes of the order in one go, and still the guest leaves a single like.
    CustomerFoodServeHandle::instance->InstaServeBooster();
    wait(4);
    EXPECT_EQ(GameController::instance->AchievedTargetValueLikes, 1);
}

TEST_F(Customers, ADishThatIsInTheAirWhenTimeIsUpStillWins) {
    play(12, {{{roti}}}, 1, LevelTarget::DISHES);
    GameController& level = *GameController::instance;
    // The rule is changed from customers to time only after play, which needs its own rule to
    // bring the customer in. The countdown is then started by hand, since the level didn't begin
    // with one.
    config().mainConstraint = MainConstraint::TIME;
    level.TargetValue = 1;
    level.SetMainConstraint(2);
    level.run(level.MainConstraintTimeCount());
    ASSERT_TRUE(until([&] { return level.mainconstraintvalue == 1; }, 2));
    // The serving starts about 0.3 s before the end, too late to land in time. The level has to
    // wait for the flight, count the dish and finish without offering an extra chance.
    wait(.7f);
    auto& plate = serve("1");
    ASSERT_TRUE(until([&] { return level.mainconstraintvalue == 0; }, 2));
    EXPECT_TRUE(plate.IsServing());
    ASSERT_TRUE(until([] { return GameCompleteManager::instance->IsGameCompleted; }, 6));
    EXPECT_EQ(ExtraChanceScript::instance->openCount, 0);
}

TEST_F(Customers, QuickServingPaysMoreAndMore) {
    play(12, {{{roti}}});
    Node& dish = *waiting().front()->FoodItemContainer->GetItemHolders().front();
    ComboHandler& combo = *ComboHandler::instance;
    copyTemplate("FirstScreenObjects/SoundManager");
    // The coins are running totals. The third, fourth and fifth dish of a streak add 10, 25 and
    // 40, which makes 75; then the streak begins anew, so two dishes add nothing and the eighth
    // adds 10 again.
    struct {
        int coins;
        std::vector<std::string> heard;
    } dishes[] = {{0, {}},          {0, {}},  {10, {"Combo1"}}, {35, {"Combo2"}},
                  {75, {"Combo3"}}, {75, {}}, {75, {}},         {85, {"Combo1"}}};
    for (auto& [coins, heard] : dishes) {
        // Asking for the sounds also clears them, so this call drops what was begun earlier and
        // the one below returns only what this dish set off.
        Audio::begun();
        combo.StartBooster(dish);
        wait(2.8f);
        EXPECT_EQ(combo.TotalComboCoins, coins);
        auto begun = Audio::begun();
        std::erase_if(begun, [](auto& clip) { return !clip.starts_with("Combo"); });
        EXPECT_EQ(begun, heard);
    }
    // A streak outlasts the 2.8 s between dishes but not half a second more: 3.3 s after the last
    // dish the count is back to zero.
    wait(.5f);
    EXPECT_EQ(combo.boostCount, 0);
    EXPECT_FALSE(combo.comboParent->active());
    EXPECT_EQ(combo.total3XComboCreated, 4);
    EXPECT_EQ(combo.total5XComboCreated, 1);
    EXPECT_EQ(GameController::instance->GetTotalCoinsAchievedAsPerTarget(), 85) << "what the team's quest counts";
}

// ------------------------------------------------------------------ The dustbin, and rules

TEST_F(Customers, OneThingAtATimeFliesIntoTheDustbin) {
    play(12, {{{chole}}});
    auto& first = serve("1", 0);
    auto& second = serve("1", 1);
    // Both are thrown at the same moment, but only the first flies. The second stays on its plate
    // and can be thrown once the first is gone.
    for (auto* plate : {&first, &second}) kitchen::throwDishAway(plate->node());
    // The topping passes over the dish in flight and lands on the second, whose code becomes 11.
    // That also proves that the second was left as food.
    NonAutoItemScript::instance->AddStartTopings("ToppingTwo", "11", "11", nullptr);  // not on what is thrown away
    wait(.5f);
    EXPECT_EQ(first.node().name, "Gameobject");
    EXPECT_TRUE(AchievementStaticClass::IsUseDustbin);
    EXPECT_TRUE(first.node().need<Animator>().in("Idle"));
    EXPECT_EQ(second.node().name, "11");
    kitchen::throwDishAway(second.node());
    wait(.5f);
    EXPECT_EQ(second.node().name, "Gameobject");
}

TEST_F(Customers, TwoBrokenRulesAreShownAsOne) {
    play(12, {{{roti}}});
    auto& stoves = NonAutoItemScript::instance->Fryers;
    // The rule is broken at several stoves before the first showing is over. Time is held at once,
    // and after 2.5 s the spotlight is gone and the extra chance is offered for it.
    for (auto& stove : stoves) ConstraintMover::instance->StartMoving(stove->node());
    EXPECT_TRUE(timeHeld());
    wait(2.5f);
    EXPECT_EQ(Scenes::find("Spotlight"), nullptr);
    const ExtraChanceScript& chance = *ExtraChanceScript::instance;
    // Either size of the panel will do; the test only asks that one of them is open.
    EXPECT_TRUE(chance.extraChanceBigPanel.popup->isPopupOn || chance.extraChanceSmallPanel.popup->isPopupOn);
    EXPECT_EQ(chance.currentTypeSelected, ExtraChanceScript::ExtraChanceType::Constraint);
}

// The donut kitchen's clocks hang over the food.
TEST_F(Customers, NothingHidesWhatHasBurnt) {
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, 5);
    play(165, {{{{0, 0}}}});
    NonAutoItemScript& station = *NonAutoItemScript::instance;
    station.ItemOnFryer(nullptr);
    Node& clock = *station.TimerHolder[0];
    ConstraintMover::instance->StartMoving(station.Fryers[0]->node());
    // The clock is shrunk to nothing rather than switched off, and it has to be back at full size
    // once the showing is over, 2.6 s after it began.
    EXPECT_EQ(clock.scale(), Vec2{});
    wait(.8f);
    picture("burnt_donut");
    wait(1.8f);
    EXPECT_EQ(clock.scale(), (Vec2{1, 1}));
}
