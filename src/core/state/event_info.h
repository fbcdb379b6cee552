// The card by which a timed event announces itself in the inbox. An event raises it anew after each change, through
// GameDelegates::Raise_OnEventDataUpdate.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/state/reward.h"

enum class EventStatus {
    notRunning,
    notActive,
    active,
    activeAndCanCollect,
    completed,
    completedAndCanCollect,
    completedAndCollected,
    onCooldownPhase,
    canCollect,
    available
};

struct EventInfoP {
    std::string eventName;  // a text key, as the two messages are
    EventStatus status{};
    std::string eventIconSprite;
    std::string eventInviteMessage, eventCollectMessage;  // among the news; among the rewards
    std::function<void()> eventAction;
    std::vector<RewardDataType> rewardDataIfCanCollect;  // none: the card only leads to the event
};
