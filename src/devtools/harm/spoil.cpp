/*
 * Plays a script once, then lets its player come back many times from the same remains, each time
 * with something spoiled, and compares what they own. A first return without harm sets the
 * measure: it tells what the player had, what they own afterwards, and which keys and assets there
 * are to spoil. Each further run draws its choices from a generator seeded with the run's number
 * and writes them into a note. `lost` reads the belongings against that note, so that a loss which
 * the spoiled values explain is no fault.
 */
#include "devtools/harm/spoil.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <numeric>
#include <random>
#include <set>

#include "accounts/saved_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/save/whole_save.h"
#include "devtools/harm/after_life.h"
#include "devtools/harm/belongings.h"
#include "devtools/harm/database.h"
#include "devtools/life/person.h"
#include "devtools/script/play.h"
#include "platform/files_read.h"
#include "platform/resources.h"

namespace fs = std::filesystem;

namespace harm {
namespace {

constexpr float minutesAround = 4;

using Chance = std::mt19937;
// From 0 to `end` - 1. `end` must be at least 1, or there is no range to draw from; so a list
// given to `oneOf` may not be empty.
int below(Chance& chance, int end) { return std::uniform_int_distribution(0, end - 1)(chance); }
template <class List>
const auto& oneOf(const List& list, Chance& chance) {
    return *std::next(std::begin(list), below(chance, int(std::size(list))));
}

// As many arrays within each other as `depth` says: for 2 the loop runs once and gives [[]].
Json nested(int depth) {
    Json all = Json::array();
    while (--depth > 0) all = Json::array({std::move(all)});
    return all;
}

// Of another type, empty, huge, negative, deep or cut.
Json insteadOf(const Json& value, Chance& chance) {
    // Eleven of the twelve draws don't look at the old value; the last goes on below and spoils it
    // in keeping with its type.
    switch (below(chance, 12)) {
        case 0: return nullptr;
        case 1: return below(chance, 2) == 0;
        case 2: return 0;
        case 3: return -1 - below(chance, 1000);
        case 4: return INT_MAX;
        case 5: return INT64_MIN / 2;
        case 6: return "";
        case 7: return std::string(size_t(below(chance, 100'000)), 'A');
        case 8: return Json::array();
        case 9: return Json::object();
        case 10: return nested(15);
        default: break;
    }
    if (value.is_string()) {
        std::string half = value;
        half.resize(half.size() / 2);
        while (!half.empty() && half.back() < 0) half.pop_back();  // no letter is cut in two
        return half;
    }
    // Changes sign, size and wholeness at once: 3 becomes -3000.5, and even 0 becomes -0.5.
    if (value.is_number()) return -value.get<double>() * 1000 - .5;
    Json cut = value;
    // An array loses its middle element, of five the one at 2, and an object a field by chance.
    // Null, true, false and empty ones come back unchanged.
    if (cut.is_array() && !cut.empty()) cut.erase(cut.size() / 2);
    if (cut.is_object() && !cut.empty()) cut.erase(std::next(cut.begin(), below(chance, int(cut.size()))).key());
    return cut;
}

// Somewhere in it; answers with the way there.
std::string spoilPart(Json& value, Chance& chance) {
    // Goes down one level with each call and stops at a plain or empty value, or by one chance in
    // eight wherever it is, so that whole branches are replaced too. For {"a":[1,2]} the answer
    // may be "/a/1: 2 -> null".
    if (!value.is_structured() || value.empty() || below(chance, 8) == 0) {
        const Json was = value;
        value = insteadOf(was, chance);
        return ": " + jsonText(was).substr(0, 80) + " -> " + jsonText(value).substr(0, 80);
    }
    const auto part = std::next(value.begin(), below(chance, int(value.size())));
    // Iterators can be subtracted in an array but not in an object, which therefore gives its key.
    const std::string name = value.is_object() ? part.key() : std::to_string(part - value.begin());
    return "/" + name + spoilPart(*part, chance);
}

// Texts are often records in JSON, or lists.
std::string spoiledText(const std::string& text, Chance& chance) {
    // Two of three records are changed somewhere inside and can still be parsed; the third is
    // replaced as a whole.
    if (Json record = jsonOrNull(text); record.is_structured() && below(chance, 3) > 0) {
        spoilPart(record, chance);
        return jsonText(record);
    }
    const Json other = insteadOf(text, chance);
    // A string goes in as it is, since jsonText would put quotes around it.
    return other.is_string() ? other.get<std::string>() : jsonText(other);
}

std::string spoilSavedValue(const std::string& key, Chance& chance) {
    // Comes back when no text stands under the key, which is then taken for a number.
    constexpr const char* unlikely = "\x01";
    const std::string text = SPrefs::GetString(key, unlikely);
    if (text != unlikely) {
        const std::string now = spoiledText(text, chance);
        SPrefs::SetString(key, now);
        return key + ": " + text.substr(0, 100) + " -> " + now.substr(0, 100);
    }
    constexpr int others[] = {0, -1, 1, 100, INT_MAX, INT_MIN, 1'000'000};
    // The draw may hit the number that is there already; then the note shows it twice and nothing
    // has changed.
    const int number = SPrefs::GetInt(key), now = oneOf(others, chance);
    SPrefs::SetInt(key, now);
    return key + ": " + std::to_string(number) + " -> " + std::to_string(now);
}

// What stands on the disk can't be deciphered any more.
std::string spoilRow(const fs::path& database, Chance& chance) {
    // Sorted, so that the same draw finds the same row again. There is at least one, as
    // `spoilAfter` has looked before.
    const auto keys = askDatabase(database, "SELECT key FROM preferences ORDER BY key");
    const int row = below(chance, int(keys.size()));
    // SQLite counts characters from 1, so this drops the first.
    askDatabase(database, "UPDATE preferences SET value = substr(value, 2) WHERE key = ?", keys[size_t(row)]);
    return "row " + std::to_string(row);
}

// In a folder that is searched before the others.
std::string spoilAsset(const std::string& path, const fs::path& folder, Chance& chance) {
    const std::shared_ptr<const Json> whole = Resources::json(path);
    if (!whole) return path + ", which comes with a download";
    // The loaded asset is shared and const, so a copy is spoiled.
    Json asset = *whole;
    const std::string what = spoilPart(asset, chance);
    const fs::path file = folder / (path + ".json");
    fs::create_directories(file.parent_path());
    // The stream is a temporary and closes with this statement, so the file is complete before its
    // folder is added.
    std::ofstream(file) << jsonText(asset);
    Resources::addFolder(folder);
    return path + what;
}

// Small collections are as likely as large ones.
std::string spoilDocument(const std::string& cloud, Chance& chance) {
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> all;
    for (auto& row : askDatabase(cloud, "SELECT collection, id, body FROM documents WHERE body != '' ORDER BY id"))
        all[row[0]].emplace_back(row[1], row[2]);
    if (all.empty()) return "";
    const auto& [collection, known] = oneOf(all, chance);
    const auto& [id, body] = oneOf(known, chance);
    Json fields = parseJson(body);
    const std::string what = spoilPart(fields, chance);
    askDatabase(cloud, "UPDATE documents SET body = ? WHERE collection = ? AND id = ?",
                {jsonText(fields), collection, id});
    return collection + "/" + id + what;
}

// Who comes back has what they had, and looks around.
Json comeBackAndPlay(script::Player& player) {
    comeBack(player);
    // Read before the player lives on, who may then win or spend.
    const Json owns = savedBelongings();
    life::Diary diary;
    life::live({.minutes = minutesAround, .endsAnywhere = true}, diary, [&player] { player.step(); });
    std::set<std::string> keys = writtenKeys();
    for (const SavedKey& it : SavedKey::all())
        if (SPrefs::HasKey(it.key)) keys.insert(it.key);
    std::vector<std::string> assets = jsonFilesRead();
    if (assets.empty()) assets = Resources::below("");  // a download has just changed them
    return {{"owns", owns}, {"keys", keys}, {"assets", assets}};
}

// Levels won, steps of upgrades, things unlocked, or simply an amount.
int64_t worthOf(const Json& value) {
    // A number counts without its fraction, a string as 1, and null, true or false as 0:
    // {"a":3,"b":["x",true]} is worth 3 + 1 + 0 = 4.
    if (!value.is_structured()) return value.is_number() ? value.get<int64_t>() : value.is_string();
    return std::accumulate(value.begin(), value.end(), int64_t(0),
                           [](int64_t sum, const Json& part) { return sum + worthOf(part); });
}

// What the player had before, and has still when nothing is spoiled. The spoiled value itself may be lost. What the
// game would have given meanwhile may also wait for another day.
std::string lost(const Json& before, const Json& unharmed, const Json& now, const std::string& spoiled) {
    std::vector<std::string> all;
    for (auto& [key, value] : before.items()) {
        const std::string was = value, is = now.value(key, "");
        const bool isRecord = key.starts_with(GameDataSave::LevelKey) || key.starts_with(GameDataSave::UpgradeKey);
        const bool hasBegun = !is.empty() || spoiled.find("\nevents/") == spoiled.npos;  // its next run, if it is read
        // The smaller worth of the two: with 10 before and 8 after the unharmed return, 8 is due,
        // as the 2 went without any harm; with 12 after it, 10 is due.
        const int64_t due = std::min(worthOf(jsonOrNull(was)), worthOf(jsonOrNull(unharmed.value(key, ""))));
        if (hasBegun && (isRecord || isCounted(key)) && worthOf(jsonOrNull(is)) < due)
            if (spoiled.find("\n" + key + ":") == spoiled.npos)
                all.push_back("\n    " + key + " was " + was + ", and is " + is);
    }
    // The note gives a spoiled row by its number and not by its key, so a single loss is put down
    // to it. With two, both are told.
    if (all.size() == 1 && spoiled.starts_with("\nrow ")) return "";
    return std::accumulate(all.begin(), all.end(), std::string());
}

}  // namespace

Toll spoilAfter(const std::string& script, uint32_t seed, int runs) {
    Toll toll;
    const TemporaryPlace place;
    const script::Played played = script::playScript(script, withoutPictures(script), place.path);
    const Remains remains{place.path + "/remains", place.path + "/0", place.path + "/cloud.db", played.clock};
    // Some never open a save.
    if (askDatabase(remains.saveFolder / "preferences.db", "SELECT key FROM preferences LIMIT 1").empty()) return toll;
    remains.take();
    const AfterLife unharmed = afterLife(remains, [](script::Player& player) {
        Json had;
        player.changes.push_back([&had] { had = savedBelongings(); });
        Json told = comeBackAndPlay(player);
        told["had"] = had;
        return told;
    });
    // Without an unharmed return there is nothing to compare with: it counts as one fault, and no
    // run follows.
    if (!unharmed.trouble.empty()) toll.count(script + ", unharmed", unharmed.trouble);
    if (!unharmed.trouble.empty()) return toll;

    const std::string note = place.path + "/spoiled values";
    for (uint32_t run = seed; run < seed + uint32_t(runs); ++run) {
        // `tell` appends, so the lines of the run before would stay and excuse losses in this one.
        fs::remove(note);
        auto tell = [&note](const std::string& what) { std::ofstream(note, std::ios::app) << what << "\n"; };
        const AfterLife life = afterLife(remains, [&](script::Player& player) {
            // Each run has a generator of its own, so a seed that was printed, given with `runs`
            // as 1, repeats that run alone.
            Chance chance(run);
            if (below(chance, 3) == 0)
                tell(spoilRow(player.saveFolder + "/preferences.db", chance));
            else
                player.changes.push_back([&] { tell(spoilSavedValue(oneOf(unharmed.told["keys"], chance), chance)); });
            // A change of a saved value is only stored above and draws when it is called, after
            // the document and the asset. Another order would make the same seed spoil other
            // things.
            tell(spoilDocument(player.cloud, chance));
            tell(spoilAsset(oneOf(unharmed.told["assets"], chance), player.saveFolder + "/spoiled", chance));
            return comeBackAndPlay(player);
        });
        std::string what;
        std::getline(std::ifstream(note), what, '\0');
        std::string fault = life.trouble;
        // The line break in front lets `lost` recognise the first line of the note like the
        // others, by "\n" and how it begins.
        if (fault.empty()) fault = lost(unharmed.told["had"], unharmed.told["owns"], life.told["owns"], "\n" + what);
        toll.count(script + ", seed " + std::to_string(run) + ":\n" + what, fault);
    }
    return toll;
}

}  // namespace harm
