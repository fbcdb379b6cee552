/*
 * Leads the box from one state to the next: screenButtonStatus decides what a tap means, and the
 * tap area stays hidden while something moves. Each routine waits for an animation that the box or
 * the tiles run by themselves, then shows the button with the next prompt. The waits here
 * therefore have to agree with the durations in the view.
 */
#include "solo_events/spare/reward_box.h"

#include "core/text_sound/localised_text.h"
#include "platform/text/text.h"

static constexpr float untilNextTap = 3;  // seconds

void EventRewardBoxManager::SetRewardInformation(RewardBoxType type, const std::vector<RewardInfo>& rewards) {
    constexpr Vec2 ofTwo[] = {{-115, 0}, {115, 0}}, ofOthers[] = {{-150, 0}, {0, 100}, {150, 0}};
    // A routine left from an earlier box would wake up later and show its prompt over this one.
    stopRoutines();
    screenButton->setActive(false);
    screenButtonStatus = ScreenButton::None;
    // Bounds each later loop over the tiles; rewards past the third aren't shown.
    rewardCount = std::min(rewards.size(), eventRewards.size());
    ShowBlackBG(true);
    for (auto& tile : eventRewards) tile->ResetReward();
    box->InitializeBox(type);
    for (size_t i = 0; i < rewardCount; ++i) {
        eventRewards[i]->SetReward(rewards[i], box->node().parent()->position());
        eventRewards[i]->pos = rewardCount == 2 ? ofTwo[i] : ofOthers[i];
    }
    run(fall());
}

Routine EventRewardBoxManager::fall() {
    co_await realSeconds(untilNextTap);
    screenButtonStatus = ScreenButton::TapToOpen;
    prompt->set(words("Tap to open"));
    screenButton->setActive(true);
}

void EventRewardBoxManager::ScreenButtonAction() {
    screenButtonStatus == ScreenButton::TapToOpen ? OpenBox() : ClaimReward();
}

void EventRewardBoxManager::OpenBox() {
    // The status moves on before the routine starts, so a second call does nothing.
    if (screenButtonStatus != ScreenButton::TapToOpen) return;
    screenButtonStatus = ScreenButton::TapToClaim;
    screenButton->setActive(false);
    run(open());
}

Routine EventRewardBoxManager::open() {
    box->OpenBox();
    co_await realSeconds(box->WaitTimeTillBoxOpen);
    for (size_t i = 0; i < rewardCount; ++i) eventRewards[i]->GetOutFromBox();
    // With the default of 1.5, the rewards jump out after 1.5 seconds and the prompt follows at 3.
    co_await realSeconds(untilNextTap - box->WaitTimeTillBoxOpen);
    prompt->set(words("Tap to Claim!"));
    screenButton->setActive(true);
}

void EventRewardBoxManager::ClaimReward() {
    if (screenButtonStatus != ScreenButton::TapToClaim) return;
    stopRoutines();
    screenButtonStatus = ScreenButton::None;
    screenButton->setActive(false);
    run(leave());
}

// The screen is given back, so that no caller can leave it dark.
Routine EventRewardBoxManager::leave() {
    for (size_t i = 0; i < rewardCount; ++i) eventRewards[i]->ReachAtCollection();
    // The tiles' flight to the bar takes this one second.
    co_await realSeconds(1);
    box->FadeOut();
    ShowBlackBG(false);
}

void EventRewardBoxManager::ShowBlackBG(bool shown) {
    blackBG->catchesTouch = true;
    // The screen catches touches during both fades. A fade still running is stopped first, as it
    // would pull the darkness the other way.
    tween::stopAll(blackBG->node());
    tween::fade(blackBG->node(), shown ? .75f : 0, .5f).real().done([this, shown] { blackBG->catchesTouch = shown; });
}
