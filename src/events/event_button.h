// An event's button on the map: its picture, over its time or its progress. Its faces come and go; this component
// stands apart from them with the event's timer, and goes on while they are hidden.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/widgets.h"

class NewsFeedEventBtnState;
class WeekMonthlyEventTimer;
struct EventLook;
namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

class EventUIButton : public Component {
  public:
    static constexpr Vec2 markAt{-MapSign::corner.x, MapSign::corner.y};  // on the faces, for an event's own small mark
    Ref<Node> LockedButton, UnlockedButton;                               // the faces, under one parent
    Ref<Node> NotificationObject;                                         // the red dot
    Ref<Picture> ButtonImage;
    Ref<Label> ButtonLockedText, timeText;
    Ref<Button> ClickButton;
    Ref<WeekMonthlyEventTimer> weekTimer;
    std::string EventKey;  // without a timer: the save holds "Yes" here while the event runs
    Ref<NewsFeedEventBtnState> btnState;
    bool wantToDisableParent = false;  // while the event doesn't run
    bool _IsEventActive = false;

    void InitMe();  // shows the face that fits
    bool IsEventActive() const;
    bool IsEventNeverStarted() const;
    int UnlockedAt() const;

    void onStart() override { InitMe(); }
};

// Tells when the player begins to drag the column.
class EventScrollChangeHandler : public First<EventScrollChangeHandler> {
  public:
    // One action for each owner, which may be gone by then.
    void AddScrollChangeAction(Component& owner, std::function<void()> action);
    void RemoveScrollChangeAction(Component& owner);
    void OnBeginDrag();
    void onWake() override;

  private:
    std::vector<std::pair<Ref<Component>, std::function<void()>>> scrollChangeAction;
};

// Fills `parent` with the faces and tells `button` of them.
void buildEventButton(Node& parent, EventUIButton& button, const EventLook& look);
ProgressBar addBarToEventButton(EventUIButton& button);  // in the time's place
Node& addRedDot(Node& parent, Vec2 at);                  // something waits there; hidden as yet
// A dark pill with a clock, for an event's panel. Returns its label.
Label& addCountdown(Node& parent, Vec2 at);
