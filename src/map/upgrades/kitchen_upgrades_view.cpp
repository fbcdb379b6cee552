// The upgrade screen: a pantry below the restaurant's awning, with three shelves made like its counter. Below each of
// the kitchen's things hangs a tag with its name, its stars and its price. The map's header lies over it.
#include "core/text_sound/localised_text.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_popups.h"
#include "map/upgrades/upgrade_tile.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"
#include "shell/scene_parts.h"
#include "shop/prompts/coins_for_ad.h"

// ------------------------------------------------------------------ A thing on its board

static constexpr float tall = 178, allColumns = 1040;
// Heights count from the tile's middle. The shelf's middle is at 2 - 28 = -26, so its board passes
// behind the feet and the upper part of the tag.
static constexpr float feet = 2, board = feet - 28;  // where a thing stands, and the shelf's middle, from the tile's
static constexpr float boardRoom = 90;               // above the feet

// At the lower right of a thing that is so wide.
static void showRosette(Node& place, const std::string& sprite, float wide) {
    // showThing comes here each time a thing is shown again, so the picture of an earlier call is
    // reused; otherwise rosettes would pile up in the place. Without a sprite it is hidden but
    // kept.
    Node* hanging = place.find("rosette");
    Picture& rosette = hanging ? hanging->need<Picture>() : addPicture(place, {}, {});
    rosette.node().name = "rosette";
    rosette.node().setActive(!sprite.empty());
    if (sprite.empty()) return;
    rosette.set(sprite);
    // The shorter side of the place sets the scale: 190 by 122 gives 1.22, and 216 by 90 gives .9.
    const float scale = std::min(place.size().x, place.size().y) / 100;
    rosette.node().setSize(Drawing::naturalSize(sprite) * scale);
    // The anchor is the place's lower middle, so half the thing's width leads to its right edge,
    // and the rosette's middle lies a little inside that.
    rosette.node().setAnchor({.5f, 0});
    rosette.node().setPosition({wide / 2 - 10 * scale, 18 * scale});
}

// In the plain picture, whose middle an upgraded one shares.
static Rect bodyOf(const ItemMaster& item) {
    // Body holds the corner, counted from the picture's middle, and then the size. Without exactly
    // four numbers, a square of 100 about the middle stands in. The sizes are at least 1 because
    // showThing divides by them.
    if (item.Body.size() != 4) return Rect::around({}, {100, 100});
    return {{item.Body[0], item.Body[1]}, {std::max(1.f, item.Body[2]), std::max(1.f, item.Body[3])}};
}

// Fits the thing's body, not its whole picture, into the parent node and returns the body's size
// as drawn. The body comes from the plain picture at every level, so an upgrade with a wider
// picture does not shrink the thing. The parent must have its size before the call.
Vec2 showThing(Picture& picture, const ItemMaster& item, int level, float largest) {
    picture.set(lookAt(level, item.ItemUpgradeSprite));
    Node& node = picture.node();
    const Rect body = bodyOf(item);
    const Vec2 room = node.parent()->size(), pivot = node.pivot();
    const float small = 70 / std::max(body.size.x, body.size.y);  // a morsel is hard to make out
    // The room always wins. In 216 by 90 with a largest scale of 1.1, a body of 50 by 35 is raised
    // to 70 / 50 = 1.4, but one of 200 by 150 gets 90 / 150 = .6 and is drawn 120 by 90.
    const float scale = std::min({room.x / body.size.x, room.y / body.size.y, std::max(largest, small)});
    node.setSize(Drawing::naturalSize(picture.sprite()) * scale);
    // Puts the body's own pivot point on the anchor, whatever empty border the picture has. With
    // pivot {.5, 0}, scale 1, a picture of 100 by 100 and a body from {-40, -30} of 80 by 60, the
    // result is {0, -20}: the border hangs 20 below and the body's feet are at 0. It uses the
    // node's size, so setSize must come first.
    node.setPosition(node.size() * (pivot - Vec2{.5f, .5f}) - (body.corner + body.size * pivot) * scale);
    showRosette(*node.parent(), item.RosetteAt.empty() ? "" : rosetteFor(level), body.size.x * scale);
    return body.size * scale;
}

// All are as large as they are beside each other in the kitchen, but for what is too large for the board.
void UpgradeItemHandler::showOnBoard() {
    // Tiles narrower than 154 lower the common scale: seven columns are about 149 wide and give
    // 1.06. A small morsel may still go beyond it, as showThing allows.
    const Vec2 size = showThing(*itemImage, itemMaster, currentUpgradeStatus, std::min(1.1f, node().size().x / 140));
    // The place's position is where the feet are, so the badge's spot comes to the upper right of
    // the body and follows its size.
    recommendedParent->setPosition(itemImage->node().parent()->position() + size * Vec2{.4f, .85f});
    Node &row = *stars[0]->node().parent(), &price = tag->node();  // beside each other, or one alone in the middle
    const float wide = row.parent()->size().x;
    // On a card 190 wide the three stars reach from about -84 to -14 and the price from about -8
    // to 85, so they just clear each other. This only places them; it hides neither.
    row.setPosition({maxUpgrade ? 0.f : -.26f * wide, row.position().y});
    price.setSize({locked ? 116.f : .49f * wide, 28});
    price.setPosition({locked ? 0.f : .205f * wide, price.position().y});
    tagLabel->node().setSize(price.size() - Vec2{6, 4});
}

// On a narrow one the name has two lines of smaller letters.
static void addTag(Node& node, UpgradeItemHandler& tile, float wide) {
    // The card stops growing at 190, so wider columns only add space between the tags.
    Node& card = addFrame(node, "field", {0, -57}, {std::min(wide - 6, 190.f), 62});
    card.name = "Tag";
    tile.card = card.get<Frame>();
    const float across = card.size().x, star = .12f * across;
    TextStyle name = style::body(across < 150 ? 14 : 18);
    name.lineGap = .72f;  // two lines stand above the stars and the price
    tile.nameLabel = addLabel(card, {}, name, {0, 14.5f}, {across - 8, 31});
    Node& row = card.add("Stars", {0, -14});
    for (int i = 0; i < 3; ++i)
        tile.stars[size_t(i)] = addPicture(row, {}, {float(i - 1) * star, 0}, Vec2{27, 26} * (star / 25));
    Node& price = addFrame(card, "pill", {0, -15}, {});
    // The price and its label get their sizes in showOnBoard, which depends on whether the thing
    // is locked. It must run before the tag is seen.
    tile.tag = price.get<Frame>();
    tile.tagLabel = addLabel(price, {}, style::heading(across < 150 ? 15 : 17), {0, 1}, {});
}

// Builds a tile without any thing in it: pictures, words and prices are left blank. The width
// given here stays in the node's size, from which showOnBoard later takes its scale.
UpgradeItemHandler& buildUpgradeTile(Node& shelf, float wide) {
    Node& node = shelf.build("Thing", [wide](Node& node) {
        node.setSize({wide, tall});
        auto& tile = node.attach<UpgradeItemHandler>();
        tile.animator = node.attach<Animator>(ClipSet::load("art/ui/moves/upgrade_tile"), "Idle", Clock::real);
        node.attach<TouchArea>();
        node.attach<Button>().clicked.add([&tile] { tile.UpgradeButtonClicked(); });

        addTag(node, tile, wide);
        // With its pivot at the lower middle, the place's position is the point where the thing
        // stands. showOnBoard counts on that, and showThing takes this size as the room it may
        // fill.
        Node& place = node.add("Thing", {0, feet}, {std::min(216.f, wide - 16), boardRoom});
        place.setPivot({.5f, 0});
        tile.itemImage = addPicture(place, {}, {});
        tile.itemImage->node().setAnchor({.5f, 0});
        tile.itemImage->node().setPivot({.5f, 0});
        tile.lockedBox = addIcon(node, "lock", {0, feet + 28}, 32).node();
        tile.lockedBox->name = "Lock";

        tile.recommendedParent = node.add("Recommendation");
        tile.upgradeParticles = node.add("Sparks", {0, 16}).attach<Particles>("stars");
        // The sparks stay still when the tile appears and need a call to play.
        tile.upgradeParticles->playOnEnable = false;
    });
    return node.need<UpgradeItemHandler>();
}

// ------------------------------------------------------------------ The pantry

static void addBoards(Node& screen, UpgradeController& upgrades) {
    for (int i = 0; i < 3; ++i) {
        Node& row = screen.add("Board", {}, {allColumns, tall});
        // The shelf is added before the things so that they stand in front of it. All three
        // shelves share one name, so a search of the scenery by name must expect several.
        upgrades.scenery.push_back(addPicture(row, {}, {0, board}, {1440, 84}));
        upgrades.scenery.back()->node().name = "shelf";
        Node& things = row.add("Things", {}, {allColumns, tall});
        things.attach<Layout>(Layout::row).align = {0, .5f};
        upgrades.rows.push_back(things);
    }
}

// The things stand in columns, which are as wide as there is room.
float UpgradeController::columnWidth(int columns) { return std::min(346.f, allColumns / float(std::max(1, columns))); }

void UpgradeController::spreadColumns(int columns) {
    // One to three columns are 346 wide each, four are 260 and eight are 130. Zero counts as one
    // in the division.
    const float wide = columnWidth(columns);
    float up = .728f;
    for (auto& row : rows) {
        // The row is only as wide as its columns, so a few things stand in the middle: two take
        // 692 of the 1040.
        row->setSize({wide * float(columns), tall});
        // Places the boards from the top down, at .728, .444 and .16 of the screen's height.
        row->parent()->setAnchor({.5f, std::exchange(up, up - .284f)});
    }
}

static void addScreen(Node& node, UpgradeController& upgrades) {
    Node& screen = node.add("Upgrades");
    screen.attach<Screen>(screen_order::scene);
    auto& open = screen.attach<OtherPopup>();
    // Going back and the Done button leave by the same path, so whatever ContinueButtonClicked
    // checks holds for both.
    open.BackCloseEvent = [&upgrades] { upgrades.ContinueButtonClicked(); };
    open.showsTopBar = true;
    upgrades.upgradeCanvas = screen;
    auto addOwn = [&](const char* name, Vec2 size, float up) {  // wide enough for any screen
        Picture& picture = addPicture(screen, {}, {}, size);
        picture.node().name = name;
        // Anchor and pivot are the same point, so a picture of fixed size keeps to the middle or
        // to the top edge on every screen.
        picture.node().setAnchor({.5f, up});
        picture.node().setPivot({.5f, up});
        upgrades.scenery.push_back(picture);
        return Ref<Picture>(picture);
    };
    // The wall takes the touches that miss a thing, so they do not reach the map behind it.
    addOwn("wall", {1704, 852}, .5f)->catchesTouch = true;
    // Moved up by 24, it shows 88 of its 112.
    addOwn("awning", {1440, 112}, 1)->node().setPosition({0, 24});  // hangs no lower than the tallest thing stands
    addBoards(screen, upgrades);

    Button& done = addButton(screen, words("Done"), "green", {-14, -8}, {176, 62});
    done.node().setAnchor({1, 1});
    done.node().setPivot({1, 1});
    done.node().name = "LeaveUpgrades";
    done.clicked.add([&upgrades] { upgrades.ContinueButtonClicked(); });

    addCoinsForAdButton(screen, {-316, -39}).setAnchor({1, 1});

    Node& badge = addAdvice(screen);
    // There is one badge for all the tiles, and it swells without end in real time, wherever it is
    // put.
    tween::scale(badge, 1.15f, .4f).ease(Ease::sineInOut).loop(-1, true).real();
    upgrades.recommededObj = badge;
    screen.setActive(false);
}

static void addLockedPopup(Node& node, UpgradeController& upgrades) {
    auto& popup = node.attach<PopOpenCloseAnim>();
    auto close = [&popup] { popup.ClosePanel(); };
    Node& panel = addNotice(buildPopup(popup, close),
                            {words("Not yet"), "blue", "lock", "", {{words("Okay"), "green", close}}, close});
    // One popup serves all locked things, so the controller keeps its label to change the text.
    upgrades.lockPanelObj = popup;
    upgrades.lockedPanelTxt = panel.findBelow("Text")->need<Label>();
}

// ------------------------------------------------------------------ The popups of a thing

UpgradeValueRows addUpgradeValues(Node& parent, Vec2 at) {
    // Row i takes kind i, so this order must agree with UpgradeValue, by which addItemPopups picks
    // the time row. The rows may not outnumber these three.
    const std::pair<const char*, std::string> kinds[] = {
        {"clock", words("Cooking time")}, {"cloche", words("Places")}, {"coin", words("Coins per portion")}};
    // The height is that of two rows and the gap: 2 * 82 + 12 = 176.
    Node& column = parent.add("Values", at, {264, 176});
    column.attach<Layout>(Layout::column, 12);
    UpgradeValueRows values;
    for (size_t i = 0; i < values.rows.size(); ++i) {
        auto& [icon, caption] = kinds[i];
        Node& row = addFrame(column, "card_white", {}, {264, 82});
        addIcon(row, icon, {-96, 1}, 52);
        addLabel(row, caption, style::caption(21), {32, 22}, {180, 26});
        Label& now = addLabel(row, {}, style::body(32), {-22, -10}, {70, 36});
        Picture& arrow = addPicture(row, "art/map/world/page_right", {32, -10}, {22, 26});
        Label& next = addLabel(row, {}, style::onPaper(32, Color::hex(0x2f8a35)), {86, -10}, {70, 40});
        values.rows[i] = {row, arrow.node(), now, next};
    }
    return values;
}

static UpgradeItemView addItem(Node& panel) {
    UpgradeItemView item;
    item.panel = panel;
    Node& card = addFrame(panel, "card_cream", {-142, 14}, {252, 250});
    addPicture(card, "art/ui/big/rays", {0, 4}, {236, 236}).color.a = .6f;
    // The picture needs this parent of its own, because showThing fits a thing to its parent and
    // hangs the rosette there.
    Node& place = card.add("Place", {0, 26}, {190, 122});
    item.image = addPicture(place, {}, {});
    for (int i = 0; i < 3; ++i) item.stars[size_t(i)] = addPicture(card, {}, {float(i - 1) * 60, -88}, {56, 54});
    item.values = addUpgradeValues(panel, {134, 14});
    return item;
}

static void addItemPopups(Node& node, UpgradeController& upgrades) {
    Node& next = node.add("Next step");
    auto& offer = next.attach<UpgradePanelHandler>();
    // The animation must be attached before the panel is built, since buildPopupPanel receives it
    // by reference.
    offer.popOpenCloseAnim = next.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(*offer.popOpenCloseAnim, " ", "orange", {600, 400});
    offer.item = addItem(panel);
    offer.upgradeButton = addButton(panel, " ", "green", {0, -166}, {300, 80});
    offer.upgradeButton->node().name = "BuyUpgrade";
    upgrades.upgradePanelHandler = offer;

    Node& last = node.add("Last step");
    auto& full = last.attach<UpgradeFullPanel>();
    full.panel = last.attach<PopOpenCloseAnim>();
    full.item = addItem(buildPopupPanel(*full.panel, " ", "green", {600, 370}));
    full.item.values.rows[UpgradeValue::Time].node->toFront();
    upgrades.fullPanel = full;
}

static void buildUpgrades(Node& node) {
    // The controller comes first because each of the following steps stores its parts in it.
    auto& upgrades = node.attach<UpgradeController>();
    addScreen(node, upgrades);
    addItemPopups(node, upgrades);
    addLockedPopup(node.add("Locked thing"), upgrades);
}
static const TemplateDefinition upgrades{"Map/KitchenUpgrades", buildUpgrades};
