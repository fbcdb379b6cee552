/*
 * Finds files in a list of folders, where the first that has a file wins, and keeps parsed JSON in
 * `kept`. json() looks there first; otherwise parse() reads the file and keep() checks it against
 * its schema, logs a problem and stores the outcome, a failure too. jsonSoon() goes the same way
 * but leaves parse() to another thread. A change of the folders empties `kept`, since a path may
 * then mean another file.
 */
#include "platform/resources.h"

#include <SDL_filesystem.h>
#include <fnmatch.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "platform/background.h"
#include "platform/files_read.h"
#include "platform/internal/schema.h"
#include "platform/json.h"
#include "platform/log.h"

namespace fs = std::filesystem;

namespace engine {

static std::map<std::string, std::shared_ptr<const Json>, std::less<>> kept;  // none for a file that can't be used

static std::vector<std::string> foldersOfTheBuild() {
    char* path = SDL_GetBasePath();
    const std::string base = path ? path : "", made = base + "assets_made";
    SDL_free(path);
    // The order matters: faultOfKind() takes the second, the assets, to find the schemas.
    std::vector<std::string> folders{made};
    // Beside the program, or where a developer's build stands.
    folders.push_back(fs::exists(base + "assets")      ? base + "assets"
                      : fs::exists(base + "../assets") ? base + "../assets"
                                                       : "assets");
    std::error_code none;
    // The set sorts the packages, as a directory lists its entries in no certain order. Without
    // that folder there are simply none.
    for (const fs::path& package : std::set<fs::path>(fs::directory_iterator(made + "/packages", none), {}))
        folders.push_back(package);
    return folders;
}

static std::vector<std::string>& searched() {
    static std::vector<std::string> folders = foldersOfTheBuild();
    return folders;
}

const std::vector<std::string>& Resources::folders() { return searched(); }
void Resources::setFolder(std::string folder) {
    searched() = {std::move(folder)};
    forget();
}
// In front, so its files hide those of the same path elsewhere; appendFolder() adds one that just
// fills gaps.
void Resources::addFolder(std::string folder) {
    searched().insert(searched().begin(), std::move(folder));
    forget();
}
void Resources::appendFolder(std::string folder) {
    searched().push_back(std::move(folder));
    forget();
}
void Resources::removeFolder(std::string folder) {
    std::erase(searched(), folder);
    forget();
}

std::string Resources::file(std::string_view path) {
    std::error_code unreadable;
    for (const std::string& folder : searched())
        if (std::string file = folder + "/" + std::string(path); fs::exists(file, unreadable)) return file;
    // Found nowhere: a path in the first folder, so that a message has a file to name.
    return searched().front() + "/" + std::string(path);
}

static std::string jsonFile(std::string_view path) { return Resources::file(std::string(path) + ".json"); }

// Whoever still holds a pointer from json() keeps the old content; the next call reads the file
// again.
void Resources::forget() { kept.clear(); }
void Resources::forget(std::string_view path) { kept.erase(std::string(path)); }

static std::optional<std::string> read(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    // On some systems a folder can be opened like a file.
    if (!stream || fs::is_directory(file)) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

std::optional<std::string> Resources::text(std::string_view path) {
    auto found = read(file(path));
    if (!found) logError("there is no file " + file(path));
    return found;
}

namespace {
struct Parsed {
    std::shared_ptr<const Json> json;
    std::string problem;
};
}  // namespace

// "[json.exception...] parse error at line 3, column 7: ..." without its beginning
static std::string wordsOf(const std::exception& failure) {
    std::string what = failure.what();
    return what.starts_with("[json.") ? what.substr(what.find("] ") + 2) : what;
}

// Runs in another thread for jsonSoon(), so it leaves `kept` alone and returns the problem as
// words for keep() to log.
static Parsed parse(const std::string& file) {
    auto text = read(file);
    if (!text) return {nullptr, "there is no file " + file};
    if (text->find_first_not_of(" \t\r\n") == text->npos) return {nullptr, file + " is empty: expected JSON"};
    try {
        return {std::make_shared<const Json>(parseJson(*text)), {}};
    } catch (const Json::exception& failure) { return {nullptr, file + ": " + wordsOf(failure)}; }
}

static std::string faultOfKind(const std::string& path, const Json& content) {
    // The build's own, whatever folders are added later.
    static const auto schemas = parse(foldersOfTheBuild().at(1) + "/schemas.json").json;
    // Without readable schemas nothing is checked.
    if (!schemas) return "";
    // The first pattern that fits decides. With these flags a * matches slashes, too. `path` comes
    // without ".json".
    for (auto& [pattern, schema] : schemas->at("files").items())
        if (fnmatch(pattern.c_str(), path.c_str(), 0) == 0) return faultOf(content, schema, schemas->at("definitions"));
    return "";
}

static std::shared_ptr<const Json> keep(std::string_view path, Parsed parsed) {
    // A fault with a place reads "x.json at /slots: expected...", one of the whole file "x.json:
    // expected...".
    if (std::string fault = parsed.json ? faultOfKind(std::string(path), *parsed.json) : ""; !fault.empty())
        parsed = {nullptr, jsonFile(path) + (fault[0] == '/' ? " at " : "") + fault};
    if (!parsed.json) logError(parsed.problem);
    // Replaces an earlier entry, which use() needs to turn a good file into a bad one.
    return kept.insert_or_assign(std::string(path), parsed.json).first->second;
}

std::shared_ptr<const Json> Resources::json(std::string_view path) {
    auto found = kept.find(path);
    // A kept null is returned as well, so a bad file is neither read nor logged again until it is
    // forgotten.
    return found != kept.end() ? found->second : keep(path, parse(jsonFile(path)));
}

bool Resources::use(std::string_view path, const std::function<void(const Json&)>& take) {
    auto file = json(path);
    if (!file) return false;
    try {
        take(*file);
        return true;
    } catch (const std::exception& failure) {
        // From now on json() gives null for this path and exists() says false. `file` still holds
        // the content while the failure is handled.
        keep(path, {nullptr, jsonFile(path) + " doesn't hold what it should: " + wordsOf(failure)});
        return false;
    }
}

Task<std::shared_ptr<const Json>> Resources::jsonSoon(std::string path) {
    if (!kept.contains(path)) {
        // The file's place is looked up before the thread starts, so the list of folders isn't
        // touched from there.
        Parsed parsed = co_await arrival(std::async(std::launch::async, parse, jsonFile(path)).share());
        // Someone else may have loaded the same path in the meantime; that result stays.
        if (!kept.contains(path)) keep(path, parsed);
    }
    co_return json(path);
}

std::vector<std::string> jsonFilesRead() {
    std::vector<std::string> fine;
    for (auto& [path, json] : kept)
        if (json) fine.push_back(path);
    return fine;
}

bool Resources::exists(std::string_view path) {
    auto found = kept.find(path);
    // Not read yet: being there is enough. Once read, it must have been usable.
    return found != kept.end() ? found->second != nullptr : fs::is_regular_file(jsonFile(path));
}

std::vector<std::string> Resources::below(std::string_view folder, std::string_view ending) {
    // A path found in several folders counts once, and the result is sorted.
    std::set<std::string> found;
    std::error_code missing;  // a folder that isn't there holds nothing
    for (const fs::path top : searched())
        for (auto& entry : fs::recursive_directory_iterator(top / folder, missing))
            if (entry.is_regular_file() && entry.path().extension() == ending)
                found.insert(entry.path().lexically_relative(top).replace_extension().generic_string());
    return {found.begin(), found.end()};
}

}  // namespace engine
