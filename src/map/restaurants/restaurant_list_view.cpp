// The square, on which the restaurants' cards stand in a row; above them the balances and a button
// for each few restaurants.
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/content_updates.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/restaurants/card.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/restaurants/restaurant_list.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/screen_fitting.h"
#include "shell/popups/popup.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/restaurant_face.h"
#include "social/leaderboards/map_faces.h"

// ------------------------------------------------------------------ A card

// Instead of "Play", for a restaurant that has to come to the device first.
static Node& addOffer(Node& card, MyTruckButton& tab) {
    Node& download = card.add("Offer");
    // InitTruckTabButton looks this label up by its name, so the two have to match.
    addLabel(download, words("A new kitchen!"), style::body(22), {0, -109}, {200, 34}).node().name = "New";
    Button& get = addButton(download, words("Get"), "blue", {0, -166}, {184, 66}, "download");
    // The index is read at the click, not when the card is built, because a reused card stands for
    // different restaurants in turn.
    get.clicked.add([&tab] { TruckDownloader::DownloadTruck(tab.TruckIndex); });
    return download;
}

static UpdateTruckDownload& addUpdater(Node& card, MyTruckButton& tab) {
    auto& updater = card.attach<UpdateTruckDownload>();
    // The label's parent is the whole badge, so the updater is given the badge and not just its
    // text.
    updater.UpdateAvailableObj = addBadge(card, words("Update"), {0, 212}, "green").node().parent();
    Button& again = addButton(card, {}, "blue", {96, 170}, {48, 48}, "download");
    again.node().name = "DownloadOnceMore";
    again.clicked.add([&tab] { TruckDownloader::DownloadTruck(tab.TruckIndex); });
    updater.UpdateButton = again.node();
    return updater;
}

MyTruckButton& buildRestaurantCard(Node& card) {
    card.setSize({270, 460});
    auto& tab = card.attach<MyTruckButton>();
    auto enter = [&tab] { tab.TruckButtonClicked(); };
    card.attach<TouchArea>();
    // The card and its Play button do the same. A locked card hides Play but still answers a
    // touch, and so can tell how many keys are wanted.
    card.attach<Button>().clicked.add(enter);

    tab.TruckImage = addPicture(card, {}, {0, 78}, {230, 230});
    tab.LockObj = addPicture(card, "art/map/places/locked", {0, 78}, {230, 230}).node();
    tab.DownloadObj = addPicture(card, "art/map/places/download", {0, 78}, {230, 230}).node();
    tab.TruckStateImage = addPicture(card, {}, {}, card.size());
    tab.TruckNameText = addLabel(card, {}, style::heading(24), {0, -48}, {216, 40});
    tab.userDisplayer = addMapFaces(card, {-82, 6}, 58);

    // This text, the key and the number of keys get no place here; placeFigures sets it whenever
    // the card is filled.
    tab.TruckLimitText = addLabel(card, {}, style::body(20), {}, {});
    tab.KeyImage = addIcon(card, "key", {}, 34);
    TextStyle left = style::body(22);
    left.align = Align::left;
    tab.TruckKeysText = addLabel(card, {}, left, {}, {});

    Button& play = addButton(card, words("Play"), "green", {0, -166}, {184, 66});
    play.clicked.add(enter);
    tab.playButton = play.node();
    // This is the node around both the label and the button, so the whole offer is shown or hidden
    // in one go.
    tab.downloadButton = addOffer(card, tab);
    tab.TruckUpdater = addUpdater(card, tab);
    return tab;
}

// Both layouts set the same properties in full, since a reused card may change from one to the
// other. A locked card has no Play button at -166, so the key and its number move down to -162 and
// grow, the key from 28 to 50.
void placeFigures(MyTruckButton& card, bool locked) {
    auto place = [](Graphic& figure, Vec2 at, Vec2 size) {
        figure.node().setPosition(at);
        figure.node().setSize(size);
    };
    card.TruckKeysText->style.size = locked ? 30 : 20;
    place(*card.TruckLimitText, {0, locked ? -112.f : -92}, {210, locked ? 34.f : 26});
    place(*card.KeyImage, locked ? Vec2{-46, -162} : Vec2{-30, -115}, Vec2{1, 1} * (locked ? 50 : 28));
    place(*card.TruckKeysText, locked ? Vec2{40, -162} : Vec2{28, -115}, locked ? Vec2{110, 40} : Vec2{80, 26});
}

// Behind the last restaurant.
static void addMore(Node& cell) {
    // SetCell finds this card and the bonus level's by their names and switches them on or off, so
    // the names must stay as they are.
    Node& more = cell.add("More", {}, {270, 460});
    addRestaurantFace(more, "art/map/places/covered", "grey").name.set(words("Coming soon"));
    addLabel(more, words("More restaurants are on their way!"), style::body(22), {0, -132}, {200, 90});
}

static void addBonusLevel(Node& cell) {
    Node& card = cell.add("BonusLevel", {}, {270, 460});
    card.setScale(.9f);
    addRestaurantFace(card, "events/bonus_level/card", "purple").name.set(words("BonusLevelEvent"));
    addLabel(card, words("Endless surprise rounds!"), style::body(20), {0, -104}, {210, 52});
    // The list is looked up at the click, so building a cell does not depend on it.
    auto enter = [] { AllTruckTabInitializer::instance->OnBonusLevelPlayButtonClick(); };
    card.attach<TouchArea>();
    card.attach<Button>().clicked.add(enter);
    Button& play = addButton(card, words("Play"), "green", {0, -166}, {184, 66});
    play.node().name = "PlayBonusLevel";
    play.clicked.add(enter);
}

// Runs before it is known what the cell will show, so all three cards are built on the same spot
// and SetCell picks one. At .9 a card measures 243 by 414 and fits the cell of 248 by 430.
static void buildCell(Node& cell) {
    Node& card = cell.add("Card");
    card.setScale(.9f);
    buildRestaurantCard(card);
    addBonusLevel(cell);
    addMore(cell);
    cell.at("More").setScale(.9f);
}

// ------------------------------------------------------------------ The screen

static void addSquare(Node& screen) {
    // The layers are added from the back to the front.
    for (const char* layer : {"sky", "hills", "houses", "square"}) {
        Picture& picture = addPicture(screen, std::string("art/map/title/") + layer, {}, {1280, 640});
        picture.catchesTouch = true;  // the map lies behind
        picture.node().attach<Backdrop>();
    }
}

static void addBalances(Node& screen) {
    auto add = [&](const char* kind, float x, const char* key, const char* icon = "") {
        auto shop = [] { TopPanelObjects::instance->OpenPurchasePanel(0); };
        // An empty icon marks a balance that can be bought: a touch opens the shop. With an icon
        // the counter gets an empty function instead.
        Label& label = addCounter(screen, kind, {x, -36}, *icon ? std::function<void()>() : shop, icon);
        label.node().parent()->setAnchor({1, 1});
        // The keys leave here, before the label is tied to a saved balance. Their text is written
        // by KeyInfo, which gets the label below.
        if (*icon) return Ref(label);
        keepFresh(label.node(), [&label, key] { label.set(std::to_string(SPrefs::GetInt(key))); });
        label.node().parent()->attach<OwnBalance>();
        return Ref(label);
    };
    add("coins", -450, DBKeys::GameTotalCoins);
    add("diamonds", -268, DBKeys::GameTotalDiamonds);
    Ref<Label> keys = add("keys", -92, DBKeys::BoxKeyCounter, "key");
    screen.attach<KeyInfo>().m_keyCountTxt = keys;
}

static void addYears(Node& screen) {
    auto& years = screen.attach<YearButtonsTruckSelection>();
    // These ranges repeat the first restaurants in firstOfYear: 1, 9, 14 and 25. A change to one
    // has to be made in the other, or a button would lead to restaurants it does not name.
    constexpr const char* ranges[] = {"1–8", "9–13", "14–24", "25–44"};
    for (int i = 0; i < 4; ++i) {
        // The buttons stand 122 apart and are 116 wide, which leaves a gap of 6: 142, 264, 386 and
        // 508.
        Button& button = addButton(screen, ranges[i], "grey", {142 + 122 * float(i), -40}, {116, 52});
        button.node().setAnchor({0, 1});
        button.clicked.add([&years, i] { years.JumpToYear(i); });
        // The place in this vector is the year's number, as used by JumpToYear and
        // TurnOnActiveYearButtonSprite.
        years.YearButtonImage.push_back(button.node());
    }
}

static void buildRestaurants(Node& screen) {
    screen.stretch();
    // appear() fades the whole screen through this group and cannot do without it.
    screen.attach<Group>();
    auto& tabs = screen.attach<AllTruckTabInitializer>();
    screen.attach<PlayNewTruckUnlockParticles>();
    // onEnable of the list uses this and ScrollRect_ without a check, so both have to be set
    // before the screen is enabled.
    tabs.otherPopup = screen.attach<OtherPopup>();
    tabs.otherPopup->BackCloseEvent = [&tabs] { tabs.LoadLevelScreenByCloseButton(); };
    addSquare(screen);

    Node& row = screen.add("Cards", {0, -58}, {0, 430});
    // The anchors stretch the row over the width of the screen. MoveToCurrentTruckNumber takes
    // half of that width to put a restaurant in the middle.
    row.setAnchors({0, .5f}, {1, .5f});
    auto& list = row.attach<RecycledList>();
    list.vertical = false;
    list.cellSize = {248, 430};
    list.gap = 8;
    // Building makes a cell's parts, filling gives them an index. What differs between restaurants
    // therefore belongs in SetCell, not in buildCell.
    list.buildCell = buildCell;
    list.fillCell = [&tabs](Node& cell, int index) { tabs.SetCell(cell, index); };
    tabs.ScrollRect_ = list;

    Node& ribbon = addFrame(screen, "ribbon_orange", {0, -118}, {400, 78});
    ribbon.setAnchor({.5f, 1});
    ribbon.attach<FadesBehind>(1);
    addLabel(ribbon, words("Restaurants"), style::heading(36), {0, 6}, {290, 50});
    Button& back = addButton(screen, {}, "orange", {42, -40}, {56, 56}, "back");
    back.node().name = "Back";
    back.node().setAnchor({0, 1});
    back.clicked.add([&tabs] { tabs.LoadLevelScreenByCloseButton(); });
    addBalances(screen);
    addYears(screen);
}

static void buildNote(Node& note) {
    note.setSize({230, 68});
    note.setPosition({0, 20});
    // GenerateMessage asks the copied note for this component and hands it the text, so it must
    // sit on the note's top node.
    auto& it = note.attach<DownloadAlreadyRunningPop>();
    addFrame(note, "toast", {}, note.size());
    it.Message = addLabel(note, {}, style::body(20), {0, 3}, {196, 44});
}

// GenerateMessage copies the note by the name "Map/Note", so renaming it here means renaming it
// there.
static const TemplateDefinition templates[] = {{"Map/Restaurants", buildRestaurants}, {"Map/Note", buildNote}};
