/*
 * Builds what the board of a race shows: a scene with the player's climb, the list of all racers
 * and, once the race is over, a claim button. addBoard is the way in and calls the other two. Both
 * set the field as the player last saw it, `before`, against the race as it stands now, so that
 * climber and rows can start from the old state. isOver_ and hasClaimRewardAvailable must be set
 * by then, as they choose sizes, captions and button.
 */
#include "team_events/bots/race_panel.h"

#include "core/text_sound/localised_text.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"

// A signed-in player is shown with team and pass, except in the league.
static UserPtr userOf(const Racer& racer, const RaceLook& look) {
    return racer.isPlayer() && isSignedInAndLoaded() && !look.league ? CurrentUser::record()
                                                                     : std::make_shared<LBUserDetail>(asUser(racer));
}

void RacePanel::addList(Node& panel, const std::vector<Racer>& before) {
    const std::string strip = race.player().gain() > 0 ? words("Still at the start") : words(look.strip);
    Standings list{.rows = {}, .scoreIcon = look.scoreIcon, .strip = strip, .board = board_, .pinsOwn = true};
    for (const Racer& racer : race.GetSortedParticipantDatas()) {
        const size_t place = list.rows.size();
        // The row starts from the racer's old position and gain, so `before` has to hold the same
        // racers.
        const auto earlier = std::ranges::find(before, racer.UserID, &Racer::UserID);
        Standing row{.user = userOf(racer, look),
                     .score = racer.gain(),
                     .own = racer.isPlayer(),
                     .placed = racer.gain() > 0 || race.rules.placeWithoutGain,
                     .pace = paceOf(racer),
                     .before = {{int(earlier - before.begin()), earlier->gain()}}};
        if (place < race.prizes().size() && racer.gain() > 0) row.prize = race.prizes()[place];
        // The best come first, so the strip goes before the first racer without gain: with gains
        // 4, 2, 0, 0 that is row 2.
        if (racer.gain() == 0 && list.stripBefore < 0) list.stripBefore = int(place);
        list.rows.push_back(std::move(row));
    }
    list.gap = list.stripBefore < 0 && !isOver_ ? look.roomyGap : look.gap;
    const Vec2 size = isOver_ ? look.listWhenOver : look.list;
    addStandings(panel, standingsAt(size), size, std::move(list));
}

void RacePanel::addOwnScene(Node& panel, const std::vector<Racer>& before) {
    Node& scene = addScene(panel, *check);
    const int rank = race.playersRank(), gain = race.player().gain();
    const int best = race.GetSortedParticipantDatas().front().gain();
    // Old and new points share the present scale. With longWay 1, a leader with 1 point stands at
    // 1/2, one with 3 at 3/4. longWay also keeps the divisor above zero while nobody has scored.
    auto height = [&](int points) { return std::min(1.f, float(points) / (float(best) + float(look.longWay))); };
    addClimber(scene, *check, asUser(race.player()), height(std::ranges::find_if(before, &Racer::isPlayer)->gain()),
               height(gain));

    // Until the player holds a paid place with some gain, the first prize is shown as the one to
    // reach.
    const bool earned = gain > 0 && rank < int(race.prizes().size());
    if (!race.prizes().empty()) addGoalPrize(scene, race.prizes()[earned ? size_t(rank) : 0], {98, 150}, earned);
    // The rank counts from 0: rank 1 reads "02", or "2" in the league.
    const std::string place = rank < 0 ? noPlace : (look.league ? "" : "0") + std::to_string(rank + 1);
    if (isOver_ || !look.placeOnlyWhenOver) addRosette(scene, place, {104, -96});
    Label& caption = addCaption(
        scene, isOver_ ? captionWhenOver(look.tellsOfPrize && hasClaimRewardAvailable) : words(look.caption));
    // A look that keeps the prize out of its caption gets a second line for it, and the first
    // moves up to make room.
    if (!hasClaimRewardAvailable || look.tellsOfPrize) return;
    const Vec2 line{272, 30};
    caption.node().setSize(line);
    caption.node().setPosition({0, 17});
    addLabel(*caption.node().parent(), captionWhenOver(true), style::body(20), {0, -12}, line);
}

void RacePanel::addBoard(Node& panel, const std::vector<Racer>& before) {
    addOwnScene(panel, before);
    addList(panel, before);
    // at() throws for a rank without a prize, so a claim must go with a paid place. A race that is
    // over gets the button even with nothing owed.
    const Rewards owed = hasClaimRewardAvailable ? race.prizes().at(size_t(race.playersRank())) : Rewards();
    if (isOver_) addClaimButton(panel, owed, [this] { ClaimButtonClick(); });
}
