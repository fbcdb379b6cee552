/*
 * Pins down who is called, and in what order, when nodes, routines, tweens and tasks begin and
 * end. Hooks and guards write into the shared string heard, and told() hands it over and empties
 * it, so an expectation covers only what happened since the one before. Routines and tweens must
 * end while their owner can still be used, whereas a task may outlive its node.
 */
#include <gtest/gtest.h>

#include "platform/log.h"
#include "steps.h"

using namespace engine;

namespace {

// Does what a test wants inside its hooks.
struct Acting : Component {
    std::function<void(Acting&)> wake, enable, start, frame, disable, destroy;
    void onWake() override { act(wake); }
    void onEnable() override { act(enable); }
    void onStart() override { act(start); }
    void onFrame() override { act(frame); }
    void onDisable() override { act(disable); }
    void onDestroy() override { act(destroy); }
    void act(auto& what) {
        if (what) what(*this);
    }
};
Acting& acting(Node& parent, std::string name, const std::function<void(Acting&)>& fill) {
    // The hooks are set inside the builder, before the node wakes, so that the early ones aren't
    // missed.
    return *parent.build(std::move(name), [&](Node& n) { fill(n.attach<Acting>()); }).get<Acting>();
}

// As a local of a coroutine it reports when the frame is taken down, whether that ran to its end
// or was cut off while waiting.
struct Guard {
    std::function<void()> call;
    ~Guard() { call(); }
};

}  // namespace

TEST(Lifetime, WhoMovesAwayWhileWakingLeavesNobodyAsleep) {
    Scenes::root().build("services", [](Node& n) {
        for (std::string name : {"a", "b", "c"})
            acting(n, name, [](Acting& a) {
                a.wake = [](Acting& a) {
                    heard += a.node().name;
                    // Moves the node away from its parent while the children there are being
                    // woken; the others must still get their turn.
                    Scenes::keep(a.node());
                };
            });
    });
    EXPECT_EQ(told(), "abc");
}

TEST(Lifetime, ABuilderMayLeaveItsNodeSwitchedOff) {
    Node& node = Scenes::root().build("off", [](Node& n) {
        n.attach<Acting>().wake = [](Acting&) { heard += "w"; };
        n.setActive(false);
    });
    EXPECT_EQ(told(), "");
    EXPECT_FALSE(node.active());
    node.setActive(true);
    EXPECT_EQ(told(), "w");
}

TEST(Lifetime, NothingOfADyingThingIsCalledLater) {
    Acting& a = acting(Scenes::root(), "a", [](Acting& a) {
        a.destroy = [](Acting& a) {
            // Both the delayed call and the new child are begun while the node is dying, and
            // neither may be heard afterwards.
            a.after(0.1f, [&a] { heard += a.node().name; });
            a.node().add("late").attach<Acting>().frame = [](Acting&) { heard += "late"; };
        };
    });
    a.node().destroy();
    step(20);
    EXPECT_EQ(told(), "");
}

namespace {
Routine guardedWait(Component& owner) {
    Guard last{[&owner] { heard += owner.node().name; }};
    co_await seconds(10);
}
Routine endsItself(Component& owner) {
    Guard last{[&owner] { heard += owner.node().name; }};
    co_await nextFrame();
    // This doesn't cut the routine off at once: it runs on to its next wait, so "-" comes before
    // the guard's name.
    owner.node().setActive(false);
    heard += "-";
    co_await nextFrame();
    heard += "never";
}
Routine endsWhileAsked(Component& owner) {
    Guard last{[&owner] { heard += owner.node().name; }};
    // The condition says no in the frame it began. In the next it switches its own owner off and
    // says yes, and still the routine may not go on past the wait.
    co_await until([&owner, frame = frameCount()] {
        if (frame == frameCount()) return false;
        owner.node().setActive(false);
        return true;
    });
    heard += "never";
}
Routine nextFrames(int& frames) {
    for (;;) {
        co_await nextFrame();
        ++frames;
    }
}
}  // namespace

TEST(Lifetime, ARoutineIsTakenDownBeforeItsOwner) {
    Acting& a = acting(Scenes::root(), "a", [](Acting&) {});
    a.run(guardedWait(a));
    a.node().destroy();
    step();
    EXPECT_EQ(told(), "a");

    Acting& b = acting(Scenes::root(), "b", [](Acting&) {});
    b.run(endsItself(b));
    step(3);
    EXPECT_EQ(told(), "-b");
    b.node().destroy();
    step(2);
    EXPECT_EQ(told(), "");

    Acting& asked = acting(Scenes::root(), "?", [](Acting&) {});
    asked.run(endsWhileAsked(asked));
    step(2);
    EXPECT_EQ(told(), "?");

    Acting& c = acting(Scenes::root(), "c", [](Acting&) {});
    RoutineHandle handle = c.run(guardedWait(c));
    c.node().destroy();
    // The routine is gone already, so stopping it again must add nothing to what is heard.
    handle.stop();
    step(2);
    EXPECT_EQ(told(), "c");
}

TEST(Lifetime, WhatBeginsInAFrameGoesOnInTheNext) {
    int frames = 0;
    Ref<Node> moved = Scenes::root().add("moved");
    acting(Scenes::root(), "a", [&](Acting& a) {
        a.start = [&](Acting& a) {
            a.run(nextFrames(frames));
            tween::moveX(*moved, 60, 1).ease(Ease::linear);
        };
    });
    // The first step only starts both. From the second on, 60 units in one second make 1 unit a
    // frame at 60 frames a second.
    step();
    EXPECT_EQ(frames, 0);
    EXPECT_EQ(moved->position().x, 0);
    step();
    EXPECT_EQ(frames, 1);
    EXPECT_NEAR(moved->position().x, 1, 1e-4);
}

TEST(Lifetime, ATweenEndsBeforeItsTarget) {
    Acting& a = acting(Scenes::root(), "a", [](Acting&) {});
    // The callback reads a's name, so it has to run before a is gone, though the tween belongs to
    // the child.
    tween::moveX(a.node().add("inner"), 9, 1).stopped([&a] { heard += a.node().name; });
    a.node().destroy();
    step();
    EXPECT_EQ(told(), "a");
}

TEST(Lifetime, ATweenIsLeftAloneOnceStopped) {
    Node& node = Scenes::root().add("node");
    Tween move = tween::moveX(node, 10, 0.1f).ease(Ease::linear).loop();
    int rounds = 0;
    // Stopped in its first round, the looping tween stays at 10 instead of jumping back.
    move.everyRound([&] { ++rounds, move.stop(); }).stopped([] { heard += "s"; });
    step(20);
    EXPECT_EQ(node.position().x, 10);
    EXPECT_EQ(rounds, 1);

    // An exception from done must not keep stopped from being called.
    tween::moveX(node, 0, 0.1f).done([] { throw std::runtime_error("on purpose"); }).stopped([] { heard += "t"; });
    step(20);
    EXPECT_EQ(told(), "st");
}

TEST(Lifetime, ClosingTellsAllWhileAllStillStand) {
    acting(Scenes::lasting(), "service", [](Acting& a) { a.destroy = [](Acting&) { heard += Scenes::root().name; }; });
    Scenes::close();
    EXPECT_EQ(told(), "Scene");
    EXPECT_EQ(Scenes::root().childCount(), 0);
}

namespace {
Task<int> slow(int milliseconds) {
    Guard last{[] { heard += "gone "; }};
    co_await delay(milliseconds);
    heard += "slow ";
    co_return 7;
}
Task<> asks(Ref<Node> node) {
    // The node may be gone after this wait; the Ref then throws when it is next used, which ends
    // the task and reaches the failure hook.
    int answer = co_await slow(100);
    node->name = std::to_string(answer);
    heard += "never";
}
}  // namespace

TEST(Lifetime, ATaskOutlivesItsSceneButNotTheProgram) {
    std::string reported;
    setFailureHook([&](std::string_view, const std::exception& e) { reported += e.what(); });
    Node& node = Scenes::root().add("node");
    asks(node);
    node.destroy();
    step(8);
    EXPECT_EQ(told(), "slow gone ");
    EXPECT_EQ(reported, "used an object that is gone: engine::Node");

    // Two steps are about 33 of the 100 milliseconds, so closing meets the task still waiting: its
    // guard reports, but "slow" is not heard.
    asks({});
    step(2);
    Scenes::close();
    EXPECT_EQ(told(), "gone ");
    step(20);
    EXPECT_EQ(told(), "");
}

TEST(Lifetime, TasksKeepToTheirTimes) {
    std::vector<int> asked;
    int begun = frameCount();
    // Asked in the frame it begins and then every third, until the fourth answer, at frame 9, is
    // yes.
    Task<> task = waitUntil([&] { return asked.push_back(frameCount() - begun), asked.size() == 4; });
    step(12);
    EXPECT_EQ(asked, (std::vector{0, 3, 6, 9}));
    EXPECT_TRUE(task.done());
    bool later = false;
    delay(1).then([&] { later = true; });
    step(2);
    EXPECT_TRUE(later);
}
