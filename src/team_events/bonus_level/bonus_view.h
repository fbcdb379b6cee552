// The map's view for who has finished every restaurant: a stage that shows the kitchen drawn for the next round, the
// button that plays one of its levels, and the button with the player's place in this week's competition.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

class BonusLevelStartPanel;
namespace engine {
class Label;
}

class BonusLevelButtonControls : public Component {
  public:
    Ref<Node> playButton, rankButton, endedDot;
    Ref<Label> playButtonText, rankButtonText, rankButtonTimerText;

    void showRound();
    void SetRank();
    void OnRankButton_Clicked();
    void onStart() override;
    void onDestroy() override;

  private:
    Listening sideMenus_ = 0;
};

class BonusLevelUIController : public Single<BonusLevelUIController> {
  public:
    Ref<BonusLevelButtonControls> buttonControls;
    Ref<BonusLevelStartPanel> startPanel;
    Ref<Picture> restaurantPicture;
    Ref<Label> restaurantName;
    int truckIndex = 1, levelIndex = 1, sublevelIndex = 1;  // of the next round

    void BonusLevelHideShow(bool shown);  // each showing draws a restaurant
    void OpenLevelPanel();                // and each opening a level of it

  private:
    void GenerateRandomLevel();
    void InitializeFirstTime();
    void reveal();
};
