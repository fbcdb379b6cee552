/*
 * Works out one target, a restaurant and a level, and leads the map to it. Searching and
 * travelling are separate steps: a click or one of the journey functions fills TargetData first,
 * and GoToLatestExtraJobAvailable then acts on whatever it holds. GoOnWithJourney tries the
 * journey before an extra shift, while FindExtraJob asks for the extra shift first. A target of 0,
 * 0 means that nothing was found, and it leads to the list of restaurants.
 */
#include "map/next_job.h"

#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/content_updates.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_configs.h"
#include "map/levels/level_pages.h"
#include "map/levels/level_popup.h"
#include "map/restaurants/card.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/restaurant_list.h"
#include "map/views.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

void FindLatestLevel::onStart() { run(initWhenReady()); }

Routine FindLatestLevel::initWhenReady() {
    co_await seconds(1);
    // The search reads the level table and the extra-shift marks. Without the marks FindExtraShift
    // would give no answer, and the journey would be searched instead.
    co_await until([] {
        return TrucksLevelMaintain::instance && AllLevelButtonsContainer::instance && ExtraShiftScript::instance;
    });
    Init();
}

// ------------------------------------------------------------------ Where is something left to do?

void FindLatestLevel::Init() { TargetData = FindExtraJob(); }

std::optional<FindLatestLevel::Target> FindLatestLevel::FindExtraShift(int restaurant) {
    // A number beyond the table counts as the last restaurant: with 5 names, 6 is searched as 5.
    restaurant = std::min(restaurant, int(numbering().TruckNames.size()));
    auto& marks = ExtraShiftScript::instance;
    TruckData* record = GameDataSave::instance ? GameDataSave::instance->GetTruckData(restaurant) : nullptr;
    if (!marks || !record) return {};
    int last = 0;
    for (int level = numbering().CurrentTruckStart(restaurant) + 1;
         level <= numbering().CurrentTruckLevelsEnd(restaurant); ++level) {
        // One level below status 3 ends the search with no answer, which is not the same as an
        // answer with level 0. If levels 1 to 5 all stand at 3 and levels 2 and 4 are marked, the
        // result is level 4.
        if (record->GetLevelStatus(level) != 3) return {};
        if (marks->CheckForExtraShift_New(level)) last = level;
    }
    return Target{restaurant, last, true};
}

FindLatestLevel::Target FindLatestLevel::FindExtraJob() {
    const auto extraShift = FindExtraShift(currentRestaurant());
    return extraShift ? *extraShift : nextOnJourney();
}

// Once no key is left anywhere, the missing star is the target. Before that, the restaurant of the
// highest level is searched for a key, then for a level below status 3, then for an active key.
// The highest level itself is the last resort.
FindLatestLevel::Target FindLatestLevel::nextOnJourney() {
    int highest = highestLevel(), restaurant = numbering().GetCurrentTruckByTruckLevel(highest);
    int start = numbering().CurrentTruckStart(restaurant), end = numbering().CurrentTruckLevelsEnd(restaurant);
    if (Journey::keysLeft() == 0) {
        const Journey::Stage star = Journey::missingStar();
        return {star.restaurant, star.level};
    }
    // The highest level may lie past the restaurant's end: with an end of 200, 201 becomes 200.
    highest = std::min(highest, end);
    // Its levels are not searched, because the way there stops at the restaurant's card.
    if (!isRestaurantOnDevice(restaurant)) return {restaurant, highest};

    if (TruckData* record = GameDataSave::instance ? GameDataSave::instance->GetTruckData(restaurant) : nullptr) {
        for (int level = start + 1; level <= highest; ++level)
            if (GameKeys::instance->KeyLeft(level, record->GetLevelStatus(level)) != GameKeys::noKey)
                return {restaurant, level};
        for (int level = start + 1; level < end; ++level)
            if (record->GetLevelStatus(level) != 3) return {restaurant, level};
    }
    // This pass needs no saved record, so it also serves a restaurant that has none yet.
    for (int level = start + 1; level <= end; ++level)
        if (KeysOfActiveTruck::IsKeyAvailableOnLevel(restaurant, level)) return {restaurant, level};
    return {restaurant, highest};
}

// ------------------------------------------------------------------ The way there

void FindLatestLevel::GoToLatestExtraJobAvailable(bool openLevelPopup) {
    auto& views = *LevelsAndTruckViewController::instance;
    auto& pages = LevelNextPreviousController::instance;
    // This is a copy, so the steps below keep their target even if TargetData is filled again
    // meanwhile.
    const auto [restaurant, level, extraShift] = TargetData;
    if (restaurant == 0) return views.StartLoadingTruckSelection();
    if (restaurant > numbering().TruckLength()) return;
    if (!isRestaurantOnDevice(restaurant)) {  // its card has the download
        if (!views.TempTruckSelection) views.StartLoadingTruckSelection();
        return YearButtonsTruckSelection::onClosed(restaurant);
    }
    // The current restaurant is compared before ChanceCurrentTruckIndex changes it; after that
    // call the test could no longer tell a move from a stay.
    if (currentRestaurant() != restaurant) AlwaysAliveScript::instance->SetThiscurrentLevel(level);
    if (auto& levels = TruckLevelConfigs::instance) levels->LoadTruckLevelData(restaurant);
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(restaurant);
    views.StartLoadingLevelSelection(false);
    // Level 0 comes from a finished restaurant without extra shifts: its map opens, but there is
    // no level to jump to.
    if (level == 0 || !pages) return;
    pages->JumpToLevel(restaurant, level);
    if (openLevelPopup) AutoOpenLevelPanel(level);
}

void FindLatestLevel::GoOnWithJourney() {
    TargetData = nextOnJourney();
    // If there is no extra shift either, the target stays 0, 0 and the list of restaurants opens.
    if (TargetData == Target{})
        TargetData = FindExtraShift(nearestPlayableRestaurant(currentRestaurant())).value_or(Target{});
    GoToLatestExtraJobAvailable(true);
}

void FindLatestLevel::GoOnFrom(int restaurant) {
    // Only a restaurant before the newest is asked for its own stars. The newest gets an empty
    // stage and so goes on with the journey.
    const Journey::Stage star = restaurant < newestRestaurant() ? Journey::missingStar(restaurant) : Journey::Stage{};
    if (!star) return GoOnWithJourney();
    TargetData = {star.restaurant, star.level};
    GoToLatestExtraJobAvailable(true);
}

void FindLatestLevel::AutoOpenLevelPanel(int level) {
    // The place counts from 1 and the buttons from 0, so place 1 opens button 0. A place outside
    // the list opens nothing.
    int place = numbering().GetCalculatedLevelUnder40(level);
    auto& all = AllLevelButtonsContainer::instance;
    if (all && place >= 1 && place <= int(all->AllLevelButton.size()))
        all->AllLevelButton[size_t(place - 1)]->OpenLevelPanel();
}

// ------------------------------------------------------------------ Nothing left here

static void openAtOnce(PopOpenCloseAnim& popup) {
    popup.IsAutoClose = false;
    popup.OpenPanel();
}

void FindLatestLevel::LevelButtonClick() {
    Init();  // the player may have come from another restaurant
    TargetData.Item3 ? OpenExtraShiftNoJobPanel() : OpenNoJobPanel();
}

void FindLatestLevel::OpenNoJobPanel() {
    DebugClass::DebugNormalMessage("OpenNoJobPanel");
    openAtOnce(*PopAnimInstance);
    const bool wantsStars = Journey::keysLeft() == 0;
    // With restaurant 3 the newest of 5, the card shows 4; with 5 the newest, it stays at 5.
    TruckTabButtonInfos next = AllTruckTabInitializer::infoOf(
        wantsStars ? Journey::missingStar().restaurant : std::min(newestRestaurant() + 1, numbering().TruckLength()));
    TruckButton->InitTruckTabButton(next, AllTruckTabInitializer::stateOf(next));
    // The card is a picture here.
    for (auto& button : {TruckButton->TruckUpdater->UpdateButton, TruckButton->playButton, TruckButton->downloadButton})
        button->setActive(false);
    // It is laid out as locked whatever its state, because its buttons have just been switched
    // off.
    placeFigures(*TruckButton, true);
    const int keys = SPrefs::GetInt(DBKeys::BoxKeyCounter), all = SPrefs::GetInt(DBKeys::TotalKeysToCollect);
    const bool isLast = newestRestaurant() >= numbering().TruckLength();  // behind it come the bonus rounds
    // The number is what is still missing: 194 keys of 200 ask for 6 more.
    whyText->set(wantsStars ? words("Win every star to open the bonus rounds!")
                 : isLast   ? withNumbers(words("You Need {0} Keys to unlock new levels"), {all - keys})
                            : words("Collect every key to open the next restaurant!"));
    InfokeyTxt->set(wantsStars ? withNumbers(words("Stars still missing: {0}"), {Journey::starsLeft()})
                               : withNumbers(words("You have: {0}/{1}"), {keys, all}));
    wantedIcon->set(wantsStars ? "art/ui/icons/star" : "art/ui/icons/key");
    setButtonWords(*findButton, wantsStars ? words("Find a star") : words("Find a key"));
}
void FindLatestLevel::OpenExtraShiftNoJobPanel() { openAtOnce(*PopAnimInstance2); }
void FindLatestLevel::CloseNoJobPanel() { PopAnimInstance->ClosePanel(); }
void FindLatestLevel::CloseExtraShiftNoJobPanel() { PopAnimInstance2->ClosePanel(); }

void FindLatestLevel::FindExtraJobsClick() {
    // Either panel may have led here, so both are closed before the target is searched afresh.
    CloseExtraShiftNoJobPanel();
    CloseNoJobPanel();
    if (auto& popup = NewLevelPanel::instance) popup->ClosePanel();
    Init();
    GoToLatestExtraJobAvailable(true);
}
