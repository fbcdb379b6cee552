/*
 * Holds small experiments that mostly write to the debug log; the country and the account trials
 * change the game's state as well. The components work from the engine's callbacks, so attaching
 * one to a node sets it going. Testttt chains two web requests in a coroutine: the first answer
 * has to pass ipAddressIn before it becomes part of the second address. Services and accounts come
 * from testerSettings.
 */
#include "devtools/tester/trials.h"

#include <arpa/inet.h>

#include "accounts/unique_id.h"
#include "core/services/country.h"
#include "core/services/debug_log.h"
#include "devtools/tester/tester_tools.h"
#include "platform/doors/web.h"
#include "platform/json.h"
#include "platform/ui/ui.h"

// The threads are joined when threads_ is destroyed, so removing the component waits for them to
// finish.
void IEnumerableTest::onStart() {
    for (int i = 0; i < 4; ++i)
        threads_.emplace_back([] { DebugClass::DebugMessageWithColor("MethodConCurrentThread...", ""); });
}

std::vector<std::vector<std::string>> jaggedArray::JaggedArrTest() {
    std::vector<std::vector<std::string>> rows{{"a", "b", "c", "d", "e", "f"}};
    // Each number becomes a row of that many empty strings, so the rows have 6, 10, 20, 50 and 10
    // entries.
    for (size_t length : {10, 20, 50, 10}) rows.emplace_back(length);
    return rows;
}

void CheckhasStreak::onEnable() {
    if (TagParent) TagParent->setActive(false);
}
void CheckhasStreak::onDisable() {
    if (!TagParent) return;
    TagParent->setScale(0);
    TagParent->setActive(false);
}

// Compares boxes centred on the nodes' positions. Edges that just meet don't count: two nodes 40
// wide overlap while their centres are less than 40 apart.
static bool overlap(const Node& a, const Node& b) {
    const Vec2 apart = a.worldPosition() - b.worldPosition(), reach = (a.size() + b.size()) / 2;
    return std::abs(apart.x) < reach.x && std::abs(apart.y) < reach.y;
}

void ColliderEnterScript::onFrame() {
    // The list is built anew in each frame and compared with the last one, so a node is reported
    // once on entering and again only after it has left. Nodes that are gone are skipped.
    const auto before = std::exchange(touching_, {});
    for (const Ref<Node>& other : others) {
        if (!other || !overlap(node(), *other)) continue;
        touching_.push_back(other);
        if (!std::ranges::count(before, other)) DebugClass::DebugNormalMessage("ColiderEnter: " + other->name);
    }
}

void Demo_LBUserDetailsCell::ConfigureCell(ContactInfo contactInfo, int cellIndex) {
    contact_ = std::move(contactInfo);
    index_ = cellIndex;
    nameLabel->set(contact_.Name);
    genderLabel->set(contact_.Gender);
    idLabel->set(contact_.id);
}

void Demo_LBUserDetailsCell::onStart() {
    // The handler reads the fields at the click, so a cell that is configured again reports its
    // new contact.
    node().need<Button>().clicked.add([this] {
        DebugClass::DebugNormalMessage("Index : " + std::to_string(index_) + ", Name : " + contact_.Name +
                                       ", Gender : " + contact_.Gender);
    });
}

// ------------------------------------------------------------------ The country

// Written anew from its bytes, so that nothing else of a service's answer gets into a path. "" for any other text.
static std::string ipAddressIn(const std::string& answer) {
    // For a text of nothing but blanks the search gives npos, and npos + 1 is 0, which leaves an
    // empty text that neither family accepts.
    const std::string text = answer.substr(0, answer.find_last_not_of(" \r\n") + 1);
    for (int family : {AF_INET, AF_INET6}) {
        // An in6_addr has 16 bytes, enough for the 4 of the older family too.
        in6_addr bytes{};
        char written[INET6_ADDRSTRLEN];
        if (inet_pton(family, text.c_str(), &bytes) == 1) return inet_ntop(family, &bytes, written, sizeof written);
    }
    return "";
}

static std::shared_ptr<WebRequest> askSecurely(const std::string& address) {
    WebRequest::Options options;
    options.ways = WebRequest::Options::secureWeb;
    options.sizeLimit = 64 << 10;
    return WebRequest::start(address, options);
}

Routine Testttt::SetCountry() {
    auto request = askSecurely(testerSettings().addressService);
    auto asked = request->answer();
    co_await until([&] { return asked.done(); });
    auto answer = asked.result();
    // A failed request and an answer that isn't an address both end the trial here, with the
    // country unchanged.
    const std::string address = answer->ok() ? ipAddressIn(answer->body) : "";
    if (address.empty()) co_return;

    request = askSecurely(testerSettings().placeService + address + "/json/");
    asked = request->answer();
    co_await until([&] { return asked.done(); });
    answer = asked.result();
    if (!answer->ok()) co_return;
    // Parsing can throw on damaged JSON, so it runs inside guarded. The return for a missing
    // country leaves only the lambda.
    guarded("SetCountry", [&] {
        const std::string country = parseJson(answer->body).value("country_name", "");
        if (country.empty()) return;
        GeoCountry::THIS->CountryName = country;
        DebugClass::DebugNormalMessage("=====================^^^^==============    " + country);
    });
}

// ------------------------------------------------------------------ Test accounts

static void takeOn(const char* platform, const std::string& account) {
    if (!account.empty()) FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(platform, account);
}

void TempTestFirebase::OnGmailClick() { takeOn("Google", testerSettings().googleAccount); }
void TempTestFirebase::OnGmail2Click() { takeOn("Google", testerSettings().googleAccount2); }
void TempTestFirebase::OnFacebookClick() { takeOn("Facebook", testerSettings().facebookAccount); }
