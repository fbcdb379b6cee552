// The download panel: a picture of the garden, and below it the offer or the bar.
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "solo_events/build_up/download.h"

BuildupEventDownloaderScript& addBuildUpDownload(Node& node) {
    auto& download = node.attach<BuildupEventDownloaderScript>();
    download.anim = node.attach<PopOpenCloseAnim>();
    // The panel's own way out goes through CloseDownloadPanel, so it is refused while the bundle
    // is being fetched.
    Node& panel = buildPopupPanel(*download.anim, words("BuildUpArea"), "purple", {600, 490},
                                  [&download] { download.CloseDownloadPanel(); });
    addPicture(panel, "events/build_up/banner", {0, 90}).node().toBack();
    addLabel(panel, words("Cook under the stars and bring an old garden back to life!"), style::body(24), {0, -66},
             {520, 68});

    // The offer and the bar share one place: both have a line of text at -128. OpenDownloadPanel
    // shows the offer and StartDownload swaps it for the bar, so they mustn't be active together.
    Node& offer = panel.add("Offer");
    download.needTodownload = offer;
    download.sizeText = addLabel(offer, {}, style::caption(20), {0, -128}, {440, 30});
    addAction(
        offer, "DownloadGarden", words("Download"), "green", {0, -210}, {270, 80},
        [&download](Button&) { download.StartDownload(); }, "download");

    Node& running = panel.add("Running");
    download.downloadRunning = running;
    download.progressBar = addBar(running, "green", {0, -172}, 440);
    // Empty until the first progress report; a failure later puts its message in the same line.
    download.progressText = addLabel(running, {}, style::body(22), {0, -128}, {500, 32});
    return download;
}
