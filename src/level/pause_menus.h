// The pause of a running level. Not there yet.
#pragma once
#include "core/engine.h"
#include "shell/popups/popup.h"

class PauseScript : public Component {
  public:
    static inline Ref<PauseScript> instance;
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Node> PauseBtn;
    void PauseGamePlay() {}
};
