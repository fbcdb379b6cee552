/*
 * Runs three popups of a level: the pause, the question whether to quit, and the offer of a
 * booster that has run out. Pausing holds game time under a name, blocks the input and silences
 * the level, and ResumeGamePlay undoes these steps. Going from the pause to the quit question and
 * back only swaps panels, so the level stands still throughout. The back key, a long absence and
 * the server clock's wake signal lead to PauseGamePlay, which has the last word on whether the
 * level can stop now.
 */
#include "level/panels/pause_menus.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/boosters_used.h"
#include "core/state/game_events.h"
#include "core/state/level_deeds.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/wanted.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/server_clock.h"
#include "kitchen/aids/booster_icons.h"
#include "kitchen/lessons/tutorial.h"
#include "level/game_controller.h"
#include "level/level_boosters.h"
#include "level/panels/level_start_panel.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_failed_panel.h"
#include "map/levels/booster_buttons.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/rewards/spending.h"
#include "shop/shop_panel.h"

// holdTime and releaseTime must be given the same name, so it is kept in one place.
static constexpr const char* pauseMenu = "pause";

void PauseScript::onStart() {
    GameController::instance->onLevelTextUpdate.add([this](auto& text) { levelTxt->set(text); });
    // On the very first level there is no pause button, and the back key then does nothing either,
    // as it checks this node.
    PauseBtn->setActive(highestLevel() > 1);
    showBoostersInForce();
    listening_.add(ServerTimeCheckController::wakes, [this](int) { pauseAfterAbsence(); });
}

// ------------------------------------------------------------------ Stopping and going on

// Not when the time is up: going on would let the player serve on.
void PauseScript::PauseGamePlay() {
    const GameController& level = *GameController::instance;
    const bool isTimeUp = level.isTimed() && level.mainconstraintvalue <= 0;
    // A second call while the pause is up ends here, because time is already held. In a timed
    // level with 0 left it ends here too.
    if (Input::enabled() && !timeHeld() && level.isGameStarted && !isTimeUp) ForcedPauseGamePlay();
}

// Skips the checks of PauseGamePlay, so the caller answers for them. Whatever is held or blocked
// here has to be undone in ResumeGamePlay.
void PauseScript::ForcedPauseGamePlay() {
    holdTime(pauseMenu);
    GameController::instance->SetOnInputBlocker();
    if (auto& sound = SoundManager::instance) sound->PauseGameplayAudioAndMusic();
    OpenPanel();
}

// Also the way back from the quit question. It takes no hold on time itself and relies on the one
// from ForcedPauseGamePlay still being there.
void PauseScript::OpenPanel() {
    dropTouchMode();
    goalNote->setActive(GameController::instance->IsAsGoodAsWon());
    popOpenCloseAnim->OpenPanel();
    GameDelegates::RaiseOnLevelPause();
    GameUtilities::ShowBannerAD(&node());
}
void PauseScript::ClosePanel() { popOpenCloseAnim->ClosePanel(); }

// It comes a little later than the panel, from above.
void PauseScript::dropTouchMode() {
    // A sequence left from an earlier opening would otherwise go on and move the switch a second
    // time. The id given below is what this call finds it by.
    tween::stopAll(this);
    touchModeRect->setActive(false);
    touchModeRect->setPosition(touchModePlace + Vec2{0, 300});
    sequence()
        .wait(1)
        .call([this] { touchModeRect->setActive(true); })
        .append(tween::move(*touchModeRect, touchModePlace, .3f))
        .real()
        .id(this)
        .with(node());
}

// Boosters are applied before the panel closes, while the selection on its buttons can still be
// read. Without the flag a selection has no effect and costs nothing.
void PauseScript::ResumeGamePlay(bool withBoosters) {
    releaseTime(pauseMenu);
    GameController::instance->SetOffInputBlocker();
    if (auto& sound = SoundManager::instance) sound->ResumeGameplayAudioAndMusic();
    if (withBoosters) applyBoosters();
    ClosePanel();
}

// Time and input stay held on purpose: only the panel changes, and the level must not run on
// behind the question.
void PauseScript::OpenQuitConfirmation() {
    ClosePanel();
    QuitConfirmationScript::instance->OpenPanel();
}

// ------------------------------------------------------------------ Boosters for the rest of the level

void PauseScript::showBoostersInForce() {
    // Each row of levelBoosters joins three member pointers: the button on this script, the chosen
    // flag on AlwaysAliveScript and the flag in force on GameController. Boosters chosen before
    // the level are marked active here.
    for (auto& [member, chosen, inForce] : levelBoosters) {
        MyBooterButton& button = *(this->*member);
        button.Initialize();
        if ((*AlwaysAliveScript::instance).*chosen)
            SpringBoosterCountCollecter::SetBoosterActiveDeactive(button.BoosterType, true);
    }
}

void PauseScript::UpdateBoosters() {
    for (auto& [button, chosen, inForce] : levelBoosters) (this->*button)->Initialize();
}

// Puts the newly selected boosters in force for the rest of the level and pays for them. The
// chosen flag is set on the way, so a later resume skips the same booster and doesn't charge for
// it again.
void PauseScript::applyBoosters() {
    bool any = false;
    for (auto& [member, chosen, inForce] : levelBoosters) {
        const MyBooterButton& button = *(this->*member);
        bool& isChosen = (*AlwaysAliveScript::instance).*chosen;
        if (isChosen || !button.IsBoosterSelected) continue;
        // Sets the flag kept across scenes and the one the running level reads together, for they
        // must agree.
        any = isChosen = (*GameController::instance).*inForce = true;
        button.countForTasks();
        SpringBoosterCountCollecter::SetBoosterActiveDeactive(button.BoosterType, true);
        // Comparing the member pointer tells which row of the table this is, without a separate
        // case for each button.
        if (inForce == &GameController::InstaCookBooster) tellDeed(EventGoalTarget::InstaCook_BoosterUse);
        // One is taken from the stock only if the button says that this use has to be paid for.
        if (button.BoosterDeductCondition()) MyDB::ChangeBalance(nameOf(button.BoosterType), -1);
        if (inForce == &GameController::AutoServeBooster) GameController::instance->EndCall();
    }
    if (!any) return;
    if (auto& shop = PurchasePanelController::instance) shop->UpdateBoostersCount();
    // The icons are looked up when the delay is over, not before, since the level may have been
    // left by then.
    after(.4f, [] {
        if (auto& icons = BoosterHandler::Instance) icons->OnBoosterInitialize(true, false);
    });
}

// ------------------------------------------------------------------ A player who was away for a while finds the level
// paused

bool PauseScript::canPauseByItself() const {
    // The limit of level 2 matches the pause button, which is hidden below it. Time already held
    // means that the level stands still for some other reason.
    return GameController::instance->isGameStarted && !timeHeld() && !IsTesting && highestLevel() >= 2;
}

void PauseScript::onFocus(bool focused) {
    constexpr const char* away = "the player is away";  // a desktop's window goes on in the background
    if (!focused) {
        focusTime = DateTime::device();
        return holdTime(away);
    }
    // Must come before pauseAfterAbsence, which refuses while time is held and would be stopped by
    // this very hold. After 2 seconds away the level simply goes on, after 3 it is paused.
    releaseTime(away);
    if (DateTime::device() - focusTime >= TimeSpan::seconds(3)) pauseAfterAbsence();
}

void PauseScript::pauseAfterAbsence() {
    if (!canPauseByItself()) return;
    auto& popups = OpenPopupContainer::instance;
    auto& lessons = TutorialManager::instance;
    // Popups and lessons may not exist, so they are tested before use. An open popup, a lesson,
    // the start panel or the level's end already keeps the player from being surprised by a
    // running level.
    bool busy = LevelCompleteScript::instance->IsLevelEnd || (popups && popups->IsActiveAnyPopup()) ||
                (lessons && lessons->IsTutorialAvailable()) || FoodHintCanvasScript::instance;
    if (busy) return;
    playEffect(&SoundManager::CommonTap);
    PauseGamePlay();
}

// By the back key: not before the level has begun, nor when it has ended.
static const Listening backKey = Wanted::pause.add([] {
    // This listener is registered once for the whole program and so also hears the key where there
    // is no level. That is why the instances are tested first.
    auto& pause = PauseScript::instance;
    auto& complete = LevelCompleteScript::instance;
    auto& level = GameController::instance;
    if (!pause || !complete || !level || !pause->PauseBtn->active()) return;
    if (!level->isGameStarted || complete->IsLevelEnd) return;
    if (pause->popOpenCloseAnim->isPopupOn || FoodHintCanvasScript::instance) return;
    playEffect(&SoundManager::CommonTap);
    pause->PauseGamePlay();
});

// ------------------------------------------------------------------ Leaving

void QuitConfirmationScript::onStart() {
    // Read once, and used again in QuitGamePlay, so that the text shown and the heart that breaks
    // or doesn't agree with each other.
    hasInfiniteHeart = SPrefs::HasKey(DBKeys::UnlimitedPlayTime);
    heartImage->set(hasInfiniteHeart ? "art/ui/icons/heart_endless" : "art/ui/icons/heart");
    infoText->set(words(hasInfiniteHeart ? "Really want to quit?" : "Really want to quit? You will lose a life"));
}

void QuitConfirmationScript::OpenPanel() {
    GameController::instance->SetOnInputBlocker();
    goalNote->setActive(GameController::instance->IsAsGoodAsWon());
    // Has to follow the goal note, because the stakes are placed below it and look at whether it
    // is active.
    showStakes();
    popOpenCloseAnim->OpenPanel();
}

void QuitConfirmationScript::OpenPausePanel() {
    // Once the player has confirmed, the heart may still be breaking for a second, and going back
    // to the pause is no longer possible.
    if (isQuit) return;
    popOpenCloseAnim->ClosePanel();
    PauseScript::instance->OpenPanel();
}

void QuitConfirmationScript::QuitGamePlay() {
    // A second tap ends here, so the level is left and the quit is recorded once. The flag is
    // static and is reset by onWake of the next level's script.
    if (std::exchange(isQuit, true)) return;
    if (hasInfiniteHeart)
        GameCompleteManager::instance->QuitGame(0);
    else
        run(breakHeart());
    // The records come after the leaving has been set going, so trouble with them doesn't keep the
    // player in the level.
    guarded("QuitGamePlay AddEntryForPendingTarget Error", [] {
        TestDocEntryLevelDoc::AddEntryForLevelQuitCount(1);
        TestDocEntryLevelDoc::AddEntryForInfLifeTime(MyDB::GetInfLifeTime());
        recordPendingTarget();
    });
}

Routine QuitConfirmationScript::breakHeart() {
    // Ends the endless pulse that buildQuitConfirmation started, which would otherwise go on under
    // the shake. The level is left one real second later, when the broken heart has been seen.
    tween::stopAll(heartImage->node());
    heartImage->set("art/ui/icons/heart_empty");
    tween::punchPosition(heartImage->node(), {12, 0}, .6f).real();
    playEffect(&SoundManager::HEART_BREAK);
    co_await realSeconds(1);
    GameCompleteManager::instance->QuitGame(0);
}

// ------------------------------------------------------------------ Out of boosters

static constexpr const char* boosterTimeHolder = "out of boosters";

// The type is remembered for BuyBooster. The picture and text treat whatever isn't InstaServe as
// the magic booster.
void OutOfBoosterScript::OpenPanel(Type type) {
    holdTime(boosterTimeHolder);
    currentTypeSelected = type;
    bool one = type == Type::InstaServe;
    boosterImg->set(BoosterKind::of(one ? RewardType::InstaServe : RewardType::MagicBooster).picture());
    boosterDefinationTxt->set(words(one ? "Serve single Customer's Order" : "Serve all Customer's Full Order"));
    if (auto& side = SideDiamondCoinPanel::instance) side->ForcedOpenSidePanel();
    popOpenCloseAnim->OpenPanel();
}

void OutOfBoosterScript::BuyBooster() {
    const bool one = currentTypeSelected == Type::InstaServe;
    auto give = [=] { MyDB::ChangeBalance(one ? DBKeys::InstaServeBoosterStorage : DBKeys::MagicBoosterStorage, 1); };
    // The booster is handed over in the callback, one for each purchase: two purchases cost 66
    // diamonds and add 2 to the stock. The level's boosters are refreshed only if the spending
    // reports success.
    if (spendDiamonds(boosterPrice, *buyButton, [] {}, Claim::eachTime, give))
        GameController::instance->SetGameplayBoosters();
}

void OutOfBoosterScript::ClosePanel() {
    popOpenCloseAnim->ClosePanel();
    if (auto& side = SideDiamondCoinPanel::instance) side->CloseSideStorage();
    releaseTime(boosterTimeHolder);
}
static const Listening boosterStrip = SideDiamondCoinPanel::isStripNeeded.add([](bool& needed) {
    auto& offer = OutOfBoosterScript::instance;
    // Or-ing keeps a yes from another listener. A plain assignment would let this closed panel
    // take the strip away from somebody who needs it.
    needed |= offer && offer->popOpenCloseAnim->isPopupOn;
});

static const Listening balances = GameDelegates::onBalancesChanged.add([] {
    // The pause buttons show the stock, so they are set up anew when a balance changes, for
    // example after a purchase in the shop.
    if (auto& pause = PauseScript::instance) pause->UpdateBoosters();
});
