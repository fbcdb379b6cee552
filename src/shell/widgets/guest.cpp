#include "shell/widgets/guest.h"

#include "platform/json.h"
#include "platform/resources.h"

std::vector<std::string> guestsOf(int restaurant) {
    constexpr int first = 12;
    // Somebody new comes every six restaurants, and some of the first ones stay away, others each time.
    const int newcomers = std::clamp((restaurant - 2) / 6, 0, int(people.size()) - first);
    std::vector<std::string> guests;
    for (int i = 0; i < first + newcomers; ++i)
        if (i >= first || (i + restaurant * 5) % first >= newcomers) guests.push_back(people[size_t(i)]);
    return guests;
}

std::string dressedFor(int restaurant, const std::string& figure) {
    std::vector<std::string> climates;
    Resources::use("restaurants", [&](const Json& file) { file.at("Climates").get_to(climates); });
    const size_t row = size_t(restaurant) - 1;
    return row < climates.size() ? figure + "/" + climates[row] : figure;  // an event's kitchen has no row
}
