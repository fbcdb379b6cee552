// The look of the parts that the shop's panels and offers share.
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/widgets.h"
#include "shop/parts.h"

Node& addShowpiece(Node& parent, const std::string& picture, Vec2 at, float size) {
    Node& node = parent.add("Showpiece", at);
    addRays(node, {}, size * 1.45f);
    Picture& piece = addPicture(node, picture, {0, -3}, {size, size});
    piece.keepShape = true;
    tween::moveY(piece.node(), 5, 1.3f).ease(Ease::sineInOut).loop(-1, true).real();
    return node;
}

// At the top of the left menu.
static Node& offersColumn() {
    Node& menu = *MainUIHolder::instance->LeftSideMenu;
    if (Node* column = menu.find("Offers")) return *column;
    Node& column = menu.add("Offers", {}, {88, 68});
    column.toBack();
    column.attach<Layout>(Layout::column, 4).fit = true;
    return column;
}

MapButton addMapButton(std::string name, const std::string& picture, std::string caption,
                       std::function<void()> tapped) {
    Node& button = offersColumn().add(std::move(name), {}, {88, 68});
    addPicture(button, picture, {0, 9}, {48, 48}).keepShape = true;
    Label& label = addLandWords(button, std::move(caption), {0, -23}, 94);
    makeTappable(button, std::move(tapped));
    return {button, label};
}
