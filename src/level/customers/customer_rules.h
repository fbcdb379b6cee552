// What a designer may change about all customers: assets/customers.json. Patience is a share of the bar.
#pragma once
#include <array>

struct CustomerRules {
    float content_above = 0;  // a green bar, and a tip with the last dish
    float likes_from = 0;
    float cross_below = 0;
    std::array<int, 3> combos{};  // coins for the third, fourth and fifth dish in a row
    static const CustomerRules& get();
};
