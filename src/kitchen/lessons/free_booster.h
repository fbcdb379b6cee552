// The lesson in the shop: a player who has run out of a booster is shown where there are more, and gets the first three
// for nothing. A lesson's file calls it by "offer ID" and "scroll on" or "scroll off".
#pragma once
#include "core/engine.h"
#include "shop/panel/booster_tab.h"

class StepUIButtonClick;
class Tutorial;

class PurchaseTutorialHelper : public Component {
  public:
    using Booster = BoosterPanelHandler::BoosterType;
    Ref<Tutorial> t;
    Ref<StepUIButtonClick> freeButton_TutorialView, closeButton_TutorialView;
    bool scrollToButton = true, MoveroFirstBooster = false;

    void InitializeView(Booster booster);
    void SetOnSkipEvent(Booster booster);  // who skips the lesson gets the boosters all the same
    static void EnableScroll();
    static void DisableScroll();
};
