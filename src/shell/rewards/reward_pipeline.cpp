/*
 * Queues hand-outs and plays them one at a time: `handOut` appends, `handOutAll` takes the front
 * one, shows its popup or flight, and `finish` banks it and tells the feature. `bank` and `finish`
 * each work once per hand-out, so a pause, a quit or the end of the scene can finish the whole
 * queue while the routine is still in the middle of a show. Amounts are settled and merged before
 * a feature's list is queued. What can't be saved while the clock is off goes to a list of owed
 * rewards, which `payOwed` looks at every second.
 */
#include "shell/rewards/reward_pipeline.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/game_events.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "platform/doors/device.h"
#include "platform/json.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/patience.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/reward_chest.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/input_switch.h"

// ------------------------------------------------------------------ One hand-out

void RewardHandOut::bank() {
    // The flag is set before anything is saved, so a later call, such as the one from `finish`
    // after an automatic flight, adds nothing. It is also set when the feature has done the saving
    // itself.
    if (std::exchange(banked, true) || !hasSetInplayerPrefs) return;
    for (auto& reward : rewards)
        guarded("banking a reward", [&] { RewardSpriteController::Bank(reward.rewardType, reward.Amount); });
}

// A popup's rewards that are still to be banked don't count, as the save lacks them. Those of an
// automatic flight count from the moment they are queued until they take off.
bool RewardHandOut::isAwaited() const { return (banked || !hasSetInplayerPrefs) && !flying && !finished; }

void RewardHandOut::finish() {
    // Set first, so that a callback which leads back here returns at once. Banking comes before
    // `collected`: the feature then reads a save that has the rewards in it.
    if (std::exchange(finished, true)) return;
    bank();
    guarded("showing the balances", RewardSpriteController::UpdateValues);
    if (collected) guarded(RewardHeader, [this] { collected(true); });
    // Three rewards without a text of their own are reported as "rewardCount_3"; a given text gets
    // a comma at its end.
    std::string granted =
        RewardGrantedString.empty() ? "rewardCount_" + std::to_string(rewards.size()) : RewardGrantedString + ",";
    guarded("AddEventRewardData", [&] {
        GameEventsDataCollect::AddEventRewardData(RewardHeader, rewards, Device::appVersion(),
                                                  GameUtilities::GetDataEntryDateStringOnly(), granted);
    });
}

// ------------------------------------------------------------------ One after another

void RewardSpriteController::handOut(RewardHandOut next) {
    handOuts_.push_back(std::make_shared<RewardHandOut>(std::move(next)));
    // One routine serves the whole queue; what is added while it runs is reached by its loop.
    if (!handingOut_.running()) handingOut_ = run(handOutAll());
}

Routine RewardSpriteController::handOutAll() {
    co_await nextFrame();  // no feature hears of its rewards before its call has returned
    while (!handOuts_.empty()) {
        // The hand-out stays at the front while it is shown, so that `awaited` and `onPause` still
        // find it. The routine holds its own pointer to it.
        auto next = handOuts_.front();
        co_await until([] { return !UnderWay::film; });
        // `due` is worked out once, after the film has ended: a delay of 2 means two seconds from
        // then. A hand-out that is finished meanwhile ends the wait early.
        co_await until([=, due = realTime() + next->delay] { return next->finished || realTime() >= due; });
        if (!next->flyFrom.empty())
            co_await flyOut(next);
        else if (!next->rewards.empty())
            co_await showPopup(next);
        // Also reached when there was nothing to show, or no place to show it: the rewards are
        // banked and the feature is told all the same.
        next->finish();
        handOuts_.pop_front();
        // `showPopup` returns as soon as the gift is collected, when the popup may still be on the
        // screen. The next hand-out waits until it is gone.
        co_await until([this] { return !eventRewardBoxManagerClone; });
    }
}

// Nothing stays open when the scene goes or the player leaves the app, from which he may never come back.
void RewardSpriteController::onPause(bool paused) {
    if (!paused) return;
    // Counted by index because a callback may append to the deque, which would invalidate its
    // iterators. The copied pointer keeps the hand-out alive through its own `finish`.
    for (size_t i = 0; i < handOuts_.size(); ++i) std::shared_ptr(handOuts_[i])->finish();  // a feature may give more
}

// One record of each kind, in the order in which they first come.
static std::vector<RewardDataType> merged(const std::vector<RewardDataType>& rewards) {
    std::vector<RewardDataType> unique;
    for (auto& reward : rewards) {
        auto same = std::ranges::find(unique, reward.rewardType, &RewardDataType::rewardType);
        if (same == unique.end()) {
            unique.push_back(reward);
        } else {
            // 100 coins, 5 diamonds and 50 coins become 150 coins and 5 diamonds. The sum no
            // longer belongs to the configuration of its first part, hence the default one.
            same->Amount += reward.Amount;
            same->remoteConfigType = RewardConfigType::Default;
        }
    }
    return unique;
}

// Free time of a booster that is still locked would run off unused: the player gets one to keep instead.
static RewardDataType ofUse(RewardDataType reward) {
    const BoosterKind* booster = reward.IsInifiniteType() ? BoosterKind::find(reward.rewardType) : nullptr;
    if (!booster || RewardSpriteController::IsBoosterUnlocked(booster->reward)) return reward;
    // The length of the free time doesn't matter: 30 minutes become one booster, just as 60 do.
    return {booster->reward, 1};
}

// Boosters are swapped before merging, so that a swapped one joins its like: 2 of a booster and
// free time of the same one, still locked, end as a single record of 3.
std::vector<RewardDataType> RewardHandOut::asGranted(std::vector<RewardDataType> rewards) {
    for (auto& reward : rewards) {
        reward.Amount = reward.granted();
        reward = ofUse(reward);
    }
    return merged(rewards);
}

// What flies is larger than many a picture: it stands on the same ground.
static Vec2 startOn(const Node& picture) {
    // If what flies were 100 high and the picture 60, the start would move up by 20, which brings
    // both lower edges to one height. A picture that is higher than that keeps its middle.
    const float higher = SideDiamondCoinPanel::flyingHeight - areaOf(picture).size.y;
    return picture.worldPosition() + Vec2{0, std::max(0.f, higher / 2)};
}

// Adds exactly one start for each reward, in the same order, as `flyOut` reads both lists by one
// index. The rewards must therefore be final before this is called.
void RewardHandOut::flyFromThing(const Node& thing) {
    constexpr float apart = 64;
    // Three rewards get the places -64, 0 and 64 around the middle. Each keeps its place even if
    // another is found on a picture.
    Vec2 beside = thing.worldPosition() - Vec2{apart * float(rewards.size() - 1) / 2, 0};
    for (auto& reward : rewards) {
        const std::string& sprite = RewardSpriteController::GetRewardSprite(reward.rewardType);
        // A picture serves if it has the reward's sprite, belongs to the thing, and has its middle
        // inside the clip, so not when it is scrolled out of sight. A start that is already taken
        // is passed over, so that equal pictures serve different rewards.
        auto shows = [&](const Drawing::Shown& it) {
            auto* picture = dynamic_cast<Picture*>(it.graphic);
            return picture && picture->sprite() == sprite && isPartOf(it.node, thing) &&
                   it.clip.contains(it.place.at) && !std::ranges::count(flyFrom, startOn(*it.node));
        };
        const auto picture = std::ranges::find_if(Drawing::shown(), shows);
        flyFrom.push_back(picture != Drawing::shown().end() ? startOn(*picture->node) : beside);
        beside.x += apart;
    }
}

void RewardSpriteController::GenerateSpecifieRewardsList(RewardBoxType box, const std::vector<RewardDataType>& rewards,
                                                         bool hasSetInplayerPrefs, std::function<void(bool)> collected,
                                                         bool IsClaimWithWatchAd, const std::string& RewardHeader,
                                                         bool IsWelcomeBackReward,
                                                         const std::string& RewardGrantedString) {
    GameUtilities::HideBannerAD(&node());
    handOut({.rewardBoxType = box,
             .rewards = RewardHandOut::asGranted(rewards),
             .hasSetInplayerPrefs = hasSetInplayerPrefs,
             .collected = std::move(collected),
             .IsClaimWithWatchAd = IsClaimWithWatchAd,
             .RewardHeader = RewardHeader,
             .IsWelcomeBackReward = IsWelcomeBackReward,
             .RewardGrantedString = RewardGrantedString});
}

void RewardSpriteController::AutoMoveRewardAnimation(Node& start, const std::vector<RewardDataType>& rewards,
                                                     bool hasSetValuesInPlayerPrefs, const std::string& RewardHeader,
                                                     const std::string& RewardGrantedString,
                                                     std::function<void()> CompletedAction) {
    auto shown = rewards;
    for (auto& reward : shown) reward.Amount = reward._Amount();
    auto collected = [CompletedAction = std::move(CompletedAction)](bool) {
        if (CompletedAction) CompletedAction();
    };
    RewardHandOut next{.rewardBoxType = RewardBoxType::None,
                       .rewards = merged(shown),
                       .hasSetInplayerPrefs = hasSetValuesInPlayerPrefs,
                       .collected = std::move(collected),
                       .RewardHeader = RewardHeader,
                       .RewardGrantedString = RewardGrantedString};
    // The places are looked up now, while `start` is still there; the queue may get to the flight
    // much later.
    next.flyFromThing(start);
    // Saved before queueing, so that waiting behind other hand-outs doesn't hold it up. The flag
    // moves along with the hand-out.
    next.bank();
    handOut(std::move(next));
}

// ------------------------------------------------------------------ What the player sees

Routine RewardSpriteController::showPopup(std::shared_ptr<RewardHandOut> next) {
    auto canvas = patiently("a canvas for rewards", 10, [] { return Scenes::find("PopTargetCanvas") != nullptr; });
    co_await until(canvas);
    Node* place = Scenes::find("PopTargetCanvas");
    Node* popup = place ? copyTemplate("UI/RewardChest", place) : nullptr;
    // Without a canvas or a template the routine just ends, and `handOutAll` goes on to finish the
    // hand-out unseen.
    if (!popup) co_return;
    eventRewardBoxManagerClone = popup->need<RedChestGifter>();
    eventRewardBoxManagerClone->SetAccordingRewardSpriteController(next);
    // A popup that is destroyed before the claim ends the wait too; otherwise the queue would
    // stand still.
    co_await until([this] { return !eventRewardBoxManagerClone || eventRewardBoxManagerClone->IsRewardGiftCollected; });
}

Routine RewardSpriteController::flyOut(std::shared_ptr<RewardHandOut> next) {
    auto& side = SideDiamondCoinPanel::instance;
    if (!side) co_return;
    InputPause pause;
    // From here on `awaited` leaves these rewards out.
    next->flying = true;
    // Shared with the callbacks, since a late landing may come after this routine has run out of
    // patience and ended.
    auto flying = std::make_shared<int>(int(next->rewards.size()));
    auto landed = [flying] { --*flying; };
    for (size_t i = 0; i < next->rewards.size(); ++i) side->fly(next->rewards[i], next->flyFrom[i], landed);
    auto arrived = patiently("flying rewards", 10, [flying] { return *flying <= 0; });
    co_await until(arrived);
}

void RewardSpriteController::UpdateValues() {
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->UpdateBothCoinsAndDiamondsPanel();
        side->UpdateBoosterValues();
    }
    GameDelegates::onBalancesChanged();
    if (auto& bar = TopPanelObjects::instance) bar->UpdatePanel();
}

int RewardSpriteController::awaited(RewardType type) {
    int sum = 0;
    if (!instance) return sum;
    for (auto& next : instance->handOuts_)
        for (auto& reward : next->rewards)
            if (next->isAwaited() && reward.rewardType == type) sum += reward.Amount;
    return sum;
}

// ------------------------------------------------------------------ Into the save

static constexpr const char* owedKey = "OwedRewards";  // a list of [kind, amount]

static Json owedRewards() {
    Json owed = jsonOrNull(SPrefs::GetString(owedKey));
    // A missing or unreadable text counts as an empty list, so `Bank` can append to the result
    // without a check.
    return owed.is_array() ? owed : Json::array();
}

void RewardSpriteController::Bank(RewardType type, int amount) {
    if (!GameUtilities::IsTimeMisMatched()) return MyDB::SaveRewardData(type, amount);
    Json owed = owedRewards();
    owed.push_back({int(type), amount});
    SPrefs::SetString(owedKey, jsonText(owed));
}

void RewardSpriteController::onStart() { run(payOwed()); }

Routine RewardSpriteController::payOwed() {
    // `continue` still passes through the wait in the loop's head, so each round takes a second;
    // only the first look comes at once.
    for (;; co_await realSeconds(1)) {
        if (!SPrefs::HasKey(owedKey) || GameUtilities::IsTimeMisMatched()) continue;
        Json owed = owedRewards();
        // The list is taken out before it is paid, so that no later round finds the same entries
        // again.
        SPrefs::DeleteKey(owedKey);
        for (auto& reward : owed) MyDB::SaveRewardData(RewardType(int(reward.at(0))), reward.at(1));
        UpdateValues();
    }
}

void RewardSpriteController::EventINCGiftCollected(RewardType type, int amount, RewardConfigType config) {
    amount = RewardDataType{type, amount, config}.granted();
    // Granted amounts of 2 and then 3 of one kind make a single record of 5.
    auto same = std::ranges::find(CollectedRewardsList, type, &RewardDataType::rewardType);
    if (same == CollectedRewardsList.end())
        CollectedRewardsList.push_back({type, amount, config});
    else
        same->Amount += amount;
}
