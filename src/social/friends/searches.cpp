/*
 * Runs two popups in which a search field stands over a list of players. The base class opens
 * them, waits for the users and teams, and shows what usersToOffer gives; each popup supplies its
 * own offer and its own search. searched_ tells whether the list follows changes in the data or
 * holds the result of a search. Loading and searching share one routine handle, so the start of
 * one stops the other.
 */
#include "social/friends/searches.h"

#include "accounts/social_network.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "social/friends/friends_manager.h"
#include "social/friends/friends_panel.h"
#include "social/team/rows.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Manager = GameFriendsManager;
using AddMates = FriendsRequestPopupController;
using InviteMates = FriendsInviteToTeamPopUpController;

void PlayerSearchPopup::OpenPopup() {
    OpenPanel();
    inputField->set("");
    list->show({});
    // Switched off after the empty list is shown, so that the popup doesn't say that nobody was
    // found while it still loads.
    list->NoRecordFound->setActive(false);
    coroutine.stop();
    coroutine = run(setUp());
}

Routine PlayerSearchPopup::setUp() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    Manager::Instance->InitializeGameFriendsManagerData();
    // Opening twice without closing would otherwise leave two handlers for each signal.
    changes_.clear();
    for (Signal<>* changed : {&Manager::onGameFriendsDataChanged, &TeamScreens::onlineUsersChanged})
        changes_.add(*changed, [this] {
            // A change in the data mustn't replace the result of a search with the offer.
            if (!searched_) list->show(usersToOffer());
        });
    // The draw comes before ResetUsers, whose usersToOffer reads it. Later changes don't draw
    // again, so the same strangers stay on offer for the whole opening.
    drawUsers();
    ResetUsers();
}

void PlayerSearchPopup::ClosePopup() {
    coroutine.stop();
    changes_.clear();
    ClosePanel();
}

void PlayerSearchPopup::ResetUsers() {
    searched_ = false;
    list->show(usersToOffer());
    list->toTop();
}

void PlayerSearchPopup::FindClick(std::string text) {
    if (isOffline()) return showToast("Please Check your Internet Connection");
    coroutine.stop();
    // An empty text asks for input, while blanks alone or an emoji count as invalid. In each case
    // the offer comes back and the field keeps what is left without emoji.
    if (hasEmoji(text) || isBlank(text)) {
        text.empty() ? showToast("Please Enter Message!") : showToast("Invalid Characters!");
        inputField->set(withoutEmoji(text));
        return ResetUsers();
    }
    // Set before the routine starts, so that the offer can't be redrawn while the server is still
    // being asked.
    searched_ = true;
    list->toTop();
    coroutine = run(search(std::string(withoutBlanks(text))));
}

void PlayerSearchPopup::build(std::string title, std::string emptyText) {
    IsAutoClose = false;
    // ClosePopup is virtual, so the close button of the popup for new playmates also leads back to
    // the playmates' tab.
    Node& panel = buildPopupPanel(*this, std::move(title), "green", {844, 570}, [this] { ClosePopup(); });
    Node& page = addFrame(panel, "card_cream", {0, -12}, {792, 500});
    inputField = addSearchBar(page, 208, "PlayerSearchField", "SearchPlayer", words("Name or user ID"),
                              [this](const std::string& text) { FindClick(text); });
    list = page.add("Players", {0, -30}, {764, 404}).attach<FriendList>();
    list->build("friends", std::move(emptyText));
}

// ------------------------------------------------------------------ New playmates

void AddMates::ClosePopup() {
    PlayerSearchPopup::ClosePopup();
    InviteFBPanel::instance->PlayMatesTabClick();
}

void AddMates::drawUsers() { suggested_ = HelperFunctions::GetNearerUsers(CurrentUser::User().ReachLevel, rows, {}); }

std::vector<FriendLine> AddMates::usersToOffer() const {
    std::vector<FriendLine> lines;
    // Each goes in at the front, which turns the order round: askers A, B, C are listed as C, B,
    // A. They aren't capped, but strangers only fill up to 20 rows, so 3 askers leave room for 17
    // and 20 leave none.
    for (const UserPtr& asking : Manager::Instance->askingUsers()) lines.insert(lines.begin(), {asking});
    for (const std::string& id : suggested_)
        if (UserPtr user = AllUsers::GetUserDetail(id);
            user && lines.size() < rows && !Manager::Instance->IsUserRequested(id))
            lines.push_back({user});
    return lines;
}

bool AddMates::IsSubStringExist(const std::string& full, const std::string& searched) {
    // A name that is all digits doesn't match: "23" finds "Ann123" but not "12345".
    return !wholeNumber(full) && containsAnyCase(full, searched);
}

Routine AddMates::search(std::string text) {
    std::vector<FriendLine> found;
    // Drops a missing user, the player, and anybody already listed, since the server may return
    // those who were found among the loaded users.
    auto add = [&](const UserPtr& user) {
        auto isListed = [&](const FriendLine& line) { return line.user->ID == user->ID; };
        if (user && user->ID != CurrentUser::User().ID && std::ranges::none_of(found, isListed))
            found.push_back({user});
    };
    for (auto& user : AllUsers::Users().where([&](auto& it) { return IsSubStringExist(it.DisplayName, text); }, rows))
        add(user);
    // Matches at hand are shown at once, and the loader covers the wait only if there are none.
    // The server's answers are added behind them and the whole list is shown again at the end.
    found.empty() ? LoaderController::On() : list->show(found);  // the server may take long
    // A whole number is asked for as an ID and not as a name.
    if (wholeNumber(text)) {
        auto read = UserManager::GetUserFromServerByID(text);
        co_await until([&read] { return read.done(); });
        add(read.result());
    } else {
        auto read = UserManager::GetUsersFromServerByName(text);
        co_await until([&read] { return read.done(); });
        for (const UserPtr& user : read.result()) add(user);
    }
    LoaderController::Off();
    if (found.empty()) showToast("Try Entering User ID Or Exact User Name");
    list->show(found);
}

// ------------------------------------------------------------------ Into the team

std::vector<UserPtr> InviteMates::GetCurrentExistedAddedUsers() {
    std::vector<UserPtr> users;
    auto add = [&](const UserPtr& user) {
        // A playmate may also be a Facebook friend and would then come up in both loops. Members
        // of the player's own team are passed over.
        if (user && user->TeamID != CurrentUser::User().TeamID && !std::ranges::count(users, user))
            users.push_back(user);
    };
    for (const GameFriend& mate : Manager::Instance->userGameFriendsData.gameFriends)
        add(AllUsers::GetUserDetail(mate.userID));
    if (auto& network = facebookLoginScript::instance)
        for (const FBFriendData& mate : network->fbFriendsDataList) add(UserManager::GetUserFromFBUserId(mate.id));
    return users;
}

std::vector<FriendLine> InviteMates::usersToOffer() const {
    std::vector<FriendLine> lines;
    for (const UserPtr& user : GetCurrentExistedAddedUsers())
        lines.push_back({user, FriendRequestType::InviteFBFriend});
    return lines;
}

Routine InviteMates::search(std::string text) {
    // Searches just those on offer, by part of the ID or of the name, and asks no server. It waits
    // for nothing, but co_return is what makes it the Routine that the base class expects.
    std::vector<FriendLine> found = usersToOffer();
    std::erase_if(found, [&](auto& line) {
        return !containsAnyCase(line.user->ID, text) && !containsAnyCase(line.user->DisplayName, text);
    });
    list->show(found);
    co_return;
}

static const TemplateDefinition addMates{
    "Social/AddPlaymates", [](Node& node) {
        (AddMates::instance = node.attach<AddMates>())->build(words("Add friend"), words("No players found"));
    }};
static const TemplateDefinition inviteMates{"Social/InvitePlaymates", [](Node& node) {
                                                (InviteMates::Instance = node.attach<InviteMates>())
                                                    ->build(words("Invite to your team"),
                                                            words("No friends to invite"));
                                            }};
