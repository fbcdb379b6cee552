// The tip on the loading screen: one for the very level that is about to be played or was just won, where there is one.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

namespace engine {
class Label;
}

enum class TypesForTip { LevelEnter, LevelComplete, MainScreen };

struct TipsShowCon {
    int level = 0;
    std::vector<std::string> tips;  // text keys
};
struct TipsClass {
    TypesForTip type{};
    std::vector<TipsShowCon> cons;
};

class LoadingScreenTipsManager : public Component {
  public:
    TypesForTip currentTipType = TypesForTip::MainScreen;
    std::vector<TipsClass> tipsClass;  // from assets/tips.json
    std::string GetTipsLevelWise() const;

    void onWake() override;
};

// A label that shows such a tip by itself.
class TipTextChanger : public Component {
  public:
    Ref<Label> TipText;
    std::vector<TipsClass> tipsClass;
    TypesForTip currentTipType = TypesForTip::MainScreen;
    void TipChange();
    std::string GetTipsLevelWise() const;

    void onStart() override { TipChange(); }
};
