// Prints how long a frame takes for fixed work, a line a case: its letter and its microseconds. With letters as
// arguments only those cases.
#include <algorithm>
#include <array>
#include <chrono>
#include <cstdio>
#include <cstring>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "platform/clip.h"
#include "platform/clock.h"
#include "platform/preferences.h"
#include "platform/tween.h"

using namespace engine;

namespace {

struct Case {
    char letter;
    void (*prepare)();
    void (*frame)();
};

void step() {
    advanceClocks();
    Routines::runPosted();
    Scenes::step([] {
        Tweens::step();
        Routines::step();
        Animators::step();
    });
}

// (a) 40 puppets of 8 parts with a looping clip of 12 tracks, 300 moves, 1,000 resting nodes.
std::vector<Node*> parts;

std::shared_ptr<ClipSet> dance() {
    static const char* const names[] = {"leg", "leg2", "body", "arm", "arm2", "head", "forearm", "forearm2"};
    Clip clip;
    clip.name = "Idle";
    clip.seconds = 0.8f;
    clip.loop = true;
    for (int i = 0; i < 12; ++i) {
        Clip::Track track{names[i % 8], i < 8 ? Clip::rotation : Clip::y, {}};
        for (int key = 0; key <= 4; ++key)
            track.keys.push_back({0.2f * float(key), float(key % 2 * 9 + i), Clip::smooth});
        clip.tracks.push_back(std::move(track));
    }
    auto clips = std::make_shared<ClipSet>();
    clips->add(std::move(clip));
    return clips;
}

Node& addPart(Node& puppet, const char* name, Node* on, Vec2 at) {
    Node& part = puppet.add(name, {}, {50, 60});
    part.setPivot({.4f, .9f});
    part.attach<Joint>(on, at);
    parts.push_back(&part);
    return part;
}

void prepareFigures() {
    auto clips = dance();
    for (int i = 0; i < 40; ++i) {
        Node& puppet = Scenes::root().add("puppet", {float(i * 20), 0});
        Node& body = addPart(puppet, "body", nullptr, {0, -78});
        for (const char* leg : {"leg", "leg2"}) addPart(puppet, leg, &body, {10, 20});
        addPart(puppet, "head", &body, {0, -50});
        for (const char* arm : {"arm", "arm2"}) addPart(puppet, arm, &body, {20, -40});
        addPart(puppet, "forearm", puppet.find("arm"), {0, 22});
        addPart(puppet, "forearm2", puppet.find("arm2"), {0, 22});
        puppet.attach<Animator>(clips, "Idle");
    }
    for (int i = 0; i < 300; ++i)
        tween::move(Scenes::root().add("moving"), {300, 200}, 0.5f + 0.01f * float(i)).loop(-1, true);
    Node& resting = Scenes::root().add("resting");
    for (int i = 0; i < 1000; ++i) resting.add("thing", {float(i), 0}, {10, 10});
}

void stepFigures() {
    step();
    for (Node* part : parts) part->world();
}

// (d) 1,000 reads of saved values.
void prepareSave() {
    Preferences::open(":memory:");
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 12);
}
void readSave() {
    int sum = 0;
    for (int i = 0; i < 1000; ++i) sum += SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked);
    if (sum != 12'000) std::abort();
}

const Case cases[] = {{'a', prepareFigures, stepFigures}, {'d', prepareSave, readSave}};

// The middle one of several runs, so that a busy machine doesn't spoil it.
double measure(const Case& it) {
    constexpr int frames = 300;
    std::array<double, 15> runs;
    it.prepare();
    for (int i = 0; i < frames; ++i) it.frame();
    for (double& run : runs) {
        auto begin = std::chrono::steady_clock::now();
        for (int i = 0; i < frames; ++i) it.frame();
        run = std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - begin).count() / frames;
    }
    std::ranges::nth_element(runs, runs.begin() + runs.size() / 2);
    return runs[runs.size() / 2];
}

}  // namespace

int main(int count, char** arguments) {
    for (const Case& it : cases) {
        auto named = [&](const char* argument) { return std::strchr(argument, it.letter) != nullptr; };
        if (count > 1 && std::none_of(arguments + 1, arguments + count, named)) continue;
        std::printf("%c %.1f\n", it.letter, measure(it));
        Scenes::close();
    }
}
