// Who is about to give a level up is shown first what the running events would lose with it.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "events/event_definition.h"

class ExtraChanceEventWarn : public Component {
  public:
    Ref<Node> parentObj, step1Obj, step2Obj;  // the warning and its two pages
    Ref<Node> losses;                         // a row on the first page
    std::vector<Ref<Node>> objectsToDisable;  // the offer, behind it

    void ResetPanel();
    // Is there a page of the warning that the player hasn't seen yet? It is shown then.
    bool IsAnyEventRunning();

  private:
    void addLoss(const Stake& stake);
    void addQuestion(const Stake& stake);  // the second page
    bool firstPage = false, showSecondPage = false;
    std::string offersTitle_;  // while the warning has one of its own
};
