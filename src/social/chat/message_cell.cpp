/*
 * Draws one chat line at a time in a cell that is filled again and again. heightOf gives the
 * height that a line needs, and the filling then takes the cell's size as given, so both work from
 * the same constants and the same textOf. build has to run first, as it makes all the parts;
 * SetMessage hides them and switches on those that the line's kind calls for. Apart from the way
 * to the inbox, the buttons leave their work to the room.
 */
#include "social/chat/message_cell.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "social/popups/popup_manager.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using enum MessageType;

// A bubble is a line with name and time over what it holds, with a margin around both.
static constexpr float faceSize = 64, margin = 16, headHeight = 26, narrowest = 230, widest = 470;
static constexpr float noticeHeight = 40, stickerSize = 104, withButtonHeight = 62;
static constexpr Vec2 buttonSize{136, 54};

static TextStyle textStyle() { return style::left({.size = 22}); }
// Measuring and drawing both take their words from here. If one of them used the raw message, the
// height could fit another text than the one shown.
static std::string textOf(const ChatLine& line) {
    return playersWords(withoutBlanks(line.chatMessage), ChatRoom::longestMessage);
}
// With nothing inside it is 48, which showText takes off the cell's height to find the room left
// for text.
static float bubbleHeight(float inside) { return headHeight + inside + 22; }

// Needs only the line, no cell. One short row of text gives 26 + 28 + 22 = 76, a sticker 152, and
// a kind with a button 110. A kind that SetMessage doesn't draw would still take up a notice's 40,
// as a blank row, unless the chat leaves it out.
float MainMessage::heightOf(const ChatLine& line) {
    switch (line.chatMessageType) {
        // Measured at the widest that a bubble gets. A narrower bubble is as wide as its unwrapped
        // text needs, so it comes to the same height.
        case ChatType: return bubbleHeight(std::max(28.f, measureText(textOf(line), textStyle(), widest).y));
        case EmojiType: return bubbleHeight(stickerSize);
        case RequestingHeartType:
        case RequestInviteToJoinTeam:
        case RequestToJoinTeamType:
        case CookPassType: return bubbleHeight(withButtonHeight);
        default: return noticeHeight;
    }
}

// A sender's clock may run ahead of this one. With now at 1000 and a message sent at 1060, the
// clamp makes it 1000, so its age is 0 seconds and not below zero.
std::string MainMessage::GetPassedTime(int64_t sent) {
    const int64_t now = GameUtilities::Now().unixSeconds();
    return withValues(words("{0} ago"), {spanText(TimeSpan::seconds(double(now - std::clamp<int64_t>(sent, 0, now))))});
}

void MainMessage::showTime() { timeTextbox->set(GetPassedTime(line_.chatTime)); }

// ------------------------------------------------------------------ Filling

void MainMessage::SetMessage(const ChatLine& line) {
    // The cell keeps its own copy, since the buttons read it when they are tapped, long after this
    // call.
    line_ = line;
    msgUser = AllUsers::GetUserDetail(line.chatUserID);
    // An unknown sender becomes an empty record, so that the code below can read msgUser without a
    // check.
    if (!msgUser) msgUser = std::make_shared<LBUserDetail>();
    isrightSide = line.chatUserID == CurrentUser::User().ID;
    for (Node* part : node().children()) part->setActive(false);
    // Hiding the bubble doesn't reset what is in it: without this loop a sticker or button from
    // the last message would come back with the next bubble. The name and the time are left alone,
    // as showBubble fills them each time.
    for (Node* part : {&textbox->node(), &emojiImg->node(), lives.get(), &Btn->node(), &NoBtn->node()})
        part->setActive(false);

    switch (line.chatMessageType) {
        case StartNewTeamType: return showNotice(words("{0} has started a new Team"), "card_gold");
        case JoinedTeamType: return showNotice(words("{0} has joined the Team"), "card_green");
        case LeaveType: return showNotice(words("{0} left the Team"), "card_locked");
        case ModifyTeamType: return showNotice(words("{0} has modified the Team"), "card_white");
        case PromoteType: return showNotice(words("{0} has been promoted by the Leader"), "card_gold");
        case DemoteType: return showNotice(words("{0} has been demoted by the Leader"), "card_white");
        case ChatType: {
            // The width of the text without wrapping decides: 100 becomes 230, 300 stays at 302,
            // and 600 becomes 470 and wraps.
            const float width = std::clamp(measureText(textOf(line), textStyle()).x + 2, narrowest, widest);
            showBubble({width, 0});
            return showText(textOf(line), width);
        }
        case EmojiType: {
            const SpriteList& stickers = TeamModuleScriptable::get().EmojiList;
            // The message holds the sticker's place in the list. Text that is no number, or a
            // place that the list doesn't have, falls back to the first sticker, so the list must
            // not be empty.
            const int sticker = wholeNumber<int>(line.chatMessage).value_or(0);
            showBubble({narrowest, 0});
            emojiImg->node().setActive(true);
            return emojiImg->set(stickers[stickers.has(sticker) ? sticker : 0]);
        }
        case RequestingHeartType: return showRequestForLives();
        case CookPassType: return showPassGift();
        case RequestInviteToJoinTeam: {
            // Here the message is a team's ID. A team that isn't found leaves its name blank, but
            // the button is still offered with the ID. The text ends at 16 + 324 = 340 and the
            // button begins at 502 - 12 - 136 = 354, so they don't meet.
            const TeamPtr team = AllTeams::find(line.chatMessage);
            showBubble({widest, 0});
            showText(withValues(words("Team {0} is looking for members.\nGet free Life here."),
                                {team ? playersWords(team->TeamName, 16) : ""}),
                     widest - 146);
            return offer(*Btn, "ViewInvitedTeam", words("View"), "green",
                         [id = line.chatMessage] { ChatRoom::OnButtonClick_ViewTeam(id); });
        }
        case RequestToJoinTeamType:
            // Wider by 70 to hold two buttons: the bubble is 572, the left button begins at 572 -
            // 154 - 136 = 282, and the text ends at 16 + 252 = 268.
            showBubble({widest + 70, 0});
            showText(withValues(words("{0} wants to joined the Team"), {playersWords(msgUser->DisplayName, 16)}),
                     widest - 218);
            offer(*Btn, "AcceptRequest", words("Accept"), "green", [this] { room_->answerRequest(line_, true); });
            return offer(*NoBtn, "DeclineRequest", words("Decline"), "red",
                         [this] { room_->answerRequest(line_, false); });
        default: return;
    }
}

void MainMessage::showNotice(const std::string& text, const char* colour) {
    notice->node().setActive(true);
    notice->sprite = colour;
    noticeText->set(withValues(text, {playersWords(msgUser->DisplayName, 16)}));
}

// Takes the height from the cell and only the width from its caller. The face has the outer 64 of
// its side and the bubble starts 2 further in. In a cell of 600 with a bubble of 262, the player's
// own bubble has its middle at 169 - 66 = 103 and ends at 234, where the face begins at 236.
void MainMessage::showBubble(Vec2 inside) {
    const Vec2 cell = node().size();
    const float side = isrightSide ? 1 : -1, width = inside.x + 2 * margin;
    pictureController->node().setActive(true);
    pictureController->node().setPosition({side * (cell.x - faceSize) / 2, (cell.y - faceSize) / 2});
    pictureController->SetData(msgUser);
    bubble->node().setActive(true);
    bubble->node().setSize({width, cell.y});
    bubble->node().setPosition({side * ((cell.x - width) / 2 - faceSize - 2), 0});
    bubble->sprite = msgUser->IsVIP ? "card_gold" : isrightSide ? "card_green" : "card_white";
    showName(*playernameTextbox, *msgUser);
    // This and the next line change what showName has put on the label, so they have to follow it.
    if (isrightSide) playernameTextbox->set(words("You"));
    if (!msgUser->IsPurchasedCookPass) playernameTextbox->style.color = style::caption().color;
    showTime();
}

void MainMessage::showText(const std::string& text, float width) {
    textbox->node().setActive(true);
    textbox->node().setSize({width, node().size().y - bubbleHeight(0)});
    // A chat line's cell was measured to fit its words. The other texts go into a fixed height
    // however long a name is, so they get a smallest size.
    textbox->style.smallest = line_.chatMessageType == ChatType ? 0 : 14;
    textbox->set(text);
}

// Without `act` it is grey, and takes no tap.
void MainMessage::offer(Button& button, const char* name, const std::string& text, const char* colour,
                        std::function<void()> act) {
    button.node().setActive(true);
    button.node().name = name;
    button.interactable = bool(act);
    setButtonWords(button, text);
    setButtonLook(button, button.interactable ? colour : "grey");
    // The same button served earlier messages. Without the clear, one tap would also run what
    // those had added.
    button.clicked.clear();
    if (act) button.clicked.add(std::move(act));
}

// The player's own request leads to the inbox, whatever its count. For others, a full request
// comes before one already helped, so a helper of a full one reads Full, not Sent.
void MainMessage::showRequestForLives() {
    const HeartRequest request = ChatHandler::GetHeartCountFromStringFormat(line_.chatMessage).value_or(HeartRequest());
    showBubble({widest - 60, 0});
    lives->setActive(true);
    // 3 of 5 fills 0.6 of the bar. The floor of 1 avoids a division by zero when the message gives
    // no total.
    FillHeart->setFillAmount(float(request.count) / float(std::max(request.total, 1)));
    heartCount->set(outOfText(request.count, request.total));
    if (isrightSide)
        offer(*Btn, "OpenLivesInbox", words("Inbox"), "blue",
              [] { PopupManager::THIS->WhichPopupOn(SelectPopup::InboxPopup, false); });
    else if (request.count >= request.total || hasHelped(request))
        offer(*Btn, "Helped", request.count >= request.total ? words("Full") : words("Sent"), "", {});
    else
        offer(*Btn, "GiveLife", words("Help out"), "green",
              [this] { room_->HelpBtnClick(line_, Btn->node().worldPosition()); });
}

void MainMessage::showPassGift() {
    showBubble({widest, 0});
    // showBubble picks a colour by sender, so the gold has to be set after it.
    bubble->sprite = "card_gold";
    showText(withNumbers(words("I bought the pass! Here are {0} coins for each of you."), {PassGift::coins}),
             widest - 146);
    if (std::ranges::count(ChatHandler::GetCookPassClaimMsg(line_.chatMessage).claimedBy, CurrentUser::User().ID))
        offer(*Btn, "GiftClaimed", words("Claimed"), "", {});
    else
        offer(*Btn, "ClaimPassGift", words("Claim"), "green",
              [this] { room_->ClaimCookPassClick(line_, Btn->node().worldPosition()); });
}

// ------------------------------------------------------------------ The parts

// At one of the bubble's corners or sides, which its size doesn't move it from.
static Node& pin(Node& part, Vec2 anchor, Vec2 at) {
    // With the anchor and the pivot alike, the part's own corner keeps its distance from the same
    // corner of the bubble, whatever width showBubble gives it later.
    part.setAnchor(anchor);
    part.setPivot(anchor);
    part.setPosition(at);
    return part;
}

void MainMessage::build(ChatRoom& room) {
    room_ = room;
    notice = addFrame(node(), "card_white", {}, {520, noticeHeight}).need<Frame>();
    noticeText = addLabel(notice->node(), {}, style::body(19), {0, 2}, {490, 26});
    pictureController = addProfilePicture(node(), {}, faceSize);

    // The parts below are children of the bubble, so they move and hide with it. It has no size
    // until showBubble gives it one.
    Node& inside = addFrame(node(), "card_white", {}, {});
    bubble = inside.need<Frame>();
    playernameTextbox = addName(inside, {}, {140, 24}, 18);
    pin(playernameTextbox->node(), {0, 1}, {margin, -8});
    TextStyle time = style::caption(16);
    time.align = Align::right;
    timeTextbox = addLabel(inside, {}, time, {}, {100, 22});
    pin(timeTextbox->node(), {1, 1}, {-margin, -9});
    textbox = addLabel(inside, {}, textStyle(), {}, {});
    pin(textbox->node(), {0, 0}, {margin, 15});
    emojiImg = addPicture(inside, TeamModuleScriptable::get().EmojiList[0], {0, -9}, {stickerSize, stickerSize});

    lives = pin(inside.add("Lives", {}, {260, withButtonHeight}), {0, 0}, {margin, 14});
    FillHeart = addBar(*lives, "pink", {22, 0}, 210);
    addIcon(*lives, "heart", {-100, 0}, 56);
    heartCount = addLabel(*lives, {}, style::heading(20), {28, 1}, {100, 28});
    Btn = addButton(inside, words("Help out"), "green", {}, buttonSize);
    pin(Btn->node(), {1, 0}, {-12, 16});
    // Left of the other button, whose left edge is 12 + 136 = 148 from the bubble's right side;
    // this one ends at 154, which leaves a gap of 6.
    NoBtn = addButton(inside, words("Decline"), "red", {}, buttonSize);
    pin(NoBtn->node(), {1, 0}, {-18 - buttonSize.x, 16});
}
