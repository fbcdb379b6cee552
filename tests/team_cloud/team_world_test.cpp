/*
 * Runs loading, membership, chats and lives against a cloud that the test controls, and checks
 * both the stored documents and what the device believes. A test usually seeds documents, loads
 * the world, acts, and then steps frames so that writes and listeners can finish before it looks.
 * Cloud::steer makes the cloud fail, answer late or work again, while writes made directly through
 * the cloud object stand for other devices. Because the device's state and the documents change at
 * different moments, the order of steering, stepping and checking is part of each test.
 */
#include <chrono>

#include "accounts/cloud_save.h"
#include "core/spare/event_records.h"
#include "devtools/made_up_world.h"
#include "rewards/achievements.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/chat/global_listener.h"
#include "team_cloud/lives/lives_requests.h"
#include "team_cloud/spare/calls.h"
#include "team_cloud/teams/membership.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/reconciliation.h"
#include "team_cloud/users/users_listener.h"
#include "world_fixture.h"

using Outcome = TeamMembership::Outcome;
using TeamWorld = WithTeamWorld;

TEST_F(TeamWorld, IdsOfOthersCantChangeAPath) {
    EXPECT_EQ(Paths::GetChatUserDoc("T1", "42"), "FBLeaderBoardNew/LeaderBoard/LBChat/T1/Messages/42");
    // An id becomes one segment of a path. One with slashes, such as "1/Messages/2", would lead
    // into another document, so ids like these give an empty path.
    for (const char* id : {"", " ", ".", "..", "1/Messages/2"}) EXPECT_EQ(Paths::GetLBTeamData(id), "") << id;
}

TEST_F(TeamWorld, AFailedReadMakesNoRecordAndTheNextLoadWorks) {
    putUser("17", 90);
    Cloud::steer("fail");
    EXPECT_FALSE(loadWorld());
    // The ID stays empty because a read that failed isn't the same as a record that doesn't exist.
    EXPECT_EQ(CurrentUser::User().ID, "");
    Cloud::steer("ready");
    step(70);
    EXPECT_TRUE(loadWorld());
    // putUser stored "Cook 17". The signed-in name replaces it in the record only after a load
    // that worked.
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["DisplayName"], "Anna");
}

TEST_F(TeamWorld, WhoHasLeftIsForgotten) {
    putTeam("5", {{"17", 40}, {"23", 50}, {"24", 60}});
    ASSERT_TRUE(loadWorld());
    AllUsers::GetUserDetail("23")->LastUpdateTime = deviceSeconds();
    // Exactly onlineSeconds ago is already too long, so 24 counts as offline.
    AllUsers::GetUserDetail("24")->LastUpdateTime = deviceSeconds() - AllUsers::onlineSeconds;
    EXPECT_TRUE(AllUsers::IsUserOnline("17"));  // the player
    // The two are 17, who counts without a stamp of their own, and 23, who was seen just now.
    EXPECT_EQ(TeamManager::GetOnlineTeamMembersCount(), 2);
}

TEST_F(TeamWorld, AStaleRecordDoesntUndoAKick) {
    putTeam("5", {{"23", 50}, {"17", 40}});
    ASSERT_TRUE(loadWorld());
    // Somebody else clears the TeamID. No frame runs before the update below, so the device still
    // holds "5".
    cloud.commit(CloudBatch().update(Paths::GetLBUserData("17"), {{"TeamID", ""}}));
    // This gives the update something to send. Only the changed field may go out; the whole record
    // would carry the old TeamID back.
    SPrefs::SetInt("LikeScore", 7);
    UserManager::UpdatedUserIfRequire();
    step(30);
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["TeamID"], "");
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["LikeScore"], 7);
}

// Its cloud save has little, and its record the rest. The first device with this game takes both; from then on the
// record only shows what is saved.
TEST_F(TeamWorld, WhatAnOlderGameKeptInTheRecordIsTakenOverOnce) {
    const std::string record = Paths::GetLBUserData("17"), save = "SaveUserDataRoot/17/Data/GlobalData";
    // One start of the game: the save is read first, then the record fills in what is lacking, and
    // at last everything is written to the save. Writing earlier would store a save without the
    // values from the record.
    auto launch = [] {
        EXPECT_TRUE(answerOf(LoginServerReadWriteController::ReadAllDataFromServer()));
        UserManager::CreateOrUpdateCurrentUserDetails(), step(60);
        answerOf(LoginServerReadWriteController::WriteAllDataToServer());
    };
    // The device has 40 and the record 25. What is on the device wins, and the 40 ends up in the
    // record.
    SPrefs::SetInt("TeamTrmScore", 40);
    // This is no readable date, and the key is gone after the update further down.
    SPrefs::SetString("TeamTreasureScore_Date", "yesterday");
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 1);
    put(save, {{"GameTotalCoins", 900}, {"LastHighestLevelUnlocked", 30}});
    put(record, {{"DisplayName", "Anna"},
                 {"TeamTrmScore", 25},
                 {"CarRaceScore", 9},
                 {"IsVIP", true},
                 {"TeamLifeTime", 638'000'000'000'000'000},
                 {"seasonPassActiveIDGemPass", "3"},
                 {"AchievementDataKey", "{}"},
                 {"ProgressDictKey", R"({\"EarnTips\":70})"}});
    launch();
    EXPECT_EQ(SPrefs::GetInt("GameTotalCoins"), 900);
    EXPECT_EQ(SPrefs::GetInt("CarRaceScore"), 9);
    EXPECT_TRUE(SPrefs::GetBool("IsVIP"));
    // Some values change their key on the way: TeamLifeTime becomes AskHeart_Timer, kept as text,
    // and seasonPassActiveIDGemPass becomes seasonPassActiveIDGMSP.
    EXPECT_EQ(SPrefs::GetString("AskHeart_Timer"), "638000000000000000");
    EXPECT_EQ(SPrefs::GetString("seasonPassActiveIDGMSP"), "3");
    // The stored dictionary has backslashes before its quotes, so it isn't plain JSON, yet its 70
    // must be found.
    EXPECT_EQ(AchievementStaticClass::GetAmount(Achievements::EarnTips), 70);
    // What came from the record is now in the save too, so later starts needn't take it from
    // there.
    EXPECT_EQ(fieldsOf(save)["seasonPassActiveIDGMSP"], "3");
    UserManager::UpdatedUserIfRequire();
    step(20);
    EXPECT_FALSE(SPrefs::HasKey("TeamTreasureScore_Date"));
    EXPECT_EQ(fieldsOf(record)["TeamTrmScore"], 40);
    // Device and record agree now; if a difference remained, each check would ask for another
    // write.
    EXPECT_FALSE(CurrentUserDataManager::IsUpdateRequireWithLocalDB());

    // The record still says 9 and true. A second takeover would bring both back, although 0 and
    // false are the newer values.
    SPrefs::SetInt("CarRaceScore", 0);  // a new race
    SPrefs::SetBool("IsVIP", false);
    launch();
    EXPECT_EQ(SPrefs::GetInt("CarRaceScore"), 0);
    EXPECT_FALSE(SPrefs::GetBool("IsVIP"));
}

TEST_F(TeamWorld, WhatAnEventSavesIsInTheRecordAndEndsWithTheTeam) {
    putTeam("5", {{"23", 50}, {"17", 40}});
    ASSERT_TRUE(loadWorld());
    SPrefs::SetString("seasonPassActiveIDGMSP", "3");
    SPrefs::SetInt("TeamTrmScore", 12);
    EventRecords::SetScore("TeamTreasureEvent", 3);
    UserManager::UpdatedUserIfRequire();
    step(20);
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["TeamTrmScore"], 12);
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["seasonPassActiveIDGemPass"], "3");
    ASSERT_EQ(answerOf(LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided("5", nullptr)), Outcome::done);
    // Scores won for a team end with it, in the record and on the device alike. The pass further
    // down belongs to the player and survives.
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["TeamTrmScore"], 0);
    EXPECT_FALSE(SPrefs::HasKey("TeamTrmScore"));
    EXPECT_EQ(EventRecords::GetScore("TeamTreasureEvent"), 0);
    EXPECT_EQ(SPrefs::GetString("seasonPassActiveIDGMSP"), "3");
}

TEST_F(TeamWorld, TheNextAccountNeverActsAsTheLastOne) {
    putTeam("5", {{"17", 40}});
    putUser("23", 30);
    ASSERT_TRUE(loadWorld());
    // The login changes while 17 is still the loaded user.
    SPrefs::SetString(DBKeys::Login_UserID, "23");
    // With the cloud failing, the record of 23 can't be read, so nothing replaces that of 17 by
    // itself.
    Cloud::steer("fail");
    UserManager::CreateOrUpdateCurrentUserDetails();
    step(20);
    EXPECT_FALSE(CurrentUser::IsCurrentUserLoaded());
    // 17 leads team 5. The right to act as its leader mustn't pass to 23 while the new record is
    // awaited.
    EXPECT_FALSE(CurrentTeam::I_Am_TeamLeader());
}

// The player is in no top list, and neither change has a stamp that the players' listener would take.
TEST_F(TeamWorld, AKickOrAWelcomeIsNoticedWheneverItWasStamped) {
    // A hundred users at level 500 fill the top list, which leaves no place for the player at 40.
    for (int i = 100; i < 200; ++i) putUser(std::to_string(i), 500);
    putTeam("5", {{"23", 50}, {"17", 40}});
    UserManager::CreateOrUpdateCurrentUserDetails();
    step(30);
    UserManager::UpdatedUserIfRequire();
    step(30);
    ASSERT_EQ(CurrentTeam::Team().TeamID, "5");
    // Changes the player's record and the team's list in one batch, as another device would, and
    // writes no time stamp.
    auto move = [&](const char* team, const char* members) {
        cloud.commit(CloudBatch()
                         .update(Paths::GetLBUserData("17"), {{"TeamID", team}})
                         .update(Paths::GetLBTeamData("5"), {{"TeamUserIDs", members}}));
    };
    move("", "23");
    ASSERT_TRUE(loadWorld());
    EXPECT_FALSE(TeamManager::IsJoinedTheTeam());
    // This time nothing is loaded again: the welcome has to arrive within thirty frames through
    // what is already being listened to.
    move("5", "23,17");
    step(30);
    EXPECT_EQ(CurrentTeam::Team().TeamID, "5");
}

TEST_F(TeamWorld, ALoadThatTakesOverFromAFailingOneDoesntCallTheWorldReady) {
    putUser("17", 40);
    putUser("23", 90);
    UserManager::CreateOrUpdateCurrentUserDetails();
    step(30);
    Cloud::steer("late 3");
    // The second load starts 70 frames after the first, while the cloud answers late, and so can
    // take over from it. The step stands in the loop's increment, so it follows each of the two
    // calls.
    for (int run = 0; run < 2; ++run, step(70)) APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(false);
    // Now the loads under way meet a failing cloud. If one of them marked the world as ready all
    // the same, the load at the end would find nothing to do and user 23 would be absent.
    Cloud::steer("fail");
    step(120);
    Cloud::steer("ready");
    step(60);
    EXPECT_TRUE(loadWorld());
    EXPECT_TRUE(AllUsers::GetUserDetail("23"));
}

// ------------------------------------------------------------------ Membership

struct Leaving : WithTeamWorld, testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(Leaving, TheLeaderHandsOver) {
    putTeam("5", {{"17", 40}, {"23", 30}, {"31", 80}}, {{"CoLeader", GetParam().first}});
    // The open request for lives must go with the player, while the ordinary chat line stays.
    put(Paths::GetChatUserDoc("5", "17"), {{"100", "RequestingHeartType:0/5/"}, {"101", "ChatType:bye"}});
    ASSERT_TRUE(loadWorld());
    SPrefs::SetInt("TeamTrmScore", 12);
    ASSERT_EQ(answerOf(LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided("5", nullptr)), Outcome::done);
    Json team = fieldsOf(Paths::GetLBTeamData("5")), chat = fieldsOf(Paths::GetChatUserDoc("5", "17"));
    EXPECT_EQ(team["Leader"], GetParam().second);
    // The list was stored as "17,23,31". Those who remain are put in order of level, 80 before 30,
    // whoever leads.
    EXPECT_EQ(team["TeamUserIDs"], "31,23");
    // The score is counted anew from those who stay: 80 + 30.
    EXPECT_EQ(team["TeamScore"], 110);
    EXPECT_EQ(chat.front(), "ChatType:bye");
    EXPECT_EQ(chat.back(), "LeaveType:Anna has left this Team");
    EXPECT_FALSE(SPrefs::HasKey("TeamTrmScore"));
    EXPECT_EQ(CurrentTeam::Team().TeamID, "");
}
// Co-leader 23 is a member and takes over. With none, or with 99, who isn't in the team, the
// member with the highest level follows: 31 at 80.
INSTANTIATE_TEST_SUITE_P(TeamWorld, Leaving,
                         testing::Values(std::pair{"23", "23"}, std::pair{"", "31"}, std::pair{"99", "31"}));

TEST_F(TeamWorld, AChangeThatFailsLeavesThePlayerWhereTheyWere) {
    putTeam("5", {{"17", 40}});
    putTeam("6", {{"23", 30}});
    ASSERT_TRUE(loadWorld());
    SPrefs::SetInt("TeamTrmScore", 12);
    const TeamPtr next = AllTeams::find("6");
    Cloud::steer("fail");
    EXPECT_EQ(answerOf(LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided("5", next)), Outcome::failed);
    Cloud::steer("ready");
    // Someone else fills team 6 after the device has read it. The copy in next still says one
    // member, so the answer "full" has to come from the cloud's own number.
    cloud.commit(CloudBatch().update(Paths::GetLBTeamData("6"), {{"Member", 30}}));
    EXPECT_EQ(answerOf(LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided("5", next)), Outcome::full);
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["TeamID"], "5");
    EXPECT_EQ(CurrentTeam::Team().TeamID, "5");
    // The team's score may be cleared only once the change has succeeded; after a failed or
    // refused one the player still needs it.
    EXPECT_EQ(SPrefs::GetInt("TeamTrmScore"), 12);
    // The loader must close on these paths as well, or it would stay over the game.
    EXPECT_FALSE(LoaderController::isActive);
}

// What comes back after a first write doesn't know of the second, which is still on its way.
TEST_F(TeamWorld, ASlowCloudUndoesNothing) {
    putTeam("5", {{"17", 40}, {"23", 50}});
    ASSERT_TRUE(loadWorld());
    // Writes the same words to a team, another user and the player, as each of the three has its
    // own path to the cloud and back.
    auto write = [](const std::string& words) {
        const TeamPtr team = AllTeams::find("5");
        const UserPtr other = AllUsers::GetUserDetail("23");
        team->TeamDESC = other->Slogan = CurrentUser::User().Slogan = words;
        // Request is a number that several devices raise, so it must reach the cloud as an amount
        // to add.
        ++other->Request;
        TeamManager::UpdateTeamToServer(*team);
        UserManager::UpdateUserToServer(*other);
        UserManager::UpdateUserToServer(CurrentUser::User());
    };
    Cloud::steer("late 3");
    write("first");
    step(60);
    // These reads are asked for after the first write and can bring back "first" when the second
    // has already been made here.
    for (const char* id : {"17", "23"}) AllUsersListener::readAgain(id);
    step(60);
    write("second");
    // Other devices change fields that weren't written here. Those must be taken in while the
    // words "second" are still protected.
    cloud.commit(CloudBatch()
                     .update(Paths::GetLBTeamData("5"), {{"Help", 7}})
                     .update(Paths::GetLBUserData("17"), {{"Help", 7}})
                     .update(Paths::GetLBUserData("23"), {{"Help", 7}, {"Request", 10}}));
    // Every frame is checked, because an old answer could show for a few frames and then be put
    // right by the next one.
    for (int frame = 0; frame < 240; ++frame) {
        step();
        ASSERT_EQ(AllTeams::find("5")->TeamDESC, "second") << frame;
        ASSERT_EQ(AllUsers::GetUserDetail("23")->Slogan, "second") << frame;
        ASSERT_EQ(CurrentUser::User().Slogan, "second") << frame;
    }
    // Seven from each of the three records shows that protecting the words didn't block the news.
    EXPECT_EQ(AllTeams::find("5")->Help + AllUsers::GetUserDetail("23")->Help + CurrentUser::User().Help, 21);
    EXPECT_EQ(fieldsOf(Paths::GetLBTeamData("5"))["TeamDESC"], "second");
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["Slogan"], "second");
    // The 10 set from elsewhere plus one from each of the two writes. Had a total been sent, the
    // 10 would be lost.
    EXPECT_EQ(fieldsOf(Paths::GetLBUserData("23"))["Request"], 12);  // others have helped as well
    Cloud::steer("ready");
}

TEST_F(TeamWorld, WhereverTheCloudIsCutOffThePlayerIsInOrOut) {
    putTeam("5", {{"23", 30}});
    putUser("17", 40);
    ASSERT_TRUE(loadWorld());
    for (bool joins : {true, false}) {
        Outcome outcome = Outcome::failed;
        // Each round lets the change run one frame longer before the cloud fails, so the cut moves
        // through all its steps until the change gets through. A round that didn't finish must
        // leave the player as before, ready for the next.
        for (int frames = 0; outcome != Outcome::done; ++frames) {
            // A change that still isn't done with a head start of 60 frames ends the test instead
            // of looping forever.
            ASSERT_LT(frames, 60);
            Task<Outcome> change =
                joins ? TeamMembership::join("5") : LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided("5", nullptr);
            step(frames);
            Cloud::steer("fail");
            outcome = answerOf(change);
            EXPECT_FALSE(LoaderController::isActive || APIHandler::isFetching());
            Cloud::steer("ready");
            // Time for late answers and listeners to arrive; a half-made change would show itself
            // here.
            step(20);
            // The player is in after a join that was done or a leave that wasn't. For a failed
            // leave both sides are false, which gives true.
            const bool in = joins == (outcome == Outcome::done);
            EXPECT_EQ(fieldsOf(Paths::GetLBUserData("17"))["TeamID"], in ? "5" : "") << frames;
            EXPECT_EQ(fieldsOf(Paths::GetLBTeamData("5"))["TeamUserIDs"], in ? "23,17" : "23") << frames;
            EXPECT_EQ(TeamManager::IsJoinedTheTeam(), in) << frames;
        }
    }
}

TEST_F(TeamWorld, TheLeaderSeesAndAcceptsAStrangersRequest) {
    putTeam("5", {{"17", 40}}, {{"TeamType", "Private"}});
    ASSERT_TRUE(loadWorld());
    CurrentTeam_ChatManager::ListenMyTeamChat("5");
    // Stored only after the world was loaded, so the device hasn't met 44 until the request
    // arrives.
    putUser("44", 300);
    put(Paths::GetChatUserDoc("5", "44"), {{"100", "RequestToJoinTeamType:x"}});
    step(40);
    const auto chat = CurrentTeam_ChatManager::GetChatMessageData();
    ASSERT_EQ(chat.size(), 1u);
    EXPECT_EQ(answerOf(TeamMembership::accept(*chat[0])), Outcome::done);
    EXPECT_EQ(CurrentTeam::Team().TeamUserIDs, "17,44");
    EXPECT_EQ(AllUsers::GetUserDetail("44")->TeamID, "5");
    // Accepting turns the request in the chat into the news that 44 has joined.
    EXPECT_EQ(CurrentTeam_ChatManager::GetChatMessageData().at(0)->kind(), MessageType::JoinedTeamType);
    // The list fetched earlier still holds the old request. Accepting it twice mustn't add 44
    // again, as they are already in a team.
    EXPECT_EQ(answerOf(TeamMembership::accept(*chat[0])), Outcome::elsewhere);
}

// ------------------------------------------------------------------ Chats and lives

static std::string shownTimes() {
    std::string times;
    for (const MessagePtr& message : CurrentTeam_ChatManager::GetChatMessageData()) times += message->key() + " ";
    return times;
}

TEST_F(TeamWorld, TheChatFollowsItsDocuments) {
    putTeam("5", {{"17", 40}, {"23", 30}});
    // put replaces a whole document. The key "abc" isn't a time, and in the other document "hello"
    // has no type, so neither is shown.
    put(Paths::GetChatUserDoc("5", "17"), {{"30", "ChatType:c"}, {"20", "StartNewTeamType:"}, {"abc", "ChatType:x"}});
    put(Paths::GetChatUserDoc("5", "23"),
        {{"10", "RequestToJoinTeamType:"}, {"5", "ChatType:a"}, {"6", "hello"}, {"25", "StartNewTeamType:"}});
    ASSERT_TRUE(loadWorld());
    CurrentTeam_ChatManager::ListenMyTeamChat("5");
    step(20);
    // The start of the team comes first and once, with the earlier time, 20 and not 25. Messages
    // follow by time, and the request to join stands last although its time is 10.
    EXPECT_EQ(shownTimes(), "20 5 30 10 ");
    put(Paths::GetChatUserDoc("5", "23"), {{"7", "ChatType:b"}, {"8", "RequestingHeartType:0/5/"}});
    step(20);
    // 5, 10 and 25 have vanished with the replaced document, and the request for lives at 8 is
    // sorted among the messages by its time.
    EXPECT_EQ(shownTimes(), "20 7 8 30 ");

    for (const char* text : {"one", "two"})
        Team_Chat_Operations::post(CurrentUser::User(), MessageType::ChatType, text);
    step(20);
    // Entries are keyed by seconds, so a second post at the same time needs a key of its own or it
    // would overwrite the first. Four shown before and two new ones make 6.
    EXPECT_EQ(CurrentGeneratedChat(), 6) << "two in one second";
    EXPECT_TRUE(answerOf(CurrentTeam_ChatManager::DeleteChatTypeAllMessages()));
    step(20);
    // Only chat lines are deleted: 7, 30 and both posts go, while the team's start and the request
    // for lives stay.
    EXPECT_EQ(shownTimes(), "20 8 ");
}

TEST_F(TeamWorld, RewritingTouchesOneEntryAndRevivesNone) {
    const MessageTypesClass request("5", "23", "", 8, MessageType::RequestingHeartType, "1/5/{1_17:9},");
    // There is no such entry yet. Rewriting has to fail rather than create it, or a message
    // deleted meanwhile would return.
    EXPECT_FALSE(answerOf(ModifiedMessage("5", request)));
    put(Paths::GetChatUserDoc("5", "23"), {{"8", "RequestingHeartType:0/5/"}});
    Task<bool> rewritten = ModifiedMessage("5", request);
    // Another entry arrives while the rewrite is on its way. Writing back the whole document would
    // lose it.
    cloud.commit(CloudBatch().merge(Paths::GetChatUserDoc("5", "23"), {{"9", "ChatType:meanwhile"}}));
    EXPECT_TRUE(answerOf(rewritten));
    EXPECT_EQ(fieldsOf(Paths::GetChatUserDoc("5", "23")),
              Json({{"8", "RequestingHeartType:1/5/{1_17:9},"}, {"9", "ChatType:meanwhile"}}));
}

TEST_F(TeamWorld, TheGlobalChatSkipsWhatIsMalformedOrForged) {
    auto text = [](const char* sender, int64_t time) {
        return GlobalChatData{sender, time, MessageType::ChatType, "hi"}.toText();
    };
    putUser("44", 300);
    // Of these, "1" is cut off, "3" names 17 as its sender inside the document of 44, and "x" is
    // no time. Only 2 and 5 may be announced.
    put(Paths::GetGlobalChatUserDoc("44"),
        {{"1", "{"}, {"2", text("44", 2)}, {"3", text("17", 3)}, {"x", text("44", 4)}, {"5", text("44", 5)}});
    std::string heard;
    GlobalChatListener::GlobalChatDataAdded.add(
        [&](const GlobalChatData& message) { heard += std::to_string(message.chatTime); });
    GlobalChatListener::ListenGlobalChatData([&] { heard += "."; });
    step(40);
    // The dot comes from the callback, which must run after the messages that were already there.
    EXPECT_EQ(heard, "25.");
    // No load has run here: the sender's record was fetched because of the message.
    EXPECT_TRUE(AllUsers::GetUserDetail("44"));
}

TEST_F(TeamWorld, LivesAreHadOnceAndTheLastTakesTheDocument) {
    using Lives = LifeReqSendGetFunctionality;
    // Only the first entry can be read: "abc" is no time and "nameless" has no colon to separate
    // an id from a name.
    put(Paths::GetLBLifeUserData("17"), {{"100", "23:Ben:x"}, {"abc", "23:Ben"}, {"101", "nameless"}});
    // Listening a second time mustn't make any entry appear twice.
    for (int twice = 0; twice < 2; ++twice, step(20)) LifeDocListener::ListenLivesMails("17");
    EXPECT_EQ(Lives::LivesData, (std::map<int64_t, std::string>{{100, "23:Ben:x"}}));
    // Only the first removal reports true, so one gift can't be had twice.
    for (bool had : {true, false}) EXPECT_EQ(answerOf(Lives::RemoveLifeRequest("17", 100)), had);
    EXPECT_EQ(Lives::GetLivesDocDataCount(), 0);
    // The two unreadable entries are still in the document; taking a life removes just its own
    // entry.
    EXPECT_EQ(fieldsOf(Paths::GetLBLifeUserData("17")).size(), 2u);
    EXPECT_TRUE(answerOf(Lives::RemoveLifeRequests("17", 5)));
    // Here the document itself is gone, with the unreadable entries, and not merely empty.
    EXPECT_FALSE(cloud.get(Paths::GetLBLifeUserData("17")).fields);
}

// Else it would leave the inbox for nothing.
TEST_F(TeamWorld, ALifeWaitsUntilThereIsRoom) {
    for (int lives : {4, 5}) {
        SPrefs::SetInt(DBKeys::LifeStorage, lives);
        EXPECT_EQ(LifeReqSendGetFunctionality::hasRoomForLife(), lives < 5);
    }
}

TEST_F(TeamWorld, MembersThatCannotBeReadAreNotTakenForNone) {
    putTeam("5", {{"18", 40}, {"19", 30}});
    EXPECT_TRUE(answerOf(TeamManager::GetTeamFromServerByTeamID("5")).team);
    Cloud::steer("fail");
    // A failed read has to be reported as such: an empty list would say that the team has no
    // members.
    EXPECT_FALSE(answerOf(LoadTeamUsersFromFirebase::LoadUsersOfTeam("5")));
    Cloud::steer("ready");
    // The failure isn't remembered, so asking again reads the members after all.
    EXPECT_TRUE(answerOf(LoadTeamUsersFromFirebase::LoadUsersOfTeam("5")));
    EXPECT_EQ(AllTeams::GetTeamMembers("5").size(), 2u);
}

// However low its score, and although only the best are read.
TEST_F(TeamWorld, ATeamHasItsMembersWhateverTheirClocksSay) {
    putUser("17", 40);
    putUser("18", 50);
    ASSERT_TRUE(loadWorld());
    putTeam("5", {{"18", 50}});  // founded by a clock that is hours behind: it isn't in the players' news
    step(300);
    // Even after 300 frames the ordinary news hasn't brought the member, which is what makes the
    // direct read below necessary.
    ASSERT_TRUE(AllTeams::GetTeamMembers("5").empty());
    EXPECT_TRUE(answerOf(AllUsersListener::readMembers("5")));
    EXPECT_EQ(AllTeams::GetTeamMembers("5").size(), 1u);
}

TEST_F(TeamWorld, AmongThousandsOfTeamsThePlayersOwnIsThere) {
    CloudBatch others;
    // 3100 teams, each with its id as its score, so 1000 is the weakest of them and 4099 the best.
    for (int team = 1000; team < 4100; ++team)
        others.set(Paths::GetLBTeamData(std::to_string(team)),
                   {{"TeamScore", team}, {"Member", 1}, {"TeamUserIDs", "9"}, {"Country", "Peru"}});
    cloud.commit(others);
    // With a score of 40 the player's team is below all the others and wouldn't be read for its
    // rank.
    putTeam("5", {{"17", 40}});
    ASSERT_TRUE(loadWorld());
    EXPECT_TRUE(TeamManager::IsJoinedTheTeam());
    // The best 3000, which end at 1100, and the player's own.
    EXPECT_EQ(AllTeams::Teams().size(), 3001u);
    EXPECT_FALSE(AllTeams::find("1000"));  // it comes once it was asked for
    // The failed lookup above has set off a read of that one team, which is awaited here.
    stepUntil([] { return AllTeams::find("1000") != nullptr; });
    put(Paths::GetLBTeamData("1000"), {{"TeamScore", 7}, {"Member", 2}, {"TeamUserIDs", "9,8"}});
    // Once fetched, the team is also kept up to date, so a change made by others arrives without
    // asking again.
    stepUntil([] { return AllTeams::find("1000")->Member == 2; });
}

// In game time, with the round trips that a file takes in scripts; the work itself is printed.
TEST_F(TeamWorld, AWorldOfTenThousandIsReadyWithinASecond) {
    makeUpWorld(cloud, 10'000, 330, deviceSeconds());
    putUser("17", 40);
    const auto began = std::chrono::steady_clock::now();
    Task<> loading = APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(false);
    int frames = 0;
    // The task's end isn't enough, since the members of the teams have a flag of their own. The
    // limit of 600 frames keeps a stuck load from hanging the test.
    for (; frames < 600 && !(loading.done() && LoadTeamUsersFromFirebase::IsUsersOfTeamsDataLoaded); ++frames) step();
    std::cout << frames << " frames, "
              << std::chrono::duration<double>(std::chrono::steady_clock::now() - began).count() << " s of work\n";
    // 60 frames are one second of game time. The real time above is only printed, as it depends on
    // the machine.
    EXPECT_LT(frames, 60);
    EXPECT_EQ(AllUsers::GetGlobalUsersList().size(), 100u);
    EXPECT_EQ(AllTeams::Teams().size(), 330u);
}
