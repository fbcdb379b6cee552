/*
 * Puts one restaurant's levels on the map's road and opens the start popup of a tapped one.
 * InitializeLevels leads: it settles what the buttons will read, has placeButtons fill them, hands
 * the pages over, then sets the glow and mends the key counter. Each button works out its look
 * from the saved record and the highest unlocked level, and OpenLevelPanel reads that record again
 * before it acts. The same buttons serve restaurant after restaurant, so whatever one keeps has to
 * be set anew each time.
 */
#include "map/levels/level_buttons.h"

#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_definition.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_configs.h"
#include "map/levels/level_pages.h"
#include "map/levels/level_popup.h"
#include "map/next_job.h"
#include "map/restaurants/keys.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "social/leaderboards/map_faces.h"

static constexpr int fullyCompleted = 3, noKey = GameKeys::noKey;

// ------------------------------------------------------------------ One button

int MyLevelButtonNew::GetLevelIndex() const {
    // Without a save or a record the level counts as never won.
    TruckData* record = GameDataSave::instance ? GameDataSave::instance->GetTruckData(CurrentTruckID) : nullptr;
    return record ? record->GetLevelStatus(LevelID) : 0;
}

// The order matters: DetectSetButtonState needs LastUnlocked, while showFace and bringsLikes need
// the state and LevelIndex that it leaves behind.
void MyLevelButtonNew::SetLevelButton() {
    node().setScale(1);
    LastUnlocked = highestLevel();
    // A locked level returns early from DetectSetButtonState without reading its record, so the
    // count of the level shown here before must go first.
    LevelIndex = 0;
    LevelButtonState = DetectSetButtonState();
    showFace(LevelButtonState);
    likesMark->setActive(bringsLikes());
    userDisplayer->ShowFriendsOnLevels(CurrentTruckID, LevelID);
}

bool MyLevelButtonNew::bringsLikes() const {
    if (!areLikesWanted_ || LevelButtonState == ButtonState::FullyCompleted) return false;
    // Looks only at stages still to be won: with one won, at 2 and 3. An extra shift has three
    // won, and the limit makes it look at stage 3 again.
    for (int stage = std::min(LevelIndex + 1, fullyCompleted); stage <= fullyCompleted; ++stage)
        if (const auto config = TruckLevelConfigs::instance->GetLevelData(LevelID, stage))
            if (config->levelTarget == LevelTarget::LIKES) return true;
    return false;
}

// Takes the state as a parameter so that lookLocked can show another face than the true one. Both
// tables are indexed by ButtonState and must keep its order.
void MyLevelButtonNew::showFace(ButtonState state) {
    static constexpr const char* faces[] = {"locked", "open", "hard", "completed", "extra"};
    static constexpr uint32_t outlines[] = {0x7c2200, 0x7c2200, 0x6b000f, 0x7c2200, 0x004c92};
    // Only the highest unlocked level with no sub-level won gets the "current" picture; after its
    // first win it looks like the other open ones.
    bool next = state == ButtonState::Unlocked && LevelID == LastUnlocked && LevelIndex == 0;
    LevelButtonStateImage->set(std::string("art/map/world/level_") + (next ? "current" : faces[int(state)]));
    GetButtonObject().setSize(Vec2{1, 1} * (next                           ? 108
                                            : state == ButtonState::Locked ? 78
                                                                           : 86));  // the next one has a halo
    LevelText->set(state == ButtonState::Locked ? "" : std::to_string(LevelID));
    LevelText->style.outline = Color::hex(outlines[int(state)]);
}

// The key can be seen over the sub-level that carries it until that one is won.
ButtonState MyLevelButtonNew::DetectSetButtonState() {
    // A locked level must not show stars or a key left over from the button's last restaurant.
    if (LastUnlocked < LevelID) {
        showStars(0);
        SetKeyHolderToPos(noKey);
        return ButtonState::Locked;
    }
    LevelIndex = GetLevelIndex();
    showStars(LevelIndex);
    // Keys are shown only in the restaurant of the highest unlocked level; elsewhere the holder is
    // hidden.
    SetKeyHolderToPos(CurrentTruckID == LatestTruckID ? GameKeys::instance->KeyLeft(LevelID, LevelIndex) : noKey);

    auto& marks = *ExtraShiftScript::instance;
    if (LevelIndex == fullyCompleted)
        return marks.IsExtrashiftAllowOnLevelButton && marks.CheckForExtraShift_New(LevelID)
                   ? ButtonState::ExtraShift
                   : ButtonState::FullyCompleted;
    // A marked level looks hard only when two sub-levels are won and the third is next. Before
    // that it is an ordinary open one.
    return LevelIndex == 2 && marks.CheckHardLevel(LevelID) ? ButtonState::Hard : ButtonState::Unlocked;
}

// None on a level that was never won, else all three, filled as far as they are earned.
void MyLevelButtonNew::showStars(int count) {
    // A count of 2 gives two filled stars and an empty one; a count of 0 hides them all.
    for (int i = 0; i < int(Stars.size()); ++i) {
        Stars[size_t(i)]->node().setActive(count > 0);
        Stars[size_t(i)]->set(i < count ? "art/map/world/star_small" : "art/map/world/star_small_empty");
    }
}

void MyLevelButtonNew::SetKeyHolderToPos(int position) {
    KeyHolderPosID = position;
    KeyHolder->setActive(position != noKey);
    // There are places for sub-levels 0 to 2 only, and at() throws beyond them, so noKey has to be
    // sorted out first.
    if (position != noKey) KeyHolder->setPosition(keyPositions.at(size_t(position)));
}

void MyLevelButtonNew::OpenLevelPanel() {
    // The button may have been filled some time ago. If the record has moved on, it is shown anew,
    // and the checks below then work with the fresh state.
    if (LevelIndex != GetLevelIndex()) {  // another device has won it
        SetLevelButton();
        if (auto& jobs = FindLatestLevel::instance; jobs && LevelButtonState == ButtonState::FullyCompleted)
            return jobs->GoOnFrom(CurrentTruckID);
    }
    if (LevelButtonState == ButtonState::Locked) return showToast("Locked");
    if (LevelButtonState == ButtonState::FullyCompleted) return OpenNoLevelsAvailable();
    if (auto& glow = LevelButtonGlowController::instance) glow->ChangeGlowPosToButton(LevelID);
    // LevelIndex counts wins, so one more is the sub-level to play: after two wins the popup is
    // given 3, and for an extra shift 4.
    if (auto& popup = NewLevelPanel::instance)
        popup->InitAndOpenPanel({NewLevelPanel::Default, LevelButtonState, LevelID, LevelIndex + 1, KeyHolderPosID});
}

void MyLevelButtonNew::OpenNoLevelsAvailable() {
    if (auto& jobs = FindLatestLevel::instance) jobs->LevelButtonClick();
}

// Changes the face alone. LevelButtonState stays as it is, so a tap still opens the level, and the
// timer can bring the true face back.
void MyLevelButtonNew::lookLocked() {
    showFace(ButtonState::Locked);
    after(5, [this] { showFace(LevelButtonState); });
}

Routine MyLevelButtonNew::SetFirstTimeUnlocked(float wait) {
    co_await seconds(wait);
    playEffect(&SoundManager::CommonTap);
    showFace(LevelButtonState);
    Node& lock = addIcon(node(), "lock_open", {}, 48).node();
    tween::jump(lock, node().toWorld({30, -60}), 110, 1, .6f).real();
    // The fade starts after .4 s and takes .2 s, so it ends together with the .6 s jump, and only
    // then is the icon destroyed.
    tween::fade(lock, 0, .2f).delay(.4f).real().done([&lock] { lock.destroy(); });
    node().add("Unlocked").attach<Particles>("stars");
    tween::punchScale(node(), .25f, .5f, 5).real();
    auto& glow = LevelButtonGlowController::instance;
    auto& next = AutoOpenLevelPanel::instance;  // which may stay with a key that was left behind
    // The pin hops here only if this level is the chosen one; otherwise it stays where it is.
    if (glow && next && next->CurrentSelectedLevel == LevelID) glow->hopTo(LevelID);
    DebugClass::DebugMessageWithColor(
        "SetFirstTimeUnlocked:: " + std::to_string(LevelID) + "==" + std::to_string(LastUnlocked), "cyan");
}

// ------------------------------------------------------------------ The restaurant's buttons

// While a popup is open.
void LevelsInitializer::TurnOnOffCanvas(bool shown) {
    if (!canvas) return;
    // Touch is switched at once and not after the fade, so a button that is fading out can't be
    // tapped.
    canvas->touchable = shown;
    tween::fade(canvas->node(), shown ? 1 : 0, .15f).real();
}

// This listener isn't tied to one map, so it looks the instance up at each call and does nothing
// when there is none.
static const Listening popups = OpenPopupContainer::buttonsShown.add([](bool shown) {
    if (auto& levels = LevelsInitializer::instance) levels->TurnOnOffCanvas(shown);
});

void LevelsInitializer::InitializeLevels(int restaurant, bool doNotJump) {
    MyLevelButtonNew::areLikesWanted_ = EventsInLevel::areLikesWanted();
    DebugClass::DebugNormalMessage("InitializeLevels: " + std::to_string(restaurant) + "," + std::to_string(doNotJump));
    int highest = std::min(highestLevel(), numbering().LastLevel());
    int latest = std::clamp(numbering().GetCurrentTruckByTruckLevel(highest), 1, numbering().TruckLength());
    // Must come before placeButtons, as each button reads IsExtrashiftAllowOnLevelButton while it
    // is being filled. The same goes for areLikesWanted_ above.
    ExtraShiftScript::instance->TruckReadyForExtraShift(restaurant);
    placeButtons(restaurant, highest, latest);

    // The pages get their containers after the buttons are in them, because a page without
    // children counts as missing when the arrows are set.
    auto& pages = *LevelNextPreviousController::instance;
    pages.containers = containers;
    pages.currentTruck = restaurant;
    if (!doNotJump) jumpToNextJob(restaurant, highest);
    if (auto& glow = LevelButtonGlowController::instance) {
        auto& next = AutoOpenLevelPanel::instance;
        int chosen = next ? next->CurrentSelectedLevel : highest;
        if (isNewEffectToCome()) {
            FirstTimeUnlockedButton->lookLocked();
            // The glow waits one level back so that it can hop over during the effect. The first
            // level of a restaurant has no button before it here, so there the glow stays on the
            // new one.
            if (chosen == highest && numbering().GetCalculatedLevelUnder40(highest) > 1) --chosen;
        }
        // The glow finds its button by the place within a restaurant. In another restaurant it
        // would light up the button that has the same place, so it is hidden there.
        restaurant == latest ? glow->ChangeGlowPosToButton(chosen) : glow->Hide();
    }
    CheckForMissingKeys(restaurant);
}

// The map has just been entered: the effect is the first thing that will happen on it.
bool LevelsInitializer::isNewEffectToCome() const {
    auto& queue = UiPanelOpener::Instance;
    return IsNewEffectAvailable() && queue && !queue->isPanelOpenConditionChecked;
}

void LevelsInitializer::placeButtons(int restaurant, int highest, int latest) {
    // The start is the number of the last level before this restaurant. With a start of 40 and an
    // end of 75, 35 buttons are used, for levels 41 to 75.
    int start = numbering().CurrentTruckStart(restaurant);
    int count = numbering().CurrentTruckLevelsEnd(restaurant) - start;
    int seen = SPrefs::GetInt(DBKeys::FirstTimeUnlockedLevel);
    auto& buttons = AllLevelButtonsContainer::instance->AllLevelButton;
    AllActiveButtons.clear();
    // FirstTimeUnlockedButton may still hold an old button; it counts for nothing while this flag
    // is false.
    IsFirstTimeUnlocked = false;
    for (int i = 0; i < int(buttons.size()); ++i) {
        MyLevelButtonNew& button = *buttons[size_t(i)];
        // Spare buttons leave the pages altogether, since a page that still had children would be
        // taken for one with levels.
        if (i >= count) {
            button.node().setParent(UnusedLevelParent.get(), false);
            continue;
        }
        // Ten to a page: buttons 0 to 9 go to the first container and button 10 opens the second.
        // There must be a container for each ten, or at() throws.
        button.node().setParent(containers.at(size_t(i / 10)).get(), false);
        button.CurrentTruckID = restaurant;
        button.LatestTruckID = latest;
        button.LevelID = start + i + 1;
        button.node().name = std::to_string(button.LevelID);
        // Needs the restaurant and level numbers set above, by which it looks up the record, the
        // key and the friends.
        button.SetLevelButton();
        if (button.LevelID == highest && highest != seen) {
            IsFirstTimeUnlocked = true;
            FirstTimeUnlockedButton = button;
        }
        AllActiveButtons.push_back(button);
    }
}

void LevelsInitializer::jumpToNextJob(int restaurant, int highest) {
    auto& pages = *LevelNextPreviousController::instance;
    auto& panels = AutoOpenLevelPanel::instance;
    AutoOpenLevelPanel::KeyLevel key = panels ? panels->GetCurrentKeyLevel() : AutoOpenLevelPanel::KeyLevel{};
    // A key to fetch goes before a missing star, and a star before the newest level. A KeyLevel
    // with its default values means that there is no key.
    if (key != AutoOpenLevelPanel::KeyLevel{}) return pages.JumpToLevel(key.restaurant, key.level);
    const Journey::Stage star = Journey::missingStar(restaurant);
    // In an earlier restaurant the highest level lies past the end: with an end of 40 and a
    // highest level of 55, the map goes to 40.
    pages.JumpToLevel(restaurant, star ? star.level : std::min(highest, numbering().CurrentTruckLevelsEnd(restaurant)));
}

// The counter may have gone out of step with the keys, by a save from elsewhere: the buttons tell the truth.
void LevelsInitializer::CheckForMissingKeys(int restaurant) {
    if (restaurant != newestRestaurant()) return;
    int counter = SPrefs::GetInt(DBKeys::BoxKeyCounter), target = SPrefs::GetInt(DBKeys::TotalKeysToCollect);
    auto showsKey = [](auto& button) { return button->KeyHolderPosID != noKey; };
    bool atTheEnd = highestLevel() >= numbering().CurrentTruckLevelsEnd(restaurant);
    if (atTheEnd && counter < target) {
        // A key still on a button explains why the counter is short. With none left they have all
        // been collected, so the counter is raised to the target.
        if (std::ranges::any_of(AllActiveButtons, showsKey)) return;
        MyDB::SETDATA(DBKeys::BoxKeyCounter, target);
        auto& keys = KeyStorageController::instance;
        if (keys && keys->CheckForNewTruckUnlock()) return keys->queueNextRestaurant();
    }
    int start = numbering().CurrentTruckStart(restaurant);
    // The counter runs on from restaurant to restaurant, so from the second one on it should hold
    // at least one key for each level before the start.
    if (restaurant < 2 || counter >= start) return;
    auto isWon = [&](auto& button) { return button->LevelID < highestLevel() && !showsKey(button); };
    // With a start of 40 and three levels below the highest that show no key, the counter becomes
    // 43.
    int keys = start + int(std::ranges::count_if(AllActiveButtons, isWon));
    DebugClass::DebugMessageWithColor("Total Keys Should be " + std::to_string(keys), "cyan");
    MyDB::SETDATA(DBKeys::BoxKeyCounter, keys);
    if (int end = numbering().CurrentTruckLevelsEnd(restaurant); target != end)
        MyDB::SETDATA(DBKeys::TotalKeysToCollect, end);
}

// ------------------------------------------------------------------ The chosen level

void LevelButtonGlowController::ChangeGlowPosToButton(int level) {
    auto& all = AllLevelButtonsContainer::instance;
    int place = numbering().GetCalculatedLevelUnder40(level);
    // Place 0 means that the level has no button, and the glow is left as it was.
    if (!all || place == 0) return;
    // Comes before chosen_ is replaced, or the old button would go on pulsing with nothing left to
    // stop it.
    Hide();
    auto& button = all->AllLevelButton[size_t(std::clamp(place - 1, 0, int(all->AllLevelButton.size()) - 1))];
    button->node().toFront();  // so that its pin is
    GlowObj->setParent(&button->node(), false);
    GlowObj->setPosition({0, -10});
    GlowObj->setScale(1);
    GlowObj->toBack();
    GlowObj->setActive(true);
    Pin->setPosition({});
    chosen_ = button->LevelButtonStateImage->node();
    tween::scale(*chosen_, {1.1f, 1.05f}, .45f).ease(Ease::sineInOut).loop(-1, true).real();
}

void LevelButtonGlowController::hopTo(int level) {
    if (!GlowObj->active()) return ChangeGlowPosToButton(level);
    // The pin's own position is reset on every button, so the hop is measured in world positions:
    // taken before the glow moves, then put back as the starting point.
    const Vec2 from = Pin->worldPosition();
    ChangeGlowPosToButton(level);
    const Vec2 to = Pin->worldPosition();
    Pin->setWorldPosition(from);
    tween::jump(*Pin, to, 70, 1, .45f).real();
}

void LevelButtonGlowController::Hide() {
    if (chosen_) {
        tween::stopAll(*chosen_);
        // The pulse may be stopped at any size, so the picture is set back to its normal one.
        chosen_->setScale(1);
    }
    chosen_ = nullptr;
    GlowObj->setActive(false);
}

// ------------------------------------------------------------------ Hard levels and extra shifts

void ExtraShiftScript::TruckReadyForExtraShift(int restaurant) {
    // Past the last restaurant the flag keeps its earlier value; 0 stands for the last restaurant.
    if (restaurant > numbering().TruckLength()) return;
    if (restaurant == 0) restaurant = numbering().TruckLength();
    TruckData* record = GameDataSave::instance ? GameDataSave::instance->GetTruckData(restaurant) : nullptr;
    // A record without levels doesn't count as completed.
    IsExtrashiftAllowOnLevelButton = record && record->GetLevelCount() > 0 && record->AreAllLevelCompleted();
}

// Both lists hold level numbers of the whole game, as buttons ask with their LevelID.
bool ExtraShiftScript::CheckForExtraShift_New(int level) const {
    return std::ranges::find(extraShiftLevels, level) != extraShiftLevels.end();
}
bool ExtraShiftScript::CheckHardLevel(int level) const {
    return std::ranges::find(hardLevels, level) != hardLevels.end();
}
