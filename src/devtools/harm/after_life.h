// What comes after harm was done: the game is started from the files that were left, in a process of its own.
#pragma once
#include <filesystem>
#include <functional>
#include <string>

#include "devtools/script/player.h"
#include "platform/json.h"

namespace harm {

struct TemporaryPlace {
    std::string path;
    TemporaryPlace();
    ~TemporaryPlace();
    TemporaryPlace(const TemporaryPlace&) = delete;
};

std::string bytesOf(const std::filesystem::path& file);

std::vector<script::Line> withoutPictures(const std::string& script);

// The saved values, their key and the cloud, side by side in `folder`. All else comes from the player's save. The cloud
// stays where it was: an account belongs to one.
struct Remains {
    std::filesystem::path folder, saveFolder, cloud;
    int64_t clock = 0;
    uint32_t seed = 1;
    // From the save and the cloud. What is the same as in the folder `before` is linked from there, and takes no room.
    void take(const std::filesystem::path& before = {}) const;
};

struct AfterLife {
    std::string trouble;  // the game crashed or hung, or the player had no way on
    Json told;
};
// Answers with what `play` returns.
AfterLife afterLife(const Remains& remains, const std::function<Json(script::Player&)>& play);

// To the map, until all is at rest there; or into a newcomer's first level.
void comeBack(script::Player& player);

}  // namespace harm
