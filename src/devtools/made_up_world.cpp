/*
 * Invents users and teams and writes them to the cloud through one shared batch. makeUpWorld works
 * out each user from a running number and a seeded generator, queues the document and keeps a copy
 * under the user's team. The teams come after all users, because teamOf adds up a team document
 * from its complete list of members. The batch is committed whenever it reaches 200 writes, and
 * the last commit sends the rest.
 */
#include "devtools/made_up_world.h"

#include <random>

#include "core/time/date_time.h"
#include "platform/doors/cloud_direct.h"
#include "platform/json.h"

using namespace engine;

static constexpr int firstUser = 100'001, firstTeam = 900'001, fullestTeam = 28, highestLevel = 240;
static constexpr size_t writesAtOnce = 200;
static const std::string root = "FBLeaderBoardNew/LeaderBoard/";

static const std::vector<std::string> names = {
    "Amara", "Bruno", "Chloé", "Dev",  "Elif", "Farid",  "Greta", "Hana", "Ines", "Jonas", "Kofi", "Lena", "Mateo",
    "Nour",  "Oscar", "Priya", "Rosa", "Sven", "Tamara", "Umar",  "Vera", "Wen",  "Yuki",  "Zoé",  "ليلى"};
static const std::vector<std::string> countries = {"India",  "United States", "France", "India",
                                                   "Brazil", "Egypt",         "Japan"};
static const std::vector<std::string> flavours = {"Spicy", "Golden", "Crispy", "Happy", "Midnight", "Sweet", "Flying"};
static const std::vector<std::string> crews = {"Spoons", "Pans", "Noodles", "Chefs", "Waffles", "Peppers"};

// The list starts over at its end: with seven countries, number 9 gives place 2, "France". The
// number must not be negative, as the cast would make it huge.
static const std::string& inTurn(const std::vector<std::string>& list, int number) {
    return list[size_t(number) % list.size()];
}

// Needs at least one member, since the first one is the leader and gives the team its country.
static Json teamOf(int number, const std::vector<Json>& members, int64_t now) {
    std::string ids;
    int score = 0;
    for (const Json& member : members) {
        ids += (ids.empty() ? "" : ",") + member["ID"].get<std::string>();
        score += member["ReachLevel"].get<int>();
    }
    // Seven flavours and six crews have no common factor, so a name comes back only after 42
    // teams; team 8 is "Golden Noodles".
    return {{"TeamID", std::to_string(firstTeam + number)},
            {"Leader", members[0]["ID"]},
            {"TeamName", inTurn(flavours, number) + " " + inTurn(crews, number)},
            {"TeamDESC", "We cook every day and share our lives."},
            {"Member", members.size()},
            {"Country", members[0]["Country"]},
            {"TeamIcon", 1 + number % 12},
            {"TeamType", number % 4 == 3 ? "Private" : "Public"},
            {"TeamScore", score},
            {"RequiredLevel", number % 3 * 10},
            {"Help", 0},
            {"TeamRequest", 0},
            {"TeamUserIDs", ids},
            {"TrmScore", 0},
            {"CoLeader", ""},
            {"LastUpdateTime", now}};
}

void makeUpWorld(DirectCloud& cloud, int players, int teams, int64_t unixNow) {
    // The seed is fixed, and this generator gives the same numbers with every standard library.
    // Each user draws twice, first for the level and then for the last update; one more draw would
    // change everybody after it.
    std::mt19937 chance(1);
    CloudBatch batch;
    auto write = [&](const std::string& path, const Json& fields) {
        if (batch.set(root + path, fields).writes.size() >= writesAtOnce) cloud.commit(std::exchange(batch, {}));
    };
    std::vector<std::vector<Json>> members(size_t(std::max(0, teams)));
    for (int number = 0, joined = 0; number < players; ++number) {
        // The level is from 11 to 240. User 30 is in round 1 of the 25 names and is called
        // "Farid1".
        int level = 11 + int(chance() % (highestLevel - 10)), round = number / int(names.size());
        // The other tests come first, so joined counts only users who get a place. With two teams,
        // users 0, 1, 3 and 4 go to teams 0, 1, 0 and 1, and user 2 to none.
        int team = teams > 0 && number % 3 != 2 && joined < teams * fullestTeam ? joined++ % teams : -1;
        std::string id = std::to_string(firstUser + number);
        Json user = {{"ID", id},
                     {"DisplayName", inTurn(names, number) + (round > 0 ? std::to_string(round) : "")},
                     {"Country", inTurn(countries, number)},
                     {"ReachLevel", level},
                     {"ReachTruck", 1 + level / 40},
                     {"TeamID", team < 0 ? "" : std::to_string(firstTeam + team)},
                     {"AvtarPic", 1 + number % 20},
                     {"AvtarFrame", number % 6},
                     {"IsActive", true},
                     {"SinceLoginDate", DateTime::fromUnix((unixNow - (30 + number) * 86'400) * 1'000'000).ticks},
                     {"LastUpdateTime", unixNow - 60 - int64_t(chance() % 200'000)}};
        write("LBDataNewTST/" + id, user);
        if (team >= 0) members[size_t(team)].push_back(user);
    }
    for (int team = 0; team < teams; ++team)
        if (!members[size_t(team)].empty())
            write("LBTeam/" + std::to_string(firstTeam + team), teamOf(team, members[size_t(team)], unixNow));
    cloud.commit(batch);
}
