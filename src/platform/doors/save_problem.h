// Why nothing can be kept for the player, so that the game doesn't start. Thrown by Preferences::open.
#pragma once
#include <stdexcept>
#include <string>

namespace engine {

struct SaveProblem : std::runtime_error {
    std::string folder;
    bool inUse;  // by another running game; else it can't be written to
    SaveProblem(std::string folder, bool inUse, const std::string& why)
        : std::runtime_error("saved values can't be kept in " + folder + ": " + why),
          folder(std::move(folder)),
          inUse(inUse) {}
};

}  // namespace engine
