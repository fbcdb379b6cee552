// Lessons are data: those of the whole game in assets/lessons/lessons.json, a restaurant's own in its package.
// assets/lessons/readme.txt tells how they are written. A lesson that names something unknown is left out, with a line
// in the log.
#pragma once
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

class Tutorial;

namespace lessons {

using Lessons = std::vector<Ref<Tutorial>>;
inline constexpr const char* common = "lessons/lessons";
std::string ofRestaurant(int restaurant);  // the path of its file

// Those of a file that are for this occasion ("level", "map", "upgrades", ...) and still to be played, built below
// `owner`. Things of a kitchen are looked for below it, too.
Lessons load(Node& owner, std::string_view file, std::string_view occasion);
// The common ones and the current restaurant's.
Lessons forMap(Node& owner, std::string_view occasion);
// A kitchen's own. Where none is for its first level, the first dish there is cooked as the hint search leads.
Lessons forKitchen(Node& kitchen);

std::set<std::string> savedKeys();  // of those that have been played
void markAllPlayed();               // for a made-up player who knows the game

// What a lesson can have done at some moment, written "give CandyBooster". Stands beside what it does.
struct Action {
    Action(const char* verb, std::function<void(Tutorial&, const std::string& what)> run);
};

}  // namespace lessons
