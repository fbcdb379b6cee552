/*
 * Runs the dice board on the screen, from the event's registration to the popup and the rolls.
 * RollButtonClick first settles a roll in the save, with spoons, position and rewards, and then
 * starts playMove, which shows what has already been decided. isPlayingAnimation is shared by
 * these steps: while it is set, no new roll starts, the panel does not close and the board is not
 * redrawn. The fourth key makes payChest pay the grand chest and lay out the next board, and the
 * flag then stays set until those rewards have been seen.
 */
#include "solo_events/dice_board/dice_panel.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "events/event_definition.h"
#include "platform/doors/store.h"
#include "platform/json.h"
#include "platform/ui/ui.h"
#include "shell/rewards/claim.h"
#include "shell/widgets/input_switch.h"
#include "shop/purchases.h"
#include "solo_events/parts/event_popup.h"
#include "solo_events/parts/run_clock.h"

// Used both for the timer and in the list of saved keys below. It is a key in players' saves, so
// its spelling has to stay.
static constexpr const char* runningKey = "IsCurretlyRunningDiceBoardEvent";

// The spoon balances stand under lasting and not under saved, because EventInitialized carries the
// bought ones over into the next run.
static const EventDefinition diceBoard{
    {.name = "DiceBoardEvent",
     .startCheck = attachCheck<DiceEventStartCheck>,
     .build = [](Node& node) { node.attach<DiceEventPlayScript>(); },
     .saved = {{DiceBoard::DiceEventBoardLastSetDate, SavedKey::latest, SavedKey::moment},
               {DiceBoard::emptied, SavedKey::most},
               {DiceBoard::DiceEventBoardData, SavedKey::record, SavedKey::text, DiceBoard::emptied},
               {DiceBoard::DiceEventPlayerPosition, SavedKey::latest, SavedKey::number, DiceBoard::emptied},
               {DBKeys::StartDateForDiceEvent, SavedKey::latest, SavedKey::moment},
               {"DiceEventFreshUnlockedKey", SavedKey::seen, SavedKey::flag},
               {runningKey, SavedKey::player}},
     .lasting = {{DBKeys::DiceSpoonCount, SavedKey::balance}, {DiceBoard::spoonsBought, SavedKey::balance}}}};

int spoonsIn(const std::string& product) { return Store::catalogue().at(product).at("spoons"); }

// Packs go through addBoughtSpoons, so they count as bought and survive a new run. Two packs of 50
// give 100.
static const GrantDefinition spoonPacks{
    spoonPackProducts, [](Bought& bought) { DiceBoard::addBoughtSpoons(spoonsIn(bought.product) * bought.quantity); }};

bool DiceEventStartCheck::IsEventAvailable() {
    // The odds are loaded here only to see that they can be; onStart relies on it when it takes
    // the table with value().
    return EventStartCheck::IsEventAvailable() && DiceEventRewardProbablity::load();
}

// A run lasts to the end of the event's days.
void DiceEventStartCheck::eventPlaced() {
    CommonEventTimer& clock = *DiceEventPlayScript::instance->EventTimer;
    // The end is set before the run starts, so that the clock does not begin with an old one.
    clock.EndDateTime = eventTimer->EndDateTime;
    clock.StartThisEvent(newestRestaurant());
}

void DiceEventStartCheck::openEvent() { DiceEventPlayScript::instance->OpenDiceEventPanel(); }

bool DiceEventStartCheck::hasClaim() {
    // A chest that is due needs no spoons, so it counts as a claim even with an empty balance.
    return eventTimer->IsEventIsActive &&
           (DiceBoard::spoons() >= DiceBoard::spoonsARoll || DiceEventPlayScript::instance->board.isChestDue());
}

// ------------------------------------------------------------------ Opening and closing

static DiceEventStartCheck& check() { return *DiceEventStartCheck::instance; }

void DiceEventPlayScript::onWake() {
    popup_ = EventPopup::add(node(), "DiceBoard", [this] { CloseDiceEventPanel(); });
    spoonPacks_ = EventPopup::add(node(), "SpoonPacks", [this] { spoonPacks_->close(); });
    EventTimer = node().attach<CommonEventTimer>("Dice");
    EventTimer->EventDateKey = DBKeys::StartDateForDiceEvent;
    EventTimer->EventActiveStateKey = runningKey;
    EventTimer->OnEventStart = DiceBoard::EventInitialized;
    // The popup with the board stays open when the run ends; only the packs and the roll button
    // go. roll_ is tested because the end can come before a board has been shown.
    EventTimer->OnEventEnd = [this] {
        spoonPacks_->close();
        if (roll_) roll_->node().setActive(false);
    };
}

void DiceEventPlayScript::onStart() {
    // Drawn once and kept, since another draw would give a different number of coins.
    collectableReward = DiceBoard::drawGrandChest();
    // The table must be there before the board is loaded, because a new board is laid out by it.
    board.probablityData = DiceEventRewardProbablity::load().value();
    board.load();
    // UpdateSpoonDetails writes to the side button's text without testing it, so this call has to
    // come first.
    addSpoonCountToButton();
    UpdateSpoonDetails();
    if (EventTimer->IsEventFreshUnlocked() || board.isChestDue()) AddEventInAutoOpen();
}

// Asking has a side effect: when the event is over, the player is told so. Callers therefore ask
// it last, after their silent conditions.
bool DiceEventPlayScript::isRunning() const {
    const bool running = !EventTimer->IsEventOver();
    if (!running) check().toastFinished();
    return running;
}

void DiceEventPlayScript::InitialPanelOpenCall(std::function<void()> closeCallback) {
    EventBasePanelInitialzer::InitialPanelOpenCall(std::move(closeCallback));
    OpenDiceEventPanel();
    // If the event is over nothing has opened, and no closing would ever follow. The callback is
    // called here so that whoever waits for it can go on.
    if (!isPanelOpen) panelCloseCall();
}

void DiceEventPlayScript::OpenDiceEventPanel() {
    if (isPanelOpen || !isRunning()) return;
    EventTimer->EventOpenOnce();
    // The board is read again at each opening, as the save may have changed since onStart.
    board.load();
    showBoard();
    OpenPanel();
    playSound("DiceBoardOpen");
    // Comes last, because opening the chest needs the board to be on the screen.
    testChest();
}

void DiceEventPlayScript::CloseDiceEventPanel() {
    if (isPlayingAnimation) return;
    popup_->close();
    ClosePanel();
}

void DiceEventPlayScript::showAnew() {
    // hasMoved loads the board, so it must not be asked during an animation: the cells would
    // change beneath it, and the difference would be used up without a redraw.
    if (!isPlayingAnimation && board.hasMoved()) showBoard();
    UpdateSpoonDetails();
}

// ------------------------------------------------------------------ A roll

bool DiceEventPlayScript::canRoll() const {
    return testing || board.isChestDue() || DiceBoard::spoons() >= DiceBoard::spoonsARoll;
}

void DiceEventPlayScript::RollButtonClick() {
    if (isPlayingAnimation || !clockAllows() || !isRunning()) return;
    // A due chest comes before the test of the spoons, so it can be had without any and costs
    // none.
    if (board.isChestDue()) return testChest();
    if (!canRoll()) return showSpoonPacks();
    if (!testing) DiceBoard::setSpoons(DiceBoard::spoons() - DiceBoard::spoonsARoll);
    // advance changes the position, and the animation needs the cell where it starts.
    const int from = board.playerCurrentIndex;
    const int move = !testing ? board.drawMove() : numberOfjumps > 0 ? numberOfjumps : randomInt(2, 13);
    const RewardObjectStruct found = board.advance(move);
    // The rewards are held back until the player has seen the move. For 5 cells that is the throw
    // and six times hopSeconds, the sixth being the pause after the burst.
    const float arrival = throwSeconds + hopSeconds * float(move + 1);
    // The keys and the claim's name are taken before payChest, which may lay out the next board
    // and with it reset the keys and the position.
    const int keys = board.keyCount();
    const ClaimName cell =
        ofThisRun(DiceBoard::DiceEventBoardData, " cell " + std::to_string(board.playerCurrentIndex));
    // A chest due before the roll has been dealt with above, so one that is due now comes from the
    // key just found.
    const bool opensChest = board.isChestDue() && payChest(arrival + keySeconds + hopSeconds + chestSeconds);
    // A key pays nothing by itself; it counts through its cell being claimed.
    if (!found.isClaimed && found.rewardType != DiceReward::Key)
        pay(cell, found.rewardType == DiceReward::GiftBox ? DiceBoard::drawGift() : Rewards{found.asReward()}, arrival,
            {});
    UpdateSpoonDetails();
    centerChest->run(playMove(from, move, found, keys, opensChest));  // a new board ends it
}

bool DiceEventPlayScript::pay(ClaimName name, Rewards rewards, float delay, std::function<void()> mark,
                              std::function<void()> shown) {
    return claim(*this, {.name = std::move(name),
                         .rewards = std::move(rewards),
                         .header = "Dice Event Rewards",
                         .granted = "PlayerCurrentIndex_" + std::to_string(board.playerCurrentIndex),
                         .mark = std::move(mark),
                         .delay = delay,
                         .shown = std::move(shown)});
}

// What was found and the number of keys are handed in, because the board may already be the next
// one while this still shows the old.
Routine DiceEventPlayScript::playMove(int from, int move, RewardObjectStruct found, int keys, bool opensChest) {
    // Holds until the routine ends, by whichever way it leaves.
    InputPause pause;
    isPlayingAnimation = true;
    co_await throwDice(move);
    // The steps wrap at the end of the ring: from 22, a move of 5 goes over 23, 0, 1 and 2 to 3.
    for (int step = 1; step <= move; ++step) co_await hopTo((from + step) % DiceBoard::cellCount);
    dicesObject->destroyChildren();
    if (!found.isClaimed) {
        const int cell = (from + move) % DiceBoard::cellCount;
        if (found.rewardType == DiceReward::Key) co_await flyKey(cell, keys);
        rewardObjects[size_t(cell)]->destroy();
        burst(*playerAnchor, "stars");
        co_await realSeconds(hopSeconds);
    }
    // The flag is left set here; it is cleared when the chest's rewards have been shown.
    if (opensChest) co_return openChest();
    // Must be cleared before showAnew, which would otherwise skip the redraw, and before
    // testChest, which may set it again.
    isPlayingAnimation = false;
    showAnew();
    testChest();
}

// The new board is in the save together with the chest's rewards; the old one is shown until they have been seen.
bool DiceEventPlayScript::payChest(float delay) {
    auto showNewBoard = [this] {
        after(0, [this] {  // unless the map is going
            isPlayingAnimation = false;
            showBoard();
        });
    };
    const ClaimName chest = markedBy(DiceBoard::DiceEventBoardData);
    // If the claim is refused, the caller carries on as if no chest were due, and nothing is
    // logged.
    if (!pay(chest, collectableReward, delay, [this] { board.layOut(); }, showNewBoard)) return false;
    CallAnalyticLogEvent_OnRewardClaim("GrandChest");
    return true;
}

// One that is still due from an earlier visit.
void DiceEventPlayScript::testChest() {
    // The flag is set only after the payment has succeeded, so a refused one does not leave the
    // panel locked.
    if (!board.isChestDue() || !payChest(chestSeconds)) return;
    isPlayingAnimation = true;
    openChest();
}

// ------------------------------------------------------------------ Spoons

void DiceEventPlayScript::OnClickSpoonBalanceBar() {
    if (!isPlayingAnimation && isRunning()) showSpoonPacks();
}

void DiceEventPlayScript::UpdateSpoonDetails() {
    const std::string text = outOfText(DiceBoard::spoons(), DiceBoard::spoonsARoll);
    // The side button is there without the panel, so the panel's own text and roll button may
    // still be missing.
    if (spoonDetailText) spoonDetailText->set(text);
    // The words follow canRoll just as RollButtonClick does, so the button says what a tap will
    // do.
    if (roll_) setButtonWords(*roll_, canRoll() ? words("Roll") : words("More strawberries"));
    sidePanelButtonSpoonText->set(text);
    check().refreshBadge();
}

Routine DiceEventPlayScript::PlaySpoonMoveAnimation(Vec2 from, int amount) {
    spoonPacks_->close();
    // The exchange takes the flag only if it was free. If another animation holds it, the flight
    // is skipped and the flag left to its holder; the count is brought up to date either way.
    if (isPanelOpen && !std::exchange(isPlayingAnimation, true)) {
        co_await flySpoons(from, amount);
        isPlayingAnimation = false;
    }
    UpdateSpoonDetails();
}
