/*
 * Chooses the level that the map offers next and opens its panel. The popup queue or another
 * caller asks for the panel; it opens for a reached level that still holds a key, and not again
 * until a close is reported. Separately, the map's current-level button stores an action for the
 * selected level, which a tap runs later. A bonus round, when set, goes before that action and
 * before the journey.
 */
#include "map/levels/current_level_panel.h"

#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/wanted.h"
#include "map/levels/level_buttons.h"
#include "map/next_job.h"
#include "platform/text/text.h"
#include "shell/hud/map_frame.h"
#include "shell/popups/auto_open_queue.h"

static int placeInRestaurant(int level) { return TrucksLevelMaintain::instance->GetCalculatedLevelUnder40(level); }

void AutoOpenLevelPanel::onStart() {
    if (auto& queue = UiPanelOpener::Instance) queue->comesLast(*this);
    listening_.add(GameDelegates::onLevelPanelClose, [this] { IsOpenCallOnce = false; });
}

// ------------------------------------------------------------------ The queue's turn

void AutoOpenLevelPanel::InitialPanelOpenCall(std::function<void()> closeCallback) {
    isAutopOpen = true;
    panelCloseCall = std::move(closeCallback);
    OpenLevelPanel();
}

void AutoOpenLevelPanel::PanelCloseCallback() {
    // The flag is cleared before the call, so the queue gets one answer for each turn, and a panel
    // opened by hand gives none.
    if (std::exchange(isAutopOpen, false)) panelCloseCall();
}

// ------------------------------------------------------------------ Which level

// The level with the key, among those that the player has reached.
static MyLevelButtonNew* keyButton() {
    auto& buttons = LevelsInitializer::instance->AllActiveButtons;
    // The place is held between 0 and the number of buttons: place 7 of 10 searches the first
    // seven, a negative one searches none.
    size_t reached = std::min(buttons.size(), size_t(std::max(0, placeInRestaurant(highestLevel()))));
    for (size_t i = 0; i < reached; ++i)
        if (buttons[i] && buttons[i]->KeyHolder && buttons[i]->KeyHolder->active()) return buttons[i].get();
    return nullptr;
}

void AutoOpenLevelPanel::OpenLevelPanel() {
    auto& map = MainUIHolder::instance;
    if (!map || !map->RightSideMenu->active() || IsOpenCallOnce || StaticGameVariables::BonusLevelOn) return;
    if (AlwaysAliveScript::instance->CurrentTruckIndex() != newestRestaurant()) return;
    if (gameTime() < NextCheck) return;
    // Set only after the tests above, so a refused call doesn't use up the half second. A search
    // that finds no key does.
    NextCheck = gameTime() + .5;
    if (!LevelsInitializer::instance) return DebugClass::DebugErrorMessage("LevelsInitializer is null");
    if (MyLevelButtonNew* button = keyButton()) {
        button->OpenLevelPanel();
        // Set only when a button was found; otherwise later calls search again.
        IsOpenCallOnce = true;
    }
}

AutoOpenLevelPanel::KeyLevel AutoOpenLevelPanel::GetCurrentKeyLevel() const {
    KeyLevel found;
    guarded("key level", [&] {
        auto& numbering = *TrucksLevelMaintain::instance;
        // Stays -1 when there is neither a key nor an extra shift, and the default result is
        // returned. A key goes before an extra shift.
        int level = -1;
        if (MyLevelButtonNew* button = keyButton()) {
            level = button->LevelID;
        } else if (ExtraShiftScript::instance->IsExtrashiftAllowOnLevelButton) {
            if (auto extra = FindLatestLevel::FindExtraShift(AlwaysAliveScript::instance->CurrentTruckIndex()))
                level = extra->Item2;
        }
        if (level >= 0) found = {numbering.GetCurrentTruckByTruckLevel(level), level};
    });
    return found;
}

// ------------------------------------------------------------------ The map's current-level button

void AutoOpenLevelPanel::SetCurrentLevelText(int level) {
    DebugClass::DebugMessageWithColor(std::to_string(level) + " settting current level", "cyan");
    if (CurrentLevelText) CurrentLevelText->set(std::to_string(level));
    CurrentSelectedLevel = level;
    for (auto& button : LevelsInitializer::instance->AllActiveButtons) {
        if (!button || button->LevelID != level) continue;
        // The action holds its own copy of the Ref, as it runs after the loop and its reference
        // into the list are gone.
        action = [button] { button->OpenLevelPanel(); };
        ButtonState state = button->LevelButtonState;
        // An index into buttonSprites, which needs three entries. Other states give -1 and leave
        // the picture as it is.
        int face = state == ButtonState::Unlocked     ? 0
                   : state == ButtonState::Hard       ? 1
                   : state == ButtonState::ExtraShift ? 2
                                                      : -1;
        if (image && face >= 0) image->set(buttonSprites.at(face));
        return;
    }
}

void AutoOpenLevelPanel::PlayCurrentSelectedLevel() {
    // With neither function set, a tap does nothing.
    if (auto& open = opensBonusRound ? opensBonusRound : action) open();
}
void AutoOpenLevelPanel::EnableAutoLevelButton(bool shown) {
    if (autoLevelButton) autoLevelButton->setActive(shown);
}

static const Listening wanted = Wanted::nextLevel.add([] {
    auto& panel = AutoOpenLevelPanel::instance;
    // The bonus round returns at once, so the journey doesn't start as well. Without a panel the
    // journey still goes on.
    if (panel && panel->opensBonusRound) return panel->opensBonusRound();
    if (auto& jobs = FindLatestLevel::instance) jobs->GoOnWithJourney();
});
static const TemplateDefinition current{"Map/CurrentLevel", [](Node& node) { node.attach<AutoOpenLevelPanel>(); }};
