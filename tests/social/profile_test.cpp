/*
 * Checks the profile editor when there is nothing to choose from, and the face given to a player
 * without a picture. The first part replaces the team lists by empty ones from a temporary folder
 * before the team world is built. The second asks the lists directly, since the face must follow
 * from the player's id alone.
 */
#include <fstream>
#include <set>

#include "../team_cloud/world_fixture.h"
#include "platform/resources.h"
#include "team_cloud/people/team_module.h"
#include "temporary_folder.h"

namespace {

struct EmptyLists {
    TemporaryFolder folder;
    EmptyLists() {
        std::filesystem::create_directory(folder.path + "/social");
        std::ofstream(folder.path + "/social/team_module.json")
            << R"({"avatars": 0, "cooks": 0, "frames": 0, "badges": 0,
            "stickers": 0, "medals": [], "genders": [], "zodiac": [], "names": []})";
        Resources::addFolder(folder.path);
    }
};
// Bases are built in the order written, so the empty lists are in place before the team world
// starts.
struct ProfileWithoutChoices : EmptyLists, WithTeamWorld {};

}  // namespace

TEST_F(ProfileWithoutChoices, Opens) {
    EXPECT_EQ(TeamModuleScriptable::get().GenderList.size(), 0);
    EXPECT_FALSE(TeamModuleScriptable::get().GetRandomName().empty());
    EXPECT_TRUE(copyTemplate("Social/OfflineProfileEditor"));
    step(2);
}

// Every device has to find the same one.
TEST(Faces, WhoHasNoPictureIsOneOfTheCooks) {
    const TeamModuleScriptable& faces = TeamModuleScriptable::get();
    EXPECT_EQ(faces.faceOf("1234567", 0), "social/cooks/4");
    // 25 wraps round to 0, and 0 means no picture, so the cook derived from the id is expected
    // again.
    EXPECT_EQ(faces.faceOf("1234567", 25), "social/cooks/4") << "avatars are counted round";
    EXPECT_EQ(faces.faceOf("1234567", 3), "social/avatars/3");
    // Without an id there is nothing to derive a cook from, so the first avatar is used.
    EXPECT_EQ(faces.faceOf("", 0), "social/avatars/0");
    std::set<std::string> seen;
    // A hundred neighbouring ids must spread over all ten faces, not bunch on a few.
    for (int id = 5'000'000; id < 5'000'100; ++id) seen.insert(faces.faceOf(std::to_string(id), 0));
    EXPECT_EQ(seen.size(), 10u);
}
