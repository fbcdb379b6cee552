/*
 * Builds the prize wheel out of pictures and turns it onto a slot chosen beforehand. add() makes
 * the fixed parts, show() puts in the disc with its rewards, and only then can turn() run. The
 * turn is pure show: the slot is given, and the angle is worked out from it.
 */
#include "rewards/wheel/turning_wheel.h"

#include "core/text_sound/sound_manager.h"
#include "rewards/wheel/wheels.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/input_switch.h"

using Wheel = SpinWheelControllerScript;

static constexpr float slotAngle = 360.f / SpinWheelData::slots;

// ------------------------------------------------------------------ Turning

int Wheel::slotAtPointer() const { return int(std::lround(-spinObj->rotation() / slotAngle)) % SpinWheelData::slots; }

void Wheel::flickPointer() {
    // With several slots passing in a row the earlier swing is cut short first, so two tweens
    // don't pull at the pointer.
    playSound("WheelTick");
    tween::stopAll(*arrow);
    arrow->setRotation(24);
    tween::rotate(*arrow, 0, .25f).ease(Ease::backOut).real();
    lights->setRotation(lights->rotation() + slotAngle / 2);
}

Routine Wheel::turn(int slot) {
    // Held until the routine ends, so touches stay off during the rest as well.
    InputPause pause;
    playEffect(&SoundManager::WheelSpin);
    // Whole turns of the last spin are dropped from the start. Otherwise a wheel left at -2250 and
    // sent to the same slot would not move at all. With 8 slots, slot 2 ends at -(6 * 360 + 90) =
    // -2250, which looks like -90.
    const float start = std::fmod(spinObj->rotation(), 360.f), end = -(spinTime * 360 + slotAngle * float(slot));
    const float braking = randomFloat(2.4f, 3.2f);  // no two spins slow down alike
    for (float elapsed = 0; elapsed < spinTime; elapsed += frameSeconds) {
        const int passing = slotAtPointer();
        // The rest of the way shrinks from 1 to 0. With a braking of 3, an eighth of it is left at
        // half time.
        spinObj->setRotation(end + (start - end) * std::pow(1 - elapsed / spinTime, braking));
        // Compared once a frame, so a fast wheel ticks once even if it passed two slots.
        if (slotAtPointer() != passing) flickPointer();
        co_await nextFrame();
    }
    // The loop stops short of the exact end, as its last step falls before `spinTime`.
    spinObj->setRotation(end);
    playSound(slot == SpinWheelData::JackpotID ? "WheelJackpot" : "WheelStop");
    burst(node(), slot == SpinWheelData::JackpotID ? "treasure" : "stars", {0, 140});
    // Relies on show(): slots are the disc's children in order, each with its reward first.
    tween::punchScale(spinObj->child(slot).child(0), .35f, restTime, 4).real();
    co_await realSeconds(restTime);
}

// ------------------------------------------------------------------ The look

void Wheel::show(const SpinWheelData& wheel) {
    // Not to be called during a turn, since turn() moves whatever `spinObj` holds in each frame.
    // The panel sees to that with `isSpinOn`.
    if (spinObj) spinObj->destroy();
    spinObj = addPicture(node(), wheel.spinWheelSprite, {}, {400, 400}).node();
    // The disc comes after the rim, hub and pointer, so it has to be moved behind them.
    spinObj->toBack();
    constexpr float wordsWide = 60;  // as a slot is at their foot
    for (int slot = 0; slot < SpinWheelData::slots; ++slot) {
        Node& item = spinObj->add("Slot");
        item.setRotation(slotAngle * float(slot));
        Node& reward = addReward(item, wheel.rewardData[size_t(slot)].reward, {0, 154}, 72);
        Node& amount = reward.needBelow<Label>().node();
        amount.setSize({wordsWide, amount.size().y});
        if (slot == 0) reward.need<Picture>().set(wheel.jackpotSprite);
        if (slot == SpinWheelData::JackpotID) addIcon(item, "crown", {0, 76}, 34);
    }
}

Wheel& Wheel::add(Node& parent, Vec2 at) {
    Node& node = parent.add("Wheel", at);
    auto& wheel = node.attach<Wheel>();
    node.attach<ReadingDirection>(true);
    addPicture(node, "art/rewards/wheel_rim", {}, {448, 448});
    wheel.lights = addPicture(node, "art/rewards/wheel_lights", {}, {448, 448}).node();
    tween::fade(*wheel.lights, .35f, .8f).ease(Ease::sineInOut).loop(-1, true).real();
    addPicture(node, "art/rewards/wheel_hub", {}, {104, 104});
    wheel.arrow = addPicture(node, "art/rewards/wheel_pointer", {0, 226}, {52, 72}).node();
    wheel.arrow->setPivot({.5f, .66f});
    return wheel;
}
