#include "kitchen/scenery.h"

#include <array>

#include "kitchen/kitchen_builder.h"
#include "platform/draw/draw.h"

namespace kitchen {

static constexpr float counterTop = -10;  // customers stand behind this line

// Its pictures are made for the design area; a wider or higher screen shows more. View and awning grow to fill it, and
// the awning hangs from the upper edge. The counter keeps its size, so that what is drawn on it stays below the things
// that stand there: at its sides its mirror images go on, and below it its front. But the joints of its tiles would
// turn back in a mirror: the part of its surface that only a wide screen shows is drawn out to the edge instead, and a
// runner lies there.
class Scenery : public Component {
  public:
    Ref<Node> backdrop, front, awning;
    std::array<Ref<Node>, 2> ends, runners;  // of the counter's surface, left and right

    void onStart() override { fit(); }
    void onLateFrame() override {
        if (visible() != fitted_) fit();
    }

  private:
    Rect fitted_;

    Rect visible() const {
        Vec2 half = Screen::visible() / 2;
        Vec2 low = node().toLocal(Screen::toWorld(-half)), high = node().toLocal(Screen::toWorld(half));
        return {low, high - low};
    }

    void fit() {
        fitted_ = visible();
        Vec2 view = backdrop->size();
        float wide = std::max(1.f, fitted_.size.x / view.x);
        float grown = std::max(wide, (fitted_.end().y - counterTop) / (view.y / 2 - counterTop));
        backdrop->setScale(grown);
        backdrop->setPosition({0, counterTop * (1 - grown)});
        drawOut(0);
        drawOut(1);
        front->setActive(fitted_.corner.y < -designSize.y / 2 - 1);
        front->setScale(wide);
        awning->setScale(wide);
        awning->setPosition({0, fitted_.end().y});
    }

    void drawOut(size_t i) const {
        constexpr float ledge = 46, rail = 282;  // the surface lies between them, so far below the counter's upper edge
        Node &end = *ends[i], &runner = *runners[i], &picture = end.child(0);
        const float inner = designSize.x / 2, drawn = picture.size().x / 2, shown = fitted_.size.x / 2;
        const float wide = shown - inner, stretch = wide / (drawn - inner), side = i == 0 ? -1 : 1;
        end.setActive(shown > drawn);
        end.setSize({wide, rail - ledge});
        end.setPosition({side * (inner + wide / 2), -(ledge + rail) / 2});
        picture.setScale({stretch, 1});
        picture.setPosition({side * (wide / 2 - drawn * stretch), (ledge + rail) / 2});
        runner.setActive(wide > runner.size().x);
        runner.setPosition(end.position());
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
    scenery.awning = add("awning", {0, designSize.y / 2}, {.5f, 1}, counterOrder);
    Node& counter = add("counter", {0, counterTop}, {.5f, 1}, counterOrder);
    float width = Drawing::naturalSize(folder + "counter").x - 1;  // a little less, so that no gap shows
    for (float side : {-width, width})
        counter.add("side", {side, 0}).attach<Picture>(folder + "counter").flipped = true;
    for (auto& end : scenery.ends) {
        end = counter.add("end");
        end->setAnchor({.5f, 1});
        end->attach<Clipping>();
        Node& surface = end->add("surface");
        surface.setPivot({.5f, 1});
        surface.attach<Picture>(folder + "counter");
    }
    for (auto& runner : scenery.runners) {
        runner = counter.add("runner");
        runner->setAnchor({.5f, 1});
        runner->attach<Picture>(folder + "runner").flipped = &runner != &scenery.runners[0];
    }
    scenery.front = add("front", {0, -designSize.y / 2}, {.5f, 1}, counterOrder);
}

}  // namespace kitchen
