// The shop's boosters, the offers and the prompts, on the real map.
#include "core/enum_names.h"
#include "core/time/play_time.h"
#include "level/results/streak.h"
#include "map/map_fixture.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/ui.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/purchase_animations.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/offers/discount_price.h"
#include "shop/offers/sequencer.h"
#include "shop/offers/starter_packs.h"
#include "shop/offers/vip_popup.h"
#include "shop/panel/booster_tab.h"
#include "shop/panel/package_tab.h"
#include "shop/prompts/rate_us.h"
#include "shop/purchases.h"
#include "shop/shop_panel.h"
#include "team_cloud/users/all_users.h"

namespace {

// Drives the shop, the offers and the prompts on the running map, with a clock and a store that
// the tests steer. The fixture starts ten minutes before midnight, so a short jump already reaches
// a new day, and lets purchases succeed. Tests set the player's values with open or put, move time
// with later, buy with pay, and then read saved values or ask the panels. Sequencer adds made-up
// candidates to this, to see which offers are queued to open by themselves.
struct Offers : RunningMap {
    Offers() {
        setClock(DateTime::of(2026, 3, 2, 23, 50));
        steer("store", "succeed");
    }
    static void setClock(DateTime time) { steerDeviceClock(time.unixSeconds() * 1'000'000); }
    // Moves the clock and passes 70 frames for the game to notice. An empty span leaves the time
    // alone and just passes the frames.
    static void later(TimeSpan span) {
        setClock(DateTime::device() + span);
        step(70);
    }
    static void pay(const std::string& product) {
        buy(product, *PurchasePanelController::instance);
        step(40);
    }
    static PurchasePanelController& shop() { return *PurchasePanelController::instance; }
};

}  // namespace

// ------------------------------------------------------------------ The shop

TEST_F(Offers, BoostersCostTheirPriceAndAreRecordedForTheCloud) {
    const int price = BoosterPanelHandler::priceOf(BoosterPanelHandler::NoBurn);
    const int unlocked = RewardSpriteController::GetBoosterUnlockedAt(RewardType::NoBurn);
    // One diamond short of two purchases: the first tap leaves price - 1, which is too little for
    // the second.
    open({{"LastHighestLevelUnlocked", unlocked}, {"GameTotalDiamonds", 2 * price - 1}});
    shop().OpenPanel(Panel::Booster);
    EXPECT_TRUE(Scenes::find("Buy_no_burn"));
    BoosterPanelHandler& boosters = *shop().boosters;
    for (int tap = 0; tap < 2; ++tap) boosters.BuyBooster(BoosterPanelHandler::NoBurn);
    EXPECT_EQ(saved("GameTotalDiamonds"), price - 1);
    EXPECT_EQ(saved("NoBurnBoosterStorage"), 3);
    EXPECT_EQ(saved("NoBurnBoosterStorageOfflinePrefix"), -3);

    for (auto [type, key] : {std::pair{BoosterPanelHandler::NoBurn, "NoBurnBoosterStorage"},
                             {BoosterPanelHandler::InstaCook, "InstaCookBoosterStorage"}}) {
        boosters.EnableFreeButton(type);
        boosters.GetFreeButton(type).clicked();
        EXPECT_EQ(saved(key), 3) << key;
        EXPECT_FALSE(boosters.GetFreeButton(type).node().activeSelf());
    }
}

TEST_F(Offers, TheTabFollowsTheList) {
    open();
    shop().OpenPanel(Panel::Package);
    step(30);
    Scroll& list = *shop().packages->MyPackageScroller;
    EXPECT_GT(list.share().x, .9f);
    // The border between the two tabs lies between .05 and .1 of the way along, and setting the
    // share by hand must move the tab without a tap.
    for (auto [share, tab] : {std::pair{.05f, Panel::JustForU}, {.1f, Panel::Package}}) {
        list.setShare({share, 0});
        step();
        EXPECT_EQ(shop().currentPanelOpen, tab);
    }
}

TEST_F(Offers, APriceBeforeItsDiscount) {
    // Both results fit a price of 4.99: at half off, 4.99 / 0.5 gives 9.98, while without a store
    // 4.99 * 1.5 gives 7.485. A discount of 100 leaves no earlier price to work out, so the text
    // is empty.
    EXPECT_EQ(DiscountPriceSetter::priceBefore("brisolo.diamonds.bag", 50), "$9.98");
    steer("store", "none");
    EXPECT_EQ(DiscountPriceSetter::priceBefore("brisolo.diamonds.bag", 50), "$7.485");
    EXPECT_EQ(DiscountPriceSetter::priceBefore("brisolo.diamonds.bag", 100), "");
}

// ------------------------------------------------------------------ What opens by itself

namespace {

// Stands in for a panel in the queue. It does nothing when opened and doesn't call on, as the
// tests read the queue without running it.
struct Candidate : Component, IBasePanelOpenConditionInterface {
    void InitialPanelOpenCall(std::function<void()>) override {}
};

// Every candidate has always something to show.
struct Sequencer : Offers {
    Sequencer() {
        copyTemplate("Services/Offers", &Scenes::lasting());
        open();
        for (int type = 1; type <= int(AutoOpenOfferType::TEAM_QUEST); ++type) {
            auto& panel = Scenes::root().add(std::string(nameOf(AutoOpenOfferType(type)))).attach<Candidate>();
            AutoOpenCandidate(AutoOpenOfferType(type), [&panel](OfferOccasion) { return &panel; });
        }
    }
    // Empties the queue first, so the names returned are those added by this one check. The day's
    // record isn't touched, so calls on the same day build on each other.
    static std::string queuedAt(int level) {
        put({{"LastHighestLevelUnlocked", level}});
        auto& queue = UiPanelOpener::Instance->basePanelOpenConditionInterfaces;
        queue.clear();
        AutoOpenOfferController::Instance->CheckForAutoOpenOffersAdd();
        std::string names;
        for (auto& entry : queue) names += entry.owner->node().name + " ";
        return names;
    }
};

}  // namespace

TEST_F(Sequencer, EachStepTakesOneAndThenThereIsAPause) {
    EXPECT_EQ(queuedAt(7), "");
    EXPECT_EQ(queuedAt(8), "WELCOME_BACK_REWARD COOK_PASS ");
    EXPECT_EQ(queuedAt(14), "DAILY_TASK ");
    EXPECT_EQ(queuedAt(15), "DAILY_REWARD ");
    setClock(DateTime::device() + TimeSpan::days(1));
    EXPECT_EQ(queuedAt(15), "WELCOME_BACK_REWARD COOK_PASS ");
}

TEST_F(Sequencer, AfterALostLevelTheLotChoosesOneAtMost) {
    StaticGameVariables::IsLevelFailed = true;
    std::set<std::string> seen;
    for (int pass = 0; pass < 60; ++pass) {
        // Each pass begins without the day's mark, so earlier passes don't hold it back. The set
        // keeps each outcome once, and the empty text is a draw without a panel.
        SPrefs::DeleteKey("LastOffersAutoOpenedDay");
        seen.insert(queuedAt(12));
    }
    EXPECT_EQ(seen, (std::set<std::string>{"", "SPIN_WHEEL ", "CHEF_FORTUNE ", "COOK_PASS "}));
}

TEST_F(Sequencer, AnEventWithoutATypeComesAfterTheOthers) {
    auto& event = Scenes::root().add("MadeUpEvent").attach<Candidate>();
    AutoOpenCandidate("MadeUpEvent", [&event](OfferOccasion) { return &event; });
    EXPECT_EQ(queuedAt(8), "WELCOME_BACK_REWARD COOK_PASS ");
    // Registering a type again replaces its candidate. With none of them having anything to show,
    // the turn passes to the event.
    for (int type = 1; type <= int(AutoOpenOfferType::TEAM_QUEST); ++type)
        AutoOpenCandidate(AutoOpenOfferType(type), [](OfferOccasion) { return nullptr; });
    SPrefs::DeleteKey("LastOffersAutoOpenedDay");
    EXPECT_EQ(queuedAt(8), "MadeUpEvent ");
}

TEST_F(Sequencer, ADayCountsOnce) {
    AutoOpenOfferController& offers = *AutoOpenOfferController::Instance;
    offers.CheckForAddGameOpenDay();
    // An hour after 23:50 is the next date, so the two calls count two days. Clearing starts over
    // at 1 and not at 0.
    later(TimeSpan::hours(1));
    offers.CheckForAddGameOpenDay();
    EXPECT_EQ(offers.GetTotalGameOpenedDayCount(), 2);
    offers.ClearData();
    EXPECT_EQ(offers.GetTotalGameOpenedDayCount(), 1);
}

// ------------------------------------------------------------------ Starter packs

TEST_F(Offers, StarterPacksFollowTheDaysPattern) {
    auto hasButton = [] { return Scenes::root().findBelow("StarterPackButton")->activeSelf(); };
    auto onOffer = [] { return StarterPackScript::GetStarterPackOfferPackData()->id; };
    // A saved index far beyond the packs offered below, which loading has to survive.
    SPrefs::SetString("StarterPackPersistantDataSave", R"({"selectedPackIndex": 99})");
    open({{"LastHighestLevelUnlocked", 2}, {"TotalGameOpenedDayCount", 1}});
    EXPECT_FALSE(hasButton());
    put({{"LastHighestLevelUnlocked", 3}});
    later({});
    for (const char* id : {"StarterPack_Combo", "Premium_StarterPack", "Exclusive_StarterPack_Combo"}) {
        EXPECT_EQ(onOffer(), id);
        // An offer lasts 900 seconds, with 2 allowed for the frames passed. Twenty minutes are
        // more than that, so each round moves on one pack, and after the third the first returns.
        EXPECT_NEAR(StarterPackScript::GetRemaningTime(), 900, 2);
        later(TimeSpan::minutes(20));
    }
    EXPECT_EQ(onOffer(), "StarterPack_Combo");

    pay("brisolo.pack.starter_combo");
    later({});
    EXPECT_FALSE(hasButton());
    put({{"TotalGameOpenedDayCount", 2}});
    later(TimeSpan::minutes(20));
    EXPECT_EQ(onOffer(), "StarterPack");
    EXPECT_TRUE(hasButton());
    pay("brisolo.pack.starter");
    StarterPackScript::ChooseStarterPackOffer();
    EXPECT_NE(onOffer(), "StarterPack") << "it is bought";
}

// ------------------------------------------------------------------ The VIP pass

TEST_F(Offers, APassPaysOnceADayUntilItsLastMidnight) {
    open({{"LastHighestLevelUnlocked", 30}, {"GameTotalDiamonds", 0}});
    VIPOfferNewPopupController& popup = *VIPOfferNewPopupController::instance;
    popup.OpenPopup();  // on another kind's tab
    pay("brisolo.vip.weekly");
    // Bought at 23:50 on 2 March, the week counts that day as its first and ends as 9 March
    // begins.
    EXPECT_EQ(VIPOfferManager::offerPurchaseEndTime(), DateTime::of(2026, 3, 9));
    EXPECT_FALSE(popup.OpenDailyRewards());

    later(TimeSpan::minutes(11));
    steer("device", "time manual");
    EXPECT_FALSE(VIPOfferManager::CanCollectTodayReward());
    steer("device", "time automatic");
    // It is now 3 March. Days 0 to 5 are 3 to 8 March and pay; day 6 is 9 March, when the pass is
    // over. The total below holds seven times 15, so besides these six one came with the purchase.
    for (int day = 0; day < 9; ++day, later(TimeSpan::days(1))) {
        EXPECT_EQ(popup.OpenDailyRewards(), day < 6) << day;
        EXPECT_FALSE(popup.OpenDailyRewards());
    }
    EXPECT_EQ(saved("GameTotalDiamonds"), 150 + 7 * 15);
    EXPECT_FALSE(SPrefs::GetBool("IsVIP"));
}

TEST_F(Offers, APassPaysEachDayOnceInWhateverOrderTheDatesCome) {
    open({{"LastHighestLevelUnlocked", 30}});
    pay("brisolo.vip.weekly");
    int day = 0;
    // Days counted from the purchase, which exchange turns into jumps of 1, 3, -2 and 2. Day 2
    // still pays after day 4, while day 4 doesn't pay twice, so remembering just the latest day
    // paid would not be enough.
    for (auto [next, pays] : {std::pair{1, true}, {4, true}, {2, true}, {4, false}}) {
        later(TimeSpan::days(next - std::exchange(day, next)));
        open({});
        EXPECT_EQ(VIPOfferNewPopupController::instance->OpenDailyRewards(), pays) << next;
    }
}

TEST_F(Offers, ThePassesStartAnimationSellsAndBanks) {
    open({{"LastHighestLevelUnlocked", 30}, {"GameTotalDiamonds", 0}});
    int over = 0;
    VIPOfferUIPanel::Instance->OnOpenPopUp(VIPOfferManager::VIPOfferDataList().back(), [&] { ++over; });
    step(30);
    picture("vip_small");
    Scenes::find("Buy_brisolo.vip.monthly")->need<Button>().click();
    step(8 * 60);
    EXPECT_EQ(saved("GameTotalDiamonds"), 400);
    VIPOfferUIPanel::Instance->ClosePopup();

    later(TimeSpan::days(1));
    auto& player = *Scenes::first<VIPOfferDailyAnimationPlayer>();
    ASSERT_TRUE(player.CheckForAnimationPlay());
    player.OnPlayAnimation([&] { ++over; });
    CommonSummaryAnimationView::Instance->OnTapToContinueButtonClick();
    EXPECT_EQ(saved("GameTotalDiamonds"), 420);
    EXPECT_EQ(over, 2);
}

// ------------------------------------------------------------------ Prompts

TEST_F(Offers, StarsAreAskedForAfterAWinAndThenRest) {
    auto isDue = [](int level, int minutes) {
        put({{"LastHighestLevelUnlocked", level}});
        GameTimeRecord::TimeSinceStart = minutes * 60;
        // Set anew each time, because a check uses the win up.
        RateUsScript::IsLevelComplete = true;
        return RateUsScript::instance->CheckRateUsPopupOn();
    };
    open();
    // Level 4 or five minutes of play is enough. Level 3 at 4 minutes has neither, and the two
    // cases below have one each.
    EXPECT_FALSE(isDue(3, 4));
    EXPECT_TRUE(isDue(4, 0));
    EXPECT_TRUE(isDue(3, 5));
    EXPECT_FALSE(RateUsScript::instance->CheckRateUsPopupOn()) << "one win, one question";
    RateUsScript::instance->InitialPanelOpenCall({});
    // The first round comes an hour after the question, which is too soon, and the second after
    // two hours.
    for (bool rested : {false, true}) {
        later(TimeSpan::minutes(60));
        open();
        EXPECT_EQ(isDue(9, 9), rested);
    }

    bool comesNext = false;
    for (const char* words : {"succeed", "late 3"}) steer("sharing", words);
    RateUsScript::instance->InitialPanelOpenCall([&] { comesNext = true; });
    RateUsScript::instance->SetRateUsStar(4);
    RateUsScript::instance->OpenRateUseForSelectedStar();
    step(4 * 60);
    EXPECT_FALSE(comesNext) << "the thanks would lie on it";
    step(4 * 60);
    EXPECT_TRUE(comesNext);
    EXPECT_FALSE(isDue(9, 9));
}

TEST_F(Offers, WithoutOtherPlayersNoShareIsKept) {
    EXPECT_EQ(UsersWonPercentage::GetPercentage(50), 0);
    EXPECT_FALSE(SPrefs::HasKey("WonUsers_Percentage"));
    for (int level : {1, 20, 49, 50, 51, 60, 70, 80}) {
        auto user = std::make_shared<LBUserDetail>();
        user->ID = std::to_string(user->ReachLevel = level);
        AllUsers::AddOrUpdateUserToAllUser(user);
    }
    // Three of the eight, at 1, 20 and 49, are below 50, and 3 / 8 is 37.5 percent. The user at
    // exactly 50 isn't counted.
    EXPECT_EQ(UsersWonPercentage::GetPercentage(50), 37.5f);
}
