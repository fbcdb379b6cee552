/*
 * Decides what the list may pay and when it opens and closes. The popup owns the record; cells
 * copy their state from it, so the counters are read again before a payment. A tap on a cell pays
 * one tier, while closing first tries claimAll() and stays open until those rewards have been
 * shown. Each payment is a Claim whose mark calls claimTier() on the record, and
 * isRewardCollecting holds back taps and closing while the joint payment runs.
 */
#include "rewards/achievements/achievements_popup.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "rewards/achievements/achievement_toast.h"
#include "shell/notices/toast.h"
#include "shell/popups/menu_hints.h"
#include "team_cloud/users/user_manager.h"

using Store = AchievementStaticClass;

static bool isClaimable(const AchivementProgressData& entry) { return entry.state() == AchivementState::Claim; }

void AchievementPopupController::onStart() {
    Store::ResetGamePlayKeys();
    UpdateScoreData();
    restored_.add(Store::onPanelUpdate, [this] { showRecord(); });
}

void AchievementPopupController::showRecord() {
    UpdateScoreData();
    if (!IsPanelOpen()) return;
    const std::vector<Achievements> order = achievementProgressClass.sorted();
    // Rows are filled by position, which works because the cells and the record both have one
    // entry for each achievement of the table.
    for (size_t row = 0; row < cellList.size(); ++row)
        cellList[row]->SetCell(achievementProgressClass.of(order[row]), false);
}

// From the save each time: the cloud may have restored it meanwhile.
void AchievementPopupController::UpdateScoreData() {
    achievementProgressClass = AchievementProgressClass::load();
    if (Store::IsUnlocked()) achievementProgressClass.save();
}

bool AchievementPopupController::IsAvailable() { return highestLevel() > 0; }

bool AchievementPopupController::HasClaimAvailable() {
    // The game raises the counters after the record was loaded, so they are fetched before each
    // answer.
    achievementProgressClass.readCounters();
    return std::ranges::any_of(achievementProgressClass.achivementProgressDatas, isClaimable);
}

bool AchievementPopupController::HasNewAchievementAvailable() {
    auto& toast = AchievementPopAnimation::instance;
    if (!toast || !HasClaimAvailable()) return false;
    // HasClaimAvailable() has just refreshed the counters. The first match wins; other tiers wait
    // for a later call.
    for (auto& entry : achievementProgressClass.achivementProgressDatas) {
        if (!isClaimable(entry) || toast->HasAlreadyAdded(entry.data().header, entry.trophies())) continue;
        toast->SetText(entry.data(), entry.trophies());
        return true;
    }
    return false;
}

// ------------------------------------------------------------------ Claims

// The next tier of an entry.
static Claim nextTrophy(AchievementProgressClass& record, const AchivementProgressData& entry) {
    const std::string tier = std::string(nameOf(entry.type)) + "_" + std::to_string(entry.trophies());
    // Type 0 with one trophy gives "0/Claimed/1". The first number is the enum's value, while
    // save() writes the entries in the table's order, so the table has to list the achievements in
    // the order of the enum.
    const std::string place = std::to_string(int(entry.type)) + "/Claimed/" + std::to_string(entry.trophies());
    return {.name = markedIn(AchievementStaticClass::AchievementDataKey, "/achivementProgressDatas/" + place),
            .rewards = {entry.nextTier().rewardData},
            .granted = "AchievedCell_" + tier,
            .mark = [&record, type = entry.type] { record.claimTier(type); }};
}

void AchievementPopupController::ButtonClick(AchievementCell& cell) {
    if (isRewardCollecting) return;
    if (cell.state == AchivementState::Claim) claimTier(cell);
    if (cell.state == AchivementState::Go) closeForNextLevel();
}

void AchievementPopupController::claimTier(AchievementCell& cell) {
    achievementProgressClass.readCounters();
    auto& entry = achievementProgressClass.of(cell.type);
    // The cell may show an older state than the record has after the fresh reading.
    if (!isClaimable(entry)) return;
    Claim what = nextTrophy(achievementProgressClass, entry);
    what.header = "Achievement Rewards";
    what.button = cell.ClaimBtn;
    what.flyFrom = cell.reward;
    what.shown = [this] {
        // In the first restaurant the popup closes by itself once nothing is left to claim, unless
        // a joint payment has begun meanwhile.
        if (newestRestaurant() == 1 && !isRewardCollecting && !HasClaimAvailable()) close();
    };
    if (pay(std::move(what))) cell.celebrate([this] { sortCells(); });
}

bool AchievementPopupController::claimAll() {
    if (GameUtilities::IsTimeMisMatched() || !HasClaimAvailable()) return false;
    Claim what{.name = Claim::eachTime, .header = "Achievement Rewards", .granted = "{", .flyFrom = scrollView->node()};
    // Works on a copy of each entry, so that several tiers can be listed before the record
    // changes. Progress 12 with targets 5, 5 and 5 gives two claims, 12 to 7 to 2; the marks then
    // repeat these steps on the record itself.
    for (auto entry : achievementProgressClass.achivementProgressDatas)
        for (; isClaimable(entry); entry.takeTier()) {
            what.with.push_back(nextTrophy(achievementProgressClass, entry));
            what.granted += what.with.back().granted + ",";
        }
    what.granted += "}";
    what.shown = [this] {
        isRewardCollecting = false;
        // From level 11 on the list stays open and is sorted; before that the player is sent on to
        // the next level.
        highestLevel() >= 11 ? sortCells() : closeForNextLevel();
    };
    isRewardCollecting = pay(std::move(what));
    if (!isRewardCollecting) return false;
    scrollView->setShare({0, 0});
    for (auto& cell : cellList)
        if (cell->state == AchivementState::Claim) cell->celebrate({});
    return true;
}

// ------------------------------------------------------------------ Opening and closing

bool AchievementPopupController::mayOpen() {
    // Tests the same level that the message names through UnlockedAt; change both together.
    if (!IsAvailable()) {
        if (auto& toasts = ToastMessageController::THIS)
            toasts->ShowToastMessage(
                withValues(words("It will unlocked at level-{0}"), {std::to_string(Store::UnlockedAt)}), false);
        return false;
    }
    // The rows are built from this record, so it has to be fresh before the view is.
    UpdateScoreData();
    return true;
}

// The first time that there is something to claim, a hand shows where.
void AchievementPopupController::opened() {
    if (Questions::isLessonDue()) return;
    // The front cell speaks for all, because SetDataInUI() adds the rows in sorted() order,
    // claimable ones first.
    if (cellList.empty() || cellList.front()->state != AchivementState::Claim) return;
    auto& hints = scrollView->node().attach<SequentialHintController>();
    hints.HintName = claimHintKey;
    hints.HintObjects = {{.obj = cellList.front()->ClaimBtn->node(), .WantCircle = true}};
    hints.ActivateHint(.8f);
}

void AchievementPopupController::ClosePanel() {
    // When claimAll() returns true the popup stays, and its `shown` decides about closing.
    if (!isRewardCollecting && !claimAll()) close();
}

void AchievementPopupController::closeForNextLevel() {
    // Read before close(), while it still describes this opening. When the queue opened the popup,
    // the next level isn't asked for.
    const bool queueGoesOn = isAutoOpen;
    close();
    if (!queueGoesOn) Wanted::nextLevel();
}

void AchievementPopupController::closed() {
    if (isAutoOpen) SPrefs::SetBool(IsFirstTimeOpenAchievementPopup, true);
    // The tiers seen in the list now count as announced, so the toast leaves them out.
    if (auto& toast = AchievementPopAnimation::instance) toast->SaveAllRemaingNotification();
    UserManager::UpdatedUserIfRequire();
}
