// May a feature use the network? A device whose store hasn't started yet counts as offline too.
#pragma once
#include "platform/doors/device.h"
#include "platform/doors/store.h"

inline bool isOffline() { return !engine::Device::online() || !engine::Store::ready(); }
