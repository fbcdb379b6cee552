/*
 * Builds small trees of nodes, sends a finger through Input and checks who is reached and what
 * they hear. see() makes a node that catches touches, and add() also gives it a Taker, which
 * writes its start, press and release into heard as its name with "!", "+" or "-". told() hands
 * over that text and begins anew, so where a test calls it matters. A step() after building gives
 * the components a frame to start in before the finger comes.
 */
#include "platform/ui/input.h"

#include <gtest/gtest.h>

#include "steps.h"

using namespace engine;

namespace {

struct Taker : Component {
    void onStart() override { heard += node().name + "! "; }
    void onPress(Vec2) override { heard += node().name + "+ "; }
    void onRelease(Vec2) override { heard += node().name + "- "; }
};

// Has no Taker, so it covers what lies below without taking a press itself.
Node& see(Node& parent, std::string name, Vec2 at = {}, Vec2 size = {100, 100}) {
    Node& node = parent.add(std::move(name), at, size);
    node.attach<Plain>(Color{}).catchesTouch = true;
    return node;
}
Node& add(Node& parent, std::string name, Vec2 at = {}, Vec2 size = {100, 100}) {
    Node& node = see(parent, std::move(name), at, size);
    node.attach<Taker>();
    return node;
}

// The window reaches from -25 to 25 and its child from -50 to 50, so a finger at 30 is on the
// child but cut off, while one at 20 is inside both.
void addInWindow(Node& parent) {
    Node& window = parent.add("window", {}, {50, 50});
    window.attach<Clipping>();
    add(window, "a");
}

std::string reached(Vec2 at) {
    Node* node = Input::reached(at);
    return node ? node->name : "";
}

Node& addScreen() {
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    return screen;
}

}  // namespace

TEST(Input, FingerReachesTheTopmostThingThatTakesIt) {
    struct {
        const char* what;
        std::function<void(Node&)> build;
        Vec2 at;
        const char* expected;
    } cases[] = {
        {"nothing there", [](Node& top) { add(top, "a"); }, {60, 0}, ""},
        {"the later sibling lies on top", [](Node& top) { add(top, "a"), add(top, "b"); }, {}, "b"},
        {"a higher order lies over it", [](Node& top) { add(top, "a").setOrder(1), add(top, "b"); }, {}, "a"},
        {"a mere look lets it through",
         [](Node& top) { add(top, "a"), top.add("look", {}, {100, 100}).attach<Plain>(Color{}); },
         {},
         "a"},
        {"what catches but takes nothing covers the rest", [](Node& top) { add(top, "a"), see(top, "lid"); }, {}, ""},
        {"a part's press goes to what it belongs to",
         [](Node& top) { see(add(top, "a"), "part", {80, 0}); },
         {100, 0},
         "a"},
        {"an invisible one is not hit",
         [](Node& top) { add(top, "a"), add(top, "b").get<Plain>()->visible = false; },
         {},
         "a"},
        {"one that is scaled to nothing is not hit",
         [](Node& top) { add(top, "a"), add(top, "b").setScale(0); },
         {40, 0},
         "a"},
        {"one that is switched off is not hit",
         [](Node& top) { add(top, "a"), add(top, "b").setActive(false); },
         {},
         "a"},
        {"a group that takes no touches is passed",
         [](Node& top) {
             add(top, "a");
             Node& group = top.add("group");
             group.attach<Group>().touchable = false;
             add(group, "b");
         },
         {},
         "a"},
        {"what a window cuts off is not hit", addInWindow, {30, 0}, ""},
        {"the same inside the window", addInWindow, {20, 0}, "a"},
        {"a turned and stretched one",
         [](Node& top) {
             // Turned by 90 degrees and doubled, the bar of 100 x 10 stands 20 wide and 200 high
             // around x = 100. The finger at {105, 95} is on it only if both turn and scale are
             // reckoned with.
             Node& node = add(top, "a", {100, 0}, {100, 10});
             node.setRotation(90);
             node.setScale(2);
         },
         {105, 95},
         "a"},
        {"an area reaches further than the look",
         [](Node& top) { add(top, "a").attach<TouchArea>(Vec2{100, 100}, Vec2{60, 0}); },
         {105, 0},
         "a"},
        {"an area that is off leaves what lies below",
         [](Node& top) {
             add(top, "a");
             // b has no look, so its area is the only thing that could catch the finger.
             Node& node = top.add("b", {}, {100, 100});
             node.attach<Taker>();
             node.attach<TouchArea>().setEnabled(false);
         },
         {},
         "a"},
    };
    for (auto& it : cases) {
        Node& top = Scenes::root().add("top");
        it.build(top);
        step();
        EXPECT_EQ(reached(it.at), it.expected) << it.what;
        top.destroy();
        step();
    }
}

TEST(Input, ScreensLieOverTheWorldAndHaveASwitch) {
    Node& eye = Scenes::root().add("eye", {300, 0});
    // pan lies 10 to the right of the eye and is 40 wide; doubled, it covers -20 to 60 on the
    // screen. The finger at -15 meets pan alone, the one at 30 meets the button lying over it.
    eye.attach<Camera>().halfHeight = 160;  // twice as near
    add(Scenes::root(), "pan", {310, 0}, {40, 40});
    add(addScreen(), "button", {40, 0}, {40, 40});
    step();
    EXPECT_EQ(reached({-15, 0}), "pan");
    EXPECT_EQ(reached({30, 0}), "button");

    Input::press({30, 0});
    EXPECT_EQ(told(), "pan! button! button+ ");
    Input::setEnabled(false);
    EXPECT_EQ(told(), "button- ");  // nothing stays pressed
    EXPECT_EQ(reached({-15, 0}), "pan");
    // pan lies here too, but the button still covers it while it is switched off.
    EXPECT_EQ(reached({30, 0}), "");
    int backs = 0;
    Input::back().add([&] { ++backs; });
    Input::pressBack();
    Input::setEnabled(true);
    Input::pressBack();
    EXPECT_EQ(backs, 1);
}

TEST(Input, WhoFailsToAnswerDoesNotEndTheGame) {
    const auto fail = [](auto&&...) { throw std::runtime_error("an object that is gone"); };
    Input::back().add(fail);
    Input::typed().add(fail);
    EXPECT_NO_THROW(Input::pressBack());
    EXPECT_NO_THROW(Input::type("a"));
}

TEST(Input, EveryComponentOfTheNodeHearsPlacesInItsOwnWorld) {
    struct Pointer : Component {
        std::vector<Vec2> at;
        void onPress(Vec2 p) override { at.push_back(node().toLocal(p)); }
        void onDrag(Vec2 p) override { at.push_back(node().toLocal(p)); }
        void onRelease(Vec2 p) override { at.push_back(node().toLocal(p)); }
    };
    Scenes::root().add("eye", {500, 0}).attach<Camera>();
    Node& pan = add(Scenes::root(), "pan", {510, 0});
    auto& pointer = pan.attach<Pointer>();
    step();
    // Drops the "pan! " of the start, so that the next told() holds only the finger.
    told();
    Input::press({12, 0});
    // With the eye at 500 this is 900 in the world, 390 from pan's middle and far outside it. The
    // pressed node goes on hearing the drag, and release(), which is given no place, repeats the
    // last one.
    Input::move({400, 7});
    EXPECT_TRUE(Input::down());
    Input::release();
    EXPECT_EQ(told(), "pan+ pan- ");
    EXPECT_EQ(pointer.at, (std::vector<Vec2>{{2, 0}, {390, 7}, {390, 7}}));
}

TEST(Input, TheFingerIsSeenToLeaveInOneFrame) {
    std::string seen;
    struct Watcher : Component {
        std::string& seen;
        explicit Watcher(std::string& seen) : seen(seen) {}
        void onFrame() override { seen += Input::down() ? 'd' : Input::releasedNow() ? 'r' : '.'; }
    };
    Scenes::root().add("watcher").attach<Watcher>(seen);
    step();
    Input::press({});
    step(2);
    Input::release();
    step(2);
    Input::press({});  // quicker than a frame
    Input::release();
    step(2);
    // One sign a frame. The quick tap at the end is never seen as down, yet its release is seen
    // once.
    EXPECT_EQ(seen, ".ddr.r.");
}

TEST(Input, WhoIsGoneHearsNoMore) {
    Node& a = add(Scenes::root(), "a");
    step();
    Input::press({});
    // It goes while the finger is down, so neither the move nor the release is told to it, hence
    // no "a- ".
    a.destroy();
    step();
    EXPECT_EQ(Input::target(), nullptr);
    Input::move({5, 5});
    Input::release();
    EXPECT_EQ(told(), "a! a+ ");
}
