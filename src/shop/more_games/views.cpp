// The look of the makers' other games: the popup's list and the card at the screen's edge.
#include "core/text_sound/localised_text.h"
#include "platform/text/by_language.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/popups/open_popups.h"
#include "shell/widgets/free_place.h"
#include "shop/more_games/list.h"
#include "shop/more_games/side_panel.h"

static constexpr float listWidth = 700;

static Node& addGame(Node& parent, const std::string& name, Vec2 size, std::function<void()> tapped) {
    Node& game = parent.add("Game", {}, size);
    // Names get the larger type only on tiles wider than 100, as in the popup. The label's middle
    // stays 22 above the lower edge: on a tile 152 high that is 22 - 76 = -54.
    addLabel(game, literally(name), style::body(size.x > 100 ? 20 : 16), {0, 22 - size.y / 2}, {size.x - 8, 40});
    game.attach<TouchArea>();
    game.attach<Button>().clicked.add(std::move(tapped));
    return game;
}

// ------------------------------------------------------------------ The popup

Node& MoreAppsPopup::addList() {
    Node& panel = open(words("More games"), "blue", {820, 520});
    Node& card = addFrame(panel, "card_cream", {0, -12}, {756, 432});
    Scroll& scroll = addScroll(card, {-12, 0}, {listWidth, 416});
    addScrollBar(scroll);
    scroll.content->attach<Layout>(Layout::column, 8, 8).fit = true;
    // This note is already in the list when the caller gets it, so whatever fills the list has to
    // take it away first.
    addLabel(*scroll.content, words("One moment"), style::caption(26), {}, {listWidth, 380});
    return *scroll.content;
}

void MoreAppsPopup::addEmptyNote(Node& list) {
    addLabel(list, words("There is nothing to show just now."), style::caption(26), {}, {listWidth, 380});
}

void MoreAppsPopup::addSection(Node& list, const Section& section) {
    addLabel(list, literally(section.title), style::left(style::amount(28)), {}, {listWidth - 32, 38});
    // The grid starts with no height and relies on fit to grow around its tiles.
    Node& grid = list.add("Section", {}, {listWidth - 16, 0});
    Layout& layout = grid.attach<Layout>(Layout::grid, 8);
    layout.fit = true;
    layout.align = {0, 1};
    for (const AppData& app : section.apps) {
        // The app is captured by value, because a tap comes long after this call and the section
        // is only borrowed for its length.
        Node& game = addGame(grid, app.app_name, {128, 152}, [app] { openPage(app.storePage()); });
        game.attach<Frame>("card_white");
        Node& icon = game.add("Icon", {0, 20}, {88, 88});
        // The pan is there before the fetch starts, so the tile has a picture while its own icon
        // is on the way or if none comes.
        addIcon(icon, "pan", {}, 72);
        run(fetchIcon(app, icon));
    }
}

// ------------------------------------------------------------------ Beside popups

// At the right edge, in the lower corner where that is free.
Node& MoreAppsSidePanel::addCard(const std::vector<MoreAppsInfo>& games) {
    // Without a list address the popup would have nothing to fetch, so the "Show all" button is
    // left out and the card is 56 lower.
    const bool withList = !MoreAppsPopup::_jsonDataUrl().empty();
    const Vec2 size{260, withList ? 232.f : 176.f};
    Node& place = OpenPopupContainer::instance->PopTargetCanvas->add("MoreGames", {}, size);
    // Anchored to the screen's upper right corner with the pivot at its own upper left one, the
    // card starts wholly outside the screen. OpenMoreAppsPanel then slides it in.
    place.setAnchor({1, 1});
    place.setPivot({0, 1});
    place.setScale(.8f);
    place.attach<Floating>();
    const Rect screen = Screen::safeArea();
    // The strip the card may stand in: as wide as the scaled card, along the safe area's right
    // edge, and 6 short of it at the top and bottom.
    Rect edge{{screen.end().x - size.x * .8f, screen.corner.y + 6}, {size.x * .8f, screen.size.y - 12}};
    if (readsRightToLeft()) edge.corner.x = screen.corner.x;
    // The search starts from the strip's lower corner and uses the size as seen on the screen,
    // hence the .8 again. It must match the scale set above.
    const Rect free = freePlace({edge.corner, size * .8f}, edge, keptClear(place));
    // Turns a height measured from the screen's middle into one from its top, where the anchor is.
    // If 1000 is visible and the free place ends at -300, the card goes to -300 - 500 = -800.
    place.setPosition({0, free.end().y - Screen::visible().y / 2});
    Node& card = addFrame(place, "card_cream", {}, place.size() - Vec2{16, 0});
    // The rows are placed from the card's upper edge, so they fit both heights. At 232 the top is
    // 116, which puts the title at 90, the games at 12 and the button at 38 - 116 = -78.
    const float top = card.size().y / 2;
    addLabel(card, words("More games"), style::body(22), {0, top - 26}, {220, 30});
    Scroll& scroll = addScroll(card, {0, top - 104}, {230, 120}, true);
    scroll.content->attach<Layout>(Layout::row, 1).fit = true;
    for (int i = 0; i < int(games.size()); ++i) {
        // Only the index is kept; OpenApp reads the list again and looks the game up there.
        Node& game = addGame(*scroll.content, games[size_t(i)].name, {76, 116}, [i] { OpenApp(i); });
        addPicture(game, games[size_t(i)].sprite, {0, 20}, {70, 70});
    }
    if (withList) {
        Button& all = addButton(card, words("Show all"), "blue", {0, 38 - top}, {180, 50});
        all.node().name = "ShowAllGames";
        all.clicked.add([] { MoreAppsPopup::instance->OpenMoreAppPanel(); });
    }
    return place;
}

// The side panel and the popup sit on one node, so both exist whenever this template is built, as
// the "Show all" button needs.
static const TemplateDefinition moreGames{"UI/MoreGames", [](Node& node) {
                                              node.attach<MoreAppsSidePanel>();
                                              node.attach<MoreAppsPopup>();
                                          }};
