// Keeps parts of a screen in step with each other after their content has changed. A Layout places its children by
// itself (platform/ui/ui.h); these are for what stands elsewhere in the tree. No screen needs them.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/ui/ui.h"

// Stands where another node is.
class ContentFollower : public Component {
  public:
    enum FollowerType { ANCHORED_POSITION_FOLLOWER, WORLD_POSITION_FOLLOWER };
    FollowerType followerType = WORLD_POSITION_FOLLOWER;  // the first one for siblings: the same place from the anchor
    Ref<Node> target;
    Vec2 offset;
    void UpdateContentFollower();
    static void RaiseOnUpdateContentFollower();  // all of them, now
    void onLateFrame() override { UpdateContentFollower(); }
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
    void onDisable() override { listening_.clear(); }

  private:
    Subscriptions listening_;
};

// Has a size to work out before layouts place it.
struct ILayoutRefreshable {
    virtual ~ILayoutRefreshable() = default;
    virtual void OnRerfeshLayout() = 0;
};

// Settles the layouts below its node at once.
class LayoutRefresher : public Component {
  public:
    void OnRefreshLayout() { refresh(node()); }
    static void RaiseOnLayoutRefresh() { refresh(Scenes::all()); }

  private:
    static void refresh(Node& top);
};

// Makes a label's node as wide as its words, up to a limit; from there on they wrap.
class MaxWidthConstraint : public Component {
  public:
    Ref<Label> target;
    float maxWidth = 0;
    void SetWidthConstraint();
};
// The same for the label beside it, whenever layouts are refreshed.
class MaxWidthUIConstraint : public MaxWidthConstraint, public ILayoutRefreshable {
  public:
    bool isUpdate = false;  // in every frame
    void OnRerfeshLayout() override { SetWidthConstraint(); }
    void onEnable() override;
    void onLateFrame() override {
        if (isUpdate) SetWidthConstraint();
    }
};

// A label whose words differ in look: "{0}" and "{1}" of its text become the first pair of tags, "{2}" and "{3}" the
// second.
struct RichTextTMPTagData {
    std::string richTextTMPStartTag, richTextTMPEndTag;
};
class TMPMultiMaterialFont : public Component {
  public:
    Ref<Label> stringTargetText;
    std::string targetTextStringFormat;
    std::vector<RichTextTMPTagData> richTextTMPTagDatas;
    void SetText();
    void onEnable() override { SetText(); }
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
