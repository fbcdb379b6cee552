// The rankings of players and of teams. Each fills from the caches whenever it is shown, and follows the changes while
// it is; a row's place in the list is its rank. The player's own row, or their team's, always stays in sight.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "platform/ui/pinned_row.h"
#include "team_cloud/people/parts.h"

template <class Record>
class RankingList : public Component {
  public:
    using Pointer = std::shared_ptr<Record>;
    static constexpr size_t MaxCount = 100;
    bool IsLocal = false;  // only those of the player's country
    std::vector<Pointer> _contactList;
    Ref<RecycledList> _recyclableScrollRect;
    Ref<Node> NoRecordFoundText;
    Ref<PinnedRow> ownRow;
    std::function<void(const Pointer& own, int index)> fillOwnRow;

    void Add(const Pointer& record);
    void Modified(const Pointer& record);
    void Remove(const Pointer& record);
    void onDisable() override { changes_.clear(); }

  protected:
    virtual Pointer findOwn() const = 0;  // often none
    void show(std::vector<Pointer> records);
    Subscriptions changes_;
    void SortList();
    bool belongs(const Record& record) const;

  private:
    void showOwnRow();
    Routine countBetter();
    std::optional<int> better_;  // than the own one; needed only when it isn't listed
};

class RecyclableScroller_LBUserDetails : public RankingList<LBUserDetail> {
  public:
    void onEnable() override;

  private:
    UserPtr findOwn() const override;
};

class RecyclableScroller_TeamDetails : public RankingList<TeamDetail> {
  public:
    bool IsJoinedTeam = false;  // it offers the teams that the player's level allows
    void onEnable() override;

  private:
    TeamPtr findOwn() const override;
};

enum class TeamListKind { world, country, toJoin };
void addTeamList(Node& page, TeamListKind kind);
void addPlayerList(Node& page, bool ofCountry);
