// Plays many games against a server, through the game's own back end, for load.py.
//     cloud-load ADDRESS world | lists | online PLAYERS SECONDS TEAM_SIZE
#include <algorithm>
#include <atomic>
#include <cstdio>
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

const std::string root = "FBLeaderBoardNew/LeaderBoard/", users = root + "LBDataNewTST", teams = root + "LBTeam";
constexpr int listLength = 100, bytesOfAField = 23;
constexpr auto betweenWrites = 60s;
const std::string greeting = "ChatType:";  // and the time

std::string server;

std::shared_ptr<CloudBackEnd> connectAs(int player) {
    auto backEnd = CloudBackEnd::at(server + "&user=p" + std::to_string(player));
    backEnd->connect();
    return backEnd;
}

int64_t microsecondsNow() { return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count(); }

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

void lists() {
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
        read = game->find(topList("")).size() + game->find(topList("Country 1")).size();
        auto all = game->news({{CloudQuery{teams}.descending("TeamScore"), "", ""}})[0].documents;
        std::vector<std::string> members;
        for (size_t i = 0; i < std::min<size_t>(listLength, all.size()); ++i) {
            std::istringstream ids(all[i].text("TeamUserIDs"));
            for (std::string id; std::getline(ids, id, ',');) members.push_back(users + "/" + id);
        }
        game->readAhead(members);
        for (const std::string& member : members) game->get(member);
        read += all.size() + members.size();
    });
    std::printf("  the team world, %zu documents: %.0f ms\n", read, taken);
}

struct Tally {
    std::mutex lock;
    std::vector<int64_t> delays;  // of messages, in microseconds
    std::atomic<int64_t> fields = 0, polls = 0, failures = 0;
};

// A player with an open chat, who writes their record and a message once a minute.
void play(CloudBackEnd* game, int player, int teamSize, milliseconds length, std::latch& allThere, Tally& tally) {
    std::string id = std::to_string(player);
    std::string chat = root + "LBChat/" + std::to_string((player - 1) / teamSize + 1) + "/Messages";
    std::vector<CloudBackEnd::Watch> watches = {
        {{chat}, "", ""},
        {CloudQuery{users}.greater("LastUpdateTime", microsecondsNow() / 1'000'000), "", ""},
        {CloudQuery{teams}.descending("TeamScore"), "", ""},
        {{root + "LBLivesData"}, id, ""},
        {{"UserGameFriendDataBase"}, id, ""}};
    auto poll = [&] {
        auto news = game->news(watches);
        for (size_t i = 0; i < news.size(); ++i) watches[i].mark = news[i].mark;
        return news;
    };
    {
        std::lock_guard oneByOne(tally.lock);
        poll();
    }
    allThere.arrive_and_wait();

    std::minstd_rand chance(std::random_device{}());
    const milliseconds pause(int(game->secondsBetweenNews(true) * 1000));
    auto start = steady_clock::now(), write = start + milliseconds(chance() % milliseconds(betweenWrites).count());
    for (auto next = start + milliseconds(chance() % pause.count()); next < start + length;
         next = std::max(next + pause, steady_clock::now()))
        try {
            std::this_thread::sleep_until(next);
            if (int64_t now = microsecondsNow(); next >= write) {
                write += betweenWrites;
                game->commit(CloudBatch().update(users + "/" + id, {{"LastUpdateTime", now / 1'000'000}}), {}, 0);
                game->commit(CloudBatch().append(chat + "/" + id, now / 1'000'000, greeting + std::to_string(now)), {},
                             0);
            }
            auto news = poll();
            ++tally.polls;
            for (auto& it : news)
                for (auto& document : it.documents) tally.fields += document.fields ? document.fields->size() : 0;
            for (auto& message : news[0].documents) {
                std::lock_guard lock(tally.lock);
                const auto last = std::prev(message.fields->end())->get<std::string>();
                tally.delays.push_back(microsecondsNow() - std::stoll(last.substr(greeting.size())));
            }
        } catch (const std::exception&) { ++tally.failures; }
    std::this_thread::sleep_until(start + length + 1s);  // the connection stays until the server has been measured
}

void online(int players, int length, int teamSize) {
    Tally tally;
    std::latch allThere(players + 1);
    std::vector<std::jthread> games;
    for (int player = 1; player <= players; ++player) {
        games.emplace_back([&, player, game = connectAs(player)] {
            play(game.get(), player, teamSize, length * 1s, allThere, tally);
        });
    }
    allThere.arrive_and_wait();
    std::puts("");
    std::this_thread::sleep_for(length * 1s);
    std::lock_guard lock(tally.lock);
    std::ranges::sort(tally.delays);
    auto delay = [&](double share) {
        return tally.delays.empty() ? 0 : double(tally.delays[size_t(share * double(tally.delays.size() - 1))]) / 1000;
    };
    std::printf(
        "  %d online: %.0f polls/s, %.1f MB/s, %ld failures; a message is seen after %.0f ms, 99 %% within %.0f ms\n",
        players, double(tally.polls) / length, double(tally.fields) * bytesOfAField / length / 1e6,
        long(tally.failures), delay(.5), delay(.99));
}

}  // namespace

int main(int count, char** words) {
    if (count < 3) return 2;
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    server = words[1];
    if (std::string what = words[2]; what == "world")
        world();
    else if (what == "lists")
        lists();
    else if (count == 6)
        online(std::stoi(words[3]), std::stoi(words[4]), std::stoi(words[5]));
    else
        return 2;
}
