// A few of the makers' other games, from assets/store/more_games.json, on a card that slides in at the right edge
// beside some popups. A tap opens a game's page.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

struct MoreAppsInfo {
    std::string name, sprite, url;
    static std::vector<MoreAppsInfo> all();  // for this kind of device
};

class MoreAppsSidePanel : public Single<MoreAppsSidePanel> {
  public:
    bool isPanelOn = false;
    std::function<bool()> isPlaceTaken;  // for a competition that stands there itself

    void OpenMoreAppsPanel();
    void CloseMoreAppsPanel();
    static void OpenApp(int index);

  private:
    Node& addCard(const std::vector<MoreAppsInfo>& games);
    Ref<Node> Panel;
};
