// A show for the boosters of a level: their pictures pop up in the middle of the screen and jump to their places in the
// header, while the level stands still. Whoever grants boosters in a running level may call it.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class GameplayBoosterActivation : public Single<GameplayBoosterActivation> {
  public:
    int count = 0;
    bool BoosterActivatedAimation = false;  // it is shown
    float offset = .8f;                     // seconds, of which all its times are shares

    void SetObjects(bool isInstaCook, bool noBurn, bool doubleCoins, bool autoServe);
    void SetObjects(const std::vector<std::string>& sprites);  // up to four
    void MoveObjs();
    void EndCall();
    static Vec2 GetPos(const std::string& sprite);  // of its icon in the header

  private:
    Routine popUp();
    Ref<Node> panel_;
    std::vector<Ref<Node>> objs;
};
