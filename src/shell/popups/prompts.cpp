/*
 * Fills the prompts with their numbers, opens and closes them, and pays for allowed notifications.
 * The coin and diamond prompts open outside the popup stack, while the Discord one goes through
 * it. The notification prompt is the involved one: `permission` puts it in the queue, then
 * InitialPanelOpenCall keeps the queue's callback and lets AutoOpenEvent choose between asking and
 * paying. Each way out has to end in PanelCloseCallback, either directly or when the claim's show
 * is over.
 */
#include "shell/popups/prompts.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/state/wanted.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "shell/external_links.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_pipeline.h"

// ------------------------------------------------------------------ Too few coins

void NotEnoughCoinsController::InitPanelData(int coinsOwned, int coinsNeeded, int diamondsRequired) {
    CoinsIHaveText->set(std::to_string(coinsOwned));
    CoinsNeededText->set(std::to_string(coinsNeeded));
    DiamondsNeededText->set(std::to_string(diamondsRequired));
}

void NotEnoughCoinsController::OpenPanel(PopOpenCloseAnim* popupToClose) {
    if (popupToClose) popupToClose->ClosePanel();
    // Has to be off before OpenPanel, which would otherwise go through the stack and send away the
    // popup beneath.
    PopOpenCloseAnimInstance->IsAutoClose = false;
    PopOpenCloseAnimInstance->OpenPanel();
}
void NotEnoughCoinsController::ClosePanel() { PopOpenCloseAnimInstance->ClosePanel(); }

// ------------------------------------------------------------------ Too few diamonds

void NotEnoughDiamondsPop::OpenNotEnoughDiamondsPop() {
    // Read from the save at each opening, so the caller passes no balance.
    balance->set(withNumbers(words("You have: {0}"), {SPrefs::GetInt(DBKeys::GameTotalDiamonds)}));
    PopOpenCloseAnimInstance->IsAutoClose = false;
    PopOpenCloseAnimInstance->OpenPanel();
}

void NotEnoughDiamondsPop::OpenPurchaseStore() { Wanted::shop(0); }

void NotEnoughDiamondsPop::OkayBtnPress() {
    OpenPurchaseStore();
    PopOpenCloseAnimInstance->ClosePanel();
}

// ------------------------------------------------------------------ May we send notifications?

bool NotificationPopupController::IsRewardGranted() { return SPrefs::HasKey(GetNotificationRewardKey); }
bool NotificationPopupController::CheckNotificationAllowed() const { return Device::allowed(notificationPermission); }

// Asked for here, and given while the game was closed.
bool NotificationPopupController::isOwed() const {
    return SPrefs::HasKey(DBKeys::NotificationAllowedLevel) && !LocalNotificationManager::IsDisAllowed() &&
           Device::apiLevel() > 32 && !IsRewardGranted();
}

void NotificationPopupController::onStart() {
    auto& notifications = LocalNotificationManager::Instance;
    // False only if the seven-day reward is waiting. The event reads it when it is called, not
    // here, so a later change by `permission` counts.
    isSetPopup = !notifications || !notifications->Has7ClaimAvailable();
    AutoOpenEvent = [this] {
        if (!isSetPopup) return giveSevenDaysReward();
        isOwed() ? RewardGranted() : OpenPopup();
    };
}

void NotificationPopupController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // At highest level 15 this stores 25. It comes before AutoOpenEvent, so isOwed finds the key
    // there even at the first opening, and its other tests decide whether the player is asked or
    // paid.
    if (isSetPopup) SPrefs::SetInt(DBKeys::NotificationAllowedLevel, highestLevel() + 10);
    panelCloseCall = std::move(closeCallback);
    AutoOpenEvent();
}

void NotificationPopupController::OpenPopup() {
    OpenPanel();
    GameUtilities::ShowBannerAD(&node());
    RewardText->setActive(!IsRewardGranted());
    NormalText->setActive(IsRewardGranted());
}

void NotificationPopupController::ClosePopup() {
    GameUtilities::HideBannerAD(&node());
    ClosePanel();
    PanelCloseCallback();
}

// Before Android 13, and after two refusals, the permission is a matter of the system's settings.
void NotificationPopupController::TurnOnClick() {
    if (Device::system() != Device::System::android) return;
    if (Device::apiLevel() < 33 || !Device::mayAsk(notificationPermission)) return OpenAndroidSetting();
    // Lets onFocus tell a return after this tap from any other return to the game.
    isClick = true;
    // The game has its focus back before it knows the answer.
    Device::ask(std::string(notificationPermission)).then([self = Ref(this)] {
        if (self) self->onFocus(true);
    });
}
void NotificationPopupController::OpenAndroidSetting() {
    isClick = true;
    Device::openSettings(Device::Settings::notifications);
}

void NotificationPopupController::onFocus(bool focused) {
    // Reached by a real return of focus and by the answer to Device::ask. RewardGranted clears
    // isClick, so the two together pay once. Without the permission isClick stays set, and the
    // next return is tested again.
    if (focused && isClick && isPopupOn && CheckNotificationAllowed()) RewardGranted();
}

void NotificationPopupController::RewardGranted() {
    isClick = false;
    LocalNotificationManager::SwitchOn(true);
    // Paid already, so there is no show to wait for: ClosePopup gives the queue its turn back at
    // once.
    if (IsRewardGranted()) return ClosePopup();
    GameUtilities::HideBannerAD(&node());
    // Not ClosePopup, which would call PanelCloseCallback now; that is left to the end of the
    // claim's show.
    ClosePanel();  // the diamonds have the screen for themselves
    // IsRewardGranted asks only whether this key exists, so writing it is what counts, not the 1.
    giveDiamonds("Notification Allowance Rewards!", GetNotificationRewardKey,
                 [] { SPrefs::SetInt(GetNotificationRewardKey, 1); });
}

void NotificationPopupController::giveSevenDaysReward() {
    giveDiamonds("WelcomeBack After 7 Rewards!", LocalNotificationManager::Is7DaysClainNotificationKey,
                 [] { LocalNotificationManager::Instance->SetClaimed7DaysRewards(); });
}

void NotificationPopupController::giveDiamonds(const std::string& header, const std::string& markKey,
                                               std::function<void()> mark) {
    RewardSpriteController::UpdateValues();  // they count up from here
    // With everyClock set and neither `due` nor a button, claim can't refuse, so the queue's turn
    // isn't lost to a refusal. The name comes from the saved key, which keeps the two rewards
    // apart.
    claim(*this, {.name = markedBy(markKey),
                  .rewards = {{RewardType::Diamond, 50, RewardConfigType::Default}},
                  .header = header,
                  .granted = GameUtilities::GetDataEntryDateString(),
                  .mark = std::move(mark),
                  .everyClock = true,
                  .shown = [this] { PanelCloseCallback(); }});
}

static const InTurn permission{
    UiPanelOpener::wishes, 60, [](UiPanelOpener& queue) {
        auto& prompt = NotificationPopupController::instance;
        auto& notifications = LocalNotificationManager::Instance;
        if (!prompt || !notifications) return;
        if (!notifications->Has7ClaimAvailable()) {
            // An owed reward skips both tests. Otherwise level 12 is still too early, and level 13
            // will do if OpenNotificationAllowance agrees.
            if (!prompt->isOwed() && (highestLevel() <= 12 || !notifications->OpenNotificationAllowance())) return;
            // It may be false since onStart for a seven-day reward that has been claimed in the
            // meantime; AutoOpenEvent would then pay that instead of asking.
            prompt->isSetPopup = true;
        }
        using enum UiPanelOpener::Urgency;
        queue.InsertInQueue(prompt.get(), prompt->isSetPopup ? request : cannotWait);
    }};

// ------------------------------------------------------------------ The players' Discord server

void DiscordPopController::onStart() {
    if (discordTxt) discordTxt->set(ExtentionMethods::discordLink());
}

void DiscordPopController::OpenDiscordPopUp() {
    popOpenCloseAnimInsatance->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
}
void DiscordPopController::OpenDiscordLinkClick() { openPage(ExtentionMethods::discordLink()); }
// The banner goes only on this path, so whatever closes the prompt has to call this and not the
// popup's own ClosePanel.
void DiscordPopController::ClosePanel() {
    GameUtilities::HideBannerAD(&node());
    popOpenCloseAnimInsatance->ClosePanel();
}
