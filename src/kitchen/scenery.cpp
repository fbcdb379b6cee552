#include "kitchen/scenery.h"

#include "kitchen/kitchen_builder.h"
#include "platform/clip.h"
#include "platform/draw.h"

namespace kitchen {

// Its pictures are made for the design area. A wider or higher screen shows more, which they stretch to fill: the
// awning hangs from the upper edge, the counter reaches down from the line where the customers stand behind it.
class Scenery : public Component {
  public:
    Ref<Node> backdrop, counter, awning;
    void onStart() override { fit(); }
    void onLateFrame() override {
        if (Rect seen = visible(); seen != fitted_) fit();
    }

  private:
    static constexpr float counterTop = -10;
    Rect fitted_;

    Rect visible() const {
        Vec2 half = Screen::visible() / 2;
        Vec2 low = node().toLocal(Screen::toWorld(-half)), high = node().toLocal(Screen::toWorld(half));
        return {low, high - low};
    }
    void fit() {
        fitted_ = visible();
        Vec2 size = fitted_.size, natural = Drawing::naturalSize(backdrop->need<Picture>().sprite());
        float wide = std::max(1.f, size.x / natural.x);
        float high = std::max(wide, (fitted_.end().y - counterTop) / (natural.y / 2 - counterTop));
        backdrop->setScale(high);
        backdrop->setPosition({0, counterTop * (1 - high)});

        Vec2 top = Drawing::naturalSize(counter->need<Picture>().sprite());
        counter->setScale({wide, std::max(1.f, (counterTop - fitted_.corner.y) / top.y)});
        awning->setScale(wide);
        awning->setPosition({0, fitted_.end().y});
    }
};

void addScenery(Node& kitchen, const std::string& folder) {
    auto add = [&](const char* name, Vec2 at, Vec2 pivot, int order) -> Node& {
        Node& node = kitchen.add(name, at);
        node.setPivot(pivot);
        node.setOrder(order);
        node.attach<Picture>(folder + name);
        return node;
    };
    auto& scenery = kitchen.attach<Scenery>();
    scenery.backdrop = add("backdrop", {}, {.5f, .5f}, backdropOrder);
    scenery.counter = add("counter", {0, -10}, {.5f, 1}, counterOrder);
    scenery.awning = add("awning", {0, designSize.y / 2}, {.5f, 1}, counterOrder);
}

}  // namespace kitchen
