#include "shell/widgets/restaurant_face.h"

#include "platform/ui/ui.h"

static const std::string cardPath = "art/map/places/card_";

std::string restaurantCard(int restaurant) {
    static constexpr const char* colours[] = {"red", "blue", "orange", "green", "purple"};
    return cardPath + colours[(restaurant - 1) % 5];
}

RestaurantFace addRestaurantFace(Node& card, const std::string& picture, const std::string& colour) {
    Picture& face = addPicture(card, picture, {0, 78}, {230, 230});
    Picture& front = addPicture(card, cardPath + colour, {}, {270, 460});
    return {face, front, addLabel(card, {}, style::heading(24), {0, -48}, {216, 40})};
}
