// A node that outlives the scenes, and a mini game's shortcut on the icon. The launch keeps its nodes by itself, and
// there are no mini games.
#pragma once
#include "core/engine.h"
#include "opening/shortcuts.h"

// Its node outlives the scenes.
class DDOL : public Component {
  public:
    void onStart() override { Scenes::keep(node()); }
};

class MinigameDynamicShortcutHandler : public BaseAndroidDynamicShortcutHandler {
  public:
    void CheckForShortcutAdditionOrRemove() override {}
};
