#include "platform/doors/sign_in.h"

#include <array>

#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"

namespace engine {

static StandIn accounts;

static const std::array<Account, 2> players{{
    {"108230417755", "Maya Cook", "maya.cook@example.com", ""},
    {"108230417788", "Tom Baker", "tom.baker@example.com", ""},
}};

static std::string keyOf(SignInService service) { return "device/account/" + std::to_string(int(service)); }

static SignInAnswer signedInAs(const Account& account) { return {ServiceOutcome::success, account, ""}; }

static std::string problemNow() {
    if (!Device::online()) return "there is no network";
    return accounts.ready ? "" : "the service can't be reached";
}

Task<SignInAnswer> SignIn::in(SignInService service) {
    if (std::string problem = problemNow(); !problem.empty())
        co_return SignInAnswer{ServiceOutcome::failed, {}, problem};
    static const char* const names[] = {"Google", "Apple", "your social network"};
    SystemQuestion question{std::string("Sign in with ") + names[int(service)],
                            "Which account?",
                            {players[0].name, players[1].name, "Cancel"}};
    StandIn::Reply reply = co_await accounts.ask(question);
    if (reply.outcome != ServiceOutcome::success)
        co_return SignInAnswer{reply.outcome, {}, reply.outcome == ServiceOutcome::failed ? "refused" : ""};
    Preferences::set(keyOf(service), std::to_string(reply.choice));
    co_return signedInAs(players[reply.choice]);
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
    co_return signedInAs(players[*last == "1"]);
}

void SignIn::out(SignInService service) { Preferences::remove(keyOf(service)); }
bool SignIn::signedIn(SignInService service) { return Preferences::has(keyOf(service)); }
bool SignIn::steer(std::string_view words) { return accounts.steer(words); }

}  // namespace engine
