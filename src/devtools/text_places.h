// Where the game shows words: scripts note each label that they come across, and "tools/translate fit" has the texts of
// every language laid out in those places.
#pragma once
#include <string>

// Adds the labels of the screen, also its hidden ones, that weren't noted before, to the file that BRISOLO_TEXT_PLACES
// names, a line of JSON each; only while the game speaks English.
void noteTextPlaces();

// Takes such a line, with another text and a "language"; tells what is wrong with it: it "overflows"
// or "shrinks to 13".
std::string tryTextPlace(const std::string& line);
