/*
 * Stores each value as enciphered text in the platform's preferences, under a name hashed from the
 * salt of its kind and its key. Setters turn the value into text and go through write; getters go
 * through read, and numbers are then parsed by readNumber. Both share the table behind entries(),
 * which lives as long as the run and saves hashing and deciphering again. The preferences stay the
 * authority: each read asks them first and uses the remembered value only if the stored text is
 * the same.
 */
#include "core/save/secure_store.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <unordered_map>

#include "core/save/cryptor.h"
#include "core/save/whole_save.h"
#include "platform/doors/preferences.h"

using engine::Preferences;

namespace {

// They keep the kinds of values apart and are fixed for the life of every save.
constexpr const char* STRING_SALT = "hV3qLx8T";
constexpr const char* INT_SALT = "R7dmKw2Z";
constexpr const char* FLOAT_SALT = "c5NyGt9B";
constexpr const char* BOOL_SALT = "J4pfXs6E";
// All four must be equally long, 8 characters now, because writtenKeys cuts the length of
// STRING_SALT off every entry's key.
constexpr const char* salts[] = {STRING_SALT, INT_SALT, FLOAT_SALT, BOOL_SALT};

// Screens read hundreds of values a frame: the hashed name is worked out once, and a value is deciphered again only
// when the stored text has changed.
struct Entry {
    std::string name, stored;
    std::optional<std::string> value = "";  // none when `stored` can't be read
    bool written = false;
};

auto& entries() {
    static std::unordered_map<std::string, Entry> all;
    return all;
}

// The reference stays good while the table grows, since an unordered_map doesn't move its
// elements. Asking for a key is enough to create its entry, which is why `written` is kept apart.
Entry& entryOf(const char* salt, std::string_view key) {
    std::string salted = salt;
    salted += key;
    Entry& entry = entries()[salted];
    if (entry.name.empty()) entry.name = Cryptor::Hash(salted);
    return entry;
}

void write(const char* salt, std::string_view key, std::string_view value) {
    Entry& entry = entryOf(salt, key);
    entry.stored = Cryptor::Encrypt(value);
    // Text and value are remembered together, so the next read finds the same stored text and
    // needn't decipher it.
    entry.value = value;
    entry.written = true;
    Preferences::set(entry.name, entry.stored);
}

// None when the entry is absent or can't be read.
const std::string* read(const char* salt, std::string_view key) {
    Entry& entry = entryOf(salt, key);
    auto stored = Preferences::get(entry.name);
    if (!stored) return nullptr;
    if (*stored != entry.stored) {
        // Remembered before deciphering, so that a text that fails is tried once and then reads as
        // none until it changes.
        entry.stored = *stored;
        try {
            entry.value = Cryptor::Decrypt(*stored);
        } catch (const std::exception&) { entry.value.reset(); }
    }
    return entry.value ? &*entry.value : nullptr;
}

std::string written(auto number) {
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, number).ptr};
}

constexpr std::string_view foreignMinus = "\u2212";  // the typographers'

// The whole text must be a number: "3,5" gives 3.5 as a float, but the default as an int, because
// parsing stops at the point.
template <class Number>
Number readNumber(const char* salt, std::string_view key, Number defaultValue) {
    const std::string* stored = read(salt, key);
    if (!stored) return defaultValue;
    std::string text = *stored;
    std::ranges::replace(text, ',', '.');  // as half the world writes it
    if (text.starts_with(foreignMinus)) text.replace(0, foreignMinus.size(), "-");
    Number number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : defaultValue;
}

}  // namespace

void SPrefs::SetString(std::string_view key, std::string_view value) { write(STRING_SALT, key, value); }
std::string SPrefs::GetString(std::string_view key, std::string_view defaultValue) {
    const std::string* text = read(STRING_SALT, key);
    return text ? *text : std::string(defaultValue);
}

void SPrefs::SetInt(std::string_view key, int value) { write(INT_SALT, key, written(value)); }
int SPrefs::GetInt(std::string_view key, int defaultValue) { return readNumber(INT_SALT, key, defaultValue); }

void SPrefs::SetFloat(std::string_view key, float value) { write(FLOAT_SALT, key, written(value)); }
float SPrefs::GetFloat(std::string_view key, float defaultValue) { return readNumber(FLOAT_SALT, key, defaultValue); }

void SPrefs::SetBool(std::string_view key, bool value) { write(BOOL_SALT, key, value ? "1" : "0"); }
bool SPrefs::GetBool(std::string_view key, bool defaultValue) {
    return readNumber<int>(BOOL_SALT, key, defaultValue) != 0;
}

// Asks only whether something is stored, so a value that can't be read counts too.
bool SPrefs::HasKey(std::string_view key) {
    return std::ranges::any_of(salts, [&](auto salt) { return Preferences::has(entryOf(salt, key).name); });
}
void SPrefs::DeleteKey(std::string_view key) {
    for (auto salt : salts) Preferences::remove(entryOf(salt, key).name);
}
void SPrefs::DeleteAll() { Preferences::removeAll(); }
void SPrefs::Save() { Preferences::commit(); }

// ------------------------------------------------------------------ The whole save

void beginSaveAnew(const std::vector<std::string>& kept, const std::function<void()>& empty) {
    // The enciphered texts are taken out before `empty` runs and put back unchanged after it, so a
    // kept value wins over a newcomer's. A kept key that had no value gets whatever `empty`
    // writes.
    std::vector<std::pair<std::string, std::string>> left;
    for (const std::string& key : kept)
        for (auto salt : salts)
            if (auto stored = Preferences::get(entryOf(salt, key).name))
                left.emplace_back(entryOf(salt, key).name, *stored);
    empty();
    for (auto& [name, stored] : left) Preferences::set(name, stored);
}

std::set<std::string> writtenKeys() {
    std::set<std::string> keys;
    for (auto& [salted, entry] : entries())
        if (entry.written) keys.insert(salted.substr(std::char_traits<char>::length(STRING_SALT)));
    return keys;
}
