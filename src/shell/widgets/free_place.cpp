/*
 * Finds room for things that float over a screen. The lists of taken areas build on each other:
 * markedClear, then withinReach, then keptClear. A caller hands one of them to freePlace, which
 * tries the few spots that can be best and weighs them with covered. Areas are measured at full
 * size, so that a place chosen while a popup opens still fits afterwards.
 */
#include "shell/widgets/free_place.h"

#include <cmath>
#include <ranges>

#include "platform/ui/ui.h"
#include "shell/popups/open_popups.h"

// `place` has to be set before the node is enabled, or no routine starts.
void Floating::onEnable() {
    if (place) run(lookAgain());
}

// A popup often opens just after what speaks of it.
Routine Floating::lookAgain() {
    for (;;) {
        co_await realSeconds(.1f);
        place();
        co_await realSeconds(.4f);
    }
}

Rect enclosing(const Rect& one, const Rect& other) {
    const Vec2 low{std::min(one.corner.x, other.corner.x), std::min(one.corner.y, other.corner.y)};
    const Vec2 high{std::max(one.end().x, other.end().x), std::max(one.end().y, other.end().y)};
    return {low, high - low};
}

// A null node is part of nothing.
bool isPartOf(const Node* node, const Node& whole) {
    while (node && node != &whole) node = node->parent();
    return node;
}

// How far the popup has grown that this is a part of, and where its middle lies.
static std::pair<float, Vec2> popupAround(const Node& node) {
    const auto& popups = OpenPopupContainer::instance;
    for (const Node* part = &node; popups && part; part = part->parent())
        if (part->parent() == popups->PopTargetCanvas.get()) return {part->scale().x, part->worldPosition()};
    return {1, {}};
}

// What still grows, by itself or with the popup around it, counts as if it had grown.
static Rect fullArea(const Node& node) {
    constexpr float grown = .6f;
    const Rect now = areaOf(node);
    const auto [popup, middle] = popupAround(node);
    // Past .6 of the popup's scale the node itself counts as grown, and only the popup's scale is
    // divided out. With the popup at .5 around (0, 0), a corner at (-50, -20) becomes (-100, -40)
    // and a size of 100 x 40 becomes 200 x 80.
    if (popup > 0 && std::abs(node.world().a) > grown * popup)
        return {middle + (now.corner - middle) / popup, now.size / popup};
    // A node that is still small is measured without any scale, by adding up anchors and positions
    // on the way to the root.
    Rect area = node.rect();
    for (const Node* part = &node; part->parent(); part = part->parent()) {
        // Mirroring turns the area about the parent's middle: with that at 0, one from 10 to 30
        // becomes one from -30 to -10.
        if (part->mirrored()) area.corner.x = 2 * part->rect().middle().x - area.end().x;
        area.corner += part->anchorPoint() + part->position();
    }
    return area;
}

static bool isFaded(const Node& node) {
    for (const Node* part = &node; part; part = part->parent())
        if (auto* group = part->get<Group>(); group && group->alpha == 0) return true;
    return false;
}

std::vector<Rect> markedClear(const Node& floating) {
    std::vector<Rect> areas;
    for (auto* part : Scenes::every<KeptClear>())
        if (!isPartOf(&part->node(), floating) && !isFaded(part->node())) areas.push_back(fullArea(part->node()));
    for (auto* frame : Scenes::every<Frame>())
        if (frame->node().name == "Ribbon" && !isFaded(frame->node()) && !isPartOf(&frame->node(), floating))
            areas.push_back(fullArea(frame->node()));
    return areas;
}

// Whether the thing is what one would see there and could tap, if nothing floated over it. What takes touches unseen
// (to close a bubble by a tap beside it) doesn't hide it.
static bool isInFront(const Node& thing, Vec2 at, const Node& floating) {
    // What is drawn last lies in front, so the search runs backwards and the first visible thing
    // that catches the touch decides.
    for (const Drawing::Shown& shown : Drawing::shown() | std::views::reverse) {
        const bool catches = shown.touchable && (!shown.graphic || shown.graphic->catchesTouch);
        if (!catches || !shown.node->active() || !shown.clip.contains(at) || isPartOf(shown.node, floating)) continue;
        auto* area = shown.graphic ? nullptr : shown.node->get<TouchArea>();
        if (!shown.place.around(area ? area->rect() : shown.node->rect()).contains(at)) continue;
        if (isPartOf(shown.node, thing)) return true;
        if (shown.seen()) return false;
    }
    return false;
}

Rect wordsOf(const Drawing::Shown& it) {
    auto* label = dynamic_cast<Label*>(it.graphic);
    // Words at less than half alpha count as not there; callers tell the empty area by its width
    // of 0.
    if (!label || !it.seen() || it.alpha < .5f || label->plain().empty()) return {};
    return it.place.around(Rect::around(it.node->rect().middle(), label->textSize())).common(it.clip);
}

std::span<const Drawing::Shown> inFront() {
    auto hidesAll = [all = Screen::visible()](const Drawing::Shown& it) {
        const Vec2 size = it.place.around(it.node->rect()).common(it.clip).size;
        return it.seen() && it.graphic->catchesTouch && it.touchable && size.x >= all.x && size.y >= all.y;
    };
    auto& shown = Drawing::shown();
    // base() of the reverse search points just behind the foremost curtain. Without a curtain it
    // is the beginning, and everything counts.
    return {std::find_if(shown.rbegin(), shown.rend(), hidesAll).base(), shown.end()};
}

std::vector<Rect> withinReach(const Node& floating) {
    std::vector<Rect> areas = markedClear(floating);
    for (auto& it : inFront())
        if (const Rect words = wordsOf(it); words.size.x > 0 && !isPartOf(it.node, floating)) areas.push_back(words);
    auto add = [&](const Node& node) {
        // The middle alone decides: a button whose middle is hidden is left out even if its edge
        // shows.
        if (isPartOf(&node, floating) || !isInFront(node, areaOf(node).middle(), floating)) return;
        if (node.get<Graphic>()) return areas.push_back(fullArea(node));
        for (auto* part : node.allBelow<Graphic>()) areas.push_back(fullArea(part->node()));  // not the air around it
    };
    for (auto* button : Scenes::every<Button>()) add(button->node());
    for (auto* field : Scenes::every<TextField>()) add(field->node());
    return areas;
}

std::vector<Rect> keptClear(const Node& floating) {
    std::vector<Rect> areas = withinReach(floating);
    for (auto* frame : Scenes::every<Frame>())
        if (frame->sprite == "popup" && !isPartOf(&frame->node(), floating)) areas.push_back(fullArea(frame->node()));
    return areas;
}

float covered(const Rect& place, const std::vector<Rect>& taken, float enough) {
    float sum = 0;
    for (const Rect& area : taken) {
        const Vec2 common = place.common(area).size;
        sum += common.x * common.y;
        // The sum so far is already too much for the caller, who learns only that. With `enough`
        // at 100, overlaps of 60, 50 and 40 give 110.
        if (sum > enough) break;
    }
    return sum;
}

// On one axis the nearest free place is where it was wanted, or touches something that is taken. The one that covers
// least may also lie at either end.
static std::vector<float> stops(float Vec2::* axis, const Rect& wanted, const Rect& room,
                                const std::vector<Rect>& taken) {
    // `high` never falls below `low`, which clamp needs; something larger than the room therefore
    // starts at its low end.
    const float size = wanted.size.*axis, low = room.corner.*axis, high = std::max(low, room.end().*axis - size);
    std::vector<float> all{std::clamp(wanted.corner.*axis, low, high), low, high};
    // In a room from -300 to 300, a size of 100 wanted at 50 with 0 to 80 taken gives the stops
    // 50, -300, 200, -100 and 80.
    for (const Rect& area : taken)
        for (float stop : {area.corner.*axis - size, area.end().*axis})
            if (stop >= low && stop <= high) all.push_back(stop);
    return all;
}

Rect freePlace(const Rect& wanted, const Rect& room, const std::vector<Rect>& taken) {
    const std::vector<float> columns = stops(&Vec2::x, wanted, room, taken),
                             rows = stops(&Vec2::y, wanted, room, taken);
    Rect best = wanted;
    std::pair least{INFINITY, INFINITY};
    for (float x : columns)
        for (float y : rows) {
            const Rect place{{x, y}, wanted.size};
            const float way = (place.corner - wanted.corner).length();
            if (least.first == 0 && way >= least.second) continue;  // there is a free one that is nearer
            // Pairs compare the covered area first and the way second. The wanted spot, moved into
            // the room, is tried first and wins ties.
            const std::pair cost{covered(place, taken, least.first), way};
            if (cost < least) best = place, least = cost;
        }
    return best;
}

void pointAt(Node& card, Vec2 thing) {
    constexpr float corner = 36;
    const Vec2 half = card.size() / 2, away = thing - areaOf(card).middle();
    // The tail goes to the side that the thing lies further beyond. For a card of 200 x 100 and a
    // thing at (130, 60) from its middle, 30 beats 10, so it sits on the right, at (116, 14).
    const bool beside = std::abs(away.x) - half.x > std::abs(away.y) - half.y;
    const Vec2 side = beside ? Vec2{std::copysign(1.f, away.x), 0} : Vec2{0, std::copysign(1.f, away.y)};
    // Keeps the tail off the round corners. The card must measure at least 72 along that side, or
    // the limits cross.
    const Vec2 along = beside ? Vec2{0, std::clamp(away.y, corner - half.y, half.y - corner)}
                              : Vec2{std::clamp(away.x, corner - half.x, half.x - corner), 0};
    Node& tail = addPicture(card, "art/ui/frames/bubble_tail@foot",
                            side * (half + Vec2{tailLength, tailLength}) + along, {30, 22})
                     .node();
    // Unturned the tail points down; right is 90, left -90 and up 180.
    tail.setRotation(beside ? side.x * 90 : 90 + side.y * 90);
}
