// The settings popup. Not there yet.
#pragma once
#include "core/engine.h"

class SettingsPanelController : public Component {
  public:
    static inline Ref<SettingsPanelController> instance;
    virtual void OpenSettingsPanel() = 0;
};
