/*
 * Runs a tester's panel from its hidden switch to the changes it makes in the saved progress.
 * CheckTapCode reveals the switch, TurnOnOffTestModule shows either the passcode card or the
 * panel, and VerifyUser sets the flag that decides between the two. After that the apply button
 * starts SaveToLevels, JustUnlockTo or both, and each writes to the store before the first scene
 * is loaded again. The flag is static in CheckQOR_STORE, so it outlasts this component and the
 * passcode isn't asked for again after a reload.
 */
#include "devtools/tester/tester_panel.h"

#include "accounts/cloud_save.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/bonus_rounds.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "devtools/tester/tester_tools.h"
#include "map/restaurants/keys.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/widgets/input_switch.h"
#include "solo_events/build_up/progress.h"
#include "team_cloud/documents/texts.h"

static constexpr const char* liveAdsKey = "AdToggle";

bool TestModule::IsTestModuleOn() { return CheckQOR_STORE::IsPassCodeVerified; }

// The switch is hidden until the taps match. On a device that isn't a tester's the whole node
// goes, and CheckTapCode then ignores every tap.
void TestModule::onWake() {
    MyToggle->node().setActive(false);
    IsTapCheckingAllowed = CheckQOR_STORE::IsTester();
    SetTestBtn();
    if (!IsTapCheckingAllowed) node().setActive(false);
}

void TestModule::SetTestBtn() {
    for (auto& button : TestButtons) button->setActive(CheckQOR_STORE::IsTester());
    if (AdToggleBtnImg) setButtonLook(*AdToggleBtnImg, SPrefs::GetInt(liveAdsKey) ? "green" : "red");
}

// ------------------------------------------------------------------ The way in

// Only the very first taps count: after a wrong one the map has to be loaded again.
void TestModule::CheckTapCode(int Code) {
    // At most six taps are kept, and the list isn't emptied here.
    if (TapCodes.size() > 5 || !node().active()) return;
    TapCodes.push_back(Code);
    // The taps are set as text, one digit for each: "31" is met by code 3 and then code 1. The
    // lengths have to agree too, so the match comes exactly with the last digit.
    auto matches = [](int code, char digit) { return code == digit - '0'; };
    if (!IsTapCheckingAllowed || !std::ranges::equal(TapCodes, testerSettings().taps, matches)) return;
    DebugClass::DebugMessageWithColor("MatchFound", "red");
    MyToggle->node().setActive(true);
}

void TestModule::TurnOnOffTestModule() {
    if (!MyToggle->on()) return node().setActive(false);
    passcodeCard->setActive(!IsTestModuleOn());
    TestModuleObject->setActive(IsTestModuleOn());
    reopenButton->setActive(IsTestModuleOn());
}

// Text that is no number closes the whole panel, while a wrong number hides only the card and the
// switch. If the passcode in the settings is itself no number, nothing typed can equal it.
void TestModule::VerifyUser() {
    const std::optional<int> typed = wholeNumber<int>(InputFieldEnterPasscode->text());
    if (!typed) return node().setActive(false);
    passcodeCard->setActive(false);
    if (typed != wholeNumber<int>(testerSettings().passcode)) return MyToggle->node().setActive(false);
    CheckQOR_STORE::IsPassCodeVerified = true;
    TurnOnOffTestModule();
}

// One button serves both cards: before the passcode is verified it checks that, and afterwards it
// applies the two fields.
void TestModule::OnApplyButtonClick() {
    if (!IsTestModuleOn()) return VerifyUser();
    const RoutineHandle saving = InputFieldSaveLevels->text().empty() ? RoutineHandle() : run(SaveToLevels());
    const std::optional<int> diamonds = wholeNumber<int>(InputFieldJustUnlock->text());
    // An empty field, text that is no number, and 0 all leave the diamonds alone.
    if (diamonds.value_or(0) != 0) JustUnlockTo(*diamonds, !saving.running());
}

// ------------------------------------------------------------------ Progress

// While levels are still being saved the restart is theirs, or it would cut them short.
void TestModule::JustUnlockTo(int diamonds, bool restart) {
    MyDB::SETDATA(DBKeys::GameTotalDiamonds, diamonds);
    if (restart) Sceneloader::instance->LoadFirstScene();
}

static void takeKey(int restaurant, int level) {
    KeysOfActiveTruck::ActivateLevelKeyOnLevelComplete(restaurant, level);
    KeysOfActiveTruck::CollectActiveKey(restaurant, numbering().GetCalculatedLevelUnder40(level));
    // The counter rises only while it is below the level, so a key taken again at the same level
    // isn't counted twice.
    if (SPrefs::GetInt(DBKeys::BoxKeyCounter) < level) MyDB::Count(DBKeys::BoxKeyCounter);
    KeyStorageController::instance->SetKeysToText();
    if (KeysOfActiveTruck::IsKeyStorageFull(restaurant, level)) KeysOfActiveTruck::ResetKeysDB();
}

// Wins the sub-levels up to the one with the key. True when a key came of it.
static bool playForKey(int level) {
    const int restaurant = numbering().GetCurrentTruckByTruckLevel(level);
    if (!KeysOfActiveTruck::IsKeyAvailableOnLevel(restaurant, level)) return false;
    for (int step = 0; step < 3; ++step) {
        GameDataSave::instance->SaveLevel(level);
        if (step != GameKeys::instance->AllGameKeysList.at(size_t(level - 1))) continue;
        takeKey(restaurant, level);
        return true;
    }
    return false;
}

// From this level on nothing has been won.
static void takeBackFrom(int level) {
    const int restaurant = numbering().GetCurrentTruckByTruckLevel(level);
    for (auto& [number, record] : GameDataSave::instance->GameTrucksData) {
        // Earlier restaurants stay as they are; in the level's own one only the stars from that
        // level on are cleared.
        if (number < restaurant) continue;
        for (auto& [played, stars] : record.levelsInfo)
            if (played >= level) stars = 0;
        GameDataSave::instance->SaveTruckData(number, record);
    }
    MyDB::SETDATA(DBKeys::BoxKeyCounter, level - 1);
    MyDB::SETDATA(DBKeys::AllTruckCompleted, 0);
    KeysOfActiveTruck::ResetKeysDB();
    // The reset above dropped the keys of the current restaurant as well, so those before the
    // level are collected again: at place 5 that means 1 to 4.
    for (int place = 1; place < numbering().GetCalculatedLevelUnder40(level); ++place)
        KeysOfActiveTruck::CollectActiveKey(restaurant, place);
}

Routine TestModule::SaveToLevels() {
    TestModuleObject->setActive(false);
    const std::optional<int> wanted = wholeNumber<int>(InputFieldSaveLevels->text());
    // Without a number the routine ends here, before the inputs are switched off, with the panel
    // closed and nothing saved.
    if (!wanted) co_return;
    ToLevel = std::clamp(*wanted, 1, numbering().LastLevel());
    enableInputs(false);  // leaving the map would end this halfway
    if (ToLevel < highestLevel()) takeBackFrom(ToLevel);
    // The wanted level itself isn't won: going from 7 to 10 plays 7, 8 and 9. The short wait
    // follows only a level that brought a key.
    for (int level = highestLevel(); level < ToLevel; ++level)
        if (playForKey(level)) co_await realSeconds(.01f);

    goOnAt(ToLevel);
    enableInputs(true);
    Sceneloader::instance->LoadFirstScene();
    DebugClass::DebugMessageWithColor("savetoLevelComplete", "red");
}

static void countJourneyWin(const AlwaysAliveScript& play) {
    const int level = play.ThiscurrentLevel();
    if (play.ThisContainsKey) KeysOfActiveTruck::ActivateLevelKeyOnLevelComplete(play.CurrentTruckIndex(), level);
    GameDataSave::instance->SaveLevel(level);
    // Winning an older level again moves none of these three records. After level 12 the unlocked
    // one is 13, unless 12 is the last, which then stays the highest.
    if (level >= SPrefs::GetInt(DBKeys::LastHighestLevelCompleted)) {
        const bool isLast = level == SPrefs::GetInt(DBKeys::TotalKeysToCollect);
        MyDB::SETDATA(DBKeys::LastHighestLevelPlayed, SPrefs::GetInt(DBKeys::LastPlayedLevel));
        MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, isLast ? level : level + 1);
        MyDB::SETDATA(DBKeys::LastHighestLevelCompleted, level);
    }
    if (play.ThisContainsKey) MyDB::Count(DBKeys::BoxKeyCounter);
}

// The garden's levels, which have numbers beyond the journey's end, and the bonus rounds have counts of their own.
void TestModule::CompletedThisLevel() {
    const LevelKind kind = kindOfLevel();
    if (kind == LevelKind::garden)
        BuildupEventStaticVariables::countWin();
    else if (kind == LevelKind::bonusRound)
        BonusLevelStaticVariables::SetCurrentLevel(BonusLevelStaticVariables::GetCurrentScore() + 1);
    else
        countJourneyWin(*AlwaysAliveScript::instance);
    // The scenes are set as if the player came from the kitchen to the map, and this has to be
    // done before the loading starts.
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::LevelScene);
    Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    LoginServerReadWriteController::LevelComplete_WriteToServerCall();
}

// ------------------------------------------------------------------ Cheats

void TestModule::_CheatBonusLevelUnlockStatus(bool status) { GlobalVariable::_Cheat_bonusLevelActive = status; }

void TestModule::_CheatSetBoosterValue() const {
    for (const char* key : {DBKeys::NoBurnBoosterStorage, DBKeys::TwoXBoosterStorage, DBKeys::InstaCookBoosterStorage,
                            DBKeys::AutoServeBoosterStorage, DBKeys::InstaServeBoosterStorage})
        MyDB::SETDATA(key, _cheatChangeValue);
    showToastAsItIs("Booster Updated to " + std::to_string(_cheatChangeValue));
}

void TestModule::AdToggle() {
    // On a tester's device 0 becomes 1 and anything else 0; on other devices 0 is written each
    // time.
    SPrefs::SetInt(liveAdsKey, CheckQOR_STORE::IsTester() && SPrefs::GetInt(liveAdsKey) == 0);
    SetTestBtn();
}

void TestScript::onEnable() {
    for (Animator* animator : Scenes::every<Animator>())
        if (animator->enabled()) DebugClass::DebugNormalMessage(animator->node().name);
}
