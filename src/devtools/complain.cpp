/*
 * Puts the device's time in UTC before the trouble, then throws it or, when HARM_ALL is set to any
 * value, prints it and returns.
 */
#include "devtools/complain.h"

#include <cstdlib>
#include <ctime>
#include <iostream>
#include <stdexcept>

#include "platform/scene/clock.h"

void complain(const std::string& trouble) {
    if (trouble.empty()) return;
    const std::time_t now = engine::deviceMicroseconds() / 1'000'000;
    char when[32];
    std::strftime(when, sizeof when, "%FT%TZ: ", std::gmtime(&now));
    if (!std::getenv("HARM_ALL")) throw std::runtime_error(when + trouble);
    std::cerr << when << trouble << std::endl;
}
