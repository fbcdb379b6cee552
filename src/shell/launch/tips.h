// The tip on the loading screen: one for the very level that is about to be played or was just won, where there is one.
// The tips are in assets/tips.json.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/level_config.h"

enum class TypesForTip : int { LevelEnter, LevelComplete, MainScreen };

struct TipsShowCon {
    int level = 0;
    std::vector<std::string> tips;  // text keys
    // The next stage must have these, where they are given.
    std::optional<MainConstraint> limit{};
    std::optional<SpecialConstraint> rule{};
};
struct TipsClass {
    TypesForTip type{};
    std::vector<TipsShowCon> cons;
};
std::vector<TipsClass> readTips();
// Any tip of the first entry for the player's level, in their language.
using TipFits = bool (*)(const TipsShowCon& condition, int highestLevel);
std::string chooseTip(const std::vector<TipsClass>& all, TypesForTip type, TipFits forEntering);

class LoadingScreenTipsManager : public Component {
  public:
    TypesForTip currentTipType = TypesForTip::MainScreen;
    std::vector<TipsClass> tipsClass = readTips();
    std::string GetTipsLevelWise() const;  // in the player's language
};
