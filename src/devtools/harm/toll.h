// What a series of harmful runs has brought to light.
#pragma once
#include <cstdint>
#include <string>

namespace harm {

struct Toll {
    int runs = 0, faults = 0;
    Toll& operator+=(const Toll& other);
    void count(const std::string& run, const std::string& fault);  // "" for none; else it is printed
};

}  // namespace harm
