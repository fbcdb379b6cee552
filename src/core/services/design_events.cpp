#include "core/services/design_events.h"

#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/services/tester_mode.h"
#include "platform/doors/reports.h"

std::string eventNameWith(std::string_view eventName, const std::vector<std::string>& fields) {
    std::string name(eventName);
    if (isBlank(name)) return name;
    for (const std::string& field : fields)
        if (!isBlank(field)) name += "_" + field;
    return name;
}

void GameanalyticsEvents::onWake() {
    if (!instance) instance = this;
}

void GameanalyticsEvents::OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields) {
    std::string name = eventNameWith(eventName, fields);
    if (fields.empty() || isBlank(name)) return;
    DebugClass::DebugNormalMessage("GA Event Try Send : " + name);
    if (CheckQOR_STORE::IsTester()) return;
    DebugClass::DebugNormalMessage("GA Event Confirmed Send : " + name);
    Reports::event(name);
}
