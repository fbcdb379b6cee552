/*
 * Counts the keys, opens the next restaurant when the count reaches its target, and tells the
 * player what a locked one still needs. Counter and target are stored as level numbers across the
 * whole game, not per restaurant. When the map wakes, the stored values are put right, won keys
 * are collected, and an unlock or an owed gift is queued among the panels that open by themselves.
 * When its turn comes, the new state is saved first, and then celebration, praise and gift follow
 * one another.
 */
#include "map/restaurants/keys.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "map/next_job.h"
#include "map/restaurants/completion.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/views.h"
#include "platform/ui/ui.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/popup.h"
#include "shell/widgets/input_switch.h"

static int keyCounter() { return SPrefs::GetInt(DBKeys::BoxKeyCounter); }
static int keyTarget() { return SPrefs::GetInt(DBKeys::TotalKeysToCollect); }

// The restaurant's levels are opened, and its keys are to be won.
static void beginKeysOf(int restaurant) {
    // For a restaurant with levels 41 to 80 the target becomes 80 and the counter 40, as if every
    // key before it were won.
    MyDB::SETDATA(DBKeys::TotalKeysToCollect, numbering().CurrentTruckLevelsEnd(restaurant));
    MyDB::SETDATA(DBKeys::BoxKeyCounter, numbering().CurrentTruckStart(restaurant));
}

// Behind the last restaurant there is none to open.
static std::optional<DateTime> nextRestaurantIsNear() {
    constexpr int fewLevels = 10;
    const bool hasNext = TrucksLevelMaintain::instance && newestRestaurant() < numbering().TruckLength();
    // With a target of 80 the reminder is promised from 70 keys on; at 69 there are still 11 to
    // go.
    if (!hasNext || keyTarget() - keyCounter() > fewLevels) return {};
    return GameUtilities::Now();
}
static const ReminderPromise near{LocalNotificationID::After_Day14_New_Truck, nextRestaurantIsNear};

// ------------------------------------------------------------------ All keys of the game

void GameKeys::onWake() {
    guarded("CheckNewTruckAdded", [this] { CheckNewTruckAdded(); });
    DebugClass::DebugNormalMessage("Is all truck completed " + std::to_string(IsAllTruckCompleted()));
}

int GameKeys::KeyLeft(int level, int subLevelsWon) const {
    int key = AllGameKeysList.at(size_t(level - 1));
    // The key lies at one of the level's steps and is left until more steps than that are won: a
    // key at 2 is still there with 2 won and gone with 3. Levels count from 1, and one outside the
    // list makes at() throw.
    return key >= subLevelsWon ? key : noKey;
}

bool GameKeys::IsAllTruckCompleted() { return SPrefs::GetInt(DBKeys::AllTruckCompleted) == 1; }
void GameKeys::SetAllTruckCompleted(bool completed) { MyDB::SETDATA(DBKeys::AllTruckCompleted, int(completed)); }

void GameKeys::CheckNewTruckAdded() {
    int counter = keyCounter();
    // A finished game with fewer keys than the table has levels means that restaurants were added:
    // 200 keys against a last level of 240, for example.
    if (!IsAllTruckCompleted() || counter >= numbering().LastLevel()) return;
    SetAllTruckCompleted(false);  // which an older version may have written, on the player's other device
    // Keys are still missing in the restaurant that was under way, so its counter and target must
    // stay as they are.
    if (counter < keyTarget()) return;
    goOnAt(counter + 1);
    beginKeysOf(newestRestaurant());
}

void KeyInfo::SetKeyInfo() {
    if (m_keyCountTxt && GameKeys::instance)
        m_keyCountTxt->set(outOfText(keyCounter(), int(GameKeys::instance->AllGameKeysList.size())));
}

// ------------------------------------------------------------------ The map's counter

// A damaged one would open the next restaurant too early, and put the player back to the levels after it.
static void mendTarget() {
    const int restaurant = newestRestaurant();
    // The table reads a number out of range as its nearest restaurant, so without this test the
    // end of the wrong one would be stored.
    if (restaurant < 1 || restaurant > numbering().TruckLength()) return;
    if (int end = numbering().CurrentTruckLevelsEnd(restaurant); keyTarget() != end)
        MyDB::SETDATA(DBKeys::TotalKeysToCollect, end);
}

void KeyStorageController::onWake() {
    // The order matters: the target is mended before anything is compared with it, and the keys
    // are collected before the text is set and the unlock is tested.
    mendTarget();
    // An older version on another device ends earlier.
    if (GameKeys::IsAllTruckCompleted() && keyCounter() < keyTarget()) GameKeys::SetAllTruckCompleted(false);
    CollectActiveKey();
    SetKeysToText();
    if (CheckForNewTruckUnlock() || NewTruckGiftSpawner::IsGiftOwed()) queueNextRestaurant();
}

// It opens when its turn comes among the panels that open by themselves. They may have been through already.
void KeyStorageController::queueNextRestaurant() {
    auto& queue = UiPanelOpener::Instance;
    if (!queue) return;
    // Read before the insert, so that it tells whether the queue had run through without this
    // panel. Only then must it be started again; otherwise the panel waits its turn.
    bool idle = queue->isPanelOpenConditionChecked && queue->IsAutoOpenDone();
    queue->InsertInQueue(this, true);
    if (auto& views = LevelsAndTruckViewController::instance) views->AddEventInAutoOpen();
    if (idle) queue->ShowAutoOpenPanels();
}

void KeyStorageController::CollectActiveKey() {
    int restaurant = newestRestaurant();
    // The active keys belong to the restaurant that is shown, and only the newest one's keys move
    // the counter.
    if (restaurant != currentRestaurant()) return;
    // The loop ends when no active key is reported, so collecting a key has to take it off the
    // active ones.
    for (auto key = KeysOfActiveTruck::IsAnyKeyActiveThenGet(); key.first;
         key = KeysOfActiveTruck::IsAnyKeyActiveThenGet()) {
        KeysOfActiveTruck::CollectActiveKey(restaurant, key.second);
        DebugClass::DebugNormalMessage("KeyCollected " + std::to_string(restaurant) + " " + std::to_string(key.second));
    }
}

// An earlier restaurant has all its keys.
void KeyStorageController::SetKeysToText() {
    bool newest = currentRestaurant() == newestRestaurant();
    int end = numbering().CurrentTruckLevelsEnd(currentRestaurant());
    if (CurrentKeyStorage) CurrentKeyStorage->set(std::to_string(newest ? keyCounter() : end));
    if (TargetKeyStorage) TargetKeyStorage->set(std::to_string(newest ? keyTarget() : end));
    after(.5f, [] {
        if (auto& info = KeyInfo::instance) info->SetKeyInfo();
    });
}

bool KeyStorageController::CheckForNewTruckUnlock() const {
    // After the last restaurant the counter stays at its target, and only the completed flag keeps
    // the unlock from repeating at each start.
    return keyCounter() >= keyTarget() && !GameKeys::IsAllTruckCompleted();
}

void KeyStorageController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    DebugClass::DebugNormalMessage("Truck Complete GiftBox");
    panelCloseCall = std::move(closeCallback);
    if (CheckForNewTruckUnlock()) return TruckCompleteGiftBox();
    // The game was stopped before the player had everything.
    NewTruckGiftSpawner::IsGiftOwed() ? reward() : PanelCloseCallback();
}

// For the makers: what the player has left at a restaurant's end.
static void WriteFirebaseTruckTestDoc(int restaurant) {
    using Entry = TestDocEntryTruckDoc;
    for (const BoosterKind& booster : BoosterKind::all())
        Entry::AddEntryForBooster(Entry::TotalBoosterIHave, booster.reward, SPrefs::GetInt(booster.storageKey));
    Entry::AddEntryForTotalCoins(SPrefs::GetInt(DBKeys::GameTotalCoins));
    Entry::AddEntryForTotalGems(SPrefs::GetInt(DBKeys::GameTotalDiamonds));
    Entry::AddEntryForTruck(restaurant);
    FirebaseTestEventController::WriteGameTrucksData();
    FirebaseTestEventController::WriteTruckUpgradesData(restaurant);
}

// Until the gift is there the screen takes no touches.
void KeyStorageController::TruckCompleteGiftBox() {
    enableInputs(false);
    // This comes before openNextRestaurant, which changes the newest restaurant, so the figures
    // are filed under the one just finished.
    WriteFirebaseTruckTestDoc(newestRestaurant());
    openNextRestaurant();
    celebrate();
}

void KeyStorageController::openNextRestaurant() {
    // Of 5 restaurants, 4 leads to 5, and 5 leads to 6, which is beyond the table and marks the
    // game as completed.
    int next = std::min(newestRestaurant(), numbering().TruckLength()) + 1;
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, next);
    // The old target is needed here, so this comes before beginKeysOf replaces it. After the last
    // restaurant the level stays at the last one instead of going one past it.
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, std::min(keyTarget() + 1, numbering().LastLevel()));
    if (next > numbering().TruckLength())
        GameKeys::SetAllTruckCompleted(true);
    else
        beginKeysOf(next);
    KeysOfActiveTruck::ResetKeysDB();
    // The debt is noted before any animation starts, so a game stopped during the celebration
    // finds it at the next start.
    NewTruckGiftSpawner::OweGift();
}

void KeyStorageController::celebrate() {
    Sequence steps = sequence();
    steps.wait(.5f);
    // A missing figure is skipped. With both, the steps take 1.3 seconds: 0.5 of waiting and 0.4
    // for each figure.
    for (auto& figure : {CurrentKeyStorage, TargetKeyStorage})
        if (figure) steps.append(tween::scale(figure->node(), 1.5f, .2f)).append(tween::scale(figure->node(), 1, .2f));
    steps.with(node()).done([this] { reward(); });
}

// First for what is done, then the gift of the new restaurant.
void KeyStorageController::reward() {
    // TruckCompleteGiftBox took the touches away, and this gives them back before a panel needs
    // them.
    enableInputs(true);
    auto openGift = [this] { NewTruckGiftSpawner::instance->OpenGiftsPanel([this] { PanelCloseCallback(); }); };
    auto& praise = TruckCompleteNewScript::instance;
    // Open calls openGift at once when the restaurant is already paid, so a resumed game goes
    // straight to the gift.
    praise ? praise->Open(openGift) : openGift();
}

// ------------------------------------------------------------------ A restaurant that is still locked

void NotEnoughKeysPopupController::OpenPopup(int keysNeeded, const std::string& picture) {
    // A restaurant that needs 80 keys asks for 6 more at 74. From 80 on no key is missing, and the
    // popup asks for stars instead.
    const int keys = keysNeeded - keyCounter();
    const bool wantsStars = keys < 1;
    const int where = wantsStars ? Journey::missingStar().restaurant : newestRestaurant();
    setPanelTitle(*panel, wantsStars ? words("More stars!") : words("More keys!"));
    InfoText->set(wantsStars ? withNumbers(words("Stars still missing: {0}"), {Journey::starsLeft()})
                             : withNumbers(words("You Need {0} Keys to unlock new levels"), {keys}));
    whereText->set(words(numbering().CurrentTruckName(where)));
    wantedIcon->set(wantsStars ? "art/ui/icons/star" : "art/ui/icons/key");
    // For stars it shows the restaurant where one is missing, in colour and without a lock; for
    // keys, the locked one that was passed in.
    TruckImg->set(wantsStars ? numbering().GetTruckTabSprite(where) : picture);
    TruckImg->grey = !wantsStars;
    lock->setActive(!wantsStars);
    setButtonWords(*findButton, wantsStars ? words("Find a star") : words("Find a key"));
    PopOpenCloseAnimInstance->OpenPanel();
}

void NotEnoughKeysPopupController::FindKeyButtonClick() {
    PopOpenCloseAnimInstance->ClosePanel();
    // The target is searched anew here, so the button leads to a key or star that is missing now.
    FindLatestLevel::instance->GoOnWithJourney();
}
