// The tip on the loading screen: one for the very level that is about to be played or was just won, where there is one.
// The tips are in assets/tips.json.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class Label;
}

enum class TypesForTip : int { LevelEnter, LevelComplete, MainScreen };

struct TipsShowCon {
    int level = 0;
    std::vector<std::string> tips;  // text keys
};
struct TipsClass {
    TypesForTip type{};
    std::vector<TipsShowCon> cons;
};
std::vector<TipsClass> readTips();

class LoadingScreenTipsManager : public Component {
  public:
    TypesForTip currentTipType = TypesForTip::MainScreen;
    std::vector<TipsClass> tipsClass = readTips();
    std::string GetTipsLevelWise() const;  // in the player's language
    std::string GetTip() const;            // any for a level that is behind the player
};

// A label that shows such a tip by itself.
class TipTextChanger : public Component {
  public:
    Ref<Label> TipText;
    std::vector<TipsClass> tipsClass = readTips();
    TypesForTip currentTipType = TypesForTip::MainScreen;
    std::string GetTipsLevelWise() const;
    void TipChange();
    // Squashes the label to `scale` and lets it spring back.
    void ClickEffect(Vec2 scale, float seconds, float secondsBack, Ease ease);

    void onStart() override { TipChange(); }

  private:
    Sequence click_;
};
