#include "core/text_sound/localised_text.h"
#include "map/restaurants/completion.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/widgets/guest.h"
#include "shell/widgets/restaurant_face.h"
#include "shell/widgets/small_things.h"

static void addRestaurant(Node& panel, TruckCompleteNewScript& praise) {
    Node& place = panel.add("Restaurant", {-150, 26});
    Picture& rays = addPicture(place, "art/ui/big/rays", {0, 20}, {420, 420});
    rays.color.a = .8f;
    rays.node().attach<RotatorZ>();
    Node& card = place.add("Card");
    card.setScale(.66f);
    RestaurantFace face = addRestaurantFace(card, "art/map/places/place1", "red");
    face.name.style = style::heading(30);  // the card is small
    praise.TruckSprite = face.picture;
    praise.TruckName = face.name;
    for (float x : {-62.f, 0.f, 62.f}) addPicture(card, "art/ui/big/star", {x, -136}, {66, 66});
}

static void addRewards(Node& panel, TruckCompleteNewScript& praise) {
    static constexpr const char* pictures[] = {"art/ui/icons/coins", "art/ui/icons/diamonds",
                                               "art/ui/boosters/magic_dish"};
    praise.rewardList = {{RewardType::Coin, 500}, {RewardType::Diamond, 10}, {RewardType::MagicBooster, 1}};
    addLabel(panel, words("Every key is yours!"), style::body(26), {112, 104}, {330, 40});
    for (size_t i = 0; i < praise.rewardList.size(); ++i) {
        Node& slot = addFrame(panel, "card_white", {112 + 112 * (float(i) - 1), 10}, {102, 122});
        addPicture(slot, pictures[i], {0, 16}, {74, 74});
        praise.RewardUiList.push_back({slot, addLabel(slot, {}, style::amount(24), {0, -38}, {90, 32})});
    }
}

static void buildPraise(Node& node) {
    auto& praise = node.attach<TruckCompleteNewScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    praise.popup = popup;
    auto claim = [&praise] { praise.ClaimClick(); };
    Node& panel = buildPopupPanel(popup, words("Restaurant complete!"), "green", {680, 420}, claim);
    panel.at("Close").setActive(false);
    addRestaurant(panel, praise);
    addRewards(panel, praise);

    addGuest(panel, "bun_girl", "MusicTime", {-350, -206}, 1);
    panel.add("Confetti", {0, 240}).attach<Particles>("confetti").node().toBack();

    Node& choices = panel.add("Choices", {0, -176}, {540, 80});
    choices.attach<Layout>(Layout::row, 12);
    praise.WatchAdClaimButton = addButton(choices, words("Double"), "purple", {}, {260, 80}, "film");
    praise.WatchAdClaimButton->clicked.add([&praise] { praise.WatchAdClick(); });
    praise.ClaimButton = addButton(choices, words("Claim"), "green", {}, {260, 80});
    praise.ClaimButton->clicked.add(claim);
    popup.PanelObjectsForAnimation = {praise.ClaimButton->node(), praise.WatchAdClaimButton->node()};
    for (auto& slot : praise.RewardUiList) popup.PanelObjectsForAnimation.push_back(slot.ParentObj);
}
static const TemplateDefinition praise{"Map/RestaurantComplete", buildPraise};
