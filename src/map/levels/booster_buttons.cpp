#include "map/levels/booster_buttons.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/state/boosters.h"
#include "core/state/boosters_used.h"
#include "core/state/progress.h"
#include "core/state/reward.h"
#include "core/text_sound/localised_text.h"
#include "core/time/stored_countdown.h"
#include "events/event_definition.h"
#include "map/levels/level_popup.h"
#include "rewards/daily_tasks.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/shop_panel.h"

static bool inLevel() { return Scenes::current() == "Gameplay"; }
static void toast(const std::string& text) {
    if (auto& controller = ToastMessageController::THIS) controller->ShowToastMessage(text, false);
}

// ------------------------------------------------------------------ What it is and costs

RewardType MyBooterButton::GetRewardType() const { return BoosterKind::of(BoosterType).reward; }

// Not in its very last moment: a timer that is run then completes at once, and would be run again without end.
bool MyBooterButton::IsTimerActive() const {
    return buttonTimer && !MyDB::IsTimerExpired(nameOf(buttonTimer->storageID));
}
bool MyBooterButton::IsBoosterHuntAvailable() const { return EventsInLevel::freeBooster(GetRewardType()) > 0; }
// What was chosen under its clock stays free, also when that has run out in this very moment.
bool MyBooterButton::BoosterDeductCondition() const {
    return IsBoosterSelected && !isGift && !clockObject->activeSelf() && AvailableBoosterCounter > 0;
}
std::string MyBooterButton::GetTimeInMin() const {
    return IsTimerActive() ? buttonTimer->GetReminingTimeInMinute() : "";
}

bool MyBooterButton::IsBoosterSelectedInGamePlay() const {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    switch (BoosterType) {
        case SelectBoosterKey::NoBurnBoosterStorage: return play.ThisNoBurn;
        case SelectBoosterKey::TwoXBoosterStorage: return play.ThisTwoX;
        case SelectBoosterKey::InstaCookBoosterStorage: return play.ThisInstaCook;
        case SelectBoosterKey::AutoServeBoosterStorage: return play.ThisAutoServeBooster;
    }
    return false;
}

// ------------------------------------------------------------------ Its state

void MyBooterButton::onEnable() {
    if (inLevel() || !IsBoosterHuntAvailable()) Initialize();
}

void MyBooterButton::Initialize() {
    const bool inForce = inLevel() && IsBoosterSelectedInGamePlay();  // to the level's end, also the last one
    const bool chosenInPause = inLevel() && IsBoosterSelected;        // which holds until the level goes on
    IsBoosterSelected = false;
    BoosterUnlockAt = RewardSpriteController::GetBoosterUnlockedAt(GetRewardType());
    AvailableBoosterCounter = MyDB::GetRewardData(GetRewardType());
    UnlockLevel->set(std::to_string(BoosterUnlockAt));

    if (highestLevel() < BoosterUnlockAt) {
        MyBoosterState = Locked;
        return show();
    }
    MyBoosterState = AvailableBoosterCounter < 1 && !IsTimerActive() && !inForce ? NeedToPurchase : Available;
    IsBoosterSelected = inForce || (chosenInPause && MyBoosterState == Available);
    if (BoosterUnlockAt == highestLevel()) {
        isUnlockedEffectComming = CheckIsUlockedNow();
        stopRoutines();  // the popup's opening comes here twice
        if (node().active()) run(ActiveUnlockedEffect());
    }
    show();
    if (IsTimerActive()) buttonTimer->RunTimer();
}

void MyBooterButton::show() {
    bool locked = MyBoosterState == Locked, free = IsTimerActive() && !locked;
    BackImage->sprite = locked ? "card_locked" : IsBoosterSelected ? "card_gold" : "card_white";
    BoosterImage->color.a = locked ? .2f : 1;
    LockImage->visible = UnlockLevel->visible = locked;
    GreenTickImage->visible = IsBoosterSelected;
    plusButton->setActive(MyBoosterState == NeedToPurchase);
    StateCounterObject->setActive(MyBoosterState == Available && !IsBoosterSelected && !free);
    CounterText->set(std::to_string(AvailableBoosterCounter));
    clockObject->setActive(free);
}

// The first two times that a player sees a booster which has just unlocked, the lock falls off; who has none gets
// three.
std::string MyBooterButton::shownKey(SelectBoosterKey booster) { return std::string(nameOf(booster)) + "_IsUnlocked"; }

bool MyBooterButton::CheckIsUlockedNow() const {
    return BoosterUnlockAt == highestLevel() && SPrefs::GetInt(shownKey(BoosterType)) < 2;
}

Routine MyBooterButton::ActiveUnlockedEffect() {
    if (!CheckIsUlockedNow()) co_return;
    MyBoosterState = Locked;
    show();
    co_await realSeconds(.3f);
    if (MyDB::GetRewardData(GetRewardType()) == 0)
        countOnce(markedBy(shownKey(BoosterType)), {}, [this] { MyDB::SaveRewardData(GetRewardType(), 3); });
    AvailableBoosterCounter = MyDB::GetRewardData(GetRewardType());
    if (BoosterUnlockedParticle) BoosterUnlockedParticle->play();
    co_await realSeconds(.1f);
    MyBoosterState = AvailableBoosterCounter > 0 || IsTimerActive() ? Available : NeedToPurchase;
    show();
    if (AvailableBoosterCounter == 0) co_return;  // the clock can't be trusted now: the three are given later
    SPrefs::SetInt(shownKey(BoosterType), SPrefs::GetInt(shownKey(BoosterType)) + 1);
}

void MyBooterButton::UnlockedEffect() {
    if (std::exchange(isUnlockedEffectComming, false) && BoosterUnlockedParticle) BoosterUnlockedParticle->play();
}

// The last one may be gone, or its clock run. What was chosen stays so while it can be had.
void MyBooterButton::followOtherDevices() {
    if (isGift) return;
    const bool chosen = IsBoosterSelected;
    if (chosen) ChangeBoosterSettings();
    Initialize();
    if ((chosen || IsTimerActive()) && MyBoosterState == Available) ChangeBoosterSettings();
}

// From now on it costs one, unless it's a gift: the player chooses anew.
void MyBooterButton::OnTimerRunsOut() {
    if (isGift) return show();
    IsBoosterSelected = false;
    Initialize();
}

// ------------------------------------------------------------------ The tap

void MyBooterButton::SelectUnselectBooster() {
    if (NewLevelPanel::instance && NewLevelPanel::IsCovered()) return;
    switch (MyBoosterState) {
        case Locked: return toast(withNumbers(words("Unlock At Level-{0}"), {BoosterUnlockAt}));
        case NeedToPurchase:
            PurchasePanelController::instance->OpenBooster(GetRewardType());
            if (!inLevel() && NewLevelPanel::instance) NewLevelPanel::instance->MakeWay();
            return;
        case Available: break;
    }
    if (inLevel() && IsBoosterSelectedInGamePlay()) return toast(words("Booster already in use!!"));
    if (IsBoosterSelected && isGift) return toast(words("You have earned this reward from Booster Rush Event"));
    if (BoosterSelectionParticle) BoosterSelectionParticle->play();
    ChangeBoosterSettings();
}

void MyBooterButton::countForTasks() const {
    if (BoosterType == SelectBoosterKey::TwoXBoosterStorage) countForDailyTask(DBKeys::DailyTaskKeyTwoXCoin, 1);
    if (!IsTimerActive()) countForDailyTask(DBKeys::DailyTaskKeyAnyBooster, 1);
}

void MyBooterButton::ChangeBoosterSettings() {
    IsBoosterSelected = !IsBoosterSelected;
    show();
    if (!inLevel()) SpringBoosterCountCollecter::SetBoosterActiveDeactive(BoosterType, IsBoosterSelected);
}
