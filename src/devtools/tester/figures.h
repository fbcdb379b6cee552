// The figures in the upper left corner of a tester's screen: memory, frame rate, play times and the trusted clock. They
// stay away while live advertisements are tested.
#pragma once
#include <chrono>
#include <optional>

#include "core/engine.h"
#include "platform/text/text.h"

class HUDFPS : public Label {
  public:
    static inline Ref<HUDFPS> debugHUD;
    float updateInterval = .5f;  // seconds of game time over which the rate is averaged
    bool isCheckMemoryProfiling = true;

    void countPicture(float seconds);  // one was drawn, so long after the last

    void onWake() override;
    void onStart() override;
    void onFrame() override;
    void paint(Painter& painter) override;

  private:
    void measureMemory();

    bool hasQorStore = false, isLiveAdTesting = false;
    float accum = 0, frame = 0, timeleft = 0;
    std::string fpsString, memoryLines_;
    int paintedIn_ = -1;
    std::optional<std::chrono::steady_clock::time_point> paintedAt_;
};

void buildFigures(Node& screen);
