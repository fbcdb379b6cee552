#include "level/panels/extra_chance.h"

#include "accounts/cloud_save.h"
#include "accounts/level_telemetry.h"
#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/reward.h"
#include "core/text_sound/localised_text.h"
#include "kitchen/reward_flights.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance_warning.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_failed_panel.h"
#include "level/results/level_report.h"
#include "platform/doors/device.h"
#include "platform/ui/ui.h"
#include "rewards/achievements.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/popups/prompts.h"
#include "shop/purchases.h"

static constexpr const char* timeHolder = "extra chance";

namespace {
struct Kind {
    const char *key, *header, *icon;
    RewardType chance, reward;  // what is stored, and what an advertisement is reported to give
};
}  // namespace
static const Kind& kindOf(ExtraChanceScript::ExtraChanceType type) {
    static constexpr Kind kinds[] = {{DBKeys::ChancesOutOfTime, "Extra Time", "art/ui/boosters/extra_time",
                                      RewardType::ExtraChanceTime, RewardType::ExtraChanceTime},
                                     {DBKeys::ChancesOutOfCustomer, "Extra Customer", "art/ui/boosters/extra_customers",
                                      RewardType::ExtraChanceCustomer, RewardType::CustomerTarget},
                                     {DBKeys::ChancesSpecialConstraint, "Extra Chance", "art/ui/boosters/extra_pass",
                                      RewardType::ExtraChanceThreeConstraint, RewardType::ExtraChanceThreeConstraint}};
    return kinds[int(type)];
}
const char* ExtraChanceScript::GetChanceKey(ExtraChanceType type) { return kindOf(type).key; }

// ------------------------------------------------------------------ The offer

void ExtraChanceScript::OpenExtraChancePanel(ExtraChanceType type) {
    if (GameCompleteManager::instance->IsGameCompleted) return;
    holdTime(timeHolder);
    currentTypeSelected = type;
    isBigPanel = MyDB::GetIntData(GetChanceKey(type)) < 1;
    const Panel& panel = shown();
    const Kind& kind = kindOf(type);
    setPanelTitle(*panel.inside, words(kind.header));
    panel.chanceIcon->set(kind.icon);
    panel.adIcon->set(kind.icon);
    panel.watchAdField->setActive(!adsWatched[size_t(type)] && AdsProvider::Instance);
    panel.useText->set(GetNormalTextInfo());
    panel.watchAdText->set(GetWatchAdTextInfo());

    GameController::instance->SetOnInputBlocker();
    panel.eventWarn->ResetPanel();
    auto& side = SideDiamondCoinPanel::instance;
    if (isBigPanel && side) side->ForcedOpenSidePanel();
    panel.popup->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
    reportSecondChanceOpen(++openCount);
    if (isBigPanel) {
        currentSelectedBundleData = extraChanceBundleDataHandler->GetCurrentBundle();
        extraChanceBundleDataHandler->SetData(currentSelectedBundleData, kind.chance);
        extraChanceBundleDataHandler->chanceIcon->set(kind.icon);
    }
    GameDelegates::RaiseOnLevelExtraCustomerPopUpOpen();
    LoginServerReadWriteController::InitPanelOpenBalance();
}

// "Need 3 customers ?", of which only the words are translated.
static std::string question(ExtraChanceScript::ExtraChanceType type, bool bigPanel, int seconds, int customers) {
    std::string begin = words(bigPanel ? "Add" : "Need") + " ";
    switch (type) {
        case ExtraChanceScript::ExtraChanceType::Time:
            return begin + words("extra") + " " + std::to_string(seconds) + " " + words("secs") + " ?";
        case ExtraChanceScript::ExtraChanceType::Customer:
            return begin + std::to_string(customers) + " " + words("customers") + " ?";
        default: return begin + "1 " + words("more") + " " + words("chance") + " ?";
    }
}
std::string ExtraChanceScript::GetWatchAdTextInfo() const { return question(currentTypeSelected, isBigPanel, 10, 1); }
std::string ExtraChanceScript::GetNormalTextInfo() const {
    std::string text = question(currentTypeSelected, isBigPanel, 30, 3);
    if (isBigPanel) return text;
    int stored = MyDB::GetIntData(GetChanceKey(currentTypeSelected));
    return text + "\n " + words("You have") + ": " + std::to_string(stored);
}

void ExtraChanceScript::ClosePanel() {
    GameController::instance->SetOffInputBlocker();
    shown().popup->ClosePanel();
    if (auto& side = SideDiamondCoinPanel::instance; isBigPanel && side) side->CloseSideStorage();
}

// First the player sees what else is lost.
void ExtraChanceScript::CloseButtonClicked() {
    if (shown().eventWarn->IsAnyEventRunning()) return;
    ClosePanel();
    GameController& level = *GameController::instance;
    GameCompleteManager& end = *GameCompleteManager::instance;
    if (level.IsTargetReached() && level.mainconstraintvalue <= 0) {
        end.run(end.GameCompletedFunction());
        return;
    }
    LevelFailedScript::instance->LevelFailed();
    reportSecondChance(SecondChanceCallMethod::LF);
}

// ------------------------------------------------------------------ The ways to pay for it

void ExtraChanceScript::PurchaseByDiamonds() {
    if (MyDB::GetIntData(DBKeys::GameTotalDiamonds) < price) {
        if (auto& poor = NotEnoughDiamondsPop::instance) poor->OpenNotEnoughDiamondsPop();
        return;
    }
    MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -price);
    ContinueToGamePlay(30, 3);
    reportSecondChance(SecondChanceCallMethod::UD);
    AchievementStaticClass::AddAmount(Achievements::SpendDiamonds, price, true);
    LoginServerReadWriteController::InitPanelCloseBalance("ExtraChancePanel", true);
}

void ExtraChanceScript::UseExtraChance() {
    MyDB::ChangeBalance(GetChanceKey(currentTypeSelected), -1);
    ContinueToGamePlay(30, 3);
    reportSecondChance(SecondChanceCallMethod::UC);
}

void ExtraChanceScript::WatchAd() {
    GameUtilities::HideBannerAD(&node());
    WatchAds();
}
void ExtraChanceScript::WatchAds() {
    if (auto& ads = AdsProvider::Instance) ads->WatchAdToGetReward(*this, {}, WatchAdTypes::ExtraChance);
}
void ExtraChanceScript::GiveAdWatchReward() {
    adsWatched[size_t(currentTypeSelected)] = true;
    ContinueToGamePlay(10, 1);
    reportSecondChance(SecondChanceCallMethod::WA);
    TestDocEntryLevelDoc::AddEntryForUsedAdsCounterInSecondChance(1);
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::ExtraChance,
                                                   {{kindOf(currentTypeSelected).reward, 1}});
}

// One of the bought chances can be used at once, unless the store's answer came too late for that.
void ExtraChanceScript::BuyBundleSucessNew(const Bought& bought) {
    reportSecondChance(SecondChanceCallMethod::IB);
    GameEventsDataCollect::AddEventRewardData("Extra Chance Rewards", bought.goods, Device::appVersion(),
                                              GameUtilities::GetDataEntryDateStringOnly(),
                                              "ExtraChance_" + std::string(nameOf(currentTypeSelected)));
    if (!shown().popup->isPopupOn) return;
    ClosePanel();
    OpenExtraChancePanel(currentTypeSelected);
}

// ------------------------------------------------------------------ The level goes on

// The time stands still until the won chance has flown to its place.
void ExtraChanceScript::ContinueToGamePlay(int seconds, int customers) {
    ClosePanel();
    auto landed = [this, seconds, customers] { goOn(seconds, customers); };
    auto& flight = ExtraChanceMoveAnimation::instance;
    if (!flight) return landed();
    flight->GoToPosition(landed, kindOf(currentTypeSelected).icon);
}

void ExtraChanceScript::goOn(int seconds, int customers) {
    releaseTime(timeHolder);
    LevelCompleteScript::instance->IsLevelEnd = false;
    GameController& level = *GameController::instance;
    if (currentTypeSelected == ExtraChanceType::Time) {
        level.SetMainConstraint(seconds);
        level.run(level.MainConstraintTimeCount());
    } else if (currentTypeSelected == ExtraChanceType::Customer) {
        CharacterSpawner& spawner = *CharacterSpawner::instance;
        spawner.IsFakeCustomers = true;
        spawner.TotalFakeCustomers = customers;
        level.SetMainConstraint(customers);
        level.ClosedTruck->setActive(false);  // until the last one is there
        level.run(level.LoadCustomers());
    }
    TestDocEntryLevelDoc::AddEntryForUsedSecondChance(currentTypeSelected == ExtraChanceType::Customer,
                                                      currentTypeSelected == ExtraChanceType::Time,
                                                      currentTypeSelected == ExtraChanceType::Constraint);
}
