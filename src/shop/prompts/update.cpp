/*
 * Finds out whether the store has a newer version or the game has just been updated, and pays the
 * gifts in the second case. joinQueue runs CheckForGameUpdate, and a yes puts the panel in the
 * queue; OpenPanel then shows the way to the store or the gifts. Two saved versions, the last one
 * seen and the last one paid, decide what wasUpdated says, and pay moves both. The store's answer
 * is fetched ahead into asked, which a check reads and then renews.
 */
#include "shop/prompts/update.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/reward_lists.h"
#include "core/state/wanted.h"
#include "core/telemetry/ads.h"
#include "platform/doors/device.h"
#include "platform/doors/sharing.h"
#include "shell/external_links.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/claim.h"
#include "shop/ads_provider.h"

// Every device is updated by itself, but the gifts come once.
static constexpr const char *lastUpdateVersion = "lastUpdateVersion", *paidVersion = "UpdateGiftsOfVersion";
static const SavedKeys savedGifts{{{paidVersion, SavedKey::latest, SavedKey::text}}};

static bool wasUpdated() {
    // With nothing saved the default is the running version, so a new install is no update. With A
    // saved and B running it is one, unless B is already the version paid for.
    const std::string now = Device::appVersion();
    return SPrefs::GetString(lastUpdateVersion, now) != now && SPrefs::GetString(paidVersion) != now;
}
static void storeVersion() { SPrefs::SetString(lastUpdateVersion, Device::appVersion()); }

// ------------------------------------------------------------------ The check

static bool asksTheStore() {
    return !InternetConnection::IsInternetOff() && PlatformDetector::CurrentPlatform() == GamePlatform::Android;
}

// The store is asked ahead of time, during the launch and at each check for the next, so that no map waits for it.
static std::optional<Task<Sharing::Update>> asked;
static void askAhead() {
    // When the store can't be asked, asked stays as it was and may be empty.
    if (asksTheStore()) asked = Sharing::checkForUpdate();
}
static const TemplateDefinition early{"Services/UpdateCheck", [](Node&) { askAhead(); }};

bool UpdateCheckFirst::CheckIfNeedToInstantiatePanelForClaim() {
    // openByItself hands this to OpenPanel, so a yes from an earlier check has to be cleared
    // before the gifts are considered.
    OpenStatus = false;
    if (!SPrefs::HasKey(lastUpdateVersion)) storeVersion();
    return wasUpdated();
}

Routine UpdateCheckFirst::CheckForGameUpdate(std::function<void(bool)> isDue) {
    constexpr double patience = 3;  // seconds
    if (CheckQOR_STORE::IsTester()) co_return isDue(false);
    // Without the store just the comparison of saved versions is left, which can bring the gifts
    // but no news of a newer version.
    if (!asksTheStore()) co_return isDue(CheckIfNeedToInstantiatePanelForClaim());
    // Nothing was asked ahead if, for example, the device was offline during the launch.
    if (!asked) askAhead();
    // A copy, because askAhead puts another request into asked while this one is still being read.
    const Task<Sharing::Update> request = *asked;
    const double end = realTime() + patience;
    co_await until([&] { return request.done() || realTime() > end; });
    // The slow request stays in asked, so the next check can use its answer.
    if (!request.done()) co_return isDue(false);
    askAhead();
    OpenStatus = request.result().available;
    // A newer version goes before the gifts, and a request that failed opens nothing. The order
    // matters: CheckIfNeedToInstantiatePanelForClaim clears OpenStatus, so it must not run once
    // that is true.
    isDue(OpenStatus || (request.result().answered && CheckIfNeedToInstantiatePanelForClaim()));
}

static Routine joinQueue() {
    auto update = UpdateCheckFirst::instance;
    if (!update) co_return;
    std::function<void(bool)> answer = [](bool due) {
        if (due) UiPanelOpener::Instance->InsertInQueue(UpdateCheckFirst::instance.get());
    };
    co_await update->CheckForGameUpdate(answer);
}
static const InTurn updateTurn{UiPanelOpener::lookups, 10, joinQueue};

// ------------------------------------------------------------------ The panel

void UpdateChecker::OpenPanel(bool isUpdateFound) {
    if (!SPrefs::HasKey(lastUpdateVersion)) storeVersion();  // from now on an update brings the gifts
    Wanted::noLevelPopup();
    // A newer version in the store hides gifts that are due; they can still be claimed later.
    fill(!isUpdateFound && wasUpdated());
    if (auto& numbers = TrucksLevelMaintain::instance) numbers->DeleteAllMissMatchedPref();
}

void UpdateChecker::OpenGooglePlaystore() { openPage(ExtentionMethods::GetRateUsLink()); }

std::vector<RewardDataType> UpdateChecker::rewards(bool doubled) {
    std::vector<RewardDataType> list;
    readShopData("shop", "updateRewards", [&](const Json& amounts) { list = readRewards(amounts); });
    for (RewardDataType& reward : list) reward.Amount *= doubled ? 2 : 1;
    return list;
}

void UpdateChecker::pay(bool doubled) {
    // The plain and the doubled claim share one name for each version. They differ in the amounts,
    // the text for the record and everyClock.
    claim(*this, {.name = forThreeWeeks("update " + Device::appVersion()),
                  .rewards = rewards(doubled),
                  .header = "Update Rewards!",
                  .granted = std::string("lastUpdateVersion_") + (doubled ? "DoubleWatchAd_" : "") +
                             Device::appVersion() + "_" + GameUtilities::GetDataEntryDateString(),
                  .due = wasUpdated,
                  .mark =
                      [] {
                          // Either of the two writes is enough to make wasUpdated false, so
                          // neither button is due again for this version.
                          storeVersion();
                          SPrefs::SetString(paidVersion, Device::appVersion());
                      },
                  .everyClock = doubled,
                  .shown = [this] { close(); }});
}

void UpdateChecker::WatchAds() {
    // Asked before the advertisement, so that nobody watches one for gifts already claimed.
    if (!wasUpdated()) return;
    watchAd(*this, WatchAdTypes::UpdateWatchAd, [this] {
        pay(true);
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::UpdateWatchAd, rewards(true));
    });
}
