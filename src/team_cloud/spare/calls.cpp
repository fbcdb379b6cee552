/*
 * Single calls on players, teams and chats, and texts that spell out their records. The calls that
 * build a path themselves ask canReach first and answer false without touching the cloud when it
 * is shut or the path is empty. Others hand the work to the user, life or chat operations, which
 * own the rules for it. What the cloud has answered and what the caches hold are separate: a
 * function here that changes one doesn't always change the other.
 */
#include "team_cloud/spare/calls.h"

#include <algorithm>

#include "core/save/save_keys.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/lives/lives_requests.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static bool canReach(const std::string& path) { return APIHandler::isOpen() && !path.empty(); }

std::string ToString(const MessageTypesClass& it) {
    return "<color=yellow>TeamID:" + it.TeamID + " , UserID:" + it.UserID + " , Username:" + it.Username +
           " , Messagetime:" + it.key() + " , Messagetype:" + it.Messagetype + " , message:" + it.Message + "</color>";
}

// "Help: {Help}" gets the record's field of that name.
static std::string filled(std::string_view pattern, const Json& record) {
    std::string text;
    // Each round copies the text before a brace, then the value, and drops both from the pattern:
    // with Help at 3, "Help: {Help}" becomes "Help: " and then "3". Values go straight to the
    // result, so braces in them are not taken for names. Every "{" in a pattern needs its "}".
    for (size_t open; (open = pattern.find('{')) != std::string_view::npos;) {
        const size_t close = pattern.find('}', open);
        // A field that the record lacks leaves its place empty.
        const Json field = record.value(std::string(pattern.substr(open + 1, close - open - 1)), Json(""));
        text += pattern.substr(0, open);
        if (field.is_boolean())
            text += field ? "True" : "False";
        else
            text += field.is_string() ? field.get<std::string>() : jsonText(field);
        pattern.remove_prefix(close + 1);
    }
    return text.append(pattern);
}

std::string ToString(const TeamDetail& team) {
    return filled(
        "TeamID: {TeamID}, Leader: {Leader}, TeamName: {TeamName}, TeamDESC: {TeamDESC}, Member: {Member}, "
        "Country: {Country}, TeamIcon: {TeamIcon}, TeamType: {TeamType}, TeamScore: {TeamScore}, "
        "RequiredLevel: {RequiredLevel}, Help: {Help}, TeamRequest: {TeamRequest}, TeamUserIDs: {TeamUserIDs}, "
        "TrmScore: {TrmScore}, CoLeader: {CoLeader}",
        team.ToDictionary());
}
// The name in braces is the key that is looked up, and the word before it is only a label. They
// may differ, as in "ViewUsers: {ViewedUsers}", so a key has to be spelt as ToDictionary has it.
std::string ToString(const LBUserDetail& user) {
    return filled(
        "ID: {ID}, DisplayName: {DisplayName}, EmailId: {EmailId}, IsSelectFBPhoto: {IsSelectFBPhoto}, "
        "Country: {Country}, ReachLevel: {ReachLevel}, ReachTruck: {ReachTruck}, TeamID: {TeamID}, "
        "AvtarPic: {AvtarPic}, AvtarFrame: {AvtarFrame}, Help: {Help}, Request: {Request}, IsActive: {IsActive}, "
        "TrmScore: {TrmScrore}, TeamTrmScore: {TeamTrmScore}, KeyLeagueScore: {KeyLeagueScore}, "
        "IsPurchasedCookPass: {IsPurchasedCookPass}, SpringScore: {SpringScore}, LikeScore: {LikeScore}, "
        "WeeklyContestPrefsDataString: {WeeklyContestPrefsDataString}, FBUserID: {FBUserID}, "
        "FBDisplayName: {FBDisplayName}, FBProfilePicUrl: {FBProfilePicUrl}, "
        "LightningClashScore: {LightningClashScore}, TeamQuestPrefsData: {TeamQuestPrefsDatastring}, "
        "GoogleProfileUrl: {GoogleProfileUrl}, Gender: {Gender}, BonusLevelScore: {BonusLevelScore}, "
        "IsAllLevelCompleted: {IsAllLevelCompleted}, SetCompleted: {SetCompleted}, CardFound: {CardFound}, "
        "MaxWinStreak: {MaxWinStreak}, SinceLoginDate: {SinceLoginDate}, ViewUsers: {ViewedUsers}, "
        "ZodiacSigns: {ZodiacSigns}, Slogan: {Slogan}, SeasonPassCollectedKeyCount: {seasonPassCollectedKeyCount}, "
        "SeasonPassStartTime: {seasonPassStartTime}, SeasonPassCompleteTime: {seasonPassCompleteTime}, "
        "IsVIP: {IsVIP}, vipOfferPlayerDataKeyNew: {vipOfferPlayerDataKeyNew}, CarRaceScore : {CarRaceScore}, "
        "LastUpdateTime : {LastUpdateTime}, IsUserLeftBytheLeader : {IsUserRemovedBytheLeader}",
        user.ToDictionary());
}
std::string GetMessageString_NewLurnaCreate(const MessageTypesClass& it) {
    return "Key[" + it.key() + "] , Value[" + it.Messagetype + ":" + it.Message + "]";
}
std::string ShowDictionary(const std::map<std::string, std::string>& dict) {
    std::string text = "{ ";
    for (auto& [key, value] : dict) text += " { <color=yellow>" + key + " : " + value + "</color> }, ";
    return text + " }";
}

// Calls afterAll(true) when the last step has succeeded, and afterAll(false) at each failure. A
// failed step doesn't lower the count, so success can't be told after it. If no step is set,
// afterAll isn't called.
void AppandActions(Done afterAll, const std::vector<std::function<void(Done)>>& steps) {
    // Counted before the first step starts: one that answers at once would otherwise bring the
    // count to 0 while others are still to come. Empty steps never answer, so they are left out.
    auto outstanding = std::make_shared<ptrdiff_t>(std::ranges::count_if(steps, [](auto& step) { return bool(step); }));
    Done oneDone = [=](bool succeeded) {
        if (afterAll && (!succeeded || --*outstanding == 0)) afterAll(succeeded);
    };
    for (auto& step : steps)
        if (step) step(oneDone);
}

// ------------------------------------------------------------------ Players

Task<bool> RemoveUser(std::string id) {
    // Removes the document only; the copy in AllUsers is not touched here.
    const std::string path = Paths::GetLBUserData(id);
    if (!canReach(path)) return notWritten();
    ++APIHandler::FirebaseUpdateRequestCount;
    return Cloud::remove(path);
}

void FetchUser(const std::string& id, std::function<void(bool, UserPtr)> callback) {
    Task<UserManager::Read> read = UserManager::readUser(id);
    auto answer = [read, callback] { callback(read.result().user != nullptr, read.result().user); };
    // If the answer is there already, the callback runs before this function returns; callers must
    // be ready for both.
    read.done() ? answer() : read.then(answer);
}

void LoadUserIfNotLoaded(const std::string& id) {
    if (!AllUsers::Users().contains(id)) UserManager::GetUserFromServerByID(id);
}

Task<bool> AddLifeRequest(const std::string& askerId, const std::string& giverId, int64_t time) {
    CloudBatch batch;
    // addLifeTo fills the batch and tells whether there is anything to write. If not, nothing is
    // sent and the answer is false.
    return LifeReqSendGetFunctionality::addLifeTo(batch, askerId, giverId, time) ? Cloud::commit(batch) : notWritten();
}

Task<bool> DeleteLifeRequestOf(const std::string& userId) {
    return LifeReqSendGetFunctionality::RemoveLifeRequests(userId, INT_MAX);
}

Bitmap& GetSpriteFromTexcture(Node& node, std::shared_ptr<const Texture> texture) {
    node.setPivot({});
    auto& sprite = node.attach<Bitmap>();
    sprite.texture = std::move(texture);
    return sprite;
}

// ------------------------------------------------------------------ Teams

Task<bool> AddNewTeamToServer(TeamDetail& team) {
    const std::string path = Paths::GetLBTeamData(team.TeamID);
    if (!canReach(path)) return notWritten();
    team.markStored(team.ToDictionary());
    return Cloud::set(path, team.ToDictionary());
}

// Reads the whole folder and removes all its documents in one batch. Testers only, and that is
// asked before anything is read. pathOf turns a document's id into its full path.
static Task<bool> deleteAll(std::string folder, std::string (*pathOf)(const std::string& id)) {
    if (!FirebaseTeamChatAdmin::CheckIsTester() || !canReach(folder)) co_return false;
    auto all = co_await Cloud::find({folder});
    // No answer is not the same as an empty folder: the first ends here with false, the second
    // goes on with an empty batch.
    if (!all) co_return false;
    CloudBatch batch;
    for (const CloudDocument& document : *all) batch.remove(pathOf(document.id));
    co_return co_await Cloud::commit(batch);
}

Task<bool> DeleteAllTeams() {
    // Started but not waited for: the answer returned is about the teams alone.
    DeleteAllChat();
    return deleteAll(Paths::GetLBTeamPath(), Paths::GetLBTeamData);
}
Task<bool> DeleteAllChat() { return deleteAll(Paths::GetLBTeamChatPath(), Paths::GetLBTeamChatHistoryRoot); }

Task<bool> DeleteTeamFromServer(std::string id) {
    const std::string path = Paths::GetLBTeamData(id);
    if (!canReach(path)) co_return false;
    // Raised only after the check above, so that an early end can't leave it up. While it is up,
    // APIHandler::isFetching() is true; it comes down whether or not the removal succeeds.
    APIHandler::isUpdateTeams = true;
    Team_Chat_Operations::DeleteChat(id);
    const bool gone = co_await Cloud::remove(path);
    APIHandler::isUpdateTeams = false;
    // The cached team goes only once the cloud's is gone, so after a failure the game still shows
    // it.
    if (gone) AllTeams::RemoveTeam(id);
    co_return gone;
}

int GetGlobalTeamTournamentScore(const std::string& teamId, bool isCheckPrevious) {
    // Summed in 64 bits, since two members with 1.5 billion each would already pass the limit of
    // an int. Members who aren't loaded, or whose score dates from another interval than the one
    // asked for, add nothing.
    int64_t total = 0;
    for (const std::string& id : LoadTeamUsersFromFirebase::GetUsersOfTeam(teamId)) {
        UserPtr user = AllUsers::GetUserDetail(id);
        if (user &&
            AllTeams::IsCurrentInterval(DBKeys::TeamTournamentEvent, user->TeamTournamentScore_Date, isCheckPrevious))
            total += user->TeamTournamentScore;
    }
    return boundedInt(total);
}

bool IsCurrentTeamHasCoLeader() { return !isBlank(CurrentTeam::Team().CoLeader); }
bool IsCurrentTeamCoLeaderLoaded() { return AllUsers::Users().contains(CurrentTeam::Team().CoLeader); }

// ------------------------------------------------------------------ Their chats

Task<bool> ModifiedMessage(const std::string& teamID, const MessageTypesClass& message) {
    // The text is copied into the function, as the message may be gone by the time it is called.
    // What is stored is ignored: the new text replaces it.
    return Team_Chat_Operations::rewrite(teamID, message, [text = message.Message](auto&, auto&) { return text; });
}

Task<bool> DeleteRequestingHeartMessages(std::string teamID, std::string userID) {
    const std::string path = Paths::GetChatUserDoc(teamID, userID);
    if (!canReach(path)) co_return false;
    // Shared with the decision, which may run again if the document changes meanwhile. Each run
    // sets it anew, so the last one counts.
    auto any = std::make_shared<bool>();
    Cloud::Decision decision = [=](const std::vector<CloudDocument>& documents) {
        const Json removal = Team_Chat_Operations::removalOf(documents[0], {MessageType::RequestingHeartType});
        // With no heart request to remove, the transaction writes nothing and may still succeed;
        // this is what makes the answer false then.
        if (!(*any = !removal.empty())) return CloudBatch();
        // If every field is to go, the document goes with them rather than staying behind empty: 3
        // requests among 3 fields remove it, 2 among 3 only update it.
        return removal.size() == documents[0].fields->size() ? CloudBatch().remove(path)
                                                             : CloudBatch().update(path, removal);
    };
    std::vector<std::string> paths{path};
    co_return co_await Cloud::transact(paths, decision) && *any;
}

void DeleteMessageOnUIChatHistory(const MessageTypesClass& message) {
    auto& history = TeamChatHistory::CurrentTeamChatHistoryData();
    // Compares the messages themselves, not their pointers, so a copy finds its original. Only the
    // first match leaves the list, and the cloud isn't told.
    auto found = std::ranges::find_if(history, [&](auto& other) { return *other == message; });
    if (found != history.end()) history.erase(found);
}

int CurrentGeneratedChat() { return int(TeamChatHistory::CurrentTeamChatHistoryData().size()); }

Task<> ChatPanelActive() {
    // Asked before the pause of 100 milliseconds, and not again after it.
    if (!SignInState::IsLoggedIn) co_return;
    co_await delay(100);
    TeamScreens::chatPanelWanted();
}
