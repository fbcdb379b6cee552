// The card of a run through all restaurants, and the settings' row for it.
#include "core/text_sound/localised_text.h"
#include "map/downloads/all_downloads.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"

// Builds the card at scale 0, so it stays invisible until something scales it up, and empties the
// bar and percentage for a run that has fetched nothing yet. The screen, the group and the run
// itself sit on the outer node, with the card below them as Panel.
static void buildRun(Node& node) {
    node.attach<Screen>(screen_order::balances);
    node.attach<Group>();
    auto& run = node.attach<AllTruckDownloaderPop>();
    Node& card = addFrame(node, "card_cream", {0, 50}, {340, 88});
    card.setAnchor({.5f, 0});
    card.setScale(0);
    run.Panel = card;
    addIcon(card, "download", {-126, 2}, 54);
    run.TruckNameText = addLabel(card, words("Downloading"), style::onPaper(22), {26, 20}, {230, 30});
    run.MyFiller = addBar(card, "green", {26, -14}, 230);
    run.MyFiller->setFillAmount(0);
    run.ProgressText = addLabel(card, "0%", style::heading(18), {26, -14}, {100, 26});
    Button& stop = addButton(card, {}, "red", {164, 36}, {44, 44}, "cross");
    stop.node().name = "StopDownloads";
    // A tap counts only while isPopupOpen is set, so a card that is closed can't give up the run.
    stop.clicked.add([&run] {
        if (run.isPopupOpen) run.DestroyPop();
    });
}
static const TemplateDefinition card{"Map/AllDownloads", buildRun};

// The offer and the progress frame get the same place and size, because one is shown instead of
// the other. The size label is a child of the row itself, so hiding either of them doesn't hide
// it.
void addDownloadAllRow(Node& page) {
    page.build("Downloads", [](Node& node) {
        node.setSize({300, 64});
        auto& row = node.attach<SettingsDownloadAllTruck>();
        Button& offer = addButton(node, words("All restaurants"), "blue", {}, node.size(), "download");
        offer.clicked.add([&row] { row.DownloadAllTruckFromSettings(); });
        offer.node().name = "DownloadAllRestaurants";
        Node& caption = offer.node().at("Face/Words");
        caption.setSize({146, caption.size().y});
        caption.setPosition({-14, 0});
        row.offer = offer.node();

        Node& progress = addFrame(node, "card_white", {}, node.size());
        row.progress = progress;
        row.DownloadIcon = addIcon(progress, "download", {-118, 12}, 32).node();
        row.DownloadCaption = addLabel(progress, {}, style::body(22), {-18, 13}, {156, 28});
        row.DownloadSize = addLabel(node, {}, style::caption(17), {}, {76, 24});
        row.Filler = addBar(progress, "blue", {0, -14}, 440);
        // Scaling the parent shrinks the fill together with what holds it: 440 times .6 is 264,
        // which fits the row's 300.
        row.Filler->node().parent()->setScale(.6f);
    });
}
