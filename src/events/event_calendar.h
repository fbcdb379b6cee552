// When events run, shown on their hints. Not there yet.
#pragma once
#include <string>

#include "core/engine.h"

class HintInfo;

class EventCalenderPopupController : public Component {
  public:
    static inline Ref<EventCalenderPopupController> instnace;
    virtual void ActivateBtn(HintInfo& hint) = 0;
    virtual void DeActivateBtn() = 0;
    virtual void SetStartAndEndTime(const std::string& start, const std::string& end) = 0;
};
