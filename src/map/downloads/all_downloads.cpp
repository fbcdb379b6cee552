/*
 * Fetches the missing restaurants one after another and shows the run twice over: on a floating
 * card and in a row of the settings. Start sets the static counters and creates the card, whose
 * onWake begins the run; each arrival raises the count, and DestroyPop ends both run and card. The
 * row polls the card's instance and counters and hides the card meanwhile. Since those values are
 * static, the row can still read the result after the card is gone.
 */
#include "map/downloads/all_downloads.h"

#include "core/save/progress_records.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/restaurant_content.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/restaurants/restaurant_list.h"
#include "platform/scene/at_end.h"
#include "platform/text/text.h"
#include "shell/notices/connectivity.h"

using Outcome = AssetBundleDownloader::Outcome;

// ------------------------------------------------------------------ The run

void AllTruckDownloaderPop::Start() {
    // One run at a time; a second call would reset the counters of the first.
    if (instance) return;
    // Taken once, so the row keeps showing the size of the whole run while the remainder shrinks.
    truckDownloadSizeWhenStartedDownloading = SettingsDownloadAllTruck::CalculateRemaningTruckDownloadSize();
    DownloadedTrucks = 0;
    TotalTrucksToDownload = int(AssetBundleDownloader::Missing().size());
    copyTemplate("Map/AllDownloads");
}

void AllTruckDownloaderPop::onWake() {
    // A copy that isn't the registered instance removes itself before it can start a second run.
    if (instance != this) return node().destroy();
    // Keeps the card, and with it the run, alive when the scene changes.
    Scenes::keep(node());
    // Must come before OpenPop, which does nothing unless the run is going.
    run_ = run(fetchAll());
    OpenPop();
}

Routine AllTruckDownloaderPop::fetchAll() {
    isDownloadProcessDone = false;
    co_await realSeconds(.5f);
    for (int restaurant : AssetBundleDownloader::Missing()) {
        if (!AssetBundleDownloader::IsMissing(restaurant)) continue;  // it came by itself meanwhile
        // Offline is not a failure here: the restaurant is passed over and stays missing, so the
        // run doesn't count as complete.
        if (InternetConnection::IsInternetOff()) continue;
        TruckNameText->set(withNumbers(words("Truck : {0}"), {restaurant}));
        Outcome outcome{};
        auto progress = [this](float share) { ProgressText->set(percentText(share)); };
        co_await AssetBundleDownloader::DownloadTruck(restaurant, MyFiller, progress,
                                                      [&](Outcome it) { outcome = it; });
        // The first failed download ends the whole run, and the remaining restaurants aren't
        // tried.
        if (outcome != Outcome::done) co_return OnDownloadFailed(outcome == Outcome::noRoom);
        arrived(restaurant);
    }
    // Asked afresh, so anything skipped above keeps this false.
    isDownloadProcessDone = AssetBundleDownloader::Missing().empty();
    refreshRestaurantList();
    DestroyPop();
}

void AllTruckDownloaderPop::arrived(int restaurant) {
    ++DownloadedTrucks;
    refreshRestaurantList();
    GameDataSave::instance->CheckDictonaryContainsUpgrades(restaurant);
    // A hidden card has scale 0, and the bounce below would bring it back into view.
    if (!isPopupOpen) return;

    // An earlier bounce may still be running and would fight over the same scale; all of the
    // card's animations carry this id.
    tween::stopAll(this);
    Node& name = TruckNameText->node();
    // At 0 the name is white, at 1 pure green, and the sequence goes there and back.
    auto tint = [this](float green) { TruckNameText->color = {1 - green, 1, 1 - green, 1}; };
    sequence()
        .append(tween::scale(*Panel, 1.1f, .1f))
        .join(tween::scale(name, 1.1f, .2f))
        .join(tween::value(0, 1, .2f, tint))
        .append(tween::scale(*Panel, .95f, .1f))
        .join(tween::scale(name, 1, .2f))
        .join(tween::value(1, 0, .2f, tint))
        .append(tween::scale(*Panel, 1.05f, .1f))
        .append(tween::scale(*Panel, 1, .1f))
        .real()
        .with(node())
        .id(this);
}

void AllTruckDownloaderPop::OnDownloadFailed(bool noRoom) {
    // In other scenes the failure passes without a notice.
    if (Scenes::current() == "LevelScene") tellOfFailedDownload(noRoom);
    DownloadedTrucks = TotalTrucksToDownload = 0;
    GameDelegates::RaiseOnTruckDownloadFail();
    DestroyPop();
}

// ------------------------------------------------------------------ Its card

void AllTruckDownloaderPop::OpenPop() {
    // Once the run has ended the card is on its way out and must not open again.
    if (!run_.running()) return;
    isPopupOpen = true;
    tween::stopAll(this);
    Sequence steps = sequence();
    for (float scale : {1.1f, .95f, 1.f}) steps.append(tween::scale(*Panel, scale, .25f));
    steps.real().with(node()).id(this);
}

void AllTruckDownloaderPop::HidePop() {
    isPopupOpen = false;
    tween::stopAll(this);
    // Scaled to nothing rather than switched off, so the download goes on behind it.
    Panel->setScale(0);
}

void AllTruckDownloaderPop::DestroyPop() {
    YearButtonsTruckSelection::RaiseOnUserDataChanged(newestRestaurant());
    tween::stopAll(this);
    // An open card swells briefly before it vanishes; a hidden one stays at 0 through both steps.
    const float swell = std::exchange(isPopupOpen, false) ? 1.2f : 0;
    sequence()
        .append(tween::scale(*Panel, swell, .1f))
        .append(tween::scale(*Panel, 0, .1f))
        .real()
        .with(node())
        .done([this] {
            // Reset before the node goes, because the row may ask for the size as soon as the
            // instance is gone, and -1 makes it calculate what is left.
            truckDownloadSizeWhenStartedDownloading = -1;
            node().destroy();
        });
    // Comes last because fetchAll itself may be the caller.
    run_.stop();
}

// ------------------------------------------------------------------ The settings' row

float SettingsDownloadAllTruck::CalculateRemaningTruckDownloadSize() {
    int64_t bytes = 0;
    for (int restaurant : AssetBundleDownloader::Missing())
        bytes += Bundles::size(AssetBundleDownloader::NameOf(restaurant));
    // Megabytes of a million bytes: 12,500,000 bytes give 12.5.
    return float(bytes) / 1e6f;
}

void SettingsDownloadAllTruck::showSize() {
    float megabytes = AllTruckDownloaderPop::truckDownloadSizeWhenStartedDownloading;
    // Negative means that no run has fixed a size.
    if (megabytes < 0) megabytes = CalculateRemaningTruckDownloadSize();
    // A sum of exactly zero is shown as half a megabyte, so that the offer doesn't read 0 MB.
    DownloadSize->set(withValues(words("{0} MB"), {hundredths(megabytes == 0 ? .5f : megabytes)}));
}

void SettingsDownloadAllTruck::ShowDownloadProgressIfStarted() {
    if (!node().active() || !TrucksLevelMaintain::instance) return;
    showSize();
    if (AllTruckDownloaderPop::instance) {
        // The row may be refreshed often during a run, but one polling routine is enough.
        if (!polling_.running()) polling_ = run(StartDownloadButtonProgress());
    } else if (AssetBundleDownloader::Missing().empty()) {
        AllDownloadedView();
    } else {
        showRun(false);
    }
}

void SettingsDownloadAllTruck::showRun(bool shown) {
    // Offer and progress share the row, so exactly one of them is shown.
    offer->setActive(!shown);
    progress->setActive(shown);
    DownloadSize->style = shown ? style::caption(17) : style::heading(17);
    DownloadSize->node().setPosition({102, shown ? 12.f : 4});
}

void SettingsDownloadAllTruck::DownloadAllTruckFromSettings() {
    if (NoDownloadLeft || AllTruckDownloaderPop::instance) return;
    if (InternetConnection::IsInternetOff()) return InternetConnection::Instance->OpenNoInternetConnectionPanel();
    AllTruckDownloaderPop::Start();
    ShowDownloadProgressIfStarted();
}

// The row tells of the run in the card's place.
static void showCard(bool shown) {
    auto& run = AllTruckDownloaderPop::instance;
    if (!run) return;
    // Made invisible and deaf to touches but left active, as the run lives on this node.
    auto& card = run->node().need<Group>();
    card.alpha = shown ? 1 : 0;
    card.touchable = shown;
}

// With what has come of the restaurant that is on its way.
static float shareOfRun() {
    using Run = AllTruckDownloaderPop;
    // The bar counts only while a restaurant is loading; otherwise a full bar left by the last one
    // would be added to the count that already includes it. With 2 of 5 done and the third half
    // loaded, the share is .5.
    const float current = AssetBundleDownloader::CurrentDownloadingTruck ? Run::instance->MyFiller->fillAmount() : 0;
    // A failed run sets the total to 0 while the card is still closing, and the row may poll just
    // then.
    const float all = float(std::max(Run::TotalTrucksToDownload, 1));
    return std::min(1.f, (float(Run::DownloadedTrucks) + current) / all);
}

Routine SettingsDownloadAllTruck::StartDownloadButtonProgress() {
    using Run = AllTruckDownloaderPop;
    showRun(true);
    DownloadCaption->set(words("Downloading"));
    // Brings the card back however this routine ends; showCard itself copes with a card that is
    // gone.
    const AtEnd cardIsBack([] { showCard(true); });
    while (Run::instance) {
        // Repeated on each pass, ten times a second, so the card stays hidden for as long as the
        // row reports.
        showCard(false);
        Filler->setFillAmount(shareOfRun());
        co_await realSeconds(.1f);
    }
    if (Run::isDownloadProcessDone) co_return AllDownloadedView();
    // The run failed or left something out, so the offer returns with the size that remains.
    showRun(false);
    showSize();
}

void SettingsDownloadAllTruck::AllDownloadedView() {
    // From here on DownloadAllTruckFromSettings returns at once.
    NoDownloadLeft = true;
    // Borrows the progress look, with a full bar and without size or icon, which is why the
    // caption moves to the middle.
    showRun(true);
    DownloadCaption->set(words("All Downloaded"));
    DownloadCaption->node().setPosition({0, DownloadCaption->node().position().y});
    DownloadIcon->setActive(false);
    DownloadSize->node().setActive(false);
    Filler->setFillAmount(1);
}
