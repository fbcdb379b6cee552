#include "platform/doors/sign_in.h"

#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/text/text.h"

namespace engine {

static StandIn accounts;

static std::string firstName = "Maya Cook";

static Account accountOf(const std::string& name) {
    uint64_t id = 108'230'417;
    std::string mailbox;
    for (unsigned char letter : name) {
        id = (id * 131 + letter) % 1'000'000'000'000;
        mailbox += letter == ' ' ? '.' : char(std::tolower(letter));
    }
    return {std::to_string(id), name, mailbox + "@example.com", ""};
}

static std::vector<std::string> offered() {
    if (!Cloud::login().empty()) return {Cloud::login()};
    return {firstName, "Tom Baker"};
}

static std::string keyOf(SignInService service) { return "device/account/" + std::to_string(int(service)); }

static SignInAnswer signedInAs(const std::string& name) { return {ServiceOutcome::success, accountOf(name), ""}; }

static std::string problemNow() {
    if (!Device::online()) return "there is no network";
    return accounts.ready ? "" : "the service can't be reached";
}

Task<SignInAnswer> SignIn::in(SignInService service) {
    if (std::string problem = problemNow(); !problem.empty())
        co_return SignInAnswer{ServiceOutcome::failed, {}, problem};
    const std::string titles[] = {deviceWords("Sign In with Google"), deviceWords("Sign In with Apple"),
                                  deviceWords("Sign in with your social network")};
    const std::vector<std::string> names = offered();
    SystemQuestion question{titles[int(service)], deviceWords("Which account?"), {}};
    for (const std::string& name : names) question.choices.push_back(literally(name));
    question.choices.push_back(deviceWords("Cancel"));
    StandIn::Reply reply = co_await accounts.ask(question);
    if (reply.outcome != ServiceOutcome::success)
        co_return SignInAnswer{reply.outcome, {}, reply.outcome == ServiceOutcome::failed ? "refused" : ""};
    Preferences::set(keyOf(service), names[reply.choice]);
    co_return signedInAs(names[reply.choice]);
}

Task<SignInAnswer> SignIn::silently(SignInService service) {
    std::string problem = problemNow();
    auto decided = accounts.decided;
    co_await delay(int(accounts.wait * 1000));
    auto last = Preferences::get(keyOf(service));
    if (problem.empty() && !last) problem = "nobody has signed in before";
    if (problem.empty() && decided == ServiceOutcome::failed) problem = "refused";
    if (!problem.empty()) co_return SignInAnswer{ServiceOutcome::failed, {}, problem};
    if (decided == ServiceOutcome::cancelled) co_return SignInAnswer{ServiceOutcome::cancelled, {}, ""};
    co_return signedInAs(*last);
}

void SignIn::out(SignInService service) { Preferences::remove(keyOf(service)); }
bool SignIn::signedIn(SignInService service) { return Preferences::has(keyOf(service)); }

// Those who are offered beside the player.
Task<std::optional<std::vector<Account>>> SignIn::friends() {
    SignInAnswer player = co_await silently(SignInService::social);
    if (player.outcome != ServiceOutcome::success) co_return std::nullopt;
    std::vector<Account> others;
    for (const std::string& name : offered())
        if (name != player.account.name) others.push_back(accountOf(name));
    co_return others;
}

bool SignIn::steer(std::string_view words) {
    auto [what, name] = firstWord(words);
    if (what != "account" || name.empty()) return accounts.steer(words);
    firstName = name;
    return true;
}

Account SignIn::remember(SignInService service) {
    Preferences::set(keyOf(service), offered()[0]);
    return accountOf(offered()[0]);
}

}  // namespace engine
