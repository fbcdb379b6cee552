// The column of the events' icons at the map's right side.
#pragma once
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class NewsFeedEventBtnState;
namespace engine {
class Scroll;
}

// One event's icon in the column.
class EventButtonHolder : public Component {
  public:
    Ref<Node> parentObject, unlockedButton;
    Ref<NewsFeedEventBtnState> newsFeedEventBtnState;
    bool IsUnlocked() const { return unlockedButton && unlockedButton->activeSelf(); }
    bool IsSet() const;
};

class LeftSidePanelLevelScene : public First<LeftSidePanelLevelScene> {
  public:
    std::vector<Ref<EventButtonHolder>> eventButtonHolders;  // in the order in which they should stand
    Ref<Scroll> scrollRect;
    Ref<Group> canvasGroup;

    // Shows the icons of the events that run and are unlocked; again: also those that were hidden before.
    Routine UpdateEventIconPositions(bool again);
    bool IsRemaining() const;
    void arrange();  // what waits for the player comes first
    void DisableScroll();
    void EnableScroll();
    void onStart() override;
    void onLateFrame() override;

  private:
    void sortIcons(bool again);
    Vec2 arrangedFor_;  // the screen's size
};
