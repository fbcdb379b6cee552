// Popups: one at a time on the screen, the back key, the dimming backgrounds.
#include "shell/popups/popup.h"

#include <gtest/gtest.h>

#include "platform/doors/preferences.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup_stack.h"
#include "steps.h"

namespace {

// Checks how popups share the screen, the back key and the dimming backgrounds. The scene holds
// the common canvas; a test makes popups named by one letter, opens and closes them, and reads the
// outcome as a string of letters from back to front. Forty steps let an animation finish, while 3,
// 5 or 8 land in the middle of one, where a second call is most likely to upset the order. The
// panels and backgrounds lie on the shared canvas, so whatever a popup leaves there would remain
// for the next one.
const SceneDefinition popupsScene{"Popups test", [](Node& scene) { copyTemplate("UI/CommonCanvas", &scene); }};

struct Popups : testing::Test {
    Popups() {
        Preferences::open(":memory:");
        Scenes::load("Popups test");
        step(3);
    }
    static PopOpenCloseAnim& make(std::string name, bool stacked = true) {
        PopOpenCloseAnim* popup;
        Scenes::root().build(std::move(name), [&](Node& node) {
            popup = &node.attach<PopOpenCloseAnim>();
            // With true, a popup hides while a newer one is open and comes back after it. With
            // false, several stand on the screen together.
            popup->IsAutoClose = stacked;
            buildPopupPanel(*popup, "Title", "blue", {500, 300});
        });
        return *popup;
    }
    static std::string shown() {  // from back to front
        std::string names;
        for (Node* panel : Scenes::find("PopTargetCanvas")->children())
            if (panel->active() && panel->name.ends_with(" panel")) names += panel->name[0];
        return names;
    }
    static int dimmed() {
        int count = 0;
        // There are four backgrounds, BlackBG0 to BlackBG3. One counts as dimmed while it catches
        // touches; the flag adds 0 or 1 to the sum.
        for (char digit = '0'; digit < '4'; ++digit)
            count += Scenes::find(std::string("BlackBG") + digit)->need<Graphic>().catchesTouch;
        return count;
    }
    static void back() {
        Input::pressBack();
        // Also longer than the half second in which another press is ignored, so each call counts
        // as a press of its own.
        step(40);
    }
};

}  // namespace

TEST_F(Popups, OneIsShownAtATime) {
    auto &a = make("A"), &b = make("B"), &c = make("C");
    a.OpenPanel();
    step(40);
    EXPECT_EQ(shown(), "A");
    b.OpenPanel();
    step(40);
    EXPECT_EQ(shown(), "B") << "A waits behind it";
    c.OpenPanel();
    step(40);
    // b is closed while c hides it. It has to leave the order without appearing, so that closing c
    // leads straight back to A.
    b.ClosePanel();  // hidden as it is
    step(40);
    EXPECT_EQ(shown(), "C");
    c.ClosePanel();
    step(40);
    EXPECT_EQ(shown(), "A");
    EXPECT_EQ(dimmed(), 1);
    a.ClosePanel();
    step(40);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(dimmed(), 0);
    a.OpenPanel();
    step(40);
    EXPECT_EQ(shown(), "A") << "and opens again";
}

TEST_F(Popups, TheBackKeyClosesTheNewest) {
    auto &exit = make("E", false), &a = make("A", false), &b = make("B", false);
    a.OpenPanel();
    b.OpenPanel();
    // Opened last, yet closed last: the back key first takes B, then A, and only then this one.
    exit.IsExitPopup = true;
    exit.OpenPanel();
    step(40);
    EXPECT_EQ(dimmed(), 3);
    back();
    EXPECT_EQ(shown(), "AE");
    back();
    EXPECT_EQ(shown(), "E") << "the question before leaving comes last";
    Input::setEnabled(false);
    // With input disabled the back key is dead as well, so E stays.
    back();
    EXPECT_EQ(shown(), "E");
    Input::setEnabled(true);
    back();
    EXPECT_EQ(shown(), "");

    a.OpenPanel();
    b.OpenPanel();
    step(40);
    Input::pressBack();
    step(5);
    Input::pressBack();
    step(40);
    EXPECT_EQ(shown(), "A") << "two presses within half a second are one";
}

TEST_F(Popups, OpenAndCloseWhileTheGameIsPaused) {
    // Step still moves the popups while time is held, so their animations must not depend on the
    // time that the pause stops.
    holdTime("test");
    auto& a = make("A");
    a.OpenPanel();
    step(40);
    EXPECT_EQ(a.MyPanel->scale(), Vec2(1, 1));
    EXPECT_EQ(a.MyCanvasGroup->alpha, 1);
    a.ClosePanel();
    step(40);
    EXPECT_EQ(shown(), "");
}

TEST_F(Popups, ACloseDuringTheOpeningFollowsIt) {
    auto &a = make("A"), &b = make("B");
    a.OpenPanel();
    step(3);
    // Only 3 steps into the opening. The close must neither be lost nor leave the panel half open.
    a.ClosePanel();
    step(60);
    EXPECT_EQ(shown(), "");
    a.OpenPanel();
    step(3);
    b.OpenPanel();  // covers A before that is there
    step(60);
    EXPECT_EQ(shown(), "B");
    b.ClosePanel();
    step(60);
    EXPECT_EQ(shown(), "A");
}

TEST_F(Popups, OneThatIsClosedTwiceAndOpenedAgainLeavesNothingDark) {
    auto& a = make("A", false);
    a.OpenPanel();
    step(40);
    a.ClosePanel();
    step(8);  // it is out of sight, but still on its way
    a.ClosePanel();
    step(3);
    // Opened while the closing may still be under way. What remains of that must not take away the
    // new background, nor may the second close leave one behind: one is dimmed now, and none after
    // the last close.
    a.OpenPanel();
    step(40);
    EXPECT_EQ(dimmed(), 1);
    a.ClosePanel();
    step(40);
    EXPECT_EQ(dimmed(), 0);
}

TEST_F(Popups, OneThatIsDestroyedLeavesNothingBehind) {
    auto &a = make("A"), &b = make("B");
    a.OpenPanel();
    step(3);
    // Destroyed in the middle of the opening, without a close. The panel on the shared canvas, the
    // background and the place among the open popups have to go with it, or b would open into a
    // blocked screen.
    a.node().destroy();
    step(2);
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(dimmed(), 0);
    EXPECT_EQ(OpenPopupContainer::instance->GetOpenPopupCount(), 0);
    b.OpenPanel();
    step(40);
    EXPECT_EQ(shown(), "B");
}

TEST_F(Popups, WaitForRewards) {
    auto &a = make("A"), &b = make("B"), &c = make("C");
    auto& stack = *CommonPopUpOpener::Instance;
    std::string given;
    a.OpenPanel();
    step(40);
    // The first reward is given at once and the others wait. Each must be reported complete before
    // the next comes, newest first: 1, then 3, then 2.
    for (char name : {'1', '2', '3'}) stack.GiveRewardsWithPanel([&given, name] { given += name; });
    b.OpenPanel();
    c.OpenPanel();
    step(40);
    EXPECT_EQ(shown(), "A");
    EXPECT_EQ(given, "1");
    stack.OnRewardGiveActionComplete();
    EXPECT_EQ(given, "13") << "the newest is next";
    stack.OnRewardGiveActionComplete();
    // Ends the last reward. Until then b and c were held back, and only now may they open.
    stack.OnRewardGiveActionComplete();
    EXPECT_EQ(given, "132");
    step(40);
    // The waiting popups come newest first too, so C precedes B, and A stays visible behind both.
    EXPECT_EQ(shown(), "AC");
    c.ClosePanel();
    step(40);
    EXPECT_EQ(shown(), "AB");
}

TEST_F(Popups, AFailingOneMakesWay) {
    struct Broken : ICommonPopUp {
        // Fails at the moment when it should appear. The opener has to catch this and go on, or A
        // would stay hidden behind a popup that never came.
        void OpenPanelInAnimation() override { throw std::runtime_error("broken"); }
        void ClosePanelOutAnimation() override {}
        void RegisterOpenAction(std::function<void()>) override {}
    };
    auto& a = make("A");
    a.OpenPanel();
    step(40);
    CommonPopUpOpener::Instance->AddPopUpInOpenQueue(Scenes::root().add("broken").attach<Broken>());
    step(40);
    EXPECT_EQ(shown(), "A") << "the one before it comes back";
}
