/*
 * Runs the offer of one more try. Opening it holds game time, picks one of two popups and fills it
 * for the kind of loss; diamonds, a stored chance and the film then all end in ContinueToGamePlay,
 * from where goOn restarts the level. A bought bundle reopens the offer instead. The later steps
 * read currentTypeSelected and isBigPanel, so an open popup must be closed before either changes.
 */
#include "level/panels/extra_chance.h"

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/boosters.h"
#include "core/state/game_events.h"
#include "core/state/level_aims.h"
#include "core/state/reward.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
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

static constexpr const char* extraChance = "extra chance";

namespace {
struct Kind {
    const char* header;
    const BoosterKind& booster;
    RewardType reported;  // as what an advertisement gave
};
}  // namespace
static const Kind& kindOf(ExtraChanceScript::ExtraChanceType type) {
    using enum RewardType;
    // Indexed by the enum's value, so the rows must stay in the order Time, Customer, Constraint.
    // A new type needs its row here and a place in adsWatched.
    static const Kind kinds[] = {
        {"Extra Time", BoosterKind::of(ExtraChanceTime), ExtraChanceTime},
        {"Extra Customer", BoosterKind::of(ExtraChanceCustomer), CustomerTarget},
        {"Extra Chance", BoosterKind::of(ExtraChanceThreeConstraint), ExtraChanceThreeConstraint}};
    return kinds[int(type)];
}
const char* ExtraChanceScript::GetChanceKey(ExtraChanceType type) { return kindOf(type).booster.storageKey; }

// ------------------------------------------------------------------ The offer

void ExtraChanceScript::OpenExtraChancePanel(ExtraChanceType type) {
    if (GameCompleteManager::instance->IsGameCompleted) return;
    const GameController& level = *GameController::instance;
    holdTime(extraChance);
    currentTypeSelected = type;
    // Has to be settled before shown() is asked, which picks the popup by it. With no stored
    // chance the big one offers diamonds; with one or more the small one offers to use it.
    isBigPanel = SPrefs::GetInt(GetChanceKey(type)) < 1;
    const Panel& panel = shown();
    const Kind& kind = kindOf(type);
    panel.chanceIcon->set(kind.booster.picture());
    panel.adIcon->set(kind.booster.picture());
    panel.watchAdField->setActive(!adsWatched[size_t(type)] && AdsProvider::Instance);
    const SpecialConstraint kept = level.MyLevel->specialConstraint;
    // A level without a special rule has no rule to show, so the target bar stays even for this
    // type.
    const bool ruleBroken = type == ExtraChanceType::Constraint && kept != SpecialConstraint::NO_CONSTRAINT;
    panel.targetBar->setActive(!ruleBroken);
    panel.ruleSign->node().setActive(ruleBroken);
    panel.brokenRule->node().setActive(ruleBroken);
    if (ruleBroken) {
        const AimLook& rule = lookOf(kept);
        panel.ruleSign->set(rule.icon);
        panel.brokenRule->set(words(rule.words));
    }
    const int needed = type == ExtraChanceType::Customer ? level.CustomersForTheRest() : 0;
    // The count is raised to what the rest of the target needs. If 5 customers are needed, both
    // ways give 5; if 2, paying gives 3 and the film 2; if 0, they give 3 and 1. For the other
    // types needed is 0, and goOn doesn't read the customers.
    paid = {30, std::max(3, needed)};
    filmed = {10, std::max(1, needed)};
    panel.useText->set(question(paid));
    panel.watchAdText->set(question(filmed));
    if (!isBigPanel) panel.stock->set(withNumbers(words("You have: {0}"), {SPrefs::GetInt(GetChanceKey(type))}));

    GameController::instance->SetOnInputBlocker();
    // Comes before the new title: a warning left open puts back the title it had saved, which
    // would otherwise overwrite this one.
    panel.eventWarn->ResetPanel();
    setPanelTitle(*panel.inside, words(kind.header));
    if (auto& side = SideDiamondCoinPanel::instance; isBigPanel && side) {
        if (boosters) boosters->alpha = 0;
        side->ForcedOpenSidePanel();
    }
    panel.popup->OpenPanel();
    GameUtilities::ShowBannerAD(&node());
    reportSecondChanceOpen(++openCount);
    if (isBigPanel) {
        currentSelectedBundleData = extraChanceBundleDataHandler->GetCurrentBundle();
        extraChanceBundleDataHandler->SetData(currentSelectedBundleData, kind.booster.reward);
        extraChanceBundleDataHandler->chanceIcon->set(kind.booster.picture());
    }
    GameDelegates::RaiseOnLevelExtraCustomerPopUpOpen();
}

bool ExtraChanceScript::isOpen() const { return shown().popup->isPopupOn; }

std::string ExtraChanceScript::question(More more) const {
    switch (currentTypeSelected) {
        case ExtraChanceType::Time:
            return withNumbers(words(isBigPanel ? "Add extra {0} secs ?" : "Need extra {0} secs ?"), {more.seconds});
        case ExtraChanceType::Customer:
            return withNumbers(words(isBigPanel ? "Add {0} customers ?" : "Need {0} customers ?"), {more.customers});
        default: return words(isBigPanel ? "Add 1 more chance ?" : "Need 1 more chance ?");
    }
}

// Must run while isBigPanel still describes the open popup, or the wrong one would be closed. The
// hold on game time isn't released here.
void ExtraChanceScript::ClosePanel() {
    GameController::instance->SetOffInputBlocker();
    shown().popup->ClosePanel();
    if (boosters) boosters->alpha = 1;
    if (auto& side = SideDiamondCoinPanel::instance; isBigPanel && side) side->CloseSideStorage();
}

// First the player sees what else is lost.
void ExtraChanceScript::CloseButtonClicked() {
    // A press that brings up a page of the warning ends here; with two pages, the third press
    // gives the level up.
    if (shown().eventWarn->IsAnyEventRunning()) return;
    ClosePanel();
    LevelFailedScript::instance->LevelFailed();
    reportSecondChance(SecondChanceCallMethod::LF);
}

static const Listening chanceStrip = SideDiamondCoinPanel::isStripNeeded.add([](bool& needed) {
    // Adds to the flag, so a yes from another listener is kept. The small popup doesn't ask for
    // the strip, as it takes no diamonds.
    auto& offer = ExtraChanceScript::instance;
    needed |= offer && offer->extraChanceBigPanel.popup->isPopupOn;
});

// ------------------------------------------------------------------ The ways to pay for it

void ExtraChanceScript::PurchaseByDiamonds() {
    // Exactly 50 diamonds are enough. With fewer, nothing is taken and the offer stays open.
    if (SPrefs::GetInt(DBKeys::GameTotalDiamonds) < price) {
        if (auto& poor = NotEnoughDiamondsPop::instance) poor->OpenNotEnoughDiamondsPop();
        return;
    }
    MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -price);
    ContinueToGamePlay(paid);
    reportSecondChance(SecondChanceCallMethod::UD);
    AchievementStaticClass::AddAmount(Achievements::SpendDiamonds, price, true);
}

void ExtraChanceScript::UseExtraChance() {
    MyDB::ChangeBalance(GetChanceKey(currentTypeSelected), -1);
    ContinueToGamePlay(paid);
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
    // Kept by value, so that the callback takes back from the same counter that was credited,
    // whatever type is selected by then.
    const std::string chance = GetChanceKey(currentTypeSelected);
    MyDB::ChangeBalance(chance, 1);  // the player's until it is used
    // If the callback never comes, the credited chance stays in stock. If it does, the two changes
    // cancel out and the player goes on with the film's amounts, 10 seconds in place of 30 for a
    // time offer.
    whenSeen(*this, [this, chance] {
        MyDB::ChangeBalance(chance, -1);
        ContinueToGamePlay(filmed);
    });
    reportSecondChance(SecondChanceCallMethod::WA);
    TestDocEntryLevelDoc::AddEntryForUsedAdsCounterInSecondChance(1);
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::ExtraChance,
                                                   {{kindOf(currentTypeSelected).reported, 1}});
}

// One of the bought chances can be used at once, unless the store's answer came too late for that.
void ExtraChanceScript::BuyBundleSucessNew(const Bought& bought) {
    reportSecondChance(SecondChanceCallMethod::IB);
    GameEventsDataCollect::AddEventRewardData("Extra Chance Rewards", bought.goods, Device::appVersion(),
                                              GameUtilities::GetDataEntryDateStringOnly(),
                                              "ExtraChance_" + std::string(nameOf(currentTypeSelected)));
    if (!isOpen()) return;
    // Closing comes first because reopening reads the stock again: if the purchase has filled it,
    // the offer switches from the big popup to the small one.
    ClosePanel();
    OpenExtraChancePanel(currentTypeSelected);
}

// ------------------------------------------------------------------ The level goes on

// The time stands still until the won chance has flown to its place.
void ExtraChanceScript::ContinueToGamePlay(More more) {
    ClosePanel();
    // The amounts are copied into the callback, which may run after this call has returned.
    // Without a flight it runs at once.
    auto landed = [this, more] { goOn(more); };
    auto& flight = ExtraChanceMoveAnimation::instance;
    if (!flight) return landed();
    flight->GoToPosition(landed, kindOf(currentTypeSelected).booster.picture());
}

void ExtraChanceScript::goOn(More more) {
    releaseTime(extraChance);
    LevelCompleteScript::instance->IsLevelEnd = false;
    GameController& level = *GameController::instance;
    // For a broken rule neither branch applies: the hold and the level-end mark are lifted, and no
    // count is refilled.
    if (currentTypeSelected == ExtraChanceType::Time) {
        level.SetMainConstraint(more.seconds);
        level.run(level.MainConstraintTimeCount());
    } else if (currentTypeSelected == ExtraChanceType::Customer) {
        CharacterSpawner& spawner = *CharacterSpawner::instance;
        spawner.IsFakeCustomers = true;
        spawner.TotalFakeCustomers = more.customers;
        level.SetMainConstraint(more.customers);
        level.ClosedTruck->setActive(false);  // until the last one is there
        level.run(level.LoadCustomers());
    }
    // The flags go in the order customer, time, rule, unlike the enum.
    TestDocEntryLevelDoc::AddEntryForUsedSecondChance(currentTypeSelected == ExtraChanceType::Customer,
                                                      currentTypeSelected == ExtraChanceType::Time,
                                                      currentTypeSelected == ExtraChanceType::Constraint);
}
