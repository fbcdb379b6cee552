// Another way for a panel to slide out of the screen, and pages side by side. No screen is built with them.
#pragma once
#include "core/engine.h"
#include "platform/ui/ui.h"

// The same from wherever the panel is, with a little swing back.
class SlideAnimation : public Component {
  public:
    enum SlideDirection { up, down, left, right };
    SlideDirection slideDirection = up;
    float slideDistance = 0, repelDistance = 100;
    void PlaySlideAnimation(bool moveOut);
};

// Makes the pages of a list as large as its window.
class ScrollSnapItemUpdater : public Component {
  public:
    Ref<Scroll> scrollSnap;
    void onStart() override;
};
