// Reads days, and tells for each event of the calendar on which of them it runs. Part of "tools/assets --check".
#include <iostream>

#include "core/engine.h"
#include "core/time/calendar.h"
#include "platform/resources.h"

// An argument names a folder of assets that come before the game's own.
int main(int count, char** words) {
    if (count > 1) Resources::addFolder(words[1]);
    std::vector<std::string> days;
    for (std::string day; std::cin >> day;) days.push_back(day);
    for (const CalendarRow& row : calendar()) {
        std::cout << row.EventName;
        for (const std::string& day : days)
            if (row.runsOn(DateTime::parse(day))) std::cout << "\t" << day;
        std::cout << "\n";
    }
}
