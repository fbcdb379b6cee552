/*
 * Reads the scene's list of template paths and copies each below the scene node in list order,
 * translating the copies itself as long as there is no LocalizationManager.
 */
#include "shell/scene_parts.h"

#include "core/text_sound/localisation.h"
#include "core/text_sound/localised_text.h"
#include "platform/json.h"
#include "platform/resources.h"

void addSceneParts(Node& scene, std::string_view sceneName) {
    std::vector<std::string> parts;
    Resources::use("scenes/" + std::string(sceneName), [&](const Json& list) { list.get_to(parts); });
    for (const std::string& path : parts) {
        Node* part = copyTemplate(path, &scene);
        if (part && !LocalizationManager::instance)
            translateBelow(*part);  // the first scene comes before the languages
    }
}
