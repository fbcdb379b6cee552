// Downloaded restaurants: a zip archive, or the kitchen, the items, the levels or the manifest as JSON.
#include <openssl/sha.h>

#include <array>
#include <fstream>

#include "core/state/level_config.h"
#include "kitchen/kitchen_items.h"
#include "platform/app.h"
#include "platform/doors/internal/archive.h"
#include "platform/doors/preferences.h"
#include "platform/draw/draw.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "temporary_folder.h"

namespace fs = std::filesystem;

// In lowercase hex, high half first: the byte 0xAF becomes "af".
static std::string sha256(std::string_view bytes) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest.data());
    std::string hash;
    for (unsigned char byte : digest) hash += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return hash;
}

static void write(const fs::path& file, std::string_view content) {
    // A stream doesn't create missing folders, so without this the file would silently not be
    // written.
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << content;
}

static void play() {
    guarded("the kitchen", [] {
        loadItems(6);
        copyTemplate("TruckSpawner/6");
        App::step();
        App::step();
    });
    // Clears away whatever the kitchen left, also when building it broke off halfway. The step
    // after it lets the removal take effect before the level is read.
    Scenes::root().destroyChildren();
    App::step();
    LevelConfig::load(1, 1);
    Resources::json("bundles");
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const TemporaryFolder folder;
    // Runs once per process, as the preferences and the drawing surface serve all inputs.
    static const bool opened = [] {
        Preferences::open(":memory:");
        Drawing::openOffscreen({1136, 640});
        return true;
    }();
    if (!opened) return 0;
    const std::string_view input(reinterpret_cast<const char*>(data), size);
    const fs::path content = fs::path(folder.path) / "content";
    if (input.starts_with("PK")) {
        write(folder.path + "/zip", input);
        try {
            // The hash is taken from the input itself, so it matches whatever the bytes are and
            // the archive's own content gets read.
            engine::archive::unpack(folder.path + "/zip", sha256(input), content);
        } catch (const std::exception&) { return 0; }
    } else {
        // The same text takes the place of all four files, so each reader gets to see it.
        for (const char* file :
             {"art/restaurant6/kitchen", "ScriptableItemsData/Truck6", "leveldata/restaurant1", "bundles"})
            write(content / (std::string(file) + ".json"), input);
    }
    Resources::addFolder(content);
    play();
    // Folder and content go after each run, so that the next input doesn't meet this one's files.
    Resources::removeFolder(content);
    fs::remove_all(content);
    return 0;
}
