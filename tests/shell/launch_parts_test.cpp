// The tip on the loading screen, the shortcuts on the app's icon, and what fits things to the shape of the screen.
#include <gtest/gtest.h>

#include "core/save/save_store.h"
#include "opening/main_screen.h"
#include "opening/shortcuts.h"
#include "opening/spare/start_screens.h"
#include "platform/doors/preferences.h"
#include "platform/doors/shortcuts.h"
#include "platform/text/text.h"
#include "rewards/calendar/login_days.h"
#include "shell/launch/tips.h"
#include "shell/rewards/widgets.h"
#include "shell/spare/screen_fitting.h"
#include "steps.h"

// Exercises parts of the launch mostly outside their real scenes: a test attaches a component to a
// bare node, sets its fields, calls its method and compares the result, often with a table of
// cases. The saved level decides which tip is chosen, the steered shortcut which command is read,
// and the size of the drawing which kind of screen is found. Two tests work differently: one
// copies the shortcuts' template and reads what is published, the other lets a loader run by
// itself and watches what it creates.
TEST(Tips, FitTheLevel) {
    Preferences::open(":memory:");
    using enum TypesForTip;
    // Tips of one type are spread over several entries, and one MainScreen entry is empty, so the
    // search must not stop at the first entry of the right type.
    const std::vector<TipsClass> all = {{LevelEnter, {{3, {"enter 3"}}}},
                                        {LevelEnter, {{5, {"enter 5"}}}},
                                        {LevelComplete, {{3, {"won 3"}}, {4, {"won 4"}}}},
                                        {MainScreen, {}},
                                        {MainScreen, {{0, {"main"}}}}};
    // A tip needs an exact level. LevelEnter looks for the highest unlocked one, LevelComplete for
    // the one below it, so 5 gives "enter 5" but "won 4". Without a match, as for LevelEnter at 4
    // or LevelComplete at 1, the MainScreen tip is used.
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
    // With no tips at all the answer is an empty text, not a failure.
    EXPECT_EQ(tips.GetTipsLevelWise(), "");
}

TEST(AppShortcuts, ReadOnlyKnownCommands) {
    auto& manager = Scenes::root().add("shortcuts").attach<AndroidShortcutsManager>();
    using enum ShortcutOpenCommand;
    // The order counts: the numbers that give NONE follow ones that gave PLAY_LEVEL, so an earlier
    // choice has to be overwritten.
    for (auto [number, expected] : {std::pair("2", PLAY_LEVEL), {"6", PLAY_LEVEL}, {"0", NONE}, {"-1", NONE}}) {
        ASSERT_TRUE(Shortcuts::steer("open " + std::string(number)));
        manager.CheckForUserGivenShortcutOpenCommand();
        EXPECT_EQ(manager.userSelectedShortcutOpenCommand, expected) << number;
    }
    bool ran = false;
    manager.CheckForUserShortcutCommand([&] { ran = true; }, false);
    // The last command read was NONE, and the callback runs all the same.
    EXPECT_TRUE(ran);
}

TEST(AppShortcuts, TellOfTheDaysRewardUntilItIsCollected) {
    Preferences::open(":memory:");
    // Comparing with exactly 1 also fails if the shortcut is published twice.
    auto isOffered = [] { return std::ranges::count(Shortcuts::published(), "collect_rewards", &Shortcut::id) == 1; };
    copyTemplate("Services/Shortcuts");
    step(2);
    EXPECT_TRUE(isOffered()) << "long before there is a map";
    DailyRewardInitilizer::markClaimed(false);
    rewardsChanged();
    // No step lies between the call and this check, so rewardsChanged must renew the published
    // list at once.
    EXPECT_FALSE(isOffered());
}

TEST(ScreenFitting, KnowsTheKindsOfScreen) {
    using enum DetectDevice;
    Node& scene = Scenes::root().add("scene");
    // Switched off while the fields that the scalers need are still to be set; SetSizeFit is
    // called by hand below.
    scene.setActive(false);
    auto& canvas = scene.add("canvas").attach<AutoCanvasScaler>();
    auto& american = scene.add("american").attach<AutoCanvasScaler_American>();
    auto& object = scene.add("object").attach<ObjectScalerForScreen>();
    canvas.MyCanvasScaller = canvas.node();
    american.MyCanvasScaller = american.node();
    object.TargetObject = object.node();
    object.OldMobileDevice = {2, 2};
    // The height is 1000, so a width of 1780 means a ratio of 1.78. The scalers draw their borders
    // differently: at 1.5 the object counts as OldMobileDevice where both canvases say Ipad, and
    // at 1.78 only the plain canvas still says OldMobileDevice.
    struct {
        int width;  // of a screen that is 1000 high
        DetectDevice forCanvas, forAmerican, forObject;
        float canvasScale;
    } cases[] = {{1500, Ipad, Ipad, OldMobileDevice, 1.043f},
                 {1780, OldMobileDevice, NewAndroidDevice, NewAndroidDevice, 1.001f},
                 {2000, NewAndroidDevice, NewAndroidDevice, NewAndroidDevice, 1},
                 {2500, VerticalFold, VerticalFold, VerticalFold, 1.187f}};
    for (auto& it : cases) {
        Drawing::resize({it.width, 1000});
        canvas.SetSizeFit();
        american.SetSizeFit();
        object.SetSizeFit();
        EXPECT_EQ(canvas.DeviceType, it.forCanvas) << it.width;
        EXPECT_EQ(american.DeviceType, it.forAmerican) << it.width;
        EXPECT_EQ(object.DeviceType, it.forObject) << it.width;
        EXPECT_NEAR(canvas.node().scale().x, it.canvasScale, .001f) << it.width;
        // The object goes from 2 at the first width back to 1 at the next, so its scale has to be
        // set anew each time.
        EXPECT_EQ(object.node().scale().x, it.forObject == OldMobileDevice ? 2 : 1) << it.width;
    }
}

TEST(ScreenFitting, TheDesignFillsTheView) {
    auto& camera = Scenes::root().add("camera").attach<Camera>();
    // On the 2:1 screen a half height of 284 makes a view 568 high and 1136 wide. On the 4:3
    // screen the view is 640 high.
    for (auto [width, height, half] : {std::tuple(1024, 768, 320.f), {2400, 1200, 284.f}}) {
        Drawing::resize({width, height});
        Scenes::root().add("view").attach<CameraSizeResolver>();
        EXPECT_NEAR(GetScreenHeight() / 2, half, .01f) << width;
        // Scaling by the visible height over the design's brings the camera's half height to the
        // same measure as GetScreenHeight.
        EXPECT_NEAR(camera.halfHeight * Screen::visible().y / designSize.y, half, .01f) << width;
    }
}

TEST(StartScreens, TheSimpleOneLeadsToTheMainScreen) {
    Preferences::open(":memory:");
    Node& place = Scenes::root().add("place");
    place.build("loader", [](Node& node) {
        auto& loader = node.attach<FakeLoaderMainScene>();
        loader.ProgressFill = node.add("fill").attach<Picture>();
        loader.ProgressFillText = node.add("percent").attach<Label>();
        loader.versionText = node.add("version").attach<Label>();
    });
    step(60 * 3);
    EXPECT_FALSE(mainScene::instance) << "it waits for what handles the teams' cloud data";
    step(60 * 3);
    ASSERT_TRUE(mainScene::instance);
    // The main screen is put beside the loader, under the same parent. The loader was built first,
    // so it is child 0, and it has to be switched off by then.
    EXPECT_EQ(mainScene::instance->node().parent(), &place);
    EXPECT_FALSE(place.child(0).activeSelf());
}
