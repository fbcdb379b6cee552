// The end of a level: decides whether it is won, and on a win turns it into progress. The life comes back, coins and
// diamonds are banked, the next level opens, and every event, task and achievement gets its share.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class Tutorial;

class GameCompleteManager : public Component {
  public:
    static inline Ref<GameCompleteManager> instance;
    float AchievedTargetValue = 0, TargetValue = 0;  // as of the decision
    int StarCount = 0;
    bool IsGameCompleted = false;  // won
    bool IsAutoCompleted = false;  // by a tester
    int LevelCompleteWithOutFailedCounter = 0;
    std::vector<Ref<Tutorial>> tutorials;

    void CheckGameCustomer();         // a customer has gone: was it the last one?
    void GameCompleted();             // the level is over: won or lost?
    Routine GameCompletedFunction();  // won
    Routine GameFailedFuntion();      // out of customers
    void GameCompletedOnEditor();     // won at once, for testers
    bool CheckIsTester() const;
    bool IsQuittingFromPauseMenu() const;

    // Back to the map, after so many seconds of real time.
    void QuitGame(float seconds) { run(SceneLoadDelay(seconds)); }
    Routine SceneLoadDelay(float seconds);
    void LoadGamePlayScene();  // or straight into the level again
    void ShowInstAdsIfAvailable();

    void ShowDailyTaskProgress();     // on the results panel
    void DisableCustomerSkeletons();  // the customers are gone at once

    void onWake() override;
    void onStart() override;

  private:
    void recordPlayTime();
    void openNextLevel();
    void suggestUpgrade();
    void tellEvents(bool hasKey, int coins);
    void praise(int coins);
};

// The life that the level start popup took. Only a win gives it back, or a level that could not be played.
void returnLife();
