// What the makers read to balance the game: how levels were played, which advertisements paid, what was earned, spent,
// upgraded and given. Features report through these headers; the records wait on the device until they can be written.
#pragma once
#include "accounts/telemetry/ads.h"
#include "accounts/telemetry/event_rewards.h"
#include "accounts/telemetry/levels.h"
#include "accounts/telemetry/restaurants.h"
#include "accounts/telemetry/upgrades.h"
#include "accounts/telemetry/writer.h"
