// The small parts that many screens share.
#include <gtest/gtest.h>

#include <chrono>

#include "platform/doors/preferences.h"
#include "platform/ui/ui.h"
#include "settings/faq.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/purchase_animations.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/pointing_hand.h"
#include "shell/widgets/sliding_panels.h"
#include "steps.h"

namespace {

// Checks small shared interface parts by driving them frame by frame over an offscreen drawing.
// The Widgets fixture loads the bare scene defined here, and its tests copy templates or build
// nodes under the root, start an animation or press something, let step pass a counted number of
// frames, and read back the state. The tests for the text reader and for the free place call the
// code directly and need no scene.
const SceneDefinition widgetsScene{"Widgets test", [](Node& scene) {
                                       scene.attach<Screen>();
                                       scene.attach<Plain>(Color::hex(0x8fc7b0));
                                       copyTemplate("UI/CommonCanvas", &scene);
                                   }};

struct Widgets : testing::Test {
    Widgets() {
        Preferences::open(":memory:");
        Drawing::openOffscreen({});
        Scenes::load("Widgets test");
        step(3);
    }
    static void picture(const std::string& name) {
        const char* folder = std::getenv("PICTURES");
        if (folder) Drawing::save(std::string(folder) + "/" + name + ".png");
    }
};

}  // namespace

TEST_F(Widgets, AnswersQuestions) {
    auto& faq = copyTemplate("UI/FAQ", &Scenes::root())->need<FAQPanelController>();
    faq.OpenPanel();
    step(60);
    // Gives one sign per question, x where its second child is active, so "-x-" means the middle
    // answer is open. The length follows the heading now shown.
    auto unfolded = [&] {
        std::string all;
        for (Node* question : faq.content->children()) all += question->child(1).activeSelf() ? "x" : "-";
        return all;
    };
    ASSERT_EQ(faq.SelectionContent->childCount(), 5);
    EXPECT_EQ(unfolded(), "---");
    faq.ShowTextField(1);
    step(2);
    EXPECT_EQ(unfolded(), "-x-");
    picture("faq");
    faq.ShowTextField(2);
    EXPECT_EQ(unfolded(), "--x");
    faq.ShowTextField(2);
    EXPECT_EQ(unfolded(), "---");
    faq.ShowTextField(0);
    faq.ShowField(1);
    step(2);
    EXPECT_EQ(unfolded(), "--") << "another heading folds all";
}

TEST(FaqText, MatchesQuestionsByTheirPlace) {
    // Three keys stand before two dictionaries, so c finds no partner and is dropped. Within the
    // first, texts are matched by order and not by what stands next to them: the first key takes
    // "1" though it came earlier, and the second finds none left and gets an empty one.
    FAQReader faq(
        "<plist><dict><key>a</key><key>b</key><key>c</key>"
        "<dict><string>1</string><key>?</key><key>!</key></dict><dict/></dict></plist>");
    ASSERT_EQ(faq.headings.size(), 2u) << "a heading without a dictionary";
    EXPECT_EQ(faq.headings[0].questions, (std::vector<std::pair<std::string, std::string>>{{"?", "1"}, {"!", ""}}));
    EXPECT_TRUE(FAQReader("<plist><dict>").headings.empty());
}

TEST_F(Widgets, SummariseRewards) {
    auto& summary = copyTemplate("UI/RewardSummary", &Scenes::root())->need<CommonSummaryAnimationView>();
    int gone = 0;
    // The same view shows three rewards and then one, so a card left over from the first round
    // would spoil the count in the second.
    for (size_t count : {3, 1}) {
        std::vector<RewardDataType> rewards(count, {RewardType::NoBurnInfinite, 30, {}});
        summary.OnShowRewardCollectionSummary("Today's rewards", rewards, [&] { ++gone; });
        step(30);
        EXPECT_FALSE(summary.continueButton->interactable);
        step(120);
        picture("summary");
        EXPECT_EQ(summary.rewardsParent->childCount(), int(count));
        summary.continueButton->click();
    }
    EXPECT_EQ(gone, 2);
    summary.OnTapToContinueButtonClick();
    EXPECT_EQ(gone, 2);

    copyTemplate("UI/PurchaseCart", &Scenes::root())
        ->need<CommonPurchaseCardAnimationGenerator>()
        .OnPlayAnimations({{RewardType::Coin, 500, {}}, {RewardType::Key, 1, {}}}, [&] { ++gone; });
    step(55);
    picture("cart");
    step(240);
    EXPECT_EQ(gone, 3);
}

TEST_F(Widgets, LightAndHandLeaveWordsInSight) {
    Node& card = Scenes::root().add("Card", {}, {232, 356});
    const Node& words = addLabel(card, "Open the chest!", style::body(21), {0, 40}, {204, 60}).node();
    EXPECT_LT(addRays(card, {}, 226).siblingIndex(), words.siblingIndex());

    PointingHand& hand = PointingHand::add(Scenes::root());
    hand.node().setActive(true);
    for (Vec2 size : {Vec2{60, 60}, {208, 96}, {290, 80}}) {
        Node& button = addButton(card, {}, "green", {}, size).node();
        hand.pointAt(button);
        step(2);
        // Two demands pull against each other: the hand must leave the middle of the button
        // uncovered, yet its own position must lie within the button.
        EXPECT_FALSE(hand.covered().contains(reachOnScreen(button).middle())) << size.x;
        EXPECT_TRUE(reachOnScreen(button).contains(hand.node().worldPosition())) << "a tap there hits it";
    }
}

// A lesson asks for its words' place in every frame, over a map that is full of words and buttons.
TEST(FreePlace, IsTheNearestAndFoundAtOnce) {
    const Rect room{{0, 0}, {1000, 600}}, wanted{{400, 200}, {100, 100}};
    EXPECT_EQ(freePlace(wanted, room, {}).corner, wanted.corner);
    // The obstacle spans 450 to 750 across the full height. Ending at 450 moves the wanted place
    // by 50, from 400 to 350, while passing on the other side would take 350.
    EXPECT_EQ(freePlace(wanted, room, {{{450, 0}, {300, 600}}}).corner, Vec2(350, 200));
    EXPECT_EQ(freePlace(wanted, room, {{{0, 0}, {1000, 280}}}).corner, Vec2(400, 280));
    // A strip 50 wide stays free, too narrow for 100. At 900, the furthest the room allows, half
    // the place is covered, and moving up or down would gain nothing, so 200 stays.
    EXPECT_EQ(freePlace(wanted, room, {{{0, 0}, {950, 600}}}).corner, Vec2(900, 200)) << "where it covers least";

    std::vector<Rect> crowd;
    for (int i = 0; i < 300; ++i) crowd.push_back({{float(i), 320.f + float(i % 200)}, {40, 30}});
    const auto start = std::chrono::steady_clock::now();
    for (int frame = 0; frame < 60; ++frame) EXPECT_EQ(freePlace(wanted, room, crowd).corner, wanted.corner);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

TEST_F(Widgets, LightStaysOnItsPanel) {
    // The panel is 400 high, so its edge lies 200 below its position. The rays hang from a point
    // 150 below, and the clip must cut them more than 15 short of that edge.
    Node& panel = addPanel(Scenes::root(), "Prize", "red", {600, 400}, {});
    const Node& rays = addRays(panel.add("Claim", {0, -150}), {}, 300);
    const auto light = std::ranges::find(Drawing::shown(), &rays, &Drawing::Shown::node);
    EXPECT_GT(light->clip.corner.y, panel.position().y - 200 + 15) << "over the frame";
}

TEST_F(Widgets, PopupsComeAndGoInAPausedGame) {
    // With the game's time held, the forty frames below still have to finish an opening, so the
    // animation can't depend on that time.
    holdTime("test");
    Node& popup = Scenes::root().build("Popup", [](Node& node) {
        node.setActive(false);
        node.attach<IN_OUT_Pop>();
        node.add("Panel");
    });
    std::string told;
    auto& it = *popup.get<IN_OUT_Pop>();
    it.InAnimation([&] { told += "open "; }, [&] { told += "closed "; });
    step(40);
    EXPECT_EQ(told, "open ");
    it.OutEffectAnim();
    // Five frames leave the closing unfinished. Opening again must call it off together with its
    // callback, which is why "closed " is missing from the text at the end.
    step(5);
    it.InAnimation([&] { told += "again "; }, [&] { told += "gone "; });
    step(40);
    EXPECT_TRUE(popup.active()) << "the closing was called off";
    it.OutEffectAnim();
    it.OutEffectAnim();
    step(40);
    EXPECT_FALSE(popup.active());
    EXPECT_EQ(told, "open again gone ");
}

TEST_F(Widgets, PartsOfAPopupComeInTurn) {
    Node& node = Scenes::root().build("Popup", [](Node& it) {
        it.setActive(false);
        auto& popup = it.attach<IN_OUT_Pop>();
        Node& panel = it.add("Panel");
        for (int i = 0; i < 3; ++i) popup.AffectableObject.push_back(panel.add("Part"));
        popup.AffectableObject[1]->setActive(false);
        popup.RotateObjects = {panel.add("Wheel")};
        popup.ButtonObjects = {panel.add("Button")};
        // The frame is a sibling of the popup, so hiding the popup doesn't hide it; it has to be
        // switched off for itself.
        popup.OutSideParentObject = it.parent()->add("Frame");
        popup.WaitFactor = .2f;
    });
    auto& popup = node.need<IN_OUT_Pop>();
    popup.InAnimation();
    step(6);
    EXPECT_GT(popup.AffectableObject[0]->scale().x, 0);
    EXPECT_EQ(popup.AffectableObject[2]->scale().x, 0);
    step(60);
    for (auto& part : {popup.AffectableObject[2], popup.RotateObjects[0], popup.ButtonObjects[0]})
        EXPECT_EQ(part->scale(), (Vec2{1, 1}));
    EXPECT_EQ(popup.RotateObjects[0]->rotation(), 0);
    popup.OutEffectAnim();
    step(20);
    EXPECT_FALSE(node.active() || popup.OutSideParentObject->active());
}

TEST_F(Widgets, TabsHideOnceAtATime) {
    auto& tab = Scenes::root().add("Tab", {20, 30}).attach<TabTBLRHideShowAnimation>();
    // The 200 is a place and not a distance: from 20 the tab goes to -200, not to -180, and its
    // other coordinate stays at 30.
    tab.SetTargetPos(TabTBLRHideShowAnimation::Left, 200);
    tab.HideTab();
    tab.ShowTab();  // too soon
    step(20);
    EXPECT_TRUE(tab.isHidden);
    EXPECT_EQ(tab.node().position(), (Vec2{-200, 30}));
    tab.ShowTab();
    step(20);
    EXPECT_EQ(tab.node().position(), (Vec2{20, 30}));
}

TEST_F(Widgets, OfTheMapsDotsTheMostUrgentCalls) {
    Node& map = Scenes::root().add("Map");
    Node& gift = addWaitingDot(map, {}, WaitingDot::anyTime);
    Node& day = addWaitingDot(map, {}, WaitingDot::today);
    Node& prize = addWaitingDot(map, {}, WaitingDot::soonOver);
    // A dot counts as calling while its scale is above 1. This fails both when the expected dot is
    // still and when another one calls as well.
    auto onlyCalls = [&](const Node& calling) {
        step(10);
        return std::ranges::all_of(map.children(),
                                   [&](const Node* dot) { return (dot->scale().x > 1) == (dot == &calling); });
    };
    gift.setActive(true);
    EXPECT_TRUE(onlyCalls(gift));
    prize.setActive(true);
    day.setActive(true);
    EXPECT_TRUE(onlyCalls(prize));
    prize.setActive(false);
    EXPECT_TRUE(onlyCalls(day));
    day.destroy();
    EXPECT_TRUE(onlyCalls(gift));
}
