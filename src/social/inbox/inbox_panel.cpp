/*
 * Keeps the inbox's tabs filled: two hold cards for events, and the third loads messages when it
 * is opened. Each event update goes to both InboxEventCards, which keep, replace or drop their
 * card by the event's status. Messages live in InboxHandler's list; ShowContent starts load, which
 * brings that list up to date and builds the cards, and ClearData throws the cards away when the
 * inbox closes.
 */
#include "social/inbox/inbox_panel.h"

#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "events/news_feed.h"
#include "platform/scene/at_end.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

using Panel = InboxPanelController;

void Panel::onWake() {
    // Heard from waking on and not just while the inbox is open, so the cards are up to date when
    // it opens. Updates that come while it is closed aren't animated.
    changes_.add(GameDelegates::onEventUpdate, [this](const EventInfoP& info) { OnEventDataUpdate(info); });
}

void Panel::showEvents() {
    // The feed goes first, as it shares the empty notices with these tabs. A notice is then hidden
    // wherever an event's card stands.
    NewsFeedPopupController::instance->Initilization();
    for (InboxEventCards& tab : eventCards)
        if (!tab.spawnedCard.empty()) tab.emptyText->setActive(false);
}

void Panel::OpenInBoxPanel() {
    showEvents();
    OnPanelButtonClick(rewardsTab);
    OpenPanel();
}

void Panel::CloseInboxPanel() {
    ClosePanel();
    inboxMessage->ClearData();
}

void Panel::OnPanelButtonClick(int index) {
    tabs.SetTab(index);
    if (index == messagesTab) inboxMessage->ShowContent();
}

// ------------------------------------------------------------------ The events' cards

void Panel::OnEventDataUpdate(const EventInfoP& info) {
    for (InboxEventCards& tab : eventCards) tab.OnEventUpdate(info, isPopupOn);
}

void InboxEventCards::OnEventUpdate(const EventInfoP& info, bool animated) {
    // When an event goes from active to activeAndCanCollect, the rewards tab gains a card and the
    // news tab replaces its own. At completedAndCanCollect the news tab drops it.
    const bool belongs = std::ranges::count(statuses, info.status);
    auto held =
        std::ranges::find_if(spawnedCard, [&](auto& card) { return card->cardEventInfo.eventName == info.eventName; });
    if (held != spawnedCard.end()) {
        if (belongs && (*held)->cardEventInfo.status == info.status) return;
        animated ? (*held)->RemoveCard() : (*held)->node().destroy();
        // Forgotten at once, though an animated card is still on screen for 0.4 seconds, so the
        // tab holds one card at most for an event.
        spawnedCard.erase(held);
    }
    if (!belongs) return;
    spawnedCard.emplace_back(spawnParent->add("EventCard").attach<RewardCollectCard>())
        ->SetCardInfo(info, info.*text, animated);
    emptyText->setActive(false);
}

void RewardCollectCard::OnCardBtnClick() {
    if (!cardEventInfo.rewardDataIfCanCollect.empty() || !cardEventInfo.eventAction) return;
    Panel::instance->CloseInboxPanel();
    cardEventInfo.eventAction();
}

void RewardCollectCard::RemoveCard() {
    // The card may be destroyed before the tween ends, so the callback holds a Ref and checks it.
    tween::scale(node(), 0, .4f).ease(Ease::backIn).done([card = Ref(this)] {
        if (card) card->node().destroy();
    });
}

// ------------------------------------------------------------------ The messages

void Inbox_Message::ShowContent() {
    // Coming back to the tab during a load doesn't start a second one. A failed load leaves
    // isLoaded false, so the next click on the tab tries again.
    if (!isLoaded && !loadingMessage.running()) loadingMessage = run(load());
}

static bool isDue(const InboxMessage& message) { return !message.isDue || message.isDue(); }

int Inbox_Message::unseen() const {
    // Cards on the tab mean that the messages are being looked at, so nothing is unseen. Otherwise
    // two due messages and a new removal notice make 3.
    if (!InboxHandler::instance || !message_content->children().empty()) return 0;
    const bool removed = !removalNotice().empty() &&
                         SPrefs::GetString(CurrentUser::seenRemovalKey) != CurrentUser::User().IsUserRemovedBytheLeader;
    return int(std::ranges::count_if(InboxHandler::instance->inboxMessages, isDue)) + removed;
}

// The game's own messages go once they have been seen.
void Inbox_Message::ClearData() {
    loadingMessage.stop();
    // Without cards the messages weren't looked at, and they stay for the next opening.
    if (!message_content->children().empty()) InboxHandler::instance->inboxMessages.clear();
    message_content->destroyChildren();
    noDataTxt->setActive(false);
    isLoaded = false;
}

// Offline or after a failed read it still draws what is held, and the removal notice with it.
Routine Inbox_Message::load() {
    auto& inbox = InboxHandler::instance;
    std::erase_if(inbox->inboxMessages, std::not_fn(isDue));
    bool failed = isOffline();
    if (!failed) {
        LoaderController::On();
        const AtEnd loaded(LoaderController::Off);
        auto read = InboxHandler::LoadInboxMessages();
        co_await until([&read] { return read.done(); });
        auto& held = inbox->inboxMessages;
        // Those fetched earlier go before the new ones come in, or each would be listed twice.
        std::erase_if(held, [](auto& message) { return !message.isLocal; });
        if (!(failed = !read.result())) held.insert(held.end(), read.result()->begin(), read.result()->end());
    }
    isLoaded = !failed;
    // A copy, so that the notice joins the cards but not the held list, where the next load would
    // find it and add another.
    std::vector<InboxMessage> shown = inbox->inboxMessages;
    if (std::string notice = removalNotice(); !notice.empty())
        shown.push_back({.messageText = notice, .isLocal = true});
    // unseen compares this with the user's present value, so the notice stops counting until a
    // different removal is stored.
    SPrefs::SetString(CurrentUser::seenRemovalKey, CurrentUser::User().IsUserRemovedBytheLeader);
    message_content->destroyChildren();
    for (InboxMessage& message : shown)
        message_content->add("Message").attach<InboxMessageCard>().UpdateData(std::move(message));
    noDataTxt->setActive(shown.empty());
    noDataTxt->needBelow<Label>().set(failed                    ? words("Please Check Your Internet Connection")
                                      : SignInState::IsLoggedIn ? words("You have no messages.")
                                                                : words("Sign in to get messages."));
}

std::string Inbox_Message::removalNotice() {
    const LBUserDetail& me = CurrentUser::User();
    const std::string& stored = me.IsUserRemovedBytheLeader;  // the team's id, a colon and its name
    // The first colon splits it, so "17:Red:Blue" gives the ID "17" and the name "Red:Blue".
    const size_t colon = stored.find(':');
    if (!SignInState::IsLoggedIn || !isBlank(me.TeamID) || colon == std::string::npos) return "";
    const TeamPtr team = AllTeams::find(stored.substr(0, colon));
    // A team that is missing once all are loaded gives no notice. Before that, the stored name
    // stands in for it.
    if (!team && APIHandler::IsLoadedUsersAndTeams()) return "";
    return withValues(words("You have been removed from the team <color=#{0}>{1}</color> by the leader!"),
                      {"C2410CFF", playersWords(team ? team->TeamName : stored.substr(colon + 1), 16)});
}

// It is paid even if the card has gone by then.
Task<> InboxMessageCard::OnRewardCollectClicked(Ref<InboxMessageCard> card) {
    if (isOffline()) co_return showToast("Please connect to internet to claim reward!");
    if (card->isCollected || !clockAllows()) co_return;
    // Set before the wait, so that a second click pays nothing twice. A failed claim sets it back
    // and the player can try again.
    card->isCollected = true;
    const bool paid = co_await LoaderController::during(InboxHandler::claimRewards(card->message));
    if (card) card->isCollected = paid;
    if (!paid) co_return showToast("Something went wrong! \n Please Try again later!");
    if (card) card->showClaimed();
}
