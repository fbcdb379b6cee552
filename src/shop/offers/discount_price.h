// Shows beside an offer's price what its goods would cost otherwise, struck out, and on the goods how much more they
// are than the price usually buys.
#pragma once
#include <string>

#include "core/engine.h"

struct DiscountPriceSetter {
    // "" where it can't be worked out.
    static std::string priceBefore(const std::string& product, int discountAmount);
    static void addTo(Node& button, Node& goods, const std::string& product, int discountAmount);
};
