// Flies the lines and boosters of the level start panel to their places in the header, then takes the panel away.
#pragma once
#include <functional>

#include "core/engine.h"

class LevelTargetMover : public Component {
  public:
    static inline Ref<LevelTargetMover> instance;
    Ref<Node> mainTargetObj, mainConstraintObj, specialConstraintObj;
    Ref<Node> mainTargetEndPos, mainConstraintEndPos, specailConstraintEndPos;
    Ref<Node> boosterHolder;
    Ref<Node> TwoXBooster, InstaServe, AutoServe, NoBurnBooster;  // the chosen boosters' icons
    Ref<Node> TwoXBoosterTargetPos, InstaServeTargetPos, AutoServeTargetPos, NoBurnTargetPos;

    void StartAnimation();
    void DoTargetMovement();
    void DoBoostersMove();
    Tween OnStartMovement(Node& flying, Vec2 firstStep, Vec2 secondStep, Vec2 end, float endScale,
                          std::function<void()> arrived);
    static void DoPunchScale(Node& node);
    Routine TargetReached();

    void onWake() override { instance = this; }
    void onStart() override;
};
