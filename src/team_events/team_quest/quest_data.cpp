/*
 * Turns the quest table into TeamQuestData and keeps the rules of a member's record. Reading gives
 * quests and chests ids from their positions, and the record refers to them by those ids. A
 * reward's id moves from the list to collect to the list of collected ones, and the record's
 * methods keep it from moving back or being entered twice. The record travels as JSON text, and
 * text that can't be read counts as no record.
 */
#include "team_events/team_quest/quest_data.h"

#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/state/reward_lists.h"
#include "core/text_sound/localised_text.h"
#include "events/parts/prizes.h"
#include "events/parts/records.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/reward_catalogue.h"

// ------------------------------------------------------------------ Quests and chests

static TeamSingleQuestData readQuest(const Json& entry, size_t number) {
    TeamSingleQuestData quest;
    quest.id = "TeamQuest_" + std::to_string(number);
    quest.questInfoString = entry.at("questInfoString");
    // A missing field keeps the struct's own default, here 1 star and further down 5 members;
    // fields read with at() must be there, or reading throws.
    quest.starRewardOfQuest = entry.value("starRewardOfQuest", quest.starRewardOfQuest);
    quest.questReward = entry.at("questReward");
    quest.totalNumberOfTasks = entry.value("totalNumberOfTasks", quest.totalNumberOfTasks);
    for (auto& [target, amount] : entry.at("goals").items())
        quest.taskSingleQuestGoalDatas.push_back({memberNamed<EventGoalTarget>(target).value(), amount.get<int>()});
    // Without this, the map's mark would reach for a first goal that isn't there, and an empty
    // progress list would match the empty goals and count as completed at once.
    if (quest.taskSingleQuestGoalDatas.empty()) throw std::invalid_argument("a quest has no goal");
    return quest;
}

TeamQuestData TeamQuestData::read() {
    TeamQuestData data;
    const bool read = Resources::use(contestAsset(DBKeys::TeamQuestEvent, "quests"), [&data](const Json& table) {
        auto& chests = data.teamQuestCheckPointRewardDatas;
        // The size is taken before the chest is added, hence + 1: the first becomes
        // TeamQuest_Chest_1.
        for (const Json& chest : table.at("chests"))
            chests.push_back({"TeamQuest_Chest_" + std::to_string(chests.size() + 1), chest.at("goalToReach"),
                              chest.at("targetFillAmount"), readRewards(chest.at("rewardsOfChest"))});
        for (const Json& quest : table.at("quests"))
            data.teamSingleQuestDatas.push_back(readQuest(quest, data.teamSingleQuestDatas.size() + 1));
    });
    if (!read) throw std::runtime_error("the team quest has no quests");
    data.firstRankRewards = readSinglePrizes(DBKeys::TeamQuestEvent);
    return data;
}

const TeamSingleQuestData* TeamQuestData::GetQuestOf(const std::string& id) const {
    // The result points into the list, so it holds while the list is unchanged, and asking twice
    // for one id gives the same address, which OnLeaveQuest relies on.
    const auto found = std::ranges::find(teamSingleQuestDatas, id, &TeamSingleQuestData::id);
    return found == teamSingleQuestDatas.end() ? nullptr : &*found;
}

float TeamQuestData::fillAt(int stars) const {
    float fill = 0;
    int passed = 0;
    for (const TeamQuestCheckPointRewardData& chest : teamQuestCheckPointRewardDatas) {
        // With chests at 10 stars (.25) and 30 stars (.5), 20 stars are halfway between them and
        // give .375. The chests must be listed by rising goal; past the last one the bar stays at
        // its amount.
        if (stars < chest.goalToReach)
            return lerp(fill, chest.targetFillAmount, float(stars - passed) / float(chest.goalToReach - passed));
        fill = chest.targetFillAmount;
        passed = chest.goalToReach;
    }
    return fill;
}

std::string TeamSingleQuestData::InfoString() const {
    std::vector<std::string> amounts;
    // The amounts go in goal order, which decides which one lands in {0} and which in {1}.
    for (const auto& goal : taskSingleQuestGoalDatas) amounts.push_back(std::to_string(goal.requiredAmount));
    return withValues(words(questInfoString), amounts);
}

int TeamSingleQuestData::totalTarget() const {
    int total = 0;
    for (const auto& goal : taskSingleQuestGoalDatas) total += goal.requiredAmount;
    return total;
}

int TeamSingleQuestData::asksFor(EventGoalTarget deed) const {
    const auto goal = std::ranges::find(taskSingleQuestGoalDatas, deed, &TaskSingleQuestGoalData::taskTarget);
    return goal == taskSingleQuestGoalDatas.end() ? 0 : goal->requiredAmount;
}

Rewards TeamQuestCheckPointRewardData::DividedRewardsOfChest() const {
    // The share is fixed and does not depend on the team's size: of 200, a member gets 200 / 50 =
    // 4.
    Rewards divided;
    for (const RewardDataType& reward : rewardsOfChest)
        divided.push_back({reward.rewardType, reward._Amount() / shares});
    return divided;
}

std::string goalSprite(EventGoalTarget goal) {
    using enum EventGoalTarget;
    auto of = [](RewardType reward) { return RewardSpritesData::get().GetSpriteFromRewardType(reward); };
    // Several goals share one picture, so it alone doesn't tell them apart: two- and three-fold
    // combos look alike, as do the three kinds of coin goal.
    switch (goal) {
        case CoinCollect:
        case ComboCoinCollect:
        case TipsCollect: return of(RewardType::Coin);
        case DiamondCollect: return of(RewardType::Diamond);
        case DishServed: return of(RewardType::DishHarvestTarget);
        case LikeCollect: return of(RewardType::Like);
        case CustomerServed: return of(RewardType::CustomerTarget);
        case KeyCollect: return of(RewardType::Key);
        case TwoXCombo:
        case ThreeXCombo: return of(RewardType::_3xComboTarget);
        case FourXCombo: return of(RewardType::_4xComboTarget);
        case FiveXCombo: return of(RewardType::_5xComboTarget);
        case AnyBoosterUse:
        case MagicDish_BoosterUse: return of(RewardType::MagicBooster);
        case Candy_BoosterUse: return of(RewardType::CandyBooster);
        case InstaServe_BoosterUse: return of(RewardType::InstaServe);
        case BurnProof_BoosterUse: return of(RewardType::NoBurn);
        case DoubleCoin_BoosterUse: return of(RewardType::TwoXCoin);
        case InstaCook_BoosterUse: return of(RewardType::InstaCook);
        case AutoServe_BoosterUse: return of(RewardType::AutoServeBooster);
        case KitchenUpgrade: return "art/ui/icons/pan";
        case SendHeartRequest: return "art/ui/icons/heart";
        // Goals without a case of their own, such as LevelWinNoLose, end here.
        default: return "art/ui/icons/crown_stars";
    }
}

// ------------------------------------------------------------------ A member's record

JSON_FIELDS(TeamQuestPlayerPrefs, EventStartDate, EventFinishedDate, currentTeamID, myDoneTasks, myActiveTask,
            myActiveTaskProgress, countedDeeds, myRewardCollectedIds, myRewardsToCollectIds)

std::optional<TeamQuestPlayerPrefs> TeamQuestPlayerPrefs::ConvertPrefs(const std::string& text) {
    if (text.empty()) return {};
    // The date is checked inside the try as well, so an exception from it also means no record,
    // and readRecord then starts a new one.
    try {
        TeamQuestPlayerPrefs record = parseJson(text);
        checkedMoment(record.EventStartDate);
        return record;
    } catch (const std::exception&) { return {}; }
}

std::string TeamQuestPlayerPrefs::text() const { return jsonText(*this); }

static void addOnce(std::vector<std::string>& ids, const std::string& id) {
    if (!std::ranges::count(ids, id)) ids.push_back(id);
}

bool TeamQuestPlayerPrefs::hasDone(const std::string& quest) const {
    return std::ranges::count(myDoneTasks, quest) > 0;
}

void TeamQuestPlayerPrefs::AddRewardToClaim(const std::string& id) {
    // recalculate offers each reached chest again every time; this check keeps a received one from
    // becoming claimable once more.
    if (!std::ranges::count(myRewardCollectedIds, id)) addOnce(myRewardsToCollectIds, id);
}

void TeamQuestPlayerPrefs::OnRewardCollected(const std::string& id) {
    // Repeating this changes nothing, so applyReceipts can run it on a record that already has the
    // mark.
    addOnce(myRewardCollectedIds, id);
    std::erase(myRewardsToCollectIds, id);
}

void TeamQuestPlayerPrefs::complete(const std::string& quest) {
    OnRewardCollected(quest);
    addOnce(myDoneTasks, quest);
    // The completed quest need not be the held one, as when receipts are applied; then the held
    // quest and its progress stay.
    if (myActiveTask == quest) letGo();
}

void TeamQuestPlayerPrefs::letGo() {
    // These three go together: progress and counted deeds mean something only for the quest that
    // was held.
    myActiveTask.clear();
    myActiveTaskProgress.clear();
    countedDeeds.clear();
}
