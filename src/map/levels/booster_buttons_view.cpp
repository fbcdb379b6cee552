/*
 * Builds a booster's button and wires its parts to the component that decides what they show. Card
 * and plus sign pass their taps to the same method, which chooses by state between a message, the
 * shop and selecting. The timer reports its end to the component, which then drops the choice
 * unless it's a gift.
 */
#include <algorithm>
#include <array>

#include "core/state/boosters.h"
#include "core/time/stored_countdown.h"
#include "map/levels/booster_buttons.h"
#include "platform/ui/ui.h"

MyBooterButton& addBoosterButton(Node& parent, SelectBoosterKey booster, float y) {
    using enum SelectBoosterKey;
    constexpr std::array asTheyUnlock{NoBurnBoosterStorage, InstaCookBoosterStorage, TwoXBoosterStorage,
                                      AutoServeBoosterStorage};
    const auto place = std::ranges::find(asTheyUnlock, booster) - asTheyUnlock.begin();
    // Centres the row on 0: the four places are -207, -69, 69 and 207, which leaves 16 between
    // cards 122 wide.
    const Vec2 at{138 * (float(place) - 1.5f), y};
    const BoosterKind& kind = BoosterKind::of(booster);
    // The count, the plus sign and the tick share this corner; the component's show() switches
    // them by state and selection.
    Vec2 size{122, 112}, corner{52, -47};

    Node& slot = parent.build(std::string("Booster_") + kind.id, [&](Node& slot) {
        slot.setPosition(at);
        slot.setSize(size);
        auto& it = slot.attach<MyBooterButton>();
        it.BoosterType = booster;
        it.BackImage = slot.attach<Frame>("card_white");
        it.BackImage->catchesTouch = true;
        slot.attach<Button>().clicked.add([&it] { it.SelectUnselectBooster(); });
        it.BoosterImage = addPicture(slot, kind.picture(), {-4, 3}, {76, 76});

        it.LockImage = addIcon(slot, "lock", {0, 22}, 48);
        it.UnlockLevel = addLabel(slot, {}, style::heading(40), {0, -26}, {110, 46});
        it.CounterText = addBadge(slot, "0", corner);
        // The badge around the label, so that hiding it takes the number along.
        it.StateCounterObject = it.CounterText->node().parent();
        Button& plus = addButton(slot, {}, "brown", corner, {40, 40}, "plus");
        plus.clicked.add([&it] { it.SelectUnselectBooster(); });
        it.plusButton = plus.node();
        it.GreenTickImage = addIcon(slot, "done", corner, 40);

        Node& clock = slot.add("Clock");
        addPicture(clock, "art/ui/boosters/over_timed", {-4, 3}, {76, 76});
        it.clockObject = clock;
        it.buttonTimer = slot.attach<EventButtonTimer>();
        // IsTimerActive looks up the expiry under this name, so it must be the booster's own
        // timer.
        it.buttonTimer->storageID = *kind.timer;
        it.buttonTimer->showMS = true;
        it.buttonTimer->clockText =
            addLabel(addFrame(clock, "pill", {-12, -42}, {80, 30}), {}, style::heading(18), {0, 1}, {74, 26});
        it.buttonTimer->ActionToDoOnComplete.add([&it] { it.OnTimerRunsOut(); });

        auto addSparks = [&](const char* effect) {
            auto& sparks = slot.add("Sparks").attach<Particles>(effect);
            // They would otherwise play whenever the button appears, not just when the component
            // asks.
            sparks.playOnEnable = false;
            return Ref(sparks);
        };
        it.BoosterSelectionParticle = addSparks("sparkle");
        it.BoosterUnlockedParticle = addSparks("stars");
    });
    return slot.need<MyBooterButton>();
}
