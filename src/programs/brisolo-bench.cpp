// Prints how long a frame takes for fixed work, a line a case: its letter and its microseconds. With letters as
// arguments only those cases.
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <ctime>

#include "accounts/ledger.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "core/save/save_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/restaurant_numbering.h"
#include "core/time/server_clock.h"
#include "devtools/busy_level.h"
#include "platform/app.h"
#include "platform/doors/preferences.h"
#include "platform/log.h"
#include "platform/scene/clip.h"
#include "platform/scene/tween.h"
#include "rewards/calendar/login_days.h"
#include "rewards/daily_tasks.h"
#include "shell/launch/scene_loader.h"
#include "shell/rewards/claim.h"
#include "social/chat/chat_room.h"
#include "social/team/rows.h"
#include "solo_events/dish_harvest/ladder.h"
#include "team_cloud/users/all_users.h"

using namespace engine;

namespace {

// Collects averages over 300 frames each and answers with the middle one. Frames that don't fill a
// run are left out: 4,500 frames give 15 averages, 4,600 give 15 as well.
class Stopwatch {
  public:
    template <class Frame>
    void time(Frame frame) {
        auto begin = std::chrono::steady_clock::now();
        frame();
        sum_ += std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - begin).count();
        if (++frames_ % run == 0) runs_.push_back(std::exchange(sum_, 0) / run);
    }
    // For a time that was measured elsewhere; it counts as a whole run.
    void note(double microseconds) { runs_.push_back(microseconds); }
    // Of a frame in the middle one of several runs, so that a busy machine doesn't spoil it.
    double microseconds() {
        // Puts only the middle element in its place: of 15 runs the one at index 7, the eighth
        // smallest. With no finished run at() throws, so ask only after one.
        std::ranges::nth_element(runs_, runs_.begin() + long(runs_.size() / 2));
        return runs_.at(runs_.size() / 2);
    }
    static constexpr int run = 300;  // frames
    // Printed right behind the number, so it brings its own comma.
    std::string remark;

  private:
    int frames_ = 0;
    double sum_ = 0;
    std::vector<double> runs_;
};

// (a) 40 puppets of 8 parts with a looping clip of 12 tracks, 300 moves, 1,000 resting nodes.
std::vector<Node*> parts;

std::shared_ptr<ClipSet> dance() {
    static const char* const names[] = {"leg", "leg2", "body", "arm", "arm2", "head", "forearm", "forearm2"};
    Clip clip;
    clip.name = "Idle";
    clip.seconds = 0.8f;
    clip.loop = true;
    // The first eight tracks turn one part each; the last four move "leg", "leg2", "body" and
    // "arm" up and down. The names must be those that figures() gives its parts.
    for (int i = 0; i < 12; ++i) {
        Clip::Track track{names[i % 8], i < 8 ? Clip::rotation : Clip::y, {}};
        // Five keys from 0 to 0.8 seconds, the clip's whole length. Track 3 goes 3, 12, 3, 12, 3:
        // it ends on the value it began with, so the loop has no jump.
        for (int key = 0; key <= 4; ++key)
            track.keys.push_back({0.2f * float(key), float(key % 2 * 9 + i), Clip::smooth});
        clip.tracks.push_back(std::move(track));
    }
    auto clips = std::make_shared<ClipSet>();
    clips->add(std::move(clip));
    return clips;
}

Node& addPart(Node& puppet, const char* name, Node* on, Vec2 at) {
    Node& part = puppet.add(name, {}, {50, 60});
    part.setPivot({.4f, .9f});
    part.attach<Joint>(on, at);
    parts.push_back(&part);
    return part;
}

void figures(Stopwatch& watch) {
    auto clips = dance();
    for (int i = 0; i < 40; ++i) {
        Node& puppet = Scenes::root().add("puppet", {float(i * 20), 0});
        // The body comes first because the others are joined to it, and the arms come before the
        // forearms, which look them up by name.
        Node& body = addPart(puppet, "body", nullptr, {0, -78});
        for (const char* leg : {"leg", "leg2"}) addPart(puppet, leg, &body, {10, 20});
        addPart(puppet, "head", &body, {0, -50});
        for (const char* arm : {"arm", "arm2"}) addPart(puppet, arm, &body, {20, -40});
        addPart(puppet, "forearm", puppet.find("arm"), {0, 22});
        addPart(puppet, "forearm2", puppet.find("arm2"), {0, 22});
        puppet.attach<Animator>(clips, "Idle");
    }
    // The lengths run from 0.5 to 3.49 seconds, so the moves don't all turn in the same frame.
    for (int i = 0; i < 300; ++i)
        tween::move(Scenes::root().add("moving"), {300, 200}, 0.5f + 0.01f * float(i)).loop(-1, true);
    Node& resting = Scenes::root().add("resting");
    for (int i = 0; i < 1000; ++i) resting.add("thing", {float(i), 0}, {10, 10});

    for (int i = 0; i < 15 * Stopwatch::run; ++i)
        watch.time([] {
            App::step();
            // Nothing is drawn in this case, so the 320 parts are asked here, and the cost falls
            // within the timed frame.
            for (Node* part : parts) part->world();
        });
}

// (b) A full level, every station busy. (c) The same with drawing.
void level(Stopwatch& watch, void (*frame)()) {
    // Opening the game and the level takes plain steps that aren't timed; only the frames of
    // playBusyLevel() go through the watch.
    openBusyGame(App::step);
    openBusyLevel(2, App::step);
    playBusyLevel(75, [&] { watch.time(frame); });
}
void playLevel(Stopwatch& watch) { level(watch, App::step); }
void drawLevel(Stopwatch& watch) {
    level(watch, [] {
        App::step();
        Drawing::draw();
    });
}

// (d) 1,000 reads of saved values.
void readSave(Stopwatch& watch) {
    Preferences::open(":memory:");
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 12);
    int sum = 0;
    for (int i = 0; i < 15 * Stopwatch::run; ++i)
        watch.time([&] {
            for (int k = 0; k < 1000; ++k) sum += SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked);
        });
    // Each frame adds 1,000 times 12, so 4,500 frames come to 54,000,000, which still fits an int.
    // Using the sum also keeps the reads from being optimised away.
    if (sum != 15 * Stopwatch::run * 12'000) throw std::runtime_error("it read something else");
}

// The full level of whichever kitchen takes longest.
void slowestKitchen(Stopwatch& slowest) {
    openBusyGame(App::step);
    for (int restaurant = 1; restaurant <= TrucksLevelMaintain::instance->TruckLength(); ++restaurant) {
        Stopwatch watch;
        openBusyLevel(restaurant, App::step);
        playBusyLevel(60, [&] { watch.time(App::step); });
        // The first kitchen is taken unasked, because `slowest` has no runs yet and its
        // microseconds() would throw. The whole watch is copied, so the caller prints the winner's
        // time.
        if (restaurant == 1 || watch.microseconds() > slowest.microseconds()) slowest = watch;
    }
}

// (f) A chat of 200 messages and (g) a leaderboard of 100 rows, each scrolled up and down as by a quick finger.
Node& pageAmongPlayers() {
    openBusyGame(App::step);
    // leaderboard() looks its rows up by these same IDs, 0 to 99, so its row count must not
    // outgrow this loop.
    for (int id = 0; id < 100; ++id) {
        auto user = std::make_shared<LBUserDetail>();
        user->ID = std::to_string(id);
        user->DisplayName = "Cook " + user->ID;
        user->AvtarPic = 1 + id;
        AllUsers::AddOrUpdateUserToAllUser(user);
    }
    return Scenes::root().add("page", {}, {764, 468});
}

void scroll(Stopwatch& watch, RecycledList& list) {
    for (int frame = 0; frame < 9 * Stopwatch::run; ++frame)
        watch.time([&] {
            // Starts at 6,000 units, reaches 0 at frame 150 and goes back, 40 units a frame. The
            // way there and back takes 300 frames, just one run of the stopwatch, so all runs
            // measure the same path.
            list.scroll().setScrolled({0, 40.f * float(std::abs(frame % 300 - 150))});
            App::step();
        });
}

struct SilentRoom : ChatRoom {
    Task<bool> post(MessageType, std::string, const PaymentMark&) override { return notWritten(); }
    Task<bool> SendHelpAndRequestMessage(ChatLine, Vec2) override { return notWritten(); }
    RestTime restOfRequests() const override { return {"AskHeart_Timer", 1}; }
    int livesInARequest() const override { return 5; }
};

void chat(Stopwatch& watch) {
    auto& room = pageAmongPlayers().attach<SilentRoom>();
    room.build();
    std::vector<ChatLine> lines;
    for (int line = 0; line < 200; ++line) {
        std::string text = std::to_string(line);
        for (int more = 0; more <= line % 7; ++more) text += " who has a life to spare?";
        lines.push_back({std::to_string(line % 30), line, MessageType::ChatType, text});
    }
    room.show(lines);
    scroll(watch, *room.infiniteScroll);
}

void leaderboard(Stopwatch& watch) {
    RecycledList& list = addRowsOf<TopPlayers_LBUserDetail>(pageAmongPlayers(), [](auto& row, int index) {
        row.SetData(AllUsers::GetUserDetail(std::to_string(index)), index, SelectPopup::LeaderBoardCommonPopup);
    });
    list.reload(100);
    scroll(watch, list);
}

// Opening the map on the same day (h) after two weeks of play, after two years (i) as a guest, (j) signed in, and (k)
// with a phone that has lain in a drawer for half a year.
struct Years {
    Json ledger = Json::object(), balances = Json::object();  // the cloud's
    bool isGuest = false;
    DateTime today;
    // Starts `days` before a fixed day. The days played must add up to the same number, so that
    // every case opens its maps on the same dates: 14, 730, or 550 and then 180.
    explicit Years(int days = 730) : today(DateTime::of(2028, 3, 2, 10) - TimeSpan::days(days)) {}

    void meetCloud() {
        if (isGuest) return;
        // At the first meeting the cloud is still empty and there is nothing to hear. Later it is
        // heard before it is written to.
        if (!ledger.empty()) SaveMerge::hear(ledger, balances);
        SaveMerge::putInto(ledger, balances);
        SaveMerge::noteTold();
    }
    // What an open map does in the game's memory, and some play.
    void passDay() {
        // The clocks move first, device and server to the same moment, so that the daily checks
        // below see the new day.
        today = today + TimeSpan::days(1);
        steerDeviceClock(today.unixSeconds() * 1'000'000);
        ServerTimeCheckController::serverTime = today;
        Runs::goOn();
        DailyRewardInitilizer::DateValidation();
        DailyTasks::CheckForTodaysTasks();
        HarvestWeek::beginIfDue();
        for (const SavedKey& it : SavedKey::all())
            if (!it.cycle.empty() && !it.isOwnGame && it.kind == SavedKey::balance) MyDB::Count(it.key);
        // Each claim has a mark of its own, " 0" to " 11", so that the twelve of a day stay apart.
        // Two years make 8,760 of them.
        for (int claim = 0; claim < 12; ++claim)
            countOnce(
                ofThisRun(DBKeys::TotalDailyTask, " " + std::to_string(claim)), [] {},
                [] { MyDB::ChangeBalance(DBKeys::GameTotalCoins, 10); });
        // Comes last, so that the cloud hears of this day's claims too.
        meetCloud();
    }
    // In milliseconds: all of it, and its longest frame.
    std::pair<double, double> openMap() {
        std::pair<double, double> took;
        auto step = [&] {
            // Processor time of the whole process: waiting doesn't count, work on other threads
            // does.
            const std::clock_t begin = std::clock();
            App::step();
            const double frame = double(std::clock() - begin) * 1000 / CLOCKS_PER_SEC;
            // Frames of 3, 9 and 4 ms give a sum of 16 and a longest of 9.
            took = {took.first + frame, std::max(took.second, frame)};
        };
        // The map of the day before may still be open. The first loop waits, untimed, until it is
        // gone; without it the second could take the old scene for the new one and stop too early.
        Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
        while (Scenes::current() == "LevelScene") App::step();
        while (Scenes::current() != "LevelScene" || Sceneloader::instance->isSceneLoading) step();
        for (int frame = 0; frame < 60; ++frame) step();
        return took;
    }
    // Ends with the middle one of some maps that are opened on days in a row.
    void play(int days, Stopwatch& watch) {
        while (days-- > 0) passDay();
        std::array<std::pair<double, double>, 5> took;
        for (auto& it : took) {
            passDay();
            it = openMap();
        }
        // Sorts by the whole time, so the third of five is the middle map. The longest frame in
        // the remark is that map's own, not the longest of all five.
        std::ranges::sort(took);
        // From milliseconds to the microseconds that the watch keeps. As its only run, this is
        // what gets printed.
        watch.note(took[2].first * 1000);
        watch.remark = ", longest frame " + std::to_string(int(took[2].second)) + " ms, ledger " +
                       std::to_string(SPrefs::GetString(Ledger::key).size() / 1024) + " KB";
    }
};

void mapAfterWeeks(Stopwatch& watch) {
    openBusyGame(App::step);
    Years(14).play(14, watch);
}
void guestsMap(Stopwatch& watch) {
    openBusyGame(App::step);
    Years years;
    years.isGuest = true;
    years.play(730, watch);
}
void mapInCloud(Stopwatch& watch) {
    openBusyGame(App::step);
    Years().play(730, watch);
}
void mapBesideDrawer(Stopwatch& watch) {
    openBusyGame(App::step);
    Years years;
    // These days pass without a map being opened. The cloud's ledger lives in `years`, so it
    // outlasts the deletion below and is heard at the next meeting.
    for (int day = 0; day < 550; ++day) years.passDay();
    SPrefs::DeleteKey(Ledger::key);  // from now on it is another device
    years.play(180, watch);
}

struct Case {
    char letter;
    void (*play)(Stopwatch&);
};
// Cases run in this order, whatever the order of the arguments. A letter must stand here only
// once, since main() chooses by it.
constexpr Case cases[] = {{'a', figures},        {'b', playLevel},  {'c', drawLevel},      {'d', readSave},
                          {'e', slowestKitchen}, {'f', chat},       {'g', leaderboard},    {'h', mapAfterWeeks},
                          {'i', guestsMap},      {'j', mapInCloud}, {'k', mapBesideDrawer}};

// In a process of its own, like every run of the game.
bool run(const Case& it) {
    pid_t child = fork();
    if (child == 0) {
        Stopwatch watch;
        bool fine = guarded(std::string("case ") + it.letter, [&] { it.play(watch); });
        if (fine) std::printf("%c %.1f%s\n", it.letter, watch.microseconds(), watch.remark.c_str());
        // _exit() doesn't flush, so without this the line could be lost when the output is a pipe
        // or a file.
        std::fflush(stdout);
        _exit(fine ? 0 : 1);
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Zero only if the child ended by itself with 0. A case that crashes counts as failed, and the
    // others still run.
    return status == 0;
}

}  // namespace

int main(int count, char** arguments) {
    bool fine = true;
    for (const Case& it : cases) {
        // Letters may stand together or apart: "abc" chooses the same as "a" "bc".
        auto named = [&](const char* argument) { return std::strchr(argument, it.letter) != nullptr; };
        if (count == 1 || std::any_of(arguments + 1, arguments + count, named)) fine &= run(it);
    }
    return fine ? 0 : 1;
}
