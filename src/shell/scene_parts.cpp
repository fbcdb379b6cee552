#include "shell/scene_parts.h"

#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/resources.h"

void addSceneParts(Node& scene, std::string_view sceneName) {
    auto list = Resources::json("scenes/" + std::string(sceneName));
    if (!list) return;
    for (const Json& path : *list) {
        Node* part = copyTemplate(path.get<std::string>(), &scene);
        if (part && !LocalizationManager::instance)
            translateBelow(*part);  // the first scene comes before the languages
    }
}
