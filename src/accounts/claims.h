// What the player has claimed lately, by the claims' names (shell/rewards/claim.h), each with what that has changed,
// and when. Several devices may claim the same before they hear of each other: a merge counts it once. A claim is
// forgotten when all of them have heard of it, so that who plays on one device has only the day's.
#pragma once
#include "accounts/saved_keys.h"

struct LatestClaims {
    // {name: {place: amount, "at": ticks}, "heard": {device: the day of its last merge}}
    static constexpr const char *key = "LatestClaims", *when = "at", *heard = "heard";
    using Amounts = SavedKey::Amounts;
    using ByName = std::map<std::string, Amounts>;

    static ByName in(const engine::Json& text);
    static engine::Json merged(const engine::Json& here, const engine::Json& cloud);
    // What both sides have claimed since they last agreed.
    static Amounts paidTwice(const SavedValues& known, const SavedValues& here, const SavedValues& cloud);
};
