// The boosters that a player can tap in a level: serve one customer at once, serve all, or give one its patience back.
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/boosters.h"
#include "core/state/boosters_used.h"
#include "core/state/level_deeds.h"
#include "core/telemetry.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/reward_flights.h"
#include "level/customers/combo.h"
#include "level/customers/customer.h"
#include "level/customers/customer_pool.h"
#include "level/customers/order_bubble.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/pause_menus.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "rewards/candy/flying_candy.h"
#include "rewards/daily_tasks.h"

// Two taps within half a second are one, and while the level stands still or after its time there is nobody to serve.
bool CustomerFoodServeHandle::BoosterTapValidation() {
    // A refused tap doesn't prolong the pause: after a tap at 10.0 one at 10.3 is refused, and one
    // at 10.5 counts. Serving one and serving all share this pause, and it starts before the stock
    // is looked at.
    if (timeHeld() || GameController::instance->mainconstraintvalue <= 0 || gameTime() < boostersFrom_) return false;
    boostersFrom_ = gameTime() + .5;
    return true;
}

// Flies from the booster's button to a customer, and bursts there.
static void flyMagic(const Ref<Button>& button, const std::string& sprite, const CustomerMaster& customer,
                     float seconds, std::function<void()> landed) {
    // The goal is measured once, at the start, so the flight doesn't follow a customer who walks
    // off meanwhile.
    Vec2 chest = Screen::fromWorld(customer.node().worldPosition()) + Vec2{0, 110};
    Node& magic = RewardFlights::instance->addFlyer(sprite, Screen::toWorld(button->node().worldPosition()));
    magic.setSize({56, 56});
    magic.add("Trail").attach<Particles>("trail");
    tween::jump(magic, chest, -90, 1, seconds).done([&magic, landed = std::move(landed)] {
        playEffect(&SoundManager::CommonTap);
        // Only the picture goes at once. The node has to stay for another second, because the
        // stars are its children and would go with it.
        magic.need<Picture>().visible = false;
        magic.add("Stars").attach<Particles>("stars");
        magic.destroyAfter(1);
        landed();
    });
}

// The callers come here only after they have found a customer, so a tap that helps nobody doesn't
// use up a booster.
static void countBooster(const char* key, int& uses) {
    MyDB::ChangeBalance(key, -1);
    ++uses;
    GameController::instance->SetGameplayBoosters();
    countForDailyTask(DBKeys::DailyTaskKeyAnyBooster, 1);
    SpringBoosterCountCollecter::AddScore(10);
}

// A dish that is already on its way here has been paid for.
static std::vector<Node*> dishesToCome(const CustomerMaster& customer) {
    auto dishes = customer.FoodItemContainer->GetItemHolders();
    // This thins out the returned list only; the dish itself stays in the bubble.
    std::erase_if(dishes, [](Node* dish) { return dish->tag == "Untagged"; });
    return dishes;
}

static bool isWaiting(const CustomerMaster& customer) {
    // A customer whose last dishes are all on their way is not waiting, even though not yet
    // satisfied. A true result also means that dishesToCome() has at least one entry, which
    // serveByMagic() relies on.
    return !customer.IsCustomerSatisfied && !dishesToCome(customer).empty();
}

// Finds the waiting customer with the smallest fill amount among those that fits() accepts, or
// null when there is none. On a tie the one found first stays.
template <class Fits>
static CustomerMaster* leastPatient(Fits fits) {
    CustomerMaster* least = nullptr;
    for (Node* figure : Scenes::tagged("ActiveCustomer")) {
        auto& customer = figure->need<CustomerMaster>();
        if (!isWaiting(customer) || !fits(customer)) continue;
        if (!least || customer.MyFillAmount < least->MyFillAmount) least = &customer;
    }
    return least;
}

CustomerMaster* CustomerFoodServeHandle::GetCustomerWithLowestFillAmount() const {
    return leastPatient([](auto&) { return true; });
}

// Serves all that the customer still waits for, and returns its price.
int CustomerFoodServeHandle::serveByMagic(CustomerMaster& customer, const std::function<void(Node&)>& served) {
    // The customer must pass isWaiting() beforehand, because the first of these dishes is used
    // below without a check.
    auto dishes = dishesToCome(customer);
    if (dishes.size() > 1) customer.ResetFillers();
    customer.IsRunUpdate = false;
    int coins = 0;
    for (Node* dish : dishes) {
        // Claimed before it is received, so that a finished dish from the kitchen can't be sent to
        // this place as well.
        dish->tag = "Untagged";
        coins += dish->need<TotalCoinsForFood>().TotalCoins;
        customer.receive(*dish);
        served(*dish);
        Adjust_Character_Items::popDish(*dish);
    }
    // popDish() merely starts a motion, so the first dish can still be asked where it is.
    customer.SpawnCoinParticle(1, dishes.front()->worldPosition());
    return coins;
}

void CustomerFoodServeHandle::InstaServeBooster() {
    if (!BoosterTapValidation()) return;
    // The stock is checked before a customer is looked for, so the panel opens even when nobody is
    // waiting.
    if (SPrefs::GetInt(DBKeys::InstaServeBoosterStorage) < 1)
        return OutOfBoosterScript::instance->OpenPanel(OutOfBoosterScript::Type::InstaServe);
    CustomerMaster* customer = GetCustomerWithLowestFillAmount();
    if (!customer) return;
    // Each dish goes to the combo handler, just as one claimed in FindItemWhoNeedsIT() does.
    int coins = serveByMagic(*customer, [](Node& dish) { ComboHandler::instance->StartBooster(dish); });

    GameController& level = *GameController::instance;
    playEffect(&SoundManager::SINGLE_CUSTOMER_MAGIC_BOOSTER_SPARKLE);
    // Nothing depends on the landing here, as the customer is sent off right away. The flight has
    // to start first, since it takes its goal from where the customer stands now.
    flyMagic(level.InstaServeBooster.button, BoosterKind::of(RewardType::InstaServe).picture(), *customer, .5f, [] {});
    customer->node().need<CharacterMovement>().MoveToDestinationSpot();
    level.AddCoinsToPocket(coins);
    countBooster(DBKeys::InstaServeBoosterStorage, useOfInstaServeBooster);
    SpringBoosterCountCollecter::IsInstaServeUsed = true;
    ++AchievementStaticClass::UsedInstaServeCounter;
    TestDocEntryLevelDoc::AddEntryForInGameBoosters(0, 0, 1);
}

void CustomerFoodServeHandle::FindAllActiveCustomersForMagicBooster() {
    if (!BoosterTapValidation()) return;
    if (SPrefs::GetInt(DBKeys::MagicBoosterStorage) < 1)
        return OutOfBoosterScript::instance->OpenPanel(OutOfBoosterScript::Type::MagicServe);

    GameController& level = *GameController::instance;
    // The chain runs on from one customer to the next, so these are kept outside the loop.
    int customers = 0, coins = 0, chain = 0;
    Node* last = nullptr;
    for (Node* figure : Scenes::tagged("ActiveCustomer")) {
        auto& customer = figure->need<CustomerMaster>();
        if (!isWaiting(customer)) continue;
        ++customers;
        // All these dishes make a chain of their own; a sixth one pays for the five before it.
        coins += serveByMagic(customer, [&](Node& dish) {
            last = &dish;
            // With eight dishes the sixth pays for five and starts again at 1, the eighth brings
            // the chain to 3, and the check after the loop pays for those three. With seven dishes
            // the chain ends at 2 and earns nothing more.
            if (++chain <= 5) return;
            ComboHandler::instance->GiveComboPrize(5, last);
            chain = 1;
        });
        auto& movement = figure->need<CharacterMovement>();
        // Unlike with the booster for one customer, each customer leaves when the magic lands.
        flyMagic(level.MagicBooster.button, BoosterKind::of(RewardType::MagicBooster).picture(), customer, .4f,
                 [&movement] { movement.MoveToDestinationSpot(); });
    }
    if (chain >= 3) ComboHandler::instance->GiveComboPrize(chain, last);
    // If nobody was waiting, the chain is still 0 and no prize was given, so the booster can be
    // kept.
    if (customers == 0) return;

    playEffect(&SoundManager::ALL_CUSTOMER_MAGIC_BOOSTER_SPARKLE);
    level.AddCoinsToPocket(coins);
    // This counts customers, not dishes: three customers with seven dishes between them pass on 3.
    level.AddTip(customers);
    countBooster(DBKeys::MagicBoosterStorage, useOfMagicServeBooster);
    tellDeed(EventGoalTarget::MagicDish_BoosterUse);
    SpringBoosterCountCollecter::IsMagicBoosterUsed = true;
    ++AchievementStaticClass::UsedMagicBoosterCounter;
    TestDocEntryLevelDoc::AddEntryForInGameBoosters(0, 1, 0);
}

// ------------------------------------------------------------------ Candy

static Node& flyCandy(const Ref<Button>& button, Vec2 to) {
    Node& candy =
        RewardFlights::instance->addFlyer("art/ui/boosters/candy", Screen::toWorld(button->node().worldPosition()));
    candy.setSize({56, 56});
    // The goal comes as a world position and is turned into a screen position for the flight.
    candy.attach<CandyMoveToDestination>().InitilizeME_First(Screen::fromWorld(to));
    return candy;
}

void CustomerFoodServeHandle::FindCustomerWithLowestFillRateForCandy() {
    // An empty stock leaves a message in the log here and opens no panel.
    if (SPrefs::GetInt(DBKeys::CandyBoosterStorage) < 1)
        return DebugClass::DebugNormalMessage("Candy Booster is Zero!");
    CustomerMaster* least = leastPatient([](const CustomerMaster& customer) {
        // Passes over customers who already have a candy at work or on its way, and those with a
        // full bar. Of three at .2 with a candy coming, .7 and 1, the one at .7 gets it.
        return !customer.ApplyCandyBooster && !customer.movingCandy && customer.MyFillAmount < 1;
    });
    if (!least) return DebugClass::DebugNormalMessage("No Suitable Customer Found for Candy Booster");

    least->GiveCandyToThisUser(
        flyCandy(GameController::instance->CandyBooster.button, least->FoodItemContainer->node().worldPosition()));
    playEffect(&SoundManager::SINGLE_CUSTOMER_MAGIC_BOOSTER_SPARKLE);
    // The candy is counted when it sets off, not when it arrives.
    countBooster(DBKeys::CandyBoosterStorage, useOfCandyBooster);
    countForDailyTask(DBKeys::DailyTaskKeyCandyBooster, 1);
    AchievementStaticClass::AddAmount(Achievements::UseCandy, 1, true);
    TestDocEntryLevelDoc::AddEntryForInGameBoosters(1, 0, 0);
}
