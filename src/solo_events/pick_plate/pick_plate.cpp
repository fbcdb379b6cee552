/*
 * Plays the game of covered plates, level by level. SetRandomRewards deals the plates,
 * OpenPlateClick settles a pick and saves its outcome, reveal shows it, and coverAndGoOn shuts the
 * lids and asks for the next level. Bad food leads to the game over popup instead, from where
 * playOn can resume. The basket lives in RewardSpriteController, and the save holds a copy of it
 * under PlateBasket's key, which is missing while the basket is at stake.
 */
#include "solo_events/pick_plate/pick_plate.h"

#include "accounts/runs.h"
#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/questions.h"
#include "core/text_sound/sound_manager.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/scene/clip.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "solo_events/pick_plate/plate_popups.h"

using Table = PickPlateEvent_PlayAreaController;
JSON_FIELDS(PickPlateRules, PurchaseDiamond, DiamondCount, IncrementDiamonds, badFoodCounter)

const PickPlateRules& PickPlateRules::get() {
    // Read from the table at first use and kept from then on.
    static const PickPlateRules rules = [] {
        PickPlateRules read;
        Resources::use("events/pick_plate/plates", [&](const Json& file) { file.get_to(read); });
        return read;
    }();
    return rules;
}

// ------------------------------------------------------------------ The basket

Rewards& PlateBasket::rewards() { return RewardSpriteController::instance->CollectedRewardsList; }

bool PlateBasket::isThere() {
    // Without a saved copy, what memory still holds is left over from an earlier game and is
    // cleared first.
    if (!SPrefs::HasKey(key)) RewardSpriteController::instance->PPEventResetValues();
    return !rewards().empty();
}

void PlateBasket::belongTo(DateTime game) {
    Runs::begin("PickPlate", game);
    SPrefs::SetString(gameKey, std::to_string(game.ticks));
}

void PlateBasket::keep() {
    Json amounts;
    for (const RewardDataType& reward : rewards()) amounts[std::string(nameOf(reward.rewardType))] = reward.Amount;
    // An empty basket isn't written, so that the key stands for a basket with something in it.
    if (!amounts.empty()) saveRecord(key, jsonText(amounts));
}

// The list in memory stays, which lets playOn save it again. If the game is left now, isThere
// finds no key and clears the list.
void PlateBasket::putAtStake() { SPrefs::DeleteKey(key); }

void PlateBasket::restore() {
    readRecord(key, "PickPlate", false, [](const std::string& text) { rewards() = readRewards(parseJson(text)); });
}

void PlateBasket::empty() {
    RewardSpriteController::instance->PPEventResetValues();
    SPrefs::DeleteKey(key);
}

// ------------------------------------------------------------------ A run

// Only a basket that is left from another day of playing asks for a turn.
void Table::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    PickPlatEvent_WinController::instance->OpenGameWinPopup();
}

void Table::OpenPlayAreaPopup() {
    IsPickPlateRunning = true;
    IsPlayAgain = false;
    LevelIncCounter = 1;
    addView();
    OpenPanel();
    view.showLevel(LevelIncCounter);
    view.showBasket(PlateBasket::rewards());
    SetRandomRewards(RewardSpriteController::anySlot);
}

void Table::ClosePlayAreaPopup() {
    IsPickPlateRunning = isLevelOpen_ = false;
    // Stopped before the popup closes, since the routine works on the plates in its view.
    showing_.stop();
    popup->close();
    ClosePanel();
}

void Table::ExitButttonClick() {
    if (!isBusy()) PickPlateEvent_ExitPopupController::instance->OpenExitPopup(!PlateBasket::rewards().empty());
}

void Table::SetRandomRewards(int badFoodSlot) {
    // Slots count from 0 here, while LastBadFoodPlatIndex counts from 1 like the plate of a tap:
    // bad food in slot 2 is plate 3.
    onPlates = RewardSpriteController::instance->GetRandomRewardItems(PickPlateRules::plates, giftType::PickPlate,
                                                                      badFoodSlot);
    for (size_t i = 0; i < onPlates.size(); ++i)
        if (onPlates[i].rewardType == RewardType::BadFood) LastBadFoodPlatIndex = int(i) + 1;
    isLevelOpen_ = true;
}

// Once the event is over there is no further level, only the way out.
void Table::PPEventINCLevel() {
    // Clearing the last level wins the game, even if the event has ended meanwhile.
    if (LevelIncCounter >= PickPlateRules::levels) return PickPlatEvent_WinController::instance->OpenGameWinPopup();
    if (!PickPlateEventStartCheck::instance->isRunNow())
        return PickPlateEvent_ExitPopupController::instance->OpenExitPopup(!PlateBasket::rewards().empty());
    view.showLevel(++LevelIncCounter);
    SetRandomRewards(RewardSpriteController::anySlot);
    // Cleared after the dealing, so that the answer at the end of the file still counts the level
    // as played again while its plates are chosen.
    IsPlayAgain = false;
}

void Table::playOn() {
    // IsPlayAgain lasts until the next plates are dealt, IsUsedDiamond until the next pick, which
    // is thereby kept from being forced.
    IsPlayAgain = IsUsedDiamond = true;
    PlateBasket::belongTo(GameUtilities::Now());
    // Writes back the copy that putAtStake deleted. Otherwise isThere would clear the basket at
    // the next gift.
    PlateBasket::keep();
    showing_ = run(coverAndGoOn());
}

// ------------------------------------------------------------------ A pick

bool Table::forcesBadFood(int plate) const {
    // Bad food is forced at a level on the list, unless that was the last level it was forced at,
    // the player has just played on, or the tapped plate hides it already. Say 4 is on the list
    // and the bad food is under plate 2: a tap on plate 5 forces it, a tap on plate 2 needs no
    // help.
    return std::ranges::count(PickPlateRules::get().badFoodCounter, LevelIncCounter) > 0 &&
           LastBadfoodCounter != LevelIncCounter && !IsUsedDiamond && plate != LastBadFoodPlatIndex;
}

// The save has its outcome before the lid is up.
void Table::OpenPlateClick(int plate) {
    if (!isLevelOpen_ || isBusy()) return;
    playEffect(&SoundManager::PICKPLATE_LID_TAP_1);
    if (forcesBadFood(plate)) {
        LastBadfoodCounter = LevelIncCounter;
        // Deals all the plates anew, with the bad food where the player tapped: plate 5 is slot 4.
        SetRandomRewards(plate - 1);
    }
    // Shuts the level to further taps until the next dealing, and ends the protection of playing
    // on after this one pick.
    IsUsedDiamond = isLevelOpen_ = false;
    SPrefs::SetInt(PlateBasket::untouchedKey, 0);

    const RewardDataType& found = onPlates[size_t(plate - 1)];
    if (found.rewardType == RewardType::BadFood) {
        PlateBasket::putAtStake();
    } else {
        // Called for its effect: if the save has no basket, leftovers in memory are cleared before
        // the first gift goes in.
        PlateBasket::isThere();
        RewardSpriteController::instance->EventINCGiftCollected(found.rewardType, found.Amount, found.remoteConfigType);
        PlateBasket::keep();
    }
    showing_ = run(reveal(size_t(plate - 1)));
}

static std::string SoundManager::* landingSound(RewardType type) {
    if (type == RewardType::Coin) return &SoundManager::COIN_ADD_SPARKLE;
    return type == RewardType::Diamond ? &SoundManager::DIAMOND_ADD_SPARKLE : &SoundManager::ExtraItemAdd;
}

Routine Table::reveal(size_t plate) {
    const RewardType found = onPlates[plate].rewardType;
    const PlateTableView::Plate& picked = view.plates[plate];
    // The other plates are filled too, because their lids rise a moment later and show what else
    // was there.
    for (size_t i = 0; i < onPlates.size(); ++i) view.serve(i, onPlates[i]);
    picked.lid->play("OpenPlate");
    co_await realSeconds(picked.lid->length("OpenPlate"));
    picked.glow->setActive(found != RewardType::BadFood);
    playEffect(&SoundManager::PICKPLATE_LID_OPEN);
    co_await realSeconds(.2f);
    for (auto& other : view.plates)
        if (&other != &picked) other.lid->play("PlateUpPart");
    co_await realSeconds(.3f);

    if (found == RewardType::BadFood) {
        playSound("PlateSpoiled");
        burst(*picked.tile, "plate_stink");
        co_await realSeconds(.8f);
        // The routine ends with the lids up. They come down when playOn runs coverAndGoOn.
        co_return PickPlateEvent_GameOverController::instance->OpenGameOverPopup();
    }
    playEffect(&SoundManager::CoinEffectMoveSound);
    const Rewards& basket = PlateBasket::rewards();
    // OpenPlateClick has already put the gift in the basket, so its type is found there, and its
    // position tells where to fly. The new amount is shown after the landing.
    co_await view.flyToBasket(plate,
                              size_t(std::ranges::find(basket, found, &RewardDataType::rewardType) - basket.begin()));
    playEffect(landingSound(found));
    view.showBasket(basket);
    co_await coverAndGoOn();
}

Routine Table::coverAndGoOn() {
    for (auto& plate : view.plates) {
        plate.glow->setActive(false);
        plate.lid->play("PlateDownPart");
    }
    co_await realSeconds(view.plates[0].lid->length("PlateDownPart"));
    // The food goes once the lids are down, so that nobody sees it vanish. The first plate's clip
    // gives the time for them all.
    for (auto& plate : view.plates) plate.tile->destroyChildren();
    PPEventINCLevel();
}

static const Answering safe{Questions::sparesBadFood, [] {
                                auto& game = Table::instance;
                                // True at level 1, at 5, 10, 15 and so on, and after playing on;
                                // false when there is no table.
                                return game && (game->LevelIncCounter == 1 || game->LevelIncCounter % 5 == 0 ||
                                                game->IsPlayAgain || game->IsUsedDiamond);
                            }};
