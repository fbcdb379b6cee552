// The team quest as the whole team stands in it, worked out from the members' documents as they are cached: who has how
// many stars, and who holds or has completed which quest. A member whose record can't be read, or is of another run or
// team, has done nothing.
#pragma once
#include <set>

#include "team_cloud/documents/user_record.h"
#include "team_events/team_quest/quest_data.h"

struct TeamQuestSinglQuestCalculationData {
    std::string questID;
    std::vector<UserPtr> completedQuestByParticipants{}, runningQuestByParticipants{};
    int totalQuestsNumber = 0;

    int taken() const { return int(completedQuestByParticipants.size() + runningQuestByParticipants.size()); }
    bool CanTakeQuest() const { return taken() < totalQuestsNumber; }
};

struct TeamQuestEventCalculationData {
    struct Participant {
        UserPtr user;
        int stars = 0;
        bool contributes = false;  // has completed a quest
        bool operator==(const Participant& it) const {
            return user->ID == it.user->ID && stars == it.stars && contributes == it.contributes;
        }
    };
    std::vector<Participant> eventAllParticipants;  // contributors first, by their stars; equals keep their order
    int totalStarsCollected = 0;
    std::vector<TeamQuestSinglQuestCalculationData> teamQuestSinglQuestCalculationDatas;

    static TeamQuestEventCalculationData of(const std::vector<UserPtr>& members, const TeamQuestData& data,
                                            const TeamQuestPlayerPrefs& own);
    const TeamQuestSinglQuestCalculationData& GetQuestCalculationDataOf(const TeamSingleQuestData& quest) const;
    int rankOf(const std::string& userId) const;  // among the contributors, from 1; 0 for anybody else
    std::set<std::string> look() const;           // of the team on a board: another one when that has to change
};
