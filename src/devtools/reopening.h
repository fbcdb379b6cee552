// Notices a panel that nobody gets rid of: whenever it is closed it opens again by itself.
#pragma once
#include <string>

// To be called after every frame. "" or the panel's name and what is wrong with it.
std::string reopening();
void countTouch();  // for what a script does without a finger
