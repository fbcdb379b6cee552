#include "shell/widgets/in_out_popup.h"

void IN_OUT_Pop::InAnimation(std::function<void()> open, std::function<void()> close) {
    OpenAction = std::move(open);
    CloseAction = std::move(close);
    node().setActive(true);
    if (OpenAction) OpenAction();
}
void IN_OUT_Pop::ClosePanelOutAnimation() {
    if (CloseAction) CloseAction();
    node().setActive(false);
}
