// How things answer to a tap, besides the way in which every button gives way under the finger.
#pragma once
#include <functional>

#include "core/engine.h"
#include "platform/ui.h"

// Squashes and stretches its node, with the sound of a tap.
class NewButtonClickEffectScript : public Component {
  public:
    enum ClickEffectType { ClickEffect1, ClickEffect2, ClickEffect3, ClickEffect4 };
    Ref<Node> AnimatableObject;  // its own unless set
    ClickEffectType ChoosenClickEffectType = ClickEffect1;
    void DirectPlayClickEffect();
    void onPress(Vec2) override { DirectPlayClickEffect(); }
    void onDisable() override;

  private:
    Sequence clickSequence_;
};

// A tap on something that is no button.
class ButtonClickEvent : public Component {
  public:
    Signal<> event;
    Listening SetAction(std::function<void()> action) { return event.add(std::move(action)); }
    void RemoveAction(Listening action) { event.remove(action); }
    void onRelease(Vec2) override {
        if (Input::clicks(node())) event();
    }
};

// A pulse of its button at every click.
class ClickAnimation : public Component {
  public:
    enum Sizes { Default, Size2, Size3, Size4, Size5 };
    Sizes SelectSize = Default;
    void DoClickAnimation();
    void onWake() override;
};

struct ButtonExtension {
    template <class T>
    static void AddEventListner(Button& button, T argument, std::function<void(T)> action) {
        button.clicked.add([=] { action(argument); });
    }
};
