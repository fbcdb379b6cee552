// The scene tree: nodes with a name, a tag, a place, children and components. Everything visible or audible is a
// component.
//
// Making a node runs wake and enable at once when it is active in the tree; start runs before the first frame. While a
// scene or a template is being built nothing wakes: all of it wakes together when the builder returns, so a builder can
// set every field first. Destroying takes effect at the end of the frame; who refers to the destroyed thing by `Ref`
// reads "none" from then on.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "platform/geometry.h"
#include "platform/scene/clock.h"
#include "platform/scene/routine.h"
#include "platform/signal.h"

namespace engine {

class Node;
class Component;
struct Appearance;

// What can be destroyed while others still refer to it.
class Object {
  public:
    Object() : life_(new Life{1, true}) {}
    virtual ~Object() {
        life_->alive = false;
        release(life_);
    }
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

  private:
    template <class T>
    friend class Ref;
    struct Life {
        int holders;
        bool alive;
    };
    static void release(Life* life) {
        if (--life->holders == 0) delete life;
    }
    Life* life_;
};

[[noreturn]] void failOnGone(std::string_view function);  // names the type of a Ref's function

// A reference that reads "none" once its object is gone. Using none throws, so that a guarded step fails cleanly.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object), life_(object ? static_cast<Object*>(object)->life_ : nullptr) { hold(); }
    Ref(T& object) : Ref(&object) {}
    Ref(const Ref& other) : object_(other.object_), life_(other.life_) { hold(); }
    Ref(Ref&& other) noexcept : object_(other.object_), life_(std::exchange(other.life_, nullptr)) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        std::swap(life_, other.life_);
        return *this;
    }
    ~Ref() {
        if (life_) Object::release(life_);
    }

    T* get() const { return life_ && life_->alive ? object_ : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    bool lost() const { return life_ && !life_->alive; }  // its object is gone, rather than never given
    T& operator*() const {
        if (T* object = get()) return *object;
        failOnGone(__PRETTY_FUNCTION__);
    }
    T* operator->() const { return &**this; }
    bool operator==(const Ref& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }

  private:
    void hold() {
        if (life_) ++life_->holders;
    }
    T* object_ = nullptr;
    Object::Life* life_ = nullptr;
};

class Component : public Object {
  public:
    Node& node() const { return *node_; }
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    // Enabled, and its node active in the tree.
    bool running() const { return live_; }

    // Starts a routine that belongs to this component: its first step runs now, and it ends with the component or when
    // the node stops being active in the tree. On a node that is not active nothing starts.
    RoutineHandle run(Routine routine);
    void stopRoutines();
    // Calls once after so many seconds of game time, even if the node is switched off by then; dropped with the
    // component.
    RoutineHandle after(float seconds, std::function<void()> call);

    virtual void onWake() {}
    virtual void onEnable() {}
    virtual void onStart() {}
    virtual void onFrame() {}      // once a step of 1/60 s, also while game time stands still
    virtual void onLateFrame() {}  // after all frames, routines, tweens and clips of the step
    virtual void onDisable() {}
    virtual void onDestroy() {}
    virtual void onPause(bool paused) { (void)paused; }  // the app goes to the background or comes back
    virtual void onFocus(bool focused) { (void)focused; }
    virtual void onQuit() {}

    // The finger, when it goes down on this node or on something below it that does not take touches itself; see
    // input.h.
    virtual void onPress(Vec2 at) { (void)at; }
    virtual void onDrag(Vec2 at) { (void)at; }
    virtual void onRelease(Vec2 at) { (void)at; }  // goes to the node that took the press, wherever the finger is

    // What this component adds to the look of its node and of all below; asked while the screen is laid out, see
    // draw.h.
    virtual void onShow(Appearance& look) { (void)look; }

    // Components that start in the same frame do so by this number, then in the order in which they were made.
    virtual int startOrder() const { return 0; }

    ~Component() override;

  private:
    friend class Node;
    friend class Scenes;
    friend class Routines;
    virtual void becomeKnown() {}  // just before onWake; see Single
    enum Hook : unsigned { frameHook = 1, lateFrameHook = 2, touchHook = 4 };

    void refresh();  // brings live_ in line with the node and runs the hooks that follow from it

    Node* node_ = nullptr;
    unsigned hooks_ = 0;
    bool enabled_ = true, woken_ = false, started_ = false, live_ = false, hasRoutines_ = false;
};

// A component of which there is one: `instance` is the one that woke last, and none once that is gone. Some classes are
// asked for their `Instance`.
template <class Self, class Base = Component>
class Single : public Base {
  public:
    using Base::Base;
    static inline Ref<Self> instance;
    static inline Ref<Self>& Instance = instance;

  private:
    void becomeKnown() override { instance = static_cast<Self*>(this); }
};

// The same, but `instance` stays the first for as long as that lives. A later one can tell: `instance != this`.
template <class Self, class Base = Component>
class First : public Single<Self, Base> {
  public:
    using Single<Self, Base>::Single;

  private:
    void becomeKnown() final {
        if (!this->instance) this->instance = static_cast<Self*>(this);
    }
};

class Node final : public Object {
  public:
    std::string name, tag;

    // --- The tree
    Node* parent() const { return parent_; }
    std::span<Node* const> children() const { return children_; }
    int childCount() const { return int(children_.size()); }
    Node& child(int index) const { return *children_.at(index); }
    Node* find(std::string_view path) const;       // "Panel/Title", step by step; none when a step is missing
    Node& at(std::string_view path) const;         // the same for one that must be there; throws
    Node* findBelow(std::string_view name) const;  // anywhere below, depth first
    // A new last child.
    Node& add(std::string name, Vec2 position = {}, Vec2 size = {});
    // The same, but nothing of it wakes while `build` fills it, so that its components wake with their fields set.
    Node& build(std::string name, const std::function<void(Node&)>& build);
    void setParent(Node* parent, bool keepPlace = true);
    int siblingIndex() const;
    void setSiblingIndex(int index);
    void toFront() { setSiblingIndex(1 << 30); }  // last sibling: drawn over the others
    void toBack() { setSiblingIndex(0); }
    void destroy();  // at the end of this frame
    void destroyAfter(float gameSeconds);
    void destroyChildren();
    bool doomed() const { return doomed_; }  // destroy was called, the end of the frame is still to come

    // --- Activity: a node's own switch, and whether it and all above it are on
    bool activeSelf() const { return activeSelf_; }
    bool active() const { return active_; }
    void setActive(bool active);

    // --- Components
    template <class C, class... A>
    C& attach(A&&... arguments);
    template <class C>
    C* get() const;  // on this node
    template <class C>
    C& need() const;  // the same, and an error when it is missing
    template <class C>
    C* above() const;  // on this node, else the nearest one above it
    template <class C>
    C* below(bool alsoInactive = false) const;  // on this node, else the first one below it
    template <class C>
    C& needBelow() const;  // the same, inactive or not, and an error when there is none
    template <class C>
    std::vector<C*> allBelow(bool alsoInactive = false) const;  // on this node and below, in tree order
    void detach(Component& component);                          // at the end of this frame
    std::span<const std::unique_ptr<Component>> components() const { return components_; }
    bool takesTouch() const;  // a running component has a press or release of its own

    // --- Place. `position` counts from the anchor point, which lies in the parent's rectangle (in shares of its size;
    // the middle unless set). When the two anchors differ the node stretches with its parent and `size` is what it is
    // larger.
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    float rotation() const { return rotation_; }  // degrees, counter-clockwise
    void setRotation(float degrees);
    Vec2 scale() const { return scale_; }
    void setScale(Vec2 scale);
    void setScale(float scale) { setScale(Vec2{scale, scale}); }
    Vec2 size() const;  // with the stretch
    void setSize(Vec2 size);
    Vec2 pivot() const { return pivot_; }
    void setPivot(Vec2 pivot);
    void setAnchors(Vec2 low, Vec2 high);
    void setAnchor(Vec2 point) { setAnchors(point, point); }
    Vec2 anchorLow() const { return anchorLow_; }
    Vec2 anchorSpan() const { return anchorHigh_ - anchorLow_; }  // {0, 0} unless it stretches
    void stretch(float margin = 0);                               // fills the parent

    Vec2 anchorPoint() const;  // where `position` counts from, as the parent sees it
    Rect rect() const;         // its own rectangle as its children see it, around its pivot
    // All below stands as in a mirror, between the same edges. What is drawn there is turned back, see
    // ReadingDirection.
    void setMirrored(bool mirrored);
    bool mirrored() const { return mirrored_; }
    Vec2 worldPosition() const { return mirrored_ ? world() * turnedBack().at : world().at; }
    void setWorldPosition(Vec2 world);
    const Affine& world() const;  // from here to the world
    Vec2 toWorld(Vec2 local) const { return world() * local; }
    Vec2 toLocal(Vec2 world) const { return this->world().inverse() * world; }

    // --- Drawing: a node with an order of its own is drawn with all below it after every lower order (0 unless set).
    void setOrder(int order) { order_ = order, ownOrder_ = true; }
    void clearOrder() { ownOrder_ = false; }
    bool hasOrder() const { return ownOrder_; }
    int order() const { return order_; }

  private:
    friend class Component;
    friend class Scenes;
    Node() = default;
    ~Node() override;
    void adopt(std::unique_ptr<Component> component, unsigned hooks);
    void beginFilling() { filling_ = true, active_ = false; }
    void endFilling();
    void refresh(bool parentActive);
    void moved();  // its place in the world, and that of all below, must be worked out anew
    Affine turnedBack() const { return Affine::of({2 * rect().middle().x, 0}, 0, {-1, 1}); }
    bool standsMirrored() const;  // by what is above it

    Node* parent_ = nullptr;
    std::vector<Node*> children_;
    std::vector<std::unique_ptr<Component>> components_;
    Vec2 position_, scale_{1, 1}, size_, pivot_{.5f, .5f}, anchorLow_{.5f, .5f}, anchorHigh_{.5f, .5f};
    float rotation_ = 0;
    mutable Affine world_;
    mutable bool stale_ = true;
    bool activeSelf_ = true, active_ = false, filling_ = false, doomed_ = false, ownOrder_ = false, mirrored_ = false;
    int order_ = 0;
};

// --- Templates and scenes. Each is a function that fills a node; a definition stands beside its function:
//     static const TemplateDefinition lowRam{"UI/LowRamPanel", buildLowRamPanel};
struct TemplateDefinition {
    TemplateDefinition(std::string path, std::function<void(Node&)> build);
};
bool hasTemplate(std::string_view path);
// A copy named by the path's last step + "(Clone)", below `parent` or at the top of the scene. None, and a line in the
// log, when there is no such template.
Node* copyTemplate(std::string_view path, Node* parent = nullptr);

struct SceneDefinition {
    SceneDefinition(std::string name, std::function<void(Node&)> build);
};

// A running change of scene. The new scene is built in the frame after progress has reached 0.9 and `allowed` is true.
struct SceneLoad {
    float progress = 0;
    bool allowed = true, done = false;
};

class Scenes {
  public:
    static std::shared_ptr<SceneLoad> load(std::string_view name);
    static const std::string& current();
    // The top of the running scene, and the top of what outlives a change of scene.
    static Node& root();
    static Node& lasting();
    static void keep(Node& node) { node.setParent(&lasting()); }
    // The top of everything, drawn and searched.
    static Node& all();

    static Node* find(std::string_view name);  // the first active one of that name
    template <class C>
    static C* first(bool alsoInactive = false) {
        return all().below<C>(alsoInactive);
    }
    template <class C>
    static std::vector<C*> every(bool alsoInactive = false) {
        return all().allBelow<C>(alsoInactive);
    }
    static std::vector<Node*> tagged(std::string_view tag);  // active ones, in tree order

    static Signal<const std::string&>& loaded();  // after a scene's components have woken

    // For the app's loop (app.h): one step of 1/60 s. `between` runs after the frame hooks and before the late ones.
    static void step(const std::function<void()>& between);
    static int version();        // another one after each step, and whenever something was destroyed
    static void startWaiting();  // starts what has woken since the last step: a finger may not reach it sooner
    static void pause(bool paused);
    static void focus(bool focused);
    static void close();  // quits and destroys all

  private:
    friend class Node;
    friend class Component;
    friend Node* copyTemplate(std::string_view, Node*);
    struct State;
    static State& state();
    static void destroyDoomed();
    static void destroyNow(Node& node);
    static void retire(Node& node);
    static void retire(Component& component);
};

// --- How the templates above work

template <class C, class... A>
C& Node::attach(A&&... arguments) {
    static_assert(std::is_base_of_v<Component, C>);
    auto owned = std::make_unique<C>(std::forward<A>(arguments)...);
    C& component = *owned;
    unsigned hooks = 0;
    if constexpr (!std::is_same_v<decltype(&C::onFrame), void (Component::*)()>) hooks |= Component::frameHook;
    if constexpr (!std::is_same_v<decltype(&C::onLateFrame), void (Component::*)()>) hooks |= Component::lateFrameHook;
    if constexpr (!std::is_same_v<decltype(&C::onPress), void (Component::*)(Vec2)> ||
                  !std::is_same_v<decltype(&C::onRelease), void (Component::*)(Vec2)>)
        hooks |= Component::touchHook;
    adopt(std::move(owned), hooks);
    return component;
}

template <class C>
C* Node::get() const {
    for (auto& component : components_)
        if (auto* found = dynamic_cast<C*>(component.get())) return found;
    return nullptr;
}

template <class C>
C& Node::need() const {
    if (C* found = get<C>()) return *found;
    throw std::runtime_error("'" + name + "' lacks a component it needs");
}

template <class C>
C* Node::above() const {
    for (const Node* node = this; node; node = node->parent_)
        if (C* found = node->get<C>()) return found;
    return nullptr;
}

template <class C>
C* Node::below(bool alsoInactive) const {
    if (!alsoInactive && !active_) return nullptr;
    if (C* found = get<C>()) return found;
    for (Node* child : children_)
        if (C* found = child->below<C>(alsoInactive)) return found;
    return nullptr;
}

template <class C>
C& Node::needBelow() const {
    if (C* found = below<C>(true)) return *found;
    throw std::runtime_error("'" + name + "' lacks a part it needs");
}

template <class C>
std::vector<C*> Node::allBelow(bool alsoInactive) const {
    std::vector<C*> found;
    auto visit = [&](auto& self, const Node& node) -> void {
        if (!alsoInactive && !node.active_) return;
        for (auto& component : node.components_)
            if (auto* c = dynamic_cast<C*>(component.get())) found.push_back(c);
        for (Node* child : node.children_) self(self, *child);
    };
    visit(visit, *this);
    return found;
}

}  // namespace engine
