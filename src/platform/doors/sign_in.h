// Signing in with an account of the device: Google, Apple or a social network. On a desktop an account is a name, which
// friends on one machine choose for themselves; where the cloud is a server, its login is the only one.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/doors/service.h"
#include "platform/scene/routine.h"

namespace engine {

enum class SignInService { google, apple, social };

struct Account {
    std::string id, name, email;
    std::string picture;  // its address; may be empty
};

struct SignInAnswer {
    ServiceOutcome outcome = ServiceOutcome::failed;
    Account account;      // after a success
    std::string problem;  // after a failure
};

class SignIn {
  public:
    static Task<SignInAnswer> in(SignInService service);        // asks the player for an account
    static Task<SignInAnswer> silently(SignInService service);  // with the account of last time, without a question
    static void out(SignInService service);
    static bool signedIn(SignInService service);
    static Task<bool> forget(std::string idOrEmail);  // it is no longer among those to choose from; false: try again
    static Task<std::optional<std::vector<Account>>> friends();  // on the social network; none when it failed

    static std::string addressOf(const std::string& name);  // of the account with this name, as of a server's login

    // What the game tells of somebody else's game that an account holds, before the player takes it over here; none
    // when there is none.
    static inline std::function<Task<std::optional<std::string>>(SignInService, Account)> whoseGame;

    // The words of stand_in.h, and "account Ann": the first to choose from has this name;
    // "account": there is nobody yet.
    static bool steer(std::string_view words);
    static Account remember(SignInService service);  // for scripts: as if the first had been chosen once
};

}  // namespace engine
