// The road over the map: which level belongs where, what its button shows, how keys open restaurants, and what it costs
// to play. The map itself is the real one.
#include <gtest/gtest.h>

#include <fstream>

#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/journey.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "core/time/server_clock.h"
#include "core/time/stored_countdown.h"
#include "events/events_generator.h"
#include "events/spare/event_parts.h"
#include "map/downloads/restaurant_content.h"
#include "map/land/map_land.h"
#include "map/levels/booster_buttons.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_pages.h"
#include "map/levels/level_popup.h"
#include "map/map_fixture.h"
#include "map/next_job.h"
#include "map/restaurants/completion.h"
#include "map/restaurants/finished_scene.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/restaurant_list.h"
#include "map/spare/map_parts.h"
#include "map/views.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/ui/input.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "temporary_folder.h"

namespace {

// All levels of a restaurant with so many sub-levels won, but for some.
void putLevels(int restaurant, int won, std::map<int, int> others = {}) {
    TruckData data;
    data.CreateNewLevels(restaurant);
    // `others` is keyed by the level's number in the whole game, so the second restaurant begins
    // at 41, not at 1. Its value is the count of sub-levels won.
    for (auto& [level, done] : data.levelsInfo) done = others.contains(level) ? others[level] : won;
    GameDataSave::instance->SaveTruckData(restaurant, data);
    // The copy in memory is dropped, so that the game has to read what was just saved.
    GameDataSave::instance->GameTrucksData.erase(restaurant);
}

struct Map : RunningMap {
    // Places count from 1 within the restaurant shown. at() throws for a place without a button.
    static MyLevelButtonNew& button(int place) { return *LevelsInitializer::instance->AllActiveButtons.at(place - 1); }
};

// As if one restaurant were still to be built. The game reads the list of bundles once, with its first services.
struct KitchenMissing {
    static constexpr int missing = 30;
    TemporaryFolder assets;
    KitchenMissing() {
        Json bundles = *Resources::json("bundles");
        // The list is copied, loses one restaurant and is put in a folder of its own, which is
        // then added to the resources so that this file is the one found.
        bundles.erase(AssetBundleDownloader::NameOf(missing));
        std::ofstream(assets.path + "/bundles.json") << jsonText(bundles);
        Resources::addFolder(assets.path);
    }
};
// The order of the bases matters: RunningMap sets up the first services, and the shortened list
// has to be in place by then.
struct MapWithoutAKitchen : KitchenMissing, Map {};

// The second restaurant is open, with level 44 to be played and the keys of the 43 before it held.
// Tests put this first and overwrite single values after it.
const Save restaurant2{
    {"LastTruckUnlocked", 2}, {"LastHighestLevelUnlocked", 44}, {"BoxKeyCounter", 43}, {"TotalKeysToCollect", 80}};

}  // namespace

TEST_F(Map, TheListOfRestaurantsStandsWhereOneOfThemIsInTheMiddle) {
    open();
    LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
    RecycledList& list = *AllTruckTabInitializer::instance->ScrollRect_;
    auto& place = list.node().attach<LastTruckScroller>();
    for (int restaurant : {10, 20}) {
        // show() scrolls the real list to an index from 0, while the calculation takes the
        // restaurant's number from 1. Both must come to the same place within one unit, with
        // opposite signs.
        list.show(restaurant - 1);
        EXPECT_NEAR(place.GetContentAnchorPosition(restaurant), -list.scroll().scrolled().x, 1);
    }
}

TEST_F(Map, NumbersLevelsAndRestaurants) {
    auto& numbering = *TrucksLevelMaintain::instance;
    const int restaurants = numbering.TruckLength(), last = numbering.LastLevel();
    // Forty levels to a restaurant, so 41 is the first of the second. Numbers outside the table
    // stay in the nearest restaurant, but their place isn't cut: -3 remains -3, and five past the
    // last is 45.
    struct {
        int level, restaurant, place;
    } cases[] = {{1, 1, 1},
                 {40, 1, 40},
                 {41, 2, 1},
                 {0, 1, 0},
                 {-3, 1, -3},
                 {last, restaurants, 40},
                 {last + 5, restaurants, 45}};
    for (auto& it : cases) {
        EXPECT_EQ(numbering.GetCurrentTruckByTruckLevel(it.level), it.restaurant) << it.level;
        EXPECT_EQ(numbering.GetCalculatedLevelUnder40(it.level), it.place) << it.level;
    }
    // A restaurant below the first starts at 0, and one far past the last ends where the game
    // ends.
    EXPECT_EQ(numbering.CurrentTruckStart(0), 0);
    EXPECT_EQ(numbering.CurrentTruckLevelsEnd(99), last);
    EXPECT_EQ(numbering.GetTruckTabSprite(0), numbering.GetTruckTabSprite(restaurants));
    EXPECT_EQ(saved("TotalKeysToCollect"), numbering.CurrentTruckLevelsEnd(1)) << "a new save fits the table";
}

TEST_F(Map, ButtonsTellHowFarALevelIs) {
    using enum ButtonState;
    put(restaurant2);
    // Goes over the 44 from restaurant2, so that level 50 is open and 61, at place 21, is still
    // locked.
    put({{"LastHighestLevelUnlocked", 60}});
    putLevels(2, 0, {{42, 1}, {43, 2}, {44, 3}, {46, 1}, {47, 1}, {48, 2}, {50, 2}});
    open();
    // Places are 40 less than the levels above. `key` is the sub-level, from 0, on which the key
    // still lies. Level 47 with one won has it on the second and 48 with two won on the third,
    // while on 42 it went with the first win.
    struct {
        int place;
        ButtonState state;
        int key;  // 3: not to be seen
    } cases[] = {{1, Unlocked, 0}, {2, Unlocked, 3}, {3, Unlocked, 3}, {4, FullyCompleted, 3}, {5, Unlocked, 0},
                 {7, Unlocked, 1}, {8, Unlocked, 2}, {10, Hard, 3},    {21, Locked, 3}};
    for (auto& it : cases) {
        EXPECT_EQ(button(it.place).LevelButtonState, it.state) << it.place;
        EXPECT_EQ(button(it.place).KeyHolderPosID, it.key) << it.place;
    }
    // In an earlier restaurant all keys are won, and what is done can be played once more where it is marked.
    putLevels(1, 3);
    LevelNextPreviousController::instance->OpenTruck(1);
    EXPECT_EQ(button(19).LevelButtonState, FullyCompleted);
    EXPECT_EQ(button(20).LevelButtonState, ExtraShift);
    EXPECT_EQ(button(1).KeyHolderPosID, 3);
}

TEST_F(Map, PagesHoldTenLevels) {
    open();
    auto& pages = *LevelNextPreviousController::instance;
    // Pages count from 0 and ten levels share one, so 10 is still on page 0 and 11 on page 1.
    // Level 0 and levels past the 40 of this restaurant open its first page.
    for (auto [level, page] : {std::pair{0, 0}, {10, 0}, {11, 1}, {20, 1}, {21, 2}, {40, 3}, {45, 0}, {70, 0}}) {
        pages.JumpToLevel(1, level);
        EXPECT_EQ(pages.currentIndex, page) << level;
    }
    pages.JumpToLevel(1, 31);
    pages.RightClick();
    EXPECT_FALSE(pages.isMoving) << "there is no page after the last one";
    pages.LeftClick();
    // The second click comes while the first slide is still running and is ignored, so the page is
    // 2 and not 1.
    pages.LeftClick();
    step(40);
    EXPECT_EQ(pages.currentIndex, 2);
    EXPECT_FALSE(pages.previousTruckBtn->active());
    pages.LeftClick();
    // After ten frames the slide is only partly done when the jump comes. The jump has to win, and
    // its page has to stand exactly at 0.
    step(10);
    pages.JumpToLevel(1, 40);
    step(40);
    EXPECT_EQ(pages.currentIndex, 3) << "the slide that was under way is forgotten";
    EXPECT_EQ(pages.containers[3]->position().x, 0);
    EXPECT_FALSE(pages.isMoving);
}

TEST_F(Map, AFingerAndTheWheelTurnThePages) {
    open();
    auto& pages = *LevelNextPreviousController::instance;
    pages.JumpToLevel(1, 1);
    // Calls the page's own handlers for one drag and then leaves 40 frames for the slide to come
    // to rest.
    const auto drag = [&](float way) {
        pages.onPress({});
        pages.onDrag({way, 0});
        pages.onRelease({way, 0});
        step(40);
        return pages.currentIndex;
    };
    EXPECT_EQ(drag(200), 0) << "there is no page before the first one";
    EXPECT_EQ(pages.containers[0]->position().x, 0);
    EXPECT_EQ(drag(-20), 0) << "a wobble";
    EXPECT_EQ(drag(-200), 1);
    // The page after the current one waits beyond the right edge; if it stood nearer, a part of it
    // would show.
    EXPECT_GE(pages.containers[2]->position().x, Screen::visible().x) << "out of sight";
    EXPECT_EQ(pages.levelsText->text(), "Level 11-20");

    const auto wheel = [&](float notches) {
        pages.takeWheel(notches);
        step(40);
        return pages.currentIndex;
    };
    EXPECT_EQ(wheel(1), 2);
    EXPECT_EQ(wheel(-.5f), 2);
    EXPECT_EQ(wheel(-.5f), 1) << "a touchpad turns the wheel by parts of a notch";
}

TEST_F(Map, AWonKeyIsCollectedWhereverThePlayerWasLast) {
    open(restaurant2);
    // Marks the key of level 47 as won. The collecting happens when the scene is loaded again, and
    // the restaurant must not be taken from the last played level, which is in the first one here.
    KeysOfActiveTruck::ActivateLevelKeyOnLevelComplete(2, 47);
    SPrefs::SetInt("LastPlayedLevel", 3);  // of another restaurant
    Scenes::load("LevelScene");
    step(3);
    EXPECT_FALSE(KeysOfActiveTruck::IsKeyAvailableOnLevel(2, 47));
    EXPECT_TRUE(KeysOfActiveTruck::IsKeyAvailableOnLevel(2, 48));
    // The second restaurant has levels 41 to 80; 40 and 81 are the nearest on either side, and
    // asking for them must give false.
    for (int outside : {3, 40, 81, 500}) EXPECT_FALSE(KeysOfActiveTruck::IsKeyAvailableOnLevel(2, outside)) << outside;

    // Memory is emptied and read back, so the answer comes from the save.
    KeysOfActiveTruck::MyKeys.clear();
    KeysOfActiveTruck::LoadKeysData();
    EXPECT_FALSE(KeysOfActiveTruck::IsKeyAvailableOnLevel(2, 47)) << "it is saved";
    // Each of these texts is replaced by a new list of 40 entries with the keys available again,
    // that of 47 included. A half-read list would leave levels without an answer.
    for (const char* damaged : {"", "null", "[{\"Item1\":1,\"Item2\":2}]", "[1,2", "{}"}) {
        SPrefs::SetString("KeysOfLevels", damaged);
        KeysOfActiveTruck::LoadKeysData();
        EXPECT_EQ(KeysOfActiveTruck::MyKeys.size(), 40) << damaged;
        EXPECT_TRUE(KeysOfActiveTruck::IsKeyAvailableOnLevel(2, 47)) << damaged;
    }
}

TEST_F(Map, AllKeysOpenTheNextRestaurant) {
    open({{"LastHighestLevelUnlocked", 40}, {"BoxKeyCounter", 41}});  // one too many, from elsewhere
    bool closed = false;
    KeyStorageController::instance->InitialPanelOpenCall([&] { closed = true; });
    EXPECT_EQ(saved("LastTruckUnlocked"), 2);
    EXPECT_EQ(saved("LastHighestLevelUnlocked"), 41);
    // Cut back to the 40 keys of the first restaurant, so that the surplus one doesn't count for
    // the next.
    EXPECT_EQ(saved("BoxKeyCounter"), 40);
    EXPECT_EQ(saved("TotalKeysToCollect"), 80);
    EXPECT_FALSE(Input::enabled());
    step(60 * 3);
    auto& praise = *TruckCompleteNewScript::instance;
    copyTemplate("IAPCanvas/SideDiamondCanvas", &Scenes::lasting());
    // Two claims and a film that comes too late must pay only once: 500 on top of the 800 coins of
    // a new save.
    praise.ClaimClick();
    praise.ClaimClick();
    praise.GiveAdWatchReward();  // too late
    EXPECT_EQ(saved("GameTotalCoins"), 800 + 500);
    step(50);
    auto area = [](const Node& part) { return part.world().around(part.rect()); };
    const Node& finished = praise.scene->node().at("Place").child(1);
    // The left edge of the finished restaurant has to lie to the right of the side panel's
    // storage, or the panel would cover it.
    EXPECT_GT(area(finished).corner.x, area(*SideDiamondCoinPanel::instance->BoosterStorage).end().x);
    step(60 * 6);
    EXPECT_TRUE(Input::enabled());
    EXPECT_EQ(AlwaysAliveScript::instance->CurrentTruckIndex(), 2);
    EXPECT_TRUE(LevelsAndTruckViewController::instance->TempLevelSelection->active());
    bool again = false;
    // For a restaurant already paid for, Open() shows nothing and calls back at once.
    praise.Open([&] { again = true; });
    EXPECT_TRUE(again) << "a restaurant is paid for once";

    put({{"LastTruckUnlocked", 3}});
    praise.Open([] {});
    // This time the film comes before the claim and doubles the 500, both on the label and in the
    // save.
    praise.GiveAdWatchReward();
    EXPECT_EQ(praise.RewardUiList.front().AmountText->text(), "1000");
    EXPECT_EQ(saved("GameTotalCoins"), 800 + 500 + 1000) << "what is shown";
}

TEST_F(Map, TheGameGrowsAfterItsEnd) {
    const int restaurants = numbering().TruckLength(), last = numbering().LastLevel();
    open({{"LastTruckUnlocked", restaurants},
          {"LastHighestLevelUnlocked", last},
          {"BoxKeyCounter", last},
          {"TotalKeysToCollect", last}});
    KeyStorageController::instance->TruckCompleteGiftBox();
    EXPECT_TRUE(GameKeys::IsAllTruckCompleted());
    GameKeys::instance->CheckNewTruckAdded();
    EXPECT_TRUE(GameKeys::IsAllTruckCompleted()) << "nothing new yet";

    auto& numbering = *TrucksLevelMaintain::instance;
    // Both tables have to grow together: the new restaurant starts after the old last level and
    // has 30 levels.
    numbering.TruckLevelStart.push_back(last);
    numbering.TruckLevelLimit.push_back(last + 30);
    GameKeys::instance->CheckNewTruckAdded();
    EXPECT_FALSE(GameKeys::IsAllTruckCompleted());
    // The finished player moves on by himself: the new restaurant and its first level are open,
    // the keys stay, and the target grows by 30.
    EXPECT_EQ(saved("LastTruckUnlocked"), restaurants + 1);
    EXPECT_EQ(saved("LastHighestLevelUnlocked"), last + 1);
    EXPECT_EQ(saved("BoxKeyCounter"), last);
    EXPECT_EQ(saved("TotalKeysToCollect"), last + 30);
}

TEST_F(Map, ALostCountOfKeysIsFoundOnTheButtons) {
    put(restaurant2);
    // The 12 is wrong on purpose. The true 44 is made up of the 40 keys of the first restaurant
    // and four of the second.
    put({{"LastHighestLevelUnlocked", 46}, {"BoxKeyCounter", 12}});
    putLevels(2, 1, {{44, 0}});
    open();
    EXPECT_EQ(saved("BoxKeyCounter"), 44) << "the keys of 41, 42, 43 and 45";

    putLevels(2, 3);
    open({{"LastHighestLevelUnlocked", 80}, {"BoxKeyCounter", 78}});
    EXPECT_EQ(saved("BoxKeyCounter"), 80) << "there is none left on the buttons";
    step(120);
    // With all 80 keys found again, the next restaurant opens on the map without any press.
    EXPECT_EQ(saved("LastTruckUnlocked"), 3);
}

TEST_F(Map, TheJourneyTellsWhatIsLeftOfIt) {
    put(restaurant2);
    put({{"LastHighestLevelUnlocked", 52}, {"BoxKeyCounter", 47}});
    // One star short of 3 times 40 makes 119 for the first restaurant. The second has 38 levels
    // with one star, one with 3 and one with none: 41.
    putLevels(1, 3, {{12, 2}});
    putLevels(2, 1, {{51, 3}, {52, 0}});
    open();
    const int levels = numbering().LastLevel();
    EXPECT_EQ(Journey::keysLeft(), levels - 47);
    EXPECT_EQ(Journey::starsLeft(), 3 * levels - 119 - 41) << "also those of restaurants that are still locked";
    // The level without any star comes first, with its first sub-level. Asked about the first
    // restaurant, the answer is level 12, where only the third is lacking.
    EXPECT_EQ(Journey::missingStar(), (Journey::Stage{2, 52, 1}));
    EXPECT_EQ(Journey::missingStar(1), (Journey::Stage{1, 12, 3}));
    EXPECT_FALSE(Journey::goesOnIn(LevelKind::extraShift));

    // Nothing is left now, and only then do extra shifts and bonus rounds carry the journey on;
    // the garden doesn't.
    winJourney();
    EXPECT_EQ(Journey::keysLeft() + Journey::starsLeft(), 0);
    EXPECT_FALSE(Journey::missingStar());
    EXPECT_TRUE(Journey::goesOnIn(LevelKind::extraShift) && Journey::goesOnIn(LevelKind::bonusRound));
    EXPECT_FALSE(Journey::goesOnIn(LevelKind::garden));
}

TEST_F(Map, FindsWhatIsLeftToDo) {
    put(restaurant2);
    put({{"LastHighestLevelUnlocked", 52}});
    putLevels(1, 3);
    putLevels(2, 1, {{41, 2}});
    open();
    auto& jobs = *FindLatestLevel::instance;
    jobs.Init();
    // Stars are missing on 41 to 46 too, but 47 is the first open level whose key still lies on
    // its second sub-level.
    EXPECT_EQ(jobs.TargetData, (FindLatestLevel::Target{2, 47, false})) << "a key comes before stars";
    LevelNextPreviousController::instance->OpenTruck(1);
    jobs.Init();
    // The restaurant on view is finished, so the target there is an extra shift, which the last
    // field tells.
    EXPECT_EQ(jobs.TargetData, (FindLatestLevel::Target{1, 40, true}));
    EXPECT_FALSE(jobs.FindExtraShift(2));
    // The button looks for a key in all restaurants, while the target found just before belonged
    // to the one on view.
    NotEnoughKeysPopupController::instance->FindKeyButtonClick();
    EXPECT_EQ(NewLevelPanel::instance->LevelID, 47) << "not the extra shift of the restaurant that was shown";
}

TEST_F(Map, PlayingCostsALifeAndTheChosenBoosters) {
    open({{"LastHighestLevelUnlocked", 20}, {"NoBurnBoosterStorage", 2}, {"InstaCookBoosterStorage", 1}});
    auto& popup = *NewLevelPanel::instance;
    auto openAgain = [&] {
        // Level 8 has its key on the third sub-level, so opening that one makes ContainsKey true.
        popup.InitAndOpenPanel({NewLevelPanel::Default, ButtonState::Unlocked, 8, 3, 2});
        step(60);
    };
    openAgain();
    EXPECT_TRUE(popup.ContainsKey);
    MyBooterButton& noBurn = *popup.boosters[0];
    noBurn.SelectUnselectBooster();
    openAgain();
    EXPECT_FALSE(noBurn.IsBoosterSelected) << "a choice doesn't outlast the popup";
    noBurn.SelectUnselectBooster();

    SPrefs::SetInt("LifeStorage", 0);
    // Checked before anything is spent: the lives stay at 0, and the last played level isn't moved
    // to 8.
    popup.PlayGameNow();
    EXPECT_FALSE(popup.PopAnimInstance->isPopupOn) << "without a life it closes";
    EXPECT_EQ(saved("LifeStorage"), 0);
    EXPECT_EQ(saved("LastPlayedLevel"), 1);

    SPrefs::SetInt("LifeStorage", 5);
    openAgain();
    noBurn.SelectUnselectBooster();
    copyTemplate("FirstScreenObjects/SceneLoader");
    popup.PlayGameNow();
    // A quick second press must not pay again: one life of 5 and one of the 2 chosen boosters are
    // gone. The other booster wasn't chosen and keeps its 1.
    popup.PlayGameNow();
    step(15);
    EXPECT_EQ(saved("LifeStorage"), 4);
    EXPECT_EQ(saved("NoBurnBoosterStorage"), 1);
    EXPECT_EQ(saved("InstaCookBoosterStorage"), 1);
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    EXPECT_EQ(play.GetCurrentLevel(), (AlwaysAliveScript::Play{8, 3}));
    EXPECT_TRUE(play.ThisContainsKey && play.ThisNoBurn && !play.ThisInstaCook);
}

TEST_F(Map, ALevelIsPlayedInItsOwnRestaurant) {
    open({{"LastHighestLevelUnlocked", 40}});
    auto& popup = *NewLevelPanel::instance;
    popup.InitAndOpenPanel({NewLevelPanel::Default, ButtonState::Unlocked, 40, 1, 2});
    step(60);
    AlwaysAliveScript::instance->SetCurrentTruckIndex(2);  // the next one has opened behind the panel
    popup.PlayGameNow();
    step(5);
    // The restaurant follows from level 40, which is in the first, and replaces the 2 set
    // meanwhile.
    EXPECT_EQ(AlwaysAliveScript::instance->CurrentTruckIndex(), 1);
}

TEST_F(Map, ALevelsPanelComesBackOnlyWhereItWas) {
    open({{"LastHighestLevelUnlocked", 4}});
    auto& popup = *NewLevelPanel::instance;
    for (bool leaves : {false, true}) {
        popup.InitAndOpenPanel({NewLevelPanel::Default, ButtonState::Unlocked, 4, 1, 2});
        step(60);
        // The panel steps aside and comes back by itself a moment later, unless the player has
        // gone to the list of restaurants in between.
        popup.MakeWay();
        if (leaves) LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
        step(60);
        EXPECT_EQ(popup.PopAnimInstance->isPopupOn, !leaves);
    }
}

TEST_F(Map, ABoostersFreeTimeMayEndInThisVerySecond) {
    open({{"LastHighestLevelUnlocked", 20}, {"NoBurnBoosterStorage", 0}});
    MyBooterButton& noBurn = *NewLevelPanel::instance->boosters[0];
    // Sent through text and back, so that the server's time is the same moment as the end written
    // below, without a remainder that the text doesn't carry.
    ServerTimeCheckController::serverTime = DateTime::parse(GameUtilities::Now().text());
    noBurn.buttonTimer->SaveInPlayerPrefab(GameUtilities::Now().text());
    noBurn.Initialize();
    // No time left counts as over. With none in store either, the booster has to be bought.
    EXPECT_EQ(noBurn.MyBoosterState, MyBooterButton::NeedToPurchase);
}

TEST_F(Map, ABoosterThatHasJustUnlockedShowsItTwice) {
    open({{"LastHighestLevelUnlocked", 8}});
    const MyBooterButton& doubled = *NewLevelPanel::instance->boosters[1];
    for (int shown : {1, 2, 2}) {
        LevelsInitializer::instance->AllActiveButtons[7]->OpenLevelPanel();
        step(6);
        // Six frames after opening, the lock is still drawn in the first two rounds, where the
        // count is behind `shown`. In the third the count is already 2, so the booster is open at
        // once.
        EXPECT_EQ(doubled.MyBoosterState == MyBooterButton::Locked, saved("TwoXBoosterStorage_IsUnlocked") < shown);
        step(54);
        EXPECT_EQ(doubled.MyBoosterState, MyBooterButton::Available);
        EXPECT_EQ(saved("TwoXBoosterStorage_IsUnlocked"), shown);
        EXPECT_EQ(saved("TwoXBoosterStorage"), 3) << "who has none gets some, once";
        NewLevelPanel::instance->ClosePanel();
        step(60);
    }
}

TEST_F(MapWithoutAKitchen, TheListEndsWhereTheKitchensEnd) {
    using List = AllTruckTabInitializer;
    // With 30 missing, its levels are 1161 to 1200. Level 1170 is open and 1169 keys are held, so
    // the player is in the middle of a restaurant that can't be shown.
    put({{"LastTruckUnlocked", missing},
         {"LastHighestLevelUnlocked", missing * 40 - 30},
         {"BoxKeyCounter", missing * 40 - 31},
         {"TotalKeysToCollect", missing * 40}});
    open();
    EXPECT_FALSE(LevelsAndTruckViewController::instance->IsStartingViewLevelSelection);
    LevelsAndTruckViewController::instance->StartLoadingTruckSelection();
    step(3);
    auto& list = *List::instance;
    // The states are listed from 0: index 4 is restaurant 5, 29 is the missing one, offered as a
    // download, and 30 the one after it, which is locked.
    EXPECT_EQ(list.tabstate.at(4), List::UnLocked);
    EXPECT_EQ(list.tabstate.at(missing - 1), List::Download);
    EXPECT_EQ(list.tabstate.at(missing), List::Locked);
    list.LoadLevelScreenByCloseButton();
    // Closing the list must lead to a restaurant whose files are there, not to the player's
    // latest.
    EXPECT_TRUE(AssetBundleDownloader::IsAvailableInLocal(AlwaysAliveScript::instance->CurrentTruckIndex()));
}

TEST(MapFrame, LeavesRoomForTheLevels) {
    // In height, 640 less 140 leaves 500. Levels 300 high fit and stay at 1, 600 lack 100, and 900
    // lack so much that the lower bound of .85 holds.
    auto scale = LevelGridController::scaleFor;
    EXPECT_FLOAT_EQ(scale({1136, 640}, {160, 140}, {900, 300}, false), 1);      // room to spare
    EXPECT_FLOAT_EQ(scale({1136, 640}, {160, 140}, {900, 600}, false), .9f);    // 100 are missing
    EXPECT_FLOAT_EQ(scale({1136, 640}, {160, 140}, {900, 900}, false), .85f);   // never smaller
    EXPECT_FLOAT_EQ(scale({1136, 852}, {160, 140}, {900, 500}, true), .9234f);  // a tablet's are a tenth smaller
}

namespace {

// An event that leaves its name in `heard`, with a plus when its button is set up and a minus when
// it is ended. The two switches make it idle or let its check throw.
struct Event : MyEventsInitializer {
    bool runs = true, fails = false;
    bool IsEventAvailable() override {
        if (fails) throw std::runtime_error("broken");
        return runs;
    }
    void StartThisEvent() override {}
    void InitEventUIButton() override { heard += node().name + "+ "; }
    void TerminateEvent() override { heard += node().name + "- "; }
};

}  // namespace

TEST(Events, OneThatFailsLeavesTheOthersTheirPlace) {
    auto& generator = Scenes::root().add("Generator").attach<EventsGenerator>();
    auto add = [&](const char* name) -> Event& {
        auto& event = Scenes::root().add(name).attach<Event>();
        generator.AllEvents.push_back(event);
        return event;
    };
    const TemplateDefinition somewhere{"somewhere", [](Node&) {}};
    // Of the five, b doesn't run, c throws and d names a template that doesn't exist. Only a and e
    // can get a button, and they stand on either side of the failures.
    add("a").ResourcePath = "somewhere";
    add("b").runs = false;
    add("c").fails = true;
    add("d").ResourcePath = "nowhere";
    add("e").ResourcePath = "somewhere";
    step(10);
    EXPECT_FALSE(generator.areEventsInitialized);
    step(20);
    EXPECT_TRUE(generator.areEventsInitialized);
    // The three that drop out are ended first, each once, and then the other two get their buttons
    // in the order of the list. An error in c stops neither d nor e.
    EXPECT_EQ(heard, "b- c- d- a+ e+ ");

    EventLevelGroup group;
    group.InitializeLevelGroup(45);
    EXPECT_TRUE(group.IsUserInMyGroup(250, 210));
    EXPECT_FALSE(group.IsUserInMyGroup(50, 40));
}

TEST_F(Map, SkyReachesFromTheHillsToTheTopOfEveryScreen) {
    open();
    const MapLand& land = *MapLand::instance;
    // From nearly square to very wide, since the sky is fitted to the height in some shapes and to
    // the width in others only if its scale follows the screen.
    for (ScreenShape shape : {ScreenShape{1024, 768}, {1280, 1024}, {1136, 640}, {2400, 1080}}) {
        Drawing::resize(shape);
        step(2);
        const Node &sky = land.sky->node(), &country = land.land->node();
        const float foot = sky.position().y, high = sky.size().y * sky.scale().y;
        // The foot of the sky plus its scaled height is its top edge. Half a unit is allowed for
        // rounding.
        EXPECT_GE(foot + high, Screen::visible().y - .5f) << shape.width;
        // The foot must lie below 55 hundredths of the land's height; higher up, a gap could open
        // between hills and sky.
        EXPECT_LT(foot, country.size().y * country.scale().y * .55f) << shape.width;
    }
}
