/*
 * Holds the rules of the team treasure: what the boxes cost, how far the bar is filled, which
 * boxes are open or claimed, and what is still to be paid. The shared contest class supplies the
 * record and the members' points, and completeUpdate adds the box claims to it. readAssets has to
 * succeed before the score or the bar is asked for, as both look at the last box.
 */
#include "team_events/team_treasure/treasure.h"

#include "core/save/save_keys.h"
#include "core/state/reward_lists.h"
#include "events/parts/prizes.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "team_cloud/documents/user_record.h"

TeamTreasure::TeamTreasure()
    : MemberContest({.event = "TeamTreasureEvent",
                     .dataKey = DBKeys::TeamTreasureDataKey,
                     .scoreKey = DBKeys::TeamTreasureScore,
                     .dateKey = DBKeys::TeamTreasureScore_Date,
                     .score = &LBUserDetail::TeamTreasureScore,
                     .date = &LBUserDetail::TeamTreasureScore_Date,
                     .withTeams = false,
                     .firstRank = 1}) {}

void TeamTreasure::readAssets() {
    boxes.clear();
    givenRewards = readSinglePrizes(rules.event);
    const bool read = Resources::use(contestAsset(rules.event, "boxes"), [this](const Json& table) {
        for (const Json& box : table)
            boxes.push_back({box.at("GoalScore"), box.at("FillerAmount"), readRewards(box.at("ContainsRewards"))});
    });
    if (!read || boxes.empty()) throw std::runtime_error("the team treasure has no boxes");
}

std::string TeamTreasure::nameOf(size_t box) { return "box" + std::to_string(box + 1); }

void TeamTreasure::completeUpdate() {
    // A list of the wrong length, as in a new record, starts again with nothing claimed. The
    // received list then restores the claims of this run, including those from before the record
    // was made.
    if (record->claims.size() != boxes.size()) record->claims.assign(boxes.size(), false);
    for (size_t box = 0; box < boxes.size(); ++box)
        if (hasReceived(nameOf(box))) record->claims[box] = true;
}

int TeamTreasure::GetTeamScore() const { return std::min(teamsGain(), boxes.back().GoalScore); }

// The bar never reaches a box before its goal is, and never stays below one whose goal is reached.
float TeamTreasure::fillerAt(int stars) const {
    constexpr float leastSeen = .05f;
    // Finds the first box whose goal is above the stars. With goals 10, 20 and 40 standing at .3,
    // .6 and 1, 20 stars give 20/40 = .5, which the floor lifts to .6; 18 stars give .45, which
    // lies between .3 and .6 and stays.
    const auto next = std::ranges::upper_bound(boxes, stars, {}, &TeamTreasureGiftBox::GoalScore);
    // No stars give 0 and a reached last goal gives 1, from the bool.
    if (stars <= 0 || next == boxes.end()) return stars > 0;
    const float floor = next == boxes.begin() ? leastSeen : std::prev(next)->FillerAmount;
    return std::min(std::max(float(stars) / float(boxes.back().GoalScore), floor), next->FillerAmount);
}

bool TeamTreasure::isUnlocked(size_t box) const { return playersGain() > 0 && GetTeamScore() >= boxes[box].GoalScore; }

bool TeamTreasure::isClaimed(size_t box) const { return record && box < record->claims.size() && record->claims[box]; }

std::vector<size_t> TeamTreasure::owedBoxes() const {
    std::vector<size_t> owed;
    for (size_t box = 0; box < boxes.size(); ++box)
        if (isUnlocked(box) && !isClaimed(box)) owed.push_back(box);
    return owed;
}

bool TeamTreasure::HasClaimAvailable() const {
    return playersGain() >= RequiredScoreForClaimReward && !owedBoxes().empty();
}

void TeamTreasure::OnClaimed(size_t box) {
    record->claims.at(box) = true;
    noteReceived(nameOf(box));
    SaveDataKey();
}

std::vector<Claim> TeamTreasure::closingRewards(bool over) const {
    std::vector<Claim> rewards;
    // After the end everything owed is paid unless the closing prize was already received, and the
    // ten-star minimum no longer applies. During the run HasClaimAvailable demands those ten
    // stars.
    if (over ? hasReceived(lastPrize) : !HasClaimAvailable()) return rewards;
    for (size_t box : owedBoxes())
        rewards.push_back({.name = claimName(nameOf(box)), .rewards = boxes[box].ContainsRewards});
    // A gain above 0 means the player is in the record, so the rank can't be -1 when it becomes an
    // index.
    if (over && playersGain() > 0 && playersRank() < std::ssize(givenRewards))
        rewards.push_back({.name = claimName(lastPrize), .rewards = {givenRewards[size_t(playersRank())]}});
    return rewards;
}
