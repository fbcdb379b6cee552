// Whether the duel has shown itself on the map and in a level, and the saved form of a pairing of two real players.
// The game only writes the mark of a level, and has no use for the rest.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

struct MatchMaking {
    int64_t StartDate = 0;
    std::string Current_UserId;
    int Current_StartLevel = 0;
    std::string Opponent_UserId;
    int Opponent_StartLevel = 0;
};

struct LightningStaticClass {
    static bool IsOpenOnceInLevelScene();  // in this run
    static void SetIsOpenOnceInLevelScene(bool shown);
    static void DeleteOpenOnceInLevelScene();
    static bool IsOpenOnceInGamePlayScene();
    static void SetIsOpenOnceInGamePlayScene(bool shown);
    static void DeleteOpenOnceInGamePlayScene();

    static std::string ConvertToJson(const MatchMaking& match);
    static std::optional<MatchMaking> GetMatchMaking_FromJson(const std::string& text);
};
