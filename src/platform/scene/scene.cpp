/*
 * Keeps the tree of nodes and runs the components on it, with the roots, hook lists and waiting
 * queues in one shared State. A change of activity runs down the tree through refresh, which wakes
 * components, calls their enable and disable hooks and queues them for their start. Destroying a
 * node or detaching a component only queues it until the end of Scenes::step. A step swaps in a
 * loaded scene, starts what waits, calls the frame hooks, the caller's function and the late
 * hooks, and then removes the doomed. World transforms are worked out when asked for and kept
 * until something above or in the node moves.
 */
#include "platform/scene/scene.h"

#include <map>

#include "platform/log.h"
#include "platform/scene/clock.h"
#include "platform/scene/tween.h"

namespace engine {

using Builder = std::function<void(Node&)>;

struct Scenes::State {
    Node *all = nullptr, *root = nullptr, *lasting = nullptr;
    std::string current;
    Signal<const std::string&> loaded;
    // In the order in which they were made; holes are null until the step's end.
    std::vector<Component*> frames, lateFrames;
    std::vector<Ref<Component>> starting;
    std::vector<Ref<Node>> doomedNodes;
    std::vector<Ref<Component>> doomedComponents;
    struct Delayed {
        Ref<Node> node;
        double at;
    };
    std::vector<Delayed> doomedLater;
    std::string next;
    std::shared_ptr<SceneLoad> load;
    int version = 0;
};

static std::map<std::string, Builder, std::less<>>& templates() {
    static std::map<std::string, Builder, std::less<>> all;
    return all;
}
static std::map<std::string, Builder, std::less<>>& scenes() {
    static std::map<std::string, Builder, std::less<>> all;
    return all;
}

Scenes::State& Scenes::state() {
    static State& state = *new State;  // never taken down: components that outlive the program's end may still ask
    if (!state.all) {
        state.all = new Node;
        // add copies its parent's activity, so this must be set before the two children are made.
        state.all->active_ = true;
        state.root = &state.all->add("Scene");
        state.lasting = &state.all->add("Lasting");
    }
    return state;
}

// "T &engine::Ref<engine::Node>::operator*() const [T = engine::Node]"
void failOnGone(std::string_view function) {
    const size_t type = function.rfind("T = ") + 4;
    // Cuts from behind the last "T = " to before the closing bracket, which leaves "engine::Node"
    // in the example above.
    const std::string name(function.substr(type, function.size() - 1 - type));
    throw std::runtime_error("used an object that is gone: " + name);
}

// ------------------------------------------------------------------ Node: the tree

Node::~Node() {
    for (Node* child : children_) delete child;
    // Last come, first gone, like members: a component may hold on to one that was attached before it.
    while (!components_.empty()) components_.pop_back();
}

Node* Node::find(std::string_view path) const {
    const Node* node = this;
    while (node) {
        // Each step looks only among direct children, and the first of that name wins:
        // "Panel/Button" finds Panel here, then Button in it. Nodes that are switched off are
        // found too.
        size_t cut = path.find('/');
        std::string_view step = path.substr(0, cut);
        auto found = std::ranges::find(node->children_, step, [](Node* n) -> std::string_view { return n->name; });
        node = found == node->children_.end() ? nullptr : *found;
        if (cut == path.npos) break;
        path.remove_prefix(cut + 1);
    }
    return const_cast<Node*>(node);
}

Node& Node::at(std::string_view path) const {
    if (Node* found = find(path)) return *found;
    throw std::runtime_error("'" + name + "' has no '" + std::string(path) + "'");
}

Node* Node::findBelow(std::string_view wanted) const {
    // Depth first: everything below one child is searched before its next sibling is looked at.
    for (Node* child : children_) {
        if (child->name == wanted) return child;
        if (Node* found = child->findBelow(wanted)) return found;
    }
    return nullptr;
}

Node& Node::add(std::string name, Vec2 position, Vec2 size) {
    Node* child = new Node;
    child->name = std::move(name);
    child->position_ = position;
    child->size_ = size;
    child->parent_ = this;
    child->active_ = active_;
    children_.push_back(child);
    return *child;
}

Node& Node::build(std::string name, const Builder& fill) {
    Node& child = add(std::move(name));
    child.beginFilling();
    try {
        fill(child);
    } catch (...) {
        // endFilling isn't reached, so what was attached so far is not woken; the child goes with
        // the other doomed nodes.
        child.destroy();
        throw;
    }
    child.endFilling();
    return child;
}

void Node::endFilling() {
    filling_ = false;
    // refresh counts a node that is being filled as inactive. Only now can its components wake,
    // when the whole subtree stands.
    refresh(parent_->active_);
}

void Node::setParent(Node* parent, bool keepPlace) {
    if (!parent) parent = &Scenes::root();
    // A loop would cut the branch off from the root and let every walk up the parents run forever.
    for (Node* n = parent; n; n = n->parent_)
        if (n == this) throw std::runtime_error("'" + name + "' can't stand below itself");
    if (parent == parent_) return;
    // Must be read before the parent changes. world() ends with the node's own mirroring, which
    // the second turn takes off again, so the rest can be split into position, rotation and scale.
    Affine place = mirrored_ ? world() * turnedBack() : world();
    const bool stoodMirrored = standsMirrored();
    std::erase(parent_->children_, this);
    parent_ = parent;
    parent->children_.push_back(this);
    // Needed even with keepPlace, because the setters below do nothing when a value happens to be
    // the same.
    moved();
    if (keepPlace) {
        // If the number of mirrored nodes above changes between odd and even, the local transform
        // would contain a reflection; one more turn takes it out.
        if (standsMirrored() != stoodMirrored) place = place * turnedBack();
        Affine local = parent->world().inverse() * place;
        // A position counts from the anchor point, which world() adds again.
        setPosition(local.at - anchorPoint());
        setRotation(local.degrees());
        setScale(local.scale());
    }
    // Comes last, so hooks that it calls find the node in its final place.
    refresh(parent->active_);
}

int Node::siblingIndex() const {
    return parent_ ? int(std::ranges::find(parent_->children_, this) - parent_->children_.begin()) : 0;
}

void Node::setSiblingIndex(int index) {
    if (!parent_) return;
    auto& all = parent_->children_;
    std::erase(all, this);
    // The index counts among the others, since this node has been taken out: A moved to 2 in A B C
    // D gives B C A D. Too large an index means the end.
    all.insert(all.begin() + std::clamp(index, 0, int(all.size())), this);
}

void Node::destroy() {
    // A second call changes nothing, and a node without a parent can't be destroyed this way. The
    // node stands and stays linked until the step's end.
    if (doomed_ || !parent_) return;
    doomed_ = true;
    Scenes::state().doomedNodes.push_back(this);
}

void Node::destroyAfter(float gameSeconds) { Scenes::state().doomedLater.push_back({this, gameTime() + gameSeconds}); }

void Node::destroyChildren() {
    for (Node* child : children_) child->destroy();
}

// ------------------------------------------------------------------ Node: activity and components

void Node::setActive(bool active) {
    if (activeSelf_ == active) return;
    activeSelf_ = active;
    refresh(!parent_ || parent_->active_);
}

// Hooks may add components, so these are visited by index; and move children about (a service that wakes goes to live
// with the lasting ones), so all that were there are visited, and those that left are passed over.
void Node::refresh(bool parentActive) {
    bool active = parentActive && activeSelf_ && !filling_;
    if (active == active_) return;
    active_ = active;
    // A hook may switch the node back. The nested refresh has then dealt with the components
    // already, so this loop stops as soon as active_ differs.
    for (size_t i = 0; i < components_.size() && active_ == active; ++i) components_[i]->refresh();
    for (Node* child : std::vector(children_))
        if (active_ == active && child->parent_ == this) child->refresh(active);
}

void Node::adopt(std::unique_ptr<Component> component, unsigned hooks) {
    Component& it = *component;
    it.node_ = this;
    it.hooks_ = hooks;
    components_.push_back(std::move(component));
    if (hooks & Component::frameHook) Scenes::state().frames.push_back(&it);
    if (hooks & Component::lateFrameHook) Scenes::state().lateFrames.push_back(&it);
    // On an active node the component wakes right here, which is why its node, hooks and list
    // entries are set first.
    if (active_) it.refresh();
}

void Node::detach(Component& component) { Scenes::state().doomedComponents.push_back(&component); }

bool Node::takesTouch() const {
    return std::ranges::any_of(components_, [](auto& c) { return c->live_ && (c->hooks_ & Component::touchHook); });
}

Component::~Component() {
    if (hasRoutines_) Routines::endFor(*this, true);
    // Leaves a hole instead of erasing, because a step may be walking this list by index and would
    // pass over the next component.
    if (hooks_ & frameHook) std::ranges::replace(Scenes::state().frames, this, nullptr);
    if (hooks_ & lateFrameHook) std::ranges::replace(Scenes::state().lateFrames, this, nullptr);
}

void Component::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (node_) refresh();
}

void Component::refresh() {
    bool active = node_->active_;
    if (active && !woken_) {
        // Set before the hook, so that a refresh caused by onWake doesn't wake the component
        // again.
        woken_ = true;
        guarded(node_->name + ": wake", [&] { becomeKnown(), onWake(); });
        active = node_->active_;  // waking may switch the node off
    }
    bool live = active && enabled_;
    if (live != live_) {
        live_ = live;
        // One that is switched off and on before its start is queued twice; startWaiting passes
        // over the second entry.
        if (live && !started_) Scenes::state().starting.push_back(this);
        guarded(node_->name + (live ? ": enable" : ": disable"), [&] { live ? onEnable() : onDisable(); });
    }
    // Asks for the node's activity and not for live: disabling the component alone leaves its
    // routines running.
    if (!active && hasRoutines_) Routines::endFor(*this, false);
}

RoutineHandle Component::run(Routine routine) { return Routines::start(*this, std::move(routine), false); }
void Component::stopRoutines() { Routines::endFor(*this, false); }

static Routine waitAndCall(float time, std::function<void()> call) {
    co_await seconds(time);
    call();
}
RoutineHandle Component::after(float seconds, std::function<void()> call) {
    // Lasting, so the call still comes if the node is switched off meanwhile; the component's end
    // cancels it.
    return Routines::start(*this, waitAndCall(seconds, std::move(call)), true);
}

// ------------------------------------------------------------------ Node: place

void Node::moved() {
    // A stale node has only stale nodes below it, because world() brings the parents up to date
    // before a child. So the walk can stop here.
    if (stale_) return;
    stale_ = true;
    for (Node* child : children_) child->moved();
}

void Node::setPosition(Vec2 position) {
    if (position_ == position) return;
    position_ = position;
    moved();
}
void Node::setRotation(float degrees) {
    if (rotation_ == degrees) return;
    rotation_ = degrees;
    moved();
}
void Node::setScale(Vec2 scale) {
    if (scale_ == scale) return;
    scale_ = scale;
    moved();
}
void Node::setSize(Vec2 size) {
    size_ = size;
    // Between separate anchors size_ holds only the difference from the stretched size: 180 in a
    // parent 200 wide, with anchors at 0 and 1, is kept as -20, and size() makes 180 of it again.
    if (anchorLow_ != anchorHigh_) size_ -= parent_->size() * (anchorHigh_ - anchorLow_);
    moved();
}
void Node::setPivot(Vec2 pivot) {
    pivot_ = pivot;
    moved();
}
void Node::setMirrored(bool mirrored) {
    if (mirrored_ == mirrored) return;
    mirrored_ = mirrored;
    moved();
}
bool Node::standsMirrored() const {
    bool mirrored = false;
    // Two mirrored nodes above cancel each other out; the node's own mirroring isn't counted.
    for (const Node* above = parent_; above; above = above->parent_) mirrored ^= above->mirrored_;
    return mirrored;
}
void Node::setAnchors(Vec2 low, Vec2 high) {
    anchorLow_ = low;
    anchorHigh_ = high;
    moved();
}
void Node::stretch(float margin) {
    setAnchors({0, 0}, {1, 1});
    // A margin of 10 in a parent 200 wide leaves a width of 180, with 10 on either side when the
    // pivot is in the middle.
    size_ = {-2 * margin, -2 * margin};
    setPosition({});
    moved();
}

Vec2 Node::size() const {
    return anchorLow_ == anchorHigh_ ? size_ : size_ + parent_->size() * (anchorHigh_ - anchorLow_);
}

Rect Node::rect() const {
    Vec2 size = this->size();
    // The pivot is the origin: a width of 100 with the pivot at 0.25 reaches from -25 to 75.
    return {-(size * pivot_), size};
}

// The pivot rests at its own share between the two anchors.
Vec2 Node::anchorPoint() const {
    Rect around = parent_->rect();
    return around.corner + around.size * (anchorLow_ + (anchorHigh_ - anchorLow_) * pivot_);
}

const Affine& Node::world() const {
    if (stale_) {
        world_ = Affine::of(position_, rotation_, scale_);
        if (parent_) {
            // Position and anchor point are both in the parent's coordinates, so they are added
            // before the parent's transform is applied.
            world_.at += anchorPoint();
            world_ = parent_->world() * world_;
        }
        if (mirrored_) world_ = world_ * turnedBack();
        stale_ = false;
    }
    return world_;
}

void Node::setWorldPosition(Vec2 world) { setPosition(parent_ ? parent_->toLocal(world) - anchorPoint() : world); }

// ------------------------------------------------------------------ Templates and scenes

TemplateDefinition::TemplateDefinition(std::string path, Builder build) {
    templates()[std::move(path)] = std::move(build);
}
SceneDefinition::SceneDefinition(std::string name, Builder build) { scenes()[std::move(name)] = std::move(build); }

bool hasTemplate(std::string_view path) { return templates().contains(path); }

Node* copyTemplate(std::string_view path, Node* parent) {
    auto found = templates().find(path);
    if (found == templates().end()) {
        logWarning("there is no template '" + std::string(path) + "'");
        return nullptr;
    }
    Node* copy = nullptr;
    // "ui/Panel" becomes "Panel"; without a slash, npos + 1 wraps to 0 and the whole path is the
    // name.
    std::string name(path.substr(path.rfind('/') + 1));
    guarded("template " + found->first,
            [&] { copy = &(parent ? *parent : Scenes::root()).build(name + "(Clone)", found->second); });
    // Still null if the builder threw, as build then leaves before the assignment.
    return copy;
}

const std::string& Scenes::current() { return state().current; }
Node& Scenes::root() { return *state().root; }
Node& Scenes::lasting() { return *state().lasting; }
Node& Scenes::all() { return *state().all; }
Signal<const std::string&>& Scenes::loaded() { return state().loaded; }

Node* Scenes::find(std::string_view name) {
    auto search = [&](auto& self, Node& node) -> Node* {
        for (Node* child : node.children_) {
            // An inactive node hides everything below it from this search, unlike Node::find.
            if (!child->active_) continue;
            if (child->name == name) return child;
            if (Node* found = self(self, *child)) return found;
        }
        return nullptr;
    };
    return search(search, all());
}

int Scenes::version() { return state().version; }

std::vector<Node*> Scenes::tagged(std::string_view tag) {
    std::vector<Node*> found;
    auto search = [&](auto& self, Node& node) -> void {
        if (!node.active_) return;
        if (node.tag == tag) found.push_back(&node);
        for (Node* child : node.children_) self(self, *child);
    };
    search(search, all());
    return found;
}

std::shared_ptr<SceneLoad> Scenes::load(std::string_view name) {
    State& s = state();
    if (!scenes().contains(name)) {
        logError("there is no scene '" + std::string(name) + "'");
        return nullptr;
    }
    // Nothing is built yet. A later call before the swap takes the place of this one.
    s.next = name;
    return s.load = std::make_shared<SceneLoad>();
}

// ------------------------------------------------------------------ The step

void Scenes::startWaiting() {
    // Taken out first, so what a start hook switches on waits for the next step's round.
    auto starting = std::exchange(state().starting, {});
    // Equal orders keep the sequence in which the components were enabled. A reference whose
    // component is gone sorts as 0 and is skipped below.
    std::ranges::stable_sort(starting, {}, [](auto& c) { return c ? c->startOrder() : 0; });
    for (auto& component : starting) {
        if (!component || component->started_) continue;
        if (!component->live_) continue;  // enabling it again brings it back
        component->started_ = true;
        guarded(component->node_->name + ": start", [&] { component->onStart(); });
    }
}

void Scenes::step(const std::function<void()>& between) {
    State& s = state();

    // Takes at least two steps: the first raises progress to 0.9, and a later one swaps the scenes
    // once allowed is set.
    if (s.load && s.load->progress >= 0.9f && s.load->allowed) {
        // Cleared before the builder runs, so a load that the builder asks for is kept for a later
        // step.
        auto load = std::exchange(s.load, nullptr);
        destroyNow(*s.root);
        releaseTimeFromAll();
        s.current = s.next;
        s.root = &s.all->add("Scene");
        // add puts the new root behind Lasting, while the first root was made before it.
        s.root->toBack();
        s.root->beginFilling();
        guarded("scene " + s.current, [&] { scenes().find(s.current)->second(*s.root); });
        s.root->endFilling();
        load->progress = 1;
        load->done = true;
        s.loaded(s.current);
    } else if (s.load) {
        s.load->progress = 0.9f;
    }

    // After the swap, so a new scene's components have started before their first frame hook in
    // this same step.
    startWaiting();

    auto each = [](std::vector<Component*>& all, void (Component::*hook)(), const char* what) {
        // Components added by a hook have to wait for the next step. Indexes stay valid meanwhile,
        // as the list may grow but isn't shortened before the step's end.
        size_t count = all.size();
        for (size_t i = 0; i < count; ++i) {
            Component* c = all[i];
            if (!c || !c->live_ || !c->started_) continue;
            try {
                (c->*hook)();
            } catch (const std::exception& failure) { reportFailure(c->node_->name + what, failure); }
        }
    };
    each(s.frames, &Component::onFrame, ": frame");
    between();
    each(s.lateFrames, &Component::onLateFrame, ": late frame");

    // The list is filled anew with those whose time hasn't come. It is game time, so holding the
    // clock puts them off, and nodes that went earlier drop out.
    for (auto& later : std::exchange(s.doomedLater, {})) {
        if (gameTime() < later.at)
            s.doomedLater.push_back(later);
        else if (later.node)
            later.node->destroy();
    }
    destroyDoomed();
    // Only after destroyDoomed, whose destructors leave the last holes.
    std::erase(s.frames, nullptr);
    std::erase(s.lateFrames, nullptr);
    ++s.version;
}

// By index: last hooks may destroy more.
void Scenes::destroyDoomed() {
    State& s = state();
    for (size_t i = 0; i < s.doomedComponents.size(); ++i) {
        Ref<Component> component = s.doomedComponents[i];
        if (!component) continue;
        Node& node = component->node();
        // The component hears of its end while it is still attached; the erase below then deletes
        // it.
        retire(*component);
        std::erase_if(node.components_, [&](auto& c) { return c.get() == component.get(); });
    }
    s.doomedComponents.clear();
    for (size_t i = 0; i < s.doomedNodes.size(); ++i)
        if (Ref<Node> node = s.doomedNodes[i]) destroyNow(*node);
    s.doomedNodes.clear();
}

// All say farewell while all still stand.
void Scenes::destroyNow(Node& node) {
    State& s = state();
    // The order counts: disable hooks run first through the whole branch, then the destroy hooks,
    // then tweens end while their nodes still exist, and only then is memory freed.
    node.refresh(false);
    retire(node);
    Tweens::endBelow(node);
    if (node.parent_) std::erase(node.parent_->children_, &node);
    delete &node;
    ++s.version;
}

void Scenes::retire(Node& node) {
    for (size_t i = 0; i < node.components_.size(); ++i) retire(*node.components_[i]);
    for (Node* child : std::vector(node.children_))
        if (child->parent_ == &node) retire(*child);
}

void Scenes::retire(Component& component) {
    component.setEnabled(false);
    // A component that never woke hears nothing of its end either.
    if (component.woken_) guarded(component.node_->name + ": destroy", [&] { component.onDestroy(); });
    // Comes after onDestroy, which may itself have started a lasting routine.
    if (component.hasRoutines_) Routines::endFor(component, true);
}

static void tell(const std::function<void(Component&)>& hook) {
    for (Component* c : Scenes::every<Component>())
        if (c->running()) guarded(c->node().name, [&] { hook(*c); });
}
void Scenes::pause(bool paused) {
    tell([=](Component& c) { c.onPause(paused); });
}
void Scenes::focus(bool focused) {
    tell([=](Component& c) { c.onFocus(focused); });
}

void Scenes::close() {
    // Quit hooks need everything alive, so they run before the tree is taken down.
    tell([](Component& c) { c.onQuit(); });
    State& s = state();
    destroyNow(*s.all);
    Routines::clear();
    Tweens::clear();
    int version = s.version;
    // Leaves `all` null, so the next call of state() builds a new tree. The version goes on
    // counting, so a number seen before the close doesn't come back.
    s = {};
    s.version = version + 1;
}

}  // namespace engine
