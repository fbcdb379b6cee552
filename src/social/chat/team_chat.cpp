/*
 * Keeps the panel in step with the team's chat and carries out what its buttons ask for. The
 * signals lead to CheckForNewChatMessagesData, which builds the whole list anew from the messages
 * held by the chat manager. Helping and claiming share one pattern: a CloudPayment is given a
 * write that changes the message and puts the payment's mark in the same batch, and a function
 * that adds the coins. Those tasks work on copies, not on the panel, so closing it doesn't disturb
 * them.
 */
#include "social/chat/team_chat.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "events/running_events.h"
#include "platform/json.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"
#include "social/team/hub.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/lives/lives_requests.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using enum MessageType;

// Read afresh at each use, as the player can change teams. A task that needs one team from start
// to end has to copy it, as giveLife does.
static const std::string& teamId() { return CurrentUser::User().TeamID; }
static MessageTypesClass recordOf(const ChatLine& line) {
    return {teamId(), line.chatUserID, "", line.chatTime, line.chatMessageType, line.chatMessage};
}

// ------------------------------------------------------------------ The list

void ChatTeamPanel::onEnable() {
    changes_.add(CurrentTeam_ChatManager::onTeamPanelChatModified, [this] { CheckForNewChatMessagesData(); });
    // Only notes that something is new. The next rebuild shows it and then goes to the bottom.
    changes_.add(CurrentTeam_ChatManager::onNewMsgAddUpdate, [this] { changed_ = true; });
    changes_.add(TeamScreens::chatCleared, [this] { show({}); });
    changes_.add(TeamScreens::chatPanelWanted, [this] { Show(); });
    changes_.add(LeaderBoardTeamDelegates::onUpdateTeam,
                 [this](const TeamPtr& team) {  // its leader or type may be another
                     if (team->TeamID == teamId()) CheckForNewChatMessagesData();
                 });
    Show();
}

// The handlers hold this panel, so they must go before it does. The listener leaves the hurry that
// the rebuild had asked for.
void ChatTeamPanel::onDisable() {
    changes_.clear();
    CurrentTeamChatListener::hurry(false);
}

// Setting the flag makes the first fill open at the newest message. Without details of the team it
// doesn't start listening, but still shows the messages already there.
void ChatTeamPanel::Show() {
    if (TeamManager::GetTeamDetails(teamId())) CurrentTeam_ChatManager::ListenMyTeamChat(teamId());
    changed_ = true;
    CheckForNewChatMessagesData();
}

// Over when its asker is known to be in another team or it has all its lives, say 5 of 5. An
// unknown asker or an unreadable message proves neither, so such a request is kept, as this answer
// also leads to its deletion.
static bool isOver(const ChatLine& request) {
    const UserPtr asker = AllUsers::GetUserDetail(request.chatUserID);
    const auto lives = ChatHandler::GetHeartCountFromStringFormat(request.chatMessage);
    return (asker && asker->TeamID != teamId()) || (lives && lives->count >= lives->total);
}

void ChatTeamPanel::CheckForNewChatMessagesData() {
    CurrentTeamChatListener::hurry(true);
    std::vector<ChatLine> lines;
    for (const MessagePtr& message : CurrentTeam_ChatManager::GetChatMessageData()) {
        const ChatLine& line =
            lines.emplace_back(ChatLine{message->UserID, message->Messagetime, message->kind(), message->Message});
        // The insert comes last, so that only requests that are over are noted. It reports false
        // for a sender and time already there, which keeps each later rebuild from deleting the
        // same request again.
        if (line.chatMessageType == RequestingHeartType && isOver(line) &&
            tidied_.insert({line.chatUserID, line.chatTime}).second)
            Team_Chat_Operations::DeleteMessage(teamId(), *message);
    }
    show(std::move(lines));
    // The exchange also clears the flag, so a refresh without a new message doesn't pull the
    // reader down.
    if (std::exchange(changed_, false)) GoToBottom();
}

bool ChatTeamPanel::canShowMessage(const ChatLine& line) const {
    switch (line.chatMessageType) {
        case HelpType:
        case Typing:
        case RequestInviteToJoinTeam: return false;
        // A finished request is hidden at once, without waiting for its deletion to come through.
        case RequestingHeartType: return !isOver(line) && ChatRoom::canShowMessage(line);
        case RequestToJoinTeamType: return CurrentTeam::I_Am_TeamLeader() && CurrentTeam::Team().isPrivate();
        default: return true;
    }
}

// ------------------------------------------------------------------ Writing

bool ChatTeamPanel::mayWrite() const {
    if (!ChatRoom::mayWrite()) return false;
    if (!isBlank(teamId())) return true;
    CommunityPopupCotroller::THIS->CreateButtonClick();
    // The comma shows the toast and then gives false, which makes a refusal with its reason one
    // statement. The checks below do the same.
    return showToast("Please refresh, You are not a member of this team"), false;
}

bool ChatTeamPanel::mayAsk() const {
    if (!mayWrite()) return false;
    // With 10 lives waiting the player may still ask; with 11 not.
    if (LifeReqSendGetFunctionality::GetLivesDocDataCount() >= fullestInbox)
        return showToast("Your MailBox been Already Full!"), false;
    return true;
}

// Readers cut the colons that a text begins with: a blank saves a smiley's eyes.
Task<bool> ChatTeamPanel::post(MessageType kind, std::string text, const PaymentMark& mark) {
    return Team_Chat_Operations::post(CurrentUser::User(), kind, text.starts_with(':') ? " " + text : text, mark);
}

// ------------------------------------------------------------------ Lives and gifts

static void showCoins(int coins, Vec2 from) {
    // Only the show: the payment's own function changes the balance. Without a side panel no coins
    // fly, but they are still paid.
    if (auto& side = SideDiamondCoinPanel::instance)
        side->fly({RewardType::Coin, coins}, from, RewardSpriteController::UpdateValues);
}

bool ChatTeamPanel::mayHelp() const {
    if (isOffline()) return showToast("Please Check Your Internet Connection"), false;
    if (SPrefs::GetInt(DBKeys::LifeStorage, 5) <= 0)
        return showToast("Your Lfie is Empty!"), false;  // though it costs none
    return true;
}

// It captures nothing, so paying needs neither the panel nor the request.
static const CloudPayment help{"HelpForTeam", [](const std::string&) {
                                   MyDB::ChangeBalance(DBKeys::GameTotalCoins, ChatTeamPanel::coinsForHelp);
                                   EventsStarterController::RaiseOnGameEventTargetRaise(
                                       EventGoalTarget::SendHeartRequest, 1);
                               }};

// It outlives the screen: the life, the mark in the request and the team's count hold together, and only then is it
// paid.
static Task<bool> giveLife(ChatLine request, Vec2 from) {
    const std::string team = teamId(), me = CurrentUser::User().ID;
    const CloudPayment::Write give = [=](const PaymentMark& mark) {
        // The copy by value takes in the mark itself, not the reference, so this can run after the
        // outer function has returned. When no life can be added it returns no new text, and the
        // mark and the team's count stay out of the batch.
        auto add = [=](const std::string& body, CloudBatch& alongside) -> std::optional<std::string> {
            if (!LifeReqSendGetFunctionality::addLifeTo(alongside, request.chatUserID, me)) return {};
            mark.addTo(alongside.update(Paths::GetLBTeamData(team), {{"Help", Cloud::increment(1)}}));
            return withOwnHelp(body);
        };
        return Team_Chat_Operations::rewrite(team, recordOf(request), add);
    };
    if (!co_await help.dueWith(give)) co_return false;
    showCoins(ChatTeamPanel::coinsForHelp, from);
    showToast("Congratulations, You have got 100 Coins!");
    // The LL makes the sum 64 bits wide, so 2147483647 + 1 doesn't overflow before boundedInt fits
    // it to an int.
    CurrentUser::User().Help = boundedInt(CurrentUser::User().Help + 1LL);
    UserManager::UpdateUserToServer(CurrentUser::User());
    // The asker's own count goes up only if the record is known here; the life itself doesn't
    // depend on it.
    if (UserPtr asker = AllUsers::GetUserDetail(request.chatUserID)) {
        asker->Request = boundedInt(asker->Request + 1LL);
        UserManager::UpdateUserToServer(*asker);
    }
    co_return true;
}

Task<bool> ChatTeamPanel::SendHelpAndRequestMessage(ChatLine request, Vec2 from) { return giveLife(request, from); }

// Whatever the message says, a pass gives its own coins.
static const CloudPayment passGift{
    "PassGift", [](const std::string&) { MyDB::ChangeBalance(DBKeys::GameTotalCoins, PassGift::coins); }};

static Task<bool> claimGift(ChatLine gift, Vec2 from) {
    // Shared, because the writes below are copies and the result is read here after the wait.
    auto had = std::make_shared<bool>();
    const CloudPayment::Write claim = [=, me = CurrentUser::User().ID](const PaymentMark& mark) {
        auto add = [=](const std::string& body, CloudBatch& alongside) -> std::optional<std::string> {
            PassGift it = ChatHandler::GetCookPassClaimMsg(body);
            // Sets the flag on each run, so it speaks for the text just read. With a and b in the
            // list, c is added as the third; b gets no new text and the flag. An empty list is
            // refused without the flag.
            if ((*had = std::ranges::count(it.claimedBy, me)) || it.claimedBy.empty()) return {};
            it.claimedBy.push_back(me);
            mark.addTo(alongside);
            return ChatHandler::SetCookPassClaimUsersMsg(it.rewardType, it.amount, it.claimedBy);
        };
        return Team_Chat_Operations::rewrite(teamId(), recordOf(gift), add);
    };
    const bool claimed = co_await passGift.dueWith(claim);
    if (claimed) showCoins(PassGift::coins, from);
    if (*had) showToast("Already Claimed");
    // A gift claimed before counts as settled too, so the answer is true, and the player has been
    // told why no coins came.
    co_return claimed || *had;
}

void ChatTeamPanel::ClaimCookPassClick(const ChatLine& gift, Vec2 from) {
    if (isOffline()) return showToast("Please Check Your Internet Connection!");
    follow(claimGift(gift, from));
}

// ------------------------------------------------------------------ Requests to join

static Task<bool> accept(MessageTypesClass request) {
    // The request is taken by value, since the caller's temporary is gone once this waits. The
    // result is true even on failure, which tellOfFailure has dealt with by then.
    tellOfFailure(co_await TeamMembership::accept(request));
    co_return true;
}

// Accepting goes through the membership code; declining only deletes the message.
void ChatTeamPanel::answerRequest(const ChatLine& request, bool accepted) {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    follow(accepted ? accept(recordOf(request)) : Team_Chat_Operations::DeleteMessage(teamId(), recordOf(request)));
}
