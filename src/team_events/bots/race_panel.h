// A race on the map. A tap on its button invites the player or opens the board; opening the board joins the race and
// brings it up to date, and closing that of a race that is over pays and clears it. The board comes by itself once a
// run, and to tell of the end.
#pragma once
#include "events/start_check.h"
#include "shell/popups/event_panel.h"
#include "team_events/bots/bot_race.h"

class ContestPopup;
class RacePanel;
struct EventParts;

// What a race's screens show of their own, besides the pictures in its folder. Texts are keys.
struct RaceLook {
    const char *invitation, *ended;
    const char* scoreIcon;
    const char *opensWith, *risesWith;  // sounds
    std::optional<RewardType> flies{};  // to its button, after a level

    // --- The board with the list
    const char *caption = "", *strip = "";
    bool tellsOfPrize = true;  // in the caption once it is over
    Vec2 list{}, listWhenOver{};
    float gap = 5, roomyGap = 5;  // between rows; the second without strip and claim button
    int longWay = 1;              // points that take a leader half way up the scene
    bool placeOnlyWhenOver = false;
    bool league = false;  // plain numbers, and the place also on the map's button

    // --- Beside the level's start panel
    bool sideCard = true, youOnCard = true;
    float boardAfterCard = .4f;  // seconds
};

// A race for what levels hold: `collected` counts it in the running one, and `noted` is set once that has been banked.
EventParts raceForFinds(BotRace& race, const RaceLook& look, int (*collected)(), bool& noted);

class RaceStartCheck : public EventStartCheck {
  public:
    Ref<RacePanel> panel;

    void eventPlaced() override;
    void InitEventUIButton() override;
    void openEvent() override;
    void OnEventFinished() override;
    bool hasClaim() override;
    bool isLive() const;   // the player may join, or takes part
    bool hasNext() const;  // another race, after one that is over
    int place() const;     // of a league's player; 0 for none
    void showOnButton();   // the red dot and the place; between two runs the button stays only for a prize

  private:
    Ref<Node> OnLevelScreenRankText;
};

class RacePanel : public EventBasePanelInitialzer {
  public:
    RacePanel(BotRace& race, const RaceLook& look) : race(race), look(look) {}
    BotRace& race;
    const RaceLook& look;
    Ref<RaceStartCheck> check;

    void OpenPlayAreaPopup();  // the invitation or the board
    void ClosePlayAreaPopup();
    void ClaimButtonClick();
    bool isTooLate() const;  // the run has ended since it was offered; says so
    // Takes the gift that `button` shows, if any, and goes on with `then`; not under a wrong clock.
    void accept(Button& button, bool reportGift, std::function<void()> then);
    virtual void showHint() { check->showHint(); }
    void showAnew() override;

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return race.rules.code; }
    bool canWaitForNextVisit() const override { return !hasEnded(); }
    void onWake() override;
    void onStart() override;

  protected:
    Ref<ContestPopup> board_;
    bool hasClaimRewardAvailable = false, isOver_ = false;  // as the board shows it

    // `before` is the field as the player saw it last, the best first.
    virtual void addBoard(Node& panel, const std::vector<Racer>& before);
    virtual void paid();  // and shown
    bool pay(float delay = 0);
    void closeBoard();
    void beginNext();  // in place of a race that is over
    int paceOf(const Racer& racer) const;

  private:
    void OpenInfoPopup(bool toPlay);
    void CloseInfoPopup();
    void openBoard();
    void noteOpening();
    bool hasEnded() const;
    void addTesterTools(Node& panel);
    void addList(Node& panel, const std::vector<Racer>& before);
    void addOwnScene(Node& panel, const std::vector<Racer>& before);

    Ref<ContestPopup> invitation_;
    bool busy_ = false;  // a gift or a prize is on its way
};
