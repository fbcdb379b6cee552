/*
 * Builds the gift box for its two occasions, a new restaurant and the day's tasks, as two
 * templates over one function. buildGiftBox attaches the panel first and fills its references as
 * the nodes are made, so that GiftOpenPAnel finds the box, the shelf for the cards, the buttons
 * and the popup in place when it starts. The gifts and both buttons begin switched off, and the
 * panel's opening brings them out.
 */
#include "core/state/journey.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "rewards/gifts/gift_box.h"
#include "rewards/gifts/random_gift.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"
#include "shell/widgets/restaurant_face.h"

// As it hangs in the list of restaurants.
static void addRestaurant(GiftOpenPAnel& panel) {
    Node& card = panel.node().add("Restaurant", {-120, 78});
    card.setScale(.56f);
    panel.restaurant = card;
    RestaurantFace face = addRestaurantFace(card, "art/map/places/covered", "blue");
    face.name.style = style::heading(32);  // the card is small
    // Stands until onStart puts in a name, and stays when the next restaurant is still to be
    // built.
    face.name.set(words("Coming soon"));
    panel.TruckImage = face.picture;
    panel.card = face.card;
    panel.TruckName = face.name;
    addPicture(card, "art/ui/big/star", {0, -136}, {110, 110});
}

static void buildGiftBox(Node& node, RandomGiftGenerator::PanelType occasion) {
    const bool withRestaurant = occasion == RandomGiftGenerator::NewTruckUnlock;
    node.stretch();
    auto& panel = node.attach<GiftOpenPAnel>();
    node.attach<Group>();
    addDimmer(node, 2);
    addPicture(node, "art/ui/big/rays", {0, 70}, {860, 860})
        .node()
        .attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);

    Node& header = node.add("Header", {0, -65}, {1000, 78});
    header.setAnchor({.5f, 1});
    addRibbon(header, "green", {});
    setPanelTitle(header, !withRestaurant            ? words("A gift for your work!")
                          : Journey::keysLeft() == 0 ? words("Every restaurant is yours!")
                                                     : words("New restaurant!"));
    if (withRestaurant) addRestaurant(panel);

    const float size = withRestaurant ? 184 : 230;
    Node& box = node.add("Box", {withRestaurant ? 118.f : 0, withRestaurant ? -48.f : -70}, {size, size});
    // The pivot is at the middle of the lower edge, so the box scales and turns about its foot.
    box.setPivot({.5f, 0});
    panel.box = box.attach<Animator>(ClipSet::load("art/ui/moves/reward_box"), "ChestAppear", Clock::real);
    panel.boxPicture = box.attach<Picture>("art/ui/big/gift");
    Node& gifts = withRestaurant ? node.add("Gifts", {0, -132}, {900, 150}) : node.add("Gifts", {0, 0}, {900, 330});
    // Off before the generator is attached: its onEnable reads GiftPanel, which is set just below
    // and starts as NewTruckUnlock. Otherwise a daily box would pick coins, diamonds and lives.
    gifts.setActive(false);
    panel.randomGiftGeneratorObject = gifts.attach<RandomGiftGenerator>();
    panel.randomGiftGeneratorObject->GiftPanel = occasion;

    auto claim = [&panel] { panel.ClaimMyGifts(); };
    Node& choices = node.add("Choices", {0, -256}, {540, 80});
    choices.attach<Layout>(Layout::row, 12);
    auto addChoice = [&](const std::string& text, const char* colour, const char* icon) {
        Button& button = addButton(choices, text, colour, {}, {260, 80}, icon);
        button.node().setActive(false);
        return Ref(button);
    };
    // Made for the daily box too, though canDouble keeps it hidden there, because open and
    // ClaimMyGifts use both buttons without a test.
    panel.WatchAdButton = addChoice(words("Double"), "purple", "film");
    panel.ClaimButton = addChoice(words("Claim"), "green", "");
    panel.ClaimButton->node().name = "ClaimGift";
    panel.ClaimButton->clicked.add(claim);
    panel.WatchAdButton->clicked.add([&panel] { panel.randomGiftGeneratorObject->WatchAds(); });
    header.toFront();  // the lid flies high
    panel.otherPopup = node.attach<OtherPopup>();
    // Going back claims the gifts instead of dropping them. Until the claim button is out it does
    // nothing, so the opening can't be cut short.
    panel.otherPopup->BackCloseEvent = [&panel] {
        if (panel.ClaimButton->node().activeSelf()) panel.ClaimMyGifts();
    };
}

static const TemplateDefinition giftBoxes[] = {
    {"UI/NewRestaurantGift", [](Node& node) { buildGiftBox(node, RandomGiftGenerator::NewTruckUnlock); }},
    {"Rewards/DailyTaskGift", [](Node& node) { buildGiftBox(node, RandomGiftGenerator::DailyReward); }}};
