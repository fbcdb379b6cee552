/*
 * Hangs up a sign and shows the icons of other games on it in an endless round. The index of the
 * current icon is shared with the button, so a click opens the game in sight.
 */
#include "shop/spare/games_sign.h"

#include "platform/ui/ui.h"

void MoreAppsPanelHandler::ShowMoreApps() {
    // iconImage also marks that the sign exists, so a second call adds none. An empty list must
    // stop here, as cycle() divides by its size.
    if (auto games = MoreAppsInfo::all(); !games.empty() && !iconImage) run(cycle(std::move(games)));
}

Routine MoreAppsPanelHandler::cycle(std::vector<MoreAppsInfo> games) {
    Node& hanger = addSign();
    hanger.setPosition({0, 350});
    tween::moveY(hanger, 0, .3f).ease(Ease::backOut).delay(1).real();
    for (;; currentIndex = (currentIndex + 1) % int(games.size())) {
        iconImage->need<Picture>().set(games[size_t(currentIndex)].sprite);
        tween::fade(*iconImage, 1, .2f).real();
        co_await realSeconds(3);
        tween::fade(*iconImage, 0, .2f).real();
        // The fade isn't awaited, so the icon grows while it vanishes and shrinks back unseen.
        co_await tween::scale(*iconImage, 1.4f, .2f).real();
        co_await tween::scale(*iconImage, 1, .2f).real();
    }
}

Node& MoreAppsPanelHandler::addSign() {
    Node& sign = node().add("MoreGamesSign", {}, {178, 184});
    addPicture(sign, "art/shop/rope_sign", {0, 252}, {190, 700});
    iconImage = addPicture(sign, {}, {0, -6}, {120, 120}).node();
    sign.attach<TouchArea>();
    sign.attach<Button>().clicked.add([this] { MoreAppsSidePanel::OpenApp(currentIndex); });
    return sign;
}
