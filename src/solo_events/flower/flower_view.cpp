/*
 * Builds the greeting and the garden of the flower event and moves their parts. addMainView
 * creates the nodes and stores in view those that change later; InitFlower then fills in the
 * numbers and gift states, and grow drives the plant and the jug through the same references. It
 * must therefore run before either of them. The saved keys aren't read here, except through
 * activeGift when a gift is tapped.
 */
#include "solo_events/flower/flower.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "platform/scene/clip.h"
#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"
#include "solo_events/parts/run_clock.h"

static const std::string art = "events/flower/";

static Animator& animate(Node& node, const char* state) {
    // Runs on the real clock, as the waits in FlowerEvent::grow do, so clips and waits keep in
    // step.
    return node.attach<Animator>(ClipSet::load(art + "moves"), state, Clock::real);
}

void FlowerView::showGift(int gift, GiftState state) {
    // Closed and active gifts share one picture; only the rays tell them apart.
    gifts[size_t(gift)].picture->set(state == GiftState::opened ? "art/ui/big/gift_open" : "art/ui/big/gift");
    gifts[size_t(gift)].rays->setActive(state == GiftState::active);
}

void FlowerView::water() {
    Jug->play("JugWaterPouring", 0);
    playSound("FlowerWatering");
}

static Animator& addPlant(Node& parent, Vec2 foot, const char* state) {
    Node& pot = parent.add("Pot", foot);
    addPicture(pot, art + "plant0@foot", {0, 56}).node().name = "Plant";
    addPicture(pot, art + "pot@foot", {});
    return animate(pot, state);
}

void FlowerEvent::addStartView() {
    Node& panel = startPanel->open(words("FlowerEvent"), "green", {640, 440});
    addPlant(panel, {-170, -170}, "Plant5_Idle");
    addLabel(panel, words("Serve the guests who bring a flower, and watch your plant grow!"), style::body(27),
             {120, 50}, {310, 170});
    addAction(panel, "FlowerStart", words("Continue"), "green", {120, -120}, {230, 70},
              [this](Button&) { OpenFlowerEventPanel(); });
}

void FlowerEvent::addMainView() {
    constexpr float barWidth = 700;
    Node& panel = mainPanel->open(words("FlowerEvent"), "green", {880, 550});
    Node& garden = addBackdrop(panel, art + "greenhouse", {0, 58});
    // Only a first picture; OpenFlowerEventPanel plays the stored stage right after this method.
    view.plant = addPlant(garden, {0, -156}, "Plant0");
    Node& jug = garden.add("Can", {190, -102});
    // The water is a child of the jug's picture and so follows its movements.
    addPicture(addPicture(jug, art + "jug", {}).node(), art + "water", {-84, -8}).node().name = "Water";
    // The picture added first is child 0; anything added to the can before it would take the name
    // instead.
    jug.child(0).name = "Jug";
    view.Jug = animate(jug, "JugIdle");
    Node& curtains = garden.add("Curtains", {}, garden.size() - Vec2{8, 8});
    // Cuts the curtains off at the garden's edge, 8 less than the backdrop in width and height, so
    // they don't reach over the panel when they part.
    curtains.attach<Clipping>();
    addPicture(curtains, art + "curtain", {-204, 0}).node().name = "Left";
    addPicture(curtains, art + "curtain", {204, 0}).node().name = "Right";
    animate(curtains, "CurtainOpen");

    Node& steps = panel.add("Steps");
    view.FillerImage = addBar(steps, "pink", {10, -204}, barWidth);
    addIcon(steps, "flower", {-366, -186}, 64);
    // Starts empty, like the gift pictures below; InitFlower and showGift fill them.
    view.count = addLabel(steps, {}, style::amount(24), {-366, -222}, {70, 30});
    for (int gift = 0; gift < FlowerView::giftCount; ++gift) {
        // Puts each gift where the bar reaches it. The bar is centred on x = 10 and 700 wide, so
        // point .1 gives 10 + 700 × (.1 - .5) = -270, and point 1 gives 360, its right end.
        Node& place = steps.add("Gift", {10 + barWidth * (FlowerView::FillerTargetsPoint[size_t(gift)] - .5f), -164});
        Node& rays = addRays(place, {}, 150);
        Picture& box = addPicture(place, {}, {}, {80, 80});
        box.keepShape = true;
        box.node().name = "FlowerGift" + std::to_string(gift + 1);
        // Asked at the time of the tap, so the same box shows its contents at first, hands them
        // out once it is due, and shows them again afterwards.
        makeTappable(box.node(), [this, gift] { gift == activeGift() ? CollectGift(gift) : ShowRewardInfo(gift); });
        // Needs an entry for each of the five gifts; OpenFlowerEventPanel turns back before this
        // when the list is empty.
        addBadge(place, std::to_string(gifts[size_t(gift)].target), {0, -52}, "green");
        view.gifts[size_t(gift)] = {box, rays};
    }
    EventTimer->showCountdownOn(addCountdown(panel, {0, -266}));
    addInfoButton(panel, "FlowerInfo", [] { FlowerEventStartCheck::instance->showHint(); });
    addTesterButtons(panel, {{"plus", [this] { TestFlower(); }}, {"flower", [this] { TestFlowerSpine(); }}});
}
