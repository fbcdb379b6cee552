/*
 * Makes up the opponents: paces for the seats, names and faces, and the steps that a pace yields
 * in a given time. A contest gets the paces first, hands them out through GenerateBotData(), and
 * later turns time into steps with GetBotScore().
 */
#include "team_events/bots/bots.h"

#include <array>

#include "core/services/supplement.h"
#include "core/state/play_state.h"
#include "team_cloud/people/team_module.h"

bool IBotData::isPlayer() const { return UserID == StaticGameVariables::GuestID; }

int IBotData::gain() const {
    // The difference is taken in 64 bits so that it can't overflow, and the upper bound is kept at
    // 0 or more because std::clamp needs its bounds in order. From 5 to 12 is a gain of 7.
    return int(std::clamp<int64_t>(int64_t(ReachScore) - StartScore, 0, std::max(0, ReachScore)));
}

std::vector<int> BotHandler::GetBotTimersNew(int TotalTimers, int Range, int baseTime) {
    constexpr int shortestLevel = 40;
    // Seconds more than the middle pace. Without a believable level time, fast and slow bots take turns.
    std::array fast{-30, -20, -10};
    std::array slow{20, 40, 50, 60, 80, 100};
    std::array any{-30, -20, -10, 0, 20, 40, 50, 60, 80, 100, 130, 140, 160};

    if (baseTime == 0) baseTime = GlobalVariable::BotScoreIncreaseBaseTimer();
    // A base of 90 with a Range of 20 gives 110, and an offset of -30 then makes a pace of 80. A
    // base below 40 counts as 40.
    const int middle = Range + std::max(baseTime, shortestLevel);
    std::vector<int> paces;
    for (size_t seat = 0; int(seat) < TotalTimers; ++seat) {
        auto draw = [&](auto& pool, bool shuffled) {
            if (shuffled) MyListSupplement::Shuffle(pool);
            paces.push_back(middle + pool[seat % pool.size()]);
        };
        // The long pool is shuffled once per round of 13 seats, so no offset comes twice within a
        // round.
        if (baseTime >= shortestLevel)
            draw(any, seat % any.size() == 0);
        else if (seat % 2 == 0)
            draw(fast, true);
        else
            draw(slow, true);
    }
    return paces;
}

int BotHandler::GetBotScore(double TotalSpendTime, int LevelTime, int maxSpendTime) {
    if (LevelTime <= 0) return 0;  // from a damaged record
    const double most = maxSpendTime;
    // Rounds towards zero: 3,700 s at a pace of 120 are 30 steps. A negative time gives negative
    // steps, down to the same limit.
    return int(std::clamp(TotalSpendTime, -most, most) / LevelTime);
}

std::string BotHandler::drawName() { return TeamModuleScriptable::get().GetRandomName(); }

int BotHandler::drawFace() { return randomInt(0, TeamModuleScriptable::get().AvtarSpritePicList.size()); }

IBotData& BotHandler::GenerateBotData(IBotData& botData, int botTimer, int startScore, int reachScore) {
    return botData = {.UserID = std::to_string(randomInt(100'000'000, 999'999'999)),
                      .DisplayName = drawName(),
                      .Avtar = drawFace(),
                      .Frame = randomInt(0, TeamModuleScriptable::get().AvtarFrameList.size()),
                      .StartScore = startScore,
                      .ReachScore = reachScore,
                      .LevelTime = botTimer};
}
