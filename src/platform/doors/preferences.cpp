#include "platform/doors/preferences.h"

#include <fcntl.h>
#include <openssl/sha.h>
#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <random>
#include <set>
#include <stdexcept>
#include <unordered_map>
#include <utility>

#include "platform/doors/internal/sqlite.h"
#include "platform/doors/save_problem.h"
#include "platform/log.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

struct Hash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

std::string saveFolder, secret;
std::unique_ptr<Sqlite> database;  // none while nothing is kept
std::unordered_map<std::string, std::string, Hash, std::equal_to<>> values;
std::set<std::string, std::less<>> changed;  // keys set or removed since the last commit
int changes = 0;
bool begunAnew = false;
bool failing = false;  // the last commit didn't succeed

std::unique_ptr<Sqlite> read(const std::string& file) {
    if (fs::exists(file) && fs::file_size(file) == 0) throw Sqlite::Failure(SQLITE_NOTADB, "it is empty");
    auto it = std::make_unique<Sqlite>(file, 2000);  // a game that is just closing lets go of its values soon
    it->run("PRAGMA locking_mode = EXCLUSIVE");
    // With a write-ahead log a commit needn't wait for the disk, and what a kill or a power cut leaves is still whole.
    it->run("PRAGMA journal_mode = WAL");
    it->run("PRAGMA synchronous = NORMAL");
    it->each("PRAGMA quick_check(1)", {}, [](Sqlite::Row row) {
        if (row.text(0) != "ok") throw Sqlite::Failure(SQLITE_CORRUPT, std::string(row.text(0)));
        return false;
    });
    it->run("CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID");
    it->each("SELECT key, value FROM preferences", {}, [](Sqlite::Row row) {
        values.emplace(row.text(0), row.text(1));
        return true;
    });
    return it;
}

// Returns the new name.
std::string putAside(const std::string& file) {
    std::string name;
    for (int number = 1; name.empty() || fs::exists(name); ++number) name = file + ".damaged" + std::to_string(number);
    for (const char* part : {"", "-wal", "-shm"})
        if (fs::exists(file + part)) fs::rename(file + part, name + part);
    return name;
}

bool isKey(const std::string& text) {
    return text.size() == 32 &&
           std::ranges::all_of(text, [](char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9'); });
}

std::string randomKey() {
    std::random_device chance;  // the system's own source
    std::uniform_int_distribution<int> pick(0, 35);
    std::string key(32, ' ');
    for (char& c : key) c = "abcdefghijklmnopqrstuvwxyz0123456789"[pick(chance)];
    return key;
}

// Whole or not at all, and on the disk before any value is written that only this key can read.
void writeForPlayerOnly(const std::string& file, const std::string& text) {
    std::string unfinished = file + ".new";
    fs::remove(unfinished);
    int handle = ::open(unfinished.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
    bool written =
        handle >= 0 && ::write(handle, text.data(), text.size()) == ssize_t(text.size()) && fsync(handle) == 0;
    if (handle >= 0) ::close(handle);
    if (!written) throw std::runtime_error(file + " can't be written");
    fs::rename(unfinished, file);
}

// The values tell by it which key they were enciphered with; twice, as all of them would be lost with the only one.
constexpr const char* keyMarks[] = {"device/key", "device/key again"};
std::string markOf(const std::string& key) {
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(key.data()), key.size(), digest);
    std::string mark;
    for (int i = 0; i < 8; ++i) mark += std::to_string(digest[i]) + ".";
    return mark;
}

bool fitsValues(const std::string& key) {
    if (values.empty()) return true;
    auto isMarked = [](const char* name) { return values.contains(name); };
    auto fits = [mark = markOf(key)](const char* name) { return values.contains(name) && values[name] == mark; };
    return isKey(key) && (std::ranges::none_of(keyMarks, isMarked) || std::ranges::any_of(keyMarks, fits));
}

std::string keyIn(const std::string& file) {
    std::string key;
    std::getline(std::ifstream(file), key);
    return key;
}

constexpr const char* spare = ".spare";  // two files hold the key, as all values would be lost with the only one

// Values and key only make sense together: both are kept for whoever wants to mend them.
void beginAnew(const std::string& file, const std::string& keyFile, const std::string& why) {
    database.reset();
    values.clear();
    secret.clear();
    std::string aside = putAside(file);
    for (const char* ending : {"", spare})
        if (fs::exists(keyFile + ending)) fs::rename(keyFile + ending, aside + ".key" + ending);
    logError(file + " is damaged (" + why + "): it is kept as " + aside + " and a new one begun");
    database = read(file);
    begunAnew = true;
}

// Where a save lies tells whose it is: a copy of it elsewhere is another device's.
void nameDevice() {
    constexpr const char* placeKey = "device/place";
    std::string machine;
    std::getline(std::ifstream("/etc/machine-id"), machine);
    const std::string here = machine + fs::absolute("." / fs::path(saveFolder)).string();
    if (Preferences::get(placeKey) == here) return;
    Preferences::set(placeKey, here);
    Preferences::set(Preferences::deviceId, randomKey());
}

}  // namespace

void Preferences::open(const std::string& folder) {
    close();
    ++changes;
    saveFolder = folder;
    if (folder == ":memory:") {
        secret = randomKey();
        return nameDevice();
    }
    const std::string file = folder + "/preferences.db", keyFile = folder + "/device.key", spareKey = keyFile + spare;
    try {
        fs::create_directories(folder);
        try {
            database = read(file);
            secret = keyIn(keyFile);
            if (!fitsValues(secret)) secret = keyIn(spareKey);
            if (!fitsValues(secret)) throw Sqlite::Failure(SQLITE_CORRUPT, "its key is lost or wrong");
        } catch (const Sqlite::Failure& failure) {
            if (!failure.damaged()) throw;
            beginAnew(file, keyFile, failure.what());
        }
        if (!isKey(secret)) secret = randomKey();
        for (const std::string& it : {keyFile, spareKey})
            if (keyIn(it) != secret) writeForPlayerOnly(it, secret);
        for (const char* name : keyMarks) set(name, markOf(secret));
        nameDevice();
    } catch (const Sqlite::Failure& failure) {
        throw SaveProblem(folder, failure.code == SQLITE_BUSY, failure.what());
    } catch (const std::exception& failure) { throw SaveProblem(folder, false, failure.what()); }
}

void Preferences::close() {
    commit();
    database.reset();
    values.clear();
    changed.clear();
    secret.clear();
    saveFolder.clear();
    failing = begunAnew = false;
}

bool Preferences::wasPutAside() { return begunAnew; }
const std::string& Preferences::folder() { return saveFolder; }

std::optional<std::string> Preferences::get(std::string_view key) {
    auto found = values.find(key);
    return found == values.end() ? std::nullopt : std::optional(found->second);
}

bool Preferences::has(std::string_view key) { return values.contains(key); }

void Preferences::set(std::string_view key, std::string_view value) {
    auto found = values.find(key);
    if (found == values.end())
        values.emplace(key, value);
    else if (found->second != value)
        found->second = value;
    else
        return;
    ++changes;
    changed.emplace(key);
}

void Preferences::remove(std::string_view key) {
    auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    ++changes;
    changed.emplace(key);
}

void Preferences::removeAll() {
    ++changes;
    std::erase_if(values, [](auto& entry) {
        bool gamesOwn = !entry.first.starts_with("device/");
        if (gamesOwn) changed.insert(entry.first);
        return gamesOwn;
    });
}

int Preferences::version() { return changes; }

bool Preferences::commit() {
    if (!database) changed.clear();
    if (changed.empty()) return true;
    try {
        database->transaction(true, [] {
            for (const std::string& key : changed) {
                auto found = values.find(key);
                if (found == values.end())
                    database->run("DELETE FROM preferences WHERE key = ?", {key});
                else
                    database->run("REPLACE INTO preferences VALUES (?, ?)", {key, found->second});
            }
        });
        changed.clear();
        failing = false;
        return true;
    } catch (const std::exception& failure) {
        // What changed stays marked: the next frame tries again.
        if (std::exchange(failing, true)) return false;
        logError("saved values can't be written: " + std::string(failure.what()));
        writingFailed();
        return false;
    }
}

const std::string& Preferences::deviceKey() { return secret; }

}  // namespace engine
