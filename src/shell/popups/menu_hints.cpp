/*
 * Darkens a menu and lifts one of its things out of the dark by showing a copy of it, whose button
 * passes the tap on to the original. SequentialHintController goes through its list one hint at a
 * time: HintActivate shows one, CloseHint starts the fade, and fadedOut cleans up and calls back
 * to begin the next. IsHintActivate tells that a hint is up, and isClicked that it has been closed
 * but is still fading. Popups are blocked from the start of a hint until its fade is over.
 */
#include "shell/popups/menu_hints.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/at_end.h"
#include "platform/ui/ui.h"
#include "shell/popups/open_popups.h"
#include "shell/scene_parts.h"
#include "shell/widgets/input_switch.h"
#include "shell/widgets/pointing_hand.h"

static constexpr float fadeTime = .3f;

static void blockPopups(bool blocked) {
    if (auto& popups = OpenPopupContainer::instance) popups->IsOpenAnyOtherPopup = blocked;
}

// ------------------------------------------------------------------ The copy

static void copyGraphic(const Graphic& from, Node& to) {
    Graphic* copy = nullptr;
    if (auto* picture = dynamic_cast<const Picture*>(&from)) {
        auto& same = to.attach<Picture>(picture->look());
        same.keepShape = picture->keepShape;
        same.flipped = picture->flipped;
        same.fill = picture->fill;
        same.setFillAmount(picture->fillAmount());
        copy = &same;
    } else if (auto* frame = dynamic_cast<const Frame*>(&from)) {
        copy = &to.attach<Frame>(frame->sprite, frame->cornerScale);
    } else if (auto* label = dynamic_cast<const Label*>(&from)) {
        copy = &to.attach<Label>(label->text(), label->style);
    } else if (dynamic_cast<const Plain*>(&from)) {
        copy = &to.attach<Plain>(from.color);
    }
    // A graphic of another kind is left out of the copy.
    if (!copy) return;
    copy->color = from.color;
    copy->grey = from.grey;
    copy->visible = from.visible;
}

// What it looks like at this moment, and nothing of what it does.
static Node& copyLook(const Node& original, Node& parent) {
    Node& copy = parent.add(original.name, {}, original.size());
    copy.setPivot(original.pivot());
    copy.setScale(original.scale());
    copy.setRotation(original.rotation());
    // Set as a world position, since the copy hangs below a different parent than the original.
    copy.setWorldPosition(original.worldPosition());
    for (auto& component : original.components())
        if (auto* graphic = dynamic_cast<Graphic*>(component.get())) copyGraphic(*graphic, copy);
    // Hidden children are left out, so the copy shows only what was visible when it was made.
    for (const Node* child : original.children())
        if (child->activeSelf()) copyLook(*child, copy);
    return copy;
}

// ------------------------------------------------------------------ One hint

void CommonHintController::HintActivate(const HintClass& hint, std::function<void()> closed) {
    IsCompulsory = hint.IsCompulsory;
    closeCall = std::move(closed);
    BlackBgActivate(true);
    blockPopups(true);

    Node& copy = HintCanvas->add(hint.obj->name + "(Clone)", {}, reachOnScreen(*hint.obj).size);
    generatedClone = copy;
    copy.setWorldPosition(reachOnScreen(*hint.obj).middle());
    Node& look = copy.add("Look");
    // The copy hangs outside the original's parents and would lose their scale. With a parent at
    // 0.5 and the thing itself at 1.2, the look gets 0.5 here and copyLook adds the 1.2, which
    // makes 0.6.
    look.setScale(hint.obj->parent()->world().scale());
    copyLook(*hint.obj, look);
    copy.attach<TouchArea>();
    // The original is clicked before CloseHint sets isClicked, so a further tap can't click it
    // again. If the original has no button, a tap just closes the hint.
    copy.attach<Button>().clicked.add([this, original = Ref(hint.obj->get<Button>())] {
        if (original && !isClicked) original->clicked();
        CloseHint();
    });

    if (hint.WantCircle)
        addPicture(copy, "art/lessons/ring", {}, ringAround(Rect::around({}, copy.size()), hint.CircleScale).size);
    PointingHand& hand = PointingHand::add(copy);
    hand.pointAt(copy);
    hand.node().setActive(true);
    hand.play(HandAnimationName);
    DebugClass::DebugNormalMessage("generatedClone: " + copy.name);
    SkipButton(true);
}

void CommonHintController::SkipButton(bool show) {
    if (show && !skipClone) {
        Button& skip = addButton(*HintCanvas, words("Skip"), "blue", {-76, 34}, {128, 52});
        skip.node().name = "SkipHint";
        skip.node().setAnchor({1, 0});
        skip.clicked.add([this] { CloseHint(); });
        skipClone = skip.node();
    }
    if (!skipClone) return;
    skipClone->setActive(show);
    // The button is made once and used for all later hints. Each new copy is added after it, so it
    // has to be brought to the front again.
    skipClone->toFront();
}

void CommonHintController::PointDownClick() {
    // A compulsory hint ignores taps on the darkness; the copy and the skip button still close it.
    if (!IsCompulsory) CloseHint();
}

void CommonHintController::CloseHint() {
    // The order of the two tests matters: with no hint up, isClicked must stay false, or the next
    // hint could not be closed.
    if (!IsHintActivate || std::exchange(isClicked, true)) return;
    DebugClass::DebugNormalMessage("generatedClone: " + generatedClone->name);
    BlackBgActivate(false);
}

void CommonHintController::BlackBgActivate(bool on) {
    IsHintActivate = on;
    Node& dark = HintBlackBG->node();
    tween::stopAll(dark);
    if (on) {
        dark.setActive(true);
        tween::fade(dark, .7f, fadeTime).real();
    } else {
        // Only hidden for now, as this call may come from the copy's own button. fadedOut destroys
        // it.
        if (generatedClone) generatedClone->setActive(false);
        tween::fade(dark, 0, fadeTime).real().done([this] { fadedOut(); });
    }
}

void CommonHintController::fadedOut() {
    isClicked = false;
    HintBlackBG->node().setActive(false);
    SkipButton(false);
    GameDelegates::RaiseOnHintActivate();
    blockPopups(false);
    if (generatedClone) generatedClone->destroy();
    // Has to come last, since the callback may show the next hint at once, which blocks popups
    // again and sets a new copy and closeCall. Emptying closeCall before the call keeps that new
    // one from being overwritten.
    if (auto closed = std::exchange(closeCall, {})) closed();
}

// ------------------------------------------------------------------ Several in turn

bool SequentialHintController::IsHintCompleted() const { return SPrefs::GetBool(HintName); }

void SequentialHintController::ActivateHint(float delay) {
    // Forgets that the hints were completed, so they are shown again each time.
    if (IsResetEveryTime) SPrefs::SetBool(HintName, false);
    if (!IsHintCompleted() && !HintObjects.empty() && CommonHintController::instance) run(beginAfter(delay));
}

Routine SequentialHintController::beginAfter(float delay) {
    {
        // Popups and touches are held back only during the delay. The block has to end before the
        // first hint is shown: HintActivate blocks popups itself, and a later release here would
        // undo that.
        blockPopups(true);
        const AtEnd popups([] { blockPopups(false); });
        InputPause touches;
        co_await realSeconds(delay);
    }
    ActivateHintIndex(0, int(HintObjects.size()));
}

void SequentialHintController::ActivateHintIndex(int index, int count) {
    // With 3 hints, index 2 is the last. Completion is saved only after that one, so a series
    // broken off earlier starts again from the first hint.
    IsLast = index + 1 == count;
    const HintClass& hint = HintObjects.at(size_t(index));
    auto goOn = [self = Ref(this), index, count] {
        if (!self) return;
        if (!self->IsLast) return self->ActivateHintIndex(index + 1, count);
        SPrefs::SetBool(self->HintName, true);
        self->HintCompletedEvent();
    };
    // The last hint may be skipped too: goOn then still saves the completion and raises the event.
    if (!hint.obj || !hint.obj->active()) return goOn();  // the tap before has led away from it
    DebugClass::DebugNormalMessage(withValues("{0}=={1},{2}: {3}", {std::to_string(index + 1), std::to_string(count),
                                                                    IsLast ? "True" : "False", hint.obj->name}));
    CommonHintController::instance->HintActivate(hint, goOn);
}

// ------------------------------------------------------------------ Its place in a scene

namespace {
struct Darkness : Component {
    void onPress(Vec2) override { CommonHintController::instance->PointDownClick(); }
};
}  // namespace

static void buildMenuHints(Node& node) {
    node.attach<Screen>(screen_order::hints);
    auto& hints = node.attach<CommonHintController>();
    hints.HintCanvas = node;
    Node& dark = node.add("Darkness");
    dark.stretch();
    dark.setActive(false);
    dark.attach<Darkness>();
    hints.HintBlackBG = dark.attach<Plain>(Color::hex(0x2a1206, 0));
    // While it is active, the darkness takes the touches meant for the menu behind it, even during
    // the fade. It starts inactive and fully transparent, so the first fade begins from nothing.
    hints.HintBlackBG->catchesTouch = true;
}
static const TemplateDefinition menuHints{"UI/MenuHints", buildMenuHints};
