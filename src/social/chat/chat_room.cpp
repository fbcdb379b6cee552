/*
 * Holds what all kinds of chat share: which messages are listed, whether the player may write, and
 * how a message is sent. A tap on the bar passes mayWrite or mayAsk and ends in deliver, which
 * calls the subclass's post and tidies the bar once the answer is in. Messages come by another
 * path: the subclass hands its whole list to show, which keeps what canShowMessage accepts and
 * reloads the rows. The wait between requests lives in the save, so a RestTime can be made anew
 * wherever one is needed.
 */
#include "social/chat/chat_room.h"

#include "accounts/prompts.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/chat/message_cell.h"
#include "social/team/pickers.h"
#include "social/team/team_page.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using enum MessageType;

// ------------------------------------------------------------------ Requests for lives

TimeSpan RestTime::left() const {
    // A whole number in the save wins over lastElsewhere, which counts only when the saved text
    // can't be read as one.
    const DateTime last{wholeNumber(SPrefs::GetString(key)).value_or(lastElsewhere)}, now = GameUtilities::Now();
    if (last > now && !GameUtilities::IsEqual(last, now)) return {};  // it began under a wrong date
    // A start slightly ahead of now is taken as now, so the wait can't exceed its full length.
    // With 120 minutes, a request made 45 minutes ago leaves 75, and one made 130 minutes ago
    // gives -10, which is raised to 0.
    return std::max(std::min(last, now) + TimeSpan::minutes(minutes) - now, TimeSpan());
}

// The span is written as if it were a date, and the 11 characters before the time of day are cut
// off. Whole days would go with them, so this suits waits under 24 hours.
std::string RestTime::text() const { return DateTime{left().ticks}.text().substr(11); }

// The start is saved under the key that beginWith hands over, so this one payment serves the
// RestTime of every chat.
static const CloudPayment begun{
    "RestTime", [](const std::string& key) { SPrefs::SetString(key, std::to_string(GameUtilities::Now().ticks)); }};
Task<bool> RestTime::beginWith(CloudPayment::Write post) const { return begun.dueWith(std::move(post), key); }

// A giver's key is a place, an underscore and a user ID: "2_abc" gives "abc". A key without an
// underscore is compared whole, because npos + 1 is 0. The day turns at midnight of
// GameUtilities::Now(), so help given at 23:59 no longer counts a minute later.
bool hasHelped(const HeartRequest& request) {
    return std::ranges::any_of(request.givers, [](auto& giver) {
        const auto& [key, ticks] = giver;
        return key.substr(key.find('_') + 1) == CurrentUser::User().ID && ticks >= GameUtilities::Now().date().ticks;
    });
}

std::optional<std::string> withOwnHelp(const std::string& body) {
    auto request = ChatHandler::GetHeartCountFromStringFormat(body);
    if (!request || std::ssize(request->givers) >= request->total || hasHelped(*request)) return {};
    // The new place is also the new count: with 1 of 3 lives given, the player's key begins with
    // "2_" and the text then says 2 of 3.
    const int place = int(request->givers.size()) + 1;
    request->givers.emplace_back(std::to_string(place) + "_" + CurrentUser::User().ID, GameUtilities::Now().ticks);
    return ChatHandler::SetHeartCountIntoStringFormat(place, request->total, request->givers);
}

// ------------------------------------------------------------------ The list

bool ChatRoom::canShowMessage(const ChatLine& line) const {
    if (!AllUsers::Users().contains(line.chatUserID)) return false;
    if (line.chatMessageType == RequestingHeartType) {
        const auto request = ChatHandler::GetHeartCountFromStringFormat(line.chatMessage);
        // The text of a request changes with each life, so sender and time identify it. This
        // relies on show filtering before it replaces chatMessageDatas, which still has the former
        // list here.
        const bool listed = std::ranges::any_of(chatMessageDatas, [&](const ChatLine& it) {
            return it.chatUserID == line.chatUserID && it.chatTime == line.chatTime;
        });
        return request && (request->count < request->total || listed);  // one that fills up stays, and reads "Full"
    }
    // The text of an invitation is the team's ID, so the invitation drops out once that team can't
    // be found.
    if (line.chatMessageType == RequestInviteToJoinTeam) return AllTeams::find(line.chatMessage) != nullptr;
    return line.chatMessageType == ChatType || line.chatMessageType == EmojiType;  // notices are a team's
}

// Only plain texts are remembered, and equal texts share one height. try_emplace tells whether the
// text is new, so a known one is not measured again.
float ChatRoom::heightOf(const ChatLine& line) {
    if (line.chatMessageType != ChatType) return MainMessage::heightOf(line);
    auto [known, isNew] = heights_.try_emplace(line.chatMessage);
    return isNew ? known->second = MainMessage::heightOf(line) : known->second;
}

void ChatRoom::show(std::vector<ChatLine> lines) {
    std::erase_if(lines, [this](const ChatLine& line) { return !canShowMessage(line); });
    const Scroll& scroll = infiniteScroll->scroll();
    // Must be read before the reload, while the numbers still belong to the old list. With a range
    // of 1000, 650 scrolled and a view 400 high, 350 remain, so the list follows its end.
    const bool nearBottom = scroll.range().y - scroll.scrolled().y <= scroll.node().size().y;
    // Only a list that had messages and has grown makes a sound, so the first filling and a
    // changed message are silent. It also means that lines.back() exists.
    const bool news = !chatMessageDatas.empty() && lines.size() > chatMessageDatas.size();
    if (news && node().active() && lines.back().chatUserID != CurrentUser::User().ID) playSound("ChatReceived");
    // Bounds the remembered heights: 50 lines allow 200 of them, and beyond that they are measured
    // afresh on demand.
    if (heights_.size() > 2 * lines.size() + 100) heights_.clear();
    chatMessageDatas = std::move(lines);
    NoRecordFound->setActive(chatMessageDatas.empty());
    infiniteScroll->cellLength = [this](int index) { return heightOf(chatMessageDatas[index]); };
    infiniteScroll->reload(int(chatMessageDatas.size()));
    if (nearBottom) GoToBottom();
}

void ChatRoom::GoToBottom() {
    infiniteScroll->scroll().setShare({0, 1});
    bottomButton->setActive(false);
}

// ------------------------------------------------------------------ The bar

bool ChatRoom::mayWrite() const {
    // The checks go from the connection to the clock, and the first that fails gives the only
    // toast. A missing user or server time is also asked for here, so that a later tap can get
    // through.
    auto& clock = *ServerTimeCheckController::instance;
    if (isOffline()) return showToast("Please Check Your Internet Connection"), false;
    if (!SignInState::IsLoggedIn) return askToSignIn("Please login-first"), false;
    if (!CurrentUser::IsCurrentUserLoaded()) {
        UserManager::CreateOrUpdateCurrentUserDetails();
        return showToast("Please wait..."), false;
    }
    if (!clock.IsServerTimeFetchSuccess) {
        clock.FetchServerTime();
        return showToast("Please wait!"), false;
    }
    if (clock.CheckTimeMisMatched()) return showToast("Please Check Your Device DateTime!"), false;
    return true;
}

// Words that didn't arrive come back into the field, and a request that didn't costs no wait.
Task<> ChatRoom::deliver(Ref<ChatRoom> room, MessageType kind, std::string text) {
    const bool asks = kind == RequestingHeartType;
    // Raised before the first wait, because the saved rest begins only when the write has held and
    // a second tap could slip in until then.
    room->asking_ |= asks;
    playSound("ChatSent");
    const CloudPayment::Write post = [=](const PaymentMark& mark) { return room->post(kind, text, mark); };
    // Only a request goes through the payment that starts the rest. Words and stickers are posted
    // with an empty mark.
    Task<bool> sending = asks ? room->restOfRequests().beginWith(post) : post({});
    if (kind != ChatType) sending = LoaderController::during(sending);  // words leave their field at once
    const bool sent = co_await sending;
    if (!sent) showToast("Something Went Wrong! Please Try Again Later!");
    // The room may have gone during the wait. The toast above needs no room, so a failure is told
    // either way.
    if (!room) co_return;
    // Clears the flag only for a request: a sticker that arrives while a request is under way
    // leaves it raised.
    room->asking_ &= !asks;
    room->showRest();
    room->GoToBottom();
    // What the player has typed meanwhile is not overwritten.
    if (!sent && kind == ChatType && room->inputField->text().empty()) room->inputField->set(text);
}

void ChatRoom::SendMessageBtnClick() {
    const std::string text = inputField->text();
    after(.05f, [this] { inputField->focus(); });
    if (!mayWrite()) return;
    if (text.empty()) return showToast("Please Enter Message!");
    // With emoji in it, nothing is sent and the field keeps the remaining words, ready for another
    // tap. Otherwise it is emptied before the answer, and deliver can put the words back.
    inputField->set(hasEmoji(text) ? withoutEmoji(text) : "");
    if (hasEmoji(text) || isBlank(text)) return showToast("Invalid Characters!");
    deliver(this, ChatType, std::string(withoutBlanks(text)));
}

void ChatRoom::StickerBtnClick() {
    if (!mayWrite()) return;
    // Connection or sign-in may change while the stickers are open, so both the room and the right
    // to write are checked again at the choice.
    ChooseStickerPopup::open([room = Ref(this)](int sticker) {
        if (room && room->mayWrite()) deliver(room, EmojiType, std::to_string(sticker));
    });
}

void ChatRoom::AskHeartBtnClick() {
    // mayAsk comes last because it can show a toast, and a tap during the rest should stay silent.
    if (asking_ || restOfRequests().left().ticks > 0 || !mayAsk()) return;
    deliver(this, RequestingHeartType, ChatHandler::SetHeartCountIntoStringFormat(0, livesInARequest(), {}));
}

void ChatRoom::showRest() {
    const RestTime rest = restOfRequests();
    const bool resting = rest.left().ticks > 0;
    setButtonWords(*AskHeartBtn, resting ? rest.text() : words("Ask"));
    setButtonLook(*AskHeartBtn, resting ? "grey" : "orange");
}

// ------------------------------------------------------------------ A message's buttons

void ChatRoom::follow(Task<bool> work) {
    // The task is kept in its own continuation, which reads the result from it.
    const Task<bool> answer = LoaderController::during(std::move(work));
    answer.then([answer] {
        if (!answer.result()) showToast("Something Went Wrong! Please Try Again Later!");
    });
}

bool ChatRoom::mayHelp() const {
    if (isOffline()) return showToast("Please Check Your Internet Connetion!"), false;
    if (!SignInState::IsLoggedIn) return askToSignIn("Please Login First!"), false;
    return true;
}

void ChatRoom::HelpBtnClick(const ChatLine& request, Vec2 from) {
    if (!mayHelp()) return;
    playSound("LifeGiven");
    follow(SendHelpAndRequestMessage(request, from));
}

Task<> ChatRoom::OnButtonClick_ViewTeam(std::string teamId) {
    // Looked up at the tap, since the team may have been removed after the message was listed.
    if (TeamPtr team = AllTeams::find(teamId)) co_return co_await AboutJoinTeamPopup::open(team);
    showToast("Team has been removed!");
}
