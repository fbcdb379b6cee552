/*
 * Shows one player's card, with figures, team, friendship buttons and, on the player's own card,
 * who has looked at it. OpenPopup checks the request and starts open, which loads what is needed,
 * subscribes to changes and fills the card through SetData. RefreshProfile then either records a
 * view of someone else or counts the player's own viewers. ClosePopup stops the loading and the
 * subscriptions before it lets go of user, so code that runs from them can count on having one.
 * OpenCallback is called after closing and CloseCallback after opening.
 */
#include "social/profile/profile_popup.h"

#include <set>

#include "core/services/country.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "core/time/local_time.h"
#include "core/time/time_words.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"
#include "shell/widgets/fleeting.h"
#include "social/friends/friends_manager.h"
#include "social/friends/private_chat.h"
#include "social/popups/popup_manager.h"
#include "social/team/rows.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Popup = NewAboutProfilePopup;

static bool mayLook(const UserPtr& user) { return isOnlineAndSignedIn() && user && !isBlank(user->ID); }

bool Popup::CheckCommonConditions() const { return mayLook(user); }

// ------------------------------------------------------------------ Opening and closing

void Popup::OpenPopup(UserPtr shown) {
    if (!PopupManager::THIS) showToast("It will unlock at level-11");
    if (!PopupManager::THIS || !mayLook(shown)) {
        // A refused request drops both callbacks, or they would run for the next card that opens.
        OpenCallback = CloseCallback = {};
        return;
    }
    user = std::move(shown);
    opening_.stop();
    opening_ = run(open());
}

Routine Popup::open() {
    hideBubbles();
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    const Task<TeamManager::Read> team =  // which few may know
        LoaderController::during(TeamManager::GetTeamFromServerByTeamID(user->TeamID));
    // The task's result isn't read here. SetData looks the team up in AllTeams and hides the block
    // if it isn't there.
    co_await until([&team] { return team.done(); });
    // A card may be opened while another is showing. Without this each change would then be
    // handled twice.
    changes_.clear();
    changes_.add(GameDelegates::onUserDataChaged, [this] { RefreshProfile(); });
    changes_.add(GameFriendsManager::onGameFriendsDataChanged, [this] { showFriendButtons(); });
    constexpr float besideBanner = 76;
    panel->setPosition({0, panel->position().y});
    // Subscribed before the banner is asked for, so that one which shows at once is heard. The
    // panel only moves aside here; its x goes back to 0 at the next opening.
    changes_.add(GameDelegates::onBannerAdShow, [this](int shown) {
        if (shown) panel->setPosition({besideBanner, panel->position().y});
    });
    GameUtilities::ShowBannerAD(&node());
    OpenPanel();
    // The record handed in may be older than what the loading above has brought.
    if (UserPtr fresher = AllUsers::GetUserDetail(user->ID)) user = fresher;
    SetData();
    // Emptied before the call, so it runs once and may itself set a new one.
    if (auto opened = std::exchange(CloseCallback, {})) opened();
}

void Popup::ClosePopup() {
    ClosePanel();
    opening_.stop();
    changes_.clear();
    user = nullptr;
    CloseCallback = {};
    // Runs last, when the card is already cleared, so the callback is free to open this card
    // again.
    if (auto closed = std::exchange(OpenCallback, {})) closed();
}

void Popup::EditProfileClick() {
    if (!CheckCommonConditions() || !PopupManager::THIS) return;
    isActive = true;
    // Taken out so that ClosePopup doesn't call it, then put back. It runs when the card that
    // returns after editing is closed in its turn.
    auto opener = std::exchange(OpenCallback, {});  // comes back after the editor and this card, not under them
    ClosePopup();
    OpenCallback = std::move(opener);
    PopupManager::THIS->EditProfileOn();
}

void Popup::OnIfProfileActive() {
    // The mark is cleared as it is read, so a later closing of the editor doesn't bring up the
    // card again.
    if (std::exchange(isActive, false)) OpenPopup(CurrentUser::record());
}

// ------------------------------------------------------------------ The card

static std::string figure(int64_t value, bool known = true) { return known ? std::to_string(value) : "---"; }

static std::string sinceText(int64_t ticks) {
    // Without a stored date the present day is shown.
    return dayText(inLocalTime(ticks > 0 ? DateTime{ticks} : GameUtilities::Now()));
}

void Popup::SetData() {
    if (!user) return;
    // The player's own card uses the live record, whichever copy was handed in.
    if (user->ID == CurrentUser::loginId()) user = CurrentUser::record();
    const LBUserDetail& it = *user;
    showName(*ProfileName, it);
    Slogan->set(playersWords(it.Slogan));
    ProfilePic->SetData(user);
    LogInDate->set(sinceText(it.SinceLoginDate));
    SinceLoginText->set(withValues(words("Playing since {0}"), {LogInDate->text()}));
    const int underWay = it.IsAllLevelCompleted ? 0 : 1;  // where the player is hasn't been won yet
    // At level 37 the card says 36, or 37 once all levels are completed. A level below 1 shows
    // dashes.
    LevelText->set(figure(int64_t(it.ReachLevel) - underWay, it.ReachLevel >= 1));
    HelpsMade->set(figure(it.Help));
    HelpsReceived->set(figure(it.Request));
    // Truck 2 is the first that gives a number, namely 1, as long as levels remain.
    TruckCompleted->set(figure(int64_t(it.ReachTruck) - underWay, it.ReachTruck >= 2));
    SetCompleted->set(figure(it.SetCompleted - 1LL, it.SetCompleted >= 1));
    CardFound->set(figure(it.CardFound, it.CardFound >= 1));
    // A best streak below 5 is shown as dashes, not as a number.
    WinStreak->set(figure(it.MaxWinStreak, it.MaxWinStreak >= 5));
    Country->set(playersWords(countryWords(it.Country), 32));
    UserID->set(withValues(words("UserID : {0}"), {playersWords(it.ID, 16)}));
    showGender(*genderImage, it.Gender);
    showZodiac(*zodiacImage, it.ZodiacSigns);

    TeamPtr team = AllTeams::find(it.TeamID);
    TeamBlock->setActive(team != nullptr);
    showTeamBadge(*TeamIcon, team);
    if (team) {
        TeamName->set(playersWords(team->TeamName, 16));
        TeamDescription->set(playersWords(team->TeamDESC));
    }
    RefreshProfile();
}

void Popup::RefreshProfile() {
    if (!user || !CheckCommonConditions()) return;
    const bool own = user->ID == CurrentUser::loginId();
    EditBtn->setActive(own);
    Views->setActive(own);
    showFriendButtons();
    // Someone else's card ends here: the look is noted, and the count of viewers is left to its
    // owner.
    if (!own) return recordView();
    user = CurrentUser::record();
    UpdateProfileViewUI();
}

void Popup::OnCopyButtonCLick() {
    if (!user) return;
    GameUtilities::CopyToClipboard(user->ID);
    showToast("User ID copied");
}

// ------------------------------------------------------------------ Friendship

void Popup::showFriendButtons() {
    const auto& friends = GameFriendsManager::Instance;
    // On the player's own card, or before the friends are ready, all four buttons stay hidden. A
    // network friend gets only the chat, a friend from the game chat and removal, and a stranger
    // either the add button or the note that a request was sent.
    const bool offered = friends && friends->isInitialized && user->ID != CurrentUser::loginId();
    const bool onNetwork = offered && GameFriend{user->ID, ""}.IsFbFriend();
    const bool playmate = offered && friends->IsUserFriend(user->ID);
    const bool stranger = offered && !onNetwork && !playmate;
    ChatBtn->setActive(onNetwork || playmate);
    RemoveBtn->setActive(playmate && !onNetwork);
    RequestSentBtn->setActive(stranger && friends->IsAlreadyRequestSent(user->ID));
    AddBtn->setActive(stranger && !friends->IsAlreadyRequestSent(user->ID));
}

void Popup::AddFriendClick() {
    if (!CheckCommonConditions()) return;
    // This player has already asked, so the answer belongs to that request and no second one is
    // sent.
    if (GameFriendsManager::Instance->IsUserRequested(user->ID))
        return showToast("Request Already Exist! Please Respond To Request!");
    tellWhenDone(GameFriendsManager::Instance->SendFriendRequest(user->ID), words("Request sent"));
}

void Popup::RemoveFriendClick() {
    if (!CheckCommonConditions()) return;
    const std::string name = playersWords(user->DisplayName, 16);
    // Name and ID are copied, because the card may be closed or show someone else by the time the
    // question is answered.
    askFirst(withValues(words("Remove {0} from your friends?"), {name}), [name, id = user->ID] {
        tellWhenDone(GameFriendsManager::Instance->RemoveFriend(id), withValues(words("{0} has been removed"), {name}));
    });
}

void Popup::ChatClick() {
    if (!CheckCommonConditions()) return;
    // Copied first, as ClosePopup clears user.
    const std::string mate = user->ID;
    ClosePopup();
    GameFriendChatPopUpController::openWith(mate);
}

// ------------------------------------------------------------------ Who has looked

std::vector<std::string> Popup::GetViewsUserList(const LBUserDetail& owner) {
    constexpr size_t most = 9999;
    std::vector<std::string> viewers;
    // Starting with the owner leaves out looks at one's own card. For owner 7 the entries 3, 5, 3
    // and 7 give 3 and 5.
    std::set<std::string> seen{owner.ID};
    for (std::string& id : filledPiecesOf(owner.ViewedUsers, ", "))
        if (viewers.size() < most && seen.insert(id).second) viewers.push_back(std::move(id));
    return viewers;
}

// Appended to the document's own list: the cached one doesn't hear of other viewers.
static Task<> addViewer(std::string ownerId, std::string viewerId) {
    const std::vector<std::string> paths{Paths::GetLBUserData(ownerId)};
    // Shared between the decision and the code after the wait, which needs the list as it was
    // written.
    auto viewers = std::make_shared<std::string>();
    Cloud::Decision add = [=](const std::vector<CloudDocument>& documents) {
        *viewers = documents[0].text("ViewedUsers");
        // A missing document or a viewer who is already listed yields an empty batch, so nothing
        // is written. The text is taken afresh from the document above, so running the decision
        // again doesn't append twice.
        if (!documents[0].fields || std::ranges::count(filledPiecesOf(*viewers, ", "), viewerId)) return CloudBatch();
        *viewers += (viewers->empty() ? "" : ",") + viewerId;
        return CloudBatch().update(paths[0], {{"ViewedUsers", *viewers}});
    };
    if (!APIHandler::isOpen() || paths[0].empty() || !co_await Cloud::transact(paths, add)) co_return;
    // Brings the cached record up to date, so that recordView finds the viewer there next time.
    if (UserPtr cached = AllUsers::GetUserDetail(ownerId)) cached->adopt({{"ViewedUsers", *viewers}});
}

void Popup::recordView() {
    const std::string& me = CurrentUser::User().ID;
    // The cached list is asked first, which spares a transaction for a viewer it already names.
    if (!me.empty() && !std::ranges::count(GetViewsUserList(*user), me)) addViewer(user->ID, me);
}

void Popup::UpdateProfileViewUI() {
    const std::vector<std::string> viewers = GetViewsUserList(*user);
    // Counts all viewers, while the list below keeps only those whose records are at hand. The
    // number may therefore exceed the pictures on offer.
    ViewsText->set(viewers.empty() ? "-" : std::to_string(viewers.size()));
    ViewedUserList.clear();
    for (const std::string& id : viewers)
        if (UserPtr viewer = AllUsers::GetUserDetail(id)) ViewedUserList.push_back(viewer);
    initalIndex = ViewedUserList.empty() ? 0 : randomInt(0, int(ViewedUserList.size()));
    // Goes on only if the stored text isn't blank and yet names no viewer, for instance just the
    // owner. It is then emptied on the server too.
    if (!viewers.empty() || isBlank(user->ViewedUsers)) return;
    user->ViewedUsers = "";
    UserManager::UpdateUserToServer(*user);
}

void Popup::ViewsClick() {
    if (!CheckCommonConditions() || ViewedUserList.empty()) return;
    for (size_t slot = 0; slot < profilePictures.size(); ++slot) {
        profilePictures[slot]->node().setActive(slot < ViewedUserList.size());
        // With five viewers and a start at 3 the slots show 3, 4, 0, 1 and 2. The remainder also
        // keeps the index in range for slots that were just hidden.
        profilePictures[slot]->SetData(ViewedUserList[(slot + initalIndex) % ViewedUserList.size()]);
    }
    popUp(*ViewUsersPop);
}

void Popup::ViewClick(int slot) {
    if (ViewedUserList.empty()) return;
    // Must be reckoned as in ViewsClick, or a tap would open someone other than the player in the
    // picture.
    UserPtr viewer = ViewedUserList[(slot + initalIndex) % ViewedUserList.size()];
    ClosePopup();
    // The pause comes between closing this card and opening the next. The viewer is held by the
    // lambda, since user is cleared by then.
    after(.4f, [this, viewer] { OpenPopup(viewer); });
}

void Popup::hideBubbles() {
    popping_.stop();
    for (auto& bubble : {SinceLoginPop, ViewUsersPop}) {
        // Stopping the routine isn't relied on to end a tween under way, which could scale the
        // bubble up again after it is set to 0.
        tween::stopAll(*bubble);
        bubble->setScale(0);
    }
}

void Popup::popUp(Node& bubble) {
    // Both bubbles are folded first, so only one shows at a time and a repeated tap starts from
    // nothing.
    hideBubbles();
    Layout::settle(bubble);
    popping_ = run(popUpAndAway(bubble));
}

Routine Popup::popUpAndAway(Ref<Node> bubble) {
    co_await realSeconds(.12f);
    // Grows past its size to 1.3 and settles at 1, a quarter of a second in real time after the
    // first pause.
    co_await tween::scale(*bubble, 1.3f, .15f).ease(Ease::linear).real();
    co_await tween::scale(*bubble, 1, .1f).ease(Ease::linear).real();
    co_await foldAway(bubble, 1, {}, .12f);
}

static const Listening wanted =
    TeamScreens::profileWanted.add([](const ProfilePictureController& picture, const UserPtr& user) {
        auto& popup = Popup::instance;
        // Until the popup has been built a tap on a picture does nothing.
        if (!popup) return;
        if (picture.OpenCallback) popup->OpenCallback = picture.OpenCallback;  // else a screen may still wait for it
        // Replaced even when empty, so that a callback from an earlier request can't run for this
        // one.
        popup->CloseCallback = picture.CloseCallback;
        popup->OpenPopup(user);
    });
