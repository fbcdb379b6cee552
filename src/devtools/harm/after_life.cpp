/*
 * Keeps what a killed game leaves and starts the game from it again. Remains::take() copies the
 * saved values, their key and the cloud into a folder. layOut() later puts them over a linked copy
 * of the save, and afterLife() forks a child that plays there. The child answers through a JSON
 * file, while a signal that ended it is read from its status. The cloud is put back at its own
 * path, so lives that share one must run one after another.
 */
#include "devtools/harm/after_life.h"

#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <fstream>
#include <sstream>

#include "core/text_sound/localised_text.h"
#include "devtools/harm/database.h"
#include "devtools/script/screen.h"

namespace fs = std::filesystem;

namespace harm {

static constexpr int mostSeconds = 60;  // of the processor, for a run that takes one or two

static constexpr const char* ofSave[] = {"device.key", "preferences.db", "preferences.db-wal"};

// The target goes first, even when there is nothing to copy, so that no stale file stays. That
// also breaks a hard link: the copy is a file of its own, and writing to it doesn't reach the
// other names.
static void replace(const fs::path& to, const fs::path& from) {
    fs::remove(to);
    if (fs::exists(from)) fs::copy_file(from, to);
}

TemporaryPlace::TemporaryPlace() : path((fs::temp_directory_path() / "brisolo-harm-XXXXXX").string()) {
    if (!mkdtemp(path.data())) throw std::runtime_error("there is no room for temporary files");
}
TemporaryPlace::~TemporaryPlace() { fs::remove_all(path); }

std::vector<script::Line> withoutPictures(const std::string& script) {
    std::vector<script::Line> lines = script::readScript(script);
    std::erase_if(lines, [](const script::Line& line) { return line.words[0] == "shot"; });
    return lines;
}

std::string bytesOf(const fs::path& file) {
    std::ostringstream bytes;
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    return bytes.str();
}

// The cloud goes on when a game is killed, and others may be using it.
void Remains::take(const fs::path& before) const {
    fs::create_directories(folder);
    for (const char* file : ofSave) replace(folder / file, saveFolder / file);
    // VACUUM INTO makes a consistent copy of a database in use, but refuses a target that already
    // has content.
    fs::remove(folder / "cloud.db");
    askDatabase(cloud, "VACUUM INTO ?", {folder / "cloud.db"});
    if (before.empty()) return;
    for (const fs::path& file : fs::directory_iterator(folder)) {
        const fs::path earlier = before / file.filename();
        if (!fs::exists(earlier) || bytesOf(earlier) != bytesOf(file)) continue;
        fs::remove(file);
        fs::create_hard_link(earlier, file);
    }
}

static void layOut(const Remains& remains, const fs::path& save) {
    fs::copy(remains.saveFolder, save, fs::copy_options::recursive | fs::copy_options::create_hard_links);
    // Until here these are links to the original save's files; the child must write to copies
    // instead.
    for (const char* file : ofSave) replace(save / file, remains.folder / file);
    // The log belongs to the cloud that is replaced next. Left behind, it could be applied to the
    // new file.
    for (const char* ending : {"-wal", "-shm"}) fs::remove(remains.cloud.string() + ending);
    replace(remains.cloud, remains.folder / "cloud.db");
}

void comeBack(script::Player& player) {
    auto play = [&player](std::vector<std::string> words) { player.play({.text = {}, .words = std::move(words)}); };
    player.start("MainScene");
    // Play is tapped only while obstacle() has nothing to say about it, for at most 20 seconds.
    for (const double end = realTime() + 20; Scenes::current() == "MainScene" && realTime() < end; player.step())
        if (const auto button = script::things('"' + words("Play")); !button.empty() && obstacle(button[0]).empty())
            player.tap(button[0].at);
    if (Scenes::current() == "MainScene") throw script::Failure("there is no way into the game");
    if (Scenes::current() == "LevelScene") play({"settle"});
    player.step(200);
}

AfterLife afterLife(const Remains& remains, const std::function<Json(script::Player&)>& play) {
    const TemporaryPlace place;
    const std::string save = place.path + "/save", told = place.path + "/told";
    layOut(remains, save);
    const pid_t child = fork();
    if (child == 0) {
        // Processor time, not time on the clock. At 60 seconds the child gets SIGXCPU, which the
        // parent returns as trouble; at 61 it is killed outright.
        const rlimit limit{mostSeconds, mostSeconds + 1};
        setrlimit(RLIMIT_CPU, &limit);
        if (!std::getenv("HARM_LOG")) dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);
        int64_t clock = remains.clock;
        script::Player player(save, clock);
        player.cloud = remains.cloud;
        player.seed = remains.seed;
        player.overlooksFaults = true;
        try {
            std::ofstream(told) << jsonText({{"told", play(player)}});
        } catch (const script::Failure& failure) {
            std::ofstream(told) << jsonText({{"trouble", failure.what()}});
        }  // what the game itself throws ends it, as it would on a device
        // `place` must not be destroyed in the child, as the parent still reads the answer from
        // that folder. The statics inherited through fork() are left alone, too.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status)) return {strsignal(WTERMSIG(status)), {}};
    std::ifstream stream(told);
    const Json answer = parseJson(std::string(std::istreambuf_iterator<char>(stream), {}));
    return {answer.value("trouble", ""), answer.value("told", Json())};
}

}  // namespace harm
