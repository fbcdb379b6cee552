// The tip on the loading screen, and the shortcuts on the app's icon.
#include <gtest/gtest.h>

#include "core/save/save_store.h"
#include "platform/preferences.h"
#include "platform/shortcuts.h"
#include "shell/launch/shortcuts.h"
#include "shell/launch/tips.h"
#include "steps.h"

TEST(Tips, FitTheLevel) {
    Preferences::open(":memory:");
    using enum TypesForTip;
    const std::vector<TipsClass> all = {{LevelEnter, {{3, {"enter 3"}}}},
                                        {LevelEnter, {{5, {"enter 5"}}}},
                                        {LevelComplete, {{3, {"won 3"}}, {4, {"won 4"}}}},
                                        {MainScreen, {}},
                                        {MainScreen, {{0, {"main"}}}}};
    struct {
        TypesForTip type;
        int highestLevel;
        const char* expected;
    } cases[] = {{LevelEnter, 5, "enter 5"},  {LevelEnter, 4, "main"},    {LevelComplete, 5, "won 4"},
                 {LevelComplete, 4, "won 3"}, {LevelComplete, 1, "main"}, {MainScreen, 9, "main"}};
    auto& tips = Scenes::root().add("tips").attach<LoadingScreenTipsManager>();
    tips.tipsClass = all;
    for (auto& it : cases) {
        MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, it.highestLevel);
        tips.currentTipType = it.type;
        EXPECT_EQ(tips.GetTipsLevelWise(), it.expected) << int(it.type) << " at " << it.highestLevel;
    }
    tips.tipsClass.clear();
    EXPECT_EQ(tips.GetTipsLevelWise(), "");
}

TEST(AppShortcuts, ReadOnlyKnownCommands) {
    auto& manager = Scenes::root().add("shortcuts").attach<AndroidShortcutsManager>();
    using enum ShortcutOpenCommand;
    for (auto [number, expected] : {std::pair("2", PLAY_LEVEL), {"6", PLAY_LEVEL}, {"0", NONE}, {"-1", NONE}}) {
        ASSERT_TRUE(Shortcuts::steer("open " + std::string(number)));
        manager.CheckForUserGivenShortcutOpenCommand();
        EXPECT_EQ(manager.userSelectedShortcutOpenCommand, expected) << number;
    }
    bool ran = false;
    manager.CheckForUserShortcutCommand([&] { ran = true; }, false);
    EXPECT_TRUE(ran);
}
