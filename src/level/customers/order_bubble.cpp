/*
 * Builds and moves the bubble beside a customer. build() makes the child nodes once and leaves the
 * whole inactive; dishes are added afterwards, and open() picks the shape, arranges the dishes and
 * shows the bubble. After a delivery arrange() runs again and fits the paper to the dishes that
 * are left. The choice made in open() stays in wide_, so that later arranging and closing use the
 * same measures.
 */
#include "level/customers/order_bubble.h"

#include "kitchen/kitchen_builder.h"
#include "kitchen/kitchen_items.h"
#include "level/customers/serving.h"
#include "shell/widgets/free_place.h"

// As the sprites are drawn, seen from the middle of the patience bar.
struct Shape {
    const char* sprite;  // for so many dishes
    float row;           // the height of a dish
    Vec2 beside;         // the customer
    Vec2 tail;
    // Each further dish lifts the middle of the paper by half a row, so paper that is one row
    // taller grows upwards from the same lower edge. In the usual shape two dishes give y = 55 and
    // three give 83.
    Vec2 paperAt(int dishes) const { return {-5, float(dishes) * row / 2 - 1}; }
};
static const Shape usual{"art/kitchen/order_bubble_", 56, {109, 93}, {-52, 29}};
static const Shape large{"art/kitchen/order_bubble_wide_", 68, {113, 85}, {-58, 29}};
static const Shape& shapeFor(bool wide) { return wide ? large : usual; }

static Node& addPicture(Node& parent, std::string name, std::string sprite, Vec2 at = {}, Vec2 size = {}) {
    Node& node = parent.add(std::move(name), at, size);
    node.attach<Picture>(std::move(sprite));
    return node;
}

Adjust_Character_Items& Adjust_Character_Items::build(Node& customer) {
    Node& node = customer.add("Order", usual.beside);
    node.setOrder(kitchen::bubbleOrder);
    auto& bubble = node.attach<Adjust_Character_Items>();
    bubble.paper = addPicture(node, "Paper", "art/kitchen/order_bubble_1").get<Picture>();
    bubble.paper->node().attach<KeptClear>();
    bubble.BlinkerImg = addPicture(node, "Warning", "art/kitchen/order_bubble_1").get<Picture>();
    bubble.BlinkerImg->color = Color::hex(0xff5a4a, 0);
    bubble.patience = addPicture(node, "Patience", "art/kitchen/patience_green").get<Picture>();
    bubble.patience->fill = Picture::Fill::right;
    bubble.dishes = node.add("Dishes");
    bubble.like = addPicture(node, "Like", "art/customers/order/like");
    bubble.CandyImage = addPicture(node, "Candy", "art/ui/icons/candy", {}, {26, 26});
    bubble.CandyImage->setActive(false);
    bubble.eventImage = addPicture(node, "Event", "", {-66, 6}, {52, 52}).get<Picture>();
    bubble.eventImage->keepShape = true;
    bubble.eventImage->node().setActive(false);
    node.setActive(false);
    return bubble;
}

// The new dish goes below the ones already there. It has neither a picture nor a price yet; the
// caller fills in both.
Node& Adjust_Character_Items::addDish(const std::string& code) {
    Node& dish = dishes->add("Dish");
    dish.tag = code;
    dish.attach<TotalCoinsForFood>();
    return dish;
}

std::vector<Node*> Adjust_Character_Items::GetItemHolders() const {
    std::vector<Node*> holders;
    for (Node* dish : dishes->children())
        if (!dish->doomed()) holders.push_back(dish);
    return holders;
}

void Adjust_Character_Items::arrange() {
    auto left = GetItemHolders();
    // Without dishes the paper stays as it is, since a count of 0 would ask for a sprite ending in
    // 0.
    if (left.empty()) return;
    const Shape& shape = shapeFor(wide_);
    int count = int(left.size());
    std::string sprite = shape.sprite + std::to_string(count);
    for (auto& picture : {paper, BlinkerImg}) {
        picture->set(sprite);
        picture->takeNaturalSize();
        picture->node().setPosition(shape.paperAt(count));
    }
    // Half the size with x negated leads from the middle of the paper to its upper left corner.
    // The paper must have its new size by now.
    like->setPosition(shape.paperAt(count) + paper->node().size() / 2 * Vec2{-1, 1} +
                      Vec2{22, -2});  // at its owner's side
    for (int i = 0; i < count; ++i) {
        // The first dish is the highest. With three dishes in the usual shape the heights are 151,
        // 95 and 39.
        Vec2 place{0, 11 + (float(count - i) - .5f) * shape.row};
        if (left[size_t(i)]->active())
            tween::move(*left[size_t(i)], place, .2f);
        else
            left[size_t(i)]->setPosition(place);
    }
}

void Adjust_Character_Items::ResetMyPositionAndScale() {
    // A popDish() started at the same moment is over after .48 seconds, so the others don't move
    // up while it still shows.
    after(1.15f, [this] { arrange(); });
}

void Adjust_Character_Items::DestroyOldItemHolder() { dishes->destroyChildren(); }

// ------------------------------------------------------------------ Its motions

// It grows out of its tail, and goes back into it.
void Adjust_Character_Items::open() {
    wide_ = CustomerFoodServeHandle::instance->hasLargeOrders();
    arrange();
    const Shape& shape = shapeFor(wide_);
    node().setActive(true);
    node().setScale(0);
    // The usual bubble starts at (57, 122) and settles at (109, 93) while its scale goes from 0 to
    // 1.
    node().setPosition(shape.beside + shape.tail);
    tween::scale(node(), 1, .35f).ease(Ease::backOut);
    tween::move(node(), shape.beside, .35f).ease(Ease::backOut);
}

void Adjust_Character_Items::close() {
    if (!node().active()) return;
    const Shape& shape = shapeFor(wide_);
    tween::move(node(), shape.beside + shape.tail, .15f);
    // It is switched off when the shrinking ends, because an inactive bubble would vanish at once.
    tween::scale(node(), 0, .15f).done([this] { node().setActive(false); });
}

void Adjust_Character_Items::popDish(Node& dish) {
    sequence()
        .append(tween::scale(dish, 1.35f, .12f))
        .append(tween::scale(dish, 1, .1f))
        .wait(.1f)
        .append(tween::scale(dish, 0, .16f).ease(Ease::backIn))
        .with(dish);
}
