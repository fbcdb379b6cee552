// Lays out texts for "tools/translate fit": for each line that it reads it tells how well that text fits its place.
#include <iostream>

#include "devtools/text_places.h"

int main() {
    for (std::string line; std::getline(std::cin, line);) std::cout << tryTextPlace(line) << "\n";
}
