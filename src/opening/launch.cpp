/*
 * Takes the player from the loading screen into the game. The launch routine fills the bar in
 * steps while it makes the sound, analytics and side panel objects, then waits for the saved
 * progress. Whoever has reached level 2 gets the main screen, or the map after a shortcut or on
 * coming back. Others are sent on without pressing anything, as a rule into the first level, with
 * the loading screen kept until that level stands. APIGenerator makes its own objects beside this,
 * by name and at most once.
 */
#include "opening/launch.h"

#include "accounts/save_owner.h"
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/sound_manager.h"
#include "level/results/level_complete_panel.h"
#include "opening/main_screen.h"
#include "opening/shortcuts.h"
#include "platform/doors/device.h"
#include "platform/text/text.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/patience.h"
#include "shell/launch/scene_loader.h"
#include "shop/ads_provider.h"

bool ObjectsLoaderMainScene::IsFirstLevel() {
    // In global test mode this is false even at level 1, so such a start leads to the map instead
    // of the first level.
    return highestLevel() < 2 && !(MyDB::instance && MyDB::instance->IsGlobalTestMode);
}

static constexpr const char* languageFoundKey = "FirstMulti";

// ------------------------------------------------------------------ The way into the game

void ObjectsLoaderMainScene::onStart() {
    versionText->set("v_" + Device::appVersion());
    run(launch());
}

Routine ObjectsLoaderMainScene::launch() {
    SetLoadingPercentage(.2f, .2f);
    co_await seconds(.04f);
    SetLoadingPercentage(.35f, .2f);
    co_await MainSceneObjects::Instance->MainSceneObjectesEnableCoroutine();
    co_await seconds(.04f);
    SetLoadingPercentage(.45f, .2f);
    GenerateSideCanvas();
    co_await seconds(.04f);
    GenerateAnalyticsManager();
    SetLoadingPercentage(.85f, .3f);
    co_await seconds(.08f);
    LoadSoundManager();
    co_await seconds(.04f);

    // The last tenth is left for waitForFirstLevel, which fills it once the level is loading.
    const float target = IsFirstLevel() ? .9f : 1;
    SetLoadingPercentage(target, .3f);
    // An earlier main screen has to be gone before GenerateButtons makes the next, as that has no
    // check of its own. The full bar is waited for here only when the first level isn't next.
    co_await until([this] { return !mainScene::instance && (IsFirstLevel() || ProgressFill->fillAmount() >= 1); });
    // Decided once and kept: the branch at the end has to agree with whether a main screen was
    // made here, even if the saved progress changes the highest level in between.
    bool returning = highestLevel() >= 2;
    if (returning) GenerateButtons();
    auto loaded = patiently("the saved progress", 15,
                            [] { return GameDataSave::instance && GameDataSave::instance->IsAllDataLoaded; });
    co_await until(loaded);
    co_await seconds(.2f);
    if (mainScene::instance) showMainScreen();
    // Comes after showMainScreen, because CheckShortCutPopup knows the very first start by the key
    // that is written here.
    SeDefaultSytemMultiLanguageIfFirstTime();
    co_await until([this, target] { return ProgressFill->fillAmount() >= target; });
    if (returning) co_return;

    co_await DelaySomeForPlay();
    co_await nextFrame();
    co_await waitForFirstLevel();
}

// The loading screen's logo and bar leave, then its picture gives way.
void ObjectsLoaderMainScene::showMainScreen() {
    ScreenOutAnimation();
    // Runs alongside the rest, so the new screen is put in place while the loading picture still
    // covers it.
    run(giveWay());
    for (auto& object : gameObjects)
        if (object) object->setActive(true);
    mainScene& screen = *mainScene::instance;
    screen.startButton->setScale(0);
    screen.node().setParent(MainScreenParent.get(), false);
    screen.node().setScale(1);
    // Moved under its new parent without keeping its world place, hence scale and position are set
    // afresh.
    screen.node().setPosition({});
    // On the way to the map the main screen's music isn't started.
    if (!CheckShortCutPopup() && SoundManager::instance)
        SoundManager::instance->PlayTruckMusic(SoundManager::instance->MainScreenMusic);
}

Routine ObjectsLoaderMainScene::giveWay() {
    co_await seconds(.35f);
    auto pictures = picturesCome();
    co_await until(pictures);
    // Scaled to nothing after the fade. The main screen's own animation starts together with the
    // fade, not after it.
    tween::fade(node(), 0, .2f).done([this] { node().setScale(0); });
    if (mainScene::instance) mainScene::instance->InitialAnimation();
}

void ObjectsLoaderMainScene::ScreenOutAnimation() {
    auto leave = [](const Ref<Node>& part, float way) {
        // Relative to where each part stands; the opposite signs send logo and bar out in opposite
        // directions.
        if (part) tween::move(*part, {0, way}, .5f).relative().ease(Ease::backIn);
    };
    leave(logoImg, 500);
    leave(progressImg, -250);
}

// Who came through a shortcut goes to the map, where it is carried out; not on the very first start. So does who has
// just been there.
bool ObjectsLoaderMainScene::CheckShortCutPopup() {
    auto& shortcuts = AndroidShortcutsManager::Instance;
    const bool byShortcut = shortcuts && shortcuts->userSelectedShortcutOpenCommand != ShortcutOpenCommand::NONE &&
                            SPrefs::GetInt(languageFoundKey) != 0;
    if (!Sceneloader::instance->isComingBack && !byShortcut) return false;
    // The restaurant is chosen before the scene is loaded, since the map opens with the current
    // one.
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(newestRestaurant());
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::MainScene, Sceneloader::LevelScene);
    Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    return true;
}

void ObjectsLoaderMainScene::SeDefaultSytemMultiLanguageIfFirstTime() {
    // Runs once per save, so a language the player picks later isn't replaced by the device's.
    if (SPrefs::GetInt(languageFoundKey) != 0) return;
    SPrefs::SetInt(DBKeys::MultiLagSelect, StaticMethods::GetApplicationCurrentLanguage_ID());
    SPrefs::SetInt(languageFoundKey, 1);
}

// ------------------------------------------------------------------ Straight into the first level

void playFirstLevel() {
    AlwaysAliveScript::instance->SetCurrentLevelInfo({.level = 1, .subLevel = 1, .containsKey = true});
    // The first level costs a life like this: 5 become 4, while 0 stays 0 and doesn't go negative.
    if (int lives = SPrefs::GetInt(DBKeys::LifeStorage); lives > 0) MyDB::SETDATA(DBKeys::LifeStorage, lives - 1);
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::MainScene, Sceneloader::GameplayScene);
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
    LevelCompleteScript::IsFreshInstalled = true;
}

void loadAdvertisement() {
    auto& ads = AdsProvider::Instance;
    // Asks for a rewarded ad only when none is ready.
    if (ads && !ads->IsRewardedVideoAdReady()) ads->LoadRewardedAd(true);
}

Routine ObjectsLoaderMainScene::DelaySomeForPlay() {
    playEffect(&SoundManager::LevelSelectionTap);
    co_await seconds(.2f);
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    play.ChanceCurrentTruckIndex(newestRestaurant());
    if (!Sceneloader::instance) co_return;
    // Asked again here, since the saved progress has been waited for in the meantime.
    if (IsFirstLevel()) {
        play.FromMainScene = true;
        Scenes::keep(*mainParent);  // the loading screen stays until the level is there
        playFirstLevel();
    } else {
        loadAdvertisement();
        Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::MainScene, Sceneloader::LevelScene);
        Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
        // The map needs no covering, so the loading screen goes at once; for the first level,
        // waitForFirstLevel removes it.
        RemoveParent();
    }
}

Routine ObjectsLoaderMainScene::waitForFirstLevel() {
    // Waits for loading to begin before waiting for it to end. Without this the last condition
    // could hold before loading had even started, and the screen would vanish too early.
    co_await until([] { return Sceneloader::instance && Sceneloader::instance->isSceneLoading; });
    co_await nextFrame();
    SetLoadingPercentage(1, .05f);
    co_await until([] { return !Sceneloader::instance->isSceneLoading && !Sceneloader::instance->IsLoadingShown(); });
    RemoveParent();
}

void ObjectsLoaderMainScene::RemoveParent() {
    if (mainParent) mainParent->destroy();
}

// ------------------------------------------------------------------ What the game needs besides

// There is one of each at most: the copy is found by its name. What needs no node has no template.
static void makeOnce(const std::string& path) {
    // The part after the last slash: "Some/Folder/Thing" gives "Thing". A path without a slash is
    // used whole, because rfind's npos plus one is 0.
    std::string name = path.substr(path.rfind('/') + 1);
    if (!hasTemplate(path) || Scenes::find(name)) return;
    // The name given here is what Scenes::find looks for on the next call; without it a second
    // copy would be made.
    if (Node* copy = copyTemplate(path)) copy->name = name;
}

void ObjectsLoaderMainScene::LoadSoundManager() {
    if (!SoundManager::instance) copyTemplate("FirstScreenObjects/SoundManager");
}
void ObjectsLoaderMainScene::GenerateButtons() { copyTemplate("FirstScreenObjects/MainScreen"); }
void ObjectsLoaderMainScene::GenerateSideCanvas() {
    if (!SidePanelManager::instance) copyTemplate("IAPCanvas/SideDiamondCanvas");
}
void ObjectsLoaderMainScene::GenerateAnalyticsManager() {
    if (!AnalyticsEvents::Instance) copyTemplate("FirstScreenObjects/AnalyticsManager");
}

Routine MainSceneObjects::MainSceneObjectesEnableCoroutine() {
    if (areObjectsInstantiated) co_return;
    for (auto& object : mainSceneObjectsToEnable) {
        if (object) {
            // Kept, so that the object outlives the change to the next scene.
            Scenes::keep(*object);
            object->setActive(true);
        }
        // Spreads the objects out over time. An empty entry waits as well.
        co_await seconds(.04f);
    }
    // Set after the last object, so a later call returns at once.
    areObjectsInstantiated = true;
}

void APIGenerator::onStart() {
    GenerateMultiLanguage();
    // The language object is made right away, the rest after a delay.
    after(3, [this] { GenerateObjects(); });
}

void APIGenerator::GenerateMultiLanguage() { makeOnce(MultiLanguagePrefab); }
void APIGenerator::GenerateAPIHandler() { makeOnce(APIHandlerPrefab); }

void APIGenerator::GenerateObjects() {
    // Forgetting comes before the handler is made, so the handler starts without the old owner.
    if (isDeleteCurrentUserData) SaveOwner::forget();
    GenerateAPIHandler();
}
