/*
 * Moves the nodes in `coins` through the world with tweens. A flight first stops what its node was
 * doing, places it and makes it visible, then ends in land, which calls back, plays the burst and
 * resets the node. MoveItem and SpawnAndMoveStar both use the first coin, so a later flight takes
 * it over from an earlier one. The rest are helpers for choosing items, positions and effects.
 */
#include "shell/spare/item_mover.h"

#include "core/state/reward.h"

void ItemMover::MoveItem(ItemToMove item, Vec2 startPos, Vec2 targetPos, std::function<void()> endCall, float duration,
                         float startScale, float endScale, Ease ease) {
    Node* coin = GetMovingItem(item);
    // Without a coin for this kind nothing flies and endCall is never called.
    if (!coin) return;
    tween::stopAll(*coin);
    coin->setWorldPosition(startPos);
    coin->setScale(startScale);
    coin->setActive(true);
    // The curve passes beside the middle of the way. In world units, from (0, 0) to (4, 0) the
    // middle is (2, 0) and the bend (0, 1.5).
    const Vec2 bend = (startPos + targetPos) / 2 + Vec2{-2, 1.5f} * worldUnit;
    tween::scale(*coin, endScale, duration).ease(ease);
    // Scale and path take equally long, so the end of the path alone can trigger the landing.
    tween::path(*coin, {bend, targetPos}, duration).ease(ease).done([this, coin, endCall = std::move(endCall)] {
        land(*coin, endCall);
    });
}

void ItemMover::SpawnAndMoveStar(Vec2 targetPos, std::function<void()> endCall) {
    // Throws if there are no coins, unlike MoveItem, which returns.
    Node& star = *coins.at(0);
    auto shine = [effect = Ref(star.below<Particles>(true))](bool on) {
        if (effect) effect->node().setActive(on);
    };
    const Vec2 start = coinSpawnPosBase->worldPosition();
    const Vec2 dip = start - Vec2{1, 1} * worldUnit, bend = (start + targetPos) / 2 + Vec2{1.4f, -1.4f} * worldUnit;
    tween::stopAll(star);
    star.setWorldPosition(start);
    star.setScale(0);
    star.setActive(true);
    // Counted from the start of the sequence, not from the previous step. With the defaults the
    // star has popped up at .4 s, dipped at .5 and arrives at .9, while it turns and shrinks from
    // .65 to 1.05. The inserted steps therefore finish last.
    const float turns = durationStarToScale + dealyAfterMoving;
    Sequence flight = sequence();
    flight.append(tween::scale(star, spawnScale, durationStarToScale).ease(Ease::bounceOut))
        .append(tween::moveWorld(star, dip, inbackDuration).ease(Ease::sineIn))
        .call([shine] { shine(true); })
        .append(tween::path(star, {bend, targetPos}, durationStarTOReach))
        .insert(turns, tween::rotate(star, 360, durationStarTOReach).ease(Ease::linear))
        .insert(turns, tween::scale(star, .6f, durationStarToScale).ease(Ease::linear))
        .done([this, &star, shine, endCall = std::move(endCall)] {
            shine(false);
            land(star, endCall);
        });
}

void ItemMover::land(Node& item, const std::function<void()>& endCall) {
    // Runs while the item is still visible at its target.
    if (endCall) endCall();
    hitParticle->node().setWorldPosition(item.worldPosition());
    hitParticle->play();
    ResetItem(item);
}
// The star ends turned by 360 and at scale .6. MoveItem sets a scale but no rotation, so the
// shared node has to be put straight here.
void ItemMover::ResetItem(Node& item) {
    item.setActive(false);
    item.setScale(1);
    item.setRotation(0);
}

// ------------------------------------------------------------------ What flies, and where to

Node* ItemMover::GetMovingItem(ItemToMove item) const {
    return item == ItemToMove::Coin && !coins.empty() ? coins.front().get() : nullptr;
}
Node* ItemMover::GetRewardItem(ItemToMove item) {
    // The counter moves on only when a coin is handed out. Three coins come as 0, 1, 2, 0.
    return item == ItemToMove::Coin && !coins.empty() ? coins[coin_++ % coins.size()].get() : nullptr;
}
ItemToMove ItemMover::RewardTypeToItemMove(RewardType) { return ItemToMove::Coin; }

// Throws for a kind that has no entry in the map.
Vec2 ItemMover::GetItemMovePosition(ItemToMove item) const { return ItemAndPosition.at(item)->worldPosition(); }

Vec2 ItemMover::GetRandomPos(Vec2 around) {
    // Left or right by half a unit to one and a half, so the result never lies straight above or
    // below `around`.
    const float side = randomFloat(0, 1) > .5f ? -1 : 1;
    return around + Vec2{side * randomFloat(.5f, 1.5f), randomFloat(-.5f, 0)} * worldUnit;
}

// ------------------------------------------------------------------ Effects

void ItemMover::PlayHitParticle(Vec2 at) {
    // Also keeps the remainder below from dividing by zero.
    if (splashParticale.empty()) return;
    Particles& splash = *splashParticale[splash_++ % splashParticale.size()];
    splash.node().setWorldPosition(at);
    splash.play();
}
void ItemMover::AddTrailPartilce(Node& parent, int sortingOrder) {
    Node& trail = parent.add("Trail");
    trail.setOrder(sortingOrder);
    trail.attach<Particles>(TrailParticale);
}

std::vector<int> ItemMover::DigitArr(int number) {
    std::vector<int> digits;
    // Runs once even for 0, which gives {0}; 305 gives {3, 0, 5}. A negative number gives negative
    // digits: -12 becomes {-1, -2}.
    do digits.insert(digits.begin(), number % 10);
    while (number /= 10);
    return digits;
}
