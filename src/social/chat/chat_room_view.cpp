/*
 * Builds a chat's page: a list of messages above a bar with the ask button, the text field, the
 * stickers and the send button. It has to run before show, which uses the list and notice made
 * here. The cells read chatMessageDatas by index when they are filled, so the list and that vector
 * must change together.
 */
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "social/chat/chat_room.h"
#include "social/chat/message_cell.h"
#include "team_cloud/people/parts.h"

static constexpr float barHeight = 58;

static void addBar(Node& page, ChatRoom& room) {
    // Places count from the page's centre. On a page of 700 by 900, side is 350 and y is -421, so
    // the bar stands on the lower edge at -450.
    const float side = page.size().x / 2, y = (barHeight - page.size().y) / 2;
    room.AskHeartBtn = addAction(
        page, "AskForLives", words("Ask"), "orange", {88 - side, y}, {176, barHeight},
        [&room](Button&) { room.AskHeartBtnClick(); }, "heart");
    // At a width of 700 the field is 384 wide and reaches from -166 to 218, which leaves 8 to the
    // ask button and 8 to the stickers.
    room.inputField = addTextField(page, words("Write a message"), {26, y}, {2 * side - 316, barHeight - 4});
    room.inputField->node().name = "MessageField";
    room.inputField->limit = ChatRoom::longestMessage;
    room.inputField->submitted.add([&room](auto&) { room.SendMessageBtnClick(); });
    addAction(
        page, "Stickers", {}, "purple", {side - 95, y}, {barHeight, barHeight},
        [&room](Button&) { room.StickerBtnClick(); }, "social/stickers/0");
    addAction(
        page, "SendMessage", {}, "green", {side - 30, y}, {barHeight, barHeight},
        [&room](Button&) { room.SendMessageBtnClick(); }, "arrow_right");
}

void ChatRoom::build() {
    Node& page = node();
    // The list takes what the bar leaves, less a gap of 6: on a page 900 high it is 836 high and
    // centred at 32.
    Node& area = page.add("Messages", {0, barHeight / 2 + 3}, page.size() - Vec2{0, barHeight + 6});
    infiniteScroll = addRowList(area, 60);
    infiniteScroll->buildCell = [this](Node& cell) { cell.attach<MainMessage>().build(*this); };
    infiniteScroll->fillCell = [this](Node& cell, int index) {
        cell.need<MainMessage>().SetMessage(chatMessageDatas[index]);
    };
    NoRecordFound = addEmptyNotice(area, "chat", words("No messages yet. Say hello!"));

    bottomButton = addAction(
                       area, "ToBottom", {}, "blue", {area.size().x / 2 - 62, 34 - area.size().y / 2}, {52, 52},
                       [this](Button&) { GoToBottom(); }, "arrow_down")
                       .node();
    bottomButton->setActive(false);
    Scroll& scroll = infiniteScroll->scroll();
    scroll.moved.add([this, &scroll](Vec2) { bottomButton->setActive(scroll.range().y - scroll.scrolled().y >= 200); });

    addBar(page, *this);
    keepFresh(page, [this] {
        showRest();
        for (MainMessage* cell : infiniteScroll->node().allBelow<MainMessage>()) cell->showTime();
    });
    auto today = [] { return GameUtilities::Now().date(); };  // who has helped may help again tomorrow
    keepTrue(page, today, [this] { infiniteScroll->reload(int(chatMessageDatas.size())); });
}
