/*
 * Brings other players into the team and into the game. For the team, a leader or co-leader picks
 * between a post in the world chat and their playmates, while other members are led to the
 * playmates at once. An invitation sent to a playmate is remembered as a line in the friendship's
 * chat, and when that playmate later asks to join, the request is matched with that line and
 * accepted without a tap. For the game, two popups built from templates lead to the messenger, the
 * social network and the share sheet, and one of them pays diamonds before it shares.
 */
#include "social/friends/invitations.h"

#include <set>

#include "accounts/social_network.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/text_sound/localised_text.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/in_out_popup.h"
#include "shop/prompts/invite.h"
#include "social/chat/global_chat.h"
#include "social/friends/friends_manager.h"
#include "social/friends/searches.h"
#include "social/team/hub.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/membership.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

// ------------------------------------------------------------------ Into the team

using Choice = TeammateInvitePopUp;
// One wait covers the posts in the world chat: OnButtonClick_GlobalInvite starts it and checks it,
// and SetRequestTimerUI shows what is left of it.
static constexpr RestTime restOfCalls{"AskTeamMate_TimerGlobalChat",
                                      GameFriendsManagerData::teammateRequestRestTimeInMinutes};

static bool speaksForTeam() { return CurrentTeam::I_Am_TeamLeader() || CurrentTeam::I_Am_CoTeamLeader(); }

// Does nothing until users and teams are loaded. A close may still be shrinking the card, and its
// end would hide the node that is shown here, so that tween is stopped before the node is made
// active.
void Choice::OnShowPopUp() {
    if (!APIHandler::IsLoadedUsersAndTeams()) return;
    if (!speaksForTeam()) return OnButtonClick_FriendsInvite();
    moving_.stop();
    popUpTargetUIObject->setActive(true);
    popUpTargetUIObject->parent()->toFront();
    card->setScale(0);
    moving_ = tween::scale(*card, 1, .2f).ease(Ease::quadOut);
}

void Choice::OnHidePopUp() {
    moving_.stop();
    // The node stays active until the card has shrunk, or the animation would not be seen.
    moving_ = tween::scale(*card, 0, .2f).ease(Ease::quadOut).done([this] { popUpTargetUIObject->setActive(false); });
}

void Choice::OnButtonClick_FriendsInvite() {
    FriendsInviteToTeamPopUpController::Instance->OpenPopup();
    OnHidePopUp();
}

void Choice::OnButtonClick_GlobalInvite() {
    // While the wait runs the button is grey but can still be tapped, so this check is what
    // refuses a second post.
    if (restOfCalls.left().ticks > 0) return;
    // Blocks further taps while the message is under way; the wait alone may not have begun yet.
    globalButton->interactable = false;
    Task<bool> sent = restOfCalls.beginWith([](const PaymentMark& mark) {
        return GlobalChatManager::Instance->OnSendGlobalChatMessage(MessageType::RequestInviteToJoinTeam,
                                                                    CurrentUser::User().TeamID, mark);
    });
    tellWhenDone(sent, words("Invitation posted in the world chat"));
    // The panel can be gone by the time the message is sent, hence the reference that is tested
    // before use. The button is freed whether or not the sending succeeded.
    sent.then([choice = Ref(this)] {
        if (!choice) return;
        choice->globalButton->interactable = true;
        choice->SetRequestTimerUI();
    });
    CommunityPopupCotroller::THIS->ChatButtonClick();
}

void Choice::SetRequestTimerUI() {
    const bool resting = restOfCalls.left().ticks > 0;
    setButtonWords(*globalButton, resting ? restOfCalls.text() : words("World chat"));
    setButtonLook(*globalButton, resting ? "grey" : "blue");
}

Node& Choice::add(Node& panel, Vec2 at) {
    Node& node = panel.add("TeamInvitation");
    auto& it = node.attach<Choice>();
    Node& over = *(it.popUpTargetUIObject = node.add("Choice"));
    // An invisible sheet far larger than the card takes the taps beside it and closes the choice.
    // It is added before the card, so that the card lies over it.
    Frame& elsewhere = addFrame(over, "card_white", {}, {4000, 4000}).need<Frame>();
    elsewhere.color.a = 0;
    elsewhere.catchesTouch = true;
    Button& dismiss = elsewhere.node().attach<Button>();
    dismiss.shrinks = false;
    dismiss.clicked.add([&it] { it.OnHidePopUp(); });

    Node& card = *(it.card = addFrame(over, "card_gold", at + Vec2{166, -78}, {280, 206}));
    // Without this, a tap on the card between its buttons would fall through to the sheet behind
    // and close the choice.
    card.need<Frame>().catchesTouch = true;
    addLabel(card, words("Invite to your team"), style::body(22), {0, 72}, {250, 32});
    it.globalButton = addAction(
        card, "InviteTheWorld", words("World chat"), "blue", {0, 16}, {244, 60},
        [&it](Button&) { it.OnButtonClick_GlobalInvite(); }, "language");
    addAction(
        card, "InvitePlaymates", words("Playmates"), "green", {0, -52}, {244, 60},
        [&it](Button&) { it.OnButtonClick_FriendsInvite(); }, "friends");
    over.setActive(false);
    closeOnBack(over, [&it] { it.OnHidePopUp(); });
    // The role can change while the choice is open: a player who no longer speaks for the team has
    // it closed, the others see the remaining wait.
    keepFresh(card, [&it] { speaksForTeam() ? it.SetRequestTimerUI() : it.OnHidePopUp(); });
    return addAction(
               panel, "InviteTeammates", {}, "green", at, {46, 46}, [&it](Button&) { it.OnShowPopUp(); }, "plus")
        .node();
}

// Not by an invitation from before they last left or were removed.
static bool isInvited(const MessageTypesClass& request) {
    // True when this player has invited the asker into this team since the asker last left it. The
    // invitation is a line in the chat of their friendship, so without a friendship or a known
    // user the answer is no. With a leave at 500, an invitation at 450 is too old and one at 600
    // counts.
    const auto& friends = GameFriendsManager::Instance;
    const GameFriendshipData* shared = friends ? friends->GetGameFriendshipDataWithUser(request.UserID) : nullptr;
    const UserPtr asker = AllUsers::GetUserDetail(request.UserID);
    if (!shared || !asker) return false;
    int64_t left = 0;
    for (const MessagePtr& message : TeamChatHistory::CurrentTeamChatHistoryData())
        if (message->UserID == request.UserID && message->kind() == MessageType::LeaveType)
            left = std::max(left, message->Messagetime);
    // The colon ends the team's ID, so that team "12" is not taken for "123".
    const bool removed = asker->IsUserRemovedBytheLeader.starts_with(request.TeamID + ":");
    // A removal without a leave message gives no time to compare with, and any old invitation
    // would then pass as newer than 0.
    if (removed && left == 0) return false;  // the chat has been cleared since
    return std::ranges::any_of(shared->gameFriendChatDatas, [&](const ChatLine& line) {
        return line.chatMessageType == MessageType::RequestInviteToJoinTeam && line.chatTime > left &&
               line.chatUserID == CurrentUser::User().ID && line.chatMessage == request.TeamID;
    });
}

// Whom the leader has invited, the leader has accepted: their request is answered as soon as this game hears of it.
static void acceptInvited() {
    // Requests accepted since the game started, by asker and time. Both events below can fire
    // again before an accepted request is gone from the chat, and it would be accepted twice. The
    // insertion stands last in the condition, so a request that isn't invited yet is not noted and
    // gets another look at the next event.
    static std::set<std::pair<std::string, int64_t>> answered;
    if (CurrentTeam_ChatManager::requestsToAnswer() == 0) return;
    for (const MessagePtr& message : CurrentTeam_ChatManager::GetChatMessageData())
        if (message->kind() == MessageType::RequestToJoinTeamType && isInvited(*message) &&
            answered.insert({message->UserID, message->Messagetime}).second)
            TeamMembership::accept(*message);
}
// The request and the friendship's chat arrive separately and in either order, so whichever comes
// second has to trigger the check.
static const Listening answers[] = {CurrentTeam_ChatManager::onTeamPanelChatModified.add(acceptInvited),
                                    GameFriendsManager::onGameFriendshipDataChanged.add(acceptInvited)};

// ------------------------------------------------------------------ Into the game

void FacebookInvitePanel::OnInfoButton_Click(const Node& button) {
    CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
        words("Your friend need to approve the friend request.\nYour friend need to complete the in-game "
              "tutorial.\nYou will get rewards for new players only."),
        button, InfoPopUpLayoutType::HORIZONTAL, {}, true);
}

static void addFaces(Node& card, Vec2 at) {
    // Faces 0, 1 and 2 take emojis 0, 3 and 6 and stand at -112, 0 and 112 from the middle, the
    // second one 14 higher.
    for (int face = 0; face < 3; ++face)
        addPicture(card, TeamModuleScriptable::get().EmojiList[face * 3],
                   at + Vec2{112.f * float(face - 1), face == 1 ? 14.f : 0.f}, {104, 104});
}

static void buildInvitations(Node& node) {
    auto& it = node.attach<FacebookInvitePanel>();
    it.IsAutoClose = false;
    Node& panel = buildPopupPanel(it, words("Invite friends"), "purple", {560, 510});
    Node& card = addFrame(panel, "card_cream", {0, 116}, {500, 170});
    addFaces(card, {});
    addAction(
        card, "InvitationInfo", {}, "blue", {216, 52}, {46, 46},
        [](Button& button) { FacebookInvitePanel::OnInfoButton_Click(button.node()); }, "info");
    addAction(
        panel, "InviteByMessenger", words("Send a message"), "blue", {0, -22}, {400, 68},
        [](Button&) { InviteFriendsNativeShare::InviteFriendsThroughFBMessenger(); }, "chat");
    addAction(
        panel, "ShareOnNetwork", words("Share on Facebook"), "blue", {0, -98}, {400, 68},
        [](Button&) { facebookLoginScript::instance->FacebookShare(); }, "art/accounts/facebook");
    addAction(
        panel, "ShareInvitation", words("Share the link"), "green", {0, -174}, {400, 68},
        [](Button&) { InviteFriendsNativeShare::InviteFriendsThroughNativeShare(); }, "share");
}
static const TemplateDefinition invitations{"Social/InviteFriends", buildInvitations};

// The last invitation left the button grey, so it is made green and usable again for this opening.
void InvitePopupController::OpenPopup() {
    OpenPanel();
    SideDiamondCoinPanel::instance->OpenSideStorage(false);
    InviteBtn->interactable = true;
    setButtonLook(*InviteBtn, "green");
}

void InvitePopupController::ClosePopup() {
    // The close is ignored while this counter is above zero; the popup stays open and has to be
    // closed again later.
    if (SideDiamondCoinPanel::instance->CoinAndDiamondMovectr > 0) return;
    ClosePanel();
    SideDiamondCoinPanel::instance->CloseSideStorage();
}

void InvitePopupController::OnInviteFriendsClick() {
    // Comes before the claim, so that nothing is paid when the player is offline.
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    // The claim decides whether the share sheet opens: if it is refused, the button keeps its look
    // and nothing is shared.
    if (!claim(*this, {.name = Claim::eachTime,
                       .rewards = {{RewardType::Diamond, diamonds}},
                       .mark = [] { SPrefs::SetInt(DBKeys::IsInviteOnce, 1); },
                       .button = InviteBtn,
                       .flyFrom = InviteBtn->node(),
                       .delay = .5f}))
        return;
    setButtonLook(*InviteBtn, "grey");
    InviteFriendsNativeShare::InviteFriendsThroughNativeShare();
}

static void buildReward(Node& node) {
    auto& it = node.attach<InvitePopupController>();
    it.IsAutoClose = false;
    Node& panel = buildPopupPanel(it, words("Invite friends"), "orange", {560, 470}, [&it] { it.ClosePopup(); });
    Node& card = addFrame(panel, "card_cream", {0, 34}, {500, 290});
    addRays(card, {0, 40}, 200);
    addReward(card, {RewardType::Diamond, InvitePopupController::diamonds}, {0, 44}, 140);
    addLabel(card, words("Invite a friend and get diamonds!"), style::body(26), {0, -94}, {450, 64});
    it.InviteBtn = addAction(
        panel, "SendInvitation", words("Invite"), "green", {0, -160}, {280, 72},
        [&it](Button&) { it.OnInviteFriendsClick(); }, "share");
}
static const TemplateDefinition reward{"Social/InviteReward", buildReward};
