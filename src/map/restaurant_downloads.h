// The popup that downloads all restaurants.
#pragma once
#include "core/engine.h"

class AllTruckDownloaderPop : public Component {
  public:
    static inline Ref<AllTruckDownloaderPop> instance;
    bool isPopupOpen = false;
};
