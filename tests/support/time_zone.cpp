// The tests' clocks show Greenwich's time, wherever they run.
#include "platform/doors/device.h"

static const bool isSet = engine::Device::steer("zone 0");
