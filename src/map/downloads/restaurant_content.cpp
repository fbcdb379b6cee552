/*
 * Turns restaurant numbers into bundle names and addresses, works out which are missing, and
 * fetches, opens and measures them in routines that wait frame by frame. A restaurant's download
 * goes through the general one and, when it succeeds, writes the two marks that later decide
 * whether it is missing or outdated. The loaders check the cached bundle first and fetch only when
 * it isn't whole, then answer through a callback. Sizes are asked from the server one after
 * another.
 */
#include "map/downloads/restaurant_content.h"

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/event_restaurant.h"
#include "core/state/progress.h"
#include "map/downloads/content_updates.h"
#include "platform/doors/device.h"
#include "platform/draw/draw.h"

std::string AssetBundleLink::GetAndroidBundleLink() {
    const char* forTesters = CheckQOR_STORE::IsTester() ? std::getenv("BRISOLO_TEST_CONTENT") : nullptr;
    return forTesters ? forTesters : Bundles::server();
}

std::string AssetBundleDownloader::NameOf(int restaurant) {
    return restaurant == EventRestaurant::number ? buildEvent : "truck" + std::to_string(restaurant);
}

// The name is appended as it is, so the base link has to bring its own closing separator.
std::string AssetBundleDownloader::GetURL(const std::string& bundle) {
    bool iPhone = PlatformDetector::CurrentPlatform() == GamePlatform::iOS;
    return (iPhone ? AssetBundleLink::GetiOSBundleLink() : AssetBundleLink::GetAndroidBundleLink()) + bundle;
}

// Looks only at whether the restaurant is there, not at its version: a cached bundle without the
// current version's mark is on the device here, yet missing for IsMissing.
bool isRestaurantOnDevice(int restaurant) {
    return restaurant <= TrucksLevelMaintain::TrucksAvailableInLocal() ||
           AssetBundleDownloader::IsAvailableInLocal(restaurant);
}

// A bundle that the server doesn't list is never missing. One that is listed and cached still is,
// until DownloadTruck has set the mark for the current version.
bool AssetBundleDownloader::IsMissing(int restaurant) {
    return IsOnServer(restaurant) &&
           !(IsAvailableInLocal(restaurant) && DBKeys::IsNewTruck_Bundle_Download_OnCurrentVersion(restaurant));
}
std::vector<int> AssetBundleDownloader::Missing() {
    std::vector<int> missing;
    for (int restaurant = 1; restaurant <= numbering().TruckLength(); ++restaurant)
        if (IsMissing(restaurant)) missing.push_back(restaurant);
    return missing;
}

// ------------------------------------------------------------------ Fetching and opening

Routine AssetBundleDownloader::Download(std::string bundle, Ref<Picture> fillImage, std::function<void(float)> progress,
                                        std::function<void(Outcome)> result) {
    // Remembered at the start, because fillImage is tested again at each step. Should the picture
    // go away meanwhile, progress is still told and being offline still ends the wait.
    const bool watched = bool(fillImage);
    auto show = [&](float share) {
        if (fillImage) fillImage->setFillAmount(share);
        if (watched && progress) progress(share);
    };
    BundleFetch fetch(GetURL(bundle));
    // A watched download also stops waiting when the device goes offline. The fetch hasn't ended
    // then, so its outcome isn't read and the result is told as failed.
    while (!fetch.ended() && (!watched || Device::online())) {
        show(fetch.progress());
        co_await nextFrame();
    }
    // Any fetch that has ended fills the bar, whatever its outcome; one cut off by going offline
    // leaves the bar where it was.
    if (fetch.ended()) show(1);
    if (result) result(fetch.ended() ? fetch.outcome() : Outcome::failed);
}

Routine AssetBundleDownloader::DownloadTruck(int restaurant, Ref<Picture> fillImage,
                                             std::function<void(float)> progress, std::function<void(Outcome)> result) {
    CurrentDownloadingTruck = restaurant;
    // The callback can capture by reference because this routine waits for Download, which keeps
    // its parameters alive until then.
    co_await Download(NameOf(restaurant), fillImage, progress, [&](Outcome outcome) {
        DebugClass::DebugNormalMessage("Truck-" + std::to_string(restaurant) +
                                       " Download Result: " + (outcome == Outcome::done ? "True" : "False"));
        if (outcome == Outcome::done) {
            // Both marks are written only on success and before result is called, so a list
            // refreshed from there already sees the restaurant as fetched.
            TruckUpdateCheck::StoreVersion(restaurant);
            DBKeys::SetNewTruck_Bundle_Download_OnCurrentVersion(restaurant);
        }
        // Another download may have started since. If 7 starts, then 9, and 7 ends first, the 9
        // has to stay.
        if (CurrentDownloadingTruck == restaurant) CurrentDownloadingTruck = 0;
        if (result) result(outcome);
    });
}

// Fetches through Download and not DownloadTruck, so no version is stored and
// CurrentDownloadingTruck keeps its value. The fetch's outcome goes to nobody; the answer comes
// from asking the cache once more.
Routine AssetBundleDownloader::LoadFromCache(std::string bundle, std::function<void(bool)> answer) {
    Task<bool> whole = Bundles::isWhole(bundle);
    co_await until([&whole] { return whole.done(); });
    if (!whole.result()) co_await Download(bundle, {}, {}, {});
    answer(Bundles::cached(bundle));
}

Routine AssetBundleDownloader::LoadFromCacheTruck(int restaurant, Ref<Node> parent, std::function<void(Node*)> answer) {
    co_await LoadFromCache(NameOf(restaurant), [&](bool there) {
        // The parent is tested after the wait, since it may have gone during a long fetch; the
        // answer is then null even though the bundle is there.
        answer(there && parent ? copyTemplate("TruckSpawner/" + std::to_string(restaurant), parent.get()) : nullptr);
    });
}

Routine AssetBundleDownloader::LoadFromCacheTruckUpgrades(int restaurant,
                                                          std::function<void(const std::vector<ItemMaster>&)> answer) {
    co_await LoadFromCache(NameOf(restaurant), [&](bool there) {
        // The list lives only for this callback, so a receiver has to copy what it wants to keep.
        // It stays empty when the bundle didn't come.
        std::vector<ItemMaster> items;
        if (there) guarded("LoadFromCacheTruckUpgrades Error", [&] { items = loadItems(restaurant); });
        answer(items);
    });
}

// ------------------------------------------------------------------ Sizes

Routine MyAssetBundleFileSize::GetFileSize(std::string url, std::function<void(int64_t)> bytes) {
    auto asked = Bundles::askSize(url)->answer();
    co_await until([&asked] { return asked.done(); });
    const WebAnswer& answer = *asked.result();
    if (!answer.ok()) DebugClass::DebugNormalMessage("Error While Getting Length: " + answer.problem);
    bytes(answer.ok() ? answer.contentLength() : -1);
}

// 12,345,678 bytes become 12.345678 megabytes; a failed answer of -1 byte becomes -0.000001, which
// is why callers round or clamp it.
Routine MyAssetBundleFileSize::GetSingleFileSize(int restaurant, std::function<void(float)> megabytes) {
    co_await GetFileSize(AssetBundleDownloader::GetURL(restaurant),
                         [&](int64_t bytes) { megabytes(float(bytes) / 1e6f); });
}

// The list is taken once, before the first question. Each size is rounded before it is added, so
// 12.345678 counts as 12.35, and a failed one adds nothing but still raises the count. With
// nothing missing, soFar isn't called at all.
Routine MyAssetBundleFileSize::GetAllAreaSize(std::function<void(float, int)> soFar) {
    float total = 0;
    int count = 0;
    for (int restaurant : AssetBundleDownloader::Missing())
        co_await GetSingleFileSize(restaurant,
                                   [&](float size) { soFar(total += GameUtilities::RoundToDigits(size, 2), ++count); });
}
