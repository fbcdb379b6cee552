// The build-up event's kitchen and garden don't ship with the game. This panel tells their size, fetches them with a
// bar, and says how that went.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}

class BuildupEventDownloaderScript : public Component {
  public:
    static constexpr const char* updateVesionKey = "BuilupEventUpdateVersion";  // not 0: it must come again
    Ref<PopOpenCloseAnim> anim;
    Ref<Node> needTodownload, downloadRunning;
    Ref<Picture> progressBar;
    Ref<Label> progressText, sizeText;

    static bool IsEventDownloaded();
    static bool IsUpdateAvailable();
    static void UpdateVersion();
    static std::string GetUrl();

    void OpenDownloadPanel();
    void StartDownload();
    void CloseDownloadPanel();  // not while it downloads

  private:
    Routine DownloadEvent();
    bool isSizeNoted = false, isDownloading = false;
};

BuildupEventDownloaderScript& addBuildUpDownload(Node& node);
