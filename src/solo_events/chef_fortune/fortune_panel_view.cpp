/*
 * Draws the event's two popups, the greeting and the path with its clouds, chests and balloon, and
 * moves what is on them. showPath builds the scene from one reading of the save and keeps
 * references to its nodes. UpdateButtonStatus reads the save again and decides which of these
 * nodes are visible, so it can run only once they exist. Caps won since the last opening are
 * replayed: the bar is set back and each cap raises it again. openChest and sailOn change the same
 * nodes in place, so they too need a path that has been shown.
 */
#include "solo_events/chef_fortune/fortune_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/widgets/free_place.h"
#include "shop/purchases.h"
#include "solo_events/parts/event_popup.h"

using Panel = ChefFortunePanelHandler;

static const std::string art = "events/chef_fortune/";
// The lead can run past this index once the last chest is reached, so whatever turns a lead into a
// chest clamps it with this first.
static constexpr int lastChest = ChefFortuneData::chestCount - 1;

// They rise from left to right, in two ranks.
static Vec2 chestAt(int chest) { return {float(chest - 3) * 116 - 4, -132 + 9 * float(chest) + (chest % 2 ? 26 : 0)}; }
// A lead of 7 is clamped to chest 6, which stands at (344, -78), so the balloon hangs at (344,
// 127).
static Vec2 balloonAt(int lead) { return chestAt(std::min(lead, lastChest)) + Vec2{0, 205}; }

// The name is put together from the path, so a path needs both a closed picture and one ending in
// "_open".
static std::string chestPicture(SidePanels path, bool open) {
    return art + "chest_" + pathName(path) + (open ? "_open" : "");
}

void Panel::OpenStartPanel() {
    Node& panel = startPanel->open(words("ChefFortune"), "green", {600, 470});
    Node& banner = addBackdrop(panel, art + "greeting", {0, 98});
    Node& balloon = addPicture(banner, art + "balloon", {-170, -4}).node();
    tween::moveY(balloon, 8, 1.4f).ease(Ease::sineInOut).loop(-1, true).real();
    ChefFortuneEventStartCheck::instance->eventTimer->showCountdownOn(addCountdown(panel, {0, -16}));
    addLabel(panel, words("Serve the guests with a chef's cap, and fly from chest to chest!"), style::body(24),
             {0, -100}, {520, 96});
    // The greeting is closed before the path opens, so the two popups do not lie over each other.
    addAction(panel, "StartFortune", words("Continue"), "green", {0, -201}, {260, 80}, [this](Button&) {
        startPanel->close();
        OpenMainPanel();
    });
}

// The window has to be stored before addChests and addBalloon run, since both put their nodes into
// window_.scene.
void Panel::showPath() {
    const ChefFortuneData record = ChefFortuneData::saved();
    const std::string title = CurrentPanel == SidePanels::MainPanel ? "ChefFortune" : headerOf(CurrentPanel);
    window_ = PathWindow::open(*mainPanel, *ChefFortuneEventStartCheck::instance, CurrentPanel,
                               {words(title), words("Fortune")}, [this](SidePanels path) { SetCurrentPanel(path); });
    Node& scene = *window_.scene;
    addChests(record);
    addBalloon(record);

    collectButton = scene.add("Collect", {0, -198});
    breathe(*collectButton);
    addAction(*collectButton, "CollectChests", words("Collect"), "green", {}, {240, 80},
              [this](Button&) { OnCollectButton_Clicked(); });
    RewardCollectCompleted = addFrame(scene, "pill", {0, -204}, {240, 48});
    addIcon(*RewardCollectCompleted, "done", {-104, 0}, 52);
    addLabel(*RewardCollectCompleted, words("Completed"), style::heading(24), {14, 1}, {170, 34});
    // The frame is made even for a path that is owned, because UpdateButtonStatus switches BuyBtn
    // without testing it. Only the text and the button inside are left out.
    BuyBtn = addFrame(scene, "card_cream", {150, -200}, {540, 76});
    if (!record.owns(CurrentPanel)) {
        addLabel(*BuyBtn, words("Get these chests too, with the same caps!"), style::body(21), {-86, 2}, {336, 56});
        addBuyButton(*BuyBtn, fortuneProduct(CurrentPanel), {174, 1}, {164, 56},
                     [this](const Bought&) { OnPurchaseSuccess(); });
    }
    addTesterButtons(*window_.panel, {{"plus", [this] { TestButton(15); }}});
    // This comes before the caps fly: it sets the bar to the saved count, and showCapsArriving
    // then sets it back. The other way round the bar would give away the result at once.
    UpdateButtonStatus();
    // The exchange empties capsToShow, so the same caps do not fly again at the next opening. The
    // minimum keeps the bar from starting below zero: with 8 caps won and 5 in the counter, 5 fly
    // and it starts at 0.
    if (const int caps = std::min(std::exchange(capsToShow, 0), record.CapCounter)) showCapsArriving(record, caps);
}

void Panel::addChests(const ChefFortuneData& record) {
    for (int i = lastChest; i >= 0; --i) {
        Node& place = window_.scene->add("Cloud", chestAt(i));
        if (i == record.lead())  // all seven would cost more to draw than a level does
            tween::moveY(place, chestAt(i).y + 7, 1.5f).ease(Ease::sineInOut).loop(-1, true).real();
        addPicture(place, art + "cloud", {0, -36});
        // The first chest is 96 wide and the sixth 111; the last one stands out with 136.
        const float size = i == lastChest ? 136 : 96 + 3 * float(i);
        // What is open goes by this path's own count, while the balloon goes by the lead, so
        // closed chests can lie behind the balloon.
        const bool open = i < record.GetChestCount(CurrentPanel);
        if (i == lastChest && !open) addRays(place, {0, 8}, 170).toBack();
        // A larger chest is lifted further, about 8 for a size of 96 and 25 for 136, so that its
        // foot stays at nearly the same height on the cloud.
        Picture& chest = addPicture(place, chestPicture(CurrentPanel, open), {0, size * .42f - 32}, {size, size});
        chestHolders[size_t(i)] = chest;
        Node& node = chest.node();
        node.name = "Chest" + std::to_string(i + 1);
        makeTappable(node, [&node, rewards = rewardDatas[size_t(CurrentPanel)][size_t(i)]] {
            RewardPopController::ViewRewardsInfo(rewards, node, CommonRewardPop::Bottom);
        });
    }
}

// The outer node carries the position and the inner picture the swaying. sailOn can therefore move
// the balloon while it sways, and the progress bar, a child of the outer node, stays level.
void Panel::addBalloon(const ChefFortuneData& record) {
    balloon_ = window_.scene->add("Balloon", balloonAt(record.lead()));
    Node& swaying = addPicture(*balloon_, art + "balloon", {0, 6}).node();
    swaying.attach<KeptClear>();
    swaying.setRotation(-3);
    tween::rotate(swaying, 3, 1.7f).ease(Ease::sineInOut).loop(-1, true).real();
    progressField = balloon_->add("Progress", {4, -102}, {150, 48});
    progress_ = addProgress(*progressField, "gold", {8, 0}, 128);
    addPicture(*progressField, ChefFortuneEventHelper::capPicture, {-56, 3}, {48, 48});
    makeTappable(*progressField, [this] {
        // The save is read at the tap, so the bubble shows the chest that leads at that moment and
        // not the one from when the path was built.
        const size_t leading = size_t(std::min(ChefFortuneData::saved().lead(), lastChest));
        RewardPopController::ViewRewardsInfo(rewardDatas[size_t(CurrentPanel)][leading], *progressField,
                                             CommonRewardPop::Bottom);
    });
}

// Call this after each change of the save that the open path should show. It only switches and
// fills nodes that are there; the pictures of the chests stay as they are.
void Panel::UpdateButtonStatus() {
    const ChefFortuneData record = ChefFortuneData::saved();
    const bool collectable = CanCollectBtnIsOn(CurrentPanel), complete = record.isComplete(CurrentPanel);
    progress_.show(record.CapCounter, record.capsNeeded());
    // The bar gives way to Collect and to Completed. It is also hidden once the main path is
    // complete, even when another path is being shown.
    progressField->setActive(!collectable && !complete && !record.isComplete(SidePanels::MainPanel));
    collectButton->setActive(collectable);
    RewardCollectCompleted->setActive(complete);
    const bool running = ChefFortuneEventStartCheck::instance->isRunning();
    BuyBtn->setActive(!record.owns(CurrentPanel) && running);
    for (SidePanels path : allPaths) {
        // A path gets its dot when it has opened fewer chests than the lead: with a lead of 3 and
        // a count of 1, two are waiting. Ownership is not asked here.
        window_.dots[size_t(path)]->setActive(record.GetChestCount(path) < record.lead());
        // After the event nothing more is sold.
        window_.panel->at("Path_" + pathName(path)).setActive(running || record.owns(path));
    }
    fillEventButton();
    ChefFortuneEventStartCheck::instance->refreshBadge();
}

// The button's picture gets its colours as the caps come in.
void Panel::fillEventButton() {
    // Done at the first call only, as a second one would lay another picture on top. The button
    // itself is tinted pale, and a copy in full colour over it is filled from below.
    if (!buttonFill_) {
        Picture& icon = *ChefFortuneEventStartCheck::instance->eventUIButton->ButtonImage;
        icon.color = Color::hex(0xd8c4c4);
        buttonFill_ = addPicture(icon.node(), icon.sprite(), {}, icon.node().size());
        buttonFill_->fill = Picture::Fill::up;
    }
    const ChefFortuneData record = ChefFortuneData::saved();
    buttonFill_->setFillAmount(float(record.CapCounter) / float(record.capsNeeded()));
}

// ------------------------------------------------------------------ What moves

void Panel::showCapsArriving(const ChefFortuneData& record, int caps) {
    // At most six caps fly, and each stands for a share of those won. For 15 caps the bar rises by
    // 2, 5, 7, 10, 12 and 15; multiplying before dividing makes the last one land exactly on the
    // full number.
    const int flying = std::min(caps, 6), need = record.capsNeeded();
    progress_.show(record.CapCounter - caps, need);
    // The bar is shown even where Collect has just hidden it, because the caps need somewhere to
    // land. The last cap calls UpdateButtonStatus, which puts the usual state back.
    progressField->setActive(!record.isComplete(SidePanels::MainPanel));
    for (int i = 1; i <= flying; ++i) {
        Node& cap = addPicture(*window_.scene, ChefFortuneEventHelper::capPicture, {0, 170}, {64, 64}).node();
        cap.setScale(0);
        // The caps are children of the scene, so the bar's place is summed up from the balloon's
        // position and its own. The 56 leads to the cap picture at the bar's left end.
        const Vec2 bar = balloon_->position() + progressField->position() - Vec2{56, 0};
        const int count = record.CapCounter - caps + caps * i / flying;
        sequence()
            .wait(.4f + .22f * float(i))
            .append(tween::scale(cap, 1, .15f))
            .append(tween::move(cap, bar, .45f).ease(Ease::backIn))
            .real()
            .done([this, &cap, count, need, last = i == flying] {
                cap.destroy();
                if (!cap.active() || collecting_) return;
                playSound("FortuneCap");
                tween::punchScale(*progressField, .15f, .2f, 3).real();
                last ? UpdateButtonStatus() : progress_.show(count, need);
            });
    }
}

// Changes the picture only, not the save. The chest is counted from 0, and CurrentPanel must still
// be the path on show.
void Panel::openChest(int chest) {
    Picture& picture = *chestHolders[size_t(chest)];
    picture.set(chestPicture(CurrentPanel, true));
    tween::punchScale(picture.node(), .25f, .5f, 4).real();
    burst(picture.node(), "stars");
}

// The claim must be in the save before this runs, because the next place is worked out from the
// saved lead.
Routine Panel::sailOn() {
    UpdateButtonStatus();
    const Vec2 next = balloonAt(ChefFortuneData::saved().lead());
    // No two chests share an x, so an equal x means that the balloon stays where it is, as it does
    // over the last chest, and no sound is played.
    if (next.x != balloon_->position().x) playSound("FortuneSail");
    tween::move(*balloon_, next, 1).ease(Ease::sineInOut).real();
    // The flight takes one second, so the caller goes on 0.6 seconds after the balloon has
    // arrived.
    co_await realSeconds(1.6f);
}
