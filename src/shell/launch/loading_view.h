// The look of every loading screen: a kitchen where a pancake is tossed, the bar, and a tip.
#pragma once
#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

struct LoadingView {
    Node& kitchen;
    Node& logo;
    Node& progress;  // with all that follows
    Picture& fill;
    Label& percent;
    Label& tip;
};
LoadingView buildLoadingView(Node& screen);
