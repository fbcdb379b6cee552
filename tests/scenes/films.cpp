// Each of the films alone, as scenes Film1, Film2 ...
#include "shop/ads/films.h"

#include "platform/draw/draw.h"

using namespace engine;

// Builds one scene per film, with a Screen node on which playFilm runs it; the index starts at 0
// and the name at 1, so index 0 is Film1.
static const std::vector<SceneDefinition> films = [] {
    std::vector<SceneDefinition> all;
    for (int which = 0; which < filmCount; ++which)
        all.emplace_back("Film" + std::to_string(which + 1), [which](Node& scene) {
            Node& screen = scene.add("Screen");
            screen.attach<Screen>();
            playFilm(screen, which);
        });
    return all;
}();
