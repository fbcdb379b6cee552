// Flies the lines and boosters of the level start panel to their places in the header, then takes the panel away. Game
// time stands still meanwhile.
#pragma once
#include "core/engine.h"

class LevelTargetMover : public Single<LevelTargetMover> {
  public:
    Ref<Node> mainTargetObj, mainConstraintObj, specialConstraintObj;  // on the panel
    Ref<Node> boosterHolder;                                           // holds the chosen boosters' icons:
    Ref<Node> NoBurnBooster, TwoXBooster, InstaServe, AutoServe;
    Ref<Node> mainTargetEndPos, mainConstraintEndPos, specailConstraintEndPos, boosterEndPos;  // in the header

    void StartAnimation();
    static void DoPunchScale(Node& place);

    void onStart() override;

  private:
    Sequence OnStartMovement(Node& flying, Vec2 swing, const Node& end, float endScale);
    void DoTargetMovement();
    void DoBoostersMove();
    Routine TargetReached();
};
