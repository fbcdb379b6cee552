// The way into every contest of real teams. The player must be online and signed in, the team world loaded, and the
// team large enough; whoever is turned away is told why, and every wait for the cloud ends and takes its overlay along.
#pragma once
#include <string>
#include <vector>

#include "core/save/save_keys.h"
#include "events/start_check.h"
#include "shell/popups/event_panel.h"

class TeamContestPanel;

// Between two runs its button stays only while something is left to settle.
class TeamContestCheck : public EventStartCheck {
  public:
    Ref<TeamContestPanel> panel;

    void eventPlaced() override;
    void InitEventUIButton() override;
    void openEvent() override;
    void OnEventFinished() override;
    bool hasClaim() override;
    bool isLive() const;
    void showOnButton();
};

class TeamContestPanel : public EventBasePanelInitialzer {
  public:
    static constexpr int requiredMembers = DBKeys::TeamTournamentEvent_RequiredMembers;
    Ref<TeamContestCheck> check;

    virtual void placed() = 0;  // its button is there, and the queue is about to be asked
    virtual void OpenPopup() = 0;
    virtual void showEnd() = 0;  // on whatever is open
    virtual bool HasNewsFeedClaim() = 0;
    virtual bool hasEnded() = 0;  // a run that the player took part in, and that is still to be settled
    virtual bool isOpenToPlayer() const { return true; }  // false: none of their levels count any more

    void onStart() override;
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    bool canWaitForNextVisit() const override { return !urgent_; }

  protected:
    struct Refusals {
        const char *noTeam, *tooFew;  // text keys
    };
    explicit TeamContestPanel(Refusals refusals) : refusals_(refusals) {}

    static bool isReachable();       // online and signed in
    void openByItself(bool urgent);  // with something that it can show only now, or that ends a run
    void OpenPanel();
    bool mayKnock();         // not while something is on its way; else as isReachable, with a toast
    std::string obstacle();  // why the player's team can't take part, as far as that is known; or nothing
    void enter();            // loads, and ends in `entered` or `leave`
    virtual std::vector<std::string> otherTeams() const { return {}; }  // whose members are needed too
    Routine leadToTeams();                                              // and says why
    virtual void entered() = 0;
    virtual void closePopups() = 0;
    void dismiss();  // closes what is open and leaves, and settles nothing
    void leave();    // the queue goes on, and the button is brought up to date

    bool busy_ = false;     // loading, or a prize is on its way
    bool unasked_ = false;  // it opens by itself, and so gives up without a word

  private:
    Routine loadAndEnter();
    Routine leaveAfterHub();
    void turnAway(const std::string& why);

    Refusals refusals_;
    bool urgent_ = false;
    std::string team_;  // for which it has opened
};
