// The list of all the friends' screens: players under headings, each with the buttons for what they are to the player.
#pragma once
#include <set>
#include <vector>

#include "team_cloud/people/parts.h"

class ProfilePictureController;

enum class FriendRequestType { Add, Accept, Reject, AskToAdd, RequestSent, InviteFBFriend, Invited, Chat };

struct FriendLine {
    UserPtr user;                                    // none: a heading
    std::optional<FriendRequestType> requestType{};  // none: as things stand between the two
    int rank = 0;                                    // from 1, in a list of friends
    std::string heading{}, counter{};
};

class FriendList : public Component {
  public:
    std::vector<FriendLine> lines;
    std::set<std::string> invited;  // into the team, since the list came onto the screen
    Ref<Node> NoRecordFound;

    void build(const char* emptyIcon, std::string emptyText);  // fills its node
    void show(std::vector<FriendLine> shown);
    void toTop() { rows_->scroll().setShare({}); }
    void refresh() { rows_->refresh(); }
    static FriendRequestType GetFriendRequestType(const std::string& user);

    void onEnable() override;
    void onDisable() override { changes_.clear(); }

  private:
    Ref<RecycledList> rows_;
    Subscriptions changes_;
};

class FriendsRequest_LbUserDetails : public Component {
  public:
    static constexpr float height = 76, headingHeight = 36;
    void build(FriendList& list);
    void SetData(const FriendLine& line);

    void BtnClick(FriendRequestType number);
    void AboutClick();

  private:
    void SetRequestBtns(FriendRequestType type);
    static Task<> OnButtonClick_Invite(Ref<FriendList> list, UserPtr user);

    Ref<FriendList> list_;
    FriendLine line_;
    Ref<Node> title, card, person, Online, FBIcon, buttons;
    Ref<Label> heading, counter, UserName, SloganText, Level, MsgCount;
    RankMark rankblock;
    Ref<ProfilePictureController> profilePicture;
    Ref<Picture> GenderObject;
    Ref<Node> RequestBtn, AcceptBtn, RejectBtn, RequestSentBtn, InviteBtn, InvitedBtn, ChatBtn;
};

// The red count of the requests that wait for an answer, and where asked for of unread messages too.
struct GameFriendRequestNotificationCounter {
    static void add(Node& button, Vec2 at, bool withMessages = false);
};
