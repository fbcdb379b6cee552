/*
 * Plays by pointing alone: follow() taps where the hint hand or a panel asks, until the level is
 * over or four seconds pass with nothing tapped and nothing to come. Around each tap of a lesson
 * it compares a text made of the lesson, its step and its target; if that stays the same, the tap
 * hasn't counted. goAlongWithLesson() gives cook() a single such turn. Nothing is kept between
 * calls; the game's singletons are read afresh, as they may come and go with the scenes.
 */
#include "devtools/follow.h"

#include "devtools/finger.h"
#include "kitchen/lessons/overlay.h"
#include "kitchen/lessons/tutorial.h"
#include "level/panels/extra_chance.h"
#include "level/panels/level_start_panel.h"
#include "level/results/level_complete_panel.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/widgets/pointing_hand.h"

using Step = std::function<void()>;

static void pass(int frames, const Step& step) {
    while (frames-- > 0) step();
}

static bool asksForAnyTap() {
    auto* view = TutorialView::shared();
    auto& welcome = FoodHintCanvasScript::instance;
    return (view && view->goTapToContinue->active()) || (welcome && welcome->TapDetectObject->active());
}

static bool isLessonRunning() { return TutorialManager::instance && TutorialManager::instance->tutorialRunning; }

// False when nothing points.
static bool tapAsTold(const Step& step, const Step& looks = {}) {
    Ref hand = Scenes::first<PointingHand>();
    if (!hand && !asksForAnyTap()) return false;
    // The hand may vanish or stop during these twelve frames, so it is tested again below before
    // its place is read.
    pass(finger::glance, step);
    if (looks && isLessonRunning()) looks();
    if (hand && hand->running()) {
        const Vec2 at = hand->node().worldPosition();
        const int taps = hand->taps();
        for (int i = 0; i < taps; ++i) finger::tap(at, step);
        if (taps > 1) pass(2 * finger::glance, step);  // until they have been counted
    } else if (asksForAnyTap()) {
        finger::tap({}, step);
    }
    return true;
}

bool goAlongWithLesson(const Step& step) {
    if (!isLessonRunning()) return false;
    // Either way at least one frame passes. cook() skips its own wait after a lesson's turn and
    // would otherwise loop without time moving on.
    if (!tapAsTold(step)) step();
    return true;
}

bool isLevelOver() {
    auto& results = LevelCompleteScript::instance;
    auto& chance = ExtraChanceScript::instance;
    return (results && results->IsLevelEnd) || (chance && chance->isOpen());
}

static bool isSomethingToCome() {
    auto& loader = Sceneloader::instance;
    return Scenes::current() == "Gameplay" || isLessonRunning() || !Input::enabled() || !loader ||
           loader->isSceneLoading || loader->IsLoadingShown();
}

// Changes with each tap that a lesson has counted.
static std::string whatIsAsked() {
    auto* view = TutorialView::shared();
    if (!view || !isLessonRunning() || TutorialManager::instance->currentTutorial.empty()) return "";
    const Tutorial& lesson = *TutorialManager::instance->currentTutorial.front();
    const bool points = view->node().active() && view->data.showHand;
    const Node* thing = points ? view->data.transformHandTarget.get() : nullptr;
    return lesson.prefsKey + ", step " + std::to_string(lesson.currentStepIndex + 1) + " " + (thing ? thing->name : "");
}

std::string follow(float longestSeconds, const Step& step, const Step& looks) {
    constexpr double calm = 4;      // seconds; longer than the map waits with its hint
    constexpr double patience = 2;  // seconds in which a tap shows that it has counted
    const double giveUp = realTime() + longestSeconds;
    for (double busy = realTime(); !isLevelOver() && realTime() < busy + calm; step()) {
        if (realTime() > giveUp) return "it hasn't come to an end";
        const std::string asked = whatIsAsked();
        const bool tapped = tapAsTold(step, looks);
        // This starts both the four seconds of calm and the two of patience: a tap finished at
        // 10.0 that still hasn't counted at 12.0 is reported.
        if (tapped || isSomethingToCome()) busy = realTime();
        // Outside a lesson nothing was asked, so there is no count to wait for.
        if (!tapped || asked.empty()) continue;
        while (whatIsAsked() == asked && realTime() < busy + patience) step();
        if (whatIsAsked() == asked) return "a lesson hasn't counted a tap: " + asked;
    }
    return "";
}
