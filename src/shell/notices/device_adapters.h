// What adapts the game to the device it runs on: room for a download, and graphics that a small memory can bear.
#pragma once
#include <functional>

#include "core/engine.h"

class IN_OUT_Pop;

// Told the result of every check.
struct IDeviceSpaceFullResultHandler {
    virtual ~IDeviceSpaceFullResultHandler() = default;
    virtual void OnDeviceSpaceFullResult(bool full) = 0;
};

// Lets a download begin only when there is room. Without, the player gets a popup that leads to the storage settings,
// and the download begins once there is room after all.
class DeviceSpaceFullDetector : public First<DeviceSpaceFullDetector> {
  public:
    bool isDontDestroyOnLoad = true;
    std::function<void(bool full)> actionToCallOnCheckOver, actionToCallOnFinalResultOver;
    double DownloadSpaceNeededInMB = 0, CurrentAvailableFreeSpaceInMB = 0;
    double TestAvailibleSpace = 100, TestDownloadSpace = 100;  // above 0 the first is taken for the free space

    // Calls back with false, and only when there is room.
    void CheckDeviceSpaceFull(double downloadSpaceNeededInMB, std::function<void(bool full)> onDiskSizeAvailable);
    void ReCheckDeviceSpaceFull(std::function<void(bool full)> onCheckOver);
    void FetchFreeSpace();

    void onWake() override;

  private:
    void check();
};

class DeviceSpaceFullPopupCallHandler : public Component, public IDeviceSpaceFullResultHandler {
  public:
    void OnDeviceSpaceFullResult(bool full) override;
};

class DeviceSpaceFullPopupUI : public First<DeviceSpaceFullPopupUI> {
  public:
    Ref<IN_OUT_Pop> popUpDetector;
    Ref<Node> loadingDetectorObject;

    void OnOpenPopup();
    void OnClosePopUp();
    void OnClosePopUpCompletely();
    void SetPopUp(bool shown);
    void SetLoading(bool shown);
    void OnClosePopUpAndCheckForDeviceSpace();
    void CheckForDeviceSpaceResult(bool full);
    void OnButtonClick_Ok();
    void OpenAndroidSetting();

    void onWake() override;

  private:
    Subscriptions listening_;
};

class DeviceGraphicsSetup : public Component {
  public:
    int deviceMem = 0, deviceMemNeeded = 0;  // MB
    int returnMem() const;
    void callMethod();
    void onStart() override;
};
