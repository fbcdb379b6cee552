// The popups of contests, and what stands on them besides the standings. A contest has a board, with its scene on the
// left and the list on the right, and an invitation for who hasn't joined. Their looks are made anew at each opening:
//
//     Node& panel = board->open(*check, boardSize);  // board = ContestPopup::add(node, "Board", close)
//     Node& scene = addScene(panel, *check);
//     addStandings(panel, standingsAt(listSize), listSize, ...);
//     addClaimButton(panel, owed, [this] { claimPrize(); });
//
// bots/race_panel.cpp and its view are the example to follow.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/state/reward_lists.h"
#include "shell/popups/popup.h"

class EventStartCheck;
struct LBUserDetail;
namespace engine {
class Button;
class Label;
}  // namespace engine

// A contest's theme is its event.json and the pictures beside it: "scene" (322 x 492), "banner" (548 x 220) for the
// invitation, and "climber" if it has one (tools/art/contests.py helps). Its popups get the title, colour, hint and
// countdown from the start check.
class ContestPopup : public PopOpenCloseAnim {
  public:
    static ContestPopup& add(Node& parent, const std::string& name, std::function<void()> close);

    // Opens it, or empties it if it is open, and returns the body with ribbon, cross and the button for the hint.
    Node& open(EventStartCheck& event, Vec2 size, std::function<void()> showHint = {});
    void close();
    // While a profile is shown. It comes back as it was, unless it has been closed meanwhile.
    void stepAside();
    void comeBack();
    std::function<void()> insteadOfComingBack;

  private:
    bool aside_ = false;
};

// --- The board
inline constexpr Vec2 boardSize{1040, 572};
Vec2 standingsAt(Vec2 listSize);  // of up to 645 x 505; what is left below is the claim button's
// With the countdown below it, which reads "Finished" for a run that is over, whatever runs by now.
Node& addScene(Node& panel, EventStartCheck& event, bool over = false);
// The player in the theme's vehicle, on the way between two heights of the scene, 0 to 1.
Node& addClimber(Node& scene, EventStartCheck& event, const LBUserDetail& player, float from, float to);
// The prize at the scene's goal: grey until the player has earned it.
void addGoalPrize(Node& scene, const Rewards& prize, Vec2 at, bool earned);
inline constexpr const char* noPlace = "--";
void addRosette(Node& parent, const std::string& place, Vec2 at);
Label& addCaption(Node& scene, const std::string& text);  // on a card at its foot
std::string captionWhenOver(bool owed);                   // of who won something, and of the others
// "Claim" beside the prize, or "Continue" when nothing is owed. Named "ClaimPrize".
Button& addClaimButton(Node& panel, const Rewards& owed, std::function<void()> act);

// --- The invitation, which also tells that a contest is over
struct Invitation {
    std::string text, button;          // in the player's language
    std::function<void(Button&)> act;  // the button is named "Join"
    bool gift = false;                 // unlimited lives come with the button
    std::string place{};               // the player's last
};
inline constexpr Vec2 invitationSize{600, 470};
void addInvitation(Node& panel, EventStartCheck& event, Invitation invitation);
inline constexpr int giftMinutes = 30;
Node& addGiftHeart(Node& parent, Vec2 at, float size);  // named "Gift"
