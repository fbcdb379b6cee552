// Birds and clouds that drift over the map, and animals that live on it. Nothing depends on them. Speeds are design
// units a frame.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"

// All that drifts over a land shows the same picture, the land's own.
class Drifting : public Component {
  public:
    void show(std::string sprite);

  protected:
    std::string picture_;
};

class BirdsGenerator : public Drifting {
  public:
    Ref<Animator> camel1, swan1;  // they stand still for a moment, too
    void onEnable() override { run(fly()); }

  private:
    Routine fly();
    void addBird(Vec2 at);
};

class BirdMovement : public Component {
  public:
    float xSpeed = 0, ySpeed = 0;
    static float BirdTransperency(float scale);
    void onWake() override;
    void onFrame() override;

  private:
    float scale_ = 0, beat_ = 0;
};

class CloudGenerator : public Drifting {
  public:
    void onEnable() override { run(drift()); }
    void addCloud(Vec2 at, float transperency, bool flipped = false);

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
