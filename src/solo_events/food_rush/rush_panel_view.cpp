/*
 * Builds the panel's street and moves what stands on it. addView opens the popup and fills the
 * view with the nodes that showState and drive write to later, so it has to run before them.
 * Truck, stops, bar and customer icons are all placed by the same start and length of the street,
 * which keeps them in line, and taps lead back to the controller.
 */
#include "solo_events/food_rush/rush_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/guest.h"
#include "shell/widgets/pointing_hand.h"
#include "solo_events/food_rush/food_rush.h"

static const std::string art = "events/food_rush/";
// A share of 0 lies at -290, the middle stop's .5 at 35 and the end at 360.
static constexpr float streetStart = -290, streetLength = 650, pavement = -24;

void FoodRushView::placeTruck(float share) {
    // One share serves both, so the bar is filled as far as the truck has come.
    progressBar->setFillAmount(share);
    truck->setPosition({streetStart + streetLength * share, truck->position().y});
}

// Stopping also sounds the horn, so this is for the end of a drive and not for setting up;
// addTruck starts the truck at rest by itself.
void FoodRushView::setDriving(bool driving) {
    truck->need<Animator>().play(driving ? "Drive" : "Stand");
    auto& exhaust = truck->needBelow<Particles>();
    driving ? exhaust.play() : exhaust.stop();
    playSound(driving ? "FoodRushDrive" : "FoodRushHorn");
}

void FoodRushView::cheer(size_t stop) {
    for (auto* guest : stops[stop].guests->allBelow<Animator>()) guest->play("MusicTime");
}

// A chest on its stand, and two who wait for the truck.
static FoodRushView::Stop addStop(Node& street, Node& sky, size_t index, std::function<void()> tapped) {
    // One pair for each stop; the index must stay below three, here as in stopPlaces.
    constexpr const char* people[][2] = {
        {"bun_girl", "cap_grandpa"}, {"headphone_teen", "headwrap_lady"}, {"curly_painter", "bearded_sailor"}};
    const std::string number = std::to_string(index + 1);
    const Vec2 at{streetStart + streetLength * FoodRushView::stopPlaces[index], pavement};
    Node& stop = street.add("Stop", at);
    // The rays hang in the sky layer and not in the stop, so their place is counted from the
    // street: 112 above the pavement, level with the chest.
    Node& rays = addRays(sky, at + Vec2{0, 112}, 220);
    Node& guests = stop.add("Guests");
    // The last stop is at the very end of the street, so both of its guests stand to the left of
    // the chest instead of one on either side.
    const bool last = index == 2;
    addGuest(guests, people[index][0], "Idle", {last ? -128.f : -78.f, 0}, .36f);
    addGuest(guests, people[index][1], "Idle", {last ? -76.f : 78.f, 0}, .36f);
    addPicture(stop, art + "stand@foot", {});
    Node& chest = stop.add("FoodRushChest" + number, {0, 112}, {104, 96});
    addLabel(chest, std::to_string(FoodRushEventStaticData::chests()[index].target), style::heading(24), {0, -64},
             {70, 30});
    Node& moving = chest.add("Chest");
    addPicture(moving, art + "box" + number, {0, -20});
    addPicture(moving, art + "lid" + number, {0, 19}).node().name = "Lid";
    // Must come before the return, which asks the chest for its Button.
    makeTappable(chest, std::move(tapped));
    return {chest.need<Button>(), chest.attach<Animator>(ClipSet::load(art + "moves"), "Closed", Clock::real), rays,
            guests};
}

// The label is handed out through count, for showCount to fill. It is a child of the body and so
// travels with it.
static Node& addTruck(Node& street, Ref<Label>& count) {
    Node& truck = street.add("Truck", {0, -122});
    // The exhaust stays off until setDriving starts it.
    truck.add("Exhaust", {-128, 14}).attach<Particles>("exhaust").playOnEnable = false;
    Node& body = addPicture(truck, art + "truck", {-54, 62}).node();
    body.name = "Body";
    count = addLabel(body, {}, style::heading(21), {-10, -24}, {52, 26});
    addPicture(truck, art + "wheel", {-96, 14}).node().name = "Rear";
    addPicture(truck, art + "wheel", {-14, 14}).node().name = "Front";
    truck.attach<Animator>(ClipSet::load(art + "moves"), "Stand", Clock::real);
    return truck;
}

void FoodRushEventController::addView() {
    Node& panel = mainPanel->open(words("FoodRushEvent"), "orange", {940, 530});
    Node& street = addBackdrop(panel, art + "street", {0, 40});
    Node& sky = addInside(street);
    // The index is captured by value, as the tap comes long after the loop; it is also the chest's
    // number in the record.
    for (size_t i = 0; i < view.stops.size(); ++i)
        view.stops[i] = addStop(street, sky, i, [this, i] { GiveRewardForSpecificChest(int(i)); });
    // The bar is placed by its middle, -290 + 325 = 35, so that it covers exactly the street.
    view.progressBar = addBar(street, "gold", {streetStart + streetLength / 2, -152}, streetLength);
    for (float place : FoodRushView::stopPlaces)
        addIcon(street, "customer", {streetStart + streetLength * place, -150}, 34);
    view.truck = addTruck(street, view.CurrentCountTxt);

    view.caption = addLabel(panel, {}, style::body(22), {-280, -196}, {310, 64});
    // Three buttons share this one place, and showState decides which of them is seen.
    const Vec2 at{0, -196}, size{240, 80};
    view.btnPlay =
        addAction(panel, "FoodRushPlay", words("Play"), "green", at, size, [this](Button&) { PlayBtnClick(); }).node();
    view.btnFinished = addAction(panel, "FoodRushFinished", words("Finished"), "blue", at, size, [this](Button&) {
                           CloseEventPanel();
                       }).node();
    view.btnCollect = addAction(panel, "FoodRushCollect", words("Collect"), "green", at, size, [this](Button&) {
                          GiveRemainingRewards();
                      }).node();
    PointingHand& hand = PointingHand::add(*view.btnCollect);
    hand.pointAt(*view.btnCollect);
    view.CollectHandObj = hand.node();
    view.timerTxt = addCountdown(panel, {300, -196});
    addInfoButton(panel, "FoodRushInfo", [this] { ShowHint(); });
    addTesterButtons(panel, {{"plus", [this] { addTestCustomers(); }}});
}
