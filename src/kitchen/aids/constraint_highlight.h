// When the player breaks the level's special rule, the game stops and shows what went wrong: a light falls on it, and
// the rule's badge flies there and back. Then comes the offer of an extra chance.
#pragma once
#include "core/engine.h"

class ConstraintMover : public Single<ConstraintMover> {
  public:
    bool IsAnyChancePanelActive = false;  // nothing is shown
    void StartMoving(Node& offender);

  private:
    Routine show(Vec2 at);
};
