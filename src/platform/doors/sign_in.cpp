/*
 * Plays signing in with mere names: accountOf derives the whole account from a name, so the name
 * is all that has to be stored. Preferences keeps the last name for each service, and the cloud
 * keeps the list of names to offer. A question in SignIn::in leads to both being written, and
 * SignIn::silently later reads the first without asking. Where the cloud has a login, that is the
 * one name offered, and the list is neither read nor changed.
 */
#include "platform/doors/sign_in.h"

#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/text/text.h"

namespace engine {

static StandIn accounts;

static std::string offeredFirst;  // by a script

static Account accountOf(const std::string& name) {
    uint64_t id = 108'230'417;
    std::string mailbox;
    for (unsigned char letter : name) {
        // The remainder keeps the id below a million million, so the next product fits easily into
        // 64 bits. "A" gives 108230417 * 131 + 65 = 14178184692.
        id = (id * 131 + letter) % 1'000'000'000'000;
        mailbox += letter == ' ' ? '.' : char(std::tolower(letter));
    }
    return {std::to_string(id), name, mailbox + "@example.com", ""};
}

std::string SignIn::addressOf(const std::string& name) { return accountOf(name).email; }

// The names that have signed in on this machine, the latest first; the game files them where all its saves look.
static constexpr const char* namesPath = "DeviceAccounts";
static constexpr int mostOffered = 4;

static Task<std::vector<std::string>> offered() {
    if (!Cloud::login().empty()) co_return {Cloud::login()};
    std::vector<std::string> names;
    if (!offeredFirst.empty()) names.push_back(offeredFirst);
    // A failed search counts as an empty list, so signing in still works with a new name. The
    // script's name comes on top of these four.
    const auto known = co_await Cloud::find(CloudQuery{namesPath}.descending("LastSignIn").limit(mostOffered));
    for (const CloudDocument& it : known.value_or(std::vector<CloudDocument>()))
        if (!std::ranges::count(names, it.text("Name"))) names.push_back(it.text("Name"));
    co_return names;
}

static void noteName(const Account& account) {
    if (!Cloud::login().empty()) return;
    // The id is part of the path, so signing in again with the same name renews its time instead
    // of adding an entry.
    Cloud::set(namesPath + ("/" + account.id), {{"Name", account.name}, {"LastSignIn", Cloud::serverTime()}});
}

Task<bool> SignIn::forget(std::string idOrEmail) {
    if (!Cloud::login().empty()) co_return true;
    const auto known = co_await Cloud::find(CloudQuery{namesPath});
    if (!known) co_return false;
    // Goes on after a match, since names that differ only in case share an address. When a removal
    // fails, the earlier ones stay done, and a new try handles the rest.
    for (const CloudDocument& it : *known)
        if (it.id == idOrEmail || accountOf(it.text("Name")).email == idOrEmail)
            if (!co_await Cloud::remove(namesPath + ("/" + it.id))) co_return false;
    co_return true;
}

// The prefix "device/" lets this survive Preferences::removeAll. The number is the place in
// SignInService: reordering that enum would give a service the name saved for another.
static std::string keyOf(SignInService service) { return "device/account/" + std::to_string(int(service)); }

static SignInAnswer signedInAs(const std::string& name) { return {ServiceOutcome::success, accountOf(name), ""}; }

static std::string problemNow() {
    if (!Device::online()) return "there is no network";
    return accounts.ready ? "" : "the service can't be reached";
}

// False when the account is somebody else's, and the player leaves it to them.
static Task<bool> mayUse(SignInService service, Account account) {
    // A script that has decided the outcome must not be stopped by a question, and without the
    // hook there is nothing to ask about.
    if (accounts.decided || !SignIn::whoseGame) co_return true;
    const std::optional<std::string> game = co_await SignIn::whoseGame(service, account);
    if (!game) co_return true;
    SystemQuestion question{literally(account.name),
                            *game + "\n" + deviceWords("This account is in use on another device. Continue here?"),
                            {deviceWords("Yes"), deviceWords("No")}};
    co_return co_await askPlayer(std::move(question)) == 0;
}

// "" when the player would rather not.
static Task<std::string> askName(std::string title) {
    // The question holds a pointer to the name, which therefore lives through all rounds. A name
    // of nothing but spaces brings the question back with the other text.
    for (std::string name, text = deviceWords("Name");; text = deviceWords("Please Enter Valid Name!")) {
        SystemQuestion question{title, text, {deviceWords("OK"), deviceWords("Cancel")}, &name};
        if (co_await askPlayer(question) != 0) co_return "";
        const size_t from = name.find_first_not_of(' ');
        // Cuts the spaces at both ends and keeps those within: " Ann Lee " has its first letter at
        // 1 and its last at 7, which makes 7 letters.
        if (from != name.npos) co_return name.substr(from, name.find_last_not_of(' ') + 1 - from);
    }
}

Task<SignInAnswer> SignIn::in(SignInService service) {
    if (std::string problem = problemNow(); !problem.empty())
        co_return SignInAnswer{ServiceOutcome::failed, {}, problem};
    const std::string titles[] = {deviceWords("Sign In with Google"), deviceWords("Sign In with Apple"),
                                  deviceWords("Sign in with your social network")};
    const std::vector<std::string> names = co_await offered();
    SystemQuestion question{titles[int(service)], deviceWords("Which account?"), {}};
    for (const std::string& name : names) question.choices.push_back(literally(name));
    if (Cloud::login().empty()) question.choices.push_back(deviceWords("New account"));
    question.choices.push_back(deviceWords("Cancel"));
    const bool choosing = !names.empty() || accounts.decided;  // else nobody has signed in here before
    for (;;) {
        StandIn::Reply reply{ServiceOutcome::success};
        if (choosing) reply = co_await accounts.ask(question);
        if (reply.outcome != ServiceOutcome::success)
            co_return SignInAnswer{reply.outcome, {}, reply.outcome == ServiceOutcome::failed ? "refused" : ""};
        // The choices are the names, then "New account", then "Cancel": with two names, 2 is the
        // new account. With a cloud login that place belongs to "Cancel", which StandIn::ask has
        // already reported as cancelled.
        const bool isNew = reply.choice == std::ssize(names);
        const std::string name = isNew ? co_await askName(question.title) : names[size_t(reply.choice)];
        // Without a list to go back to, giving no name ends the sign-in; otherwise the next line
        // shows the list again.
        if (name.empty() && !choosing) co_return SignInAnswer{ServiceOutcome::cancelled, {}, ""};
        if (name.empty()) continue;
        Account account = accountOf(name);
        // The spelling already on the list wins, and with it the id, so that other capitals don't
        // make a second account.
        for (const std::string& known : names)  // "ann" is Ann
            if (accountOf(known).email == account.email) account = accountOf(known);
        // Must come before anything is stored: a player who declines returns to the question with
        // the earlier sign-in unchanged.
        if (!co_await mayUse(service, account)) continue;
        Preferences::set(keyOf(service), account.name);
        noteName(account);
        co_return signedInAs(account.name);
    }
}

Task<SignInAnswer> SignIn::silently(SignInService service) {
    std::string problem = problemNow();
    // The network and the script's decision are taken as they were at the call, before the wait;
    // the saved name is read after it.
    auto decided = accounts.decided;
    co_await delay(int(accounts.wait * 1000));
    auto last = Preferences::get(keyOf(service));
    if (problem.empty() && !last) problem = "nobody has signed in before";
    if (problem.empty() && decided == ServiceOutcome::failed) problem = "refused";
    if (!problem.empty()) co_return SignInAnswer{ServiceOutcome::failed, {}, problem};
    if (decided == ServiceOutcome::cancelled) co_return SignInAnswer{ServiceOutcome::cancelled, {}, ""};
    // Counts as a sign-in too, and so moves the name to the front of the list.
    noteName(accountOf(*last));
    co_return signedInAs(*last);
}

void SignIn::out(SignInService service) { Preferences::remove(keyOf(service)); }
bool SignIn::signedIn(SignInService service) { return Preferences::has(keyOf(service)); }

// Those who are offered beside the player.
Task<std::optional<std::vector<Account>>> SignIn::friends() {
    // Needs an earlier sign-in to the social service, and fails whenever that can't be repeated
    // silently.
    SignInAnswer player = co_await silently(SignInService::social);
    if (player.outcome != ServiceOutcome::success) co_return std::nullopt;
    std::vector<Account> others;
    for (const std::string& name : co_await offered())
        if (name != player.account.name) others.push_back(accountOf(name));
    co_return others;
}

bool SignIn::steer(std::string_view words) {
    auto [what, name] = firstWord(words);
    if (what != "account") return accounts.steer(words);
    // With "account" alone the name becomes empty, and SignIn::offered then adds none for it.
    offeredFirst = name;
    return true;
}

Account SignIn::remember(SignInService service) {
    // Uses the name that steer stored, so "account Ann" has to come first.
    Preferences::set(keyOf(service), offeredFirst);
    const Account account = accountOf(offeredFirst);
    noteName(account);
    return account;
}

}  // namespace engine
