/*
 * Turns the tree of nodes into a flat list from back to front, and that list into a picture. On
 * the way down the tree, running components alter the look that their node and those below it get;
 * then the list is sorted, and what lies behind shades is faded. paint() takes the list to a
 * canvas, while draw() paints a sketch and shows it only if it differs from the last. The list is
 * kept until the frame, the scenes or the safe area change. An opening call must set the shape
 * first.
 */
#include <ranges>

#include "platform/draw/draw.h"
#include "platform/draw/internal/canvas.h"
#include "platform/draw/internal/png_file.h"
#include "platform/draw/internal/screen_painter.h"
#include "platform/draw/internal/sketch.h"
#include "platform/draw/internal/sprites.h"
#include "platform/draw/soft_clip.h"
#include "platform/internal/window.h"
#include "platform/log.h"

namespace engine {

static ScreenShape frame, screen;  // all pixels, and those between the bars
static bool isOpen = false;        // a game that nobody sees needs no pictures
static Rect safe = Rect::around({}, designSize);
static Ref<Camera> camera;
static std::unique_ptr<MemoryCanvas> offscreen;
// draw() paints into next, compares the two and swaps them, so the older sketch serves again for
// the following picture.
static Sketch onDisplay, next;

// --- The screen and the world on it

Camera* Camera::current() { return camera.get(); }
void Camera::onEnable() { camera = this; }
void Camera::onDisable() {
    // Another camera may have been enabled before this one goes, and it must stay the current one.
    if (camera == this) camera = nullptr;
}
void Camera::onLateFrame() {
    if (follow) node().setWorldPosition(follow->worldPosition());
}

static Affine worldToScreen() {
    if (!camera) return {};
    float scale = designSize.y / 2 / camera->halfHeight;
    return Affine{scale, 0, 0, scale, {}} * camera->node().world().inverse();
}

Vec2 Screen::visible() { return Vec2{float(screen.width), float(screen.height)} / screen.pixelsPerUnit(); }
Vec2 Screen::withBars() { return Vec2{float(frame.width), float(frame.height)} / screen.pixelsPerUnit(); }
Rect Screen::safeArea() { return safe; }
Vec2 Screen::fromWorld(Vec2 world) { return worldToScreen() * world; }
Vec2 Screen::toWorld(Vec2 place) { return worldToScreen().inverse() * place; }

void Screen::fit() {
    Rect area = insideSafeArea ? safe : Rect::around({}, visible());
    if (area == area_) return;
    area_ = area;
    node().setSize(area.size);
    node().setPosition(area.middle());
}
void Screen::onWake() { fit(); }

// --- What is shown

void Graphic::onShow(Appearance& look) {
    mirrored_ = look.mirrored;
    if (visible) look.shown.push_back(this);
}

void Group::onShow(Appearance& look) {
    // Nested groups add up: .5 within .5 leaves .25, and an inner group can't undo an outer one's
    // grey or its ban on touches.
    look.alpha *= alpha;
    look.touchable &= touchable;
    look.grey |= grey;
}

// A panel stays dimly visible behind one shade. But where another panel covers all but its rim, that looks like a
// misprint, and one shade is enough to hide it.
struct OpenPanel {
    const Node* node;
    Rect area;  // on the screen
};
static std::vector<OpenPanel> panels;
static constexpr int panelsShades = 2;

void Shade::onShow(Appearance& look) { look.shade = weight; }
// The nearest one above a thing counts.
void FadesBehind::onShow(Appearance& look) {
    look.fadesBehind = shades;
    if (shades == panelsShades) panels.push_back({&node(), (look.toScreen * node().world()).around(node().rect())});
}

void Clipping::onShow(Appearance& look) {
    look.clip = look.clip.common((look.toScreen * node().world()).around(node().rect()));
}

// There are few, so they stand beside the list of what is shown instead of in each of its entries.
static std::vector<std::pair<Rect, Rect>> softClips;
void softenClip(const Rect& clip, const Rect& clear) { softClips.emplace_back(clip, clear); }
Rect clearPartOf(const Rect& clip) {
    auto soft = std::ranges::find(softClips, clip, &std::pair<Rect, Rect>::first);
    return soft == softClips.end() ? clip : soft->second;
}

void Screen::onShow(Appearance& look) {
    // Must come first: list() works out the places of this node and its children from the size and
    // position set here.
    fit();
    look.toScreen = {};
    look.onScreen = true;
    look.order = order;
}

static std::vector<Drawing::Shown> shownNow;
static std::pair<int, int> shownWhen{-1, -1};

// To the screen. Where places are mirrored, each graphic is turned back on the spot.
static Affine placeOf(const Appearance& look, const Node& node, const Graphic* graphic) {
    const Affine place = look.toScreen * node.world();
    const bool turned = look.mirrored && graphic;
    // x becomes 2 * middle - x: with the middle at 30, 10 and 50 change places.
    return turned ? place * Affine::of({2 * node.rect().middle().x, 0}, 0, {-1, 1}) : place;
}

// The look comes as a copy, so what a node's components set reaches its children but not its
// siblings. Parents are listed before their children and so lie behind them, unless an order says
// otherwise.
static void list(Node& node, Appearance look) {
    if (!node.active()) return;
    look.shown.clear();
    look.shade = 0;
    look.mirrored ^= node.mirrored();
    for (auto& component : node.components())
        if (component->running()) component->onShow(look);
    // After the components, so that a node's own order wins over the one a Screen gives.
    if (node.hasOrder()) look.order = node.order();
    for (Graphic* graphic : look.shown)
        shownNow.push_back({graphic, &node, placeOf(look, node, graphic), look.alpha, look.touchable,
                            look.grey || (graphic && graphic->grey), look.clip, look.onScreen, look.order, look.shade,
                            look.fadesBehind});
    for (Node* child : node.children()) list(*child, look);
}

static const OpenPanel* panelOf(const Node* part) {
    for (; part; part = part->parent())
        if (auto panel = std::ranges::find(panels, part, &OpenPanel::node); panel != panels.end()) return &*panel;
    return nullptr;
}

// 1 when one of those in front leaves no more than a rim of it.
static float hidden(const OpenPanel& panel, const std::vector<const OpenPanel*>& inFront) {
    constexpr float little = .84f, nearlyAll = .9f;  // of its area
    const float whole = std::max(panel.area.size.x * panel.area.size.y, 1.f);
    float most = 0;
    // The largest single cover counts, not the sum. With .87 of the area covered, the result is
    // (.87 - .84) / (.9 - .84) = .5.
    for (const OpenPanel* front : inFront) {
        const Vec2 common = front == &panel ? Vec2{} : front->area.common(panel.area).size;
        most = std::max(most, common.x * common.y / whole);
    }
    return std::clamp((most - little) / (nearlyAll - little), 0.f, 1.f);
}

// From the front to the back. A shade counts in full before it is quite dark.
static void fadeBehindShades() {
    constexpr float dark = .7f;
    // Holds what the shades in front of the current entry add up to. A part with fadesBehind 2
    // stays whole behind one full shade while weight is 1 (2 - 1 = 1), but is gone when weight is
    // 2 (2 - 1 * 2 = 0).
    float shades = 0, weight = 1;
    const OpenPanel* panel = nullptr;
    std::vector<const OpenPanel*> inFront;
    for (Drawing::Shown& it : shownNow | std::views::reverse) {
        if (it.fadesBehind == panelsShades && panels.size() > 1)
            if (const OpenPanel* own = panelOf(it.node); own && own != panel) {
                panel = own;
                weight = 1 + hidden(*panel, inFront);
                inFront.push_back(panel);
            }
        const float left =
            std::clamp(float(it.fadesBehind) - shades * (it.fadesBehind == panelsShades ? weight : 1), 0.f, 1.f);
        it.alpha *= left;
        it.touchable &= left > 0;
        // Comes after the lowering of alpha, so that a shade which is itself faded counts for
        // less. With an opaque colour and an alpha of .35, a shade of weight 1 adds .35 / .7 = .5.
        if (it.shade > 0 && it.seen()) shades += float(it.shade) * std::min(1.f, it.alpha * it.graphic->color.a / dark);
    }
}

static void listAll() {
    shownNow.clear();
    softClips.clear();
    panels.clear();
    std::vector<Graphic*> ofOneNode;
    Appearance look{.toScreen = worldToScreen(), .clip = Rect::around({}, Screen::visible()), .shown = ofOneNode};
    list(Scenes::all(), look);
    // false sorts before true, so the world lies behind what is on a Screen, whatever the orders.
    // Equals keep the order of the tree, and the fading needs the final order.
    auto place = [](const Drawing::Shown& s) { return std::pair(s.onScreen, s.order); };
    if (!std::ranges::is_sorted(shownNow, {}, place)) std::ranges::stable_sort(shownNow, {}, place);
    fadeBehindShades();
    shownWhen = {frameCount(), Scenes::version()};
}

const std::vector<Drawing::Shown>& Drawing::shown() {
    if (shownWhen != std::pair(frameCount(), Scenes::version())) listAll();
    return shownNow;
}

// --- Pictures of it

// A screen away from what can be seen: its pictures can still wait.
static bool isFar(const Drawing::Shown& it) {
    Rect own = it.place.around(it.node->rect());
    // Only one corner is tested, so the area reaches further by the thing's own size on that side.
    // With a clip from 0 to 100, a design size of 100 and a thing 20 wide, it spans -120 to 200.
    Rect near{it.clip.corner - designSize - own.size, it.clip.size + designSize * 2 + own.size};
    return !near.contains(own.corner);
}

// Where moving things were drawn last. Who has gone on by less than an eye can see stays there, so that what breathes
// or drifts isn't drawn sixty times a second.
static std::unordered_map<const Graphic*, Affine> moving, movingNext;

static Affine placeToDraw(const Drawing::Shown& it, float pixelsPerUnit) {
    constexpr float visible = .3f;  // of a pixel
    // A reference into the map: setting it back below also keeps the old place for the next
    // comparison. So slow drift adds up until it passes the limit, instead of being forgotten each
    // frame.
    Affine& place = movingNext[it.graphic] = it.place;
    auto before = moving.find(it.graphic);
    if (before == moving.end()) return place;
    const Rect rect = it.node->rect();
    auto hasMoved = [&](Vec2 corner) {
        return (it.place * corner - before->second * corner).length() * pixelsPerUnit > visible;
    };
    const Vec2 from = rect.corner, to = rect.end();
    if (!hasMoved(from) && !hasMoved(to) && !hasMoved({from.x, to.y}) && !hasMoved({to.x, from.y}))
        place = before->second;
    return place;
}

void Drawing::paint(Canvas& canvas, bool still, const std::function<bool(const Graphic&)>& wanted) {
    Sprites::beginFrame();
    listAll();
    canvas.clear();
    float scale = screen.pixelsPerUnit();
    // From units around the middle, y up, to pixels from the upper left corner, y down. In a frame
    // of 1000 by 500 at 2 pixels a unit, (10, 20) goes to (520, 210).
    Affine toPixels{scale, 0, 0, -scale, Vec2{float(frame.width), float(frame.height)} / 2};
    ScreenPainter painter(canvas);
    auto area = [&](const Rect& part) -> PixelArea {
        const Vec2 from = toPixels * Vec2{part.corner.x, part.end().y},
                   to = toPixels * Vec2{part.end().x, part.corner.y};
        return {int(std::round(from.x)), int(std::round(from.y)), int(std::round(to.x)), int(std::round(to.y))};
    };
    Rect clip;
    for (const Shown& it : shownNow) {
        if (!it.seen() || isFar(it) || (wanted && !wanted(*it.graphic))) continue;
        if (it.clip != clip) {
            clip = it.clip;
            painter.clip(area(clip), area(clearPartOf(clip)));
        }
        // What has stopped is drawn exactly where it is; only while moving may it lag by part of a
        // pixel.
        bool rests = still || it.place == it.graphic->drawnAt_;
        it.graphic->drawnAt_ = it.place;
        painter.start(toPixels * (rests ? it.place : placeToDraw(it, scale)), it.alpha, it.grey, rests);
        try {
            it.graphic->paint(painter);
        } catch (const std::exception& failure) { reportFailure(it.node->name + ": paint", failure); }
    }
    moving.swap(movingNext);
    movingNext.clear();
}

void Drawing::drawAllAnew() { onDisplay = {}; }

void Drawing::draw() {
    if (next.whole() != PixelArea{0, 0, frame.width, frame.height}) next = {frame.width, frame.height};
    paint(next, false);
    const std::vector<PixelArea> changes = next.changesSince(onDisplay);
    std::swap(onDisplay, next);
    if (changes.empty()) return;
    if (Canvas* gpu = Window::canvas()) {  // it keeps nothing from frame to frame
        onDisplay.drawOn(*gpu, onDisplay.whole());
        return Window::present();
    }
    // It keeps its pixels between frames, so the changed areas are enough. A new one starts blank,
    // but whatever changes the frame's size also empties onDisplay.
    if (!offscreen || offscreen->width != frame.width || offscreen->height != frame.height)
        offscreen = std::make_unique<MemoryCanvas>(frame.width, frame.height);
    for (PixelArea area : changes) onDisplay.drawOn(*offscreen, area);
    Window::present(*offscreen, changes);
}

std::vector<uint32_t> Drawing::pixels(const std::function<bool(const Graphic&)>& wanted) {
    Sketch sketch(frame.width, frame.height);
    // Painting can ask for pictures that aren't loaded yet; then they are waited for and all is
    // painted again.
    do {
        waitForPictures();
        paint(sketch, true, wanted);
    } while (!picturesReady());
    MemoryCanvas canvas(frame.width, frame.height);
    sketch.drawOn(canvas, sketch.whole());
    return std::move(canvas.pixels);
}

bool Drawing::save(const std::string& pngFile, const std::vector<uint32_t>& pixels) {
    // The pixels must match the frame as it is now, at four bytes each, so no resize may come
    // between taking and saving them.
    const bool saved = writePng(pngFile, frame.width, frame.height, pixels.data(), frame.width * 4);
    if (!saved) logError("can't write " + pngFile);
    return saved;
}

bool Drawing::picturesReady() { return Sprites::ready(); }
void Drawing::waitForPictures() { Sprites::waitForAll(); }
Vec2 Drawing::naturalSize(std::string_view sprite) { return Sprites::naturalSize(sprite); }
void Drawing::preload(const std::vector<std::string>& sprites) {
    if (!isOpen) return;
    for (const std::string& sprite : sprites) Sprites::get(sprite, naturalSize(sprite) * screen.pixelsPerUnit(), true);
}

// --- Opening and closing

ScreenShape Drawing::shape() { return screen; }

void Drawing::openWindow(const char* title) {
    Window::open(title);
    fitWindow();
}
void Drawing::openOffscreen(ScreenShape shape) { resize(shape); }

void Drawing::resize(ScreenShape shape) {
    isOpen = true;
    frame = screen = {std::max(shape.width, 1), std::max(shape.height, 1)};
    drawAllAnew();
    // Margins don't outlast a change of shape; whoever has some must set them again afterwards.
    setSafeMargins(0, 0, 0, 0);
}

// The art reaches from a tablet to the longest phone; beyond, there are bars.
void Drawing::fitWindow() {
    constexpr double squarest = 4. / 3, widest = 2.4;
    const auto [width, height] = Window::shape();
    // A window of 3000 by 1000 gets a screen of 2400 by 1000, with bars of 300 at the left and
    // right.
    resize({std::min(width, int(height * widest)), std::min(height, int(std::ceil(width / squarest)))});
    // Only now, because resize() makes the frame the same as the screen.
    frame = {std::max(width, 1), std::max(height, 1)};
}

void Drawing::setSafeMargins(float left, float top, float right, float bottom) {
    float scale = screen.pixelsPerUnit();
    Vec2 size = Screen::visible();
    // Margins are in pixels, the area in units around the middle. At 2 pixels a unit and 500 by
    // 250 units, a left margin of 100 gives the corner (-200, -125) and the size 450 by 250.
    safe = {Vec2{left, bottom} / scale - size / 2, size - Vec2{left + right, top + bottom} / scale};
    for (Screen* each : Scenes::every<Screen>()) each->fit();
    shownWhen = {-1, -1};
}

void Drawing::close() {
    isOpen = false;
    Sprites::close();
    Window::close();
    offscreen.reset();
    onDisplay = next = {};
}

}  // namespace engine
