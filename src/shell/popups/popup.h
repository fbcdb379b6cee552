// The base of the game's popups. It appears at once as yet, without its animation and the stack of popups.
#pragma once
#include "core/engine.h"

class PopOpenCloseAnim : public Component {
  public:
    Ref<Node> MyPanel;
    bool IsAutoClose = true;  // takes its turn among the other popups
    bool isPopupOn = false;
    void OpenPanel() { show(true); }
    void ClosePanel() { show(false); }

  private:
    void show(bool shown) {
        isPopupOn = shown;
        if (MyPanel) MyPanel->setActive(shown);
    }
};
