/*
 * Runs the race's card beside the level's start panel: it comes when that panel opens and leaves
 * when it closes. open decides between the seats of a running race and the way to join, and
 * showsSeats_ keeps that choice for focus, end and closing. Joining closes the level panel and
 * then opens the board.
 */
#include "team_events/bots/side_card.h"

#include "core/state/game_events.h"
#include "events/event_definition.h"
#include "map/levels/level_popup.h"
#include "shell/rewards/claim.h"
#include "team_events/bots/race_panel.h"

static constexpr float slideSeconds = .25f;

void RaceSideCard::onStart() {
    wasLive_ = panel_.check->isLive();
    listening_.add(GameDelegates::onLevelPanelOpen, [this] { guarded("a race's side card", [this] { open(); }); });
    listening_.add(GameDelegates::onLevelPanelClose, [this] { close(); });
}

void RaceSideCard::open() {
    if (card_ || !wasLive_ || NewLevelPanel::numberOfOpenSidePanels >= 1) return;
    BotRace& race = panel_.race;
    // Asked before the place is taken, so a level that doesn't count leaves it to another card.
    if (!EventDefinition::countsIn(*EventDefinition::find(race.rules.event), NewLevelPanel::instance->kind())) return;
    ++NewLevelPanel::numberOfOpenSidePanels;
    card_ = addCard();
    showsSeats_ = race.load();
    if (showsSeats_)
        showSeats();
    else
        addStart(*card_, panel_.check->isLive());
    tween::moveX(*card_, -card_->size().x, slideSeconds).ease(Ease::linear).real();
}

void RaceSideCard::showSeats() {
    BotRace& race = panel_.race;
    // Read before the update, so the player's seat can count up from it. shownOnCard keeps a gain
    // that was already shown from being counted again.
    const int before = std::max(race.progress(race.player()), race.shownOnCard);
    race.UpdateUsers();
    race.SaveDataKey();
    race.shownOnCard = race.progress(race.player());
    card_->destroyChildren();
    addSeats(*card_, before);
}

// The player may have been away for hours.
void RaceSideCard::onFocus(bool focused) {
    if (focused && card_ && showsSeats_ && panel_.race.load()) showSeats();
}

void RaceSideCard::showEnd() {
    if (!card_ || showsSeats_) return;
    card_->destroyChildren();
    addStart(*card_, false);
}

void RaceSideCard::close() {
    // card_ is emptied first: a second call does nothing, and a new card can open while this one
    // slides out.
    const Ref<Node> card = std::exchange(card_, nullptr);
    if (!card) return;
    if (showsSeats_) panel_.race.sideCardClosed();
    tween::stopAll(*card);
    tween::moveX(*card, 0, slideSeconds).ease(Ease::linear).real().done([card] { card->destroy(); });
}

void RaceSideCard::StartButtonClick(Button& button) {
    if (!clockAllows()) return;
    if (panel_.isTooLate()) return close();
    panel_.accept(button, true, [this] {
        NewLevelPanel::instance->ClosePanel();
        after(panel_.look.boardAfterCard, [this] { panel_.OpenPlayAreaPopup(); });
    });
}
