// The opponents that the device makes up. A bot has a pace, so many seconds for a step, which is spread around the time
// that the player takes for a level; a contest turns steps into its own score.
#pragma once
#include <algorithm>
#include <climits>
#include <cmath>
#include <string>
#include <vector>

// What every contest keeps of a participant, the player included.
struct IBotData {
    std::string UserID, DisplayName;
    int Avtar = 0, Frame = 0;
    int StartScore = 0, ReachScore = 0;
    int LevelTime = 0;  // a bot's pace; 0 for people

    bool isPlayer() const;
    int gain() const;  // since the start: never below 0, nor above ReachScore
};

struct BotHandler {
    // So many paces, `Range` seconds slower than `baseTime`; a base of 0 stands for the player's usual level.
    static std::vector<int> GetBotTimersNew(int TotalTimers, int Range, int baseTime);
    static int GetBotScore(double TotalSpendTime, int LevelTime, int maxSpendTime);  // whole steps
    // Of all bots together, by the last full minute: a board that shows them is up to date while this stays the same.
    static int stepsOnBoard(const auto& field, double TotalSpendTime, int maxSpendTime, int goal = INT_MAX) {
        const double byLastMinute = 60 * std::floor(TotalSpendTime / 60);
        int sum = 0;
        for (const IBotData& bot : field) sum += std::min(GetBotScore(byLastMinute, bot.LevelTime, maxSpendTime), goal);
        return sum;
    }
    static IBotData& GenerateBotData(IBotData& botData, int botTimer, int startScore, int reachScore);
    // Where a name or a face comes twice in a field, the later bot gets another. The player is the first.
    static void tellApart(auto& field) {
        for (auto bot = field.begin(); bot != field.end(); ++bot) {
            auto drawAnother = [&](auto IBotData::* part, auto draw) {
                auto hasIt = [&](const IBotData& other) { return other.*part == (*bot).*part; };
                for (int tries = 0; tries < 50 && std::any_of(field.begin(), bot, hasIt); ++tries)
                    (*bot).*part = draw();
            };
            drawAnother(&IBotData::DisplayName, drawName);
            drawAnother(&IBotData::Avtar, drawFace);
        }
    }

  private:
    static std::string drawName();
    static int drawFace();
};
