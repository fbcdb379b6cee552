/*
 * Adds boosters to the saved balance by their number, and lets copies of claimed cards fly to a
 * target. The two have no state in common.
 */
#include "shop/spare/booster_collector.h"

#include "core/save/save_store.h"
#include "core/services/debug_log.h"
#include "core/state/boosters.h"
#include "platform/ui/ui.h"

void RewardUtils::AddInBoosterDataByID(int rewardType, int amount) {
    const RewardType type{rewardType};
    // Both ends of the range are included. A number outside it is logged and changes no balance.
    if (type < RewardType::MagicBooster || type > RewardType::TwoXCoin)
        return DebugClass::DebugNormalMessage("No id found");
    MyDB::Count(BoosterKind::of(type).storageKey, amount);
}

void BoosterCollectController::PlayClaimAnimation(const std::vector<Ref<Picture>>& cards) {
    // The cards swell together for .5 seconds, then leave .13 apart. With the default duration the
    // third waits .26 and arrives after 1.46 seconds.
    float wait = 0;
    for (const Ref<Picture>& card : cards) {
        Node& flying = addPicture(node(), card->sprite(), {}).node();
        flying.setWorldPosition(card->node().worldPosition());
        flying.add("Trail").attach<Particles>("trail");
        card->node().setActive(false);
        sequence()
            .append(tween::scale(flying, 2, .3f))
            .append(tween::scale(flying, 1.5f, .2f))
            .wait(wait)
            .append(tween::jump(flying, targetTransform->worldPosition(), -300, 1, animationDuration))
            .join(tween::scale(flying, 1, animationDuration))
            .done([&flying] { flying.destroy(); });
        wait += .13f;
    }
}
