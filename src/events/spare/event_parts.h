// Hints that take their time or play a clip, and a group of players near each other in level. No event has them.
#pragma once
#include <string>

#include "core/engine.h"
#include "shell/popups/info_popups.h"

namespace engine {
class Animator;
}

// Four pieces that take their time.
class EventsHintScript : public HintInfo {
  public:
    EventsHintScript();
    Ref<Node> offParent;
    void ShowHint() { HintInfo::ShowHint(true); }
    void SetParentToOffTransform();
};

// The screen dims first, then a clip brings the content in.
class BaseHintUIView : public HintInfo {
  public:
    BaseHintUIView();
    Ref<Animator> hintInAnimator;  // on the content
    std::string hintInAnimationID;
    void OnButtonClick_ShowHint() { ShowHint(true); }
    void OnButtonClick_ClosePanel() { CloseHint(); }

  private:
    void bringContentIn(Sequence& opening) override;
};

class EventLevelGroup : public Component {
  public:
    enum EventLevelGroupType { IN_GROUP_OF_NUMBER, SAME_LEVEL };
    int eventUnlockLevel = 0;
    EventLevelGroupType eventLevelGroupType{};
    int groupInNumber = 100;
    void InitializeLevelGroup(int unlockLevel) { eventUnlockLevel = unlockLevel; }
    bool IsUserInMyGroup(int myLevel, int userLevel) const;
};
