#include "kitchen/keepsakes.h"

#include <algorithm>
#include <filesystem>
#include <numeric>
#include <optional>
#include <utility>
#include <vector>

#include "kitchen/kitchen_builder.h"
#include "kitchen/stations/station.h"
#include "platform/draw/draw.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "shell/widgets/free_place.h"

namespace kitchen {

// Who taps it sees that it only stands there.
class Keepsake : public Component {
  public:
    void onPress(Vec2) override {
        if (timeScale() == 0) return;
        play("CommonTap");
        tween::stopAll(this);
        node().setScale(scale_);
        tween::punchScale(node(), -.08f, .4f, 3).id(this);
    }
    void onStart() override { scale_ = node().scale(); }

  private:
    Vec2 scale_;
};

class Keepsakes : public Component {
  public:
    Keepsakes(Node& stations, std::string folder) : stations_(stations), folder_(std::move(folder)) {}
    int startOrder() const override { return 2; }  // after all that hide what is of a later level, and the covers
    void onStart() override {
        for (auto* picture : stations_->allBelow<Picture>()) taken_.push_back(areaOf(picture->node()));
        for (auto* touch : stations_->allBelow<TouchArea>()) taken_.push_back(areaOf(touch->node()));
        const std::vector<Rect> all = gaps();
        int shown = 0;
        auto show = [&](const Rect& gap) {
            const std::string next = folder_ + "keepsake_" + std::to_string(shown + 1);
            if (!std::filesystem::exists(Resources::file(next + ".svg")) || !fill(gap, next)) return false;
            return ++shown, true;
        };
        for (const Rect& gap : all) show(gap);
        for (const Rect& row : joined(smallGaps())) show(row);
        if (shown == 0 && all.size() > 1) show(std::accumulate(all.begin(), all.end(), all.front(), enclosing));
    }

  private:
    Ref<Node> stations_;
    std::string folder_;
    std::vector<Rect> taken_;

    // What waits for its level is shrunk to nothing: only its place counts.
    Rect areaOf(const Node& thing) const {
        Vec2 at = thing.rect().corner;
        for (const Node* part = &thing; part != stations_.get(); part = part->parent()) at += part->position();
        return {at, thing.size()};
    }

    // Those that stand before each other leave one gap; neighbours may have a board each, whose edges stay free.
    static bool leaveOneGap(const Rect& one, const Rect& other) {
        return enclosing(one, other).size.x < 1.2f * std::max(one.size.x, other.size.x);
    }

    // Where a station or a single thing will stand.
    std::optional<Rect> gapOf(const Node& missing) const {
        std::optional<Rect> gap;
        for (auto* touch : missing.allBelow<TouchArea>(true)) {
            const Rect area = areaOf(touch->node());
            gap = gap ? enclosing(*gap, area) : area;
        }
        return gap;
    }

    // Where stations are missing, the largest first.
    std::vector<Rect> gaps() const {
        std::vector<Rect> gaps;
        for (Node* station : stations_->children()) {
            const std::optional<Rect> gap = station->active() ? std::nullopt : gapOf(*station);
            if (!gap) continue;
            auto beside = std::ranges::find_if(gaps, [&](const Rect& other) { return leaveOneGap(*gap, other); });
            if (beside == gaps.end())
                gaps.push_back(*gap);
            else
                *beside = enclosing(*beside, *gap);
        }
        std::ranges::sort(gaps, std::greater{}, [](const Rect& gap) { return gap.size.x * gap.size.y; });
        return gaps;
    }

    // Where stations that are there still lack a thing.
    std::vector<Rect> smallGaps() const {
        std::vector<Rect> gaps;
        for (Node* station : stations_->children()) {
            if (!station->active()) continue;
            for (Node* place : station->children())
                if (std::ranges::none_of(place->children(), &Node::active))
                    if (const std::optional<Rect> gap = gapOf(*place)) gaps.push_back(*gap);
        }
        return gaps;
    }

    // Close neighbours with nothing between them; above a row there is room as well.
    std::vector<Rect> joined(const std::vector<Rect>& gaps) const {
        constexpr float apart = 24, above = 24;
        std::vector<Rect> rows;
        for (const Rect& gap : gaps) {
            auto beside = std::ranges::find_if(rows, [&](const Rect& row) {
                const Rect all = enclosing(row, gap);
                return all.size.x <= row.size.x + gap.size.x + apart && covered(all, taken_) == 0;
            });
            if (beside == rows.end())
                rows.push_back(gap);
            else
                *beside = enclosing(*beside, gap);
        }
        for (Rect& row : rows) row.size.y += above;
        return rows;
    }

    // No wider than a machine, and paler: nobody should take it for a tool.
    bool fill(const Rect& gap, const std::string& look) {
        const Vec2 whole = Drawing::naturalSize(look);
        for (float scale = .8f; scale > .55f; scale -= .05f) {
            const Vec2 size = whole * scale;
            if (size.x > gap.size.x || size.y > gap.size.y) continue;
            const Rect place = freePlace(Rect::around(gap.middle(), size), gap, taken_);
            if (covered(place, taken_) > 0) continue;
            Node& keepsake = node().add("keepsake", place.middle());
            keepsake.setScale(scale);
            keepsake.attach<Picture>(look).color.a = .8f;
            keepsake.attach<TouchArea>(whole);
            keepsake.attach<Keepsake>();
            taken_.push_back(place);
            return true;
        }
        return false;
    }
};

void addKeepsakes(Node& kitchen, Node& stations, const std::string& folder) {
    Node& all = kitchen.add("keepsakes");
    all.setOrder(counterOrder);
    all.attach<Keepsakes>(stations, folder);
}

}  // namespace kitchen
