/*
 * Shows people as rows under headings, each with the buttons that fit how that person stands to
 * the player. build has to come before show, which hands over the lines; the recycled rows then
 * read them by index. Taps go through BtnClick to the friends manager, whose signals call for a
 * refresh, so the buttons follow the new state. At the end is the count for buttons that lead to
 * friends.
 */
#include "social/friends/friend_list.h"

#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/friends/friends_manager.h"
#include "social/friends/private_chat.h"
#include "social/profile/profile_popup.h"
#include "social/team/rows.h"
#include "social/team/team_page.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using enum FriendRequestType;
using Manager = GameFriendsManager;
using Row = FriendsRequest_LbUserDetails;

// The first match wins: a friend gets Chat whatever requests are left over, and if both have asked
// each other, the player's own request decides and the row says it was sent. The manager has to
// exist by now.
FriendRequestType FriendList::GetFriendRequestType(const std::string& user) {
    const Manager& friends = *Manager::Instance;
    if (friends.IsUserFriend(user)) return Chat;
    return friends.IsAlreadyRequestSent(user) ? RequestSent : friends.IsUserRequested(user) ? AskToAdd : Add;
}

void FriendList::onEnable() {
    // The marks of sent invitations last only until the list is opened again.
    invited.clear();
    for (Signal<>* changed :
         {&Manager::onGameFriendsDataChanged, &Manager::onGameFriendshipDataChanged, &TeamScreens::onlineUsersChanged})
        changes_.add(*changed, [this] { refresh(); });
    run(AllUsers::followOnlineUsers([this] { refresh(); }));
}

void FriendList::show(std::vector<FriendLine> shown) {
    // The lines must be in place before the reload, as the rows' functions look them up by index
    // and the count has to match.
    lines = std::move(shown);
    NoRecordFound->setActive(lines.empty());
    rows_->reload(int(lines.size()));
}

void FriendList::build(const char* emptyIcon, std::string emptyText) {
    rows_ = addRowList(node(), Row::height);
    keepCompany(rows_->scroll());
    // A line without a user is a heading, here and in SetData, and has its own height.
    rows_->cellLength = [this](int index) { return lines[index].user ? Row::height : Row::headingHeight; };
    rows_->buildCell = [this](Node& cell) { cell.attach<Row>().build(*this); };
    rows_->fillCell = [this](Node& cell, int index) { cell.need<Row>().SetData(lines[index]); };
    NoRecordFound = addEmptyNotice(node(), emptyIcon, std::move(emptyText));
}

// ------------------------------------------------------------------ A row

void Row::SetData(const FriendLine& line) {
    line_ = line;
    title->setActive(!line.user);
    // A cell can be a heading now and a person next, so both halves are switched each time. For a
    // heading the card keeps its old values, but it is hidden.
    card->setActive(line.user != nullptr);
    heading->set(line.heading);
    counter->set(line.counter);
    if (!line.user) return;

    const LBUserDetail& user = *line.user;
    markOwn(card->need<Frame>(), user.ID == CurrentUser::User().ID);
    rankblock.show(line.rank);
    // Rank 0 means a list without ranks: the number is hidden and the person stays at 0. With rank
    // 3 the person moves 68 to the right to make room for it.
    rankblock.number->visible = line.rank > 0;
    person->setPosition({line.rank > 0 ? 68.f : 0.f, 0});
    profilePicture->SetData(line.user);
    showName(*UserName, user);
    showSecondLine(*UserName, *SloganText, playersWords(user.Slogan));
    Level->set(std::to_string(user.ReachLevel));
    showGender(*GenderObject, user.Gender);
    Online->setActive(AllUsers::IsUserOnline(user.ID));
    FBIcon->setActive(GameFriend{user.ID, ""}.IsFbFriend());
    const int unread = Manager::Instance->newMessagesFrom(user.ID);
    // The parent is hidden, not just the label, so that no empty badge is left at zero.
    MsgCount->node().parent()->setActive(unread > 0);
    MsgCount->set(std::to_string(unread));
    buttons->setActive(user.ID != CurrentUser::User().ID);
    // An invitation sent from this list comes first, then the type that the line brings, and last
    // the one worked out from the friends' data.
    SetRequestBtns(list_->invited.contains(user.ID)
                       ? Invited
                       : line.requestType.value_or(FriendList::GetFriendRequestType(user.ID)));
}

// AskToAdd is there twice, so it shows accept and reject side by side. Every other type in the
// table shows one button, and a type that isn't in it shows none.
void Row::SetRequestBtns(FriendRequestType type) {
    for (auto [button, itsType] : {std::pair{RequestBtn, Add},
                                   {AcceptBtn, AskToAdd},
                                   {RejectBtn, AskToAdd},
                                   {RequestSentBtn, RequestSent},
                                   {InviteBtn, InviteFBFriend},
                                   {InvitedBtn, Invited},
                                   {ChatBtn, Chat}})
        button->setActive(type == itsType);
}

// Headings hide the card, so a tap here always has a user. In an unranked list the player's own
// row opens a profile too; in a ranked one it only gets a toast.
void Row::AboutClick() {
    if (line_.rank == 0) return NewAboutProfilePopup::instance->OpenPopup(line_.user);
    line_.user->ID == CurrentUser::User().ID ? showToast("This is You!") : AboutUserPopup::open(line_.user);
}

void Row::BtnClick(FriendRequestType number) {
    if (!isOnlineAndSignedIn()) return;
    Manager& friends = *Manager::Instance;
    const std::string& user = line_.user->ID;
    // Accept and Reject are what a tap asks for, while the row's state for both is AskToAdd.
    // States that offer nothing to do fall to the default.
    switch (number) {
        case Add: return tellWhenDone(friends.SendFriendRequest(user), words("Request sent"));
        case Accept: return tellWhenDone(friends.AcceptGameFriendRequest(user), words("User added"));
        case Reject: return tellWhenDone(friends.DeleteGameFriendRequest(user), words("Friend Request Rejected!"));
        case InviteFBFriend: return void(OnButtonClick_Invite(list_, line_.user));
        case Chat: return void(GameFriendChatPopUpController::openWith(user));
        default: return;
    }
}

// The invitation is a message in their chat, which a friend of the social network may not have yet.
Task<> Row::OnButtonClick_Invite(Ref<FriendList> list, UserPtr user) {
    // The list and the user come as arguments because the row may show someone else by the time
    // the waits are over.
    if (user->ID == CurrentUser::User().ID) co_return showToast("It's You!");
    if (user->TeamID == CurrentUser::User().TeamID) co_return showToast("Already In Team!");
    // Marked before the waits, so the row turns to Invited at once and a second tap can't send
    // another. A failure below takes the mark off again.
    list->invited.insert(user->ID);
    list->refresh();
    // The message needs the chat, so it is sent only when the friendship is there; if that fails,
    // the second call isn't made.
    if (co_await awaitFriendshipWith(user->ID) && co_await Manager::Instance->SendTeamInviteToFriend(user->ID))
        co_return showToast("Friend Invited");
    showToast("Something Went Wrong! Please Try Again Later!");
    // The list may have been closed and destroyed during the waits, so it is checked before it is
    // touched again.
    if (!list) co_return;
    list->invited.erase(user->ID);
    list->refresh();
}

void Row::build(FriendList& list) {
    list_ = list;
    // Places are counted from the middle. In a list 600 wide, side is 289, so the picture at 46 -
    // 289 = -243 is 46 from the card's left edge.
    const float side = list.node().size().x / 2 - 11;
    title = node().add("Heading");
    heading = addLabel(*title, {}, style::left(style::body(22)), {212 - side, 0}, {400, 30});
    counter = addLabel(*title, {}, style::caption(20), {side - 50, 0}, {90, 30});

    card = node().add("Card", {}, {2 * side, height});
    addRowCard(*card, [this] { AboutClick(); });
    rankblock = addRank(*card, {42 - side, 5});
    // Picture, name and signs are its children, so SetData can move them all for a rank with one
    // position. The level and the buttons stay where they are.
    person = card->add("Person");
    profilePicture = addProfilePicture(*person, {46 - side, 2}, 70);
    GenderObject = addGenderSign(*person, {72 - side, -20});
    Online = addOnlineMark(profilePicture->node());
    FBIcon = addIcon(*person, "art/accounts/facebook", {20 - side, -20}, 26).node();
    std::tie(UserName, SloganText) = addLines(*person, 92 - side, 352 - side);
    Node& pill = addFrame(*card, "pill", {side - 268, 2}, {104, 40});
    addIcon(pill, "star", {-46, 1}, 46);
    Level = addLabel(pill, {}, style::heading(22), {12, 1}, {70, 30});

    buttons = card->add("Buttons", {side - 104, 3});
    auto add = [this](const char* name, std::string text, const char* colour, const char* icon,
                      FriendRequestType number, float x = 0) -> Node& {
        // A button with only an icon is 88 wide. Reject at -48 and accept at 48 then reach from
        // -92 to 92 with a gap of 8, just the 184 of a button with words.
        const Vec2 size{text.empty() ? 88.f : 184.f, 54};
        Button& button =
            addAction(*buttons, name, text, colour, {x, 0}, size, [this, number](Button&) { BtnClick(number); }, icon);
        // These two only state how things are, so they take no tap.
        button.interactable = number != RequestSent && number != Invited;
        return button.node();
    };
    RequestBtn = add("AddFriend", words("Add friend"), "green", "", Add);
    RejectBtn = add("RejectFriend", "", "red", "cross", Reject, -48);
    AcceptBtn = add("AcceptFriend", "", "green", "tick", Accept, 48);
    RequestSentBtn = add("RequestSent", words("Request sent"), "grey", "", RequestSent);
    InviteBtn = add("InviteToTeam", words("Invite"), "green", "", InviteFBFriend);
    InvitedBtn = add("Invited", words("Invited"), "grey", "", Invited);
    ChatBtn = add("PrivateChat", words("Chat"), "blue", "chat", Chat);
    // A child of the chat button, so it has to come after it, and it shows only on rows that offer
    // a chat.
    MsgCount = addBadge(*ChatBtn, "0", {84, 18});
}

// ------------------------------------------------------------------ The count

void GameFriendRequestNotificationCounter::add(Node& button, Vec2 at, bool withMessages) {
    // The count comes from a function, so it can be asked for again as things change. Before the
    // manager exists it is 0.
    addWaitingCount(button, at, [withMessages] {
        if (!Manager::Instance) return 0;
        int count = Manager::Instance->GetRequestToRespondCount();
        // Adds one for each friend with unread messages, not one for each message: 2 requests, a
        // friend with 5 unread and one with none make 3.
        if (withMessages)
            for (const GameFriend& mate : Manager::Instance->userGameFriendsData.gameFriends)
                count += Manager::Instance->newMessagesFrom(mate.userID) > 0;
        return count;
    });
}
