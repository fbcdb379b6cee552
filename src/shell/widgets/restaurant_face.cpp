#include "shell/widgets/restaurant_face.h"

#include "platform/ui/ui.h"

RestaurantFace addRestaurantFace(Node& card, const std::string& picture, const std::string& colour) {
    Picture& face = addPicture(card, picture, {0, 78}, {230, 230});
    addPicture(card, "art/map/places/card_" + colour, {}, {270, 460});
    return {face, addLabel(card, {}, style::heading(24), {0, -48}, {216, 40})};
}
