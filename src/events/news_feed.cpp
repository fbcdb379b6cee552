/*
 * Keeps the events' news states, one for each name, and turns those that run into cells of two
 * lists. entries() chooses and orders them, fill() puts them into cells, and the count of waiting
 * rewards becomes a saved flag from which the red dot is drawn. A cell finds its state by name
 * when it is filled, and a tap runs that state's action for going there or for collecting.
 */
#include "events/news_feed.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "platform/ui/ui.h"
#include "shell/popups/overlays.h"

static constexpr const char* notificationKey = "IsNewsFeedNotificationAvailable";
static const SavedKeys saved{{{notificationKey, SavedKey::player}}};

void NewsFeedPopupController::onStart() {
    // Draws the dot from the saved flag without counting; the count waits until the side panel
    // becomes active.
    showNotification();
    listening_.add(GameDelegates::onSidePanelActive, [this] { refreshNotification(); });
}

void NewsFeedPopupController::AddEventTimer(NewsFeedEventBtnState& state) {
    if (!GetBtnScript(state.EventName)) GlobalEventBtns.push_back(state);
}

NewsFeedEventBtnState* NewsFeedPopupController::GetBtnScript(const std::string& name) const {
    auto found = std::ranges::find_if(GlobalEventBtns, [&](auto& state) { return state && state->EventName == name; });
    return found == GlobalEventBtns.end() ? nullptr : found->get();
}

// ------------------------------------------------------------------ The two blocks

std::vector<NewsFeedEventBtnState*> NewsFeedPopupController::entries(NewsFeedCellState state) const {
    std::vector<NewsFeedEventBtnState*> found;
    for (auto& event : GlobalEventBtns) {
        if (!event || event->news.Name.empty() || !event->IsEventActive() || !event->IsEventUnlocked()) continue;
        // An event with a reward stands in both lists, one without only in the Go list.
        if (state == NewsFeedCellState::Go || event->HasClaimAvailable()) found.push_back(event.get());
    }
    // Stable, so that each group keeps the order of registration: A without a timer, then B and C
    // with one, become B, C, A.
    std::ranges::stable_partition(found,
                                  [](auto* entry) { return bool(entry->eventTimer); });  // before what is always there
    return found;
}

// Cells are added when needed and otherwise switched off, not removed: with five cells and three
// entries, the last two are hidden and keep their old data until they are filled again.
int NewsFeedPopupController::fill(NewFeedBlock& block, std::vector<Ref<NewsFeedsCell>>& cells,
                                  NewsFeedCellState state) {
    const auto shown = entries(state);
    while (cells.size() < shown.size()) cells.push_back(NewsFeedsCell::build(*block.Content));
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->node().setActive(i < shown.size());
        if (i < shown.size()) cells[i]->SetData(shown[i]->news, state);
    }
    block.NoRewardFound->setActive(shown.empty());
    return int(shown.size());
}

void NewsFeedPopupController::Initilization() {
    fill(Blocks[newsBlock], NewsCells, NewsFeedCellState::Go);
    const int rewards = fill(Blocks[rewardsBlock], RewardCells, NewsFeedCellState::Collect);
    // True only for exactly one reward, so that UpdateNotification() can put out the dot after
    // that claim without counting again. With two, a claim leaves the dot as it is until the next
    // count.
    IsLastRewardClaim = rewards == 1;
    SetNotificationKey(rewards > 0);
}

// ------------------------------------------------------------------ The red dot

void NewsFeedPopupController::refreshNotification() {
    SetNotificationKey(!entries(NewsFeedCellState::Collect).empty());
}

void NewsFeedPopupController::UpdateNotification() {
    if (IsLastRewardClaim) SetNotificationKey(false);
}

void NewsFeedPopupController::SetNotificationKey(bool waits) {
    HasNotificationAvailable = waits;
    // Saved before the dot is drawn, because showNotification() reads the saved flag and not the
    // variable.
    SPrefs::SetBool(notificationKey, waits);
    showNotification();
}

void NewsFeedPopupController::showNotification() {
    if (Notifican) Notifican->setActive(IsNotificationAvailable() || (alsoWaits && alsoWaits()));
}

bool NewsFeedPopupController::IsNotificationAvailable() { return SPrefs::GetBool(notificationKey); }

// ------------------------------------------------------------------ One entry

void NewsFeedsCell::SetData(const NewsFeedCellData& cellData, NewsFeedCellState state) {
    const bool go = state == NewsFeedCellState::Go;
    cellState = state;
    btnScript = NewsFeedPopupController::instance->GetBtnScript(cellData.Name);
    Icon->set(cellData.Icon);
    NameText->set(words(cellData.Name));
    DescriptionText->set(words(go ? cellData.Description : cellData.ClaimDescription));
    setButtonWords(*button, go ? words("Go") : words("Collect"));
    setButtonLook(*button, go ? "orange" : "green");
    button->node().name = (go ? "Go_" : "Collect_") + cellData.Name;
    // Cells are used again, and Click() turns the button off for a claim, so it has to be turned
    // on at each filling.
    button->interactable = true;
}

void NewsFeedsCell::Click() {
    NewsFeedPopupController& feed = *NewsFeedPopupController::instance;
    if (feed.closePanel) feed.closePanel();
    // Asked before the card is hidden: under a wrong clock the tap ends in an alert, and neither
    // the card nor the dot changes.
    if (auto& clock = ServerTimeCheckController::instance; clock && clock->CheckTimeMisMatched()) {
        if (auto& alert = NewAlertPopupController::instance) alert->OpenPopup();
        return;
    }
    const bool go = cellState == NewsFeedCellState::Go;
    if (!go) {
        // Locked and hidden before the claim action runs, so that one filling of the card starts
        // one claim.
        button->interactable = false;
        node().setActive(false);
        feed.UpdateNotification();
    }
    if (!btnScript) return;
    if (auto action = go ? btnScript->EventUnlockedClick : btnScript->EventClaimClick) action();
}
