/*
 * Paints pictures, frames and plain rectangles into their nodes. A `Picture` is a stack of sprites
 * whose first one decides size, anchor and mirroring for all. It can give its node its natural
 * size and can be shown in part. A `Frame` cuts its picture into nine pieces by the margins listed
 * in a text file, so that the corners keep their shape while the rest stretches.
 */
#include <map>
#include <sstream>

#include "platform/draw/draw.h"
#include "platform/draw/internal/painter.h"
#include "platform/log.h"
#include "platform/resources.h"

namespace engine {

Picture::Picture(std::string sprite) { set(std::move(sprite)); }
Picture::Picture(std::vector<std::string> look) { set(std::move(look)); }

void Picture::set(std::string sprite) {
    std::vector<std::string> look;
    if (!sprite.empty()) look.push_back(std::move(sprite));
    set(std::move(look));
}

void Picture::set(std::vector<std::string> look) {
    look_ = std::move(look);
    // The node follows the new look only while it still has the size the old one gave it. If
    // something else made it 120 wide instead of the natural 100, that stays.
    if (sizesNode_ && node().size() == naturalSize_) takeNaturalSize();
}

const std::string& Picture::sprite() const {
    static const std::string none;
    return look_.empty() ? none : look_.front();
}

// The share of a picture at which it is held.
static Vec2 anchorOf(std::string_view sprite) { return {.5f, sprite.ends_with("@foot") ? 0 : .5f}; }

// Only a node without a size takes the picture's, and only a pivot still in the middle moves to
// the anchor: what was set before is kept.
void Picture::onWake() {
    if (node().size() == Vec2{}) {
        sizesNode_ = true;
        takeNaturalSize();
    }
    if (node().pivot() == Vec2{.5f, .5f}) node().setPivot(anchorOf(sprite()));
}

void Picture::takeNaturalSize() {
    if (look_.empty()) return;
    naturalSize_ = Drawing::naturalSize(sprite());
    node().setSize(naturalSize_);
}

// What points along a line of reading, or belongs to one side of it.
static bool hasSide(std::string_view sprite) {
    return sprite.ends_with("_right") || sprite.ends_with("_left") || sprite.ends_with("/back");
}

void Picture::paint(Painter& painter) {
    if (look_.empty()) return;
    Rect whole = node().rect();
    Vec2 first = Drawing::naturalSize(sprite());
    // From the first sprite, for all layers: natural 200 x 100 in a node of 100 x 100 gives {.5,
    // 1}, or .5 both ways with `keepShape`. A missing picture has no width to divide by.
    Vec2 scale = first.x > 0 ? Vec2{whole.size.x / first.x, whole.size.y / first.y} : Vec2{1, 1};
    if (keepShape) scale.x = scale.y = std::min(scale.x, scale.y);
    Vec2 anchor = anchorOf(sprite()), point = whole.corner + whole.size * anchor;
    // Mirrors about the anchor, x' = 2 * point.x - x: with the anchor at 50, 30 goes to 70. Being
    // flipped and mirrored at once cancels out.
    if (flipped != (mirrored_ && hasSide(sprite()))) painter.turn = Affine::of({2 * point.x, 0}, 0, {-1, 1});
    for (const std::string& sprite : look_) {
        // Layers of different sizes meet at `point`, each held by its own anchor.
        Vec2 size = Drawing::naturalSize(sprite) * scale;
        paintFilled(painter, sprite, {point - size * anchorOf(sprite), size});
    }
}

void Picture::paintFilled(Painter& painter, const std::string& sprite, Rect where) const {
    const Texture* texture = painter.picture(sprite, where.size);
    if (!texture) return;
    if (fill == Fill::pie) return painter.pie(*texture, where, amount_, color);
    // Shares of the picture, y counted from its top. `Fill::up` at .25 gives from.y = .75: the
    // lowest quarter shows, and it grows upwards.
    Vec2 from{0, 0}, to{1, 1};
    const bool turned = mirrored_ && (fill == Fill::left || fill == Fill::right);
    switch (turned ? (fill == Fill::left ? Fill::right : Fill::left) : fill) {
        case Fill::right: to.x = amount_; break;
        case Fill::left: from.x = 1 - amount_; break;
        case Fill::down: to.y = amount_; break;
        case Fill::up: from.y = 1 - amount_; break;
        default: break;
    }
    Vec2 corner{where.corner.x + where.size.x * from.x, where.end().y - where.size.y * to.y};
    painter.texture(*texture, {corner, where.size * (to - from)}, color, {from, to});
}

// --- Frames

namespace {
struct Corners {
    float left = 0, top = 0, right = 0, bottom = 0;
};
}  // namespace

// The list is read once, at the first call. A faulty line is logged and skipped, a repeated name
// takes its last line, and an unknown frame has no margins, so it is stretched whole.
static Corners cornersOf(std::string_view frame) {
    static const auto all = [] {
        std::map<std::string, Corners, std::less<>> all;
        const std::string file = "art/ui/frames/slices.txt";
        std::istringstream lines(Resources::text(file).value_or(""));
        int number = 1;
        for (std::string line; std::getline(lines, line); ++number) {
            std::istringstream words(line);
            std::string name;
            if (Corners c; words >> name >> c.left >> c.top >> c.right >> c.bottom)
                all[name] = c;
            else
                logError(file + ":" + std::to_string(number) + ": expected a frame's name and its four margins");
        }
        if (number == 1) logError(file + " holds no frames");
        return all;
    }();
    auto found = all.find(frame);
    return found == all.end() ? Corners{} : found->second;
}

void Frame::paint(Painter& painter) { paint(painter, sprite, node().rect(), cornerScale, color); }

void Frame::paint(Painter& painter, const std::string& sprite, Rect whole, float cornerScale, Color color) {
    std::string picture = "art/ui/frames/" + sprite;
    Vec2 natural = Drawing::naturalSize(picture);
    if (natural.x == 0) return;
    Corners corners = cornersOf(sprite);
    float across = corners.left + corners.right, down = corners.top + corners.bottom, scale = cornerScale;
    if (across == 0) {  // made to be stretched
        if (const Texture* texture = painter.picture(picture, whole.size)) painter.texture(*texture, whole, color);
        return;
    }
    // Too low a frame shrinks the entire picture to its height, so a middle row remains: natural
    // height 60 in 30 gives .5. Too narrow a one shrinks until left and right corners just meet.
    // The width comes second and can only shrink it further.
    if (whole.size.y < down * scale) scale = whole.size.y / natural.y;
    if (whole.size.x < across * scale) scale = whole.size.x / across;
    const Texture* texture = painter.picture(picture, natural * scale);
    if (!texture) return;

    // The corners take whole texels, and one pixel for each where the picture was made for this size: they stay sharp.
    float unit = scale * natural.x / texture->width;  // one texel's width
    // When the whole picture would come out within about one pixel of its texture's width, a texel
    // is made exactly a pixel. At 200 texels, .997 pixels each is off by .6 in all and is
    // corrected.
    if (std::abs(unit * painter.pixelsPerUnit - 1) * texture->width < 1.01f) unit = 1 / painter.pixelsPerUnit;
    auto texels = [&](float length) { return std::round(length * texture->width / natural.x); };
    float cutX[] = {0, texels(corners.left), texture->width - texels(corners.right), float(texture->width)};
    float cutY[] = {0, texels(corners.top), texture->height - texels(corners.bottom), float(texture->height)};
    // Places in units, y from the top; the middle takes what is left. With cuts at 0, 20, 80 and
    // 100 texels, a unit of .5 and a width of 200 they are 0, 10, 190 and 200.
    float x[] = {0, cutX[1] * unit, whole.size.x - (cutX[3] - cutX[2]) * unit, whole.size.x};
    float y[] = {0, cutY[1] * unit, whole.size.y - (cutY[3] - cutY[2]) * unit, whole.size.y};
    Vec2 share{1.f / texture->width, 1.f / texture->height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            Vec2 size{x[column + 1] - x[column], y[row + 1] - y[row]};
            if (size.x <= 0 || size.y <= 0) continue;
            painter.texture(*texture, {{whole.corner.x + x[column], whole.end().y - y[row + 1]}, size}, color,
                            {Vec2{cutX[column], cutY[row]} * share, Vec2{cutX[column + 1], cutY[row + 1]} * share});
        }
}

void Plain::paint(Painter& painter) { painter.plain(node().rect(), color); }

// Points into the component itself, so it is valid only as long as that lives. A group goes before
// a graphic; null when the node has neither.
float* alphaOf(const Node& node) {
    if (auto* group = node.get<Group>()) return &group->alpha;
    auto* graphic = node.get<Graphic>();
    return graphic ? &graphic->color.a : nullptr;
}

}  // namespace engine
