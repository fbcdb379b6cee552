#include "devtools/covered_things.h"

#include <algorithm>
#include <array>
#include <set>
#include <string_view>

#include "core/engine.h"
#include "core/services/tester_mode.h"
#include "platform/scene/clip.h"
#include "platform/text/text.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

namespace {

constexpr float least = .5f;  // of a thing is to be seen

// What has a name of its own; its frame, its icon, a puppet's arm are parts of it.
const Node* thingOf(const Node* part) {
    static constexpr std::array<std::string_view, 7> parts{"Picture", "Icon", "Label", "Frame", "Face", "Badge", "Bar"};
    while (part && (std::ranges::count(parts, part->name) || part->get<Joint>())) part = part->parent();
    return part;
}

// The land may lie behind anything.
bool isScenery(const Screen* screen) {
    return !screen || (screen->order < screen_order::popups && !screen->insideSafeArea);
}

bool isSolid(const Drawing::Shown& it) {
    return it.seen() && it.alpha * it.graphic->color.a > .9f && !dynamic_cast<Particles*>(it.graphic);
}

Rect seenArea(const Drawing::Shown& it) {
    return it.place.around(it.node->rect()).common(it.clip).common(Rect::around({}, Screen::visible()));
}

// What lies over most of it, on another Screen: what shares one was laid out together. None while it lies in a
// curtain's shade, or behind a bubble for which the player has asked.
const Node* coverOf(const Drawing::Shown& it, std::span<const Drawing::Shown> above) {
    constexpr int across = 5;  // so many places are tried on each side
    const Rect area = seenArea(it);
    const Node* cover = nullptr;
    int covered = 0;
    for (int i = 0; i < across * across; ++i) {
        const Vec2 at =
            area.corner + area.size * (Vec2{float(i % across), float(i / across)} + Vec2{.5f, .5f}) / across;
        auto lies = [&](const Drawing::Shown& other) {
            return other.seen() && other.node->above<Screen>() != it.node->above<Screen>() &&
                   !dynamic_cast<Label*>(other.graphic) && seenArea(other).contains(at);
        };
        const auto first = std::ranges::find_if(above, lies);
        if (first == above.end()) continue;
        if (dynamic_cast<Plain*>(first->graphic) || first->node->above<Explains>()) return nullptr;
        covered += isSolid(*first);
        cover = first->node;
    }
    return covered > (1 - least) * across * across ? cover : nullptr;
}

// Pictures have holes and round corners.
bool isHidden(const Node& thing) {
    auto isPart = [&](const Graphic& it) { return isPartOf(&it.node(), thing); };
    const auto all = Drawing::pixels(), without = Drawing::pixels([&](auto& it) { return !isPart(it); });
    const auto alone = Drawing::pixels(isPart), nothing = Drawing::pixels([](auto&) { return false; });
    int seen = 0, own = 0;
    for (size_t i = 0; i < all.size(); ++i) {
        seen += all[i] != without[i];
        own += alone[i] != nothing[i];
    }
    return float(seen) < least * float(own);
}

}  // namespace

std::string coveredThing() {
    if (CheckQOR_STORE::IsTester()) return "";  // whose panel lies over the game
    const auto shown = inFront();
    std::set<const Node*> tried;
    for (size_t i = 0; i < shown.size(); ++i) {
        const Drawing::Shown& it = shown[i];
        const Vec2 size = seenArea(it).size;
        if (!isSolid(it) || size.x * size.y < 100 || isScenery(it.node->above<Screen>())) continue;
        const Node* thing = thingOf(it.node);
        if (!thing || !tried.insert(thing).second) continue;
        const Node* cover = coverOf(it, shown.subspan(i + 1));
        if (cover && isHidden(*thing)) return "'" + thing->name + "' is hidden behind '" + thingOf(cover)->name + "'";
    }
    return "";
}
