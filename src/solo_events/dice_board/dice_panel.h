// The dice board on the map: a picnic with a ring of plates, over which the player's token hops, and the popup that
// sells spoons. A roll is settled in the save before the dice fall; what follows only shows it.
#pragma once
#include <array>

#include "events/start_check.h"
#include "shell/popups/event_panel.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "solo_events/dice_board/board.h"

class CommonEventTimer;
class EventPopup;
struct Bought;

class DiceEventStartCheck : public StartCheckOf<DiceEventStartCheck> {
  public:
    bool IsEventAvailable() override;
    void eventPlaced() override;
    void openEvent() override;
    bool hasClaim() override;
};

class DiceEventPlayScript : public Single<DiceEventPlayScript, EventBasePanelInitialzer> {
  public:
    Ref<CommonEventTimer> EventTimer;
    DiceBoard board;
    bool isPlayingAnimation = false;
    bool testing = false;   // for testers: rolls are free
    int numberOfjumps = 0;  // and go so far; 0 for any move

    void OpenDiceEventPanel();
    void CloseDiceEventPanel();
    void RollButtonClick();
    void OnClickSpoonBalanceBar();
    void showAnew() override;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "RDice"; }

    void onWake() override;
    void onStart() override;

  private:
    bool isRunning() const;
    bool canRoll() const;  // else the button leads to more spoons, and says so
    bool pay(ClaimName name, Rewards rewards, float delay, std::function<void()> mark,
             std::function<void()> shown = {});
    Routine playMove(int from, int move, RewardObjectStruct found, int keys, bool opensChest);
    bool payChest(float delay);
    void testChest();
    void UpdateSpoonDetails();
    Routine PlaySpoonMoveAnimation(Vec2 from, int amount);

    // --- The look
    static constexpr float throwSeconds = 1, hopSeconds = .47f, keySeconds = 1, chestSeconds = 4;
    void showBoard();
    void showSpoonPacks();
    void addControls(Node& scene);
    void addTestBtns(Node& panel);
    void addSpoonCountToButton();
    Routine throwDice(int move);
    Routine hopTo(int cell);
    Routine flyKey(int cell, int keys);
    Routine flySpoons(Vec2 from, int amount);
    void openChest();

    Ref<EventPopup> popup_, spoonPacks_;
    Rewards collectableReward;
    std::array<Ref<Node>, DiceBoard::cellCount> plates_, rewardObjects;
    Ref<Node> playerAnchor, dicesObject, cup_;
    Ref<Picture> centerChest;
    Ref<Label> spoonDetailText, sidePanelButtonSpoonText;
    Ref<Button> roll_;
    ProgressBar keyProgress_;
};

inline constexpr const char* spoonPackProducts = "brisolo.dice.";
int spoonsIn(const std::string& product);
