// What the map's buttons wear: a name or a time below, and a red dot where something waits for the player. Many dots
// may be shown at once; only the most urgent one beats.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

class WaitingDot : public Component {
  public:
    enum Urgency {
        anyTime,    // comes back by itself, or is told by another dot as well
        whenReady,  // earned, and stays
        today,      // goes by with the day
        soonOver    // an event's, which ends
    };
    Urgency urgency = anyTime;

    void onEnable() override;
    void onDisable() override;

  private:
    static inline std::vector<Ref<WaitingDot>> shown_;
    static void letOneCall();
    void call(bool called);
    Tween beat_;
};

Node& addWaitingDot(Node& parent, Vec2 at, WaitingDot::Urgency urgency);  // hidden as yet

// The chef's advice: a hat on a disc of its own, hidden as yet.
Node& addAdvice(Node& parent, Vec2 at = {});

// What the map's buttons show: a picture on a small plate, which keeps it clear of the land, over a line of words.
struct MapSign {
    static constexpr Vec2 size{96, 66}, plate{54, 46};
    static constexpr Vec2 corner{28, 20};  // for a mark: on the plate's, beside the picture, and below the sign above
    static constexpr float apartWithNames = 160;  // two signs whose names stand between their plates
    Ref<Picture> picture;
    Ref<Label> words;
};
MapSign addMapSign(Node& button, std::string picture, std::string words = {}, float width = MapSign::size.x);
Label& addNameBeside(Node& sign, std::string name);  // hidden as yet
Node& addCountCorner(Node& sign);                    // holds a badge at the sign's corner

// One line on the open land: a quiet plate, as wide as they are, keeps them readable on cream towers and on snow.
Label& addLandWords(Node& parent, std::string text, Vec2 at, float width, float size = 16);
