// The one list of all contests: a row for each player or team, with its place, picture, name, prize and score. Rows are
// made as they come into view, so the list may be long. When it opens, scores count up and rows slide to their new
// places.
//
//     addStandings(panel, at, {645, 489}, {.rows = rows, .scoreIcon = "thumb", .stripBefore = 3, .strip = words(...)});
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

struct LBUserDetail;
struct TeamDetail;
class ContestPopup;
namespace engine {
class RecycledList;
}

struct Standing {
    // A player, whose team is shown below the name if it is known; or else a team. A tap on a team offers its page.
    // With neither, the seat still waits for somebody.
    std::shared_ptr<LBUserDetail> user{};
    std::shared_ptr<TeamDetail> team{};
    int score = 0;
    bool own = false;                     // stands out
    std::vector<RewardDataType> prize{};  // one reward as it is, several as a chest that tells what it holds
    std::function<void()> prizeTapped{};  // in place of that
    bool medal = true;                    // in the first three places, for who has any points
    bool placed = true;                   // else a dash stands for the place
    int pace = 0;                         // seconds; testers see it

    struct Before {
        int index, score;
    };
    std::optional<Before> before{};  // when the player last looked
};

struct Standings {
    std::vector<Standing> rows;  // the best first
    std::string scoreIcon;       // a name from art/ui/icons, or a path
    int stripBefore = -1;        // the first row that wins nothing
    std::string strip{};         // says why
    float gap = 5;
    Ref<ContestPopup> board{};  // steps aside while a player's profile is shown
    bool withTeams = true;      // below the players' names
    bool pinsOwn = false;       // the player's row waits at the edge while its place is out of view
    bool opensAtStrip = false;  // and goes on to the player's row; else at the top
};

RecycledList& addStandings(Node& parent, Vec2 at, Vec2 size, Standings standings);

// --- The row's parts, for boards of other shapes
// The picture in its frame. A tap on that of a real player opens their profile.
Node& addPortrait(Node& parent, const LBUserDetail& user, Vec2 at, float size, Ref<ContestPopup> board = {});
// From 1: a medal, or the number. 0 for none yet.
Node& addPlace(Node& parent, int place, Vec2 at, float size, bool earned = true);
Node& addPrize(Node& parent, const std::vector<RewardDataType>& prize, Vec2 at, float size,
               std::function<void()> tapped = {});
void addPace(Node& parent, int seconds, Vec2 at);  // on testers' devices
