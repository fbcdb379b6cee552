/*
 * Reads and writes the chest and cap counters and the purchase flags straight through SPrefs,
 * holding no copy in memory, so a reset shows at the next read. The tutorial step takes the left
 * column over in begin() and gives its scrolling back in release(). The remaining components work
 * only on nodes given to them and share nothing with the counters.
 */
#include "solo_events/spare/event_parts.h"

#include <cmath>
#include <numbers>

#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "events/event_column.h"
#include "shell/rewards/widgets.h"
#include "solo_events/food_rush/rush_panel.h"

using enum SidePanels;
using Keys = StaticChefFortuneKeyVariables;

// A path that is neither MainPanel nor Gem ends at the booster's key, so a further path would
// share that counter.
static std::string counterKey(SidePanels path) {
    if (path == MainPanel) return DBKeys::ChefFortuneChestCounter;
    return path == Gem ? DBKeys::ChefFortuneChestSpoonCounter : DBKeys::ChefFortuneChestBoosterCounter;
}

int Keys::GetCapCount() { return SPrefs::GetInt(DBKeys::ChefFortuneCapCounter); }
void Keys::SetCapCount(int caps) { SPrefs::SetInt(DBKeys::ChefFortuneCapCounter, caps); }
int Keys::GetChestCounter(SidePanels path) { return SPrefs::GetInt(counterKey(path)); }
void Keys::SetChestCounter(SidePanels path, int chests) { SPrefs::SetInt(counterKey(path), chests); }

void Keys::SetBuyData(SidePanels path, bool bought) {
    // The main panel has no purchase flag. Ignoring it here lets ResetEventData() pass every path
    // without a check.
    if (path != MainPanel)
        SPrefs::SetBool(path == Gem ? DBKeys::ChefFortuneSpoonBuy : DBKeys::ChefFortuneBoosterBuy, bought);
}

void Keys::ResetEventData() {
    SetCapCount(0);
    for (SidePanels path : allPaths) {
        SetChestCounter(path, 0);
        SetBuyData(path, false);
    }
}

void FoodRushBtnTutorial::CheckForTutorial(Tutorial& lesson) {
    // Equality, not "at least": a player already past the unlocking level doesn't get the lesson.
    if (highestLevel() == FoodRushEventStartCheck::instance->eventTimer->UnlockedAt)
        TutorialManager::instance->AddEventsTutorial(lesson);
}

void FoodRushBtnTutorial::begin() {
    LeftSidePanelLevelScene& column = *LeftSidePanelLevelScene::instance;
    // inputButton is set and the column laid out before the base step begins. Scrolling is then
    // frozen, so the button can't be dragged away during the step.
    inputButton = FoodRushEventStartCheck::instance->eventTimer->UnlockedButton->parent();
    inputButton->toBack();
    column.arrange();
    column.scrollRect->setShare({0, 0});
    column.DisableScroll();
    StepUIButtonClick::begin();
}

void FoodRushBtnTutorial::release() {
    // The column may be gone by the time the step is released.
    if (auto& column = LeftSidePanelLevelScene::instance) column->EnableScroll();
    StepUIButtonClick::release();
}

// ------------------------------------------------------------------ What panels could carry

void ChefFortuneRewardInfoPop::ShowPopup(Vec2 position, const Rewards& rewards) {
    constexpr float size = 60, step = 80;
    mainPopup->destroyChildren();
    // Centres the row: three rewards stand at -80, 0 and 80, two at -40 and 40.
    float x = -step * float(rewards.size() - 1) / 2;
    for (const RewardDataType& reward : rewards) {
        addReward(*mainPopup, reward, {x, 0}, size);
        x += step;
    }
    mainPopup->setWorldPosition(position);
    mainPopup->setScale(0);
    // An earlier bubble's closing tween would otherwise shrink the new one.
    showing_.stop();
    showing_ = sequence();
    showing_.append(tween::scale(*mainPopup, 1, .2f)).wait(2).append(tween::scale(*mainPopup, 0, .2f)).with(*mainPopup);
}
std::string ChefFortuneRewardInfoPop::GetTextFormat(RewardType type) {
    return RewardDataType::IsInifiniteType(type) ? "{0} min" : "{0}";
}
void ChefFortuneRewardInfoPop::onDisable() {
    showing_.stop();
    mainPopup->setScale(0);
}

void RandomMoveInsideCircle::onEnable() {
    // Taken once: a later enabling may come in mid-drift, and would shift the circle. A middle of
    // exactly (0, 0) counts as unset.
    if (myPosition == Vec2()) myPosition = node().position();
    run(drift());
}
Routine RandomMoveInsideCircle::drift() {
    for (;;) {
        const float angle = randomFloat(0, 2 * std::numbers::pi_v<float>);
        // The square root spreads the places evenly over the area. A draw of .25 gives half the
        // radius, which encloses a quarter of the circle; without it they would crowd the middle.
        const float away = circleRadious * std::sqrt(randomFloat(0, 1));
        const Vec2 next = myPosition + Vec2{std::cos(angle), std::sin(angle)} * away;
        co_await tween::move(node(), next, moveSpeed).ease(Ease::linear).real();
    }
}

void CreatePlayerPoses::MakePlayerPoses() {
    int number = 0;
    // Numbered from the back: of three places, the third becomes PlayerProfilePos_1.
    for (auto place = profileTransforms.rbegin(); place != profileTransforms.rend(); ++place)
        node().add("PlayerProfilePos_" + std::to_string(++number)).setWorldPosition((*place)->worldPosition());
}
