// The look of the lessons' overlay: the chef in a round frame beside a speech card, golden rings, the hand.
#include "core/text_sound/localised_text.h"
#include "kitchen/aids/figure_animation.h"
#include "kitchen/lessons/overlay.h"
#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/pointing_hand.h"

// Builds the speech card and fills in the view's message fields. The card's size here is only a
// start, as showMessage sets it for each step; label, chef and badge are therefore anchored to the
// card and follow it.
static void addMessage(Node& node, TutorialView& view) {
    Node& box = addFrame(node, "card_cream", {}, view.data.transformMsgScale);
    box.name = "Message";
    box.attach<Speaks>(Speaks::lesson);
    view.goMsg = box;
    view.textMsgLocalize = addLabel(box, {}, style::body(26), {59, 2}, {-142, -20});
    view.textMsgLocalize->node().setAnchors({0, 0}, {1, 1});

    // She stands behind the card's lower edge.
    Node& window = box.add("Chef's place", {70, 96}, {180, 180});
    window.setAnchor({0, 0});
    window.attach<Clipping>();
    view.goChef = addChef(window, {0, -140}, .72f);

    Label& goOn = addBadge(box, "Tap to continue", {56, 0}, "green");
    // The label sits inside the badge. The view keeps the badge, so that both are shown and hidden
    // together.
    Node& badge = *goOn.node().parent();
    goOn.node().attach<MultiLanguage_TextSet>();
    badge.setAnchor({.5f, 0});
    badge.setSize({250, 36});
    goOn.node().setSize({226, 30});
    view.goTapToContinue = badge;
}

// Builds the overlay switched off; ShowView turns it on. TutorialView::onWake reads goSkipBtn, so
// that has to be filled in before the view wakes.
static void buildView(Node& place) {
    place.stretch();
    Node& node = place.add("Lesson");
    node.stretch();
    node.setActive(false);
    auto& view = node.attach<TutorialView>();
    view.imageRayCastBlocker = node.add("Blocker").attach<Curtain>(false);
    view.imageBg = node.add("Darkness").attach<Curtain>(true);
    view.goCircle = node.add("Circle");
    view.goCircleRing = addPicture(node, "art/lessons/ring", {}, {128, 128}).node();
    view.goSecondaryCircle = node.add("Light on the order");  // a ring would run across the guest

    // A button over the whole screen, switched on only for steps that want a tap anywhere.
    Node& anywhere = node.add("Anywhere");
    anywhere.stretch();
    anywhere.attach<TouchArea>();
    auto& tap = anywhere.attach<Button>();
    tap.shrinks = false;
    tap.clicked.add([&view] { view.OnScreenClick(); });
    view.goScreen = anywhere;

    addMessage(node, view);
    Node& safe = node.add("Safe area");
    // Raised buttons have order 6003, so skip gets 6004 and the hand 6005: both stay above a
    // button lifted over the darkness.
    safe.attach<Screen>(raisedButtonOrder + 1, true);
    Button& skip = addButton(safe, "Skip", "blue", {-76, 34}, {128, 52});
    skip.node().name = "SkipLesson";
    // ResetSkipButtonPosition expects the offset to be measured from the right edge, with a
    // negative x.
    skip.node().setAnchor({1, 0});
    skip.node().needBelow<Label>().node().attach<MultiLanguage_TextSet>();
    skip.clicked.add([&view] { view.OnSkipClick(); });
    skip.node().attach<Floating>().place = [&view] { view.keepSkipOffButtons(); };
    view.goSkipBtn = skip.node();

    view.goHand = PointingHand::add(node);
    view.goHand->node().setOrder(raisedButtonOrder + 2);
    // The first view built stays the shared one; a later one doesn't replace it.
    if (!TutorialView::instance) TutorialView::instance = view;
}

static const TemplateDefinition view{"Lessons/View", buildView};
