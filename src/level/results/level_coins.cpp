/*
 * Plays the booster's part of the results: a hidden card pops in, counts up the extra coins, jumps
 * onto the panel's coin label and makes that label count on to the full amount. The routine ends
 * after the last count, so a caller that awaits it goes on with the final number on show.
 */
#include "level/results/level_coins.h"

#include "core/state/boosters.h"
#include "core/text_sound/sound_manager.h"
#include "level/game_controller.h"
#include "platform/ui/ui.h"

static Tween count(const Ref<Label>& label, int from, int to) {
    return tween::count(from, to, .7f, [label](int now) { label->set("+" + std::to_string(now)); })
        .with(label->node())
        .real();
}

Routine TwoXCoinAddAnimation::PlayExtraCoinCollectAnimation() {
    auto& level = GameController::instance;
    // Kept because the jump moves the card; it is put back once it is hidden.
    const Vec2 place = node().position();
    twoXCoinCount->set("+0");
    node().setActive(true);
    node().setScale(0);
    playEffect(&SoundManager::BOOSTER_IMAGE_APPEAR);
    tween::scale(node(), 1, .7f).ease(Ease::backOut).real();
    count(twoXCoinCount, 0, level->GetExtraCoinsEarnedByTwoX()).delay(.2f);
    co_await realSeconds(1);

    tween::jump(node(), coinAmountText->node().worldPosition(), worldUnit, 1, .6f).ease(Ease::sineIn).real();
    tween::scale(node(), .5f, .6f).ease(Ease::sineIn).real();
    co_await realSeconds(.6f);
    node().setActive(false);
    node().setPosition(place);
    playEffect(&SoundManager::DOUBLE_COIN_ADD_SINGLE);
    tween::punchScale(coinAmountText->node(), .25f, .4f, 4).real();
    // Starts from the amount without the booster, which SetInfo has left on the label, so the
    // number goes on without a break.
    count(coinAmountText, level->GetTotalCoinsWithoutTwoX(), level->AchievedTargetValueF());
    co_await realSeconds(.7f);
}

TwoXCoinAddAnimation& addDoubleCoins(Node& panel, Vec2 at, Label& coinAmount) {
    Node& node = addFrame(panel, "card_gold", at, {290, 124});
    auto& it = node.attach<TwoXCoinAddAnimation>();
    addPicture(node, BoosterKind::of(RewardType::TwoXCoin).picture(), {-44, 0}, {104, 104});
    it.twoXCoinCount = addLabel(node, {}, style::amount(44), {58, 0}, {140, 56});
    it.coinAmountText = coinAmount;
    node.setActive(false);
    return it;
}
