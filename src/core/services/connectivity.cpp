/*
 * Counts the internet as off until the device is online and the store ready.
 */
#include "core/services/connectivity.h"

#include "platform/device.h"
#include "platform/store.h"

bool InternetConnection::IsInternetOff() { return !Device::online() || IsSlowInternet(); }
bool InternetConnection::IsSlowInternet() { return Device::online() && !Store::ready(); }
