#include "social/chat/lives_inbox.h"

#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/chat/global_chat.h"
#include "social/chat/message_cell.h"
#include "social/team/rows.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Inbox = LifeSendGetManager;
using Lives = LifeReqSendGetFunctionality;

void Inbox::onWake() {
    THIS = this;
    changes_.add(LifeDocListener::lifeArrived, [this](auto&&...) { UpdateLives(); });
    for (Signal<>* changed : {&GlobalChatManager::onHelpsChanged, &GameDelegates::onUserDataChaged,
                              &GameDelegates::onUserDataParsed, &GameDelegates::onUpdateLogInStatus})
        changes_.add(*changed, [this] { UpdateLives(); });
    after(.5f, [this] { UpdateLives(); });
}

void Inbox::Show() {
    PopupView::Show();
    UpdateLives();
    scrollView->scroll().setShare({0, 1});
}

GivenLife* Inbox::find(int64_t time) {
    auto found = std::ranges::find(LivesDocDictionary, time, &GivenLife::msgTime);
    return found == LivesDocDictionary.end() ? nullptr : &*found;
}

void Inbox::AddLivesInDictionary(GivenLife life) {
    if (!find(life.msgTime)) LivesDocDictionary.push_back(std::move(life));
}

void Inbox::UpdateLives() {
    const std::string me = SignInState::IsLoggedIn ? CurrentUser::loginId() : "";
    if (std::exchange(owner_, me) != me) LivesDocDictionary.clear();
    if (me.empty()) return UpdateLivesCountText();
    LifeDocListener::ListenLivesMails(me);
    for (auto& [time, gift] : Lives::LivesData) {
        const auto giver = piecesOf(gift, ":");
        AddLivesInDictionary({time, giver.at(0), giver.at(1), HeartHelpSourceChat::TEAM_CHAT});
    }
    if (auto& world = GlobalChatManager::Instance)
        for (const ChatLine& help : world->heartHelpsChats)
            if (help.chatMessage == me)
                AddLivesInDictionary(
                    {help.chatTime, help.chatUserID, words("Global Friend"), HeartHelpSourceChat::GLOBAL_CHAT});
    UpdateLivesCountText();
}

void Inbox::UpdateLivesCountText() {
    const int count = int(LivesDocDictionary.size());
    TotalMailText->set(std::to_string(count));
    EmptyMailText->setActive(count == 0);
    scrollView->reload(count);
    TeamChatGenerator::instance->SetInboxLivesCount(count);
    GameDelegates::onGivenLivesCounted(count);
}

// A life from the cloud is the player's once it has gone from there, so that it can't be had twice.
Task<> Inbox::AccecptClick(int64_t time) {
    GivenLife* row = THIS->find(time);
    if (!row || std::ranges::count(THIS->LivesDocDictionary, true, &GivenLife::collecting) || !Lives::hasRoomForLife())
        co_return;
    const GivenLife life = *row;
    row->collecting = true;
    bool taken = true;
    if (life.heartHelpSourceChat == HeartHelpSourceChat::GLOBAL_CHAT) {
        GlobalChatManager::Instance->OnDeleteHeartHelpRequest(life.UserId, time);
    } else if ((taken = co_await Lives::RemoveLifeRequest(CurrentUser::loginId(), time))) {
        Lives::LivesData.erase(time);
    }
    taken ? Lives::takeLife() : showToast("Something Went Wrong! Please Try Again Later!");
    if (!THIS || !THIS->find(time)) co_return;
    THIS->find(time)->collecting = false;
    if (!taken) co_return;
    playSound("LifeGiven");
    std::erase_if(THIS->LivesDocDictionary, [time](auto& it) { return it.msgTime == time; });
    THIS->UpdateLives();
}

// ------------------------------------------------------------------ The look

void LivesData::SetMailNew(const GivenLife& life) {
    msgTime = life.msgTime;
    const UserPtr user = AllUsers::GetUserDetail(life.UserId);
    user ? giver->SetData(user) : giver->show(0, 0);
    userNameText->set(
        withValues(words("{0} sent you a life"), {playersWords(user ? user->DisplayName : life.userName, 16)}));
    DateTimeText->set(MainMessage::GetPassedTime(life.msgTime));
}

void LivesData::build() {
    Node& row = node();
    const float side = row.size().x / 2;
    addRowCard(row);
    giver = addProfilePicture(row, {46 - side, 2}, 70, false);
    userNameText = addName(row, {-52, 15}, {2 * side - 290, 32});
    DateTimeText = addLabel(row, {}, style::left(style::caption(18)), {-52, -13}, {2 * side - 290, 24});
    AcceptBtn = addAction(
        row, "CollectLife", words("Collect"), "green", {side - 100, 3}, {176, 56},
        [this](Button&) { Inbox::AccecptClick(msgTime); }, "heart");
}

static void buildInbox(Node& node) {
    auto& it = node.attach<Inbox>();
    Node& panel = buildTeamPopup(it, SelectPopup::InboxPopup, words("Free lives"), "red", {720, 520});
    Node& area = addFrame(panel, "card_cream", {0, -14}, {668, 440}).add("Lives", {0, 2}, {640, 412});
    it.scrollView =
        addRowsOf<LivesData>(area, [&it](LivesData& row, int index) { row.SetMailNew(it.LivesDocDictionary[index]); });
    it.EmptyMailText = addEmptyNotice(area, "heart_empty", words("No lives are waiting. Ask your team for some!"));
    it.TotalMailText =
        addLabel(addIcon(panel, "heart", {-320, 238}, 72).node(), {}, style::heading(28), {0, 3}, {56, 36});
}
static const TemplateDefinition inbox{"Social/LivesInbox", buildInbox};
