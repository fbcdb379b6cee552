// Who is about to give a level up is shown first what the running events would lose with it.
#pragma once
#include <vector>

#include "core/engine.h"

namespace engine {
class Label;
}

class ExtraChanceEventWarn : public Component {
  public:
    struct Loss {
        Ref<Node> icon;
        Ref<Label> text;  // how much
    };
    Loss harvest, boosterRush, likeFever, springSeason, foodRush;
    Ref<Node> parentObj, step1Obj, step2Obj;  // the warning and its two pages
    std::vector<Ref<Node>> objectsToDisable;  // the offer, behind it

    void ResetPanel();
    // Is there a page of the warning that the player hasn't seen yet? It is shown then.
    bool IsAnyEventRunning();

  private:
    std::vector<Loss*> losses();
    bool firstPage = false, showSecondPage = false;
};
