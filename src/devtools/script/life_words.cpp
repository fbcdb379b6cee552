// The words for a player's whole life: sittings, the nights between them, the diary, and saves that are kept for later.
#include <filesystem>
#include <fstream>

#include "devtools/life/controls.h"
#include "devtools/life/person.h"
#include "devtools/script/player.h"
#include "devtools/script/screen.h"

namespace script {

namespace fs = std::filesystem;

static bool says(const Line& line, const char* word) { return std::ranges::count(line.words, word) > 0; }

// Reads the diary from the save folder, lets the person play one sitting and writes it back only
// if that went well. On trouble a picture is asked for and the diary printed, but the stored one
// stays as it was before the sitting.
static void live(Player& player, const Line& line) {
    life::Diary diary = life::Diary::read(player.saveFolder);
    try {
        life::live({float(line.amount(1)), says(line, "sharp"), says(line, "aloud")}, diary, [&] { player.step(); });
        if (!says(line, "sharp"))  // what the last level has earned may still be on its way
            for (const char* word : {"settle", "bare"}) player.play({.text = {}, .words = {word}});
    } catch (const std::runtime_error& trouble) {
        player.play({.text = {}, .words = {"shot", "stuck.png"}});
        diary.print();
        throw Failure(trouble.what() + ("\n    I see " + wordsOnScreen()));
    }
    diary.write(player.saveFolder);
}

// One of the map's buttons, chosen by a number, and what it opens stays open.
static void lookInto(Player& player, const Line& line) {
    auto buttons = life::controlsInReach();
    std::erase_if(buttons, [](auto& it) { return !it.isBelow("Menus") || it.is("#Scroll"); });
    if (buttons.empty()) throw Failure("there is nothing to open; I see " + wordsOnScreen());
    // The remainder lets a script use any number without knowing how many buttons there are: with
    // 5 buttons, 12 opens the third.
    player.tap(buttons[size_t(line.amount(1)) % buttons.size()].at);
    player.step(120);
}

// Until the clock shows this hour again.
static void sleepUntil(Player& player, const Line& line) {
    constexpr int64_t hour = 3'600'000'000, day = 24 * hour;
    // At 22:00 'sleep 7' gives 24 - 15 = 9 hours. If it is 7:00 already, the remainder is 0 and
    // the rest a whole day, so a sleep never takes no time.
    const int64_t rest = day - (player.clock - int64_t(line.amount(1) * hour)) % day;
    player.clock += rest;
    // Between two starts moving the clock is enough; a running game must also be told, in seconds,
    // how long it was put aside.
    if (!player.running()) return;
    life::putAside(double(rest) / 1e6);
    player.step();
}

static void printDiary(Player& player, const Line& line) {
    constexpr int mostGrowth = 4096;  // kilobytes
    const life::Diary diary = life::Diary::read(player.saveFolder);
    // With 'flat' the diary is printed only when memory grew by more than the limit, and then the
    // word fails; without it the diary is always printed. 'complete' is judged apart from both.
    const bool grows = says(line, "flat") && diary.kilobytesGrown() > mostGrowth;
    if (grows || !says(line, "flat")) diary.print();
    if (grows) throw Failure("the game's memory grows");
    if (says(line, "complete") && !diary.missed().empty()) throw Failure("not all was met");
}

// ------------------------------------------------------------------ Kept saves

static fs::path keptOf(int day) { return "kept/day_" + std::to_string(day); }

// A database lies in several files that begin alike.
static void copyCloud(const fs::path& from, const fs::path& to) {
    // SQLite keeps its log and shared memory beside the database. The target's are removed even if
    // the source has none, since an old log must not be read together with another database.
    for (const char* ending : {"", "-wal", "-shm"}) {
        fs::remove(to.string() + ending);
        if (fs::exists(from.string() + ending)) fs::copy(from.string() + ending, to.string() + ending);
    }
}

static void copySave(const fs::path& from, const fs::path& to) {
    // Emptied first, as files that the source doesn't have would otherwise survive among the
    // copied ones.
    fs::remove_all(to);
    fs::create_directories(to);
    fs::copy(from, to, fs::copy_options::recursive);
}

static void keep(Player& player, const Line&) {
    if (player.running()) throw Failure("this belongs between two starts");
    // Named after the number of days in the diary, so keeping twice without a new day replaces the
    // earlier copy.
    const fs::path kept = keptOf(int(life::Diary::read(player.saveFolder).days.size()));
    copySave(player.saveFolder, kept / "save");
    copyCloud(player.cloud, kept / "cloud.db");
    std::ofstream(kept / "clock") << player.clock;
}

static void recall(Player& player, const Line& line) {
    if (player.running()) throw Failure("this belongs between two starts");
    constexpr int longestLife = 10'000;  // days
    static int day = 0;
    // 'next' goes on from the day recalled last, which is remembered between calls, and skips days
    // that weren't kept. When none is left it stops at 10,000, where no clock is found, and the
    // Failure below ends the script's round.
    if (line.word(1) != "next")
        day = int(line.amount(1));
    else
        while (++day < longestLife && !fs::exists(keptOf(day))) {}
    const fs::path kept = keptOf(day);
    int64_t clock = 0;
    // The clock is read before anything is copied, so a day that wasn't kept leaves the present
    // save and cloud untouched.
    if (!(std::ifstream(kept / "clock") >> clock)) throw Failure("that day wasn't kept");
    // 'save' brings back only the save and 'cloud' only the cloud, both without turning the clock:
    // an old save can so meet a newer cloud. With neither word all three go back together.
    if (!says(line, "cloud")) copySave(kept / "save", player.saveFolder);
    if (!says(line, "save")) copyCloud(kept / "cloud.db", player.cloud);
    if (!says(line, "save") && !says(line, "cloud")) player.clock = clock;
}

static void moveSave(Player& player, const Line&) {
    if (player.running()) throw Failure("this belongs between two starts");
    // The exchange sets the new name and hands back the old one, which the rename still needs.
    const std::string before = std::exchange(player.saveFolder, player.saveFolder + "_moved");
    fs::rename(before, player.saveFolder);
}

static void copyFirst(Player& player, const Line&) {
    // Replaces this player's save with that of the folder "0" beside it.
    if (player.running()) throw Failure("this belongs between two starts");
    copySave(fs::path(player.saveFolder).parent_path() / "0", player.saveFolder);
}

// No file is found under an empty name, so all that happens is that the present database and its
// companions are removed.
static void loseCloud(Player& player, const Line&) { copyCloud("", player.cloud); }

static void meetCloud(Player& player, const Line& line) {
    // Set at the first call only, before the cloud is changed below, so that the word alone leads
    // back to where the player began.
    static const std::string usual = player.cloud;
    player.cloud = line.words.size() == 1 ? usual : player.saveFolder + "/../" + line.word(1);
}

static const Word lifeWords[] = {{"live", live},
                                 {"look-into", lookInto},
                                 {"sleep", sleepUntil, Word::anyTime},
                                 {"diary", printDiary, Word::anyTime},
                                 {"keep", keep, Word::anyTime},
                                 {"recall", recall, Word::anyTime},
                                 {"move-save", moveSave, Word::anyTime},
                                 {"copy-first", copyFirst, Word::anyTime},
                                 {"lose-cloud", loseCloud, Word::anyTime},
                                 {"meet-cloud", meetCloud, Word::anyTime}};

}  // namespace script
