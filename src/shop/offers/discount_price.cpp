/*
 * Works out an offer's price without its discount and hangs it, struck out, to the left of the buy
 * button. When the store has started, the goods also get a badge. If priceBefore gives an empty
 * text, addTo changes nothing.
 */
#include "shop/offers/discount_price.h"

#include "core/text_sound/localised_text.h"
#include "platform/doors/device.h"
#include "platform/doors/region.h"
#include "platform/doors/store.h"
#include "platform/ui/ui.h"

// Until the store has started, only a price in dollars is gone by.
std::string DiscountPriceSetter::priceBefore(const std::string& id, int discountAmount) {
    const Product* product = Store::product(id);
    // At 100 the division below would be by zero, and above it the price would come out negative.
    if (!product || discountAmount <= 0 || discountAmount >= 100) return {};
    // An amount of 5 with a discount of 50 gives 5 * 100 / 50 = 10.
    if (Store::ready())
        return moneyText(product->amount * 100 / (100 - discountAmount), product->currency, Device::language());
    if (!product->price.starts_with('$')) return {};
    char text[32];
    std::snprintf(text, sizeof text, "$%g", product->amount * (1 + discountAmount / 100.));
    return text;
}

void DiscountPriceSetter::addTo(Node& button, Node& goods, const std::string& product, int discountAmount) {
    const std::string before = priceBefore(product, discountAmount);
    if (before.empty()) return;
    Node& panel = *button.parent();
    const TextStyle type = style::caption(26);
    // The gap runs from the button's middle to 16 beyond its left edge. For a button 184 wide it
    // is 108, so a label 80 wide has its middle at -148 and ends at -108.
    const float width = measureText(before, type).x + 8, gap = button.size().x / 2 + 16;
    Node& price = addLabel(panel, before, type, button.position() + Vec2{-gap - width / 2, 12}, {width, 36}).node();
    price.add("Struck out", {}, {width, 3}).attach<Plain>(Color::hex(0xe8433f)).node().setRotation(8);
    if (!Store::ready()) return;
    const std::string gain = withValues(words("{0}% Extra"), {std::to_string(discountAmount)});
    Node& tag = *addBadge(goods, gain, {}, "purple").node().parent();
    tag.setPosition({0, goods.size().y / 2});
}
