// What the game tells its makers: what players do, and what went wrong. No service hears it on a desktop: it goes into
// the file "reports.txt" beside the save, which is begun anew at each start. What is told, and when, is for the game to
// decide; the engine's lines and caught failures reach it through the hooks of log.h.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Reports {
  public:
    using Fields = std::vector<std::pair<std::string, std::string>>;
    static void event(std::string_view name, const Fields& fields = {});  // of the players' doings

    static void collectCrashes(bool on);
    static void note(std::string_view line);                            // what may have led to a later failure
    static void failure(std::string_view message);                      // one that was survived
    static void setKey(std::string_view name, std::string_view value);  // comes with every later failure
};

}  // namespace engine
