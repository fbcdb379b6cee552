// The bar at the foot of a screen with five pages: shop, inbox, map, social and leaderboard. The chosen page's
// button gets more room, the highlight moves below it, and its icon rises. No screen is made of such pages.
#pragma once
#include <vector>

#include "core/engine.h"

class TabsHandler : public Single<TabsHandler> {
  public:
    Ref<Node> ShopButton, ShopButtonSeperator, InboxButton, InboxButtonSeperator, MapButton, MapButtonSeperator,
        SocialButton, SocialButtonSeperator, LeaderboardButton;  // from left to right
    Ref<Node> Highlight;
    std::vector<Ref<Node>> mainIcons, iconText;  // one a page
    float multiplyBecauseOfUI = 89;              // the bar's measure
    float YMoveAmount = 80;                      // how far an icon rises
    float PageTransitionDuration = .3f;
    int CurrentTabIndex = 2;

    static inline Signal<> onTabChanged;
    static void RaiseOnTabChanged() { onTabChanged(); }

    void StartInit() { SlideToPosition(0); }
    void SlideToPosition(int page);  // from -2 to 2, the map is 0
    static int ConvertOldTONewUiIndex(int index) { return index >= 0 && index <= 4 ? index - 2 : 0; }
    void SelectBottomTab(int index);  // from 0 to 4
    void TurnOnTextForIcon(int index);
    void KillTweens() { slideTween_.stop(); }

    void onStart() override;

  private:
    std::vector<Vec2> LastTabPos;  // where the icons rest
    Sequence slideTween_, BottomTabSequece;
};
