// The steps of lessons that put customers at the counter before the level has begun. They hurry in, wait without losing
// patience, and count as the level's first ones.
#pragma once
#include <vector>

#include "core/state/level_config.h"
#include "kitchen/lessons/tutorial.h"

class CustomerMaster;

class GenerateSingleCustomer : public TutorialStep {
  public:
    int orderIndex = 0;  // of the level's orders
    Order order;         // in its place, for a lesson about a certain dish
    void StartStep(std::function<void()> done) override;

  private:
    Routine waitFor(Ref<CustomerMaster> customer);
};

class GenerateMultipleCustomer : public TutorialStep {
  public:
    int customerCount = 0;
    bool dropFiller = false;  // they come with little patience
    std::vector<Ref<CustomerMaster>> Used;
    void StartStep(std::function<void()> done) override;
    void OnSkipBtnClickForBoosterHints();  // gives them their patience back

  private:
    Routine completeSoon();
};
