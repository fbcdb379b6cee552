/*
 * Takes the fryer's oil through its cycle on a small node built for the test: fresh oil is added,
 * portions use it up, it burns and is changed. Animation clips and their events run alongside the
 * count, so the tests step frames between portions and then check state, bar and count.
 */
#include "kitchen/stations/oil_fryer.h"

#include "steps.h"

namespace {

struct Oil : testing::Test {
    using enum OilFreyerTimeController::FreyrState;
    int changes = 0;
    // fill() runs before this reference is bound, so it has to work through its own `it`.
    OilFreyerTimeController& oil =
        Scenes::root().build("oil", [this](Node& node) { fill(node); }).need<OilFreyerTimeController>();

    void fill(Node& node) {
        auto& it = node.attach<OilFreyerTimeController>();
        it.TimerHolder = node.add("bar");
        it.ProccessBar = it.TimerHolder->attach<Picture>();
        it.OilFryerAnimator = node.attach<Animator>(
            ClipSet::parse(
                "clip Idle 0\nclip OilFryerAddFreshOil 1\nevent 1 OilAdded\nclip OilFryerAddBurn 2\nevent 0 Burn",
                "oil"),
            "Idle");
        // The event sits at the start of the burn clip, so each change of oil counts once.
        it.OilFryerAnimator->bind("Burn", [this] { ++changes; });
    }
    void fry(int portions, int framesEach) {
        while (portions--) oil.IncressFyerCount(), step(framesEach);
    }
};

}  // namespace

TEST_F(Oil, IsChangedAfterTenPortions) {
    step(30);
    EXPECT_EQ(oil.freyrstate, FreshOilAdding);
    step(40);
    fry(9, 30);
    EXPECT_EQ(oil.freyrstate, FreshOlidAdded);
    // Nine portions of ten fill the bar to .9.
    EXPECT_FLOAT_EQ(oil.ProccessBar->fillAmount(), .9f);
    fry(1, 30);
    EXPECT_EQ(oil.freyrstate, OilBurn);
    EXPECT_FALSE(oil.TimerHolder->active());
    fry(2, 25);  // were still in it
    // Two more portions came during the burn, yet the count stands at 11.
    EXPECT_EQ(oil.CurruntFryCount, 11);
    step(70);
    EXPECT_EQ(oil.freyrstate, FreshOilAdding);
    EXPECT_EQ(oil.CurruntFryCount, 0);
    step(300);
    EXPECT_EQ(oil.freyrstate, FreshOlidAdded);
    EXPECT_EQ(changes, 1);
}

TEST_F(Oil, IsChangedOnceWhenTheEleventhComesBeforeTheBarIsFull) {
    step(70);
    // Portions two frames apart outrun the bar, so the eleventh arrives before the burn begins.
    fry(11, 2);
    // Long enough for a wrongly started second change to show up in the count.
    step(600);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(oil.CurruntFryCount, 0);
}
