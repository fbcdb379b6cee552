// The inbox, behind its button on the map. Its tabs are the rewards that wait, the events that run, and the messages:
// the operators', the game's own, and the notice that the player has been removed from a team.
#pragma once
#include <array>

#include "core/state/event_info.h"
#include "shell/popups/popup.h"
#include "social/inbox/inbox_service.h"
#include "social/tab_buttons.h"

class InboxMessageCard : public Component {
  public:
    static constexpr float width = 720;
    InboxMessage message;
    void UpdateData(InboxMessage shown);  // builds it
    static Task<> OnRewardCollectClicked(Ref<InboxMessageCard> card);

  private:
    void showClaimed();
    bool isCollected = false;
    Ref<Node> rewardPart, rewardClaimBtn, rewardClaimedImage;
};

class Inbox_Message : public Component {
  public:
    Ref<Node> message_content, noDataTxt;
    void ShowContent();
    void ClearData();
    static std::string removalNotice();  // "" for none
    int unseen() const;                  // messages that have come since the tab was last looked at

  private:
    Routine load();
    bool isLoaded = false;
    RoutineHandle loadingMessage;
};

// An event's own card, in the news or among the rewards.
class RewardCollectCard : public Component {
  public:
    EventInfoP cardEventInfo;
    void SetCardInfo(const EventInfoP& info, const std::string& text, bool animated);  // builds it
    void OnCardBtnClick();
    void RemoveCard();
};

// One of the first two tabs, with at most one card for an event.
struct InboxEventCards {
    std::vector<EventStatus> statuses;
    std::string EventInfoP::* text;
    Ref<Node> spawnParent{}, emptyText{};
    std::vector<Ref<RewardCollectCard>> spawnedCard{};
    void OnEventUpdate(const EventInfoP& info, bool animated);
};

class InboxPanelController : public Single<InboxPanelController, PopOpenCloseAnim> {
  public:
    enum Tab { rewardsTab, newsTab, messagesTab };
    TabButtons tabs;
    Ref<Inbox_Message> inboxMessage;
    std::array<InboxEventCards, 2> eventCards{
        {{{EventStatus::activeAndCanCollect, EventStatus::completedAndCanCollect, EventStatus::canCollect},
          &EventInfoP::eventCollectMessage},
         {{EventStatus::active, EventStatus::activeAndCanCollect, EventStatus::available},
          &EventInfoP::eventInviteMessage}}};

    void OpenInBoxPanel();
    void showEvents();
    void CloseInboxPanel();
    void OnPanelButtonClick(int index);
    void OnEventDataUpdate(const EventInfoP& info);

    void onWake() override;

  private:
    Subscriptions changes_;
};
