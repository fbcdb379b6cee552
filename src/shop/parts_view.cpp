// The look of the parts that the shop's panels and offers share.
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/widgets.h"
#include "shop/parts.h"

// The rays are wider than the picture, 290 for a size of 200. Only the picture moves, so the rays
// and the place given by the caller stay still.
Node& addShowpiece(Node& parent, const std::string& picture, Vec2 at, float size) {
    Node& node = parent.add("Showpiece", at);
    addRays(node, {}, size * 1.45f);
    Picture& piece = addPicture(node, picture, {0, -3}, {size, size});
    piece.keepShape = true;
    tween::moveY(piece.node(), 5, 1.3f).ease(Ease::sineInOut).loop(-1, true).real();
    return node;
}

MapButton addMapButton(std::string name, const std::string& picture, std::string caption,
                       std::function<void()> tapped) {
    // Needs the map's interface to exist already. The label is returned with the node so that the
    // caller can change the caption later.
    Node& button = MainUIHolder::instance->LeftTop->add(std::move(name));
    MapSign sign = addMapSign(button, picture, std::move(caption), 104);
    makeTappable(button, std::move(tapped));
    return {button, sign.words};
}
