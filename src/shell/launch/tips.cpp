/*
 * Reads the loading screen's tips and picks one for the player. The choice goes through the
 * entries of the wanted type, takes the first condition that fits both the highest level and the
 * next stage, and draws one of its text keys at random. The level test is passed in as a function,
 * so callers can bring their own rule for entering a level.
 */
#include "shell/launch/tips.h"

#include "core/enum_names.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/resources.h"

std::vector<TipsClass> readTips() {
    std::vector<TipsClass> all;
    Resources::use("tips", [&](const Json& file) {
        for (const Json& entry : file) {
            // The type must name a member, or value() throws. Limit and rule may stay empty.
            TipsClass tips{memberNamed<TypesForTip>(entry.at("type").get<std::string>()).value(), {}};
            for (const Json& condition : entry.at("levels"))
                tips.cons.push_back({condition.value("level", 0), condition.at("tips"),
                                     memberNamed<MainConstraint>(condition.value("limit", "")),
                                     memberNamed<SpecialConstraint>(condition.value("rule", ""))});
            all.push_back(std::move(tips));
        }
    });
    return all;
}

// The level's stages differ, and the player may have chosen an earlier level.
static bool isTrueOfNextStage(const TipsShowCon& condition) {
    // Comes first, so that a tip without conditions needs neither play state nor level config.
    if (!condition.limit && !condition.rule) return true;
    auto& play = AlwaysAliveScript::instance;
    const auto stage = play ? LevelConfig::load(play->ThiscurrentLevel(), play->SubLevel) : nullptr;
    // A condition that isn't given falls back to the stage's own constraint and so compares equal.
    // Without a stage, no conditional tip fits.
    return stage && condition.limit.value_or(stage->mainConstraint) == stage->mainConstraint &&
           condition.rule.value_or(stage->specialConstraint) == stage->specialConstraint;
}

static const TipsShowCon* find(const std::vector<TipsClass>& all, TypesForTip type, TipFits fits) {
    for (const TipsClass& tips : all) {
        if (tips.type != type) continue;
        for (const TipsShowCon& condition : tips.cons)
            if (fits(condition, highestLevel()) && isTrueOfNextStage(condition)) return &condition;
    }
    // Nothing fitted: the first condition of the last entry serves, whatever its type. The pointer
    // leads into the caller's list.
    return all.empty() || all.back().cons.empty() ? nullptr : &all.back().cons.front();
}

std::string chooseTip(const std::vector<TipsClass>& all, TypesForTip type, TipFits forEntering) {
    // The highest level has already moved on after a win: at 8, the tip for level 7 fits, as 7 + 1
    // == 8.
    TipFits forComplete = [](const TipsShowCon& condition, int level) { return condition.level + 1 == level; };
    TipFits any = [](const TipsShowCon&, int) { return true; };
    const TipsShowCon* chosen = find(all, type,
                                     type == TypesForTip::LevelComplete ? forComplete
                                     : type == TypesForTip::LevelEnter  ? forEntering
                                                                        : any);
    return chosen ? words(GameUtilities::GetRandomElement(chosen->tips)) : "";
}

std::string LoadingScreenTipsManager::GetTipsLevelWise() const {
    return chooseTip(tipsClass, currentTipType,
                     [](const TipsShowCon& condition, int level) { return condition.level == level; });
}
