// The words about people who share devices. Each deed leaves a mark in the game that the device shows; a plain list
// beside the saves knows which game that was, and tells whether each has all of its own and nothing of another.
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "accounts/cloud_save.h"
#include "accounts/save_owner.h"
#include "accounts/saved_keys.h"
#include "accounts/sign_in.h"
#include "accounts/social_network.h"
#include "core/save/secure_store.h"
#include "core/state/sign_in_state.h"
#include "devtools/reopening.h"
#include "devtools/script/player.h"
#include "opening/launch.h"
#include "platform/doors/cloud_direct.h"
#include "platform/doors/store.h"
#include "platform/json.h"
#include "settings/delete_my_data.h"
#include "shell/launch/scene_loader.h"
#include "shop/purchases.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/users/reconciliation.h"

namespace script {

static constexpr const char* marksKey = "MarksOfPeople";
static const SavedKeys marks{{{marksKey, SavedKey::list, SavedKey::text}}};

static void leaveMark(const std::string& mark) {
    const std::string here = SPrefs::GetString(marksKey);
    SPrefs::SetString(marksKey, here.empty() ? mark : here + "$" + mark);
}
static const Listening paid = purchaseBanked().add([](const Bought& bought) {
    if (bought.note.starts_with("bought")) leaveMark(bought.note);
});

// Whose account it is: "ann@example.com" is Ann's.
static std::string personOf(DirectCloud& cloud, const std::string& account) {
    std::string name = account.substr(0, account.find('@'));
    if (name == account) name = cloud.get("DeviceAccounts/" + account).text("Name");
    if (!name.empty()) name[0] = char(std::toupper(name[0]));
    return name;
}

// Whose accounts lead to a player. The social network beside another one may be anybody's.
static std::set<std::string> peopleOf(DirectCloud& cloud, const Json& mapping) {
    const bool hasOwn = mapping.contains("Google") || mapping.contains("Apple");
    std::set<std::string> names;
    for (auto& [service, accounts] : mapping.items())
        for (const Json& account : accounts.is_array() && !(hasOwn && service == "Facebook") ? accounts : Json::array())
            names.insert(personOf(cloud, account));
    names.erase("");
    return names;
}

namespace {

// "games" tells where each mark belongs: to a player, by the id, to the guest on a device, or to nobody once that
// player has deleted their data; those have an entry, too. "devices" has what was seen on each, "people" who was the
// last to sign in there, "paid" the marks of purchases that didn't fail.
class Witness {
  public:
    explicit Witness(const Player& player)
        : device(std::filesystem::path(player.saveFolder).filename()),
          guest("guest on " + device),
          file_(std::filesystem::path(player.saveFolder).parent_path() / "people.json"),
          cloud_(player.cloud) {
        if (!std::filesystem::exists(file_)) return;
        const Json kept = Json::parse(std::ifstream(file_));
        games = kept.at("games");
        devices = kept.at("devices");
        people = kept.at("people");
        paid = kept.at("paid");
    }
    ~Witness() {
        std::ofstream(file_) << Json{{"games", games}, {"devices", devices}, {"people", people}, {"paid", paid}};
    }

    // On a server it is a person, for whom the save waits under another login, and whose id can change. Who has only
    // connected the social network is a guest, unless the cloud has the game.
    std::string ownerHere() const {
        DirectCloud cloud(cloud_);
        Json accounts;
        for (const auto& it : EmailIDsEntriesInLocal::LoadEmailsEntries().AllEmaills)
            accounts[it.Platform] = it.PlatformIDs;
        const std::set<std::string> people = peopleOf(cloud, accounts);
        const std::string game = LoginServerReadWriteController::pathOf("GlobalData");
        if (!Cloud::login().empty()) return people.empty() ? "" : *people.begin();
        return SignInSteps::hasOnlySocialNetwork() && !cloud.get(game).fields ? "" : SaveOwner::id();
    }
    std::string newMark(const std::string& kind) {
        const std::string mark = kind + ::newMark();
        games[mark] = whoseHere();
        return mark;
    }
    // Nobody's, if the player whom the device shows has deleted it elsewhere.
    std::string whoseHere() const {
        const std::string owner = ownerHere();
        return games.contains(SaveOwner::id()) || games.contains(owner) ? "" : owner.empty() ? guest : owner;
    }

    const std::string device, guest;
    Json games = Json::object(), devices = Json::object(), people = Json::object(), paid = Json::object();

  private:
    std::string file_, cloud_;
};

}  // namespace

static std::string signedInAs() {
    for (const char* service : {"Google", "Apple", "Facebook"})
        if (SPrefs::HasKey(service)) return SPrefs::GetString(service);
    return "";
}

// Paid for, and still to come.
static std::string marksOwed() {
    std::string all;
    for (const Purchase& purchase : Store::unconfirmed())
        all += "$" + purchase.note.substr(purchase.note.find('\n') + 1);
    return all;
}

// What a guest has played and ordered goes along with who signs in.
static void noteOwner(Witness& witness) {
    const std::string here = SPrefs::GetString(marksKey), owner = witness.whoseHere();
    for (const std::string& mark : filledPiecesOf(here + marksOwed(), "$"))
        if (mark.starts_with("bought")) witness.paid[mark] = true;
    for (const std::string& mark : filledPiecesOf(here, "$"))
        if (witness.games.value(mark, "") == witness.guest) witness.games[mark] = owner;
}

static void forget(Witness& witness) {
    for (const std::string& mark : filledPiecesOf(SPrefs::GetString(marksKey), "$")) witness.games[mark] = "";
    for (Json& game : witness.games)
        if (game == witness.ownerHere()) game = "";
    witness.games[witness.ownerHere()] = "";
}

static bool has(const std::string& marks, const std::string& mark) {
    return ('$' + marks + '$').find('$' + mark + '$') != std::string::npos;
}

// In the saves of other logins that wait on this device.
static std::string marksAside() {
    std::string all;
    const Json saves = jsonOrNull(SPrefs::GetString(SaveOwner::asideKey));
    for (const Json& save : saves) all += "$" + save.at("values").value(marksKey, "");
    return all;
}

// A chosen name is a mark, too, and goes with a face.
static constexpr const char* nameKind = "N";
static int faceOf(const std::string& name) { return 1 + int(wholeNumber(name.substr(1)).value_or(0) % 5); }

static std::string faultOfProfile(const Witness& witness, const std::string& here) {
    std::vector<std::string> names = filledPiecesOf(here, "$");
    std::erase_if(names, [](const std::string& mark) { return !mark.starts_with(nameKind); });
    const auto chosen =
        std::ranges::find_if(names, [&](auto& mark) { return witness.games.value(mark, "") == witness.ownerHere(); });
    if (chosen == names.end()) return "";
    const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
    if (!std::ranges::count(names, name)) return "who has chosen " + *chosen + " is called " + name;
    const int face = SPrefs::GetInt(DBKeys::AvtarKey);
    return std::ranges::count(names, face, faceOf) ? "" : name + " has face " + std::to_string(face);
}

static std::string marksOf(DirectCloud& cloud, const std::string& id) {
    return cloud.get("SaveUserDataRoot/" + id + "/Data/GlobalData").text(marksKey);
}

static std::string fault(const Player& player, Witness& witness) {
    DirectCloud cloud(player.cloud);
    const std::string here = SPrefs::GetString(marksKey), owner = witness.ownerHere();
    witness.devices[witness.device] = here + marksAside() + marksOwed();
    for (const std::string& mark : filledPiecesOf(here, "$")) {
        if (!witness.games.contains(mark)) continue;  // of an earlier run on the same server
        const std::string game = witness.games[mark];
        if (game != owner && game != SaveOwner::id() && !game.empty() && !game.starts_with("guest"))
            return mark + " of " + game + " is in the game of " + owner;
    }
    if (SignInState::IsLoggedIn && !witness.games.contains(owner)) {
        const CloudDocument mapping = cloud.get(FirebaseUniqueIDManager::mappings + ("/" + SaveOwner::id()));
        if (!mapping.fields || jsonText(*mapping.fields).find('"' + signedInAs() + '"') == std::string::npos)
            return signedInAs() + " plays the game of " + owner;
        if (peopleOf(cloud, *mapping.fields).size() > 1) return "two people play the game of " + owner;
        for (const std::string& mark : filledPiecesOf(marksOf(cloud, SaveOwner::id()), "$"))
            if (!has(here, mark)) return mark + " is missing in the game of " + owner;
        if (const std::string trouble = faultOfProfile(witness, here); !trouble.empty()) return trouble;
    }
    return "";
}

// What can't be found any more, on any device or in the cloud.
static std::vector<std::string> lost(const Player& player, const Witness& witness) {
    DirectCloud cloud(player.cloud);
    std::string everywhere;
    for (const Json& device : witness.devices) everywhere += device.get<std::string>() + "$";
    for (const CloudDocument& it : cloud.find({FirebaseUniqueIDManager::mappings}))
        everywhere += marksOf(cloud, it.id) + "$";
    std::vector<std::string> marks;
    for (auto& [mark, game] : witness.games.items()) {
        const bool isToBeThere = !mark.starts_with("bought") || witness.paid.contains(mark);
        if (game != "" && isToBeThere && !has(everywhere, mark)) marks.push_back(mark);
    }
    return marks;
}

// Who has connected a service goes on by themselves; others have to wait until they have signed out.
static void signIn(Player& player, Witness& witness, const std::string& name, const std::string& service) {
    DirectCloud cloud(player.cloud);
    const std::string account = signedInAs();
    Json& who = witness.people[witness.device];
    if (account.empty() || who.is_null())
        who = name;
    else if (const std::string present = personOf(cloud, account); !present.empty())
        who = present;
    SignIn::steer("account " + who.get<std::string>());
    if (service == "Facebook") facebookLoginScript::instance->ModifyFBLogin([](auto&) {});
    if (service == "Google" && !SignInState::IsLoggedIn) GoogleSignInDemo::SignInWithGoogle();
    if (service == "Apple" && !SignInState::IsLoggedIn && AppleSignInClass::isOffered())
        AppleSignInClass::SignInWithAppleButtonPressed();
}

static void person(Player& player, const Line& line) {
    const std::string& what = line.word(1);
    Witness witness(player);
    countTouch();
    noteOwner(witness);
    const bool isOnMap = !LoginServerReadWriteController::isInLevel(), isIn = isOnMap && SignInState::IsLoggedIn;
    if (what == "signs-in" && isOnMap) signIn(player, witness, line.word(2), line.word(3));
    if (what == "connects" && isIn) {
        SignIn::steer("account " + line.word(2));
        facebookLoginScript::instance->ModifyFBLogin([](auto&) {});
    }
    if (what == "signs-out" && isIn) SignInSteps::signOut();
    if (what == "deletes" && isIn && DeleteUserDataPop::instance) {
        forget(witness);
        DeleteUserDataPop::instance->DeleteMyData();
    }
    if (what == "earns") leaveMark(witness.newMark("earned"));
    if (what == "chooses") {
        const std::string name = witness.newMark(nameKind);
        leaveMark(name);
        CurrentUserDataManager::choose(name, faceOf(name));
    }
    if (what == "buys") buy("brisolo.diamonds.small", *Sceneloader::instance, {}, witness.newMark("bought"));
    if (what == "plays" && isOnMap) playFirstLevel();
    if (what == "rests" && !isOnMap) Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    if (what == "is-in" && !SignInState::IsLoggedIn)
        throw Failure(witness.people[witness.device].get<std::string>() + " can't sign in");
    if (what == "looks")
        if (const std::string trouble = fault(player, witness); !trouble.empty()) throw Failure(trouble);
    if (what == "counts")
        for (const std::string& mark : lost(player, witness))
            throw Failure(mark + " of " + witness.games[mark].get<std::string>() + " is lost");
    player.step();
}

// Who runs the server does it (tests/server/backups.py). What only a backup that came too early would have is nobody's.
static void operate(Player& player, const Line& line) {
    DirectCloud cloud(player.cloud);
    cloud.commit(CloudBatch().set("Operator/wish", {{"is", line.word(1)}}));
    while (cloud.get("Operator/done").text("is") != line.word(1)) usleep(50'000);
    Witness witness(player);
    for (const std::string& mark : lost(player, witness)) witness.games[mark] = "";
    player.step();
}

static const Word peopleWords[] = {{"person", person}, {"operator", operate}};

}  // namespace script
