// Four switches that the settings and the pause menu share: music, sounds, notifications, hints.
#pragma once
#include "core/engine.h"

namespace engine {
class Button;
}

class SettingSwitches : public Component {
  public:
    Ref<Button> Music, Sound, Notification, Hint;
    void ChangeMusic();
    void ChangeSound();
    void ChangeNotification();
    void ChangeHint();
    void SetButtonValues();  // also mends what older versions stored: half loud counts as on
    void show();
    void onEnable() override { show(); }
};

SettingSwitches& addSettingSwitches(Node& parent, Vec2 at);
