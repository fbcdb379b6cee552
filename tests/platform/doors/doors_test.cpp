/*
 * Plays scripted services against a running scene and checks what the game gets back: device
 * state, prices, purchases, accounts, ads, notices, shares and reports. A test first steers a
 * service with a few words, then starts a request, lets frames run and reads the outcome with
 * answerOf. Where a request asks the player something, the test finds the words among the drawn
 * labels and taps them, so the answer takes the same way as a finger's. What was steered stays in
 * force within a test until other words replace it, so the order of steer calls and of table rows
 * matters.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "platform/doors/ads.h"
#include "platform/doors/device.h"
#include "platform/doors/notifications.h"
#include "platform/doors/preferences.h"
#include "platform/doors/region.h"
#include "platform/doors/reports.h"
#include "platform/doors/sharing.h"
#include "platform/doors/sign_in.h"
#include "platform/doors/stand_in.h"
#include "platform/doors/store.h"
#include "steps.h"
#include "temporary_folder.h"

using namespace engine;

namespace {

// Turns seconds into frames at 60 a second. Rounding matters because a product such as 2.9f * 60
// need not be exactly 174, and cutting it off could lose a frame.
void pass(float seconds) { step(int(std::lround(seconds * 60))); }

// The place of the shown words, where a finger would go.
std::optional<Vec2> find(const std::string& words) {
    // The pointer form of dynamic_cast gives null for graphics that are not labels, so these are
    // passed over. The text must match in full, and the first match wins.
    for (const auto& shown : Drawing::shown())
        if (auto* label = dynamic_cast<Label*>(shown.graphic); label && label->text() == words) return shown.place.at;
    return std::nullopt;
}

// Finds the words, presses there, runs a frame so that the press is seen, then releases and gives
// the scene three frames to react. When the words are not shown it sends no input and returns
// false.
bool tap(const std::string& words) {
    auto at = find(words);
    if (!at) return false;
    Input::press(*at);
    step();
    Input::release();
    step(3);
    return true;
}

// Writes focus and pause calls into one string in the order they come, so that a test can compare
// the whole sequence at once.
struct FocusTeller : Component {
    std::string heard;
    void onFocus(bool focused) override { heard += focused ? "focus " : "lost "; }
    void onPause(bool paused) override { heard += paused ? "pause " : "resume "; }
};

}  // namespace

TEST(Device, IsWhatAScriptSays) {
    EXPECT_TRUE(Device::online() && Device::automaticTime() && !Device::tablet());
    for (auto words : {"offline", "tablet", "time manual", "api 31", "storage 50", "language fr-FR"})
        EXPECT_TRUE(steer("device", words)) << words;
    // All the words steered above hold together; a later one does not reset an earlier one.
    EXPECT_TRUE(!Device::online() && !Device::automaticTime() && Device::tablet());
    EXPECT_EQ(Device::apiLevel(), 31);
    EXPECT_EQ(Device::freeStorage(), 50);
    EXPECT_EQ(Device::language(), "fr-FR");
    // This replaces the API level 31 from before, and a device without such a level reports 0.
    steer("device", "iphone");
    EXPECT_EQ(Device::apiLevel(), 0);
    // Words that are misspelt, lack their number or carry a broken one such as "3x" are refused
    // with false and not half understood.
    for (auto words : {"", "ofline", "api", "api many", "api 3x", "late"})
        EXPECT_FALSE(steer("device", words)) << words;
    EXPECT_FALSE(steer("devices", "offline"));
}

// Two refusals use up the questions: the third ask fails although the player would now agree.
// After that the way to the permission leads through the settings.
TEST(Device, AsksForAPermissionTwiceAtMost) {
    std::string permission(notificationPermission);
    EXPECT_FALSE(Device::allowed(permission));
    steer("device", "cancel");
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    Preferences::removeAll();  // the device still knows
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    steer("device", "succeed");
    EXPECT_FALSE(answerOf(Device::ask(permission)));
    // With "succeed" still in force the visit to the settings grants the permission, which needs
    // some frames to take effect. Asking afterwards answers true at once from the granted state.
    Device::openSettings(Device::Settings::notifications);
    pass(1);
    EXPECT_TRUE(Device::allowed(permission));
    EXPECT_TRUE(answerOf(Device::ask(permission)));
}

TEST(Device, QuestionsLieOverTheGameOneByOne) {
    auto& game = Scenes::root().add("game").attach<FocusTeller>();
    step();
    // The game's input is off from here on, yet the questions must still take taps and the back
    // button.
    Input::setEnabled(false);
    int backs = 0;
    Input::back().add([&] { ++backs; });
    SystemQuestion first{"First", "", {"Yes", "No"}}, second{"Second", "", {"One", "Two", "None"}};
    // Both are asked in the same frame; the second has to wait until the first is answered.
    auto one = askPlayer(first), two = askPlayer(second);
    step(3);
    EXPECT_TRUE(find("First"));
    EXPECT_FALSE(find("Second"));
    EXPECT_EQ(game.heard, "lost ");
    EXPECT_TRUE(tap("Yes"));
    EXPECT_EQ(answerOf(one), 0);
    step(3);
    EXPECT_TRUE(find("Second"));
    Input::pressBack();
    // Back chooses the last answer, here index 2, "None".
    EXPECT_EQ(answerOf(two), 2);
    step();
    // The game gets its focus back between the two questions, hence two full pairs and not one
    // long loss.
    EXPECT_EQ(game.heard, "lost focus lost focus ");
    Input::setEnabled(true);
    // Checked after input is on again: the back press that answered the question neither reached
    // the game then nor was kept for later.
    EXPECT_EQ(backs, 0);
    Input::pressBack();
    EXPECT_EQ(backs, 1);
}

// Some currencies, such as EUR and XOF, belong to several countries; the table pins down the one
// country that is given for them.
TEST(Region, KnowsTheMoneyOfACountry) {
    struct Case {
        const char *currency, *code, *name;
    } cases[] = {{"USD", "US", "United States"}, {"EUR", "DE", "Germany"},      {"GBP", "GB", "United Kingdom"},
                 {"INR", "IN", "India"},         {"XOF", "BF", "Burkina Faso"}, {"JPY", "JP", "Japan"}};
    for (auto& [currency, code, name] : cases) {
        auto region = regionOfCurrency(currency);
        ASSERT_TRUE(region) << currency;
        EXPECT_EQ(region->code, code);
        EXPECT_EQ(region->name, name);
    }
    EXPECT_FALSE(regionOfCurrency("ABC"));
    EXPECT_FALSE(regionOfCurrency(""));
    EXPECT_EQ(regionOfLanguage("fr")->code, "FR");
    EXPECT_EQ(countryIn("fr", "Germany"), "Allemagne");
    // A name that is not known as a country comes back unchanged instead of empty.
    EXPECT_EQ(countryIn("fr", "Atlantis"), "Atlantis");
}

// The language decides both the currency and the way the number is written. Icelandic shows that
// the two are separate: the price falls back to US dollars but keeps the decimal comma and the
// no-break space before the currency.
TEST(Store, PricesInThePlayersMoney) {
    struct Case {
        const char *language, *price, *currency;
    } cases[] = {{"en-US", "$4.99", "USD"},
                 {"de-DE", "4,99\u00a0€", "EUR"},
                 {"en-IN", "₹430.00", "INR"},
                 {"ja-JP", "￥750", "JPY"},
                 {"is-IS", "4,99\u00a0USD", "USD"}};
    for (auto& [language, price, currency] : cases) {
        steer("device", std::string("language ") + language);
        // Looked up again after each change of language, since the price text depends on it.
        const Product* product = Store::product("brisolo.diamonds.bag");
        ASSERT_TRUE(product);
        EXPECT_EQ(product->price, price);
        EXPECT_EQ(product->currency, currency);
    }
    EXPECT_FALSE(Store::product("brisolo.nothing"));
}

TEST(Store, SellsAsItIsTold) {
    struct Case {
        const char *door, *words, *id;
        ServiceOutcome outcome;
    } cases[] = {
        {"store", "succeed", "brisolo.diamonds.bag", ServiceOutcome::success},
        {"store", "cancel", "brisolo.diamonds.bag", ServiceOutcome::cancelled},
        {"store", "fail", "brisolo.diamonds.bag", ServiceOutcome::failed},
        {"store", "succeed", "brisolo.nothing", ServiceOutcome::failed},
        {"store", "none", "brisolo.diamonds.bag", ServiceOutcome::failed},
        {"store", "ready", "brisolo.diamonds.bag", ServiceOutcome::success},
        {"device", "offline", "brisolo.diamonds.bag", ServiceOutcome::failed},
    };
    // Rows build on each other: the last one runs with the store still "ready" from the row
    // before, so its failure comes from the device being offline.
    for (auto& [door, words, id, outcome] : cases) {
        EXPECT_TRUE(steer(door, words));
        Purchase purchase = answerOf(Store::buy(id));
        EXPECT_EQ(int(purchase.outcome), int(outcome)) << words;
        // A receipt must be there exactly when the purchase succeeded.
        EXPECT_EQ(purchase.receipt.empty(), outcome != ServiceOutcome::success);
    }

    // Undoes the last row of the table, without which the late purchase would fail.
    steer("device", "online");
    steer("store", "late 3");
    steer("store", "quantity 12");
    auto late = Store::buy("brisolo.diamonds.bag");
    // 2.9 seconds are 174 frames, six short of the 180 that the delay of three seconds takes.
    pass(2.9f);
    EXPECT_FALSE(late.done());
    std::string receipt = answerOf(late).receipt;
    // The word "quantity" has 8 characters, so 13 skips five more that stand between it and the
    // number. The comma in "12," proves that the number ends there and is not quoted.
    EXPECT_EQ(receipt.substr(receipt.find("quantity") + 13, 3), "12,");  // where the shop looks for it
}

TEST(SignIn, RemembersWhoSignedIn) {
    EXPECT_EQ(answerOf(SignIn::silently(SignInService::google)).outcome, ServiceOutcome::failed);
    auto asked = SignIn::in(SignInService::google);
    pass(1);
    EXPECT_FALSE(find("New account")) << "nobody has signed in before";
    // The line break confirms the entry. The space in front is dropped, and the address is made
    // from the name in lower case with a dot between its words.
    Input::type(" Tom Baker\n");
    EXPECT_EQ(answerOf(asked).account.email, "tom.baker@example.com");
    EXPECT_EQ(answerOf(SignIn::silently(SignInService::google)).account.name, "Tom Baker");
    // Accounts are remembered per service, so signing in to one does not help the other.
    EXPECT_EQ(answerOf(SignIn::silently(SignInService::apple)).outcome, ServiceOutcome::failed);
    steer("sign-in", "fail");
    SignInAnswer refused = answerOf(SignIn::silently(SignInService::google));
    EXPECT_EQ(refused.outcome, ServiceOutcome::failed);
    EXPECT_FALSE(refused.problem.empty());
    // Replaces "fail", so that the player gets to choose again; this time the remembered account
    // is in the list.
    steer("sign-in", "ask");
    asked = SignIn::in(SignInService::google);
    pass(1);
    EXPECT_TRUE(find("Tom Baker"));
    EXPECT_TRUE(tap("Cancel"));
    EXPECT_EQ(answerOf(asked).outcome, ServiceOutcome::cancelled);
    SignIn::out(SignInService::google);
    EXPECT_FALSE(SignIn::signedIn(SignInService::google));
}

TEST(SignIn, TellsWhoseAnAccountIs) {
    std::string asked;
    // Tells whether an account already has a game: "Level 12" for Ann, nothing for anybody else.
    // It also notes who was asked about, and in which order.
    SignIn::whoseGame = [&](SignInService, Account account) -> Task<std::optional<std::string>> {
        asked += account.name + " ";
        Answer<std::optional<std::string>> answer;
        answer.give(account.name == "Ann" ? std::optional<std::string>("Level 12") : std::nullopt);
        return answer.task();
    };
    steer("sign-in", "account Ann");
    auto signingIn = SignIn::in(SignInService::apple);
    pass(1);
    EXPECT_TRUE(tap("Ann"));
    pass(1);
    // Ann has a game, so the player must confirm first. "No" leads back to the choice of accounts
    // and does not end the sign-in.
    EXPECT_TRUE(tap("No"));
    pass(1);
    EXPECT_TRUE(tap("New account"));
    pass(1);
    Input::type("Ben\n");
    // Ben has no game, so he is signed in without another question.
    EXPECT_EQ(answerOf(signingIn).account.name, "Ben");
    EXPECT_EQ(asked, "Ann Ben ");
}

// A closeAfter of 0 means that nobody presses back and the film ends by itself. With "ask" the
// moment of closing decides on the reward: after 2 seconds it is lost, after 6.5 seconds it is
// earned.
TEST(Ads, PlayOnceAndTellHowItWent) {
    auto& game = Scenes::root().add("game").attach<FocusTeller>();
    struct Case {
        const char* words;
        bool rewarded;
        float closeAfter;
        const char* told;
    } cases[] = {
        {"succeed", true, 0, "opened earned closed "},
        {"succeed", false, 0, "opened closed "},
        {"cancel", true, 0, "opened closed "},
        {"fail", true, 0, "failed "},
        {"ask", true, 2, "opened closed "},
        {"ask", true, 6.5f, "opened earned closed "},
    };
    for (auto& it : cases) {
        EXPECT_TRUE(steer("ads", it.words));
        auto loaded = answerOf(Ads::load("unit", it.rewarded));
        ASSERT_TRUE(loaded.ad);
        std::string told;
        loaded.ad->opened.add([&] { told += "opened "; });
        loaded.ad->earned.add([&] { told += "earned "; });
        loaded.ad->closed.add([&] { told += "closed "; });
        loaded.ad->failed.add([&](const std::string&) { told += "failed "; });
        // The same listener serves every row, so what it heard in the row before must go.
        game.heard.clear();
        double before = gameTime();
        loaded.ad->show();
        // An ad is used up as soon as it is shown, even if showing it then fails.
        EXPECT_FALSE(loaded.ad->canShow());
        if (it.closeAfter > 0) {
            pass(it.closeAfter);
            Input::pressBack();
        }
        // Fills each row up to 8 seconds in total, for instance 6.5 and 1.5, so that the time
        // check below holds for all of them.
        pass(8 - it.closeAfter);
        EXPECT_EQ(told, it.told) << it.words;
        if (told != "failed ") {
            // Focus goes before the pause begins and returns after it has ended.
            EXPECT_EQ(game.heard, "lost pause resume focus ");
            EXPECT_LT(gameTime() - before, 7.1);  // it stands still during the film
        }
        loaded.ad->node().destroy();
    }

    steer("ads", "none");
    EXPECT_EQ(answerOf(Ads::load("unit", true)).problem, "NoFill");
    // "none" is still in force, so this also shows that a missing connection is reported ahead of
    // a missing ad.
    steer("device", "offline");
    EXPECT_EQ(answerOf(Ads::load("unit", true)).problem, "Offline");
}

// Unsteered, a plain ad finds no fill while a rewarded one loads.
TEST(Ads, NobodyAdvertisesUntilAScriptSaysSo) {
    EXPECT_EQ(answerOf(Ads::load("unit", false)).problem, "NoFill");
    EXPECT_TRUE(answerOf(Ads::load("unit", true)).ad) << "chosen for a reward";
    steer("ads", "ready");
    EXPECT_TRUE(answerOf(Ads::load("unit", false)).ad);
}

TEST(Ads, ABannerShowsOnceItHasLoaded) {
    steer("ads", "ready");
    auto& banner = Ads::addBanner("unit", {158, 158});
    int loaded = 0, returned = 0;
    banner.loaded.add([&] { ++loaded; });
    banner.returned.add([&] { ++returned; });
    banner.load();
    // Hidden while still loading: the banner must report that it has loaded and yet stay out of
    // sight.
    banner.hide();
    pass(1);
    EXPECT_EQ(loaded, 1);
    EXPECT_FALSE(find("Advertisement"));
    banner.show();
    step();
    Vec2 at = find("Advertisement").value();
    EXPECT_TRUE(at.x < -300 && at.y < -100);
    EXPECT_TRUE(tap("Advertisement"));
    // Tapping the banner opens a page over the game; leaving that page is what counts as the
    // return.
    EXPECT_TRUE(tap("Back to the game"));
    step(3);
    EXPECT_EQ(returned, 1);
}

TEST(Notifications, ShowAtTheirTimeAndOpenTheGame) {
    // Times are in microseconds, and the clock is set by hand so that the due times can be worked
    // out exactly.
    constexpr int64_t second = 1'000'000, day = 86'400 * second;
    steerDeviceClock(100 * day);
    steer("device", "api 31");  // no permission needed
    Notifications::addChannel({"Default", "Reminders", "", 3});
    Notification once{.channel = "Default", .title = "Hungry guests", .data = "guests", .at = 100 * day + 5 * second};
    Notification daily{.id = 7, .channel = "Default", .title = "Lives are back", .at = 101 * day, .every = day};
    // A notification that sets no id of its own is given one, here 1000.
    EXPECT_EQ(Notifications::schedule(once), 1000);
    Notifications::schedule(daily);
    // Scheduling the same id again replaces the earlier entry, so two remain and not three.
    Notifications::schedule(daily);
    EXPECT_EQ(Notifications::scheduled().size(), 2u);
    // Runs well past the due time at 5 seconds while the game is being played. The jump of the
    // clock to 60 seconds below then brings the notice up.
    pass(12);
    EXPECT_FALSE(find("Hungry guests")) << "the player is there";
    steerDeviceClock(100 * day + 60 * second);
    pass(2);
    EXPECT_TRUE(tap("Hungry guests"));
    EXPECT_EQ(Notifications::openedBy(), "guests");
    // Reading what opened the game also clears it, so the same notice is not acted upon twice.
    EXPECT_FALSE(Notifications::openedBy());

    steerDeviceClock(104 * day + second);  // of those that came meanwhile only the last shows
    pass(2);
    EXPECT_TRUE(find("Lives are back"));
    ASSERT_EQ(Notifications::scheduled().size(), 1u);
    // The daily one was due on days 101, 102, 103 and 104. Its next time is counted in whole days
    // from the planned time, so the extra second on the clock does not shift it.
    EXPECT_EQ(Notifications::scheduled()[0].at, 105 * day);
    // From API level 33 on Android wants a permission for notifications, and none was granted
    // here, so the one due on day 105 stays unseen.
    steer("device", "api 34");
    steerDeviceClock(105 * day);
    pass(7);
    EXPECT_FALSE(find("Lives are back"));
    Notifications::cancel(7);
    EXPECT_TRUE(Notifications::scheduled().empty());
}

TEST(Sharing, CopiesForReal) {
    Share share{.subject = "Win Streak", .text = "7 levels in a row", .link = "https://example.com"};
    auto shared = Sharing::share(share);
    pass(1);
    EXPECT_TRUE(tap("Copy"));
    EXPECT_EQ(answerOf(shared).outcome, ServiceOutcome::success);
    // Text and link are joined by a line break; the subject is left out.
    EXPECT_EQ(Device::clipboard(), "7 levels in a row\nhttps://example.com");
    EXPECT_FALSE(answerOf(Sharing::checkForUpdate()).available);
    steer("sharing", "update");
    EXPECT_TRUE(answerOf(Sharing::checkForUpdate()).available);
}

TEST(Reports, LieBesideTheSave) {
    TemporaryFolder folder;
    Preferences::open(folder.path);
    Reports::event("LS_T_01", {{"placement", "map"}});
    Reports::setKey("CurrentScene", "Gameplay");
    Reports::failure("no plate");
    // From here on failures are dropped, so "unheard" must not appear in the file.
    Reports::collectCrashes(false);
    Reports::failure("unheard");
    // The file is read while reporting is still going on, so lines must reach it without a close.
    // A failure carries the keys set so far, indented below it; an event does not.
    std::ifstream file(folder.path + "/reports.txt");
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(file), {}),
              "event LS_T_01, placement: map\nfailure no plate\n    CurrentScene: Gameplay\n");
}
