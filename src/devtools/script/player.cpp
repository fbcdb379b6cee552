/*
 * Plays one player's script against the game. A line's first word is looked up among the words
 * that Word objects have registered, and what isn't found there goes to the doors. Time passes
 * through step, which checks the game after every frame and throws Failure at the first fault,
 * ending the script there. The player's clock is kept in step with the device's: step reads it
 * back, while start, pass and waking set the device by it.
 */
#include "devtools/script/player.h"

#include <cstdlib>
#include <ctime>
#include <map>
#include <regex>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "devtools/calls.h"
#include "devtools/complain.h"
#include "devtools/finger.h"
#include "devtools/marked_texts.h"
#include "devtools/outstay.h"
#include "devtools/promises.h"
#include "devtools/reopening.h"
#include "devtools/script/event_days.h"
#include "devtools/script/mouse.h"
#include "devtools/script/results_check.h"
#include "devtools/script/screen.h"
#include "devtools/text_places.h"
#include "kitchen/lessons/lesson_files.h"
#include "platform/app.h"
#include "platform/background.h"
#include "platform/doors/sign_in.h"
#include "platform/doors/stand_in.h"
#include "platform/log.h"
#include "rewards/achievements/achievements_popup.h"
#include "rewards/ways_in.h"
#include "shell/launch/scene_loader.h"
#include "solo_events/weekly_hunt/hunt_day.h"

namespace script {

// Static Word objects in several files register while the program starts, in no fixed order
// between files; a static inside the function exists as soon as the first of them asks.
static auto& vocabulary() {
    static std::map<std::string, std::pair<Word::Play, Word::When>> words;
    return words;
}
// A word registered a second time replaces the first without notice.
Word::Word(const char* word, Play play, When when) { vocabulary()[word] = {std::move(play), when}; }

// Only a database address gets the user added, so that each account has its own login there; any
// other is used as it stands. "Ann B" ends up as "&user=Ann%20B", so the address must already have
// a parameter to follow.
std::string Player::ownCloud() const {
    if (!cloud.starts_with("postgresql://")) return cloud;
    const char* gateway = std::getenv("BRISOLO_TEST_GATEWAY");
    std::string address = (gateway ? gateway : cloud) + "&user=";
    for (char letter : account) address += letter == ' ' ? "%20" : std::string(1, letter);
    return address;
}

void Player::start(const std::string& scene) {
    running_ = true;
    waitForBackground = true;
    App::open({.saveFolder = saveFolder, .cloud = ownCloud(), .window = inWindow, .shape = shape});
    SignIn::steer("account " + account);
    steerDeviceClock(clock);
    seedRandom(seed);
    if (!overlooksFaults) playInMarkedTexts();
    // Given saves start from an empty database with the lessons done; without any, what the save
    // folder holds from an earlier run stays. Changes come last, on top of either, and all of it
    // before the scene loads and reads it.
    if (!saves.empty()) {
        MyDB::ResetDatabase();
        lessons::markAllPlayed();
        SPrefs::SetBool(AchievementPopupController::claimHintKey, true);
        markRewardsOpenedToday();
        HuntDay::begin(DateTime::device());
    }
    for (auto& save : saves) save();
    for (auto& change : changes) change();
    if (!Scenes::load(scene)) throw Failure("there is no such scene");
    step(2);
    if (inWindow) takeMouse();
}

// "{PickPlate.first}" is that day's midnight, as the save writes a moment.
static Line withMoments(Line line) {
    static const std::regex day(R"(\{(\w+)\.(\w+)\})");
    for (std::string& word : line.words)
        for (std::smatch found; word.find('{') != word.npos && std::regex_search(word, found, day);)
            word = found.prefix().str() + std::to_string(dayOfEvent(found[1], found[2]).ticks) + found.suffix().str();
    return line;
}

void Player::play(const Line& asWritten) {
    const Line line = withMoments(asWritten);
    if (running_) noteTextPlaces();
    const std::string& what = line.word(0);
    auto known = vocabulary().find(what);
    // A known word that needs a running game isn't played before the start or in sleep; it falls
    // through to the doors and fails there unless they know it.
    if (known != vocabulary().end() && (running_ || known->second.second == Word::anyTime))
        return known->second.first(*this, line);
    if (steer(what, line.rest(1))) return;
    throw Failure(running_ ? "I don't know '" + what + "'" : "the game isn't running, and no door knows this");
}

void Player::step(int frames) {
    while (frames-- > 0) {
        App::step();
        if (errorsLogged() > 0 && !overlooksFaults && !DebugClass::IsDebuggablePlatform())  // which logs more
            throw Failure("an error was logged; I see " + wordsOnScreen());
        if (inWindow) showWindow();
        // The count goes on from call to call, so thirty single steps reach this check just as
        // step(30) does.
        if (static int frame = 0; ++frame % 30 == 0) {
            noteTextPlaces();
            const std::string unmarked = overlooksFaults ? "" : unmarkedWords();
            if (!unmarked.empty())
                throw Failure("\"" + unmarked + "\" isn't looked up: it is English in every language; I see " +
                              wordsOnScreen());
        }
        clock = deviceMicroseconds();
        checkResults();
        noteWay();
        complain(brokenPromise());
        if (errorsLogged() == 0) complain(reopening());  // a damaged level leads back to its panel each time
        if (calledAfter > 0) ring(calledAfter);
        // Comes last, so onlookers and the other players' turns see only frames that have passed
        // the checks.
        played(1);
    }
}

// Lets the game run on while others play, without the checks in step. Afterwards the device takes
// the player's clock, so that these frames don't shift its time.
void Player::pass(int frames) {
    if (!running_) return;
    while (frames-- > 0) App::step();
    steerDeviceClock(clock);
}

void Player::putAside(bool asleep) {
    running_ = !asleep;
    // The clock may have been set during sleep, which only changes the player's; the device must
    // have the new time before the game hears that it is awake.
    if (running_) steerDeviceClock(clock);
    App::pause(asleep);
    App::focus(!asleep);
    if (running_) step();
}

void Player::toFirstScreen() {
    if (Scenes::current() == "MainScene") return;
    Sceneloader& loader = *Sceneloader::instance;
    const double patience = realTime() + 20;  // seconds; the night may have made the map anew
    // At least 60 frames pass before the first look, as a reload after waking may not show at
    // once.
    do step(60);
    while (realTime() < patience && (loader.IsLoadingShown() || Scenes::current() == "MainScene"));
    seedRandom(seed);
    loader.LoadFirstScene();
    do step();
    while (Scenes::current() != "MainScene");
}

void Player::tap(Vec2 at) {
    // Each frame the finger takes goes through step and its checks.
    finger::tap(at, [this] { step(); });
}

// ------------------------------------------------------------------ The device

static void setScreen(Player& player, const Line& line) {
    auto side = [&](size_t i) {
        double pixels = line.amount(i);
        if (pixels < 1 || pixels > 8192) throw Failure("a screen has 1 to 8192 pixels a side");
        return int(pixels);
    };
    // Both sides are checked before the shape changes. If the game isn't running, the next start
    // opens with it.
    player.shape = {side(1), side(2)};
    if (player.running()) Drawing::resize(player.shape);
}

// Of "PickPlate last 10:00:00", or with "April" behind it.
static int64_t timeOfEvent(const Line& line) {
    std::tm month{}, time{};
    // Months count from 0 here, so this is March unless the line names another; dayOfEvent gets
    // them from 1, April as 3 + 1 = 4.
    month.tm_mon = 2;
    if (line.words.size() > 4 && !strptime(line.word(4).c_str(), "%B", &month)) throw Failure("a month is like April");
    if (!strptime(line.word(3).c_str(), "%H:%M:%S", &time)) throw Failure("a time looks like 10:00:00");
    const DateTime day = dayOfEvent(line.word(1), line.word(2), month.tm_mon + 1);
    return day.unixSeconds() + time.tm_hour * 3600 + time.tm_min * 60 + time.tm_sec;
}

static int64_t timeOf(const Line& line) {
    std::tm time{};
    // "clock PickPlate last 10:00:00" has more than two words and means an event's day; a full
    // date is a single word.
    if (line.words.size() > 2) return timeOfEvent(line);
    if (!strptime(line.word(1).c_str(), "%Y-%m-%dT%H:%M:%SZ", &time))
        throw Failure("a time looks like 2026-03-02T10:00:00Z");
    // Reads the time as UTC, whatever zone the script has set.
    return timegm(&time);
}

static void setClock(Player& player, const Line& line) {
    // Seconds become the microseconds in which the clock counts.
    player.clock = timeOf(line) * 1'000'000;
    if (player.running()) steerDeviceClock(player.clock);
}

static void setZone(Player&, const Line& line) {
    const int ahead = int(line.amount(1));  // hours; the variable counts them the other way round
    // For two hours ahead of UTC this gives "<there>-2". Fractions of an hour are cut off.
    setenv("TZ", ("<there>" + std::to_string(-ahead)).c_str(), 1);
    tzset();
}

// Words without anyTime need a running game. 'awake' has to have it, because 'asleep' marks the
// game as not running.
static const Word playerWords[] = {
    {"screen", setScreen, Word::anyTime},
    {"zone", setZone, Word::anyTime},
    {"clock", setClock, Word::anyTime},
    {"seed", [](Player& player, const Line& line) { player.seed = uint32_t(line.amount(1)); }, Word::anyTime},
    {"focus", [](Player& player, const Line& line) { App::focus(line.word(1) == "gained"), player.step(); }},
    {"pause", [](Player& player, const Line& line) { App::pause(line.word(1) == "on"), player.step(); }},
    {"asleep", [](Player& player, const Line&) { player.putAside(true); }},
    {"awake",
     [](Player& player, const Line& line) {
         player.putAside(false);
         if (line.words.size() > 1) player.toFirstScreen();
     },
     Word::anyTime},
};

}  // namespace script
