/*
 * Fetches bundles and keeps each in a folder of its own in the cache, where Resources can find it.
 * A BundleFetch starts a request through ask(); receive() waits for the archive, has it checked
 * and unpacked on another thread, and lets takePlace() swap it in by renaming. `present` and
 * `foundWhole` tell what is mounted and what needs no more reading in this run. They have no lock,
 * so only the main thread may touch them; the work on other threads gets copies.
 */
#include "platform/doors/bundles.h"

#include <map>
#include <set>

#include "platform/background.h"
#include "platform/doors/internal/archive.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"

namespace fs = std::filesystem;

namespace engine {

using Fetched = BundleFetch::Outcome;

namespace {
struct Listed {
    int64_t size = 0;
    std::string sha256, package;  // the latter under assets_made/packages
};
JSON_FIELDS(Listed, size, sha256, package)
}  // namespace

// Until useCache() sets this, cached() goes by the manifest alone.
static bool inUse = false;
static std::set<std::string> present, foundWhole;
static int fetches = 0;  // so far: each works under names of its own

static const std::map<std::string, Listed>& manifest() {
    static const auto listed = [] {
        std::map<std::string, Listed> all;
        Resources::use("bundles", [&](const Json& file) { file.get_to(all); });
        return all;
    }();
    return listed;
}

static fs::path cache() { return fs::path(Preferences::folder()) / "bundles"; }
// Inside the cache, because takePlace() renames folders from here, and a rename can't cross file
// systems.
static fs::path unfinished(const std::string& name) { return cache() / "unfinished" / name; }
static fs::path buildsFolder() { return fs::absolute(Resources::file("bundles.json")).parent_path(); }
static fs::path buildsArchives() { return buildsFolder().parent_path() / "downloads"; }

static void erase(const fs::path& folder) {
    std::error_code staysUntilNextTime;
    fs::remove_all(folder, staysUntilNextTime);
}

static void mount(const std::string& name) {
    // A newer version comes under the same path, which may be mounted already.
    Resources::removeFolder(cache() / name);
    Resources::appendFolder(cache() / name);
    present.insert(name);
}

// ------------------------------------------------------------------ The cache

void Bundles::useCache() {
    if (inUse || Preferences::folder() == ":memory:") return;
    inUse = true;
    for (auto& [name, listed] : manifest()) {
        // From now on the build's own copy must not be found, or a bundle would seem to be there
        // without a download.
        Resources::removeFolder(buildsFolder() / "packages" / listed.package);
        // Killed between giving up the old one and taking the new.
        std::error_code none;
        if (!fs::exists(cache() / name, none)) fs::rename(unfinished(name + ".old"), cache() / name, none);
        if (fs::exists(cache() / name, none)) mount(name);
    }
    // Only after the loop, which may still bring an old version back from there.
    erase(unfinished(""));
}

int64_t Bundles::size(const std::string& name) { return manifest().contains(name) ? manifest().at(name).size : 0; }
bool Bundles::cached(const std::string& name) { return inUse ? present.contains(name) : manifest().contains(name); }
bool Bundles::outdated(const std::string& name) {
    // Names get into `present` only from the manifest, so at() finds them.
    return present.contains(name) && archive::origin(cache() / name) != manifest().at(name).sha256;
}

Task<bool> Bundles::isWhole(std::string name) {
    // For a bundle that isn't mounted cached() answers: yes for a listed one before useCache(), no
    // afterwards.
    if (!present.contains(name) || foundWhole.contains(name)) co_return cached(name);
    if (co_await arrival(std::async(std::launch::async, archive::isAsUnpacked, cache() / name).share()))
        foundWhole.insert(name);
    // The reading takes a while, and takePlace() may have put a new version there since; a bad
    // verdict on the old one must not drop it.
    if (foundWhole.contains(name)) co_return true;  // also when a new one came meanwhile
    logWarning(name + " is damaged in the cache");
    drop(name);
    co_return false;
}

void Bundles::drop(const std::string& name) {
    // Only listed names get as far as erase(), which removes a whole tree.
    if (!manifest().contains(name) || Preferences::folder() == ":memory:") return;
    // Unmounted before its files go, so that Resources doesn't look in a folder that is vanishing.
    if (present.erase(name)) Resources::removeFolder(cache() / name);
    foundWhole.erase(name);
    erase(cache() / name);
}

void Bundles::dropAll() {
    for (auto& [name, listed] : manifest()) drop(name);
}

static void takePlace(const std::string& name, const fs::path& unpacked) {
    const fs::path old = unfinished(name + ".old");
    // A leftover would be in the way, as a folder can't be renamed onto one that has files in it.
    erase(old);
    // If the game is killed after this line, the old version lies under ".old", and useCache()
    // puts it back at the next start.
    if (fs::exists(cache() / name)) fs::rename(cache() / name, old);
    fs::rename(unpacked, cache() / name);
    erase(old);
    mount(name);
    // It was checked against its hash while unpacking, so isWhole() needn't read it again.
    foundWhole.insert(name);
}

bool Bundles::takeFromBuild(const std::string& name) {
    if (!manifest().contains(name)) return false;
    // This runs on the calling thread and holds it up until all is unpacked; what goes wrong
    // reaches the caller as an exception.
    archive::unpack(buildsArchives() / name, manifest().at(name).sha256, unfinished(name));
    takePlace(name, unfinished(name));
    return true;
}

// ------------------------------------------------------------------ Fetching

static std::string buildsAddress() {
    std::string address = "file://";
    for (char letter : buildsArchives().string()) {
        // Room for "%", two digits and the closing zero. A space becomes %20 and "-" becomes %2D;
        // letters, digits and "/" stay as they are.
        char escaped[4];
        std::snprintf(escaped, sizeof escaped, "%%%02X", static_cast<unsigned char>(letter));
        address += std::isalnum(static_cast<unsigned char>(letter)) || letter == '/' ? std::string{letter} : escaped;
    }
    return address + "/";
}

std::string Bundles::server() {
    const char* setting = std::getenv("BRISOLO_CONTENT");
    // A variable that is set but empty counts as not set.
    const std::string address = setting && *setting ? setting : buildsAddress();
    return address.ends_with('/') ? address : address + "/";
}
// Without a "/" rfind() gives npos, and one more is 0, so the whole text is the name.
std::string Bundles::nameIn(const std::string& address) { return address.substr(address.rfind('/') + 1); }

// What comes is known by its hash, so that plain http will do in the makers' own network.
static WebRequest::Options optionsFor(const std::string& address) {
    WebRequest::Options options;
    // Only an address directly in the build's folder may use `ownFiles`; any other keeps the
    // default ways.
    if (address == buildsAddress() + Bundles::nameIn(address)) options.ways = options.ownFiles;
    return options;
}

std::shared_ptr<WebRequest> Bundles::askSize(const std::string& address) {
    WebRequest::Options options = optionsFor(address);
    options.headOnly = true;
    return WebRequest::start(address, options);
}

static Fetched failed(const std::string& name, const std::string& why, Fetched outcome = Fetched::failed) {
    logWarning(name + " was not downloaded: " + why);
    return outcome;
}

static Task<Fetched> receive(std::string name, std::shared_ptr<WebRequest> request, fs::path zip) {
    if (!request) co_return failed(name, "this game doesn't know it");
    auto answer = co_await request->answer();
    if (answer->outcome == WebAnswer::Outcome::aborted) co_return Fetched::cancelled;
    if (!answer->ok())
        co_return failed(name, answer->problem,
                         answer->outcome == WebAnswer::Outcome::notKept ? Fetched::noRoom : Fetched::failed);

    // "3.zip" is unpacked into the folder "3" beside it.
    const fs::path unpacked = fs::path(zip).replace_extension();
    auto unpack = [zip, unpacked, sha256 = manifest().at(name).sha256] {
        // The comma gives the future a value once unpack() has returned; a failure comes as an
        // exception instead.
        return archive::unpack(zip, sha256, unpacked), true;
    };
    Fetched outcome = Fetched::done;
    try {
        // An exception from the other thread is thrown again here, by the future's get(). Letting
        // go of the last copy of such a future waits until its thread is done.
        co_await arrival(std::async(std::launch::async, unpack).share());
        takePlace(name, unpacked);
    } catch (const archive::NoRoom& failure) {
        // Caught ahead of the general case, so that a full disk can be told from a damaged
        // archive.
        outcome = failed(name, failure.what(), Fetched::noRoom);
    } catch (const std::exception& failure) { outcome = failed(name, failure.what()); }
    // The archive goes whether it was unpacked or not.
    erase(zip);
    co_return outcome;
}

static fs::path zipOfFetch() { return unfinished(std::to_string(fetches) + ".zip"); }

static std::shared_ptr<WebRequest> ask(const std::string& address) {
    ++fetches;
    WebRequest::Options options = optionsFor(address);
    // A name that isn't listed has size 0 and gets no request, which receive() reports as a
    // failure.
    options.sizeLimit = Bundles::size(Bundles::nameIn(address));
    options.file = zipOfFetch();
    return options.sizeLimit > 0 ? WebRequest::start(address, options) : nullptr;
}

// The order counts: `request_` is declared before `end_`, so ask() has raised `fetches` by the
// time zipOfFetch() is called here, and both mean the same file.
BundleFetch::BundleFetch(const std::string& address)
    : request_(ask(address)), end_(receive(Bundles::nameIn(address), request_, zipOfFetch())) {}

void BundleFetch::cancel() {
    // The destructor calls this too, so it must do nothing when there was no request or all is
    // over.
    if (request_ && !ended()) request_->abort();
}

}  // namespace engine
