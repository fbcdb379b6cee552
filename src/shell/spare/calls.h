// What could be asked of the popups, notices and panels that all features share, and told them. Nobody does.
#pragma once
#include <array>
#include <functional>
#include <string>

#include "core/engine.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/leaving.h"
#include "shell/launch/screen_fitting.h"
#include "shell/launch/tips.h"
#include "shell/notices/device_adapters.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/popups/popup_stack.h"
#include "shell/popups/prompts.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/sliding_panels.h"

// --- Popups
inline void TurnOnPanel(PopupOpenCloseManager& popup) { popup.ParentToCanvas(*popup.MyPanel); }
inline void TurnOffPanel(PopupOpenCloseManager& popup) { popup.RemoveParent(*popup.MyPanel); }
inline bool IsPanelActive(const ExitGameController& question) { return question.IsExitPanelActivate; }
inline void CloseNotEnoughDiamondPanel(NotEnoughDiamondsPop& prompt) { prompt.OkayBtnPress(); }
void RemoveRayCast(Node& top);  // what lies below it lets touches through
void CloseAllRemaingPopup(OpenPopupContainer& open, const Node* kept);
void ShowAnyOffer();
void DebugList(const CommonPopUpOpener& popups);
void DebugRewardOpen(const CommonPopUpOpener& popups);

// --- Notices
bool IsSlowInternet();  // there is a network, but the store hasn't started
void ShowToast();       // that there is none
inline void CheckTest(DeviceSpaceFullDetector& space) { space.CheckDeviceSpaceFull(space.TestDownloadSpace, {}); }

// The warning of too little memory, which a game could wait for.
class PausingLowRamPanel : public LowRamPanel {
  public:
    bool isRunnig = false;  // for two seconds
    Routine WaitForPause();
};

// --- Figures and rewards
void PlayHeartCollect(TopPanelObjects& bar);
void InfiniteHeartMove(SideDiamondCoinPanel& panel, Vec2 initialPos, int amount, std::function<void()> collectCall,
                       bool setPlayerPrefs);
int EventGetGiftCollected(const RewardSpriteController& all, RewardType type);  // by a mini game
// Two more ways of handing out: a single reward, and a box of random ones.
void GenerateSpecificReward(RewardSpriteController& all, RewardBoxType box, RewardDataType reward,
                            bool hasSetValuesInPlayerPrefs, std::function<void(bool)> collected,
                            bool IsClaimWithWatchAd, const std::string& RewardHeader, bool IsWelcomeBackReward = false,
                            const std::string& RewardGrantedString = {});
void GenerateRandomRewardBox(RewardSpriteController& all, RewardBoxType box, int count,
                             std::function<void(bool)> collected, giftType gift, bool IsClaimWithWatchAd,
                             const std::string& RewardHeader, bool IsWelcomeBackReward);
void SetRewardInPlayerPrefs(RewardSpriteController& all);
int GetRewardItemIndex(const RewardSpritesData& all, RewardType type);
// Two more groups, beside those of RewardSpriteController.
inline constexpr std::array OtherRewards{RewardType::InfiniteHeartTime, RewardType::Key, RewardType::DishHarvestTarget,
                                         RewardType::Spoon, RewardType::Flower};
inline constexpr std::array CookingHarvestTargests{RewardType::CookingHarvestTarget, RewardType::CustomerTarget,
                                                   RewardType::_3xComboTarget, RewardType::_4xComboTarget,
                                                   RewardType::_5xComboTarget};

// --- The screen
std::string GetTip(const LoadingScreenTipsManager& tips);  // any for a level that is behind the player
void ResetDefault(TabTBLRHideShowAnimation& panel);
float GetScreenWidth();
inline float GetOrthographicSizeHeight(const BaseScreenDetails& screen) { return screen.desiredSize.y / 2; }
float GetOrthographicSizeWidth(const BaseScreenDetails& screen);
bool IsRatioNormalized(const BaseScreenDetails& screen);  // it is narrower than the design
