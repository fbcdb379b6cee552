#include "platform/draw/internal/picture_cache.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <mutex>
#include <random>

#include "platform/draw/internal/png_file.h"

namespace fs = std::filesystem;

namespace engine {

static constexpr int formatVersion = 1;             // raise it when the same file gives other pixels than before
static constexpr uintmax_t roomOnDisk = 200 << 20;  // bytes

static fs::path userCache() {
    if (const char* set = std::getenv("XDG_CACHE_HOME"); set && *set) return set;
    if (const char* home = std::getenv("HOME"); home && *home) return fs::path(home) / ".cache";
    return fs::temp_directory_path();
}

static fs::path folder() { return userCache() / "brisolo" / "pictures"; }

static fs::path fileOf(const std::string& svg, int width) {
    char name[64];
    std::snprintf(name, sizeof name, "%zx-%d-%d.png", std::hash<std::string>{}(svg), width, formatVersion);
    return folder() / name;
}

SDL_Surface* PictureCache::load(const std::string& svg, int width) {
    fs::path file = fileOf(svg, width);
    std::error_code ignored;
    if (!fs::exists(file, ignored)) return nullptr;
    SDL_Surface* picture = IMG_Load(file.string().c_str());
    if (picture && picture->w != width) {
        SDL_FreeSurface(picture);
        return nullptr;
    }
    fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);  // the longest unused go first
    return picture;
}

// Makes room for what is to come, the longest unused first.
static void trim() {
    std::error_code ignored;
    std::vector<fs::directory_entry> files;
    uintmax_t bytes = 0;
    for (auto& entry : fs::directory_iterator(folder(), ignored)) {
        files.push_back(entry);
        bytes += entry.file_size(ignored);
    }
    if (bytes < roomOnDisk) return;
    std::ranges::sort(files, {}, [&](auto& f) { return f.last_write_time(ignored); });
    for (auto& file : files) {
        if (bytes < roomOnDisk / 2) break;
        bytes -= file.file_size(ignored);
        fs::remove(file, ignored);
    }
}

void PictureCache::save(const std::string& svg, int width, SDL_Surface& picture) {
    static std::once_flag trimmed;
    // To look at all files takes as long as to draw some, so one run in sixteen does it.
    std::call_once(trimmed, [] {
        if (std::random_device{}() % 16 == 0) trim();
    });
    std::error_code ignored;
    fs::create_directories(folder(), ignored);
    // Under another name first, so that nobody ever reads half a picture.
    fs::path file = fileOf(svg, width), draft = file;
    draft += "." + std::to_string(std::random_device{}()) + ".part";
    if (writePng(draft.string(), picture.w, picture.h, picture.pixels, picture.pitch)) fs::rename(draft, file, ignored);
    fs::remove(draft, ignored);
}

}  // namespace engine
