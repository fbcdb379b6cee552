// The garden's popups: paying for a piece, choosing its look, too few moons, and the hint. Each holds the camera for as
// long as it is open.
#pragma once
#include <array>

#include "platform/draw/draw.h"
#include "solo_events/build_up/area.h"
#include "solo_events/build_up/build_up.h"

class OtherPopup;
class PopOpenCloseAnim;
namespace engine {
class Label;
}

template <class Popup>
class GardenPopup : public Single<Popup> {
  protected:
    CameraHold hold_;
};

class BuildupEventUpgradePopup : public GardenPopup<BuildupEventUpgradePopup> {
  public:
    Ref<PopOpenCloseAnim> panel;
    Ref<Picture> image;
    Ref<Label> buttonText, headerText;
    Ref<Node> moonIcon;

    void OpenPanel(BuildEventAreaModel& piece);
    void OnUpgradeButtonClicked();
    void OnBackButtonClicked();
    void leaveIfPaid();  // on another device

  private:
    void close();
    Ref<BuildEventAreaModel> offered_;  // none once the player has decided
};

class BuildupEventInSufficientMoon : public GardenPopup<BuildupEventInSufficientMoon> {
  public:
    Ref<PopOpenCloseAnim> panel;
    void OpenPanel();
    void ClosePanel();  // leads to the next level
};

// A row of three looks. The garden shows the one that is tried.
class BuildupEventSelectionPopup : public GardenPopup<BuildupEventSelectionPopup> {
  public:
    struct Choice {
        Ref<Node> button;
        Ref<Picture> icon;
        Ref<Frame> border;
    };
    Ref<Node> popup;
    std::array<Choice, BuildEventTaskScriptable::looks> choices;
    std::array<Ref<Node>, 2> uiButtons;
    Ref<OtherPopup> otherPopup;

    void OpenPopup(BuildEventAreaModel& piece);
    void ChangeAnimation(int look);
    void OkButtonClicked();
    void CancelButtonClicked();

  private:
    void markChosen();
    void slideIn();
    void close();
    static Routine playLook(Ref<BuildEventAreaModel> piece, int look);
    Ref<BuildEventAreaModel> showing_;
};

class BuildupEventCapHintPopup : public GardenPopup<BuildupEventCapHintPopup> {
  public:
    Ref<PopOpenCloseAnim> panel;
    std::array<Ref<Node>, 2> lights;

    void OpenPanel();
    void ClosePanel();

  private:
    Sequence moveLights(float y, float wait);
    Sequence moving_;
    bool isOpen_ = false;
};

void addBuildUpPopups(Node& screen);
