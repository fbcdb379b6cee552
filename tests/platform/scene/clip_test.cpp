/*
 * Plays clips on a small tree of nodes, one frame per `step()`, and checks the pose, the sprite
 * and the calls heard on the way. Each `Pan` parses the script `pan` anew, and its animator
 * reports events and ended states into `heard`. On a running animator `play` is only a request
 * that the next step carries out at time 0, so 16 steps after it cover 15 frames of the clip.
 * Puppets and broken scripts have tests of their own at the end.
 */
#include "platform/scene/clip.h"

#include <gtest/gtest.h>

#include "platform/draw/draw.h"
#include "platform/log.h"
#include "steps.h"

using namespace engine;

namespace {

// Half a second is 30 frames.
const char* const pan = R"(
clip Idle 0
look . 0 stove
clip Frying 0.5 then Ready
look . 0 oven
look . 0.25 oven_glow
event 0 begun
event 0.25 half
event 0.5 cooked
key . 0 y 0 linear
key . 0.5 y 10
key lid 0 rotation 90 step
key lid 0.25 rotation 0
clip Ready 0
clip Shake 0.5 loop
event 0 shake
event 0.25 rattle
key . 0 x 0 linear
key . 0.25 x 8 linear
key . 0.5 x 0
key lid 0 scalex 2
clip Fade 0.1
key . 0 alpha 0.5
)";

// The members refer into the scene's tree and are set in this order, since the later ones are made
// from `node`. The calls hold `this`, so a `Pan` must outlive whatever its animator may still
// call.
struct Pan {
    std::string heard;
    Node& node = Scenes::root().add("pan", {100, 50});
    Node& lid = node.add("lid", {0, 5});
    Picture& picture = node.attach<Picture>("art/kitchen/bowl");
    Animator& animator = node.attach<Animator>(ClipSet::parse(pan, "pan.txt"), "Idle");

    Pan() {
        for (const char* event : {"begun", "half", "cooked", "shake", "rattle"})
            animator.bind(event, [this, event] { heard += std::string(event) + " "; });
        animator.finished.add([this](const std::string& state) { heard += "end:" + state + " "; });
    }
    std::string told() { return std::exchange(heard, ""); }
};

}  // namespace

TEST(Clip, APlayedStateIsReadFromTheNextStepOn) {
    Pan p;
    EXPECT_TRUE(p.animator.in("Idle"));
    EXPECT_EQ(p.picture.sprite(), "art/kitchen/stove");
    step();
    // A clip of length 0 ends in the very step that enters it.
    EXPECT_EQ(p.told(), "end:Idle ");
    p.animator.play("Frying");
    EXPECT_TRUE(p.animator.in("Idle"));
    step();
    EXPECT_TRUE(p.animator.in("Frying"));
    EXPECT_EQ(p.picture.sprite(), "art/kitchen/oven");
    EXPECT_EQ(p.lid.rotation(), 90);
    // 15 of 30 frames: y is halfway from 0 to 10, hence 55, and the lid's `step` key has jumped
    // from 90 to 0 without passing 45.
    step(15);
    p.animator.play("Frying");  // goes on
    p.animator.play("Burnt");   // not known
    EXPECT_EQ(p.node.position(), (Vec2{100, 55}));
    EXPECT_EQ(p.lid.rotation(), 0);
    EXPECT_EQ(p.picture.sprite(), "art/kitchen/oven_glow");
    EXPECT_NEAR(p.animator.progress(), 0.5, 1e-5);
    step(14);
    EXPECT_EQ(p.told(), "begun half ");
    // Frame 30 brings the last event and the end; the change to `Ready` waits for the step after.
    step();
    EXPECT_EQ(p.told(), "cooked end:Frying ");
    EXPECT_TRUE(p.animator.in("Frying"));
    step();
    EXPECT_TRUE(p.animator.in("Ready"));
    step();
    EXPECT_EQ(p.node.position(), (Vec2{100, 50}));  // the new state leaves it alone

    // The second argument is a share of the clip, not seconds: 0.5 is 0.25 s, where `half` lies.
    // An event right at the starting point is heard, those before it are skipped.
    p.animator.play("Frying", 0.5f);
    step();
    p.animator.play("Frying", 0);  // with a time it begins again
    step();
    EXPECT_EQ(p.told(), "end:Ready half begun ");
    p.animator.play("Frying", 1);
    step();
    EXPECT_TRUE(p.animator.ended());
    EXPECT_EQ(p.told(), "cooked end:Frying ");
}

TEST(Clip, EveryEventAndTheEndAreReachedOnceAtAnySpeed) {
    for (float speed : {0.1f, 0.45f, 1.f, 5.f, 29.9f, 150.f, 500.f}) {
        Pan p;
        step();
        p.told();
        p.animator.speed = speed;
        p.animator.play("Frying");
        int frames = 0;
        for (; !p.animator.in("Ready") && frames < 400; ++frames) step();
        EXPECT_EQ(p.told(), "begun half cooked end:Frying end:Ready ") << speed;
        // One step to enter and one to go on to `Ready`, besides the playing itself: 30 + 2 at
        // speed 1, 67 + 2 at 0.45. The 1e-3 keeps rounding from adding a frame where 30 / speed is
        // whole.
        EXPECT_EQ(frames, int(std::ceil(30 / speed - 1e-3)) + 2) << speed;
        // The animator's calls point to `p`, which dies with this round, so the node has to go
        // first, and `destroy` needs a step to take effect.
        p.node.destroy();
        step();
    }
    Pan p;
    // A frame is 500 / 60 = 8.33 s long here, or 16.7 rounds, yet each event is heard once in it.
    // The first step only enters at 0 and hears `shake` alone.
    p.animator.speed = 500;
    p.animator.play("Shake");
    step();
    EXPECT_EQ(p.told(), "shake ");
    for (int frame = 0; frame < 20; ++frame) {  // 16 or 17 rounds in each
        step();
        std::string heard = p.told();
        EXPECT_TRUE(heard == "shake rattle " || heard == "rattle shake ") << heard;
    }
}

TEST(Clip, WhatIsSwitchedOffHasNoState) {
    Pan p;
    p.animator.play("Shake");
    step(16);
    EXPECT_NEAR(p.node.position().x, 108, 1e-3);
    p.animator.setEnabled(false);  // the animator alone keeps everything
    step(5);
    EXPECT_TRUE(p.animator.in("Shake"));
    EXPECT_NEAR(p.node.position().x, 108, 1e-3);
    p.node.setActive(false);
    EXPECT_EQ(p.animator.state(), "");
    p.node.setActive(true);
    p.animator.setEnabled(true);
    step(15);
    EXPECT_NEAR(p.node.position().x, 100, 1e-3);
    step(5);
    p.node.setActive(false);
    // Dropped, since the node is off: once back on, it begins with `Idle` again.
    p.animator.play("Frying");
    step();
    EXPECT_EQ(p.animator.state(), "");
    EXPECT_EQ(p.node.position(), (Vec2{100, 50}));
    p.node.setActive(true);
    EXPECT_TRUE(p.animator.in("Idle"));
    step();
    EXPECT_TRUE(p.animator.in("Idle"));

    // What is played before the first time is what it begins with.
    Node& walker = Scenes::root().build(
        "walker", [](Node& n) { n.attach<Animator>(ClipSet::parse(pan, "pan.txt"), "Idle").play("Shake"); });
    // No step has run: nothing is awake yet inside `build`, so `play` sets the start instead of
    // asking for a change.
    EXPECT_TRUE(walker.need<Animator>().in("Shake"));
}

TEST(Clip, KeysCountFromWhereAPartRests) {
    Pan p;
    p.animator.play("Shake");
    step(16);
    // Taken as the new place of rest, although x stood 8 off the old one: when the round closes,
    // offset 0 gives 0, not 100 or -8.
    p.node.setPosition({0, 0});  // somebody puts it elsewhere
    step(15);
    EXPECT_NEAR(p.node.position().x, 0, 1e-3);
    step(15);
    EXPECT_NEAR(p.node.position().x, 8, 1e-3);
    EXPECT_EQ(p.lid.scale(), (Vec2{2, 1}));

    p.animator.blendTo("Idle", 0.1f);
    // Three of the blend's six frames have passed. It starts from the pose as it stood, 8 * 0.5 =
    // 4; had `Shake` played on to 6.4, this would give 3.2.
    step(4);
    EXPECT_NEAR(p.node.position().x, 4, 1e-3);
    EXPECT_NEAR(p.lid.scale().x, 1.5, 1e-3);
    step(4);
    EXPECT_EQ(p.node.position(), (Vec2{0, 0}));
    EXPECT_EQ(p.lid.scale(), (Vec2{1, 1}));

    // Alpha keys multiply what the picture has, 0.5 * 0.5 = 0.25, and the value set here comes
    // back once no key touches it.
    p.picture.color.a = 0.5f;
    p.animator.play("Fade");
    step(2);
    EXPECT_EQ(p.picture.color.a, 0.25f);
    p.animator.play("Idle");
    step(2);
    EXPECT_EQ(p.picture.color.a, 0.5f);
}

TEST(Clip, FollowsItsClock) {
    Pan p, real;
    real.animator.clock = Clock::real;
    p.animator.play("Frying");
    real.animator.play("Frying");
    holdTime("test");
    // Enough for the 32 steps to `Ready` on the real clock. The held one still enters `Frying` but
    // stays at its beginning.
    step(40);
    EXPECT_TRUE(p.animator.in("Frying"));
    EXPECT_EQ(p.animator.progress(), 0);
    EXPECT_TRUE(real.animator.in("Ready"));
    releaseTime("test");
}

TEST(Clip, CallsMayEndTheirOwnAnimator) {
    Pan off, gone, other;
    // A new `bind` replaces the one made by `Pan`, which is why the word of that event is missing
    // from what each of them tells.
    off.animator.bind("begun", [&] { off.node.setActive(false); });
    gone.animator.bind("half", [&] { gone.node.destroy(); });
    other.animator.bind("half", [&] { other.animator.play("Shake"); });
    step();
    for (Pan* p : {&off, &gone, &other}) {
        p->animator.speed = 500;
        p->animator.play("Frying");
    }
    step(2);
    // Switching off works at once and silences the rest of the clip; `destroy` and `play` wait, so
    // the other two still hear `cooked` and the end in the same step.
    EXPECT_EQ(off.told(), "end:Idle ");
    EXPECT_EQ(gone.told(), "end:Idle begun cooked end:Frying ");
    EXPECT_EQ(other.told(), "end:Idle begun cooked end:Frying ");
    step();
    EXPECT_TRUE(other.animator.in("Shake"));
}

TEST(Clip, APuppetsPartsFollowWhatTheyHangOn) {
    Node& puppet = Scenes::root().add("puppet");
    Animator& still = buildPuppet(Scenes::root().add("still"), "art/customers/bun_girl", nullptr);
    EXPECT_FALSE(still.node().find("lids"));
    buildPuppet(puppet, "art/customers/bun_girl",
                ClipSet::parse(R"(
clip Idle 0
clip Bow 0
face 0 happy
key body 0 rotation 90
key body 0 scaley 0.5
key head 0 y 10
)",
                               "moves"));
    Node &body = *puppet.find("body"), &head = *puppet.find("head"), &back = *puppet.find("hair_back");
    EXPECT_EQ(puppet.childCount(), 12);
    EXPECT_EQ(body.position(), (Vec2{0, 78}));
    EXPECT_EQ(head.position(), (Vec2{0, 78 + 46}));
    EXPECT_EQ(back.siblingIndex(), 0);  // drawn first, though it hangs on the head

    puppet.need<Animator>().play("Bow");
    step();
    // A quarter turn clockwise, half as high: the head's point is 46 / 2 - 10 to the right.
    EXPECT_NEAR(head.position().x, 13, 1e-3);
    EXPECT_NEAR(head.position().y, 78, 1e-3);
    // A puppet's keys turn the opposite way to the lid's, where 90 stays 90. The body's half
    // height moves the head but doesn't squash it.
    EXPECT_EQ(head.rotation(), -90);
    EXPECT_EQ(head.scale(), (Vec2{1, 1}));
    EXPECT_NEAR(back.position().x, 13, 1e-3);
    EXPECT_EQ(puppet.find("face")->need<Picture>().sprite(), "art/customers/bun_girl/face_happy");
}

TEST(Clip, ADamagedFileIsNamedWithItsLine) {
    std::string logged;
    setLogHook([&](LogLevel, std::string_view line) { logged = line; });
    struct {
        const char *text, *problem;
    } cases[] = {
        {"key a 0 x 1", "1: expected 'clip' first, not 'key'"},
        {"# a remark\n\nclip", "3: expected a clip's name at the end of the line"},
        {"clip a long", "1: expected a length in seconds, not 'long'"},
        {"clip a 1 often", "1: expected 'loop', 'once' or 'then', not 'often'"},
        {"clip a 1\nkey b 2 x 1", "2: expected a time within the clip, not '2'"},
        {"clip a 1\nkey b 0 z 1", "2: expected a property, not 'z'"},
        {"clip a 1\r\nkey b 0 x 1 soft\r\n", "2: expected an ease, not 'soft'"},
        {"clip a 1\nkey b 0 x", "2: expected a value at the end of the line"},
        {"clip a 1\nkye b 0 x 1", "2: expected 'clip', 'key', 'look', 'face' or 'event', not 'kye'"},
    };
    for (auto& c : cases) {
        EXPECT_FALSE(ClipSet::parse(c.text, "file"));
        EXPECT_EQ(logged, std::string("file:") + c.problem);
    }
    EXPECT_FALSE(ClipSet::parse("# only a remark\n", "file"));
    EXPECT_EQ(logged, "file is empty");
    EXPECT_FALSE(ClipSet::load("art/nowhere/moves"));
}
