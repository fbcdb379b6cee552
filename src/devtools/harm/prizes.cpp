/*
 * Writes the scripts in which one prize is claimed by two devices that cannot hear of each other,
 * by a guest and a signed-in player in turn, or by one player whose game is left open at the end.
 * All three builders pick an entry of one table by the seed, set the clock to a day on which it
 * can be had, and lay out its pieces in the same order: what the player does first, what the save
 * must hold, then the taps. Nothing is played here: the caller gets the text.
 */
#include "devtools/harm/prizes.h"

#include <random>
#include <sstream>

#include "core/time/date_time.h"

namespace harm {

namespace {

// An entry names only what differs from the defaults, and in the order of these fields, as
// designated initializers demand. Where taps are empty, starting the game has to bring the prize
// by itself.
struct Prize {
    int day = 1;  // of the month, from which it can be had
    const char* taps = "";
    // Lines of script that change a save while the game is stopped. Like the other pieces they end
    // with a line break, since the next command follows directly.
    std::string due{};    // what both saves hold by then
    std::string other{};  // the tablet's, for another prize of the kind
    int again = 0;        // hours after which there is one more
    int owed = 0;         // days after which the run is over, and still pays
    std::string first{};  // what the phone does before, and the tablet hears of
    int level = 62;
    bool online = false;  // it asks for a network; a contest also for its end
};

// Four keys are taken, and the grand chest is due.
const std::string fullBoard = [] {
    // Of the 24 cells, 0, 6, 12 and 18 divide by six and get type 22: these are the four keys. The
    // string must stay above the table that copies it, because objects of one file are initialized
    // from top to bottom.
    std::string cells;
    for (int cell = 0; cell < 24; ++cell)
        cells += std::string(cell ? "," : "") + R"({"amount":1,"rewardType":)" + (cell % 6 ? "0" : "22") +
                 R"(,"isClaimed":true})";
    return "change DiceEventBoardData text [" + cells + "]\n";
}();

// The argument goes into the JSON array as it is, so it has to be a list such as
// "false,true,true", which leaves the first chest to be had.
std::string chestsOfFoodRush(const std::string& collected) {
    return "change FoodRushData text {\"StartTime\":638700000000000000,\"TotalCustomerServed\":999,"
           "\"ChestCollected\":[" +
           collected + "]}\n";
}

// Who has started waits for the end.
std::string joinRace(const std::string& event) {
    return "until 5 tap #" + event + "\nuntil 5 tap \"Start\"\nuntil 9 see #Standings\nwait 3\n";
}

const Prize prizes[] = {
    // --- By the clock
    {.taps = "until 5 tap #FreeRewards\nuntil 5 tap #CollectFreeCoins\n", .again = 1},
    {.taps =
         "until 5 tap #ShopButton\nuntil 5 tap \"Boosters\"\nuntil 5 tap #OpenCandyStore\nuntil 5 tap #CollectCandy\n",
     .again = 4},
    {.again = 24},  // the day's reward, which opens by itself
    {.taps = "until 5 tap #SpinWheel\nuntil 5 tap #Spin\nwait 12\n", .again = 24},
    {.taps = "until 5 tap #ShopButton\nuntil 5 tap \"Gifts\"\nuntil 5 tap #CollectGiftOfTheDay\n", .again = 24},
    {.again = 24, .first = "until 5 tap #VipButton\nwait 2\ntap #Buy_brisolo.vip.monthly\nwait 8\nsettle\nbare\n"},

    // --- Won or paid for, and waiting on both
    {.taps = "until 5 tap #SpinWheel\nwait 16\n", .first = "stop\nchange SpinnerPendingCountPremium int 1\nstart\n"},
    {.taps = "until 5 tap #FreeRewards\nuntil 5 tap #OpenMysteryBox\nuntil 5 tap #ClaimMysteryBox\nwait 9\n",
     .first = "stop\nchange MysteryBoxKeyCount int 3\nstart\n"},

    // --- Tasks, trophies, and what comes once
    {.taps = "until 5 tap #DailyTasks\nuntil 5 tap #ClaimTask\n",
     .due = "change DailyTaskKeyKeysCollect int 3\n",
     .other = "change DailyTaskKeyTips int 100\n"},
    {.taps = "until 5 tap #DailyTasks\nrepeat 3\nuntil 5 tap #ClaimTask\nend\nuntil 15 tap \"Tap to open\"\n"
             "until 15 tap #ClaimGift\nwait 5\n",
     .due =
         "change LoadPrefab2 text AnyBoosters\nchange DailyTaskKeyKeysCollect int 3\nchange DailyTaskKeyTips int 100\n"
         "change DailyTaskKeyAnyBooster int 3\n"},
    {.taps = "until 5 tap #Achievements\nwait 2\ntap #Close\n",
     .due = "change ProgressDictKey text {\"ServeCustomers\":1200}\n",
     .other = "change ProgressDictKey text {\"ServeDishes\":2300}\n"},
    {.due = "change lastUpdateVersion text 0.1\n"},
    {.due = "change LastClickNotificationId text After_Day7_Special_Offer\n"},

    // --- What is bought once
    {.taps = "until 5 tap #Lives\nuntil 5 tap \"25\"\n", .due = "change LifeStorage int 0\n"},
    {.taps =
         "until 5 tap #ShopButton\nuntil 5 tap \"Boosters\"\nuntil 5 tap #OpenCandyStore\nuntil 5 tap #LargerJar\n"},
    {.taps = "until 5 tap #DailyTasks\nuntil 5 tap #SwapForDiamonds\nwait 3\n"},

    // --- Events that are played alone
    {.due = chestsOfFoodRush("false,true,true"), .other = chestsOfFoodRush("true,false,false")},
    {.due = "change WeaklyHuntCurrentProgress int 9000\nchange HuntKeyGiftCollectedInfos1 int 1\n"
            "change HuntKeyGiftCollectedInfos2 int 1\n",
     .other = "change WeaklyHuntCurrentProgress int 9000\nchange HuntKeyGiftCollectedInfos0 int 1\n"},
    {.taps = "until 5 tap #DishHarvest\nwait 30\n",
     .due = "change HarvestCurrentProgress int 60\n",
     .owed = 7,
     .first = "until 5 tap #DishHarvest\nuntil 9 tap #Path_gem\nuntil 5 tap #Buy_brisolo.harvest.gem\nwait 8\n"},
    {.taps = "until 9 tap #SeasonPass\nuntil 5 tap #Pass_TZSP\nwait 2\ntap #Close\n",
     .due = "change seasonPassCollectedKeyCountTZSP int 40\n",
     .owed = 31,
     .first = "until 9 tap #SeasonPass\nuntil 9 tap #Pass_TZSP\nuntil 9 tap #ActivatePass\n"
              "until 9 tap #Buy_brisolo.pass.TZSP\nwait 8\n"},
    {.day = 9, .due = "change ChefFortuneData text {\"CapCounter\":15}\n", .owed = 7},
    {.taps = "until 9 tap #EndlessTreasure\nuntil 9 tap #OpenOffer\nwait 8\n", .again = 7 * 24},
    {.day = 16,
     .due = "change PickPlateBasket text {\"Coin\":500}\nchange PickPlateBasketWon text 638712828000000000\n",
     .other = "change PickPlateBasket text {\"Coin\":300}\nchange PickPlateBasketWon text 638713828000000000\n",
     .owed = 7},
    {.day = 16,
     .taps = "until 5 tap #PickPlate\nuntil 5 tap #PlateFree\nuntil 5 tap #Plate1\nwait 5\ntap #PlateExit\n"
             "until 5 tap #PlateClaimAndExit\nuntil 5 tap #PlateClaim\nwait 5\n",
     .again = 24},
    {.day = 22, .due = fullBoard},
    {.due = "change FrozenQuestEvent text {\"frozenQuestStartTime\":638700000000000000,"
            "\"frozenQuestEventMatchStartTime\":638700000000000000,\"currentLevelStreak\":7,"
            "\"eventResultDeclareTime\":638700100000000000,\"eventResult\":true,\"randomSeed\":1}\n",
     .level = 82},
    {.taps = "until 5 tap #BuildUpArea\nuntil 5 tap #DownloadGarden\nuntil 20 see \"100%\"\nuntil 5 gone \"100%\"\n"
             "until 5 tap #BuildUpArea\nuntil 20 see #PlayGardenLevel\nwait 8\n",
     .due = "change IsCurretlyRunningBuildupEvent text Yes\nchange BuildUpEventLevel int 12\nchange BEvent_gate int 3\n"
            "change BEvent_flowers int 2\nchange BEvent_lamps int 1\nchange BEvent_tables int 1\n",
     .level = 204,
     .online = true},

    // --- Contests, which pay when they are over
    {.due = "change LikeScore int 3000\n", .owed = 7, .first = joinRace("LikeFeverEvent"), .online = true},
    {.day = 7,
     .due = "change KeyLeagueScore int 200\n",
     .owed = 7,
     .first = "until 5 tap #KeyLeagueEvent\nuntil 5 tap #Join\nuntil 5 see #Standings\nwait 3\n",
     .online = true},
    {.day = 13,
     .due = "change CarRaceScore int 15\n",
     .owed = 7,
     .first = "until 5 tap #CarRaceEvent\nuntil 5 tap \"Play\"\nwait 3\n",
     .online = true},
    {.day = 19,
     .due = "change SpringScore int 3000\n",
     .owed = 7,
     .first = joinRace("SpringSeasonEvent"),
     .online = true},
    {.day = 25,
     .taps = "until 5 tap #LightningClashEvent\nwait 1\nback\nwait 3\n",
     .due = "change LightningClashScore int 81\n",
     .first =
         "until 5 tap #LightningClashEvent\nwait 1\ntap #DuelButton\nuntil 5 gone \"Finding an opponent\"\nwait 3\n"},
};

// Nothing is padded with zeros: seven minutes past six on 9 March gives "clock 2026-3-9T6:7:00Z".
// Seconds are dropped.
std::string clockAt(DateTime now) {
    std::ostringstream line;
    line << "clock " << now.year() << "-" << now.month() << "-" << now.day() << "T" << now.hour() << ":" << now.minute()
         << ":00Z\n";
    return line.str();
}

// Before the prize can be had.
std::string returningFor(const Prize& prize, uint32_t seed) {
    // Both devices, or both players, get the same text from the same prize and seed, so whatever
    // differs between them later comes from what the script does and not from where they began.
    std::ostringstream lines;
    lines << "seed " << seed << "\nstore succeed\nreach " << prize.level
          << " upgraded\nsave GameTotalDiamonds int 900\nsave DishHarvestFirstTimePlay int 1\n"
             "save CandyBoosterStorage int 0\nsave LastAchivedPos int 4\nsave LastUpgradeCost int 200\n"
             "save lastWelcomeBackRewardDay int 99\n";
    for (const char* race : {"LikeFeverEvent", "KeyLeagueEvent", "CarRaceEvent", "SpringSeasonEvent"})
        lines << "greeted " << race << "\n";  // else it may have invited the player before they tap it
    return lines.str();
}
// Written whatever the prize is, and ahead of its due lines, which may add to it: one entry sets
// LoadPrefab2 for a third task.
constexpr const char* tasksOfToday = "change LoadPrefab0 text KeyCollect\nchange LoadPrefab1 text TipChallenge\n";

}  // namespace

std::string prizesOf(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    constexpr const char *phone = "player phone\n", *tablet = "player tablet\n";
    // Four seeds in a row share a prize and differ in what is drawn by chance: 8 to 11 all take
    // the entry at index 2. As claimOnTwoDevices hands over each fifth seed, runs 0, 5, 10, 15 and
    // 20 bring entries 0, 1, 2, 3 and 5.
    const Prize& prize = prizes[seed / 4 % std::size(prizes)];
    std::ostringstream days;
    auto setClock = [&](DateTime now) { days << clockAt(now); };
    // The latest first day in the table is 25, and up to three are added, so the 28th is the last
    // that can come out, and February has it too. An entry with a later day would break this.
    const DateTime start = DateTime::of(2026, from(1, 12), prize.day + from(0, 3), from(6, 18));
    setClock(start);
    for (const char* device : {phone, tablet})
        days << device << "signed-in Ann\n"
             << returningFor(prize, seed) << "start bare-map\n"
             << "wait 5\n"  // on the phone the day's reward is had; a wrong date would offer it on one device only
             << (device == phone ? "until 5 tap #DailyReward\nuntil 5 tap #CollectDay\nwait 5\n" : "") << "stop\n";
    if (!prize.first.empty()) days << phone << "start bare-map\n" << prize.first << "wait 8\nstop\n";
    // The phone goes first to pass on what it did alone, the tablet takes that up and adds its
    // own, and the phone then hears of the tablet. Both should part from the same state before the
    // trouble begins.
    for (const char* device : {phone, tablet, phone}) days << device << "start\nwait 6\nstop\n";

    // A prize is claimed late, or the tablet claims a different one, but not both in one run.
    // Contests that need a network and have an end are claimed late each time; other prizes with
    // an end, half the time.
    const bool isOwed = prize.owed && (prize.online || from(0, 1)),
               isOther = !isOwed && (prize.again || !prize.other.empty()) && from(0, 1), wasElsewhere = from(0, 3) == 0;
    // What asks for a network cannot be had offline, so there only the cloud fails. The devices
    // are kept apart either way.
    const char* trouble = prize.online || from(0, 1) ? "cloud fail\n" : "device offline\n";
    // Without an end to wait for, the claim comes after the prize's own interval: 4 gives four
    // hours, 24 a day. No interval gives one hour, and so does a week, as 168 % 168 is 0.
    DateTime claim = start + (isOwed ? TimeSpan::days(prize.owed) : TimeSpan::hours(std::max(1, prize.again % 168)));
    for (const char* device : {phone, tablet}) {
        const bool isTablet = device == tablet;
        days << device << trouble;
        // The two claims never carry the same time, even when they are for the same prize.
        if (isTablet) claim = claim + TimeSpan::minutes(7);
        if (isTablet && wasElsewhere) {
            // One tablet in four is first opened five weeks ahead or behind and killed there, so
            // its save has seen a wrong date before the clock is put right below.
            setClock(start + TimeSpan::days(from(0, 1) ? 35 : -35));
            days << "start map\nwait 3\nkill\n";
        }
        // A prize that is owed must be earned while its event still runs, so the changes are made
        // an hour after the start and the clock moves on only afterwards.
        setClock(isOwed ? start + TimeSpan::hours(1) : claim);
        days << "start\nwait 3\nstop\n"  // opens the run to which the changes belong
             << tasksOfToday << (isTablet && isOther && !prize.other.empty() ? prize.other : prize.due)
             << "start\nwait 3\n";
        // The commas keep all three steps under the condition. With 7 days owed, the game closes
        // an hour after the start and opens again a week after it, when the event is over.
        if (isOwed) days << "stop\n", setClock(claim), days << "start\n";
        // One hour more than the interval, so that the tablet's claim is a further prize and not
        // the one the phone has had: free coins, which return after 1 hour, are claimed 2 hours
        // later than otherwise.
        if (isTablet && isOther && prize.again)
            days << "stop\n", setClock(claim + TimeSpan::hours(prize.again + 1)), days << "start\n";
        // An owed prize is not tapped for, since the start after the end has to pay it. The
        // earnings are noted on both sides of the claim.
        days << "earned\nstop\nstart bare-map\n" << (isOwed ? "" : prize.taps) << "wait 6\nearned\nowns all\nstop\n";
    }
    for (const char* device : {phone, tablet}) days << device << "device online\ncloud ready\nstart\nwait 8\n";
    // Each device waits once more after both have been online, so that the phone, which came back
    // first, can also hear of the tablet. If the tablet had a prize of its own, the two claims do
    // not match, and the script asks for earned in place of owns all.
    for (const char* device : {phone, tablet}) days << device << "wait 8\n" << (isOther ? "earned\n" : "owns all\n");
    return days.str();
}

std::string prizeOfEachPlayer(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    const Prize& prize = prizes[seed / 4 % std::size(prizes)];
    const DateTime start = DateTime::of(2026, from(1, 12), prize.day + from(0, 3), from(6, 18));
    std::ostringstream days;
    // Chance is not drawn from inside this loop, so guest and member go through the same days with
    // the same prize, and only the account tells them apart.
    for (const char* player : {"player guest\n", "player member\nsigned-in Ann\n"}) {
        days << player << clockAt(start) << returningFor(prize, seed) << "start bare-map\n"
             << prize.first << "wait 8\nstop\n"
             << tasksOfToday << prize.due << "start bare-map\n"
             << prize.taps << "wait 8\nstop\n";
        // Looks in on the next day and again two days after the prize has run out: days 1 and 9
        // for one owed after 7, days 1 and 2 for one without an end. Each look follows a second
        // start, and both players use the same names for the days.
        for (const int later : {1, prize.owed + 2})
            days << clockAt(start + TimeSpan::days(later)) << "start bare-map\nwait 8\nstop\n"
                 << "start bare-map\nwait 8\nholds day" << later << " zeros\nstop\n";
    }
    return days.str();
}

// Half the scripts leave the taps out, so a prize may still be waiting when they end. There is no
// stop after the last wait: the game is open when claimOnTwoDevices, which asks for a new phone,
// takes over.
std::string prizeOnOldPhone(uint32_t seed) {
    std::mt19937 chance(seed);
    auto from = [&chance](int first, int last) { return std::uniform_int_distribution(first, last)(chance); };
    const Prize& prize = prizes[seed / 4 % std::size(prizes)];
    std::ostringstream day;
    day << clockAt(DateTime::of(2026, from(1, 12), prize.day + from(0, 3), from(6, 18))) << returningFor(prize, seed)
        << "start bare-map\n"
        << prize.first << "wait 8\nstop\n"
        << tasksOfToday << prize.due << "start bare-map\n"
        << (from(0, 1) ? prize.taps : "") << "wait 8\n";
    return day.str();
}

}  // namespace harm
