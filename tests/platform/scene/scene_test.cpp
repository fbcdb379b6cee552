/*
 * Drives scenes, routines, tasks and tweens frame by frame and compares the order in which things
 * happen. `Teller` writes each hook it gets into the shared `heard`, and `told()` hands that over
 * and empties it, so a comparison covers only what came since the last one. `setActive` and
 * `setEnabled` speak at once, while starts, frames and the effect of `destroy` wait for `step()`.
 * A step is 1/60 s, which the frame counts rest on.
 */
#include "platform/scene/scene.h"

#include <gtest/gtest.h>

#include "steps.h"

using namespace engine;

namespace {

struct Teller : Component {
    std::string mark;
    explicit Teller(std::string mark) : mark(std::move(mark)) {}
    void onWake() override { heard += mark + "w "; }
    void onEnable() override { heard += mark + "e "; }
    void onStart() override { heard += mark + "s "; }
    void onFrame() override { heard += mark + "f "; }
    void onLateFrame() override { heard += mark + "l "; }
    void onDisable() override { heard += mark + "d "; }
    void onDestroy() override { heard += mark + "x "; }
};

}  // namespace

TEST(Scene, HooksRunInOrder) {
    Node& parent = Scenes::root().build("parent", [](Node& n) {
        n.attach<Teller>("a");
        n.add("child").attach<Teller>("b");
        // Nothing wakes until the whole tree is built, so a hook finds its children in place.
        EXPECT_EQ(told(), "");
    });
    EXPECT_EQ(told(), "aw ae bw be ");
    step();
    EXPECT_EQ(told(), "as bs af bf al bl ");
    parent.setActive(false);
    EXPECT_EQ(told(), "ad bd ");
    step();
    parent.setActive(true);
    EXPECT_EQ(told(), "ae be ");
    Ref<Node> child = parent.find("child");
    parent.destroy();
    EXPECT_TRUE(child);
    step();
    // A destroyed tree still lives through a full frame; then all are switched off before the
    // first is destroyed.
    EXPECT_EQ(told(), "af bf al bl ad bd ax bx ");
    EXPECT_FALSE(child);
    EXPECT_THROW(child->destroy(), std::runtime_error);
}

TEST(Scene, WhatIsSwitchedOffWakesWhenItIsFirstSwitchedOn) {
    Node& node = Scenes::root().add("node");
    node.setActive(false);
    auto& teller = node.attach<Teller>("a");
    step();
    EXPECT_EQ(told(), "");
    teller.setEnabled(false);
    node.setActive(true);
    // Waking asks only for an active node; enabling and starting wait until the component itself
    // is switched on.
    EXPECT_EQ(told(), "aw ");
    teller.setEnabled(true);
    step();
    EXPECT_EQ(told(), "ae as af al ");
}

namespace {
struct Late : Teller {
    using Teller::Teller;
    // Higher starts later: `r` is built before `s` but starts after it, while waking and frames
    // keep the order of building.
    int startOrder() const override { return 1; }
};
void buildKitchen(Node& scene) {
    scene.add("router").attach<Late>("r");
    scene.add("station").attach<Teller>("s");
    scene.add("locked").attach<Teller>("l");
    scene.find("locked")->setActive(false);
}
const SceneDefinition kitchen{"Kitchen", buildKitchen};
const TemplateDefinition plate{"Kitchen/Plate", [](Node& n) { n.attach<Teller>("p"); }};
}  // namespace

TEST(Scene, AllWakeBeforeAnyStarts) {
    Scenes::root().add("old").attach<Teller>("o");
    Scenes::lasting().add("service").attach<Teller>("S");
    holdTime("a popup of the old scene");
    told();
    auto load = Scenes::load("Kitchen");
    // Keeps the load waiting at 0.9 with the old scene still in place, which ends only after this
    // is set to true.
    load->allowed = false;
    step(3);
    EXPECT_EQ(load->progress, 0.9f);
    told();
    load->allowed = true;
    step();
    EXPECT_TRUE(load->done);
    EXPECT_FALSE(timeHeld());
    // The old scene goes first, then the new one wakes whole before `s` and `r` start. `S` lives
    // on under `lasting` and has its frame first; `l` is silent, being switched off.
    EXPECT_EQ(told(), "od ox rw re sw se ss rs Sf rf sf Sl rl sl ");
    EXPECT_EQ(Scenes::current(), "Kitchen");

    EXPECT_EQ(copyTemplate("Kitchen/Plate", Scenes::find("station"))->name, "Plate(Clone)");
    EXPECT_EQ(told(), "pw pe ");
    EXPECT_FALSE(copyTemplate("Kitchen/Pan"));
    // `Scenes::find` passes over what is switched off; a node's own `find` doesn't.
    EXPECT_FALSE(Scenes::find("locked"));
    EXPECT_TRUE(Scenes::root().find("locked"));
}

TEST(Scene, AComponentIsGoneBeforeThoseThatItMayHoldOnTo) {
    struct Mortal : Teller {
        using Teller::Teller;
        ~Mortal() override { heard += mark + "~ "; }
    };
    Node& node = Scenes::root().add("panel");
    node.attach<Mortal>("model");
    node.attach<Mortal>("popup");
    node.add("row").attach<Mortal>("row");
    node.destroy();
    step();
    // Children go first, then components from the last attached to the first, so `popup` may still
    // use `model` while it is taken down. The hooks speak earlier, hence only the end is compared.
    EXPECT_TRUE(told().ends_with("row~ popup~ model~ "));
}

TEST(Scene, PlacesFollowAnchorsAndParents) {
    Node& panel = Scenes::root().add("panel", {100, 50}, {400, 200});
    Node& corner = panel.add("corner", {-10, -10}, {20, 20});
    corner.setAnchor({1, 1});
    // Half the panel's size from its middle, then the offset: 100 + 200 - 10 and 50 + 100 - 10.
    // Turned by 90, the way (190, 90) becomes (-90, 190), which leads to (10, 240).
    EXPECT_EQ(corner.worldPosition(), (Vec2{290, 140}));
    panel.setRotation(90);
    EXPECT_NEAR(corner.worldPosition().x, 10, 1e-3);
    EXPECT_NEAR(corner.worldPosition().y, 240, 1e-3);
    panel.setRotation(0);
    Node& cover = panel.add("cover");
    cover.stretch(5);
    EXPECT_EQ(cover.size(), (Vec2{390, 190}));
    Vec2 before = corner.worldPosition();
    corner.setParent(&Scenes::root());
    EXPECT_EQ(corner.worldPosition(), before);
    // `cover` is a child of `panel`, so this would close a ring.
    EXPECT_THROW(panel.setParent(&cover), std::runtime_error);
}

namespace {

// The log is taken by reference and must outlive the routine, which goes on after the call that
// made it.
Routine inner(std::string& log) {
    co_await nextFrame();
    log += "inner ";
}
Routine outer(std::string& log) {
    log += "begin ";
    co_await inner(log);
    co_await seconds(0.1f);
    log += "end ";
}
Routine failing() {
    co_await nextFrame();
    throw std::runtime_error("on purpose");
}
Routine counting(int& frames) {
    for (;;) {
        co_await nextFrame();
        ++frames;
    }
}

}  // namespace

TEST(Routine, FollowsItsClockAndItsOwner) {
    Node& node = Scenes::root().add("node");
    auto& owner = node.attach<Component>();
    std::string log;
    RoutineHandle handle = owner.run(outer(log));
    EXPECT_EQ(log, "begin ");
    holdTime("test");
    // `nextFrame` goes on while time is held but `seconds` doesn't, so the 0.1 s pass only after
    // the release.
    step(20);
    EXPECT_EQ(log, "begin inner ");
    releaseTime("test");
    step(5);
    EXPECT_TRUE(handle.running());
    step(2);
    EXPECT_EQ(log, "begin inner end ");
    EXPECT_FALSE(handle.running());

    int frames = 0;
    owner.run(counting(frames));
    owner.run(counting(frames));
    owner.run(failing());
    step(3);
    // Two routines by three frames; the one that throws ends alone.
    EXPECT_EQ(frames, 6);
    owner.setEnabled(false);  // the component alone doesn't end them
    step();
    EXPECT_EQ(frames, 8);
    // Switching the node off ends its routines for good: they don't go on when it comes back.
    node.setActive(false);
    node.setActive(true);
    step();
    EXPECT_EQ(frames, 8);
}

TEST(Task, GoesOnInALaterTurn) {
    Answer<int> answer;
    int got = 0;
    // `got` comes in as a parameter because captures would live in the lambda, not in the
    // coroutine.
    auto wait = [](Task<int> task, int& got) -> Task<> { got = co_await task; };
    Task<> waiting = wait(answer.task(), got);
    answer.give(7);
    EXPECT_EQ(got, 0);
    step();
    EXPECT_EQ(got, 7);
    step();
    EXPECT_TRUE(waiting.done());
}

TEST(Tween, ArrivesExactlyAndTellsOnce) {
    Node& node = Scenes::root().add("node", {3, 4});
    int done = 0, stopped = 0;
    Tween move = tween::move(node, {10, 0.1f}, 0.5f).done([&] { ++done; }).stopped([&] { ++stopped; });
    step(29);
    EXPECT_TRUE(move.running());
    step(2);
    EXPECT_EQ(node.position(), (Vec2{10, 0.1f}));
    // The tween is already over, so no call comes twice; `stopped` is told after a proper arrival
    // as well.
    move.stop();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(stopped, 1);

    holdTime("test");
    tween::moveX(node, 0, 0.1f);
    tween::moveY(node, 0, 0.1f).real();
    step(10);
    EXPECT_EQ(node.position(), (Vec2{10, 0}));
    releaseTime("test");

    std::string order;
    // `join` runs beside the step before it and `call` waits for both: b after 3 frames, a after
    // 6, then c. The wait puts d about 6 frames later.
    sequence()
        .append(tween::scale(node, 2, 0.1f).done([&] { order += "a"; }))
        .join(tween::moveX(node, 5, 0.05f).done([&] { order += "b"; }))
        .call([&] { order += "c"; })
        .wait(0.1f)
        .done([&] { order += "d"; });
    step(9);
    EXPECT_EQ(order, "bac");
    step(6);
    EXPECT_EQ(order, "bacd");

    stopped = 0;
    tween::rotate(node, 90, 1).stopped([&] { ++stopped; });
    node.destroy();
    step(2);
    EXPECT_EQ(stopped, 1);
}

namespace {

struct Panel : Single<Panel> {};
struct Service : First<Service> {
    void onWake() override {
        // `instance` is set before `onWake`, so a second service can see that it isn't the first
        // and take its own node away.
        if (instance != this) node().destroy();
    }
};

}  // namespace

TEST(Scene, AScenesPanelIsTheLatestAndAServiceTheFirst) {
    Node& scene = Scenes::root().add("scene");
    Ref<Panel> panel = scene.add("panel").attach<Panel>();
    Ref<Panel> next = scene.add("panel").attach<Panel>();
    EXPECT_EQ(Panel::instance, next);
    Ref<Service> service = scene.add("service").attach<Service>();
    Ref<Service> second = scene.add("service").attach<Service>();
    EXPECT_EQ(Service::instance, service);
    step();
    EXPECT_TRUE(service);
    EXPECT_FALSE(second);
    scene.destroy();
    step();
    EXPECT_FALSE(Panel::instance);
    EXPECT_FALSE(Service::instance);
    Service& another = Scenes::root().add("service").attach<Service>();
    EXPECT_EQ(Service::instance, &another);
    // `instance` is static and would outlast the test, so it is emptied here.
    another.node().destroy();
    step();
}
