// All events and days' gifts whose values begin afresh with each run, whatever they are, and the player's own games.
#include "accounts/runs.h"

#include "accounts/accounts_fixture.h"
#include "accounts/cloud_save.h"
#include "accounts/ledger.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/time/event_schedule.h"
#include "events/event_definition.h"

namespace {

using Save = LoginServerReadWriteController;

struct AllRuns : WithAccounts {
    AllRuns() {
        startServices();
        setDay(DateTime::of(2026, 3, 11, 10));
        for (const std::string& cycle : cycles()) PastRuns(cycle, [] { return false; });  // no board is open
    }
    static void setDay(DateTime now) { steerDeviceClock(now.unixSeconds() * 1'000'000); }

    static std::vector<const SavedKey*> rows() {
        std::vector<const SavedKey*> all;
        for (const SavedKey& it : SavedKey::all())
            if (!it.cycle.empty() && !it.isOwnGame) all.push_back(&it);
        return all;
    }
    // All that the present runs may hold, and by these numbers.
    static void fill(int number) {
        for (const SavedKey* it : rows()) {
            const DateTime begin = EventSchedule::beginOfRun(it->cycle);
            if (it->type == SavedKey::date)
                it->save(begin.year() * 10000 + begin.month() * 100 + begin.day());
            else if (it->tellsDay())
                it->save((begin + TimeSpan::hours(it->type == SavedKey::end ? 24 : 1)).text());
            else if (it->type == SavedKey::number)
                it->save(number);
            else
                it->save(it->type == SavedKey::flag ? Json(true)
                                                    : Json("{\"CapCounter\":" + std::to_string(number) + "}"));
        }
    }
    static std::map<std::string, Json> present() {
        std::map<std::string, Json> values;
        for (const SavedKey* it : rows()) values[it->key] = it->saved();
        return values;
    }
    static std::set<std::string> cycles() {
        std::set<std::string> all;
        for (const SavedKey* it : rows()) all.insert(it->cycle);
        return all;
    }
    // By their cycles: what the first of so many runs that are over holds of it.
    static void expectInTheLastRun(int number, int count = 1) {
        for (const std::string& cycle : cycles()) {
            int runs = 0;
            PastRuns{cycle}.each([&] {
                if (++runs > 1) return;
                for (const SavedKey* it : rows())
                    if (it->cycle == cycle && it->type == SavedKey::number) EXPECT_EQ(it->saved(), number) << it->key;
            });
            EXPECT_EQ(runs, count) << cycle;
        }
    }
    static void expectIn(const std::set<std::string>& cycles, int number) {
        for (const SavedKey* it : rows())
            if (it->type == SavedKey::number && cycles.contains(it->cycle)) EXPECT_EQ(it->saved(), number) << it->key;
    }
    static void expectNow(int number) { expectIn(cycles(), number); }

    // ---------------------------------------------------------------- All rows, whatever they are

    // None, or one that is there and says nothing yet, or more.
    static void leave(const SavedKey& it, int state) {
        const DateTime begin = it.cycle.empty() ? DateTime::of(2026, 3, 11) : EventSchedule::beginOfRun(it.cycle);
        if (state == 0)
            SPrefs::DeleteKey(it.key);
        else if (it.type == SavedKey::number)
            SPrefs::SetInt(it.key, state - 1);
        else if (it.type == SavedKey::flag)
            SPrefs::SetBool(it.key, state > 1);
        else if (it.type == SavedKey::date)
            it.save(begin.year() * 10000 + begin.month() * 100 + begin.day());
        else  // a countdown that still runs
            SPrefs::SetString(
                it.key,
                state == 1 ? "" : (begin + TimeSpan::hours(state + (it.kind == SavedKey::time ? 10 : 0))).text());
    }
    // But for what is never less than it was, and for what the map draws anew.
    static std::vector<const SavedKey*> changing() {
        std::vector<const SavedKey*> all;
        for (const SavedKey& it : SavedKey::all())
            if (it.kind != SavedKey::most && it.kind != SavedKey::list && it.key != DBKeys::KeysOfLevels)
                all.push_back(&it);
        return all;
    }

    // ---------------------------------------------------------------- Two devices
    void take(const char* device) {
        Preferences::open(folder.path + "/" + device);
        if (!SPrefs::HasKey(DBKeys::IsFreshGameInstalled)) MyDB::ResetDatabase();
        SPrefs::SetString(DBKeys::Login_UserID, "7");
        SPrefs::SetString("Google", "maya");
        SignInState::IsLoggedIn = true;
        Runs::save(Ledger::update());  // what this process has seen was the other device's
        Runs::goOn();
    }
    void sync() {
        EXPECT_TRUE(answerOf(Save::ReadAllDataFromServer()));
        EXPECT_TRUE(answerOf(Save::WriteAllDataToServer()));
    }
};

}  // namespace

TEST_F(AllRuns, AnotherDateOpensOtherRunsAndTheRightOneFindsItsOwnAsTheyWere) {
    Runs::goOn();
    fill(7);
    const auto left = present();
    for (double days : {40., -40., 365., -1.}) {
        setDay(DateTime::of(2026, 3, 11, 10) + TimeSpan::days(days));
        Runs::goOn();
        if (days != -1)
            for (auto& [key, value] : present()) EXPECT_TRUE(value.is_null()) << key << " after " << days;
        setDay(DateTime::of(2026, 3, 11, 12));
        Runs::goOn();
        EXPECT_EQ(present(), left) << "after " << days;
    }
}

TEST_F(AllRuns, AfterAnUpdateADeviceHasWhatTheNewerOneHadToldIt) {
    constexpr const char* ticket = "DishHarvestTickets_gem";
    take("phone");
    SPrefs::SetInt(ticket, 1);
    sync();
    take("tablet");
    sync();
    SPrefs::DeleteKey(ticket);  // an older game doesn't know it
    SPrefs::DeleteKey(Ledger::knownKey);
    for (const char* device : {"phone", "tablet", "phone"}) {
        take(device);
        sync();
        EXPECT_EQ(SPrefs::GetInt(ticket), 1) << device;
    }
}

// What is gone stays gone, and a 0 that is there stays there: features ask whether a value is in the save.
TEST_F(AllRuns, ADeviceAloneIsChangedByNothingThatTheCloudSays) {
    take("phone");
    for (int state : {3, 1, 0, 2, 0, 1, 3}) {
        std::map<const SavedKey*, std::pair<bool, Json>> left;
        for (const SavedKey* it : changing()) leave(*it, state);
        for (const SavedKey* it : changing()) left[it] = {SPrefs::HasKey(it->key), it->saved()};
        for (int twice = 0; twice < 2; ++twice) sync();
        for (auto& [it, value] : left)
            EXPECT_EQ(value, std::pair(SPrefs::HasKey(it->key), it->saved())) << it->key << " in state " << state;
    }
}

// Each of them has changed everything without a network; the one that comes back first may be either.
struct TwoDevices : AllRuns, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(, TwoDevices, testing::Values(0, 1));
TEST_P(TwoDevices, EndAlikeWithNoLessThanEitherHad) {
    auto leaveAll = [this](const char* device, int state) {
        take(device);
        for (const SavedKey* it : changing()) leave(*it, state);
    };
    for (const SavedKey& it : SavedKey::all())
        if (it.isOwnGame) PastRuns(it.cycle, [] { return false; });
    leaveAll("phone", 2);
    sync();
    take("tablet");
    sync();
    leaveAll("phone", 5);
    leaveAll("tablet", 4);
    std::map<std::string, Json> ends[2];
    for (int meeting = GetParam(); meeting < 6; ++meeting) {
        take(meeting % 2 ? "phone" : "tablet");
        sync();
        for (const SavedKey* it : changing()) ends[meeting % 2][it->key] = it->saved();
    }
    for (const SavedKey* it : changing()) {
        EXPECT_EQ(ends[0][it->key], ends[1][it->key]) << it->key;
        if (it->kind == SavedKey::balance) EXPECT_GE(ends[0][it->key], 4) << it->key;
    }
}

// The phone goes on without a network, while the tablet begins many runs.
TEST_F(AllRuns, WhatEachDeviceHasWonInItsRunIsThereOnBoth) {
    take("phone");
    fill(5);
    sync();
    take("tablet");
    sync();
    expectNow(5);
    for (int month = 4; month < 11; ++month) {
        setDay(DateTime::of(2026, month, 20, 10));
        Runs::goOn();
        fill(3);
        sync();
    }

    setDay(DateTime::of(2026, 3, 11, 20));
    take("phone");
    fill(9);
    setDay(DateTime::of(2026, 10, 20, 12));
    Runs::goOn();
    sync();
    expectNow(3);
    expectInTheLastRun(9, 5);
    take("tablet");
    sync();
    expectNow(3);
    expectInTheLastRun(9, 5);
}

// It knows of no drawers, and moves only its own values on.
TEST_F(AllRuns, AnOlderGameOnTheOtherDeviceTakesNothing) {
    take("phone");
    fill(5);
    sync();
    const std::string document = "SaveUserDataRoot/7/Data/GlobalData";
    setDay(DateTime::of(2026, 4, 20, 10));
    take("tablet");
    fill(3);
    Json older = fieldsOf(document);
    for (const SavedKey* it : rows()) older[it->key] = it->saved();
    put(document, older);

    take("phone");
    for (int twice = 0; twice < 2; ++twice) sync();  // the first writes into the ledger what is heard at the second
    expectNow(3);
    expectInTheLastRun(5);
}

// A duel on each, begun without a network: each pays on either, one after the other.
TEST_F(AllRuns, TwoDevicesGamesStandSideBySide) {
    auto begin = [this](const char* device, int hour) {
        setDay(DateTime::of(2026, 3, 25, hour));
        take(device);
        Runs::begin("LightningClashEvent", GameUtilities::Now());
        const int64_t now = GameUtilities::Now().ticks;
        SPrefs::SetString(DBKeys::LightningClashDataKey, jsonText({{"StartDate", now}, {"End30MinTime", now}}));
        SPrefs::SetInt(DBKeys::LightningClashScore, hour);
    };
    PastRuns("LightningClashEvent", [] { return SPrefs::HasKey(DBKeys::LightningClashDataKey); });
    for (const char* device : {"phone", "tablet"}) {
        take(device);
        sync();
    }
    begin("phone", 10);
    begin("tablet", 11);
    for (const char* device : {"phone", "tablet", "phone"}) {
        take(device);
        sync();
    }
    for (const char* device : {"phone", "tablet"}) {
        take(device);
        std::set<int> seen;
        for (int game = 0; game < 2; ++game) {
            seen.insert(SPrefs::GetInt(DBKeys::LightningClashScore));
            SPrefs::DeleteKey(DBKeys::LightningClashDataKey);
            Runs::goOn();
        }
        EXPECT_EQ(seen, (std::set{10, 11})) << device;
    }
}

// The tablet has shown the results, and closed them, before it hears what the phone has won on the last evening.
TEST_F(AllRuns, AContestThatAnotherDeviceHasClosedStaysOpenForWhatIsYetToCome) {
    std::vector<const SavedKey*> records;
    for (const SavedKey* it : rows())
        if (const EventParts* event = EventDefinition::find(it->cycle); event && event->awaitsPlayer)
            if (it->kind == SavedKey::record) records.push_back(it);
    EXPECT_GE(records.size(), 6u);
    take("phone");
    fill(5);
    sync();
    take("tablet");
    sync();
    for (const SavedKey* record : records) SPrefs::DeleteKey(record->key);
    sync();
    take("phone");
    fill(6);
    sync();
    take("tablet");
    sync();
    for (const SavedKey* record : records) EXPECT_TRUE(SPrefs::HasKey(record->key)) << record->key;
}

// Both have seen the last race end before the phone wins one level in the next.
TEST_F(AllRuns, ARaceThatHasEndedOnBothTakesNothingFromTheNext) {
    take("phone");
    fill(5);
    sync();
    take("tablet");
    sync();
    for (const char* device : {"tablet", "phone"}) {
        take(device);
        MyDB::Count("CarRacesEnded");
        SPrefs::SetInt(DBKeys::CarRaceScore, 0);
    }
    MyDB::Count(DBKeys::CarRaceScore);
    sync();
    take("tablet");
    sync();
    EXPECT_EQ(SPrefs::GetInt(DBKeys::CarRaceScore), 1);
}

// The player has seen the last contests' end on the phone, and has played on in the next ones.
TEST_F(AllRuns, AContestThatWaitsOnTheTabletGivesWayToTheNext) {
    std::set<std::string> contests;
    auto await = [&](const SavedKey& record) {
        PastRuns(record.cycle, [&record] { return SPrefs::HasKey(record.key); });
        contests.insert(record.cycle);
    };
    for (const SavedKey* it : rows())
        if (const EventParts* event = EventDefinition::find(it->cycle); event && event->awaitsPlayer)
            if (it->kind == SavedKey::record) await(*it);
    take("phone");
    fill(5);
    sync();
    take("tablet");
    sync();
    setDay(DateTime::of(2026, 4, 20, 10));
    take("phone");
    expectIn(contests, 5);
    for (const SavedKey* it : rows())
        if (contests.contains(it->cycle) && it->kind != SavedKey::most)
            it->save(it->type == SavedKey::number ? Json(0) : Json());
    Runs::goOn();
    fill(1);
    sync();
    take("tablet");
    expectIn(contests, 5);
    sync();
    Runs::goOn();
    expectIn(contests, 1);
    sync();
    take("phone");
    sync();
    expectIn(contests, 1);
}
