// When advertisements that give nothing are shown: a full-screen one as the player leaves a level, at most every ten
// minutes and loaded a minute before, and a banner while certain popups are open.
#pragma once
#include "core/engine.h"

class LevelCompleteAds : public First<LevelCompleteAds> {
  public:
    static inline int ShowInterstialAfter_Seconds = 600;
    static int LoadInterstialBefore_Seconds() { return ShowInterstialAfter_Seconds - 60; }

    static void OnLevelWin(int highestLevel);  // however the level is left

    // For testers.
    void _Cheat_TimeToShowAd();
    void _Cheat_TimeToLoadAd();

    void onStart() override { beginInterval(); }

  private:
    void beginInterval();
    void show();
    double lastTimeShowed = 0;  // real time
};
