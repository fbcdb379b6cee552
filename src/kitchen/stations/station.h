// What all stations share: how they find and change their plates, how toppings combine, and the sounds of a tap.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "platform/scene/clip.h"

namespace kitchen {

using Plates = std::span<const Ref<Animator>>;

// The first active one in that state, unless it flies to a customer.
Animator* firstIn(Plates plates, std::string_view state);
// A dish's code is its plate's name.
void become(Animator& plate, std::string_view state, std::string_view code);
void switchOn(std::span<const Ref<Node>> things, int count);

using Clips = std::vector<std::string>;
void play(const std::string& clip);
void play(const Clips& clips);
void playTopping(std::string_view topping, const Clips& one, const Clips& two, const Clips& three = {});
void stop(const std::string& clip);
void invalidTap(Node* tapped);  // the tap was of no use

// To the dustbin, which takes one thing at a time. False when it stays.
bool throwAway(Node& thing);
void throwDishAway(Node& plate);  // by quick taps on it

// Up to two toppings, "ToppingOne" and "ToppingTwo", in any order, on plates that hold the dish itself in state `base`.
// Passes over a plate on its way to a customer. Returns the plate that took it.
struct TwoToppings {
    std::string_view topping, only, final;
};
Animator* add(const TwoToppings& rule, Plates plates, std::string_view base);

// Up to three. Two of them make the same dish in either order: `withLower` is its code with the lower-numbered of the
// other two, `withHigher` with the higher one.
struct ThreeToppings {
    std::string_view topping, only, withLower, withHigher, final;
};
// `thirdOn`: the states on which "ToppingThree" completes the dish.
Animator* add(const ThreeToppings& rule, Plates plates, std::string_view base,
              std::span<const std::string_view> thirdOn);

}  // namespace kitchen
