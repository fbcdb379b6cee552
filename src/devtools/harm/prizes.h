// Days on which a phone and a tablet, which don't hear of each other, claim or buy the same prize, another one of its
// kind, or what a run that is over still owes; now and then the tablet has been in a wrong month before. A new prize
// wants a row in prizes.cpp. What the cloud itself pays, to a team, from the inbox or a friend, comes once by its
// marks.
#pragma once
#include <cstdint>
#include <string>

namespace harm {

std::string prizesOf(uint32_t seed);  // the script; `seed / 4` chooses the prize
// A guest has it, and so has a player with an account, each on a single device: they own the same afterwards.
std::string prizeOfEachPlayer(uint32_t seed);
// Whoever has it, or has yet to come for it, buys a new phone (devtools/script/new_phone.cpp).
std::string prizeOnOldPhone(uint32_t seed);

}  // namespace harm
