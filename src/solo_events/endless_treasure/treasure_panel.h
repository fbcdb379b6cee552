// The endless treasure on the map: a sea with six islands, each a card of the chain. The player takes what lies on the
// first, for free, for an advertisement or for money; then it sinks, the others drift on and a new one rises.
#pragma once
#include <deque>

#include "events/start_check.h"
#include "solo_events/endless_treasure/chains.h"

struct Bought;

class EndlessTreasureEventStartCheck : public StartCheckOf<EndlessTreasureEventStartCheck> {
  public:
    bool IsEventAvailable() override;  // and begins a cycle when one is due
    void openEvent() override;
    int eventTimeInDays() const { return eventTimer->EndDate - eventTimer->StartDate; }

  private:
    Routine countDown();
    void EventEnds();
    RoutineHandle countdown_;
};

class EndlessTreasureController : public Single<EndlessTreasureController, EventBasePanelInitialzer> {
  public:
    static constexpr int maxCardShowWhenBoot = 6;
    SidePanels& CurrentPanel = chosenPath("EndlessTreasure");

    void OpenSaleOfferPanel();
    void CloseSaleOfferPanel();
    void SetCurrentPanel(SidePanels tab);
    void OfferButtonClick(int slot);
    bool IsAnimationPlaying() const { return isRewardCollecting; }
    static bool IsMatchLastAutoOpenDay();
    void showAnew() override {
        if (!isRewardCollecting) showChain();
    }
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "ETreasure"; }

    void onWake() override;
    void AutoOpenCheck();  // while the event is new to the player
    void onStart() override { AutoOpenCheck(); }

  private:
    static std::string GetCurrentPanelStringName(SidePanels tab);
    bool isShowing(SidePanels tab, int place) const;
    void take(const TreasureChain& chain, int place, bool paidFor);
    void showBought(const TreasureChain& chain, int place, const Bought& bought);
    Routine moveOn();
    void _CheatResetIndex();

    // --- The look
    struct Card {
        Ref<Node> node, goods, mist, button;
    };
    void showChain();
    Card addCard(int slot);
    void addCardButton(Card& card, int place, bool locked);
    Routine tickFirstCard();
    Routine unlockSecondCard();
    Routine driftOn();

    Ref<EventPopup> popup_;
    TreasureChain chain_;
    int currentOffer = 0;             // the place in the chain of the first card that is shown
    bool isRewardCollecting = false;  // from the taking of a card until the next can be taken
    std::deque<Card> cards_;
    Ref<Node> islands_, ship_;
};
