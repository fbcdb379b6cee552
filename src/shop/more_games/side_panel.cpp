/*
 * Reads a short list of games for this platform and slides a card with them in or out as
 * Wanted::moreGames calls with true or false. The list is read afresh for every opening and every
 * tap, so an index given to OpenApp counts the games in the same filtered order as the card.
 */
#include "shop/more_games/side_panel.h"

#include "core/services/tester_mode.h"
#include "core/state/wanted.h"
#include "platform/json.h"
#include "shell/external_links.h"
#include "shop/more_games/list.h"
#include "shop/parts.h"

JSON_FIELDS(MoreAppsInfo, name, sprite, url)

std::vector<MoreAppsInfo> MoreAppsInfo::all() {
    std::vector<MoreAppsInfo> games;
    readShopData("more_games", PlatformDetector::CurrentPlatform() == GamePlatform::iOS ? "ios" : "android",
                 [&](const Json& list) { list.get_to(games); });
    // A game without a url has no page to open. It is dropped here, before anyone counts, so that
    // the card and OpenApp agree on the indexes.
    std::erase_if(games, [](auto& game) { return game.url.empty(); });
    return games;
}

void MoreAppsSidePanel::OpenApp(int index) {
    const auto games = MoreAppsInfo::all();
    // The cast turns a negative index into a huge number, so one comparison turns away both ends.
    if (size_t(index) < games.size()) openPage(games[size_t(index)].url);
}

void MoreAppsSidePanel::OpenMoreAppsPanel() {
    const auto games = MoreAppsInfo::all();
    if (isPanelOn || (games.empty() && MoreAppsPopup::_jsonDataUrl().empty()) || (isPlaceTaken && isPlaceTaken()))
        return;
    isPanelOn = true;
    Panel = addCard(games);
    // addCard leaves the card just outside the right edge; moving it by its scaled width, 260 * .8
    // = 208, brings it wholly into view.
    tween::moveX(*Panel, -Panel->size().x * Panel->scale().x, .25f).ease(Ease::linear).real();
}

void MoreAppsSidePanel::CloseMoreAppsPanel() {
    if (!std::exchange(isPanelOn, false) || !Panel) return;
    tween::stopAll(*Panel);
    // The callback holds its own reference to the card, since Panel may already point to a new one
    // if the panel is opened again within these .3 seconds.
    tween::moveX(*Panel, 0, .3f).ease(Ease::linear).real().done([card = Panel] { card->destroy(); });
}

static const Listening wanted = Wanted::moreGames.add([](bool shown) {
    if (auto& panel = MoreAppsSidePanel::instance) shown ? panel->OpenMoreAppsPanel() : panel->CloseMoreAppsPanel();
});
