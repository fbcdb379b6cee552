/*
 * Moves a content within its window by finger, wheel or code, and softens the ends where more of
 * it follows. The offset isn't stored: scrolled() reads it from the content's position, counted
 * right and down from its upper left corner, and moveTo() shifts that position. onPress() notes a
 * grip, onDrag() places the content by it, and onFrame() measures the speed while held and spends
 * it through glide() afterwards. setScrolled() keeps to range(), while a drag or a glide may go
 * beyond it for a time.
 */
#include "platform/draw/soft_clip.h"
#include "platform/ui/scroll_window.h"
#include "platform/ui/ui.h"

namespace engine {

// One axis of a content that was let go: it runs on and slows down, and is drawn back from beyond its end.
static float glide(float at, float range, float& speed) {
    float end = std::clamp(at, 0.f, range);
    if (at == end) {
        // Inside the range the speed shrinks by a fixed part each frame, and below 8 units a
        // second it ends. This step may cross the end; the next frame then draws it back.
        speed *= .965f;
        if (std::abs(speed) < 8) speed = 0;
        return at + speed * frameSeconds;
    }
    speed *= .8f;
    float next = lerp(at, end, .16f) + speed * frameSeconds;
    // Close to the end, or across it, the content lands on it exactly, instead of creeping on or
    // swinging to the other side. With range 500 and no speed, 600 goes to 584, then to 570.56.
    return std::abs(next - end) < .5f || (next < end) != (at < end) ? end : next;
}

// Beyond its end the content follows the finger ever less, and never further than this.
static const float give = 150;
static float pulled(float at, float range) {
    float end = std::clamp(at, 0.f, range), beyond = at - end;
    return end + beyond / (2 + std::abs(beyond) / give);
}
// The inverse of pulled(): 300 beyond the end is shown as 75, and 75 gives 300 again. The clamp
// keeps the divisor at .1 or more; at give itself it would be 0.
static float unpulled(float at, float range) {
    float end = std::clamp(at, 0.f, range), beyond = std::clamp(at - end, -.9f * give, .9f * give);
    return end + 2 * beyond / (1 - std::abs(beyond) / give);
}

Vec2 Scroll::range() const {
    Vec2 more = content->size() * content->scale() - node().size();
    // An axis that doesn't scroll, or whose content fits, has range 0, which the methods below
    // take as nothing to move.
    return {horizontal ? std::max(0.f, more.x) : 0, vertical ? std::max(0.f, more.y) : 0};
}

Vec2 Scroll::scrolled() const {
    Rect window = node().rect(), inner = content->rect();
    Vec2 corner = content->anchorPoint() + content->position() + Vec2{inner.corner.x, inner.end().y} * content->scale();
    return {window.corner.x - corner.x, corner.y - window.end().y};
}

void Scroll::moveTo(Vec2 units) {
    Vec2 way = units - scrolled();
    // onFrame() comes here each frame, so moved() is called only when something did move.
    if (way == Vec2{}) return;
    content->setPosition(content->position() + Vec2{-way.x, way.y});
    moved(share());
}

void Scroll::setScrolled(Vec2 units) {
    Vec2 range = this->range();
    // Otherwise an earlier swing would carry the content on from its new place.
    speed_ = {};
    moveTo({std::clamp(units.x, 0.f, range.x), std::clamp(units.y, 0.f, range.y)});
}

Vec2 Scroll::share() const {
    Vec2 at = scrolled(), range = this->range();
    // A range of 0 gives share 0 instead of a division by zero.
    return {range.x > 0 ? std::clamp(at.x / range.x, 0.f, 1.f) : 0,
            range.y > 0 ? std::clamp(at.y / range.y, 0.f, 1.f) : 0};
}
void Scroll::setShare(Vec2 share) { setScrolled(share * range()); }

// A finger that comes down on a running list only stops it.
bool Scroll::wantsFinger(Vec2 way) const {
    if (speed_.length() > 100) return true;
    Vec2 range = this->range();
    return (range.x > 0 && std::abs(way.x) > Input::slack) || (range.y > 0 && std::abs(way.y) > Input::slack);
}

bool Scroll::takeWheel(float notches) {
    const float way = notches * 80;
    if (range() == Vec2{}) return false;
    // The wheel goes down where there is a way down, else sideways. At an end it still counts as
    // taken.
    setScrolled(scrolled() + (range().y > 0 ? Vec2{0, way} : Vec2{way, 0}));
    return true;
}

void Scroll::onPress(Vec2 at) {
    Vec2 now = scrolled(), range = this->range(), finger = node().toLocal(at);
    // Taken through unpulled(), so that a content caught beyond its end doesn't jump: onDrag()
    // with the finger at the same spot gives the same offset. The finger's y counts upwards, hence
    // the other sign.
    grip_ = {unpulled(now.x, range.x) + finger.x, unpulled(now.y, range.y) - finger.y};
    held_ = true;
    last_ = now;
    speed_ = {};
}

void Scroll::onDrag(Vec2 at) {
    // onDisable() lets go too, and a drag that goes on after it has no effect until the next
    // press.
    if (!held_) return;
    if (!std::exchange(dragged_, true)) dragBegan();
    Vec2 now = scrolled(), range = this->range(), finger = node().toLocal(at);
    moveTo({range.x > 0 ? pulled(grip_.x - finger.x, range.x) : now.x,
            range.y > 0 ? pulled(grip_.y + finger.y, range.y) : now.y});
}

void Scroll::onRelease(Vec2) {
    held_ = false;
    if (std::exchange(dragged_, false)) dragEnded();
}
void Scroll::onDisable() {
    // By way of onRelease(), so that a drag under way still gets its dragEnded().
    onRelease({});
    speed_ = {};
}

// In real time: lists also move in popups that hold the game's.
void Scroll::onFrame() {
    Vec2 now = scrolled();
    if (held_) {
        // Blended over several frames, so that one uneven frame doesn't decide how fast the
        // content runs on after release.
        speed_ = lerp(speed_, (now - last_) / frameSeconds, .35f);
        last_ = now;
        return;
    }
    Vec2 range = this->range();
    moveTo({glide(now.x, range.x, speed_.x), glide(now.y, range.y, speed_.y)});
}

// ------------------------------------------------------------------ What is seen of it

// It doesn't fade at the screen's own edge, where things simply go on. A list that is held still (a lesson does so)
// fades all the same.
void ScrollWindow::onShow(Appearance& look) {
    static constexpr float longest = 26;
    const Scroll& scroll = node().need<Scroll>();
    const Affine place = look.toScreen * node().world();
    const Rect whole = node().rect(), outer = look.clip;
    // y counts upwards: what is pinned below raises the low corner, what is pinned above lowers
    // the high one.
    const Vec2 low = whole.corner + Vec2{0, pinnedBelow}, high = whole.end() - Vec2{0, pinnedAbove};
    const Rect window = place.around({low, high - low});
    look.clip = outer.common(window);

    // The fade is as deep as the hidden part, up to longest: with 10 units hidden it is 10 deep,
    // and at the very end there is none.
    auto fade = [](float beyond) { return std::clamp(beyond, 0.f, longest); };
    const Vec2 before = scroll.scrolled(),
               after = scroll.content->size() * scroll.content->scale() - whole.size - before;
    const Vec2 from = low + Vec2{fade(before.x), fade(after.y)}, to = high - Vec2{fade(after.x), fade(before.y)};
    const Rect clear = place.around({from, to - from});
    Vec2 corner = clear.corner, end = clear.end();
    for (auto axis : {&Vec2::x, &Vec2::y}) {
        if (window.corner.*axis <= outer.corner.*axis) corner.*axis = outer.corner.*axis;
        if (window.end().*axis >= outer.end().*axis) end.*axis = outer.end().*axis;
    }
    if (const Rect shown = look.clip.common({corner, end - corner}); shown != look.clip) softenClip(look.clip, shown);
}

// ------------------------------------------------------------------ Ready parts

Scroll& addScroll(Node& parent, Vec2 at, Vec2 size, bool horizontal) {
    Node& window = parent.add("Scroll", at, size);
    Node& content = window.add("Content");
    content.setPivot({0, 1});
    // The content hangs at the window's start and stretches with it across the scrolling
    // direction; along it, its own size counts.
    content.setAnchors(horizontal ? Vec2{0, 0} : Vec2{0, 1}, horizontal ? Vec2{0, 1} : Vec2{1, 1});
    content.setSize(size);
    window.attach<ScrollWindow>();
    window.attach<TouchArea>();
    Scroll& scroll = window.attach<Scroll>(horizontal, !horizontal);
    scroll.content = content;
    return scroll;
}

namespace {

class ScrollBar : public Component {
  public:
    explicit ScrollBar(Scroll& scroll) : scroll_(scroll) {}
    void onLateFrame() override {
        Node& thumb = node().child(0);
        float whole = node().size().y, range = scroll_->range().y;
        // With whole 400 and range 400 the thumb is 200 long, and its middle goes from 100 at
        // share 0 to -100 at share 1. A very long content still leaves it 28.
        float length = std::max(28.f, whole * whole / (whole + range));
        node().need<Frame>().visible = thumb.need<Frame>().visible = range > 0;
        thumb.setSize({thumb.size().x, length});
        thumb.setPosition({0, (whole - length) * (.5f - scroll_->share().y)});
    }

  private:
    Ref<Scroll> scroll_;
};

}  // namespace

void addScrollBar(Scroll& scroll) {
    Node& window = scroll.node();
    Node& bar = addFrame(*window.parent(), "scroll", {}, {20, window.size().y});
    bar.name = "ScrollBar";
    // Converts from the window's anchor to the bar's, with the bar's middle 18 beyond the right
    // edge. Size and place are read once, so the window must have both by now.
    bar.setPosition(window.position() + window.anchorPoint() - bar.anchorPoint() + Vec2{window.size().x / 2 + 18, 0});
    // Has to be the bar's first child, as ScrollBar takes child(0) for the thumb.
    addFrame(bar, "scroll_thumb", {}, {20, 28});
    bar.attach<ScrollBar>(scroll);
}

}  // namespace engine
