/*
 * Builds event names from level results and a newcomer's steps, and hands them to the reporting
 * services. Level moments go through tellLevel to GameanalyticsEvents, while steps go through
 * LogEventNow, which uses the save to remember what has been told. AnalyticsManager sends named
 * events itself, once the cloud is there. The template at the end puts all these components on one
 * node.
 */
#include "core/services/analytics.h"

#include <cstdio>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/design_events.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "platform/doors/reports.h"

// Pads with zeros but cuts nothing: digits(7, 3) is "007", and digits(1234, 3) is "1234".
static std::string digits(int number, int atLeast) {
    char text[16];
    std::snprintf(text, sizeof text, "%0*d", atLeast, number);
    return text;
}

// ------------------------------------------------------------------ Events

void AnalyticsManager::onWake() {
    if (instance != this) return node().destroy();
    Scenes::keep(node());
}

void AnalyticsManager::OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields) {
    std::string name = eventNameWith(eventName, fields);
    // A name that comes back unchanged has gained no field, and isn't sent.
    if (name == eventName || !FirebaseCommonInitilizer::IsFirebaseInitialized || CheckQOR_STORE::IsTester()) return;
    DebugClass::DebugMessageWithColor("FB Event : " + name, "cyan");
    Reports::event(name);
}

// Restaurant 1, level 12, sub-level 3 become the fields "T_01", "L_012" and "03". Without a
// GameanalyticsEvents the moment is dropped.
static void tellLevel(std::string_view moment, int restaurant, int level, int subLevel) {
    if (auto& events = GameanalyticsEvents::instance)
        events->OnLogEvent(moment, {"T_" + digits(restaurant, 2), "L_" + digits(level, 3), digits(subLevel, 2)});
}
void AnalyticsEvents::LogEvent_LevelEntry(int restaurant, int level, int subLevel) {
    tellLevel("LS", restaurant, level, subLevel);
}
void AnalyticsEvents::LogEvent_LevelWin(int restaurant, int level, int subLevel) {
    tellLevel("LC", restaurant, level, subLevel);
}
void AnalyticsEvents::LogEvent_LevelFailed(int restaurant, int level, int subLevel) {
    tellLevel("LF", restaurant, level, subLevel);
}
void AnalyticsEvents::LogEvent_User_Played_Min(int minutes) {
    DebugClass::DebugNormalMessage("LogEvent_User_Played_Min : " + std::to_string(minutes));
}

// ------------------------------------------------------------------ A newcomer's steps

void FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(int step) { LogEventNow("Step_" + digits(step, 3)); }
void FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(int step, int subStep) {
    LogEventNow("Sub_Step_" + digits(step, 3) + "_" + digits(subStep, 2));
}
// The event's name is also its key in the save, so a change to the format of step names would have
// old steps told again.
bool FirebaseAnalyticsStepCalls::IsStepMatchAlreadyCompleted(std::string_view stepKey) {
    return SPrefs::HasKey(stepKey);
}

void FirebaseAnalyticsStepCalls::LogEventNow(const std::string& stepKey) {
    if (IsStepMatchAlreadyCompleted(stepKey)) return;
    DebugClass::DebugMessageWithColor("LogEventNow: " + stepKey, "yellow");
    // Leaves before the step is marked, so a step reached offline can still be told by a later
    // call.
    if (isOffline() || !GameanalyticsEvents::IsInitialized()) return;
    // Marked ahead of the tester check: a tester's step counts as completed though it isn't
    // reported.
    MyDB::SETDATA(stepKey, 1);
    if (!CheckQOR_STORE::IsTester()) Reports::event(stepKey);
}

static void buildAnalytics(Node& node) {
    auto& events = node.attach<AnalyticsEvents>();
    events.firebaseManager = node.attach<AnalyticsManager>();
    node.attach<GameanalyticsEvents>();
    node.attach<FirebaseAnalyticsStepCalls>();
}
static const TemplateDefinition analytics{"FirstScreenObjects/AnalyticsManager", buildAnalytics};
