/*
 * Gathers the lives that others have given the player, lists them in a popup and lets them be
 * collected. waitingLives reads two sources, the team's mails and the world chat's helps, and
 * UpdateLives compares them with the rows whenever a source signals a change. Collecting doesn't
 * touch the list: AccecptClick removes the life at its source, and the row goes when that change
 * is noticed. LivesDocDictionary is what the rows stand for, so it changes only in showLives,
 * right before the reload.
 */
#include "social/chat/lives_inbox.h"

#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/cloud.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/chat/global_chat.h"
#include "social/chat/message_cell.h"
#include "social/team/rows.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Inbox = LifeSendGetManager;
using Lives = LifeReqSendGetFunctionality;

void Inbox::onWake() {
    THIS = this;
    for (Signal<>* changed :
         {&LifeDocListener::onLivesChanged, &GlobalChatManager::onHelpsChanged, &GameDelegates::onUserDataChaged,
          &GameDelegates::onUserDataParsed, &GameDelegates::onUpdateLogInStatus})
        changes_.add(*changed, [this] { UpdateLives(); });
    // A first count that waits for no signal, so the number is set even if nothing changes.
    after(.5f, [this] { UpdateLives(); });
}

void Inbox::Show() {
    PopupView::Show();
    UpdateLives();
    scrollView->scroll().setShare({0, 1});
}

static std::vector<GivenLife> waitingLives() {
    const std::string me = SignInState::IsLoggedIn ? CurrentUser::loginId() : "";
    std::vector<GivenLife> waiting;
    if (!me.empty()) {
        // Asked for at every gathering, so the listener gets the current login ID without a
        // separate step.
        LifeDocListener::ListenLivesMails(me);
        for (auto& [time, gift] : Lives::LivesData) {
            // The text of a gift is the giver's ID and name around a colon, as in "u7:Sunny". Both
            // pieces must be there, since at() throws without them.
            const auto giver = piecesOf(gift, ":");
            waiting.push_back({time, giver.at(0), giver.at(1), HeartHelpSourceChat::TEAM_CHAT});
        }
        if (auto& world = GlobalChatManager::Instance)
            for (const ChatLine& help : world->heartHelpsChats)
                if (help.chatMessage == me)
                    waiting.push_back(
                        {help.chatTime, help.chatUserID, words("Global Friend"), HeartHelpSourceChat::GLOBAL_CHAT});
    }
    return waiting;
}

// The row of one that has been had, here or on another device, fades before the others close up.
void Inbox::UpdateLives() {
    const std::vector<GivenLife> waiting = waitingLives();
    // The count is told at once, with the popup closed as well, and doesn't wait for rows to fade.
    UpdateLivesCountText(int(waiting.size()));
    bool fading = false;
    for (size_t i = 0; isPopupOn && i < LivesDocDictionary.size(); ++i) {
        Node* row = scrollView->cell(int(i));
        // A life that has no row at the moment needs no fading; showLives drops it from the list
        // all the same.
        if (!row || std::ranges::count(waiting, LivesDocDictionary[i])) continue;
        row->need<LivesData>().DestroyMsg();
        fading = true;
    }
    // Half a second outlasts the fade of .4 in DestroyMsg. An earlier reload would refill the rows
    // in the middle of it.
    fading ? void(after(.5f, [this] { showLives(); })) : showLives();
}

// Those that were here keep their places.
void Inbox::showLives() {
    // Gathered again, because lives may have come or gone during the fade.
    std::vector<GivenLife> waiting = waitingLives();
    // With A, B and C listed and D, A and C waiting, B is dropped and D goes to the end: A, C, D.
    std::erase_if(LivesDocDictionary, [&](auto& life) { return !std::ranges::count(waiting, life); });
    for (GivenLife& life : waiting)
        if (!std::ranges::count(LivesDocDictionary, life)) LivesDocDictionary.push_back(std::move(life));
    scrollView->reload(int(LivesDocDictionary.size()));

    const auto& world = GlobalChatManager::Instance;
    // While the world chat is still loading, an empty list is no answer yet and the notice is held
    // back. Offline or signed out there is nothing to wait for, so it shows.
    const bool isAsking = SignInState::IsLoggedIn && !isOffline() && world && !world->isInitialized;
    const bool hasTeam = CurrentUser::IsCurrentUserLoaded() && !isBlank(CurrentUser::User().TeamID);
    EmptyMailText->setActive(LivesDocDictionary.empty() && !isAsking);
    EmptyMailText->at("OpenTeams").setActive(!hasTeam);
    EmptyMailText->at("Label").need<Label>().set(hasTeam
                                                     ? words("No lives are waiting. Ask your team for some!")
                                                     : words("No lives are waiting. Join a team and ask for some!"));
}

void Inbox::UpdateLivesCountText(int count) {
    TotalMailText->set(std::to_string(count));
    TeamChatGenerator::instance->SetInboxLivesCount(count);
    GameDelegates::onGivenLivesCounted(count);
}

// When the last one has come back by itself meanwhile, the gift waits on.
static const CloudPayment collected{"CollectedLife", [](const std::string& giver) {
                                        // Runs when the removal has held. There was room at the
                                        // tap, but it is asked again because a life may have come
                                        // back during the wait; a gift that no longer fits is
                                        // written for the player anew, under the same giver.
                                        CloudBatch batch;
                                        if (Lives::hasRoomForLife())
                                            Lives::takeLife();
                                        else if (Lives::addLifeTo(batch, CurrentUser::loginId(), giver))
                                            Cloud::commit(batch);
                                    }};

// A life from the cloud is the player's once it has gone from there, so that it can't be had twice.
Task<> Inbox::AccecptClick(GivenLife life) {
    // One life at a time: a second tap, on this row or another, does nothing during the wait.
    // Without room nothing is removed, so the gift stays where it is.
    if (THIS->collecting_ || !Lives::hasRoomForLife()) co_return;
    THIS->collecting_ = true;
    // Has its own copy of the life, since the row that was tapped may show another one by the time
    // this runs.
    const CloudPayment::Write removal = [life](const PaymentMark& mark) {
        return life.heartHelpSourceChat == HeartHelpSourceChat::GLOBAL_CHAT
                   ? GlobalChatManager::OnDeleteHeartHelpRequest(life.UserId, life.msgTime, mark)
                   : Lives::RemoveLifeRequest(CurrentUser::loginId(), life.msgTime, mark);
    };
    const bool taken = co_await LoaderController::during(collected.dueWith(removal, life.UserId));
    if (!taken) showToast("Something Went Wrong! Please Try Again Later!");
    // The inbox may have closed for good during the wait, and then there is no flag to lower.
    if (!THIS) co_return;
    THIS->collecting_ = false;
    if (taken) playSound("LifeGiven");
}

// ------------------------------------------------------------------ The look

void LivesData::SetMailNew(const GivenLife& life) {
    life_ = life;
    // Rows are used again, and this one may have been faded by DestroyMsg. The fade has to stop
    // before alpha is set, or it would go on pulling it to 0.
    tween::stopAll(node());
    node().need<Group>().alpha = 1;
    node().need<Group>().touchable = true;
    // A giver who isn't among the known users gets the plain picture and the name that came with
    // the life.
    const UserPtr user = AllUsers::GetUserDetail(life.UserId);
    user ? giver->SetData(user) : giver->show(0, 0);
    userNameText->set(
        withValues(words("{0} sent you a life"), {playersWords(user ? user->DisplayName : life.userName, 16)}));
    showTime();
}

void LivesData::DestroyMsg() {
    // Switched off at once, so that a life already gone can't be tapped while its row fades.
    node().need<Group>().touchable = false;
    tween::fade(node(), 0, .4f).ease(Ease::linear).real();
}

void LivesData::showTime() { DateTimeText->set(MainMessage::GetPassedTime(life_.msgTime)); }

void LivesData::build() {
    Node& row = node();
    // In a row 640 wide, side is 320: the picture ends at -239, the words reach from -227 to 123,
    // and the button begins at 132.
    const float side = row.size().x / 2;
    row.attach<Group>();
    addRowCard(row);
    giver = addProfilePicture(row, {46 - side, 2}, 70, false);
    userNameText = addName(row, {-52, 15}, {2 * side - 290, 32});
    DateTimeText = addLabel(row, {}, style::left(style::caption(18)), {-52, -13}, {2 * side - 290, 24});
    AcceptBtn = addAction(
        row, "CollectLife", words("Collect"), "green", {side - 100, 3}, {176, 56},
        [this](Button&) { Inbox::AccecptClick(life_); }, "heart");
}

static void buildInbox(Node& node) {
    auto& it = node.attach<Inbox>();
    Node& panel = buildTeamPopup(it, SelectPopup::InboxPopup, words("Free lives"), "green", {720, 520});
    Node& area = addFrame(panel, "card_cream", {0, -14}, {668, 440}).add("Lives", {0, 2}, {640, 412});
    // Each row takes its life by index, so the vector must be in its new state before the list is
    // reloaded.
    it.scrollView =
        addRowsOf<LivesData>(area, [&it](LivesData& row, int index) { row.SetMailNew(it.LivesDocDictionary[index]); });
    keepFresh(area, [&it] {
        for (LivesData* row : it.scrollView->node().allBelow<LivesData>()) row->showTime();
    });
    it.EmptyMailText = addEmptyNotice(area, "heart_empty", {}, {0, 26});
    // showLives finds this button by its name, so the two names must stay the same.
    addAction(*it.EmptyMailText, "OpenTeams", words("Teams"), "green", {0, -156}, {220, 72},
              [](Button&) { TeamScreens::hubWanted(); });
    it.TotalMailText =
        addLabel(addIcon(panel, "heart", {-320, 238}, 72).node(), {}, style::heading(28), {0, 3}, {56, 36});
}
static const TemplateDefinition inbox{"Social/LivesInbox", buildInbox};
