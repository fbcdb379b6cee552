/*
 * Counts dishes that follow one another quickly, shows the count beside a bar that runs down, and
 * pays coins from the third dish on. StartBooster() only records the dish and refills the time;
 * onFrame() then pays once for it and ends the chain when the time is up. The template at the end
 * builds the hidden panel and hands its parts to the handler, which uses them unchecked.
 */
#include "level/customers/combo.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/reward_flights.h"
#include "level/customers/customer_rules.h"
#include "level/game_controller.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

// ------------------------------------------------------------------ The chain

void ComboHandler::StartBooster(Node& dish) {
    lastDish_ = dish;
    // Runs from 1 to 5 and round again: 0 becomes 1, 4 becomes 5, and 5 becomes 5 % 5 + 1 = 1.
    boostCount = boostCount % 5 + 1;
    prizePaid_ = false;
    progressValue = ComboSpeed;
    ComboCountText->set(timesText(boostCount));
    if (!comboParent->activeSelf()) comboParent->setActive(true);
    Node& count = ComboCountText->node();
    // A dish may come while the last pulse still runs, and two tweens would pull at the same
    // scale.
    tween::stopAll(count);
    count.setScale(1.5f);
    tween::scale(count, 1, .25f);
}

void ComboHandler::onFrame() {
    if (progressValue <= 0) return;
    if (!isForTutorial) progressValue -= gameDelta();
    ProgressFiller->setFillAmount(progressValue / ComboSpeed);
    // The flag is set for short chains too, so each dish is looked at in one frame only. The count
    // is still intact here, as it is cleared further down.
    if (!std::exchange(prizePaid_, true) && boostCount >= 3) GiveComboPrize(boostCount, lastDish_.get());
    if (progressValue > 0) return;
    boostCount = 0;
    comboParent->setActive(false);
}

// ------------------------------------------------------------------ Prizes

namespace {

struct Prize {
    std::string SoundManager::* sound;
    int ComboHandler::* counter;
};
const Prize prizes[] = {
    {&SoundManager::Combo1, &ComboHandler::total3XComboCreated},
    {&SoundManager::Combo2, &ComboHandler::total4XComboCreated},
    {&SoundManager::Combo3, &ComboHandler::total5XComboCreated},
};

}  // namespace

// A prize comes with those below it.
int ComboHandler::payPrize(int dishes) {
    // For 5 this calls 4, which calls 3, so the smallest is paid first and MaxComboReach ends at
    // 5. `dishes` must be 3 to 5, as it picks the row dishes - 3.
    int below = dishes > 3 ? payPrize(dishes - 1) : 0;
    const int coins = CustomerRules::get().combos.at(size_t(dishes - 3));
    GameController::instance->AddCoinsToPocket(coins);
    MaxComboReach = dishes;
    TotalComboCoins += coins;
    ++(this->*prizes[dishes - 3].counter);
    if (dishes == 5) boostCount = 5;  // the next dish begins a new chain
    MyDB::SETDATA(DBKeys::DailyTaskKeyComboCoins, SPrefs::GetInt(DBKeys::DailyTaskKeyComboCoins) + coins);
    if (dishes < 5)
        AchievementStaticClass::AddAmount(dishes == 3 ? Achievements::Make3Combos : Achievements::Make4Combos, 1, true);
    // The sum is only for show: each level has already put its own coins in the pocket.
    return below + coins;
}

void ComboHandler::GiveComboPrize(int dishes, Node* dish) {
    constexpr Vec2 besideHead{-110, 50};  // of the guest: the rest of the order stays in view
    const int coins = payPrize(dishes);
    playEffect(prizes[dishes - 3].sound);  // alone: one hears how many they were
    // The dish may be gone by now. The coins are paid all the same, and only their flight is left
    // out.
    if (!dish) return;
    RewardFlights::instance->ShowCoins(dish->worldPosition() + besideHead, coins);
}

// ------------------------------------------------------------------ The panel in the header

static const TemplateDefinition combo{"Level/Combo", [](Node& node) {
                                          node.attach<Screen>(screen_order::scene, true);
                                          auto& handler = node.attach<ComboHandler>();
                                          Node& panel = addFrame(node, "pill", {0, -36}, {164, 52});
                                          panel.name = "Combo";
                                          panel.setAnchor({.5f, 1});
                                          // Only the panel is hidden, not the node that carries
                                          // the handler; StartBooster() shows it again.
                                          panel.setActive(false);
                                          panel.attach<KeptClear>();
                                          addIcon(panel, "fire", {-57, 2}, 44);
                                          handler.comboParent = panel;
                                          handler.ComboCountText =
                                              addLabel(panel, {}, style::heading(28, style::gold), {-16, 0}, {52, 40});
                                          handler.ProgressFiller = addBar(panel, "gold", {41, 0}, 64);
                                      }};
