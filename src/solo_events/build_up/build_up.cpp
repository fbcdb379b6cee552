/*
 * Ties the build-up event to the game: its definition, the way between map and garden, the
 * lessons, the camera's blocking and the end. The event's button and the return from a garden
 * level both run SetUpBuildArea, which loads and builds the garden, then ShowBuildAreaScreen,
 * which swaps the views, and then welcome, which plays what is due. isLoadingProcess is set before
 * each such change and cleared by ShowBuildAreaScreen, so that a second tap can't start another.
 * BuildEventOn tells the rest of the game that the garden is open, and brings the player back to
 * it after a level.
 */
#include "solo_events/build_up/build_up.h"

#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_definition.h"
#include "events/start_check.h"
#include "kitchen/lessons/button_steps.h"
#include "kitchen/lessons/lesson_files.h"
#include "map/land/map_land.h"
#include "map/map_camera.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/views.h"
#include "platform/draw/kept_pictures.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/popup.h"
#include "shell/scene_parts.h"
#include "solo_events/build_up/area.h"
#include "solo_events/build_up/download.h"
#include "solo_events/build_up/progress.h"
#include "solo_events/build_up/screen.h"
#include "solo_events/parts/gifts.h"

using Progress = BuildupEventStaticVariables;
using Garden = BuildupEventBuildAreaController;

// ------------------------------------------------------------------ On the map

namespace {

class BuildupEventStartCheck : public StartCheckOf<BuildupEventStartCheck> {
  public:
    bool IsEventAvailable() override {
        // An event that already runs stays available whatever the other two checks say; they only
        // decide whether a new one may begin.
        return Progress::isRunning() || (CheckIsUnlockedAt() && !Progress::isResting());
    }
    // Another device may have brought something of a garden that was finished before.
    void eventPlaced() override {
        // Must come before the status is set, while isRunning still tells a new garden from one in
        // progress.
        if (!Progress::isRunning() && SPrefs::HasKey(Progress::finishedKey)) Progress::ResetData();
        Progress::SetEventStatus(true);
    }
    void openEvent() override { BuildupEventController::Instance->OnUIButton_Clicked(); }

    void InitEventUIButton() override {
        // The current level isn't won yet: at level 4 the button shows 3 out of all.
        const std::string won = outOfText(Progress::GetCurrentLevel() - 1, EventRestaurant::levelCount);
        eventTimer->SetTimerText(won);
        introduce();
    }

  private:
    // Once, at a visit when the map has nothing else to show.
    void introduce() {
        auto& queue = TutorialManager::instance;
        auto& gift = NewTruckGiftSpawner::instance;
        // No gift spawner at all counts as no gift.
        const bool mapIsFree = LevelsAndTruckViewController::instance->TempLevelSelection &&
                               !(gift && gift->hasCloneGenerated) && !StaticGameVariables::BuildEventOn;
        if (!queue || !mapIsFree) return;
        for (auto& lesson : lessons::load(node(), lessons::common, "build-up")) queue->AddEventsTutorial(*lesson);
    }
};

void buildEvent(Node& node) {
    auto& event = node.attach<BuildupEventController>();
    event.otherPopup = node.attach<OtherPopup>();
    event.otherPopup->BackCloseEvent = [&event] { event.OnBackToLevelScreen(); };
    event.downloaderScript = addBuildUpDownload(node.add("Download"));
    event.UI_Objects = node.add("Garden screen");
    // Starts empty and switched off; SetUpBuildArea fills it at each opening.
    event.UI_Objects->attach<Screen>(screen_order::scene + 1);
    event.UI_Objects->setActive(false);
}

UpgradeData upgradesAt(int level) {
    return BuildupEventTruckDataScriptable::load().GetBuildEventTruckUpgradeData(level);
}

std::vector<SavedKey> savedOfGarden() {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    constexpr const char* giftClaims = "garden gift ";
    std::vector<SavedKey> values{{DBKeys::IsCurretlyRunningBuildupEvent, latest, text},
                                 SavedKey{Progress::totalGiftCollected, latest}.marking(giftClaims),
                                 {Progress::totalLevelKey, balance},
                                 {Progress::totalMoonKey, balance}};
    for (const char* piece : Progress::pieces) values.push_back({Progress::keyOf(piece), latest});
    // Before finishedKey joins the list, so that each of the other values is told by it, but it
    // isn't told by itself.
    for (SavedKey& it : values) it.toldBy = Progress::finishedKey;
    values.push_back(SavedKey{Progress::finishedKey, latest, text}.marking(giftClaims));  // whenever that was
    return values;
}

const EventDefinition buildUp{{.name = EventRestaurant::event,
                               .startCheck = attachCheck<BuildupEventStartCheck>,
                               .build = buildEvent,
                               .ownUpgrades = upgradesAt,
                               .ownScenery = Garden::SpawnInGameplay,
                               .ownLevelWon = Progress::countWin,
                               .countsIn = {LevelKind::garden},
                               .earned = {"moon", Progress::GetTotalMoons},
                               .lasting = savedOfGarden()}};

}  // namespace

// ------------------------------------------------------------------ Between map and garden

// A level of the garden leads back there.
static Routine returnToGarden() {
    if (!StaticGameVariables::BuildEventOn) co_return;
    // The map's scene has just opened and the controller may not exist yet. If it doesn't come in
    // time, the flag is cleared below, so that the game doesn't take the garden for open.
    auto there = patiently("the build-up event", 15, [] { return bool(BuildupEventController::Instance); });
    co_await until(there);
    auto event = BuildupEventController::Instance;
    StaticGameVariables::BuildEventOn = bool(event);
    if (!event) co_return;
    // Keeps the event's button from starting a second opening while this one loads.
    event->isLoadingProcess = true;
    co_await event->OpenBuildAreaForcely();
}
static const InTurn gardenTurn{Sceneloader::mapOpens, 20, returnToGarden};

void BuildupEventController::OnUIButton_Clicked() {
    if (!BuildupEventDownloaderScript::IsEventDownloaded()) return downloaderScript->OpenDownloadPanel();
    // Sets the flag and leaves if it was set already. The check for the download comes before it,
    // because the download panel doesn't lead to ShowBuildAreaScreen, which would clear it.
    if (std::exchange(isLoadingProcess, true)) return;
    Sceneloader::instance->FakeLoadingScreen(SetUpBuildArea(), [self = Ref(this)] {
        if (self) self->run(self->welcome());
    });
}

Routine BuildupEventController::OpenBuildAreaForcely() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    play.IsBuildEvent = false;
    play.ResetCurrentLevelInfo();
    // The panels that open by themselves on the map have to wait until the player leaves the
    // garden; ShowBuildAreaScreen then lets them go on.
    queueWaits_ = true;
    co_await SetUpBuildArea();
    run(welcome());
}

// When the garden can't be had, the map stays.
Routine BuildupEventController::SetUpBuildArea() {
    const Ref self = this;
    bool there = false;
    // Writes into a local of this routine, which lives on in its frame during the wait below.
    const std::function<void(bool)> answer = [&there](bool loaded) { there = loaded; };
    co_await AssetBundleDownloader::LoadFromCacheBuildEvent(answer);
    // The controller can go away during the wait, and nothing of it may be touched then.
    if (!self) co_return;
    // A failed load skips the building. A failure in either part also ends in false, and
    // ShowBuildAreaScreen then removes what was built so far.
    there = there && guarded("the build-up event's garden", [this] {
                UI_Objects->build("Garden", Garden::build);
                UI_Objects->build("Garden frame", BuildupEventUI::build);
            });
    ShowBuildAreaScreen(there);
}

void BuildupEventController::ShowBuildAreaScreen(bool show) {
    isLoadingProcess = false;
    StaticGameVariables::BuildEventOn = show;
    // Clears a garden that was left as well as one that was only half built, so the next opening
    // starts from an empty node.
    if (!show) UI_Objects->destroyChildren();
    UI_Objects->setActive(show);
    // The map only turns invisible here; its node stays active.
    MapLand::instance->node().need<Group>().alpha = show ? 0 : 1;
    auto& views = *LevelsAndTruckViewController::instance;
    views.ScreenSwitched(!show);
    views.ShowLevelScene(!show);
    show ? otherPopup->AddThisPopup() : otherPopup->RemoveThisPopup();
    if (show) {
        // When all pieces are built there is no next one, and the camera stays where it is.
        if (Node* next = Garden::Instance->nextThumb()) Garden::Instance->mapCamera->FocusCameraToButton(*next, {}, 0);
        return;
    }
    constexpr float untilUnused = 3;  // seconds
    after(untilUnused, [] { dropUnusedPictures(EventRestaurant::path("")); });
    if (auto& sound = SoundManager::instance) sound->PlayTruckMusic(sound->LevelScreenMusic);
    auto& queue = UiPanelOpener::Instance;
    // The exchange comes first, so the request is used up even if the queue is missing or the
    // events aren't ready. After an opening from the map it was never set, and nothing is shown
    // again.
    if (std::exchange(queueWaits_, false) && queue && EventsGenerator::Instance->areEventsInitialized)
        queue->ShowAutoOpenPanels();
}

void BuildupEventController::OnBackToLevelScreen() {
    // Neither a change of screens nor an action in the garden may be cut short by going back.
    if (isLoadingProcess || BuildupEventUI::instance->isBusy()) return;
    isLoadingProcess = true;
    hideGiftContents();
    Sceneloader::instance->FakeLoadingScreen(
        [self = Ref(this)] {
            // This also clears isLoadingProcess, so leaving needs no step of its own for it.
            if (self) self->ShowBuildAreaScreen(false);
        },
        {});
}

// A gift that a kill has left unclaimed is offered at every opening.
Routine BuildupEventController::welcome() {
    co_await until([] { return !Sceneloader::instance->IsLoadingShown(); });
    // The frame exists only if the garden could be built, for a failure destroys it with the rest.
    // Its absence is therefore the sign for the message below.
    const Ref<BuildupEventUI> screen = BuildupEventUI::instance;
    if (!screen) co_return showToast("The download failed. Please try again.");
    if (auto& sound = SoundManager::instance) sound->PlayTruckMusic(EventRestaurant::music);
    // One after the other: the moons just won fly in, then the lessons run, then the gifts are
    // offered. Each step starts the next when it is done.
    auto goOn = [this, screen] {
        InitiTutorials([screen] {
            if (screen) screen->CheckForAvailableGifts();
        });
    };
    // The exchange clears the flag, so that a won level's moons are shown once and not at the next
    // opening too.
    std::exchange(Progress::MoonCollectedOnLevelComplete, false) ? screen->MoonCollectEffect(goOn) : goOn();
}

// ------------------------------------------------------------------ Lessons

void BuildupEventController::InitiTutorials(std::function<void()> then) {
    auto& queue = TutorialManager::instance;
    // Whoever calls this relies on then being run, so each way out without a lesson calls it at
    // once.
    if (!queue || queue->IsTutorialAvailable()) return then();
    // A player with at least one moon and nothing built yet gets the lesson about the first moon.
    const bool canBuild = Progress::GetTotalMoons() > 0 && Garden::Instance->GetTotalMoonUsed() == 0;
    queue->Init(lessons::load(Garden::Instance->node(), lessons::common, canBuild ? "first moon" : "garden"));
    if (!queue->IsTutorialAvailable()) return then();
    // Not a hold like the others, for the button that a lesson asks for must take its tap.
    MapCamera::instance->TurnOnBlockerForCamera();
    queue->StartTutorial([self = Ref(this), camera = MapCamera::instance, then] {
        // The lesson's block isn't counted. If a counted hold is still there when the lesson ends,
        // the camera stays blocked until UnblockCameraMovement brings the count to 0.
        if (camera && self->cameraMotionCounter <= 0) camera->TurnOffBlockerForCamera(true);
        then();
    });
}

static void SetAreaTabButton(Tutorial& lesson, const std::string&) {
    // Points the lesson's step at the first piece that isn't built, and moves the camera there so
    // that its button can be reached. With none left the step gets no button.
    Node* thumb = Garden::Instance->nextThumb();
    lesson.node().need<StepUIButtonClick>().inputButton = thumb;
    if (thumb) Garden::Instance->mapCamera->FocusCameraToButton(*thumb, {}, .8f);
}
static const lessons::Action focus{"focus", SetAreaTabButton};

// ------------------------------------------------------------------ The camera

void BuildupEventController::BlockCameraMovement() {
    // Holds nest: after two blocks the first release leaves 1 and the camera stays blocked, the
    // second frees it. A count that fell below 0 starts again from 0, or this block would be lost.
    cameraMotionCounter = std::max(cameraMotionCounter, 0) + 1;
    if (auto& camera = MapCamera::instance) camera->TurnOnBlockerForCamera();
}

void BuildupEventController::UnblockCameraMovement(bool instantOff) {
    auto& camera = MapCamera::instance;
    // The count goes down even without a camera, so that it still matches the holds when there is
    // one again.
    if (--cameraMotionCounter <= 0 && camera && camera->running()) camera->TurnOffBlockerForCamera(instantOff);
}

void CameraHold::take() {
    // However often it is taken, a hold counts once, so that one release is enough.
    if (held_) return;
    held_ = BuildupEventController::Instance;
    if (held_) held_->BlockCameraMovement();
}

bool CameraHold::release() {
    // Emptied before the camera is freed, so a second release does nothing and answers false. The
    // answer is also false if the event is gone by then.
    const Ref<BuildupEventController> event = std::exchange(held_, nullptr);
    if (event) event->UnblockCameraMovement();
    return bool(event);
}

// ------------------------------------------------------------------ The end

// The garden stays as it is until the player leaves it.
void BuildupEventController::EventFinished() {
    // With the event no longer running, SaveStatus leaves the save alone. A garden that is still
    // open keeps its looks in keptStatus, which the reset of the data doesn't touch.
    Progress::SetEventStatus(false);
    Progress::ResetData();
    BuildupEventStartCheck::instance->TerminateEvent();
}
