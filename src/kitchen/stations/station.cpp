/*
 * Puts food on plates and stoves and keeps the rules that all stations follow. A tap hands over
 * its ways; the first plate that takes one is claimed, switched to its new state and renamed to
 * the dish's code, and then the sound plays. Stoves work alike, but get a timer with each portion.
 * The free functions below answer whether a place is shared, flying or cooked, and pass food on to
 * the dustbin.
 */
#include "kitchen/stations/station.h"

#include <algorithm>

#include "core/text_sound/sound_manager.h"
#include "kitchen/dustbin.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "platform/ui/input.h"

namespace kitchen {

bool Station::add(const Ways& ways) {
    // A plate is chosen only if one of the ways leads on from it, so the second search can't come
    // back empty.
    Animator* plate = firstTaker(ways, Plates);
    if (plate) lead(*plate, *wayOn(ways, *plate));
    return plate;
}

bool Station::addOrRefuse(const Ways& ways, Node* tapped) {
    if (add(ways)) return true;
    invalidTap(tapped);
    play("CommonTap");
    return false;
}

void Station::lead(Animator& plate, const Way& way) {
    claim(plate);
    // The two markers are replaced here: "(same)" writes the plate's own name back, "(raw)" writes
    // RawItemCode, and anything else is itself the new code.
    become(plate, way.to, way.code == sameName ? plate.node().name : way.code == rawCode ? RawItemCode : way.code);
    switch (way.sound) {
        case Sound::none: return;
        case Sound::plate: return play(MainItemInPlateSound);
        case Sound::topping1: return play(Topping1Sound);
        case Sound::topping2: return play(Topping2Sound);
        case Sound::topping3: return play(Topping3Sound);
    }
}

void Station::PlaySound(const Clips& clips) { play(clips); }

Animator* StoveStation::freeStove() const {
    // An idle stove is still passed over while another station's stove on the same place is at
    // work.
    auto found = std::ranges::find_if(Fryers, [](auto& stove) { return stove->in("Idle") && !isTakenByOther(*stove); });
    return found == Fryers.end() ? nullptr : found->get();
}

void StoveStation::fry(Animator& stove, std::string_view state) {
    claim(stove);
    // Holders are matched to stoves by index, the third stove using the third holder. The stove
    // must therefore be one of Fryers, and at() throws if the holders are too few.
    SpawnTimer(*TimerHolder.at(std::ranges::find(Fryers, &stove) - Fryers.begin()));
    sizzle();
    stove.play(state);
    // Speed stays on the animator from one portion to the next, so it is set back to 1 when the
    // booster is off.
    stove.speed = GameController::instance && GameController::instance->InstaCookBooster ? 500 : 1;
}

void StoveStation::sizzle() {
    if (Timer) Timer->need<CookTimerScript>().sizzle(FryerSound);
}

// ------------------------------------------------------------------ Places

bool isTakenByOther(const Animator& place) {
    auto* shared = place.node().get<SharedPlace>();
    // Others that are switched off or idle don't hold the place, and a place without SharedPlace
    // is never taken.
    return shared && std::ranges::any_of(shared->others,
                                         [](auto& other) { return other->node().active() && !other->in("Idle"); });
}

// The place itself stays active and keeps its state; it only loses its touch and the picture of
// its dish. Either part may be missing.
static void bringForward(Node& place, bool forward) {
    if (auto* area = place.get<TouchArea>()) area->setEnabled(forward);
    if (Node* dish = place.find("dish")) dish->need<Picture>().visible = forward;
}

void claim(Animator& place) {
    auto* shared = place.node().get<SharedPlace>();
    if (!shared) return;
    // All others step back before this one comes forward, so one place at most answers to taps.
    for (auto& other : shared->others) bringForward(other->node(), false);
    bringForward(place.node(), true);
}

bool flies(const Animator& place) {
    auto* serving = place.node().get<MoveToDestinationItem>();
    auto& bin = ThrowInDustbin::instance;
    return (serving && serving->Move) || (bin && bin->throws(place.node()));
}

bool isCooked(const Animator& stove) {
    auto* timer = stove.node().below<CookTimerScript>();
    // The timer's Burn state begins before the food counts as burnt, and food in between is still
    // good. A doomed timer belongs to a portion that is already gone.
    return timer && !timer->node().doomed() && timer->CookState == CookTimerScript::Burn && !timer->IsBurned;
}

Animator* firstIn(Plates plates, std::string_view state) {
    auto found = std::ranges::find_if(
        plates, [&](const Ref<Animator>& plate) { return plate && plate->in(state) && !flies(*plate); });
    return found == plates.end() ? nullptr : found->get();
}

void become(Animator& plate, std::string_view state, std::string_view code) {
    plate.play(state);
    plate.node().name = code;
}

void switchOn(std::span<const Ref<Node>> things, int count) {
    // Only switches on, never off. Of five things a count of 3 switches on the first three, 7 all
    // five, and a negative count none.
    for (auto& thing : things.first(std::clamp<size_t>(std::max(count, 0), 0, things.size()))) thing->setActive(true);
}

void play(const std::string& clip) {
    if (SoundManager::instance)
        SoundManager::instance->PlayGameplayAudios(clip, 1, ApplyMultiFilters::ApplyDuplicateFilter);
}
void play(const Clips& clips) {
    for (auto& clip : clips) play(clip);
}
void stop(const std::string& clip) {
    if (SoundManager::instance) SoundManager::instance->StopGameplayAudio(clip);
}

void invalidTap(Node* tapped) {
    if (auto& serving = CustomerFoodServeHandle::instance) serving->InvalidClickPreafabSpawn(tapped);
}

static bool binBusy() { return ThrowInDustbin::instance && ThrowInDustbin::instance->Move; }

bool throwAway(Node& thing) {
    // The bin's state is read before and after the call: only a change from free to busy shows
    // that it took this thing. A bin that was already busy gives false.
    bool busy = binBusy();
    thing.need<Dustbin_Mover>().MoveToDustbinCall();
    return !busy && binBusy();
}

bool isCoveredUp() {
    auto* camera = Camera::current();
    // One child of the camera is normal and doesn't count as a cover.
    return camera && camera->node().childCount() > 1;
}

void throwDishAway(Node& plate) {
    if (!isCoveredUp()) throwAway(plate);
}

}  // namespace kitchen
