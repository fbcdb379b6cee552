// What whoever looks over the player's shoulder says.
#pragma once
#include <string>

// Ends the script, unless there is nothing to say. With HARM_ALL=1 it only prints it, so that a fault that is known
// hides no other one.
void complain(const std::string& trouble);
