/*
 * Tests how the global chat room reads, trims and tidies the messages that each sender keeps in a
 * document of their own. Documents are stored first and the room entered afterwards, since it
 * loads them on entering; frames are then stepped until the cloud has answered.
 */
#include "social/chat/global_chat.h"

#include "../team_cloud/world_fixture.h"

using enum MessageType;

struct GlobalChat : WithTeamWorld {
    GlobalChat() {
        putUser("17", 40);
        loadWorld();
    }
    // All lines must come from one sender, whose document is chosen by the first. The time is the
    // key, so two lines of the same time would leave only one.
    void putMessages(const std::vector<ChatLine>& lines) {
        Json fields;
        for (const ChatLine& line : lines) fields[std::to_string(line.chatTime)] = line.toText();
        put(Paths::GetGlobalChatUserDoc(lines[0].chatUserID), fields);
    }
    static GlobalChatManager& enterRoom() {
        copyTemplate("Social/GlobalChat", &TeamScreens::hub->node());
        step(60);
        return *GlobalChatManager::Instance;
    }
};

TEST_F(GlobalChat, WaitsForSendersThatCannotBeReadAndGivesNoHelpTwice) {
    const ChatLine collected{"18", 100, HelpType, "17"}, waiting{"18", 101, HelpType, "17"};
    const ChatLine gone{"18", 99, HelpType, "17"};  // the game was killed while it was collected
    SPrefs::SetString("HeartHelpsLocalDB", R"({"usedHeartHelps":[)" + collected.toText() + R"(],"savedHeartHelps":[)" +
                                               gone.toText() + "]}");
    putUser("18", 40);
    putMessages({collected, waiting, {"18", 102, HelpType, "19"}});
    APIHandler::IsCommingSoon = true;
    GlobalChatManager& room = enterRoom();
    EXPECT_FALSE(room.isInitialized);
    APIHandler::IsCommingSoon = false;
    step(300);
    // `collected` is noted as used, `gone` is no longer in the chat, and the third asks for player
    // 19, so one help remains.
    EXPECT_EQ(room.heartHelpsChats, std::vector{waiting});
}

TEST_F(GlobalChat, IsTrimmedToItsNewestAndKeepsWhatIsBeingRead) {
    std::vector<ChatLine> lines;
    for (int time = 1000; time <= 1200; ++time) lines.push_back({"17", time, ChatType, "hi"});
    putMessages(lines);
    GlobalChatManager& room = enterRoom();
    // There are 201 messages, of which 50 are given at first. Reading back to 1141 widens this to
    // 1141 up to 1200, which is 60, while the stored document loses only its oldest, 1000.
    EXPECT_EQ(room.GetGlobalChatMessagesData(2000).size(), 50u);
    EXPECT_EQ(room.GetGlobalChatMessagesData(1141).size(), 60u);
    auto stored = Cloud::get(Paths::GetGlobalChatUserDoc("17"));
    step(30);
    EXPECT_EQ(stored.result().document.fields->size(), 200u);
    EXPECT_FALSE(stored.result().document.fields->contains("1000"));
}

TEST_F(GlobalChat, IsTidiedThoughOneOfTheSendersHasLeft) {
    const ChatLine left{"16", 1000, ChatType, "hi"}, old{"17", 1000, ChatType, "hi"};
    putMessages({old, {"17", 1001, ChatType, "hi"}});
    // Sender 16 has no document, and that must not keep the old line of 17 from being deleted.
    GlobalChatManager::DeleteGlobalChatMessage({left, old});
    auto stored = (step(60), Cloud::get(Paths::GetGlobalChatUserDoc("17")));
    step(30);
    EXPECT_EQ(stored.result().document.fields->size(), 1u);
}
