// A button that hints show while they are open, in a scene that has one. None has: there is nothing behind it to see.
#pragma once
#include <string>

#include "core/engine.h"

class EventCalenderPopupController : public Single<EventCalenderPopupController> {
  public:
    static inline Ref<EventCalenderPopupController>& instnace = instance;
    Ref<Node> CustomCanvas, EventCalenderParent, TimeParent;
    Ref<Component> currentActivateHint;

    void ActivateBtn(Component& hint) {
        CustomCanvas->setActive(true);
        EventCalenderParent->setActive(true);
        currentActivateHint = hint;
    }
    void DeActivateBtn() {
        EventCalenderParent->setActive(false);
        TimeParent->setActive(false);
    }
    void SetStartAndEndTime(const std::string&, const std::string&) { TimeParent->setActive(false); }
};
