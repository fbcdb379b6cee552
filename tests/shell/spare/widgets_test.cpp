// Widgets that no screen has: how they move, and what they tell when they have arrived.
#include <gtest/gtest.h>

#include "core/state/reward.h"  // IWYU pragma: keep
#include "level/spare/level_parts.h"
#include "platform/doors/preferences.h"
#include "platform/ui/ui.h"
#include "shell/spare/button_effects.h"
#include "shell/spare/in_out_popup.h"
#include "shell/spare/item_mover.h"
#include "shell/spare/layout_helpers.h"
#include "shell/spare/object_animations.h"
#include "shell/spare/recyclable_list.h"
#include "shell/spare/screen_fitting.h"
#include "shell/spare/sliding_panels.h"
#include "shell/spare/small_things.h"
#include "shell/spare/tab_bar.h"
#include "shell/spare/themes.h"
#include "steps.h"

namespace {

// Sets up widgets in code, starts their motion and compares places, scales and texts after a fixed
// number of steps. Those numbers belong to the length of each motion: some checks fall in the
// middle of one, to show that nothing is told or finished too early. The fixture gives an empty
// save in memory and an offscreen drawing. Where a widget acts as soon as it is enabled, its
// fields are filled inside build().
struct WidgetMotions : testing::Test {
    WidgetMotions() {
        Preferences::open(":memory:");
        Drawing::openOffscreen({});
    }
    // Member initialisers run before the constructor's body, so this node exists before the save
    // and the drawing are opened.
    Node& screen = Scenes::root().build("Screen", [](Node& node) { node.attach<Screen>(); });
};

std::string shown(const std::vector<Ref<Node>>& nodes) {
    std::string all;
    for (auto& node : nodes) all += node->activeSelf() ? "x" : "-";
    return all;
}

}  // namespace

// Only the coordinate along the way changes. From (20, 30) the panel goes 200 up, down or right
// and 400 to the left, not the 300 given as slideDistance; the way back must end exactly where it
// began.
TEST_F(WidgetMotions, PanelsSlideOutAndBack) {
    struct {
        SlideAnimation::SlideDirection way;
        Vec2 out;
    } cases[] = {{SlideAnimation::up, {20, 230}},
                 {SlideAnimation::down, {20, -170}},
                 {SlideAnimation::left, {-380, 30}},
                 {SlideAnimation::right, {220, 30}}};
    for (auto& it : cases) {
        auto& panel = screen.add("Panel", {20, 30}).attach<SlideAnimation>();
        panel.slideDirection = it.way;
        panel.slideDistance = 300;
        panel.PlaySlideAnimation(true);
        step(25);
        EXPECT_EQ(panel.node().position(), it.out) << it.way;
        panel.PlaySlideAnimation(false);
        step(25);
        EXPECT_EQ(panel.node().position(), (Vec2{20, 30})) << it.way;
    }
}

TEST_F(WidgetMotions, TheTabBarMakesRoomForTheChosenPage) {
    Node& bar = screen.build("Bar", [](Node& node) {
        auto& tabs = node.attach<TabsHandler>();
        // The order matters: places() reads these ten as children 0 to 9, tabs and separators by
        // turns and the highlight last. The icons are added after them.
        for (auto part : {&TabsHandler::ShopButton, &TabsHandler::ShopButtonSeperator, &TabsHandler::InboxButton,
                          &TabsHandler::InboxButtonSeperator, &TabsHandler::MapButton, &TabsHandler::MapButtonSeperator,
                          &TabsHandler::SocialButton, &TabsHandler::SocialButtonSeperator,
                          &TabsHandler::LeaderboardButton, &TabsHandler::Highlight})
            tabs.*part = node.add("Part");
        for (int i = 0; i < 5; ++i) {
            tabs.mainIcons.push_back(node.add("Icon"));
            tabs.mainIcons.back()->attach<Plain>(Color{});
        }
        // With this factor the places come out as multiples of 50, once rounded.
        tabs.multiplyBecauseOfUI = 100 / 1.925f;
    });
    auto& tabs = bar.need<TabsHandler>();
    step(30);
    auto places = [&] {
        std::vector<int> all;
        for (int i = 0; i < 10; ++i) all.push_back(int(std::lround(bar.child(i).position().x)));
        return all;
    };
    EXPECT_EQ(places(), (std::vector{-250, -200, -150, -100, 0, 100, 150, 200, 250, 0}));
    // Pages beyond either end are held at the first or the last. The chosen tab keeps 100 to the
    // separators beside it and the others 50: with the first chosen, it stands at -200 with its
    // separator at -100, and the highlight goes to -200 too.
    tabs.SlideToPosition(-9);
    step(30);
    EXPECT_EQ(places(), (std::vector{-200, -100, -50, 0, 50, 100, 150, 200, 250, -200}));
    tabs.SlideToPosition(7);
    step(30);
    EXPECT_EQ(places(), (std::vector{-250, -200, -150, -100, -50, 0, 50, 100, 200, 200}));

    // The second choice comes while the first icon is still rising. That icon has to come down
    // again, so that only icon 1 ends at 80.
    tabs.SelectBottomTab(3);
    step(5);
    tabs.SelectBottomTab(1);
    step(30);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(tabs.mainIcons[size_t(i)]->position().y, i == 1 ? 80 : 0) << i;
}

TEST_F(WidgetMotions, CoinsAndStarsLand) {
    auto& mover = screen.add("Mover").attach<ItemMover>();
    for (int i = 0; i < 3; ++i) mover.coins.push_back(mover.node().add("Coin"));
    mover.hitParticle = mover.node().add("Hit").attach<Particles>("stars");
    mover.coinSpawnPosBase = mover.node().add("Start", {100, 100});
    int landed = 0;
    mover.MoveItem(ItemToMove::Diamond, {}, {50, 50}, [&] { ++landed; }, .1f, 1, 1, Ease::linear);
    step(10);
    EXPECT_EQ(landed, 0) << "only coins fly";
    mover.MoveItem(ItemToMove::Coin, {}, {50, 50}, [&] { ++landed; }, .1f, 1, .5f, Ease::linear);
    step(10);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(mover.hitParticle->node().worldPosition(), (Vec2{50, 50}));
    mover.SpawnAndMoveStar({-50, 0}, [&] { ++landed; });
    // The star takes between 62 and 66 steps; the callback may come only after its turning, not
    // when it reaches its place.
    step(62);
    EXPECT_EQ(landed, 1) << "it still turns";
    step(4);
    EXPECT_EQ(landed, 2);
    EXPECT_EQ(mover.hitParticle->node().worldPosition(), (Vec2{-50, 0}));
    EXPECT_FALSE(mover.coins[0]->active());

    // The coins are handed out in turn, and the fourth request gets the first one again.
    for (int i : {0, 1, 2, 0}) EXPECT_EQ(mover.GetRewardItem(ItemToMove::Coin), mover.coins[size_t(i)].get());
    EXPECT_EQ(ItemMover::DigitArr(907), (std::vector{9, 0, 7}));
    EXPECT_EQ(ItemMover::DigitArr(0), std::vector{0});
    // The sign stays on every digit.
    EXPECT_EQ(ItemMover::DigitArr(-12), (std::vector{-1, -2}));
}

TEST_F(WidgetMotions, ButtonsTellOfATapOnce) {
    // Each case taps twice, the second time while the first animation may still run. A finger that
    // strays 10 still taps, at 11 it doesn't. Normally the second tap is swallowed; with
    // reanimateOnPress both count. With executeAfterAnimation nothing is told at first, and one
    // tap at the end.
    struct {
        float strayed;
        bool again, after;
        int early, late;  // taps told of at once, and in the end
    } cases[] = {{10, false, false, 1, 1}, {11, false, false, 0, 0}, {0, false, true, 0, 1}, {0, true, false, 2, 2}};
    for (auto& it : cases) {
        Node& node = screen.add("Button", {}, {200, 100});
        node.attach<Plain>(Color{}).catchesTouch = true;
        // The button's own shrinking is off, so that only the effect under test moves it.
        node.attach<Button>().shrinks = false;
        auto& effect = node.attach<ButtonClickEffect>();
        effect.reanimateOnPress = it.again;
        effect.executeAfterAnimation = it.after;
        int told = 0;
        effect.onClicked.add([&] { ++told; });
        step(2);
        for (int taps = 0; taps < 2; ++taps) {
            Input::press({});
            step();
            Input::move({it.strayed, 0});
            Input::release();
            step(2);
        }
        EXPECT_EQ(told, it.early) << it.strayed;
        step(30);
        EXPECT_EQ(told, it.late) << it.strayed;
        // The next button lies in the same place, so this one has to be gone before the next
        // press.
        node.destroy();
        step();
    }
}

TEST_F(WidgetMotions, ThingsComeAndGo) {
    Node& big = screen.build("Big", [](Node& node) { node.attach<ButtonScaleBig>(); });
    // This one removes its whole node when it has shrunk, hence a Ref that can be asked
    // afterwards; the growing one removes only itself and leaves the node at full scale.
    Ref<Node> small = screen.build("Small", [](Node& node) { node.attach<ButtonScaleSmall>(); });
    EXPECT_EQ(big.scale(), Vec2{});
    step(60);
    EXPECT_EQ(big.scale(), (Vec2{1, 1}));
    EXPECT_FALSE(big.get<ButtonScaleBig>());
    EXPECT_FALSE(small);

    auto& menu = screen.add("Menu").attach<LevelSceneMenuAnimation>();
    for (int i = 0; i < 3; ++i) menu.blockTransforms.push_back(menu.node().add("Block"));
    menu.harvestItem = menu.node().add("Harvest");
    // The second click comes while the menu is folding and must be ignored, or it would unfold it
    // again.
    menu.isMenuOpen = true;
    menu.Menu_ButtonClicked();
    menu.Menu_ButtonClicked();
    step(12);
    EXPECT_FALSE(menu.isMenuOpen || menu.isAnimating) << "folded once";
    EXPECT_EQ(menu.blockTransforms[2]->scale(), Vec2{});

    Node& pulse = screen.add("Pulse");
    auto& animation = pulse.attach<ItemAnimation>();
    animation.startSize = {.5f, .5f};
    animation.speed = 4;
    step(8);
    // After 8 steps the pulse is on its way up; after 28 it is back at its start size and has
    // switched itself off.
    EXPECT_GT(pulse.scale().x, .7f);
    step(20);
    EXPECT_EQ(pulse.scale(), (Vec2{.5f, .5f}));
    EXPECT_FALSE(animation.enabled());
}

TEST_F(WidgetMotions, APopupLeavesAfterItsParts) {
    holdTime("test");
    Node& dark = screen.add("Dark");
    // The popup has to move although time is held. It stands at scale zero as soon as it is built,
    // so it never shows at full size before it grows. Closing the main one takes its part and the
    // dark background with it.
    Node& node = screen.build("Popup", [&](Node& it) {
        auto& popup = it.attach<PopUpInOutAnimation>();
        popup.isMainPop = popup.animateOnEnable = true;
        popup.backgroundBlackImage = dark.attach<Plain>(Color{});
        popup.SubChilds = {it.add("Part").attach<PopUpInOutAnimation>()};
    });
    auto& popup = node.need<PopUpInOutAnimation>();
    EXPECT_EQ(node.scale(), Vec2{});
    step(20);
    EXPECT_EQ(node.scale(), (Vec2{1, 1}));
    EXPECT_EQ(popup.backgroundBlackImage->color, popup.bgColor);
    popup.SubChilds[0]->ClosePanel();
    step(20);
    EXPECT_TRUE(popup.SubChilds[0]->node().active()) << "a part doesn't close by itself";
    popup.ClosePanel();
    step(20);
    EXPECT_FALSE(node.active() || dark.active());
}

TEST_F(WidgetMotions, GridsHideWhatTheLastRowLacks) {
    struct Grid : GridSupportVerticleRecyclableScrollView {
        int GetListCount() const override { return 7; }
        void BuildCell(Node&) override {}
        void SetCell(Node& cell, int index) override { cell.name = std::to_string(index); }
    };
    // Seven entries in three columns make three rows. The cell at row 1, child 2 has index 1 * 3 +
    // 2 = 5, and the last row shows entry 6 and hides its other two.
    Node& node = screen.build("Grid", [](Node& it) {
        it.setSize({400, 400});
        auto& grid = it.attach<Grid>();
        grid.cellSize = {100, 100};
        grid.coloumnCount = 3;
    });
    step(2);
    RecycledList& list = node.need<RecycledList>();
    ASSERT_TRUE(list.cell(2));
    EXPECT_FALSE(list.cell(3));
    EXPECT_EQ(list.cell(1)->child(2).name, "5");
    EXPECT_EQ(list.cell(2)->child(0).name, "6");
    EXPECT_EQ(shown({list.cell(2)->child(0), list.cell(2)->child(1), list.cell(2)->child(2)}), "x--");
}

TEST_F(WidgetMotions, LabelsGrowUpToALimit) {
    Node& node = screen.build("Words", [](Node& it) {
        it.attach<Label>("Short");
        it.attach<MaxWidthUIConstraint>().maxWidth = 200;
    });
    const Vec2 small = node.size();
    EXPECT_LT(small.x, 200);
    node.need<Label>().set("A message that is far too long for a single line");
    // The new text alone isn't enough: the limit is applied when the refresh is raised. Beyond 200
    // the label wraps, so it grows in height instead.
    LayoutRefresher::RaiseOnLayoutRefresh();
    EXPECT_EQ(node.size().x, 200);
    EXPECT_GT(node.size().y, 1.5f * small.y);

    Node& rich = screen.build("Rich", [](Node& it) {
        auto& tags = it.attach<TMPMultiMaterialFont>();
        tags.stringTargetText = it.attach<Label>();
        // The placeholders go in pairs, an opening and a closing tag for each entry: {0} and {1}
        // belong to the first, {2} and {3} to the second.
        tags.targetTextStringFormat = "{0}Get{1} it {2}now{3}";
        tags.richTextTMPTagDatas = {{"<color=green>", "</color>"}, {"<size=40>", "</size>"}};
    });
    EXPECT_EQ(rich.need<Label>().text(), "<color=green>Get</color> it <size=40>now</size>");
}

TEST_F(WidgetMotions, ThingsStayInsideTheSafeArea) {
    Drawing::setSafeMargins(60, 0, 60, 0);
    // The checkers stand 50 to either side, so 458 puts the outer one at 508, which with the
    // margin of 60 makes 568. What already lies inside isn't moved.
    for (auto [from, to] : {std::pair(-560.f, -458.f), {0.f, 0.f}, {560.f, 458.f}}) {
        auto& skip = screen.add("Skip", {from, 0}, {100, 40}).attach<ScreenInSideSetter>();
        skip.BoundCheckers = {skip.node().add("Left", {-50, 0}), skip.node().add("Right", {50, 0})};
        step(2);
        EXPECT_EQ(skip.node().position().x, to) << from;
    }
}

TEST_F(WidgetMotions, TheCameraMakesRoomForAnUprightPanel) {
    Drawing::resize({600, 1000});
    auto& camera = Scenes::root().add("Camera").attach<Camera>();
    auto& foot = Scenes::root().add("Foot");
    // The view is worked out as soon as the controller is built, as no step follows. At 600 by
    // 1000 the width is 1.2 times the camera's size, so a width of 700 needs 700 / 1.2, about 583,
    // and 140 are added to that.
    Scenes::root().build("Controller", [&](Node& node) {
        auto& it = node.attach<CameraController>();
        it.CurrentMainCamera = camera;
        it.BottomPanel = foot;
    });
    using Now = CameraStaticValues;
    EXPECT_NEAR(Now::Width, 2 * Now::OrtographicSize * .6f, .1f);
    EXPECT_NEAR(Now::OrtographicSize, 700 / 1.2f + 140, .1f) << "the panel is as wide as the view, and some air";
    EXPECT_NEAR(foot.worldPosition().y, Now::Bottom.y + 75, .1f);
}

TEST_F(WidgetMotions, FramesFollowTheirContent) {
    Node& frame = Scenes::root().add("Frame", {}, {10, 80});
    auto& maintainer = frame.attach<ScrollMaintainer>();
    maintainer.ScrollParent = frame;
    maintainer.scrollRect = addScroll(frame, {}, {10, 80}, true);
    // The frame is never shorter than 150 or longer than 999, and only content beyond 999 makes it
    // scroll.
    for (auto [content, length, scrolls] :
         {std::tuple{40.f, 150.f, false}, {999.f, 999.f, false}, {1000.f, 999.f, true}}) {
        maintainer.scrollRect->content->setSize({content, 0});
        maintainer.UpdateScroll();
        EXPECT_EQ(frame.size().x, length);
        EXPECT_EQ(maintainer.scrollRect->horizontal, scrolls);
    }

    // The frame was left at 999, which the clamp cuts to 300. Height isn't followed, so it stays
    // at 5.
    Node& follower = Scenes::root().add("Follower", {}, {5, 5});
    auto& size = follower.attach<ContentSizeFollower>();
    size.targetRectTransform = frame;
    size.isChangeWidth = true;
    size.minMaxWidthClamp = {100, 300};
    ContentSizeFollower::RaiseOnSizeChange();
    EXPECT_EQ(follower.size(), (Vec2{300, 5}));
}

TEST_F(WidgetMotions, ThemesChangeWhatTheyHave) {
    auto& it = Scenes::root().add("Tab").attach<ThemeChanger>();
    it.TextComponent = it.node().add("Text").attach<Label>("Tab");
    it.ImageComponent = it.node().add("Frame").attach<Frame>("card_white");
    // The second theme has a colour without alpha, so the red of the first remains while the frame
    // changes. Number 2 is past the end of the list and must leave everything as it is.
    it.theameDataList = {{"card_cream", Color::hex(0xff0000), {}, {}}, {"card_gold", {0, 0, 0, 0}, {}, {}}};
    auto frame = [&] { return it.node().find("Frame")->need<Frame>().sprite; };
    it.SetTheme(0);
    it.SetTheme(1);
    EXPECT_EQ(frame(), "card_gold");
    EXPECT_EQ(it.TextComponent->style.color, Color::hex(0xff0000)) << "a colour without alpha changes none";
    it.SetTheme(2);
    EXPECT_EQ(frame(), "card_gold");
}

TEST_F(WidgetMotions, ListsBeginAnewWhenTheyAreShown) {
    struct List : VerticleRecyclableScrollView {
        int GetListCount() const override { return 50; }
        void BuildCell(Node&) override {}
        void SetCell(Node& cell, int index) override { cell.name = std::to_string(index); }
    };
    Node& node = Scenes::root().build("List", [](Node& it) {
        it.setSize({500, 100});
        it.attach<List>().cellSize = {100, 100};
        it.need<List>().topPadding = 40;
        it.need<List>().topObjects = {it.add("Title", {}, {160, 50})};
    });
    auto& list = node.need<List>();
    EXPECT_EQ(list.CellViewRange().y, 2) << "the title takes the room of two";
    // Of 50 entries only a handful of cells may exist, even after a jump to the thirtieth.
    list.list().show(30);
    step(2);
    EXPECT_TRUE(list.list().cell(30));
    EXPECT_GT(list.CellViewRange().x, 25);
    EXPECT_LE(list.list().scroll().content->childCount(), 7) << "only what can be seen";
    // Hiding and showing the list takes it back from entry 30 to the beginning.
    node.setActive(false);
    node.setActive(true);
    step(2);
    EXPECT_EQ(list.list().cell(0)->name, "0");
}

TEST(Shines, GoOnFromTheGivenOne) {
    auto& panel = Scenes::root().add("Panel").attach<CoinDiamondShineLevelPanel>();
    for (int i = 0; i < 3; ++i) panel.AllShines.push_back(panel.node().add("Shine"));
    panel.DiamondsShines = panel.AllShines;
    // Numbers count from 1, and the given shine and those after it light up: 3 of three leaves
    // just the last, and 4 is past the end and lights none. Turning them off, as expected below,
    // leaves the last one lit.
    for (auto [number, expected] : {std::pair(1, "xxx"), {3, "--x"}, {4, "---"}}) {
        for (auto& shine : panel.AllShines) shine->setActive(false);
        panel.TurnOnDiamondsShine(number);
        EXPECT_EQ(shown(panel.AllShines), expected) << number;
    }
    panel.TurnOnDiamondsShine(1);
    panel.TurnOffAllShines();
    EXPECT_EQ(shown(panel.AllShines), "--x");
}
