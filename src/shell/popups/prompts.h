// Popups with one purpose: too few coins, too few diamonds, the permission to send notifications, feedback, the
// players' Discord server, and the caption "coming soon".
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "shell/popups/event_panel.h"
#include "shell/popups/panel_turn.h"
#include "shell/popups/popup.h"

namespace engine {
class Button;
}

class NotEnoughCoinsController : public First<NotEnoughCoinsController> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Label> CoinsIHaveText, CoinsNeededText, DiamondsNeededText;
    Ref<Button> UpgradeButton;

    void InitPanelData(int coinsOwned, int coinsNeeded, int diamondsRequired);
    void OpenPanel(PopOpenCloseAnim* popupToClose = nullptr);
    void ClosePanel();
};

class NotEnoughDiamondsPop : public First<NotEnoughDiamondsPop> {
  public:
    Ref<PopOpenCloseAnim> PopOpenCloseAnimInstance;
    Ref<Label> balance;

    void OpenNotEnoughDiamondsPop();
    void OkayBtnPress();
    void OpenPurchaseStore();
};

// Asks for the permission to send notifications, and pays 50 diamonds for it once. It also pays who comes back through
// notifications for seven days.
class NotificationPopupController : public Single<NotificationPopupController, PopOpenCloseAnim>,
                                    public IBasePanelOpenConditionInterface {
  public:
    static constexpr const char* GetNotificationRewardKey = "GetNotificationRewardKey";
    Ref<Node> RewardText, NormalText;  // the message with the offer and without
    std::function<void()> AutoOpenEvent;
    bool isSetPopup = false;  // the queue opens it for the permission
    bool isClick = false;     // the player wants to turn notifications on
    PanelCloseCall panelCloseCall;

    static bool IsRewardGranted();
    void OpenPopup();
    void ClosePopup();
    void TurnOnClick();
    void OpenAndroidSetting();
    bool CheckNotificationAllowed() const;
    bool isOwed() const;
    void RewardGranted();
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void PanelCloseCallback() { panelCloseCall(); }

    void onStart() override;
    void onFocus(bool focused) override;

  private:
    void giveDiamonds(const std::string& header, const std::string& markKey, std::function<void()> mark);
    void giveSevenDaysReward();
};

class DiscordPopController : public First<DiscordPopController> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnimInsatance;
    Ref<Label> discordTxt;

    void OpenDiscordPopUp();
    void OpenDiscordLinkClick();
    void ClosePanel();

    void onStart() override;
};
