/*
 * Lays a shade on either side of a scrolling row and sets their alpha anew each late frame, from
 * how far the row can still move that way.
 */
#include "shell/widgets/edge_shades.h"

#include "platform/ui/ui.h"

namespace {

class EdgeShades : public Component {
  public:
    EdgeShades(Scroll& row, Picture& before, Picture& after) : row_(row), before_(before), after_(after) {}
    void onLateFrame() override {
        constexpr float within = 30;
        const float hidden = row_->scrolled().x;
        // Scrolled by 15, the shade in front has alpha .5; from 30 on it is full.
        before_->color.a = std::clamp(hidden / within, 0.f, 1.f);
        after_->color.a = std::clamp((row_->range().x - hidden) / within, 0.f, 1.f);
    }

  private:
    Ref<Scroll> row_;
    Ref<Picture> before_, after_;
};

Picture& addShade(Node& window, bool after) {
    constexpr float width = 26;
    Picture& shade = addPicture(window, "art/ui/frames/edge_shade", {after ? -width / 2 : width / 2, 0}, {width, -26});
    shade.flipped = after;
    // Tied to the window's side over its whole height, so it follows when the window is resized.
    shade.node().setAnchors({after ? 1.f : 0, 0}, {after ? 1.f : 0, 1});
    return shade;
}

}  // namespace

void addEdgeShades(Scroll& row) {
    Node& window = row.node();
    window.attach<EdgeShades>(row, addShade(window, false), addShade(window, true));
}
