// The popup in which the player chooses a language. The game starts again from its first scene in the new one.
#pragma once
#include "core/engine.h"
#include "platform/ui/ui.h"

class PopOpenCloseAnim;
namespace engine {
class Button;
}

class MultiLangPanelController : public Single<MultiLangPanelController> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    void OpenPanel();
    void ClosePanel();
    void OkButtonClick();
};

// The languages as buttons, each named by its number; its first child marks the chosen one, the second is its name.
class MulltiLanguagePanel : public Single<MulltiLanguagePanel> {
  public:
    int ID = 0;  // the highlighted language
    Ref<Node> LangButtonsParentHolder;
    Ref<Scroll> scroll;

    void GetCurrentSelected();
    void CheckForCurrentSelectedButton(const Node& button);
    // False when the player has changed nothing.
    bool CloseMultiLanguagePanel(bool SavedLanguage);
    void GetAllText();  // brings all words on the screen up to date

    void onEnable() override;

  private:
    void highlight();
    Routine scrollToChosen();
};
