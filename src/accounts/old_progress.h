// Converts the save of the game's first versions, plain values under readable keys. It is the first of the launch's
// services, since the save's first run empties everything: it keeps a copy until the converted save is stored.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class SetupOldUserProgress : public Component {
  public:
    int ToLevel = 0;  // the old highest level
    std::vector<std::pair<std::string, int>> dataDict;

    void GetOldData();
    void SetData() const;
    void SaveToLevels() const;  // as if each level had been won up to its key

    void onWake() override;
    void onStart() override { run(convertWhenPossible()); }

  private:
    Routine convertWhenPossible();
    void convert();
};
