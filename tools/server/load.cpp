// Plays many games against a server, through the game's own back end, for load.py.
//     cloud-load ADDRESS world | lists | online PLAYERS SECONDS TEAM_SIZE PERCENT_OF_OPEN_CHATS
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <functional>
#include <latch>
#include <mutex>
#include <random>
#include <sstream>
#include <thread>

#include "platform/doors/internal/cloud_back_end.h"
#include "platform/json.h"

using namespace engine;
using namespace std::chrono;

namespace {

// The three are initialised from left to right, so root is ready when the other two are put
// together from it.
const std::string root = "FBLeaderBoardNew/LeaderBoard/", users = root + "LBDataNewTST", teams = root + "LBTeam";
// The traffic that online() prints is the number of fields read times this figure, an estimate and
// not a count of bytes on the wire.
constexpr int listLength = 100, bytesOfAField = 23;
constexpr auto betweenWrites = 60s, betweenStrangers = 10s;
constexpr int knownPlayers = 10;           // for each whom a game meets for the first time
// write() puts the microseconds right behind this, and ask() cuts off exactly its length to get
// them back. Both must use the same text.
const std::string greeting = "ChatType:";  // and the time

// main() fills this in before anything connects.
std::string server;

// The player's name is joined on with "&", so the address is expected to carry a parameter
// already. The connection lives as long as somebody holds the pointer.
std::shared_ptr<CloudBackEnd> connectAs(int player) {
    auto backEnd = CloudBackEnd::at(server + "&user=p" + std::to_string(player));
    backEnd->connect();
    return backEnd;
}

// Wall clock time, since it is written into records and messages and compared with "now" by
// another game. Pauses are measured with steady_clock instead.
int64_t microsecondsNow() { return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count(); }

// The median keeps one slow call from spoiling the figure: of 21 runs it is the eleventh. `times`
// must be at least 1, or there is no middle to take.
double medianMilliseconds(int times, const std::function<void()>& work) {
    std::vector<int64_t> taken;
    while (times--) {
        int64_t start = microsecondsNow();
        work();
        taken.push_back(microsecondsNow() - start);
    }
    std::ranges::sort(taken);
    return double(taken[taken.size() / 2]) / 1000;
}

CloudQuery topList(const std::string& country) {
    CloudQuery query = CloudQuery{users}.descending("ReachLevel").limit(listLength);
    return country.empty() ? query : query.equal("Country", country);
}

CloudQuery bestTeams() { return CloudQuery{teams}.descending("TeamScore").limit(3000); }

void lists() {
    // One connection serves all the queries, so connecting is not part of the times, unlike in
    // world().
    auto game = connectAs(1);
    for (std::string country : {"", "Country 7", "Tuvalu"})
        std::printf("  top 100 of %s: %.1f ms\n", country.empty() ? "the world" : country.c_str(),
                    medianMilliseconds(21, [&] { game->find(topList(country)); }));
}

// What a game reads before it shows the teams: both top lists, all teams, and the members of the best.
void world() {
    size_t read = 0;
    double taken = medianMilliseconds(5, [&] {
        auto game = connectAs(1);
        // Assigned and not added, so the printed number is that of the last run and not the sum of
        // five. A player in both lists counts twice.
        read = game->find(topList("")).size() + game->find(topList("Country 1")).size();
        auto all = game->news({{bestTeams(), "", ""}})[0].documents;
        std::vector<std::string> members;
        for (size_t i = 0; i < std::min<size_t>(listLength, all.size()); ++i) {
            std::istringstream ids(all[i].text("TeamUserIDs"));
            // "12,7" gives the paths of players 12 and 7, and an empty text gives none.
            for (std::string id; std::getline(ids, id, ',');) members.push_back(users + "/" + id);
        }
        game->readAhead(members);
        for (const std::string& member : members) game->get(member);
        read += all.size() + members.size();
    });
    std::printf("  the team world, %zu documents: %.0f ms\n", read, taken);
}

// Shared by the threads of all games. The counters are atomic and need no lock, the list of delays
// may only be touched under it.
struct Tally {
    std::mutex lock;
    std::vector<int64_t> delays;  // of messages, in microseconds
    std::atomic<int64_t> fields = 0, polls = 0, failures = 0;
};

// A player who writes their record and a message once a minute. Those with an open chat look for messages.
class Game {
  public:
    // Players are numbered from 1 and fill one team after another: with a team size of 50, players
    // 1 to 50 are in team 1 and player 51 is in team 2. The size must not be 0.
    Game(int player, int teamSize, bool chatIsOpen, Tally& tally)
        : tally_(tally),
          id_(std::to_string(player)),
          country_("Country " + std::to_string(player % 40)),
          team_(std::to_string((player - 1) / teamSize + 1)),
          chatIsOpen_(chatIsOpen),
          backEnd_(connectAs(player)) {
        const std::string chat = root + "LBChat/" + team_ + "/Messages";
        chat_ = chat + "/" + id_;
        // The order counts: ask() and the line below reach the messages as 0, the players as 1 and
        // the teams as 2, and the answers are matched to the watches by index.
        watches_ = {{{chat}, "", ""},
                    {CloudQuery{users}.greater("LastUpdateTime", microsecondsNow() / 1'000'000), "", ""},
                    {bestTeams(), "", ""},
                    {{root + "LBLivesData"}, id_, ""},
                    {{"UserGameFriendDataBase"}, id_, ""}};
        watches_[1].patient = watches_[2].patient = true;
        // A connection's first calls cost a hundred times what later ones do.
        write();
        // Asks once without and once with a wanted player, so that both kinds of request have been
        // made before anything is measured.
        ask();
        watches_[1].wanted = {id_};
        ask();
    }

    void play(steady_clock::time_point start, milliseconds length) {
        const milliseconds pause(int(backEnd_->secondsBetweenNews(chatIsOpen_) * 1000));
        begun_ = microsecondsNow();
        // Each game starts at a random point of its minute and of its pause, or all of them would
        // write and ask at the same moment.
        auto nextWrite = start + milliseconds(chance_() % milliseconds(betweenWrites).count());
        for (auto next = start + milliseconds(chance_() % pause.count()); next < start + length;) try {
                std::this_thread::sleep_until(std::min(next, nextWrite));
                // Moved on before anything that can throw, so a failed round is counted and the
                // loop goes on after a pause instead of trying again at once.
                next = steady_clock::now() + pause;
                if (steady_clock::now() >= nextWrite) {
                    // Counted from the planned time and not from now, so late wake-ups do not add
                    // up and the rate stays at one write a minute.
                    nextWrite += betweenWrites;
                    write();
                }
                ask();
                ++tally_.polls;
            } catch (const std::exception&) { ++tally_.failures; }
    }

    void ask() {
        // A copy, so that clearing `wanted` holds back the strangers for this request only. They
        // stay in watches_ until their documents arrive.
        auto asked = watches_;
        if (steady_clock::now() < nextStrangers_)
            asked[1].wanted.clear();
        else if (!asked[1].wanted.empty())
            nextStrangers_ = steady_clock::now() + betweenStrangers;
        auto news = backEnd_->news(asked);
        for (size_t i = 0; i < news.size(); ++i) {
            // The next request carries this mark, so it continues where this answer ended.
            watches_[i].mark = news[i].mark;
            for (auto& document : news[i].documents) {
                watches_[i].wanted.erase(document.id);
                count(document);
            }
            for (auto& change : news[i].changes) count(change.document);
        }
        for (auto& [user, since] : news[1].changes)
            if (matters(user) && chance_() % knownPlayers == 0) watches_[1].wanted.insert(user.id);
        // Only the last message of each changed document is timed. From
        // "ChatType:1700000000000000" the part behind the greeting is the time of sending.
        for (auto& [message, since] : news[0].changes) {
            const auto last = std::prev(message.fields->end())->get<std::string>();
            const int64_t sent = std::stoll(last.substr(greeting.size()));
            std::lock_guard lock(tally_.lock);
            // begun_ is 0 until play() starts, and older messages are left out, so the warm-up
            // does not count as delay.
            if (chatIsOpen_ && begun_ && sent >= begun_) tally_.delays.push_back(microsecondsNow() - sent);
        }
    }

  private:
    void write() {
        // One reading serves both commits: whole seconds for the record, microseconds in the
        // message for measuring its delay.
        const int64_t now = microsecondsNow();
        backEnd_->commit(CloudBatch().update(users + "/" + id_, {{"LastUpdateTime", now / 1'000'000}}), {}, 0);
        backEnd_->commit(CloudBatch().append(chat_, now / 1'000'000, greeting + std::to_string(now)), {}, 0);
    }

    void count(const CloudDocument& document) { tally_.fields += document.fields ? document.fields->size() : 0; }
    bool matters(const CloudDocument& user) const {
        return user.number("ReachLevel") < 100 || user.text("Country") == country_ || user.text("TeamID") == team_;
    }

    Tally& tally_;
    std::string id_, country_, team_, chat_;
    bool chatIsOpen_;
    std::shared_ptr<CloudBackEnd> backEnd_;
    std::vector<CloudBackEnd::Watch> watches_;
    std::minstd_rand chance_{std::random_device{}()};
    int64_t begun_ = 0;
    steady_clock::time_point nextStrangers_;
};

void online(int players, int length, int teamSize, int openChats) {
    Tally tally;
    std::vector<std::unique_ptr<Game>> games{size_t(players)};
    // Eight helpers share the games in strides: helper 3 takes 3, 11, 19 and so on. The jthreads
    // are joined when their vector goes, so this returns only when all the work is done.
    auto eachOf = [&](const std::function<void(size_t)>& work) {
        std::vector<std::jthread> helpers;
        for (size_t first = 0; first < 8; ++first)
            helpers.emplace_back([&, first] {
                for (size_t i = first; i < games.size(); i += 8) work(i);
            });
    };
    eachOf([&](size_t i) {
        // 29 and 100 have no common factor, so a hundred players in a row get every remainder
        // once, in mixed order: 0, 29, 58, 87, 16. With 20 per cent, the first and the fifth have
        // an open chat.
        games[i] = std::make_unique<Game>(int(i) + 1, teamSize, int(i * 29 % 100) < openChats, tally);
    });
    for (int i = 0; i < 2; ++i)
        eachOf([&](size_t i) { games[i]->ask(); });  // the first ones have missed much meanwhile
    // Only the fields need clearing, since polls and failures are counted in play() alone.
    tally.fields = 0;
    steady_clock::time_point start;
    std::latch ready{1};
    // Declared after the games, the latch and the tally, so it is destroyed first and joins its
    // threads while all they use still exists.
    std::vector<std::jthread> threads;
    for (auto& game : games)
        threads.emplace_back([&] {
            ready.wait();
            game->play(start, length * 1s);
        });
    // Set only after the threads have been made, with the latch keeping them from reading it too
    // early. The second ahead lets them all wake up in time.
    start = steady_clock::now() + 1s;
    ready.count_down();
    std::this_thread::sleep_until(start);
    // An empty line marks the moment at which measuring begins.
    std::puts("");
    std::this_thread::sleep_for(length * 1s);
    std::lock_guard lock(tally.lock);
    std::ranges::sort(tally.delays);
    // Picks from the sorted delays: of 101, a share of .5 takes index 50 and .99 takes index 99.
    // Without any messages it is 0.
    auto delay = [&](double share) {
        return tally.delays.empty() ? 0 : double(tally.delays[size_t(share * double(tally.delays.size() - 1))]) / 1000;
    };
    std::printf(
        "  %d online: %.0f polls/s, %.1f MB/s, %ld failures; a message is seen after %.0f ms, 99 %% within %.0f ms\n",
        players, double(tally.polls) / length, double(tally.fields) * bytesOfAField / length / 1e6,
        long(tally.failures), delay(.5), delay(.99));
    std::this_thread::sleep_for(5s);  // the connections stay until the server has been measured
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) return 2;
    // Whole lines go out at once, even into a pipe, where output would otherwise wait for a full
    // buffer.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    server = words[1];
    if (std::string what = words[2]; what == "world")
        world();
    else if (what == "lists")
        lists();
    else if (count == 7)
        online(std::stoi(words[3]), std::stoi(words[4]), std::stoi(words[5]), std::stoi(words[6]));
    else
        return 2;
}
