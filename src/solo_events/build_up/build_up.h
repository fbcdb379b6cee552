// The build-up event on the map: its button leads, after one download, to a garden that takes the map's place. From
// there the event's own levels are played, and they lead back there.
#pragma once
#include <functional>

#include "core/engine.h"

class BuildupEventDownloaderScript;
class OtherPopup;

class BuildupEventController : public Single<BuildupEventController> {
  public:
    Ref<Node> UI_Objects;  // the whole screen; empty until the garden is first opened
    Ref<BuildupEventDownloaderScript> downloaderScript;
    Ref<OtherPopup> otherPopup;
    int cameraMotionCounter = 0;    // so many popups and animations hold the camera still
    bool isLoadingProcess = false;  // between map and garden

    void OnUIButton_Clicked();
    void OnBackToLevelScreen();
    Routine OpenBuildAreaForcely();  // after one of its levels, behind the loading screen
    void BlockCameraMovement();
    void UnblockCameraMovement(bool instantOff = false);
    void EventFinished();

  private:
    Routine SetUpBuildArea();
    void ShowBuildAreaScreen(bool show);
    Routine welcome();
    void InitiTutorials(std::function<void()> then);

    bool queueWaits_ = false;  // the map's own panels haven't had their turn
};

// Holds the garden's camera from `take` to `release`, or until it is gone, and no more than once.
class CameraHold {
  public:
    CameraHold() = default;
    CameraHold(const CameraHold&) = delete;
    ~CameraHold() { release(); }
    void take();
    bool release();  // false when it didn't hold
    bool holds() const { return bool(held_); }

  private:
    Ref<BuildupEventController> held_;
};
