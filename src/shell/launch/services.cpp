// The objects of the launch scene that carry the core services, by the paths under which the launch asks for them. Each
// lives on through all scenes. The save comes first: its first run empties everything.
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/services/remote_config.h"
#include "core/state/play_state.h"
#include "core/time/play_time.h"
#include "core/time/server_clock.h"
#include "shell/notices/time_guard.h"

template <class... Services>
static TemplateDefinition holder(const char* path) {
    return {path, [](Node& node) { (node.attach<Services>(), ...); }};
}
static const TemplateDefinition templates[] = {
    holder<MyDB>("FirstScreenObjects/Database"),
    holder<ServerTimeCheckController, TimeCheck>("Services/Clock"),
    holder<AlwaysAliveScript>("Services/PlayState"),
    holder<GameDataSave>("Services/Progress"),
    holder<GameTimeRecord>("FirstScreenObjects/GlobalTimerScript"),
    holder<RemoteConfigController>("Services/RemoteConfig"),
};
