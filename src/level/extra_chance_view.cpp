/*
 * Builds the two popups that offer a way to go on. Both come from buildPanel(), which puts a card
 * for paying beside a card for watching an ad; its flag decides whether paying takes diamonds or a
 * stored chance. The parts are handed back in a Panel that ExtraChanceScript keeps, and the
 * buttons call that script.
 */
#include "level/extra_chance.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui.h"
#include "shell/popups/popup.h"

// One way to go on: what the player gets, and a button to pay for it.
static Node& addWay(Node& panel, float x, Ref<Picture>& icon, Ref<Label>& text) {
    Node& card = addFrame(panel, "card_white", {x, 16}, {260, 210});
    // Both cards start with the same icon and no text; the references let the owner of the panel
    // change them.
    icon = addPicture(card, "art/ui/boosters/extra_time", {0, 40}, {112, 112});
    text = addLabel(card, {}, style::body(22), {0, -62}, {236, 62});
    return card;
}

static ExtraChanceScript::Panel buildPanel(Node& node, ExtraChanceScript& offer, bool big) {
    auto words = MultiLanguage_TextSet::GetLocalizedString;
    ExtraChanceScript::Panel panel;
    auto& popup = node.attach<PopOpenCloseAnim>();
    Node& inside =
        buildPopupPanel(popup, "Extra Customer", "red", {600, 360}, [&offer] { offer.CloseButtonClicked(); });
    panel.popup = popup;
    panel.header = inside.find("Ribbon/Title")->get<Label>();

    Node& row = inside.add("Ways", {0, 0}, {540, 360});
    // Two columns of 260 with 16 between them take 536 of the 540.
    row.attach<Layout>(Layout::row, 16);
    auto column = [&row](const char* name) -> Node& { return row.add(name, {}, {260, 360}); };
    Node& pay = column("Pay");
    addWay(pay, 0, panel.chanceIcon, panel.useText);
    Button& use = addButton(pay, big ? std::to_string(ExtraChanceScript::price) : words("Use"), "green", {0, -146},
                            {240, 80}, big ? "diamond" : "");
    // Holding the script by reference works because it sits on the parent of both popups.
    use.clicked.add([&offer, big] { big ? offer.PurchaseByDiamonds() : offer.UseExtraChance(); });

    Node& watch = column("Watch");
    addWay(watch, 0, panel.adIcon, panel.watchAdText);
    addButton(watch, words("Free"), "purple", {0, -146}, {240, 80}, "film").clicked.add([&offer] { offer.WatchAd(); });
    // This is the whole column, so that the card and its button can be switched together.
    panel.watchAdField = watch;
    return panel;
}

void buildExtraChance(Node& node) {
    auto& offer = node.attach<ExtraChanceScript>();
    offer.extraChanceBigPanel = buildPanel(node.add("Extra chance for diamonds"), offer, true);
    offer.extraChanceSmallPanel = buildPanel(node.add("Stored extra chance"), offer, false);
}
