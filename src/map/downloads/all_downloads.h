// Fetching every missing restaurant in one go, for a player who will be without a network. A small card shows the run
// on the map and lives through the scenes; a row of the settings starts it too, and tells how much is left.
#pragma once
#include "core/engine.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

// While there is one, the run goes on.
class AllTruckDownloaderPop : public First<AllTruckDownloaderPop> {
  public:
    static inline bool isDownloadProcessDone = false;  // the last run has left nothing missing
    static inline int DownloadedTrucks = 0, TotalTrucksToDownload = 0;
    static inline float truckDownloadSizeWhenStartedDownloading = -1;  // megabytes; -1 without a run

    Ref<Node> Panel;
    Ref<Picture> MyFiller;
    Ref<Label> ProgressText, TruckNameText;
    bool isPopupOpen = false;

    static void Start();  // unless it runs
    void HidePop();
    void OpenPop();
    void DestroyPop();  // gives up what is not fetched yet

    void onWake() override;

  private:
    Routine fetchAll();
    void arrived(int restaurant);
    void OnDownloadFailed(bool noRoom);
    RoutineHandle run_;
};

class SettingsDownloadAllTruck : public Single<SettingsDownloadAllTruck> {
  public:
    Ref<Picture> Filler;
    Ref<Label> DownloadCaption, DownloadSize;
    Ref<Node> DownloadIcon;
    Ref<Node> offer, progress;  // a button, and in its place how far the run is
    bool NoDownloadLeft = false;

    static float CalculateRemaningTruckDownloadSize();  // megabytes, without asking the server
    void ShowDownloadProgressIfStarted();
    void DownloadAllTruckFromSettings();  // its button

    void onEnable() override { ShowDownloadProgressIfStarted(); }

  private:
    void showSize();
    void showRun(bool shown);
    void AllDownloadedView();
    Routine StartDownloadButtonProgress();
    RoutineHandle polling_;
};

// 300 x 64, for the settings.
void addDownloadAllRow(Node& page);
