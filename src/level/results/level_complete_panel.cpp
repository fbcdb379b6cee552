/*
 * Plays the results of a won level step by step in real time, then leads the player out.
 * LevelComplete opens the panel and starts SetInfo, which awaits the star, the coins and diamonds,
 * the key and the booster's extra coins before the flights to the balance begin. After that either
 * buttons appear or, once both flights have ended, leadOn goes on by itself. onStart has to run
 * before beginStreakAnew, which deletes the stored row of wins that onStart copies. The level's
 * own coins are banked elsewhere; only the advertisement's share is added here.
 */
#include "level/results/level_complete_panel.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/reward.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_hints.h"
#include "level/customers/combo.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/results/event_strip.h"
#include "level/results/level_coins.h"
#include "level/results/level_end.h"
#include "level/results/streak.h"
#include "map/levels/booster_buttons.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/guest.h"
#include "shell/widgets/input_switch.h"
#include "shop/more_games/side_panel.h"
#include "shop/prompts/rate_us.h"

static bool isAdReady() { return AdsProvider::Instance && AdsProvider::Instance->IsRewardedVideoAdReady(); }
// Does nothing without a provider, or while an advertisement is already waiting.
static void loadAd() {
    if (AdsProvider::Instance && !isAdReady()) AdsProvider::Instance->LoadRewardedAd(true);
}

// ------------------------------------------------------------------ While the level is played

void LevelCompleteScript::onWake() { KeyLevel = AlwaysAliveScript::instance->ThisContainsKey; }

void LevelCompleteScript::onStart() {
    // True at 0, 3, 6 wins and so on, so the hand at the advertisement button doesn't come each
    // time. showButtons can still force it.
    showHand = StaticGameVariables::levelCompleteCount % 3 == 0;
    // beginStreakAnew deletes the stored number, so this copy is what the badge and the banking
    // add the new win to.
    CurrnetStreakCount = SPrefs::GetInt(DBKeys::StreakCount);
    // Has to be read before the win is banked, because openNextLevel can raise the unlocked level.
    highestBefore_ = highestLevel();
    GameController::instance->onLevelTextUpdate.add([this](auto& text) { levelTxt->set(text); });
}

// The row of wins goes on only if this level is won, too.
void LevelCompleteScript::beginStreakAnew() {
    // Saved before the next lines may overwrite it. A win writes it back, as if the row had not
    // been interrupted.
    streakEndedBefore = SPrefs::GetString(DBKeys::StreakEnded);
    // The row ends in the save as soon as the level counts, so leaving halfway costs it without
    // further code. With no row there is no end to record, and the older time stays.
    if (SPrefs::HasKey(DBKeys::StreakCount))
        SPrefs::SetString(DBKeys::StreakEnded, std::to_string(DateTime::device().ticks));
    SPrefs::DeleteKey(DBKeys::StreakCount);
    // These flags belong to one level. The pass flag, for one, makes the event strip list
    // season-pass rewards, and left set it would do so for a level that brought none.
    RewardSpriteController::hasContainsSpringSerasonRewards = false;
    RewardSpriteController::hasContainsLikeFeverRewards = false;
    RewardSpriteController::hasContainsCookPassRewards = false;
    // Asked for at the start so that an advertisement may be ready by the results. Below level 6
    // the panel offers none.
    if (!InternetConnection::IsInternetOff() && highestLevel() >= 6) loadAd();
}

int LevelCompleteScript::wonStage() {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // The clamp keeps the stage within the three stars: a SubLevel of 0 counts as 1, and 5 counts
    // as 3.
    return play.IsBuildEvent || StaticGameVariables::BonusLevelOn ? 0 : std::clamp(play.SubLevel, 1, 3);
}

// ------------------------------------------------------------------ The panel

void LevelCompleteScript::LevelComplete() {
    GameController::instance->SetOnInputBlocker();
    // Settled once, as the panel opens. An advertisement that becomes ready a moment later doesn't
    // bring the pair of buttons.
    IsBigNextButtonOn = highestBefore_ < 6 || !isAdReady();
    showStreak();
    characterSkeleton =
        addGuestAtEdge(*popOpenCloseAnim->MyPanel,
                       dressedFor(kitchenInPlay(), CustomerPoolController::instance->lastGuest()), "MusicTime", -430);
    popOpenCloseAnim->OpenPanel();
    // The guest already stands at the final place, so that is noted as the target before the guest
    // is moved out to the left and slides back in.
    Vec2 place = characterSkeleton->position();
    characterSkeleton->setPosition({-1180, place.y});
    tween::move(*characterSkeleton, place, .3f).real();  // there when the star lands
    if (levelHeader) tween::fade(*levelHeader, 0, .3f).real();
    if (auto& combo = ComboHandler::instance) combo->comboParent->setActive(false);
    if (auto& sound = SoundManager::instance) sound->playFanfare(sound->LevelCompleteSparks);
    run(SetInfo());
    // Happens once, as the flag is cleared. The request goes out before level 6, from which the
    // button to watch can appear.
    if (IsFreshInstalled && highestBefore_ >= 3) {
        loadAd();
        IsFreshInstalled = false;
    }
}

void LevelCompleteScript::showStreak() {
    // The badge includes this win: 4 wins before the level show as 5. Rows shorter than
    // MinStreakCount keep it hidden.
    const int streak = CurrnetStreakCount + 1;
    StreakCount->node().parent()->setActive(streak >= DBKeys::MinStreakCount);
    StreakCount->set(std::to_string(streak));
}

void LevelCompleteScript::StreakSharePanelActive() {
    showHintSteps(words("Win Streak"),
                  {{.picture = "art/ui/icons/fire", .text = words("Win levels!")},
                   {.picture = "art/ui/icons/heart", .text = words("Your streak ends if you lose or leave a level.")},
                   {.picture = "art/ui/icons/share", .text = words("Share")}});
}

void LevelCompleteScript::InviteClick() {
    if (auto& streak = StreakHintPanel::instance) streak->PanelOn();
}

// Overshoots, dips to .9 and settles at 1. That takes .5 + .15 + .12 = .77 seconds after the
// delay, which is the pause SetInfo makes for it. The sequence is returned so that a caller can
// append a step.
static Sequence popIn(Node& node, float first = 1.1f, float delay = 0) {
    node.setScale(0);
    Sequence growing = sequence();
    growing.wait(delay)
        .append(tween::scale(node, first, .5f))
        .append(tween::scale(node, .9f, .15f))
        .append(tween::scale(node, 1, .12f))
        .with(node)
        .real();
    return growing;
}

static void countUp(const Ref<Label>& label, int from, int to, float seconds) {
    tween::count(from, to, seconds, [label](int now) { label->set("+" + std::to_string(now)); })
        .with(label->node())
        .real();
}

Routine LevelCompleteScript::SetInfo() {
    auto& level = GameController::instance;
    // Shrunk to nothing at first, so that popIn can grow them when their turn comes. Which buttons
    // are active is left to showButtons.
    for (Node* hidden :
         {&*coinObj, &*diamondObj, &smallNextButtn->node(), &watchAdButtn->node(), &bigNextButtn->node()})
        hidden->setScale(0);
    if (keyObj) keyObj->setScale(0);
    co_await realSeconds(.1f);
    GameCompleteManager::instance->ShowDailyTaskProgress();  // with what this level has added
    co_await landStar();

    popIn(*coinObj);
    popIn(*diamondObj, 1.1f, .25f);
    // With the booster the count stops at the plain amount, because PlayExtraCoinCollectAnimation
    // carries on from there. Counting to the full amount here would make the label jump back.
    countUp(coinTxt, 0, level->TwoXBooster ? level->GetTotalCoinsWithoutTwoX() : level->AchievedTargetValueF(), .77f);
    diamondTxt->set("+" + std::to_string(level->GetDiamondsValue()));
    if (auto& side = SideDiamondCoinPanel::instance) side->OpenSideStorage(false);
    RateUsScript::IsLevelComplete = true;
    co_await realSeconds(.77f);
    if (keyObj) {
        popIn(*keyObj);
        playEffect(&SoundManager::KEY_ADD_SPARKLE);
        co_await realSeconds(.77f);
    }
    if (level->TwoXBooster) co_await doubleCoins->PlayExtraCoinCollectAnimation();
    // Comes after the last change to the coin label, so the coins leave when their number is
    // final.
    StartRewardMoveAnimation();
    EventRewards::instance->InitAllEvents();
    co_await realSeconds(1);
    // Buttons are held back only on a level with a key that leads on by itself; there a tap on the
    // whole screen takes their place. KeyLevel is the copy from onWake, since banking clears
    // ThisContainsKey.
    if (!KeyLevel || !AutoNextCondition()) showButtons();
    if (AutoNextCondition()) co_return;
    co_await realSeconds(.5f);
    // On a day without tasks ShowDailyTaskProgress adds no children, and the card stays at scale
    // 0.
    if (dailyTasks->childCount()) tween::scale(*dailyTasks, 1, .25f).ease(Ease::backOut).real();
    for (int row = 0; row < dailyTasks->childCount(); ++row) {
        co_await realSeconds(.1f);
        tween::scale(dailyTasks->child(row), 1, .25f).ease(Ease::backOut).real();
    }
    co_await realSeconds(.3f);
    if (auto& apps = MoreAppsSidePanel::instance) apps->OpenMoreAppsPanel();
}

// One for each of the level's stages. The path leads from those that were won before to the new one, and the next place
// invites. The last one makes all three dance. A level without stages has the one in the middle.
Routine LevelCompleteScript::landStar() {
    const bool alone = wonStage() == 0;
    // The index of the star that lands: stage 1 gives 0, stage 3 gives 2, and a level without
    // stages takes 1, the middle. Stages start at 1 here, so the unsigned subtraction can't wrap.
    const size_t won = alone ? 1 : size_t(wonStage()) - 1;
    starPath->node().parent()->setActive(!alone);
    for (size_t i = 0; i < stars.size(); ++i) {
        stars[i]->setActive(alone ? i == won : i <= won);
        starPlaces[i]->setActive(!alone);
        if (i > won + 1) starPlaces[i]->setScale(.8f);
    }
    // One stretch between two places is half the bar. Stage 2 fills it from 0 to .5 and stage 3
    // from .5 to 1; at stage 1 it stays empty.
    starPath->setFillAmount(won > 1 ? .5f : 0);
    tween::fill(starPath->node(), float(won) / 2, .28f).real();
    Node& star = *stars[won];
    star.toFront();
    star.setScale(3);
    tween::scale(star, 1.12f, .28f).ease(Ease::quadIn).real().done([this, &star, won, alone] {
        tween::punchScale(star, .2f, .35f, 4).real();
        star.add("Sparks").attach<Particles>("stars");
        if (!alone && won + 1 < stars.size()) {
            tween::scale(*starPlaces[won + 1], 1.1f, .5f).delay(1).loop(-1, true).real();
        } else {
            for (size_t i = 0; i <= won; ++i)
                tween::jump(*stars[i], stars[i]->worldPosition(), 26, 1, .4f).delay(.4f + .12f * float(i)).real();
        }
        confetti->play();
        playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    });
    // A little longer than the star's fall of .28 seconds, so the coins wait until it has landed.
    co_await realSeconds(.32f);
}

// Can run twice: once at the end of the count, and again after a watched advertisement, when
// IsBigNextButtonOn is set and the big button replaces the pair.
void LevelCompleteScript::showButtons() {
    bool pair = highestLevel() >= 6 && !IsBigNextButtonOn;
    if (pair && highestLevel() == 6) {  // the first time that there is something to watch
        showHand = true;
        StaticGameVariables::levelCompleteCount = 0;
    }
    bigNextButtn->node().setActive(!pair);
    smallNextButtn->node().setActive(pair);
    watchAdButtn->node().setActive(pair);
    for (auto& button : {smallNextButtn, watchAdButtn}) popIn(button->node(), 1.05f);  // they stand close together
    popIn(bigNextButtn->node(), 1.2f).call([this, pair] {                              // a hand points at what is there
        handHintWatchAd->setActive(pair && showHand);
        handHintNextBtn->setActive(!pair && KeyLevel && highestLevel() <= handShowOnNextBtnTill);
    });
}

// ------------------------------------------------------------------ What was banked is seen to fly to the balance

void LevelCompleteScript::StartRewardMoveAnimation() {
    auto landed = [self = Ref(this)] {  // the player may have left by then
        if (self) self->AutoNextStep();
    };
    // Without the side panel or its target nothing can fly, so the landing is reported at once.
    // Otherwise ctr would not reach 2 and a level that leads on by itself would stay where it is.
    auto fly = [&](const Ref<Node>& from, Ref<Node> SideDiamondCoinPanel::* to, CoinDiamondMoveEnum what) {
        auto& side = SideDiamondCoinPanel::instance;
        if (!side || !((*side).*to)) return landed();
        side->CoinDiamondMove(from->worldPosition(), ((*side).*to)->worldPosition(), what, landed);
    };
    fly(coinObj, &SideDiamondCoinPanel::CoinsAddPos, CoinDiamondMoveEnum::CoinMoveEffect);
    fly(diamondObj, &SideDiamondCoinPanel::DiamodsAddPos, CoinDiamondMoveEnum::DiamondMoveEffect);
}

bool LevelCompleteScript::AutoNextCondition() {
    return DBKeys::IsAutoNextLevelComplete() && AlwaysAliveScript::instance->SubLevel < 2;
}

// After both flights.
void LevelCompleteScript::AutoNextStep() {
    // Each flight reports once. The first makes ctr 1 and does nothing more; the second starts
    // leadOn.
    if (++ctr == 2 && AutoNextCondition()) leadingOn_ = run(leadOn());
}

Routine LevelCompleteScript::leadOn() {
    constexpr float readingTime = 6;
    tapToGoOn->setActive(true);
    auto isReadingMore = [] { return OpenPopupContainer::instance->GetOpenPopupCount() > 1; };  // than the results
    // Waits at least six seconds. If another popup is open at that moment, a further six follow,
    // so a player who is reading isn't pulled away.
    do co_await realSeconds(readingTime);
    while (isReadingMore());
    goOn();
}

void LevelCompleteScript::goOn() {
    // Stopped first, or after a tap the waiting routine would call goOn a second time.
    leadingOn_.stop();
    tapToGoOn->setActive(false);
    // Winning level 1 unlocks level 2, so 2 here means that the first level has just been passed.
    highestLevel() == 2 ? playSecondLevel() : QuitGamePlay();
}

// A newcomer goes straight from the first level into the second.
void LevelCompleteScript::playSecondLevel() {
    enableInputs(false);
    int next = highestLevel();
    AlwaysAliveScript::instance->SetCurrentLevelInfo(
        {.level = next, .subLevel = 1, .containsKey = true, .noBurn = true});
    // The three boosters are handed over under the key that marks the booster's button as shown,
    // so countOnce can tell a repeat.
    if (RewardSpriteController::GetBoosterUnlockedAt(RewardType::NoBurn) == next)
        countOnce(markedBy(MyBooterButton::shownKey(SelectBoosterKey::NoBurnBoosterStorage)), {},
                  [] { RewardSpriteController::Bank(RewardType::NoBurn, 3); });
    // Current and target scene are the same, so gameplay loads anew. The level has to be set above
    // before that.
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::GameplayScene);
    Sceneloader::instance->LoadGamePlay(Sceneloader::directly);
}

void LevelCompleteScript::QuitGamePlay() {
    enableInputs(false);
    GameCompleteManager::instance->QuitGame(.2f);
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    FirebaseTestDocFormats::SetLevelCompleteKey(play.level, play.subLevel);
    // An extra shift stops here: its completion key has been set, but none of the records below is
    // written.
    if (FirebaseTestDocFormats::IsCurrentLevelExtraShift) return;
    FirebaseTestEventController::WriteLevelData();
    TruckDataCollect::SaveTruckData();
    FirebaseTestEventController::WriteGameWatchAdsData();
    FirebaseTestEventController::WriteEventRewardData();
}

// ------------------------------------------------------------------ Twice the coins for an advertisement

void LevelCompleteScript::WatchAds() {
    if (auto& ads = AdsProvider::Instance) ads->WatchAdToGetReward(*this, {}, WatchAdTypes::WatchAdLevelComplete);
}

void LevelCompleteScript::GiveAdWatchReward() {
    handHintWatchAd->setActive(false);
    // Switched off at once, so the button can't be pressed again while the doubled coins are
    // counting.
    watchAdButtn->interactable = false;
    int coins = GameController::instance->AchievedTargetValueF();
    // Banked before anything is shown, so the coins are the player's even if the panel is left
    // before the count.
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, coins);
    TestDocEntryLevelDoc::AddEntryForTwoXAdsCoins(coins);
    whenSeen(*this, [this, coins] {
        confetti->play();
        run(showDoubledCoins(coins));
    });
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(
        WatchAdTypes::WatchAdLevelComplete,
        {{RewardType::Coin, GameController::instance->GetTotalCoinsAchievedAsPerTarget()}});
}

Routine LevelCompleteScript::showDoubledCoins(int coins) {
    co_await realSeconds(1);
    countUp(coinTxt, coins, 2 * coins, 2);
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->openStrip(true);
        // The balance already holds the extra coins, so the strip starts below it: with 1000
        // stored and 240 added, it counts from 760 to 1000.
        const int total = SPrefs::GetInt(DBKeys::GameTotalCoins);
        tween::count(total - coins, total, 2, [text = side->CoinsText](int now) { text->set(std::to_string(now)); })
            .with(node())
            .real();
    }
    tween::punchScale(*coinObj, .1f, .2f, 2).real().loop(6).everyRound([] {
        playEffect(&SoundManager::DOUBLE_COIN_ADD_SINGLE);
    });
    co_await realSeconds(2);
    // The offer is used up, so showButtons now brings the single big button.
    IsBigNextButtonOn = true;
    showButtons();
}
