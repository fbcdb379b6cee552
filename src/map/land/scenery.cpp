/*
 * Moves the birds and clouds of the map. Generators add children at intervals, and each child
 * moves itself every frame and destroys itself once past the screen's edge, so their number stays
 * limited. A change of country repaints the children already there, while later ones take the
 * stored picture. The birds between fixed points work differently: one node repeats its flights.
 */
#include "map/land/scenery.h"

#include <cmath>

// Things that move live in the sky's node, whose middle is that of the screen.
static float edge() { return Screen::visible().x / 2; }

void Drifting::show(std::string sprite) {
    picture_ = std::move(sprite);
    for (Node* thing : node().children()) thing->need<Picture>().set(picture_);
}

// ------------------------------------------------------------------ Birds

void BirdsGenerator::addBird(Vec2 at) {
    node().build("Bird", [&](Node& bird) {
        bird.setPosition(at);
        bird.setSize({480, 320});
        bird.attach<Picture>(picture_);
        bird.attach<BirdMovement>();
    });
}

Routine BirdsGenerator::fly() {
    for (auto& animal : {camel1, swan1}) animal->setEnabled(false);
    co_await seconds(2);
    for (auto& animal : {camel1, swan1}) animal->setEnabled(true);
    while (true) {
        addBird({-edge() - randomFloat(30, 330), randomFloat(60, 100)});
        co_await seconds(3);
    }
}

// Those that are far away are paler.
float BirdMovement::BirdTransperency(float scale) {
    return scale <= .075f ? randomFloat(.5f, .7f) : randomFloat(.7f, .9f);
}

// The scale is drawn first because the opacity depends on it. The random start of the beat keeps
// birds from flapping in step.
void BirdMovement::onWake() {
    scale_ = randomFloat(.05f, .1f);
    beat_ = randomFloat(0, 6);
    xSpeed = randomFloat(.9f, 1);
    ySpeed = randomFloat(-.03f, .03f);
    node().need<Picture>().color.a = BirdTransperency(scale_);
}

void BirdMovement::onFrame() {
    node().setPosition(node().position() + Vec2{xSpeed, ySpeed});
    beat_ += .16f;
    // The height factor runs from 1 down to -.3, so the picture briefly turns over at the end of a
    // stroke. At .16 a frame, one beat takes about 39 frames.
    node().setScale({scale_, scale_ * (.35f + .65f * std::cos(beat_))});
    if (node().position().x >= edge() + 40) node().destroy();
}

void BirdMovementWorld6::onDisable() { tween::stopAll(node()); }

Routine BirdMovementWorld6::fly() {
    // One index serves both lists, so empty lists or lists of different lengths end the routine.
    while (!startPos.empty() && startPos.size() == endPos.size()) {
        // The first flight starts without a pause. The flag outlasts a disable, so a bird enabled
        // again waits first, and its child is shown again afterwards.
        if (std::exchange(firstTimeDone, true)) {
            node().child(0).setActive(false);
            co_await seconds(float(randomInt(5, 10)));
            node().child(0).setActive(true);
        }
        size_t path = size_t(randomInt(0, int(startPos.size())));
        float scale = randomFloat(.45f, .65f);
        node().setRotation(0);
        node().setPosition(startPos[path]);
        // A negative width mirrors the bird when it flies to the left.
        node().setScale({endPos[path].x < startPos[path].x ? -scale : scale, scale});
        Tween flight = tween::move(node(), endPos[path], float(randomInt(8, 10))).ease(Ease::linear);
        co_await flight;
    }
}

// ------------------------------------------------------------------ Clouds

void CloudGenerator::addCloud(Vec2 at, float transperency, bool flipped) {
    node().build("Cloud", [&](Node& cloud) {
        cloud.setPosition(at);
        cloud.setSize({260, 100});
        cloud.attach<Picture>(picture_).flipped = flipped;
        cloud.attach<CloudMovement>().transperency = transperency;
    });
}

Routine CloudGenerator::drift() {
    while (true) {
        co_await seconds(5);
        bool flipped = randomInt(0, 2);
        // Clouds may appear in the middle of the screen. Starting at -.3, they stay invisible for
        // the first 75 to 150 frames and so don't pop up.
        addCloud({randomFloat(-100, 850), randomFloat(100, 200)}, -.3f, flipped);
    }
}

void CloudMovement::onWake() {
    transperencyRate = randomFloat(.002f, .004f);
    xSpeed = randomFloat(-1.5f, -1);
    ySpeed = randomFloat(-.03f, .03f);
    node().setScale(randomFloat(.4f, 1));
    show();
}

void CloudMovement::show() { node().need<Picture>().color.a = std::clamp(transperency, 0.f, 1.f); }

void CloudMovement::onFrame() {
    node().setPosition(node().position() + Vec2{xSpeed, ySpeed});
    // The value runs past what can be seen, from -.3 to 1.3, and show() clamps it: the surplus is
    // the rest at either end. Between the ends the flag keeps the direction.
    if (transperency <= -.3f) zero = true;
    if (transperency >= 1.3f) zero = false;
    transperency += zero ? transperencyRate : -transperencyRate;
    show();
    if (node().position().x <= -edge() - 240) node().destroy();
}
