#include "platform/doors/sharing.h"

#include "platform/doors/device.h"
#include "platform/doors/stand_in.h"
#include "platform/doors/web.h"

namespace engine {

static StandIn sheet;
static bool update = false;

// Mail and the clipboard are there on every machine.
Task<Sharing::Answer> Sharing::share(Share share) {
    std::string words = share.text + (share.link.empty() ? "" : "\n" + share.link);
    SystemQuestion question{share.subject, words, {deviceWords("Copy"), deviceWords("Mail"), deviceWords("Cancel")}};
    if (!share.app.empty()) question.choices = {deviceWords("Send"), deviceWords("Cancel")};
    StandIn::Reply reply = co_await sheet.ask(question);
    if (reply.outcome != ServiceOutcome::success || !share.app.empty()) co_return Answer{reply.outcome, share.app};
    if (reply.choice == 0) Device::copy(words);
    if (reply.choice == 1)
        Device::openAddress("mailto:?subject=" + escapedForAddress(share.subject) +
                            "&body=" + escapedForAddress(words));
    co_return Answer{reply.outcome, reply.choice == 0 ? "clipboard" : "mail"};
}

Task<std::string> Sharing::prepareRating() {
    bool possible = sheet.ready && Device::online();
    co_await delay(int(sheet.wait * 1000));
    co_return possible ? "" : "the store can't be reached";
}

// Where a store would take the stars, there is only thanks for those that the player has just given in the game.
Task<std::string> Sharing::askForRating() {
    SystemQuestion question{
        deviceWords("Thank you!"), deviceWords("Your stars help others find it."), {deviceWords("OK")}};
    StandIn::Reply reply = co_await sheet.ask(question);
    // The store never tells whether the player gave any stars.
    co_return reply.outcome == ServiceOutcome::failed ? "the rating can't be shown" : "";
}

Task<Sharing::Update> Sharing::checkForUpdate() {
    bool answered = sheet.ready && Device::online();
    co_await delay(int(sheet.wait * 1000));
    co_return Update{answered, answered && update};
}

bool Sharing::steer(std::string_view words) {
    if (words != "update" && words != "no update") return sheet.steer(words);
    update = words == "update";
    return true;
}

}  // namespace engine
