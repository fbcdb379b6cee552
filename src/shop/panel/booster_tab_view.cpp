// The cards of the shop's boosters, and the note that tells what one does.
#include "shop/panel/booster_tab.h"

#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/in_out_popup.h"
#include "shop/panel/rows.h"
#include "shop/shop_panel.h"

// Builds one card and stores its parts in cards_ under the type, where setState and the counts
// find them. It sets no state itself; fill does that once all cards stand.
void BoosterPanelHandler::addCard(Node& row, BoosterType type) {
    const RewardType reward = rewardOf(type);
    const BoosterKind& kind = BoosterKind::of(reward);
    const RewardSpritesData& catalogue = RewardSpritesData::get();
    Card& it = cards_[type];
    Node& card = addShopCard(row, kind.id, words(catalogue.GetRewardName(reward)), 168);
    it.node = card;
    it.iconImg = addPicture(card, kind.picture(), {0, 46}, {94, 94});
    it.amount = addAmount(it.iconImg->node(), timesText(HowMuchUserGet)).node();
    it.currentCountTxt = addLabel(card, {}, style::caption(20), {0, -54}, {148, 28});

    // Names the button by prefix and kind, and ties it to a method of this handler. The method and
    // the type are copied into the callback, because a tap comes long after this call has
    // returned.
    auto addAction = [&](const char* name, void (BoosterPanelHandler::*act)(BoosterType), Button& button) {
        button.node().name = name + std::string(kind.id);
        button.clicked.add([this, act, type] { (this->*act)(type); });
        return Ref(button);
    };
    const Vec2 at{0, shopButtonY}, size{146, 62};
    // Both buttons get the same place and size, since setState shows at most one of them.
    it.BuyBtn = addAction("Buy_", &BoosterPanelHandler::BuyBooster,
                          addButton(card, std::to_string(priceOf(type)), "green", at, size, "diamond"));
    it.FreeBtn =
        addAction("Free_", &BoosterPanelHandler::BuyBoosterFree, addButton(card, words("Free"), "orange", at, size));
    // This button isn't kept in the Card, so no state hides it, and a locked booster can be
    // explained too.
    addAction("Info_", &BoosterPanelHandler::ShowLockedNotification,
              addButton(card, {}, "blue", {-58, 80}, {34, 34}, "info"));

    // The icon and the level text hang below this node, so setState shows or hides them with one
    // switch.
    it.lock = card.add("Lock");
    addIcon(*it.lock, "lock", {38, -4}, 52);
    const std::string level = std::to_string(catalogue.GetBoosterUnlockedAt(reward));
    addLabel(*it.lock, withValues(words("This booster will unlocked at level {0}"), {level}), style::body(20), {0, -92},
             {144, 92});
}

void BoosterPanelHandler::fill(Node& page) {
    panel = page;
    scrollRect = addCardRow(page);
    Node& row = *scrollRect->content;
    ShopCardDefinition::addAll(Panel::Booster, row);
    // This is the order on screen and may differ from the enum, as cards_ is indexed by type. A
    // type left out would have no node, which ScrollToBooster and addInfo rely on.
    for (BoosterType type :
         {NoBurn, MagicServe, InstaServe, InstaCook, DoubleCoin, AutoServe, ExtraCustomer, ExtraTime, ExtraChance})
        addCard(row, type);
    // Has to follow the cards: until a state is set, the buy and free buttons lie on top of each
    // other and the lock shows as well.
    CheckBoosterUnlock();
    UpdateBoostersCount();
}

// Builds the note over the panel beside its card and returns it; ShowLockedNotification keeps it
// and closes it after a while. The back key and a tap on the note lead to the same CloseInfoPopup.
Node& BoosterPanelHandler::addInfo(BoosterType type) {
    const RewardType reward = rewardOf(type);
    const RewardSpritesData& catalogue = RewardSpritesData::get();
    Node& info = panel->build("BoosterInfo", [&](Node& node) {
        closeOnBack(node, [this] { CloseInfoPopup(); });
        Node& card = addFrame(node, "card_white", {0, 20}, {404, 190});
        const Rect told = card.attach<Explains>().thing = areaOf(*cards_[type].node);
        // The card's area grows by one tail length on each side, to leave room for the tail
        // between card and note: 168 wide with a tail of 20 becomes 208.
        const Rect around = Rect::around(told.middle(), told.size + Vec2{2, 2} * tailLength);
        card.setWorldPosition(freePlace(areaOf(card), areaOf(*panel), {around}).middle());
        // The tail is aimed only after the note has its final place.
        pointAt(card, told.middle());
        card.need<Frame>().catchesTouch = true;
        card.attach<Button>().clicked.add([this] { CloseInfoPopup(); });
        addPicture(card, BoosterKind::of(reward).picture(), {-136, 0}, {104, 104});
        addLabel(card, words(catalogue.GetRewardName(reward)), style::onPaper(28), {56, 60}, {270, 40});
        addLabel(card, words(catalogue.GetRewardDescription(reward)), style::body(23), {56, -18}, {264, 112});
    });
    // Shrunk only now, because the placing above measures the note at its full size.
    info.setScale(0);
    tween::scale(info, 1, .2f).ease(Ease::backOut).real();
    return info;
}
