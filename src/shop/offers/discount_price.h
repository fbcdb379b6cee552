// Shows beside an offer's price what its goods would cost otherwise, struck out, and a tag that tells the gain.
#pragma once
#include <string>

#include "core/engine.h"

struct DiscountPriceSetter {
    // "" where it can't be worked out.
    static std::string priceBefore(const std::string& product, int discountAmount);
    static void addTo(Node& button, const std::string& product, int discountAmount);
};
