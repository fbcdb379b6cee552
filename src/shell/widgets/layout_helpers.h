// Keeps parts of a screen in step with each other after their content has changed. A Layout places its children by
// itself (platform/ui.h); these are for what stands elsewhere in the tree.
#pragma once
#include "core/engine.h"
#include "platform/ui.h"

// Stands where another node is.
class ContentFollower : public Component {
  public:
    Ref<Node> target;
    Vec2 offset;
    void onLateFrame() override;
};

class ContentHeightSetter : public Component {
  public:
    Ref<Node> targetRectTransform;
    float heightOffset = 0;
    void OnSetObjectHeight();
};

// Takes the size of another node, within limits, whenever a feature says that sizes have changed.
class ContentSizeFollower : public Component {
  public:
    Ref<Node> targetRectTransform;
    bool isChangeHeight = false, isChangeWidth = false;
    float extraHeightToAdd = 0, extraWidthToAdd = 0;
    Vec2 minMaxHeightClamp, minMaxWidthClamp;  // least and most
    static inline Signal<> onSizeChange;
    static void RaiseOnSizeChange() { onSizeChange(); }
    void onEnable() override;
    void onDisable() override { onSizeChange.remove(listening_); }

  private:
    Listening listening_ = 0;
};

// Settles the layouts below its node at once.
class LayoutRefresher : public Component {
  public:
    void OnRefreshLayout() { Layout::settle(node()); }
    static void RaiseOnLayoutRefresh() { Layout::settle(Scenes::all()); }
};

// Makes the frame around a list as long as what it holds, within limits; beyond them the list scrolls.
class ScrollMaintainer : public Component {
  public:
    Ref<Scroll> scrollRect;
    Ref<Node> ScrollParent;  // the frame
    bool IsSetY = false;     // upright
    float Min_X_Size = 150, Max_X_Size = 999;
    float OffsetSpace = 154;  // around an upright list
    void UpdateScroll();
};

// Hears every frame in which a finger is on the screen.
class InputTouchDetector : public Component {
  public:
    Signal<> actionToCallOnInputDetection;
    Listening RegisterTouchAction(std::function<void()> action) {
        return actionToCallOnInputDetection.add(std::move(action));
    }
    void UnRegisterTouchAction(Listening action) { actionToCallOnInputDetection.remove(action); }
    void onFrame() override {
        if (Input::down()) actionToCallOnInputDetection();
    }
};
