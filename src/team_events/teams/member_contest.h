// What the team treasure and the team tournament have in common. Each player counts their own points in the save, and
// their document carries them, stamped with the run in which they were earned. This device keeps a record of the run
// that the player has joined: the team's members with their points, as last read from those documents.
#pragma once
#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "accounts/saved_keys.h"
#include "platform/json_fwd.h"
#include "shell/rewards/claim.h"
#include "team_cloud/documents/user_record.h"

struct TeamScore {
    int StartScore = 0, ReachScore = 0, Rank = 0;
    int gain() const { return int(std::clamp<int64_t>(int64_t(ReachScore) - StartScore, 0, INT32_MAX)); }
};

struct TeamContestUser : TeamScore {
    std::string UserID, DisplayName;
    int Avtar = 0, Frame = 0;
    UserPtr asUser() const;  // as they were, where their document hasn't been read
};

struct TeamTournamentTeam : TeamScore {
    std::string TeamID, TeamName, Leader;
    int TeamBadge = 0, Member = 0;
};

struct TeamContestRecord {
    int64_t StartDate = 0;  // when the player joined
    std::string CurrentUserID, TeamId;
    std::vector<TeamContestUser> eventGrpUsers;  // the player is the first

    std::vector<bool> claims;  // the treasure's: one for each box
    bool IsClaimed = false;    // the tournament's, like its teams
    std::vector<TeamTournamentTeam> eventGrpTeams;
};

// The best first; equals keep their order.
template <class Entry>
std::vector<Entry> byGain(std::vector<Entry> entries) {
    std::ranges::stable_sort(entries, std::greater(), &Entry::gain);
    return entries;
}

// From 0; -1 for one who isn't there.
template <class Entry>
int placeAmong(const std::vector<Entry>& entries, std::string Entry::* id, const std::string& wanted) {
    const auto found = std::ranges::find(entries, wanted, id);
    return found == entries.end() ? -1 : int(found - entries.begin());
}

class MemberContest {
  public:
    struct Rules {
        const char *event, *dataKey, *scoreKey, *dateKey;
        int LBUserDetail::* score;
        int64_t LBUserDetail::* date;
        bool withTeams;  // the record has teams and one claim, or else boxes
        int firstRank;   // as it is saved
    };
    explicit MemberContest(Rules rules) : rules(rules) {}
    virtual ~MemberContest() = default;

    const Rules rules;
    std::optional<TeamContestRecord> record;
    bool IsOpenOnce = false;  // the player has seen the invitation since the last record ended
    bool IsTestFinished = false;

    // For EventParts. The names are those of the points and their date in the player's document.
    std::vector<SavedKey> savedValues(const char* points, const char* stamp) const;

    bool load();                    // false: there is none. A damaged one, or another player's or team's, is deleted
    bool CheckIsNewRecord() const;  // its run is still going, or there is none
    bool hasEnded() { return load() && !CheckIsNewRecord(); }
    bool takesPart();  // the player is signed in, and has joined the run that is going
    // Loads the record or joins with no points, and brings it up to date. Nothing without the team world.
    void Activate();
    void SaveDataKey();
    void ClearDataKey();  // and the player's points
    void closeRun();      // the same, but their document keeps the points for the others until they join again
    void settleRun();     // the same, once its prizes are had: what another device has earned in it brings no more

    std::vector<TeamContestUser> GetSortedParticipantUsers() const;
    int GetRank(const std::string& userId) const;  // from 0; -1 for a stranger
    int playersRank() const;
    int playersGain() const;
    int teamsGain() const;
    virtual bool HasClaimAvailable() const = 0;
    ClaimName claimName(const std::string& prize) const;

  protected:
    // What the player has received in the record's run, in whatever team and on whatever device.
    bool hasReceived(const std::string& prize) const;
    void noteReceived(const std::string& prize);
    static constexpr const char* lastPrize = "end";  // with it the run is settled

    virtual void completeUpdate() = 0;  // after the members'
    // Those of the record's run, for everybody alike.
    int pointsOf(const LBUserDetail& user) const;
    // Who joins the next run replaces the points in their document: in a run that is over, what was seen stands.
    void raise(TeamScore& score, int points, bool running) const;

  private:
    void UpdatedMembers();
    std::string receivedKey() const { return std::string(rules.event) + "_Received"; }
    std::vector<std::string> received() const;  // after the run's number
    std::string text_;                          // from which the record was read
};
