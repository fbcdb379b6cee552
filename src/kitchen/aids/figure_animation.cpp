/*
 * Plays the moves of a puppet figure and builds the chef, who uses them too. Moves go through
 * play, which notes the state and blends the animator below to the clip of that number. onWake
 * starts the first move, at once when time stands still. onEnable may also switch on instant
 * cooking for the level. The chef needs no clips of her own, as chefsMoves gives her those of the
 * customers under the names that play asks for.
 */
#include "kitchen/aids/figure_animation.h"

#include <array>

#include "core/services/debug_log.h"
#include "core/state/play_state.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "platform/scene/clip.h"

// Indexed by ThisAnimationState, so both must keep the same order.
static constexpr std::array clipNames{"Idle", "Idle_EB", "Random1", "Random2", "Random3", "Random4", "Random5", "Sad"};

void MaskAnimationHandle::onWake() {
    if (node().parent()->name == "Character")
        DisableBlueCircle();
    else if (timeScale() == 0)
        return PlayRandomAnimation();
    else
        after(.4f, [this] {
            // The figure may have turned sad during the delay, and a random move would wipe that
            // out.
            if (CurrentState != Sad) PlayRandomAnimation();
        });
    if (node().name != "CharacterSuggetion(Clone)") return;
    after(.2f, [this] {
        if (!node().below<Animator>(true)) DebugClass::DebugNormalMessage("its null man");
    });
}

void MaskAnimationHandle::onEnable() {
    // The level is looked up again when the delay is over, as it may be gone by then.
    if (GameController::instance) after(.2f, [this] { cookAtOnce(true); });
}

// A booster that the player has brought stays as it is.
void MaskAnimationHandle::cookAtOnce(bool on) const {
    auto& level = GameController::instance;
    if (level && node().parent() && node().parent()->tag == "MainCamera" && !AlwaysAliveScript::instance->ThisInstaCook)
        level->InstaCookBooster = on;
}

// ------------------------------------------------------------------ Its moves

void MaskAnimationHandle::play(ThisAnimationState state) {
    CurrentState = state;
    // The state is noted even if there is no animator to show it.
    if (auto* figure = node().below<Animator>()) figure->blendTo(clipNames[state]);
}

void MaskAnimationHandle::PlayRandomAnimationSelect() { play(ThisAnimationState(randomInt(Idle, Sad))); }

void MaskAnimationHandle::PlayRandomAnimation() {
    auto isShown = [](const Ref<Node>& side) { return side && side->activeSelf(); };
    if (isShown(CharacterNormal) || isShown(CharacterFlipped)) PlayRandomAnimationSelect();
}

// ------------------------------------------------------------------ Its parts

void hideParts(Node& figure, const std::vector<std::string>& parts) {
    for (const std::string& name : parts)
        if (Node* part = figure.findBelow(name); part && part->get<Graphic>())
            part->need<Graphic>().color = {0, 0, 0, 0};
}
void hideBackgroundCircle(Node& figure) { hideParts(figure, {"Ch-back", "Ch-back1"}); }

void MaskAnimationHandle::DisableBlueCircle() {
    hideBackgroundCircle(node());
    PlayIdleAnimation();
}

// ------------------------------------------------------------------ The chef

// She borrows the customers' moves, and is mostly glad.
static std::shared_ptr<const ClipSet> chefsMoves() {
    // Matched with clipNames by position: MusicTime serves as Random1, Random3 and Random4,
    // WhenAllItemServed as Random2 and Random5.
    constexpr std::array borrowed{"Idle",      "Idle",      "MusicTime",         "WhenAllItemServed",
                                  "MusicTime", "MusicTime", "WhenAllItemServed", "Sad"};
    auto customers = ClipSet::load("art/customers/moves");
    auto own = std::make_shared<ClipSet>();
    for (size_t i = 0; customers && i < clipNames.size(); ++i) {
        // A copy, since the customers' set must keep its own names. Each borrowed name has to
        // exist there, but if the set itself fails to load, the chef's stays empty.
        Clip clip = *customers->find(borrowed[i]);
        clip.name = clipNames[i];
        // A move that does not loop falls back to Idle.
        if (!clip.loop) clip.next = "Idle";
        own->add(std::move(clip));
    }
    return own;
}

Node& addChef(Node& parent, Vec2 feet, float scale) {
    return parent.build("Chef", [&](Node& chef) {
        chef.setPosition(feet);
        chef.setScale(scale);
        Node& figure = chef.add("Figure");
        // Real time keeps her moving while the game is held.
        buildPuppet(figure, "art/lessons/chef", chefsMoves()).clock = Clock::real;
        // Without a shown CharacterNormal, PlayRandomAnimation would do nothing.
        chef.attach<MaskAnimationHandle>().CharacterNormal = figure;
    });
}
