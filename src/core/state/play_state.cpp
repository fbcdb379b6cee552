/*
 * Keeps the chosen restaurant, level and boosters across scenes, and answers questions about saved
 * lives, sign-in and language. Two seconds after the first object is enabled, the restaurant is
 * read from the save and onPlayStateReady is told. A level comes in through SetCurrentLevelInfo or
 * SetThiscurrentLevel, and outside the event it can't pass the end of the numbering table. The
 * getters then read level_ together with SubLevel.
 */
#include "core/state/play_state.h"

#include <algorithm>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/supplement.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "core/state/restaurant_numbering.h"
#include "core/text_sound/localisation.h"
#include "platform/doors/device.h"

// ------------------------------------------------------------------ AlwaysAliveScript

void AlwaysAliveScript::onEnable() {
    // deletion_ keeps a second enabling of the same object from listening twice.
    if (!deletion_) deletion_ = GameDelegates::deleteUserDataInvoke.add([this] { ClearData(); });
    if (instance) return;
    instance = this;
    Scenes::keep(node());
    after(2, [this] { InitKeysDatabase(); });
}
void AlwaysAliveScript::onDestroy() { GameDelegates::deleteUserDataInvoke.remove(deletion_); }

void AlwaysAliveScript::InitKeysDatabase() {
    // The restaurant goes in first, so that whoever hears onPlayStateReady finds it set.
    SetCurrentTruckIndex(newestRestaurant());
    GameDelegates::onPlayStateReady();
}

void AlwaysAliveScript::SetThiscurrentLevel(int level) {
    DebugClass::DebugNormalMessage("_ThiscurrentLevel: " + std::to_string(level));
    level_ = level;
    // A level that the event restaurant has is exempt from the cap below and leaves the saved
    // progress alone.
    if (IsBuildEvent && EventRestaurant::hasLevel(level)) return;
    // With 200 levels, 203 becomes 200 and is saved as unlocked. Until the numbering exists, the
    // level stays as given.
    if (!TrucksLevelMaintain::instance || level < TrucksLevelMaintain::instance->LastLevel()) return;
    level_ = TrucksLevelMaintain::instance->LastLevel();
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, level_);
}

void AlwaysAliveScript::SetCurrentTruckIndex(int restaurant) {
    DebugClass::DebugNormalMessage("CurrentTruckIndex: " + std::to_string(restaurant));
    restaurant_ = restaurant;
    if (!TrucksLevelMaintain::instance || restaurant < TrucksLevelMaintain::instance->TruckLength()) return;
    restaurant_ = TrucksLevelMaintain::instance->TruckLength();
    SPrefs::SetInt(DBKeys::LastTruckUnlocked, restaurant_);
}

void AlwaysAliveScript::ChanceCurrentTruckIndex(int restaurant) {
    // Set before the signal, so a listener that asks for CurrentTruckIndex() gets the new
    // restaurant.
    SetCurrentTruckIndex(restaurant);
    TruckIndexChanged(restaurant);
}

void AlwaysAliveScript::SetCurrentLevelInfo(const LevelInfo& info) {
    // Must come before SetThiscurrentLevel, which reads this flag to decide whether the cap
    // applies.
    IsBuildEvent = info.buildEvent;
    SetThiscurrentLevel(info.level);
    ThisContainsKey = info.containsKey;
    SubLevel = info.subLevel;
    ThisNoBurn = info.noBurn;
    ThisTwoX = info.twoX;
    ThisInstaCook = info.instaCook;
    ThisAutoServeBooster = info.autoServe;
    IsExtraShiftLevel = info.extraShift;
}

void AlwaysAliveScript::ResetCurrentLevelInfo() {
    // The level returns to 0, which makes GetCurrentLevel() fall back to the highest unlocked one.
    // Auto serve and the event flag are handed in again, because the defaults of LevelInfo would
    // clear them.
    SetCurrentLevelInfo({.autoServe = ThisAutoServeBooster, .buildEvent = IsBuildEvent});
}

void AlwaysAliveScript::ClearData() {
    ResetCurrentLevelInfo();
    GameDelegates::onPlayStateCleared();
    SPrefs::SetInt(DBKeys::LastTruckUnlocked, 1);
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 1);
}

AlwaysAliveScript::Play AlwaysAliveScript::GetCurrentLevel() const {
    if (level_ == 0) return {highestLevel(), 0};
    return {level_, SubLevel};
}

AlwaysAliveScript::Place AlwaysAliveScript::GetCurrentTruck_Level_SublevelValues() const {
    // If the levels before this restaurant end at 40, level 43 is its third. The numbering must
    // exist by now.
    return {restaurant_, level_ - TrucksLevelMaintain::instance->CurrentTruckStart(restaurant_), SubLevel};
}

int AlwaysAliveScript::GetCandyStorageCapacity() const {
    constexpr int most = 10'000;  // damaged numbers would go beyond all counting
    // A position value of 30 and an achieved position of 4 give 30 + 5 * 4 = 50.
    return std::clamp(SPrefs::GetInt("LastPosValue"), 0, most) +
           5 * std::clamp(SPrefs::GetInt("LastAchivedPos"), 0, most);
}

bool AlwaysAliveScript::HasLife() {
    // For unlimited play the presence of the key is enough; its time isn't read here.
    if (SPrefs::GetInt(DBKeys::LifeStorage) > 0 || SPrefs::HasKey(DBKeys::UnlimitedPlayTime)) return true;
    GameDelegates::onLifeMissing();
    return false;
}

bool AlwaysAliveScript::IsUnlimitedTimerRunning(TimerKeys timer) const { return !MyDB::IsTimerExpired(nameOf(timer)); }

// ------------------------------------------------------------------ StaticGameVariables

int StaticGameVariables::currentMaxHeartStorage() { return Questions::mostLives(); }

bool StaticGameVariables::CheckIsLoggedInId(SignInPlatform platform) {
    // The social network only adds to another account.
    if (platform == SignInPlatform::Facebook && !SPrefs::HasKey("Google") && !SPrefs::HasKey("Apple")) return false;
    // An id counts only in a save of the new format, and a blank one is no sign-in.
    return SPrefs::HasKey(DBKeys::IsNewFormat) && !isBlank(SPrefs::GetString(nameOf(platform)));
}

bool StaticGameVariables::IsAllLevelCompleted() { return SPrefs::GetInt(DBKeys::AllLevelCompleted) == 1; }
void StaticGameVariables::SetIsAllLevelCompleted(bool completed) {
    MyDB::SETDATA(DBKeys::AllLevelCompleted, int(completed));
}

// ------------------------------------------------------------------ StaticMethods

std::string StaticMethods::GetApplicationCurrentLanguage_Code() {
    const std::string& language = Device::language();
    // "en-US" gives "en"; without a hyphen, find returns npos and the whole text is kept.
    return language.substr(0, language.find('-'));
}

int StaticMethods::GetApplicationCurrentLanguage_ID() {
    const std::vector<Language> known = LanguageCollection::load().LanguageList;
    auto found = std::ranges::find(known, GetApplicationCurrentLanguage_Code(), &Language::IsoCode);
    return found == known.end() ? 0 : found->Id;
}
