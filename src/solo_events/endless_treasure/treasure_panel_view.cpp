/*
 * Draws the sea and plays what happens after a card is taken. showChain rebuilds everything from
 * the stored place, with one island for each slot; afterwards tickFirstCard, unlockSecondCard and
 * driftOn change that picture step by step, in this order. They share cards_, whose index is the
 * slot on screen: the front is the open card and those behind it are locked. addCard and
 * addCardButton serve both the first drawing and the later steps.
 */
#include "solo_events/endless_treasure/treasure_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "platform/ui/price.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "shop/purchases.h"

using Controller = EndlessTreasureController;

static const std::string art = "events/endless_treasure/";
// The route leads along the upper row to the right, and back along the lower one.
static constexpr Vec2 slots[] = {{-226, 96}, {38, 90}, {302, 96}, {270, -130}, {-4, -124}, {-278, -130}};
static constexpr Vec2 buttonAt{0, -66};

void Controller::showChain() {
    // The chain comes first, because the place is read from it. Both are replaced together, so
    // currentOffer belongs to the chain on screen.
    chain_ = TreasureChain::of(CurrentPanel);
    currentOffer = chain_.GetCurrentOfferCount();
    const PathWindow window = PathWindow::open(*popup_, *EndlessTreasureEventStartCheck::instance, CurrentPanel,
                                               {words(GetCurrentPanelStringName(CurrentPanel)), words("Treasure")},
                                               [this](SidePanels tab) { SetCurrentPanel(tab); });
    ship_ = window.scene->add("Ship", {-372, 92});
    Node& hull = addPicture(*ship_, art + "ship@foot", {0, -34}).node();
    hull.setRotation(-4);
    tween::rotate(hull, 4, 1.5f).ease(Ease::sineInOut).loop(-1, true).real();

    islands_ = window.scene->add("Islands");
    cards_.clear();
    // The slots table has to hold as many places as maxCardShowWhenBoot, six at present.
    for (int slot = 0; slot < maxCardShowWhenBoot; ++slot) {
        cards_.push_back(addCard(slot));
        // Each island starts .06 s after the one before, so the sixth begins at .3 s and stands at
        // .6 s.
        tween::scale(*cards_.back().node, 1, .3f).ease(Ease::backOut).delay(.06f * float(slot)).real();
    }
    addTesterButtons(*window.panel, {{"restart", [this] { _CheatResetIndex(); }}});
}

static void addGoods(Node& place, const SaleOfferDataByIndex& offer) {
    const Rewards& rewards = offer.giveRewards;
    // More than three rewards go into a bag as well, so at most three reach the code below, which
    // is the number of entries in sizes and steps.
    if (offer.isInBag()) {
        const bool bought = offer.offerType == SaleOfferCardType::InAppPurchase;
        Node& bag = addPicture(place, art + (bought ? "chest" : "sack"), {-14, 4}).node();
        bag.name = "GiftBag";
        Node& info = addIcon(bag, "info", {bought ? -52.f : -42, 34}, 30).node();
        tween::moveY(info, 38, .7f).ease(Ease::sineInOut).loop(-1, true).real();
        // The rewards are captured as a copy, so the bubble doesn't depend on chain_, which a
        // change of tab replaces.
        makeTappable(bag,
                     [&bag, rewards] { RewardPopController::ViewRewardsInfo(rewards, bag, CommonRewardPop::Top); });
        return;
    }
    // On the island's left, clear of the palm; the more there are, the closer they stand.
    constexpr float sizes[] = {70, 46, 44}, steps[] = {0, 76, 52};
    // An empty list is treated as one reward; without the max, the unsigned subtraction would wrap
    // round and index far outside the tables.
    const size_t more = std::max<size_t>(rewards.size(), 1) - 1;
    const float size = sizes[more], step = steps[more];
    const float y = 12 - 8 * float(more);
    // Centres the row. Two rewards give more = 1 and step 76, so x starts at -10 - 8 - 38 = -56,
    // the second stands at 20 and the plus at -18. Three give -78, -26 and 26.
    float x = -10 - 8 * float(more) - step * float(more) / 2;
    for (const RewardDataType& reward : rewards) {
        addReward(place, reward, {x, y}, size);
        // The last is found by its address, so two equal rewards still get a plus between them.
        if (&reward != &rewards.back()) addLabel(place, "+", style::onPaper(22), {x + step / 2, y}, {24, 34});
        x += step;
    }
}

// As small as nothing, to rise from the sea.
Controller::Card Controller::addCard(int slot) {
    // The sum isn't wrapped: in a chain of 50, place 48 and slot 5 give 53. card therefore has to
    // accept places past the end.
    const int place = currentOffer + slot;
    Node& node = islands_->add("CardOffer_" + std::to_string(chain_.card(place).offerIndex - 1), slots[slot]);
    // The caller must let it grow; showChain and driftOn each start the tween to full size.
    node.setScale(0);
    const std::string island = art + "island_" + pathName(CurrentPanel);
    addPicture(node, island, {0, 8});
    Picture& mist = addPicture(node, art + "mist", {0, -34});
    mist.visible = slot > 0;
    Card card{node, node.add("Goods", {0, 22}), mist.node(), {}};
    addGoods(*card.goods, chain_.card(place));
    addCardButton(card, place, slot > 0);
    return card;
}

void Controller::addCardButton(Card& card, int place, bool locked) {
    const SaleOfferDataByIndex& offer = chain_.card(place);
    const bool bought = offer.offerType == SaleOfferCardType::InAppPurchase;
    // Has to agree with the choice in OfferButtonClick, or the button would promise something
    // other than what a tap does.
    const bool forAd = offer.offerType == SaleOfferCardType::watchAd && offersAds();
    const std::string text = bought ? priceOf(offer.product()) : forAd ? words("Claim") : words("Free");
    auto tapped = [this, island = card.node](Button&) {
        // The slot is looked up at the time of the tap, because an island built in slot 5 moves
        // down to slot 0 as cards are taken. One that is no longer in cards_ yields the size of
        // the deque, which counts as locked.
        OfferButtonClick(int(std::ranges::find(cards_, island, &Card::node) - cards_.begin()));
    };
    // unlockSecondCard calls this for a card that already has its grey button.
    if (card.button) card.button->destroy();
    card.button = card.node->add("Offer", buttonAt);
    card.button->tag = bought || forAd ? "AtAPrice" : "";
    Button& take = addAction(*card.button, locked ? "LockedOffer" : "OpenOffer", text,
                             locked  ? "grey"
                             : forAd ? "purple"
                                     : "green",
                             {}, {184, 54}, tapped,
                             locked  ? "lock"
                             : forAd ? "film"
                                     : "");
    if (bought) take.node().attach<Price>();
    if (!locked) breathe(*card.button);
}

// ------------------------------------------------------------------ After a card has been taken

Routine Controller::tickFirstCard() {
    const Card first = cards_.front();
    // take has hidden the goods already, but a bought card arrives here with its chest still
    // showing.
    first.goods->setActive(false);
    first.button->setActive(false);
    Node& tick = addIcon(*first.node, "done", {0, 6}, 72).node();
    tick.setScale(0);
    burst(*first.node, "stars");
    Tween growing = tween::scale(tick, 1, .5f).ease(Ease::backOut).real();
    co_await growing;
}

Routine Controller::unlockSecondCard() {
    const Card second = cards_[1];
    // The path is made of the name that addCardButton gives a locked button, so the two must
    // change together, and this must come before the button is replaced.
    second.button->at("LockedOffer/Face/Icon").setActive(false);  // the lock, which falls
    playSound("TreasureUnlock");
    burst(*second.node, "sparkle", buttonAt);
    tween::fade(*second.mist, 0, 1).real();
    const Ref<Node> lock = addIcon(*second.node, "lock_open", buttonAt - Vec2{46, 0}, 44).node();
    Sequence falling = sequence();
    falling.append(tween::jump(*lock, second.node->toWorld({-130, -90}), 130, 1, .8f).ease(Ease::linear))
        .join(tween::rotate(*lock, 200, .8f))
        .real();
    co_await falling;
    // The splash needs the lock's final position, so the lock is destroyed only afterwards.
    burst(*second.node, "splash", lock->position());
    lock->destroy();
    // Given cards_[1] and not the local copy: the new button is written into the card, and the
    // deque would otherwise keep the destroyed one.
    addCardButton(cards_[1], currentOffer + 1, false);
}

Routine Controller::driftOn() {
    // Held by reference, because pop_front drops the card's entry while the node goes on shrinking
    // and is destroyed when the tween is done.
    Node& taken = *cards_.front().node;
    tween::scale(taken, 0, .2f).real().done([&taken] { taken.destroy(); });
    burst(*islands_, "splash", slots[0]);
    playSound("TreasureSail");
    tween::punchPosition(*ship_, {26, 0}, .9f, 2).real();
    cards_.pop_front();
    // After the pop each index is already the new slot, so the former second card sails to
    // slots[0] and the last slot falls free.
    for (size_t slot = 0; slot < cards_.size(); ++slot)
        tween::move(*cards_[slot].node, slots[slot], .5f).ease(Ease::sineInOut).delay(.1f).real();
    cards_.push_back(addCard(maxCardShowWhenBoot - 1));
    // The islands arrive after .1 + .5 = .6 s and the new one is up after .4 + .3 = .7 s, so
    // waiting for it covers both.
    Tween rising = tween::scale(*cards_.back().node, 1, .3f).ease(Ease::backOut).delay(.4f).real();
    co_await rising;
}
