// What the makers read to balance the game: how levels were played, which advertisements paid, what was earned, spent,
// upgraded and given. Features report through these headers; the records wait on the device until they can be written.
#pragma once
#include "core/telemetry/ads.h"
#include "core/telemetry/event_rewards.h"
#include "core/telemetry/levels.h"
#include "core/telemetry/restaurants.h"
#include "core/telemetry/upgrades.h"
#include "core/telemetry/writer.h"
