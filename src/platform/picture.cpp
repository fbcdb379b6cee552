/*
 * Keeps a picture's look as a list of sprite names, in which an empty name counts as no sprite,
 * and finds the alpha by which a node fades.
 */
#include "platform/draw.h"

namespace engine {

Picture::Picture(std::string sprite) { set(std::move(sprite)); }
Picture::Picture(std::vector<std::string> look) { set(std::move(look)); }
void Picture::set(std::string sprite) { look_.assign(sprite.empty() ? 0 : 1, std::move(sprite)); }
void Picture::set(std::vector<std::string> look) { look_ = std::move(look); }
const std::string& Picture::sprite() const {
    static const std::string none;
    return look_.empty() ? none : look_.front();
}
void Picture::paint(Painter&) {}

// A Group goes before a Graphic on the same node. The pointer leads into the component and lasts
// no longer than it.
float* alphaOf(const Node& node) {
    if (auto* group = node.get<Group>()) return &group->alpha;
    auto* graphic = node.get<Graphic>();
    return graphic ? &graphic->color.a : nullptr;
}

}  // namespace engine
