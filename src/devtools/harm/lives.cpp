#include "devtools/harm/lives.h"

#include <random>
#include <sstream>

#include "devtools/harm/after_life.h"
#include "devtools/harm/prizes.h"
#include "devtools/harm/teammates.h"
#include "devtools/script/play.h"

namespace harm {

// What a device and its services do for a day, and how it ends.
struct Mood {
    const char *comes, *goes;
};
static constexpr Mood moods[] = {
    {"device offline", "device online"}, {"device storage 5", "device storage 8000"},
    {"device iphone", "device android"}, {"store fail", "store ask"},
    {"store late 8", "store late 0"},    {"store slow 30", "store slow 0"},
    {"ads none", "ads ready"},           {"ads late 12", "ads late 0"},
    {"cloud fail", "cloud ready"},       {"cloud late 3", "cloud ready"},
    {"cloud late 8", "cloud ready"},     {"device memory 900", "device memory 4096"},
    {"device api 24", "device api 34"},  {"device tablet", "device phone"},
    {"sign-in fail", "sign-in ask"},
};
// In pixels: telephones from an old one to a very long one, a tablet, and what can be unfolded while it is played.
static constexpr const char* screens[] = {"1136 640", "1024 768", "1600 720", "640 360", "2100 900", "1280 1100"};

static std::string lifeOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    auto oneIn = [&from](int times) { return from(1, times) == 1; };
    std::ostringstream life;
    const int month = from(1, 12);
    int year = 2026;
    auto setClock = [&] {
        life << "clock " << year << "-" << month << "-" << from(1, 31) << "T" << from(0, 23) << ":00:00Z\n";
    };
    setClock();
    auto takeScreen = [&] { life << "screen " << screens[from(0, std::ssize(screens) - 1)] << "\n"; };
    life << "seed " << seed << "\n";
    if (oneIn(3)) takeScreen();
    bool speaksEnglish = true;  // as 'live' does
    if (!oneIn(4)) {
        life << "reach " << (oneIn(8) ? "end" : std::to_string(from(2, oneIn(2) ? 60 : 800)));
        life << (oneIn(2) ? " upgraded\n" : "\n");
        speaksEnglish = !oneIn(4);
        if (!speaksEnglish) life << "save FirstMulti int 1\nsave MultiLagSelect int " << from(1, 31) << "\n";
        if (oneIn(2)) {
            life << "world 60 6\nsigned-in Maya\n";
            if (oneIn(2)) life << "in-team 900001\n";
        }
    }
    bool isOpen = false;  // the game sleeps overnight
    const bool travelsDaily = oneIn(8);
    for (int day = from(2, 5); day > 0; --day) {
        const Mood& mood = moods[from(0, std::ssize(moods) - 1)];
        const bool isMoody = oneIn(2), setsClock = oneIn(6);
        if (isMoody) life << mood.comes << "\n";
        if (setsClock) life << "device time manual\n", setClock();  // by hand, on or back
        const bool isWrongYear = oneIn(8);                          // by itself
        if (isWrongYear) life << "clock " << (oneIn(2) ? 2025 : 2027) << "-" << month << "-12T12:00:00Z\n";
        if (travelsDaily || oneIn(4)) life << "zone " << from(-10, 13) << "\n";  // after a flight
        if (!isOpen) life << "start\n";
        for (int sitting = from(1, 2); sitting > 0; --sitting) {
            if (speaksEnglish && oneIn(3))
                life << "live " << from(2, 12) << " sharp\n";
            else
                life << "monkey " << from(5, 600) << " " << from(1, 1'000'000) << " sharp\n";
            if (oneIn(3)) life << "sleep " << from(0, 23) << "\n";
            if (oneIn(8)) takeScreen();
        }
        if (isMoody) life << mood.goes << "\n";
        if (setsClock) life << "device time automatic\n";
        isOpen = oneIn(3);
        if (!isOpen) life << (oneIn(4) ? "stop\n" : "kill\n");
        const bool isForgotten = oneIn(12);  // in a drawer
        year += isForgotten;
        if (isWrongYear || isForgotten) setClock();
        if (isOpen || oneIn(2)) life << "sleep " << from(0, 23) << "\n";
    }
    if (!isOpen) life << "start\n";
    life << "monkey 20 1\n";  // there is still a way home
    return life.str();
}

// Two devices of one account lie open on the map, with whatever panel the player has left there, after days of claims,
// purchases, slow clouds and lost networks, and of playing on without the account. Once they have rested, each shows
// what a fresh start shows.
static std::string devicesOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    constexpr const char* devices[] = {"player phone\n", "player tablet\n"};
    // But for what the next start pays by itself; the help after a lost level; a place that was last seen here; and the
    // names of events, for which the next map may have room.
    const std::string besides =
        " #FreeRewards #DailyReward #DishHarvest #SeasonPass #WeeklyHuntEvent #Inbox #Counter #Lives #HelpSign"
        " #KeyLeagueEvent #DailyTasks #FoodRushEvent #Name\n";
    const std::string look = "settle\nbare\nwait 12\nsettle\nbare\nwait 2\nlooks map" + besides +
                             "until 30 tap #PlayNext\nuntil 5 tap #Upgrades\nuntil 5 see \"Done\"\nwait 3\n" +
                             "looks upgrades" + besides;
    std::ostringstream days;
    const bool isEvening = from(0, 1);  // midnight comes while both play
    days << "clock 2026-" << from(1, 12) << "-" << from(1, 31) << "T"
         << (isEvening ? "23:5" + std::to_string(from(0, 8)) : std::to_string(from(0, 20)) + ":00") << ":00Z\nseed "
         << seed << "\n";
    const int level = from(8, from(0, 1) ? 60 : 300);
    for (const char* device : devices) {
        days << device << "signed-in Ann\nstore succeed\nreach " << level << "\nstart bare-map\n";
        if (device == devices[0]) days << "wait 5\n";
    }
    constexpr const char* troubles[] = {"", "cloud late 1\n", "cloud late 2\n", "device offline\n"};
    constexpr const char* allWell = "cloud ready\ndevice online\n";
    constexpr const char* deeds[] = {
        "until 9 tap #ShopButton\nuntil 9 tap \"$0.99\"\nwait 2\n",
        "until 9 tap #SettingsButton\nuntil 9 tap \"Sign out\"\nuntil 9 tap #SignOutOfGoogle\nwait 5\nlive 2\nbare\n"
        "until 9 tap #SettingsButton\nuntil 9 tap \"Save progress\"\nuntil 9 tap #SignInWithGoogle\n"
        "until 9 tap \"Ann\"\nwait 5\n"};
    if (level >= 20 && from(0, 1))
        days << "until 9 tap #SeasonPass\nuntil 9 tap #Pass_TZSP\nuntil 9 tap #ActivatePass\n"
                "until 9 tap #Buy_brisolo.pass.TZSP\nwait 2\n";
    for (int turn = from(4, 8); turn > 0; --turn) {
        days << devices[from(0, 1)] << allWell << troubles[from(0, std::ssize(troubles) - 1)];
        days << "live " << from(1, 4) << " sharp\n";
        if (from(0, 2) == 0) days << allWell << "live 1\nbare\n" << deeds[from(0, std::ssize(deeds) - 1)];
        if (from(0, 1)) days << "wait " << from(1, 20) << "\n";
        if (from(0, 3) == 0)
            days << devices[0] << "pause on\n"
                 << devices[1] << "sleep " << from(8, 20) << "\n"
                 << devices[0] << "pause off\n";
    }
    for (const char* device : devices) days << device << allWell;
    constexpr const char* panels[] = {"ShopButton", "Teams", "Friends", "Leaderboard", "SettingsButton", "PlayNext"};
    for (const char* device : devices)
        days << device << "live 1\nbare\nuntil 30 tap #" << panels[from(0, std::ssize(panels) - 1)] << "\n";
    days << "wait 400\n";
    for (const char* device : devices) days << device << look << "stop\nstart map\nsettle\n" << look;
    return days.str();
}

// The player takes now the phone, now the tablet. The other one lies open meanwhile, with its map, a panel or a level,
// is in a tunnel or sleeps, and is then played on from what it still shows. It soon has all that was won, and no game
// loses a point.
static std::string turnsOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    constexpr const char *devices[] = {"player phone\n", "player tablet\n"},
                         *rests[][2] = {{"", ""},
                                        {"device offline\n", "device online\n"},
                                        {"cloud late 2\n", "cloud ready\n"},
                                        {"asleep\n", "awake\n"}};
    std::ostringstream days;
    days << "clock 2026-" << from(1, 12) << "-" << from(1, 28) << "T" << from(6, 17) << ":00:00Z\nseed " << seed
         << "\n";
    const std::string level = from(0, 5) ? std::to_string(from(30, 300)) : "end";
    const bool isInTeam = from(0, 1);
    if (isInTeam) days << "world 60 6\n";
    for (const char* device : devices)
        days << device << "signed-in Ann\n"
             << (isInTeam ? "in-team 900001\n" : "") << "store succeed\nreach " << level << " upgraded\n"
             << "save DishHarvestFirstTimePlay int 1\nstart bare-map\nwait 6\n";
    for (int turn = 0; turn < 8; ++turn) {
        const char *left = devices[turn % 2], *taken = devices[(turn + 1) % 2];
        const auto& rest = rests[from(0, std::ssize(rests) - 1)];
        const bool isBusy = from(0, 3) == 0;  // in a level, or wherever a minute has led
        days << left << (isBusy ? "live 1 sharp\n" : "settle\nbare\n");
        const bool isMorning = !isBusy && from(0, 3) == 0;  // what opens by itself then stays open
        if (isMorning)
            days << "pause on\n"
                 << taken << "live 1\nsettle\nbare\nsleep " << from(6, 10) << "\n"
                 << left << "pause off\nwait 15\n";
        const bool isOpen = !isBusy && !isMorning && from(0, 3);
        if (isOpen) days << "until 20 look-into " << from(0, 99) << "\n";
        days << rest[0] << taken << "live " << from(1, 3) << "\nwait 4\nclimbs\nholds turn" << turn << "\n"
             << left << rest[1];
        if (!isBusy && from(0, 1))  // what is open may pay at once, and first shows how it has come to what is so now
            isOpen ? days << "wait 10\nis-true\n" : days << "wait 6\nholds turn" << turn << "\n";
        days << (isBusy ? "live 1\n" : "live 1 sharp\n") << "climbs\n";  // a level that is under way hears nothing
    }
    for (const char* device : devices) days << device << "live 1\n";
    for (const char* word : {"wait 6\n", "holds end\n"})
        for (const char* device : devices) days << device << "settle\nbare\n" << word;
    return days.str();
}

// Two devices without a network claim and buy the same things. Once they have heard of each other, it has counted once.
// In the first half of a month: later it would be two baskets of plates, and twice as many dice.
static std::string twinsOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    constexpr const char* devices[] = {"player phone\n", "player tablet\n"};
    std::ostringstream day;
    day << "clock 2026-" << from(1, 12) << "-" << from(1, 15) << "T10:00:00Z\n";
    const int level = from(8, from(0, 1) ? 60 : 300), minutes = from(2, 4);  // too few to win one
    for (const char* device : devices)
        day << device << "seed " << seed << "\nsigned-in Ann\nreach " << level
            << "\nsave LifeStorage int 0\nsave GameTotalCoins int 60000\n"
            << "start map\nwait 5\nstop\n";
    for (const char* device : devices) day << device << "start\nwait 6\nstop\n";
    std::string earned;
    for (const char* key :
         {"seasonPassCollectedKeyCountTZSP", "HarvestCurrentProgress", "WeaklyHuntCurrentProgress", "DailyTaskKeyDish",
          "DailyTaskKeyTips", "DailyTaskKeyAnyBooster", "DailyTaskKeyCustomerServe", "MysteryBoxKeyCount"})
        if (from(0, 1)) earned += std::string("change ") + key + " int 200\n";
    for (const char* device : devices)
        day << device << earned << "device offline\nstart map\nlive " << minutes << " sharp\nowns all\nstop\n";
    for (const char* device : devices) day << device << "device online\nstart\nwait 8\n";
    for (const char* device : devices) day << device << "wait 8\nowns all\n";
    return day.str();
}

// A new month has begun. The phone has played, claimed and bought in it before the tablet, which was left in a level a
// month or a year ago, begins it, at times without a network or before the cloud has answered. What has begun by itself
// changes nothing: both have what the phone had.
static std::string beginnersOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    constexpr const char *phone = "player phone\n", *tablet = "player tablet\n";
    std::ostringstream days;
    const int month = from(1, 11), day = from(1, 28), level = from(12, from(0, 1) ? 90 : 300);
    days << "clock 2026-" << month << "-" << day << "T10:00:00Z\n";
    for (const char* device : {phone, tablet})
        days << device << "seed " << seed << "\nsigned-in Ann\nstore succeed\nreach " << level << " upgraded\n"
             << "start map\nlive 2\nwait 8\nstop\n";
    days << phone << "change ChefFortuneData text {\"CapCounter\":3,\"ChestMainCounter\":2}\nstart\nwait 10\nstop\n"
         << tablet << "start map\nlive 2 sharp\nkill\nstart\nwait 15\nstop\nclock " << (from(0, 3) ? 2026 : 2027) << "-"
         << month + 1 << "-" << day << "T08:00:00Z\n";
    // A board that is nearly through, a chain's last cards, dice for a grand chest, and a start in all else.
    constexpr const char* played[] = {
        R"(ChefFortuneData text {"CapCounter":150,"ChestMainCounter":6,"ChestBoosterCounter":7,"ChestSpoonCounter":7,"GemBuy":true,"BoosterBuy":true})",
        R"(ChefFortuneData text {"CapCounter":9,"ChestMainCounter":2,"ChestSpoonCounter":2,"GemBuy":true})",
        "totalSaleOfferCollectedRewardCount int 4",
        "totalSpoonTreasureCollectedRewardCount int 9",
        "totalBoosterTreasureCollectedRewardCount int 9",
        "DiceSpoonCount int 200",
        "HarvestCurrentProgress int 30",
        "WeaklyHuntCurrentProgress int 15",
        "seasonPassCollectedKeyCountTZSP int 11",
        "BoosterRushCurrentCounter int 12"};
    days << phone << "start map\nlive " << from(2, 20) << "\nwait 5\nstop\n";
    for (const char* value : played)
        if (from(0, 1)) days << "change " << value << "\n";
    days << "start map\nlive " << from(2, 40) << "\nstop\n"
         << "start bare-map\nuntil 5 tap #DishHarvest\nsettle\nbare\n"  // opens by itself, and pays
         << "wait 15\nholds all\nstop\n";
    constexpr const char* troubles[] = {"", "device offline\n", "cloud late 8\n"};
    days << tablet << troubles[from(0, 2)] << "start map\nwait " << from(1, 30)
         << "\nstop\ndevice online\ncloud ready\n";
    for (const char* device : {tablet, phone, tablet}) days << device << "start\nwait 20\nholds all\nstop\n";
    return days.str();
}

// Three people share three devices, on which they sign in and out, play, buy and delete their data, while services are
// slow, the cloud fails and games are killed at any moment. In between all is quiet, and each device is looked at
// (devtools/script/people_words.cpp). On a server a device changes hands with its login, between two starts. The tablet
// may have begun with a copy of the phone's folder, and Eve, who never plays by it, connects her Facebook on anybody's
// device.
static std::string peopleOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto one = [&chance](auto& of) { return of[std::uniform_int_distribution<size_t>(0, std::size(of) - 1)(chance)]; };
    constexpr const char *devices[] = {"player phone\n", "player tablet\n", "player iphone\n"},
                         *people[] = {"Ann", "Tom", "Eve"}, *services[] = {"Google", "Google", "Apple", "Facebook"},
                         *troubles[] = {"cloud late 1\n",   "cloud late 20\n", "cloud fail\n",   "device offline\n",
                                        "sign-in late 5\n", "sign-in fail\n",  "store slow 20\n"},
                         *deeds[] = {"signs-out", "signs-out", "earns", "earns",  "buys",
                                     "chooses",   "plays",     "rests", "deletes"},
                         *start =
                             "change LastHighestLevelUnlocked int 3\nchange LastHighestLevelCompleted int 2\n"
                             "change LastHighestLevelPlayed int 2\nstart\nwait 8\n",
                         *quiet =
                             "cloud ready\ndevice online\nsign-in late 0\nsign-in succeed\nstore slow 0\n"
                             "person rests\n";
    constexpr float waits[] = {0, .1f, .3f, 1, 3, 8};
    const bool isOnServer = std::getenv("BRISOLO_TEST_SERVER"), isOperated = std::getenv("BRISOLO_TEST_OPERATOR");
    auto login = [&] { return isOnServer ? std::string("account ") + one(people) + "\n" : ""; };
    std::ostringstream days;
    days << "clock 2026-03-02T10:00:00Z\n";
    const bool isCopy = chance() % 2;
    for (const char* device : devices) {
        days << device << (device == devices[2] ? "device iphone\n" : "") << "seed " << seed
             << "\nsign-in succeed\nstore succeed\n"
             << (isCopy && device == devices[1] ? "copy-first\n" : "reach 3\n") << login() << start;
        if (isCopy && device == devices[0]) days << "person signs-in Ann Google\nwait 8\nstop\n";
    }
    if (isCopy) days << devices[0] << start;
    for (int hour = 0; hour < 6; ++hour) {
        for (int deed = 0; deed < 12; ++deed) {
            days << one(devices);
            if (chance() % 3 == 0) days << one(troubles);
            if (const std::string who = one(people); chance() % 2)
                days << "person signs-in " << who << " " << (who == people[2] ? "Google" : one(services)) << "\n";
            else if (chance() % 8 == 0)
                days << "person connects Eve\n";
            else
                days << "person " << one(deeds) << "\n";
            days << "wait " << one(waits) << "\n";
            if (chance() % 6 == 0) days << "kill\n" << login() << start;
        }
        for (const char* device : devices) days << device << quiet;
        days << "wait 30\n";  // who has begun anew is in the first level by then
        for (const char* device : devices) days << device << "person rests\n";
        if (hour % 2) {  // whatever has happened, people get in
            days << "wait 15\n";
            for (const char* device : devices) days << device << "person signs-in " << one(people) << " Google\n";
            days << "wait 30\n";
            for (const char* device : devices) days << device << "person is-in\nperson rests\n";
        }
        days << "wait 60\n";
        for (const char* device : devices) days << device << "person looks\n";
        days << "person counts\n";
        if (isOperated && hour % 2 == 0) days << (hour == 2 ? "operator restores\n" : "operator saves\n");
    }
    return days.str();
}

static Toll playEach(const char* what, std::string (*textOf)(uint32_t), uint32_t seed, int runs,
                     const script::PlayedAs& as = {}) {
    Toll toll;
    for (uint32_t run = seed; run < seed + uint32_t(runs); ++run) {
        const TemporaryPlace place;
        const std::string name = what + (" " + std::to_string(run)), text = textOf(run);
        std::istringstream lines(text);
        const bool fine = script::playScript(name, script::readScript(lines, name), place.path, {}, as).fine;
        toll.count(name, fine ? "" : "\n" + text);
    }
    return toll;
}

Toll liveAtRandom(uint32_t seed, int lives) { return playEach("life", lifeOf, seed, lives); }
Toll liveOnTwoDevices(uint32_t seed, int lives) {
    return playEach("devices", [](uint32_t run) { return run % 2 ? turnsOf(run) : devicesOf(run); }, seed, lives);
}
Toll claimOnTwoDevices(uint32_t seed, int lives) {
    static constexpr std::string (*days[])(uint32_t) = {prizesOf, twinsOf, beginnersOf, prizeOfEachPlayer,
                                                        prizeOnOldPhone};
    return playEach("twins", [](uint32_t run) { return days[run % std::size(days)](run); }, seed, lives,
                    {.signedIn = true, .onNewPhone = true});
}
Toll shareDevices(uint32_t seed, int lives) { return playEach("people", peopleOf, seed, lives); }
Toll liveInTeam(uint32_t seed, int lives) { return playEach("team", teammatesOf, seed, lives); }

}  // namespace harm
