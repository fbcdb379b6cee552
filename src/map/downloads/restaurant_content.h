// Restaurants from the sixth on don't ship with the app: each is a bundle on the content server, named "truck" and its
// number. This is how the game names, fetches and opens them; what the player sees of it is in restaurant_downloads.h.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/item_table.h"
#include "platform/doors/bundles.h"

namespace engine {
class Picture;
}

// Bundles are data, the same on every platform.
struct AssetBundleLink {
    static std::string GetAndroidBundleLink();  // a tester's build takes BRISOLO_TEST_CONTENT where that is set
    static std::string GetiOSBundleLink() { return Bundles::server(); }
};

struct AssetBundleDownloader {
    using Outcome = BundleFetch::Outcome;
    static constexpr const char* buildEvent = "truckbuildevent";
    static inline int CurrentDownloadingTruck = 0;  // the one started last

    static std::string NameOf(int restaurant);
    static std::string GetURL(const std::string& bundle);
    static std::string GetURL(int restaurant) { return GetURL(NameOf(restaurant)); }
    static bool IsAvailableInLocal(int restaurant) { return Bundles::cached(NameOf(restaurant)); }
    static bool IsOnServer(int restaurant) { return Bundles::size(NameOf(restaurant)) > 0; }
    static bool IsMissing(int restaurant);  // on the server, and not here, or not as this version wants it
    static std::vector<int> Missing();

    // Without a fill image it goes on in the background: no progress is told, and being offline is not looked out for.
    // Stopping the routine gives the download up.
    static Routine Download(std::string bundle, Ref<Picture> fillImage, std::function<void(float)> progress,
                            std::function<void(Outcome)> result);
    static Routine DownloadTruck(int restaurant, Ref<Picture> fillImage, std::function<void(float)> progress,
                                 std::function<void(Outcome)> result);

    // The loaders fetch a bundle that is missing or damaged; when that fails they answer with false, none or nothing.
    static Routine LoadFromCache(std::string bundle, std::function<void(bool)> answer);
    static Routine LoadFromCacheBuildEvent(std::function<void(bool)> answer) {
        return LoadFromCache(buildEvent, std::move(answer));
    }
    static Routine LoadFromCacheTruck(int restaurant, Ref<Node> parent, std::function<void(Node* kitchen)> answer);
    static Routine LoadFromCacheTruckUpgrades(int restaurant,
                                              std::function<void(const std::vector<ItemMaster>&)> answer);
};

// Asks the server. A megabyte is a million bytes; an answer that fails counts as -1 byte.
struct MyAssetBundleFileSize {
    static Routine GetFileSize(std::string url, std::function<void(int64_t)> bytes);
    static Routine GetSingleFileSize(int restaurant, std::function<void(float)> megabytes);
    static Routine GetAllAreaSize(
        std::function<void(float megabytes, int count)> soFar);  // after each missing restaurant
};

bool isRestaurantOnDevice(int restaurant);
