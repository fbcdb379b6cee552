// The panels that open by themselves on the map: each has its turn, whatever the one before it does.
#include "shell/popups/auto_open_queue.h"

#include <gtest/gtest.h>

#include "platform/doors/preferences.h"
#include "steps.h"

namespace {

// Drives UiPanelOpener with fake panels that write their node's name into one string, so the order
// of opening can be read as letters. The fixture loads a scene with an opener; a test queues
// panels with add, starts them with run, and lets the queue move on with step. A fake panel stays
// open until its stored close call is used, which lets a test hold the queue at a chosen place.
const SceneDefinition queueScene{"Queue test", [](Node& scene) { scene.add("Queue").attach<UiPanelOpener>(); }};

using Urgency = UiPanelOpener::Urgency;

std::string opened;

struct Panel : Component, IBasePanelOpenConditionInterface {
    PanelCloseCall close;
    std::function<void(Panel&)> onOpen;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override {
        opened += node().name;
        // Stored before onOpen runs, because some handlers call close at once, from inside the
        // opening.
        close = std::move(closeCallback);
        if (onOpen) onOpen(*this);
    }
};

struct AutoOpenQueue : testing::Test {
    AutoOpenQueue() {
        Preferences::open(":memory:");
        Scenes::load("Queue test");
        step(3);
    }
    static Panel& add(std::string name, std::function<void(Panel&)> onOpen = {},
                      Urgency urgency = Urgency::cannotWait) {
        auto& panel = Scenes::root().add(std::move(name)).attach<Panel>();
        panel.onOpen = std::move(onOpen);
        UiPanelOpener::Instance->InsertInQueue(&panel, urgency);
        return panel;
    }
    static void run() {
        UiPanelOpener::Instance->isPanelOpenConditionChecked = true;
        UiPanelOpener::Instance->ShowAutoOpenPanels();
        step(30);
    }
};

}  // namespace

TEST_F(AutoOpenQueue, GoesOnWhateverAPanelDoes) {
    auto& a = add("a");
    add("b", [](Panel& it) { it.close(); });  // has nothing to show
    add("c", [](Panel&) { throw std::runtime_error("broken"); });
    add("d", [](Panel& it) { it.node().destroy(); });  // closes without a word
    auto& e = add("e");
    add("f");
    run();
    EXPECT_EQ(opened, "a");
    a.close();
    // The second call comes from a panel whose turn is over; it must not end the turn of a later
    // one.
    a.close();
    step(60);
    EXPECT_EQ(opened, "abcde") << "closing twice skips nobody";
    e.close();
    step(10);
    EXPECT_EQ(opened, "abcdef");
    EXPECT_TRUE(UiPanelOpener::Instance->IsAutoOpenRunning());
    EXPECT_EQ(UiPanelOpener::Instance->inTurn->node().name, "f");
}

TEST_F(AutoOpenQueue, ThreeOpenAndTheLeastUrgentWait) {
    auto closes = [](Panel& it) { it.close(); };
    add("a", closes, Urgency::news);
    add("b", closes, Urgency::request);
    add("c", closes, Urgency::news);
    add("d", closes, Urgency::news);
    add("e", closes, Urgency::cannotWait);
    run();
    step(60);
    // Only three get a turn. e is the most urgent, and the first two of the three news fill the
    // other places, so b and d stay out. Those chosen still open in the order of insertion: ace,
    // not eac.
    EXPECT_EQ(opened, "ace");
    EXPECT_TRUE(UiPanelOpener::Instance->IsAutoOpenDone());
}

TEST_F(AutoOpenQueue, FeaturesAreAskedInTheOrderOfTheirPlaces) {
    auto joins = [](const char* name) {
        return [name](UiPanelOpener&) { add(name, [](Panel& it) { it.close(); }, Urgency::news); };
    };
    // Registered as 1002, 1000, 1001, so "ab" can only come from sorting by place. The one between
    // them throws and must not keep b from being asked.
    const InTurn last{UiPanelOpener::wishes, 1002, joins("b")}, first{UiPanelOpener::wishes, 1000, joins("a")},
        broken{UiPanelOpener::wishes, 1001, [](UiPanelOpener&) { throw std::runtime_error("broken"); }};
    static bool lessonIsDue = true;
    const InTurn lesson{UiPanelOpener::insteadOfPanels, 1000, [] { return lessonIsDue; }};
    UiPanelOpener::Instance->StartCheckingPanelsCondition();
    step(60);
    EXPECT_EQ(opened, "");
    lessonIsDue = false;
    UiPanelOpener::Instance->ShowAutoOpenPanels();
    step(60);
    EXPECT_EQ(opened, "ab");
}

TEST_F(AutoOpenQueue, EndsWithItsScene) {
    add("a");
    add("b");
    run();
    // Loaded while a is still open: b loses its turn, and the opener of the new scene isn't
    // running.
    Scenes::load("Queue test");
    step(5);
    EXPECT_EQ(opened, "a");
    EXPECT_FALSE(UiPanelOpener::Instance->IsAutoOpenRunning());
}
