/*
 * Builds the node trees of the prompts and ties their buttons to the controllers. Each builder
 * attaches its controller, has a shared helper make the panel, and then stores the labels and
 * nodes that the controller fills or switches later. Of these only discordTxt is tested before
 * use, so the others have to be set here before a prompt opens.
 */
#include "shell/popups/prompts.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"

// An amount with its icon and a caption, on a card.
static Label& addAmount(Node& panel, const char* caption, const char* icon, Vec2 at) {
    Node& card = addFrame(panel, "card_white", at, {156, 150});
    addLabel(card, words(caption), style::caption(20), {0, 50}, {140, 26});
    addIcon(card, icon, {0, 6}, 60);
    // Starts empty; InitPanelData writes the number through the returned label.
    return addLabel(card, "", style::amount(28), {0, -46}, {140, 34});
}

static void buildNotEnoughCoins(Node& node) {
    auto& prompt = node.attach<NotEnoughCoinsController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    prompt.PopOpenCloseAnimInstance = popup;
    Node& panel = buildPopupPanel(popup, words("Not enough coins"), "orange", {560, 360});
    // The cards are 156 wide and stand 170 apart, which leaves 14 between neighbours.
    prompt.CoinsIHaveText = addAmount(panel, "You have", "coins", {-170, 34});
    prompt.CoinsNeededText = addAmount(panel, "You need", "coins", {0, 34});
    prompt.DiamondsNeededText = addAmount(panel, "Diamonds", "diamonds", {170, 34});
    addLabel(panel, words("Pay the rest with diamonds?"), style::body(), {0, -74}, {480, 30});
    // No action is given here; the button is only handed out through UpgradeButton.
    prompt.UpgradeButton = addButton(panel, words("Upgrade"), "green", {0, -146}, {248, 80});
}

static void buildNotEnoughDiamonds(Node& node) {
    auto& prompt = node.attach<NotEnoughDiamondsPop>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    prompt.PopOpenCloseAnimInstance = popup;
    // The back key, the green button and the notice itself all get this one call, so each of these
    // ways out leads to the shop.
    auto toShop = [&prompt] { prompt.OkayBtnPress(); };
    Node& panel = addNotice(
        buildPopup(popup, toShop),
        {words("Not enough diamonds"), "blue", "diamonds", "", {{words("More diamonds"), "green", toShop}}, toShop});
    // Found by name and used without a test, so addNotice has to go on calling its text node
    // "Text".
    prompt.balance = panel.findBelow("Text")->need<Label>();
}

static void buildNotificationPrompt(Node& node) {
    auto& prompt = node.attach<NotificationPopupController>();
    // ClosePopup rather than ClosePanel: it also hides the banner and gives the queue its turn
    // back, which the back key must do too.
    auto close = [&prompt] { prompt.ClosePopup(); };
    // The controller is itself the popup here, so it is passed directly and no second component is
    // attached.
    Node& panel =
        addNotice(buildPopup(prompt, close), {words("Stay in touch"),
                                              "purple",
                                              "bell",
                                              "",
                                              {{words("Turn on"), "green", [&prompt] { prompt.TurnOnClick(); }}},
                                              close});
    Node& text = *panel.findBelow("Text");
    // Both messages take the place and size of the notice's own text, one over the other;
    // OpenPopup leaves just one of them active.
    auto message = [&](const char* key) {
        return Ref(addLabel(*text.parent(), words(key), style::body(24), text.position(), text.size()).node());
    };
    prompt.RewardText = message("Let us tell you when your lives are full, and get 50 diamonds!");
    prompt.NormalText = message("Let us tell you when your lives are full.");
}

static void buildDiscord(Node& node) {
    auto& prompt = node.attach<DiscordPopController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    prompt.popOpenCloseAnimInsatance = popup;
    auto close = [&prompt] { prompt.ClosePanel(); };
    Node& panel =
        addNotice(buildPopup(popup, close), {words("Meet other cooks"),
                                             "blue",
                                             "friends",
                                             "",
                                             {{words("Open"), "green", [&prompt] { prompt.OpenDiscordLinkClick(); }}},
                                             close});
    prompt.discordTxt = panel.findBelow("Text")->need<Label>();
    Node& address = prompt.discordTxt->node();
    // Placed from the address's old position, so this has to come before the move below. With the
    // text at height 0 the heading lands at 22 and the address at -24, 46 apart.
    addLabel(*address.parent(), "Discord", style::onPaper(36), address.position() + Vec2{0, 22}, {280, 50});
    prompt.discordTxt->style = style::caption(20);
    // Comes after the style is assigned, which would overwrite it.
    prompt.discordTxt->style.wrap = false;
    address.setPosition(address.position() - Vec2{0, 24});
    address.setSize({290, 30});
}

static const TemplateDefinition prompts[] = {{"UI/NotEnoughCoins", buildNotEnoughCoins},
                                             {"UI/NotEnoughDiamonds", buildNotEnoughDiamonds},
                                             {"UI/NotificationPrompt", buildNotificationPrompt},
                                             {"UI/Discord", buildDiscord}};
