/*
 * Reads an event's look from its folder and turns bare picture names into paths there.
 */
#include "events/event_look.h"

#include "core/engine.h"
#include "core/time/calendar.h"
#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(HintStep, picture, text)
JSON_FIELDS(EventLook, icon, colour, Description, ClaimDescription, hint)

std::optional<EventLook> EventLook::of(const CalendarRow& event) {
    EventLook look;
    if (!Resources::use(event.path("event"), [&](const Json& file) { file.get_to(look); })) return {};
    auto locate = [&](std::string& picture) {
        // A name with a slash is taken as a full path and stays, so an event can use pictures from
        // elsewhere.
        if (picture.find('/') == std::string::npos) picture = event.path(picture);
    };
    locate(look.icon);
    for (HintStep& step : look.hint) locate(step.picture);
    return look;
}
