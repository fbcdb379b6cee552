// The small parts that many screens share.
#include <gtest/gtest.h>

#include "platform/doors/preferences.h"
#include "platform/ui/ui.h"
#include "settings/faq.h"
#include "shell/rewards/purchase_animations.h"
#include "shell/spare/layout_helpers.h"
#include "shell/spare/recyclable_list.h"
#include "shell/spare/themes.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/sliding_panels.h"
#include "steps.h"

namespace {

const SceneDefinition place{"Widgets test", [](Node& scene) {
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

TEST_F(Widgets, PopupsComeAndGoInAPausedGame) {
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

TEST_F(Widgets, FramesFollowTheirContent) {
    Node& frame = Scenes::root().add("Frame", {}, {10, 80});
    auto& maintainer = frame.attach<ScrollMaintainer>();
    maintainer.ScrollParent = frame;
    maintainer.scrollRect = addScroll(frame, {}, {10, 80}, true);
    for (auto [content, length, scrolls] :
         {std::tuple{40.f, 150.f, false}, {999.f, 999.f, false}, {1000.f, 999.f, true}}) {
        maintainer.scrollRect->content->setSize({content, 0});
        maintainer.UpdateScroll();
        EXPECT_EQ(frame.size().x, length);
        EXPECT_EQ(maintainer.scrollRect->horizontal, scrolls);
    }

    Node& follower = Scenes::root().add("Follower", {}, {5, 5});
    auto& size = follower.attach<ContentSizeFollower>();
    size.targetRectTransform = frame;
    size.isChangeWidth = true;
    size.minMaxWidthClamp = {100, 300};
    ContentSizeFollower::RaiseOnSizeChange();
    EXPECT_EQ(follower.size(), (Vec2{300, 5}));
}

TEST_F(Widgets, TabsHideOnceAtATime) {
    auto& tab = Scenes::root().add("Tab", {20, 30}).attach<TabTBLRHideShowAnimation>();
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

TEST_F(Widgets, ThemesChangeWhatTheyHave) {
    auto& it = Scenes::root().add("Tab").attach<ThemeChanger>();
    it.TextComponent = it.node().add("Text").attach<Label>("Tab");
    it.ImageComponent = it.node().add("Frame").attach<Frame>("card_white");
    it.theameDataList = {{"card_cream", Color::hex(0xff0000), {}, {}}, {"card_gold", {0, 0, 0, 0}, {}, {}}};
    auto frame = [&] { return it.node().find("Frame")->need<Frame>().sprite; };
    it.SetTheme(0);
    it.SetTheme(1);
    EXPECT_EQ(frame(), "card_gold");
    EXPECT_EQ(it.TextComponent->style.color, Color::hex(0xff0000)) << "a colour without alpha changes none";
    it.SetTheme(2);
    EXPECT_EQ(frame(), "card_gold");
}

TEST_F(Widgets, ListsBeginAnewWhenTheyAreShown) {
    struct List : VerticleRecyclableScrollView {
        int GetListCount() const override { return 50; }
        void BuildCell(Node&) override {}
        void SetCell(Node& cell, int index) override { cell.name = std::to_string(index); }
    };
    Node& node = Scenes::root().build("List", [](Node& it) {
        it.setSize({500, 100});
        it.attach<List>().cellSize = {100, 100};
    });
    auto& list = node.need<List>();
    list.list().show(30);
    step(2);
    EXPECT_TRUE(list.list().cell(30));
    EXPECT_LE(list.list().scroll().content->childCount(), 7) << "only what can be seen";
    node.setActive(false);
    node.setActive(true);
    step(2);
    EXPECT_EQ(list.list().cell(0)->name, "0");
}
