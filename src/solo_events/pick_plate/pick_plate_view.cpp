/*
 * Draws the table of covered plates and the popups around it, and moves pictures as a run goes on.
 * The static helpers build plates, markers and rows of rewards, and the controllers' methods put
 * them into a freshly opened panel. References to the parts that change later are stored in
 * PlateTableView, so its methods work only after addView has filled them. Taps go back to the
 * controllers' click handlers, and the popups read what they show from PlateBasket.
 */
#include "solo_events/pick_plate/pick_plate.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/event_schedule.h"
#include "core/time/time_words.h"
#include "platform/scene/clip.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "solo_events/pick_plate/plate_popups.h"

static const std::string art = "events/pick_plate/";
static constexpr float rung = 56;  // from one level's marker to the next

// ------------------------------------------------------------------ The table

static Vec2 slotPlace(size_t slot) { return {slot % 2 ? 44.f : -44.f, 88 - 96 * float(slot / 2)}; }
// Heights count from the middle of the ladder, so level 1 lies at 56 * (1 - 20.5) = -1092 and
// level 40 at 1092.
static float rungHeight(int level) { return rung * (float(level) - float(PickPlateRules::levels + 1) / 2); }

// The picture becomes a child of the tile, and flyToBasket later takes the tile's first child, so
// a tile should hold nothing else when it is served.
void PlateTableView::serve(size_t plate, const RewardDataType& reward) {
    Node& tile = *plates[plate].tile;
    if (reward.rewardType == RewardType::BadFood)
        addPicture(tile, RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType), {0, -4}, {104, 104});
    else
        addReward(tile, reward, {0, 14}, 112);
}

void PlateTableView::showLevel(int level) {
    // The distance from the top of the ladder to the middle of the level, less half the window,
    // which puts the level in the centre. In a window 440 high, level 20 gives 56 * 20.5 - 220 =
    // 928. Level 40 gives 28 - 220 = -192, which the clamp lifts to 0, so the ladder stops at its
    // end.
    const float above = rung * (float(PickPlateRules::levels - level) + .5f) - ladder->node().size().y / 2;
    const float to = std::clamp(above, 0.f, ladder->range().y);
    auto scroll = [ladder = ladder](float units) { ladder->setScrolled({0, units}); };
    SelectedLevelIndicator->needBelow<Label>().set(std::to_string(level));
    // The first level jumps into place without a tween. The marker isn't moved here, because
    // addLadder has just put it at level 1; this relies on a newly built ladder.
    if (level == 1) return scroll(to);
    tween::value(ladder->scrolled().y, to, .3f, scroll).real().with(ladder->node());
    tween::moveY(*SelectedLevelIndicator, rungHeight(level), .3f).ease(Ease::backOut).real();
}

// Redraws the basket from the whole list, so a reward's index decides its place. Slots fill two
// columns from the top: 0 at (-44, 88), 1 at (44, 88), 2 at (-44, -8).
void PlateTableView::showBasket(const std::vector<RewardDataType>& rewards) {
    // Hidden before they are destroyed, so that no old picture shows beside the new ones.
    for (Node* old : basket->children()) old->setActive(false);
    basket->destroyChildren();
    for (size_t slot = 0; slot < rewards.size(); ++slot) addReward(*basket, rewards[slot], slotPlace(slot), 56);
}

// Sends the served picture to the place that showBasket would give this slot. A plate must have
// been served first, or there is no child to take.
Sequence PlateTableView::flyToBasket(size_t plate, size_t slot) {
    Node& item = plates[plate].tile->child(0);
    // From here on the picture belongs to the panel, so it flies free of its plate and is no
    // longer among the tile's children.
    item.setParent(panel.get());
    Sequence flight = sequence();
    // It swells for .3, then jumps and shrinks together for .4, so the flight takes .7 in all. The
    // landing place is worked out now, not on arrival.
    flight.append(tween::scale(item, 1.2f, .3f))
        .append(tween::jump(item, basket->toWorld(slotPlace(slot)), 70, 1, .4f))
        .join(tween::scale(item, .5f, .4f))
        .call([this, &item, slot] {
            // Only the flying picture ends here. The basket shows the reward once showBasket has
            // drawn it again.
            item.destroy();
            burst(*basket->parent(), "sparkle", slotPlace(slot));
        })
        .real();
    return flight;
}

// The lid is added last, over the tile, so it hides what is served there. The glow starts switched
// off. The entry's banner uses the same plates as the table.
static PlateTableView::Plate addPlate(Node& table, Vec2 at) {
    Node& plate = table.add("Plate", at, {220, 170});
    addPicture(plate, art + "plate", {0, -42});
    Node& glow = addRays(plate, {}, 240);
    glow.setActive(false);
    Node& tile = plate.add("Tile", {0, -4}).attach<Group>().node();
    addPicture(plate, art + "lid", {0, 6}).node().name = "Lid";
    return {plate, glow, tile, plate.attach<Animator>(ClipSet::load(art + "moves"), "Idle", Clock::real)};
}

// Serves both for the fixed rungs and for the orange marker that moves. The label lies below the
// frame, where showLevel finds it to change the number.
static Node& addMarker(Node& ladder, int level, const char* colour) {
    Node& marker = addFrame(ladder, colour, {0, rungHeight(level)}, {64, 48});
    addLabel(marker, std::to_string(level), style::amount(24), {0, 2}, {50, 32});
    return marker;
}

// The first level is at its foot. Every fifth is safe, and blue.
static void addLadder(Node& panel, PlateTableView& view) {
    view.ladder = addScroll(addFrame(panel, "card_cream", {-408, -8}, {100, 460}), {}, {92, 440});
    Node& rungs = *view.ladder->content;
    // 56 * 40 = 2240 high. With the outermost markers at 1092 above and below the middle, half a
    // rung of 28 is left at either end.
    rungs.setSize({92, rung * PickPlateRules::levels});
    for (int level = 1; level <= PickPlateRules::levels; ++level)
        addMarker(rungs, level, level % 5 == 0 ? "button_blue" : "card_white");
    // Added after the rungs, so that it lies over them, and at level 1, where showLevel expects to
    // find it.
    view.SelectedLevelIndicator = addMarker(rungs, 1, "button_orange");
    view.SelectedLevelIndicator->setScale(1.22f);
}

void PickPlateEvent_PlayAreaController::addView() {
    Node& panel = popup->open(words("PickPlate"), "purple", {980, 550});
    view.panel = panel;
    Node& table = addBackdrop(panel, art + "table", {-52, -8});
    for (size_t i = 0; i < view.plates.size(); ++i) {
        // Plates 0 and 1 make the back row and 2 and 3 the front one, which is spread wider: 146
        // from the middle instead of 122.
        const bool front = i >= 2;
        view.plates[i] = addPlate(table, {(i % 2 ? 1.f : -1.f) * (front ? 146 : 122), front ? -132.f : 40.f});
        view.plates[i].node->name += std::to_string(i + 1);
        // The view counts plates from 0, but names and OpenPlateClick count from 1.
        makeTappable(*view.plates[i].node, [this, i] { OpenPlateClick(int(i) + 1); });
    }
    addLadder(panel, view);
    Node& basket = addPicture(panel, art + "basket", {356, 26}).node();
    // The rewards have a node of their own inside the picture. So showBasket can destroy its
    // children without touching the basket itself, and flyToBasket finds the picture as its
    // parent.
    view.basket = basket.add("Rewards", {0, -32});
    addAction(panel, "PlateExit", words("Exit"), "orange", {356, -206}, {190, 64},
              [this](Button&) { ExitButttonClick(); });
    addInfoButton(panel, "PlateInfo", [] { PickPlateEventStartCheck::instance->showHint(); });
}

// ------------------------------------------------------------------ The popups

static std::string withDiamonds(const std::string& text, int price) {
    return withValues(text, {"<icon=art/ui/icons/diamond>" + std::to_string(price)});
}

// What is in the basket, side by side.
static Node& addHaul(Node& panel, Vec2 at) {
    const Rewards& rewards = PlateBasket::rewards();
    Node& row = addFrame(panel, "card_cream", at, {560, 116}).add("Haul");
    // Centres the row whatever its length: two rewards lie at -44 and 44, three at -88, 0 and 88.
    for (size_t i = 0; i < rewards.size(); ++i)
        addReward(row, rewards[i], {88 * (float(i) - float(rewards.size() - 1) / 2), 14}, 58);
    return row;
}

// Puts in the one button that fits the game on offer, and below a paid one, perhaps the time until
// the next free one.
void PickPlateEventFreePlayController::addOffer(Node& offer, Game game) {
    if (game == Game::none) {
        addAction(offer, "PlateOver", words("Finished"), "grey", {0, -156}, {248, 80}, [this](Button&) { leave(); });
    } else if (game == Game::free) {
        addAction(offer, "PlateFree", words("Free"), "green", {0, -156}, {248, 80},
                  [this](Button&) { FreeButtonClick(); });
    } else {
        addAction(offer, "PlatePurchase", withDiamonds(words("Play {0}"), PickPlateRules::get().PurchaseDiamond),
                  "green", {0, -142}, {270, 80}, [this](Button& button) { PurchaseButtonClick(button.node()); });
        const DateTime now = GameUtilities::Now();
        const TimeSpan left = EventSchedule::endOfRun("PickPlate", now) - now;
        // With five hours left of the run and eight until midnight, no timer is shown; the button
        // for the paid game is already there.
        if (left < untilFreePlay() + TimeSpan::minutes(1)) return;  // there is none in this run, but for a last moment
        Label& DailyTimerText = addLabel(offer, {}, style::caption(21), {0, -204}, {480, 30});
        keepFresh(DailyTimerText.node(), [&DailyTimerText] {
            DailyTimerText.set(withValues(words("Next free game in {0}"), {timeLeftText(untilFreePlay())}));
        });
    }
}

void PickPlateEventFreePlayController::OpenFreePlayPopup() {
    PickPlateEventStartCheck& check = *PickPlateEventStartCheck::instance;
    Node& panel = popup->open(words("PickPlate"), "purple", {620, 520});
    Node& banner = addBackdrop(panel, art + "banner", {0, 96});
    // The middle plate comes last, so that it lies over its neighbours. It alone gets coins and a
    // lid that peeks.
    for (int side : {-1, 1, 0}) {
        const PlateTableView::Plate plate = addPlate(banner, {178.f * float(side), side ? -22.f : -30.f});
        plate.node->setScale(side ? .66f : .92f);
        if (side) continue;
        addIcon(*plate.tile, "coins", {0, -8}, 76);
        plate.lid->play("Peek");
    }
    addLabel(panel, words("Lift a lid and keep what is under it. But beware of the spoiled dish!"), style::body(25),
             {0, -56}, {520, 70});
    Node& offer = panel.add("Offer");
    addOffer(offer, nextGame());
    // The offer can change while the popup is open: at midnight a paid game becomes free, and at
    // the end of the event there is none. Only this node is rebuilt, and the rest of the panel
    // stays.
    keepTrue(offer, nextGame, [this, &offer] {
        offer.destroyChildren();
        addOffer(offer, nextGame());
    });
    check.eventTimer->showCountdownOn(addCountdown(panel, {0, -246}));
    addInfoButton(panel, "PlateInfo", [&check] { check.showHint(); });
}

void PickPlateEvent_GameOverController::OpenGameOverPopup() {
    Node& panel = popup->openWithoutCross(words("Spoiled!"), "green", {700, 460});
    breathe(addPicture(panel, art + "bad_food", {-210, 112}, {136, 136}).node());
    addLabel(panel, words("Play on to keep your rewards, or give up and lose them all."), style::body(26), {76, 108},
             {400, 100});
    addHaul(panel, {0, -22});
    Node& buttons = panel.add("Buttons", {0, -146}, {640, 72});
    // The three buttons and two gaps need 170 + 256 + 184 + 24 = 634 of the 640.
    buttons.attach<Layout>(Layout::row, 12);
    addAction(buttons, "PlateGiveUp", words("Give up"), "red", {}, {170, 70}, [this](Button&) { GiveUpButtonClick(); });
    addAction(buttons, "PlatePlayOn", withDiamonds(words("Play on {0}"), DiamondCount()), "green", {}, {256, 70},
              [this](Button& button) { PlayonDiamondButton(button.node()); });
    if (offersAds() && !isAlreadyWatched)
        addAction(
            buttons, "PlateWatchAd", words("Free"), "blue", {}, {184, 70}, [this](Button&) { PlayOnWatchAdButton(); },
            "film");
}

void PickPlateEvent_ExitPopupController::OpenExitPopup(bool hasRewards) {
    const bool goesOn = PickPlateEventStartCheck::instance->isRunNow();
    Node& panel = popup->open(words("Leave the table?"), "orange", {640, hasRewards ? 400.f : 280.f});
    // Text and buttons are placed from the edges, since the panel is 400 high with a haul and 280
    // without. The edge is then at 200 or 140.
    const float edge = panel.size().y / 2;
    addLabel(panel,
             !hasRewards ? words("Your basket is still empty.")
             : goesOn    ? words("Take your rewards now, or lift more lids?")
                         : words("The event is over. Collect your rewards!"),
             style::body(26), {0, edge - 92}, {540, 60});
    if (hasRewards) addHaul(panel, {0, 6});
    addAction(panel, "PlateClaimAndExit", hasRewards ? words("Claim & Exit") : words("Exit"), "orange",
              {goesOn ? -138.f : 0, 80 - edge}, {260, 80}, [this](Button&) { ExitAndClaimClick(); });
    // Once the event is over, leaving is the only choice, and its button stands in the middle.
    if (!goesOn) return;
    addAction(panel, "PlateContinue", words("Continue"), "green", {138, 80 - edge}, {260, 80},
              [this](Button&) { leave(); });
}

void PickPlatEvent_WinController::addView(bool bigWin) {
    Node& panel = popup->openWithoutCross(bigWin ? words("Big win!") : words("Rewards"), "purple", {640, 460});
    addRays(panel, {0, 0}, 440);
    breathe(addIcon(panel, bigWin ? "trophy_gold" : "basket", {0, 140}, 92).node());
    // Kept because ClaimRewardClick lets the rewards fly from here and then hides it.
    shownRewards_ = panel.add("Haul");
    addRewardCards(*shownRewards_, PlateBasket::rewards(), {}, {580, 176});
    ClaimButton = addAction(panel, "PlateClaim", words("Claim"), "green", {0, -146}, {248, 80},
                            [this](Button&) { ClaimRewardClick(); });
    // Another device may have claimed it, or put more in.
    keepTrue(
        ClaimButton->node(), [] { return SPrefs::GetString(PlateBasket::key); },
        [this] {
            // If the saved basket is gone, there is nothing left to claim. Otherwise it is read
            // again and the popup opened anew, so that the cards match what the button will pay.
            if (!PlateBasket::isThere()) return closeAll();
            PlateBasket::restore();
            OpenGameWinPopup();
        });
    burst(panel, bigWin ? "confetti" : "stars", {0, 100});
}
