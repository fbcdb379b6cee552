/*
 * Reads and writes the events' saved texts. A reader passed to readRecord() refuses a damaged text
 * by throwing, as checkedMoment() does; the text is then deleted, so the next read finds none.
 */
#include "events/parts/records.h"

#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/time/event_schedule.h"
#include "core/time/saved_moment.h"

bool readRecord(const char* key, const std::string& name, bool report,
                const std::function<void(const std::string&)>& read) {
    if (!SPrefs::HasKey(key)) return false;
    const std::string text = SPrefs::GetString(key);
    try {
        read(text);
        return true;
    } catch (const std::exception& failure) {
        DebugClass::DebugErrorMessage(name + " HasDataKey Error: " + failure.what());
        if (report) {
            using Reports = CrashlyticsInitializer;
            Reports::ReportCaughtException(failure);
            // Sends the damaged text along, which is gone after the deletion below.
            Reports::ReportCustomKeyException(Reports::CustomKey::Unidentified, name + "_HasDayKey_" + text);
        }
        SPrefs::DeleteKey(key);
        return false;
    }
}

void saveRecord(const char* key, const std::string& text) {
    // Spares the store a write when nothing has changed.
    if (text != SPrefs::GetString(key)) SPrefs::SetString(key, text);
}

int64_t checkedMoment(int64_t ticks) {
    // The range is tested first, so isFarAhead() gets only ticks from 0 up to the start of the
    // year 9999.
    if (ticks < 0 || ticks > DateTime::of(9999, 1, 1).ticks || isFarAhead({ticks}))
        throw std::invalid_argument("a moment is out of range");
    return ticks;
}

bool isOfThisRun(const std::string& event, int64_t ticks) {
    return EventSchedule::CheckEvent_LastupdateTime(event, ticks);
}
