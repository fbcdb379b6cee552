/*
 * Draws the inside of the team tournament popup. addBoard lays out the scene, has
 * SetTeamRanktrophy place the trophy and the prize pill, picks one caption and then fills the two
 * tabs with their lists. The standings come in as an earlier record, while tournament_ gives the
 * present state; comparing the two decides whether the trophy celebrates a rise.
 */
#include "team_events/team_tournament/tournament_popup.h"

#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_events/contest/board.h"

void TournamentPopupController::SetTeamRanktrophy(Node& scene, const TeamContestRecord& before) {
    const int place = tournament_.GetMyTeamRank();
    const std::optional<RewardDataType> prize = tournament_.teamsPrize();
    // A run that is over with nothing owed leaves the trophy grey and small even when the team had
    // enough keys, because earned then turns false.
    const bool emptyHanded = isOver_ && !isOwed();
    const bool placed = tournament_.teamsGain() > 0;  // without a key all teams are equal
    const bool enough = tournament_.teamsGain() >= TeamTournamentManager::RequiredScore;
    const bool earned = enough && !emptyHanded;
    if (prize && earned) addRays(scene, {0, 70}, 300);
    const int metal = earned && place >= 1 && place <= 3 ? place : 4;
    Node& trophy = addPicture(scene, check->eventTimer->path("trophy" + std::to_string(metal)), {0, 52}).node();
    showTeamBadge(addTeamBadge(trophy, {0, 46}, 66), CurrentTeam::record());
    addLabel(trophy, placed ? std::to_string(place) : noPlace, style::heading(28), {0, -86}, {66, 34}).node().name =
        "YourPlace";
    // place counts from 1, placeAmong from 0. A team that was fifth (4) and is now third (3 - 1 =
    // 2) gets the animation; a team missing from the earlier record gives -1, which no place from
    // 1 up can undercut.
    if (place - 1 < placeAmong(byGain(before.eventGrpTeams), &TeamTournamentTeam::TeamID, before.TeamId))
        tween::punchScale(trophy, .14f, .6f, 5).delay(1.2f).real().done([&trophy] { burst(trophy, "stars"); });

    Node& pill = addFrame(scene, "pill", {10, -112}, {156, 42});
    pill.name = "TeamPrize";
    addIcon(pill, "coins", {-70, 2}, 54);
    addLabel(pill, prize && enough ? amountText(prize->rewardType, prize->Amount) : "----",
             style::heading(25, style::gold), {14, 1}, {108, 32});
    makeTappable(pill, RewardImgClick);
    if (!earned)
        for (Node* part : {&trophy, &pill}) part->attach<Group>().grey = true;
    if (!emptyHanded) return;
    scene.need<Picture>().color = Color::hex(0x8088a0);  // the lights are out
    trophy.setScale(.8f);
}

void TournamentPopupController::addBoard(Node& panel, const TeamContestRecord& before) {
    constexpr int enough = TeamTournamentManager::RequiredScore;
    Node& scene = addScene(panel, *check, isOver_);
    SetTeamRanktrophy(scene, before);
    const int missing = enough - tournament_.playersGain();
    const std::string tooFew = withNumbers(words("Fewer than {0} keys: no prize"), {enough});
    if (isOver_)
        addCaption(scene, missing > 0 && tournament_.teamsPrize() ? tooFew : captionWhenOver(isOwed()));
    else if (missing > 0)
        addCaption(scene, withNumbers(words("Keys still to win for your share of the prize: {0}"), {missing}));
    else
        addCaption(scene, words("Every key moves your team up!"));

    const Vec2 size{660, isOver_ ? 356.f : 440};
    Tabs& tabs = addTabs(panel, {{"trophy_gold", words("Tournament")}, {"friends", words("My Team")}},
                         {162, 184 - size.y / 2}, size);
    // Both lists are built once and held by value, since the callback stays with the tabs after
    // this method returns. Each call copies the chosen list because addStandings takes it over by
    // move.
    auto show = [&tabs, tooFew, lists = std::array{teams(before), members(before, enough)}](int tab) {
        Standings list = lists[size_t(tab)];
        list.scoreIcon = "key";
        list.strip = tooFew;
        tabs.card->destroyChildren();
        addStandings(*tabs.card, {0, 2}, tabs.card->size() - Vec2{24, 28}, std::move(list));
    };
    show(0);
    tabs.chosen.add(std::move(show));
}
