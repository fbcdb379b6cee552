// The ways on from one state of a plate to the next, as tables. Every topping, base and cooked portion goes on the
// first plate that one of its ways leads on from.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"

namespace kitchen {

// Written "ToppingOne", or "ToppingOne or ToppingTwo".
struct States : std::vector<std::string> {
    States(std::string_view names);
    States(const char* names) : States(std::string_view(names)) {}
    States(const std::string& names) : States(std::string_view(names)) {}
    bool has(std::string_view state) const;
};

// Which of its station's sounds a plate makes.
enum class Sound { none, plate, topping1, topping2, topping3 };
Sound soundOf(std::string_view topping);  // "ToppingOne" to "ToppingThree"

// In place of a code: the plate's name stays as it is, or becomes the raw code of the food's station.
inline constexpr const char *sameName = "(same)", *rawCode = "(raw)";

struct Way {
    States from;
    std::string to, code = sameName;
    Sound sound = Sound::none;
    bool byAccident = false;  // no tap can be aimed at it
};
using Ways = std::vector<Way>;
const Way* wayOn(const Ways& ways, const Animator& plate);  // none when it takes none of them

// The state of the dish itself, and what ends the names of all states where plates hold one of several kinds.
struct Base {
    std::string state = "RawItemOnPlate", kind = "";
};
// Up to two toppings, "ToppingOne" and "ToppingTwo", in any order. `only` is the code with this one alone.
Ways oneOfTwo(std::string_view topping, std::string_view only, std::string_view final, const Base& base = {});
// Up to three. Two of them make the same dish in either order: `withLower` is its code with the lower-numbered of the
// other two, `withHigher` with the higher one.
Ways oneOfThree(std::string_view topping, std::string_view only, std::string_view withLower,
                std::string_view withHigher, std::string_view final, const Base& base = {});
// Three toppings, of which a plate takes two at most.
Ways twoOfThree(std::string_view topping, std::string_view only, std::string_view withLower,
                std::string_view withHigher);

// A dish on its way to a customer is passed over: what landed on it would be lost.
using Plates = std::span<const Ref<Animator>>;
Animator* firstTaker(const Ways& ways, Plates plates);

}  // namespace kitchen
