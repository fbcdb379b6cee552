/*
 * Fills the gaps of stations that are still switched off with pictures. At the start it collects
 * the areas already in use, then takes each inactive station, joins its touch areas into one and
 * looks for a free spot near it for a scaled picture. Each picture placed joins the used areas, so
 * later ones keep clear of it.
 */
#include "kitchen/still_life.h"

#include <optional>

#include "kitchen/kitchen_builder.h"
#include "platform/draw/draw.h"
#include "platform/ui/input.h"
#include "shell/widgets/free_place.h"

namespace kitchen {

static constexpr Rect surface{{-560, -304}, {1120, 246}};  // of the counter
static constexpr int pictures = 4;

class StillLife : public Component {
  public:
    StillLife(Node& stations, int next) : stations_(stations), next_(next) {}
    int startOrder() const override { return 2; }  // after all that hide what is of a later level, and the covers
    void onStart() override {
        std::vector<Rect> taken;
        for (auto* picture : stations_->allBelow<Picture>()) taken.push_back(areaOf(picture->node()));
        for (auto* touch : stations_->allBelow<TouchArea>()) taken.push_back(areaOf(touch->node()));
        for (Node* station : stations_->children())
            if (!station->active()) fill(*station, taken);
    }

  private:
    Ref<Node> stations_;
    int next_;

    // What waits for its level is shrunk to nothing: only its place counts.
    Rect areaOf(const Node& thing) const {
        Vec2 at = thing.rect().corner;
        // Adds up positions as far as the stations' node, so all areas share its coordinates.
        // Scale is left out on purpose of the sum, and the thing must lie below that node.
        for (const Node* part = &thing; part != stations_.get(); part = part->parent()) at += part->position();
        return {at, thing.size()};
    }

    void fill(const Node& station, std::vector<Rect>& taken) {
        std::optional<Rect> all;
        for (auto* touch : station.allBelow<TouchArea>(true)) {
            const Rect one = areaOf(touch->node());
            if (!all) all = one;
            const Vec2 low{std::min(all->corner.x, one.corner.x), std::min(all->corner.y, one.corner.y)};
            const Vec2 high{std::max(all->end().x, one.end().x), std::max(all->end().y, one.end().y)};
            all = Rect{low, high - low};
        }
        // A station without touch areas has no place to fill.
        if (!all) return;

        // The number runs from 1 to 4 and starts over: a next_ of 5 gives picture 2.
        const std::string look = "art/kitchen/still_life_" + std::to_string(next_ % pictures + 1);
        const Vec2 whole = Drawing::naturalSize(look);
        // The picture takes nine tenths of the tighter side. A 200 by 200 picture in an area of
        // 200 by 160 gets .9 * .8 = .72; the limits keep it from looking tiny or huge.
        const float scale = std::clamp(.9f * std::min(all->size.x / whole.x, all->size.y / whole.y), .6f, 1.2f);
        // An area 260 high moves the picture down by .3 * 100 = 30; up to 160 it stays in the
        // middle.
        const float lower = .3f * std::max(0.f, all->size.y - 160);  // its stoves stand behind its board
        const Rect wanted = Rect::around(all->middle() - Vec2{0, lower}, whole * scale);
        const Rect free = freePlace(wanted, surface, taken);
        // Rather nothing than a picture that overlaps something or stands more than 90 away from
        // its station's place.
        if (covered(free, taken) > 0 || (free.corner - wanted.corner).length() > 90) return;
        Node& thing = node().add("still life", free.middle());
        thing.setScale(scale);
        thing.attach<Picture>(look);
        taken.push_back(free);
        // Counts only pictures that were placed, so none repeats until all four have been used.
        ++next_;
    }
};

void addStillLife(Node& kitchen, Node& stations, int first) {
    Node& all = kitchen.add("still lifes");
    all.setOrder(counterOrder);
    all.attach<StillLife>(stations, first);
}

}  // namespace kitchen
