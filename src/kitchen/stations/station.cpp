#include "kitchen/stations/station.h"

#include <algorithm>

#include "core/services/debug_log.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/dustbin.h"
#include "kitchen/serving_flight.h"
#include "level/customers/serving.h"
#include "platform/draw/draw.h"

namespace kitchen {

// A dish on its way to a customer is as good as gone.
static bool flying(const Animator& plate) {
    auto* serving = plate.node().get<MoveToDestinationItem>();
    if (!serving || !serving->Move) return false;
    DebugClass::DebugNormalMessage("Item moving can't add Topping");
    return true;
}

Animator* firstIn(Plates plates, std::string_view state) {
    auto found = std::ranges::find_if(
        plates, [&](const Ref<Animator>& plate) { return plate && plate->in(state) && !flying(*plate); });
    return found == plates.end() ? nullptr : found->get();
}

void become(Animator& plate, std::string_view state, std::string_view code) {
    plate.play(state);
    plate.node().name = code;
}

void switchOn(std::span<const Ref<Node>> things, int count) {
    for (auto& thing : things.first(std::clamp<size_t>(std::max(count, 0), 0, things.size()))) thing->setActive(true);
}

void play(const std::string& clip) {
    if (SoundManager::instance)
        SoundManager::instance->PlayGameplayAudios(clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}
void play(const Clips& clips) {
    for (auto& clip : clips) play(clip);
}
void playTopping(std::string_view topping, const Clips& one, const Clips& two, const Clips& three) {
    play(topping == "ToppingOne" ? one : topping == "ToppingTwo" ? two : three);
}
void stop(const std::string& clip) {
    if (SoundManager::instance) SoundManager::instance->StopGameplayAudio(clip);
}

void invalidTap(Node* tapped) {
    if (auto& serving = CustomerFoodServeHandle::instance) serving->InvalidClickPreafabSpawn(tapped);
}

static bool binBusy() { return ThrowInDustbin::instance && ThrowInDustbin::instance->Move; }

bool throwAway(Node& thing) {
    bool busy = binBusy();
    thing.need<Dustbin_Mover>().MoveToDustbinCall();
    return !busy && binBusy();
}

void throwDishAway(Node& plate) {
    // More than its one child on the camera: something is being shown over the kitchen.
    auto* camera = Camera::current();
    if (!camera || camera->node().childCount() <= 1) throwAway(plate);
}

// A way on from one state of a plate to the next.
struct Way {
    std::string_view topping, from, to;
};

static bool goesFrom(const Animator& plate, const Way& way, std::string_view topping) {
    return way.topping == topping && plate.in(way.from) && plate.has(way.to);
}

Animator* add(const TwoToppings& rule, Plates plates, std::string_view base) {
    static constexpr Way seconds[] = {{"ToppingOne", "ToppingTwo", "ToppingOneFinal"},
                                      {"ToppingTwo", "ToppingOne", "ToppingTwoFinal"}};
    for (auto& plate : plates) {
        if (!plate || flying(*plate)) continue;
        if (plate->in(base) && plate->has(rule.topping)) return become(*plate, rule.topping, rule.only), plate.get();
        for (const Way& way : seconds)
            if (goesFrom(*plate, way, rule.topping)) return become(*plate, way.to, rule.final), plate.get();
    }
    return nullptr;
}

Animator* add(const ThreeToppings& rule, Plates plates, std::string_view base,
              std::span<const std::string_view> thirdOn) {
    struct Pair : Way {
        bool higher;  // the other topping is the higher-numbered of the two others
    };
    static constexpr Pair pairs[] = {
        {{"ToppingOne", "ToppingTwo", "ToppingOneAddOne"}, false},
        {{"ToppingOne", "ToppingThree", "ToppingOneAddTwo"}, true},
        {{"ToppingTwo", "ToppingOne", "ToppingTwoAddOne"}, false},
        {{"ToppingTwo", "ToppingThree", "ToppingTwoAddTwo"}, true},
        {{"ToppingThree", "ToppingOne", "ToppingThreeAddOne"}, false},
        {{"ToppingThree", "ToppingTwo", "ToppingThreeAddTwo"}, true},
    };
    static constexpr Way thirds[] = {
        {"ToppingOne", "ToppingTwoAddTwo", "ToppingFinalOne"},
        {"ToppingOne", "ToppingThreeAddTwo", "ToppingFinalOne"},
        {"ToppingTwo", "ToppingOneAddTwo", "ToppingFinalTwo"},
        {"ToppingTwo", "ToppingThreeAddOne", "ToppingFinalTwo"},
    };
    for (auto& plate : plates) {
        if (!plate) continue;
        if (plate->in(base)) return become(*plate, rule.topping, rule.only), plate.get();
        for (const Pair& pair : pairs)
            if (goesFrom(*plate, pair, rule.topping))
                return become(*plate, pair.to, pair.higher ? rule.withHigher : rule.withLower), plate.get();
        for (const Way& way : thirds)
            if (goesFrom(*plate, way, rule.topping)) return become(*plate, way.to, rule.final), plate.get();
        if (rule.topping == "ToppingThree" &&
            std::ranges::any_of(thirdOn, [&](auto state) { return plate->in(state); }))
            return become(*plate, "ToppingFinalThree", rule.final), plate.get();
    }
    return nullptr;
}

}  // namespace kitchen
