/*
 * Takes a level from the loading screen to play. While game time is held, StartAnimation fills the
 * card and shows it directly or after a welcome that waits for a tap; both paths meet in
 * showTarget, go on to leaveAfter and end in handOver, which frees the time and starts the level
 * or its lesson. The very first level skips straight to handOver. Waits and fades run on real
 * time, as game time stands still.
 */
#include "level/panels/level_start_panel.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "core/state/level_aims.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "kitchen/lessons/tutorial.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/kitchen_spawner.h"
#include "level/panels/target_flight.h"
#include "platform/scene/clip.h"
#include "platform/text/text.h"
#include "shell/launch/scene_loader.h"

static constexpr const char* levelStart = "level start";

void FoodHintCanvasScript::onWake() {
    // Static, so it outlives the panel and could still be true from the level before.
    isGameStarted = false;
    TruckIndex = kitchenInPlay();
}

void FoodHintCanvasScript::onStart() { run(waitForLoadingScreen()); }

Routine FoodHintCanvasScript::waitForLoadingScreen() {
    co_await until([] { return FoodTrucksSpawner::instance->PrefabGenerated; });
    co_await until([] { return !Sceneloader::instance || !Sceneloader::instance->IsLoadingShown(); });
    holdTime(levelStart);
    GameController::instance->CheckForBoosters();
}

// ------------------------------------------------------------------ The player takes over

// Belongs to the level: the panel goes meanwhile.
static Routine handOver(float wait) {
    co_await realSeconds(wait);
    FoodHintCanvasScript::isGameStarted = true;
    releaseTime(levelStart);
    GameController& level = *GameController::instance;
    level.run(level.SetOffInputBlocker(.5f));
    auto& lessons = TutorialManager::instance;
    // Without a lesson the level starts here; with one it starts only in the callback handed to
    // the lesson.
    if (!lessons || !lessons->IsTutorialAvailable()) co_return level.StartGame(.2f);
    level.SetHeader();  // a lesson may open the pause menu
    lessons->StartTutorial([] {
        CharacterSpawner::instance->OnTutorialComplete();
        GameController::instance->StartGame(1);
        GameController::instance->EndCall();  // plates that serve themselves have stopped for the lesson
    });
}

Routine FoodHintCanvasScript::leaveAfter(float wait) {
    co_await realSeconds(wait);
    LevelTargetMover::instance->StartAnimation();
    TargetHint->play("TargetHintOut");
    tween::fade(*BlockInputObject, 0, .6f).real();
    // The 1.5 seconds outlast the fade of .6, so the kitchen is bright again before the player
    // takes over.
    GameController::instance->run(handOver(1.5f));
}

// ------------------------------------------------------------------ The welcome to a new restaurant

static constexpr const char* welcomed[] = {"NewTruckPunjab", "NewTruckMumbai", "NewTruckGujarat", "NewTruckSouthIndia"};
static const SavedKeys welcomes{[] {
    std::vector<SavedKey> values;
    for (const char* key : welcomed) values.push_back({key, SavedKey::latest, SavedKey::text});
    return values;
}()};

void FoodHintCanvasScript::MarkWelcomed(int restaurant) {
    // Restaurants count from 1, so number 1 is index 0. Those past the fourth have no welcome and
    // are passed over.
    if (restaurant <= int(std::size(welcomed))) SPrefs::SetString(welcomed[restaurant - 1], "Done");
}

static std::string welcomeTo(int restaurant) {
    if (restaurant == 1) return words("Welcome Chef! Lets Make Chhole Bhature");
    return words("New restaurant!") + "\n<color=green>" + words(numbering().CurrentTruckName(restaurant)) + "</color>";
}

// The very first level begins at once.
void FoodHintCanvasScript::StartAnimation() {
    if (highestLevel() <= 1) {
        // The welcome isn't shown here, but marking it keeps it from coming up in the second
        // level.
        MarkWelcomed(1);
        GameController::instance->run(handOver(0));
        return node().destroyAfter(.5f);
    }
    fillCard();
    tween::fade(*BlockInputObject, .75f, .3f).real();
    // The bound is checked before the index, so for restaurant 5 the table is not read. Only the
    // key's presence counts, not its text.
    if (TruckIndex <= int(std::size(welcomed)) && !SPrefs::HasKey(welcomed[TruckIndex - 1]))
        showWelcome();
    else
        showTarget(.8f);
}

// Who has had a second to read it doesn't see it again.
static Routine rememberWelcome(std::string key) {
    // The key comes by value, because the routine goes on after the caller's temporary string is
    // gone.
    co_await realSeconds(1);
    SPrefs::SetString(key, "Done");
}

Routine FoodHintCanvasScript::waitForTap() {
    // The tap is caught only from here on, so the mark that is set after 1 second is saved before
    // the welcome can be left.
    co_await realSeconds(1.5f);
    SetOnTapDetectObject();
}

void FoodHintCanvasScript::showWelcome() {
    WelcomeText->set(welcomeTo(TruckIndex));
    WelcomeScreen->setActive(true);
    run(rememberWelcome(welcomed[TruckIndex - 1]));
    run(waitForTap());
}

void FoodHintCanvasScript::StartGame() {
    // Off at once, so a second tap can't start the card and the handover again.
    SetOffTapDetect();
    SetOffWelcomeScreen();
    showTarget(1.5f);
}

void FoodHintCanvasScript::SetOffWelcomeScreen() { WelcomeScreenAnim->play("TargetHintOut"); }

// ------------------------------------------------------------------ The card

void FoodHintCanvasScript::showTarget(float time) {
    TargetInfoHolder->setActive(true);
    TargetHint->play("TargetHint");
    playEffect(&SoundManager::PanelsOpenClose);
    run(leaveAfter(time));
}

static void fill(FoodHintCanvasScript::Line& line, const char* icon, const std::string& text) {
    line.image->set(icon);
    line.text->set(text);
}

void FoodHintCanvasScript::fillCard() {
    const LevelConfig& level = *GameController::instance->MyLevel;
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    const bool ofEvent = StaticGameVariables::BonusLevelOn || AlwaysAliveScript::instance->IsBuildEvent;
    levelTxt->set(ofEvent ? GameController::levelTitle() : levelText(play.level, play.subLevel));

    const AimLook& target = lookOf(level.levelTarget);
    // With a target of 500 the English line ends in "to collect: 500", the number in green.
    std::string amount = "<color=green>" + std::to_string(level.targetValue) + "</color>";
    fill(mainTarget, target.icon, withValues(words("{0} to collect: {1}"), {words(target.words), amount}));
    const AimLook& limit = lookOf(level.mainConstraint);
    fill(mainConstraint, limit.icon, withValues(words("{0}: {1}"), {words(limit.words), limitText(level)}));

    bool hasRule = level.specialConstraint != SpecialConstraint::NO_CONSTRAINT;
    specialConstraint.line->setActive(hasRule);
    if (hasRule) {
        const AimLook& rule = lookOf(level.specialConstraint);
        return fill(specialConstraint, rule.icon, words(rule.words));
    }
    // Without a rule the two other lines move into the freed room, 76 apart. With one, the return
    // above leaves them where they were built.
    mainTarget.line->setPosition({0, 26});
    mainConstraint.line->setPosition({0, -50});
}
