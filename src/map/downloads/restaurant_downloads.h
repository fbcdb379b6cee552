// The player's way to restaurants that don't ship with the app. None can be downloaded yet.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

// The popup that downloads all restaurants.
class AllTruckDownloaderPop : public Component {
  public:
    static inline Ref<AllTruckDownloaderPop> instance;
    bool isPopupOpen = false;
    void HidePop() {}
    void ShowPop() {}
};

// The settings' row that starts it and shows how far it is.
class SettingsDownloadAllTruck : public Component {
  public:
    static inline Ref<SettingsDownloadAllTruck> instance;
    virtual void ShowDownloadProgressIfStarted() = 0;
};

struct TruckDownloader {
    static void DownloadTruck(int restaurant, std::function<void()> closed);
};
// A newer version of a restaurant's content is there.
struct TruckUpdateCheck {
    static bool IsCurrentTruckUpdateAvailable(int /*restaurant*/) { return false; }
};

// A few words that pop up at a place and go again.
class DownloadAlreadyRunningPop : public Component {
  public:
    Ref<Label> Message;
    void InitMessage(const std::string& textKey);
    void onEnable() override;
};

// How far a download is.
class DownloadingPanelHandler : public Component {
  public:
    Ref<Label> PercentageText;
    Ref<Picture> Filler;
    void IncreaseGreenFiller(float share);
    void onEnable() override;
};
