// The one road for all that a won level brings. First it is banked, in the frame of the win: the life comes back, coins
// and diamonds, the next level, a key, and what events, tasks and achievements count. Then the cloud, which copies the
// save, and all who listen are told. The results come last, and only show, but for the
// coins that a film doubles there.
//
// An event gets its share by a part of its definition:
//     .levelWon = [](const WonLevel& level) { MyDB::Count(DBKeys::CarRaceScore); }       // events/event_definition.h
// Whoever counts more than that, or before the event is unlocked, listens to core/state/level_deeds.h. And whoever only
// wants to know when all is saved listens to GameDelegates::onLevelWin.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

class Tutorial;
struct WonLevel;

class GameCompleteManager : public First<GameCompleteManager> {
  public:
    float AchievedTargetValue = 0, TargetValue = 0;  // as of the decision
    int StarCount = 0;
    bool IsGameCompleted = false;  // won
    bool IsAutoCompleted = false;  // by a tester
    int LevelCompleteWithOutFailedCounter = 0;
    std::vector<Ref<Tutorial>> tutorials;

    void EndRowUnlessWon();           // of the levels that are won without a loss
    void CheckGameCustomer();         // a customer has gone: was it the last one?
    void GameCompleted();             // the level is over: won or lost?
    Routine GameCompletedFunction();  // won
    Routine GameFailedFuntion();      // out of customers
    void GameCompletedOnEditor();     // won at once, for testers
    bool CheckIsTester() const;

    // Back to the map, after so many seconds of real time.
    void QuitGame(float seconds) { run(SceneLoadDelay(seconds)); }
    Routine SceneLoadDelay(float seconds);
    void ShowInstAdsIfAvailable();

    void ShowDailyTaskProgress();             // on the results panel
    static std::vector<int> upgradePrices();  // of this kitchen, for what the player can improve by now

    void onStart() override;

  private:
    void recordPlayTime();
    Routine endCustomers();
    void tell(const WonLevel& won);
    // What fails for one feature is told to the makers, with the level, and the next one gets its turn.
    static void step(const std::string& what, const std::function<void()>& call);

    // --- level_earnings.cpp
    void bank(const WonLevel& won);
    void countRowOfWins();
    void goOn(bool hasKey);  // on the journey
    void openNextLevel();
    void suggestUpgrade();
    void countWin(const WonLevel& won);  // for events, tasks and achievements
    void praise(int coins);
    static void countBoostersForAchievements();
};

// The life that the level start popup took. Only a win gives it back, or a level that could not be played.
void returnLife();
