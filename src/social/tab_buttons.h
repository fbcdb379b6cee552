// Buttons of which one is chosen, each with the page that it shows: the hub's side tabs and the bars over the lists.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "platform/ui/ui.h"

struct LeaderBoardTopbar {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Node> Panel;
};

struct TabButtons : std::vector<LeaderBoardTopbar> {
    // The chosen page is switched off and on again, so that its list fills anew.
    void SetTab(int index) const;
    // One more, whose button goes into `bar`; its page fills `area`, and is returned.
    engine::Node& add(engine::Node& bar, engine::Node& area, const char* name, std::string words, const char* icon,
                      engine::Vec2 buttonSize, std::function<void(int)> chosen);
};
