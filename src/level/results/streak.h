// Something to be proud of: the popup that shows a row of won levels and shares it, and the tag that tells how many
// players the player has left behind.
#pragma once
#include "shop/parts.h"

class StreakHintPanel : public Single<StreakHintPanel, ShopPopup> {
  public:
    void PanelOn();
    void ClosePopup() override;

  private:
    void fill(int streak);
    bool isHandActive = false;  // on the results below
};

struct UsersWonPercentage {
    static constexpr const char* WonUsers_Percentage = "WonUsers_Percentage";
    // The share of the loaded players who are below `level`, which is kept. Without any, what was kept.
    static float GetPercentage(int level);
    static void addTag(Node& parent, Vec2 at);  // unless there is nothing to tell
};
