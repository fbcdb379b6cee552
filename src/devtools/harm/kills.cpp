/*
 * Plays a script once, then tries out what the player would have had if the game had been killed
 * on the way. During play a Witness copies the save and the cloud into numbered folders as they
 * change. Afterwards a Run reads the folders back, picks kills, some with a write cut short, and
 * starts the game from each. What the player then owns is compared with restarts from before and
 * after the same tap. The folders are all that passes from the first half to the second.
 */
#include "devtools/harm/kills.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <optional>
#include <random>
#include <set>

#include "core/save/save_keys.h"
#include "devtools/harm/after_life.h"
#include "devtools/harm/belongings.h"
#include "devtools/harm/database.h"
#include "devtools/script/play.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "platform/ui/input.h"

namespace fs = std::filesystem;

namespace harm {
namespace {

// Since that frame the disk has held other belongings than before: these, or something in the cloud.
struct Moment {
    int tap = 0, line = 0;
    int64_t clock = 0;
    std::string appVersion{};
    std::set<std::string> changed{};
};
JSON_FIELDS(Moment, tap, line, clock, appVersion, changed)

constexpr uintmax_t leastRoom = 1'000'000'000;           // bytes, for the others who use the disk
constexpr const char* cloudsCopy = "SaveUserDataRoot/";  // of the save

fs::path momentsOf(const std::string& saveFolder) { return saveFolder + "-moments"; }

// Looks on in the game's process and copies what a kill at the end of the frame would leave.
class Witness {
  public:
    explicit Witness(const script::Player& player) {
        const fs::path all = momentsOf(player.saveFolder);
        fs::create_directories(all);
        // The number of folders already there is the number of this run: 0, then 1, and so on.
        run_ = all / std::to_string(std::distance(fs::directory_iterator(all), {}));
        fs::create_directories(run_);
    }

    void look(const script::Player& player, const script::Line& line) {
        // Counts the frames in which the finger comes down, not those in which it stays down.
        taps_ += !std::exchange(down_, Input::down()) && down_;
        const int version = Preferences::version();
        const bool isWritten = std::exchange(version_, version) != version;
        const auto writes = askDatabase(player.cloud, "SELECT last FROM writes");
        // Reading the belongings waits for a write, and a write that leaves them and the cloud as
        // they were makes no moment. Since save_ starts empty, the first moment with belongings
        // lists every key as changed.
        if (!isWritten && writes == writes_) return;
        Json save = savedBelongings();
        if (save == save_ && writes == writes_) return;
        Moment it{taps_, line.number, player.clock, Device::appVersion()};
        for (auto& [key, value] : save.items())
            if (save_.value(key, Json()) != value) it.changed.insert(key);
        save_ = std::move(save);
        writes_ = writes;
        if (fs::space(run_).available < leastRoom) throw script::Failure("there is little room left on the disk");
        const fs::path moment = run_ / std::to_string(moments_++);
        Remains{moment, player.saveFolder, player.cloud}.take(std::exchange(last_, moment));
        // Written last, after take() has gone through the folder. readMoments() stops at the first
        // number without this file, so a copy that was cut short doesn't count as a moment.
        std::ofstream(moment / "when") << jsonText(it);
    }

  private:
    fs::path run_, last_;
    Json save_ = Json::object();
    std::vector<std::vector<std::string>> writes_;
    int version_ = -1, taps_ = 0, moments_ = 0;
    bool down_ = false;
};

std::vector<Moment> readMoments(const fs::path& run) {
    std::vector<Moment> moments;
    for (fs::path it; fs::exists(it = run / std::to_string(moments.size()) / "when");)
        moments.push_back(parseJson(bytesOf(it)).get<Moment>());
    return moments;
}

struct Kill {
    int moment;
    double torn = 1;  // how much of what the moment's frame has written came to the disk
};

// What the player has when they come back after a kill, or would have.
class Run {
  public:
    Run(fs::path folder, std::string saveFolder, uint32_t seed)
        : folder_(std::move(folder)), saveFolder_(std::move(saveFolder)), seed_(seed), moments_(readMoments(folder_)) {}

    // By the taps that they follow.
    std::map<int, std::vector<Kill>> choices(std::mt19937& chance) const {
        std::map<int, std::vector<Kill>> all;
        // Moment 0 has none before it to fall back to. Each later one gets a kill within its
        // write, and one right after it if the same tap goes on to another moment. With the taps
        // 0, 3, 3, 4, tap 3 gets moment 1 torn, 1 whole and 2 torn, and tap 4 gets 3 torn.
        for (int i = 1; i < int(moments_.size()); ++i) {
            std::vector<Kill>& kills = all[moments_[i].tap];
            kills.push_back({i, std::uniform_real_distribution(0., 1.)(chance)});
            if (i + 1 < int(moments_.size()) && moments_[i].tap == moments_[i + 1].tap) kills.push_back({i});
        }
        return all;
    }

    // "" when all is well.
    std::string faultOf(const Kill& kill) {
        const int tap = moments_[kill.moment].tap;
        // These become the last moment of an earlier tap, or 0, and the last moment of this tap.
        // With the taps 0, 3, 3, 4, a kill at moment 2 is judged between 0 and 2.
        int before = kill.moment, after = kill.moment;
        while (before > 0 && moments_[before].tap == tap) --before;
        while (after + 1 < int(moments_.size()) && moments_[after + 1].tap == tap) ++after;
        const fs::path remains = folder_ / "killed";
        copyMoment(kill.moment, remains);
        if (kill.torn < 1) tear(kill, remains);
        const AfterLife now = lifeAfter(remains);
        std::string fault = now.trouble.empty() ? unfairness(before, after, now.told) : now.trouble;
        if (!fault.empty())
            fault = folder_.string() + ", line " + std::to_string(moments_[kill.moment].line) + ", tap " +
                    std::to_string(tap) + ", moment " + std::to_string(kill.moment) + " of " + std::to_string(before) +
                    " to " + std::to_string(after) + ", torn " + std::to_string(kill.torn) + ": " + fault;
        return fault;
    }

  private:
    // Moments share unchanged files through hard links. fs::copy() makes separate files of them,
    // so tearing one leaves the other moments as they were.
    void copyMoment(int moment, const fs::path& to) const {
        fs::remove_all(to);
        fs::copy(folder_ / std::to_string(moment), to);
    }

    // The log of writes only grows, or begins anew from its start. The cloud hears of nothing that isn't saved.
    void tear(const Kill& kill, const fs::path& remains) const {
        const fs::path before = folder_ / std::to_string(kill.moment - 1);
        if (fs::exists(before / "cloud.db"))
            fs::copy_file(before / "cloud.db", remains / "cloud.db", fs::copy_options::overwrite_existing);
        // When the database file itself differs, the frame did more than write to the log, and the
        // log is left whole.
        if (bytesOf(before / "preferences.db") != bytesOf(remains / "preferences.db")) return;
        const std::string old = bytesOf(before / "preferences.db-wal");
        std::string all = bytesOf(remains / "preferences.db-wal");
        // Finds the first byte that the frame has changed and keeps a share of what follows. If
        // the log grew from 4000 to 10000 bytes, torn .5 keeps 7000. If it began anew at the same
        // length of 8000, .25 keeps 2000 new bytes and 6000 old ones behind them. SQLite's
        // checksums make it pass over a half-written frame when it opens the log.
        const size_t begin = size_t(std::ranges::mismatch(old, all).in2 - all.begin());
        const size_t end = begin + size_t(double(all.size() - begin) * kill.torn);
        all = all.substr(0, end) + (end < old.size() ? old.substr(end) : "");
        std::ofstream(remains / "preferences.db-wal", std::ios::binary) << all;
    }

    AfterLife lifeAfter(const fs::path& remains) const {
        const fs::path cloud = fs::path(saveFolder_).parent_path() / "cloud.db";
        // Every life of a run starts at the same clock, past its last moment, and with the same
        // seed, so that differences come from the files and not from the time of the kill.
        return afterLife({remains, saveFolder_, cloud, moments_.back().clock + 1'000'000, seed_},
                         [this](script::Player& player) {
                             Device::steer("version " + moments_.back().appVersion);
                             comeBack(player);
                             return belongings(player.cloud);
                         });
    }

    // The same restart from an uncut copy, so what starting the game changes by itself is on both
    // sides of the comparison. It is played once for each moment and kept. unfairness() holds two
    // of these references at once, which a std::map allows: inserting the second leaves the first
    // valid.
    const Json& unharmed(int moment) {
        auto [found, isNew] = unharmed_.try_emplace(moment);
        if (isNew) {
            const fs::path remains = folder_ / "unharmed";
            copyMoment(moment, remains);
            AfterLife life = lifeAfter(remains);
            if (!life.trouble.empty()) std::cout << "unharmed " << moment << ": " << life.trouble << "\n";
            found->second = std::move(life.told);
        }
        return found->second;
    }

    // All that a frame of the unharmed run has written belongs together, and nothing comes or goes twice.
    std::string unfairness(int before, int after, const Json& now) {
        const Json &was = unharmed(before), &wouldBe = unharmed(after);
        std::string faults;
        // All three are gone through, as a key may be missing in some of them; the search in
        // `faults` keeps it from being named twice. If coins went from 100 to 80, anything from 80
        // to 100 passes and 70 is a fault.
        for (const Json* all : {&was, &wouldBe, &now})
            for (auto& [key, value] : all->items())
                if ((isCounted(key) || key == DBKeys::LifeStorage) &&
                    !isBetween(amount(was, key), amount(now, key), amount(wouldBe, key)) &&
                    faults.find(" " + key + " ") == faults.npos)
                    faults += "\n    " + key + " is " + told(now, key) + ", before the tap " + told(was, key) +
                              ", without a kill " + told(wouldBe, key);
        for (int moment = before + 1; moment <= after; ++moment) {
            std::string happened, missing;
            for (const std::string& key : moments_[moment].changed) {
                // A key that changed more than once within the tap can't be tied to one moment.
                // The others must agree: if a moment took coins from 100 to 80 and raised an
                // upgrade from 1 to 2, then 80 coins with upgrade 1 is a fault.
                if (told(was, key) == told(wouldBe, key) || changesOf(key, before, after) > 1) continue;
                const std::string change = " " + key + " (" + told(was, key) + " -> " + told(wouldBe, key) + ")";
                if (told(now, key) == told(was, key)) missing += change;
                if (told(now, key) == told(wouldBe, key)) happened += change;
            }
            if (!happened.empty() && !missing.empty()) faults += "\n    there is" + happened + ", but not" + missing;
        }
        // Catches a price paid in one moment whose goods would have come in a later one, which the
        // comparison within a moment can't see.
        for (const char* money : {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds})
            if (amount(now, money) < amount(was, money) && isAllThatChanged(money, was, now))
                faults += "\n    " + std::string(money) + " were paid for nothing";
        return faults;
    }

    // A missing key reads as "none", which amount() turns into 0, as atoll() finds no digits.
    static std::string told(const Json& all, const std::string& key) { return all.value(key, std::string("none")); }
    static int64_t amount(const Json& all, const std::string& key) { return std::atoll(told(all, key).c_str()); }
    static bool isBetween(int64_t a, int64_t value, int64_t b) {
        return std::min(a, b) <= value && value <= std::max(a, b);
    }
    static bool isAllThatChanged(const std::string& key, const Json& was, const Json& now) {
        return std::ranges::none_of(now.items(), [&](auto& it) {
            return it.key() != key && !it.key().starts_with(cloudsCopy) && it.value() != was.value(it.key(), Json());
        });
    }
    // `before` itself is left out, since its changes are already part of what the player had.
    int changesOf(const std::string& key, int before, int after) const {
        return int(std::count_if(moments_.begin() + before + 1, moments_.begin() + after + 1,
                                 [&](const Moment& it) { return it.changed.contains(key); }));
    }

    fs::path folder_;
    std::string saveFolder_;
    uint32_t seed_;
    std::vector<Moment> moments_;
    std::map<int, Json> unharmed_;
};

}  // namespace

Toll killDuring(const std::string& script, uint32_t seed, int kills) {
    TemporaryPlace place;
    std::optional<Witness> witness;
    auto look = [&](const script::Player& player, const script::Line& line) {
        if (!witness) witness.emplace(player);
        witness->look(player, line);
    };
    script::playScript(script, withoutPictures(script), place.path, look, {.signedIn = seed % 2 != 0});

    std::vector<Run> runs;
    // The first value is an index into `runs`, not a pointer, because the vector moves its
    // elements as it grows.
    std::vector<std::pair<size_t, std::vector<Kill>>> taps;
    std::mt19937 chance(seed);
    for (int player = 0; fs::exists(momentsOf(place.path + "/" + std::to_string(player))); ++player) {
        const std::string save = place.path + "/" + std::to_string(player);
        for (int run = 0; fs::exists(momentsOf(save) / std::to_string(run)); ++run) {
            runs.emplace_back(momentsOf(save) / std::to_string(run), save, player + 1);
            for (auto& [tap, choices] : runs.back().choices(chance)) taps.emplace_back(runs.size() - 1, choices);
        }
    }
    // Taps are shuffled as whole groups, so the kills of one tap stay together and share their
    // unharmed lives. The limit is tested before each kill and may end within a group.
    std::ranges::shuffle(taps, chance);
    Toll toll;
    for (auto& [run, choices] : taps)
        for (const Kill& kill : choices)
            if (toll.runs < kills) toll.count(script + ", seed " + std::to_string(seed), runs[run].faultOf(kill));
    return toll;
}

}  // namespace harm
