// The game's files, found by path without their ending: first among what the build has made (assets_made), then under
// assets/, then in each package (assets_made/packages). A JSON file is checked by assets/schemas.json. A missing or
// damaged one is "none" and one clear line in the log.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/json_fwd.h"
#include "platform/scene/routine.h"

namespace engine {

class Resources {
  public:
    static const std::vector<std::string>& folders();  // in the order in which they are searched
    static void setFolder(std::string folder);         // only this one from now on
    static void addFolder(std::string folder);         // searched first from now on
    static void appendFolder(std::string folder);      // searched last
    static void removeFolder(std::string folder);
    static std::string file(std::string_view path);                  // where it lies; with its ending
    static std::optional<std::string> text(std::string_view path);   // with its ending: "levels/1.txt"
    static std::shared_ptr<const Json> json(std::string_view path);  // without: "leveldata/MyLevel-1-1"; kept once read
    // Hands over what a JSON file holds. False when there is none, or when `take` fails: then it counts as damaged.
    static bool use(std::string_view path, const std::function<void(const Json&)>& take);
    static bool exists(std::string_view path);                                                          // a JSON file
    static std::vector<std::string> below(std::string_view folder, std::string_view ending = ".json");  // sorted
    static Task<std::shared_ptr<const Json>> jsonSoon(std::string path);  // read in the background
    static void forget();                                                 // drops what was kept
    static void forget(std::string_view path);                            // only this file
};

}  // namespace engine
