// The words about accounts and the cloud's documents.
#include "accounts/sign_in.h"
#include "accounts/unique_id.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "devtools/made_up_world.h"
#include "devtools/script/player.h"
#include "platform/doors/cloud_direct.h"
#include "platform/doors/sign_in.h"
#include "platform/json.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/reconciliation.h"

namespace script {

// readScript leaves the opening quote on a quoted word and drops the closing one, so only the
// first character has to go.
static std::string unquoted(const std::string& text) { return text.starts_with('"') ? text.substr(1) : text; }

static void account(Player& player, const Line& line) {
    player.account = unquoted(line.word(1));
    SignIn::steer("account " + player.account);
}

// What an earlier sign-in with Google would have left on the device and in the cloud. Who begins anew has another game
// there than whoever had the account before.
static void signInBefore(const Player& player, bool isAnew) {
    using Ids = FirebaseUniqueIDManager;
    SignInSteps::migrateKeys();
    Account account = SignIn::remember(SignInService::google);
    DirectCloud cloud(player.ownCloud());
    auto known = cloud.find(CloudQuery{Ids::mappings}.contains("Google", account.email));
    // Without its mapping the account counts as unknown, so that a new id is drawn from the
    // counter below instead of the old one being found.
    if (isAnew && !known.empty()) {
        cloud.commit(CloudBatch().remove(Ids::mappings + ("/" + known[0].id)));
        known.clear();
    }
    // An account that the cloud knows keeps its id; the counter is only moved on for one that it
    // doesn't know.
    std::string id = known.empty() ? std::to_string(cloud.takeId(Ids::counter, Ids::counterField)) : known[0].id;
    cloud.commit(CloudBatch().merge(Ids::mappings + ("/" + id), {{"Google", Cloud::arrayUnion({account.email})}}));
    SaveOwner::signIn(SignInPlatform::Google, account.email, {id, {{{"Google", {account.email}}}}});
    CurrentUserDataManager::lendName(GameUtilities::GetPlayerLoginName(account.name));
    SignInSteps::noteFirstSignIn();
}

static void signedIn(Player& player, const Line& line) {
    if (player.running()) throw Failure("this belongs before 'start'");
    account(player, line);
    // A third word of whatever kind means to begin anew. The work is only queued here: isAnew is
    // copied because the line may be gone by then, while the player, who holds the queue, is taken
    // by reference.
    player.saves.push_back([&player, isAnew = line.words.size() > 2] { signInBefore(player, isAnew); });
}

static void world(Player& player, const Line& line) {
    DirectCloud cloud(player.cloud);
    // The player's clock runs in microseconds; the world is told whole seconds.
    makeUpWorld(cloud, int(line.amount(1)), int(line.amount(2)), player.clock / 1'000'000);
}

static const std::string users = "FBLeaderBoardNew/LeaderBoard/LBDataNewTST/";
static std::string teamPath(const Line& line) { return "FBLeaderBoardNew/LeaderBoard/LBTeam/" + line.word(1); }

static void inTeam(Player& player, const Line& line) {
    if (player.running()) throw Failure("this belongs before 'start'");
    // The path and the leadership are taken from the line now, but the team and the user's id are
    // read when the queue runs, so they are those of that moment.
    player.saves.push_back([&player, path = teamPath(line), leads = line.words.size() > 2] {
        DirectCloud cloud(player.cloud);
        const CloudDocument team = cloud.get(path);
        const std::string id = SPrefs::GetString(DBKeys::Login_UserID);
        CloudBatch batch;
        batch.merge(users + id, {{"ID", id}, {"TeamID", team.id}, {"DisplayName", player.account}});
        // The members are one text with commas: "7,8" becomes "7,8,9" for user 9. It is put
        // together from the document read above, as the merge sets the whole field.
        batch.merge(path,
                    {{"TeamUserIDs", team.text("TeamUserIDs") + "," + id}, {"Member", team.number("Member") + 1}});
        if (leads) batch.merge(path, {{"Leader", id}});
        cloud.commit(batch);
    });
}

// Writes one field for several members: the first value goes to the first id in the team's list,
// the second to the next. 'members 5 Score 10 abc' stores the number 10 for the first and the text
// abc for the second; members without a value are left as they are.
static void members(Player& player, const Line& line) {
    DirectCloud cloud(player.cloud);
    const std::vector<std::string> ids = filledPiecesOf(cloud.get(teamPath(line)).text("TeamUserIDs"), ",");
    const std::vector<std::string> values = filledPiecesOf(line.rest(3), " ");
    // Checked before the batch is begun, so too many values change nothing.
    if (values.size() > ids.size()) throw Failure("the team has " + std::to_string(ids.size()) + " members");
    CloudBatch batch;
    for (size_t i = 0; i < values.size(); ++i) {
        const std::optional<int64_t> number = wholeNumber(values[i]);
        batch.merge(users + ids[i], {{line.word(2), number ? Json(*number) : Json(values[i])}});
    }
    cloud.commit(batch);
}

// With '$id' a script can name the player's own document without knowing the number that was drawn
// at the sign-in.
static std::string withId(std::string text) {
    for (size_t at; (at = text.find("$id")) != text.npos;) text.replace(at, 3, SPrefs::GetString(DBKeys::Login_UserID));
    return text;
}

// Compares as text. A field that isn't there reads "none", and so does any field of a missing
// document, so expecting none passes in both cases; with another expectation the failure tells
// them apart.
static void document(Player& player, const Line& line) {
    // A running game is asked again and again, and a new connection takes a server far longer than the answer.
    static std::optional<DirectCloud> kept;
    if (player.running() && !kept) kept.emplace(player.cloud);
    CloudDocument found = (kept ? *kept : DirectCloud(player.cloud)).get(withId(line.word(1)));
    std::string field = withId(unquoted(line.word(2))), is = "none";
    if (found.fields && found.fields->contains(field)) is = found.text(field, jsonText(found.fields->at(field)));
    if (is != withId(unquoted(line.rest(3)))) throw Failure(found.fields ? "it is " + is : "there is no such document");
}

static const Word cloudWords[] = {{"account", account, Word::anyTime}, {"signed-in", signedIn, Word::anyTime},
                                  {"world", world, Word::anyTime},     {"in-team", inTeam, Word::anyTime},
                                  {"members", members, Word::anyTime}, {"document", document, Word::anyTime}};

}  // namespace script
