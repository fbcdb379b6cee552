// Through these events features tell each other what happened without knowing each other. A feature listens while its
// component is enabled or alive:
//     listening_.add(GameDelegates::onLevelWin, [this] { won(); });  // a member: Subscriptions listening_;
// A failing listener stops the rest of that raise.
#pragma once
#include "core/engine.h"

class CustomerMaster;
struct EventInfoP;

struct GameDelegates {
    // --- The player and the cloud
    static inline Signal<> onUserDataChaged, onUserDataParsed, onUserProfileChange;
    static void RaiseOnUserDataChanged() { onUserDataChaged(); }
    static void RaiseOnUserDataParsed() { onUserDataParsed(); }
    static void RaiseOnUserProfileChange() { onUserProfileChange(); }
    static inline Signal<> onLoginWithFacebook;
    static void RaiseOnLoginWithFacebook() { onLoginWithFacebook(); }

    static inline Signal<> onUpdateLogInStatus, onUpdateLeaderBoardUsers, onUpdateLeaderBoardTeams;
    static void RaiseOnUpdateLogInStatus() { onUpdateLogInStatus(); }
    static void RaiseOnUpdateLeaderBoardUsers() { onUpdateLeaderBoardUsers(); }
    static void RaiseOnUpdateLeaderBoardTeams() { onUpdateLeaderBoardTeams(); }

    static inline Signal<> onFirebaseInitialized;  // the cloud is there
    static void RaiseOnFirebaseInitialized() { onFirebaseInitialized(); }
    static inline Signal<> deleteUserDataInvoke;  // the player's data is to be forgotten
    static void RaiseOnDeleteUserDataInvoke() { deleteUserDataInvoke(); }

    // --- What the floor tells the features
    static inline Signal<> onSaveEmptied, onLifeMissing;
    static inline Signal<> onSaveBegunAnew;  // after it was emptied; what the device keeps is back in it
    static inline Signal<> onPlayStateReady, onPlayStateCleared;
    static inline Signal<int> onUpgradeRecordMissing;        // of this restaurant, whose items came by download
    static inline Signal<bool, const Node*> onBannerWanted;  // or not, and by whom

    // --- The player's lives
    static inline Signal<bool> onMostLivesChanged;  // there can be more or fewer; whether they are filled up, too
    static inline Signal<> onLifeGiven;             // by another player; it is in the save
    static inline Signal<int> onGivenLivesCounted;  // those that wait in the inbox

    // --- The running level
    static inline Signal<> onLevelWin, onLevelEnd, onLevelPause;
    static void RaiseOnLevelWin() { onLevelWin(); }
    static void RaiseOnLevelEnd() { onLevelEnd(); }
    static void RaiseOnLevelPause() { onLevelPause(); }

    static inline Signal<> onLevelExtraCustomerPopUpOpen;
    static void RaiseOnLevelExtraCustomerPopUpOpen() { onLevelExtraCustomerPopUpOpen(); }
    static inline Signal<CustomerMaster&> onCustomerLeave;
    static void RaiseOnCustomerLeave(CustomerMaster& customer) { onCustomerLeave(customer); }

    // --- The map and its panels
    static inline Signal<> onLevelPanelOpen, onLevelPanelClose, onSidePanelActive, onSceneLoaderDeActivate;
    static void RaiseOnLevelPanelOpen() { onLevelPanelOpen(); }
    static void RaiseOnLevelPanelClose() { onLevelPanelClose(); }
    static void RaiseOnSidePanelActive() { onSidePanelActive(); }
    static void RaiseOnSceneLoaderDeActivateCallback() { onSceneLoaderDeActivate(); }

    static inline Signal<> onTruckFinished, onTruckDownloadFail;
    static void RaiseOnTruckFinished() { onTruckFinished(); }
    static void RaiseOnTruckDownloadFail() { onTruckDownloadFail(); }
    static inline Signal<const EventInfoP&> onEventUpdate;
    static void Raise_OnEventDataUpdate(const EventInfoP& info) { onEventUpdate(info); }

    static inline Signal<> onCardCollectAnimation, onHintActivate, onWatchedAd, onSendHeartHelp;
    static void RaiseOnNewCardCollectAnimation() { onCardCollectAnimation(); }
    static void RaiseOnHintActivate() { onHintActivate(); }
    static void RaiseOnWatchedAd() { onWatchedAd(); }  // one of today's tasks
    static void Raise_SendHeartHelp() { onSendHeartHelp(); }

    static inline Signal<int> onBannerAdShow;  // 1, or 0 when it goes
    static void Raise_OnBannerAdDisplay(int shown) { onBannerAdShow(shown); }

    // --- Balances and rewards
    static inline Signal<> onBalancesChanged;   // what shows coins, diamonds or boosters looks again
    static inline Signal<> onBoostersLanded;    // those that flew to the balances; they have been in the save before
    static inline Signal<int> onDiamondsSpent;  // in a panel with rewards
};
