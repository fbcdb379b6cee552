// The three panels of a download: the choice, the one for a restaurant that must come again, and the bar.
#include "core/text_sound/localised_text.h"
#include "map/downloads/restaurant_downloads.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"

using Choice = DownloadSmallChoicePop;

// Hands the popup back through the reference and returns the panel for its content. The close
// action comes from the caller, so leaving goes through the choice, which has more to do than
// close a panel.
static Node& addPopup(Node& home, Ref<PopOpenCloseAnim>& popup, std::string title, Vec2 size,
                      std::function<void()> close) {
    popup = home.add("Download").attach<PopOpenCloseAnim>();
    popup->IsAutoClose = false;
    return buildPopupPanel(*popup, std::move(title), "blue", size, std::move(close));
}

// A restaurant, as a photograph.
static Picture& addPhoto(Node& parent, const std::string& place, Vec2 at, float side, float turn = 0) {
    // Picture and frame hang on one turned node, so they tilt together. The frame is 8 larger than
    // the picture, leaving a border of 4 on each side: 164 around 156.
    Node& photo = parent.add("Photo", at);
    photo.setRotation(turn);
    Picture& picture = addPicture(photo, place, {}, {side, side});
    addFrame(photo, "photo", {}, {side + 8, side + 8});
    return picture;
}

// The picture starts without an image. Each one is collected in places, and opening the choice
// sets them all to the chosen restaurant, also those in panels that aren't open.
static void addPlace(Node& parent, Choice& choice, Vec2 at, float side) {
    choice.places.push_back(addPhoto(parent, {}, at, side));
}

// Returns the label for its size.
static Label& addOffer(Node& card, const char* name, std::string caption, const char* colour,
                       std::function<void()> take) {
    addLabel(card, std::move(caption), style::body(26), {0, -36}, {230, 36});
    Button& get = addButton(card, words("Download"), colour, {0, -130}, {224, 66}, "download");
    // The buttons carry the same word, so the node's name is what tells them apart.
    get.node().name = name;
    get.clicked.add(std::move(take));
    // Empty for now; the size is written when the choice opens and once the server has answered.
    return addLabel(card, {}, style::caption(20), {0, -70}, {230, 28});
}

// The title given here is a first one, as opening the choice sets it anew. The cards are 264 wide
// with centres at 142 on either side, so 20 stays free between them.
static void addChoice(Node& home, Choice& choice) {
    Node& panel = addPopup(home, choice.Panel, words("A new kitchen!"), {640, 460}, [&choice] { choice.ClosePanel(); });
    Node& one = addFrame(panel, "card_white", {-142, 4}, {264, 320});
    addPlace(one, choice, {0, 68}, 156);
    choice.ThisTruckText =
        addOffer(one, "DownloadThis", words("This restaurant"), "green", [&choice] { choice.ThisTruckDownload(); });

    Node& all = addFrame(panel, "card_white", {142, 4}, {264, 320});
    // Two fixed places, tilted 12 degrees against each other, are added before the chosen
    // restaurant's photo, so that it lies on top of them. The first entry names the tuple, which
    // gives the braces of the second their type.
    for (auto [place, x, turn] : {std::tuple("4", -58.f, 12.f), {"2", 58.f, -12.f}})
        addPhoto(all, std::string("art/map/places/place") + place, {x, 58}, 104, turn);
    addPlace(all, choice, {0, 72}, 124);
    choice.AllTruckText =
        addOffer(all, "DownloadAll", words("All restaurants"), "blue", [&choice] { choice.AllTruckDownload(); });
}

// Takes the same action as the single offer in the choice: opening either panel has set the
// restaurant and asked for its size, so nothing here depends on which one is open.
static void addSecondTime(Node& home, Choice& choice) {
    Node& panel =
        addPopup(home, choice.PanelForMissMatched, words("Update"), {440, 460}, [&choice] { choice.ClosePanel(); });
    Node& card = addFrame(panel, "card_white", {0, 4}, {340, 320});
    addPlace(card, choice, {0, 68}, 156);
    choice.MissMatchedText = addOffer(card, "DownloadAgain", words("New in this kitchen!"), "green",
                                      [&choice] { choice.ThisTruckDownload(); });
}

static void addProgress(Node& home, Choice& choice) {
    // Closing this panel means giving up the download. CancelDownload closes the panel itself, so
    // no other close action is needed.
    auto cancel = [&choice] { choice.CancelDownload(); };
    Node& panel = addPopup(home, choice.FillerPanel, words("Downloading"), {520, 380}, cancel);
    addPlace(panel, choice, {0, 36}, 170);
    auto& progress = panel.attach<DownloadingPanelHandler>();
    const ProgressBar bar = addProgress(panel, "green", {0, -92}, 400);
    // The fill is handed to the download as its picture, and having one is what makes that
    // download report progress and watch the connection.
    progress.Filler = bar.fill;
    progress.PercentageText = bar.count;
    choice.downloadingpanelHandler = progress;
}

// The parts share one choice component, attached first because the panels store themselves in it
// and their buttons refer to it. Each panel must be built before use: ClosePanel looks at two of
// them, and StartDownload needs the third with its handler.
static void buildChoice(Node& node) {
    auto& choice = node.attach<Choice>();
    addChoice(node, choice);
    addSecondTime(node, choice);
    addProgress(node, choice);
}
static const TemplateDefinition choice{"Map/DownloadChoice", buildChoice};
