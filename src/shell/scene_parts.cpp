#include "shell/scene_parts.h"

#include "core/engine.h"
#include "platform/json.h"
#include "platform/resources.h"

void addSceneParts(Node& scene, std::string_view sceneName) {
    auto list = Resources::json("scenes/" + std::string(sceneName));
    if (!list) return;
    for (const Json& path : *list) copyTemplate(path.get<std::string>(), &scene);
}
