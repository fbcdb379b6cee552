/*
 * Shows the tournament to the player and ties it into the game. The panel turns the manager's
 * sorted teams into rows, with their earlier places for comparison, and offers the player's share
 * when the run is over. Below it, one static manager serves the panel, the key counter and the
 * event definition alike. Won keys are added to the saved score, from which the event's icon takes
 * its number.
 */
#include "team_events/team_tournament/tournament_popup.h"
#include "team_cloud/users/reconciliation.h"

#include <unordered_map>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/level_deeds.h"
#include "core/text_sound/localised_text.h"
#include "events/event_definition.h"
#include "shell/notices/toast.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

TournamentPopupController::TournamentPopupController(TeamTournamentManager& tournament)
    : MemberContestPanel(tournament, {.name = "TeamTournament",
                                      .invitation = "Win keys for your team and beat all the other teams!",
                                      .ended = "The Team Tournament is over. See you next time!",
                                      .opensWith = "TeamTournamentOpen",
                                      .risesWith = "TeamTournamentRise",
                                      .boardAfterInvitation = .5f}),
      tournament_(tournament) {
    // The prizes must be read before teams() or closingPrize() asks for them.
    tournament.readAssets();
}

Standings TournamentPopupController::teams(const TeamContestRecord& before) const {
    std::unordered_map<std::string, Standing::Before> earlier;
    // The map's size before each insertion is the team's former place, so the leader gets 0.
    for (const TeamTournamentTeam& team : byGain(before.eventGrpTeams))
        earlier.emplace(team.TeamID, Standing::Before{int(earlier.size()), team.gain()});

    Standings list{.rows = {}, .scoreIcon = {}, .pinsOwn = true};
    for (const TeamTournamentTeam& team : tournament_.GetSortedParticipantTeams()) {
        const size_t place = list.rows.size();
        Standing row{.team = AllTeams::find(team.TeamID),
                     .score = team.gain(),
                     .own = team.TeamID == tournament_.record->TeamId,
                     .prizeTapped = RewardImgClick,
                     .placed = team.gain() > 0};
        // A team that wasn't in the earlier record has no former place to rise from.
        if (const auto seen = earlier.find(team.TeamID); seen != earlier.end()) row.before = seen->second;
        const bool enough = row.score >= TeamTournamentManager::RequiredScore;
        // A paid place alone isn't enough: a team in second place with 4 points shows no prize,
        // since 5 are needed.
        if (enough && place < tournament_.givenRewards.size()) row.prize = {tournament_.givenRewards[place]};
        // Marks the first team below the required score. The rows come sorted, so all after it are
        // below too: gains of 12, 7, 4 and 0 put the strip before row 2.
        if (!enough && list.stripBefore < 0) list.stripBefore = int(place);
        list.rows.push_back(std::move(row));
    }
    return list;
}

void TournamentPopupController::RewardImgClick() {
    showToastAsItIs(withNumbers(words("Reward will be devided by {0}"), {TeamTournamentManager::shares}));
}

Claim TournamentPopupController::closingPrize() {
    // An empty claim means that there is nothing to give. This must stay ahead of playersShare(),
    // which throws without a prize.
    if (!isOver_ || !tournament_.HasClaimAvailable()) return {};
    return {.name = tournament_.claimName("share"),
            .rewards = {tournament_.playersShare()},
            .header = "TeamTournament Event Rewards!",
            .granted = "TeamRank_" + std::to_string(tournament_.GetMyTeamRank())};
}

// Goes to the same key as won keys do, so test points take the usual way into the totals.
void TournamentPopupController::addTestPoints() { MyDB::Count(tournament_.rules.scoreKey, 10); }

// ------------------------------------------------------------------ The event

static TeamTournamentManager tournament;

// For whoever is in a team, also before the tournament is unlocked.
static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) {
    if (deed == EventGoalTarget::KeyCollect && SPrefs::HasKey(CurrentUser::teamKey))
        MyDB::Count(DBKeys::TeamTournamentScore, amount);
});

// Keys are counted for anyone in a team, even before the unlock, so the saved score may be above 0
// while the player doesn't take part; the icon shows 0 until then.
static int points() { return tournament.takesPart() ? SPrefs::GetInt(DBKeys::TeamTournamentScore) : 0; }

// Must stay below `tournament`: statics of one file are built from top to bottom, and this one
// reads the manager's rules and saved values while it is being built.
static const EventDefinition definition{
    {.name = "TeamTournamentEvent",
     .startCheck = attachCheck<TeamContestCheck>,
     .build = [](Node& node) { node.attach<TournamentPopupController>(tournament); },
     .placedBetweenRuns = true,
     .asksFor = Journey::keysLeft,
     .earned = {"events/team_tournament/icon", points},
     .saved = tournament.savedValues("TrmScrore", "TrmScoreDate"),
     .lasting = {{CurrentUserDataManager::heldKey(tournament.rules.scoreKey), SavedKey::latest, SavedKey::flag,
                  CurrentUser::pointsTeamKey}},
     .awaitsPlayer = [] { return SPrefs::HasKey(tournament.rules.dataKey); },
     .runEndsWith = SavedKey::team}};
