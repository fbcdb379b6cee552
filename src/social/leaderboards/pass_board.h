// Who has collected the most keys in the season pass, behind the trophy in its panel. A short list is filled up with
// players of the player's own level.
#pragma once
#include <string>
#include <vector>

#include "core/time/date_time.h"
#include "shell/popups/popup.h"
#include "social/team/rows.h"

class CookPass_LbUserDetails : public TopPlayers_LBUserDetail {
  public:
    Ref<Label> CookPassTime;
    void build();
    void SetData(const UserPtr& user, int index);
    void OnClick() override;
};

struct RecyclableScroller_CookPassLeaderBoard {
    static std::vector<UserPtr> candidates();  // by keys; the player is always among them
    static std::vector<UserPtr> GetNearerUsers(int reachLevel, size_t MaxUsers);
    static bool IsLastOrCurrentMonth(const std::string& date);
};

class CookPass_LBPopupController : public Single<CookPass_LBPopupController, PopOpenCloseAnim> {
  public:
    std::vector<UserPtr> _contactList;
    Ref<RecycledList> leaderBoard;

    void open();
    void onWake() override;

  private:
    Routine WaitForOn();
    void showCandidates();
    Subscriptions changes_;
    RoutineHandle coroutine;
};
