/*
 * Lays out the hunt's panel and later changes the few parts of it that move. addView opens the
 * popup, then adds the week row, the map with its trail, the three gifts, the hunter and the
 * buttons, and keeps in view the handles that HuntView's methods work on, so those methods need
 * addView to have run first. Hunter and gifts are placed through onTrail, which turns a share of
 * the way into a point on the map. Taps go straight back to the controller.
 */
#include "solo_events/weekly_hunt/hunt_panel.h"

#include <numbers>

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/guest.h"
#include "shop/more_games/side_panel.h"
#include "solo_events/weekly_hunt/hunt_day.h"

// Folder of this panel's own pictures; the gift boxes come from the common art instead.
static const std::string art = "events/weekly_hunt/";
static constexpr float MovingFactor = 600;  // the trail's length from left to right

// As the trail is drawn.
static Vec2 onTrail(float share) {
    // The start is (-324, -52) and the end (276, -52), since the sine is 0 at both. Halfway, at
    // share 0.5, the sine is -1 and the point is (-24, -22). The middle (-24, -52) is where
    // addView puts the trail's picture, so the two have to be moved together.
    return {MovingFactor * (share - .5f) - 24, -52 - 30 * std::sin(share * 3 * std::numbers::pi_v<float>)};
}

// One share drives both the filled part of the trail and the hunter, which keeps him at the end of
// the fill. The count is only written on his pin and doesn't affect where he stands.
void HuntView::placeHunter(float share, int count) {
    ProgressFillerImage->setFillAmount(share);
    MovingTargetObject->setPosition(onTrail(share));
    MovingTargetText->set(std::to_string(count));
}

void HuntView::setWalking(bool walking) {
    // The animator belongs to the guest that addHunter hangs below this node, hence the search
    // downwards.
    MovingTargetObject->needBelow<Animator>().blendTo(walking ? "Walk" : "MusicTime");
    if (walking) playSound("HuntSteps");
}

// Can be called again whenever a gift's state changes. The gift has to be 0, 1 or 2, as it indexes
// both the colours and the boxes unchecked.
void HuntView::showBox(int gift, bool collected, bool waits) {
    constexpr const char* colours[] = {"blue", "red", "yellow"};
    Box& box = boxes[size_t(gift)];
    // Gift 1 once collected gives "art/ui/big/delivery_red_open".
    box.picture->set(std::string("art/ui/big/delivery_") + colours[gift] + (collected ? "_open" : ""));
    box.rays->setActive(waits);
    box.tick->setActive(collected);
    // The old pulse has to stop before the scale is set, or it would go on overwriting the new
    // size. A box that no longer waits then rests at 1, and one that waits starts its pulse from
    // 0.9.
    box.pulse.stop();
    box.picture->node().setScale(waits ? .9f : 1);
    if (waits) box.pulse = tween::scale(box.picture->node(), 1.1f, .7f).ease(Ease::linear).loop(-1, true).real();
}

// Today's stands out, and those that are over are grey.
static void addWeek(Node& panel) {
    Node& week = panel.add("Week", {0, 188}, {748, 62});
    week.attach<KeptClear>();
    const int today = HuntDay::ActiveHuntID();
    // The position in the list is the day's number, and it is compared with ActiveHuntID, so the
    // list has to be in the order of the week.
    for (int day = 0; const HuntData& hunt : HuntDay::MyHuntData()) {
        // Day 3 is in the middle: day 0 lies at x = -324 and day 6 at 324. With cards 100 wide
        // that fills the row's 748 exactly.
        Node& card = addFrame(week, day == today ? "card_gold" : "card_cream", {108.f * float(day - 3), 0}, {100, 62});
        card.attach<Group>().grey = day < today;
        addPicture(card, hunt.picture, {0, 11}, {36, 36}).keepShape = true;
        addLabel(card, words(hunt.day), style::body(17), {0, -17}, {92, 22});
        // The day moves on only here, after the lines above have used it for colour, place and
        // grey.
        if (day++ == today) breathe(card);
    }
}

static HuntView::Box addBox(Node& map, int gift, WeaklyChallengesController& hunt) {
    const std::string number = std::to_string(gift + 1);
    // The last gift stands at the trail's end, share 1, and the others at their milestones. Each
    // is shifted right of its point, so the hunter who gets there stands beside the box and not on
    // it.
    Node& place = map.add("Gift", onTrail(gift == 2 ? 1 : huntMilestones[gift]) + Vec2{gift == 2 ? 46.f : 52.f, 0});
    Node& rays = addRays(place, {0, 52}, 190);
    // Later gifts look bigger: 92, 101.2 and 110.4 wide.
    Picture& box = addPicture(place, {}, {0, 56}, Vec2{92, 92} * (1 + .1f * float(gift)));
    box.keepShape = true;
    box.node().name = "HuntGift" + number;
    // The gift is captured by value, but the controller by reference, so the panel must not
    // outlive it.
    makeTappable(box.node(), [&hunt, gift] { hunt.ShowInfoOfRewardOnClick(gift); });

    Node& sign = addPicture(place, art + "sign", {0, -42}).node();
    sign.name = "HuntTarget" + number;
    sign.attach<KeptClear>();
    addPicture(sign, HuntDay::hunt().picture, {-32, 2}, {28, 28}).keepShape = true;
    addLabel(sign, std::to_string(HuntDay::hunt().gifts[size_t(gift)].target), style::heading(21), {14, 3}, {60, 28});
    makeTappable(sign, [&hunt, gift] { hunt.ShowOpenRewardDetails(gift); });
    // The pulse starts empty; showBox fills it when the gift waits.
    return {box, rays, addIcon(place, "done", {34, 26}, 32).node(), {}};
}

// Guest and pin are children of one node, so placeHunter moves them together by setting a single
// position. The pin's number stays blank until placeHunter writes it.
static void addHunter(Node& map, HuntView& view) {
    Node& hunter = map.add("Hunter");
    hunter.attach<Floating>();
    addGuest(hunter, "earflap_boy", "Idle", {0, -6}, .42f);
    Node& pin = addPicture(hunter, art + "pin", {0, 134}).node();
    addPicture(pin, HuntDay::hunt().picture, {-27, 6}, {28, 28}).keepShape = true;
    view.MovingTargetText = addLabel(pin, {}, style::heading(20), {15, 6}, {54, 26});
    view.MovingTargetObject = hunter;
}

void WeaklyChallengesController::addView() {
    const HuntData& hunt = HuntDay::hunt();
    Node& panel = popup->open(words("WeeklyHuntEvent"), "green", {840, 540});
    if (MoreAppsSidePanel::instance && !MoreAppsInfo::all().empty())
        panel.setPosition(panel.position() - Vec2{118, 0});  // the card of other games would cover the cross
    addWeek(panel);
    Node& map = addBackdrop(panel, art + "map", {0, -6});
    view.ProgressFillerImage = addPicture(map, art + "trail", {-24, -52});
    // The fill grows rightwards, as onTrail's x does with the share.
    view.ProgressFillerImage->fill = Picture::Fill::right;
    for (int gift = 0; gift < HuntDay::giftCount; ++gift) view.boxes[size_t(gift)] = addBox(map, gift, *this);
    addHunter(map, view);

    addBadge(panel, words(hunt.HuntName), {-258, -166}, "green").node().parent()->attach<KeptClear>();
    addLabel(panel, words(hunt.HuntHintText), style::body(22), {-258, -218}, {262, 58});
    // Both buttons get the same place and size, so just one of them may be active at a time.
    const Vec2 at{0, -208}, size{240, 80};
    view.CollectButton = addAction(panel, "HuntCollect", words("Collect"), "green", at, size,
                                   [this](Button&) { GiveGiftOnClaimClick(); });
    view.ContinueButton = addAction(panel, "HuntContinue", words("Continue"), "green", at, size,
                                    [this](Button&) { CloseWeeklyHuntPanel(); });
    view.TimerText = addCountdown(panel, {270, -208});
    addInfoButton(panel, "HuntInfo", [this] { LoadHuntHintOn_i_ButtonPress(); });
    addTesterButtons(panel, {{"plus", [this] { TestCollectHunt(); }}});
}
