// Files under assets/, found by path without their ending. A missing or damaged one is "none" and one clear line in the
// log.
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
    static void setFolder(std::string folder);
    static const std::string& folder();
    static std::optional<std::string> text(std::string_view path);   // with its ending: "levels/1.txt"
    static std::shared_ptr<const Json> json(std::string_view path);  // without: "leveldata/MyLevel-1-1"; kept once read
    // Hands over what a JSON file holds. False when there is none, or when `take` fails: then it counts as damaged.
    static bool use(std::string_view path, const std::function<void(const Json&)>& take);
    static bool exists(std::string_view path);                            // a JSON file
    static std::vector<std::string> below(std::string_view folder);       // JSON files in it and its subfolders, sorted
    static Task<std::shared_ptr<const Json>> jsonSoon(std::string path);  // read in the background
    static void forget();                                                 // drops what was kept
    static void forget(std::string_view path);                            // only this file
};

}  // namespace engine
