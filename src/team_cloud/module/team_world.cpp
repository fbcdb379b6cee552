#include "team_cloud/module/team_world.h"

#include "accounts/cloud_save.h"
#include "core/services/cloud_start.h"
#include "core/services/country.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "core/state/under_way.h"
#include "shell/popups/overlays.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static constexpr float secondsBetweenTries = 10;

static const TemplateDefinition handler{"FirstScreenObjects/APIHandler", [](Node& node) { node.attach<APIHandler>(); }};

void APIHandler::onWake() {
    if (THIS) return node().destroy();
    THIS = this;
    Scenes::keep(node());
}

void APIHandler::onStart() {
    isdebugTest = CheckQOR_STORE::IsTester();
    if (THIS != this) return;
    if (CurrentUser::User().ID != CurrentUser::loginId()) {  // the sign-in buttons may have loaded theirs by now
        CurrentUser::Initialize();
        CurrentTeam::Initialize();
    }
    run(keepUserLoaded());
}

// Won levels reach the player's record only once it is loaded, and the game may have started without the cloud.
Routine APIHandler::keepUserLoaded() {
    while (true) {
        co_await realSeconds(secondsBetweenTries);
        if (!isOpen() || !FirebaseCommonInitilizer::IsFirebaseInitialized) continue;
        CheckAndLoadCurrentUserIfNotLoaded({});
        // Not before the save has heard what the player's other devices have won.
        if (UnderWay::level || !LoginServerReadWriteController::isInStep()) continue;
        if (UserManager::isBehind) UserManager::UpdatedUserIfRequire();
        if (!CurrentUser::User().changes().empty()) UserManager::giveSign();  // what failed: once a minute
    }
}

bool APIHandler::isOpen() { return !IsCommingSoon && !isOffline(); }
bool APIHandler::IsLoadedUsersAndTeams() { return AllUsers::isUsersLoaded && AllTeams::isTeamsLoaded; }

std::string APIHandler::GetCurrentCountry() {
    static std::string CountryName;
    if (CountryName.empty() && GeoCountry::THIS) CountryName = GeoCountry::THIS->CountryName;
    return CountryName.empty() ? "India" : CountryName;
}

static void showOverlay(bool shown) {
    if (std::exchange(LoaderController::isActive, shown) == shown) return;
    if (auto& overlay = CommonLoadingObject::Instance) overlay->SetLoading(shown, LoaderController::MaxLoadSeconds);
}

void LoaderController::On() {
    static int showings = 0;
    if (!isActive)
        delay(MaxLoadSeconds * 1000).then([showing = ++showings] {
            if (showing == showings) Off();
        });
    showOverlay(true);
}
void LoaderController::Off() { showOverlay(false); }
