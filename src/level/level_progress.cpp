// What the player has earned in the running level, what is left of its time or customers, and how the header shows
// both.
#include "core/save/save_store.h"
#include "core/state/level_deeds.h"
#include "core/state/progress.h"
#include "core/state/reward.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/station.h"
#include "level/customers/combo.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_end.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "rewards/daily_tasks.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/free_place.h"

void GameController::onFrame() {
    if (!isGameStarted || GameCompleteManager::instance->IsGameCompleted) return;
    gameTime += gameDelta();
    TestGameTime = gameTime;
}

// ------------------------------------------------------------------ Income

void GameController::AddCoinsToPocket(int coins) {
    // With the booster, 30 coins add 30 to the extra and 60 to the total, so that subtracting the
    // extra later gives back the plain 30. The doubled amount also goes to the deeds and the daily
    // task below.
    if (TwoXBooster) {
        extraCoinEarnedByTwoXBooster += coins;
        coins *= 2;
    }
    AchievedTargetValue += coins;
    if (asksFor(LevelTarget::COINS)) {
        showProgress();
        run(fillProgress());
    }
    tellDeed(EventGoalTarget::CoinCollect, coins);
    countForDailyTask(DBKeys::DailyTaskKeyCoin, coins);
}

void GameController::AddDishesToPocket(int dishes) {
    if (!asksFor(LevelTarget::DISHES)) return;
    // Each arrival takes off one, whatever its number of dishes, and IsSettled waits until none is
    // left.
    --dishPrefMover;
    AchievedTargetValueDish += dishes;
    showProgress();
    run(fillProgress());
    countForDailyTask(DBKeys::DailyTaskKeyDish, dishes);
}

void GameController::AddLikesToPocket(int likes) {
    if (!asksFor(LevelTarget::LIKES)) return;
    AchievedTargetValueLikes += likes;
    showProgress();
    run(fillProgress());
}

void GameController::AddTip(int coins) {
    earnedTips += coins;
    AchievementStaticClass::AddAmount(Achievements::EarnTips, coins, true);
    countForDailyTask(DBKeys::DailyTaskKeyTips, coins);
}

int GameController::GetCurrentAchievedValue() const {
    if (asksFor(LevelTarget::COINS)) return AchievedTargetValue;
    return asksFor(LevelTarget::DISHES) ? AchievedTargetValueDish : AchievedTargetValueLikes;
}

// Where coins aren't the target, a dish or like pays ten, and tips and combos come on top.
int GameController::GetTotalCoinsWithoutTwoX() const {
    if (asksFor(LevelTarget::COINS)) return AchievedTargetValue - extraCoinEarnedByTwoXBooster;
    return earnedTips + 10 * GetCurrentAchievedValue() + ComboHandler::instance->TotalComboCoins;
}
// Away from coin levels the booster doubles tips and combo coins, but not the ten per dish or
// like. With 12 dishes, 15 in tips and 20 from combos the plain sum is 155, the extra 35, and
// AchievedTargetValueF gives 190.
int GameController::GetExtraCoinsEarnedByTwoX() const {
    return asksFor(LevelTarget::COINS) ? extraCoinEarnedByTwoXBooster
                                       : earnedTips + ComboHandler::instance->TotalComboCoins;
}
int GameController::AchievedTargetValueF() const {
    return GetTotalCoinsWithoutTwoX() + (TwoXBooster ? GetExtraCoinsEarnedByTwoX() : 0);
}
int GameController::GetTotalCoinsAchievedAsPerTarget() const {
    return AchievedTargetValue + (asksFor(LevelTarget::COINS) ? 0 : 10 * GetCurrentAchievedValue());
}

// ------------------------------------------------------------------ The bar

void GameController::showProgress() { ProgressText->set(outOfText(GetCurrentAchievedValue(), int(TargetValue))); }

// One at a time: it also catches up with what is earned meanwhile.
Routine GameController::fillProgress() {
    progressSpark->play();
    // Each call sparks, but just one fills the bar. The others leave here, and the running loop
    // asks for the earned share anew in every pass, so it goes on to the new end.
    if (std::exchange(IsProgressRunning, true)) co_return;
    co_await seconds(.08f);
    progressShiner->play();
    auto earned = [this] { return std::min(1.f, float(GetCurrentAchievedValue()) / TargetValue); };
    while (LevelProgress->fillAmount() < earned()) {
        // A step is half a percent per frame, so an empty bar needs about 200 frames to fill. The
        // minimum stops it exactly at the earned share and lets the loop end.
        LevelProgress->setFillAmount(std::min(LevelProgress->fillAmount() + .005f, earned()));
        Node& bar = LevelProgress->node();
        // The filled part ends at the bar's left edge plus its share of the width: a bar 200 wide
        // at .75 puts the sparks 50 right of its middle.
        Vec2 end = bar.position() + Vec2{(LevelProgress->fillAmount() - .5f) * bar.size().x, 0};
        progressSpark->node().setPosition(end);
        progressShiner->node().setPosition(end);
        co_await nextFrame();
    }
    IsProgressRunning = false;
    co_await seconds(1);
    // A new filling may have begun during this second and needs the trail, so it is stopped only
    // when none runs.
    if (!IsProgressRunning) progressShiner->stop();
}

// ------------------------------------------------------------------ Time and customers left

bool GameController::IsDecided() const { return mainconstraintvalue <= 0 || (isTimed() && IsTargetReached()); }

bool GameController::IsSettled() const {
    // Income counts only when it arrives, so the level must not be judged while time is held,
    // something is still on its way to the header or an item is being served.
    if (timeHeld() || coinPrefMover > 0 || dishPrefMover > 0 || likePrefMover > 0) return false;
    return std::ranges::none_of(Scenes::every<MoveToDestinationItem>(), &MoveToDestinationItem::IsServing);
}

void GameController::SetMainConstraint(int left) {
    mainconstraintvalue = left;
    auto& text = isTimed() ? MainConstraintTimeText : MainConstraintCustomerText;
    text->set(std::to_string(left));
}

Routine GameController::MainConstraintTimeCount() {
    // The warning comes before the count goes down, so with 10 left the second that leads to 9 is
    // the first to warn.
    do {
        co_await seconds(1);
        warnOfTime();
        SetMainConstraint(mainconstraintvalue - 1);
    } while (mainconstraintvalue > 0 && !IsTargetReached());
    // What was served in the last second may still bring the target. So input is blocked, what is
    // under way is paid, and the target is checked a second time before the extra chance is
    // offered.
    if (!IsTargetReached()) {
        SetOnInputBlocker();
        co_await until([this] { return IsSettled(); });  // also a rule that was broken in the last second
    }
    if (IsTargetReached()) co_return co_await endInTime();
    ExtraChanceScript::instance->OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Time);
}

void GameController::warnOfTime() {
    bool soon = mainconstraintvalue <= 10;
    // Set every second and not just once, so the blinking stops if time has been added and more
    // than 10 is left.
    LowTimerRedBlink->setActive(soon);
    if (!soon) return;
    ShowMainConstrainPopUp(words("Hurry Up"));
    // From 10 down to 4 the single tick sounds, from 3 down to 1 the sound for the last seconds.
    if (mainconstraintvalue > 3)
        playEffect(&SoundManager::SingleTimer);
    else
        kitchen::play("LastSeconds");
}

Routine GameController::endInTime() {
    co_await seconds(.2f);
    for (auto* customer : Scenes::every<CharacterMovement>()) {
        customer->MoveToDestinationSpot();
        customer->node().child(0).setActive(false);  // what it ordered
    }
    co_await seconds(1.2f);
    co_await until([this] { return IsSettled(); });  // what was earned in time is paid, too
    GameCompleteManager::instance->GameCompleted();
}

void GameController::ShowMainConstrainPopUp(const std::string& text) {
    if (std::exchange(isMainConstarinPopUpAnimStarted, true)) return;
    MainConstrainPopUpTxt->set(text);
    Node& popup = *MainConstrainPopUpTxt->node().parent();
    popup.setActive(true);
    const Rect usual = Rect::around(popup.position(), popup.size());
    popup.setPosition(freePlace(usual, Screen::safeArea(), markedClear(popup)).middle());
    popup.setScale(0);
    sequence().append(tween::scale(popup, 1.1f, .2f)).append(tween::scale(popup, 1, .2f)).with(popup);
    // The 1.5 seconds start together with the growth, which takes .4 of them, so the banner stands
    // at full size for about 1.1.
    after(1.5f, [this] { HideMainConstrainPopUp(); });
}
void GameController::HideMainConstrainPopUp() {
    Node& popup = *MainConstrainPopUpTxt->node().parent();
    tween::scale(popup, 0, .2f).done([&popup] { popup.setActive(false); });
}

void GameController::OpenClosedRestaurant() {
    if (!isTimed()) ClosedTruck->setActive(true);
}

// ------------------------------------------------------------------ The boosters' buttons

static void show(GameController::BoosterButton& booster, RewardType type, const std::string& count) {
    int unlockedAt = RewardSpriteController::GetBoosterUnlockedAt(type);
    bool unlocked = highestLevel() >= unlockedAt;
    booster.button->setEnabled(unlocked);
    booster.unlocked->setActive(unlocked);
    booster.locked->setActive(!unlocked);
    booster.count->set(count);
    // Only the text "0" turns the badge grey. orPlus never yields it, so of the three buttons just
    // the candy's can go grey; the other two show a plus instead.
    booster.count->node().parent()->need<Frame>().grey = count == "0";
    booster.unlockLevel->set(levelText(unlockedAt));
}

void GameController::SetGameplayBoosters() {
    auto orPlus = [](int count) { return count < 1 ? "+" : std::to_string(count); };
    show(CandyBooster, RewardType::CandyBooster, std::to_string(MyDB::GetRewardData(RewardType::CandyBooster)));
    show(MagicBooster, RewardType::MagicBooster, orPlus(MyDB::GetRewardData(RewardType::MagicBooster)));
    show(InstaServeBooster, RewardType::InstaServe, orPlus(MyDB::GetRewardData(RewardType::InstaServe)));
}
