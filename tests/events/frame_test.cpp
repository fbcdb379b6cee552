// The frame, with a calendar of stand-in events.
#include <filesystem>
#include <fstream>

#include "core/state/game_events.h"
#include "events/event_column.h"
#include "events/event_definition.h"
#include "events/event_hints.h"
#include "events/news_feed.h"
#include "events/running_events.h"
#include "events/spare/event_parts.h"
#include "events/start_check.h"
#include "level/customers/customer_marks.h"
#include "map/map_fixture.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/widgets/free_place.h"
#include "temporary_folder.h"

namespace {

// Writes down what the frame calls, in order, so that tests can compare one text. The reward flag
// decides whether something waits to be claimed.
struct Check : EventStartCheck {
    bool reward = false;
    void eventPlaced() override { heard += "placed " + eventTimer->EventName + ", "; }
    void openEvent() override { heard += "opened " + eventTimer->EventName + ", "; }
    bool hasClaim() override { return reward; }
};

struct EventFrame : RunningMap {
    // Lies over the game's assets.
    TemporaryFolder assets;
    // The calendar's entries, joined by commas; openMap adds the brackets.
    std::string rows;
    EventFrame() {
        Resources::addFolder(assets.path);
        // 2 March lies within the default days 1 to 8 and outside 9 to 15. The clock is steered in
        // microseconds.
        steerDeviceClock(DateTime::of(2026, 3, 2, 10).unixSeconds() * 1'000'000);
    }
    void write(const std::string& file, const std::string& text) {
        const auto path = std::filesystem::path(assets.path) / "events" / file;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    // Adds the data half of an event, its calendar row and its event.json; define adds the code
    // half. An event needs both to appear.
    void addRow(const std::string& name, const std::string& days = "[1, 8]") {
        rows += std::string(rows.empty() ? "" : ",") + R"({"name": ")" + name + R"(", "folder": ")" + name +
                R"(", "level": 5, "signIn": false, "schedule": "Monthly", "days": )" + days + "}";
        write(name + "/event.json", R"({"icon": "art/ui/icons/dice", "Description": "Play"})");
    }
    void define(const std::string& name, std::function<void(Node&)> build = [](Node&) {}) {
        // Constructing the definition registers it, so the object itself needn't be kept.
        EventDefinition({.name = name, .startCheck = attachCheck<Check>, .build = std::move(build)});
    }
    void openMap() {
        // The calendar has to be written before the map opens and reads it, so rows added later
        // have no effect. Level 1000 is far above the 5 that the rows ask for.
        write("calendar.json", "[" + rows + "]");
        open({{"LastHighestLevelUnlocked", 1000}});
        step(40);
    }
    // The check's node exists even for an event that isn't running, such as "Over" below, whose
    // own node doesn't.
    static Check& check(const std::string& name) { return Scenes::find(name + " check")->need<Check>(); }
};

}  // namespace

TEST_F(EventFrame, WhatIsBrokenOrOverIsLeftOutAndTheOthersGoOn) {
    for (const char* name : {"NoCode", "Damaged", "Throws", "Sound"}) addRow(name);
    addRow("Over", "[9, 15]");
    addRow("NoDays", "[]");
    // Replaces the sound file that addRow wrote, so it has to come after it.
    write("Damaged/event.json", "{");
    for (const char* name : {"Damaged", "Sound", "Over", "NoDays"}) define(name);
    define("Throws", [](Node&) { throw std::runtime_error("broken"); });
    openMap();

    EXPECT_TRUE(EventsGenerator::Instance->areEventsInitialized);
    EXPECT_TRUE(Scenes::find("Sound"));
    for (const char* name : {"NoCode", "Damaged", "Throws", "Over", "NoDays"}) EXPECT_FALSE(Scenes::find(name)) << name;
    for (const char* name : {"NoCode", "Damaged"}) EXPECT_FALSE(EventSchedule::IsEventUnlockedAndActive(name)) << name;

    // Sound is placed already, so starting it again adds no second "placed", and a click on the
    // event that is over opens nothing.
    check("Sound").StartThisEvent();
    check("Over").eventTimer->UnlockedBtnClick();
    check("Sound").eventUIButton->ClickButton->click();
    EXPECT_EQ(heard, "placed Sound, opened Sound, ");
}

TEST_F(EventFrame, TheNewsLeadToWhatRunsAndToWhatWaits) {
    for (const char* name : {"One", "Two"}) addRow(name), define(name);
    openMap();
    auto& feed = *NewsFeedPopupController::instance;
    std::erase_if(feed.GlobalEventBtns, [](auto& entry) { return !entry->eventTimer; });  // the daily rewards
    check("Two").reward = true;
    check("Two").refreshBadge();
    EXPECT_TRUE(check("Two").eventUIButton->NotificationObject->activeSelf());
    EXPECT_TRUE(feed.IsNotificationAvailable());

    feed.Initilization();
    ASSERT_EQ(feed.NewsCells.size(), 2u);
    // Both events run and have news, but just Two has something to claim.
    ASSERT_EQ(feed.RewardCells.size(), 1u);
    // Drops the "placed" entries from opening the map.
    heard.clear();
    feed.NewsCells[0]->Click();
    feed.RewardCells[0]->Click();
    EXPECT_EQ(heard, "opened One, opened Two, ");
    EXPECT_FALSE(feed.IsNotificationAvailable());

    check("One").TerminateEvent();
    // A claim check that throws has to count as nothing to claim: the reward block says so and the
    // dot goes out, while Two keeps its place in the news.
    check("Two").newsFeedEventBtnState->checkEventClaim = []() -> bool { throw std::runtime_error("broken"); };
    feed.Initilization();
    EXPECT_EQ(feed.NewsCells[0]->btnScript->EventName, "Two");
    // Cells are kept for reuse, so the one that is left over is hidden and not removed.
    EXPECT_FALSE(feed.NewsCells[1]->node().activeSelf());
    EXPECT_TRUE(feed.Blocks[feed.rewardsBlock].NoRewardFound->activeSelf());
    EXPECT_FALSE(check("Two").eventUIButton->NotificationObject->activeSelf());
}

TEST_F(EventFrame, TheColumnHoldsADaysEventsWithoutScrollingAndLeavesTheLandsSightFree) {
    // Ten events, A to J. The braces make a string of the single character.
    for (char name = 'A'; name < 'K'; ++name) addRow({name}), define({name});
    openMap();
    // A range of 0 means that there is nothing to scroll.
    EXPECT_EQ(LeftSidePanelLevelScene::instance->scrollRect->range().y, 0);
    EXPECT_TRUE(Scenes::find("J"));
    check("G").reward = true;
    check("G").refreshBadge();
    step(30);
    const auto areaOfEvent = [](const char* name) { return areaOf(*Scenes::find(name)); };
    EXPECT_GT(areaOfEvent("G").end().y, areaOfEvent("A").end().y) << "what waits for the player isn't first";
    EXPECT_GT(areaOfEvent("G").size.x, areaOfEvent("A").size.x);
    EXPECT_EQ(LeftSidePanelLevelScene::instance->scrollRect->range().y, 0);
    const Node& dot = *check("G").eventUIButton->NotificationObject;
    const Node& window = LeftSidePanelLevelScene::instance->scrollRect->node();
    // The dot's upper right corner, taken through world coordinates into those of the window,
    // which can then be compared with the window's own corner.
    const Vec2 corner = window.toLocal(dot.toWorld(dot.rect().end())), edge = window.rect().end();
    EXPECT_TRUE(corner.x <= edge.x && corner.y <= edge.y) << "the waiting dot is cut off";
    const Rect sight{{-448, 0}, {808, 176}};  // the landmark at the left, what towers in the middle, and its neighbours
    for (auto* button : Scenes::every<Button>())
        if (isPartOf(&button->node(), MainUIHolder::instance->node()))
            EXPECT_EQ(covered(sight, {areaOf(button->node())}), 0) << button->node().name;
    picture("event_column");
    // On the wide screen the names give way so that ten events fit; the squarer one below has the
    // height to show them.
    EXPECT_FALSE(Scenes::find("A")->at("Name").activeSelf());
    Drawing::resize({1024, 768});  // more sky
    step(2);
    EXPECT_TRUE(Scenes::find("A")->at("Name").activeSelf());
}

TEST_F(EventFrame, MoreEventsThanTheCalendarHasDontHoldUpTheMap) {
    for (char name = 'A'; name <= 'Z'; ++name) addRow({name}), define({name});
    openMap();
    EXPECT_TRUE(EventsGenerator::Instance->areEventsInitialized);
    // The last of 26 has to be placed by the time openMap returns.
    EXPECT_TRUE(check("Z").placedEvent);
}

TEST_F(EventFrame, AHintGrowsAndClosesOnlyOnceItIsOpen) {
    openMap();
    Node& node =
        Scenes::root().build("Hint", [](Node& node) { buildHintSteps(node.attach<EventsHintScript>(), "", {{}}); });
    auto& hint = node.need<EventsHintScript>();
    int closed = 0;
    hint.ClosePanelEvents = [&] { ++closed; };
    hint.ShowHint();
    const Node& panel = hint.hintParent->at("Panel");
    // Six frames later it is still growing, and closing it then must do nothing.
    EXPECT_LT(panel.scale().x, .5f);
    step(6);
    hint.CloseHint();
    EXPECT_EQ(closed, 0);
    step(60);
    EXPECT_EQ(panel.scale().x, 1);
    hint.CloseHint();
    hint.CloseHint();
    // The second call finds the hint closed already, so the callback isn't run again.
    EXPECT_EQ(closed, 1);
}

TEST(CustomerMarks, OneToThreeAreDrawnButNeverTheLast) {
    // With two orders, index 0 is the one that isn't the last. A single order is first and last at
    // once and still gets its mark.
    for (int orders : {1, 2}) EXPECT_EQ(EventsIndexGeneratorOnCustomer::draw(0, orders), std::vector{0});
    std::set<size_t> counts;
    // The draw is random; a hundred rounds make it as good as certain that each count turns up.
    for (int round = 0; round < 100; ++round) {
        auto drawn = EventsIndexGeneratorOnCustomer::draw(0, 6);
        counts.insert(std::set(drawn.begin(), drawn.end()).size());
        EXPECT_LT(std::ranges::max(drawn), 5);
    }
    EXPECT_EQ(counts, (std::set<size_t>{1, 2, 3}));
}

TEST(RunningEvents, AreListedAnewAfterAWin) {
    struct Quest : IBasicEvent {
        int starts = 0;
        void InitializeBasicEvent() override { ++starts; }
        EventsNames GetMyName() const override { return EventsNames::FrozenQuestEvent; }
        void CollectEventRewards() override {}
        // Running depends on how often the event was initialised, which shows whether each win
        // really asks anew.
        bool IsEventRunning() override { return starts == 2 || starts == 3; }
        bool CanCollectProgress() override { return true; }
    };
    Node& node = Scenes::root().add("Events");
    auto& starter = node.attach<EventsStarterController>();
    starter.AllMyEventsGameObject = {node.attach<Quest>()};
    step();
    // The first start gives 1 and nothing runs; the wins bring 2 and 3, which run, and then 4,
    // which doesn't. The last win makes it 5, so below the quest is found as an event but not as a
    // running one.
    for (size_t running : {0, 1, 1, 0}) {
        EXPECT_EQ(EventsDataManager::instance->myRunningEvents.size(), running);
        GameDelegates::RaiseOnLevelWin();
    }
    EXPECT_TRUE(starter.GetEvent<Quest>());
    EXPECT_FALSE(starter.GetOnlineEvent<Quest>());
}
