/*
 * Appends reports as lines of text to one file in the folder of Preferences. Events are written at
 * all times, notes and failures only while collecting is on. Each failure also carries the keys
 * set so far.
 */
#include "platform/doors/reports.h"

#include <fstream>
#include <map>

#include "platform/doors/preferences.h"

namespace engine {

static bool collecting = true;
// Kept sorted by name, so the keys follow each failure in that order; a value stays until it is
// set again.
static std::map<std::string, std::string, std::less<>> keys;

static void write(const std::string& line) {
    static std::ofstream file;
    static std::string folder;
    // Opening truncates the file, so this must happen only when the folder changes, not for each
    // line.
    if (folder != Preferences::folder()) {
        folder = Preferences::folder();
        file = std::ofstream(folder + "/reports.txt");
    }
    constexpr int enough = 1'000'000;                              // a failure may come back in every frame
    // The size is checked before writing: the last line may pass the limit, and later ones are
    // dropped.
    if (file && file.tellp() < enough) file << line << std::endl;  // at once: the next line may be the last
}

void Reports::event(std::string_view name, const Fields& fields) {
    std::string line = "event " + std::string(name);
    for (auto& [field, value] : fields) line += ", " + field + ": " + value;
    write(line);
}

void Reports::collectCrashes(bool on) { collecting = on; }

void Reports::note(std::string_view line) {
    if (collecting) write("note " + std::string(line));
}

void Reports::failure(std::string_view message) {
    if (!collecting) return;
    std::string line = "failure " + std::string(message);
    for (auto& [key, value] : keys) line += "\n    " + key + ": " + value;
    write(line);
}

void Reports::setKey(std::string_view name, std::string_view value) { keys.insert_or_assign(std::string(name), value); }

}  // namespace engine
