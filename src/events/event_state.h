// What the map and the news know of an event or of another feature with something to collect: whether the player has
// reached it, whether it runs, whether a reward waits, and what a tap on its news does. It also keeps the red dot on
// the feature's button.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

class EventButtonHolder;
class EventUIButton;
class WeekMonthlyEventTimer;

struct NewsFeedCellData {
    std::string Name, Description, ClaimDescription;  // text keys; the name is that of its state
    std::string Icon;
};

class NewsFeedEventBtnState : public Component {
  public:
    using CheckClaimEvent = std::function<bool()>;
    using CheckIsActiveEvent = std::function<bool()>;

    std::string EventName;  // the timer's unless set
    NewsFeedCellData news;  // its entry; without a name it isn't in the news
    Ref<Node> Notificantion;
    std::function<void()> EventUnlockedClick, EventClaimClick;  // "Go" and "Collect"
    bool IsSameClickEvent = false;                              // the first serves for both
    CheckClaimEvent checkEventClaim;
    CheckIsActiveEvent checkIsActiveEvent;  // for a feature without any of the next three

    // Found on its node.
    Ref<WeekMonthlyEventTimer> eventTimer;
    Ref<EventUIButton> eventUIButton;
    Ref<EventButtonHolder> buttonHolder;

    bool IsInitilized = false;
    bool IsAlwaysActiveOnLevelScene = false;  // its button stays while the event doesn't run
    bool HasClaim = false;                    // as asked last

    bool IsEventUnlocked();
    bool IsEventActive();
    bool HasClaimAvailable();  // and the red dot follows
    void NotificationState(bool shown);

    void onStart() override;

  private:
    bool ask(const std::function<bool()>& question, const std::string& what) const;
    Subscriptions listening_;
};

// Puts a feature of the map into the news. `node` must be active; the caller fills in the two questions.
NewsFeedEventBtnState& addToNews(Node& node, NewsFeedCellData news, std::function<void()> open);
