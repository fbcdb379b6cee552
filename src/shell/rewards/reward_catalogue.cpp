/*
 * Loads the reward catalogue once and answers questions about pictures, texts and unlock levels
 * from it. Lookups go through the list in order. Pictures are looked up under the plain booster's
 * kind, whereas texts and levels use the kind as given, so a timed booster needs an entry of its
 * own for those.
 */
#include "shell/rewards/reward_catalogue.h"

#include "core/enum_names.h"
#include "core/state/boosters.h"
#include "core/state/progress.h"
#include "platform/json.h"
#include "platform/resources.h"

using namespace engine;

// Each entry must name its reward, and an unknown reward or gift name throws. The other fields
// have defaults.
static RewardSpritesData load() {
    RewardSpritesData data;
    Resources::use("reward_catalogue", [&](const Json& file) {
        for (const Json& entry : file)
            data.RewardSprites.push_back({memberNamed<RewardType>(entry.at("reward").get<std::string>()).value(),
                                          memberNamed<giftType>(entry.value("gift", "Other")).value(),
                                          entry.value("picture", ""), entry.value("name", ""),
                                          entry.value("description", ""), entry.value("from_level", 0)});
    });
    return data;
}
const RewardSpritesData& RewardSpritesData::get() {
    // Read on first use and kept until the program ends, so references into it stay good.
    static const RewardSpritesData data = load();
    return data;
}

// A timed booster looks like the plain one, but for the double coins.
RewardType RewardSpritesData::GetBoosterSpriteType(RewardType type) {
    // Kinds that are not boosters come back unchanged.
    auto* booster = BoosterKind::find(type);
    return booster && type != RewardType::TwoXCoinInfinite ? booster->reward : type;
}

const GivenRewardNew* RewardSpritesData::find(RewardType type) const {
    auto found = std::ranges::find(RewardSprites, type, &GivenRewardNew::rewardType);
    return found == RewardSprites.end() ? nullptr : &*found;
}

const std::string& RewardSpritesData::GetSpriteFromRewardType(RewardType type) const {
    // Gives the returned reference something lasting to point to when the kind has no entry.
    static const std::string none;
    auto* entry = find(GetBoosterSpriteType(type));
    return entry ? entry->RewardImage : none;
}

// Looks past the first entry of the kind, so a blank text there is filled from a later one. If all
// are blank, the name of the enum member serves as the text.
std::string RewardSpritesData::words(RewardType type, std::string GivenRewardNew::* text) const {
    for (auto& entry : RewardSprites)
        if (entry.rewardType == type && (entry.*text).find_first_not_of(" \t\n") != std::string::npos)
            return entry.*text;
    return std::string(nameOf(type));
}
std::string RewardSpritesData::GetRewardName(RewardType type) const { return words(type, &GivenRewardNew::Name); }
std::string RewardSpritesData::GetRewardDescription(RewardType type) const {
    return words(type, &GivenRewardNew::Description);
}

int RewardSpritesData::GetBoosterUnlockedAt(RewardType type) const {
    auto* entry = find(type);
    return entry ? entry->UnlockedAtLevel : 0;
}
// A kind without an entry counts as unlocked. Otherwise the level itself is enough: an entry from
// level 7 opens when the highest level is 7.
bool RewardSpritesData::IsBoosterUnlocked(RewardType type) const {
    return !find(type) || highestLevel() >= GetBoosterUnlockedAt(type);
}
