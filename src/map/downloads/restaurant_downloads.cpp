/*
 * Leads the player from a tap on a restaurant to its finished download. The way in turns down what
 * can't be fetched now and opens the choice, which asks for the sizes; taking an offer closes the
 * choice, checks connection and disk space, and starts either one download with a bar or the run
 * through all restaurants. While that run exists, the choice's waking and destruction show and
 * hide its card. A separate path fetches the next restaurant quietly when the last key is near.
 * The end of a single download refreshes the list or tells why it failed.
 */
#include "map/downloads/restaurant_downloads.h"

#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "map/downloads/all_downloads.h"
#include "map/downloads/restaurant_content.h"
#include "map/restaurants/restaurant_list.h"
#include "platform/text/by_language.h"
#include "platform/ui/ui.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/device_adapters.h"
#include "shell/notices/toast.h"
#include "shell/popups/popup.h"

using Outcome = AssetBundleDownloader::Outcome;

// Answers true while offline, with the panel already opened, so a caller has nothing left to do
// but return.
static bool toldOffline() {
    if (InternetConnection::IsInternetOff()) InternetConnection::Instance->OpenNoInternetConnectionPanel();
    return InternetConnection::IsInternetOff();
}

void tellOfFailedDownload(bool noRoom) {
    DebugClass::DebugNormalMessage("Downlaod failed");
    noRoom ? DeviceSpaceFullPopupUI::Instance->OnOpenPopup()
           : InternetConnection::Instance->OpenNoInternetConnectionPanel();
}

// It stays where it was scrolled to.
void refreshRestaurantList() {
    auto& list = AllTruckTabInitializer::instance;
    if (!list) return;
    // Read before the tabs are rebuilt and put back after the reload, as either step may move the
    // list.
    const Vec2 scrolled = list->ScrollRect_->scroll().scrolled();
    list->InitAllTruckTabs();
    list->ReloadData();
    list->ScrollRect_->scroll().setScrolled(scrolled);
}

// ------------------------------------------------------------------ The ways in

void TruckDownloader::DownloadTruck(int restaurant, std::function<void()> closed, bool forMissMatched) {
    // Here closed is called at once, as no choice will open. The two returns below leave it
    // uncalled; after them it is handed to the choice, and ClosePanel calls it.
    if (!AssetBundleDownloader::IsOnServer(restaurant)) {
        showToast("This restaurant opens soon!");
        return closed ? closed() : void();
    }
    if (AllTruckDownloaderPop::instance) return showToast("Download Already Runnning");
    if (toldOffline()) return;
    DownloadSmallChoicePop& choice = *DownloadSmallChoicePop::instance;
    choice.closeButtonClickAction = std::move(closed);
    forMissMatched ? choice.OpenPanelMissMatched(restaurant) : choice.OpenPanel(restaurant);
}

void TruckDownloader::CheckForAutoDownload() {
    const int next = newestRestaurant() + 1;
    // With 5 keys to collect, a counter of 4 is enough: 4 + 1 reaches 5, so the fetch begins while
    // the last key is being won.
    const bool lastKey = AlwaysAliveScript::instance->ThisContainsKey &&
                         SPrefs::GetInt(DBKeys::BoxKeyCounter) + 1 >= SPrefs::GetInt(DBKeys::TotalKeysToCollect);
    auto& loader = Sceneloader::instance;
    if (!lastKey || !loader || InternetConnection::IsInternetOff() || !AssetBundleDownloader::IsOnServer(next)) return;
    if (!AssetBundleDownloader::IsMissing(next)) return DebugClass::DebugNormalMessage("Truck Already Downloaded");
    // Set before the routine starts and cleared by any outcome. A failure isn't shown to the
    // player; the restaurant stays missing, so a later check tries again.
    loader->autoDownloadTruck = {true, next};
    loader->run(AssetBundleDownloader::DownloadTruck(
        next, {}, {}, [](Outcome) { Sceneloader::instance->autoDownloadTruck.first = false; }));
}

// ------------------------------------------------------------------ The choice

void DownloadSmallChoicePop::onWake() {
    if (auto& all = AllTruckDownloaderPop::instance) all->OpenPop();
}
void DownloadSmallChoicePop::onStart() {
    // The callback comes after each restaurant, so the figures grow while the answers arrive. If
    // nothing is missing it never comes, and the static values stay as they were.
    run(MyAssetBundleFileSize::GetAllAreaSize([](float megabytes, int count) {
        AllTruckFileSize = megabytes;
        TotalAreasToDownload = count;
    }));
}
void DownloadSmallChoicePop::onDestroy() {
    if (auto& all = AllTruckDownloaderPop::instance) all->HidePop();
}

// A size that couldn't be asked is just below zero and would print as "-0.00"; the clamp makes it
// "0.00".
static std::string sizeText(float megabytes) {
    return withValues(words("Size : {0}MB"), {hundredths(std::max(megabytes, 0.f))});
}

void DownloadSmallChoicePop::open(PopOpenCloseAnim& panel, int restaurant) {
    // Kept for the steps that follow: ThisTruckDownload starts this restaurant and
    // CloseFillerPanel reports it.
    TruckIndex = restaurant;
    for (auto& place : places) place->set(numbering().GetTruckTabSprite(restaurant));
    ThisTruckText->set(""), MissMatchedText->set("");
    run(MyAssetBundleFileSize::GetSingleFileSize(restaurant, [this](float megabytes) {
        CurrentTruckFileSize = megabytes;
        ThisTruckText->set(sizeText(megabytes)), MissMatchedText->set(sizeText(megabytes));
    }));
    AllTruckText->set(sizeText(AllTruckFileSize));
    // With a start of 100, a highest level up to 101 still counts as new, and 102 gets the plain
    // "Download" title. The other panel keeps the title it was built with.
    const bool isNew =
        highestLevel() <= numbering().CurrentTruckStart(restaurant) + 1;  // else it was on another device
    if (&panel == Panel.get())
        setPanelTitle(*panel.MyPanel->findBelow("Ribbon")->parent(), words(isNew ? "A new kitchen!" : "Download"));
    panel.OpenPanel();
}

void DownloadSmallChoicePop::ClosePanel() {
    for (auto& panel : {Panel, PanelForMissMatched}) {
        if (!panel->isPopupOn) continue;
        panel->ClosePanel();
        // The action is taken out of its field before it is called, so it runs once, and a new one
        // that it sets by opening another choice isn't lost.
        if (auto closed = std::exchange(closeButtonClickAction, {})) closed();
    }
}

void DownloadSmallChoicePop::ThisTruckDownload() {
    // The restaurant is copied because TruckIndex may change before the space check answers. The
    // popup may be gone by then too, hence the test of instance.
    CheckForDiskSpaceAndStartDownload(CurrentTruckFileSize, [restaurant = TruckIndex] {
        if (instance) instance->StartDownload(restaurant);
    });
}
void DownloadSmallChoicePop::AllTruckDownload() {
    CheckForDiskSpaceAndStartDownload(AllTruckFileSize, AllTruckDownloaderPop::Start);
}

void DownloadSmallChoicePop::CheckForDiskSpaceAndStartDownload(double megabytes, std::function<void()> action) {
    // Cleared before ClosePanel, which would otherwise call it as if the player had left without
    // choosing.
    closeButtonClickAction = {};
    ClosePanel();
    if (!toldOffline())
        DeviceSpaceFullDetector::Instance->CheckDeviceSpaceFull(megabytes, [action](bool) { action(); });
}

// ------------------------------------------------------------------ One restaurant comes

static void welcome(int restaurant) {
    // The key goes before the list is refreshed, so the tabs are rebuilt without it.
    SPrefs::DeleteKey(std::to_string(restaurant) + DBKeys::TruckUnlockMissMatchedSuffix);
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    refreshRestaurantList();
    GameDataSave::instance->CheckDictonaryContainsUpgrades(restaurant);
}

void DownloadSmallChoicePop::StartDownload(int restaurant) {
    // Tested again here because time passes between the choice and the answer about disk space;
    // only one download may use the bar and its handle.
    if (AllTruckDownloaderPop::instance || downloading_.running()) return;
    FillerPanel->OpenPanel();
    auto progress = [this](float share) { downloadingpanelHandler->IncreaseGreenFiller(share); };
    // Passing the filler makes this a watched download: it reports progress and fails when the
    // device goes offline. The handle is what CancelDownload stops.
    downloading_ = run(AssetBundleDownloader::DownloadTruck(
        restaurant, downloadingpanelHandler->Filler, progress, [this, restaurant](Outcome outcome) {
            // The bar closes first, so that it isn't still open when the list refreshes or a
            // failure is told.
            CloseFillerPanel();
            outcome == Outcome::done ? welcome(restaurant) : tellOfFailedDownload(outcome == Outcome::noRoom);
        }));
}

void DownloadSmallChoicePop::CancelDownload() {
    // A stopped routine doesn't reach its result callback, so the number is reset and the panel
    // closed by hand here.
    downloading_.stop();
    AssetBundleDownloader::CurrentDownloadingTruck = 0;
    CloseFillerPanel();
}

// Success, failure and cancelling all end here, so the restaurant's buttons hear of the change in
// each case.
void DownloadSmallChoicePop::CloseFillerPanel() {
    FillerPanel->ClosePanel();
    YearButtonsTruckSelection::RaiseOnUserDataChanged(TruckIndex);
}

// ------------------------------------------------------------------ A few words

void DownloadAlreadyRunningPop::InitMessage(const std::string& textKey) { Message->set(words(textKey)); }

// Pops up past full size, settles, rests and shrinks away: .45 to appear, .5 of rest and .2 to go
// make 1.15 seconds, after which the node destroys itself.
void DownloadAlreadyRunningPop::onEnable() {
    node().setScale(0);
    sequence()
        .append(tween::scale(node(), 1.1f, .15f))
        .append(tween::scale(node(), .95f, .15f))
        .append(tween::scale(node(), 1, .15f))
        .wait(.5f)
        .append(tween::scale(node(), 1.2f, .1f))
        .append(tween::scale(node(), 0, .1f))
        .done([this] { node().destroy(); });
}

// ------------------------------------------------------------------ How far a download is

void DownloadingPanelHandler::onEnable() { PercentageText->set("0%"); }

void DownloadingPanelHandler::IncreaseGreenFiller(float share) { PercentageText->set(percentText(share)); }

std::string percentText(float share) {
    char text[32];
    std::snprintf(text, sizeof text, "%g", double(share) * 100);
    return withDecimalMark(std::string(text).substr(0, 4)) + "%";
}

// Rounds to two places, unlike percentText: 12.345678 becomes "12.35".
std::string hundredths(float number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", number);
    return withDecimalMark(text);
}
