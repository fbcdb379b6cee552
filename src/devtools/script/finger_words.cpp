// The words for what a player does: tapping, dragging, typing, and playing on by themselves.
#include "devtools/cook.h"
#include "devtools/finger.h"
#include "devtools/follow.h"
#include "devtools/monkey.h"
#include "devtools/script/player.h"
#include "devtools/script/screen.h"
#include "platform/ui/input.h"

namespace script {

// Without a number, the first that a finger can reach.
static Thing named(const Line& line, size_t i) {
    // 'tap "Buy" 2' means the second of that name. If no number is given and all are blocked, the
    // first is returned anyway, so that the caller can tell what is in its way. A quoted word
    // begins with its quote and is never taken for a number.
    auto found = things(line.word(i));
    size_t number = 1;
    if (i + 1 < line.words.size() && std::isdigit(static_cast<unsigned char>(line.words[i + 1][0])))
        number = size_t(line.amount(i + 1));
    else if (auto free = std::ranges::find_if(found, [](auto& it) { return obstacle(it).empty(); });
             free != found.end())
        return *free;
    if (found.size() < number)
        throw Failure(found.empty() ? "it isn't there; I see " + wordsOnScreen()
                                    : "there are only " + std::to_string(found.size()));
    return found[number - 1];
}

static Vec2 reachable(const Line& line) {
    Thing thing = named(line, 1);
    if (std::string trouble = obstacle(thing); !trouble.empty()) throw Failure(trouble);
    return thing.at;
}

// A panel that is still coming up is given the moment that a person takes to see it.
static void tap(Player& player, const Line& line) {
    // The thing is looked up anew after each wait, because a panel may still be moving: the tap
    // goes to where it is last found. If it is still blocked after the first glance, the next line
    // throws.
    if (!obstacle(named(line, 1)).empty()) player.step(finger::glance);
    reachable(line);
    player.step(finger::glance);
    player.tap(reachable(line));
}

// Both ends are found before the finger goes down, as the drag itself may change the screen. The
// way is cut into 12 equal moves, a step apart, and the last lands exactly on the target.
static void drag(Player& player, const Line& line) {
    Thing from = named(line, 1), to = named(line, 2);
    Input::press(from.at);
    for (int i = 1; i <= 12; ++i) {
        player.step();
        Input::move(lerp(from.at, to.at, float(i) / 12));
    }
    // One more step with the finger resting on the target, so the game sees it there before it is
    // lifted.
    player.step();
    Input::release();
    player.step();
}

static void playLevel(Player& player, const Line& line) {
    // Without a third word this stays false, and nothing on the screen is waited for.
    auto isSeen = [&] { return line.words.size() > 2 && !things(line.word(2)).empty(); };
    std::string trouble = cook(float(line.amount(1)), [&] { player.step(); }, isSeen);
    if (!trouble.empty()) throw Failure(trouble);
}

static void doAsTold(Player& player, const Line& line) {
    // 'follow 60 shop' writes shop_1.png, shop_2.png and so on. The line is copied so that a shot
    // keeps its number and text; without a third word no pictures are taken.
    auto shoot = [&, taken = 0]() mutable {
        if (line.words.size() < 3) return;
        Line shot = line;
        shot.words = {"shot", line.word(2) + "_" + std::to_string(++taken) + ".png"};
        player.play(shot);
    };
    std::string trouble = follow(float(line.amount(1)), [&] { player.step(); }, shoot);
    if (!trouble.empty()) throw Failure(trouble + "; I see " + wordsOnScreen());
}

static void playAtRandom(Player& player, const Line& line) {
    auto seed = line.words.size() > 2 ? uint32_t(line.amount(2)) : player.seed;
    // 'sharp' counts only as the fourth word, so a seed must be given before it: 'monkey 60 7
    // sharp'.
    const bool endsAnywhere = line.words.size() > 3 && line.word(3) == "sharp";
    std::string trouble = monkey(float(line.amount(1)), seed, [&] { player.step(); }, endsAnywhere);
    if (!trouble.empty()) throw Failure(trouble);
}

// Most of these step once after the input, so that the game has taken it before the next line is
// played. 'press' leaves the finger down until 'release'. 'type' cuts off the first character, the
// quote that readScript leaves, and so needs its text in quotes.
static const Word fingerWords[] = {
    {"tap", tap},
    {"takes-touches",
     [](Player&, const Line&) {
         if (!Input::enabled()) throw Failure("it doesn't");
     }},
    {"reachable", [](Player&, const Line& line) { reachable(line); }},
    {"press", [](Player& player, const Line& line) { Input::press(reachable(line)), player.step(); }},
    {"release", [](Player& player, const Line&) { Input::release(), player.step(); }},
    {"drag", drag},
    {"type", [](Player& player, const Line& line) { Input::type(line.word(1).substr(1)), player.step(); }},
    {"enter", [](Player& player, const Line&) { Input::type("\n"), player.step(); }},
    {"paste", [](Player& player, const Line&) { Input::paste(), player.step(); }},
    {"back", [](Player& player, const Line&) { Input::pressBack(), player.step(2); }},
    {"cook", playLevel},
    {"follow", doAsTold},
    {"monkey", playAtRandom},
};

}  // namespace script
