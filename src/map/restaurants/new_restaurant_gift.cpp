/*
 * Shows the gift of a newly opened restaurant, then either leads straight into the second
 * restaurant's levels or lets the player watch a later one's card unlock in the list.
 * OpenGiftsPanel puts up the gift and notes that it is owed; when it closes, leadOn picks the way.
 * For later restaurants unlock() runs the step that was waiting, waits for the list and starts the
 * card's effect there. The caller's next step travels in actioAfterGiftCollect, and
 * isNewTruckUnlocked makes the list draw the card locked until the effect reaches it.
 */
#include "map/restaurants/new_restaurant_gift.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "events/event_column.h"
#include "map/next_job.h"
#include "map/restaurants/restaurant_list.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/views.h"
#include "platform/scene/at_end.h"
#include "rewards/gifts/gift_box.h"
#include "rewards/gifts/random_gift.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/widgets/input_switch.h"

static constexpr const char* giftOwed = RandomGiftGenerator::owedKey;

// ------------------------------------------------------------------ The gift

void NewTruckGiftSpawner::onStart() {
    after(.5f, [this] { TurnOnEvents(); });
}

static const SavedKeys savedGifts{{{NewTruckGiftSpawner::LastUnlockedTruckCollectReward, SavedKey::most},
                                   {giftOwed, SavedKey::latest, SavedKey::flag},
                                   SavedKey{RandomGiftGenerator::claimedKey, SavedKey::most}.marking("new restaurant "),
                                   {RandomGiftGenerator::doubledKey, SavedKey::most}}};

void NewTruckGiftSpawner::OweGift() { SPrefs::SetBool(giftOwed, true); }
bool NewTruckGiftSpawner::IsGiftOwed() { return RandomGiftGenerator::isOwed(); }

void NewTruckGiftSpawner::OpenGiftsPanel(std::function<void()> afterGift) {
    enableInputs(true);
    int restaurant = newestRestaurant();
    // While the gift is on the screen, a second call puts up no other one and only replaces what
    // follows it.
    if (gift_) {
        actioAfterGiftCollect = std::move(afterGift);
        return;
    }
    // With 3 stored and restaurant 3 the newest, the gift counts as given, unless it is still owed
    // because the game ended before the player claimed it. Then it is shown once more.
    bool given = SPrefs::GetInt(LastUnlockedTruckCollectReward) == restaurant && !IsGiftOwed();
    if (given || hasCloneGenerated) return afterGift();

    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36);
    GameDelegates::RaiseOnTruckFinished();
    actioAfterGiftCollect = std::move(afterGift);
    hasCloneGenerated = true;
    // The debt is written before the restaurant's number. If the game stopped between the two the
    // other way round, the number would match with nothing owed, and the gift would be lost.
    OweGift();
    SPrefs::SetInt(LastUnlockedTruckCollectReward, restaurant);
    gift_ = copyTemplate(giftTemplate, Scenes::find("PopTargetCanvas"));
    // Without a gift to show, the debt is dropped and the unlocking starts at once, so the waiting
    // step still gets its call.
    if (!gift_) {
        SPrefs::DeleteKey(giftOwed);
        return NewTruckUnlockSetups({});
    }
    gift_->setScale(1);
    gift_->stretch();
    gift_->need<GiftOpenPAnel>().closed.add([this] { leadOn(); });
}

// The second restaurant is entered at once, without the list of restaurants, in which later ones unlock before the
// player's eyes. The panels that open by themselves go on in either case; their last one starts the next level.
void NewTruckGiftSpawner::leadOn() {
    if (newestRestaurant() != 2) return NewTruckUnlockSetups({});
    auto& views = *LevelsAndTruckViewController::instance;
    std::erase_if(UiPanelOpener::Instance->basePanelOpenConditionInterfaces,
                  [&](auto& waiting) { return waiting.panel == &views; });
    views.truckSelectionIsAutoOpenQueue = false;
    FindLatestLevel::instance->Init();
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(newestRestaurant());
    views.StartLoadingLevelSelection();
    // The exchange empties the member first, so the step runs once at most, even if it sets a new
    // one.
    if (auto next = std::exchange(actioAfterGiftCollect, nullptr)) after(1, std::move(next));
}

void NewTruckGiftSpawner::TurnOnEvents() {
    if (auto& column = LeftSidePanelLevelScene::instance) column->run(column->UpdateEventIconPositions(true));
}

// ------------------------------------------------------------------ The new restaurant opens before the player's eyes

void NewTruckGiftSpawner::NewTruckUnlockSetups(std::function<void(bool)> done) { run(unlock(std::move(done))); }

Routine NewTruckGiftSpawner::unlock(std::function<void(bool)> done) {
    int restaurant = newestRestaurant();
    // The saved progress already counts the restaurant as open. This has to be set before the list
    // appears, or SetCell would show the card unlocked ahead of the effect.
    AllTruckTabInitializer::isNewTruckUnlocked = {true, restaurant};
    DebugClass::DebugNormalMessage("Is New Truck Unlocked");
    TurnOnEvents();
    if (auto next = std::exchange(actioAfterGiftCollect, nullptr)) next();
    if (done) done(true);
    // The list comes by itself when it is next among the panels that open by themselves.
    co_await seconds(.2f);
    // The step called above may already have brought up the list; it is opened here only if it has
    // not come after that short wait.
    if (!PlayNewTruckUnlockParticles::instance) LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
    co_await until([] { return bool(PlayNewTruckUnlockParticles::instance); });
    PlayNewTruckUnlockParticles::instance->PlayNewTruckUnlockEffect(restaurant);
    if (auto& upgrades = UpgradeController::instance) upgrades->InitializeUpgrades(currentRestaurant(), true);
    GameDelegates::RaiseOnTruckFinished();
}

void PlayNewTruckUnlockParticles::PlayNewTruckUnlockEffect(int restaurant) { run(play(restaurant)); }

// Gives null when no card in the scene stands for the restaurant. play() then skips the effect and
// just waits.
static MyTruckButton* cardOf(int restaurant) {
    for (MyTruckButton* card : Scenes::every<MyTruckButton>())
        if (card->TruckIndex == restaurant) return card;
    return nullptr;
}

Routine PlayNewTruckUnlockParticles::play(int restaurant) {
    {
        // The pause and the guard live in this inner block, so touches work again and the mark is
        // gone before the list is left, also when the routine ends early.
        InputPause pause;
        const AtEnd open([] { AllTruckTabInitializer::isNewTruckUnlocked = {false, 0}; });
        co_await seconds(.6f);
        if (Ref<MyTruckButton> card = cardOf(restaurant)) {
            co_await seconds(.5f);
            // Cleared before the card changes, so that a cell filled from now on shows the
            // restaurant's real state.
            AllTruckTabInitializer::isNewTruckUnlocked = {false, 0};
            TruckTabButtonInfos info = AllTruckTabInitializer::infoOf(restaurant);
            card->Unlock(info, AllTruckTabInitializer::stateOf(info));
        }
        co_await seconds(1.25f);
    }
    auto& list = AllTruckTabInitializer::instance;
    // A restaurant that is not on the device cannot be entered, so the player stays in the list,
    // where its card offers the download.
    if (!isRestaurantOnDevice(restaurant) || !list) co_return;
    // This leaves the list, and this routine with it.
    list->LoadLevelScreenByCloseButton();
}
