/*
 * Decides whether a restaurant's bundle is stale by comparing a number in the save with a built-in
 * table and by asking Bundles about the cached file; either is enough. The restaurant's card asks
 * this for its badge, and first brings the stored number up to date where nothing is cached.
 * Separately, a purge at start can clear old bundles, and a marker in the save keeps it from being
 * repeated.
 */
#include "map/downloads/content_updates.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "map/downloads/restaurant_content.h"
#include "platform/doors/device.h"
#include "platform/doors/stand_in.h"

// Restaurants 3, 9, 22 and 28 expect version 1, the others 0. A stored 0 therefore makes 9
// outdated, while 8 then depends on Bundles alone.
int TruckUpdatesData::VersionOf(int restaurant) {
    return std::ranges::count(std::array{3, 9, 22, 28}, restaurant) ? 1 : 0;
}

static std::string versionKey(int restaurant) {
    return TruckUpdateCheck::UpdateVersionString + std::to_string(restaurant);
}

// The stored number is tested for being different, not smaller, so one above the table's counts as
// outdated too.
bool TruckUpdateCheck::IsOutdated(int restaurant) {
    return SPrefs::GetInt(versionKey(restaurant)) != TruckUpdatesData::VersionOf(restaurant) ||
           Bundles::outdated(AssetBundleDownloader::NameOf(restaurant));
}
void TruckUpdateCheck::StoreVersion(int restaurant) {
    MyDB::SETDATA(versionKey(restaurant), TruckUpdatesData::VersionOf(restaurant));
}
bool TruckUpdateCheck::IsCurrentTruckUpdateAvailable() {
    return newestRestaurant() > 2 && IsOutdated(newestRestaurant());
}

void UpdateTruckDownload::InitAll(int restaurant, bool locked) {
    const bool cached = AssetBundleDownloader::IsAvailableInLocal(restaurant);
    // What isn't here will be fresh when it comes.
    if (!cached && TruckUpdateCheck::IsOutdated(restaurant)) TruckUpdateCheck::StoreVersion(restaurant);
    // The badge needs an outdated bundle, while the button below shows for any cached restaurant
    // that isn't locked.
    UpdateAvailableObj->setActive(cached && !locked && TruckUpdateCheck::IsOutdated(restaurant));
    UpdateButton->setActive(cached && !locked);
}

static constexpr int settled = 2;

void TruckReDownload::onStart() { Purge(Device::appVersion()); }

// Reads the characters at places 0, 2 and 4 as one number: "1.8.3" gives 183, which still passes
// the limit, and "1.8.4" gives 184, which doesn't.
void TruckReDownload::Purge(const std::string& appVersion) {
    constexpr int lastEarlyVersion = 183;
    int code = 0;
    if (appVersion.size() < 5 || !readNumber(std::string{appVersion[0], appVersion[2], appVersion[4]}, code))
        return DebugClass::DebugMessageWithColor("'" + appVersion + "' is no version like 1.8.3", "red");
    if (SPrefs::GetInt(ReDownloadKey) >= settled) return;
    // Marked before the last checks, so a newer app or a cache without restaurant 8 is settled as
    // well. A version that can't be read returns earlier and is looked at again next time.
    SPrefs::SetInt(ReDownloadKey, settled);
    if (code > lastEarlyVersion || !AssetBundleDownloader::IsAvailableInLocal(8)) return;
    for (int restaurant = 2; restaurant <= 32; ++restaurant) Bundles::drop(AssetBundleDownloader::NameOf(restaurant));
}

// A save begun anew has an empty cache: what it fetches is not from those versions.
static const Listening emptied =
    GameDelegates::onSaveEmptied.add([] { SPrefs::SetInt(TruckReDownload::ReDownloadKey, settled); });
