// A plate that flies its dish to a customer. It stays where it is as yet.
#pragma once
#include "kitchen/tap.h"
#include "platform/clip.h"

class MoveToDestinationItem : public InputButton {
  public:
    bool Move = false;
    Ref<Node> DefaultPalte;
    Ref<Animator> NoTargetFoundAnimator;
    bool IsReadyToServe() { return false; }
    void StartAutoServeBooster() {}
};
