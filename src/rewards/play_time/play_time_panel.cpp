/*
 * Measures the play clock against the minutes of the marks and pays those reached, singly by
 * claimMark or together by ClosePanel. A claimed mark has a key in the store; beginRun deletes
 * these keys and puts what was missed into leftOverKey, which onStart queues and
 * InitialPanelOpenCall pays. The store knows marks by index alone, so moving rows in the JSON file
 * changes what existing saves mean.
 */
#include "rewards/play_time/play_time_panel.h"

#include <sstream>

#include "accounts/saved_keys.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/time/play_time.h"
#include "core/time/play_time_rewards.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "rewards/free/free_rewards_panel.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/widgets.h"

static constexpr const char* claimedKeys = "PlayTimeReward_";
static const SavedKeys saved{{{"IsFirstTimeUnlocked_PlayTime", SavedKey::seen},
                              {claimedKeys, SavedKey::player},
                              {PlayTimeRewardController::streakKey, SavedKey::player},
                              {PlayTimeRewardController::leftOverKey, SavedKey::player}}};

using PlayTime = PlayTimeRewardController;
using Record = StaticPlayTimeRewardsData;

const std::vector<PlayTimeMark>& PlayTimeMark::all() {
    // Read at the first call and kept for the rest of the run. The rows must rise in minutes,
    // because CheckNotification stops at the first unreached one and the searches for a first mark
    // go by file order.
    static const auto marks = [] {
        std::vector<PlayTimeMark> read;
        Resources::use("rewards/play_time", [&](const Json& file) {
            for (const Json& row : file) read.push_back({row.at(0), readRewards(row.at(1))});
        });
        return read;
    }();
    return marks;
}

// ------------------------------------------------------------------ The marks

static std::string claimedKey(int index) { return claimedKeys + std::to_string(index); }
// The key's presence counts, not its value: SetRewardCollected stores 0.
static bool IsRewardCollected(int index) { return SPrefs::HasKey(claimedKey(index)); }
static int minutesOf(int index) { return PlayTimeMark::all()[size_t(index)].minutes; }

static std::vector<int> marksWhere(const std::function<bool(int)>& holds) {
    std::vector<int> indices;
    for (int index = 0; index < int(PlayTimeMark::all().size()); ++index)
        if (holds(index)) indices.push_back(index);
    return indices;
}
static std::vector<int> marksThatAre(RewardStatus status) {
    return marksWhere([status](int index) { return PlayTime::statusOf(index) == status; });
}
static std::optional<int> firstOf(const std::vector<int>& indices) {
    return indices.empty() ? std::nullopt : std::optional(indices.front());
}

// The comma after the last index lets another list be joined on directly: "0," and {1, 2} give
// "0,1,2,".
static std::string listed(const std::vector<int>& indices) {
    std::string text;
    for (int index : indices) text += std::to_string(index) + ",";
    return text;
}

// Keeps the higher index: claiming mark 1 after mark 3 leaves 3.
static void raiseStreak(int index) {
    SPrefs::SetInt(PlayTime::streakKey, std::max(index, SPrefs::GetInt(PlayTime::streakKey)));
}

bool PlayTime::PlayTimeRewardUnlocked() { return highestLevel() >= unlockLevel; }
// Moving playTimeUnlockTime is what starts this clock anew; the count in GameTimeRecord isn't
// touched.
int PlayTime::TimeSinceStart() { return GameTimeRecord::TimeSinceStart - Record::playTimeUnlockTime; }

RewardStatus PlayTime::statusOf(int index) {
    if (IsRewardCollected(index)) return RewardStatus::Claimed;
    // Minutes are compared as seconds, the limit included: a mark at 5 minutes is ready from 300
    // on.
    return TimeSinceStart() >= minutesOf(index) * 60 ? RewardStatus::ReadyToClaim : RewardStatus::None;
}

bool PlayTime::CheckNotification() {
    for (int index = 0; index < int(PlayTimeMark::all().size()) && TimeSinceStart() >= minutesOf(index) * 60; ++index)
        if (!IsRewardCollected(index)) return true;
    return false;
}
std::optional<int> PlayTime::nextMark() { return firstOf(marksThatAre(RewardStatus::None)); }
std::optional<int> PlayTime::milestone() {
    // A mark at 60 or 120 minutes passes, one at 90 doesn't. Unlike nextMark(), this still gives a
    // mark that is reached but not yet claimed.
    return firstOf(marksWhere([](int index) { return minutesOf(index) % 60 == 0 && !IsRewardCollected(index); }));
}
int PlayTime::streakMinutes() {
    // With no streak saved, -1 becomes the largest size_t, so the one comparison below turns away
    // both a missing index and one beyond the end of the file.
    const auto index = size_t(SPrefs::GetInt(streakKey, -1));
    return index < PlayTimeMark::all().size() ? minutesOf(int(index)) : 0;
}

// ------------------------------------------------------------------ From one run to the next

// What the run before reached and didn't claim is put aside, in the frame in which that run is forgotten.
static void beginRun() {
    // Minutes and claims of the last run must be read before the deletions below, or nothing would
    // tell what was missed. With 12 minutes reached, marks at 5, 10 and 20, and the first claimed,
    // `left` is {1}.
    const int reached = Record::GetLastPlayTimeInMin();
    const auto left = marksWhere([&](int index) { return minutesOf(index) <= reached && !IsRewardCollected(index); });
    // Joined to the old list, which may still be unpaid. While the free rewards are locked,
    // unclaimed marks aren't carried over.
    if (FreeRewardPanelHandler::IsUnlocked())
        SPrefs::SetString(PlayTime::leftOverKey, SPrefs::GetString(PlayTime::leftOverKey) + listed(left));
    // Without their keys the marks can be earned again in this run; the streak stays.
    for (int index : marksWhere(IsRewardCollected)) SPrefs::DeleteKey(claimedKey(index));
    SPrefs::DeleteKey(Record::LastPlayTimeInMinKey);
    Record::playTimeUnlockTime = GameTimeRecord::TimeSinceStart;
}

static std::vector<int> leftOver() {
    std::vector<int> indices;
    std::istringstream text(SPrefs::GetString(PlayTime::leftOverKey));
    // ignore() steps over the comma after each number. The cast makes a negative index huge, so it
    // is passed over like one that the file no longer has. An index left by two runs stands twice
    // and is paid twice.
    for (int index = 0; text >> index; text.ignore())
        if (size_t(index) < PlayTimeMark::all().size()) indices.push_back(index);
    return indices;
}

void PlayTime::onStart() {
    if (!PlayTimeRewardUnlocked()) return;
    // The flag belongs to the run, not to this component, so a later start of the panel doesn't
    // wipe the claims. It isn't set while the feature is locked.
    if (!std::exchange(Record::IsInitialized, true)) beginRun();
    // A clock in doubt only postpones the payment, as the list stays in the store.
    if (auto& queue = UiPanelOpener::Instance; queue && !leftOver().empty() && !GameUtilities::IsTimeMisMatched())
        queue->InsertInQueue(this);
}

void PlayTime::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // With something left over, the payment takes the turn in place of the panel: OpenPanel isn't
    // called, and the turn goes back when the reward has been shown, or at once if the claim is
    // refused.
    if (leftOver().empty()) return RewardPanel::InitialPanelOpenCall(std::move(closeCallback));
    panelCloseCall = std::move(closeCallback);
    if (!GivePendingRewards(leftOver(), [] { SPrefs::DeleteKey(leftOverKey); }, [this] { panelCloseCall(); }))
        panelCloseCall();
}

void PlayTime::opened() {
    // Opening by a tap doesn't set this, only a turn.
    if (isAutoOpen) SPrefs::SetInt("IsFirstTimeUnlocked_PlayTime", 1);
}

// ------------------------------------------------------------------ Claims

static void SetRewardCollected(int index) {
    SPrefs::SetInt(claimedKey(index), 0);
    raiseStreak(index);
}

// `due` reads the status anew when it is called, so a mark claimed since the card was drawn no
// longer counts as ready.
void PlayTime::claimMark(int index, Node& from) {
    if (pay({.name = Claim::eachTime,
             .rewards = PlayTimeMark::all()[size_t(index)].rewards,
             .header = "Play Time Rewards!",
             .granted = "PlayTime_" + std::to_string(minutesOf(index)),
             .due = [&] { return statusOf(index) == RewardStatus::ReadyToClaim; },
             .mark = [&] { SetRewardCollected(index); },
             .flyFrom = from}))
        playSound("PlayTimeRing");
}

// Joins the rewards of all the marks into a single claim. `indices` must not be empty, since
// back() is read at the end; both callers check this.
bool PlayTime::GivePendingRewards(const std::vector<int>& indices, std::function<void()> mark,
                                  std::function<void()> shown) {
    Claim what{.name = Claim::eachTime,
               .header = "Play Time Rewards!",
               .granted = "TimeIndexString_(" + listed(indices) + ")",
               .mark = std::move(mark),
               .shown = std::move(shown)};
    for (int index : indices)
        std::ranges::copy(PlayTimeMark::all()[size_t(index)].rewards, back_inserter(what.rewards));
    if (!pay(std::move(what))) return false;
    raiseStreak(indices.back());
    return true;
}

void PlayTime::ClosePanel() {
    // While a payment is being shown, further taps on the cross do nothing; `collected` closes the
    // panel.
    if (isClaimingReward) return;
    const auto reached = marksThatAre(RewardStatus::ReadyToClaim);
    // Refers to the local `reached`, so it must run before this method returns, whereas
    // `collected` holds only the panel and may run later. The play clock restarts here alone:
    // closing with nothing reached lets it run on.
    auto mark = [&] {
        std::ranges::for_each(reached, SetRewardCollected);
        Record::playTimeUnlockTime = GameTimeRecord::TimeSinceStart;
    };
    auto collected = [this] {
        isClaimingReward = false;
        close();
    };
    isClaimingReward = !reached.empty() && paysWhenClosed() && GivePendingRewards(reached, mark, collected);
    if (!isClaimingReward) close();
}
