// One message in any of the chats: a notice across the middle, or a bubble beside its sender's face, the player's own
// at the right. A cell shows one message after another, so every fill sets all of it.
#pragma once
#include "social/chat/chat_room.h"
#include "team_cloud/documents/user_record.h"

class ProfilePictureController;

class MainMessage : public Component {
  public:
    void build(ChatRoom& room);
    void SetMessage(const ChatLine& line);
    void showTime();
    static float heightOf(const ChatLine& line);
    static std::string GetPassedTime(int64_t sentUnixSeconds);

  private:
    void showNotice(const std::string& text, const char* colour);
    void showBubble(Vec2 inside);
    void showText(const std::string& text, float width);
    void showRequestForLives();
    void showPassGift();
    void offer(Button& button, const char* name, const std::string& text, const char* colour,
               std::function<void()> act);

    Ref<ChatRoom> room_;
    ChatLine line_;
    UserPtr msgUser;
    bool isrightSide = false;
    Ref<Frame> notice, bubble;
    Ref<Label> noticeText, playernameTextbox, timeTextbox, textbox, heartCount;
    Ref<ProfilePictureController> pictureController;
    Ref<Picture> emojiImg, FillHeart;
    Ref<Node> lives;
    Ref<Button> Btn, NoBtn;
};
