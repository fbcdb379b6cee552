/*
 * Turns moments of the game and its advertisements into events for the reports door, and sends
 * none from a tester's device. A rewarded video relies on the order of its moments: the early ones
 * set its placement, opening starts a clock that changes of focus then steer, and closing reads
 * both and clears the placement.
 */
#include "core/services/design_events.h"

#include "core/enum_names.h"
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

void GameanalyticsEvents::OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields) {
    std::string name = eventNameWith(eventName, fields);
    // An event without fields is dropped even if its name is good.
    if (fields.empty() || isBlank(name)) return;
    DebugClass::DebugNormalMessage("GA Event Try Send : " + name);
    if (CheckQOR_STORE::IsTester()) return;
    DebugClass::DebugNormalMessage("GA Event Confirmed Send : " + name);
    Reports::event(name);
}

// ------------------------------------------------------------------ Advertisements

// In the service's words; none for what it isn't told. A full-screen advertisement counts as shown when it has closed.
static const char* actionOf(AdKind kind, AdMoment moment) {
    switch (moment) {
        case AdMoment::requested: return "Request";
        case AdMoment::loaded: return "Loaded";
        // Only a banner's failed load is told as a failed showing.
        case AdMoment::failedToLoad: return kind == AdKind::Banner ? "FailedShow" : "Undefined";
        case AdMoment::clicked: return "Clicked";
        case AdMoment::opened: return kind == AdKind::Banner ? "Show" : nullptr;
        case AdMoment::failedToShow: return "FailedShow";
        case AdMoment::earned: return "RewardReceived";
        case AdMoment::closed: return "Show";
    }
    return nullptr;
}

static std::string categoryOf(std::string_view error) {
    for (const char* known : {"Offline", "NoFill", "InternalError", "InvalidRequest", "UnableToPrecache"})
        if (error == known) return known;
    return "Unknown";
}

// The finished stretches plus the one still running, if there is one.
double GameanalyticsEvents::secondsWatched() const {
    return watchedBefore_ + (watchingSince_ ? realTime() - *watchingSince_ : 0);
}

void GameanalyticsEvents::onFocus(bool focused) {
    if (currentRewardedVideoPlacement.empty()) return;
    // The running stretch must be added up before its start is replaced. Losing focus begins a new
    // stretch and regaining it stops the clock: opened at 100, focus lost at 101 and regained at
    // 130 makes 1 + 29 = 30 seconds.
    watchedBefore_ = secondsWatched();
    watchingSince_ = focused ? std::nullopt : std::optional(realTime());
}

void GameanalyticsEvents::OnAdEvent(AdKind kind, AdMoment moment, std::string_view placement, std::string_view error) {
    if (CheckQOR_STORE::IsTester()) return;
    const bool rewarded = kind == AdKind::RewardedVideo;
    const bool failed = moment == AdMoment::failedToLoad || moment == AdMoment::failedToShow;
    const bool ending = failed || moment == AdMoment::earned || moment == AdMoment::closed;
    // The ending moments don't set the name, so for a rewarded video the placement they bring is
    // ignored in favour of the remembered one.
    if (rewarded && !ending) currentRewardedVideoPlacement = placement;
    if (rewarded && moment == AdMoment::opened) {
        watchedBefore_ = 0;
        watchingSince_ = realTime();
    }
    if (rewarded) placement = currentRewardedVideoPlacement;
    if (kind == AdKind::Banner && placement.empty() && !failed) placement = "Default";

    const char* action = actionOf(kind, moment);
    if (!action) return;
    Reports::Fields fields{{"action", action},
                           {"type", std::string(nameOf(kind))},
                           {"network", "local"},
                           {"placement", std::string(placement)}};
    if (failed) fields.emplace_back("error", categoryOf(error));
    if (rewarded && moment == AdMoment::closed) {
        // Whole milliseconds, the rest cut off: 12.3456 seconds give 12345. The placement may be
        // cleared only after this, since the view points into it until fields holds a copy.
        fields.emplace_back("duration", std::to_string(int(secondsWatched() * 1000)));
        currentRewardedVideoPlacement.clear();
    }
    Reports::event("ad", fields);
}
