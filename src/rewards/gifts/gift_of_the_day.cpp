/*
 * Gives one free booster a day and draws its card. GetGenerateBoosterForReward draws an index once
 * and saves it, so the card can ask for it on every refresh and CollectTodaysReward pays the same
 * one. Collecting saves the day and clears the draw; from then on there is no index, and the card
 * counts down to the next reward day.
 */
#include "rewards/gifts/gift_of_the_day.h"

#include "accounts/runs.h"
#include "accounts/saved_keys.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "core/time/saved_moment.h"
#include "core/time/time_words.h"
#include "rewards/parts/reward_day.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"

static const char* const day = DBKeys::DayStringBoosterReward;
static const std::string cycle = "GiftOfTheDay";
static const SavedKeys savedDay{SavedKey::inCycle(cycle, {{day, SavedKey::latest, SavedKey::moment}})};
static const SavedKeys savedGift{{{DBKeys::TodaysRewardID}, {DBKeys::DailyBoosterRewardGenerated}}};

using Gift = DailyBoosterRewardController;

bool Gift::CanCollectRewardToday() {
    const auto collected = savedMoment(DBKeys::DayStringBoosterReward);
    // mark saves rewardDay() itself, so the two dates agree after a collect until the next reward
    // day. Nothing saved means nothing collected yet.
    return !collected || collected->date() != rewardDay();
}

std::optional<int> Gift::GetGenerateBoosterForReward() {
    if (!CanCollectRewardToday()) return {};
    Runs::goOn(cycle);
    // The flag decides, not the index, as 0 is a valid draw.
    if (SPrefs::GetInt(DBKeys::DailyBoosterRewardGenerated) != 0) return SPrefs::GetInt(DBKeys::TodaysRewardID);
    std::vector<int> unlocked;
    // Stops one short of the end: of the seven boosters only 0 to 5 can be drawn, and TwoXCoin at
    // 6 is left out.
    for (int index = 0; index + 1 < int(BoosterAr.size()); ++index)
        if (RewardSpriteController::IsBoosterUnlocked(BoosterAr[size_t(index)])) unlocked.push_back(index);
    const auto drawn = drawOne(unlocked);
    // Nothing is saved when no booster is unlocked, so a later call draws again.
    if (!drawn) return {};
    SPrefs::SetInt(DBKeys::TodaysRewardID, *drawn);
    SPrefs::SetInt(DBKeys::DailyBoosterRewardGenerated, 1);
    return drawn;
}

RewardDataType Gift::GetReward(int index) {
    // The cast turns -1 into a huge number, so it too falls back to the last booster.
    return {size_t(index) < BoosterAr.size() ? BoosterAr[size_t(index)] : BoosterAr.back(), 1};
}

void Gift::CollectTodaysReward() {
    const auto index = GetGenerateBoosterForReward();
    if (!index) return;
    // The index was copied out before this resets it, so the reward stays right. Clearing the flag
    // is what makes the next day draw anew.
    auto mark = [] {
        SPrefs::SetString(DBKeys::DayStringBoosterReward, std::to_string(rewardDay().ticks));
        SPrefs::SetInt(DBKeys::TodaysRewardID, -1);
        SPrefs::SetInt(DBKeys::DailyBoosterRewardGenerated, 0);
    };
    claim(*this, {.name = markedBy(day),
                  .rewards = {GetReward(*index)},
                  .header = "Gift Of the Day!",
                  .granted = "TodaysRewardID_" + std::to_string(*index),
                  .due = CanCollectRewardToday,
                  .mark = mark});
    rewardsChanged();
}

// ------------------------------------------------------------------ The look

Node& addGiftOfTheDay(Node& parent, Vec2 at, Vec2 size) {
    return parent.build("GiftOfTheDay", [&](Node& card) {
        card.setPosition(at);
        card.setSize(size);
        card.attach<Frame>("card_gold");
        auto& gift = card.attach<Gift>();
        addLabel(card, words("Gift Of the Day!"), style::body(22), {0, size.y / 2 - 37}, {size.x - 20, 56});
        addRays(card, {0, 32}, size.x - 12);
        Picture& picture = addPicture(card, {}, {0, 34}, {100, 100});
        Label& amount = addLabel(card, {}, style::amount(32), {0, -48}, {140, 42});
        // 46 above the lower edge: a card 260 high gives 46 - 130 = -84. Button and countdown
        // share the spot, as only one of them shows at a time.
        const Vec2 low{0, 46 - size.y / 2};
        Button& collect = addAction(card, "CollectGiftOfTheDay", words("Collect"), "orange", low, {size.x - 20, 62},
                                    [&gift](Button&) { gift.CollectTodaysReward(); });
        Node& countdown = addCountdown(card, low, size.x - 20, [] { return timeLeftText(untilNextRewardDay()); });
        keepFresh(card, [&] {
            const auto index = Gift::GetGenerateBoosterForReward();
            picture.set(index ? RewardSpriteController::GetRewardSprite(Gift::GetReward(*index).rewardType)
                              : "art/rewards/parcel");
            amount.set(index ? "+" + amountText(Gift::GetReward(*index)) : "");
            collect.node().setActive(index.has_value());
            countdown.setActive(!index);
        });
    });
}
