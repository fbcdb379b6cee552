/*
 * Feeds hand-made documents and strings to the record classes and chat codecs, then compares the
 * fields they read and the text they write. User and team records go through a small helper that
 * wraps Json as a CloudDocument, while chat bodies go straight to static functions. No cloud,
 * fixture or frame is involved, so each test stands by itself. Much of what is pinned here is a
 * stored format with odd spellings and separators, which data already written depends on.
 */
#include <gtest/gtest.h>

#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/chat_handler.h"
#include "team_cloud/chat/global_listener.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"
#include "team_cloud/spare/calls.h"
#include "team_cloud/spare/dummy_players.h"

static CloudDocument document(std::string id, const Json& fields) {
    return {std::move(id), std::make_shared<Json>(fields)};
}

// Each wrong value must fall back by itself without spoiling its neighbours. The document's id
// wins over the "ID" field, "5" is accepted as a number, "TRUE" counts as true whatever its case,
// "yes" doesn't, and an empty country becomes India.
TEST(UserRecord, KeepsItsOddKeysAndReadsNonsenseAsNothing) {
    UserPtr user = LBUserDetail::from(document("17", {{"ID", "99"},
                                                      {"TrmScrore", 120},
                                                      {"TrmScoreDate", "5"},
                                                      {"Country", ""},
                                                      {"IsActive", "TRUE"},
                                                      {"IsVIP", "yes"},
                                                      {"ReachLevel", 5'000'000'000},
                                                      {"AvtarPic", 3.5},
                                                      {"Slogan", Json::array()},
                                                      {"FoodRushData", "x"}}));
    EXPECT_EQ(user->ID, "17");
    EXPECT_EQ(user->TeamTournamentScore, 120);
    EXPECT_EQ(user->TeamTournamentScore_Date, 5);
    EXPECT_EQ(user->Country, "India");
    EXPECT_TRUE(user->IsActive);
    EXPECT_FALSE(user->IsVIP);
    // 5'000'000'000 doesn't fit an int of 32 bits and 3.5 isn't whole. Both must read as 0 rather
    // than be cut down to some other number.
    EXPECT_EQ(user->ReachLevel + user->AvtarPic, 0);
    EXPECT_EQ(user->FoodRushData, "x");
    // All 90 keys are written, also those that the document lacked, so adding or dropping a field
    // changes this number.
    EXPECT_EQ(user->ToDictionary().size(), 90u);
    // The score goes back under the misspelled key it was read from; a corrected spelling would
    // part it from the stored records.
    EXPECT_EQ(user->ToDictionary()["TrmScrore"], 120);
}

TEST(TeamRecord, TellsOnlyWhatChanged) {
    TeamPtr team = TeamDetail::from(document("5", {{"TeamName", "Owls"}, {"Member", 2}, {"TeamUserIDs", "17, 23"}}));
    EXPECT_EQ(team->memberIds(), (std::vector<std::string>{"17", "23"}));
    // Defaults filled in for absent fields don't count as changes, so a record that was just read
    // has nothing to send.
    EXPECT_TRUE(team->changes().empty());
    team->Help = 1;
    EXPECT_EQ(team->changes(), Json({{"Help", 1}}));
}

TEST(TeamRecord, AndAPlayersAsTextsForTheLog) {
    TeamDetail team;
    team.TeamID = "5";
    team.TeamName = "Owls";
    EXPECT_EQ(
        ToString(team),
        "TeamID: 5, Leader: , TeamName: Owls, TeamDESC: , Member: 0, Country: India, TeamIcon: 0, TeamType: Public, "
        "TeamScore: 0, RequiredLevel: 0, Help: 0, TeamRequest: 0, TeamUserIDs: , TrmScore: 0, CoLeader: ");
    LBUserDetail user;
    user.IsVIP = true;
    user.TeamTournamentScore = 7;
    for (const char* part : {"TrmScore: 7, TeamTrmScore: 0, KeyLeagueScore: 0,", "IsVIP: True, ", "LikeScore: 0, ",
                             "BonusLevelScore: 0, ", "CarRaceScore : 0, LastUpdateTime : 0, "})
        EXPECT_NE(ToString(user).find(part), std::string::npos) << ToString(user);
    EXPECT_EQ(ShowDictionary({{"a", "1"}}), "{  { <color=yellow>a : 1</color> },  }");
    // Here the result is the first word of each line: "Ann Jo" gives Ann and "Bob Ann" gives Bob.
    EXPECT_EQ(GenerateNameList("Ann Jo\nBob Ann"), (std::vector<std::string>{"Ann", "Bob"}));
}

TEST(ChatCodec, RequestsForLives) {
    struct Case {
        const char* body;
        int count, total, givers;  // -1: malformed
    };
    // A body is count/total/givers. The count comes from the givers read, not from the first
    // number: "9/5/{1_17:100}," gives 1. A giver without a closing comma is ignored, braces may be
    // absent, and an unreadable total becomes 5. A third part in an entry, a time that is no
    // number or the same giver twice make the whole body malformed.
    for (Case c : {Case{"0/5/", 0, 5, 0},
                   {"9/5/{1_17:100},", 1, 5, 1},
                   {"0/5/{1_17:100}", 0, 5, 0},
                   {"0/3/1_17:100,", 1, 3, 1},
                   {"3/x/{1_17:100},", 0, 5, 1},
                   {"7", 0, 5, 0},
                   {"", 0, 5, 0},
                   {"0/5/{1_17:100:9},", -1, 0, 0},
                   {"0/5/{1_17:abc},", -1, 0, 0},
                   {"0/5/{1_17:100},{1_17:200},", -1, 0, 0}}) {
        auto request = ChatHandler::GetHeartCountFromStringFormat(c.body);
        ASSERT_EQ(request.has_value(), c.count >= 0) << c.body;
        if (!request) continue;
        EXPECT_EQ(std::tuple(request->count, request->total, int(request->givers.size())),
                  std::tuple(c.count, c.total, c.givers))
            << c.body;
    }
    // The comma after the last giver is needed, as the reader skips an entry that lacks it.
    EXPECT_EQ(ChatHandler::SetHeartCountIntoStringFormat(2, 5, {{"1_17", 300}, {"2_23", 400}}),
              "2/5/{1_17:300},{2_23:400},");
}

TEST(ChatCodec, GiftsOfThePass) {
    using enum RewardType;
    struct Case {
        const char* body;
        RewardType type;
        int amount;
        size_t claims;
    };
    // An unknown type falls back to Coin but keeps its amount, 10. If the amount is unreadable or
    // the third part is absent, the amount becomes 100 with no claims, even where 250 could be
    // read. Empty places between commas are no claims.
    for (Case c : {Case{"Coin/250/17", Coin, 250, 1},
                   {"Diamond/10/", Diamond, 10, 0},
                   {"Gem/10/17", Coin, 10, 1},
                   {"Diamond/x/17", Diamond, 100, 0},
                   {"Coin/250", Coin, 100, 0},
                   {"Coin/250/17,,,23,", Coin, 250, 2}}) {
        PassGift gift = ChatHandler::GetCookPassClaimMsg(c.body);
        EXPECT_EQ(std::tuple(gift.rewardType, gift.amount, gift.claimedBy.size()),
                  std::tuple(c.type, c.amount, c.claims))
            << c.body;
    }
    // The repeated 17 is left out but the comma before it stays; the reader ignores such a comma.
    EXPECT_EQ(ChatHandler::SetCookPassClaimUsersMsg(Coin, 250, {"17", "23", "17"}), "Coin/250/17,23,");
    EXPECT_EQ(ChatHandler::SetCookPassClaimUsersMsg(Diamond, 5, {"", " ", "9"}), "Diamond/5/9");
}

TEST(ChatCodec, EntriesAreNeverPatterns) {
    // Only the first colon separates type and text, so the one in "10:30" survives.
    EXPECT_EQ(ChatEntry::of("42", "ChatType:at 10:30")->text, "at 10:30");
    // The part before the colon is plain text: brackets and stars in it neither break the parse
    // nor match anything.
    EXPECT_EQ(ChatEntry::of("42", "(.*[:hello")->text, "hello");
    EXPECT_EQ(ChatEntry::of("42", "joinedteamtype:x")->kind, MessageType::ChatType);
    // An entry needs a number as its key, and a string with a colon as its value.
    EXPECT_FALSE(ChatEntry::of("abc", "ChatType:hi"));
    EXPECT_FALSE(ChatEntry::of("42", "hello"));
    EXPECT_FALSE(ChatEntry::of("42", 7));

    const GlobalChatData message{"17", 1'700'000'000, MessageType::ChatType, "hi"};
    EXPECT_EQ(message.toText(), R"({"chatUserID":"17","chatTime":1700000000,"chatMessageType":2,"chatMessage":"hi"})");
    EXPECT_EQ(GlobalChatData::fromText(message.toText()), message);
    // Wrong field types and kinds out of range give no message at all, not one with defaults.
    for (const char* bad : {"", "[]", "{}", R"({"chatUserID":17})", R"({"chatUserID":"1","chatMessageType":99})"})
        EXPECT_FALSE(GlobalChatData::fromText(bad)) << bad;
}
