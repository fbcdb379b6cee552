// The look of the boosters in a level's header: each on a small golden card, with its seconds on a badge.
#include "core/state/boosters.h"
#include "core/time/stored_countdown.h"
#include "kitchen/aids/booster_icons.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"

static BoosterModule& addModule(Node& row, const BoosterKind& booster) {
    Node& node = row.add(std::string("InForce_") + booster.id, {}, {54, 54});
    // Stays hidden until OnBoosterInitialize finds the booster in force.
    node.setActive(false);
    auto& icon = node.attach<BoosterModule>();
    icon.BoosterKey = *booster.choice;
    icon.paidTime = node.attach<EventButtonTimer>();
    icon.paidTime->storageID = *booster.timer;

    Node& card = addFrame(node, "card_gold", {}, node.size());
    card.attach<KeptClear>();
    addPicture(card, booster.picture(), {0, 1}, {44, 44});
    icon.timerObject = addFrame(card, "pill", {2, -34}, {62, 28});  // a badge would look like a number of boosters
    addIcon(*icon.timerObject, "clock", {-20, 1}, 28);
    icon.timerObject->attach<KeptClear>();
    icon.timerText = addLabel(*icon.timerObject, {}, style::heading(18), {10, 1}, {34, 24});
    icon.timerObject->setActive(false);
    icon.paidTime->showMS = true;
    // One label serves both clocks, which is why BoosterModule::countDown looks at runTimer before
    // it writes.
    icon.paidTime->clockText = icon.timerText;
    // The plain reference to the icon holds because timer and icon are attached to the same node.
    icon.paidTime->ActionToDoOnComplete.add([&icon] { icon.timerObject->setActive(false); });
    icon.OnParticle = node.add("Sparkle").attach<Particles>("sparkle").node();
    icon.OnParticle->setActive(false);
    return icon;
}

Node& addBoosterIcons(Node& header, Vec2 right) {
    constexpr Vec2 size{240, 54};
    // The place given is the middle of the row, so half the width is taken off: with `right` at x
    // = -20 the middle lies at -140.
    Node& row = header.add("Boosters in force", right - Vec2{size.x / 2, 0}, size);
    row.setAnchor({1, 1});
    row.attach<Layout>(Layout::row, 6.f).align = {1, .5f};
    auto& handler = row.attach<BoosterHandler>();
    // Sorted in by key and not by the order of the loop. All four slots must be filled, as
    // OnBoosterInitialize goes through them without asking.
    for (const BoosterKind& booster : BoosterKind::beforeLevel())
        handler.icons[size_t(*booster.choice)] = addModule(row, booster);
    return row;
}
