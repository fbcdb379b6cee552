// The chef's fortune on the map: seven chests on clouds, and a balloon over the leading one. Caps that levels have
// earned fly into its bar, and when a chest has been opened it sails on to the next.
#pragma once
#include "events/start_check.h"
#include "shell/rewards/widgets.h"
#include "solo_events/chef_fortune/fortune.h"

class CommonEventTimer;

class ChefFortuneEventStartCheck : public StartCheckOf<ChefFortuneEventStartCheck> {
  public:
    bool IsEventAvailable() override;
    void eventPlaced() override;
    void InitEventUIButton() override;
    void OnEventFinished() override;
    void openEvent() override;
    bool hasClaim() override;
    bool isRunning() const;
};

class ChefFortunePanelHandler : public Single<ChefFortunePanelHandler, EventBasePanelInitialzer> {
  public:
    static inline int capsToShow = 0;  // won since the panel was last open
    Ref<CommonEventTimer> eventTimer;
    SidePanels& CurrentPanel = chosenPath("ChefFortune");

    void OpenMainPanel();
    void OpenPopupFromRopePanel();
    void CloseMainPanel();  // collects first what there is
    void SetCurrentPanel(SidePanels path);
    void OnCollectButton_Clicked();
    static bool CanCollectBtnIsOn(SidePanels path);
    IBasePanelOpenConditionInterface* openerOf(SidePanels path);
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    std::string GetEventCode() const override { return "CF"; }
    void showAnew() override;

    void onWake() override;
    void onStart() override;

  private:
    void close();
    Routine afterClaim();
    void OnPurchaseSuccess();
    void TestButton(int caps);
    static std::string headerOf(SidePanels path);

    // --- The look
    void OpenStartPanel();
    void showPath();
    void addChests(const ChefFortuneData& record);
    void addBalloon(const ChefFortuneData& record);
    void showCapsArriving(const ChefFortuneData& record, int caps);
    void UpdateButtonStatus();
    void fillEventButton();
    void openChest(int chest);
    Routine sailOn();

    Ref<EventPopup> mainPanel, startPanel;
    std::array<Ref<PathOpener>, allPaths.size()> openers_;
    FortuneChests rewardDatas;
    bool firstTimeIntitialized = false, collecting_ = false;
    PathWindow window_;
    std::array<Ref<Picture>, ChefFortuneData::chestCount> chestHolders;
    Ref<Node> balloon_, progressField, collectButton, BuyBtn, RewardCollectCompleted;
    ProgressBar progress_;
    Ref<Picture> buttonFill_;
};
