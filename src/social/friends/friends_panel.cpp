/*
 * Builds the friends window and its button on the map, and fills the two lists in it. Open starts
 * load, which waits for the users, shows the panel and picks a tab; OpenTab then decides between
 * the tab's list and the block that asks to connect. Both sign-in buttons go through beginSignIn
 * and endSignIn, and the latter opens the tab again so that this choice is made anew. Each list is
 * put together from scratch as headings and players and handed to show; the playmates do so
 * whenever the manager tells of a change, the network's friends when their tab is opened.
 */
#include "social/friends/friends_panel.h"

#include "accounts/prompts.h"
#include "accounts/sign_in_buttons.h"
#include "accounts/social_network.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "shell/hud/map_marks.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "social/friends/friends_manager.h"
#include "social/friends/invitations.h"
#include "social/friends/searches.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Manager = GameFriendsManager;
using Playmates = GamePlayMatesPopupController;
using Panel = InviteFBPanel;

// ------------------------------------------------------------------ The two lists

// The first `most` of them, under a heading that counts them against `outOf`. Friends are ranked.
static void addSection(std::vector<FriendLine>& lines, std::string heading, std::vector<UserPtr> users, int most,
                       int outOf, bool friends) {
    // No players, no heading. InitView relies on this to see from an empty list that there are
    // neither requests nor playmates.
    if (users.empty()) return;
    // With 7 users, `most` 5 and `outOf` 7, the counter is made of 5 and 7 and five players
    // follow, ranked 1 to 5 if they are friends.
    const int shown = std::min(int(users.size()), most);
    lines.push_back({.user = nullptr, .heading = std::move(heading), .counter = outOfText(shown, outOf)});
    for (int place = 1; place <= shown; ++place)
        lines.push_back(friends ? FriendLine{users[place - 1], FriendRequestType::Chat, place}
                                : FriendLine{users[place - 1]});
}

static std::vector<std::string> drawSuggestions() {
    return HelperFunctions::GetNearerUsers(CurrentUser::User().ReachLevel, Playmates::maxSuggestedPlayersCount, {});
}

static void addSuggestions(std::vector<FriendLine>& lines, const std::vector<std::string>& ids) {
    std::vector<UserPtr> users;
    // Filtered at each rebuild and not when drawn, so somebody who has become a friend or sent a
    // request since then drops out. Players whom the user has asked stay in the list.
    for (const std::string& id : ids)
        if (UserPtr user = AllUsers::GetUserDetail(id);
            user && !Manager::Instance->IsUserFriend(id) && !Manager::Instance->IsUserRequested(id))
            users.push_back(user);
    addSection(lines, words("Suggested players"), users, Playmates::maxSuggestedPlayersCount,
               Playmates::maxSuggestedPlayersCount, false);
}

void Playmates::onEnable() {
    FriendList::onEnable();
    changes_.add(Manager::onGameFriendsDataChanged, [this] { InitView(); });
    // Drawn once each time the list comes up, before InitView needs them. Later rebuilds use the
    // same ids, so the suggestions don't change while the player is looking at them.
    suggested_ = drawSuggestions();
    InitView();
    toTop();
}

void Playmates::onDisable() {
    FriendList::onDisable();
    // The base class keeps its own private subscriptions, so clearing those doesn't clear these.
    changes_.clear();
}

void Playmates::InitView() {
    if (!Manager::Instance) return;
    std::vector<UserPtr> mates;
    // Facebook friends are left out here, as are players whose details aren't loaded yet; the
    // latter appear when the manager signals again.
    for (const GameFriend& mate : Manager::Instance->userGameFriendsData.gameFriends)
        if (UserPtr user = AllUsers::GetUserDetail(mate.userID); user && !mate.IsFbFriend()) mates.push_back(user);
    // The latest update comes first, and equal times keep the order of the friends list.
    std::ranges::stable_sort(mates, std::greater(), &LBUserDetail::LastUpdateTime);
    const std::vector<UserPtr> asking = Manager::Instance->askingUsers();

    std::vector<FriendLine> shown;
    // Requests are counted against all that wait, so the player sees when some don't fit.
    // Playmates are counted against the limit of the list.
    addSection(shown, words("Friend requests"), asking, maxfriendRequestCount, int(asking.size()), false);
    addSection(shown, words("Playmates"), mates, playmatesFriendsDataShowLimit, playmatesFriendsDataShowLimit, true);
    // Noted before the suggestions are added, since they would hide that the player has no friends
    // or requests. The heading goes on top only when suggestions follow; a list with nothing at
    // all is left to the empty text given to build.
    const bool alone = shown.empty();
    addSuggestions(shown, suggested_);
    if (alone && !shown.empty())
        shown.insert(shown.begin(), {.user = nullptr, .heading = words("No friends here yet. Add some!")});
    show(std::move(shown));
}

void FBFriendsTabController::InitializeTab() {
    std::vector<FriendLine> shown;
    // While the network isn't open the list is shown empty, which also clears players left from
    // before.
    if (APIHandler::isOpen()) {
        UserManager::UpdatedUserIfRequire();
        std::vector<UserPtr> mates;
        for (const FBFriendData& mate : facebookLoginScript::instance->fbFriendsDataList)
            if (UserPtr user = UserManager::GetUserFromFBUserId(mate.id)) mates.push_back(user);
        // The player is ranked among their friends. Added last and sorted stably, they come after
        // friends of the same level: with friends at 40 and 25, a player at 25 is third.
        mates.push_back(CurrentUser::record());
        std::ranges::stable_sort(mates, std::greater(), &LBUserDetail::ReachLevel);
        addSection(shown, words("Friends"), mates, fbFriendsDataShowLimit, fbFriendsDataShowLimit, true);
        addSuggestions(shown, drawSuggestions());
    }
    show(std::move(shown));
}

// ------------------------------------------------------------------ The panel

void Panel::onWake() {
    // Being signed in decides what a tab shows, so an open panel goes through OpenTab again.
    for (Signal<>* changed : {&GameDelegates::onUpdateLogInStatus, &GameDelegates::onUserDataParsed})
        changes_.add(*changed, [this] {
            if (isPopupOn) OpenTab(currentTab);
        });
    // If the map goes while the panel is open, Open is left behind to be called again later.
    changes_.add(Sceneloader::mapGoes, [this] {
        if (isPopupOn) Sceneloader::openAgain = Open;
    });
}

void Panel::Open() {
    if (!instance) return showToast("It will unlock at level-11");
    // A load that is still running is left to finish, so a second tap doesn't start another beside
    // it.
    if (!SignInSteps::tellsOffline() && !instance->loading_.running())
        instance->loading_ = instance->run(instance->load());
}

Routine Panel::load() {
    if (SignInState::IsLoggedIn) co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    Manager::Instance->InitializeGameFriendsManagerData();
    // OpenTab does nothing while the panel isn't on, so the panel is opened first. Someone not
    // signed in starts on the network's tab, with the block to connect.
    OpenPanel();
    OpenTab(SignInState::IsLoggedIn ? playmates : socialNetwork);
}

void Panel::OpenTab(int index) {
    if (!isPopupOn) return;
    const bool connected = StaticGameVariables::CheckIsLoggedInId(SignInPlatform::Facebook);
    // Signed out, both tabs ask to connect. Signed in without Facebook, the playmates are shown
    // and only the network's tab asks, with the Google button hidden.
    const bool asksToConnect = !SignInState::IsLoggedIn || (index == socialNetwork && !connected);
    tabs.SetTab(currentTab = index);
    tabs[index].Panel->setActive(!asksToConnect);
    connectBlock->setActive(asksToConnect);
    ConnectfbBtn->node().setActive(!connected && !SignInSteps::hasOnlySocialNetwork());
    connectText->set(SignInSteps::hasOnlySocialNetwork() ? lastStepText()
                                                         : words("Connect to see your friends, chat and share lives!"));
    connectGoogle->node().setActive(!SignInState::IsLoggedIn);
    // This list is filled only when it can be seen. The playmates need no call, as they fill
    // themselves in onEnable.
    if (!asksToConnect && index == socialNetwork) networkFriends->InitializeTab();
}

// The clock is asked first: under a wrong one the gift could not be paid.
bool Panel::beginSignIn() {
    if (isOffline()) return showToast("Please Check Your Internet Connection!"), false;
    if (!clockAllows()) return false;
    ConnectfbBtn->interactable = connectGoogle->interactable = false;
    // If the answer to the sign-in never comes, the buttons would stay dead; after this time they
    // work again. Usually endSignIn frees them sooner.
    after(SignInSteps::patience, [this] { ConnectfbBtn->interactable = connectGoogle->interactable = true; });
    return true;
}

void Panel::endSignIn(bool signedIn) {
    ConnectfbBtn->interactable = connectGoogle->interactable = true;
    if (signedIn) SignInSteps::noteFirstSignIn();
    OpenTab(currentTab);
}

void Panel::FBLoginClick() {
    // The instance is checked first, because beginSignIn switches the buttons off and nobody would
    // then start the sign-in that ends with switching them on.
    if (!facebookLoginScript::instance || !beginSignIn()) return;
    facebookLoginScript::instance->ModifyFBLogin([panel = Ref(this)](const std::optional<FBUserData>& user) {
        // The gift is given once, which the stored key remembers. It is claimed before endSignIn
        // because it flies from the Facebook button, and opening the tab again hides that button
        // once connected.
        if (user && panel && !SPrefs::HasKey(DBKeys::IsCollectFBReward))
            claim(*panel,
                  {.name = markedBy(DBKeys::IsCollectFBReward),
                   .rewards = {{RewardType::InfiniteHeartTime, SignInSteps::rewardMinutes}, {RewardType::Coin, 100}},
                   .mark = [] { SPrefs::SetBool(DBKeys::IsCollectFBReward, true); },
                   .flyFrom = panel->ConnectfbBtn->node()});
        if (panel) panel->endSignIn(user.has_value());
        // Both are raised whatever the outcome, and even if the panel has gone in the meantime.
        FBProfileStaticClass::RaiseOnUserProfileChange();
        GameDelegates::RaiseOnLoginWithFacebook();
    });
}

void Panel::GoogleLoginClick() {
    if (!beginSignIn()) return;
    GoogleSignInDemo::GoogleSignWithCallback([panel = Ref(this)](bool signedIn) {
        // This reward doesn't need the panel, so it is collected even when the panel is gone
        // before the answer.
        if (signedIn) SignInSteps::collectReward(DBKeys::IsCollectGoogleReward);
        if (panel) panel->endSignIn(signedIn);
    });
}

// ------------------------------------------------------------------ The look

static void addConnectBlock(Node& area, Panel& it) {
    Node& block = *(it.connectBlock = area.add("Connect"));
    // Five faces around the middle, at x from -224 to 224 in steps of 112. The second and fourth
    // sit 18 higher than the others, and the pictures shown are 1, 4, 7, 10 and 13.
    for (int face = 0; face < 5; ++face)
        addProfilePicture(block, {112.f * float(face - 2), face % 2 ? 142.f : 124.f}, 104, false).show(1 + face * 3, 0);
    it.connectText = addLabel(block, {}, style::body(26), {0, 24}, {640, 76});
    Node& column = block.add("Buttons", {0, -104}, {400, 160});
    column.attach<Layout>(Layout::column, 10);
    it.connectGoogle = addSignInButton(column, SignInPlatform::Google);
    it.connectGoogle->clicked.add([&it] { it.GoogleLoginClick(); });
    it.ConnectfbBtn = addSignInButton(column, SignInPlatform::Facebook);
    it.ConnectfbBtn->clicked.add([&it] { it.FBLoginClick(); });
}

static void buildPanel(Node& node) {
    auto& it = node.attach<Panel>();
    it.IsAutoClose = false;
    Node& panel = buildPopupPanel(it, words("Friends"), "green", {1090, 570});
    Node& side = panel.add("Tabs", {-400, 180}, {236, 120});
    side.attach<Layout>(Layout::column, 4);
    Node& area = addFrame(panel, "card_cream", {122, -12}, {792, 500}).add("Pages", {0, 2}, {764, 468});
    // Tabs are opened by index, so the order in which they are added has to agree with playmates
    // and socialNetwork. The page's node is returned for its list to be attached to.
    auto addTab = [&](const char* name, std::string text, const char* icon) -> Node& {
        return it.tabs.add(side, area, name, std::move(text), icon, {236, 57}, [&it](int index) { it.OpenTab(index); });
    };
    addTab("PlaymatesTab", words("Playmates"), "friends")
        .attach<Playmates>()
        .build("friends", words("No friends here yet. Add some!"));
    // Kept in the panel because OpenTab has to fill this list itself.
    it.networkFriends =
        addTab("NetworkFriendsTab", words("Facebook"), "art/accounts/facebook").attach<FBFriendsTabController>();
    it.networkFriends->build("friends", words("No players found"));
    // The block shares the area with the pages; OpenTab shows either the block or the page.
    addConnectBlock(area, it);

    Node& more = addFrame(panel, "card_gold", {-400, -78}, {236, 368});
    addIcon(more, "friends", {0, 106}, 120);
    // Adding friends needs a signed-in player, so anyone else is asked to sign in instead of
    // getting the popup.
    Button& add = addAction(more, "AddPlaymates", words("Add friend"), "green", {0, 2}, {208, 60}, [](Button&) {
        SignInState::IsLoggedIn ? FriendsRequestPopupController::instance->OpenPopup() : askToSignIn();
    });
    GameFriendRequestNotificationCounter::add(add.node(), {96, 24});
    addAction(
        more, "InviteFriends", words("Invite"), "purple", {0, -66}, {208, 60},
        [](Button&) { FacebookInvitePanel::instance->OpenPanel(); }, "share");
    // The label is made from the same constant that names the reward, so a new amount shows here
    // by itself.
    addAction(
        more, "InviteForDiamonds", withNumbers("+{0}", {InvitePopupController::diamonds}), "orange", {0, -134},
        {208, 60}, [](Button&) { InvitePopupController::instnace->OpenPopup(); }, "diamond");
}
static const TemplateDefinition panel{"Social/FriendsPanel", buildPanel};

static const TemplateDefinition entry{"Map/Friends", [](Node&) {
                                          Node& button = addSocialButton("Friends", "art/ui/icons/friends", "Friends",
                                                                         Panel::Open);
                                          // Unlike the count inside the panel, this one takes in
                                          // unread messages too, so that the map shows both.
                                          GameFriendRequestNotificationCounter::add(addCountCorner(button), {}, true);
                                      }};
