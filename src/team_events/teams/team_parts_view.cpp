/*
 * Builds the strip with the player's team and the goal chests out of pictures, frames and labels.
 * A chest's parts hang on one node of the given size, and its state decides what is added and
 * whether a tap is answered.
 */
#include "team_events/teams/team_parts.h"

#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"

Node& addOwnTeam(Node& parent, Vec2 at, Vec2 size) {
    Node& strip = parent.add("YourTeam", at, size);
    // Places are measured from the strip's middle. In a strip of 300 by 60 the badge sits at -120
    // and reaches from -150 to -90; the name sits at 35, is 230 wide and fills -80 to 150.
    showTeamBadge(addTeamBadge(strip, {(size.y - size.x) / 2, 0}, size.y), CurrentTeam::record());
    addName(strip, {size.y / 2 + 5, 0}, {size.x - size.y - 10, size.y}, size.y * .5f)
        .set(playersWords(CurrentTeam::Team().TeamName));
    return strip;
}

Node& addGoalChest(Node& parent, GoalChest chest, Vec2 at, float size) {
    Node& place = parent.add(chest.name, at, {size, size});
    if (chest.state == GoalChest::ready) addRays(place, {}, size * 1.8f);
    Node& box =
        addPicture(place, chest.picture + (chest.state == GoalChest::claimed ? "_open" : ""), {}, {size, size}).node();
    const Vec2 foot{0, -size * .52f};
    switch (chest.state) {
        case GoalChest::locked: {
            Node& pill = addFrame(place, "pill", foot, {76, 26});
            addIcon(pill, "star", {-28, 1}, 30);
            addLabel(pill, std::to_string(chest.goal), style::heading(18), {11, 1}, {44, 24});
            break;
        }
        case GoalChest::ready:
            // Starts at one end of the swing, so that the chest rocks evenly between -5 and 5
            // degrees.
            box.setRotation(-5);
            tween::rotate(box, 5, .22f).ease(Ease::sineInOut).loop(-1, true).real();
            if (!chest.comesWithPrize) {
                Node& badge = addFrame(place, "badge_green", foot, {88, 28});
                badge.name = "ClaimChest";
                addLabel(badge, words("Claim"), style::heading(17), {0, 1}, {76, 24});
            }
            break;
        // Returns early, so a claimed chest takes no taps.
        case GoalChest::claimed: addIcon(place, "done", {size * .34f, -size * .34f}, size * .42f); return place;
    }
    // Locked chests are tappable too, and tapped is called unchecked, so the caller must set it
    // for both states.
    makeTappable(place, [&place, tapped = std::move(chest.tapped)] { tapped(place); });
    return place;
}
