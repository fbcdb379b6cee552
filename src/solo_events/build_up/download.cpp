/*
 * Decides whether the event's bundle on the device can be used, and fetches it if not.
 * StartDownload runs DownloadEvent as a routine, which feeds the bar and the percentage, leaves
 * the outcome on view for a moment and then closes the panel. isDownloading spans that whole run:
 * it turns away a second start and keeps CloseDownloadPanel from doing anything until the routine
 * clears it.
 */
#include "solo_events/build_up/download.h"

#include "core/save/secure_store.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/restaurant_content.h"
#include "platform/text/text.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/popup.h"

using Downloader = BuildupEventDownloaderScript;
static constexpr const char* bundle = AssetBundleDownloader::buildEvent;

bool Downloader::IsUpdateAvailable() { return SPrefs::GetInt(updateVesionKey) != 0; }
void Downloader::UpdateVersion() { SPrefs::SetInt(updateVesionKey, 0); }
std::string Downloader::GetUrl() { return AssetBundleDownloader::GetURL(bundle); }

// One that an older version of the game has fetched may not fit this one.
bool Downloader::IsEventDownloaded() {
    if (!Bundles::cached(bundle)) return false;
    if (!IsUpdateAvailable() && !Bundles::outdated(bundle)) return true;
    // Asking is enough to drop a stale copy. The flag goes with it, or the copy fetched next would
    // be dropped in its turn.
    Bundles::drop(bundle);
    UpdateVersion();
    return false;
}

// In whole megabytes, of which a small download is one.
static std::string sizeInWords(int64_t bytes) {
    if (bytes < 0) return {};
    return withNumbers(words("Download Size : {0} MB"), {std::max(1, int(std::lround(double(bytes) / 1e6)))});
}

void Downloader::OpenDownloadPanel() {
    if (InternetConnection::IsInternetOff()) return InternetConnection::Instance->OpenNoInternetConnectionPanel();
    needTodownload->setActive(true);
    downloadRunning->setActive(false);
    // The flag is set before the size arrives, so reopening the panel meanwhile doesn't ask again.
    if (!std::exchange(isSizeNoted, true)) {
        sizeText->set(words("Loading..."));
        run(MyAssetBundleFileSize::GetFileSize(GetUrl(), [this](int64_t bytes) { sizeText->set(sizeInWords(bytes)); }));
    }
    anim->OpenPanel();
}

void Downloader::StartDownload() {
    if (std::exchange(isDownloading, true)) return;
    needTodownload->setActive(false);
    downloadRunning->setActive(true);
    run(DownloadEvent());
}

Routine Downloader::DownloadEvent() {
    using Outcome = AssetBundleDownloader::Outcome;
    // Counts as failed until `ended` says otherwise.
    Outcome outcome = Outcome::failed;
    const std::function<void(float)> progress = [this](float share) {
        const int percent = int(std::lround(share * 100));
        progressText->set((percent < 10 ? "0" : "") + std::to_string(percent) + "%");
    };
    const std::function<void(Outcome)> ended = [&outcome](Outcome how) { outcome = how; };
    co_await AssetBundleDownloader::Download(bundle, progressBar, progress, ended);
    if (outcome != Outcome::done) {
        progressBar->setFillAmount(0);
        progressText->set(words("The download failed. Please try again."));
    }
    co_await seconds(outcome == Outcome::done ? 1 : 2.5f);
    // Has to come before the call below, which does nothing while the flag is set.
    isDownloading = false;
    CloseDownloadPanel();
}

void Downloader::CloseDownloadPanel() {
    if (!isDownloading) anim->ClosePanel();
}
