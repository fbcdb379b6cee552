/*
 * Fetches a list of other games, sorts it into numbered sections and fills a popup with them.
 * OpenMoreAppPanel() builds the list's node and starts fillWhenFetched(), which downloads the
 * JSON, lets sectionsOf() parse it and adds the sections. The fetched text stays with the popup
 * and the icons stay in a map for the whole run, so reopening needs no second download of what
 * arrived. Both routines check after waiting that their node still exists.
 */
#include "shop/more_games/list.h"

#include <charconv>

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/doors/web.h"
#include "platform/draw/bitmap.h"
#include "platform/json.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"

JSON_FIELDS(MoreAppsPopup::AppData, id, package_name, app_name, app_icon_url, ios_url, section_id)

static std::map<std::string, std::shared_ptr<const Texture>> _appDataSpriteDict;

static std::string setting(const char* name) {
    std::string value;
    readShopData("more_games", name, [&](const Json& text) { text.get_to(value); });
    return value;
}
static bool onIphone() { return PlatformDetector::CurrentPlatform() == GamePlatform::iOS; }

std::string& MoreAppsPopup::_jsonDataUrl() {
    // The setting is read at the first call only and kept until the program ends.
    static std::string address = setting("list");
    return address;
}

// ------------------------------------------------------------------ The list

std::string MoreAppsPopup::AppData::storePage() const {
    return onIphone() ? setting("iosStore") + "/app/id" + escapedForAddress(ios_url)
                      : setting("androidStore") + "/store/apps/details?id=" + escapedForAddress(package_name);
}

static void addEntry(std::map<int, MoreAppsPopup::Section>& sections, const Json& entry) {
    const auto app = entry.get<MoreAppsPopup::AppData>();
    // A game without an identifier for this platform's store is passed over silently, unlike a
    // malformed entry, which throws and is logged.
    if ((onIphone() ? app.ios_url : app.package_name).empty()) return;
    const std::string& id = app.section_id;
    int number = 0;
    auto [dot, problem] = std::from_chars(id.data(), id.data() + id.size(), number);
    // The number has to be followed by a dot: "12.Puzzle.new" gives section 12 with the title
    // "Puzzle". For "12" alone, dot points at the string's closing null, which may be read, and
    // the entry is refused, as is a number too large for int.
    if (problem != std::errc() || *dot != '.') throw std::invalid_argument("its section has no number");
    const std::string title = dot + 1;
    // The first entry with a number sets the section's title; later ones only add their game.
    // Without a second dot the whole rest is the title.
    sections.try_emplace(number, title.substr(0, title.find('.'))).first->second.apps.push_back(app);
}

std::map<int, MoreAppsPopup::Section> MoreAppsPopup::sectionsOf(const std::string& list) {
    std::map<int, Section> sections;
    const Json entries = jsonOrNull(list);
    // Text that isn't a JSON array, such as the empty string after a failed download, gives no
    // sections, and the popup then shows its empty note.
    if (!entries.is_array()) return sections;
    for (const Json& entry : entries) {
        // Caught for each entry, so one bad entry doesn't cost the player the rest of the list.
        try {
            addEntry(sections, entry);
        } catch (const std::exception& fault) {
            DebugClass::DebugNormalMessage(std::string("A game of the list is left out: ") + fault.what());
        }
    }
    return sections;
}

// ------------------------------------------------------------------ The popup

static std::shared_ptr<WebRequest> request(const std::string& address) {
    WebRequest::Options options;
    options.sizeLimit = 1 << 20;
    return WebRequest::start(address, options);
}

void MoreAppsPopup::OpenMoreAppPanel() {
    if (Sceneloader::instance && Sceneloader::instance->IsLoadingShown()) return;
    if (InternetConnection::IsInternetOff()) {
        if (auto& connection = InternetConnection::Instance) connection->OpenNoInternetConnectionPanel();
        return;
    }
    // Ends what an earlier opening left waiting, before a new list is made and filled.
    stopRoutines();
    GameUtilities::HideBannerAD(&node());
    run(fillWhenFetched(addList()));
}

Routine MoreAppsPopup::fillWhenFetched(Ref<Node> list) {
    // Only a successful answer is stored, so a failed download is tried again at the next opening.
    if (!_fetchedJson) {
        const auto answer = request(_jsonDataUrl())->answer();
        co_await until([&answer] { return answer.done(); });
        if (answer.result()->ok())
            _fetchedJson = answer.result()->body;
        else
            DebugClass::DebugNormalMessage(answer.result()->problem);
    }
    if (!list) co_return;
    list->destroyChildren();
    const auto sections = sectionsOf(_fetchedJson.value_or(""));
    for (auto& [number, section] : sections) addSection(*list, section);
    if (sections.empty()) addEmptyNote(*list);
}

// Where it fails or takes too long, the icon that stands in for it stays.
Routine MoreAppsPopup::fetchIcon(AppData app, Ref<Node> place) {
    constexpr double patience = 4;  // seconds
    // This reference is held across the wait. That works because std::map doesn't move its entries
    // when others are added; erasing one meanwhile would break it.
    auto& icon = _appDataSpriteDict[app.id];
    if (!icon) {
        const auto download = request(app.app_icon_url);
        const auto answer = download->answer();
        const double end = realTime() + patience;
        co_await until([&] { return answer.done() || realTime() > end; });
        if (!answer.done())
            download->abort();
        else if (answer.result()->ok() && !icon)
            icon = Bitmap::decode(answer.result()->body);
    }
    if (!icon || !place) co_return;
    place->destroyChildren();
    place->attach<Bitmap>().texture = icon;
}
