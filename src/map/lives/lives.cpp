/*
 * Keeps the number of lives in the save, pays back missing ones as time passes, and shows the
 * result in the tab and the panel. StartConditions is the hub: it chooses between unlimited, full
 * and counting, and can be called again whenever something has changed. StartCoundownTimer then
 * begins, resumes or settles the countdown, whose stored end also names the claim for the life it
 * pays. Unlimited lives borrow the tab's clock from the countdown and give it back afterwards. The
 * listeners at the end pass events from the rest of the game to the current instance.
 */
#include "map/lives/lives.h"

#include <cmath>

#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/questions.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/saved_moment.h"
#include "core/time/server_clock.h"
#include "core/time/stored_countdown.h"
#include "map/levels/level_popup.h"
#include "map/lives/full_lives.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"
#include "shell/popups/prompts.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/claim.h"
#include "shop/paying/cart.h"
#include "shop/purchases.h"

// What counts is that the key exists, not its value: unlimited lives end by deleting it, and
// writing 0 would leave them on.
static bool isUnlimited() { return SPrefs::HasKey(DBKeys::UnlimitedPlayTime); }

// ------------------------------------------------------------------ How many there are

int HeartRefillTimer::GetLife() const { return SPrefs::GetInt(DBKeys::LifeStorage); }

// Too high a number is refused, not cut down: with a maximum of 5 and 4 in the save, SetLife(6)
// logs a message and leaves 4.
void HeartRefillTimer::SetLife(int value) {
    if (value <= maxLifeCanHold()) return MyDB::SETDATA(DBKeys::LifeStorage, value);
    DebugClass::DebugNormalMessage("<color=red> SOMETHING WRONG CANT ADD MORE THEN " +
                                   std::to_string(maxLifeCanHold()) + " LIFE </color>");
}

void HeartRefillTimer::SetLifeAmount(int amount) {
    SetLife(amount);
    // While lives are unlimited the number is still saved, but the tab goes on showing the endless
    // heart.
    if (isUnlimited()) return;
    amount >= maxLifeCanHold() ? showFull() : showLives(amount);
    celebrate();
}

void HeartRefillTimer::TopupLife() {
    stopCountdown();
    showFull();
    if (auto& bar = TopPanelObjects::instance) bar->UpdatePanel();
    celebrate();
}

int HeartRefillTimer::maxLifeCanHold() { return StaticGameVariables::currentMaxHeartStorage(); }

// Without a refill, a higher maximum can leave lives missing: 5 of 5 becomes 5 of 8, and
// StartConditions then starts a countdown that wasn't needed before.
void HeartRefillTimer::SetMaxLife(bool refillUptoMaxLives) {
    refillUptoMaxLives ? MakeLifeFullSilently() : StartConditions();
}

// ------------------------------------------------------------------ What the tab shows

void HeartRefillTimer::showLives(int lives) {
    TextOnHeart->set(std::to_string(lives));
    LivesInPanel->set(std::to_string(lives));
    plusIcon->setActive(lives == 0);
    nextLifeIn->setActive(lives < maxLifeCanHold());
}

void HeartRefillTimer::showFull() {
    // The tab's clock belongs to the unlimited time now, and "Full" would overwrite it.
    if (isUnlimited()) return;
    showLives(maxLifeCanHold());
    for (auto& time : {TimerTextInTab, TimerTextInPanel}) time->set(words("Full"));
    HeartMoveFramesOBJ->setFillAmount(1);
}

void HeartRefillTimer::celebrate() {
    HeartParticles->play();
    playEffect(&SoundManager::HEART_ADD_SPARKLE);
    // A second celebration may begin during the first. Without the stop and the reset the punch
    // would start from a stretched button and could leave it at the wrong size.
    tween::stopAll(*ButtonObject);
    ButtonObject->setScale(1);
    tween::punchScale(*ButtonObject, .2f, .4f, 4).real();
}

void HeartRefillTimer::GotUnlimitedHeartReward() {
    if (MainHeartPanel->isPopupOn) CloseMainHeartPanel();  // there is nothing to sell in it
    HearImage->set("art/ui/icons/heart_endless");
    TextOnHeart->node().setActive(false);
    plusIcon->setActive(false);
    // Both timers write into the same label in the tab, so the countdown has to let go of it
    // before the unlimited timer takes it. The stored end is not reset here, in contrast to
    // stopCountdown.
    heartTimer->StopTimer();
    heartTimer->clockText = nullptr;
    if (auto& unlimited = HeartInfiniteTimer::instance) {
        EventButtonTimer& time = *unlimited->unlimitedHeartTimeTimer;
        time.clockText = TimerTextInTab;
        // Written at once, so that the label doesn't keep the old text until the next tick.
        time.UpdateClockText(time.displayTimeString);
    }
}

void HeartRefillTimer::UpdatePanelHeartFill(DateTime current, DateTime target) {
    TimerTextInPanel->set(TimerTextInTab->text());
    // The heart fills as the end comes nearer: with 6 of the 15 minutes left it is 1 - 6/15 = 0.6
    // full.
    HeartMoveFramesOBJ->setFillAmount(1 - float((target - current).inMinutes()) / float(minutesNeededForOneLife));
}

// ------------------------------------------------------------------ The next life

void HeartRefillTimer::onStart() {
    instance = this;
    // Either event can change the stored countdown or the time it is measured against, so the
    // whole state is worked out again.
    returns_.add(ServerTimeCheckController::wakes, [this](int) { StartConditions(); });
    returns_.add(SaveMerge::tookOver, [this] { StartConditions(); });  // all devices wait for the same next life
    auto& unlimited = HeartInfiniteTimer::instance;
    if (isUnlimited() && unlimited && !unlimited->unlimitedHeartTimeTimer->IsTimerExpired())
        return GotUnlimitedHeartReward();
    // Has to go before StartConditions, which would take a key left over from an expired timer as
    // unlimited lives and switch them on again.
    SPrefs::DeleteKey(DBKeys::UnlimitedPlayTime);
    StartConditions();
}

void HeartRefillTimer::StartConditions() {
    if (isUnlimited()) {
        GotUnlimitedHeartReward();
        // Missing lives go on coming back behind the unlimited ones; the countdown has no label
        // then, so nothing of it is seen.
        return StartCoundownTimer();
    }
    // From here on this undoes what GotUnlimitedHeartReward did to the tab: the number, the
    // picture and the clock's label come back.
    TextOnHeart->node().setActive(true);
    HearImage->set("art/ui/icons/heart");
    heartTimer->clockText = TimerTextInTab;
    int lives = GetLife();
    if (lives >= maxLifeCanHold()) {
        stopCountdown();
        return showFull();
    }
    showLives(lives);
    // It also stays if StartCoundownTimer refuses to run because the clock can't be trusted.
    TimerTextInTab->set("?");  // until the countdown runs
    StartCoundownTimer();
}

// It comes once to all devices of an account. A guest's is no gift that they bring along: it is one that was lost.
static ClaimName nextLife() {
    // The name is made from the stored end of the countdown, so it must be asked for before
    // countDown stores a new one; otherwise the same life would get a second name.
    const std::string since = SPrefs::GetString(nameOf(TimerKeys::LifeTimer));
    return SaveOwner::isGuests() ? Claim::eachTime : forThreeWeeks("lives since " + since);
}

// While the clock can't be trusted the countdown stands still, and nothing is paid for the time away.
void HeartRefillTimer::StartCoundownTimer() {
    int lives = GetLife();
    if (lives >= maxLifeCanHold() || GameUtilities::IsTimeMisMatched()) return;
    // Three cases follow: no stored end starts a full period, an end still ahead is resumed as it
    // is, and one that has passed pays its life below.
    if (heartTimer->IsTimerNull()) return countDown(float(minutesNeededForOneLife));
    if (!heartTimer->IsTimerExpired()) return heartTimer->RunTimer();
    countOnce(nextLife(), {}, [this, lives] {
        if (lives + 1 >= maxLifeCanHold()) return MakeLifeFullSilently();
        // Saved before the time away is looked at, because ActionOnTimerCompleteFound may do no
        // more than start a new countdown.
        SetLifeAmount(lives + 1);
        ActionOnTimerCompleteFound(lives + 1);
    });
}

void HeartRefillTimer::MakeLifeFullSilently() {
    // SetLife and not SetLifeAmount, which would play the sparkle and its sound.
    SetLife(maxLifeCanHold());
    stopCountdown();
    showFull();
}

// The stored end goes too: it would pay a life as soon as the next one is taken.
void HeartRefillTimer::stopCountdown() {
    heartTimer->StopTimer();
    heartTimer->ResetTimer();
    heartTimer->doActionOnTick = false;
}

// The countdown ended while the game was closed, and has paid its life: more have come since.
void HeartRefillTimer::ActionOnTimerCompleteFound(int lives) {
    const auto expiry = savedMoment(nameOf(TimerKeys::LifeTimer));
    if (!expiry) return MakeLifeFullSilently();
    const float period = float(minutesNeededForOneLife);
    double away = (GameUtilities::Now() - *expiry).inMinutes();
    if (away < 0) return countDown(period);  // it ended because the clock was moved back
    // Only whole periods pay. After 40 minutes away there are 2.67 periods of 15, so two more
    // lives are added to the number passed in, which already holds the one for the countdown
    // itself.
    float periods = float(away) / period, whole = std::floor(periods);
    if (float(lives) + whole >= float(maxLifeCanHold())) return MakeLifeFullSilently();
    SetLifeAmount(lives + int(whole));
    float share = periods - whole;
    countDown(std::ceil((share > 0 ? share : 1) * period));
}

// Begins a new countdown in place of the stored one. To go on with a stored one,
// StartCoundownTimer calls RunTimer alone.
void HeartRefillTimer::countDown(float minutes) {
    heartTimer->ArmTimer(0, minutes, 0, 0);
    heartTimer->SetTimer();
    heartTimer->RunTimer();
}

void HeartRefillTimer::OnTimer30MinCompleted() {
    int lives = GetLife();
    // The local number is raised along with the saved one, so the next line sees the result: 4 of
    // 5 becomes 5 and no new countdown starts. If this life has been claimed before, the number
    // stays and another period begins.
    if (lives < maxLifeCanHold()) countOnce(nextLife(), {}, [&] { SetLifeAmount(++lives); });
    if (lives < maxLifeCanHold()) return countDown(float(minutesNeededForOneLife));
    stopCountdown();
    showFull();
}

static DateTime fullFrom() {
    constexpr int minutesForOne = HeartRefillTimer::minutesNeededForOneLife;
    const DateTime now = GameUtilities::Now();
    const int missing = HeartRefillTimer::maxLifeCanHold() - SPrefs::GetInt(DBKeys::LifeStorage);
    if (missing <= 0 || isUnlimited()) return now;
    const auto next = savedMoment(nameOf(TimerKeys::LifeTimer));
    // The next life comes at the stored end, and each further one takes a full period: with 3
    // missing and 6 minutes to go, all are back in 6 + 2 * 15 = 36 minutes. Without a stored end a
    // whole period is assumed for the first.
    return next.value_or(now + TimeSpan::minutes(minutesForOne)) + TimeSpan::minutes(minutesForOne * (missing - 1));
}
static const ReminderPromise reminders[] = {{LocalNotificationID::After_Day1_Life_Restore, fullFrom},
                                            {LocalNotificationID::After_Day15_Life_Restore_Repet, fullFrom}};

// The first one comes when the last life is back; who has them all is reminded after a day.
void HeartRefillTimer::tellReminders() {
    auto& reminders = LocalNotificationManager::Instance;
    if (!reminders || isUnlimited()) return;
    const DateTime now = GameUtilities::Now(), full = fullFrom();
    reminders->AssignNotification(LocalNotificationID::After_Day1_Life_Restore,
                                  full > now ? full : now + TimeSpan::days(1), true);
}

// ------------------------------------------------------------------ The panel that offers more

void HeartRefillTimer::OpenMainHeartPanel() {
    auto& level = NewLevelPanel::instance;
    if (level && level->PopAnimInstance->isPopupOn) return;
    if (isUnlimited()) return showToast("You Have Unlimited Life");
    if (GetLife() >= maxLifeCanHold()) {
        if (auto& enough = EnergyAlreadyFullPop::instance) enough->OpenEnergyAlreadyFullPanel();
        return;
    }
    watchADPos->setActive(bool(AdsProvider::Instance));
    const DateTime now = GameUtilities::Now();
    // If no countdown is running, a full period from now stands in for its end, which shows an
    // empty heart: 1 - 15/15 = 0.
    UpdatePanelHeartFill(
        now, heartTimer->runTimer ? heartTimer->targetedTime : now + TimeSpan::minutes(minutesNeededForOneLife));
    heartTimer->doActionOnTick = true;
    MainHeartPanel->OpenPanel();
    if (auto& side = SideDiamondCoinPanel::instance) side->ForcedOpenSidePanel();
}

void HeartRefillTimer::CloseMainHeartPanel() {
    heartTimer->doActionOnTick = false;
    // Purchases and unlimited lives can also lead here while the panel is shut, hence the question
    // before closing it.
    if (MainHeartPanel->isPopupOn) MainHeartPanel->ClosePanel();
    if (auto& side = SideDiamondCoinPanel::instance) side->CloseSideStorage();
    // Without a life the level's panel would only lead back here.
    if (auto& level = NewLevelPanel::instance; level && GetLife() == 0 && !isUnlimited()) level->StayAway();
}

void HeartRefillTimer::UpdateHeartPanelFreeLivesView(int count) {
    InboxLivesBtn->interactable = count > 0;
    InboxLivesBtn->node().setActive(count > 0);
    mailLifeCountText->set(std::to_string(count));
}

void HeartRefillTimer::WatchAdsForEnergy() {
    if (GetLife() < maxLifeCanHold()) WatchAds();
}
void HeartRefillTimer::WatchAds() {
    if (auto& ads = AdsProvider::Instance) ads->WatchAdToGetReward(*this, {}, WatchAdTypes::EnergyRefill);
}

// One more than the heart holds, if the last one has come back by itself during the film.
void HeartRefillTimer::GiveAdWatchReward() {
    const int lives = GetLife() + 1;
    // Written straight to the save, because SetLife would refuse the extra life: 5 of 5 becomes 6
    // here.
    MyDB::SETDATA(DBKeys::LifeStorage, lives);
    if (lives >= maxLifeCanHold()) stopCountdown();
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::EnergyRefill, "WatchAdSuccessEnergy");
    // The life is already saved at this point; what waits is just the show, so nothing is lost if
    // it doesn't play.
    whenSeen(*this, [this, lives] { showFilmsLife(lives); });
}

void HeartRefillTimer::showFilmsLife(int lives) {
    Node& life = addPicture(*MainHeartPanel->MyPanel, "art/ui/big/heart", {}, {80, 74}).node();
    life.setWorldPosition(watchADPos->worldPosition());
    tween::moveWorld(life, HeartMoveFramesOBJ->node().worldPosition(), .5f).real().with(node()).done([=, this, &life] {
        life.destroy();
        // The number changes when the flying heart arrives. With an extra life showFull displays
        // the maximum, so 6 of 5 still reads 5.
        lives >= maxLifeCanHold() ? showFull() : showLives(lives);
        celebrate();
    });
}

void HeartRefillTimer::AddLifesWithGems() {
    if (GetLife() >= maxLifeCanHold()) return;
    if (SPrefs::GetInt(DBKeys::GameTotalDiamonds) < GemAmoutForLife) {
        CloseMainHeartPanel();
        if (auto& poor = NotEnoughDiamondsPop::instance) poor->OpenNotEnoughDiamondsPop();
        return;
    }
    auto refill = [this] {
        SetLife(maxLifeCanHold());
        stopCountdown();
    };
    // The span given to the claim is the time in which a whole set of lives would come back by
    // itself: 75 minutes for a maximum of five.
    countOnce(ofThisTurn("lives", TimeSpan::minutes(minutesNeededForOneLife * maxLifeCanHold())), refill, [this] {
        MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -GemAmoutForLife);
        AchievementStaticClass::AddAmount(Achievements::SpendDiamonds, GemAmoutForLife, true);
    });
    // TopupLife only shows the full heart; the number was saved in refill.
    TopupLife();
    CloseMainHeartPanel();
}

void HeartRefillTimer::PurchaseCompletedWithPayment(const Bought& bought) {
    // The effect may call back after the map has gone, so the handler keeps a Ref and tests it
    // instead of using this directly.
    OfferPurchaseEffect::Activate(bought.goods, [self = Ref(this)] {
        if (self) self->CloseMainHeartPanel();
    });
}

// ------------------------------------------------------------------ Unlimited lives

void HeartInfiniteTimer::onWake() {
    // Another copy than the registered instance leaves the timer and the save alone.
    if (instance != this) return;
    ReCheckTimer();
}

void HeartInfiniteTimer::ReCheckTimer() {
    if (unlimitedHeartTimeTimer->IsTimerExpired())
        SPrefs::DeleteKey(DBKeys::UnlimitedPlayTime);
    else
        unlimitedHeartTimeTimer->RunTimer();
}

void HeartInfiniteTimer::UnlimitedHeartTimerRun() {
    // Saved first, because GotUnlimitedHeartReward may close the panel, and CloseMainHeartPanel
    // asks for this key before it keeps the level's panel away from a player with 0 lives.
    MyDB::SETDATA(DBKeys::UnlimitedPlayTime, 1);
    if (auto& lives = HeartRefillTimer::instance) lives->GotUnlimitedHeartReward();
}

void HeartInfiniteTimer::UnlimitedHeartTimerRunOut() {
    // The key goes before StartConditions, which would otherwise bring the endless heart back. The
    // label is released first too, since StartConditions hands it to the countdown.
    SPrefs::DeleteKey(DBKeys::UnlimitedPlayTime);
    unlimitedHeartTimeTimer->clockText = nullptr;
    if (auto& lives = HeartRefillTimer::instance) lives->StartConditions();
}

static const Listening strip = SideDiamondCoinPanel::isStripNeeded.add([](bool& needed) {
    auto& lives = HeartRefillTimer::instance;
    // The |= keeps a yes from another listener; a plain assignment would wipe it out.
    needed |= lives && lives->MainHeartPanel->isPopupOn;
});
static const Listening lifeMissing = GameDelegates::onLifeMissing.add([] {
    if (HeartRefillTimer::instance) HeartRefillTimer::instance->OpenMainHeartPanel();
});
static const Listening given = GameDelegates::onLifeGiven.add([] {
    auto& lives = HeartRefillTimer::instance;
    if (!lives) return;
    const int now = lives->GetLife();
    // The gift is already in the save, so this mainly shows it. At the maximum or above, TopupLife
    // is used because it doesn't write the number, and a life beyond the maximum is kept.
    now < StaticGameVariables::currentMaxHeartStorage() ? lives->SetLifeAmount(now) : lives->TopupLife();
});
static const Listening waiting = GameDelegates::onGivenLivesCounted.add([](int count) {
    if (HeartRefillTimer::instance) HeartRefillTimer::instance->UpdateHeartPanelFreeLivesView(count);
});
static const Listening most = GameDelegates::onMostLivesChanged.add([](bool refill) {
    if (HeartRefillTimer::instance) HeartRefillTimer::instance->SetMaxLife(refill);
});
static const Answering endless{Questions::endlessLives, []() -> EventButtonTimer* {
                                   auto& unlimited = HeartInfiniteTimer::instance;
                                   if (!unlimited || !unlimited->unlimitedHeartTimeTimer) return nullptr;
                                   // Checked before answering, so that an expired timer has
                                   // already lost its key and one with time left is running when
                                   // the asker gets it.
                                   unlimited->ReCheckTimer();
                                   return unlimited->unlimitedHeartTimeTimer.get();
                               }};
