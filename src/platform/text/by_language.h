// What a language settles beyond its words: the form that goes with a number, its decimal mark, the order of a date,
// and which way one reads. All answer for the language that texts are in now.
#pragma once
#include <cstdint>
#include <string>

namespace engine {

std::string pluralForm(
    double number);  // "zero", "one", "two", "few", "many" or "other": "one" customer, "other" customers
bool readsRightToLeft();
std::string dateInWords(int64_t unixSeconds);     // "Mar 2, 2026", "2 mars 2026", "02.03.2026"
std::string withDecimalMark(std::string number);  // of "17.9": "17,9" where one writes it so

}  // namespace engine
