/*
 * Starts the game behind a bar that fills by the clock. FakeLoaderMainScene runs two routines side
 * by side: one makes the services and the main screen one by one, the other fills the bar, then
 * waits for mainScene::instance and hides the bar's node. generateStar has a bar too, but its
 * copying in WaitToInit and its filling in StartLoading do not wait for each other.
 */
#include "opening/spare/start_screens.h"

#include "core/text_sound/sound_manager.h"
#include "opening/main_screen.h"
#include "platform/doors/device.h"
#include "platform/text/text.h"
#include "team_cloud/module/team_world.h"

static void showVersion(const Ref<Label>& label) { label->set("v_" + Device::appVersion()); }

static void playMainScreenMusic() {
    if (auto& sound = SoundManager::instance) sound->PlayTruckMusic(sound->MainScreenMusic);
}

Routine TimedLoadingBar::LoaderData(float time, float start, float target) {
    for (float share = 0; share < 1;) {
        co_await nextFrame();
        // At 1/60 s a frame, a time of 1.1 fills the bar in about 1.1 / .35 = 3.1 s.
        share = std::min(1.f, share + frameSeconds * .35f / time);
        SetProgress(lerp(start, target, share));
    }
}

void AllGeneratorMainScene::onStart() {
    showVersion(versionText);
    GenerateLoadFakeLoading();
}

void FakeLoaderMainScene::onStart() {
    showVersion(versionText);
    run(load());
}

static Routine makeOneByOne(std::vector<const char*> services) {
    for (const char* service : services) {
        co_await seconds(.1f);
        copyTemplate(std::string("FirstScreenObjects/") + service);
    }
}

Routine FakeLoaderMainScene::load() {
    co_await seconds(.5f);
    run(fillAndShow());
    co_await makeOneByOne({"GlobalTimerScript", "AdsMaster", "Database", "SceneLoader", "APIGenerator"});
    co_await until([] { return bool(APIHandler::THIS); });
    co_await makeOneByOne({"SoundManager", "CommonPanelHandler", "MainScreen"});
}

Routine FakeLoaderMainScene::fillAndShow() {
    co_await LoaderData(1.1f, 0, 1);
    // The bar may be full before load() has made the main screen, or after it; this wait covers
    // both.
    co_await until([] { return bool(mainScene::instance); });
    mainScene::instance->node().setParent(node().parent(), false);
    node().setActive(false);
    playMainScreenMusic();
}

Routine generateStar::WaitToInit() {
    co_await nextFrame();
    for (const std::string& path : DelayObjects) {
        ALLClones.push_back(copyTemplate(path));
        co_await seconds(.2f);
    }
    // Without a first copy there is nothing to place.
    if (ALLClones.empty() || !ALLClones.front()) co_return;
    ALLClones.front()->setParent(ParentTransform.get(), false);
    ALLClones.front()->toBack();
}

Routine generateStar::StartLoading() {
    co_await LoaderData(.5f, 0, 1);
    playMainScreenMusic();
}
