// What the game tells its makers, the reminders it leaves with the device, and what it finds out about that.
#include <gtest/gtest.h>

#include <fstream>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/cloud_start.h"
#include "core/services/country.h"
#include "core/services/crash_reports.h"
#include "core/services/notifications.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/doors/preferences.h"
#include "platform/doors/stand_in.h"
#include "shell/notices/device_adapters.h"
#include "shell/widgets/in_out_popup.h"
#include "shell/widgets/setting_switches.h"
#include "steps.h"
#include "temporary_folder.h"

namespace {

struct CoreServices : testing::Test {
    TemporaryFolder folder;
    CoreServices() {
        Preferences::open(folder.path);
        FirebaseCommonInitilizer::IsFirebaseInitialized = true;
    }
    std::string reports() const {
        std::ifstream file(folder.path + "/reports.txt");
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

}  // namespace

TEST_F(CoreServices, LevelsAndFirstStepsAreTold) {
    copyTemplate("FirstScreenObjects/AnalyticsManager");
    AnalyticsEvents::Instance->LogEvent_LevelEntry(3, 7, 2);
    AnalyticsManager::instance->OnLogEvent("Shop", {"", " "});
    AnalyticsManager::instance->OnLogEvent("Shop", {"a", "", "b"});
    steer("device", "offline");
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(18);
    EXPECT_FALSE(SPrefs::HasKey("Step_018"));
    steer("device", "online");
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(18);
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(18);
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36, 2);
    EXPECT_EQ(reports(), "event LS_T_03_L_007_02\nevent Shop_a_b\nevent Step_018\nevent Sub_Step_036_02\n");
}

TEST_F(CoreServices, SurvivedFailuresAreToldWithWhatLedToThem) {
    copyTemplate("Services/CrashReports");
    logWarning("not worth telling");
    guarded("the oven", [] { throw std::runtime_error("no plate"); });
    CrashlyticsInitializer::ReportCustomKeyException(CrashlyticsInitializer::CustomKey::TruckSpec, "level 3");
    steer("device", "offline");
    guarded("the stove", [] { throw std::runtime_error("unheard"); });
    std::string told = reports();
    EXPECT_NE(told.find("note Error : the oven: no plate"), told.npos);
    EXPECT_NE(told.find("failure Error : no plate"), told.npos);
    EXPECT_NE(told.find("CurrentScene: "), told.npos);
    EXPECT_EQ(told.find("not worth"), told.npos);
    EXPECT_EQ(told.find("unheard"), told.npos);
}

TEST_F(CoreServices, RemindersArePlannedOnceAndAnewAfterATap) {
    const int64_t day = 86'400'000'000;
    steer("device", "api 32");
    steerDeviceClock(100 * day);
    auto start = [] {
        if (auto& old = LocalNotificationManager::Instance) old->node().destroy();
        step(2);
        copyTemplate("Services/Notifications");
        step(2);
        return std::ref(*LocalNotificationManager::Instance);
    };
    auto dayOf = [](LocalNotificationID reminder) {
        const auto all = Notifications::scheduled();
        return std::ranges::find(all, int(reminder), &Notification::id)->at / 86'400'000'000;
    };
    auto first = [&] { return dayOf(LocalNotificationID::After_Day1_Free_Reward_Available); };
    constexpr int aThousandYears = 365'000;
    LocalNotificationManager* manager = &start().get();
    for (auto promise : {LocalNotificationID::After_Day2_Free_Spin, LocalNotificationID::After_Day2_New_Event,
                         LocalNotificationID::After_Day30_Life_Request})
        EXPECT_GT(dayOf(promise), aThousandYears) << "a newcomer has neither the wheel nor events nor friends";
    EXPECT_EQ(first(), 101);
    EXPECT_FALSE(manager->Has7ClaimAvailable());

    steerDeviceClock(103 * day);
    manager = &start().get();
    EXPECT_EQ(first(), 101) << "an ordinary start leaves the plan alone";
    SPrefs::SetInt("LastHighestLevelUnlocked", 12);
    manager->onFocus(false);
    EXPECT_EQ(dayOf(LocalNotificationID::After_Day2_Free_Spin), 105);

    steer("notifications", "tap After_Day7_Special_Offer");
    manager = &start().get();
    EXPECT_EQ(first(), 104);
    EXPECT_EQ(manager->localNotificationID, LocalNotificationID::After_Day7_Special_Offer);
    EXPECT_TRUE(manager->Has7ClaimAvailable());
    steer("notifications", "tap After_Day2_Free_Spin");
    manager = &start().get();
    EXPECT_TRUE(manager->Has7ClaimAvailable()) << "another one does not take the offer away";
    manager->SetClaimed7DaysRewards();
    EXPECT_FALSE(manager->Has7ClaimAvailable());
}

TEST_F(CoreServices, WithNoticesOffNoReminderComes) {
    steer("device", "api 32");
    copyTemplate("Services/Notifications");
    step(2);
    auto& switches = addSettingSwitches(Scenes::root(), {});
    EXPECT_FALSE(Notifications::scheduled().empty());
    switches.ChangeNotification();
    EXPECT_TRUE(Notifications::scheduled().empty());
    LocalNotificationManager::Instance->CreateAndAssignNotificationForFuture();
    EXPECT_TRUE(Notifications::scheduled().empty()) << "nor after the next start";
    switches.ChangeNotification();
    EXPECT_FALSE(Notifications::scheduled().empty());
}

TEST_F(CoreServices, ThePlayerIsAskedForNotificationsFromLevelElevenOn) {
    copyTemplate("Services/Notifications");
    step(2);
    auto& manager = *LocalNotificationManager::Instance;
    EXPECT_TRUE(Notifications::scheduled().empty());
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 10);
    EXPECT_FALSE(manager.OpenNotificationAllowance());
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 11);
    EXPECT_TRUE(manager.OpenNotificationAllowance());
}

TEST_F(CoreServices, TheStoresMoneyTellsTheCountry) {
    struct Case {
        const char *device, *stored, *known, *region;
        bool tier1;
    } cases[] = {{"offline", "India", "", "", false},
                 {"language en-GB", "United Kingdom", "United Kingdom", "GB", false},
                 {"language de-DE", "Germany", "Germany", "DE", true}};
    for (auto& [device, stored, known, region, tier1] : cases) {
        for (const char* key : {DBKeys::Country, DBKeys::TwoLetterISORegionName, DBKeys::IsTier1Country})
            SPrefs::DeleteKey(key);
        steer("device", "online");
        steer("device", device);
        if (GeoCountry::THIS) GeoCountry::THIS->node().destroy();
        step(2);
        copyTemplate("Services/Country");
        step(180);
        EXPECT_EQ(SPrefs::GetString(DBKeys::Country), stored);
        EXPECT_EQ(GeoCountry::THIS->CountryName, known);
        EXPECT_EQ(SPrefs::GetString(DBKeys::TwoLetterISORegionName), region);
        EXPECT_EQ(SPrefs::GetBool(DBKeys::IsTier1Country), tier1);
    }
}

TEST_F(CoreServices, ADownloadWaitsForRoom) {
    copyTemplate("Services/StorageCheck");
    auto& detector = *DeviceSpaceFullDetector::Instance;
    Node& popup = DeviceSpaceFullPopupUI::Instance->popUpDetector->node();
    int downloads = 0;
    auto ask = [&](double megabytes) {
        detector.CheckDeviceSpaceFull(megabytes, [&](bool full) { downloads += !full; });
    };
    steer("device", "storage 50");
    ask(49.5);
    EXPECT_EQ(downloads, 1);
    ask(50);
    EXPECT_EQ(downloads, 1);
    EXPECT_TRUE(popup.active());
    DeviceSpaceFullPopupUI::Instance->OnClosePopUpAndCheckForDeviceSpace();
    EXPECT_TRUE(popup.active());
    steer("device", "storage 51");
    DeviceSpaceFullPopupUI::Instance->OnClosePopUpAndCheckForDeviceSpace();
    EXPECT_EQ(downloads, 2);
    EXPECT_FALSE(popup.active());
}

TEST_F(CoreServices, ASmallMemoryGetsSimplerGraphics) {
    for (auto& [memory, quality] : {std::pair("memory 2049", 2), std::pair("memory 2048", 0)}) {
        steer("device", memory);
        copyTemplate("Services/Graphics");
        step(2);
        EXPECT_EQ(Device::quality(), quality);
    }
}
