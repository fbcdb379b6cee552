/*
 * Works out what the list shows for a restaurant, fills the reused cells, and takes the player
 * from a card to levels, a download or a popup. infoOf reads the progress and stateOf turns it
 * into one of four states; InitAllTruckTabs keeps both in the restaurants' order, and SetCell
 * reads them by index, so they have to be built before cells are filled. A card remembers its
 * state, and a click acts on it. The year buttons both move the list and follow its scroll
 * position, with a flag to tell the two apart.
 */
#include "map/restaurants/restaurant_list.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "map/downloads/all_downloads.h"
#include "map/downloads/content_updates.h"
#include "map/downloads/restaurant_downloads.h"
#include "map/levels/level_configs.h"
#include "map/next_job.h"
#include "map/restaurants/card.h"
#include "map/restaurants/keys.h"
#include "map/views.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/widgets/restaurant_face.h"
#include "social/leaderboards/map_faces.h"

using State = AllTruckTabInitializer::TruckTabButtonState;

// ------------------------------------------------------------------ What the cards tell

TruckTabButtonInfos AllTruckTabInitializer::infoOf(int restaurant) {
    auto name = words(numbering().CurrentTruckName(restaurant));
    int newest = newestRestaurant();
    // Being on the device is not enough: the download must also fit the current version, or the
    // card asks for it again.
    bool available =
        isRestaurantOnDevice(restaurant) && DBKeys::IsNewTruck_Bundle_Download_OnCurrentVersion(restaurant);
    return {.TruckIndex = restaurant,
            .TruckName = std::to_string(restaurant) + " " + name,
            .CurrentKeys = SPrefs::GetInt(DBKeys::BoxKeyCounter),
            .IsTruckAvailable = available,
            .IsTruckLocked = newest < restaurant,
            .IsActiveTruck = available && newest == restaurant,
            .TruckStart = numbering().CurrentTruckStart(restaurant),
            .TruckLimit = numbering().CurrentTruckLevelsEnd(restaurant),
            .TruckSprite = numbering().GetTruckTabSprite(restaurant)};
}

// The order matters. A locked restaurant that is not on the device shows its lock, not a download,
// and the newest one is Active only once it is available.
State AllTruckTabInitializer::stateOf(const TruckTabButtonInfos& info) {
    if (info.IsTruckLocked) return Locked;
    if (!info.IsTruckAvailable) return Download;
    return info.IsActiveTruck ? Active : UnLocked;
}

void AllTruckTabInitializer::InitAllTruckTabs() {
    DebugClass::DebugMessageWithColor("Init Done.............. " + std::to_string(highestLevel()), "green");
    // Both vectors are rebuilt from empty, so that restaurant n stays at index n - 1, as SetCell
    // expects.
    tabInfos.clear();
    tabstate.clear();
    for (int restaurant = 1; restaurant <= numbering().TruckLength(); ++restaurant) {
        tabInfos.push_back(infoOf(restaurant));
        tabstate.push_back(stateOf(tabInfos.back()));
        if (tabInfos.back().IsActiveTruck) currentTruckSelected = restaurant;
    }
    // No restaurant is active while the newest one still has to be downloaded. The newest is then
    // taken all the same.
    if (currentTruckSelected == -1) currentTruckSelected = newestRestaurant();
}

void AllTruckTabInitializer::onWake() { InitAllTruckTabs(); }
void AllTruckTabInitializer::onEnable() {
    otherPopup->AddThisPopup();
    // This refills the cells from the stored infos without reading the progress again; that is the
    // work of InitAllTruckTabs.
    ReloadData();
    appear();
}
void AllTruckTabInitializer::onDisable() { otherPopup->RemoveThisPopup(); }

// The square fades in, and the restaurants roll up to it.
void AllTruckTabInitializer::appear() {
    node().need<Group>().alpha = 0;
    tween::fade(node(), 1, .18f).real();
    Node& cards = ScrollRect_->node();
    cards.setPosition({220, cards.position().y});
    tween::moveX(cards, 0, .4f).ease(Ease::cubicOut).real();
}

// The bool counts as 0 or 1. With 10 restaurants there are 11 cells, or 12 once the bonus level's
// card is shown.
int AllTruckTabInitializer::GetItemCount() const { return int(tabInfos.size()) + GameKeys::IsAllTruckCompleted() + 1; }

void AllTruckTabInitializer::ReloadData() { ScrollRect_->reload(GetItemCount()); }

// A restaurant that is about to open is still locked.
void AllTruckTabInitializer::SetCell(Node& cell, int index) {
    // A cell holds all three kinds of card and shows one. With 10 restaurants and the bonus level,
    // indices 0 to 9 are restaurants, 10 is the bonus level and 11 is "More"; without it, 10 is
    // "More".
    MyTruckButton& card = cell.needBelow<MyTruckButton>();
    bool isRestaurant = index < int(tabInfos.size());
    card.node().setActive(isRestaurant);
    const bool isLast = index == GetItemCount() - 1;
    cell.at("BonusLevel").setActive(!isRestaurant && !isLast);
    cell.at("More").setActive(isLast);
    if (!isRestaurant) return;
    bool opensSoon = isNewTruckUnlocked == std::pair(true, index + 1);
    card.InitTruckTabButton(tabInfos[size_t(index)], opensSoon ? Locked : tabstate[size_t(index)]);
}

// ------------------------------------------------------------------ Away from the list

static void enter(int restaurant) {
    if (auto& levels = TruckLevelConfigs::instance) levels->LoadTruckLevelData(restaurant);
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(restaurant);
    LevelsAndTruckViewController::instance->StartLoadingLevelSelection();
}

void AllTruckTabInitializer::LoadLevelScreenByCloseButton() {
    if (auto& jobs = FindLatestLevel::instance) jobs->Init();
    // The result 0 means there is no restaurant to enter, and the player stays in the list.
    if (int restaurant = nearestPlayableRestaurant(newestRestaurant())) enter(restaurant);
}

void AllTruckTabInitializer::OnBonusLevelPlayButtonClick() {
    if (TruckLevelConfigs::instance->IsAllLevelCompleted)
        return LevelsAndTruckViewController::instance->StartLoadingBonusLevel();
    // The bonus rounds want the keys of the whole game, so the last level is the number needed,
    // with the last restaurant's picture.
    NotEnoughKeysPopupController::instance->OpenPopup(numbering().LastLevel(),
                                                      numbering().GetTruckTabSprite(numbering().TruckLength()));
}

// ------------------------------------------------------------------ One card

void MyTruckButton::InitTruckTabButton(const TruckTabButtonInfos& info, State state) {
    // TruckButtonClicked decides by this state, so it must change together with what the card
    // shows.
    _currentState = state;
    TruckIndex = info.TruckIndex;
    userDisplayer->ShowFriendsOnTrucks(TruckIndex);
    bool locked = state == State::Locked, download = state == State::Download, active = state == State::Active;
    TruckStateImage->set(locked ? "art/map/places/card_grey" : restaurantCard(TruckIndex));
    TruckNameText->set(info.TruckName);
    TruckImage->set(info.TruckSprite);
    TruckImage->grey = KeyImage->grey = locked;
    LockObj->setActive(locked);
    DownloadObj->setActive(download);
    downloadButton->setActive(download);
    // For a restaurant whose levels begin after 40, the tag shows as long as the highest level is
    // at most 41, its first.
    downloadButton->at("New").setActive(highestLevel() <= info.TruckStart + 1);
    playButton->setActive(!locked && !download);

    int levels = info.TruckLimit - info.TruckStart;
    // The key counter runs through the whole game, so the start is taken off. With start 40, limit
    // 60 and 47 keys, the active card shows levels 41 to 60 and 7 of 20 keys. An open older one
    // counts as full, a locked one as 0.
    int won = locked ? 0 : active ? info.CurrentKeys - info.TruckStart : levels;
    TruckLimitText->set(download ? "" : withNumbers(words("Level {0}-{1}"), {info.TruckStart + 1, info.TruckLimit}));
    TruckKeysText->set(download ? "" : withNumbers(words("{0}-{1}"), {won, levels}));
    KeyImage->visible = !download;
    placeFigures(*this, locked);
    TruckUpdater->InitAll(TruckIndex, locked);
}

void MyTruckButton::Unlock(const TruckTabButtonInfos& info, State state) {
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    Node& lock = *LockObj;
    // The info and the state are captured by copy: the caller's own are gone long before the
    // animation ends. It takes about .55 seconds, within the 1.25 that play() waits.
    sequence()
        .append(tween::punchScale(lock, .15f, .35f, 6))
        .append(tween::scale(lock, 1.4f, .2f))
        .join(tween::fade(lock, 0, .2f))
        .done([this, info, state] {
            // The lock was blown up and faded out. It gets its size and opacity back because the
            // card is reused and may have to show a lock again.
            LockObj->setScale(1);
            *alphaOf(*LockObj) = 1;
            InitTruckTabButton(info, state);
            node().add("Unlocked").attach<Particles>("stars");
            tween::punchScale(node(), .08f, .5f, 4);
        });
}

void MyTruckButton::TruckButtonClicked() {
    // This comes before the state, so a restaurant with an update waiting is downloaded and not
    // entered.
    if (TruckUpdater->IsAvailableTruckUpdate()) return TruckDownloader::DownloadTruck(TruckIndex);
    switch (_currentState) {
        case State::UnLocked:
        case State::Active: return enter(TruckIndex);
        case State::Download:
            return GenerateMessage(AllTruckDownloaderPop::instance ? "Download Already Runnning"
                                                                   : "Download this Truck First");
        case State::Locked:
            // The restaurant opens when the levels before it are won, so its start is the number
            // of keys needed: 40 if its first level is 41.
            if (auto& popup = NotEnoughKeysPopupController::instance)
                popup->OpenPopup(numbering().CurrentTruckStart(TruckIndex), TruckImage->sprite());
    }
}

void MyTruckButton::GenerateMessage(const std::string& text) {
    if (Node* note = copyTemplate("Map/Note", &node())) note->need<DownloadAlreadyRunningPop>().InitMessage(text);
}

// ------------------------------------------------------------------ The buttons above the list

static constexpr int firstOfYear[] = {1, 9, 14, 25};

static RecycledList* list() {
    auto& tabs = AllTruckTabInitializer::instance;
    return tabs ? tabs->ScrollRect_.get() : nullptr;
}
// With cells 248 wide and a gap of 8, this is 256.
static float offset() { return list()->cellSize.x + list()->gap; }  // from one card to the next

void YearButtonsTruckSelection::onStart() {
    list()->scroll().moved.add([this](Vec2) { ValueChange(); });
    MoveToCurrentTruckNumber(numbering().GetCurrentTruckByTruckLevel(highestLevel()));
}
void YearButtonsTruckSelection::onEnable() {
    // Listening lasts only while the buttons are enabled; onDisable ends it.
    listening_.add(onClosed, [this](int restaurant) { MoveToCurrentTruckNumber(restaurant); });
}
void YearButtonsTruckSelection::onDisable() { listening_.clear(); }

// The restaurant stands in the middle, as far as the list goes.
void YearButtonsTruckSelection::MoveToCurrentTruckNumber(int restaurant) {
    // The middle of card n lies at (n - .5) steps. For restaurant 10 in a list 1280 wide that is
    // 9.5 * 256 - 640 = 1792.
    JumpToDestinationTab((float(restaurant) - .5f) * offset() - list()->node().size().x / 2);
}

void YearButtonsTruckSelection::JumpToYear(int year) {
    TurnOnActiveYearButtonSprite(year);
    // Here the year's first restaurant goes to the left edge instead: year 1 begins with
    // restaurant 9, so the list scrolls to 8 * 256 = 2048.
    JumpToDestinationTab(float(firstOfYear[year] - 1) * offset());
}

void YearButtonsTruckSelection::JumpToDestinationTab(float position) {
    if (!list()) return;
    Scroll& scroll = list()->scroll();
    // Near the ends the wanted place may lie outside the list, which then stops at its edge.
    position = std::clamp(position, 0.f, scroll.range().x);
    scrollThroughButton = true;
    tween::stopAll(this);
    tween::value(scroll.scrolled().x, position, .5f, [&scroll](float x) { scroll.setScrolled({x, 0}); })
        .with(scroll.node())
        .real()
        .id(this)
        .stopped([this] {
            scrollThroughButton = false;
            // The list may have stopped short of the year asked for, so the lit button is set
            // again from where it really stands.
            ValueChange();
        });
}

void YearButtonsTruckSelection::ValueChange() {
    // While a button moves the list, the years it rolls past must not light up one after another.
    if (scrollThroughButton || !list()) return;
    // The extra half makes the year change when more than half of a card has gone by. At 1920, 7.5
    // cards on, this gives 9 and the second button lights.
    float first = list()->scroll().scrolled().x / offset() + 1.5f;
    int year = 0;
    while (year < 3 && first >= float(firstOfYear[year + 1])) ++year;
    TurnOnActiveYearButtonSprite(year);
}

void YearButtonsTruckSelection::TurnOnActiveYearButtonSprite(int year) {
    if (year == currentYearButton) return;
    // At first the index is -1, and there is no button to turn grey.
    if (currentYearButton >= 0) setButtonLook(*YearButtonImage[size_t(currentYearButton)]->get<Button>(), "grey");
    setButtonLook(*YearButtonImage[size_t(year)]->get<Button>(), "orange");
    currentYearButton = year;
}
