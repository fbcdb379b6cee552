// A candy on its way to a customer in a level: it swings to just below the patience bar, climbs along it, and is gone.
// The customer refills the bar by itself.
#pragma once
#include "core/engine.h"

class CandyMoveToDestination : public Component {
  public:
    void InitilizeME_First(Vec2 patienceBar) { run(GoToPosition(patienceBar)); }
    void onDisable() override { node().destroy(); }

  private:
    Routine GoToPosition(Vec2 patienceBar);
};
