// Fits screens, cameras and pictures to the shape of the device. A Screen always shows the whole design area; these are
// for what wants another measure: larger signs on a tablet, a backdrop that fills the view. Sizes are design units.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// A layer of a picture that is wider than the design area keeps covering its Screen. What stands on it moves along, and
// grows a little.
class Backdrop : public Component {
  public:
    enum Fit { everywhere, acrossWidth };  // the latter for what hangs or grows at an edge
    explicit Backdrop(Fit fit = everywhere) : fit_(fit) {}
    void stand(Node& thing, Vec2 foot);  // its lower middle, from the picture's middle
    void onWake() override { place(); }
    void onLateFrame() override { place(); }

  private:
    struct Standing {
        Ref<Node> thing;
        Vec2 foot;
    };
    void place();
    Fit fit_;
    std::vector<Standing> things_;
    Vec2 visible_;
};

class BaseScreenDetails : public Component {
  public:
    Vec2 desiredSize = designSize;
    bool IsTabletDevice() const;  // at least 3.1 inches high
};
