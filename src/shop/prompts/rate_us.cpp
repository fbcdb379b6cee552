/*
 * Decides when the request for stars opens, saves the rating and leads on to the store or to the
 * complaint. CheckRateUsPopupOn answers for the queue, openByItself shows the panel and stores the
 * moment until which it rests, and onWake removes that moment once it has passed. The chosen star
 * stays in currentStar until OpenRateUseForSelectedStar saves it and picks the way by it.
 * AppRating tries the store's sheet and falls back to its page.
 */
#include "shop/prompts/rate_us.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/play_time.h"
#include "core/time/saved_moment.h"
#include "platform/doors/sharing.h"
#include "shell/external_links.h"
#include "shell/popups/auto_open_queue.h"
#include "team_cloud/module/team_world.h"

static const SavedKeys saved{[] {
    std::vector<SavedKey> values = {{"InAppRatingIsDoneNewKey", SavedKey::seen, SavedKey::flag},
                                    {"RateUsShowTime", SavedKey::player}};
    for (const char* key : {"ActiveOnce_RateUsPopup", "UserRatedStar", "FeedbackKey", "FeedbackKey_LastOpenedTruck"})
        values.push_back({key, SavedKey::seen});
    return values;
}()};

static constexpr const char *RateUsShowTime = "RateUsShowTime", *UserRatedStar = "UserRatedStar";
static constexpr int showRateUsAfterMin = 5, showRateUsTimeHold = 90;
// Stars count from 0, so the fourth is 3 and the fifth is 4.
static constexpr int fourStars = 3, fiveStars = 4, analyticsStep = 18;

// -1 stands for a player who hasn't rated, which is below the index of the first star.
static int rated() { return SPrefs::GetInt(UserRatedStar, -1); }

// ------------------------------------------------------------------ When it opens by itself

static bool hasRested() { return savedMoment(RateUsShowTime).value_or(DateTime()) < GameUtilities::Now(); }

void RateUsScript::onWake() {
    // CheckRateUsPopupOn looks just at whether the key exists, so one left behind after its time
    // would keep the prompt shut.
    if (SPrefs::HasKey(RateUsShowTime) && hasRested()) SPrefs::DeleteKey(RateUsShowTime);
}

bool RateUsScript::CheckRateUsPopupOn() const {
    if (rated() >= fiveStars || !IsLevelComplete || SPrefs::HasKey(RateUsShowTime)) return false;
    // Asking uses up the won level: the flag drops here even if the next line says no, and another
    // win is needed for the next chance. While the rest lasts, the line above returns first and
    // the flag stays.
    IsLevelComplete = false;
    // 299 seconds of play are too few, 300 / 60 = 5 is enough. A highest level of exactly 4 opens
    // it however short the play was.
    return GameTimeRecord::TimeSinceStart / 60 >= showRateUsAfterMin || highestLevel() == 4;
}

void RateUsScript::openByItself() {
    OpenRateusPanel();
    // Opened at 12:00, it rests until 13:30. OpenRateusPanel by itself writes no such moment, so a
    // panel opened on request starts no rest.
    SPrefs::SetString(RateUsShowTime, (GameUtilities::Now() + TimeSpan::minutes(showRateUsTimeHold)).text());
}

// ------------------------------------------------------------------ The stars

void RateUsScript::OpenRateusPanel() {
    // Has to be set before fill, which draws the stars from it through showStars.
    currentStar = rated();
    fill(currentStar);
    SPrefs::SetInt("ActiveOnce_RateUsPopup", highestLevel());
    GameUtilities::ShowBannerAD(&node());
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep);
}

void RateUsScript::SetRateUsStar(int index) {
    currentStar = index;
    showStars();
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 1);
}

void RateUsScript::OpenRateUseForSelectedStar() {
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 3);
    // Saved before the ways part, so the rating counts even if the store's sheet fails.
    SPrefs::SetInt(UserRatedStar, currentStar);
    if (currentStar >= fourStars) {  // the player is thanked before the next panel opens
        // The call is taken out of the panel before ClosePopup and run when RateAndReview has
        // finished. The Ref is tested because the panel may be gone by then.
        AppRating::RateAndReview().then([self = Ref(this), turn = panelCloseCall.release()] {
            if (!self) return;
            self->panelCloseCall = turn;
            self->panelCloseCall();
        });
        return ClosePopup();
    }
    // Three stars are index 2, below fourStars, and end up here: the panel stays open and swaps
    // its contents.
    m_4to5StarPanel->setActive(false);
    m_3orLessStarPanel->setActive(true);
}

void RateUsScript::ComplainButtonClick() {
    openPage(ExtentionMethods::discordLink());
    close();
}

// ComplainButtonClick goes straight to close, so a complaint doesn't report this step.
void RateUsScript::ClosePopup() {
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 2);
    close();
}

// ------------------------------------------------------------------ The store's sheet

void AppRating::DirectlyOpen() {
    DebugClass::DebugNormalMessage("DirectlyOpen RateUs");
    if (const std::string page = ExtentionMethods::GetRateUsLink(); !page.empty()) openPage(page);
}

// A failed request leads to the page, and so does the want of a sheet that follows from it.
Task<> AppRating::RateAndReview() {
    std::string problem = co_await LoaderController::during(Sharing::prepareRating());
    if (!problem.empty()) {
        DebugClass::DebugNormalMessage("requestFlowOperation.Error: " + problem);
        DirectlyOpen();
    } else {
        // Set as soon as the request has succeeded, and kept even if showing the sheet fails
        // afterwards.
        SPrefs::SetBool(InAppRatingIsDone, true);
        problem = co_await Sharing::askForRating();
        if (!problem.empty()) DebugClass::DebugNormalMessage("launchFlowOperation.Error: " + problem);
    }
    if (!problem.empty()) DirectlyOpen();
}

// The question clears IsLevelComplete, so a yes has to be followed by the insertion at once or the
// prompt is lost until the next win.
static const InTurn ratingTurn{UiPanelOpener::wishes, 50, [](UiPanelOpener& queue) {
                                   auto& rateUs = RateUsScript::instance;
                                   if (rateUs && rateUs->CheckRateUsPopupOn())
                                       queue.InsertInQueue(rateUs.get(), UiPanelOpener::Urgency::request);
                               }};
