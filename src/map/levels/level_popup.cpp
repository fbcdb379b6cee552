/*
 * Shows what a level asks and pays, and turns a tap on Play into a running level. InitAndOpenPanel
 * stores the choice made on the map, loads the config, and lets the Set methods fill the cards
 * from both. Play passes a chain of checks, from PlayGameNow through ContinueToPlay, where the
 * life is taken, to startLevel, where the boosters are paid for and the scene is loaded.
 * ClosePanel may refuse to close, so the methods that lead elsewhere look at isPopupOn afterwards.
 * MakeWay closes the popup and starts a routine that opens it again with the same fields.
 */
#include "map/levels/level_popup.h"

#include "core/enum_names.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/bonus_rounds.h"
#include "core/state/boosters_used.h"
#include "core/state/event_restaurant.h"
#include "core/state/game_events.h"
#include "core/state/journey.h"
#include "core/state/level_aims.h"
#include "core/state/progress.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "map/downloads/all_downloads.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/levels/booster_buttons.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_configs.h"
#include "map/levels/level_pages.h"
#include "map/levels/unlocked_items_check.h"
#include "map/lives/lives.h"
#include "map/next_job.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_hints.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/overlays.h"
#include "shell/popups/popup.h"
#include "shell/widgets/input_switch.h"
#include "shop/more_games/side_panel.h"
#include "shop/offers/rope_button.h"
#include "shop/shop_panel.h"

// SubLevelID can be 4, but there are configs for 1 to 3 only. That is why it is capped with
// lastSubLevel when the config is fetched, the title is written and the level is started.
static constexpr int replayed = 4, lastSubLevel = 3;

static bool isWaiting() {
    auto& waiting = CommonLoadingObject::Instance;
    return waiting && waiting->loadingObj && waiting->loadingObj->active();
}

bool NewLevelPanel::IsCovered() {
    auto& shop = PurchasePanelController::instance;
    return (shop && shop->IsOpen()) || (Sceneloader::instance && Sceneloader::instance->IsLoadingShown());
}

// The ids start out as those of the level played last, until an opening sets them. The
// subscription in elsewhere_ isn't cleared on closing, unlike whileOpen_, so its callback has to
// check for itself that the popup is on.
void NewLevelPanel::onWake() {
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    LevelID = play.level;
    SubLevelID = play.subLevel;
    elsewhere_.add(changedElsewhere, [this] {
        // The last condition also acts: if the level was won elsewhere, it leaves for the next
        // stage and the boosters are left alone. A button that isn't interactable means the level
        // is already starting, and then nothing may change any more.
        if (PopAnimInstance->isPopupOn && playButton->interactable && !goOnFromWonElsewhere())
            for (auto& booster : boosters) booster->followOtherDevices();
    });
}

// ------------------------------------------------------------------ Opening

void NewLevelPanel::InitAndOpenPanel(const Opening& opening) {
    // Stops a return that is still pending, which would otherwise open the popup once more. The
    // gift and its callback are dropped as well, so one from an attempt that never started doesn't
    // slip into this level.
    StayAway();
    ContainsKey = false;
    gift_.reset();
    giftTaken_ = {};
    currentPanelState = opening.why;
    state_ = opening.state;
    LevelID = opening.level;
    SubLevelID = opening.subLevel;
    keyPosition_ = opening.keyPosition;
    PopAnimInstance->IsAutoClose = false;  // it doesn't wait for other popups
    playButton->interactable = true;

    // The order matters. The config comes first, because the aims and the recommendation read it.
    // The booster buttons are set before SetupLevelDifficultySpritesAndObjs, whose recommendation
    // looks at their state. That method also sets the title's outline, which the upgrade
    // suggestion takes over further down.
    SetConfigFile();
    CheckForUpgradeButtonAvailbility();
    SetLevelDetails();
    SetTargetDetails();
    PopAnimInstance->OpenPanel();
    SetBoosterBtns();
    SetupLevelDifficultySpritesAndObjs();
    SetGemsAmount();
    setNote();
    closeOthers();
    if (auto& suggestion = UpgradeLevelPanelShortcut::instance) {
        suggestion->SetPanelDesign(state_, LevelHeaderText->style.outline);
        suggestion->ShowPanel(currentPanelState != BuildupEvent);
    }
    // By the time this runs, isRopesPlaceTaken has been reset below and the listeners of
    // RaiseOnLevelPanelOpen have had the chance to claim the place.
    after(.2f, [this] { OpenRopePanel(); });
    numberOfOpenSidePanels = 0;
    isRopesPlaceTaken = false;
    GameDelegates::RaiseOnLevelPanelOpen();  // what others show beside the popup goes by what it says
}

// The event is asked about first, so an event level counts as garden even if its button was in the
// extra shift state.
LevelKind NewLevelPanel::kind() const {
    if (currentPanelState == BuildupEvent) return LevelKind::garden;
    if (currentPanelState == BonusLevel) return LevelKind::bonusRound;
    return isExtraShift() ? LevelKind::extraShift : LevelKind::journey;
}

// Below the level from which the rope has offers, the makers' other games have the place.
void NewLevelPanel::OpenRopePanel() {
    // The popup may have been closed during the delay.
    if (!PopAnimInstance->isPopupOn) return;
    if (!isRopesPlaceTaken) rope->SetButton([this] { ClosePanel(); });
    auto& games = MoreAppsSidePanel::instance;
    if (games && highestLevel() < PanelRopePackButtonController::fromLevel) games->OpenMoreAppsPanel();
}

void NewLevelPanel::closeOthers() {
    if (auto& side = SideDiamondCoinPanel::instance; side && side->IsSidePanelOpen) {
        side->CloseSideStorage();
        side->CloseSideBoosterStoragePanel();
    }
    SPrefs::SetInt(DBKeys::FirstTimeUnlockedLevel, highestLevel());
    SpringBoosterCountCollecter::ResetScore();
    if (auto& downloads = AllTruckDownloaderPop::instance) downloads->HidePop();
    // Cleared before adding, as the popup can be opened again without a ClosePanel in between, and
    // the effect would then run twice.
    whileOpen_.clear();
    whileOpen_.add(GameDelegates::onSceneLoaderDeActivate, [this] { InvokeEffectAfferLoaderClosed(); });
}

void NewLevelPanel::InvokeEffectAfferLoaderClosed() {
    for (auto& booster : boosters) booster->UnlockedEffect();
}

// An event level has a single sub-level, so it loads number 1. For the others a replay, sub-level
// 4, gets the config of the third. The result may be empty, which is why the methods after this
// one test config.
void NewLevelPanel::SetConfigFile() {
    DebugClass::DebugNormalMessage("SetConfigFile: " + std::to_string(LevelID) + "," + std::to_string(SubLevelID));
    if (currentPanelState == BuildupEvent)
        config = LevelConfig::load(LevelID, 1);
    else
        config = TruckLevelConfigs::instance->GetLevelData(LevelID, std::min(SubLevelID, lastSubLevel));
}

// Newcomers have nothing to upgrade.
void NewLevelPanel::CheckForUpgradeButtonAvailbility() {
    // With the upgrade button there, Play moves 44 to the right. It is 300 wide and then reaches
    // from -106 to 194, clear of the upgrade button, which ends at -115. Left at 0 it would begin
    // at -150 and overlap.
    bool there = highestLevel() >= 3 && currentPanelState != BuildupEvent;
    upgradeButton->node().setActive(there);
    playButton->node().setPosition({there ? 44.f : 0, playButton->node().position().y});
}

// A choice doesn't outlast the popup; what costs nothing is chosen from the start.
void NewLevelPanel::SetBoosterBtns() {
    for (auto& booster : boosters) {
        const bool given = booster->isGift = booster->IsBoosterHuntAvailable();
        // A given booster that is already selected keeps its state; the others are initialised
        // anew.
        if (given && booster->IsBoosterSelected) continue;
        booster->Initialize();
        // A given booster needn't be owned: NeedToPurchase is lifted to Available, so that the
        // lines below can select it. One that is Locked stays locked and isn't selected, whether
        // it is given or has a running timer.
        if (given && booster->MyBoosterState == MyBooterButton::NeedToPurchase)
            booster->MyBoosterState = MyBooterButton::Available;
        bool free = given || booster->IsTimerActive();
        if (free && booster->MyBoosterState == MyBooterButton::Available) booster->ChangeBoosterSettings();
    }
}

// Bonus rounds and event levels return early and so keep the ContainsKey that InitAndOpenPanel set
// to false.
void NewLevelPanel::SetLevelDetails() {
    switch (currentPanelState) {
        case BonusLevel:
            return LevelHeaderText->set(
                withNumbers(words("Round {0}"), {BonusLevelStaticVariables::GetCurrentLevel()}));
        case BuildupEvent:  // counts its own levels
            return LevelHeaderText->set(levelText(LevelID - EventRestaurant::startingGameLevel));
        case Default: break;
    }
    // Key positions count from 0 and sub-levels from 1: a key at position 1 is won with sub-level
    // 2. Positions index the three stars, so a replay with sub-level 4 doesn't match.
    ContainsKey = keyPosition_ != KeyPlaces::noKey && keyPosition_ + 1 == SubLevelID;
    LevelHeaderText->set(levelText(LevelID, std::min(SubLevelID, lastSubLevel)));
}

// The widths fill a row of 540 with gaps of 8. Three cards take 190 + 164 + 170 + 16 = 540; two
// take 290 + 226 + 8 = 524. Sizes are set even without a config, but then the pictures and texts
// stay as they were.
void NewLevelPanel::SetTargetDetails() {
    bool special = config && config->specialConstraint != SpecialConstraint::NO_CONSTRAINT;
    specialConstraint.card->setActive(special);
    target.card->setSize({special ? 190.f : 290, 104});
    mainConstraint.card->setSize({special ? 164.f : 226, 80});
    specialConstraint.card->setSize({170, 80});
    if (!config) return;
    auto show = [](Aim& aim, const AimLook& look, const std::string& caption, const std::string& text) {
        aim.image->set(look.icon);
        aim.caption->set(caption);
        aim.text->set(text);
    };
    auto& aim = lookOf(config->levelTarget);
    auto& limit = lookOf(config->mainConstraint);
    // The spare tags enclose all that stands before {1}. In "{0}: {1}" that is at index 5, where
    // the closing tag goes in first; the opening one at 0 would shift that index. A translation
    // without {1} gets the closing tag at its end, as inserting at npos would throw.
    std::string goal = words("{0}: {1}");  // on its golden card the thing alone is clear, too
    goal.insert(std::min(goal.find("{1}"), goal.size()), "</spare>").insert(0, "<spare>");
    show(target, aim, withValues(goal, {words("Goal"), words(aim.words)}), std::to_string(config->targetValue));
    show(mainConstraint, limit, words(limit.words), limitText(*config));
    if (!special) return;
    auto& rule = lookOf(config->specialConstraint);
    show(specialConstraint, rule, words("Watch out"), words(rule.words));
}

// Event logo, extra shift star and the three stars share one place, so just one of them is
// switched on. The event wins over the extra shift. For the ribbon, purple goes before red and red
// before orange.
void NewLevelPanel::SetupLevelDifficultySpritesAndObjs() {
    bool extra = isExtraShift(), hard = state_ == ButtonState::Hard;
    bool event = currentPanelState == BuildupEvent;
    hardLevelAnimation->setActive(hard);
    extraShiftStar->setActive(extra && !event);
    buildupLogo->setActive(event);
    NonExtraShiftObj->setActive(!extra && !event);
    if (!extra) SetupUnlockedLevel();
    SetRecommendedBooster();
    bool blue = extra || event || currentPanelState == BonusLevel;
    ribbon->sprite = blue ? "ribbon_purple" : hard ? "ribbon_red" : "ribbon_orange";
    LevelHeaderText->style.outline = Color::hex(blue ? 0x3b2a72 : hard ? 0x7c1616 : 0x5b2e12);
}

void NewLevelPanel::SetupUnlockedLevel() {
    KeyOnLevel->setActive(keyPosition_ != KeyPlaces::noKey && SubLevelID != replayed);
    // noKey is no index into stars, hence the check. Key and stars have the same parent, so the
    // star's position can be used as it is.
    if (keyPosition_ != KeyPlaces::noKey)
        KeyOnLevel->setPosition(stars[size_t(keyPosition_)]->node().position() + Vec2{0, 4});
    // With SubLevelID 2, the first star is won, the second is the one to win and the third is
    // empty.
    if (SubLevelID != replayed)
        for (int i = 0; i < 3; ++i)
            stars[size_t(i)]->set(i < SubLevelID - 1    ? "art/ui/big/star"
                                  : i == SubLevelID - 1 ? "art/ui/big/star_to_win"
                                                        : "art/ui/big/star_empty");
}

// A ban on burning asks for the booster against it, any other target than coins for instant
// cooking, and coins for the doubling. If the player's highest level is too low for that one,
// NoBurn takes its place; if that is locked too, nothing is recommended.
void NewLevelPanel::SetRecommendedBooster() {
    _RecommendedBooster = noRecommendation;
    RecommendedBooster->setActive(false);
    if (!config) return;
    auto recommended = SelectBoosterKey::TwoXBoosterStorage;
    if (config->specialConstraint == SpecialConstraint::NO_BURN)
        recommended = SelectBoosterKey::NoBurnBoosterStorage;
    else if (config->levelTarget != LevelTarget::COINS)
        recommended = SelectBoosterKey::InstaCookBoosterStorage;
    auto isLocked = [this](SelectBoosterKey booster) {
        return highestLevel() < boosters[size_t(booster)]->BoosterUnlockAt;
    };
    if (isLocked(recommended)) recommended = SelectBoosterKey::NoBurnBoosterStorage;
    if (isLocked(recommended)) return;
    MyBooterButton& button = *boosters[size_t(recommended)];
    // Set before the button's own state is checked: the recommendation can hold a booster while
    // the badge stays hidden.
    _RecommendedBooster = button.GetRewardType();
    if (button.MyBoosterState == MyBooterButton::Locked) return;
    // One badge serves all four buttons. It is moved to its button first, because the position
    // below is meant relative to that button.
    RecommendedBooster->setParent(&button.node(), false);
    RecommendedBooster->setPosition({-58, 34});  // beside the picture
    RecommendedBooster->setActive(true);
}

// Label 0 belongs to sub-level 1, and so on. A sub-level without a config gets an empty label
// instead of the previous level's number.
void NewLevelPanel::SetGemsAmount() {
    if (currentPanelState == BuildupEvent) return;  // one sub-level, and no stars
    for (int i = 0; i < 3; ++i) {
        auto level = LevelConfig::load(LevelID, i + 1);
        gemsText[size_t(i)]->set(level ? std::to_string(level->gemsReward) : "");
    }
}

// The next stage of the level before, which a player is led on from after its first; 0 when it has none.
static int stageLeftBehind(int newest) {
    // A status of 1 gives stage 2, and 2 gives stage 3. With 0 or 3 the answer is 0, as it is
    // without a record or when the newest level is the first and has none before it.
    TruckData* record = GameDataSave::instance->GetTruckData(currentRestaurant());
    const int won = record && newest > 1 ? record->GetLevelStatus(newest - 1) : 0;
    return won > 0 && won < lastSubLevel ? won + 1 : 0;
}

// A key that was left behind brings the player back to an earlier level: the new one isn't forgotten. And who has just
// won a level's first stage is told where the second one is.
void NewLevelPanel::setNote() {
    // The two reasons for the button exclude each other: a stage left behind needs LevelID to be
    // the newest level, a key left behind needs it to be an earlier one. If newest is 3 and level
    // 2 has status 1, the note on level 3 names stage 2 of level 2, and the button leads to level
    // 2. Once newest lies beyond the restaurant's end, there is no level to go to, and the text
    // asks for the keys instead.
    constexpr int knowsStagesFrom = 6;
    const int newest = highestLevel(), end = numbering().CurrentTruckLevelsEnd(currentRestaurant());
    const bool keyLeft = currentPanelState == Default && keyPosition_ != KeyPlaces::noKey && LevelID < newest;
    const bool isNovice = currentPanelState == Default && newest < knowsStagesFrom;
    const int stage = isNovice && LevelID == newest ? stageLeftBehind(newest) : 0;
    other_ = stage ? newest - 1 : keyLeft && newest <= end ? newest : 0;
    note->setActive(keyLeft || isNovice);
    newestButton->node().setActive(other_ > 0);
    noteIcon->set(keyLeft ? "art/ui/icons/key" : "art/ui/icons/star");
    if (stage)
        noteText->set(withNumbers(words("Stage {0} of level {1} is open, too."), {stage, other_}));
    else if (!keyLeft)
        noteText->set(words("A level has three stages. Win them all for its three stars."));
    else if (newest <= end)
        noteText->set(withNumbers(words("There's still a key here! Level {0} is open, too."), {newest}));
    else
        noteText->set(words("Collect every key to open the next restaurant!"));
    setButtonWords(*newestButton, std::to_string(other_));
}

// The number is copied before closing, since a new opening would let setNote overwrite other_. If
// ClosePanel refused, the popup is still on and the map must not move on behind it.
void NewLevelPanel::openOtherLevel() {
    const int level = other_;
    ClosePanel();
    if (PopAnimInstance->isPopupOn) return;
    if (auto& pages = LevelNextPreviousController::instance) pages->JumpToLevel(currentRestaurant(), level);
    after(.4f, [level] {
        if (auto& jobs = FindLatestLevel::instance) jobs->AutoOpenLevelPanel(level);
    });
}

// ------------------------------------------------------------------ What the boosters do

void NewLevelPanel::OpenBoosterInfoPanel() {
    GameUtilities::HideBannerAD(&node());
    isOpenBoosterInfo = true;
    boosterInfo->setActive(true);
    boosterInfo->setScale(0);
    sequence()
        .append(tween::scale(*boosterInfo, 1.1f, .2f))
        .append(tween::scale(*boosterInfo, 1, .08f))
        .real()
        .with(*boosterInfo);
}

void NewLevelPanel::CloseBoosterInfoPanel() {
    // A second call does nothing, so ClosePanel can call this whether the info is open or not.
    if (!std::exchange(isOpenBoosterInfo, false)) return;
    // An opening animation that is still running would pull the scale back up.
    tween::stopAll(*boosterInfo);
    tween::scale(*boosterInfo, 0, .2f).real().done([this] { boosterInfo->setActive(false); });
}

// ------------------------------------------------------------------ Play

// On another device, while the popup was open here.
bool NewLevelPanel::isWonElsewhere() const {
    // The record is that of the level's own restaurant, which needn't be the one the map shows
    // now. The status counts won stages: with SubLevelID 2, a status of 2 means won and 1 means
    // still to win.
    TruckData* record = GameDataSave::instance->GetTruckData(numbering().GetCurrentTruckByTruckLevel(LevelID));
    return currentPanelState == Default && record && record->GetLevelStatus(LevelID) >= SubLevelID;
}

// Points other_ at this same level, so that openOtherLevel opens it afresh at its next stage. It
// answers true even if the panel refused to close; the caller then stops all the same.
bool NewLevelPanel::goOnFromWonElsewhere() {
    if (!isWonElsewhere()) return false;
    other_ = LevelID;
    openOtherLevel();
    return true;
}

// Nothing is spent here; the life goes in ContinueToPlay. Event levels skip the check of the
// restaurant's unlocked items, and so does a restaurant for which a false is stored. Otherwise the
// check either has the restaurant downloaded again or goes on to the level. It passes forced, so
// that a loading object still on display doesn't block the start.
void NewLevelPanel::PlayGameNow() {
    if (!playButton->interactable || goOnFromWonElsewhere()) return;
    if (!AlwaysAliveScript::instance->HasLife()) return askForLives();
    if (currentPanelState == BuildupEvent) return ContinueToPlay(false);
    int restaurant = currentRestaurant();
    std::string tested = std::to_string(restaurant) + DBKeys::TruckUnlockMissMatchedSuffix;
    if (SPrefs::HasKey(tested) && !SPrefs::GetBool(tested)) return ContinueToPlay(false);
    auto& upgrades = UpgradeController::instance;
    node().need<CheckUnlockDataMissMatch>().IsUnlockedItemMissMatched(
        restaurant, upgrades ? upgrades->itemMastersList : std::vector<ItemMaster>{},
        [restaurant] { TruckDownloader::DownloadTruck(restaurant, {}, true); }, [this] { ContinueToPlay(true); });
}

// The gift is stored first because the start may come later, through a callback. It stays until
// the next opening clears it, so it doesn't survive a detour to the lives panel: the popup comes
// back without it.
void NewLevelPanel::PlayGameWithGift(std::optional<SelectBoosterKey> booster, std::function<void()> started) {
    gift_ = booster;
    giftTaken_ = std::move(started);
    PlayGameNow();
}

void NewLevelPanel::askForLives() {
    MakeWay();
    if (auto& lives = HeartRefillTimer::instance) lives->OpenMainHeartPanel();
}

// An empty gift_ equals no booster, so it needs no check of its own.
bool NewLevelPanel::takesAlong(SelectBoosterKey booster) const {
    return boosters[size_t(booster)]->IsBoosterSelected || gift_ == booster;
}

// Returns false after sending the player to the lives panel, and the caller must stop then.
// Unlimited play goes by the presence of its key alone and leaves the stored lives untouched.
bool NewLevelPanel::DeductLife() {
    bool unlimited = SPrefs::HasKey(DBKeys::UnlimitedPlayTime);
    int lives = SPrefs::GetInt(DBKeys::LifeStorage);
    if (!unlimited && lives < 1) {
        askForLives();
        return false;
    }
    HeartInfiniteTimer::startedLevelWithUnlimitedLife = unlimited;
    if (unlimited) return true;
    MyDB::SETDATA(DBKeys::LifeStorage, lives - 1);
    auto& refill = HeartRefillTimer::instance;
    // The refill is started only by the life that breaks a full store. If 5 were the maximum,
    // going from 5 to 4 would start it, while going from 4 to 3 would not start it again.
    if (refill && lives == StaticGameVariables::currentMaxHeartStorage()) refill->StartConditions();
    HeartRefillTimer::tellReminders();
    return true;
}

void NewLevelPanel::ContinueToPlay(bool forced) {
    // DeductLife has to stand last: it takes the life, so the other reasons to stop must be ruled
    // out before it is called.
    if (IsCovered() || (!forced && isWaiting()) || !DeductLife()) return;
    guarded("the level's record", [this] { recordStart(); });
    // From here on a second tap on Play does nothing, and changes from another device are ignored.
    // The next opening makes the button interactable again.
    playButton->interactable = false;
    using enum SelectBoosterKey;
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    play.ResetCurrentLevelInfo();
    // The map may have gone on to the next restaurant behind this panel.
    if (currentPanelState == Default) play.SetCurrentTruckIndex(numbering().GetCurrentTruckByTruckLevel(LevelID));
    play.SetCurrentLevelInfo({.level = LevelID,
                              .subLevel = std::min(SubLevelID, lastSubLevel),
                              .containsKey = ContainsKey,
                              .noBurn = takesAlong(NoBurnBoosterStorage),
                              .twoX = takesAlong(TwoXBoosterStorage),
                              .instaCook = takesAlong(InstaCookBoosterStorage),
                              .autoServe = takesAlong(AutoServeBoosterStorage),
                              .extraShift = isExtraShift(),
                              .buildEvent = currentPanelState == BuildupEvent});
    // Called once the life is taken and the level's data are set, so the giver learns of a start
    // that really comes about.
    if (giftTaken_) giftTaken_();
    MyDB::Count(DBKeys::FullScreenAdsCounter);
    if (currentPanelState != BuildupEvent) MyDB::SETDATA(DBKeys::LastPlayedLevel, LevelID);
    // Input stays off during the short wait, so nothing can be tapped before startLevel runs.
    enableInputs(false);
    after(.2f, [this] { startLevel(); });
}

// For the makers, and for the day's tasks.
void NewLevelPanel::recordStart() {
    FirebaseTestDocFormats::IsCurrentLevelExtraShift = isExtraShift();
    if (!isExtraShift()) {
        FirebaseTestDocFormats::SaveCurrentLevelStructure();
        FirebaseTestDocFormats::InitLevelStructureOf(LevelID, SubLevelID);
    }
    TestDocEntryLevelDoc::AddEntryForInfPreGameBoosters(boosters[0]->GetTimeInMin(), boosters[1]->GetTimeInMin(),
                                                        boosters[2]->GetTimeInMin(), boosters[3]->GetTimeInMin());
    // A gift counts for the tasks like a chosen booster, though startLevel doesn't charge for it.
    for (auto& booster : boosters)
        if (takesAlong(booster->BoosterType)) booster->countForTasks();
}

// Boosters are paid for here, one of each, after ContinueToPlay has noted which ones come along. A
// gift is left out: with the doubling chosen and NoBurn given, the level gets both, but NoBurn
// isn't taken from the balance. The list is kept in AlwaysAliveScript and emptied first, so it
// holds this start alone.
void NewLevelPanel::startLevel() {
    auto& paid = AlwaysAliveScript::instance->boostersPaidFor;
    paid.clear();
    for (auto& booster : boosters)
        if (booster->BoosterDeductCondition() && gift_ != booster->BoosterType) paid.push_back(booster->BoosterType);
    for (SelectBoosterKey booster : paid) MyDB::ChangeBalance(nameOf(booster), -1);
    // If the tester hook is set and returns true, no scene is loaded. The boosters are paid for by
    // then.
    if (testerCompletesLevel && testerCompletesLevel()) return;
    AlwaysAliveScript::instance->FromMainScene = false;
    auto& loader = *Sceneloader::instance;
    loader.SetCurrentAndTargetScenes(Sceneloader::LevelScene, Sceneloader::GameplayScene);
    loader.LoadGamePlay(Sceneloader::throughEmptyScene);
}

// ------------------------------------------------------------------ Away from it

void NewLevelPanel::ClosePanel() {
    // Refuses when the popup isn't on, while isOpenClose is set, or while a loading object shows.
    // Callers learn of it only through isPopupOn.
    if (!PopAnimInstance->isPopupOn || PopAnimInstance->isOpenClose || isWaiting()) return;
    numberOfOpenSidePanels = 0;
    CloseBoosterInfoPanel();
    PopAnimInstance->ClosePanel();
    if (auto& games = MoreAppsSidePanel::instance) games->CloseMoreAppsPanel();
    GameDelegates::RaiseOnLevelPanelClose();
    GameDelegates::RaiseOnNewCardCollectAnimation();
    if (auto& downloads = AllTruckDownloaderPop::instance) downloads->OpenPop();
    whileOpen_.clear();
    GameDelegates::RaiseOnSidePanelActive();
    if (auto& queue = AutoOpenLevelPanel::instance) queue->PanelCloseCallback();
}

void NewLevelPanel::MakeWay() {
    ClosePanel();
    // An earlier return is stopped before a new one is started, so two can't be under way. If the
    // panel stayed open, there is nothing to come back.
    StayAway();
    if (!PopAnimInstance->isPopupOn) comingBack_ = run(comeBack());
}

// When all that has opened since is closed.
Routine NewLevelPanel::comeBack() {
    const auto& popups = OpenPopupContainer::instance;
    // The first wait comes before the first look, which gives whatever was asked for time to open.
    // Without it the popup could return at once.
    do co_await seconds(.4f);
    while (UnderWay::film || IsCovered() || (popups && popups->IsActiveAnyPopup()));
    // Goes through the full opening again, so boosters, upgrades and levels gained in the meantime
    // show up.
    InitAndOpenPanel({currentPanelState, state_, LevelID, SubLevelID, keyPosition_});
}

// The upgrades lead back to it, but not to an extra shift: where all is won, its panel is only the way to the upgrades.
void NewLevelPanel::UpgradeNowClick() {
    if (IsCovered() || isWaiting()) return;
    isExtraShift() ? ClosePanel() : MakeWay();
    if (auto& upgrades = UpgradeController::instance) upgrades->OnUpgradeButtonClicked();
}

// ------------------------------------------------------------------ What a picture means

void LevelTargetInfoDisplayer::InitializePopInfos(const Picture& icon) {
    static constexpr std::pair<const char*, const char*> texts[] = {
        {"clock", "Complete target within given time to complete the level!"},
        {"thumb", "Collect Likes To Complete level!"},
        {"no_lost_customer", "Make Sure You Don't Loose Customer!"},
        {"no_burn", "Do not Let Your Dish Burn!"},
        {"coin", "Collect Coins To Complete level!"},
        {"customer", "Make Sure You Serve All Customer!"},
        {"cloche", "Collect Dishes To Complete level!"},
        {"no_dustbin", "Dont Throw Dish In Dustbin!"},
    };
    // Keeps what follows the last slash: "art/ui/icons/coin" becomes "coin". Without a slash, npos
    // + 1 wraps to 0 and the whole name is kept.
    std::string name = icon.sprite().substr(icon.sprite().rfind('/') + 1);
    for (auto& [sprite, text] : texts)
        if (name == sprite) InfoToDisplay = text;
    ItemPopText->set(words(InfoToDisplay));

    // Otherwise the end of an earlier showing would hide the bubble while the new text is being
    // read.
    showing_.stop();
    InfoPop->setWorldPosition(icon.node().parent()->worldPosition() + offset);
    InfoPop->setActive(true);
    InfoPop->setScale(0);
    showing_ = sequence();
    // Swells past its size, dips below it and settles, in .45 seconds; after one more second it is
    // hidden.
    showing_.append(tween::scale(*InfoPop, 1.3f, .15f))
        .append(tween::scale(*InfoPop, .85f, .15f))
        .append(tween::scale(*InfoPop, 1, .15f))
        .wait(1)
        .real()
        .with(*InfoPop)
        .done([this] { InfoPop->setActive(false); });
}

// Registered once at program start, before there is a popup, hence the check of instance on each
// call.
static const Listening unwanted = Wanted::noLevelPopup.add([] {
    if (auto& popup = NewLevelPanel::instance) popup->ClosePanel();
});
