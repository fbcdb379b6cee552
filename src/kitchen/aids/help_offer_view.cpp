// The look of the help offer: a sign on two ropes beside the start popup, and the popup in which the chef explains it.
#include "core/text_sound/localised_text.h"
#include "kitchen/aids/figure_animation.h"
#include "kitchen/aids/help_offer.h"
#include "map/levels/level_popup.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"

// Builds the sign switched off at its hidden place and hands its parts to the help panel, which
// later moves it between y 640 and y 206.
static void addSign(Node& beside, CongratsWatchAdPlayPanel& help) {
    help.hidden = {380, 640};
    help.shown = {380, 206};  // between the popup's cross and a race's card
    Node& sign = beside.add("HelpSign", help.hidden);
    sign.setActive(false);
    help.RopePanel = sign;
    sign.attach<Floating>();
    for (float x : {-40.f, 40.f}) addPicture(sign, "art/lessons/rope", {x, 198});
    addFrame(sign, "popup", {}, {148, 192}).need<Frame>().catchesTouch = true;
    addLabel(sign, words("Let us help!"), style::amount(20), {-4, 56}, {114, 54});
    addRays(sign, {0, 4}, 80);
    // It has no picture yet; InitChoosenBoosterSprite() sets one before the sign is shown.
    help.BoosterImage = addPicture(sign, {}, {0, 4}, {54, 54});

    Button& play = addButton(sign, words("Free"), "purple", {0, -54}, {134, 52}, "film");
    play.node().name = "PlayWithHelp";
    play.clicked.add([&help] { help.WatchAdNow(); });
    // Kept apart from the button so that it can be hidden once the advertisement has been watched.
    help.AdImage = play.node().needBelow<Picture>().node();
    Button& info = addButton(sign, {}, "blue", {54, 82}, {36, 36}, "info");
    info.node().name = "HelpInfo";
    info.clicked.add([&help] { help.OpenCongrateInfoPanel(); });
}

// The start popup must already stand below this node's parent. The sign is added two levels above
// its play button and so doesn't hang below this node, while the explaining popup does.
static void buildHelp(Node& node) {
    auto& help = node.attach<CongratsWatchAdPlayPanel>();
    addSign(*node.parent()->needBelow<NewLevelPanel>().playButton->node().parent()->parent(), help);

    auto& popup = node.attach<PopOpenCloseAnim>();
    popup.IsAutoClose = false;  // it lies over the start popup
    help.PopOpenCloseAnimInstance = popup;
    // Closing goes through the help panel, which checks the conditions for the sign again.
    Node& panel =
        buildPopupPanel(popup, words("Let us help!"), "purple", {700, 340}, [&help] { help.CloseCongratsInfoPanel(); });
    addChef(panel, {-240, -134}, .95f);
    Node& card = addFrame(panel, "card_white", {76, -12}, {480, 226});
    addLabel(card, words("Tough level? Watch a short video and start it with this booster for free."), style::body(26),
             {0, -56}, {436, 84});
    addRays(card, {0, 46}, 130);
    // Filled together with the picture on the sign, so both show the same booster.
    help.explainedBooster = addPicture(card, {}, {0, 46}, {96, 96});
    help.explainedBooster->node().name = "OfferedBooster";
}
static const TemplateDefinition help{"Map/HelpOffer", buildHelp};
