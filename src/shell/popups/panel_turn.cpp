/*
 * Takes the stored callback out before anything else, then calls it at once or leaves it with the
 * queue until one frame past NextCheck.
 */
#include "shell/popups/panel_turn.h"

#include "shell/popups/auto_open_queue.h"

void PanelCloseCall::operator()() {
    auto call = std::exchange(call_, nullptr);
    auto& queue = UiPanelOpener::Instance;
    if (!call || !queue || !queue->running()) return;
    double early = queue->NextCheck - gameTime();
    if (early <= 0)
        call();
    else
        queue->after(float(early) + frameSeconds, call);
}
