// Pieces that a chat's screen could be made of: who hears that the list was pulled beyond its start, a button that
// leads back to the latest message, and the device's keyboard. The chats' rooms do all that by themselves.
#pragma once
#include <functional>
#include <string>

#include "events/events_generator.h"
#include "platform/ui/ui.h"

struct IScrollPositionMessagesReceiver {
    virtual ~IScrollPositionMessagesReceiver() = default;
    virtual void OnScrollStartPassed() = 0;
    virtual void OnScrollEndPassed() = 0;
    virtual void OnScrollNormalPositionAchieved() = 0;
};

// Tells a component of its own node.
class ScrollPositionDetector : public Component {
  public:
    Ref<Scroll> targetScrollRect;
    float allowedHeightOffset = 100;
    IScrollPositionMessagesReceiver* scrollPositionMessagesReceiver = nullptr;
    void onStart() override { scrollPositionMessagesReceiver = node().get<IScrollPositionMessagesReceiver>(); }
    void onFrame() override;

  private:
    enum { unknown, beyondStart, normal } position_ = unknown;
};

class SetChatHeight : public Component {
  public:
    Ref<Scroll> list;
    Ref<Node> bottomButton;
    Signal<> EventRaisedOnMoveCompleteEvent;  // at each step of the way down
    void GotoBottom();
    void
    OnValuUpdate();  // after each move of the list: the button shows for four seconds when that is far from its end
    void TurnOffButtons() { bottomButton->setActive(false); }
    void SortChatStart();  // to the latest message, once the chat has come in
    void onEnable() override {
        if (!alreadySet) SortChatStart();
    }

  private:
    Routine showLatest();
    bool alreadySet = false;
    Tween scrollMoveTweener;
    RoutineHandle hiding_;
};

// A field that asks for one text. What was written when it is left stays for the next time.
class TouchKeyBoardManager : public Single<TouchKeyBoardManager> {
  public:
    Ref<TextField> inputField;
    std::function<void(bool entered, std::string text)> onInputEnd;
    bool isKeyBoardOpen = false;
    void OpenTouchKeyBoard(std::function<void(bool, std::string)> inputEnd);
    void EnterPCPressed();
    void CanclePCPressed();

  private:
    void end(bool entered);
    std::string oldString;
};

// The team's chat is no event.
class TeamChatInitilizer : public First<TeamChatInitilizer, MyEventsInitializer> {
  public:
    bool IsEventAvailable() override { return false; }
    void StartThisEvent() override {}
    void InitEventUIButton() override {}
};
