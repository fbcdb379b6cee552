// Keeps the save and the downloaded restaurants in step: a kitchen's record of upgrades begins when its items are
// there, and the downloads go with the save.
#include "accounts/saved_keys.h"
#include "core/save/progress_records.h"
#include "core/services/web_cache.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "map/downloads/content_updates.h"
#include "map/downloads/restaurant_content.h"
#include "map/upgrades/kitchen_upgrades.h"

// Ties the downloaded restaurants to the save through static listeners. When an upgrade record is
// missing and the restaurant is on the device, a routine reads its item ids from the cache,
// creates the record and sets up the upgrade screen if it shows that restaurant. When the save is
// emptied, the downloads are dropped. A template gathers the download components on one node.
static const SavedKeys saved{{{DBKeys::ForceFullyTruck_, SavedKey::player}}};

static Routine createUpgradeRecord(int restaurant) {
    std::vector<std::string> items;
    auto keep = [&items](const std::vector<ItemMaster>& found) {
        for (const ItemMaster& item : found) items.push_back(item.ItemID);
    };
    co_await AssetBundleDownloader::LoadFromCacheTruckUpgrades(restaurant, keep);
    GameDataSave::instance->CreateUpgrades(restaurant, items);
    // The load may take several frames, so the current restaurant is compared only after it.
    // Without items the screen is left alone.
    if (!items.empty() && UpgradeController::instance && AlwaysAliveScript::instance->CurrentTruckIndex() == restaurant)
        UpgradeController::instance->InitializeUpgrades(restaurant, true);
}

static const Listening recordMissing = GameDelegates::onUpgradeRecordMissing.add([](int restaurant) {
    if (AssetBundleDownloader::IsAvailableInLocal(restaurant))
        GameDataSave::instance->run(createUpgradeRecord(restaurant));
});
static const Listening saveEmptied = GameDelegates::onSaveEmptied.add(Bundles::dropAll);

static void buildDownloads(Node& node) {
    Bundles::useCache();
    Scenes::keep(node);
    node.attach<TruckReDownload>();
    node.attach<DownloadImageCacher>();
    node.attach<DownloadTextCacher>();
}
static const TemplateDefinition downloads{"Services/Downloads", buildDownloads};
