// A general manager of bundle downloads. Nothing in the game starts a job yet, and there are no bundles of areas or
// mini games: those jobs always fail.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/doors/bundles.h"
#include "platform/json_fwd.h"
#include "platform/resources.h"

enum class DownloadProcessState { NONE, DOWNLOADING, FAILED, SUCCESS };

struct DownloadProcess {
    DownloadProcessState downloadProcessState = DownloadProcessState::NONE;
    float progress = 0;
    std::function<void(float)> onDownloadProgess;
    void OnProgress(float share);
};

struct BundleDownloadProcess : DownloadProcess {
    int AreaNoToDownload = -1, MiniGameNoToDownload = -1;  // one of them is set
};

// One JSON asset of the bundle at an address.
struct URLBundleDownloadProcess : DownloadProcess {
    std::string downloadURL, assetName;
    std::function<void(const Json&)> take;  // throws when it is of another type
    bool isDone = false;
};
template <class T>
struct TypedBundleDownloadProcess : URLBundleDownloadProcess {
    std::optional<T> bundleLoadResult;
};

class BundleDownloadManager : public First<BundleDownloadManager> {
  public:
    using Job = std::shared_ptr<BundleDownloadProcess>;
    static inline Signal<> onBundleDownloadComplete;
    std::vector<Job> bundleDownloadProcesses;

    void CheckForDownloadArea(int area) { start(area, -1); }
    void CheckForDownloadMiniGame_Data(int miniGame) { start(-1, miniGame); }
    Job CheckForDownloadMiniGame_MetaData(int miniGame) { return start(-1, miniGame); }
    Job GetBundleDownloadProcess(int area, int miniGame) const;
    bool IsAreaBundleDownloadInProcess(int area) const {
        return !GetBundleDownloadProcess(area, -1);
    }  // true: there is none

    static bool IsLocallyCached(const std::string& url);
    static bool IsEncounteredError(const WebAnswer& answer) { return !answer.ok(); }
    void GetFileSize(const std::vector<std::string>& urls, std::function<void(float megabytes)> total);

    // None when offline or without an address. Callers include platform/json.h.
    template <class T>
    std::shared_ptr<TypedBundleDownloadProcess<T>> CheckForDownloadFromURL(std::string url, std::string assetName) {
        auto job = std::make_shared<TypedBundleDownloadProcess<T>>();
        job->downloadURL = std::move(url);
        job->assetName = std::move(assetName);
        job->take = [result = &job->bundleLoadResult](const auto& asset) { *result = asset.template get<T>(); };
        return start(job) ? job : nullptr;
    }

    // Hands over one asset of a bundle that is on the device. Callers include platform/json.h.
    template <class T>
    static void LoadFromAssetBundle(const std::string& assetBundle, const std::string& assetName,
                                    const std::function<void(T)>& actionToCallOnLoadOver) {
        if (Bundles::cached(assetBundle) && actionToCallOnLoadOver)
            Resources::use(assetName, [&](const auto& asset) { actionToCallOnLoadOver(asset.template get<T>()); });
    }

  private:
    Job start(int area, int miniGame);
    bool start(std::shared_ptr<URLBundleDownloadProcess> job);
    Routine work(Job job);
};

class MyAssetBundleManager : public First<MyAssetBundleManager> {
  public:
    bool IsConnectedToInternet = false;  // as the scene says, not the device

    static Routine GetAssetBundle(std::shared_ptr<BundleDownloadProcess>) { co_return; }
    Routine GetAssetBundleWithURL(std::shared_ptr<URLBundleDownloadProcess> job) const;
};
