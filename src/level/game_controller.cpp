// Sets the level up and brings its customers in. What the player earns is counted in level_progress.cpp.
#include "level/game_controller.h"

#include <ranges>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/state/bonus_rounds.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/level_deeds.h"
#include "core/state/questions.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_definition.h"
#include "kitchen/aids/booster_icons.h"
#include "kitchen/aids/hint_hand.h"
#include "kitchen/serving_flight.h"
#include "kitchen/tap.h"
#include "level/customers/customer.h"
#include "level/customers/customer_marks.h"
#include "level/customers/customer_pool.h"
#include "level/customers/serving.h"
#include "level/kitchen_spawner.h"
#include "level/panels/level_start_panel.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_report.h"
#include "map/downloads/restaurant_content.h"
#include "rewards/free/mystery_box.h"

void GameController::onWake() {
    // This flag holds from waking to onDestroy(). The stake is set later, in CountAsBegun(), and
    // both are cleared together.
    UnderWay::level = true;
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    LoadLevel(play.ThiscurrentLevel());
    SetGameplayBoosters();
    if (BGMusic) BGMusic->PlayTruckMusic(kitchenInPlay());
    MyDB::SETDATA("FirstCheck", 1);  // 2 once it is won
    shuffleSpots();
}

// Opening a level doesn't come here by itself. This call sets the stake and moves the counters and
// winning rows on, so it belongs where the player really commits to the level.
void GameController::CountAsBegun() {
    UnderWay::stake = true;
    MysteryBoxStaticData::AddLevelCounter();
    EventsInLevel::started();
    GameCompleteManager::instance->EndRowUnlessWon();
    LevelCompleteScript::instance->beginStreakAnew();
}

void GameController::onDestroy() {
    UnderWay::level = UnderWay::stake = false;
    TestGameTime = 0;
}

// ------------------------------------------------------------------ What the level asks for

// Without a level the kitchen spawner leads back to the map.
void GameController::LoadLevel(int level) {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    MyLevel = LevelConfig::load(level, play.SubLevel);
    // What follows reads MyLevel without asking, so it must not be reached when nothing was
    // loaded.
    if (!MyLevel)
        return DebugClass::DebugNormalMessage("First assign " + std::to_string(level) + "-" +
                                              std::to_string(play.SubLevel));
    showTarget();
    showLimits();
    reportLevelEntry();
}

void GameController::showTarget() {
    Coin->setActive(asksFor(LevelTarget::COINS));
    Dishes->setActive(asksFor(LevelTarget::DISHES));
    Likes->setActive(asksFor(LevelTarget::LIKES));
    TargetValue = float(MyLevel->targetValue);
    showProgress();
}

void GameController::showLimits() {
    MainConstraintTime->setActive(isTimed());
    MainConstraintCustomer->setActive(!isTimed());
    // One number serves both kinds of level: the time in a timed one, otherwise the number of
    // customers, which LoadCustomers() uses as its count too.
    SetMainConstraint(MyLevel->constraintValue);

    SpecialConstraint->setActive(!hasRule(SpecialConstraint::NO_CONSTRAINT));
    SpecialConstraintNoBurn->setActive(hasRule(SpecialConstraint::NO_BURN));
    if (hasRule(SpecialConstraint::NO_BURN))
        DebugClass::DebugNormalMessage("============Special Constraint Applied=================No Burn");
    SpecialConstraintNoDusbin->setActive(hasRule(SpecialConstraint::NO_DUSTBIN));
    SpecialConstraintNoCustomerLeft->setActive(hasRule(SpecialConstraint::NO_CUSTOMER_LEFT));
}

// The kitchen's things take their values when they wake, so the spawner lets this end first.
Routine GameController::InitializeItemPriceAndUpgades() {
    const int restaurant = kitchenInPlay();
    // For a kitchen with a higher number than the local ones the routine waits until its items
    // have been loaded, and the callback puts them where the other branch does.
    if (restaurant > TrucksLevelMaintain::TrucksAvailableInLocal()) {
        co_await AssetBundleDownloader::LoadFromCacheTruckUpgrades(restaurant,
                                                                   [this](auto& items) { ItemsData = items; });
    } else {
        ItemsData = loadItems(restaurant);
    }
    if (restaurant == EventRestaurant::number) {
        // Event levels are numbered on from a starting level. If that were 1000, level 1003 would
        // be the event's level 3.
        const int level = AlwaysAliveScript::instance->ThiscurrentLevel() - EventRestaurant::startingGameLevel;
        upgrades_ = std::make_shared<UpgradeData>(EventDefinition::find(EventRestaurant::event)->ownUpgrades(level));
    } else {
        const UpgradeData* record = GameDataSave::instance->GetUpgradeData(restaurant);
        if (!record) throw std::runtime_error("there is no record of the kitchen's upgrades");
        // The level works on a copy, so changes to it during play don't reach the saved record.
        upgrades_ = std::make_shared<UpgradeData>(*record);
    }
    // This only points at what upgrades_ owns, so it has to be set again whenever upgrades_ is
    // replaced.
    upgradeData = upgrades_.get();
}

// The two spots in the middle come first.
void GameController::shuffleSpots() {
    auto& spots = CustomerPositions;
    // Chance decides which side comes first: the order is 1, 2, 0, 3 or its mirror image 2, 1, 3,
    // 0. hasFreeSpot() relies on the middle spots being the first two entries. With fewer than
    // four spots at() throws.
    if (randomFloat(0, 1) > .5f)
        CustomerRandomPositions = {spots.at(1), spots.at(2), spots.at(0), spots.at(3)};
    else
        CustomerRandomPositions = {spots.at(2), spots.at(1), spots.at(3), spots.at(0)};
}

std::string GameController::levelTitle() {
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    // An event is asked for before a bonus round, so it wins if both are on. Only an ordinary
    // level shows its sublevel.
    if (AlwaysAliveScript::instance->IsBuildEvent) return levelText(play.level - EventRestaurant::startingGameLevel);
    if (StaticGameVariables::BonusLevelOn)
        return withNumbers(words("Round {0}"), {BonusLevelStaticVariables::GetCurrentLevel()});
    return levelText(play.level, play.subLevel);
}

void GameController::SetHeader() { onLevelTextUpdate(levelTitle()); }

// ------------------------------------------------------------------ The start

void GameController::TurnOnBoostersIfSelected() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // Or-ing keeps a booster on that is on already, and makes it harmless that both
    // CheckForBoosters() and StartGame() call this.
    NoBurnBooster |= play.ThisNoBurn;
    TwoXBooster |= play.ThisTwoX;
    InstaCookBooster |= play.ThisInstaCook;
    AutoServeBooster |= play.ThisAutoServeBooster;
}

static void showBoosters() {
    if (auto& icons = BoosterHandler::Instance) icons->OnBoosterInitialize(false, true);
}

void GameController::CheckForBoosters() {
    TurnOnBoostersIfSelected();
    showBoosters();
    FoodHintCanvasScript::instance->StartAnimation();
}

void GameController::StartGame(float) {
    isGameStarted = true;
    SetHeader();
    SetGameplayIntractable(true);
    EventsIndexGeneratorOnCustomer::drawFor(*this);
    // This may start before the kitchen is ready, because the routine itself waits for that. In a
    // timed level the clock runs beside it.
    run(LoadCustomers());
    if (isTimed()) run(MainConstraintTimeCount());
    TurnOnBoostersIfSelected();
    // Asks for the player's choice rather than InstaCookBooster, which may have been on before.
    if (AlwaysAliveScript::instance->ThisInstaCook) tellDeed(EventGoalTarget::InstaCook_BoosterUse);
    if (auto& hint = GameplayHintIndicator::Instance) hint->OnGameStart();
}

void GameController::SetGameplayIntractable(bool interactable) {
    InputManager::RaiseOnSetInputButtonState(interactable);
}

Routine GameController::SetOffInputBlocker(float time) {
    // Counts real time, so the wait also ends while game time is held.
    co_await realSeconds(time);
    SetOffInputBlocker();
}

void GameController::EndCall() {
    DebugClass::DebugNormalMessage("EndCall");
    if (!AutoServeBooster) return;
    // Reaches the dishes that exist at this moment; one made later isn't started from here.
    for (auto* dish : Scenes::every<MoveToDestinationItem>()) dish->StartAutoServeBooster();
}

// ------------------------------------------------------------------ Customers

// In the first levels customers use the two spots in the middle only.
bool GameController::hasFreeSpot() const {
    // Up to level 3 only the first two entries count, which shuffleSpots() fills with the middle
    // spots; from level 4 on all of them do.
    size_t usable = AlwaysAliveScript::instance->ThiscurrentLevel() > 3 ? CustomerRandomPositions.size() : 2;
    return std::ranges::any_of(CustomerRandomPositions | std::views::take(usable),
                               [](auto& spot) { return spot->tag == "EmptySpot"; });
}

// Ends at once when a spot is free and otherwise looks again each second. It doesn't reserve the
// spot, so with several routines waiting another one may take it first.
Routine GameController::waitForFreeSpot() {
    while (!hasFreeSpot()) co_await seconds(1);
}

// Orders are handed out in their sequence, and then again from the first.
const Order& GameController::nextOrder(int customer, int& reused) const {
    // With three orders, customers 0 to 2 get orders 0 to 2, and later calls give 0, 1, 2, 0 as
    // the caller's counter goes up. The level needs at least one order, since the remainder is
    // taken by their number.
    int count = int(MyLevel->orders.size());
    if (customer < count) return MyLevel->orders[size_t(customer)];
    return MyLevel->orders[size_t(reused++ % count)];
}

// The worth is in the unit of the level's target. An order of two dishes that cost 30 together
// counts as 1 like, 2 dishes or 30 coins, and as 60 coins with the doubling booster.
int GameController::worthOf(const Order& order) const {
    if (asksFor(LevelTarget::LIKES)) return 1;
    if (asksFor(LevelTarget::DISHES)) return int(order.orderItems.size());
    return CustomerFoodServeHandle::instance->priceOf(order) * (TwoXBooster ? 2 : 1);
}

int GameController::CustomersForTheRest() const {
    // Plays the coming orders through without serving them. If 100 coins are missing and each
    // order brings 40, the rest goes 60, 20, -20, which makes three customers; a target already
    // reached gives 0. Counting at least 1 per order lets the loop end even when an order is worth
    // nothing.
    int missing = int(TargetValue) - GetCurrentAchievedValue(), customers = 0, reusedOrders = 0;
    while (missing > 0) missing -= std::max(1, worthOf(nextOrder(currentCustomerIndex + customers++, reusedOrders)));
    return customers;
}

void GameController::giveOrder(CustomerMaster& customer, const Order& order) {
    for (auto& dish : order.orderItems) {
        // Set before the attempt, so that the report below can name the dish that failed.
        FoodID = dish.foodID;
        ReciepeIndex = dish.reciepeIndex;
        try {
            CustomerFoodServeHandle::instance->SpawnItemInCustomerBox(FoodID, ReciepeIndex, customer.node());
            // Counted after the dish has been added, so a failed one isn't included.
            ++customer.TotalitemCount;
        } catch (const std::exception& failure) {
            CrashlyticsInitializer::ReportCustomKeyException(
                CrashlyticsInitializer::CustomKey::TruckSpec,
                "FoodID:" + std::to_string(FoodID) + ",ReciepeIndex:" + std::to_string(ReciepeIndex));
            // One failing dish ends the order: those before it stay, and those after it are not
            // added.
            return reportFailure("LoadCustomers", failure);
        }
    }
}

// Several of these may run at once: a timed level starts another one with the last customer of each round of orders,
// and an extra chance starts one for the customers that it grants.
Routine GameController::LoadCustomers() {
    while (!FoodTrucksSpawner::instance->PrefabGenerated) co_await realSeconds(1);
    auto& spawner = CharacterSpawner::instance;
    // Read once, so this run keeps its kind even if the flag changes while it waits.
    const bool extra = spawner->IsFakeCustomers;
    int count = isTimed() ? int(MyLevel->orders.size()) : MyLevel->constraintValue;
    // Extra customers continue the numbering: at index 10 with two granted, the loop runs through
    // 10 and 11.
    if (extra) count = currentCustomerIndex + spawner->TotalFakeCustomers;
    // Each run has its own counter, so a new one repeats the orders from the first again.
    int reusedOrders = 0;
    for (int index = currentCustomerIndex; index < count; ++index) {
        if (extra && spawner->TotalFakeCustomers == 2) co_await seconds(1);
        co_await waitForFreeSpot();
        Ref<Node> customer;
        do {
            // No customer may come of this, in which case it is tried again after the pause. The
            // pause comes before the test, so it also passes after a success, before the customer
            // gets an order.
            customer = spawner->SpawnCharacter(index, count);
            co_await seconds(currentCustomerIndex == 0 ? MyLevel->firstCustomerSpawnTime : .2f);
        } while (!customer);

        EventsIndexGeneratorOnCustomer::EventsSetup(*customer, index);
        auto& master = customer->need<CustomerMaster>();
        // A waiting time of 0 in the level means that none is set, and 24 is used instead.
        master.CustomerWaitTime = MyLevel->customerWaitTime == 0 ? 24 : MyLevel->customerWaitTime;
        giveOrder(master, nextOrder(index, reusedOrders));
        // With three initial customers, indexes 0 to 2 go on without this pause, and the first one
        // follows index 3.
        if (index >= MyLevel->initialCustomerSpawns) co_await seconds(MyLevel->nextCustomerTime);
    }
}

// The question can be asked while no level is open, so the controller is checked before its
// booster.
static const Answering quickFire{Questions::cooksAtOnce,
                                 [] { return GameController::instance && GameController::instance->InstaCookBooster; }};
static void showStock() {
    if (auto& level = GameController::instance) level->SetGameplayBoosters();
}
// These listeners live as long as the program, longer than one controller, which is why
// showStock() first checks that there is one.
static const Listening balances = GameDelegates::onBalancesChanged.add(showStock),
                       landed = GameDelegates::onBoostersLanded.add(showStock);
