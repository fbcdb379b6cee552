// An event's clock on the map. When it wakes it decides whether the event is locked, runs today or not; then it counts
// the run down, and stands guard before the event's button. A run that begins while the map is open is seen at the next
// visit.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/time/event_schedule.h"

class NewsFeedEventBtnState;
namespace engine {
class Label;
}

class WeekMonthlyEventTimer : public Component, public CalendarRow {
  public:
    explicit WeekMonthlyEventTimer(CalendarRow row) : CalendarRow(std::move(row)) {}

    std::vector<Ref<Label>> TimerTextAr;  // all that show the countdown
    Ref<Node> LockedButton, UnlockedButton;
    Ref<Label> UnlockAtText;
    bool WantToDeActivateLockedBtn = false;
    bool WantToDeActivateParent = false;  // of the faces: while locked, and when the countdown ends
    std::function<void()> UnlockButtonClickEvent, OnEventFinishedCallBack;

    bool IsEventIsActive = false, IsEventIsUnlocked = false, IsSet = false;
    bool IsOpenOnce = true;          // its panel has been open in this run
    bool HasClaimAvailable = false;  // kept by competitions
    bool isStop = false;
    std::string TimerString;
    DateTime EndDateTime;  // of the countdown
    bool IsSetTimeString = false;
    std::string StartTime, EndTime;  // for hints
    Ref<NewsFeedEventBtnState> newsFeedEventBtn;

    bool IsEventActiveAndUnlocked() const { return IsEventIsActive && IsEventIsUnlocked; }
    void CheckEventIsActive();
    void IsOpenOnceCalled();
    void UnlockedBtnClick();

    void ActivateTimer(DateTime end);  // in place of the countdown that runs
    void showCountdownOn(Label& label);
    void showOnButton(Label& label);  // the countdown while it runs, or a count of the event's own
    void leaveButton() { onButton_ = {}; }
    void SetTimerText(const std::string& text);
    void SetTimerText(TimeSpan left);

    DateTime GetEventStartDateTime() const;  // of a Monthly event: the day after StartDate
    int eventTimeInDays() const;             // that are left

    void onWake() override;
    void onQuit() override { stopRoutines(); }

  private:
    void showLocked();
    void setWindowTexts();
    int daysAfterToday() const;
    void click();
    Routine countDown();

    RoutineHandle countdown_;
    Ref<Label> onButton_;
};

// Tells that the event is over, in a text that has a place for its name: "{0} has finished".
void toastAboutEvent(const std::string& eventName, const std::string& text);
