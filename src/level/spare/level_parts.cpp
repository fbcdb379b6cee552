/*
 * Reactions of scene parts to frames and clips: a companion's walk, the shines of a panel and the
 * end of a key's entrance.
 */
#include "level/spare/level_parts.h"

#include <algorithm>

#include "level/customers/customer_pool.h"
#include "level/spare/authoring_records.h"  // IWYU pragma: keep

void CharacterAnimationHandle::onFrame() {
    auto* customer = node().above<CharacterMovement>();
    if (customer && customer->IsGoingHome && !customer->Emptyspot) node().need<Animator>().play("Walk");
}

void CoinDiamondShineLevelPanel::TurnOnDiamondsShine(int No) {
    // A number below 1 counts as 1; with 2, the first shine is left as it is.
    for (size_t i = size_t(std::max(1, No)) - 1; i < DiamondsShines.size(); ++i) DiamondsShines[i]->setActive(true);
}
void CoinDiamondShineLevelPanel::TurnOffAllShines() {
    // Adding to i instead of subtracting from the size keeps an empty list from wrapping round.
    for (size_t i = 0; i + 1 < AllShines.size(); ++i) AllShines[i]->setActive(false);
}

void KeyAnimScript::KeyInAnimationComplete() {
    animator->setEnabled(false);
    KeyAnimationCompeleted();
}
