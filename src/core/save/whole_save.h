// What concerns the save as a whole rather than one of its values.
#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

// `empty` empties the save and writes what a new player starts with; the values under these keys stay.
void beginSaveAnew(const std::vector<std::string>& kept, const std::function<void()>& empty);

std::set<std::string> writtenKeys();  // in this run of the game
