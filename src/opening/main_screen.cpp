/*
 * Brings the main screen to life once it is built: the buttons reach full size, Play leads on to
 * the next scene, and the panels behind the other buttons are copied in one after another. A tap
 * goes through PlayButtonClicked into the routine play, which sets the restaurant, chooses between
 * the first level and the level map, and then holds the screen until its scene ends. The button's
 * three movements are endless loops, each on its own part.
 */
#include "opening/main_screen.h"

#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "opening/launch.h"
#include "platform/text/text.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"

// ------------------------------------------------------------------ The main screen

void mainScene::onWake() {
    // A copy that is not the registered instance takes its whole node with it, not just this
    // component.
    if (instance != this) return node().destroy();
}

void mainScene::InitialAnimation() {
    // startButton must be set by now, while signinButton may be missing. The loops begin once the
    // button has its full size.
    tween::scale(*startButton, 1, .2f).done([this] {
        if (auto* glow = startButton->get<MainSceneButtonGlowAndAnim>()) glow->StartAnimation();
    });
    if (!signinButton) return;
    tween::scale(*signinButton, 1, .25f);
}

// A second tap must not pay and load twice.
void mainScene::PlayButtonClicked() {
    // The handle counts as running through the wait at the end of play, so taps are also ignored
    // while the next scene loads.
    if (!playing_.running()) playing_ = run(play());
}

Routine mainScene::play() {
    playEffect(&SoundManager::LevelSelectionTap);
    co_await seconds(.2f);
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // Set ahead of both branches, so the coming scene finds the newest restaurant as the current
    // one.
    play.ChanceCurrentTruckIndex(newestRestaurant());
    if (auto& loader = Sceneloader::instance; loader && ObjectsLoaderMainScene::IsFirstLevel()) {
        playFirstLevel();
    } else if (loader) {
        play.FromMainScene = true;
        loader->SetCurrentAndTargetScenes(Sceneloader::MainScene, Sceneloader::LevelScene);
        loader->LoadLevelScene(Sceneloader::throughEmptyScene);
        loadAdvertisement();
    }
    // The condition stays false, so nothing in this screen ends the wait early.
    auto gone = patiently("the scene after the main screen", 15, [] { return false; });
    co_await until(gone);  // this screen ends with its scene; until then it takes no other tap
}

void mainScene::SetMultiLanguageText() { StartText->set(words("Play")); }

// ------------------------------------------------------------------ The Play button

void MainSceneButtonGlowAndAnim::StartAnimation() {
    AnimateButtonNow();
    AnimateGlowNow();
    DoShineMove();
}

// One round takes 1.5 s: two beats of .2 s with .1 s between them, then a second of rest.
void MainSceneButtonGlowAndAnim::AnimateButtonNow() {
    if (!AnimateObject) return;
    Node& button = *AnimateObject;
    sequence()
        .append(tween::scale(button, 1.06f, .1f))
        .append(tween::scale(button, 1, .1f))
        .wait(.1f)
        .append(tween::scale(button, 1.06f, .1f))
        .append(tween::scale(button, 1, .1f))
        .wait(1)
        .loop()
        .with(button);
}

void MainSceneButtonGlowAndAnim::AnimateGlowNow() {
    if (!AnimateGlowObject) return;
    Node& glow = *AnimateGlowObject;
    sequence()
        .append(tween::fade(glow, 1, 1))
        .append(tween::fade(glow, .5f, 1))
        .wait(.2f)
        .append(tween::fade(glow, 1, 1))
        .append(tween::fade(glow, .5f, 1))
        .wait(1)
        .loop()
        .with(glow);
}

// A round takes 3 s: 2 s of passing, the jump back to the left, and 1 s of rest there.
void MainSceneButtonGlowAndAnim::DoShineMove() {
    if (!AnimateShineObject) return;
    Node& shine = *AnimateShineObject;
    sequence()
        .append(tween::moveX(shine, 200, 2))
        .call([&shine] { shine.setPosition({-300, 0}); })
        .wait(1)
        .loop()
        .with(shine);
}

// ------------------------------------------------------------------ The panels behind the buttons

void MainScenePanelGenerate::onStart() { run(makePanels()); }

Routine MainScenePanelGenerate::makePanels() {
    // The rows refer to this component's own members, so each copy lands directly in its field.
    struct {
        const std::string& path;
        Ref<Node>& clone;
    } panels[] = {{SettingsPrefab, SettingsClone},
                  {DiscordPrefab, DiscordClone},
                  {RateUsPrefab, RateUsClone},
                  {MultiPrefab, MultiClone}};
    // The pause before each copy spreads the work: the fourth panel comes after about .4 s, and
    // until then its field is empty.
    for (auto& panel : panels) {
        co_await seconds(.1f);
        panel.clone = copyTemplate(panel.path, TargetCanvas.get());
    }
}
