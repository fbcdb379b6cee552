// Converts the save of the game's first versions, plain values under readable keys, when the map first opens. The old
// values are cleared and the new ones written within one frame, so a kill leaves the one save or the other.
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

    void onStart() override;

  private:
    void convert();
};
