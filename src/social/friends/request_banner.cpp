/*
 * Compares the friend requests with those of the last look at each change of the friends' data,
 * and shows one new sender on a card. compareRequests picks the sender, OnShowPopUp fills the
 * card, places it and starts its timer, and the timer, both answers, the hub's opening and a
 * withdrawn request all end in OnHidePopUp. They share sender_, the ID of the request on show,
 * which is empty while no card is up. The list of the last look is static and so outlives the
 * banner.
 */
#include "social/friends/request_banner.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "events/event_state.h"
#include "platform/doors/device.h"
#include "shell/hud/map_frame.h"
#include "shell/notices/speaks.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "social/friends/friends_manager.h"
#include "social/friends/friends_panel.h"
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

// Until the manager is there and initialized nobody can tell, so the answer is yes. The inbox
// erases messages that aren't due when it loads, and a no given too early would lose this one.
static bool isOpenRequest(const std::string& sender) {
    return !Manager::Instance || !Manager::Instance->isInitialized || Manager::Instance->IsUserRequested(sender);
}

void Banner::compareRequests() {
    const Manager& friends = *Manager::Instance;
    const auto& requests = friends.userGameFriendsData.gameFriendRequests;
    // The new list is stored before anything can return, so a request counts as new at one look.
    // If {A} becomes {A, B, C}, B is shown and C is already stored as seen. Data that isn't
    // initialized stores nullopt, which makes the next look a first one again.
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
    showGender(*genderSet, user->Gender);
    profilePictureController->SetData(user);
    // A card that is still shrinking would be set inactive at the end of its tween, so that tween
    // goes first.
    moving_.stop();
    popUpTargetUIObject->setActive(true);
    findPlace();
    popUpTargetUIObject->setScale(0);
    // A second sender may take over a card that is up, and gets the full ten seconds.
    staying_.stop();
    staying_ = run(stay());
    moving_ = tween::scale(*popUpTargetUIObject, 1, .2f).ease(Ease::quadOut);
    playSound("ChatReceived");

    const std::string text = words(
        "<size=155%>Friend Request</size><color=#825C5B> \n{0} Sent you a Friend Request! \nGo to Playmates Tab To "
        "Respond Now!</color>");
    // The message outlives sender_, so isDue holds its own copy of the ID. Being local, it isn't
    // erased when the inbox swaps in the messages it has fetched.
    InboxHandler::instance->AddMessage({.messageSendTime = GameUtilities::Now().ticks,
                                        .messageText = withValues(text, {playersWords(user->DisplayName, 16)}),
                                        .sendTo = {InboxHandler::patchNoteIdAndroidKey},
                                        .version = Device::appVersion(),
                                        .isLocal = true,
                                        .view = InviteFBPanel::Open,
                                        .isDue = [sender] { return isOpenRequest(sender); }});
}

void Banner::findPlace() {
    Node& card = *popUpTargetUIObject;
    std::vector<Rect> taken = withinReach(card);
    // The card itself is left out, or it would block its own place.
    for (auto* other : Scenes::every<Floating>())
        if (&other->node() != &card) taken.push_back(Rect::around(other->node().worldPosition(), other->node().size()));
    // On a screen 720 high the middle is at 360 - 182 = 178, so the card, 84 high, reaches from
    // 136 to 220.
    const Rect usual = Rect::around({0, Screen::visible().y / 2 - 182}, card.size());
    card.setWorldPosition(freePlace(usual, Screen::safeArea(), taken).middle());
}

// OnHidePopUp stops this very routine, so the call has to stay the last step.
Routine Banner::stay() {
    co_await Speaks::seenFor(popUpTargetUIObject->need<Speaks>(), secondsShown);
    OnHidePopUp();
}

void Banner::OnHidePopUp() {
    staying_.stop();
    // Emptying sender_ also tells whether a card was up. A second call, as when the hub opens just
    // after an answer, ends here and starts no new tween.
    if (std::exchange(sender_, {}).empty()) return;
    moving_.stop();
    moving_ = tween::scale(*popUpTargetUIObject, 0, .2f).ease(Ease::quadOut).done([this] {
        popUpTargetUIObject->setActive(false);
    });
}

// The answer goes out before the hiding, which empties sender_. A second tap while the card
// shrinks finds it empty and sends nothing.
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

// The component sits on the template's node but the card hangs under the map's MainUIHolder, which
// must therefore exist by now.
static void buildBanner(Node& node) {
    auto& it = node.attach<Banner>();
    Node& card = addFrame(Scenes::first<MainUIHolder>(true)->node(), "card_gold", {0, -136}, {372, 84});
    card.name = "FriendRequestBanner";
    card.attach<Speaks>(Speaks::request);
    card.attach<ReadingDirection>();
    card.attach<Floating>().place = [&it] { it.findPlace(); };
    card.setAnchor({.5f, 1});
    it.popUpTargetUIObject = card;
    addRowCard(card.add("Words", {}, card.size()), Banner::OnButtonClick_OnRequestPopupOpen).sprite = "card_gold";
    it.profilePictureController = addProfilePicture(card, {-142, 2}, 64);
    // Cleared first, so that a tap on the picture does nothing but open the sender's profile.
    it.profilePictureController->button->clicked.clear();
    it.profilePictureController->button->clicked.add([&it] { it.OnButtonClick_TapOnUserProfile(); });
    it.genderSet = addGenderSign(card, {-116, -18}, 22);
    it.userNameText = addName(card, {-26, 14}, {148, 30});
    addLabel(card, words("Friend request"), style::left(style::caption(18)), {-26, -13}, {148, 24});
    addAction(
        card, "BannerReject", {}, "red", {82, 3}, {54, 54}, [&it](Button&) { it.OnButtonClick_Reject(); }, "cross");
    addAction(
        card, "BannerAccept", {}, "green", {144, 3}, {54, 54}, [&it](Button&) { it.OnButtonClick_Accept(); }, "tick");
    card.setActive(false);

    addToNews(node.add("PlaymatesNews"), {"Playmates", "Somebody wants to be your friend!", "", "art/ui/icons/friends"},
              Banner::OnButtonClick_OnRequestPopupOpen)
        .checkIsActiveEvent = Banner::HasPendingRequest;
}
static const TemplateDefinition banner{"Social/FriendRequestBanner", buildBanner};
