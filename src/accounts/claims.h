// What the player has claimed lately, by the claims' names (shell/rewards/claim.h), each with what that has changed,
// and when. Several devices may claim the same before they hear of each other: a merge counts it once.
#pragma once
#include "accounts/saved_keys.h"

struct LatestClaims {
    static constexpr const char *key = "LatestClaims", *when = "at";  // {name: {place: amount, "at": ticks}}
    using Amounts = SavedKey::Amounts;
    using ByName = std::map<std::string, Amounts>;

    static ByName in(const engine::Json& text);
    static engine::Json merged(const engine::Json& here, const engine::Json& cloud);
    // What both sides have claimed since they last agreed.
    static Amounts paidTwice(const SavedValues& known, const SavedValues& here, const SavedValues& cloud);
};
