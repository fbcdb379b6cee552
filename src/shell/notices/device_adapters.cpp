/*
 * Checks for storage room before a download and lowers the graphics on small memory. The detector
 * keeps the wanted size and the caller's callback, so a later recheck can still start the
 * download. When storage is full, the handler on the detector's node opens the popup, whose button
 * asks for a recheck and leads to the storage settings.
 */
#include "shell/notices/device_adapters.h"

#include "core/services/debug_log.h"
#include "platform/doors/device.h"
#include "shell/widgets/in_out_popup.h"

// ------------------------------------------------------------------ Room for a download

void DeviceSpaceFullDetector::onWake() {
    if (Instance != this) return node().destroy();
    if (isDontDestroyOnLoad) Scenes::keep(node());
}

void DeviceSpaceFullDetector::CheckDeviceSpaceFull(double downloadSpaceNeededInMB,
                                                   std::function<void(bool)> onDiskSizeAvailable) {
    actionToCallOnFinalResultOver = std::move(onDiskSizeAvailable);
    DownloadSpaceNeededInMB = downloadSpaceNeededInMB;
    // Cleared because a recheck may have left its own callback here. Without a handler on this
    // node, nobody is told of a full storage.
    actionToCallOnCheckOver = {};
    if (auto* handler = node().get<DeviceSpaceFullPopupCallHandler>())
        actionToCallOnCheckOver = [handler](bool full) { handler->OnDeviceSpaceFullResult(full); };
    check();
}

void DeviceSpaceFullDetector::ReCheckDeviceSpaceFull(std::function<void(bool)> onCheckOver) {
    actionToCallOnCheckOver = std::move(onCheckOver);
    check();
}

void DeviceSpaceFullDetector::FetchFreeSpace() {
    // A test value above 0 replaces the device's answer.
    CurrentAvailableFreeSpaceInMB = TestAvailibleSpace > 0 ? TestAvailibleSpace : Device::freeStorage();
}

void DeviceSpaceFullDetector::check() {
    FetchFreeSpace();
    // Equal counts as full: with 100 MB needed, 100 free is too little and 101 is enough.
    bool full = CurrentAvailableFreeSpaceInMB <= DownloadSpaceNeededInMB;
    DebugClass::DebugNormalMessage("OP 1 : " + std::to_string(CurrentAvailableFreeSpaceInMB) + " OP 2 : " +
                                   std::to_string(DownloadSpaceNeededInMB) + "Result : " + (full ? "True" : "False"));
    // Called through a copy, since the callee may set a new callback by a recheck while this one
    // runs.
    if (auto told = actionToCallOnCheckOver) told(full);
    if (auto goOn = actionToCallOnFinalResultOver; goOn && !full) goOn(false);
}

void DeviceSpaceFullPopupCallHandler::OnDeviceSpaceFullResult(bool full) {
    if (full && DeviceSpaceFullPopupUI::Instance) DeviceSpaceFullPopupUI::Instance->OnOpenPopup();
}

void DeviceSpaceFullPopupUI::onWake() {
    if (Instance != this) return node().destroy();
    listening_.add(Scenes::loaded(), [this](auto&) { SetPopUp(false); });  // it spoke of the scene before
}

void DeviceSpaceFullPopupUI::OnOpenPopup() {
    // The popup's node must be active before its animation starts.
    SetPopUp(true);
    popUpDetector->InAnimation();
    SetLoading(false);
}
void DeviceSpaceFullPopupUI::OnClosePopUp() { popUpDetector->OutEffectAnim(); }
void DeviceSpaceFullPopupUI::OnClosePopUpCompletely() {
    OnClosePopUp();
    SetLoading(false);
}
void DeviceSpaceFullPopupUI::SetPopUp(bool shown) { popUpDetector->node().setActive(shown); }
void DeviceSpaceFullPopupUI::SetLoading(bool shown) { loadingDetectorObject->setActive(shown); }

void DeviceSpaceFullPopupUI::OnClosePopUpAndCheckForDeviceSpace() {
    SetPopUp(false);
    SetLoading(true);
    // The check runs within this call, so the result has been handled when it returns. The final
    // callback stays the one from CheckDeviceSpaceFull.
    DeviceSpaceFullDetector::Instance->ReCheckDeviceSpaceFull([this](bool full) { CheckForDeviceSpaceResult(full); });
}
void DeviceSpaceFullPopupUI::CheckForDeviceSpaceResult(bool full) { full ? OnOpenPopup() : OnClosePopUpCompletely(); }

void DeviceSpaceFullPopupUI::OnButtonClick_Ok() {
    OnClosePopUpAndCheckForDeviceSpace();
    OpenAndroidSetting();
}
void DeviceSpaceFullPopupUI::OpenAndroidSetting() { Device::openSettings(Device::Settings::storage); }

// ------------------------------------------------------------------ Graphics

int DeviceGraphicsSetup::returnMem() const { return Device::memory(); }
void DeviceGraphicsSetup::onStart() {
    // Set at the start, so a value given by a template is overwritten.
    deviceMemNeeded = 2048;
    deviceMem = returnMem();
    callMethod();
}
void DeviceGraphicsSetup::callMethod() {
    // 2048 MB itself still gets the lowest setting, 0. Above that the quality is left as it is.
    if (deviceMem <= deviceMemNeeded) Device::setQuality(0);
}
