// Flies a coin along a curve, with a burst where it lands. Everything that is collected flies as a coin. Nothing
// starts it: rewards fly by shell/rewards.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

enum class RewardType : int;
using ItemToMove = RewardType;

class ItemMover : public First<ItemMover> {
  public:
    std::map<ItemToMove, Ref<Node>> ItemAndPosition;  // where each kind lands
    std::vector<Ref<Node>> coins;                     // the first one flies
    Ref<Node> coinSpawnPosBase;                       // where a star appears
    Ref<Particles> hitParticle;
    std::vector<Ref<Particles>> splashParticale;  // take turns
    std::string TrailParticale;                   // an effect
    float durationStarTOReach = .4f, inbackDuration = .1f, durationStarToScale = .4f, spawnScale = 1.3f;
    float dealyAfterMoving = .25f;  // until a star that has popped up begins to turn

    void MoveItem(ItemToMove item, Vec2 startPos, Vec2 targetPos, std::function<void()> endCall, float duration,
                  float startScale, float endScale, Ease ease);
    // Pops up, dips, and turns on its way. An effect below it shines meanwhile.
    void SpawnAndMoveStar(Vec2 targetPos, std::function<void()> endCall);
    void MultipleCoinCollectAnimation(int /*amount*/, std::function<void()> /*finalTask*/) {}

    // None for all but coins.
    Node* GetMovingItem(ItemToMove item) const;
    Node* GetRewardItem(ItemToMove item);  // one after another
    static ItemToMove RewardTypeToItemMove(RewardType reward);
    Vec2 GetItemMovePosition(ItemToMove item) const;
    static Vec2 GetRandomPos(Vec2 around);
    static void ResetItem(Node& item);
    void PlayHitParticle(Vec2 at);
    void AddTrailPartilce(Node& parent, int sortingOrder);
    static std::vector<int> DigitArr(int number);

    void IncreseAnimationCount() { ++playing_; }
    void DecreseAnimationCount() { --playing_; }
    bool IsGoldAnimationPlaying() const { return playing_ > 0; }

  private:
    void land(Node& item, const std::function<void()>& endCall);
    size_t coin_ = 0, splash_ = 0;
    int playing_ = 0;
};
