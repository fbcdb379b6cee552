// A hanging sign that shows one of the makers' other games after another. No panel has it.
#pragma once
#include <vector>

#include "shop/more_games/side_panel.h"

class MoreAppsPanelHandler : public Component {
  public:
    void ShowMoreApps();

  private:
    Routine cycle(std::vector<MoreAppsInfo> games);
    Node& addSign();
    Ref<Node> iconImage;
    int currentIndex = 0;
};
