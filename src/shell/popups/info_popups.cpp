/*
 * Places and runs the speech bubble beside a thing, and the hint over the whole screen. The three
 * OnShowPopUpInformation calls end in show(), which measures the content, lets showBeside choose a
 * side and pop the bubble up, and then starts the countdown that closes it. isIn tells whether the
 * bubble is up; HidePopUp clears it before popOut shrinks the bubble away. A hint goes from
 * ShowHint to CloseHint, which does nothing until the opening has run to its end and set
 * waitForClose.
 */
#include "shell/popups/info_popups.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"
#include "shell/popups/calendar_button.h"
#include "shell/popups/popup.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"

// ------------------------------------------------------------------ The bubble

void InfoBubble::onWake() { mainParent->setActive(false); }

// Where a node is on the screen, in units around its middle.
static Vec2 onScreen(const Node& thing) {
    // Below a Screen, world coordinates already are screen units; those of other things have to be
    // converted.
    Vec2 middle = thing.toWorld(thing.rect().middle());
    return thing.above<Screen>() ? middle : Screen::fromWorld(middle);
}

// Its place on the screen, with the words that belong to it.
static Rect withItsWords(const Node& thing) {
    Rect area = Rect::around(onScreen(thing), thing.size());
    // The extent of the written text counts, not the size of the label's node. Empty labels add
    // nothing.
    for (Label* words : thing.allBelow<Label>())
        if (!words->text().empty()) area = enclosing(area, Rect::around(onScreen(words->node()), words->textSize()));
    return area;
}

namespace {

struct Beside {
    Vec2 side, edge;  // of the thing, and where the bubble begins
    Rect place{};
    float cost = 0;
};

}  // namespace

static constexpr float tail = 18;  // from the thing to the bubble

// Moved along the thing's edge to where it covers least of what can be tapped or is kept clear, as far as its pointer
// still meets it.
static Beside placeOn(Vec2 side, const Rect& told, Vec2 at, Vec2 size, const Node& bubble) {
    constexpr float corner = 36, unseen = 100;
    const Rect safe = Screen::safeArea();
    // The side is one step along one axis, with y upwards: right and up start from the far end of
    // the thing, left and down from its corner.
    const Vec2 far = side.x + side.y > 0 ? told.end() : told.corner;
    const Vec2 edge = (side.x == 0 ? Vec2{at.x, far.y} : Vec2{far.x, at.y}) + side * tail;
    const Rect wanted = Rect::around(edge + Vec2{side.x * size.x, side.y * size.y} / 2, size);
    Rect room = wanted;
    float Vec2::* along = side.x == 0 ? &Vec2::x : &Vec2::y;
    // The pointer should meet the bubble at least 36 from its ends: for a thing at x = 0, a bubble
    // 200 wide may lie anywhere between -164 and 164. The safe area comes first: for a thing at x
    // = 300 and a safe area ending at 320, high is 320 and the room begins at 120, just long
    // enough for the bubble, whose end is then only 20 from the pointer.
    const float length = size.*along, high = std::min(safe.end().*along, edge.*along + length - corner);
    room.corner.*along = std::max(safe.corner.*along, std::min(edge.*along - length + corner, high - length));
    room.size.*along = high - room.corner.*along;
    const Rect place = freePlace(wanted, room, withinReach(bubble));
    // The part of the bubble outside the safe area. A square unit of it costs as much as 100 that
    // cover something kept clear.
    const float cut = size.x * size.y - covered(place, {safe});
    return {side, edge, place, covered(place, markedClear(bubble)) + unseen * cut};
}

// On the wanted side, unless another one covers much less of what is kept clear.
static Beside besideThing(const Node& bubble, Vec2 wanted, const Rect& told, Vec2 at, Vec2 size) {
    constexpr float worthTurning = 2500;
    Beside best = placeOn(wanted, told, at, size, bubble);
    // A head start for the wanted side. If it costs 3000, it counts as 500: another side at 600
    // loses to it, one at 400 wins.
    best.cost -= worthTurning;
    const Vec2 across{wanted.y, wanted.x};
    for (Vec2 side : {-wanted, across, -across})
        if (const Beside other = placeOn(side, told, at, size, bubble); other.cost < best.cost) best = other;
    return best;
}

void InfoBubble::showBeside(const Node& thing, InfoPopUpLayoutType layout, Vec2 contentSize) {
    const Vec2 size = contentSize + popUpContentOffset, at = onScreen(thing);
    const bool above = layout == InfoPopUpLayoutType::HORIZONTAL;
    // HORIZONTAL puts the bubble above a thing in the lower half of the screen and below any
    // other; VERTICAL does the same with right and left.
    const Vec2 wanted = above ? Vec2{0, at.y < 0 ? 1.f : -1.f} : Vec2{at.x < 0 ? 1.f : -1.f, 0};
    const Rect told = withItsWords(thing);
    const Beside beside = besideThing(*mainParent, wanted, told, at, size);
    // The parts hang below mainParent, which stands on the middle of the thing, so their places
    // are relative to that. It also makes the bubble grow out of the thing when mainParent is
    // scaled.
    const Vec2 side = beside.side, place = beside.place.middle() - at;
    isIn = true;
    mainParent->setActive(true);
    mainParent->setPosition(at);
    popUpBGImage->setPosition(place);
    popUpBGImage->setSize(size);
    popUpBGImage->need<Explains>().thing = told;
    contentParent->setPosition(place);
    // The bubble's edge is 18 from the thing, so this puts the tail 2 from it.
    ArrowImageFollow->setPosition(beside.edge - side * (tail - 2) - at);
    // Gives 0 for a bubble above the thing, 180 below it, -90 to its right and 90 to its left.
    ArrowImageFollow->setRotation(side.x == 0 ? 90 - side.y * 90 : -side.x * 90);

    popping_.stop();
    mainParent->setScale(0);
    popping_ = sequence().append(tween::scale(*mainParent, 1.1f, .2f)).append(tween::scale(*mainParent, 1, .2f));
}

void InfoBubble::popOut() {
    popping_.stop();
    popping_ = sequence().append(tween::scale(*mainParent, 0, .2f));
    popping_.done([this] {
        if (!isIn) mainParent->setActive(false);
    });
}

// ------------------------------------------------------------------ Words and rewards

void RewardInfoPopUp::onWake() {
    InfoBubble::onWake();
    // Going back hides the bubble only while the countdown runs: not while it pops up, and not
    // when it has been told to stay.
    listening_.add(Input::back(), [this] {
        if (closing_.running()) HidePopUp();
    });
}

void RewardInfoPopUp::OnShowPopUpInformation(std::string message, const std::vector<RewardDataType>& rewards,
                                             const Node& thing, InfoPopUpLayoutType layout,
                                             const InfoMessageTheme& theme, std::string_view icon) {
    // Has to come before show(), which measures the words in this style.
    SetTheme(theme);
    show(std::move(message), icon, rewards, thing, layout);
}
void RewardInfoPopUp::OnShowPopUpInformation(std::string message, const Node& thing, InfoPopUpLayoutType layout,
                                             const InfoMessageTheme& theme, bool closesOnTouch, std::string_view icon) {
    SetTheme(theme);
    show(std::move(message), icon, {}, thing, layout);
    // Has to come after show(), which resets it.
    closesOnTouch_ = closesOnTouch;
}
void RewardInfoPopUp::OnShowPopUpInformation(const std::vector<RewardDataType>& rewards, const Node& thing,
                                             InfoPopUpLayoutType layout) {
    show("", "", rewards, thing, layout);
}

void RewardInfoPopUp::SetTheme(const InfoMessageTheme& theme) {
    TextStyle& style = informationText->style;
    style.color = theme.textColor;
    style.size = float(theme.textSize);
    style.outline = theme.isUseOutline ? theme.outlineColor : Color{0, 0, 0, 0};
}

void RewardInfoPopUp::show(std::string message, std::string_view icon, const std::vector<RewardDataType>& rewards,
                           const Node& thing, InfoPopUpLayoutType layout) {
    closing_.stop();
    closesOnTouch_ = stays_ = false;
    panel_ = thing.parent();
    if (size_t place = message.find("{0}"); place != message.npos)
        message.replace(place, 3, "<size=150%><icon=" + std::string(icon) + "></size>");
    informationText->set(message);
    Vec2 words = measureText(message, informationText->style);
    // Words wider than 320 are measured again, wrapped at that width.
    if (words.x > 320) words = measureText(message, informationText->style, 320);
    if (message.empty()) words = {};
    Vec2 shown = showRewards(rewards);
    informationText->node().setSize(words + Vec2{2, 2});
    // Words on top, rewards below, centred together: with words 40 high and rewards 80 high, the
    // words are centred at 40 and fill 20 to 60, the rewards are centred at -20 and fill -60 to
    // 20.
    informationText->node().setPosition({0, shown.y / 2});
    rewardsContentParent->setPosition({0, -words.y / 2});
    showBeside(thing, layout, {std::max(words.x, shown.x), words.y + shown.y});
    popping_.done([this] {
        if (!stays_) closing_ = run(closeSoon());
    });
}

// Call it after show(), which resets the flag, and before the popping up ends 0.4 s later, when
// the flag is read. It doesn't stop a countdown that already runs.
void RewardInfoPopUp::stay() { stays_ = true; }

// In rows, with a "+" between neighbours. Returns the room they take.
Vec2 RewardInfoPopUp::showRewards(const std::vector<RewardDataType>& rewards) {
    const Vec2 cell{84, 80};
    rewardsContentParent->destroyChildren();
    // With 5 rewards and at most 4 in a row there are 2 rows, and inRow is (5 + 1) / 2 = 3, so
    // they stand as 3 and 2, not as 4 and 1. The second row is centred by itself, at x = -42 and
    // 42. Without rewards both are 0, and the loop that divides by inRow never runs.
    const int count = int(rewards.size()), rows = (count + maxItemCountInRow - 1) / maxItemCountInRow;
    const int inRow = rows ? (count + rows - 1) / rows : 0;  // no row is much shorter than the others
    for (int i = 0; i < count; ++i) {
        int row = i / inRow, column = i % inRow;
        int columns = std::min(inRow, count - row * inRow);
        Vec2 at{(column - (columns - 1) / 2.f) * cell.x, ((rows - 1) / 2.f - row) * cell.y};
        Node& parent = *rewardsContentParent;
        addReward(parent, rewards[i], at + Vec2{0, 9}, 56);
        if (column > 0) addLabel(parent, "+", style::amount(24), at - Vec2{cell.x / 2, -9}, {24, 30});
    }
    return {inRow * cell.x, rows * cell.y};
}

void RewardInfoPopUp::HidePopUp() {
    if (!isIn) return;
    isIn = false;
    closing_.stop();
    popOut();
}

Routine RewardInfoPopUp::closeSoon() {
    // Two seconds of game time, or less if there is a touch. This starts only after the popping
    // up, so an earlier touch isn't seen here.
    for (float left = 2; left > 0 && !Input::down(); left -= gameDelta()) co_await nextFrame();
    HidePopUp();
}

void RewardInfoPopUp::onFrame() {
    // With closesOnTouch_ a touch also ends a bubble that is still popping up or has been told to
    // stay. The same goes for a panel that is destroyed or switched off.
    if (isIn && ((closesOnTouch_ && Input::down()) || !panel_ || !panel_->active())) HidePopUp();
}

// ------------------------------------------------------------------ The hint over the whole screen

void HintInfo::onWake() {
    // The places have to be taken before slideIn first moves the pieces, as each showing slides
    // them back to these.
    auto place = [](const Ref<Node>& corner) { return corner ? corner->position() : Vec2{}; };
    topLeftObjPos = place(topLeftObj);
    topRightObjPos = place(topRightObj);
    bottomLeftObjPos = place(bottomLeftObj);
    bottomRightObjPos = place(bottomRightObj);
}

void HintInfo::ShowHint(bool withCalendar) {
    GameUtilities::HideBannerAD(&node());
    if (!otherPopup) otherPopup = node().get<OtherPopup>();
    // An OtherPopup that the node already has keeps its own BackCloseEvent; only one attached here
    // is told to call CloseHint.
    if (!otherPopup) {
        otherPopup = node().attach<OtherPopup>();
        otherPopup->BackCloseEvent = [this] { CloseHint(); };
    }
    playEffect(&SoundManager::SMALL_POPUP_IN);
    waitForClose = false;
    node().setActive(true);
    node().setPosition({});
    hintParent->setActive(true);
    if (OnOpenEvent) OnOpenEvent();

    blackBg->color.a = 0;
    Sequence opening = sequence();
    opening.append(tween::fade(blackBg->node(), blackBGFadeMax, fadeSeconds));
    // The slides are inserted at time 0, so they run alongside the fade and not after it.
    bringContentIn(opening);
    opening.real().with(node()).done([this] { waitForClose = true; });  // over a level, time stands still

    otherPopup->AddThisPopup();
    if (withCalendar) ActicateEventCalenderBtn();
}

void HintInfo::bringContentIn(Sequence& opening) {
    slideIn(opening, topLeftObj, topLeftObjPos, slideSeconds[0]);
    slideIn(opening, topRightObj, topRightObjPos, slideSeconds[1]);
    slideIn(opening, bottomLeftObj, bottomLeftObjPos, slideSeconds[2]);
    slideIn(opening, bottomRightObj, bottomRightObjPos, slideSeconds[3]);
}

// Comes from the upper or lower edge and floats on there.
void HintInfo::slideIn(Sequence& opening, const Ref<Node>& corner, Vec2 place, float seconds) {
    if (!corner) return;
    float outwards = corner == topLeftObj || corner == topRightObj ? 1 : -1;
    Node& piece = *corner;
    // A float left running would pull the piece away while it slides.
    tween::stopAll(piece);
    // The upper pieces start 200 above their place, the lower ones 200 below it.
    piece.setPosition(place + Vec2{0, outwards * 200});
    // The float is relative, so it may begin only when the piece has arrived. It has no end of its
    // own: CloseHint has to stop it.
    opening.insert(0, tween::move(piece, place, seconds).done([&piece, outwards] {
        tween::move(piece, {0, outwards * 10}, 1).relative().loop(-1, true).real();
    }));
}

void HintInfo::CloseHint() {
    if (!waitForClose) return;
    if (auto& calendar = EventCalenderPopupController::instnace) calendar->DeActivateBtn();
    otherPopup->RemoveThisPopup();
    for (auto* corner : {&topLeftObj, &topRightObj, &bottomLeftObj, &bottomRightObj})
        if (*corner) tween::stopAll(**corner);
    // From here on another call returns at once, even one made by ClosePanelEvents. That one runs
    // before the node is destroyed, so it still finds the hint.
    waitForClose = false;
    hintParent->setActive(false);
    if (ClosePanelEvents) ClosePanelEvents();
    if (WantToDestroy || IsKeyHint) node().destroy();
}

void HintInfo::SetTime(std::string start, std::string end) {
    StartTime = std::move(start);
    EndTime = std::move(end);
    if (auto& calendar = EventCalenderPopupController::instnace) calendar->SetStartAndEndTime(StartTime, EndTime);
}
void HintInfo::ActicateEventCalenderBtn() {
    if (auto& calendar = EventCalenderPopupController::instnace) calendar->ActivateBtn(*this);
}

// ------------------------------------------------------------------ What outlives the scenes

void CommonPanelHandler::onWake() {
    // Only the instance that First holds is kept when scenes change.
    if (instance != this) return;
    Scenes::keep(node());
}
