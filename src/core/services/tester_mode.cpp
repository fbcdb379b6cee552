/*
 * Tells the platform; whatever isn't an iPhone counts as Android.
 */
#include "core/services/tester_mode.h"

#include "platform/doors/device.h"

GamePlatform PlatformDetector::CurrentPlatform() {
    return Device::system() == Device::System::iphone ? GamePlatform::iOS : GamePlatform::Android;
}
