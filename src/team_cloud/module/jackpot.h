// The latest winner of a wheel's jackpot, among all players: one document, which each winner replaces.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "team_cloud/documents/user_record.h"

struct SpinWheelJackpot {
    static Task<> AddSpinJackPotUser(std::string userId);
    // The record has id, name, avatar and frame. No answer comes before the cloud has started.
    static Task<> GetSpinJackPotUser(std::function<void(bool found, int64_t ticks, UserPtr winner)> jackpotUser);
};
