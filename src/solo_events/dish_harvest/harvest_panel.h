// The dish harvest on the map: an orchard lane with a crate under each tree, along which a tractor drives as dishes are
// served. What it has reached is collected when the panel opens, cell by cell and path by path.
#pragma once
#include "events/start_check.h"
#include "shell/rewards/widgets.h"
#include "solo_events/dish_harvest/ladder.h"

class DishHarvestStartCheck : public StartCheckOf<DishHarvestStartCheck> {
  public:
    bool IsEventAvailable() override;  // and begins the week when that is due
    void eventPlaced() override;
    void openEvent() override;
    void OnEventFinished() override;
    bool hasClaim() override;
    void CheckAndGetRewardIfAvailable(std::function<void()> then);  // pays what last week owes

  private:
    Routine beginNextWeek();
};

class HarvestController : public Single<HarvestController, EventBasePanelInitialzer> {
  public:
    HarvestLadder ladder;
    SidePanels& currentOpenHarvest = chosenPath("DishHarvest");

    void OpenPanel();
    void ClosePanel();
    void SwitchSubHarvestType(SidePanels path);
    bool IsTargetAchieved() const { return ladder.IsTargetAchieved(currentOpenHarvest); }
    PathOpener& openerOf(SidePanels path) { return *openers_[size_t(path)]; }
    void showAnew() override;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "DH"; }

    void onWake() override;
    void onStart() override;

  private:
    std::string title() const;  // of the path that is shown
    void showPanel();
    void collectWhatIsDue();
    Routine collect();
    void ShowRewardsDetails(int id);
    void OnPurchasePremium();
    void TestIncreaseDishHarvest(int dishes);

    // --- The look
    struct Cell {
        Ref<Node> crate, goods, lock, tick;
        Ref<Picture> ring;
    };
    struct Progress {
        ProgressBar bar;
        Ref<Node> reward;  // holds its picture
    };
    void showPath();
    void addLane();
    Cell addCell(Node& lane, int id);
    void addHeader();
    void showProgress();
    void showProgressOn(const Progress& widget, SidePanels path, bool withAmount) const;
    void addProgressToButton();
    float tractorAt(int dishes) const;
    void ScrollToCurrentCell(float seconds);
    Routine PlayUnlockAnimation(int id);

    Ref<EventPopup> popup_, FirstTimeHintPop;
    std::array<Ref<PathOpener>, allPaths.size()> openers_;
    RoutineHandle collecting_;
    bool landed_ = false;    // the rewards of the cell that is being collected
    int dishesToShow_ = 0;   // of the level just won: the tractor has yet to drive their way
    double switchEnds_ = 0;  // real time
    PathWindow window_;
    std::vector<Cell> RewardCellsGroup;
    Ref<Scroll> MyscrollRect;
    Ref<Node> tractor_, ActiveCellRoundGlow;
    Ref<Label> captionText;
    Progress inPanel_, onButton_;
    Tween scrollMoveTween;
};

enum class HarvestGreeting { unlocked, firstVisit };
void showHarvestGreeting(EventPopup& popup, HarvestGreeting which);
