// The words about people who share devices. Each deed leaves a mark in the game that the device shows; a plain list
// beside the saves knows which game that was, and tells whether each has all of its own and nothing of another.
#include <filesystem>
#include <fstream>

#include "accounts/cloud_save.h"
#include "accounts/save_merge.h"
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
#include "platform/json.h"
#include "settings/delete_my_data.h"
#include "shell/launch/scene_loader.h"
#include "shop/purchases.h"
#include "team_cloud/documents/texts.h"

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

namespace {

// "games" tells where each mark belongs: to a player, by the id, to a guest, or to nobody once that player has deleted
// their data; those have an entry, too. "devices" has what was seen on each, "people" who was the last to sign in
// there.
class Ledger {
  public:
    explicit Ledger(const Player& player)
        : device(std::filesystem::path(player.saveFolder).filename()),
          file_(std::filesystem::path(player.saveFolder).parent_path() / "people.json") {
        if (!std::filesystem::exists(file_)) return;
        const Json kept = Json::parse(std::ifstream(file_));
        games = kept.at("games");
        devices = kept.at("devices");
        people = kept.at("people");
    }
    ~Ledger() { std::ofstream(file_) << Json{{"games", games}, {"devices", devices}, {"people", people}}; }

    std::string newMark(const std::string& kind) {
        const std::string mark = kind + SaveMerge::newMark(), owner = SaveOwner::id();
        const bool isGuests = owner.empty() || SignInSteps::hasOnlySocialNetwork();
        games[mark] = isGuests ? "guest" : games.contains(owner) ? "" : owner;
        return mark;
    }
    const std::string device;
    Json games = Json::object(), devices = Json::object(), people = Json::object();

  private:
    std::string file_;
};

}  // namespace

static std::string signedInAs() {
    for (const char* service : {"Google", "Apple", "Facebook"})
        if (SPrefs::HasKey(service)) return SPrefs::GetString(service);
    return "";
}

// What a guest has played goes along with who signs in.
static void noteOwner(Ledger& ledger) {
    if (SaveOwner::id().empty() || SignInSteps::hasOnlySocialNetwork()) return;
    for (const std::string& mark : filledPiecesOf(SPrefs::GetString(marksKey), "$"))
        if (ledger.games.value(mark, "") == "guest") ledger.games[mark] = SaveOwner::id();
}

static void forget(Ledger& ledger) {
    for (const std::string& mark : filledPiecesOf(SPrefs::GetString(marksKey), "$")) ledger.games[mark] = "";
    for (Json& game : ledger.games)
        if (game == SaveOwner::id()) game = "";
    ledger.games[SaveOwner::id()] = "";
}

static bool has(const std::string& marks, const std::string& mark) {
    return ('$' + marks + '$').find('$' + mark + '$') != std::string::npos;
}

// In the saves of other logins that wait on this device.
static std::string marksAside() {
    std::string all;
    const Json saves = jsonOrNull(SPrefs::GetString(SaveMerge::asideKey));
    for (const Json& save : saves) all += "$" + save.at("values").value(marksKey, "");
    return all;
}

static std::string fault(const Player& player, Ledger& ledger) {
    DirectCloud cloud(player.cloud);
    auto marksOf = [&](const std::string& id) {
        return cloud.get("SaveUserDataRoot/" + id + "/Data/GlobalData").text(marksKey);
    };
    const std::string here = SPrefs::GetString(marksKey), owner = SaveOwner::id();
    ledger.devices[ledger.device] = here + marksAside();
    const bool isWaiting = !Cloud::login().empty() && owner.empty();  // for its login
    for (const std::string& mark : filledPiecesOf(here, "$")) {
        if (!ledger.games.contains(mark)) continue;  // of an earlier run on the same server
        const Json& game = ledger.games[mark];
        if (game != owner && game != "" && game != "guest" && !isWaiting)
            return mark + " of " + game.get<std::string>() + " is in the game of " + owner;
    }
    if (SignInState::IsLoggedIn && !ledger.games.contains(owner)) {
        const CloudDocument mapping = cloud.get("UniqueIDPlatformRootNewTST/" + owner);
        if (!mapping.fields || jsonText(*mapping.fields).find('"' + signedInAs() + '"') == std::string::npos)
            return signedInAs() + " plays the game of " + owner;
        if (mapping.fields->value("Google", Json::array()).size() > 1) return "two people play the game of " + owner;
        for (const std::string& mark : filledPiecesOf(marksOf(owner), "$"))
            if (!has(here, mark)) return mark + " is missing in the game of " + owner;
    }
    if (ledger.devices.size() < 3) return "";
    std::string everywhere;
    for (const Json& device : ledger.devices) everywhere += device.get<std::string>() + "$";
    for (int id = 1; id < 50; ++id) everywhere += marksOf(std::to_string(id)) + "$";
    ledger.devices.clear();
    for (auto& [mark, game] : ledger.games.items())
        if (game != "" && mark.starts_with("earned") && !has(everywhere, mark))
            return mark + " of " + game.get<std::string>() + " is lost";
    return "";
}

// Who has connected a service goes on by themselves; others have to wait until they have signed out.
static void signIn(Ledger& ledger, const std::string& name, const std::string& service) {
    Json& who = ledger.people[ledger.device];
    if (signedInAs().empty() || who.is_null()) who = name;
    SignIn::steer("account " + who.get<std::string>());
    if (service == "Facebook") facebookLoginScript::instance->ModifyFBLogin([](auto&) {});
    if (service == "Google" && !SignInState::IsLoggedIn) GoogleSignInDemo::SignInWithGoogle();
    if (service == "Apple" && !SignInState::IsLoggedIn && AppleSignInClass::isOffered())
        AppleSignInClass::SignInWithAppleButtonPressed();
}

static void person(Player& player, const Line& line) {
    const std::string& what = line.word(1);
    Ledger ledger(player);
    countTouch();
    noteOwner(ledger);
    const bool isOnMap = !LoginServerReadWriteController::isInLevel(), isIn = isOnMap && SignInState::IsLoggedIn;
    if (what == "signs-in" && isOnMap) signIn(ledger, line.word(2), line.word(3));
    if (what == "signs-out" && isIn) SignInSteps::signOut();
    if (what == "deletes" && isIn && DeleteUserDataPop::instance) {
        forget(ledger);
        DeleteUserDataPop::instance->DeleteMyData();
    }
    if (what == "earns") leaveMark(ledger.newMark("earned"));
    if (what == "buys") buy("brisolo.diamonds.small", *Sceneloader::instance, {}, ledger.newMark("bought"));
    if (what == "plays" && isOnMap) playFirstLevel();
    if (what == "rests" && !isOnMap) Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    if (what == "looks")
        if (const std::string trouble = fault(player, ledger); !trouble.empty()) throw Failure(trouble);
    player.step();
}

static const Word peopleWords[] = {{"person", person}};

}  // namespace script
