/*
 * Plays effects made of many small pictures. An effect's file is read once by name and shared by
 * the players that use it; a player keeps its own living particles, clock and chance in `State`.
 * `play()` starts the effect and bears the burst, `onFrame()` moves what flies, drops the dead and
 * bears new ones at the effect's rate, and `paint()` works out size, strength and colour from a
 * particle's age. An effect that couldn't be loaded leaves a null pointer, with which nothing is
 * ever born.
 */
#include <array>
#include <charconv>
#include <map>
#include <random>

#include "platform/draw/draw.h"
#include "platform/draw/internal/painter.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"

namespace engine {

namespace {

using Range = std::array<float, 2>;

// As in the effect's file; assets/effects/readme.txt tells what each means.
struct Effect {
    std::vector<std::string> sprites, colors;
    int burst = 0;
    float rate = 0, seconds = 0;
    Range area{0, 0}, life{1, 1}, speed{0, 0}, angle{0, 360}, size{1, 1}, turn{0, 0}, spin{0, 0}, fade{0, .3f};
    float gravity = 0, drag = 0, grow = 1;
    bool flutter = false, trail = false;
    // Not among the JSON fields below: `effectNamed()` fills it from `colors`.
    std::vector<Color> tints;  // the same as `colors`
};
JSON_FIELDS(Effect, sprites, colors, burst, rate, seconds, area, life, speed, angle, size, turn, spin, fade, gravity,
            drag, grow, flutter, trail)

struct Particle {
    Vec2 at, speed;
    float turn, spin, size, life, age = 0;
    // Points into the effect's `sprites`, so it holds as long as `State::effect` keeps that effect
    // alive.
    const std::string* sprite;
    Color color;
};

}  // namespace

// Parsing has to reach the end of the text: "#12345g" has the right length but stops at the g and
// throws. In `effectNamed()` this gives up the whole effect.
static Color colorOf(const std::string& text) {
    uint32_t rgb = 0;
    const char* end = text.data() + text.size();
    if (text.size() != 7 || text[0] != '#' || std::from_chars(text.data() + 1, end, rgb, 16).ptr != end)
        throw std::runtime_error("'" + text + "' is no colour like #ff8800");
    return Color::hex(rgb);
}

static std::shared_ptr<const Effect> effectNamed(const std::string& name) {
    static std::map<std::string, std::shared_ptr<const Effect>> known;
    // The name is entered before the file is read, so a missing or faulty effect stays null and
    // isn't read again.
    auto [found, isNew] = known.try_emplace(name);
    auto file = isNew ? Resources::json("effects/" + name) : nullptr;
    if (!file) return found->second;
    guarded("effect " + name, [&] {
        auto effect = std::make_shared<Effect>(file->get<Effect>());
        if (effect->sprites.empty()) throw std::runtime_error("names no sprites");
        std::ranges::transform(effect->colors, std::back_inserter(effect->tints), colorOf);
        found->second = effect;
    });
    return found->second;
}

struct Particles::State {
    std::shared_ptr<const Effect> effect;
    Clock clock = Clock::real;
    std::vector<Particle> flying;
    bool on = false;
    float time = 0, owed = 0;  // since it began to play; parts of a particle still to be born

    // Chance of its own, so that a change to an effect doesn't change what happens in the game.
    inline static uint32_t seed = 0;
    // Another seed for each `State`, so two players of one effect don't fly alike; the sum may
    // wrap around.
    std::minstd_rand chance{seed += 0x9e3779b9};
    float within(Range range) {
        return lerp(range[0], range[1], float(chance() - chance.min()) / float(chance.max() - chance.min()));
    }
    // `count` must not be 0. `effectNamed()` refuses effects without sprites, and `bear()` asks
    // for a tint only when there are some.
    size_t oneOf(size_t count) { return (chance() >> 8) % count; }

    // Only the birthplace goes through `home`; direction and turn are taken as they are. Life is
    // at least .01 because `paint()` divides by it.
    void bear(const Affine& home) {
        const Effect& e = *effect;
        float angle = within(e.angle) * .0174533f;
        Particle p{.at = home * Vec2{within({-.5f, .5f}) * e.area[0], within({-.5f, .5f}) * e.area[1]},
                   .speed = Vec2{std::cos(angle), std::sin(angle)} * within(e.speed),
                   .turn = within(e.turn),
                   .spin = within(e.spin),
                   .size = within(e.size),
                   .life = std::max(within(e.life), .01f),
                   .sprite = &e.sprites[oneOf(e.sprites.size())],
                   .color = {}};
        if (!e.tints.empty()) p.color = e.tints[oneOf(e.tints.size())];
        flying.push_back(p);
    }

    void move(float seconds) {
        for (Particle& p : flying) {
            p.age += seconds;
            // Drag can bring the speed to 0 but never turn it round: a drag of 2 over .1 seconds
            // leaves .8 of it, over a whole second nothing.
            p.speed = p.speed * std::max(0.f, 1 - effect->drag * seconds) + Vec2{0, effect->gravity * seconds};
            p.at += p.speed * seconds;
            p.turn += p.spin * seconds;
        }
        std::erase_if(flying, [](const Particle& p) { return p.age >= p.life; });
    }
};

Particles::Particles(std::string effect, Clock clock) : state_(new State) {
    state_->effect = effectNamed(effect);
    state_->clock = clock;
}
Particles::~Particles() = default;

bool Particles::playing() const { return state_->on || !state_->flying.empty(); }
void Particles::stop() { state_->on = false; }

// Those that stay where they were born fly in the world, the others with their node.
static Affine homeOf(const Effect& effect, const Node& node) { return effect.trail ? node.world() : Affine{}; }

void Particles::play() {
    State& s = *state_;
    if (!s.effect) return;
    // Without a rate there is just the burst, and `playing()` holds until its last particle is
    // gone.
    s.on = s.effect->rate > 0;
    s.time = s.owed = 0;
    for (int i = 0; i < s.effect->burst; ++i) s.bear(homeOf(*s.effect, node()));
}

void Particles::onEnable() {
    state_->flying.clear();
    if (playOnEnable) play();
}

void Particles::onFrame() {
    State& s = *state_;
    float seconds = delta(s.clock);
    if (!playing() || seconds == 0) return;
    s.move(seconds);
    if (!s.on) return;
    // Born after the move, so they are first seen at age 0. The rest is carried over: a rate of 20
    // over .13 seconds owes 2.6, two are born and .6 waits for the next frame.
    for (s.owed += s.effect->rate * seconds; s.owed >= 1; --s.owed) s.bear(homeOf(*s.effect, node()));
    s.time += seconds;
    if (s.effect->seconds > 0 && s.time >= s.effect->seconds) s.on = false;
}

void Particles::onShow(Appearance& look) {
    Graphic::onShow(look);
    look.fadesBehind = std::min(look.fadesBehind, 1);
}

void Particles::paint(Painter& painter) {
    if (state_->flying.empty()) return;
    const Effect& e = *state_->effect;
    // Cancels the node's own placement for those that fly in the world; for the others it is the
    // identity.
    Affine home = homeOf(e, node()).inverse();
    painter.still = false;
    for (const Particle& p : state_->flying) {
        float share = p.age / p.life, in = e.fade[0], out = e.fade[1];
        // The weakest of full strength, fading in and fading out. With a fade of {0, .3}, a
        // particle at .85 of its life has .15 / .3 = .5. A share of 0 means no fade and must not
        // be divided by.
        float strength = std::min({1.f, in > 0 ? share / in : 1, out > 0 ? (1 - share) / out : 1});
        Vec2 size = Drawing::naturalSize(*p.sprite) * (p.size * lerp(1, e.grow, share));
        const Texture* texture = painter.picture(*p.sprite, size);
        if (!texture) continue;
        // Squeezes the height between 1 and -1, as if the picture tumbled; the life shifts the
        // phase so that they don't tumble in step.
        float flip = e.flutter ? std::cos(p.age * 9 + p.life * 40) : 1;
        painter.turn = home * Affine::of(p.at, p.turn, {1, flip});
        Color look = color * p.color;
        painter.texture(*texture, Rect::around({}, size), look.withAlpha(look.a * strength));
    }
}

}  // namespace engine
