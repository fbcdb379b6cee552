// The team world is all players and teams that this game has read. It is loaded when a screen first needs it, and kept
// up to date by listeners from then on:
//     co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
//     if (APIHandler::IsLoadedUsersAndTeams()) show(AllUsers::GetGlobalUsersList());
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

// Hears whether something went well; may be empty. Where a header says so, it is not called when nothing was tried.
using Done = std::function<void(bool)>;
inline void tell(const Done& done, bool succeeded) {
    if (done) done(succeeded);
}

inline Task<bool> notWritten() { co_return false; }

class APIHandler : public Component {
  public:
    static inline Ref<APIHandler> THIS;  // from three seconds after the start

    static constexpr int MaxPlayersCountForTeam_New = 30;
    static constexpr int MaxPlayersCountForTeam = 50;  // of a team that has more than 30 already
    static constexpr int GlobalLeaderBoardUsersCount = 100, LocalLeaderBoardUsersCount = 100;
    static constexpr int GlobalLeaderBoardTeamCount = 100, LocalLeaderBoardTeamCount = 100;

    static inline bool IsCommingSoon = false;  // switches the team world off
    static inline bool isdebugTest = true;
    static inline bool isUpdateUsers = false, isUpdateTeams = false;  // a player is changing teams, a team is going
    static inline bool IsUserLeaveTeam = false;                       // of their own accord
    static inline int FirebaseReadRequestCount = 0, FirebaseUpdateRequestCount = 0, FirebaseDeleteRequestCount = 0;

    static bool isOpen();  // online, and not switched off
    static bool IsLoadedUsersAndTeams();
    static bool isFetching() { return isUpdateUsers || isUpdateTeams; }
    static std::string GetCurrentCountry();  // "India" while it is unknown

    // --- Loading. It works on the map only, and ends at once offline and within a second of the last start. It always
    // ends, and takes its overlay with it; ask IsLoadedUsersAndTeams then.
    static inline bool isUserAndTeamLoading = false;
    static Routine LoadUserAndTeamsIfNotLoaded(bool canShowLoading);
    static Task<> LoadUserAndTeamsIfNotLoaded_UsingTask(bool canShowLoading);
    static void CheckAndLoadCurrentUserIfNotLoaded(Done done);  // one of its steps

    void onWake() override;
    void onStart() override;

  private:
    Routine keepUserLoaded();
};

// Lies over the screen while the cloud is asked.
struct LoaderController {
    static constexpr int MaxLoadSeconds = 20;  // then it goes by itself
    static inline bool isActive = false;
    static void On();
    static void Off();

    // Until that is answered.
    template <class T>
    static Task<T> during(Task<T> asked) {
        On();
        T answer = co_await asked;
        Off();
        co_return answer;
    }
};
