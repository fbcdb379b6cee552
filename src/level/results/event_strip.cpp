#include "level/results/event_strip.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/services/debug_log.h"
#include "core/state/boosters_used.h"
#include "core/state/play_state.h"
#include "core/time/event_schedule.h"
#include "level/game_controller.h"
#include "rewards/achievements.h"
#include "shell/rewards/reward_pipeline.h"
#include "team_events/bots/bot_race.h"
#include "team_events/lightning_clash/duel.h"

using Rewards = RewardSpriteController;
using Used = SpringBoosterCountCollecter;

static void countBoostersForAchievements() {
    using enum Achievements;
    AchievementStaticClass::AddAmount(UseAnyPowerups, Used::BoosterUsed + Used::IsAnyBoosterUsed(), true);
    auto count = [](RewardType booster, Achievements what, int amount = 1) {
        if (Used::IsBoosterUsedInGamePlay(booster)) AchievementStaticClass::AddAmount(what, amount, false);
    };
    count(RewardType::NoBurn, WinwithNoburn);
    count(RewardType::TwoXCoin, Winwith2xcoins);
    count(RewardType::InstaCook, WinwithInstacook);
    count(RewardType::AutoServeBooster, WinwithAutoserve);
    count(RewardType::MagicBooster, WinwithMagicserve, AchievementStaticClass::UsedMagicBoosterCounter);
    AchievementStaticClass::SaveProgress();
}

static int likesEarned() {
    bool counted = EventSchedule::IsEventUnlockedAndActive(DBKeys::LikeFeverEvent);
    return counted ? GameController::instance->AchievedTargetValueLikes : 0;
}

bool EventRewards::CheckHasContnetOnlineEventReward() { return Used::GetScore() > 0 || likesEarned() > 0; }

bool EventRewards::CheckActiveEvents(const char* key) { return MyDB::GetStringData(key) == nameOf(ActiveStatus::Yes); }

bool EventRewards::CheckAnySidePanelActive() {
    if (LightningClashController::instance.eventState == OnlineEventState::Running) return true;
    for (const RaceRules* rules : {&carRaceRules, &likeFeverRules, &springSeasonRules})
        if (BotRace::stateOf(*rules) == OnlineEventState::Running) return true;
    DebugClass::DebugNormalMessage("CheckAnySidePanelActive: false");
    return false;
}

// The strip is a part of the results' panel.
void EventRewards::ChangePosOfGameCompleteObj(float y) { node().setPosition({node().position().x, y}); }

bool EventRewards::IsAnyEventActive() {
    return !EventsInLevel::earned().empty() || !StaticGameVariables::IsSeasonPassOnGoing.empty() ||
           CheckHasContnetOnlineEventReward();
}

void EventRewards::InitAllEvents() {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    if (play.IsExtraShiftLevel) return;
    std::vector<EarnedItem> items = EventsInLevel::earned();

    if (int springs = Used::GetScore(); springs > 0) {
        items.push_back({Rewards::GetRewardSprite(RewardType::Spring), springs});
        MyDB::Count(DBKeys::SpringScore, springs);
        Rewards::hasContainsSpringSerasonRewards = true;
    }
    if (int likes = likesEarned(); likes > 0) {
        items.push_back({Rewards::GetRewardSprite(RewardType::Like), likes});
        MyDB::Count(DBKeys::LikeScore, likes);
        Rewards::hasContainsLikeFeverRewards = true;
    }
    if (!play.IsBuildEvent && !StaticGameVariables::BonusLevelOn) {  // whose levels bring no key
        std::set<RewardType> keys;
        for (auto& pass : StaticGameVariables::IsSeasonPassOnGoing) keys.insert(Rewards::GetSeasonPassRewardType(pass));
        for (RewardType key : keys) items.push_back({Rewards::GetRewardSprite(key), 1});
        Rewards::hasContainsCookPassRewards = !keys.empty();
    }

    std::erase_if(items, [](const EarnedItem& item) { return item.amount <= 0; });
    if (!items.empty()) show(items);
    countBoostersForAchievements();
}
