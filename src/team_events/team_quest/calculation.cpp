/*
 * Works out how the team stands in the quest from the members' own records. One pass over the
 * members fills the stars, the lists of each quest and the total, then the members are sorted; the
 * other methods only read the result. Their answers rest on that pass: ranks need the sorted
 * order, and the lookup of a quest needs its entry. News about a member shows only in a newly made
 * calculation.
 */
#include "team_events/team_quest/calculation.h"

#include <algorithm>

#include "core/services/utilities.h"

using Calculation = TeamQuestEventCalculationData;

// A record that doesn't tell its run or its team counts.
static TeamQuestPlayerPrefs recordOf(const LBUserDetail& user, const TeamQuestPlayerPrefs& own) {
    const auto record = TeamQuestPlayerPrefs::ConvertPrefs(user.TeamQuestPrefsDatastring);
    const bool counts =
        record && (!record->EventStartDate || GameUtilities::IsEqual(record->EventStartDate, own.EventStartDate)) &&
        (record->currentTeamID.empty() || record->currentTeamID == user.TeamID);
    // An empty record in place of none lets such a member go through the same steps as the rest,
    // with no stars.
    return counts ? *record : TeamQuestPlayerPrefs();
}

Calculation Calculation::of(const std::vector<UserPtr>& members, const TeamQuestData& data,
                            const TeamQuestPlayerPrefs& own) {
    Calculation team;
    // Each quest gets its entry first, even one that nobody has taken, because the lookup below
    // counts on finding it.
    for (const TeamSingleQuestData& quest : data.teamSingleQuestDatas)
        team.teamQuestSinglQuestCalculationDatas.push_back(
            {.questID = quest.id, .totalQuestsNumber = quest.totalNumberOfTasks});
    for (const UserPtr& user : members) {
        const TeamQuestPlayerPrefs record = recordOf(*user, own);
        Participant member{.user = user, .contributes = !record.myDoneTasks.empty()};
        for (auto& quest : team.teamQuestSinglQuestCalculationDatas) {
            // Done is asked before held, so a member who appears as both takes one place of the
            // quest and not two.
            if (record.hasDone(quest.questID)) {
                quest.completedQuestByParticipants.push_back(user);
                member.stars += data.GetQuestOf(quest.questID)->starRewardOfQuest;
            } else if (record.myActiveTask == quest.questID) {
                quest.runningQuestByParticipants.push_back(user);
            }
        }
        team.totalStarsCollected += member.stars;
        team.eventAllParticipants.push_back(member);
    }
    // Pairs compare by contribution first and stars second, from high to low: a contributor with 0
    // stars still stands before somebody who has done nothing.
    std::ranges::stable_sort(team.eventAllParticipants, std::greater(),
                             [](const Participant& member) { return std::pair(member.contributes, member.stars); });
    return team;
}

const TeamQuestSinglQuestCalculationData& Calculation::GetQuestCalculationDataOf(
    const TeamSingleQuestData& quest) const {
    // The quest must come from the data this was worked out from; another one has no entry to
    // return.
    return *std::ranges::find(teamQuestSinglQuestCalculationDatas, quest.id,
                              &TeamQuestSinglQuestCalculationData::questID);
}

// Being a set, it ignores the order of the members. When a holder completes a quest the places
// taken stay the same, but the member's stars tell the difference.
std::set<std::string> Calculation::look() const {
    std::set<std::string> all;
    for (const Participant& member : eventAllParticipants)
        all.insert(member.user->ID + " " + std::to_string(member.stars));
    for (const auto& quest : teamQuestSinglQuestCalculationDatas)
        all.insert(quest.questID + " " + std::to_string(quest.taken()));
    return all;
}

int Calculation::rankOf(const std::string& userId) const {
    const auto found = std::ranges::find_if(eventAllParticipants, [&](const Participant& member) {
        return member.contributes && member.user->ID == userId;
    });
    // Contributors stand first, so the place in the list plus one is the rank. Equal stars still
    // give different ranks.
    return found == eventAllParticipants.end() ? 0 : 1 + int(found - eventAllParticipants.begin());
}
