/*
 * Runs bundle downloads as coroutines that take a shared job from DOWNLOADING to SUCCESS or
 * FAILED. Jobs for an area or a mini game stay in bundleDownloadProcesses while they run, so a
 * second request gets the running job back. Jobs with an address are not listed: the coroutine's
 * own pointer keeps them alive, and their caller watches isDone and the state.
 */
#include "map/spare/bundle_jobs.h"

#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "map/downloads/restaurant_content.h"
#include "platform/json.h"
#include "shell/notices/toast.h"

using enum DownloadProcessState;

void DownloadProcess::OnProgress(float share) {
    progress = share;
    if (onDownloadProgess) onDownloadProgess(share);
}

// ------------------------------------------------------------------ Areas and mini games

BundleDownloadManager::Job BundleDownloadManager::GetBundleDownloadProcess(int area, int miniGame) const {
    // The area goes first: for (3, 5) a job of area 3 matches and the mini game is not looked at.
    // For (-1, -1) nothing matches.
    for (const Job& job : bundleDownloadProcesses)
        if (area != -1 ? job->AreaNoToDownload == area : miniGame != -1 && job->MiniGameNoToDownload == miniGame)
            return job;
    return nullptr;
}

BundleDownloadManager::Job BundleDownloadManager::start(int area, int miniGame) {
    Job job = GetBundleDownloadProcess(area, miniGame);
    // A running job is returned even when offline; null means that none was running and none could
    // be started.
    if (job || isOffline()) return job;
    job = bundleDownloadProcesses.emplace_back(new BundleDownloadProcess{{}, area, miniGame});
    run(work(job));
    return job;
}

Routine BundleDownloadManager::work(Job job) {
    job->downloadProcessState = DOWNLOADING;
    co_await MyAssetBundleManager::GetAssetBundle(job);
    co_await nextFrame();
    co_await nextFrame();
    if (job->downloadProcessState == SUCCESS) onBundleDownloadComplete();
    // Whatever is still DOWNLOADING by now never reached an end of its own and counts as failed.
    if (job->downloadProcessState == DOWNLOADING) job->downloadProcessState = FAILED;
    std::erase(bundleDownloadProcesses, job);
}

// ------------------------------------------------------------------ One asset from an address

template void BundleDownloadManager::LoadFromAssetBundle<Json>(const std::string&, const std::string&,
                                                               const std::function<void(Json)>&);

bool BundleDownloadManager::IsLocallyCached(const std::string& url) { return Bundles::cached(Bundles::nameIn(url)); }

void BundleDownloadManager::GetFileSize(const std::vector<std::string>& urls, std::function<void(float)> total) {
    struct Sum {
        size_t awaited;
        int64_t bytes = 0;
    };
    // Shared by the callbacks, because they may answer after this method has returned. For files
    // of 1,500,000 and 500,000 bytes, the second answer brings awaited to 0 and total gets 2.0.
    auto sum = std::make_shared<Sum>(Sum{urls.size()});
    for (const std::string& url : urls) {
        DebugClass::DebugNormalMessage("Url : " + url);
        run(MyAssetBundleFileSize::GetFileSize(url, [sum, total](int64_t bytes) {
            sum->bytes += bytes;
            if (--sum->awaited == 0) total(float(sum->bytes) / 1e6f);
        }));
    }
}

static Routine fetch(std::shared_ptr<URLBundleDownloadProcess> job, std::function<bool()> online) {
    job->downloadProcessState = DOWNLOADING;
    auto isCached = [&] { return BundleDownloadManager::IsLocallyCached(job->downloadURL); };
    if (!isCached() && !online()) {
        showToast("Please Check your Internet Connection");
    } else if (!isCached()) {
        BundleFetch download(job->downloadURL);
        while (!download.ended() && online()) {
            job->OnProgress(download.progress());
            co_await nextFrame();
        }
        // The cache decides, not how the loop ended: a file that arrived just as the connection
        // dropped still counts.
        if (!isCached())
            DebugClass::DebugMessageWithColor(
                "Url Bundle Download Fail Reason : " + job->downloadURL + " didn't arrive", "red");
    }
    // The asset is read only once the bundle is cached, and the state is set before isDone, so
    // whoever waits for isDone finds the final state.
    job->downloadProcessState = isCached() && Resources::use(job->assetName, job->take) ? SUCCESS : FAILED;
    job->isDone = true;
}

// True says that the download was started, not that it succeeded.
bool BundleDownloadManager::start(std::shared_ptr<URLBundleDownloadProcess> job) {
    if (isOffline() || job->downloadURL.empty()) return false;
    run(fetch(std::move(job), [] { return !isOffline(); }));
    return true;
}

Routine MyAssetBundleManager::GetAssetBundleWithURL(std::shared_ptr<URLBundleDownloadProcess> job) const {
    // The flag is copied now, so changing it later does not affect a download under way.
    return fetch(std::move(job), [online = IsConnectedToInternet] { return online; });
}
