/*
 * Decides which lessons are due, queues them and plays them step by step. The manager starts the
 * first lesson of its queue, the lesson starts its steps one by one, and each hands control back
 * through an onComplete callback, which also serves as the sign that it is running. When the queue
 * is empty, the caller's callback runs and then the optional hints are shown. A popup over the
 * thing a step points at suspends that step, and the end of the level drops the lesson and all
 * that wait behind it.
 */
#include "kitchen/lessons/tutorial.h"

#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/questions.h"
#include "kitchen/lessons/overlay.h"
#include "platform/draw/draw.h"
#include "shell/popups/open_popups.h"

void TutorialStep::OnStepComplete() {
    // The callback is taken out before anything else, so a repeated call returns at once. It is
    // called last, after release(), because it may start the next step straight away.
    auto done = std::exchange(onComplete, {});
    if (!done) return;
    release();
    if (auto& analytics = AnalyticsEvents::Instance; analytics && !stepAnalyticsID.empty())
        analytics->LogEvent_Tutorial(stepAnalyticsID);
    done();
}

void TutorialStep::giveUp(const std::string& missing) {
    logWarning("the lesson '" + node().name + "' is left out: there is no '" + missing + "'");
    TutorialManager::instance->leaveOutRunning();
}

// ------------------------------------------------------------------ Is a lesson due?

bool Tutorial::CanStartTutorial() {
    // isPlayEveryTime outweighs the saved mark, the level and the conditions alike.
    return (CanStart() && GetLevelPassConditionResult() && AreTutorialConditionsPassed()) || isPlayEveryTime;
}

// A key that was never saved reads as 1, so a new player gets the lesson; OnTutorialPlayed stores
// 0.
bool Tutorial::CanStart() { return SPrefs::GetInt(prefsKey, 1) == 1; }
void Tutorial::OnTutorialPlayed() { SPrefs::SetInt(prefsKey, 0); }

bool Tutorial::GetSceneCondition() const {
    if (Scenes::current() == "Gameplay") return levelNo == AlwaysAliveScript::instance->ThiscurrentLevel();
    return levelNo == highestLevel();
}

bool Tutorial::AreTutorialConditionsPassed() {
    return std::ranges::all_of(tutorialConditions, [](auto& condition) { return condition->IsConditionPassed(); });
}

// ------------------------------------------------------------------ Step by step

// The first step comes last: it may end the lesson at once.
void Tutorial::StartTutorial(std::function<void()> over) {
    onComplete = std::move(over);
    currentStepIndex = 0;
    TutorialView::shared()->SetSkipClickAction([self = Ref(this)] {
        if (self) self->OnSkip();
    });
    if (isMarkSaveOnTutorialLoad) OnTutorialPlayed();
    _OnTutorialStart();
    _OnSkipBtnClick = OnSkipBtnClick;
    StartCurrentStep();
}

void Tutorial::StartCurrentStep() {
    // Reached after the last step, and at once for a lesson without steps.
    if (currentStepIndex >= std::ssize(steps)) return OnComplete();
    TutorialStep& step = this->step();
    if (currentStepIndex + 1 < std::ssize(steps)) step.nextThing = steps[size_t(currentStepIndex) + 1]->thing();
    step.StartStep([this] { OnStepComplete(); });
}

void Tutorial::OnStepComplete() {
    ++currentStepIndex;
    StartCurrentStep();
}

void Tutorial::OnComplete() {
    OnTutorialPlayed();
    if (auto over = std::exchange(onComplete, {})) over();
}

void Tutorial::OnSkip() {
    if (!isRunning()) return;
    TutorialStep& step = this->step();
    // The step is fetched before the index moves, as step() reads the index. Jumping to the last
    // one makes the usual completion end the lesson: with 5 steps the index becomes 4,
    // OnStepComplete raises it to 5, and StartCurrentStep finds nothing left.
    currentStepIndex = int(steps.size()) - 1;
    _OnSkipBtnClick();
    guarded("skipping " + prefsKey, [&] { step.OnStepSkipped(); });
}

void Tutorial::leaveStep() {
    // The callback is emptied without being called, so the lesson doesn't advance. The index stays
    // too, and StartCurrentStep can begin the same step afresh.
    for (auto& step : steps)
        if (step && std::exchange(step->onComplete, {})) step->release();
}

void Tutorial::breakOff() {
    onComplete = {};
    leaveStep();
}

// ------------------------------------------------------------------ The queue

void TutorialManager::onWake() {
    listening_.add(GameDelegates::onLevelExtraCustomerPopUpOpen, [this] { interrupt(); });
    listening_.add(GameDelegates::onLevelEnd, [this] { interrupt(); });
}

// The overlay outlives the scene.
void TutorialManager::onDestroy() {
    // The flag is static and outlasts this manager, so it would otherwise still be set in the next
    // scene.
    tutorialRunning = false;
    if (auto* view = TutorialView::shared()) view->HideView();
}

static bool areLessonsGiven() {
    return TutorialView::shared() && !(MyDB::instance && MyDB::instance->IsGlobalTestMode);
}

void TutorialManager::Init(const std::vector<Ref<Tutorial>>& tutorials) {
    if (!areLessonsGiven()) return;
    // Lessons already queued are passed over, so the same list may be handed in again without
    // playing one twice.
    for (auto& tutorial : tutorials)
        if (std::ranges::find(currentTutorial, tutorial) == currentTutorial.end() && tutorial->CanStartTutorial())
            currentTutorial.push_back(tutorial);
    if (IsTutorialAvailable()) Drawing::preload({"art/effects/spotlight"});  // it would be a bright square till then
}

void TutorialManager::AddEventsTutorial(Tutorial& tutorial) {
    if (areLessonsGiven() && currentTutorial.empty() && tutorial.CanStartTutorial())
        currentTutorial.push_back(tutorial);
}

void TutorialManager::StartTutorial() {
    if (currentTutorial.empty()) return;
    // OnTutorialOver removes the empty entry and tries the next.
    if (!currentTutorial.front()) return OnTutorialOver();  // gone with its feature
    if (currentTutorial.front()->isRunning()) return;
    tutorialRunning = true;
    currentTutorial.front()->StartTutorial([this] { OnTutorialOver(); });
}

void TutorialManager::StartTutorial(std::function<void()> actionToCallOnOver) {
    actionToCallOnAllTutorialOver = std::move(actionToCallOnOver);
    if (currentTutorial.empty()) return;
    onTutorialStart();
    StartTutorial();
}

void TutorialManager::OnTutorialOver() {
    // The finished lesson leaves the queue before the next one starts. With A and B queued, A's
    // end starts B and returns; only B's end clears the flag, runs the callback and plays the
    // hints.
    if (!currentTutorial.empty()) currentTutorial.erase(currentTutorial.begin());
    if (!currentTutorial.empty()) return StartTutorial();
    tutorialRunning = false;
    if (auto over = actionToCallOnAllTutorialOver) over();  // a copy: it may start another run
    PlayNonCumpulsoryTutorial();
}

Tutorial* TutorialManager::running() const {
    Tutorial* first = IsTutorialAvailable() ? currentTutorial.front().get() : nullptr;
    return first && first->isRunning() ? first : nullptr;
}

void TutorialManager::leaveOutRunning() {
    if (!running()) return;
    // breakOff() drops the lesson's callback, so the manager isn't told and has to move the queue
    // on itself below.
    running()->breakOff();
    TutorialView::shared()->HideView();
    OnTutorialOver();
}

// A step begins, and goes on, only while the finger can reach what it points at.
void TutorialManager::onLateFrame() {
    const auto& popups = OpenPopupContainer::instance;
    Tutorial* lesson = running();
    if (!lesson || !popups) return;
    const bool covered = popups->isCovered(lesson->step().thing());
    if (tutorialRunning && covered && TutorialView::shared()->running()) return giveWay();
    // Past this line the lesson has begun but is suspended, and nothing covers its target any
    // more: the current step starts again.
    if (tutorialRunning || covered) return;
    tutorialRunning = true;
    lesson->StartCurrentStep();
}

void TutorialManager::giveWay() {
    // If the popup is where the step was to lead, the step counts as done. Otherwise only the flag
    // is cleared while the lesson keeps its callback, and that pair is how onLateFrame recognises
    // a suspended lesson.
    if (running()->step().isDone()) return running()->step().OnStepComplete();
    tutorialRunning = false;
    running()->leaveStep();
    TutorialView::shared()->HideView();
}

// The level has run out under the lesson.
void TutorialManager::interrupt() {
    if (!running()) return;
    // The lessons behind the first and the hints go before leaveOutRunning(), which would
    // otherwise start the next of them at once.
    currentTutorial.resize(1);
    nonCumpulsoryTutorial.clear();
    leaveOutRunning();
}

void TutorialManager::PlayNonCumpulsoryTutorial() {
    if (nonCumpulsoryTutorial.empty()) return;
    TutorialView::shared()->ShowView(nonCumpulsoryTutorial.front(), [self = Ref(this)] {
        if (self) self->OnNonCompulsaryTutorialOver();
    });
}

void TutorialManager::OnNonCompulsaryTutorialOver() {
    // A hint stays at the front while it is shown and is removed once clicked, which brings up the
    // next.
    if (!nonCumpulsoryTutorial.empty()) nonCumpulsoryTutorial.erase(nonCumpulsoryTutorial.begin());
    TutorialView::shared()->HideView();
    PlayNonCumpulsoryTutorial();
}

static const Answering due{Questions::isLessonDue, [] {
                               return TutorialManager::instance && TutorialManager::instance->IsTutorialAvailable();
                           }};
static const TemplateDefinition queue{"Lessons/Queue", [](Node& node) { node.attach<TutorialManager>(); }};
