/*
 * Lets a script play the services that a desktop lacks. The free steer picks a door by its name
 * and hands on the words; doors with a StandIn pass it those they don't know themselves. The words
 * change its state, which StandIn::ask consults before it troubles the player.
 */
#include "platform/doors/stand_in.h"

#include <charconv>

#include "platform/doors/ads.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/doors/sharing.h"
#include "platform/doors/shortcuts.h"
#include "platform/doors/sign_in.h"
#include "platform/doors/store.h"

namespace engine {

std::string deviceWords(std::string_view english, std::string_view value) {
    std::string text = deviceDictionary ? deviceDictionary(english) : std::string(english);
    // Only the first "{0}" is filled in.
    if (size_t place = text.find("{0}"); place != text.npos) text.replace(place, 3, value);
    return text;
}

std::pair<std::string_view, std::string_view> firstWord(std::string_view words) {
    size_t cut = words.find(' ');
    // "account Ann Lee" gives "account" and "Ann Lee"; without a space the second part is empty.
    return {words.substr(0, cut), cut == words.npos ? std::string_view() : words.substr(cut + 1)};
}

bool readNumber(std::string_view text, int& number) {
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must be the whole text: "2x" and an empty text are refused.
    return problem == std::errc() && end == text.data() + text.size();
}

bool StandIn::steer(std::string_view words) {
    auto [what, amount] = firstWord(words);
    int seconds = 0;
    if (what == "late" && readNumber(amount, seconds))
        wait = float(seconds);
    else if (words == "ready" || words == "none")
        ready = words == "ready";
    else if (words == "ask")
        decided.reset();
    else if (words == "succeed")
        decided = ServiceOutcome::success;
    else if (words == "cancel")
        decided = ServiceOutcome::cancelled;
    else if (words == "fail")
        decided = ServiceOutcome::failed;
    else
        return false;
    return true;
}

Task<StandIn::Reply> StandIn::ask(SystemQuestion question) {
    // Copied before the wait, so that words arriving meanwhile count from the next question on.
    auto outcome = decided;
    co_await delay(int(wait * 1000));
    if (outcome) co_return Reply{*outcome};
    int last = int(question.choices.size()) - 1;
    int choice = co_await askPlayer(std::move(question));
    // The last choice means cancelling, so callers must put their way out there. A lone "OK" is
    // therefore reported as cancelled too.
    co_return Reply{choice == last ? ServiceOutcome::cancelled : ServiceOutcome::success, choice};
}

bool steer(std::string_view door, std::string_view words) {
    if (door == "device") return Device::steer(words);
    if (door == "cloud") return Cloud::steer(words);
    if (door == "store") return Store::steer(words);
    if (door == "ads") return Ads::steer(words);
    if (door == "sign-in") return SignIn::steer(words);
    if (door == "notifications") return Notifications::steer(words);
    if (door == "sharing") return Sharing::steer(words);
    if (door == "shortcuts") return Shortcuts::steer(words);
    return false;
}

}  // namespace engine
