#include "team_events/team_quest/calculation.h"

#include <algorithm>

using Calculation = TeamQuestEventCalculationData;

Calculation Calculation::of(const std::vector<UserPtr>& members, const TeamQuestData& data) {
    Calculation team;
    for (const TeamSingleQuestData& quest : data.teamSingleQuestDatas)
        team.teamQuestSinglQuestCalculationDatas.push_back(
            {.questID = quest.id, .totalQuestsNumber = quest.totalNumberOfTasks});
    for (const UserPtr& user : members) {
        const auto record =
            TeamQuestPlayerPrefs::ConvertPrefs(user->TeamQuestPrefsDatastring).value_or(TeamQuestPlayerPrefs());
        Participant member{.user = user, .contributes = !record.myDoneTasks.empty()};
        for (auto& quest : team.teamQuestSinglQuestCalculationDatas) {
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
    std::ranges::stable_sort(team.eventAllParticipants, std::greater(),
                             [](const Participant& member) { return std::pair(member.contributes, member.stars); });
    return team;
}

const TeamQuestSinglQuestCalculationData& Calculation::GetQuestCalculationDataOf(
    const TeamSingleQuestData& quest) const {
    return *std::ranges::find(teamQuestSinglQuestCalculationDatas, quest.id,
                              &TeamQuestSinglQuestCalculationData::questID);
}

int Calculation::rankOf(const std::string& userId) const {
    const auto found = std::ranges::find_if(eventAllParticipants, [&](const Participant& member) {
        return member.contributes && member.user->ID == userId;
    });
    return found == eventAllParticipants.end() ? 0 : 1 + int(found - eventAllParticipants.begin());
}
