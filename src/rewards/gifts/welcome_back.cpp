/*
 * Decides when a returning player gets a gift and which one, and pays it. A saved end day and
 * start moment form the timer: CheckWelcomePanelAppearance starts it if there is none,
 * IsTimerExpired judges it, and a claim counts the gift and starts it again. The count of gifts
 * also sets the wait and picks the reward. IsOpenOnce keeps the panel from being offered again
 * until the game wakes from more than a nap.
 */
#include "rewards/gifts/welcome_back.h"

#include "accounts/saved_keys.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"
#include "core/time/server_clock.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/widgets.h"

static const SavedKeys savedWelcome{{{DBKeys::lastWelcomeBackRewardDay, SavedKey::most},
                                     {DBKeys::lastWelcomeBackRewardDate, SavedKey::latest, SavedKey::text},
                                     {DBKeys::lastWelcomeBackRewardDate_StartTime, SavedKey::latest, SavedKey::text}}};

using Welcome = WelcomeBackController;

static const Listening wakes = ServerTimeCheckController::wakes.add([](auto absence) {
    if (absence != ServerTimeCheckController::nap) Welcome::IsOpenOnce = false;
});

static int giftsHad() { return SPrefs::GetInt(DBKeys::lastWelcomeBackRewardDay); }

// ------------------------------------------------------------------ When

// One that can't be read, or was written under a wrong clock, is forgotten.
static std::optional<DateTime> timerDate() {
    const auto date = savedMoment(DBKeys::lastWelcomeBackRewardDate);
    if (!date) SPrefs::DeleteKey(DBKeys::lastWelcomeBackRewardDate);
    return date;
}

bool Welcome::HasFirst7RewardsDays() { return giftsHad() < MaxDays; }
int Welcome::ComebackDays() { return std::clamp(giftsHad() + 1, 1, MaxDays); }

void Welcome::SetTimer() {
    const DateTime now = GameUtilities::Now();
    // Counts from midnight: set on day 10 at 15:00, a wait of one day ends at 0:00 on day 11.
    // IsTimerExpired wants a later day than that, so the gift comes on day 12 at the earliest.
    const DateTime end = now.date() + TimeSpan::days(HasFirst7RewardsDays() ? 1 : AfterFirstWelcomebackRewardDays);
    SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, std::to_string(end.ticks));
    SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate_StartTime, std::to_string(now.ticks));
}

bool Welcome::IsTimerExpired() {
    const auto end = timerDate();
    const DateTime now = GameUtilities::Now();
    const DateTime start = savedMoment(DBKeys::lastWelcomeBackRewardDate_StartTime).value_or(DateTime{});
    // start > now means the clock has gone back since the timer was set, so nothing is due.
    if (!end || GameUtilities::IsTimeMisMatched() || now.date() <= *end || start > now) return false;
    // After the first gifts each one has to wait longer: the factor is 1 when giftsHad() equals
    // MaxDays, and 2 after one more.
    return HasFirst7RewardsDays() ||
           (now.date() - *end).dayPart() >= AfterFirstWelcomebackRewardDays * (giftsHad() - MaxDays + 1);
}

bool Welcome::CheckWelcomePanelAppearance() {
    if (IsOpenOnce) return false;
    if (!timerDate() && !GameUtilities::IsTimeMisMatched()) SetTimer();
    return IsTimerExpired();
}

// ------------------------------------------------------------------ What

Rewards Welcome::currentRewardDatas() {
    Rewards rewards;
    // The last entry that fits wins, so the entries must stand in rising order of from_gift: with
    // 1, 3 and 5, a fourth gift takes the entry of 3. If none fits, the list stays empty.
    Resources::use("rewards/welcome_back", [&](const Json& gifts) {
        for (const Json& gift : gifts)
            if (gift.at("from_gift") <= ComebackDays()) rewards = readRewards(gift.at("rewards"));
    });
    return rewards;
}

void Welcome::opened() {
    IsOpenOnce = true;
    playSound("WelcomeBack");
    GameUtilities::ShowBannerAD(&node());
}

void Welcome::closed() { GameUtilities::HideBannerAD(&node()); }

void Welcome::ClaimRewardClicked() {
    auto mark = [] {
        // Counted first, because SetTimer picks the wait by the new count.
        MyDB::Count(DBKeys::lastWelcomeBackRewardDay);
        SetTimer();
    };
    GameUtilities::HideBannerAD(&node());
    pay({.name = forThreeWeeks("welcome back " + GameUtilities::Now().date().text()),
         .rewards = currentRewardDatas(),
         .header = "Welcome Back Rewards!",
         .granted =
             "lastWelcomeBackRewardDay_" + std::to_string(giftsHad()) + "_" + GameUtilities::GetDataEntryDateString(),
         .due = IsTimerExpired,
         .mark = mark,
         .button = claimButton_,
         .shown = [this] { close(); }});
}

void Welcome::ClosePanel() {
    if (!IsPanelOpen() || !claimButton_->interactable) return;
    // Closing can pay as well: a gift still due goes through the same claim when paysWhenClosed()
    // agrees, and the panel closes once it is shown.
    IsTimerExpired() && paysWhenClosed() ? ClaimRewardClicked() : close();
}
