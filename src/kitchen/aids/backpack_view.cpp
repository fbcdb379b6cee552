// The look of the backpack: its button on the map, cards four in a row, and the popup that explains one.
#include "core/enum_names.h"
#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/time_words.h"
#include "kitchen/aids/backpack.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"

// Shared by the card and the grid, so that both agree. Four across take 592 of the list's 640,
// which leaves room for the gaps.
static constexpr Vec2 cellSize{148, 150};

BoosterBackPackCell& addBackpackCell(Node& list) {
    Node& card = addFrame(list, "card_white", {}, cellSize);
    card.name = "BackpackCell";
    card.need<Frame>().catchesTouch = true;
    auto& cell = card.attach<BoosterBackPackCell>();
    cell.BoosterSprite = addPicture(card, {}, {0, 20}, {84, 84});
    cell.HeaderText = addLabel(card, {}, style::body(20), {0, -44}, {132, 40});
    cell.QuanntityText = addBadge(card, "0", {46, 50}, "green");
    card.attach<Button>().clicked.add([&cell] { cell.OnClick(); });
    // Passes the cell's own values back in, so only what SetInfo looks up can change, such as the
    // quantity.
    keepFresh(card, [&cell] { cell.SetInfo(cell.boosterType, cell.price); });
    return cell;
}

static void buildInfo(Node& node) {
    auto& info = node.attach<BoosterInfoPopupController>();
    info.popup = node.attach<PopOpenCloseAnim>();
    // The title is only a blank to begin with, as OpenPopup sets it for each booster. Closing is
    // routed through ClosePopup so that the banner goes too.
    Node& panel = buildPopupPanel(*info.popup, " ", "purple", {460, 360}, [&info] { info.ClosePopup(); });
    info.panel = panel;
    addRays(panel, {0, 44}, 220);
    info.BoosterImg = addPicture(panel, {}, {0, 44}, {136, 136});
    Node& card = addFrame(panel, "card_white", {0, -98}, {396, 96});
    info.InfoText = addLabel(card, {}, style::body(24), {0, 2}, {364, 76});
}

// Minutes of a free booster run from the moment they are given: beside the backpack the map says which one is free, and
// for how long. Two have room before the levels; when more of them run they take turns.
static void addFreeBoosters(Node& corner) {
    for (const BoosterKind& booster : BoosterKind::beforeLevel()) {
        // The refresh below finds the mark again by this name, so both places must build it alike.
        Node& mark = corner.add(std::string("Free_") + booster.id, {}, {60, 52});
        addPicture(mark, booster.picture(), {0, 7}, {42, 42});
        addLandWords(mark, {}, {0, -18}, 64).node().name = "Time";
    }
    keepFresh(corner, [&corner] {
        constexpr int room = 2, secondsOfTurn = 4;
        auto timeLeft = [](const BoosterKind& booster) {
            return GlobalTimerScript::GetRemainningTime(nameOf(*booster.timer));
        };
        const auto running = int(std::ranges::count_if(BoosterKind::beforeLevel(),
                                                       [&](const BoosterKind& it) { return timeLeft(it).ticks > 0; }));
        // Moves the start on by two places every four seconds. With three running, seconds 0 to 3
        // start at 0 and show the first and second, 4 to 7 start at 2 and show the second and
        // third, 8 to 11 start at 4 and show the first and third.
        int place = running > room ? int(realTime()) / secondsOfTurn * room : 0;
        for (const BoosterKind& booster : BoosterKind::beforeLevel()) {
            Node& mark = corner.at(std::string("Free_") + booster.id);
            const TimeSpan left = timeLeft(booster);
            // The && lets only running boosters take a place, and keeps the remainder from being
            // computed with a running of 0 when none is.
            mark.setActive(left.ticks > 0 && place++ % running < room);
            mark.at("Time").need<Label>().set(timeLeftText(left));
        }
    });
}

static void buildBackpack(Node& node) {
    auto& backpack = node.attach<BoosterBackPackPopupController>();
    backpack.panel = node.attach<PopOpenCloseAnim>();
    // Takes in every kind, locked or not, with a price of 0; SetBoosters sorts out the locked ones
    // when the list is filled.
    for (const BoosterKind& booster : BoosterKind::all()) backpack.boosterInfos.push_back({booster.reward});
    Node& panel = buildPopupPanel(*backpack.panel, words("Backpack"), "purple", {720, 440});
    Scroll& list = addScroll(panel, {-4, -12}, {640, 340});
    auto& grid = list.content->attach<Layout>(Layout::grid, 10.f, 6.f);
    grid.cell = cellSize;
    grid.fit = true;
    addScrollBar(list);
    backpack.scrollView = list;
    buildInfo(node.add("Booster info"));

    // The button goes into the map's corner instead of the popup, so this node must already have a
    // parent when it is built.
    Node& corner = *node.parent()->needBelow<MainUIHolder>().LeftBottom;
    Button& open = addButton(corner, {}, "brown", {-2, -4}, {52, 52}, "bag");
    open.node().name = "Backpack";
    // Holds a reference to a component on another node, so the backpack has to live as long as the
    // button can be pressed.
    open.clicked.add([&backpack] { backpack.OpenPopup(); });
    addFreeBoosters(corner);
}
static const TemplateDefinition backpack{"Map/Backpack", buildBackpack};
