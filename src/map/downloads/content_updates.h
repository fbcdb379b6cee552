// A restaurant on the server may be newer than the one that the player has. The app knows which version it expects, the
// save which one was fetched; where they differ the restaurant's card shows a badge, and a tap fetches it again.
#pragma once
#include "core/engine.h"

struct TruckUpdatesData {
    static int VersionOf(int restaurant);
};

struct TruckUpdateCheck {
    static constexpr const char* UpdateVersionString = "UpdateVersionString";
    static bool IsOutdated(int restaurant);
    static void StoreVersion(int restaurant);
    static bool IsCurrentTruckUpdateAvailable();  // for the newest restaurant
};

// On a restaurant's card.
class UpdateTruckDownload : public Component {
  public:
    Ref<Node> UpdateAvailableObj, UpdateButton;  // the badge; fetches it again without one
    void InitAll(int restaurant, bool locked);
    bool IsAvailableTruckUpdate() const { return UpdateAvailableObj->activeSelf(); }
};

// Drops, once, what the app's versions up to 1.8.3 have left in the cache.
class TruckReDownload : public Component {
  public:
    static constexpr const char* ReDownloadKey = "ReDownloadKey";
    static void Purge(const std::string& appVersion);
    void onStart() override;
};
