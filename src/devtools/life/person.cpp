/*
 * Plays one sitting as a person would, a glance at a time. A glance books what was gained, lists
 * the controls in reach, and goes through a fixed row of actions until one of them says that it
 * acted; then the game runs on for a second. Frames of the game pass through one method, which can
 * also cut the sitting short. What happens goes into the diary's entry for today, under the place
 * where the player last was, and the latest notes are kept to explain a failure.
 */
#include "devtools/life/person.h"

#include <malloc.h>

#include <cmath>
#include <cstdio>
#include <ctime>
#include <deque>

#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "devtools/cook.h"
#include "devtools/finger.h"
#include "devtools/follow.h"
#include "devtools/life/controls.h"
#include "level/game_controller.h"
#include "map/levels/booster_buttons.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_popup.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_tile.h"
#include "platform/app.h"
#include "platform/draw/kept_pictures.h"
#include "platform/ui/input.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "shell/widgets/pointing_hand.h"
#include "team_cloud/users/user_manager.h"

namespace life {

namespace {

// --- The person's habits

constexpr float secondsPerTap = 1;
// Counted in the diary's day, so that several sittings on one date share them.
constexpr int filmsADay = 6;
constexpr int signsInAtLevel = 45;
// Failures in a row, kept in the diary: a loss in one sitting still counts in the next, until a
// level is won.
constexpr int failuresBeforeBoosters = 1, failuresBeforePaying = 1;
constexpr int diamondsKept = 200;  // below these none are spent
// Together with the 200 kept, this limits an upgrade to 30 diamonds when the player has 230, and
// to 60 when there are 500.
constexpr int mostDiamondsForUpgrade = 60;
constexpr double betweenVisits = 15 * 60;    // seconds before a red dot is followed again
constexpr double longestWithoutLevel = 900;  // seconds; then the player is stuck
constexpr int mostTapsOnOneThing = 12;       // on one visit

// What is taken wherever it is free, the most welcome first: answers to the device, rewards, entries, downloads, games.
constexpr const char* welcome[] = {"Maya Cook",     "Allow",           "Turn on",  //
                                   "Tap to open",   "#OpenTrophy",     "Claim",      "Collect",       "#ClaimPrize",
                                   "#Collect*",     "#PlateClaim",     "Use",  //
                                   "#Join",         "#JoinRace",       "Start",      "#StartHarvest", "#QuestPlay",
                                   "#ChooseQuest",                             //
                                   "#DownloadThis", "#DownloadGarden", "Get",  //
                                   "Spin",          "#Roll",           "#PlateFree", "#KeepLook"};
// What is looked into once on a visit.
constexpr const char* inviting[] = {"Open",         "#Gifts",      "#InboxRewardsTab", "#InboxNewsTab",  "#Pass_*",
                                    "#Tab_*",       "#Path_*",     "#OpenOffer",       "#Plate2",        "#Plate3",
                                    "#TeamQuest_*", "#BuildPiece", "#Piece_*",         "#PlayBonusLevel"};
// Levels beside the journey, of which a few are played in a sitting.
constexpr const char* sideLevels[] = {"#PlayGardenLevel", "#PlayRound"};
constexpr int sideLevelsASitting = 2;
constexpr const char* towardsAccount[] = {"#SignInWithGoogle", "#OpenSignIn"};
constexpr const char* towardsTeam[] = {"#JoinTeam", "#ViewTeam"};
// What leads on when there is nothing to take.
constexpr const char* waysOn[] = {"Tap to continue",
                                  "Next",
                                  "Map",
                                  "Resume",
                                  "Continue",
                                  "OK",
                                  "Okay",
                                  "Find a key",
                                  "Show me",
                                  "Claim and exit",
                                  "Give up",
                                  "Exit",
                                  "#LeaveUpgrades",
                                  "#LeaveGarden",
                                  "Later",
                                  "Cancel",
                                  "Skip",
                                  "#Close",
                                  "#Back"};
// The map's buttons that are no feature to look into.
constexpr const char* notVisited[] = {"#PlayNext", "#Scroll"};

// The order of the wanted words plays no part here, unlike in tapFirstOf().
bool isAmong(const Control& control, std::span<const char* const> wanted) {
    return std::ranges::any_of(wanted, [&](const char* it) { return control.is(it); });
}

int coins() { return SPrefs::GetInt(DBKeys::GameTotalCoins); }
int diamonds() { return SPrefs::GetInt(DBKeys::GameTotalDiamonds); }
int lives() { return SPrefs::GetInt(DBKeys::LifeStorage); }

std::string dateToday() {
    // The device's clock is read, which putAside() moves, so a wait can lead into another date.
    // The date is that of UTC.
    const time_t now = deviceMicroseconds() / 1'000'000;
    char date[16];
    std::strftime(date, sizeof date, "%F", std::gmtime(&now));
    return date;
}

int nodesBelow(const Node& node) {
    int count = 1;
    for (const Node* child : node.children()) count += nodesBelow(*child);
    return count;
}

// With that of the scene's part which it belongs to: "frozen_quest/Board".
std::string nameOfPanel(const Node& panel) {
    // Without "(Clone)" find() gives npos, and substr() then keeps the whole name.
    auto plain = [](const Node& node) { return node.name.substr(0, node.name.find("(Clone)")); };
    const Node* part = &panel;
    while (part->parent() && part->parent() != &Scenes::root()) part = part->parent();
    return part == &panel ? plain(panel) : plain(*part) + "/" + plain(panel);
}

// The cheapest that coins pay for, or coins and the diamonds that can be spared.
UpgradeItemHandler* upgradeWanted() {
    // Stays null when there are no upgrades here, or none that is unlocked, unfinished and within
    // the spare diamonds. Whether the coins suffice isn't looked at here.
    UpgradeItemHandler* best = nullptr;
    if (!UpgradeController::instance) return best;
    for (auto& tile : UpgradeController::instance->upgradeItemHandlerList)
        if (tile && !tile->IsItemLocked() && !tile->IsItemAtMax() &&
            tile->price().diamonds <= std::clamp(diamonds() - diamondsKept, 0, mostDiamondsForUpgrade) &&
            (!best || tile->GetUpgradeCost() < best->GetUpgradeCost()))
            best = tile.get();
    return best;
}

// Nobody is as quick in one try as in the next, as in tools/content/play.py: in one of six a person is slower by this
// share or more.
float paceOfThisTry() {
    constexpr float moods = .3f;
    // Three even draws from -1 to 1 add up to a spread of 1 around 0. A mood of 1 gives exp(.3),
    // about 1.35 seconds per tap; the ends, -3 and 3, give about 0.41 and 2.46.
    const float mood = randomFloat(-1, 1) + randomFloat(-1, 1) + randomFloat(-1, 1);
    return secondsPerTap * std::exp(moods * mood);
}

class Person {
  public:
    // The entry for today is held by reference for the whole sitting. A day added to the diary
    // meanwhile could leave it dangling, and a sitting that runs past midnight is booked on the
    // day on which it began.
    Person(const Sitting& sitting, Diary& diary, std::function<void()> step)
        : sitting_(sitting), diary_(diary), today_(diary.dayOf(dateToday())), step_(std::move(step)) {}

    // The exception can come out of the middle of a tap or of cooking, so the finger is lifted
    // before the sitting ends. The evening's level, coins and diamonds are written either way, but
    // memory and nodes only when the sitting ends on the map.
    void play() {
        try {
            while (!isDone()) glance();
        } catch (CutShort) { Input::release(); }
        today_.level = highestLevel();
        today_.coins = coins();
        today_.diamonds = diamonds();
    }

  private:
    struct CutShort {};

    // Waits for a life are counted in aside_. Of 30 minutes, with 600 seconds played and 900
    // waited, 300 seconds are left.
    double timeLeft() const { return sitting_.minutes * 60 - (realTime() - begun_) - aside_; }
    bool isDone() {
        if (timeLeft() > 0) return false;
        // The list must be fresh, as isMapAtRest() looks for the settings button in it.
        inReach_ = controlsInReach();
        // Time being up isn't enough: the player first gets back to the resting map, so that
        // memory is measured in the same place on different days.
        if (!isMapAtRest()) return false;
        const auto heap = mallinfo2();
        // Blocks in use on the heap and those mapped on their own are added up, and the pictures'
        // bytes taken off.
        today_.kilobytes = int((heap.uordblks + heap.hblkhd - bytesOfPictures()) / 1024);
        today_.nodes = nodesBelow(Scenes::all());
        return true;
    }

    // --- Choosing

    // Looks at the screen, does one thing, and takes a second for it.
    void glance() {
        // Comes before anything that can change place_, so that a gain is credited to where the
        // last action led.
        countGains();
        if (realTime() > lastCooked_ + longestWithoutLevel) fail("the player doesn't get to a level");
        // A lesson takes the whole glance, and the person's own wishes wait until it has nothing
        // more to ask.
        if (goAlongWithLesson([this] { pass(1); })) return;
        inReach_ = controlsInReach();
        notePanelInTurn();
        // The first that acts ends the row, so the order is the person's priorities. cookLevel()
        // also books the outcome of a level, and must do so before the later steps read the
        // failures in a row.
        const bool acted = watchFilm() || cookLevel() || takeWhatIsFree() || useKitchenUpgrades() || answerNoLives() ||
                           answerExtraChance() || startLevel() || useMap() || leave();
        // Glances in which nothing was done add up, and leave() grows bolder with their number.
        idleGlances_ = acted ? 0 : idleGlances_ + 1;
        pass(int(secondsPerTap * 60));
    }

    // The price must match exactly: a "Claim" that costs a film isn't found when a free one is
    // asked for. Taps are counted by name and words together, so a button whose words change
    // starts again from 0. The pointer leads into inReach_ and holds until that list is made anew.
    const Control* find(std::string_view wanted, Control::Price price = Control::free) const {
        auto found = std::ranges::find_if(inReach_, [&](const Control& it) {
            auto taps = tapsOnThisVisit_.find(it.told());
            return it.is(wanted) && it.price == price && !it.grey &&
                   (taps == tapsOnThisVisit_.end() || taps->second < mostTapsOnOneThing);
        });
        return found == inReach_.end() ? nullptr : &*found;
    }

    // The order of the words decides, not that of the controls on the screen.
    bool tapFirstOf(std::span<const char* const> wanted) {
        return std::ranges::any_of(wanted, [this](const char* it) { return tap(find(it)); });
    }

    // Here a single tap on this visit rules a control out, where find() allows twelve.
    bool lookInto() {
        auto isNew = [this](const Control& it) {
            const bool isBuilt = it.is("#Piece_*") && it.words.empty();  // it shows no cost any more
            return isAmong(it, inviting) && !isBuilt && it.price == Control::free &&
                   !tapsOnThisVisit_.contains(it.told());
        };
        auto found = std::ranges::find_if(inReach_, isNew);
        return found != inReach_.end() && tap(&*found);
    }

    bool takeWhatIsFree() {
        // On the resting map the other buttons are left to useMap(), which keeps account of when
        // they were visited.
        if (isMapAtRest()) return lookInto();
        const bool signedIn = !SPrefs::GetString(DBKeys::Login_UserID).empty() && SPrefs::HasKey("Google");
        if (!signedIn && highestLevel() >= signsInAtLevel && tapFirstOf(towardsAccount)) return true;
        if (signedIn && SPrefs::GetString(CurrentUser::teamKey).empty() && tapFirstOf(towardsTeam)) return true;
        if (tapFirstOf(welcome)) return true;
        // With the music a life would take twice as long to play, as each scene reads its tune anew.
        if (SPrefs::GetFloat(DBKeys::MusicVolume) > 0 && tap(find("#Music"))) return true;
        if (lookInto()) return true;
        if (sideLevels_ < sideLevelsASitting && timeLeft() > 0 && tapFirstOf(sideLevels)) return true;
        // While the level's panel is open no film is chosen, so that the level can start.
        if (today_.filmsChosen >= filmsADay || find("#PlayLevel")) return false;
        auto film = std::ranges::find_if(inReach_, [this](const Control& it) {
            return it.price == Control::film && !it.grey && !tapsOnThisVisit_.contains(it.told());
        });
        return film != inReach_.end() && tap(&*film);
    }

    bool watchFilm() {
        auto isFilm = [](const Control& it) { return it.is("#Curtain") && it.isBelow(App::heard); };
        auto film = std::ranges::find_if(inReach_, isFilm);
        if (film == inReach_.end()) return false;
        // The last tap tells whether the film was wanted: tap() sets the flag when the control's
        // price is a film. It is cleared below, so that a second film in a row counts as forced.
        ++(askedForFilm_ ? today_.filmsChosen : today_.filmsForced);
        note(askedForFilm_ ? "a film" : "a film that nobody asked for");
        askedForFilm_ = false;
        // Eight seconds at 60 frames, and then the back button is pressed to leave the film.
        pass(8 * 60);
        Input::pressBack();
        return true;
    }

    bool cookLevel() {
        auto& popups = OpenPopupContainer::instance;
        // With no level running, or with a popup over it, there is nothing to cook, but a result
        // may be on the screen.
        if (!GameController::instance || isLevelOver() || (popups && popups->IsActiveAnyPopup())) return noteOutcome();
        // Cooking may be broken off by a popup and taken up again; the note is written at the
        // first start alone.
        if (!std::exchange(inLevel_, true)) note("cooks, with " + std::to_string(lives()) + " lives left");
        place_ = "levels";
        const double begun = realTime();
        const std::string trouble = cook(paceOfThisTry(), [this] { pass(1); });
        if (!trouble.empty()) fail(trouble);
        today_.secondsCooking += int(realTime() - begun);
        lastCooked_ = realTime();
        // After cooking a new visit begins, and what was tapped before may be tapped again.
        tapsOnThisVisit_.clear();
        return true;
    }

    bool hasLost() { return find("Map") || find("Try again"); }

    bool noteOutcome() {
        // A loss is looked for first, and "Next" counts as a win only in the scene where levels
        // are played.
        const bool lost = hasLost(), won = !lost && Scenes::current() == "Gameplay" && find("Next");
        if (!inLevel_ || !(won || lost)) return false;
        // The result stays on the screen for several glances, and this lets it count once.
        inLevel_ = false;
        diary_.failuresInARow = won ? 0 : diary_.failuresInARow + 1;
        // With 5 lives at the start and 4 now, a life was lost; with 5 still there, the failure
        // was free.
        ++(won ? today_.won : lives() < livesAtStart_ ? today_.livesLost : today_.lostForFree);
        // False even when a result was booked, so that the same glance can go on to answer the
        // screen.
        return false;
    }

    bool mayPay() const { return diamonds() > diamondsKept; }
    const Control* paidWithDiamonds() const {
        auto found = std::ranges::find(inReach_, Control::diamonds, &Control::price);
        return found == inReach_.end() ? nullptr : &*found;
    }

    bool answerExtraChance() {
        // While inLevel_ holds, no result has been booked, so the failures counted here are those
        // of earlier tries.
        if (!inLevel_ || diary_.failuresInARow < failuresBeforePaying || !mayPay()) return false;
        // "paid" can't clash with a control's key, as those begin with '#'. It allows one payment
        // until the taps are cleared, which cooking on does.
        return !tapsOnThisVisit_.contains("paid") && tap(paidWithDiamonds()) && ++tapsOnThisVisit_["paid"];
    }

    bool answerNoLives() {
        auto refill = std::ranges::find_if(inReach_, [](const Control& it) { return it.isBelow("Refill"); });
        if (lives() > 0 || refill == inReach_.end()) return false;
        if (mayPay()) return tap(&*refill);
        tap(find("#Close"));
        constexpr int nextLife = 15 * 60;
        // The wait is the time for one life or what is left of the sitting: with 400 seconds left
        // it is 400, not 900.
        const int seconds = std::clamp(int(timeLeft()), 0, nextLife);
        note("has no lives, and waits");
        putAside(seconds);
        aside_ += seconds;
        today_.secondsWithoutLives += seconds;
        // Waiting isn't being stuck, so the limit for getting to a level starts anew.
        lastCooked_ = realTime();
        return true;
    }

    bool useKitchenUpgrades() {
        // Buying comes before choosing: once a buy button is in reach, the tile behind it has been
        // picked already. The raised count is above 0 and so serves as true.
        if (tap(find("#BuyUpgrade", Control::coins)) || tap(find("#BuyUpgrade", Control::diamonds)))
            return ++today_.upgrades;
        if (UpgradeController::instance && UpgradeController::instance->IsInUpgradeScene() && tap(find("Upgrade")))
            return true;  // yes, with diamonds
        UpgradeItemHandler* wanted = upgradeWanted();
        if (!wanted) return false;
        if (find("#PlayLevel") && !tapsOnThisVisit_.contains("#Upgrades")) return tap(find("#Upgrades"));
        auto tile = std::ranges::find_if(
            inReach_, [wanted](const Control& it) { return it.node->above<UpgradeItemHandler>() == wanted; });
        return tile != inReach_.end() && tap(&*tile);
    }

    bool startLevel() {
        if (Scenes::current() == "MainScene") return tap(find("Play"));
        const Control* play = find("#PlayLevel");
        if (!play) return false;
        // A panel in another state than Default belongs to a side level, which has a limit of its
        // own.
        const bool isJourney = NewLevelPanel::instance->currentPanelState == NewLevelPanel::Default;
        // The map's buttons are away while the level's panel is open.
        const bool hasOtherPlans = isJourney ? realTime() > lookedAround_ + betweenVisits
                                             : StaticGameVariables::BuildEventOn && sideLevels_ >= sideLevelsASitting;
        // The panel is also closed when time is up, since the sitting can end only on the resting
        // map. On the journey it is closed when the last full look at the map was more than 900
        // seconds ago.
        if (timeLeft() <= 0 || hasOtherPlans) return tap(find("#Close"));
        // One booster is tapped in a glance. The next glance comes back here for another, and the
        // level starts when none is left to select.
        if (diary_.failuresInARow >= failuresBeforeBoosters)
            for (const Control& it : inReach_) {
                auto* booster = it.node->above<MyBooterButton>();
                if (booster && booster->MyBoosterState == MyBooterButton::Available && !booster->IsBoosterSelected &&
                    !tapsOnThisVisit_.contains(it.told()))
                    return tap(&it);
            }
        // Must be noted before the tap, as noteOutcome() compares the lives with it to tell a lost
        // life from a free failure.
        livesAtStart_ = lives();
        sideLevels_ += !isJourney;
        return tap(play);
    }

    bool isMapAtRest() const {
        auto& popups = OpenPopupContainer::instance;
        return Scenes::current() == "LevelScene" && popups && !popups->IsActiveAnyPopup() &&
               std::ranges::any_of(inReach_, [](const Control& it) { return it.is("#SettingsButton"); });
    }

    // Every button of the map once a day, and again when its red dot calls; then the next level.
    bool useMap() {
        if (!isMapAtRest()) return false;
        // The first glance at the resting map just waits. A tap sets this back, so the wait comes
        // again after each thing done.
        if (!std::exchange(wasAtRest_, true)) return true;  // something may be about to open
        // Nothing new is begun, and isDone() ends the sitting from here. True keeps the idle count
        // at 0.
        if (timeLeft() <= 0) return true;
        tapsOnThisVisit_.clear();
        for (const Control& it : inReach_) {
            if (!(it.isBelow("Menus") || it.is("#Restaurants")) || isAmong(it, notVisited)) continue;
            auto visit = visited_.find(it.name);
            const bool isNew = visit == visited_.end();
            // A button new to this sitting is wanted, except those under "Offers" other than the
            // shop, which need a red dot or must be unknown to the diary.
            const bool wanted =
                it.calls || !diary_.met.contains(it.name) || (isNew && (it.is("#ShopButton") || !it.isBelow("Offers")));
            // A button visited before waits for half of betweenVisits: tapped at 1000 seconds with
            // its red dot showing, it is taken again from 1450.
            if (!wanted || (!isNew && realTime() < visit->second + betweenVisits / 2)) continue;
            visited_[it.name] = realTime();
            place_ = it.name;
            return tap(&it);
        }
        // Reached when no button is wanted any more. From now on startLevel() lets the journey's
        // panel stay open for 900 seconds.
        lookedAround_ = realTime();
        place_ = "map";
        return tap(find("#PlayNext")) || tapFirstOf(sideLevels) || tap(find("Play"));
    }

    bool leave() {
        // The count is from before this glance, so the first idle one waits, unless the level's
        // result is already there to be answered.
        if (idleGlances_ == 0 && !find("Next") && !hasLost()) return false;  // something may be on its way
        if (tapFirstOf(waysOn)) return true;
        if (idleGlances_ < 3) return false;
        if (auto* hand = Scenes::first<PointingHand>()) return touch(hand->node().worldPosition(), "the hand");
        // From the third idle glance on, odd counts press back, and even ones above 8, such as 10,
        // tap the middle. Both return false, so that the count goes on rising if they don't help.
        if (idleGlances_ % 2 && !inReach_.empty()) {
            note("back");
            Input::pressBack();
        } else if (idleGlances_ > 8) {
            touch({}, "the middle");
        }
        return false;
    }

    // --- Doing

    bool tap(const Control* control) {
        // Null is allowed, so that the result of find() can be passed on unchecked.
        if (!control) return false;
        diary_.meet(control->name);
        ++tapsOnThisVisit_[control->told()];
        // Set anew by each tap on a control, so a film that starts after some other tap counts as
        // forced.
        askedForFilm_ = control->price == Control::film;
        wasAtRest_ = false;
        return touch(control->at, control->told());
    }

    bool touch(Vec2 at, const std::string& what) {
        // What lies under the point is compared before and after a short look. If it changed, the
        // tap is left out, but the glance is used up, and the next one sees the new screen.
        const Ref seen = Input::reached(at);
        pass(finger::glance);
        if (seen != Input::reached(at)) return true;  // it has gone, or something has come over it
        note("taps " + what);
        finger::tap(at, [this] { pass(1); });
        return true;
    }

    void pass(int frames) {
        while (frames-- > 0) {
            step_();
            // Cooking and taps step through here as well, so such a sitting can end in the middle
            // of either.
            if (sitting_.endsAnywhere && timeLeft() <= 0) throw CutShort();
        }
    }

    // --- Remembering

    void countGains() {
        // The rise since the last glance, with spending counted as 0: from 500 to 450 nothing is
        // gained, and the next rise is measured from 450. The old amounts are replaced before the
        // return below, so a rise seen in MainScene isn't booked later.
        const int moreCoins = std::max(0, coins() - std::exchange(coins_, coins()));
        const int moreDiamonds = std::max(0, diamonds() - std::exchange(diamonds_, diamonds()));
        if (moreCoins + moreDiamonds == 0 || Scenes::current() == "MainScene") return;
        note("gains " + std::to_string(moreCoins) + " coins and " + std::to_string(moreDiamonds) + " diamonds");
        today_.coinsGained += moreCoins;
        today_.diamondsGained += moreDiamonds;
        diary_.gains[place_].coins += moreCoins;
        diary_.gains[place_].diamonds += moreDiamonds;
    }

    void notePanelInTurn() {
        auto& queue = UiPanelOpener::Instance;
        const Ref<Component> panel = queue ? queue->inTurn : Ref<Component>();
        // The panel is remembered in every case, so one that stays in turn over many glances is
        // noted once. The level's own panel isn't counted as opening by itself.
        if (panel == std::exchange(inTurn_, panel) || !panel || panel.get() == AutoOpenLevelPanel::instance.get())
            return;
        place_ = nameOfPanel(panel->node());
        note(place_ + " opens by itself");
        ++today_.openedByThemselves[place_];
        // A panel that has just opened begins a new visit, so its buttons aren't held back by
        // earlier taps.
        tapsOnThisVisit_.clear();
    }

    void note(const std::string& what) {
        // Waits are added, so the notes show the time as the player lived it: 125 seconds played
        // and 900 waited give 17:05.
        const int second = int(realTime() - begun_ + aside_);
        char when[48];
        std::snprintf(when, sizeof when, "%s %2d:%02d L%d  ", today_.date.c_str(), second / 60, second % 60,
                      highestLevel());
        if (sitting_.aloud) std::printf("%s%s\n", when, what.c_str());
        lately_.push_back(when + what);
        // Kept whether or not the notes are printed, as fail() tells the last 25.
        if (lately_.size() > 25) lately_.pop_front();
    }

    [[noreturn]] void fail(const std::string& why) const {
        std::string all = why + ", in " + Scenes::current() + ", after";
        for (const std::string& line : lately_) all += "\n        " + line;
        all += "\n    in reach:";
        // Looks afresh, as the screen may have changed since inReach_ was filled.
        for (const Control& it : controlsInReach()) all += " " + it.told();
        throw std::runtime_error(all);
    }

    const Sitting sitting_;
    Diary& diary_;
    Day& today_;
    const std::function<void()> step_;
    // Must be declared before lastCooked_, which starts from it.
    const double begun_ = realTime();
    // Starting 900 seconds below zero makes the first look at the map due at once, before a level
    // of the journey.
    double aside_ = 0, lastCooked_ = begun_, lookedAround_ = -betweenVisits;

    std::vector<Control> inReach_;
    std::map<std::string, int> tapsOnThisVisit_;
    std::map<std::string, double> visited_;  // the map's buttons, and when last
    int idleGlances_ = 0, livesAtStart_ = 0, sideLevels_ = 0;
    bool inLevel_ = false, askedForFilm_ = false, wasAtRest_ = false;

    std::string place_ = "map";
    // What the player already owns when sitting down is the starting point, and no gain.
    int coins_ = coins(), diamonds_ = diamonds();
    Ref<Component> inTurn_;
    std::deque<std::string> lately_;
};

}  // namespace

void live(const Sitting& sitting, Diary& diary, const std::function<void()>& step) {
    Person(sitting, diary, step).play();
}

// To the game this is a person leaving and coming back. The clock is moved between pausing and
// resuming, so that the game finds the time gone by when it wakes, as after a real absence.
void putAside(double seconds) {
    App::focus(false);
    App::pause(true);
    steerDeviceClock(deviceMicroseconds() + int64_t(seconds * 1e6));
    App::pause(false);
    App::focus(true);
}

}  // namespace life
