// The chef's fortune under keys of its own, with a bubble of its own for a chest; a lesson's step on the food rush's
// button; and two things that a quest's panel could carry. The event goes by its record, and nothing has the others.
#pragma once
#include "core/state/reward_lists.h"
#include "kitchen/lessons/button_steps.h"
#include "solo_events/chef_fortune/fortune.h"

// The chef's fortune: the same figures under keys of their own.
struct StaticChefFortuneKeyVariables {
    static int GetCapCount();
    static void SetCapCount(int caps);
    static int GetChestCounter(SidePanels path);
    static void SetChestCounter(SidePanels path, int chests);
    static void IncreaseChestCounter(SidePanels path) { SetChestCounter(path, GetChestCounter(path) + 1); }
    static void SetBuyData(SidePanels path, bool bought);
    static void ResetEventData();
};

// A step of a lesson that has the player tap the rush's button.
class FoodRushBtnTutorial : public StepUIButtonClick {
  public:
    static void CheckForTutorial(Tutorial& lesson);
    void release() override;

  private:
    void begin() override;
};

class ChefFortuneRewardInfoPop : public Component {
  public:
    Ref<Node> mainPopup;
    void ShowPopup(Vec2 position, const Rewards& rewards);  // for two seconds
    static std::string GetTextFormat(RewardType type);      // "{0} min" for what is counted in minutes
    void onDisable() override;

  private:
    Sequence showing_;
};

// Drifts about for ever.
class RandomMoveInsideCircle : public Component {
  public:
    float circleRadious = 0;
    float moveSpeed = 1;  // seconds from one place to the next
    Vec2 myPosition;      // the middle: where it stands first, unless set
    void onEnable() override;

  private:
    Routine drift();
};

// Marks the places of players on a board.
class CreatePlayerPoses : public Component {
  public:
    std::vector<Ref<Node>> profileTransforms;
    void MakePlayerPoses();
};
