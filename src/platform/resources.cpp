#include "platform/resources.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>

#include "platform/background.h"
#include "platform/json.h"
#include "platform/log.h"

namespace fs = std::filesystem;

namespace engine {

static std::string assets = "assets";
static std::map<std::string, std::shared_ptr<const Json>, std::less<>> kept;  // none for a file that can't be used

static std::string fileOf(std::string_view path) { return assets + "/" + std::string(path); }

void Resources::setFolder(std::string folder) {
    assets = std::move(folder);
    forget();
}
const std::string& Resources::folder() { return assets; }
void Resources::forget() { kept.clear(); }
void Resources::forget(std::string_view path) { kept.erase(std::string(path)); }

static std::optional<std::string> read(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream || fs::is_directory(file)) return std::nullopt;
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

std::optional<std::string> Resources::text(std::string_view path) {
    auto found = read(fileOf(path));
    if (!found) logError("there is no file " + fileOf(path));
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

static Parsed parse(const std::string& file) {
    auto text = read(file);
    if (!text) return {nullptr, "there is no file " + file};
    if (text->find_first_not_of(" \t\r\n") == text->npos) return {nullptr, file + " is empty: expected JSON"};
    try {
        return {std::make_shared<const Json>(parseJson(*text)), {}};
    } catch (const Json::exception& failure) { return {nullptr, file + ": " + wordsOf(failure)}; }
}

static std::shared_ptr<const Json> keep(std::string_view path, const Parsed& parsed) {
    if (!parsed.json) logError(parsed.problem);
    return kept.insert_or_assign(std::string(path), parsed.json).first->second;
}

std::shared_ptr<const Json> Resources::json(std::string_view path) {
    auto found = kept.find(path);
    return found != kept.end() ? found->second : keep(path, parse(fileOf(path) + ".json"));
}

bool Resources::use(std::string_view path, const std::function<void(const Json&)>& take) {
    auto file = json(path);
    if (!file) return false;
    try {
        take(*file);
        return true;
    } catch (const std::exception& failure) {
        keep(path, {nullptr, fileOf(path) + ".json doesn't hold what it should: " + wordsOf(failure)});
        return false;
    }
}

Task<std::shared_ptr<const Json>> Resources::jsonSoon(std::string path) {
    if (!kept.contains(path)) {
        Parsed parsed = co_await arrival(std::async(std::launch::async, parse, fileOf(path) + ".json").share());
        if (!kept.contains(path)) keep(path, parsed);
    }
    co_return json(path);
}

bool Resources::exists(std::string_view path) {
    auto found = kept.find(path);
    return found != kept.end() ? found->second != nullptr : fs::is_regular_file(fileOf(path) + ".json");
}

std::vector<std::string> Resources::below(std::string_view folder) {
    std::vector<std::string> found;
    std::error_code missing;  // a folder that isn't there holds nothing
    for (auto& entry : fs::recursive_directory_iterator(fileOf(folder), missing))
        if (entry.is_regular_file() && entry.path().extension() == ".json")
            found.push_back(fs::path(entry.path()).replace_extension().generic_string().substr(assets.size() + 1));
    std::ranges::sort(found);
    return found;
}

}  // namespace engine
