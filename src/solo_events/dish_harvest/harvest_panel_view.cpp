/*
 * Draws the harvest panel with its lane, header and progress, and keeps a smaller progress widget
 * on the event's map button. showPath builds the window and its parts first and calls showProgress
 * last, since that fills in and moves nodes which the earlier steps made. showProgress refreshes
 * the button in any case and, while the panel is open, also the header, the dots, the glow and the
 * tractor. Rings, bars and tractor follow the free path, whereas ticks, locks and scrolling follow
 * the path that is shown.
 */
#include "solo_events/dish_harvest/harvest_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/purchases.h"
#include "solo_events/parts/event_popup.h"

using enum SidePanels;
using Panel = HarvestController;

static const std::string art = "events/dish_harvest/";
static constexpr float cellStep = 210, laneWidth = 864, roadY = -172;

// Along the lane, from its left end.
static float cellX(int id) { return 170 + cellStep * float(id); }

void showHarvestGreeting(EventPopup& popup, HarvestGreeting which) {
    const bool unlocked = which == HarvestGreeting::unlocked;
    Node& panel = popup.open(words("DishHarvest"), "green", {600, 470});
    Node& banner = addBackdrop(panel, art + "greeting", {0, 98});
    Node& tractor = addPicture(banner, art + "tractor@foot", {-190, -96}).node();
    tween::moveX(tractor, -110, 1.4f).real();
    DishHarvestStartCheck::instance->eventTimer->showCountdownOn(addCountdown(panel, {0, -16}));
    addLabel(panel,
             unlocked ? words("The Dish Harvest has begun! Every dish you serve now brings rewards.")
                      : words("Win levels: each dish you serve drives the tractor on to the next crate."),
             style::body(24), {0, -100}, {520, 96});
    // The handler keeps a reference, so the popup must live for as long as this button can be
    // tapped.
    addAction(panel, "StartHarvest", words("Continue"), "green", {0, -201}, {260, 80},
              [&popup](Button&) { popup.ClosePopup(); });
    playSound("HarvestOpen");
}

void Panel::showPath() {
    window_ = PathWindow::open(*popup_, *DishHarvestStartCheck::instance, currentOpenHarvest,
                               {title(), words("Dishes")}, [this](SidePanels path) { SwitchSubHarvestType(path); });
    addLane();
    addHeader();
    addTesterButtons(*window_.panel, {{"plus", [this] { TestIncreaseDishHarvest(40); }}});
    // Zero seconds sets the position at once, so a path opens already at its cell.
    ScrollToCurrentCell(0);
    showProgress();
}

void Panel::addHeader() {
    Node& card = addFrame(*window_.scene, "card_cream", {0, 186}, {780, 84});
    // The free path counts as owned, so the offer below is made only for the two bought paths.
    const bool owned = HarvestWeek::owns(currentOpenHarvest);
    inPanel_.bar = addProgress(card, "green", {-246, 2}, 190);
    addIcon(card, "cloche", {-340, 6}, 58);
    inPanel_.reward = card.add("NextReward", {-108, 8}, {72, 72});
    makeTappable(*inPanel_.reward, [this] {
        const Rewards& rewards = ladder.cell(ladder.activeCell(currentOpenHarvest)).rewards[size_t(currentOpenHarvest)];
        if (rewards.size() > 1) RewardPopController::ViewRewardsInfo(rewards, *inPanel_.reward, CommonRewardPop::Top);
    });
    // The null is what showProgress tests, and it also drops the label of a path shown before.
    captionText = owned ? &addLabel(card, {}, style::body(21), {150, 2}, {440, 62}) : nullptr;
    if (owned) return;
    addLabel(card,
             currentOpenHarvest == Booster ? words("After purchasing the BoosterHarvest, you can have this rewards!")
                                           : words("After purchasing the DiamondHarvest, you can have this rewards!"),
             style::body(20), {70, 2}, {290, 64});
    addBuyButton(card, HarvestWeek::product(currentOpenHarvest), {298, 1}, {152, 56},
                 [this](const Bought&) { OnPurchasePremium(); });
}

// ------------------------------------------------------------------ The lane

void Panel::addLane() {
    MyscrollRect = addScroll(*window_.scene, {0, -40}, {laneWidth, 372}, true);
    MyscrollRect->content->setSize({cellX(ladder.size()) + 190, MyscrollRect->node().size().y});
    Node& lane = MyscrollRect->content->add("Lane", {0, 40});
    lane.setAnchor({0, .5f});
    // The cells of the previous lane must go first, because PlayUnlockAnimation finds cell id at
    // index id - 1.
    RewardCellsGroup.clear();
    ActiveCellRoundGlow = addRays(lane, {}, 120);
    for (int id = 1; id <= ladder.size(); ++id) RewardCellsGroup.push_back(addCell(lane, id));

    // The dishes just won are taken off, so the tractor starts where it stood before and
    // showProgress drives it on: with 30 dishes now and 12 just won it starts at 18. The exchange
    // clears the 12, so that switching paths does not repeat the drive.
    const int dishesBefore = std::max(0, ladder.progress() - std::exchange(dishesToShow_, 0));
    tractor_ = lane.add("Tractor", {tractorAt(dishesBefore), roadY - 34});
    // The picture hangs to the left of its node, so that the node's x stands for the nose.
    Node& body = addPicture(*tractor_, art + "tractor@foot", {-112, 0}).node();
    // The bobbing is on the body, because showProgress stops the node's own tweens before each
    // drive.
    tween::moveY(body, 1.5f, .16f).ease(Ease::sineInOut).loop(-1, true).real();
}

// Side by side for one or two, two by two for up to four, and else a chest.
static void addGoods(Node& goods, const Rewards& rewards) {
    // Expects at least one reward: the last branch takes any count below two to be one.
    const size_t count = rewards.size();
    if (count > 4) {
        addPicture(goods, "art/ui/big/chest", {}, {104, 96}).keepShape = true;
    } else if (count > 2) {
        // Of three, the third sits at x 0 under the other two; of four, it stands at -36 and the
        // fourth at 36.
        for (size_t i = 0; i < count; ++i)
            addReward(goods, rewards[i], {i == 2 && count == 3 ? 0.f : i % 2 ? 36.f : -36.f, i < 2 ? 36.f : -18.f}, 34);
    } else if (count == 2) {
        addReward(goods, rewards[0], {-40, 10}, 52);
        addReward(goods, rewards[1], {40, 10}, 52);
        addLabel(goods, "+", style::onPaper(26), {0, 10}, {24, 34});
    } else {
        addReward(goods, rewards[0], {0, 12}, 66);
    }
}

Panel::Cell Panel::addCell(Node& lane, int id) {
    // A crate is collected by the path shown, while its ring goes by the free path. With the free
    // path at cell 4 and the shown one at 2, crate 1 is ticked, the others are locked, and rings 1
    // to 3 are passed.
    const bool collected = id < ladder.activeCell(currentOpenHarvest), last = id == ladder.size();
    Node& place = lane.add("Cell", {cellX(id), 0});
    Picture& tree =
        addPicture(place, art + (last ? "barn" : "tree_" + pathName(currentOpenHarvest)) + "@foot", {0, -122});
    tree.flipped = !last && id % 2;
    Node& crate = addPicture(place, art + "crate", {0, -68}).node();
    crate.name = "Crate" + std::to_string(id);
    makeTappable(crate, [this, id] { ShowRewardsDetails(id); });
    Cell cell{crate, crate.add("Goods"), addIcon(crate, "lock", {76, 54}, 42).node(),
              addIcon(crate, "done", {}, 76).node(),
              addPicture(place, art + (id < ladder.activeCell(MainPanel) ? "ring_passed" : "ring"), {0, roadY})};
    addLabel(cell.ring->node(), std::to_string(id), style::heading(22), {0, 2}, {40, 30});
    if (!collected) addGoods(*cell.goods, ladder.cell(id).rewards[size_t(currentOpenHarvest)]);
    cell.lock->setActive(!collected);
    cell.tick->setActive(collected);
    return cell;
}

// Its nose touches the ring when the cell is reached.
float Panel::tractorAt(int dishes) const {
    const int id = ladder.activeCell(MainPanel);
    // Once all is collected there is no ring ahead, and cell() would hand out the last cell again.
    if (id > ladder.size()) return cellX(ladder.size());
    const float share = std::min(1.f, float(dishes) / float(ladder.cell(id).RewardCellTarget));
    // With 10 of 40 dishes toward cell 3, a quarter of the way from 590 to 800 gives 642.5. The
    // first cell has no ring behind it, so its drive starts at 200.
    return lerp(id == 1 ? 200 : cellX(id - 1), cellX(id), share);
}

void Panel::ScrollToCurrentCell(float seconds) {
    // A finished path stands one past the end, hence the min. Cell 5 at 1220 scrolls to 1220 -
    // 475.2 = 744.8 if the range allows it, and cell 1 at 380 stays at 0.
    const float middle = cellX(std::min(ladder.activeCell(currentOpenHarvest), ladder.size()));
    const float to = std::clamp(middle - laneWidth * .55f, 0.f, MyscrollRect->range().x);
    auto scrollTo = [scroll = MyscrollRect](float x) { scroll->setScrolled({x, 0}); };
    // A tween still running would go on pulling the lane away from the new place.
    scrollMoveTween.stop();
    if (seconds == 0) return scrollTo(to);
    scrollMoveTween = tween::value(MyscrollRect->scrolled().x, to, seconds, scrollTo).real().with(MyscrollRect->node());
}

Routine Panel::PlayUnlockAnimation(int id) {
    // A copy, because addLane empties the group when a path is drawn anew, and this routine may
    // still be waiting then.
    const Cell cell = RewardCellsGroup[size_t(id - 1)];
    playSound("HarvestCrate");
    Sequence unlocking = sequence();
    unlocking.append(tween::scale(*cell.lock, 1.2f, .2f))
        .append(tween::punchPosition(*cell.crate, {6, 0}, .5f, 10))
        .join(tween::fade(*cell.lock, 0, .5f))
        .call([cell] {
            // The tick is set to scale 0 before it is shown, so that the next step can grow it.
            cell.goods->setActive(false);
            cell.lock->setActive(false);
            cell.tick->setScale(0);
            cell.tick->setActive(true);
            cell.ring->set(art + "ring_passed");
            burst(*cell.crate, "stars");
        })
        .append(tween::scale(*cell.tick, 1, .5f).ease(Ease::backOut))
        .real();
    co_await unlocking;
}

// ------------------------------------------------------------------ The progress, here and on the map

void Panel::addProgressToButton() {
    EventUIButton& button = *DishHarvestStartCheck::instance->eventUIButton;
    onButton_ = {addBarToEventButton(button), button.UnlockedButton->add("NextReward", {16, -4})};
    onButton_.reward->setScale(.6f);
    keepTrue(
        *onButton_.reward, [] { return std::pair(HarvestLadder::activeCell(MainPanel), HarvestLadder::progress()); },
        [this] {
            // Collecting a cell of the free path changes the watched values, so the redraw from
            // here is held back while that runs.
            if (!collecting_.running()) showProgress();
        });
}

void Panel::showProgressOn(const Progress& widget, SidePanels path, bool withAmount) const {
    const int id = ladder.activeCell(MainPanel);
    // Past the end this is the last cell again, which lets a finished harvest show a full grey
    // bar.
    const HarvestData& cell = ladder.cell(id);
    const bool isCompleted = id > ladder.size();
    widget.bar.show(isCompleted ? cell.RewardCellTarget : ladder.progress(), cell.RewardCellTarget);
    widget.bar.fill->grey = isCompleted;
    // The node itself stays, since the header made it tappable; without this, old pictures would
    // pile up in it.
    widget.reward->destroyChildren();
    const Rewards& rewards = cell.rewards[size_t(path)];
    if (withAmount && !isCompleted && rewards.size() == 1) {
        addReward(*widget.reward, rewards.front(), {}, 48);
        return;
    }
    addIcon(*widget.reward,
            isCompleted          ? "done"
            : rewards.size() > 1 ? RewardSpriteController::SilverChestSprite
                                 : RewardSpriteController::GetRewardSprite(rewards.front().rewardType),
            {}, withAmount ? 48 : 36);
}

void Panel::showProgress() {
    showProgressOn(onButton_, MainPanel, false);
    DishHarvestStartCheck::instance->refreshBadge();
    // Everything below belongs to the open window, while the button is there without it.
    if (!isPanelOpen) return;

    const int id = ladder.activeCell(MainPanel);
    showProgressOn(inPanel_, currentOpenHarvest, true);
    if (captionText)
        captionText->set(
            id > ladder.size()
                ? words("The harvest is in! A new one begins next week.")
                : withNumbers(words("Collect {0} Dishes to Win the Reward! Complete all step to win the Grand Prize!"),
                              {ladder.cell(id).RewardCellTarget}));
    // A dot marks a path not yet owned, once the shown path is past its first cell.
    for (SidePanels path : {Booster, Gem})
        window_.dots[size_t(path)]->setActive(!HarvestWeek::owns(path) && ladder.activeCell(currentOpenHarvest) > 1);
    ActiveCellRoundGlow->setActive(id <= ladder.size());
    ActiveCellRoundGlow->setPosition({cellX(id), roadY});

    const float to = tractorAt(ladder.progress());
    // With nothing changed, tractorAt gives the very same number, so there is neither sound nor
    // drive.
    if (to == tractor_->position().x) return;
    playSound("HarvestTractor");
    tween::stopAll(*tractor_);
    tween::moveX(*tractor_, to, .9f).ease(Ease::sineInOut).delay(.3f).real();
}
