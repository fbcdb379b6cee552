// The popups that tell what keeps a feature from acting: a wrong clock, no internet; and the one that forgets the
// player.
#include <gtest/gtest.h>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/sign_in_state.h"
#include "core/time/server_clock.h"
#include "devtools/script/screen.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "platform/doors/store.h"
#include "platform/ui/input.h"
#include "settings/delete_my_data.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/time_guard.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/popups/prompts.h"
#include "shell/spare/calls.h"
#include "shell/spare/idle_popups.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/input_switch.h"
#include "steps.h"
#include "temporary_folder.h"

namespace {

// Checks popups that stand between the player and an action, through what they do to callbacks,
// saved values and visible nodes. A test copies the popup's template, steers the device or the
// store into a state, calls the popup's handlers or presses a key, and then looks at the results.
// The preferences are opened in memory first, since the features read and write their state there.
// Steps give animations and delayed answers time to finish; where a check follows a call with no
// step between, the effect has to come within the call itself.
struct CorePopups : testing::Test {
    CorePopups() {
        Preferences::open(":memory:");
        auto build = [](Node& scene) { scene.add("Input").attach<MyInputController>(); };
        // The temporaries are enough: enter can load both scenes by name afterwards.
        SceneDefinition{"LevelScene", build};  // only the scenes' names count here
        SceneDefinition{"Gameplay", build};
    }
    static void enter(const char* scene) {
        Scenes::load(scene);
        step(3);
    }
};

}  // namespace

TEST_F(CorePopups, AWrongClockHoldsClaimsBackOnTheMap) {
    copyTemplate("UI/TimeMismatch");
    auto& guard = Scenes::lasting().add("Guard").attach<TimeCheck>();
    Scenes::lasting().add("Clock").attach<ServerTimeCheckController>();
    Node& popup = TimeMismatchPopUpUI::Instance->popUpDetector->node();
    int claims = 0;
    auto claim = [&] { guard.CheckForTimeMismatchAndOpenPopUpIfMismatch([&] { ++claims; }); };

    enter("LevelScene");
    claim();
    // An empty callback has to be accepted too; with a correct clock there is just nothing to run.
    guard.CheckForTimeMismatchAndOpenPopUpIfMismatch({});
    Device::steer("time manual");
    MyInputController::instance->DisableInputs();
    claim();
    MyInputController::instance->EnableInputs();
    // One claim came with the right clock, the other with the wrong clock while inputs were
    // disabled. The guard holds claims back here only once inputs are enabled again.
    EXPECT_EQ(claims, 2);
    EXPECT_FALSE(popup.active());
    claim();
    EXPECT_EQ(claims, 2);
    EXPECT_TRUE(popup.active());
    step(30);
    picture("time_mismatch");

    TimeMismatchPopUpUI::Instance->OnClosePopUpAndCheckForTimeMismatch();  // it can't be dismissed
    EXPECT_TRUE(popup.active());
    Scenes::focus(false);
    EXPECT_TRUE(popup.active());
    Device::steer("time automatic");  // in the settings that the button opens
    // The clock was set right while the game had no focus; the popup goes after the focus has come
    // back.
    Scenes::focus(true);
    step(30);
    EXPECT_FALSE(popup.active());

    Device::steer("time manual");
    enter("Gameplay");
    claim();
    // In Gameplay the same wrong clock holds nothing back, so the count goes from 2 to 3.
    EXPECT_EQ(claims, 3);
}

TEST_F(CorePopups, NoInternetPanel) {
    Scenes::root().add("Popups").attach<OpenPopupContainer>();
    copyTemplate("Services/InternetConnection");
    auto& connection = *InternetConnection::Instance;
    std::string told;
    connection.OpenNoInternetConnectionPanel([&] { told += "first "; });
    step(10);
    // Taken in the middle of the opening. If the second call began the animation anew, the scale
    // would fall below this value.
    Vec2 scale = connection.NoInternetPanel->scale();
    connection.OpenNoInternetConnectionPanel([&] { told += "second "; });
    step();
    EXPECT_GT(connection.NoInternetPanel->scale().x, scale.x);  // goes on opening
    step(40);
    EXPECT_EQ(connection.NoInternetPanel->scale(), (Vec2{1, 1}));
    picture("no_internet");
    Input::pressBack();
    step(2);
    EXPECT_NE(connection.NoInternetPanel->scale(), (Vec2{1, 1}));  // it is closing
    connection.CloseNoInternetConnectionPanel();
    step(20);
    // The later callback has replaced the earlier one. Closing was asked for twice, by the back
    // key and by the call, but the callback ran once.
    EXPECT_EQ(told, "second ");
    EXPECT_FALSE(connection.isOpen || connection.Canvas->active());
}

TEST_F(CorePopups, CountsAsOfflineUntilTheStoreHasStarted) {
    EXPECT_FALSE(InternetConnection::IsInternetOff());
    Store::steer("none");
    // Without a started store the internet counts as off but also as slow, because the device
    // itself is online. With the device offline it is off and no longer slow.
    EXPECT_TRUE(InternetConnection::IsInternetOff() && IsSlowInternet());
    Device::steer("offline");
    EXPECT_TRUE(InternetConnection::IsInternetOff() && !IsSlowInternet());
}

TEST_F(CorePopups, AnActionWaitsForTheInternet) {
    copyTemplate("UI/NoInternetAction");
    auto& service = *NoInternetActionPopUp::instance;
    std::string told;
    Device::steer("offline");
    service.PerformActionIfInternet([&] { told += "needed "; }, true);
    step();
    picture("no_internet_action");
    // An action passed with true is needed online, so Enter doesn't run it. The next one is passed
    // with false and runs on Enter though the device is offline.
    service.OnButtonClick_Enter();
    service.PerformActionIfInternet([&] { told += "optional "; }, false);
    service.OnButtonClick_Enter();
    EXPECT_EQ(told, "optional ");

    service.PerformActionIfInternet([&] { told += "later "; }, true);
    service.OnButtonClick_TryAgain();
    // Trying again first hides the popup: it is still away after 60 steps, and back after 380
    // because the device has stayed offline.
    step(60);
    EXPECT_FALSE(service.InternetActionProblemPopUp->node().active());
    step(320);
    EXPECT_TRUE(service.InternetActionProblemPopUp->node().active());  // still offline
    Device::steer("online");
    service.OnButtonClick_TryAgain();
    step(120);
    // The waiting action ran once; "needed", which was dismissed earlier, didn't come back with
    // it.
    EXPECT_EQ(told, "optional later ");

    // The second question is asked before the first has its answer; each caller must get its own.
    for (int i = 0; i < 2; ++i) service.IsInternetAvailable([&](bool online) { told += online ? "yes " : "no "; });
    step(60);
    EXPECT_EQ(told, "optional later yes yes ");
}

TEST_F(CorePopups, ForgetsThePlayer) {
    Scenes::root().add("Input").attach<MyInputController>();
    Scenes::root().add("Database").attach<MyDB>();
    copyTemplate("UI/DeleteMyData");
    auto& deletion = *DeleteUserDataPop::instance;
    SPrefs::SetString(DBKeys::Login_UserID, "7");
    MyDB::SETDATA(DBKeys::GameTotalCoins, 5);
    deletion.OpenPopup();
    step(60);
    picture("delete_my_data");

    // Without a signed-in player nothing may be deleted: the 5 coins stay, and input must not
    // remain locked.
    deletion.DeleteMyData();  // signed out meanwhile
    step(120);
    EXPECT_TRUE(Input::enabled());
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5);

    SignInState::IsLoggedIn = true;
    deletion.DeleteMyData();
    // Checked with no step since the call: input is locked, the player signed out, the popup
    // closing and the save already reset, so none of this may wait for a later frame.
    EXPECT_FALSE(Input::enabled() || SignInState::IsLoggedIn || deletion.PopOpenCloseAnimInstance->isPopupOn);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800) << "a kill would bring the old game back";
    EXPECT_FALSE(SPrefs::HasKey(DBKeys::Login_UserID));
    // The user's id has moved here from Login_UserID, so the deletion can still be carried out
    // though the player is signed out. The key goes when the deletion is done.
    EXPECT_EQ(SPrefs::GetString("PendingDataDeletion"), "7");
    step(240);
    EXPECT_FALSE(SPrefs::HasKey("PendingDataDeletion"));
    EXPECT_TRUE(Input::enabled());
}

TEST_F(CorePopups, ASaveThatIsPutAsideOrCannotBeWrittenIsTold) {
    TemporaryFolder folder;
    Preferences::open(folder.path);
    Preferences::set("coins", "900");
    Preferences::close();
    // The save was closed before this, so it is complete on disk. Without the key and its spare it
    // can't be read at the next opening, which brings up the first notice.
    for (const char* file : {"/device.key", "/device.key.spare"}) std::filesystem::remove(folder.path + file);
    Preferences::open(folder.path);
    copyTemplate("Services/SaveNotices");
    auto shown = [](const char* text) { return !script::things(std::string("\"") + text).empty(); };

    enter("Gameplay");
    step(40);
    picture("save_put_aside");
    EXPECT_TRUE(shown("could not be read"));
    EXPECT_TRUE(timeHeld());
    // The checked at(0) makes the test fail if there is no OK button, instead of reading past the
    // end. Confirming the notice also has to release the time it holds.
    Input::press(script::things("\"OK").at(0).at);
    Input::release();
    step(40);
    EXPECT_FALSE(shown("could not be read") || timeHeld());

    Preferences::writingFailed();
    step(40);
    picture("save_without_room");
    EXPECT_TRUE(shown("Storage is full"));
    // Closed before the temporary folder, in which these preferences live, goes out of scope.
    Preferences::close();
}

TEST_F(CorePopups, WhatWasAllowedWhileTheGameWasClosedIsPaid) {
    steer("device", "api 34");
    steer("device", "succeed");
    copyTemplate("FirstScreenObjects/Database", &Scenes::lasting());
    auto& prompt = copyTemplate("UI/NotificationPrompt")->need<NotificationPopupController>();
    SPrefs::SetInt(DBKeys::Notification, 0);
    SPrefs::SetInt(DBKeys::NotificationAllowedLevel, 24);
    step();
    EXPECT_FALSE(prompt.isOwed());
    Device::ask(std::string(notificationPermission));
    step(60);
    EXPECT_TRUE(prompt.isOwed());
    // Only the difference counts, so the test doesn't depend on how many diamonds a new game has.
    const int before = SPrefs::GetInt(DBKeys::GameTotalDiamonds);
    // Opening is enough to be paid, with no button pressed. It also sets Notification from 0 to 1,
    // after which nothing is owed and the 50 diamonds can't be claimed again this way.
    prompt.InitialPanelOpenCall([] {});
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), before + 50);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::Notification), 1);
    EXPECT_FALSE(prompt.isOwed());
}
