// Frying oil that wears out. A bar shows how much it has fried; when that is full the oil burns, and nothing can be put
// in until fresh oil has been poured.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"

class OilFreyerTimeController : public First<OilFreyerTimeController> {
  public:
    enum class FreyrState { Idle, FreshOilAdding, FreshOlidAdded, OilBurn };

    Ref<Node> TimerHolder;  // holds the bar
    Ref<Picture> ProccessBar;
    Ref<Animator> OilFryerAnimator;  // its clip "OilFryerAddFreshOil" ends with the event "OilAdded"
    int TotalFyreCount = 10, CurruntFryCount = 0;
    FreyrState freyrstate = FreyrState::Idle;

    float FillVal() const { return float(CurruntFryCount) / float(TotalFyreCount); }
    void StartFryerAnime();  // pours fresh oil
    void OilAdded() { freyrstate = FreyrState::FreshOlidAdded; }
    void IncressFyerCount();  // one more portion has been fried

    void onStart() override;

  private:
    Routine fillBar();
    Routine changeOil();
    RoutineHandle filling_;
};
