// What the panels with rewards have in common: they open behind the clock guard, by a tap or as the queue's turn, and
// give that turn back on every way out. A panel's look is made anew at each opening, so a closed one costs nothing.
#pragma once
#include <functional>

#include "core/engine.h"
#include "shell/popups/panel_turn.h"
#include "shell/rewards/claim.h"

class PopOpenCloseAnim;

class RewardPanel : public Component, public IBasePanelOpenConditionInterface {
  public:
    struct Habits {
        const char* autoOpenKey = nullptr;  // holds the day of the year on which it last opened by itself
        bool guarded = true;                // stays closed under a wrong clock
        bool showsBalances = false;
    };
    explicit RewardPanel(Habits habits) : habits_(habits) {}
    RewardPanel() : RewardPanel(Habits{}) {}

    bool IsPanelOpen() const { return open_; }  // also while another popup covers it
    bool isShown() const;
    bool needsBalances() const { return habits_.showsBalances && isShown(); }
    void OpenPanel();
    virtual void ClosePanel() { close(); }  // the cross and the back key

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void takeTurn(std::function<void()> closeCallback);  // from another panel; the day isn't noted
    bool IsMatchLastAutoOpenDay() const;
    void SetLastAutoOpenDay();

  protected:
    PanelCloseCall panelCloseCall;
    bool isAutoOpen = false;

    virtual bool mayOpen() { return true; }
    virtual void addView(Node& screen) = 0;
    virtual void opened() {}
    virtual void closed() {}  // before the turn goes back

    void close();
    static bool paysWhenClosed();  // not under a wrong clock, whose notice would keep who only leaves
    bool pay(Claim what);
    Node& addBody(Node& screen, const std::string& title, const char* colour, Vec2 size);  // with ribbon and cross

  private:
    Habits habits_;
    Ref<PopOpenCloseAnim> popup_;
    bool open_ = false;
};
