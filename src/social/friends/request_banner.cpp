#include "social/friends/request_banner.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "events/event_state.h"
#include "platform/doors/device.h"
#include "shell/hud/map_frame.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "social/friends/friends_manager.h"
#include "social/friends/searches.h"
#include "social/inbox/inbox_service.h"
#include "social/popups/popup_manager.h"
#include "social/team/team_page.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using Banner = PlaymateFriendsNotificationPopUp;
using Manager = GameFriendsManager;

void Banner::onStart() {
    changes_.add(Manager::onGameFriendsDataChanged, [this] { compareRequests(); });
    changes_.add(PopupManager::THIS->hubOpening, [this] { OnHidePopUp(); });
}

bool Banner::HasPendingRequest() { return Manager::Instance && Manager::Instance->GetRequestToRespondCount() > 0; }

void Banner::compareRequests() {
    const Manager& friends = *Manager::Instance;
    const auto& requests = friends.userGameFriendsData.gameFriendRequests;
    const auto before =
        std::exchange(gameFriendRequests, friends.isInitialized ? std::optional(requests) : std::nullopt);
    for (const GameFriendRequest& request : requests)
        if (before && !std::ranges::count(*before, request) && request.sentFromUser != CurrentUser::User().ID &&
            AllUsers::Users().contains(request.sentFromUser))
            return OnShowPopUp(request.sentFromUser);
    if (!friends.IsUserRequested(sender_)) OnHidePopUp();
}

void Banner::OnShowPopUp(const std::string& sender) {
    const UserPtr user = AllUsers::GetUserDetail(sender_ = sender);
    showName(*userNameText, *user);
    genderSet->set(genderSign(user->Gender));
    profilePictureController->SetData(user);
    moving_.stop();
    popUpTargetUIObject->setActive(true);
    popUpTargetUIObject->setScale(0);
    staying_.stop();
    staying_ = run(stay());
    moving_ = tween::scale(*popUpTargetUIObject, 1, .2f).ease(Ease::quadOut);
    playSound("ChatReceived");

    const std::string text = words(
        "<size=155%>Friend Request</size><color=#825C5B> \n{0} Sent you a Friend Request! \nGo to Playmates Tab To "
        "Respond Now!</color>");
    InboxHandler::instance->AddMessage({.messageSendTime = GameUtilities::Now().ticks,
                                        .messageText = withValues(text, {playersWords(user->DisplayName, 16)}),
                                        .sendTo = {InboxHandler::patchNoteIdAndroidKey},
                                        .version = Device::appVersion(),
                                        .isLocal = true});
}

void Banner::findPlace() {
    Node& card = *popUpTargetUIObject;
    std::vector<Rect> taken = withinReach(card);
    for (auto* other : Scenes::every<Floating>())
        if (&other->node() != &card) taken.push_back(Rect::around(other->node().worldPosition(), other->node().size()));
    const Rect usual = Rect::around({0, Screen::visible().y / 2 - 182}, card.size());
    card.setWorldPosition(freePlace(usual, Screen::safeArea(), taken).middle());
}

// What opens, closes or comes meanwhile doesn't end up below it.
Routine Banner::stay() {
    for (float seconds = 0; seconds < secondsShown; seconds += .25f) {
        findPlace();
        co_await realSeconds(.25f);
    }
    OnHidePopUp();
}

void Banner::OnHidePopUp() {
    staying_.stop();
    if (std::exchange(sender_, {}).empty()) return;
    moving_.stop();
    moving_ = tween::scale(*popUpTargetUIObject, 0, .2f).ease(Ease::quadOut).done([this] {
        popUpTargetUIObject->setActive(false);
    });
}

void Banner::OnButtonClick_Accept() {
    if (!sender_.empty())
        tellWhenDone(Manager::Instance->AcceptGameFriendRequest(sender_), words("Friend Request Accepted!"));
    OnHidePopUp();
}

void Banner::OnButtonClick_Reject() {
    if (!sender_.empty())
        tellWhenDone(Manager::Instance->DeleteGameFriendRequest(sender_), words("Friend Request Rejected!"));
    OnHidePopUp();
}

void Banner::OnButtonClick_TapOnUserProfile() {
    if (UserPtr user = AllUsers::GetUserDetail(sender_)) AboutUserPopup::open(user);
}

void Banner::OnButtonClick_OnRequestPopupOpen() { FriendsRequestPopupController::instance->OpenPopup(); }

static void buildBanner(Node& node) {
    auto& it = node.attach<Banner>();
    Node& card = addFrame(*Scenes::first<MainUIHolder>(true)->LeftTop->parent(), "card_gold", {0, -136}, {500, 92});
    card.name = "FriendRequestBanner";
    card.attach<Floating>();
    card.setAnchor({.5f, 1});
    it.popUpTargetUIObject = card;
    addRowCard(card.add("Words", {}, card.size()), Banner::OnButtonClick_OnRequestPopupOpen).sprite = "card_gold";
    it.profilePictureController = addProfilePicture(card, {-200, 2}, 76);
    it.profilePictureController->button->clicked.clear();
    it.profilePictureController->button->clicked.add([&it] { it.OnButtonClick_TapOnUserProfile(); });
    it.genderSet = addPicture(card, genderSign(""), {-170, -22}, {24, 24});
    it.userNameText = addName(card, {-36, 16}, {230, 32});
    addLabel(card, words("Friend request"), style::left(style::caption(18)), {-36, -14}, {230, 26});
    addAction(
        card, "BannerReject", {}, "red", {126, 3}, {64, 58}, [&it](Button&) { it.OnButtonClick_Reject(); }, "cross");
    addAction(
        card, "BannerAccept", {}, "green", {200, 3}, {64, 58}, [&it](Button&) { it.OnButtonClick_Accept(); }, "tick");
    card.setActive(false);

    addToNews(node.add("PlaymatesNews"),
              {"Playmates", "Somebody wants to be your playmate!", "", "art/ui/icons/friends"},
              Banner::OnButtonClick_OnRequestPopupOpen)
        .checkIsActiveEvent = Banner::HasPendingRequest;
}
static const TemplateDefinition banner{"Social/FriendRequestBanner", buildBanner};
