/*
 * Builds a stove's pictures from a table of looks and keeps them in step with the cooking. build
 * sorts the sprites into body, fire and food, and gives the fire and the food clips that change
 * motion and sprites together. In each late frame the food follows the stove's state, corrected by
 * the newest timer in TimerHolder, which tells whether it is ready or burnt. Steam, shine and
 * colour follow the same timer, which is only read here.
 */
#include "kitchen/stations/cooking_look.h"

#include <algorithm>
#include <set>

#include "kitchen/stations/cook_timer.h"
#include "platform/draw/draw.h"

namespace kitchen {

// The steps of food that is made in several move like those of any other.
static const Clip* motionOf(const ClipSet& motions, std::string_view state) {
    // Without a clip of its own, "FryingReady" moves like "Ready", "Making2" like "Frying" and
    // anything else like "Change". The ending is tested first, so "MakingReady" counts as ready.
    std::string_view like = state.ends_with("Ready") ? "Ready" : state.starts_with("Making") ? "Frying" : "Change";
    const Clip* own = motions.find(state);
    return own ? own : motions.find(like);
}

std::shared_ptr<const ClipSet> movesWithLooks(const std::string& file, const std::string& part, const Looks& looks) {
    // A bare name such as "stove" is looked for in the folder of kitchen moves; one with a slash
    // is taken as a full path.
    auto motions = ClipSet::load(file.find('/') == file.npos ? "art/kitchen/moves/" + file : file);
    auto set = std::make_shared<ClipSet>();
    for (auto& [state, look] : looks) {
        const Clip* motion = motions ? motionOf(*motions, state) : nullptr;
        // A copy, so that the loaded set keeps its clips without these looks. A state without a
        // motion still gets a clip that sets its sprites.
        Clip clip = motion ? *motion : Clip{};
        clip.name = state;
        clip.looks.push_back({part, 0, look});
        // A following clip that has no look of its own is added unchanged, so that the chain
        // doesn't break; one with a look gets its own turn in the loop.
        if (const Clip* after = motions ? motions->find(clip.next) : nullptr; after && !looks.contains(clip.next))
            set->add(*after);
        set->add(std::move(clip));
    }
    return set;
}

// ------------------------------------------------------------------ Layers

static bool has(const Look& look, const std::string& sprite) { return std::ranges::find(look, sprite) != look.end(); }

// Every picture of all looks in an order that suits each of them.
static Look layers(const Looks& looks) {
    Look all;
    for (auto& [state, look] : looks) {
        // Marks the place behind the sprite handled last, where an unknown one is put in. If all
        // holds pan and oil, a look of pan, egg, oil puts egg at index 1, and the result is pan,
        // egg, oil.
        auto next = all.begin();
        for (auto& sprite : look) {
            auto found = std::ranges::find(all, sprite);
            next = (found == all.end() ? all.insert(next, sprite) : found) + 1;
        }
    }
    return all;
}

// "Body" is always there, "Fire" whenever the stove isn't idle; the rest is "Food".
static std::string partOf(const std::string& sprite, const Looks& looks) {
    auto shows = [&](auto& state) { return has(state.second, sprite); };
    auto count = std::ranges::count_if(looks, shows);
    if (count == std::ssize(looks)) return "Body";
    bool idle = looks.contains("Idle") && has(looks.at("Idle"), sprite);
    // Of five looks, a sprite in all five is "Body", one in the four besides "Idle" is "Fire", and
    // one in three is "Food". With just two looks a sprite in one of them is "Food", as the count
    // must be above 1.
    return count > 1 && count == std::ssize(looks) - 1 && !idle ? "Fire" : "Food";
}

static Looks only(const std::string& part, const Looks& looks) {
    Looks some;
    // some[state] makes an entry even if no sprite is copied, so each state keeps a clip, and an
    // empty look can clear the picture.
    for (auto& [state, look] : looks)
        std::ranges::copy_if(look, std::back_inserter(some[state]),
                             [&](auto& sprite) { return partOf(sprite, looks) == part; });
    return some;
}

CookingLook& CookingLook::build(Node& stove, const Looks& looks) {
    auto& look = stove.attach<CookingLook>();
    Node* last = nullptr;
    for (auto& sprite : layers(looks)) {
        std::string part = partOf(sprite, looks);
        // Fire and food have one node each, whose sprites the animators set, so their further
        // sprites are passed over.
        if (part != "Body" && stove.find(part)) continue;
        // Body sprites that follow each other share one picture; one that comes after the fire or
        // food gets a new node, which keeps the order of the layers.
        if (part == "Body" && last && last->name == part) {
            Look more = last->need<Picture>().look();
            more.push_back(sprite);
            last->need<Picture>().set(std::move(more));
            continue;
        }
        if (part == "Food") {
            look.shine = stove.add("shine", {0, 26}).attach<Picture>("art/kitchen/ready");
            look.shine->node().setActive(false);
        }
        last = &stove.add(part);
        last->attach<Picture>(part == "Body" ? Look{sprite} : Look{});
    }
    // The stove's clips change the sprites of its child "Fire", while the food's animator sits on
    // the picture it changes, hence the dot.
    stove.attach<Animator>(movesWithLooks("stove", "Fire", only("Fire", looks)), "Idle");
    if (Node* food = stove.find("Food")) {
        food->attach<Animator>(movesWithLooks("food", ".", only("Food", looks)), "Idle");
        look.food = food;
    }
    auto addVapour = [&](const char* effect) {
        Node& vapour = stove.add(effect, {0, 20});
        vapour.attach<Particles>(effect, Clock::game);
        vapour.setActive(false);
        return Ref(vapour);
    };
    look.steam = addVapour("steam");
    look.smoulder = addVapour("smoulder");
    return look;
}

// ------------------------------------------------------------------ How done the food is

// The timer of what is on the stove now; one whose food was just taken counts no more.
static CookTimerScript* timerIn(const Ref<Node>& holder) {
    Node* last = holder && holder->childCount() > 0 ? &holder->child(holder->childCount() - 1) : nullptr;
    return last && !last->doomed() ? last->get<CookTimerScript>() : nullptr;
}

void CookingLook::onLateFrame() {
    auto& stove = node().need<Animator>();
    if (!food) return;
    auto* timer = timerIn(TimerHolder);
    bool burns = timer && !timer->IsAutoMachineItem;
    // Burn as a state means that the green pie is done, so ready is true for burnt food too, and
    // the tests below exclude it.
    bool ready = timer && timer->CookState == CookTimerScript::Burn, burnt = timer && timer->IsBurned;
    auto& animator = food->need<Animator>();
    std::string state = burnt ? "Burn" : stove.state();
    // With the stove in "Frying" and the timer ready, the food shows "FryingReady" if it has that,
    // otherwise "Ready", and stays with "Frying" if it has neither.
    if (ready && !burnt && animator.has(state + "Ready"))
        state += "Ready";
    else if (ready && !burnt && animator.has("Ready"))
        state = "Ready";
    // Played on a change only, since a clip begun anew in each frame wouldn't get on. A state the
    // food doesn't know leaves the last look in place.
    if (state != shown_ && animator.has(state)) {
        animator.play(shown_ = state);
        if (onShown) onShown(state);
        // What is taken off goes already in this frame, in which it appears on the plate.
        if (animator.clips()->find(state)->looks.front().sprites.empty()) food->need<Picture>().set(kitchen::Look{});
    }
    steam->setActive(burns && ready && !burnt);
    smoulder->setActive(burnt);

    // It darkens on its way to burning.
    float left = burns && ready && !burnt ? std::min(1.f, timer->RedFiller->fillAmount() / .5f) : 1;
    // With the red pie at half or more, left is 1 and the food has its default colour; at .25 left
    // is .5, halfway to brown. Burnt food is back at 1, as the "Burn" state has its own look.
    food->need<Picture>().color = lerp(Color::hex(0x7a5640), Color{}, left);
    shine->node().setActive(steam->active());
    shine->color = lerp(Color::hex(0xff5a3c), Color::hex(0xfff0a0), left);
}

}  // namespace kitchen
