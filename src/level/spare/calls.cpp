#include "level/spare/calls.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/time/event_schedule.h"
#include "kitchen/aids/booster_icons.h"
#include "level/customers/customer.h"
#include "level/panels/pause_menus.h"
#include "shell/launch/scene_loader.h"
#include "shell/rewards/reward_pipeline.h"

using Rewards = RewardSpriteController;

void DeActivateSideBoosterState(GameController& level, int booster) {
    bool* const boosters[] = {&level.NoBurnBooster, &level.TwoXBooster, &level.InstaCookBooster,
                              &level.AutoServeBooster};
    if (booster < 1 || booster > int(std::size(boosters))) return;
    *boosters[booster - 1] = false;
    if (auto& icons = BoosterHandler::Instance) icons->OnBoosterInitialize(false, true);
}

bool IsQuittingFromPauseMenu() { return QuitConfirmationScript::isQuit; }

void LoadGamePlayScene(GameCompleteManager& end) {
    end.ShowInstAdsIfAvailable();
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::GameplayScene);
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
}

void DisableCustomerSkeletons() {
    for (auto* customer : Scenes::every<CustomerMaster>()) customer->node().setActive(false);
}

bool IsAnyEventActive() { return Rewards::hasContainsCookPassRewards || !EventsInLevel::earned().empty(); }

bool CheckHasContnetOnlineEventReward() {
    return Rewards::hasContainsSpringSerasonRewards || Rewards::hasContainsLikeFeverRewards;
}

bool CheckActiveEvents(const char* key) { return SPrefs::GetString(key) == nameOf(ActiveStatus::Yes); }

bool CheckAnySidePanelActive() {
    using Keys = DBKeys;
    for (auto [event, record] : {std::pair{Keys::LikeFeverEvent, Keys::LikeDataKey},
                                 {Keys::SpringSeasonEvent, Keys::SpringDataKey},
                                 {Keys::CarRaceEvent, Keys::CarRaceDataKey},
                                 {Keys::LightningClashEvent, Keys::LightningClashDataKey}})
        if (SPrefs::HasKey(record) && EventSchedule::IsEventUnlockedAndActive(event)) return true;
    DebugClass::DebugNormalMessage("CheckAnySidePanelActive: false");
    return false;
}
