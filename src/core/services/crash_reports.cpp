/*
 * Passes logged errors, caught exceptions and custom keys to the crash reports, along with where
 * the player was at the time. Hooks set on waking bring in the log and the failures, and are taken
 * out on disabling. The three reporting methods write to the debug log first, then stop if
 * isSilent says so, and otherwise add the player's circumstances through AddRemaingKeys.
 */
#include "core/services/crash_reports.h"

#include <string>

#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/reports.h"

static bool isSilent() {
    return CheckQOR_STORE::IsTester() || isOffline() || !FirebaseCommonInitilizer::IsFirebaseInitialized;
}

void CrashlyticsInitializer::onWake() {
    Scenes::keep(node());
    // The hook holds `this`, so onDisable must take it out before the component goes.
    setLogHook([this](LogLevel level, std::string_view text) { HandleLog(level, text); });
    setFailureHook(
        [](std::string_view where, const std::exception& failure) { ReportCaughtException(failure, where); });
}
void CrashlyticsInitializer::onStart() {
    listening_.add(GameDelegates::onFirebaseInitialized, [this] { InitlizedCrashlitcs(); });
}
void CrashlyticsInitializer::onDisable() {
    setLogHook({});
    setFailureHook({});
    listening_.clear();
}

// Testers have collection switched off explicitly, once the cloud is there.
void CrashlyticsInitializer::InitlizedCrashlitcs() { Reports::collectCrashes(!CheckQOR_STORE::IsTester()); }

// Errors come along with the next failure. The log passes over what is logged here.
void CrashlyticsInitializer::HandleLog(LogLevel level, std::string_view text) {
    DebugClass::DebugMessageWithColor("HandleLog Error:" + std::string(nameOf(level)) + " " + std::string(text),
                                      "yellow");
    // Other levels reach the debug log above but go no further.
    if (level != LogLevel::error || isSilent()) return;
    Reports::note("Error : " + std::string(text));
    AddRemaingKeys();
}

void CrashlyticsInitializer::ReportCaughtException(const std::exception& failure, std::string_view where) {
    std::string message = failure.what();
    DebugClass::DebugMessageWithColor("ReportCaughtException : " + message, "yellow");
    if (isSilent()) return;
    // The keys are set ahead of the failure, so that they describe the moment it is sent.
    AddRemaingKeys();
    Reports::failure("Error : " + message + " \n\n StackTrace " + std::string(where));
}

void CrashlyticsInitializer::ReportCustomKeyException(CustomKey key, std::string_view error) {
    DebugClass::DebugMessageWithColor("ReportCustomKeyException: " + std::string(error), "cyan");
    if (isSilent()) return;
    // Sends no failure of its own; the text is set under the name of the enum's member.
    Reports::setKey(nameOf(key), error);
    AddRemaingKeys();
}

void CrashlyticsInitializer::AddRemaingKeys() {
    Reports::setKey("CurrentScene", Scenes::current());
    if (SPrefs::HasKey(DBKeys::Login_UserID)) Reports::setKey("UserID", SPrefs::GetString(DBKeys::Login_UserID));
    if (SPrefs::HasKey(DBKeys::Country)) Reports::setKey("Country", SPrefs::GetString(DBKeys::Country));
    if (std::string popup = Questions::openPopup(); !popup.empty()) Reports::setKey("OpenedPopup", popup);
    auto& play = AlwaysAliveScript::instance;
    if (!play) return;
    // The order matters, as the texts below pick values by position: truck, level, sub-level,
    // highest level. With 2, 14, 1 and 30 the first reads "T: 2, L: 14, sub: 1" and leaves the 30
    // out.
    std::vector<std::string> values{std::to_string(play->CurrentTruckIndex()), std::to_string(play->ThiscurrentLevel()),
                                    std::to_string(play->SubLevel), std::to_string(highestLevel())};
    Reports::setKey("CurrentLevelPlayed", withValues("T: {0}, L: {1}, sub: {2}", values));
    Reports::setKey("LevelKey", withValues("TruckNo_{0}_Level_{1}_SubLevel_{2}_______LastUnlockedLevel_{3}", values));
}

static const TemplateDefinition reports{"Services/CrashReports",
                                        [](Node& node) { node.attach<CrashlyticsInitializer>(); }};
