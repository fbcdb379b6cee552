/*
 * Describes each entrance to a reward panel as a constant record and builds map buttons and news
 * items from these records. A record holds functions instead of values, so level, panel, waiting
 * state and note are looked up when they are needed. Buttons go through WayIn::open, which either
 * opens the panel or says at which level it unlocks; news items open the panel directly and leave
 * the level to their active check. Both keep references to the records, which therefore have to
 * live as long as the program.
 */
#include "rewards/ways_in.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "events/event_state.h"
#include "rewards/achievements/achievements_popup.h"
#include "rewards/calendar/calendar_panel.h"
#include "rewards/candy/candy_store.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/free/mystery_box.h"
#include "rewards/parts/reward_day.h"
#include "rewards/play_time/play_time_panel.h"
#include "rewards/tasks/task_panel.h"
#include "rewards/wheel/wheel_panel.h"
#include "shell/hud/map_frame.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"

namespace {

// Gives each panel class a plain function with the same signature, which a record can store. The
// instance is read at the call, because the panel doesn't exist yet when the records are
// initialised; until it does, the result is null.
template <class Panel>
RewardPanel* the() {
    return Panel::instance.get();
}
// Wraps a fixed level as a function, so that it fits the same field as the candy store's level,
// which is looked up.
template <int level>
int from() {
    return level;
}

std::string calendarNote() {
    // The index starts at 0, so index 4 reads "Day 5".
    return withValues(words("Day {0}"), {std::to_string(DailyRewardInitilizer::currentRewardIndex() + 1)});
}

std::string tasksNote() {
    // With all tasks claimed the count has nothing more to say, so the time until the next ones
    // takes its place.
    if (DailyTasks::claimedToday() >= DailyTasks::perDay) return timeLeftText(untilNextRewardDay());
    return withValues(words("{0} of {1} done"),
                      {std::to_string(DailyTasks::claimedToday()), std::to_string(DailyTasks::perDay)});
}

std::string playTimeNote() {
    // Whole minutes, rounded down: 119 seconds read as 1, and 59 as 0.
    return withValues(words("{0} min played"), {std::to_string(PlayTimeRewardController::TimeSinceStart() / 60)});
}

std::string mysteryBoxNote() {
    // The order of the cases matters: a full store is reported first, even if it couldn't be
    // filled now. With room for three keys and one collected, the note asks for 2.
    const int missing = MysteryBoxStaticData::totalKeyStorageValue - MysteryBoxStaticData::GetKeyCount();
    return missing < 1 ? words("You Can Collect your reward!")
           : MysteryBoxStaticData::canBeFilled()
               ? withValues(words("Collect {0} keys for Reward"), {std::to_string(missing)})
               : words("Opens with a video");
}

}  // namespace

const WayIn WayIn::calendar{.name = "DailyReward",
                            .title = "Calendar",
                            .picture = "art/rewards/calendar",
                            .unlockLevel = from<1>,
                            .panel = the<DailyRewardHandler>,
                            .waits = DailyRewardInitilizer::isOpen,
                            .urgency = WaitingDot::today,
                            .note = calendarNote};
// The gift box that follows the chest is asked about separately, since it can still be waiting
// when no task or chest is left to claim.
const WayIn WayIn::tasks{.name = "DailyTasks",
                         .title = "Tasks",
                         .picture = "art/rewards/tasks",
                         .unlockLevel = from<DailyTasks::DailyTaskUnlockAfterLevel>,
                         .panel = the<DailyTaskMaster>,
                         .waits = [] { return DailyTaskMaster::IsAnyRewardClaimable() || DailyTasks::isGiftWaiting(); },
                         .note = tasksNote};
const WayIn WayIn::freeRewards{.name = "FreeRewards",
                               .title = "Gifts",
                               .picture = "art/rewards/coin_pot",
                               .unlockLevel = from<FreeRewardPanelHandler::unlockLevel>,
                               .panel = the<FreeRewardPanelHandler>,
                               .waits = FreeRewardPanelHandler::hasSomethingWaiting,
                               .urgency = WaitingDot::anyTime};
const WayIn WayIn::wheel{.name = "SpinWheel",
                         .title = "Wheel",
                         .picture = "art/rewards/wheel",
                         .unlockLevel = from<SpinnerEventHandler::SpinWheelUnlockLevel>,
                         .panel = the<SpinnerEventHandler>,
                         .waits = SpinnerEventHandler::hasSpinWaiting,
                         .urgency = WaitingDot::today,
                         .note = [] {
                             return FreeSpin::IsFreeSpinAvailable() ? words("A free spin is waiting!")
                                                                    : timeLeftText(FreeSpin::timeLeft());
                         }};
const WayIn WayIn::achievements{.name = "Achievements",
                                .title = "Trophies",
                                .picture = "art/rewards/trophy",
                                .unlockLevel = from<1>,
                                .panel = the<AchievementPopupController>,
                                .waits = [] {
                                    // The answer comes from the panel itself, so before that
                                    // exists nothing is reported as waiting.
                                    return AchievementPopupController::instance &&
                                           AchievementPopupController::instance->HasClaimAvailable();
                                }};
const WayIn WayIn::playTime{.name = "PlayTime",
                            .title = "Play Time",
                            .picture = "art/rewards/kitchen_timer",
                            .unlockLevel = from<PlayTimeRewardController::unlockLevel>,
                            .panel = the<PlayTimeRewardController>,
                            .waits = PlayTimeRewardController::CheckNotification,
                            .note = playTimeNote};
const WayIn WayIn::mysteryBox{.name = "MysteryBox",
                              .title = "Mystery Box",
                              .picture = "art/rewards/mystery_box",
                              .unlockLevel = from<MysteryBoxStaticData::unlockLevel>,
                              .panel = the<MysteryBoxHandler>,
                              .waits = MysteryBoxStaticData::isFull,
                              .note = mysteryBoxNote};
const WayIn WayIn::candy{
    .name = "CandyStore",
    .title = "Candy Store",
    .picture = "art/rewards/candy_stall",
    .unlockLevel = [] { return RewardSpriteController::GetBoosterUnlockedAt(RewardType::CandyBooster); },
    .panel = the<CandyStore>,
    .waits = CandyStore::IsCandyClaimAvailable,
    .note = CandyStore::state};

// Reaching the level is enough: with an unlock level of 5, a highest level of 5 opens it.
// lockedText names the same number.
bool WayIn::isUnlocked() const { return highestLevel() >= unlockLevel(); }
std::string WayIn::lockedText() const { return withValues(words("Unlocked At {0}"), {std::to_string(unlockLevel())}); }

void WayIn::open(const Node& button) const {
    if (isUnlocked()) {
        // If the way is unlocked but its panel isn't there, the tap does nothing.
        if (RewardPanel* found = panel()) found->OpenPanel();
    } else if (auto& common = CommonPanelHandler::instance) {
        common->MessageRewardInfoPopup->OnShowPopUpInformation(lockedText(), button, InfoPopUpLayoutType::HORIZONTAL);
    }
}

// Writes today's day of the year under each panel's key for opening by itself. The names must
// match the autoOpenKey that a panel hands to its base, as "LastAutoOpenDay_DailyTask" does for
// the tasks; the empty suffix stands for the plain key.
void markRewardsOpenedToday() {
    for (const char* panel : {"", "_DailyReward", "_DailyTask", "_Spinner", "_Candy"})
        SPrefs::SetInt(std::string("LastAutoOpenDay") + panel, DateTime::device().dayOfYear());
    SPrefs::SetInt(CandyStore::IsFirstTimeUnlocked_Candy, 1);
}

// ------------------------------------------------------------------ On the map

static void addMapButton(Node& row, const WayIn& way) {
    Node& button = addPlateButton(row, way.name, way.picture, [&way](Node& tapped) { way.open(tapped); });
    Label& title = button.needBelow<Label>();
    Node& dot = addWaitingDot(button, MapSign::corner, way.urgency);
    dot.name = way.name + "Waits";
    // Runs again and again, so the lock and the dot follow the player's progress without a
    // rebuild. waits() is asked only once the way is unlocked, so a locked button never shows a
    // dot.
    keepFresh(button, [&] {
        const bool unlocked = way.isUnlocked();
        title.set(words(way.title));
        showClosed(button, !unlocked);
        dot.setActive(unlocked && way.waits());
    });
}

// `waits` is passed separately because an item may announce less than its whole panel has waiting.
// The result is a reference, so that the caller can still replace a check.
static NewsFeedEventBtnState& addNews(Node& parent, const WayIn& way, const std::string& name, const char* about,
                                      bool (*waits)()) {
    auto open = [&way] {
        if (RewardPanel* panel = way.panel()) panel->OpenPanel();
    };
    auto& news =
        addToNews(parent.add(way.name + "News"), {name, about, "You Can Collect your reward!", way.picture}, open);
    // Stands in for the test in WayIn::open, which the callback above goes round.
    news.checkIsActiveEvent = [&way] { return way.isUnlocked(); };
    news.checkEventClaim = waits;
    return news;
}

static void buildWaysIn(Node& node) {
    Node& row = *node.parent()->needBelow<MainUIHolder>().RightTop;
    // A locked wheel gets no button, while the others appear closed. This is decided once, so a
    // wheel unlocked later gets its button when the template is next built.
    for (const WayIn* way : {&WayIn::wheel, &WayIn::tasks, &WayIn::freeRewards, &WayIn::calendar, &WayIn::achievements})
        if (way != &WayIn::wheel || way->isUnlocked()) addMapButton(row, *way);

    addNews(node, WayIn::tasks, "Daily Tasks", "Finish all three to open the chest!", WayIn::tasks.waits);
    addNews(node, WayIn::achievements, "Trophies", "Three trophies for every feat.", WayIn::achievements.waits);
    addNews(node, WayIn::candy, "Candy Store", "Fresh candy every four hours.", WayIn::candy.waits);
    // Asks only about the coin pot, which is all that the text promises; the record's own waits
    // covers the whole panel.
    addNews(node, WayIn::freeRewards, "Free Coins!", "The pot fills every half hour.",
            FreeCoinTab::IsCollectButtonAvailable);
    // The assignment at the end replaces the active check that addNews has set, so it has to
    // repeat the test for the level before adding that keys can be collected.
    addNews(node, WayIn::mysteryBox, "Mystery Box", "Win levels that show a key. Three keys open the box.",
            WayIn::mysteryBox.waits)
        .checkIsActiveEvent = [] { return WayIn::mysteryBox.isUnlocked() && MysteryBoxStaticData::canBeFilled(); };
}

static const TemplateDefinition waysIn{"Rewards/WaysIn", buildWaysIn};
