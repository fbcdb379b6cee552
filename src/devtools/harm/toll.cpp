/*
 * Keeps count of runs and faults, and prints a fault at once, flushed, so that a later crash can't
 * swallow it.
 */
#include "devtools/harm/toll.h"

#include <iostream>

namespace harm {

Toll& Toll::operator+=(const Toll& other) {
    runs += other.runs;
    faults += other.faults;
    return *this;
}

void Toll::count(const std::string& run, const std::string& fault) {
    ++runs;
    if (fault.empty()) return;
    ++faults;
    std::cout << run << ": " << fault << std::endl;
}

}  // namespace harm
