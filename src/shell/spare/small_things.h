// Components that each do one small thing to their own node. No template attaches them.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Animator;
}

class ObjectEnableEvent : public Component {
  public:
    Signal<> OnEnableEvent, OnDisableEvent;
    void onEnable() override { OnEnableEvent(); }
    void onDisable() override {
        if (!node().doomed()) OnDisableEvent();
    }
};

class selfDestroyer : public Component {
  public:
    void onEnable() override { run(destroySoon()); }  // switched off and on it begins anew

  private:
    Routine destroySoon();
};

class InvalidDestroyer : public Component {
  public:
    void onStart() override { node().destroyAfter(.4f); }
};

class DestroyOnClick : public Component {};  // reads the finger, and does nothing with it

// Turns like a coin on its edge.
class Rotate : public Component {
  public:
    float angle = 0;  // degrees
    void onStart() override { facing_ = node().scale(); }
    void onFrame() override;

  private:
    Vec2 facing_;
};

// A picture that runs through its node's rectangle without an end.
class RawImageAnimation : public Component {
  public:
    std::string imag;
    Vec2 moveSpeedForAxis{1, 1};  // rectangles a second, to the left and down
    void onWake() override;
    void onFrame() override;

  private:
    Ref<Node> tiles_;
    Vec2 temp;
};

// For a clip that ends by switching its animator off.
class UIAnimOffScript : public Component {
  public:
    Ref<Animator> TargetAnim;
    void TurnOffAnimator();
    void onWake() override;
};

// Gives a picture the look of another one: here a picture's file is all that a material has.
class ShaderSelection : public Component {
  public:
    std::string shaderPath;
    Ref<Picture> material;
    void onStart() override { material->set(shaderPath); }
};

// Has the camera show a canvas whatever it looks at, which is what a Screen does.
class OverlayToCameraChanger : public Component {
  public:
    Ref<Node> TargetCanvas;
    void onStart() override {
        if (!TargetCanvas->get<Screen>()) TargetCanvas->attach<Screen>();
    }
};

class SetCanvasToZero : public Component {
  public:
    Ref<Node> m_mainPanel;
    void onStart() override { m_mainPanel->stretch(); }
};

// The events' screen outlives the scenes; each scene tells what it lies over.
class EventPersistantUI : public First<EventPersistantUI> {
  public:
    Ref<Screen> uiCanvas;
};
class EventPersistantUICameraAssigner : public Component {
  public:
    int sortingLayerToAssign = 0;  // Screen::order
    void onStart() override {
        if (auto& events = EventPersistantUI::Instance) events->uiCanvas->order = sortingLayerToAssign;
    }
};

// The dot on the map's lower button: something behind it waits for the player.
class LevelScreenBottomNotificationSetter : public Single<LevelScreenBottomNotificationSetter> {
  public:
    std::vector<Ref<Node>> list;
    Ref<Node> notification;
    void CheckForNotification();
    void onStart() override {
        after(1, [this] { CheckForNotification(); });
    }
};

// Moves its node sideways until all marks on it are inside the screen's safe area.
class ScreenInSideSetter : public Component {
  public:
    std::vector<Ref<Node>> BoundCheckers;
    void CheckForNewPoss();
    static Vec2 GetPossFromWidth(float x);  // at the screen's foot, so much of its width from the left
    void onLateFrame() override { CheckForNewPoss(); }
};
