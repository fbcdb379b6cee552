// The current restaurant's name on the map.
#pragma once
#include "core/engine.h"
#include "platform/text/text.h"

class TruckNameSetter : public First<TruckNameSetter> {
  public:
    Ref<Label> TruckNameText;
    void SetTruckNameText();
    void onEnable() override;
};
