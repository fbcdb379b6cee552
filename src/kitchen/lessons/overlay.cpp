/*
 * Puts one lesson step on the screen and keeps it in place while things move. ShowView and SetView
 * take the step's data, switch the parts on or off and place words, hand and skip button.
 * followTargets then measures the targets, there and again in each late frame, reopens both
 * curtains around them and pushes the message off whatever the step points at. A curtain is a set
 * of rectangles tiled around its holes. onFrame turns a tap begun in the circle into the step's
 * action.
 */
#include "kitchen/lessons/overlay.h"

#include <algorithm>

#include "core/text_sound/localised_text.h"
#include "kitchen/aids/figure_animation.h"
#include "kitchen/stations/station.h"
#include "kitchen/tap.h"
#include "level/customers/customer.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/widgets/free_place.h"
#include "shell/widgets/pointing_hand.h"

// Areas that share only an edge have a common width or height of 0 and don't meet.
static bool meet(const Rect& a, const Rect& b) {
    Vec2 common = a.common(b).size;
    return common.x > 0 && common.y > 0;
}
static void lay(Node& node, const Rect& area) {
    node.setWorldPosition(area.middle());
    node.setSize(area.size);
}

// An order shines together with its guest.
static Rect orderOnScreen(const Node& paper) {
    const Rect order = reachOnScreen(paper);
    const auto* guest = paper.above<CustomerMaster>();
    return guest ? enclosing(order, reachOnScreen(guest->node().at("Face"))) : order;
}

// ------------------------------------------------------------------ The curtain

// What is left of the pieces around a hole.
static std::vector<Rect> cut(const std::vector<Rect>& pieces, const Rect& hole) {
    // Each piece that the hole meets falls into up to four strips: below and above in full width,
    // left and right only as high as the gap. A 10 x 10 piece with a 2 x 2 hole in its middle
    // gives two of 10 x 4 and two of 4 x 2, 96 in all. They must not overlap, or the half-clear
    // darkness would be darker there.
    std::vector<Rect> left;
    auto keep = [&](Vec2 low, Vec2 high) {
        // Where the hole reaches the piece's edge or beyond, that strip is empty and dropped.
        if (high.x > low.x && high.y > low.y) left.push_back({low, high - low});
    };
    for (const Rect& piece : pieces) {
        if (!meet(piece, hole)) {
            left.push_back(piece);
            continue;
        }
        Rect gap = piece.common(hole);
        keep(piece.corner, {piece.end().x, gap.corner.y});
        keep({piece.corner.x, gap.end().y}, piece.end());
        keep({piece.corner.x, gap.corner.y}, {gap.corner.x, gap.end().y});
        keep({gap.end().x, gap.corner.y}, {piece.end().x, gap.end().y});
    }
    return left;
}

// Edges between pixels would show as seams.
static Rect onPixels(const Rect& area) {
    const float pixels = Drawing::shape().pixelsPerUnit();
    const Vec2 corner = -Screen::visible() / 2;
    // Both corners are rounded, counted from the screen's lower left corner, and the size follows
    // from them, so neighbours with a common edge still share it. At 2 pixels per unit, 10.3 from
    // that corner becomes 10.5.
    auto snap = [&](Vec2 at) {
        Vec2 from = (at - corner) * pixels;
        return corner + Vec2{std::round(from.x), std::round(from.y)} / pixels;
    };
    return {snap(area.corner), snap(area.end()) - snap(area.corner)};
}

static void layAll(std::vector<Ref<Node>>& nodes, const std::vector<Rect>& areas, const std::function<Node&()>& add) {
    while (nodes.size() < areas.size()) nodes.push_back(add());
    // Nodes are kept for the next opening; those beyond the number of areas are only switched off.
    for (size_t i = 0; i < nodes.size(); ++i) {
        nodes[i]->setActive(i < areas.size());
        if (i < areas.size()) lay(*nodes[i], areas[i]);
    }
}

// Cut where that costs least.
static Rect besides(const Rect& hole, const Rect& earlier) {
    if (!meet(hole, earlier)) return hole;
    const Rect common = hole.common(earlier);
    // Compares the area lost by cutting off the common width with that lost by the common height.
    // A 10 x 10 hole overlapped by 2 x 10 at its right side loses 20 one way and 100 the other, so
    // it becomes 8 x 10. Its corner moves only when the overlap lies left or below.
    const bool across = common.size.x * hole.size.y < common.size.y * hole.size.x;
    const Vec2 cut = across ? Vec2{common.size.x, 0} : Vec2{0, common.size.y};
    const Vec2 aside = common.middle() - hole.middle();
    return {(across ? aside.x : aside.y) < 0 ? hole.corner + cut : hole.corner, hole.size - cut};
}

void Curtain::open(const std::vector<Rect>& wanted) {
    // The 8 extra units let the curtain reach 4 beyond the screen on each side.
    std::vector<Rect> pieces{Rect::around({}, Screen::visible() + Vec2{8, 8})}, holes;
    for (const Rect& whole : wanted) {
        Rect hole = whole;
        for (const Rect& earlier : holes) hole = besides(hole, earlier);
        // Measured against the hole as it was asked for: one of 100 x 100 cut down to 40 x 100 has
        // less than half left and gets no opening at all.
        if (hole.size.x * hole.size.y < .5f * whole.size.x * whole.size.y) continue;
        // Rounding comes before cutting, so that the pieces and the rim laid over the hole have
        // the same edges.
        holes.push_back(onPixels(hole));
        pieces = cut(pieces, holes.back());
    }
    layAll(pieces_, pieces, [this]() -> Node& {
        return node().add("Piece").attach<Plain>(Color::hex(0x2a1206, dark_ ? .62f : 0)).node();
    });
    // Set at each opening, since pieces are reused and the wish may have changed since they were
    // made.
    for (auto& piece : pieces_) piece->need<Plain>().catchesTouch = catchesTouch;
    if (!dark_) return;
    layAll(rims_, holes, [this]() -> Node& {
        Node& rim = node().add("Rim");
        rim.attach<Clipping>();
        rim.add("Light").attach<Picture>("art/effects/spotlight");
        return rim;
    });
    // A picture may be a pixel larger or smaller than its place, which would show as a line: it is cut to fit.
    for (auto& rim : rims_) rim->at("Light").stretch(-1 / Drawing::shape().pixelsPerUnit());
}

// ------------------------------------------------------------------ What a step shows

void TutorialView::ShowView(TutorialViewData shown, std::function<void()> circleAction) {
    actionClick = std::move(circleAction);
    // The tap on the screen belongs to one step, so its action has to be set after this call. The
    // skip action stays.
    screenClick = {};
    node().setActive(true);
    SetView(std::move(shown));
}

void TutorialView::SetView(TutorialViewData shown) {
    data = std::move(shown);
    shownIn_ = frameCount();
    tapBegan_ = false;
    // Back to the usual corner first: keepSkipOffButtons and followTargets may have moved the
    // button in an earlier step.
    ResetSkipButtonPosition(data.flipPoss);
    imageRayCastBlocker->node().setActive(data.blockBG);
    imageBg->node().setActive(data.showBlackBG);
    imageBg->catchesTouch = data.blockBlackBG;
    showMessage();

    // Without darkness there is no circle, and so no tap on it is counted in onFrame. The ring
    // doesn't depend on this.
    goCircle->setActive(data.showCircle && data.showBlackBG);
    if (data.showCircle) run(enableCircle());
    goCircleRing->setActive(data.showCircleRing);
    goSecondaryCircle->setActive(data.showSecondaryCircle && data.transformSecondaryCircleTarget);
    goSkipBtn->setActive(data.wantToShowSkipBtn);
    if (data.wantToShowSkipBtn) keepSkipOffButtons();

    goHand->target = data.transformHandTarget;
    goHand->offset = data.handOffset;
    // An offset given by the step wins. Only with none, and a target on a button, does the hand go
    // to the lower edge.
    if (auto& thing = data.transformHandTarget; thing && data.handOffset == Vec2{} && thing->above<Button>())
        goHand->offset = PointingHand::atLowerEdge(reachOnScreen(*thing).size);
    goHand->mirrored = data.flipHand;
    goHand->node().setRotation(data.handRotation);
    goHand->node().setActive(data.showHand);
    data.dustbinTutorial ? goHand->play(PointingHand::throwingAway, MoveToDustbinTouchMode::TouchCount)
                         : goHand->play(PointingHand::tapping);
    goScreen->setActive(data.getTapFromScreen);
    keptClear_ = withinReach(node());
    if (data.leadsTo) keptClear_.push_back(reachOnScreen(*data.leadsTo));
    followTargets();
}

void TutorialView::ResetSkipButtonPosition(bool left) {
    goSkipBtn->setAnchor({left ? 0.f : 1.f, 0});
    // The offset is mirrored with the side: -76 from the right edge becomes 76 from the left.
    goSkipBtn->setPosition(initialGoSkipPoss * Vec2{left ? -1.f : 1.f, 1});
    OnSkipBtnPossChange();
}

// Along the lower edge: what lies there in the dark is still to be seen. Buttons that beat may touch it: it doesn't
// jump to and fro.
void TutorialView::keepSkipOffButtons() {
    const Rect now = areaOf(*goSkipBtn), safe = Screen::safeArea();
    // The strip is only as high as the button, so it can move sideways but not up.
    const Rect edge{{safe.corner.x, now.corner.y}, {safe.size.x, now.size.y}};
    std::vector<Rect> taken = withinReach(node());
    for (Rect& thing : taken) {  // rims may touch
        // These are totals for both sides: a thing of 100 x 50 counts as 84 x 40.
        const Vec2 rims{std::min(16.f, .2f * thing.size.x), std::min(16.f, .2f * thing.size.y)};
        thing = Rect::around(thing.middle(), thing.size - rims);
    }
    if (covered(now, taken) > .05f * now.size.x * now.size.y)
        goSkipBtn->setWorldPosition(freePlace(now, edge, taken).middle());
}

void TutorialView::showMessage() {
    goMsg->setActive(data.showMsg);
    goTapToContinue->setActive(data.showMsg && data.showTapToContinue);
    if (!data.showMsg) return;
    textMsgLocalize->set(words(data.msgTerm));
    goMsg->setSize(data.transformMsgScale);
    goMsg->setWorldPosition((data.transformMsgTarget ? reachOnScreen(*data.transformMsgTarget).middle() : Vec2{}) +
                            data.msgOffset);
    goChef->setActive(data.isShowChef);
    auto& chef = goChef->need<MaskAnimationHandle>();
    data.isChefSorry ? chef.PlaySadAnimation() : chef.PlayRandomAnimation();
    // A tween left from the step before would go on changing the scale set here.
    tween::stopAll(*goMsg);
    goMsg->setScale(data.hasScale ? data.scaleValue : Vec2{.8f, .2f});
    tween::scale(*goMsg, data.scaleValue, animTime / 2).ease(scaleCurve).real();
    kitchen::play("LessonWords");
}

Routine TutorialView::enableCircle() {
    // SetView starts this before followTargets has laid the circle; after the wait, listeners find
    // it in place.
    co_await nextFrame();
    onCircleButtonEnable(true);
}

// ------------------------------------------------------------------ Where it stands

// Popups settle and windows change their size while a step waits.
void TutorialView::followTargets() {
    constexpr float fading = 1.22f;  // of the light, beyond the ring
    // Without a target the last lit area stays, so ring and circle keep their place.
    if (data.transformCircleTarget) lit_ = reachOnScreen(*data.transformCircleTarget);
    const Rect ring = ringAround(lit_, data.circleScale);
    const Rect circle{ring.corner + data.circleOffset, ring.size};
    lay(*goCircleRing, ring);
    lay(*goCircle, circle);
    if (auto& order = data.transformSecondaryCircleTarget)
        lay(*goSecondaryCircle, ringAround(orderOnScreen(*order), data.secondaryCircleScale));

    std::vector<Rect> lights, asked;
    // The circle comes first and keeps its whole hole; the order's light is cut where they meet.
    for (auto& round : {goCircle, goSecondaryCircle})
        if (round->activeSelf()) lights.push_back(Rect::around(round->worldPosition(), round->size() * fading));
    imageBg->open(lights);
    // Only the bare target is opened to the finger, not the whole circle. For a target below a
    // Screen the blocker stays closed.
    bool inKitchen = data.showCircle && data.transformCircleTarget && !data.transformCircleTarget->above<Screen>();
    imageRayCastBlocker->open(inKitchen ? std::vector{lit_} : std::vector<Rect>{});

    for (auto& round : {goCircle, goCircleRing, goSecondaryCircle})
        if (round->activeSelf()) asked.push_back(areaOf(*round));
    if (goHand->node().activeSelf()) asked.push_back(goHand->covered());
    // The button changes sides when something covers it, and is added to the list only afterwards,
    // so the message avoids its new place.
    if (std::ranges::any_of(asked, [this](auto& area) { return meet(area, areaOf(*goSkipBtn)); }))
        ResetSkipButtonPosition(goSkipBtn->anchorLow().x > 0);
    if (goSkipBtn->activeSelf()) asked.push_back(areaOf(*goSkipBtn));
    if (data.showMsg) keepMessageOff(asked);
}

Rect TutorialView::messageArea() const {
    constexpr float hat = 60, badge = 16;  // reach so far above and below the box
    Rect box = Rect::around(goMsg->worldPosition(), goMsg->size() * data.scaleValue);
    return {box.corner - Vec2{0, badge}, box.size + Vec2{0, hat + badge}};
}

// Guests, their orders and the buttons in the dark stay in sight too, where there is room.
void TutorialView::keepMessageOff(const std::vector<Rect>& asked) {
    std::vector<Rect> taken = asked;
    taken.insert(taken.end(), keptClear_.begin(), keptClear_.end());
    const Rect now = messageArea(), safe = Screen::safeArea();
    const Rect room = Rect::around(safe.middle(), safe.size - Vec2{16, 16});
    Rect free = freePlace(now, room, taken);
    // Second try: if sparing everything would put the message on what the step needs, only that is
    // spared.
    if (covered(free, asked) > 0) free = freePlace(now, room, asked);
    // Moved by the difference of corners, because the area includes hat and badge and isn't
    // centred on the box.
    goMsg->setWorldPosition(goMsg->worldPosition() + free.corner - now.corner);
}

// ------------------------------------------------------------------ Touches

// The circle takes no touch itself, which is for the thing in it. A tap counts where it began: a plate that it has sent
// off takes the circle along. The tap that ended the step before doesn't count.
void TutorialView::onFrame() {
    if (Input::pressedNow())
        tapBegan_ = frameCount() > shownIn_ + 1 && goCircle->active() && areaOf(*goCircle).contains(Input::cameAt());
    // The mark is cleared before the action runs, as that may show the next step. Where the finger
    // is lifted doesn't matter.
    if (Input::releasedNow() && std::exchange(tapBegan_, false)) OnCircleClick();
}

// A copy: most of them show the view anew.
static void call(std::function<void()> action) {
    if (action) action();
}
void TutorialView::OnCircleClick() { call(actionClick); }
void TutorialView::OnSkipClick() { call(skipClick); }
void TutorialView::OnScreenClick() { call(screenClick); }
