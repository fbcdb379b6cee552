#include <fstream>

#include "../team_cloud/world_fixture.h"
#include "platform/resources.h"
#include "team_cloud/people/team_module.h"
#include "temporary_folder.h"

namespace {

struct EmptyLists {
    TemporaryFolder folder;
    EmptyLists() {
        std::filesystem::create_directory(folder.path + "/social");
        std::ofstream(folder.path + "/social/team_module.json") << R"({"avatars": 0, "frames": 0, "badges": 0,
            "stickers": 0, "medals": [], "genders": [], "zodiac": [], "names": []})";
        Resources::addFolder(folder.path);
    }
};
struct ProfileWithoutChoices : EmptyLists, WithTeamWorld {};

}  // namespace

TEST_F(ProfileWithoutChoices, Opens) {
    EXPECT_EQ(TeamModuleScriptable::get().GenderList.size(), 0);
    EXPECT_FALSE(TeamModuleScriptable::get().GetRandomName().empty());
    EXPECT_TRUE(copyTemplate("Social/OfflineProfileEditor"));
    step(2);
}
