// What the events with three paths share: a main one, one of boosters and one of diamonds. Their window has a tab for
// each on its left, and beside them the path's scene, the picture "scene_main", "scene_booster" or "scene_gem" in the
// event's folder.
#pragma once
#include <array>
#include <functional>
#include <string>

#include "shell/popups/event_panel.h"

class EventPopup;
class EventStartCheck;

inline constexpr std::array allPaths{SidePanels::MainPanel, SidePanels::Booster, SidePanels::Gem};
std::string pathName(SidePanels path);  // "main", "booster" or "gem": in tables, pictures and products

// The one that the event's panel shows: the main one, until the player has chosen another. That stays for as long as
// they are on the map, also when the map is made anew meanwhile.
SidePanels& chosenPath(const std::string& event);

struct PathWindow {
    static constexpr Vec2 sceneSize{872, 492};
    Ref<Node> panel, scene;
    std::array<Ref<Node>, 3> dots;  // on the tabs, hidden as yet

    struct Words {
        std::string title, mainTab;
    };
    // With the event's hint and countdown. One that is open already is made anew, and bounces.
    static PathWindow open(EventPopup& popup, EventStartCheck& event, SidePanels shown, const Words& texts,
                           std::function<void(SidePanels)> choose);
};

// Stands in the queue of what opens by itself for one path of a panel.
class PathOpener : public Component, public IBasePanelOpenConditionInterface {
  public:
    using Open = std::function<void(std::function<void()> closeCallback)>;
    explicit PathOpener(Open open) : open_(std::move(open)) {}
    void InitialPanelOpenCall(std::function<void()> closeCallback) override { open_(std::move(closeCallback)); }

  private:
    Open open_;
};
