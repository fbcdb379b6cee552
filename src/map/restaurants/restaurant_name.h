// The current restaurant's name on the map.
#pragma once
#include "core/engine.h"
#include "platform/text/text.h"

class TruckNameSetter : public Component {
  public:
    static inline Ref<TruckNameSetter> instance;
    Ref<Label> TruckNameText;
    void SetTruckNameText();
    void onEnable() override;
};
