// The country behind a restaurant's levels: hills, its landmark, and the road on which the level buttons stand. All of
// it fits screens of every shape: a wide one stretches the country, a high one has more sky.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class BirdsGenerator;
class CloudGenerator;

class MapLand : public First<MapLand> {
  public:
    Ref<Picture> land;  // the others follow its picture
    Ref<Picture> sky, sights, landmark;
    Ref<CloudGenerator> clouds;
    Ref<BirdsGenerator> birds;
    Ref<Node> gulls, camel, swan;  // each in its own country
    // The places of a page's ten buttons, from the middle of the screen.
    Vec2 placeOnRoad(int level) const;

    // "art/map/world/sights8" belongs to "art/map/world/land8".
    static std::string partOf(const std::string& land, const char* part);

    void onWake() override;
    void onLateFrame() override;

  private:
    void follow(const std::string& sprite);
    void fit(Vec2 visible);
    void placeButtons();
    Vec2 toScreen(Vec2 onLand) const;  // from the upper left corner of the design area
    std::array<Vec2, 10> road_;
    std::string sprite_;
    Vec2 visible_, stretch_{1, 1};
    float buttons_ = 0;  // their scale
};

// The picture behind the level map.
class LS_BackgroundScript : public Single<LS_BackgroundScript> {
  public:
    Ref<Picture> backGroundRenderer;
    std::vector<std::string> bgSprites;  // one a restaurant

    const std::string& landOf(int restaurant) const;
    void UpdateBackGround(int restaurant);
    void UpdateBackGround(const std::string& sprite);
    void EnableBG(bool shown);

  private:
    Routine showOnceDrawn(std::string sprite);
    RoutineHandle coming_;
};
