// Tells whether a saved moment belongs to an event's present run, by the kind of its schedule.
#include "core/state/questions.h"
#include "core/time/event_schedule.h"
#include "core/time/server_clock.h"

// The weekly, monthly and daily checks need only the ticks, but dated events also need their key
// to find their days. An event that the calendar lacks counts as Specific, so it is compared by
// day. The clock's instance must exist before the first question.
static bool isInCurrentRun(std::string_view event, int64_t ticks) {
    const auto& clock = *ServerTimeCheckController::instance;
    switch (CheckEventActivateDeActivate::GetTimeType(event)) {
        case TimerType::Monthly: return clock.CheckIsCurrentMonth(ticks);
        case TimerType::Specific: return clock.CheckIsCurrentDay(ticks);
        case TimerType::SingleDay: return CheckEventActivateDeActivate::CheckSpecificSingleDates(event, ticks);
        case TimerType::MoreThanOneDay:
            return CheckEventActivateDeActivate::CheckSpecificMoreThanOneDates(event, ticks);
        // What always runs has no present run to belong to.
        case TimerType::None: return false;
        default: return clock.CheckIsCurrentWeek(ticks);
    }
}
static const Answering currentRun{Questions::isInCurrentRun, isInCurrentRun};
