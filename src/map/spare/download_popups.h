// A question and a progress view for the jobs of bundle_jobs.h. No scene has them.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
class Picture;
}  // namespace engine

// Keeps one pending question at a time: a new one replaces the text and both answers.
class CommonDownloadPopUpController : public Single<CommonDownloadPopUpController> {
  public:
    Ref<PopOpenCloseAnim> popup;
    Ref<Label> InfoText, DownloadSizeText;
    // Either may be empty; its button then just closes the popup.
    std::function<void()> yesClickAction, noClickAction;

    void ShowConfimationPopUp(const std::string& infoText, std::function<void()> yes, std::function<void()> no);
    // Takes the finished text, unit included, such as "12 MB".
    void OnDownloadSizeSet(const std::string& size);
    void YesButtonClicked() { answer(yesClickAction); }
    void NoButtonClicked() { answer(noClickAction); }

  private:
    void answer(std::function<void()> action);
};

class CommonDownloadingProgressView : public First<CommonDownloadingProgressView> {
  public:
    Ref<Node> downloadingUI;
    Ref<Label> progressText;
    Ref<Picture> progressSlider;

    void OnShowPanel();
    // At 100 or more the view hides itself and stays hidden until OnShowPanel, which also starts
    // again from 0.
    void OnSetProgress(float percent);
    void OnHidePanel() { downloadingUI->setActive(false); }
};
