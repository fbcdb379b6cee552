/*
 * Runs the endless treasure on the map: it registers the event and its saved keys, keeps one cycle
 * following another, and hands out the first card. A tap enters at OfferButtonClick and goes to
 * the store, to an advertisement or straight to take; take and showBought then lead to moveOn if
 * the card is still on screen. The chain's stored place decides which card is due, while
 * currentOffer is only what the panel shows, so the two are compared before a tap counts.
 * isRewardCollecting locks taps, tabs and closing until moveOn releases it.
 */
#include "solo_events/endless_treasure/treasure_panel.h"

#include "accounts/runs.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/time/time_words.h"
#include "events/event_definition.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "shop/offers/rope_button.h"
#include "shop/offers/sequencer.h"
#include "shop/purchases.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/gifts.h"
#include "solo_events/parts/run_clock.h"

using Cycle = StaticEndlessTreasureEventTimer;
using Controller = EndlessTreasureController;

static constexpr const char* LastAutoOpenDay = "LastAutoOpenDay_EndlessTreasure";

static std::vector<SavedKey> savedOfTreasure() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    // A place starts again at 0 once the chain is through, so a higher place means further on only
    // within the same round. That is why each position entry also names the rounds key of its
    // chain.
    std::vector<SavedKey> values{{DBKeys::EndlessTreasureEndDate, latest, end},
                                 {Cycle::ChefEndlessTreasureEventUnlockedKey, seen, flag},
                                 {DBKeys::IsCurretlyRunningEndlessTreasureEvent, player},
                                 {LastAutoOpenDay, player}};
    for (SidePanels tab : allPaths) {
        values.push_back({TreasureChain::roundsKey(tab), most});
        values.push_back(
            SavedKey{TreasureChain::positionKey(tab), most, number, TreasureChain::roundsKey(tab)}.shown());
    }
    for (const char* state : {Cycle::ChefEndlessTreasureEventTimerKey, Cycle::ChefEndlessTreasureEventStatus})
        values.push_back(SavedKey{state, latest, text}.shown());
    return values;
}

static const EventDefinition treasure{{.name = "EndlessTreasure",
                                       .startCheck = attachCheck<EndlessTreasureEventStartCheck>,
                                       .build = [](Node& node) { node.attach<Controller>(); },
                                       .saved = savedOfTreasure()}};

static bool isOnOffer() {
    // The controller is tested first, so the start check is not touched before the panel has been
    // built.
    return Controller::instance && EndlessTreasureEventStartCheck::instance->eventUIButton->IsEventActive();
}
static const RopeOffer onTheRope{LevelPanelButtonType::ENDLESS_TREASURE, isOnOffer,
                                 [] { Controller::instance->OpenSaleOfferPanel(); }};
static const AutoOpenCandidate onceADay{
    AutoOpenOfferType::ENDLESS_TREASURE, [](OfferOccasion) {
        return isOnOffer() && !Controller::IsMatchLastAutoOpenDay() ? Controller::instance.get() : nullptr;
    }};

// ------------------------------------------------------------------ The cycle

bool EndlessTreasureEventStartCheck::IsEventAvailable() {
    auto isDamaged = [](SidePanels tab) { return TreasureChain::of(tab).AllSaleOfferData.empty(); };
    // One empty chain keeps the whole event away, before anything is stored. The rest relies on
    // this: grantedText and moveOn divide by the chain's size, which must not be 0.
    if (highestLevel() < eventTimer->UnlockedAt || std::ranges::any_of(allPaths, isDamaged)) return false;
    Runs::goOn(eventTimer->EventName);
    // A running cycle is left alone, so this method can be called again without moving the end
    // date.
    if (Cycle::GetCurrentState() == Cycle::State::None) Cycle::beginCycle(eventTimeInDays());
    GlobalTimerScript::outlastsClock(Cycle::ChefEndlessTreasureEventTimerKey);
    SPrefs::SetString(DBKeys::IsCurretlyRunningEndlessTreasureEvent, "Yes");
    eventTimer->IsEventIsActive = true;
    eventUIButton->InitMe();
    // The earlier countdown must stop first, or two would run side by side and each would end the
    // cycle.
    countdown_.stop();
    countdown_ = run(countDown());
    return true;
}

Routine EndlessTreasureEventStartCheck::countDown() {
    constexpr const char* key = Cycle::ChefEndlessTreasureEventTimerKey;
    // The timer is read anew after every wait, so the text follows the real end of the cycle
    // instead of a count of waits.
    for (auto timer = GlobalTimerScript::GetTimer(key); !timer.expired; timer = GlobalTimerScript::GetTimer(key)) {
        eventTimer->SetTimerText(timer.left);
        co_await realSeconds(untilNextSecond(timer.left));
    }
    DebugClass::DebugNormalMessage("Event Over ChefTimer");
    // Put off rather than called directly: EventEnds reaches IsEventAvailable, which stops
    // countdown_, and that is the routine still running here.
    after(0, [this] { EventEnds(); });
}

// The next cycle begins at once, also behind an open panel.
void EndlessTreasureEventStartCheck::EventEnds() {
    // The state has to be None before IsEventAvailable runs, since only then does that begin a new
    // cycle. A panel in the middle of a collection ignores showAnew; its next tap finds the places
    // out of step and redraws.
    Cycle::SetCurrentState(Cycle::State::None);
    IsEventAvailable();
    if (auto& panel = Controller::instance; panel && panel->IsPanelOpen()) panel->showAnew();
}

void EndlessTreasureEventStartCheck::openEvent() { Controller::instance->OpenSaleOfferPanel(); }

// ------------------------------------------------------------------ Opening and closing

void Controller::onWake() {
    popup_ = EventPopup::add(node(), "TreasureSea", [this] { CloseSaleOfferPanel(); });
}

void Controller::AutoOpenCheck() {
    if (Cycle::IsEventFreshUnlocked()) AddEventInAutoOpen();
}

bool Controller::IsMatchLastAutoOpenDay() { return SPrefs::GetInt(LastAutoOpenDay) == DateTime::device().dayOfYear(); }

std::string Controller::GetCurrentPanelStringName(SidePanels tab) {
    // The titles stand in the order of SidePanels; a value beyond the third makes at() throw.
    return std::array{"Endless Treasure Rewards!", "Booster Treasure Rewards!", "Gem Treasure Rewards!"}.at(
        size_t(tab));
}

void Controller::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    // Noted before the attempt, so a day on which the clock refuses the opening counts as well.
    SPrefs::SetInt(LastAutoOpenDay, DateTime::device().dayOfYear());
    OpenSaleOfferPanel();
    // A refused opening leaves no panel for the player to close, so the close call is made here at
    // once.
    if (!isPanelOpen) panelCloseCall();
}

void Controller::OpenSaleOfferPanel() {
    if (isPanelOpen || !clockAllows()) return;
    Cycle::EventOpenOnce();
    showChain();
    OpenPanel();
    playSound("TreasureOpen");
}

void Controller::CloseSaleOfferPanel() {
    // moveOn is still working on the cards at this time, and it alone ends the collection.
    if (isRewardCollecting) return;
    hideGiftContents();
    popup_->close();
    ClosePanel();
    if (auto& side = SideDiamondCoinPanel::instance) side->ForcedCloseSideStorage();
}

void Controller::SetCurrentPanel(SidePanels tab) {
    // The same lock as for closing: showChain would clear cards_ while moveOn still refers to
    // them.
    if (tab == CurrentPanel || isRewardCollecting || !clockAllows()) return;
    CurrentPanel = tab;
    showChain();
}

void Controller::_CheatResetIndex() {
    // Changes only the stored places; the cards on screen stay until showChain runs again.
    for (SidePanels tab : allPaths) MyDB::SETDATA(TreasureChain::positionKey(tab), 48);
}

// ------------------------------------------------------------------ Taking a card

void Controller::OfferButtonClick(int slot) {
    if (isRewardCollecting) return;
    // With card 4 on screen, a late purchase may already have moved the stored place to 5. The tap
    // then only redraws, and card 4 isn't handed out a second time.
    if (currentOffer != chain_.GetCurrentOfferCount()) return showChain();  // a late purchase, or a new cycle
    if (slot > 0) return showToast("Claim Previous Offers First!!");
    const int place = currentOffer;
    const SaleOfferDataByIndex& card = chain_.card(place);
    if (card.offerType == SaleOfferCardType::InAppPurchase) {
        // The chain and the place are copied into the answer, because a change of tab replaces
        // chain_ while the store is still busy.
        auto show = [this, chain = chain_, place](const Bought& bought) { showBought(chain, place, bought); };
        buy(card.product(), *this, show, chain_.noteOn(place));
    } else if (card.offerType == SaleOfferCardType::watchAd && offersAds()) {
        watchAd(*this, WatchAdTypes::EndlessTreasureWatchAds,
                [this, chain = chain_, place] { take(chain, place, true); });
    } else {
        take(chain_, place, false);
    }
}

// An advertisement or the store may answer when the player has gone on.
bool Controller::isShowing(SidePanels tab, int place) const {
    return isPanelOpen && !isRewardCollecting && tab == CurrentPanel && place == currentOffer;
}

static std::string grantedText(const TreasureChain& chain, int place) {
    // Counts from 1, but the last card of the chain becomes 0: in a chain of 50, place 0 gives
    // CardOffer_1 and place 49 gives CardOffer_0.
    return "CardOffer_" + std::to_string((size_t(place) + 1) % chain.AllSaleOfferData.size());
}

void Controller::take(const TreasureChain& chain, int place, bool paidFor) {
    const SaleOfferDataByIndex& card = chain.card(place);
    // Settled once, before the claim, and passed on to the shown callback. Asked again later,
    // isShowing would say no, because isRewardCollecting is set by then.
    const bool showing = isShowing(chain.tab, place);
    // The due test compares the stored place and mark moves it on, so one place is granted once
    // even if two answers arrive for it. Both hold references to this call's arguments and must
    // run before it returns; the shown callback runs later and holds copies. Goods fly from the
    // island only when they lie there loose, not in a bag.
    const bool taken = claim(*this, {.name = paidFor ? Claim::eachTime : chain.claimName(place),
                                     .rewards = card.giveRewards,
                                     .header = GetCurrentPanelStringName(chain.tab),
                                     .granted = grantedText(chain, place),
                                     .due = [&] { return chain.GetCurrentOfferCount() == place; },
                                     .mark = [&] { chain.IncrementCardOfferIndexAndSave(); },
                                     .everyClock = paidFor,
                                     .flyFrom = showing && !card.isInBag() ? cards_.front().goods : nullptr,
                                     .box = RewardBoxType::Common,
                                     .shown =
                                         [this, showing] {
                                             if (showing) run(moveOn());
                                         }});
    if (!taken) return;
    if (paidFor)
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::EndlessTreasureWatchAds, card.giveRewards);
    CallAnalyticLogEvent_OnRewardClaim(card.report());
    // Without a visible card moveOn isn't run, so a lock set here would have nothing to release
    // it.
    if (!showing) return;
    isRewardCollecting = true;
    whenSeen(*this, [this] {
        playSound("TreasureDig");
        burst(*cards_.front().node, "treasure");
        cards_.front().goods->setActive(false);
    });
}

// The goods come with the purchase, so nothing is claimed here and no place is moved; this only
// reports and shows them.
void Controller::showBought(const TreasureChain& chain, int place, const Bought& bought) {
    const bool showing = isShowing(chain.tab, place);
    // Joined with |= so that a collection already going on keeps its lock when this purchase isn't
    // for the card on screen.
    isRewardCollecting |= showing;
    CallAnalyticLogEvent_OnRewardClaim(chain.card(place).report());
    // The rewards may be closed after the panel is gone, hence the Ref that is tested before
    // moveOn starts.
    showBanked(bought.goods, RewardBoxType::Common, GetCurrentPanelStringName(chain.tab), grantedText(chain, place),
               [self = Ref(this), showing] {
                   if (self && showing) self->run(self->moveOn());
               });
}

Routine Controller::moveOn() {
    co_await nextFrame();  // unless the map is going
    // The second card is unlocked while currentOffer still points at the taken one, so it is
    // currentOffer + 1 there. driftOn needs the new value: going from 4 to 5, its last slot shows
    // place 5 + 5 = 10.
    co_await tickFirstCard();
    co_await unlockSecondCard();
    // Wrapped to agree with the stored place; otherwise taps after the last card would find a
    // mismatch and only redraw.
    currentOffer = (currentOffer + 1) % int(chain_.AllSaleOfferData.size());
    // Released before the drift, so the next card can be tapped while the islands are still
    // moving.
    isRewardCollecting = false;
    co_await driftOn();
}
