/*
 * Checks where tweens and sequences stand after a given number of frames and which calls they
 * make. `say` yields calls that add a word to the shared `heard`, so `told()` shows their order
 * and number since it was last asked. A step is 1/60 s, so 0.1 s are 6 frames.
 */
#include "platform/scene/tween.h"

#include <gtest/gtest.h>

#include "steps.h"

using namespace engine;

namespace {
std::function<void()> say(std::string word) {
    // Captured by value, as `word` is gone once this returns.
    return [=] { heard += word; };
}
}  // namespace

TEST(Tweens, ArriveExactlyWithEveryEase) {
    // Relies on `flash` being the last ease.
    for (int ease = 0; ease <= int(Ease::flash); ++ease) {
        EXPECT_EQ(eased(Ease(ease), 1), 1) << ease;
        EXPECT_NEAR(eased(Ease(ease), 0), 0, 1e-6) << ease;
    }
    // Turned and moved, so that places in the world and places below the parent can't be mixed up:
    // `path` and `jump` aim at the former, `punchPosition` returns to the latter.
    Node& parent = Scenes::root().add("parent", {13.7f, 2.1f});
    parent.setRotation(31);
    Node &a = parent.add("a"), &b = parent.add("b", {5, 5}), &c = parent.add("c", {1, 2});
    tween::path(a, {{10, 0}, {20, 20}, {3, 4}}, 0.3f);
    tween::jump(b, {7, 7}, -40, 3, 0.3f);
    tween::punchPosition(c, {9, 9}, 0.3f);
    step(9);
    EXPECT_LT(b.worldPosition().y, 0);
    step(10);
    EXPECT_NEAR((a.worldPosition() - Vec2{3, 4}).length(), 0, 1e-4);
    EXPECT_NEAR((b.worldPosition() - Vec2{7, 7}).length(), 0, 1e-4);
    EXPECT_EQ(c.position(), (Vec2{1, 2}));
}

TEST(Tweens, LoopsAndDelaysKeepTheirTime) {
    Node& node = Scenes::root().add("node");
    // The delay comes once, 6 frames; the rounds take 6 each, there, back and there again, so it
    // rests at 10, not 0.
    tween::moveX(node, 10, 0.1f).ease(Ease::linear).delay(0.1f).loop(3, true).everyRound(say("r")).done(say("d"));
    struct {
        int frames;
        float x;
    } expected[] = {{6, 0}, {3, 5}, {3, 10}, {3, 5}, {3, 0}, {3, 5}, {3, 10}, {9, 10}};
    for (auto& e : expected) {
        step(e.frames);
        EXPECT_NEAR(node.position().x, e.x, 1e-3);
    }
    EXPECT_EQ(told(), "rrrd");
}

TEST(Tweens, SequencesPlayTheirStepsInOrderAndAgain) {
    Node& node = Scenes::root().add("node");
    auto play = [&] {
        // One round is 18 frames: x reaches 6 at frame 6 with i on the way at 3, then b, then x
        // goes back beside y until 12, then the wait. The A of a step comes only when the whole
        // sequence is over, after S.
        return sequence()
            .append(tween::moveX(node, 6, 0.1f).ease(Ease::linear).done(say("a")).stopped(say("A")))
            .insert(0.05f, tween::wait(0).done(say("i")))
            .call(say("b"))
            .append(tween::moveX(node, 0, 0.1f).ease(Ease::linear))
            .join(tween::moveY(node, 6, 0.1f).ease(Ease::linear))
            .wait(0.1f)
            .done(say("d"))
            .stopped(say("S"));
    };
    play();
    step(9);
    EXPECT_EQ(told(), "iab");
    EXPECT_NEAR(node.position().x, 3, 1e-3);
    EXPECT_NEAR(node.position().y, 3, 1e-3);
    step(10);
    EXPECT_EQ(told(), "dSA");
    EXPECT_EQ(node.position(), (Vec2{0, 6}));

    node.setPosition({});
    Tween again = play().loop();
    step(18 + 3);
    EXPECT_EQ(told(), "iabi");
    EXPECT_NEAR(node.position().x, 3, 1e-3);
    EXPECT_NEAR(node.position().y, 0, 1e-3);
    again.stop();
    again.stop();
    EXPECT_EQ(told(), "SA");

    node.setPosition({});
    // Backwards the calls are silent; i, a and b are heard again only in the third round, which
    // runs forward.
    Tween back = play().loop(-1, true);
    step(18 + 9);
    EXPECT_EQ(told(), "iab");
    EXPECT_NEAR(node.position().x, 3, 1e-3);
    EXPECT_NEAR(node.position().y, 3, 1e-3);
    step(9);
    EXPECT_NEAR(node.position().x, 0, 1e-3);
    step(9);
    EXPECT_EQ(told(), "iab");
    back.stop();
}

TEST(Tweens, AStartedSequenceRefusesSteps) {
    Node& node = Scenes::root().add("node");
    Sequence steps = sequence().wait(0.1f);
    step(2);
    // The wait is still running, but steps are closed: the new tween is stopped at once and never
    // moves the node.
    steps.append(tween::moveX(node, 5, 0.1f).stopped(say("refused")));
    EXPECT_EQ(told(), "refused");
    step(20);
    EXPECT_EQ(node.position().x, 0);
}

TEST(Tweens, EndOnceHoweverTheyEnd) {
    Node& node = Scenes::root().add("node");
    auto move = [&](float to) { return tween::moveX(node, to, 0.2f).done(say("d")).stopped(say("s")); };

    Tween finished = move(10);
    // Takes the place of the first `done`, hence a single d, and neither `finish` nor `stop` from
    // inside sets off another call.
    finished.done([&] {
        heard += "d";
        finished.finish();
        finished.stop();
    });
    finished.finish();
    EXPECT_EQ(node.position().x, 10);
    EXPECT_EQ(told(), "ds");

    move(20).id(&heard);
    move(30);
    step(3);
    tween::stopAll(&heard);
    EXPECT_EQ(told(), "s");
    tween::stopAll(node);
    EXPECT_EQ(told(), "s");
    float rest = node.position().x;
    step(20);
    EXPECT_EQ(node.position().x, rest);

    Node& owner = Scenes::root().add("owner");
    sequence().wait(0.1f).call(say("never")).with(owner).stopped(say("s"));
    step();
    owner.destroy();
    step(20);
    EXPECT_EQ(told(), "s");

    Node &coin = Scenes::root().add("coin"), &counter = Scenes::root().add("counter");
    auto fly = [&] { return sequence().append(tween::moveX(coin, 5, 0.1f)).wait(0.1f); };
    fly().call(say("never")).stopped(say("1"));
    fly().call(say("a")).with(counter).stopped(say("2"));
    fly().append(tween::scale(counter, 2, 0.1f)).call(say("b")).stopped(say("3"));
    // After 8 frames the coin's move is over and each sequence is in its wait. The first has
    // nothing but the coin and ends with it; `with(counter)` or a step on `counter` keeps the
    // others going.
    step(8);
    coin.destroy();
    step();
    EXPECT_EQ(told(), "1");
    step(20);
    EXPECT_EQ(told(), "a2b3");

    tween::fade(node, 0, 0.1f).stopped(say("s"));  // there is nothing to fade
    step(2);
    EXPECT_EQ(told(), "s");
}
