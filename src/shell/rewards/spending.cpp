/*
 * Takes a price in diamonds if the balance covers it, and otherwise makes way for the prompt about
 * too few. The payment goes through `countOnce` together with the claim's name and `give`; the
 * balances are redrawn after it, so that they show what is left.
 */
#include "shell/rewards/spending.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/prompts.h"
#include "shell/rewards/reward_pipeline.h"

bool spendDiamonds(int price, const Node& button, const std::function<void()>& makeWay, const ClaimName& name,
                   const std::function<void()>& give) {
    if (SPrefs::GetInt(DBKeys::GameTotalDiamonds) < price) {
        makeWay();
        if (auto& tooFew = NotEnoughDiamondsPop::instance) tooFew->OpenNotEnoughDiamondsPop();
        return false;
    }
    countOnce(name, give, [price] {
        MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -price);
        GameDelegates::onDiamondsSpent(price);
    });
    RewardSpriteController::UpdateValues();
    if (auto& side = SideDiamondCoinPanel::instance)
        side->CoinDiamondMove({}, button.worldPosition(), CoinDiamondMoveEnum::DiamondMoveEffect);
    return true;
}
