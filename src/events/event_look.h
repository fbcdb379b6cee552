// What an event's own folder in the assets tells of it, in event.json.
#pragma once
#include <optional>
#include <string>
#include <vector>

struct CalendarRow;

struct HintStep {
    std::string picture, text;
};

struct EventLook {
    std::string icon = "icon", colour = "purple";  // of its button. Pictures are paths once they are read
    std::string Description, ClaimDescription;     // in the news: what to do, and that a reward waits
    std::vector<HintStep> hint;                    // how it works, in up to four steps

    static std::optional<EventLook> of(const CalendarRow& event);  // none when the file is missing or damaged
};
