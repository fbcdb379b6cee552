/*
 * Fills a bar frame by frame, with one running fill at a time.
 */
#include "shell/launch/loading_bar.h"

#include "platform/text/text.h"

void LoadingBar::SetProgress(float value) {
    ProgressFill->setFillAmount(value);
    ProgressFillText->set(std::to_string(int(ProgressFill->fillAmount() * 100)) + "%");
}

void LoadingBar::SetLoadingPercentage(float target, float rate) {
    setValCo.stop();
    setValCo = run(fill(target, rate));
}

Routine LoadingBar::fill(float target, float rate) {
    while (ProgressFill->fillAmount() < target) {
        SetProgress(ProgressFill->fillAmount() + frameSeconds * rate);
        co_await nextFrame();
    }
    // Corrects the last step's overshoot; a target below the present fill is set at once.
    SetProgress(target);
}
