// Steps of lessons with two more wishes: the overlay stays as it is for the next step, and the thing that is asked for
// may have a look for each upgrade level. No lesson has such a step.
#pragma once
#include "kitchen/lessons/kitchen_steps.h"
#include "kitchen/spare/upgrade_looks.h"

template <class Step>
class LastingViewStep : public Step {
  public:
    bool hideTutorial = false;
    void OnStepComplete() override {
        if (hideTutorial || !this->onComplete) return Step::OnStepComplete();
        TutorialStep::OnStepComplete();
        this->onStepComplete();
    }
};

// Of ItemClicked, or one of those that wait for the food.
template <class Step>
class UpgradedItemStep : public LastingViewStep<Step> {
  public:
    Ref<UpgradeItemSprite> upgradeItemSprite;
    void StartStep(std::function<void()> done) override {
        if (auto& looks = upgradeItemSprite)
            this->inputButton = looks->inputButtons.at(size_t(looks->UpgradeItemIndex));
        Step::StartStep(std::move(done));
    }
};
