// The words that write and read single values of the save.
#include <filesystem>
#include <fstream>

#include "accounts/ledger.h"
#include "accounts/runs.h"
#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/save/whole_save.h"
#include "core/state/boosters.h"
#include "core/time/event_schedule.h"
#include "devtools/script/player.h"
#include "devtools/script/reach.h"
#include "platform/json.h"
#include "rewards/achievements.h"

namespace script {

// A quotation mark in front of a text is taken off. A bool is true only for the very word true;
// anything else saves false.
static void putSave(const Line& line) {
    const std::string &key = line.word(1), &kind = line.word(2), value = line.rest(3);
    if (kind == "int")
        SPrefs::SetInt(key, int(line.amount(3)));
    else if (kind == "float")
        SPrefs::SetFloat(key, float(line.amount(3)));
    else if (kind == "bool")
        SPrefs::SetBool(key, value == "true");
    else if (kind == "text")
        SPrefs::SetString(key, value.starts_with('"') ? value.substr(1) : value);
    else
        throw Failure("a value is an int, float, bool or text");
}

// Returns what is wrong with the value, or "" when it holds; an unknown kind throws instead.
static std::string doubtValue(const Line& line) {
    const std::string &key = line.word(1), &kind = line.word(2);
    if (kind == "none") return SPrefs::HasKey(key) ? "there is one" : "";
    if (!SPrefs::HasKey(key)) return "there is none";
    // Six words make a range, as in 'value key int 3 to 5', where 3, 4 and 5 hold. The kind isn't
    // looked at here: the value is read as an int.
    if (line.words.size() == 6 && line.word(4) == "to") {
        const int is = SPrefs::GetInt(key);
        return is >= line.amount(3) && is <= line.amount(5) ? "" : "it is " + std::to_string(is);
    }
    std::string wanted = line.rest(3), is;
    if (wanted.starts_with('"')) wanted.erase(0, 1);
    if (kind == "int" && wanted == "end") wanted = std::to_string(journeysEnd());
    // Floats are compared within a thousandth, since a float 0.1 isn't equal to a double 0.1. The
    // other kinds are compared as texts.
    if (kind == "int")
        is = std::to_string(SPrefs::GetInt(key));
    else if (kind == "bool")
        is = SPrefs::GetBool(key) ? "true" : "false";
    else if (kind == "text")
        is = SPrefs::GetString(key);
    else if (kind == "float")
        return std::abs(SPrefs::GetFloat(key) - line.amount(3)) < 1e-3
                   ? ""
                   : "it is " + std::to_string(SPrefs::GetFloat(key));
    else
        throw Failure("a value is an int, float, bool, text or none");
    return is == wanted ? "" : "it is " + is;
}

// The line is copied, as it is carried out only when `saves` run. A wrong kind therefore fails
// then and not here.
static void save(Player& player, const Line& line) {
    player.saves.push_back([line] { putSave(line); });
}
static void change(Player& player, const Line& line) {
    player.changes.push_back([line] { putSave(line); });
}
static void greeted(Player& player, const Line& line) {
    player.saves.push_back([event = line.word(1)] { EventSchedule::SetIsOpenOnce(event); });
}
static void value(Player&, const Line& line) {
    if (std::string trouble = doubtValue(line); !trouble.empty()) throw Failure(trouble);
}

static Json goods() {
    Json all;
    for (const char* key : {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds}) all[key] = SPrefs::GetInt(key);
    for (const BoosterKind& booster : BoosterKind::all()) all[booster.storageKey] = SPrefs::GetInt(booster.storageKey);
    return all;
}

// Who is asked a second time under this name has what some player had when first asked, or something in between.
static void owns(Player& player, const Line& line) {
    // The file lies beside the save folder, so devices whose folders have the same parent share
    // it. Inside, each has its purse under its folder's name.
    const std::filesystem::path save = player.saveFolder, file = save.parent_path() / ("owned_" + line.word(1));
    const std::string device = save.filename();
    Json had = std::filesystem::exists(file) ? Json::parse(std::ifstream(file)) : Json::object();
    const bool isFirst = !had.contains(device);
    const Json here = goods();
    // The first purse goes in before the comparison, so a device's first asking can't fail, and
    // minmax below has at least one value to work on.
    if (isFirst) had[device] = here;
    for (const auto& [key, value] : here.items()) {
        const int now = value;
        std::vector<int> before;
        // With purses of 100 and 40 coins, 40 to 100 hold and 101 fails. A purse without the key
        // counts as what is here now, and so can't make the test fail.
        for (const Json& purse : had) before.push_back(purse.value(key, now));
        const auto [least, most] = std::ranges::minmax(before);
        if (now < least || now > most)
            throw Failure(key + " is " + std::to_string(now) + ", and was " + std::to_string(least) + " to " +
                          std::to_string(most));
    }
    if (isFirst) std::ofstream(file) << had;
}

// Each device is asked before and after it earns something that no other does; then it has all that was earned.
static void earned(Player& player, const Line&) {
    const std::filesystem::path save = player.saveFolder, file = save.parent_path() / "earned";
    Json purses = std::filesystem::exists(file) ? Json::parse(std::ifstream(file)) : Json::object();
    Json& mine = purses[save.filename()];
    const Json here = goods();
    if (mine.size() < 2) {
        mine.push_back(here);
        std::ofstream(file) << purses;
        return;
    }
    for (const auto& [key, now] : here.items()) {
        int due = mine[0][key];
        // The sum holds this device's own gain, too: one that went from 100 to 130 and another
        // that went from 100 to 150 are both due 180. purse[1] needs every device in the file to
        // have been asked twice before one is asked a third time.
        for (const Json& purse : purses) due += purse[1][key].get<int>() - purse[0][key].get<int>();
        if (now != due)
            throw Failure(key + " is " + jsonText(now) + ", and all that was earned makes " + std::to_string(due));
    }
}

// Goods and progress, also those in records and in runs that are over. What time brings, and what was only seen,
// changes by itself; so do the trophies' copies of their counts, and that of complete kitchens, which are counted when
// one looks.
static Json counts(bool withZeros) {
    SavedValues values = Runs::here();
    values.merge(Ledger::update().values());
    Json all = Json::object();
    for (auto& [name, value] : values) {
        const SavedKey& it = *LedgerName{name}.row();
        const bool isTimes = it.key == DBKeys::LifeStorage || it.cycle == "DailyReward" || it.tellsDay();
        if (isTimes || it.kind == SavedKey::seen || it.key == AchievementStaticClass::TotalTrucksUpgardedKey) continue;
        const bool isRecord = it.kind == SavedKey::record && value.is_string();
        // A record is JSON in a text and is taken apart, so that its entries count one by one
        // under paths such as /levelsInfo/12. A plain number flattens to one entry with an empty
        // path and so keeps its bare name.
        const Json entries = (isRecord ? jsonOrNull(value.get<std::string>()) : value).flatten();
        // Texts, nulls and false drop out. Without withZeros a 0 does so as well, and then can't
        // be told from a missing count.
        for (auto& [entry, count] : entries.items())
            if (!entry.ends_with("/CurrentProgress") && !entry.ends_with("/CompleteAllUpgradesForRestaurant") &&
                ((count.is_number() && (withZeros || count != 0)) || count == true))
                all[name + entry] = count;
    }
    return all;
}

// Who is asked later under this name has all that was there at first, and no more; but for what somebody else has
// brought, who was asked under a name of their own.
static void holds(Player& player, const Line& line) {
    auto fileOf = [&](const std::string& name) {
        return std::filesystem::path(player.saveFolder).parent_path() / ("held_" + name);
    };
    // 'holds a with b' has four words. A line of exactly three, whatever the third is, counts
    // zeros as well.
    const bool isJoined = line.words.size() > 3 && line.word(2) == "with";
    const Json now = counts(line.words.size() == 3);
    if (!std::filesystem::exists(fileOf(line.word(1)))) {
        std::ofstream(fileOf(line.word(1))) << now;
        return;
    }
    // The name after 'with' must have been asked before, for its file is read without a look
    // whether it is there.
    const Json had = Json::parse(std::ifstream(fileOf(line.word(1)))),
               others = isJoined ? Json::parse(std::ifstream(fileOf(line.word(3)))) : Json::object();
    // Where 10 were held and the other name held 4, 10 to 14 pass. A missing count is 0 here and
    // true is 1; a negative count under the other name adds nothing.
    auto isBetween = [](const Json& was, const Json& brought, const Json& is) {
        auto number = [](const Json& it) { return it.is_number() ? it.get<double>() : it == true; };
        return number(is) >= number(was) && number(is) <= number(was) + std::max(0.0, number(brought));
    };
    // Only the keys of `all` matter: they are those of both sides, so a count that has vanished is
    // noticed as well as a new one.
    Json all = now;
    all.update(had);
    std::string differs;
    for (auto& [key, count] : all.items())
        if (const Json was = had.value(key, Json()), is = now.value(key, Json());
            was != is && !(isJoined && isBetween(was, others.value(key, Json()), is)))
            differs += " " + key + " was " + was.dump() + " and is " + is.dump() + ";";
    if (!differs.empty()) throw Failure("there is a difference:" + differs);
}

// Of a game that runs, on whatever device: points that somebody has had there stay.
static void climbs(Player& player, const Line&) {
    const auto file = std::filesystem::path(player.saveFolder).parent_path() / "points";
    Json points = std::filesystem::exists(file) ? Json::parse(std::ifstream(file)) : Json::object();
    auto isOver = [](const std::string& cycle) {  // its record has gone
        return std::ranges::none_of(SavedKey::all(), [&](const SavedKey& it) {
            return it.cycle == cycle && it.kind == SavedKey::record && SPrefs::HasKey(it.key);
        });
    };
    for (const SavedKey& it : SavedKey::all()) {
        if (it.cycle.empty() || !it.key.ends_with("Score") || isOver(it.cycle)) continue;
        // An equal score passes and a lower one throws, so the file keeps the highest so far:
        // after 30, 25 fails. Scores skipped above keep their old points in it.
        const std::string name = Runs::fullName(it.key);
        const int now = SPrefs::GetInt(it.key), had = points.value(name, 0);
        if (now < had) throw Failure(name + " is " + std::to_string(now) + ", and was " + std::to_string(had));
        points[name] = now;
    }
    std::ofstream(file) << points;
}

void checkRows() {
    std::string without;
    auto isWelcome = [](const std::string& key) { return SPrefs::GetString(key).starts_with("itemUnlocked"); };
    for (const std::string& key :
         writtenKeys())  // a kitchen's new item has one; an emptied save has taken others along
        if (!SavedKey::hasRow(key) && SPrefs::HasKey(key) && !isWelcome(key)) without += " " + key;
    if (!without.empty()) throw Failure("these saved values have no row (accounts/saved_keys.h):" + without);
}

// The first three only queue work for a start, so they may stand anywhere. The others read or
// compare the save as the running game has it, and stay inGame.
static const Word saveWords[] = {{"save", save, Word::anyTime},
                                 {"change", change, Word::anyTime},
                                 {"greeted", greeted, Word::anyTime},
                                 {"value", value},
                                 {"owns", owns},
                                 {"earned", earned},
                                 {"holds", holds},
                                 {"climbs", climbs}};

}  // namespace script
