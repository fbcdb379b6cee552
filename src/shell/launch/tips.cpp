#include "shell/launch/tips.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/text/text.h"

std::vector<TipsClass> readTips() {
    std::vector<TipsClass> all;
    Resources::use("tips", [&](const Json& file) {
        for (const Json& entry : file) {
            TipsClass tips{memberNamed<TypesForTip>(entry.at("type").get<std::string>()).value(), {}};
            for (const Json& condition : entry.at("levels"))
                tips.cons.push_back({condition.value("level", 0), condition.at("tips")});
            all.push_back(std::move(tips));
        }
    });
    return all;
}

using Fits = bool (*)(const TipsShowCon& condition, int highestLevel);

static const TipsShowCon* find(const std::vector<TipsClass>& all, TypesForTip type, Fits fits) {
    int highestLevel = MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked);
    for (const TipsClass& tips : all) {
        if (tips.type != type) continue;
        for (const TipsShowCon& condition : tips.cons)
            if (fits(condition, highestLevel)) return &condition;
    }
    return all.empty() || all.back().cons.empty() ? nullptr : &all.back().cons.front();
}

static std::string choose(const std::vector<TipsClass>& all, TypesForTip type, Fits forEntering) {
    Fits forComplete = [](const TipsShowCon& condition, int level) { return condition.level + 1 == level; };
    Fits any = [](const TipsShowCon&, int) { return true; };
    const TipsShowCon* chosen = find(all, type,
                                     type == TypesForTip::LevelComplete ? forComplete
                                     : type == TypesForTip::LevelEnter  ? forEntering
                                                                        : any);
    return chosen ? words(GameUtilities::GetRandomElement(chosen->tips)) : "";
}

std::string LoadingScreenTipsManager::GetTipsLevelWise() const {
    return choose(tipsClass, currentTipType,
                  [](const TipsShowCon& condition, int level) { return condition.level == level; });
}

std::string LoadingScreenTipsManager::GetTip() const {
    const int highestLevel = MyDB::GetIntData(DBKeys::LastHighestLevelUnlocked);
    std::vector<std::string> known;
    for (const TipsClass& tips : tipsClass)
        for (const TipsShowCon& condition : tips.cons)
            if (condition.level < highestLevel) known.insert(known.end(), condition.tips.begin(), condition.tips.end());
    return words(GameUtilities::GetRandomElement(known));
}

std::string TipTextChanger::GetTipsLevelWise() const {
    return choose(tipsClass, currentTipType, [](const TipsShowCon& condition, int level) {
        return condition.level == level || (condition.level == 1 && level == 0);
    });
}

void TipTextChanger::TipChange() {
    if (TipText) TipText->set(GetTipsLevelWise());
}

void TipTextChanger::ClickEffect(Vec2 scale, float seconds, float secondsBack, Ease ease) {
    Node& label = TipText->node();
    click_.stop();
    click_ = sequence();
    click_.append(tween::scale(label, scale, seconds).ease(ease))
        .append(tween::scale(label, 1, secondsBack).ease(ease))
        .real();
}
