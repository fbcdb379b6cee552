#include "core/services/tester_mode.h"

#include "platform/doors/device.h"

GamePlatform PlatformDetector::CurrentPlatform() {
    return Device::system() == Device::System::iphone ? GamePlatform::iOS : GamePlatform::Android;
}

void ReporterController::onStart() {
    if (!Reporter) Reporter = Scenes::find("Reporter");
    if (Reporter && !CheckIsTester()) Reporter->destroy();
}
