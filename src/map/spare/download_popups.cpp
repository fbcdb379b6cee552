/*
 * Fills a yes or no question about a download, and a progress view that hides itself when the
 * download is complete.
 */
#include "map/spare/download_popups.h"

#include "core/text_sound/localised_text.h"
#include "platform/draw/draw.h"
#include "platform/text/text.h"
#include "shell/popups/popup.h"

void CommonDownloadPopUpController::ShowConfimationPopUp(const std::string& infoText, std::function<void()> yes,
                                                         std::function<void()> no) {
    yesClickAction = std::move(yes);
    noClickAction = std::move(no);
    InfoText->set(infoText);
    // A placeholder, until the caller passes the real size to OnDownloadSizeSet.
    OnDownloadSizeSet("0 MB");
    popup->OpenPanel();
}
void CommonDownloadPopUpController::OnDownloadSizeSet(const std::string& size) {
    DownloadSizeText->set(withValues(words("Download Size : {0}"), {size}));
}
// Takes a copy, so the action may itself replace yesClickAction or noClickAction while it runs.
void CommonDownloadPopUpController::answer(std::function<void()> action) {
    if (action) action();
    popup->ClosePanel();
}

void CommonDownloadingProgressView::OnShowPanel() {
    downloadingUI->setActive(true);
    OnSetProgress(0);
}
// Expects 0 to 100: 42.7 fills .427 of the bar and reads 42%, as the fraction is cut off.
void CommonDownloadingProgressView::OnSetProgress(float percent) {
    progressSlider->setFillAmount(percent / 100);
    progressText->set(std::to_string(int(percent)) + "%");
    if (percent >= 100) OnHidePanel();
}
