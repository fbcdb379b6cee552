/*
 * Keeps the look of the booster cards in step with the player's level, sells boosters for
 * diamonds, and opens and closes the note that explains one. A single table links card index,
 * reward and price name, so the rest of the code can pass a BoosterType around. Paid and free
 * purchases both end in the same granting step, which changes the balance first and then refreshes
 * the counts. Scrolling to a card needs the view to have filled the page beforehand.
 */
#include "shop/panel/booster_tab.h"

#include "core/enum_names.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/json.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/spending.h"
#include "shell/rewards/widgets.h"
#include "shop/parts.h"

// The position is the BoosterType value, so the order must follow the enum: InstaServe is 3 and
// rewards[3] is RewardType::InstaServe. A new enum value needs its entry at the same place, or
// cards show and sell the wrong booster.
static constexpr RewardType rewards[] = {
    RewardType::ExtraChanceCustomer, RewardType::ExtraChanceTime, RewardType::ExtraChanceThreeConstraint,
    RewardType::InstaServe,          RewardType::NoBurn,          RewardType::InstaCook,
    RewardType::MagicBooster,        RewardType::TwoXCoin,        RewardType::AutoServeBooster};

RewardType BoosterPanelHandler::rewardOf(BoosterType type) { return rewards[type]; }

BoosterPanelHandler::BoosterType BoosterPanelHandler::typeOf(RewardType reward) {
    // The index found is the type itself: NoBurn stands at index 4, which is BoosterType::NoBurn.
    auto found = std::ranges::find(rewards, reward);
    if (found == std::end(rewards)) throw std::invalid_argument("the shop has no " + std::string(nameOf(reward)));
    return BoosterType(found - std::begin(rewards));
}

int BoosterPanelHandler::priceOf(BoosterType type) {
    // Stays 0 when the price can't be read, and BuyBooster takes 0 as not for sale.
    int price = 0;
    readShopData("shop", "boosterPrices", [&](const Json& prices) { prices.at(nameOf(rewardOf(type))).get_to(price); });
    return price;
}

// ------------------------------------------------------------------ What the cards show

void BoosterPanelHandler::setState(BoosterType type, BoosterContState state) {
    Card& card = cards_[type];
    card.currentState = state;
    // The state is remembered even when there is no card to show it on.
    if (!card.node) return;
    const bool locked = state == BoosterContState::Locked;
    card.node->need<Frame>().sprite = locked ? "card_locked" : "card_white";
    card.iconImg->grey = locked;
    card.lock->setActive(locked);
    card.amount->setActive(!locked);
    card.currentCountTxt->node().setActive(!locked);
    // A locked card has neither button. Otherwise the state picks one of the two, which share one
    // place on the card.
    card.BuyBtn->node().setActive(state == BoosterContState::Unlocked);
    card.FreeBtn->node().setActive(state == BoosterContState::Free);
}

// Works from the level alone, so a card that a lesson made free loses that here; EnableFreeButton
// has to come afterwards. The unlocking level itself counts as reached: with 5 for both, 5 < 5 is
// false and the card is unlocked.
void BoosterPanelHandler::CheckBoosterUnlock() {
    for (RewardType reward : rewards) {
        const bool locked = highestLevel() < RewardSpriteController::GetBoosterUnlockedAt(reward);
        setState(typeOf(reward), locked ? BoosterContState::Locked : BoosterContState::Unlocked);
    }
}

void BoosterPanelHandler::UpdateBoostersCount() {
    for (RewardType reward : rewards)
        if (auto& count = cards_[typeOf(reward)].currentCountTxt)
            count->set(withValues(words("You have {0}"), {std::to_string(MyDB::GetRewardData(reward))}));
}

// ------------------------------------------------------------------ Buying

void BoosterPanelHandler::give(BoosterType type) {
    // Comes before the refresh, which reads the stored count again for its labels.
    MyDB::ChangeBalance(BoosterKind::of(rewardOf(type)).storageKey, HowMuchUserGet);
    UpdateBoostersCount();
    RewardSpriteController::UpdateValues();
    playEffect(&SoundManager::BOOSTER_IMAGE_SPARKLE);
    if (auto& icon = cards_[type].iconImg) {
        // A second purchase can come while the icon is still bouncing. Stopping that and going
        // back to scale 1 keeps the icon from ending at a wrong size.
        tween::stopAll(icon->node());
        icon->node().setScale(1);
        tween::punchScale(icon->node(), .3f, .5f, 3).real();
        burst(icon->node(), "sparkle");
    }
}

void BoosterPanelHandler::BuyBooster(BoosterType type) {
    const int price = priceOf(type);
    // Nothing is granted here directly: give is handed over as a callback for the spending to
    // call. The price check keeps a booster with an unread price from going out for nothing.
    if (price > 0) spendDiamonds(price, cards_[type].BuyBtn->node(), [] {}, Claim::eachTime, [=, this] { give(type); });
}

void BoosterPanelHandler::BuyBoosterFree(BoosterType type) {
    // A player with 2 gets three more and has 5; one with 3 or more gets none. The card goes back
    // to its normal price in both cases.
    if (MyDB::GetRewardData(rewardOf(type)) < HowMuchUserGet) give(type);
    setState(type, BoosterContState::Unlocked);
}

// ------------------------------------------------------------------ What a booster does

void BoosterPanelHandler::ShowLockedNotification(BoosterType type) {
    // The countdown of an earlier note must end first, or it would close the new note before its
    // two seconds are over.
    closingInfo_.stop();
    if (infoPopup) infoPopup->destroy();
    infoPopup = addInfo(type);
    playEffect(&SoundManager::SMALL_POPUP_IN);
    closingInfo_ = run(GameUtilities::WaitAndCallAction(2, [this] { CloseInfoPopup(); }));
}

void BoosterPanelHandler::CloseInfoPopup() {
    // The member is emptied before anything else, so a later call, such as the countdown after a
    // tap has closed the note, finds nothing and plays no second sound.
    const Ref<Node> info = std::exchange(infoPopup, nullptr);
    if (!info) return;
    playEffect(&SoundManager::SMALL_POPUP_OUT);
    info->setActive(false);
    info->destroy();
}

// ------------------------------------------------------------------ For lessons

void BoosterPanelHandler::EnableFreeButton(BoosterType type) { setState(type, BoosterContState::Free); }

void BoosterPanelHandler::ScrollToBooster(BoosterType type) {
    const Node &row = *scrollRect->content, &card = *cards_[type].node;
    // The card's position is read just below, so the row has to be laid out by then.
    Layout::settle(*scrollRect->content);
    const float fromStart = card.anchorPoint().x + card.position().x - row.rect().corner.x;
    // Taking off half the view's width puts the card in the middle: a card 700 from the start in a
    // view 1000 wide gives 200.
    scrollRect->setScrolled({fromStart - scrollRect->node().size().x / 2, 0});
}
void BoosterPanelHandler::ScrollToFirstBooster() { scrollRect->setScrolled({}); }
void BoosterPanelHandler::EnableScrollView(bool on) {
    if (scrollRect) scrollRect->horizontal = on;
}
