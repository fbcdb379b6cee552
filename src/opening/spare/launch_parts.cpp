/*
 * Helpers for the launch that make a service where it is lacking, store a first language, play the
 * sounds of the log-out panel and switch on the main screen's panels. Whether a service is there
 * is told by its instance or, in makeOnce, by the name of its node.
 */
#include "opening/spare/launch_parts.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "core/text_sound/localisation.h"
#include "core/text_sound/sound_manager.h"
#include "shell/launch/scene_loader.h"

static void makeOnce(const std::string& path) {
    // "FirstScreenObjects/APIHandler" gives "APIHandler"; a path without a slash is used whole.
    // The copy receives this name, by which the next call finds it.
    const std::string name = path.substr(path.rfind('/') + 1);
    if (!hasTemplate(path) || Scenes::find(name)) return;
    if (Node* copy = copyTemplate(path)) copy->name = name;
}

void LoadSceneManager() {
    if (!Sceneloader::instance) copyTemplate("FirstScreenObjects/SceneLoader");
}
void LoadDatabase() {
    if (!MyDB::instance) copyTemplate("FirstScreenObjects/Database");
}
void GenerateMultiLanguageGenerator() {
    if (!LocalizationManager::instance) copyTemplate("FirstScreenObjects/MultiLanguageCheck");
}
void GenerateCommonPanelHandler() { copyTemplate("FirstScreenObjects/CommonPanelHandler"); }
void GenerateAPIGenerator() { makeOnce("FirstScreenObjects/APIHandler"); }
void GenerateFacebookLogInScript() { makeOnce("FirstScreenObjects/FacebookLogInScript"); }
void GenerateFaceBookLoginScript(const std::string& prefab) { makeOnce(prefab); }
void GenerateSaveUserDataScript(const std::string& prefab) { makeOnce(prefab); }

void CheckMultiLangPanel() {
    // Writes only where nothing is stored, so a language already chosen stays.
    if (!SPrefs::HasKey(DBKeys::MultiLagSelect))
        MyDB::SETDATA(DBKeys::MultiLagSelect, StaticMethods::GetApplicationCurrentLanguage_ID());
}

void OpenLogOutPanel() {
    playEffect(&SoundManager::LevelSelectionTap);
    playEffect(&SoundManager::SMALL_POPUP_IN);
}
void CloseLogOutPanel() { playEffect(&SoundManager::SMALL_POPUP_OUT); }

void TurnOnEveryClone(MainScenePanelGenerate& panels) {
    // Panels that makePanels has not copied yet are passed over.
    for (auto* clone : {&panels.SettingsClone, &panels.RateUsClone, &panels.MultiClone, &panels.DiscordClone})
        if (*clone) (*clone)->setActive(true);
}
