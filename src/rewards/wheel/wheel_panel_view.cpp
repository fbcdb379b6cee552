/*
 * Builds what the wheel panel shows: the wheel, the column beside it and the window with the odds.
 * addView() makes the lasting parts once. showWheel() then refills the wheel and replaces the
 * whole column whenever the type or the free spin changes. Small texts and buttons refresh
 * themselves in between through keepFresh(). An empty product marks the free wheel throughout, and
 * decides on the button, the help and the note under the odds.
 */
#include <cstdio>

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "platform/text/by_language.h"
#include "rewards/wheel/turning_wheel.h"
#include "rewards/wheel/wheel_panel.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/pointing_hand.h"
#include "shop/purchases.h"

// ------------------------------------------------------------------ The odds

static std::string percentText(double share) {
    char number[16];
    // A share of 0.1234 becomes "12.3". Rows are rounded one by one, so they needn't add up to
    // exactly 100.
    std::snprintf(number, sizeof number, "%.1f", share * 100);
    return withValues(words("{0}%"), {withDecimalMark(number)});
}

void SpinnerEventHandler::InfoOpen() {
    // ChangeSpinner() calls this with the window open, to swap in the other wheel's odds.
    if (infoPanel) infoPanel->destroy();
    const SpinWheelData& data = SpinWheelData::of(currentSpinnerType);
    infoPanel = view_->add("Odds");
    infoPanel->stretch();
    addDimmer(*infoPanel);
    // Narrow, so that the banner covers none of it.
    Node& panel = addPanel(*infoPanel, words(data.oddsTitle), "blue", {600, 560}, [this] { ClosePanel(); });
    // Worked out from the table that draw() uses, so the list follows any change to it. A sure
    // jackpot passes by draw(), hence the note below the rows.
    const auto odds = data.odds();
    for (size_t slot = 0; slot < odds.size(); ++slot) {
        const RewardDataType& reward = data.rewardData[slot].reward;
        // Rows are as tall as their distance, so they touch: slot 0 stands at 212, slot 3 at 212 -
        // 126 = 86.
        Node& row = addFrame(panel, slot == SpinWheelData::JackpotID ? "card_gold" : "card_white",
                             {0, 212 - 42 * float(slot)}, {520, 42});
        addIcon(row, RewardSpriteController::GetRewardSprite(reward.rewardType), {-222, 1}, 34);
        addLabel(row, words(RewardSpriteController::GetRewardName(reward.rewardType)), style::left(style::body(21)),
                 {-80, 2}, {220, 30});
        addLabel(row, amountText(reward), style::body(21), {90, 2}, {100, 30});
        addLabel(row, percentText(odds[slot]), style::body(22), {204, 2}, {84, 30});
    }
    addLabel(panel,
             data.product.empty() ? words("The jackpot can only be won on the other wheels.")
                                  : words("Every fifth spin wins the jackpot. These are the odds of the other four."),
             style::caption(20), {0, -220}, {500, 54});
    // The callback has its own handle to the window, because ClosePanel() empties `infoPanel`
    // before the out effect.
    infoPanel->attach<IN_OUT_Pop>().InAnimation({}, [odds = infoPanel] { odds->destroy(); });
    // ClosePanel() hides the banner again.
    GameUtilities::ShowBannerAD(&node());
}

// ------------------------------------------------------------------ Beside the wheel

static void addTabs(Node& side, SpinnerEventHandler& panel) {
    // Lucky and premium share the first tab. The spin is marked as taken while the wheel still
    // turns, so the current type is asked too; otherwise the tab would turn premium in the middle
    // of a lucky spin.
    const bool lucky = panel.currentSpinnerType == SpinnerType::Lucky || FreeSpin::IsFreeSpinAvailable();
    float x = -126;
    for (SpinnerType type :
         {lucky ? SpinnerType::Lucky : SpinnerType::Premium, SpinnerType::Diamond, SpinnerType::Booster}) {
        const SpinWheelData& data = SpinWheelData::of(type);
        const bool chosen = type == panel.currentSpinnerType;
        // The exchange hands out the old x and moves on, which puts the tabs at -126, 0 and 126.
        Node& tab = addFrame(side, chosen ? "card_gold" : "card_white", {std::exchange(x, x + 126), 140}, {118, 112});
        tab.name = std::string(nameOf(type)) + "Wheel";
        Node& small = addPicture(tab, data.spinWheelSprite, {0, 15}, {62, 62}).node();
        addIcon(tab, data.jackpotSprite, {0, 15}, 38);
        if (chosen) tween::rotate(small, -360, 6).ease(Ease::linear).loop().real();
        addLabel(tab, words(data.title), style::body(19), {0, -32}, {104, 24});
        makeTappable(tab, [&panel, type] { panel.ChangeSpinner(type); });
    }
}

static void addJackpot(Node& side, SpinnerEventHandler& panel, const SpinWheelData& data) {
    Node& card = addFrame(side, "card_cream", {0, 4}, {370, 144});
    addRays(card, {-122, 6}, 150);
    addReward(card, data.rewardData[SpinWheelData::JackpotID].reward, {-122, 16}, 72);
    Node& title = addLabel(card, words("Jackpot"), style::amount(32), {54, 42}, {230, 42}).node();
    // The title sits in the middle while there is no winner's name and moves up to make room for
    // the line. addLine() hides on the same condition, so the two must agree.
    keepFresh(title, [&title, &winner = panel.winners->winnerOf(data.type)] {
        title.setPosition({54, winner.winnerName.empty() ? 0.f : 42.f});
    });
    panel.winners->addLine(card, {54, -22}, data.type);
}

// How to play and how to win take turns.
static void addHelp(Node& side, bool hasJackpot) {
    Label& head = addLabel(side, {}, style::body(21), {0, -88}, {370, 26});
    Label& text = addLabel(side, {}, style::caption(19), {0, -112}, {370, 24});
    // The texts swap every 5 seconds, and `first`, 0 or 1, picks which one begins. With 1, after
    // 12 seconds, 1 + 2 = 3 is odd and the jackpot's text shows. A wheel without a jackpot keeps
    // to the first text.
    keepFresh(head.node(), [&, hasJackpot, first = randomInt(0, 2), since = realTime()] {
        const bool play = !hasJackpot || (first + int((realTime() - since) / 5)) % 2 == 0;
        head.set(play ? words("How to play ?") : words("How to win a JACKPOT?"));
        text.set(play ? words("Simply Press on SPIN button!!") : words("Spin the wheel till it lands on JACKPOT!"));
    });
}

static void pointAtFirstSpin(Node& side, Node& spin) {
    PointingHand& hand = PointingHand::add(side);
    hand.pointAt(spin);
    hand.node().setActive(true);
    hand.play(PointingHand::tapping);
    // FreeSpin::markTaken() writes this key, so the hand goes with the first free spin and isn't
    // made again.
    keepFresh(hand.node(), [&hand] {
        if (SPrefs::HasKey(FreeSpin::FirstTimeFreeSpin)) hand.node().destroy();
    });
}

static void addSpinButton(Node& side, SpinnerEventHandler& panel, const SpinWheelData& data) {
    const Vec2 at{-34, -172}, size{290, 80};
    // The free wheel has no product and so gets a plain button; the rest of the method is for
    // bought spins.
    if (data.product.empty()) {
        Button& spin = addAction(side, "Spin", words("Spin"), "orange", at, size,
                                 [&panel](Button&) { panel.LuckySpinTheWheel(); });
        breathe(*spin.node().find("Face"));
        if (!SPrefs::HasKey(FreeSpin::FirstTimeFreeSpin)) pointAtFirstSpin(side, spin.node());
        return;
    }
    // A purchase raises the count of waiting spins, and this callback turns one at once. If it
    // can't, watchForSpins() tries again.
    Button& buy = addBuyButton(side, data.product, at, size, [&panel](const Bought&) { panel.spinWhatIsPaid(); })
                      .node()
                      .need<Button>();
    // The help speaks of the button "Spin": the price stands beside the word.
    Label& price = buy.node().at("Face/Words").need<Label>();
    // Each half is 290 / 2 - 20 = 125 wide. The price moves 62.5 to the right of the old middle
    // and the word 62.5 to the left, so they meet there without overlapping.
    const Vec2 half{size.x / 2 - 20, price.node().size().y}, middle = price.node().position();
    price.node().setSize(half);
    price.node().setPosition(middle + Vec2{half.x / 2, 0});
    addLabel(*price.node().parent(), words("Spin"), price.style, middle - Vec2{half.x / 2, 0}, half);
    Label& below = addLabel(side, {}, style::caption(19), {0, -226}, {370, 24});
    // No further purchase during a spin. The time till the next free spin is left blank while one
    // is ready.
    keepFresh(buy.node(), [&] {
        buy.interactable = !panel.isSpinOn;
        const bool free = FreeSpin::IsFreeSpinAvailable();
        below.set(free ? "" : withValues(words("Next free spin in {0}"), {timeLeftText(FreeSpin::timeLeft())}));
    });
}

// ------------------------------------------------------------------ The panel

void SpinnerEventHandler::showWheel() {
    // Recorded along with the tabs built below, for watchForSpins() to compare against.
    isFreeSpinOffered_ = IsFreeSpinAvailable();
    const SpinWheelData& data = SpinWheelData::of(currentSpinnerType);
    body_->find("Ribbon")->need<Frame>().sprite = "ribbon_" + data.colour;
    wheel->show(data);
    // Starts small and springs to .96, its lasting size, so a change of wheel is noticed.
    wheel->node().setScale(.85f);
    tween::scale(wheel->node(), .96f, .4f).ease(Ease::backOut).real();
    // The column is thrown away whole, which also ends the refreshing of its old labels.
    if (side_) side_->destroy();
    side_ = body_->build("Side", [&](Node& side) {
        side.setPosition({236, 6});
        addTabs(side, *this);
        addJackpot(side, *this, data);
        addHelp(side, !data.product.empty());
        addSpinButton(side, *this, data);
        addAction(side, "WheelOdds", "", "blue", {154, -172}, {60, 60}, [this](Button&) { InfoOpen(); }, "info");
    });
    // A new column would lie over everything in the body, the wheel included.
    side_->toBack();
}

// `view_` is needed by InfoOpen(), and `body_` and `wheel` by showWheel(), so all three are set
// before the first wheel is shown.
void SpinnerEventHandler::addView(Node& screen) {
    view_ = screen;
    body_ = addBody(screen, words("Spin Wheel"), "green", {916, 540});
    body_->setPosition(body_->position() - Vec2{0, 8});  // clear of the balances
    wheel = SpinWheelControllerScript::add(*body_, {-206, -18});
    showWheel();
}

// The start check names this template in its `ResourcePath`; the two must stay alike.
static const TemplateDefinition wheels{"Rewards/SpinWheel", [](Node& node) { node.attach<SpinnerEventHandler>(); }};
