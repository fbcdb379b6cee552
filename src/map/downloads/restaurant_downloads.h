// The player's way to one restaurant that doesn't ship with the app: the choice between it and all the rest, the check
// for room, and the bar that shows it coming. After the last key of a restaurant the next one comes by itself.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
class Picture;
}  // namespace engine

struct TruckDownloader {
    // Opens the choice. `closed` is called when the player leaves it without choosing.
    static void DownloadTruck(int restaurant, std::function<void()> closed = {}, bool forMissMatched = false);
    static void CheckForAutoDownload();  // when a level is won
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

class DownloadSmallChoicePop : public First<DownloadSmallChoicePop> {
  public:
    static inline float AllTruckFileSize = 0, CurrentTruckFileSize = 0;  // megabytes
    static inline int TotalAreasToDownload = 0;

    Ref<PopOpenCloseAnim> Panel, PanelForMissMatched, FillerPanel;  // the second: it has to be fetched again
    Ref<DownloadingPanelHandler> downloadingpanelHandler;
    Ref<Label> ThisTruckText, AllTruckText, MissMatchedText;  // their sizes
    std::vector<Ref<Picture>> places;                         // show the restaurant
    std::function<void()> closeButtonClickAction;
    int TruckIndex = 0;

    void OpenPanel(int restaurant) { open(*Panel, restaurant); }
    void OpenPanelMissMatched(int restaurant) { open(*PanelForMissMatched, restaurant); }
    void ThisTruckDownload();
    void AllTruckDownload();
    void ClosePanel();
    void CancelDownload();

    void onWake() override;
    void onStart() override;
    void onDestroy() override;

  private:
    void open(PopOpenCloseAnim& panel, int restaurant);
    void CheckForDiskSpaceAndStartDownload(double megabytes, std::function<void()> action);
    void StartDownload(int restaurant);
    void CloseFillerPanel();
    RoutineHandle downloading_;
};

// What the single download and that of all restaurants share.
std::string percentText(float share);  // "12.3%"
std::string hundredths(float number);  // "0.50"
void tellOfFailedDownload(bool noRoom);
void refreshRestaurantList();
