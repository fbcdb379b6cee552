/*
 * Reads the passes from their JSON files and works out where a number of keys stands on a ladder.
 * load() reads the list of passes and lets readPass build each one it names; the stages are
 * numbered by their order in the file. SeasonPassStateData walks these stages with a key count, so
 * a place is derived from the keys alone. The index of the running series pass lives in the save
 * and is clamped on reading and on writing, which needs the non-empty series that load() insists
 * on.
 */
#include "events/season_pass/pass_data.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/reward_lists.h"
#include "platform/json.h"
#include "platform/resources.h"

SeasonPassRewardType SeasonPassRewardData::seasonPassRewardType() const {
    using enum SeasonPassRewardType;
    return reward.size() >= 3 ? GIFTBOX : reward.size() == 2 ? DOUBLE : SINGLE;
}

const SeasonPassRewardTargetData& SeasonPassData::stage(int number) const {
    // Number 1 is the first entry of the vector. A number past the last stage, or below 0, makes
    // at() throw.
    return number == 0 ? initialSeasonPassRewardTargetData : seasonPassRewardTargetDatas.at(size_t(number - 1));
}

int SeasonPassData::GetTotalRequiredRewardKeys() const {
    int keys = 0;
    for (auto& stage : seasonPassRewardTargetDatas) keys += stage.passRewardTarget;
    return keys;
}

std::string SeasonPassData::GetSeasonPassRewardIdOf(int stage, SeasonPassState row) const {
    return seasonPassID + "#" + std::to_string(stage) + std::string(nameOf(row));
}

std::string SeasonPassData::product() const { return std::string(SeasonPassDataContainerSO::products) + seasonPassID; }
bool SeasonPassData::hasFreeRow() const { return seasonPassID == DBKeys::CookPass; }

std::vector<RewardDataType> SeasonPassData::purchaseGoods() const {
    SeasonPassRewardCollection goods;
    // The reward of the stage that needs no keys is merged in, so 50 of a kind there and 100 of it
    // in the purchase's own rewards come out as one entry of 150.
    goods.AddRewards(initialSeasonPassRewardTargetData.bought.reward);
    goods.AddRewards(passPurchaseSelfRewardsData);
    return goods.rewards;
}

void SeasonPassRewardCollection::AddRewards(const std::vector<RewardDataType>& more) {
    for (const RewardDataType& reward : more) {
        auto same = std::ranges::find(rewards, reward.rewardType, &RewardDataType::rewardType);
        if (same == rewards.end())
            rewards.push_back({reward.rewardType, reward.Amount});
        else
            same->Amount += reward.Amount;
    }
}

// ------------------------------------------------------------------ The place on the ladder

SeasonPassStateData::SeasonPassStateData(const SeasonPassData& pass, int keys) : totalKeysCollected(keys) {
    for (auto& stage : pass.seasonPassRewardTargetDatas) {
        currentSeasonPassProgress = keys;
        nextSeasonPassTarget = stage.passRewardTarget;
        // With stages of 3 and 5 keys, 7 keys fill the first and stop here at index 1 with
        // progress 4 of 5. A target that is met exactly fills its stage, so 8 keys go on to the
        // chest with 0 left.
        if (keys < stage.passRewardTarget) return;
        keys -= stage.passRewardTarget;
        ++currentSeasonPassRewardIndex;
    }
    const int step = pass.totalEquivalentKeysForGoldenChest;
    chestIsActive = true;
    keysUsedInChest = keys;
    nextSeasonPassTarget = step;
    // Only keys left over from the stages count here. For a step of 10 keys and 100 coins, 25 of
    // them give progress 5, 200 coins in the chest and 300 as the next target. A step of 0 must
    // not reach the remainder or the division.
    currentSeasonPassProgress = step == 0 ? keys : keys % step;
    currentCoinsCount = step > 0 ? keys / step * pass.totalEquivalentCoinsForGoldenChest : 0;
    nextCoinsRewardTarget = currentCoinsCount + pass.totalEquivalentCoinsForGoldenChest;
}

float SeasonPassStateData::share() const {
    return nextSeasonPassTarget > 0 ? float(currentSeasonPassProgress) / float(nextSeasonPassTarget) : 0;
}

// ------------------------------------------------------------------ The files

static const std::string folder = "events/season_pass/";

static SeasonPassSpriteDataSO readLook(const Json& look) {
    return {.infoPopPassTargetName = look.at("keysName"),
            .passRewardType = memberNamed<RewardType>(look.at("key").get<std::string>()).value(),
            .passBGColor = GameUtilities::HexToColor(look.at("background").get<std::string>()),
            .passGlowColor = GameUtilities::HexToColor(look.at("glow").get<std::string>()),
            .passTokanSprite = folder + look.at("ticket").get<std::string>(),
            .colour = look.at("colour")};
}

static SeasonPassData readPass(const Json& file) {
    auto readStage = [](const Json& stage, int number) {
        return SeasonPassRewardTargetData{
            number, stage.value("keys", 0), {readRewards(stage.at("free"))}, {readRewards(stage.at("bought"))}};
    };
    const Json& chest = file.at("chest");
    SeasonPassData pass{.seasonPassID = file.at("id"),
                        .seasonPassName = file.at("name"),
                        .allowNumberOfDaysToCollectReward = file.at("daysToCollect"),
                        .totalEquivalentKeysForGoldenChest = chest.at("keys"),
                        .totalEquivalentCoinsForGoldenChest = chest.at("coins"),
                        .passPurchaseMaxLifeCount = file.value("lives", 0),
                        .passPurchaseSelfRewardsData = readRewards(file.at("withPurchase")),
                        .seasonPassChestRewardData = readRewards(chest.at("rewards")),
                        .initialSeasonPassRewardTargetData = readStage(file.at("initial"), 0),
                        .seasonPassRewardTargetDatas = {},
                        .look = readLook(file.at("look"))};
    // The count is taken before the stage is added, so the first one gets number 1 and 0 stays
    // with the initial stage.
    for (const Json& stage : file.at("stages"))
        pass.seasonPassRewardTargetDatas.push_back(readStage(stage, pass.stageCount() + 1));
    return pass;
}

std::optional<SeasonPassDataContainerSO> SeasonPassDataContainerSO::load() {
    SeasonPassDataContainerSO passes;
    bool whole = true;
    auto read = [&](const Json& name) {
        SeasonPassData pass;
        // The right side of &= runs even after a failure, so the remaining files are still tried.
        // One failure is enough to make load() return nothing.
        whole &= Resources::use(folder + name.get<std::string>(), [&](const Json& file) { pass = readPass(file); });
        return pass;
    };
    const bool listed = Resources::use(folder + "passes", [&](const Json& list) {
        passes.defaultPass = read(list.at("default"));
        for (const Json& name : list.at("named")) passes.named.push_back(read(name));
        for (const Json& name : list.at("series")) passes.series.push_back(read(name));
    });
    // An empty series is refused because the index could then not be clamped: its upper bound
    // would be -1, below the lower one.
    return listed && whole && !passes.series.empty() ? std::optional(std::move(passes)) : std::nullopt;
}

int SeasonPassDataContainerSO::CurrentChangableSeasonPassIndex() const {
    // An index past the end stays at the last pass: with a series of 3, a saved 3 or 7 gives 2.
    return std::clamp(SPrefs::GetInt(DBKeys::CurrentChangableSeasonPassIndex), 0, int(series.size()) - 1);
}

void SeasonPassDataContainerSO::SetCurrentChangableSeasonPassIndex(int index) const {
    MyDB::SETDATA(DBKeys::CurrentChangableSeasonPassIndex, std::clamp(index, 0, int(series.size()) - 1));
}
