/*
 * Flies one picture for each kind of event item that a level earned from a common start point to
 * that event's place on the map. Flags set elsewhere are turned into a list of distinct kinds,
 * TickMove lays the pictures out in a row and starts one fly routine for each, and the caller's
 * action runs once they have landed. The places are shared through EventButtonContainer, whose
 * first entry also serves the kinds that have none of their own. When no kind in the list has a
 * place, nothing flies and the action runs at once.
 */
#include "shell/rewards/event_item_flights.h"

#include "core/save/save_keys.h"
#include "core/state/play_state.h"
#include "core/state/sign_in_state.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/scene_parts.h"

// The first place that lists the kind wins. The pointer goes into the vector, so it holds only
// until a place is added or removed.
const RewardMoveOnLevelScene* EventButtonContainer::placeOf(RewardType type) const {
    auto takes = [type](auto& place) { return std::ranges::find(place.rewardTypes, type) != place.rewardTypes.end(); };
    auto found = std::ranges::find_if(rewardMoveOnLevelScenes, takes);
    return found == rewardMoveOnLevelScenes.end() ? nullptr : &*found;
}

const RewardMoveOnLevelScene* EventButtonContainer::GetEndPosAndBoomParticle(RewardType type) const {
    if (auto* place = placeOf(type)) return place;
    return rewardMoveOnLevelScenes.empty() ? nullptr : &rewardMoveOnLevelScenes.front();
}

// Asks placeOf and not GetEndPosAndBoomParticle, because the fallback place would make every kind
// look collectable. A place whose node is gone does not count either.
bool EventButtonContainer::HasCollectorAvailable(const std::vector<RewardType>& kinds) const {
    return std::ranges::any_of(kinds, [this](RewardType type) {
        auto* place = placeOf(type);
        return place && place->EndPos;
    });
}

void EventButtonContainer::onStart() {
    Node& keys = *MainUIHolder::instance->GlobalKeysCounter;
    auto& burst = keys.add("Burst").attach<Particles>("stars");
    // The stars wait for play(), which fly calls when a key lands.
    burst.playOnEnable = false;
    rewardMoveOnLevelScenes.push_back({keys, burst, {RewardType::Key}});
}

static const TemplateDefinition eventItems{"UI/EventItems", [](Node& node) {
                                               node.attach<Screen>(screen_order::scene + 50);  // below panels
                                               auto& buttons = node.attach<EventButtonContainer>();
                                               // TickMove adds the pictures as children of this
                                               // node, so their offsets count from it.
                                               buttons.EventRewardCollectStartPos = node.add("Start");
                                           }};

// ------------------------------------------------------------------ The tickets

void RewardSpriteController::AddTicket(RewardType type) {
    if (!isIn(TickeAmountTest, type)) TickeAmountTest.push_back(type);
}

// Passes without a case of their own share CookPassStar, and AddTicket then keeps just one of
// them.
RewardType RewardSpriteController::GetSeasonPassRewardType(std::string_view seasonPass) {
    if (seasonPass == DBKeys::GemPass) return RewardType::SpoonPass;
    if (seasonPass == DBKeys::HalloweenPass) return RewardType::HalloweenPass;
    return RewardType::CookPassStar;
}

// Spring goes before Like, and both need a signed-in player. The flags are cleared even when they
// gave no ticket, so nothing carries over to the next call.
void RewardSpriteController::TickMoveTickMoveAnimActivate(std::function<void()> action) {
    if (hasContainsSpringSerasonRewards && SignInState::IsLoggedIn)
        AddTicket(RewardType::Spring);
    else if (hasContainsLikeFeverRewards && SignInState::IsLoggedIn)
        AddTicket(RewardType::Like);
    if (hasContainsCookPassRewards)
        for (auto& pass : StaticGameVariables::IsSeasonPassOnGoing) AddTicket(GetSeasonPassRewardType(pass));
    if (wantToAddKeyInTick) AddTicket(RewardType::Key);

    hasContainsSpringSerasonRewards = hasContainsLikeFeverRewards = hasContainsCookPassRewards = wantToAddKeyInTick =
        false;
    // Empties the member before the flights start, so tickets added from now on belong to the next
    // call.
    auto tickets = std::exchange(TickeAmountTest, {});
    // An empty list makes TickMove skip the flights and go straight to the action.
    if (DBKeys::IsAutoNextLevelComplete()) tickets.clear();
    TickMove(tickets, std::move(action));
}

// ------------------------------------------------------------------ The flights

static constexpr float rhythm = .18f;  // seconds from one item to the next

void RewardSpriteController::TickMove(const std::vector<RewardType>& kinds, std::function<void()> action) {
    auto& buttons = EventButtonContainer::instance;
    if (!buttons || !buttons->HasCollectorAvailable(kinds)) return action();
    Node& start = *buttons->EventRewardCollectStartPos;
    for (size_t i = 0; i < kinds.size(); ++i) {
        // Centres the row on the start point: three items stand at -100, 0 and 100.
        const float x = 100 * (float(i) - float(kinds.size() - 1) / 2);
        Picture& item = addPicture(start, GetRewardSprite(kinds[i]), {x, 0}, {64, 64});
        item.keepShape = true;
        run(fly(item.node(), kinds[i], rhythm * float(i)));
    }
    // An item lands .95 seconds after its own delay. With three items the last one lands at 1.31
    // and the action runs at 1.74 seconds.
    sequence()
        .wait(rhythm * float(kinds.size()) + 1.2f)
        .call(std::move(action))
        .real()
        .with(*buttons->EventRewardCollectStartPos);
}

Routine RewardSpriteController::fly(Ref<Node> item, RewardType kind, float delay) {
    item->setScale(0);
    tween::scale(*item, 1.5f, .3f).ease(Ease::backOut).delay(delay).real();
    // The pop takes .3 seconds after the delay, which leaves .15 seconds at full size before the
    // item sets off.
    co_await realSeconds(delay + .45f);
    if (!item) co_return;
    auto& buttons = EventButtonContainer::instance;
    // A copy, since the flight below is awaited and the list of places may change meanwhile.
    RewardMoveOnLevelScene place = *buttons->GetEndPosAndBoomParticle(kind);
    // Without a target node the item skips the jump and is removed where it stands.
    if (place.EndPos) {
        tween::stopAll(*item);
        Sequence flight = sequence();
        flight.append(tween::jump(*item, place.EndPos->worldPosition(), 1.5f * worldUnit, 1, .5f).ease(Ease::quadIn))
            .join(tween::scale(*item, .5f, .5f).ease(Ease::quadIn))
            .real();
        co_await flight;
    }
    if (place.BoomParticle) place.BoomParticle->play();
    if (item) item->destroy();
}
