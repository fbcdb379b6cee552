// The lessons' queue, their steps and their overlay, with lessons written for the test in a running level.
#include <fstream>

#include "core/state/game_events.h"
#include "core/state/under_way.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/overlay.h"
#include "kitchen/lessons/tutorial.h"
#include "kitchen/tap.h"
#include "level/customers/customer.h"
#include "level/level_fixture.h"
#include "level/panels/pause_menus.h"
#include "platform/resources.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/pointing_hand.h"
#include "temporary_folder.h"

namespace {

// Fixture with a running level, a log it can read back and a finger. Tests give lessons as JSON:
// write() loads them, play() queues and starts them, and touch() or tap() act on the screen.
// Results are then read from the saved keys, the current step index, the overlay and `ends`.
struct Lessons : RunningLevel {
    Lessons() {
        copyTemplate("FirstScreenObjects/CommonPanelHandler");
        enter(12, 1);
        wait(1);
        GameController::instance->SetGameplayIntractable(false);
        setLogHook([this](LogLevel, std::string_view line) { logged.emplace_back(line); });
    }
    // The hook holds `this`, so it has to go before `logged` does; a later log line would
    // otherwise write into a destroyed vector.
    ~Lessons() override { setLogHook({}); }

    static TutorialManager& queue() { return *TutorialManager::instance; }
    static TutorialView& view() { return *TutorialView::shared(); }
    // A key that was never written reads as 1, so only a stored 0 counts as played.
    static bool played(const char* key) { return SPrefs::GetInt(key, 1) == 0; }
    // `more` is pasted straight after the steps array, so it must bring its own leading comma.
    static std::string lesson(const std::string& key, const std::string& steps, const std::string& more = "") {
        return R"({"prefsKey": ")" + key + R"(", "when": "level", "levelNo": 12, "steps": [)" + steps + "]" + more +
               "}";
    }
    // The stream is a temporary, closed and flushed at the end of its statement, before the file
    // is loaded. A test may write twice under the same name, hence the forget.
    lessons::Lessons write(const std::string& records) {
        std::ofstream(folder.path + "/written.json") << "[" << records << "]";
        Resources::addFolder(folder.path);
        Resources::forget("written");
        return lessons::load(*FoodTrucksSpawner::instance->Truck, "written", "level");
    }
    // The callback counts ends of the whole queue, not of single lessons: two lessons played
    // through still give 1.
    void play(const std::string& records) {
        queue().Init(write(records));
        queue().StartTutorial([this] { ++ends; });
        step(3);
    }
    // Press and release fall in different frames, and three more let the lesson react before a
    // test looks.
    static void touch(Vec2 at) {
        Input::press(at);
        step();
        Input::release();
        step(3);
    }
    // The thing must exist, as the result of find is dereferenced unchecked.
    static void tap(const char* name) { touch(reachOnScreen(*Scenes::find(name)).middle()); }

    TemporaryFolder folder;
    std::vector<std::string> logged;
    int ends = 0;
};

// This step has no target, so a touch anywhere, such as touch({}), completes it.
const std::string anyTap = R"({"is": "WaitForTapStep", "say": "Skip"})";
const std::string doughStep = R"({"is": "ItemClicked", "thing": "RotimakerContainerButton", "say": "Skip"})";

}  // namespace

TEST_F(Lessons, OnlyThoseThatAreDueAreQueued) {
    // Both start as played; only the one with isPlayEveryTime may come back.
    SPrefs::SetInt("Played", 0);
    SPrefs::SetInt("Again", 0);
    auto written =
        write(lesson("Played", anyTap) + "," + lesson("Again", anyTap, R"(, "isPlayEveryTime": true)") + "," +
              lesson("Later", anyTap, R"(, "conditions": [{"is": "TruckTutorialCondition", "sublevel": 2}])") + "," +
              lesson("Due", anyTap));
    // With this flag set even a lesson that is due stays out. The flag sits on a shared instance,
    // so it is put back before the second Init.
    MyDB::instance->IsGlobalTestMode = true;
    queue().Init(written);
    EXPECT_FALSE(queue().IsTutorialAvailable());
    MyDB::instance->IsGlobalTestMode = false;
    queue().Init(written);
    // Init has already queued this one, so adding it again must change nothing. A duplicate would
    // make the keys below "AgainDueDue".
    queue().AddEventsTutorial(*written.back());
    std::string keys;
    for (auto& queued : queue().currentTutorial) keys += queued->prefsKey;
    EXPECT_EQ(keys, "AgainDue");
}

TEST_F(Lessons, SkippingEndsOneLessonAndTheNextBegins) {
    play(lesson("First", anyTap + "," + doughStep + "," + anyTap) + "," + lesson("Second", anyTap));
    // Moves First from step 0 to step 1, so the skip happens midway with a third step still
    // undone.
    touch({});
    ASSERT_EQ(queue().currentTutorial.front()->currentStepIndex, 1);
    tap("SkipLesson");
    EXPECT_TRUE(played("First"));
    EXPECT_FALSE(played("Second")) << "the tap on Skip is not the next lesson's";
    // Second is waiting for its tap by now, and the kitchen stays locked meanwhile.
    EXPECT_FALSE(Scenes::find("RotimakerContainerButton")->need<InputButton>().isInteractable);
    touch({});
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(view().running() || queue().IsTutorialAvailable());
}

TEST_F(Lessons, AKitchenStepTakesOnlyItsOwnTap) {
    play(lesson("Dough", doughStep));
    tap("PauseBtn"), tap("frypan-back");
    // A click on the overlay's circle must not stand in for the tap on the thing itself.
    view().OnCircleClick();
    EXPECT_FALSE(timeHeld() || played("Dough"));
    tap("RotimakerContainerButton");
    EXPECT_TRUE(played("Dough"));
}

TEST_F(Lessons, AReleaseOnTheCircleCompletesAFreeHintOnce) {
    // The dough step behind the hint can't be completed by this tap, so the lesson stays queued
    // and its index can be read: 1 after a single completion.
    play(lesson("Free", R"({"is": "NonCumpulsoryClickWithEvent", "at": "PauseBtn", "waitAtStart": 0},)" + doughStep));
    wait(.2f);
    tap("PauseBtn");
    EXPECT_EQ(queue().currentTutorial.at(0)->currentStepIndex, 1);
}

TEST_F(Lessons, AHintForLaterComesAfterTheLastLesson) {
    play(lesson("Later", R"({"is": "NonCumpulsoryClick", "at": "PauseBtn"})"));
    // The queue reports its end while the hint is still on screen; the hint then waits for its own
    // tap.
    EXPECT_EQ(ends, 1);
    ASSERT_TRUE(view().running());
    tap("PauseBtn");
    EXPECT_FALSE(view().running());
}

TEST_F(Lessons, ARaisedButtonGoesBackToItsPlace) {
    play(lesson("Button", R"({"is": "StepUIButtonClick", "button": "candy"})"));
    // Input is off at first; after the wait the button is raised and can be tapped.
    EXPECT_FALSE(Input::enabled());
    wait(1.1f);
    EXPECT_EQ(Scenes::find("candy")->order(), 6003);
    tap("candy");
    EXPECT_TRUE(played("Button"));
    // The order is removed altogether, not set to another number, so the button sorts as it did
    // before.
    EXPECT_FALSE(Scenes::find("candy")->hasOrder());
}

TEST_F(Lessons, AnInterruptedOneGivesAllBackAndStaysUnplayed) {
    // The wait of 9 seconds is far from over when the popup event comes, so the lesson is caught
    // with input still off.
    const std::string waits = lesson("Waits", R"({"is": "StepUIButtonClick", "button": "candy", "waitAtStart": 9})");
    play(waits + "," + lesson("Next", anyTap));
    GameDelegates::RaiseOnLevelExtraCustomerPopUpOpen();
    EXPECT_TRUE(Input::enabled() && !queue().IsTutorialAvailable());
    EXPECT_FALSE(UnderWay::lesson);
    EXPECT_EQ(ends, 1);

    play(lesson("Shown", anyTap));
    EXPECT_TRUE(UnderWay::lesson);
    // Loading the level again interrupts a lesson that is already shown, and the flag must not
    // outlive it.
    load(12, 1);
    EXPECT_FALSE(UnderWay::lesson);
    EXPECT_FALSE(view().running() || played("Waits") || played("Next") || played("Shown"));
}

TEST_F(Lessons, GoesOnOnlyWhileTheFingerCanReachItsThing) {
    // The wait of 0.2 seconds would run out well within the second spent under the popup, so only
    // the popup can hold the lesson back.
    play(lesson("Button", R"({"is": "StepUIButtonClick", "button": "candy", "waitAtStart": 0.2})"));
    PauseScript::instance->ForcedPauseGamePlay();
    wait(1);
    EXPECT_FALSE(view().running() || UnderWay::lesson) << "it begins under a popup";
    Input::pressBack();
    wait(1);
    ASSERT_TRUE(view().running() && UnderWay::lesson);
    // This time the button is already raised: it must be lowered while the popup is open and the
    // lesson must return afterwards.
    PauseScript::instance->ForcedPauseGamePlay();
    wait(1);
    EXPECT_FALSE(view().running() || Scenes::find("candy")->hasOrder());
    Input::pressBack();
    wait(1);
    tap("candy");
    EXPECT_TRUE(played("Button"));
}

TEST_F(Lessons, OneThatNamesAMissingThingIsLeftOutWithALine) {
    play(lesson("NoThing", R"({"is": "ItemClicked", "thing": "Toaster"})") + "," +
         lesson("NoButton", R"({"is": "StepUIButtonClick", "button": "Eject", "waitAtStart": 0})"));
    // One line for each lesson left out. The queue still reports its end and gives input back, or
    // the player would be stuck.
    EXPECT_EQ(logged.size(), 2u);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(Input::enabled());
    EXPECT_FALSE(view().running() || played("NoThing") || played("NoButton"));
}

TEST_F(Lessons, TheWordsLeaveGuestsAndButtonsInSight) {
    Node& screen = Scenes::root().add("Screen");
    screen.attach<Screen>();
    TutorialViewData data;
    data.pointAt(screen.add("Asked", {-300, -220}, {100, 60}));
    view().ShowView(data, {});
    step(2);
    // The face is put exactly where the words have just appeared, so they have to move when shown
    // again.
    Node& face = screen.add("Face", view().messageArea().middle(), {124, 170});
    face.attach<KeptClear>();
    view().ShowView(data, {});
    step(2);
    EXPECT_EQ(covered(view().messageArea(), {reachOnScreen(face)}), 0);
    // The same trick with a button, which gets no KeptClear here. The words must now avoid both.
    Button& button = addButton(screen, "Goal", "green", view().messageArea().middle(), {100, 60});
    step(2);
    view().ShowView(data, {});
    step(2);
    EXPECT_EQ(covered(view().messageArea(), {reachOnScreen(face), reachOnScreen(button.node())}), 0);
}

TEST_F(Lessons, TheSkipButtonDoesntJumpToAndFroAsAnotherBeats) {
    TutorialViewData data;
    Node& screen = Scenes::root().add("Screen");
    screen.attach<Screen>();
    data.pointAt(screen.add("Asked", {-300, 100}, {100, 60}));
    view().ShowView(data, {});
    step(2);
    Rect place = reachOnScreen(*view().goSkipBtn);
    // At scale .7 half the width of 100 shrinks from 50 to 35, so the edge facing the skip button
    // shifts by 15 with each beat.
    Node& beats = addButton(screen, "Play", "green", place.middle() - Vec2{94, 0}, {100, 52}).node();
    int moves = 0;
    for (int beat = 0; beat < 8; ++beat) {
        beats.setScale(beat % 2 ? 1 : .7f);
        step(60);
        const Rect now = reachOnScreen(*view().goSkipBtn);
        // The exchange stores the new place and returns the former one, so each beat is compared
        // with the one before. Moving away and back would count 2; shifts of up to 1 are ignored.
        moves += (std::exchange(place, now).corner - now.corner).length() > 1;
    }
    EXPECT_EQ(moves, 1) << "once it finds a better place";
}

TEST_F(Lessons, AStepLightsTheGuestAndLeavesTheNextThingInSight) {
    play(lesson("Roti", R"({"is": "GenerateSingleCustomer", "dishes": ["1"]},
        {"is": "ItemClicked", "thing": "RotimakerContainerButton", "say": "Skip",
         "view": {"showSecondaryCircle": true, "msgOffset": [128, -118]}},
        {"is": "ItemClicked", "thing": "frypan-back", "say": "Skip"})"));
    // The guest has to be generated before the second step can light it, hence a condition and not
    // a fixed wait.
    ASSERT_TRUE(until([] { return view().goSecondaryCircle->active(); }));
    step(2);
    EXPECT_FALSE(view().goSecondaryCircle->get<Picture>()) << "a ring runs across the guest";
    const Rect light = reachOnScreen(*view().goSecondaryCircle);
    const Node& order = *view().data.transformSecondaryCircleTarget;
    // The circle's target is the order, so the face is found by climbing to the customer above it.
    // One light must hold the middle of both.
    const Vec2 face = reachOnScreen(order.above<CustomerMaster>()->node().at("Face")).middle();
    EXPECT_TRUE(light.contains(face) && light.contains(reachOnScreen(order).middle()));
    // The pan belongs to the step after this one, yet the words must leave it free already.
    EXPECT_EQ(covered(view().messageArea(), {reachOnScreen(*Scenes::find("frypan-back"))}), 0);
}

TEST_F(Lessons, TheWordsAndTheSkipButtonNeverCoverWhatIsAskedFor) {
    Node& screen = Scenes::root().add("Screen");
    screen.attach<Screen>();
    Node& asked = screen.add("Asked", {}, {160, 100});
    for (ScreenShape shape : {ScreenShape{1024, 768}, {1136, 640}, {1600, 720}}) {
        Drawing::openOffscreen(shape);
        // Seven values each way, from -.45 to .45, give 49 places for each screen shape. They are
        // fractions of the visible size.
        for (float x = -.45f; x < .5f; x += .15f)
            for (float y = -.45f; y < .5f; y += .15f) {
                asked.setPosition(Screen::visible() * Vec2{x, y});
                TutorialViewData data;
                data.pointAt(asked);
                view().ShowView(data, {});
                step(2);
                for (Rect cover : {view().messageArea(), reachOnScreen(*view().goSkipBtn)}) {
                    Vec2 common = cover.common(reachOnScreen(asked)).size;
                    // The product is 0 as soon as one side of the overlap is 0, so touching edges
                    // are allowed.
                    EXPECT_EQ(common.x * common.y, 0) << shape.width << ": " << x << " " << y;
                    EXPECT_TRUE(Screen::safeArea().contains(cover.corner) && Screen::safeArea().contains(cover.end()));
                }
            }
    }
}
