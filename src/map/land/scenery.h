// Birds and clouds that drift over the map, and animals that live on it. Nothing depends on them. Speeds are design
// units a frame.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"

class BirdsGenerator : public Component {
  public:
    Ref<Animator> camel1, swan1;  // they stand still for a moment, too
    void onEnable() override { run(fly()); }

  private:
    Routine fly();
};

class BirdMovement : public Component {
  public:
    float xSpeed = 0, ySpeed = 0;
    static float BirdTransperency(float scale);
    void onWake() override;
    void onFrame() override;
};

class CloudGenerator : public Component {
  public:
    void onEnable() override { run(drift()); }

  private:
    Routine drift();
};

class CloudMovement : public Component {
  public:
    float transperency = .5f, transperencyRate = 0;  // it fades in and out, and rests at either end
    bool zero = false;                               // it is getting more opaque
    float xSpeed = 0, ySpeed = 0;
    void onWake() override;
    void onFrame() override;

  private:
    void show();
};
void addCloud(Node& sky, int kind, Vec2 at, float transperency);

// Birds that fly between fixed points.
class BirdMovementWorld6 : public Component {
  public:
    std::vector<Vec2> startPos, endPos;
    bool firstTimeDone = false;
    void onEnable() override { run(fly()); }
    void onDisable() override;

  private:
    Routine fly();
};
