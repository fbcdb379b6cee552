// What could be told the settings. Nobody does.
#pragma once
#include "accounts/social_network.h"
#include "settings/settings_panel.h"
#include "shell/popups/popup.h"

inline void CloseSettingPanel(SettingsPanelController& panel) { panel.PopOpenCloseInstance->ClosePanel(); }
inline void OnButtonClick_FacebookDeepLinkInvite() {
    if (auto& network = facebookLoginScript::instance) network->FacebookInviteForDeepLink();
}
