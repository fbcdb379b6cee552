/*
 * Takes the game from scene to scene behind a curtain that `onFrame` closes and opens. A load
 * either starts at once, if `beginLoad` finds no other running, or first makes a detour through an
 * empty scene. Its routine fills the bar, loads the scene once the curtain is closed, and at the
 * end takes the loading canvas away. Three handles keep the work apart: `passing_` for the detour,
 * `loading_` for the load, `faking_` for a change within a scene. `endLoad` stops the last two and
 * leaves the detour alone, since the detour itself calls it.
 */
#include "shell/launch/scene_loader.h"

#include "core/enum_names.h"
#include "core/services/analytics.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/doors/device.h"
#include "platform/text/text.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/patience.h"
#include "shell/launch/tips.h"
#include "shell/notices/toast.h"

static constexpr float fairTime = 15;  // seconds after which the player gets another way

void Sceneloader::onWake() {
    if (instance != this) return node().destroy();
    Scenes::keep(node());
}
void Sceneloader::onStart() { Device::keepScreenOn(); }

void Sceneloader::onFrame() {
    constexpr float closing = .12f, opening = .2f;  // seconds
    const bool closes = leaving_ || IsLoadingShown();
    // The sign gives the direction: a frame of .02 seconds adds about .17 while closing and takes
    // .1 while opening.
    const float step = frameSeconds / (closes ? closing : -opening);
    curtain->alpha = std::clamp(curtain->alpha + step, 0.f, 1.f);
    curtain->touchable = closes;
    TipText->node().parent()->setActive(closes);  // the bar and the tip don't linger over the new scene
    curtain->node().setActive(curtain->alpha > 0);
}

void Sceneloader::SetCurrentAndTargetScenes(AllScenes current, AllScenes target) {
    DebugClass::DebugNormalMessage("SetCurrentAndTargetScenes: " + std::string(nameOf(current)) + " => " +
                                   std::string(nameOf(target)));
    CurrentScene = target;
    PreviouseScene = current;
}

// ------------------------------------------------------------------ The bar and the tip

static constexpr float barSpeed = 4;  // bars a second: the player never waits for the bar

void Sceneloader::StartLoading(float time) {
    setValCo.stop();
    ProgressVal = 0;
    setValCo = run(fillFake(time));
}

Routine Sceneloader::fillFake(float time) {
    for (float share = 0; share < 1;) {
        co_await nextFrame();
        // For a `time` of .4 the share grows by .75 a second, so the bar is full after about 1.3
        // seconds, not .4.
        share += frameSeconds * .3f / time;
        SetProgress(share);
        ProgressVal = int(ProgressFill->fillAmount() * 100);
    }
}

void Sceneloader::SetTip(const std::string& text) {
    if (TipText) TipText->set(withValues(words("Tips : {0}"), {text}));
}
void Sceneloader::OnclickTip() { SetTip(tipsManager->GetTipsLevelWise()); }

void Sceneloader::showTip(TypesForTip type) {
    tipsManager->currentTipType = type;
    OnclickTip();
}

// ------------------------------------------------------------------ From scene to scene

// The scene that is being loaded, if any, comes first: else the player would be left on the empty one.
void Sceneloader::throughEmpty(void (Sceneloader::*load)(int)) {
    passing_.stop();
    // A bar that is already in view keeps its state; otherwise what the last load left there would
    // show again.
    if (!IsLoadingShown()) SetProgress(0), TipText->set("");
    leaving_ = true;
    passing_ = run(passEmptyScene(load));
}

Routine Sceneloader::passEmptyScene(void (Sceneloader::*load)(int)) {
    auto ended = patiently("the running load", 2 * fairTime, [this] { return !isSceneLoading; });
    co_await until(ended);
    // If patience ran out, the old load still runs and holds `isSceneLoading`; without this
    // `beginLoad` would refuse the next one.
    endLoad();
    co_await showScene("supportScene");
    (this->*load)(directly);
    // Only now, since the load has activated its canvas by this point; earlier, the curtain would
    // open over the empty scene.
    leaving_ = false;
}

// A scene that doesn't exist counts as shown: what comes next finds out.
Routine Sceneloader::showScene(std::string_view name) {
    co_await until([this] { return curtain->alpha >= 1; });
    gamelevel = Scenes::load(name);
    while (gamelevel && !gamelevel->done) {
        // Repeated in every frame of the load, in case something shows the panel again meanwhile.
        hideSidePanel();
        co_await nextFrame();
    }
}

void Sceneloader::hideSidePanel() {
    if (auto& side = SideDiamondCoinPanel::instance) side->CanvasEnable(false);
}

// What a load has still to do concerns the scene that goes now.
void Sceneloader::endLoad() {
    loading_.stop();
    faking_.stop();
    isSceneLoading = false;
}

bool Sceneloader::beginLoad() {
    if (isSceneLoading) return false;
    // Stops what is left of an earlier load, which may still be opening its scene after it cleared
    // the flag.
    endLoad();
    isSceneLoading = true;
    if (auto& sound = SoundManager::instance) sound->StopTruckMusic();
    LoadingCanvas->setActive(true);
    SetProgress(0);
    GameUtilities::HideBannerAD();
    return true;
}

void Sceneloader::CallAnalyticLogEvent(std::string_view screen) {
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_Screen(screen);
}

// ------------------------------------------------------------------ The level map

void Sceneloader::LoadLevelScene(int code) {
    CurrentScene = LevelScene;
    if (code == throughEmptyScene) return throughEmpty(&Sceneloader::LoadLevelScene);
    if (!beginLoad()) return;
    if (Scenes::current() == "Gameplay" && SoundManager::instance) SoundManager::instance->StopAllAudio(true);
    showTip(TypesForTip::LevelComplete);
    loading_ = run(loadMap());
}

Routine Sceneloader::loadMap() {
    hideSidePanel();
    SetLoadingPercentage(1, barSpeed);
    auto downloaded = patiently("the next restaurant's download", 5, [this] { return !autoDownloadTruck.first; });
    co_await until(downloaded);
    CallAnalyticLogEvent("LevelScene");
    co_await showScene("LevelScene");
    // From here another load may begin, though the map is still being opened; `beginLoad` then
    // stops the rest of this routine.
    isSceneLoading = false;
    for (auto& [place, open] : mapOpens) {
        // Each step has its own `try`, so one that fails is reported and the others still run.
        try {
            co_await open();
        } catch (const std::exception& failure) { reportFailure("opening the map", failure); }
    }
    if (!isRenewed()) {  // else it is soon there again, and the events come to it
        co_await until([this] { return ProgressFill->fillAmount() >= 1; });
        auto events = patiently("the events", 3, [this] { return !AreEventsLoading(); });
        co_await until(events);
    }
    auto pictures = picturesCome();
    co_await until(pictures);
    if (auto& sound = SoundManager::instance) sound->PlayTruckMusic(sound->LevelScreenMusic);
    LoadingCanvas->setActive(false);
    // At .2 seconds for a full opening, alpha falls from 1 to .4 in about .12 seconds.
    co_await until([this] { return curtain->alpha < .4f; });  // the map is seen before anything opens on it
    GameDelegates::RaiseOnSceneLoaderDeActivateCallback();
    // `exchange` empties `notice_`, so a message left by `backToMap` appears once.
    if (std::string notice = std::exchange(notice_, {}); !notice.empty()) showToast(notice);
}

bool Sceneloader::AreEventsLoading() const { return !Questions::areEventsPlaced(); }

// ------------------------------------------------------------------ A level

void Sceneloader::LoadGamePlay(int code) {
    CurrentScene = GameplayScene;
    if (code == throughEmptyScene) return throughEmpty(&Sceneloader::LoadGamePlay);
    if (!beginLoad()) return;
    showTip(TypesForTip::LevelEnter);
    if (auto& play = AlwaysAliveScript::instance) play->winLastLevel = false;
    loading_ = run(loadLevel());
}

Routine Sceneloader::loadLevel() {
    StaticGameVariables::IsLevelExited = StaticGameVariables::IsLevelFailed = false;
    SetLoadingPercentage(1, barSpeed);
    CallAnalyticLogEvent("GameScene");
    co_await showScene("Gameplay");
    co_await until([this] { return ProgressFill->fillAmount() >= 1; });
    bool playable = true;
    // One `try` around the whole loop: unlike on the map, the first failure skips the remaining
    // steps and the level counts as unplayable.
    try {
        for (auto& [place, open] : levelOpens) co_await open();
    } catch (const std::exception& failure) {
        logWarning(std::string("back to the map: ") + failure.what());
        playable = false;
    }
    auto pictures = picturesCome();
    co_await until(pictures);
    // Must come before `backToMap`, whose detour waits for this flag to fall, up to 30 seconds.
    isSceneLoading = false;
    if (!playable) co_return backToMap();
    LoadingCanvas->setActive(false);
    if (auto& sound = SoundManager::instance) sound->ResumeGameplayAudioAndMusic();
}

// The loading canvas stays active, so the curtain remains closed on the way; the message waits in
// `notice_` until `loadMap` has finished.
void Sceneloader::backToMap() {
    notice_ = "That didn't work. Please try again.";
    SetCurrentAndTargetScenes(CurrentScene, LevelScene);
    LoadLevelScene(throughEmptyScene);
}

// ------------------------------------------------------------------ The mini game and the first scene

void Sceneloader::LoadMinigame(int code) {
    if (code == throughEmptyScene) return throughEmpty(&Sceneloader::LoadMinigame);
    if (!beginLoad()) return;
    OnclickTip();
    loading_ = run(loadMinigame());
}

Routine Sceneloader::loadMinigame() {
    // Up to .2 in half a second while the scene loads; the other .8 follow afterwards and take two
    // seconds.
    SetLoadingPercentage(.2f, .4f);
    CallAnalyticLogEvent("MiniGameScene");
    co_await showScene(GlobalVariable::minigameSceneName);
    SetLoadingPercentage(1, .4f);
    co_await until([this] { return ProgressFill->fillAmount() >= 1; });
    co_await realSeconds(.1f);
    isSceneLoading = false;
    // `showScene` also returns when the scene doesn't exist, so the name tells whether it came.
    if (Scenes::current() != GlobalVariable::minigameSceneName) co_return backToMap();
    LoadingCanvas->setActive(false);
}

// The first scene has a loading screen of its own.
void Sceneloader::LoadFirstScene() {
    isComingBack = false;
    openAgain = {};
    showTip(TypesForTip::MainScreen);
    // A detour still waiting would otherwise load its own scene over this one.
    passing_.stop();
    endLoad();
    leaving_ = true;
    loading_ = run(loadFirst());
    CurrentScene = PreviouseScene = MainScene;
}

void Sceneloader::makeMapAnew() {
    const bool onMap = Scenes::current() == "LevelScene";
    LoadFirstScene();
    // Set after `LoadFirstScene`, which clears it; `onMap` is read before, while the map is still
    // the current scene.
    isComingBack = onMap;
    if (onMap) mapGoes();
}

void Sceneloader::renewMap() {
    endLoad();
    openAgain = {};
    mapGoes();
    SetCurrentAndTargetScenes(LevelScene, LevelScene);
    LoadLevelScene(throughEmptyScene);
    curtain->alpha = 1;  // at once: who has slept on the map soon has a finger there
}

Routine Sceneloader::loadFirst() {
    CallAnalyticLogEvent("MainScene");
    SetProgress(0);
    SetLoadingPercentage(.2f, .4f);
    co_await showScene("MainScene");
    leaving_ = false;
    SetLoadingPercentage(1, .4f);
    co_await until([this] { return ProgressFill->fillAmount() >= 1; });
    co_await realSeconds(.6f);
    LoadingCanvas->setActive(false);
}

// ------------------------------------------------------------------ Changes within a scene

void Sceneloader::FakeLoadingScreen(std::function<void()> load, std::function<void()> completed) {
    // `load` is a parameter and not a capture: the coroutine keeps its parameters, while the
    // lambda is gone when this method returns.
    auto change = [](std::function<void()> load) -> Routine {
        if (load) load();
        co_return;
    };
    FakeLoadingScreen(change(std::move(load)), std::move(completed));
}

void Sceneloader::FakeLoadingScreen(Routine load, std::function<void()> completed) {
    LoadingCanvas->setActive(true);
    StartLoading(.4f);
    GameUtilities::HideBannerAD();
    faking_ = run(finishFake(std::move(load), std::move(completed)));
}

Routine Sceneloader::finishFake(Routine load, std::function<void()> completed) {
    co_await until([this] { return curtain->alpha >= 1; });
    try {
        // A failure is reported and the screen still opens, with `completed` called as after a
        // success.
        co_await std::move(load);
    } catch (const std::exception& failure) { reportFailure("a change behind the loading screen", failure); }
    // `fillFake` sets `ProgressVal`; it passes 97 after about 1.3 seconds, so even a quick change
    // keeps the screen up that long.
    co_await until([this] { return ProgressVal > 97; });
    SetProgress(1);
    LoadingCanvas->setActive(false);
    if (completed) completed();
}

// Answers false as long as no loader exists.
static const Answering loadingShown{Questions::isLoadingShown,
                                    [] { return Sceneloader::instance && Sceneloader::instance->IsLoadingShown(); }};
