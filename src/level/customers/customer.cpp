/*
 * Runs one customer's visit: patience drains frame by frame at the counter, served dishes count
 * the order down, and face, bubble and payment follow. setPatience keeps the amount, the bar's
 * colour and the thumb in step, and showMood reads the colour. CharacterMovement switches
 * IsRunUpdate on at arrival; while it is off, the drain and the candy's refill stop and the bubble
 * isn't opened. Dishes enter through receive, or through CheckIsCustomerSatisfied if they are to
 * be paid for too, and the last one leads on to servedOut.
 */
#include "level/customers/customer.h"

#include <array>

#include "core/state/game_events.h"
#include "core/state/level_deeds.h"
#include "core/state/play_state.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/reward_flights.h"
#include "kitchen/stations/station.h"
#include "level/customers/customer_marks.h"
#include "level/customers/customer_pool.h"
#include "level/customers/customer_rules.h"
#include "level/customers/order_bubble.h"
#include "level/game_controller.h"
#include "platform/scene/clip.h"
#include "rewards/daily_tasks.h"
#include "shell/widgets/guest.h"

// IsRunUpdate stays off during the walk in, so no patience is lost before
// CharacterMovement::arrive. The old order is wiped here, so a new one has to be added after the
// figure is shown.
void CustomerMaster::onEnable() {
    IsRunUpdate = IsInTutorial = ApplyCandyBooster = IsCustomerSatisfied = false;
    TotalitemCount = 0;
    DestroyOldItemHolder();
    FoodItemContainer->like->setActive(GameController::instance->asksFor(LevelTarget::LIKES));
    FoodItemContainer->CandyImage->setActive(false);
    ResetFillers();
    PlayAnimation(Walk);
}

// Clears eventMark along with its picture. onEnable doesn't reset it, so the figure would
// otherwise carry the mark into its next visit.
void CustomerMaster::onDisable() {
    EventsIndexGeneratorOnCustomer::TurnOffEventImage(*this);
    if (movingCandy) movingCandy->destroy();
}

// ------------------------------------------------------------------ Patience

void CustomerMaster::onFrame() {
    if (!IsRunUpdate || ApplyCandyBooster || IsInTutorial || timeHeld()) return;
    // Comes before the division, so a wait time of 0 is never divided by. The clamp in setPatience
    // makes the amount exactly 0, and the customer gives up one frame later.
    if (CustomerWaitTime == 0 || MyFillAmount == 0) return loseThePatience();
    setPatience(MyFillAmount - gameDelta() / CustomerWaitTime);
    showMood();
}

// Newcomers' customers are never cross, and never leave unserved. So their bars don't threaten to run empty.
static bool isPatient() { return AlwaysAliveScript::instance->ThiscurrentLevel() < 6; }

void CustomerMaster::setPatience(float left) {
    static constexpr std::array sprites{"art/kitchen/patience_green", "art/kitchen/patience_yellow",
                                        "art/kitchen/patience_red"};
    const CustomerRules& rules = CustomerRules::get();
    // Patient customers stop at cross_below itself, which still counts as yellow.
    MyFillAmount = std::clamp(left, isPatient() ? rules.cross_below : 0, 1.f);
    Bar bar = MyFillAmount < rules.cross_below ? red : MyFillAmount < rules.content_above ? yellow : green;
    Adjust_Character_Items& bubble = *FoodItemContainer;
    if (bar != bar_) bubble.patience->set(sprites[bar_ = bar]);
    bubble.patience->setFillAmount(MyFillAmount);
    if (bar != red) bubble.BlinkerImg->color.a = 0;
    bool likes = MyFillAmount >= rules.likes_from;
    // The thumb turns only when likes_from is crossed, not at each call; a height of -1 stands it
    // on its head.
    if (likes != std::exchange(likes_, likes)) tween::scale(*bubble.like, {1, likes ? 1.f : -1.f}, .2f);
}

void CustomerMaster::showMood() {
    if (bar_ == red) blink();
    ThisAnimationState mood = bar_ == red ? Angry : Sad;
    // Comparing the state keeps the clip from starting anew in each frame. When a dish has set
    // Idle, a bar that is still yellow or red brings the mood back in the next frame.
    if (bar_ != green && CurrentState != mood && !isPatient()) PlayAnimation(mood);
}

void CustomerMaster::blink() {
    float& alpha = FoodItemContainer->BlinkerImg->color.a;
    alpha += blinkFalls_ ? -.03f : .03f;
    if (alpha <= 0 || alpha >= 1) blinkFalls_ = alpha >= 1;
}

void CustomerMaster::loseThePatience() {
    if (isPatient()) return;
    // Otherwise onFrame would come here again in the next frame.
    IsRunUpdate = false;
    if (!GameController::instance->CanCustomerLeave) node().need<CharacterMovement>().MoveToDestinationSpot();
    GameDelegates::RaiseOnCustomerLeave(*this);
}

void CustomerMaster::GiveCandyToThisUser(Node& candy) {
    movingCandy = candy;
    ApplyCandyBooster = true;
    run(refill());
}

Routine CustomerMaster::refill() {
    const Ref candy = FoodItemContainer->CandyImage;
    float width = FoodItemContainer->patience->node().size().x;
    candy->setActive(true);
    // Ends at exactly 1 thanks to the clamp: from .4 that takes about 60 steps. It ends early if
    // the customer starts to leave.
    while (MyFillAmount < 1 && IsRunUpdate) {
        setPatience(MyFillAmount + .01f);
        candy->setPosition({(MyFillAmount - .5f) * width, 0});
        co_await seconds(.01f);
    }
    ApplyCandyBooster = false;
    if (IsRunUpdate) PlayAnimation(Idle);
    co_await seconds(.2f);
    candy->setActive(false);
}

// ------------------------------------------------------------------ The order

Routine CustomerMaster::openSoon() {
    co_await seconds(.1f);
    // The order comes after the figure has been shown. The customer may have been sent off in the
    // meantime, hence the check that follows.
    co_await until([this] { return !myOrder.orderItems.empty(); });
    if (!IsRunUpdate) co_return;
    FoodItemContainer->open();
    playEffect(&SoundManager::CustPopOpenSound);
    EventsIndexGeneratorOnCustomer::SetupEventImage(*this);
}

// Takes out one item, so of two equal dishes the second is still awaited. A code that isn't in the
// order changes nothing.
void CustomerMaster::OnOrderServed(std::string_view code) {
    auto& left = myOrder.orderItems;
    auto served = std::ranges::find(left, code, &OrderItem::code);
    if (served != left.end()) left.erase(served);
}

void CustomerMaster::DestroyOldItemHolder() {
    myOrder.orderItems.clear();
    FoodItemContainer->DestroyOldItemHolder();
}

// The last dish settles the customer first, so the level counts the customer before it hears of
// the dish. TotalitemCount is kept apart from myOrder, which OnOrderServed shortens.
void CustomerMaster::receive(Node& dish) {
    if (--TotalitemCount == 0) servedOut();
    tellDeed(EventGoalTarget::DishServed);
    IsInTutorial = false;
    GameController::instance->DishServed();
    markServed(dish);
}

// receive has to come first, as it sets IsCustomerSatisfied, on which pose and tip depend. After
// the last dish Idle would cut off the happy clip.
void CustomerMaster::CheckIsCustomerSatisfied(Node& dish) {
    receive(dish);
    if (!IsCustomerSatisfied) PlayAnimation(Idle);
    CheckForTipsCoins(dish);
}

void CustomerMaster::servedOut() {
    IsCustomerSatisfied = true;
    node().tag = "Untagged";
    PlayAllItemServed();
    giveLike();
    tellDeed(EventGoalTarget::CustomerServed);
    GameController::instance->CustomerServed();
    countForDailyTask(DBKeys::DailyTaskKeyCustomerServe, 1);
}

void CustomerMaster::PlayAllItemServed() {
    PlayAnimation(WhenAllItemServed);
    if (eventMark) eventMark->markedCustomerServed(*this);
}

// onEnable shows the thumb only on levels that ask for likes, so activeSelf tests for that too.
// Hiding it keeps a visit from giving two likes.
void CustomerMaster::giveLike() {
    Node& like = *FoodItemContainer->like;
    if (MyFillAmount < CustomerRules::get().likes_from || !like.activeSelf()) return;
    like.setActive(false);
    tellDeed(EventGoalTarget::LikeCollect);
    RewardFlights::instance->FlyLike(like.worldPosition());
}

// ------------------------------------------------------------------ What it gives for a dish

void CustomerMaster::CheckForTipsCoins(Node& dish) {
    GameController& level = *GameController::instance;
    int coins = dish.need<TotalCoinsForFood>().TotalCoins;
    // Only the dish that completes the order can bring a tip: one worth 5 coins then pays 6.
    if (IsCustomerSatisfied && MyFillAmount > CustomerRules::get().content_above) {
        ++coins;
        level.AddTip(1);
    }
    SpawnCoinParticle(coins, dish.worldPosition());
    // SpawnCoinParticle acts on coin levels only, so each payment takes just one of the two ways.
    if (!level.asksFor(LevelTarget::COINS)) after(.1f, [coins] { GameController::instance->AddCoinsToPocket(coins); });
}

void CustomerMaster::SpawnCoinParticle(int coins, Vec2 from) {
    if (GameController::instance->asksFor(LevelTarget::COINS)) RewardFlights::instance->TakePayment(from, coins);
}

void CustomerMaster::markServed(Node& dish) {
    // Copies the position now, so the dish needn't exist any more when the mark appears.
    after(.3f, [at = dish.worldPosition()] {
        playEffect(&SoundManager::FoodGiveSparkle);
        RewardFlights::instance->ShowCheckMark(at);
    });
    if (!GameController::instance->asksFor(LevelTarget::DISHES)) return;
    RewardFlights::instance->FlyDish(dish.worldPosition(), .4f);
}

// ------------------------------------------------------------------ Mood

// Heads differ in height.
static Vec2 besideHead(const Node& figure) {
    const Node* hair = figure.find("hair");
    const Node& top = hair ? *hair : figure;
    return {-46, top.world().around(top.rect()).end().y - figure.worldPosition().y - 4};
}

void CustomerMaster::PlayAnimation(ThisAnimationState state) {
    // In the order of ThisAnimationState, whose value is the index. Idle passes its entry by, as
    // that pose is chosen by the figure's name.
    static constexpr std::array clips{"Idle", "MusicTime", "Sad", "Angry", "Walk", "Walk2", "WhenAllItemServed"};
    CurrentState = state;
    figure->blendTo(state == Idle ? waitingPose(node().name) : clips[state]);
    bool angry = state == Angry, happy = state == WhenAllItemServed;
    moodMark->node().setActive(angry || happy);
    if (!angry && !happy) return;
    kitchen::play(angry ? "CustomerAngry" : "CustomerHappy");
    moodMark->set(angry ? "art/customers/order/angry_cloud" : "art/customers/order/heart");
    moodMark->takeNaturalSize();
    moodMark->node().setPosition(besideHead(figure->node()));
    moodMark->node().setScale(0);
    tween::scale(moodMark->node(), 1, .3f).ease(Ease::backOut);
}
