/*
 * Builds the two popups of the offer and links them to one script: the big one sells for diamonds
 * and has the bundle under it, the small one uses a stored chance. buildPanel lays out both from
 * one plan, with a way to pay, the film and the warning that can take their place. The buttons
 * call the script through captured references, so it must live as long as they do. Many pictures
 * and texts are filled in only when the offer opens.
 */
#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "level/panels/extra_chance.h"
#include "level/panels/extra_chance_warning.h"
#include "level/panels/target_bar.h"
#include "platform/ui/price.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shop/purchases.h"

static constexpr Vec2 cardPlace{0, -8}, cardSize{260, 210};

// One way to go on: what the player gets, and below it a button to pay for it.
static void addWay(Node& column, Ref<Picture>& icon, Ref<Label>& text) {
    // The time chance's picture holds the place until the offer opens and puts in the right kind;
    // the caller's references are filled for that.
    Node& card = addFrame(column, "card_white", cardPlace, cardSize);
    icon = addPicture(card, BoosterKind::of(RewardType::ExtraChanceTime).picture(), {0, 40}, {112, 112});
    text = addLabel(card, {}, style::body(22), {0, -62}, {236, 62});
}

// ------------------------------------------------------------------ What a player who gives up loses

void ExtraChanceEventWarn::addLoss(const Stake& stake) {
    // Five losses fit the row of 500: 5 times 92 and 4 gaps of 8 make 492.
    Node& loss = losses->add("Loss", {}, {92, 112});
    addIcon(loss, stake.picture, {0, 14}, 76);
    if (stake.amount > 0) addLabel(loss, std::to_string(stake.amount), style::amount(28), {0, -38}, {92, 34});
}

void ExtraChanceEventWarn::addQuestion(const Stake& stake) {
    addIcon(*step2Obj, stake.picture, {-176, 0}, 112);
    addLabel(*step2Obj, stake.question, style::body(26), {70, 0}, {340, 150});
}

// It takes the offer's place, with answers of its own.
static ExtraChanceEventWarn& addWarning(Node& panel, ExtraChanceScript& offer, Node& ways) {
    // 536 wide covers both ways: two cards of 260 and the gap of 16 between them. It has to be a
    // direct child of the panel, as the warning finds the title through its parent.
    Node& card = addFrame(panel, "card_cream", cardPlace, {536, cardSize.y});
    card.name = "Warning";
    auto& warning = card.attach<ExtraChanceEventWarn>();
    warning.parentObj = card;
    warning.objectsToDisable = {ways};
    // Quit takes the same path as the popup's own closing button, so it turns the warning's pages
    // before it gives up.
    addButton(card, words("Quit"), "red", {-138, -162}, {260, 80}).clicked.add([&offer] {
        offer.CloseButtonClicked();
    });
    addButton(card, words("Back"), "green", {138, -162}, {260, 80}).clicked.add([&warning] { warning.ResetPanel(); });

    Node& first = card.add("First page");
    addLabel(first, words("You will lose what you've collected!"), style::body(28), {0, 72}, {500, 40});
    Node& row = first.add("Losses", {0, -24}, {500, 112});
    row.attach<Layout>(Layout::row, 8);
    warning.losses = row;
    warning.step1Obj = first;
    warning.step2Obj = card.add("Second page");
    return warning;
}

// ------------------------------------------------------------------ The bundle

static Label& addGood(float x, Ref<Picture> icon) {
    // Moves an icon that is already on the card and hangs the amount on it, so the two keep
    // together.
    icon->node().setPosition({x, 13});
    return addAmount(icon->node(), {});
}

static ExtraChanceBundleDataHandler& addBundle(Node& panel, ExtraChanceScript& offer) {
    Node& card = addFrame(panel, "card_gold", {0, -268}, {552, 100});
    card.name = "Bundle";
    auto& bundle = card.attach<ExtraChanceBundleDataHandler>();
    bundle.chanceIcon = addPicture(card, BoosterKind::of(RewardType::ExtraChanceTime).picture(), {}, {56, 56});
    bundle.boosterCount = addGood(-212, bundle.chanceIcon);
    bundle.diamond = addGood(-110, addIcon(card, "diamond", {}, 52));
    bundle.infiniteLife = addGood(-8, addIcon(card, "heart_endless", {}, 52));
    // Built without a product; SetData gives it one each time the big popup opens.
    bundle.purchaseButton = addBuyButton(card, {}, {160, 2}, {184, 64},
                                         [&offer](const Bought& bought) { offer.BuyBundleSucessNew(bought); });
    bundle.purchaseButton->node().name = "BuyBundle";
    return bundle;
}

// ------------------------------------------------------------------ The popups

static ExtraChanceScript::Panel buildPanel(Node& node, ExtraChanceScript& offer, bool big) {
    ExtraChanceScript::Panel panel;
    auto& popup = node.attach<PopOpenCloseAnim>();
    Node& inside =
        buildPopupPanel(popup, "Extra Customer", "red", {600, 408}, [&offer] { offer.CloseButtonClicked(); });
    panel.popup = popup;
    panel.inside = inside;
    popup.MyPanel->attach<SeenFirst>();  // it comes while plates are tapped

    panel.targetBar = addTargetBar(inside, {0, 128});  // what is bought may not be enough for the rest
    // Sign and text share the target bar's place; opening the offer shows either the bar or these
    // two.
    panel.ruleSign = addPicture(inside, {}, {-212, 130}, {48, 48});
    panel.brokenRule = addLabel(inside, {}, style::left(style::body(24)), {30, 130}, {420, 36});
    Node& row = inside.add("Ways", {0, 0}, {540, 360});
    row.attach<Layout>(Layout::row, 16);
    auto column = [&row](const char* name) -> Node& { return row.add(name, {}, {260, 360}); };
    Node& pay = column("Pay");
    addWay(pay, panel.chanceIcon, panel.useText);
    Button& use = addButton(pay, big ? std::to_string(ExtraChanceScript::price) : words("Use"), "green", {0, -170},
                            {240, 80}, big ? "diamond" : "");
    use.clicked.add([&offer, big] { big ? offer.PurchaseByDiamonds() : offer.UseExtraChance(); });
    if (!big) {
        // Stays unset on the big popup, so whoever writes to it must ask isBigPanel first.
        panel.stock = addBadge(pay, words("You have: {0}"), {0, -216}, "purple");
        panel.stock->node().parent()->attach<KeptClear>();  // it hangs out of the panel, where toasts come
    }

    Node& watch = column("Watch");
    addWay(watch, panel.adIcon, panel.watchAdText);
    addIcon(panel.adIcon->node(), "film", {-46, -34}, 48);  // for a mishap it gives the same as the diamonds
    addButton(watch, words("Free"), "purple", {0, -170}, {240, 80}, "film").clicked.add([&offer] { offer.WatchAd(); });
    panel.watchAdField = watch;
    // Gets the whole row, so that hiding one node takes both ways off while the warning is up.
    panel.eventWarn = addWarning(inside, offer, row);
    return panel;
}

void buildExtraChance(Node& node) {
    auto& offer = node.attach<ExtraChanceScript>();
    offer.extraChanceBigPanel = buildPanel(node.add("Extra chance for diamonds"), offer, true);
    offer.extraChanceSmallPanel = buildPanel(node.add("Stored extra chance"), offer, false);
    Node& big = *offer.extraChanceBigPanel.inside;
    // The panel is 408 high and ends 204 below its middle; the bundle's card spans 218 to 318
    // below it. Moving the panel up by 44 takes the bundle along, as it is a child.
    big.setPosition({0, 44});  // there is something below it
    offer.extraChanceBundleDataHandler = addBundle(big, offer);
}
