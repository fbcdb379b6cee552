/*
 * Opens a separate run of the engine just to show one notice. showStartProblem sets up a scene,
 * starts tell() and enters the window loop; the answer to the notice makes tell() quit, which ends
 * the loop and lets the engine be closed.
 */
#include "opening/start_problem.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "core/text_sound/localisation.h"
#include "platform/app.h"
#include "platform/doors/save_problem.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/ui.h"
#include "shell/launch/screen_fitting.h"

// Only a SaveProblem gets translated words; other exceptions show their own what().
static std::string explained(const std::exception& problem) {
    auto* save = dynamic_cast<const SaveProblem*>(&problem);
    if (!save) return problem.what();
    return save->inUse ? deviceWords("The game is already open.")
                       : deviceWords("Nothing can be saved in this folder: {0}", save->folder);
}

static Task<> tell(std::string text) {
    SystemQuestion notice{"Brisolo", std::move(text), {deviceWords("OK")}};
    co_await askPlayer(std::move(notice));
    App::quit();
}

void showStartProblem(const std::exception& problem) {
    App::close();
    // Saves and cloud are kept in memory, so the notice needs no folder that can be written to.
    App::open({.saveFolder = ":memory:", .cloud = ":memory:", .window = true});
    SPrefs::SetInt(DBKeys::MultiLagSelect, StaticMethods::GetApplicationCurrentLanguage_ID());
    Scenes::lasting().add("Texts").attach<LocalizationManager>();
    Node& screen = Scenes::root().add("Kitchen");
    screen.attach<Screen>();
    addPicture(screen, "art/map/loading/kitchen", {}, {1280, 640}).node().attach<Backdrop>();
    const Task<> told = tell(explained(problem));
    App::runWindow();
    App::close();
}
