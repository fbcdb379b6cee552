/*
 * Builds the popups of contests and the parts that stand on them. ContestPopup::open clears the
 * body and returns a fresh panel, which the other functions then fill; to show a new state, a
 * caller opens it again. Pictures and countdown come from the event that is passed in, so the same
 * code serves different themes. The flag aside_ links stepAside, close and comeBack while
 * something else is shown in the popup's place.
 */
#include "team_events/contest/board.h"

#include "core/text_sound/localised_text.h"
#include "events/start_check.h"
#include "shell/rewards/widgets.h"
#include "team_events/contest/standings.h"

// On a board 1040 wide, a scene of 322 reaches from -493 to -171, and a list of 645 from -165.5 to
// 479.5. The list hangs from top: at a height of 489 its middle is at 246 - 244.5 - 6 = -4.5.
static constexpr float top = 246, sceneX = -332, listX = 157;

ContestPopup& ContestPopup::add(Node& parent, const std::string& name, std::function<void()> close) {
    auto& popup = parent.add(name).attach<ContestPopup>();
    popup.IsAutoClose = false;
    buildPopup(popup, std::move(close));
    return popup;
}

Node& ContestPopup::open(EventStartCheck& event, Vec2 size, std::function<void()> showHint) {
    const std::string& name = event.eventTimer->EventName;
    // Whatever the last opening put here is gone after this, so no reference to its nodes may be
    // kept. A popup that is already open is refilled without being opened again.
    MyPanel->destroyChildren();
    if (!isPopupOn) OpenPanel();
    Node& panel = addPanel(*MyPanel, words(name), event.look.colour, size, BackCloseEvent);
    Button& info = addButton(panel, {}, "blue", {22 - size.x / 2, size.y / 2 - 22}, {56, 56}, "info");
    info.node().name = "ContestHint";
    info.node().attach<FadesBehind>(1);
    // The event is held by reference and has to outlive the button.
    info.clicked.add(showHint ? std::move(showHint) : [&event] { event.showHint(); });
    return panel;
}

void ContestPopup::close() {
    // Forgetting aside_ here is what keeps a popup closed in the meantime from coming back.
    aside_ = false;
    if (isPopupOn) ClosePanel();
}

void ContestPopup::stepAside() {
    close();
    // Only after close, which clears the flag; the other way round, comeBack would do nothing.
    aside_ = true;
}

void ContestPopup::comeBack() {
    // The flag is cleared as it is read, so a second call has no effect. OpenPanel shows the old
    // body again, while insteadOfComingBack lets the owner do something else, such as build a new
    // one.
    if (std::exchange(aside_, false)) insteadOfComingBack ? insteadOfComingBack() : OpenPanel();
}

// ------------------------------------------------------------------ The board

Vec2 standingsAt(Vec2 listSize) { return {listX, top - listSize.y / 2 - (listSize.y > 500 ? 0 : 6)}; }

Node& addScene(Node& panel, EventStartCheck& event, bool over) {
    Node& scene = addBackdrop(panel, event.eventTimer->path("scene"), {sceneX, -4}, {322, 492});
    scene.name = "Scene";
    Label& countdown = addCountdown(panel, {sceneX, -264});
    over ? countdown.set(words("Finished")) : event.eventTimer->showCountdownOn(countdown);
    return scene;
}

Node& addClimber(Node& scene, EventStartCheck& event, const LBUserDetail& player, float from, float to) {
    // Share 0 is at -62, share 1 at 84 and one half at 11.
    auto height = [](float share) { return lerp(-62, 84, share); };
    Node& climber = scene.add("Climber", {-34, height(from)});
    // The outer node rises and the inner one sways, so the stars, which burst on the outer one,
    // aren't tilted.
    Node& swaying = climber.add("Swaying");
    swaying.setRotation(-3);
    tween::rotate(swaying, 3, 1.6f).ease(Ease::sineInOut).loop(-1, true).real();
    addPicture(swaying, event.eventTimer->path("climber"), {});
    addPortrait(swaying, player, {}, 62).attach<Group>().touchable = false;
    // Only for a real rise, and after the same half second as the movement below, so the stars
    // come as it sets off.
    if (to > from) tween::wait(.5f).real().with(climber).done([&climber] { burst(climber, "stars"); });
    tween::moveY(climber, height(to), 1.2f).ease(Ease::sineInOut).delay(.5f).real();
    return climber;
}

void addGoalPrize(Node& scene, const Rewards& prize, Vec2 at, bool earned) {
    Node& pedestal = scene.add(earned ? "YourPrize" : "Goal", at);
    if (earned) addRays(pedestal, {}, 150);
    addPrize(pedestal, prize, {}, 76);
    if (earned)
        breathe(pedestal);
    else
        pedestal.attach<Group>().grey = true;
}

void addRosette(Node& parent, const std::string& place, Vec2 at) {
    Node& rosette = addPicture(parent, "events/contests/rosette", at).node();
    addLabel(rosette, place, style::heading(28), {0, 13}, {50, 38}).node().name = "YourPlace";
}

Label& addCaption(Node& scene, const std::string& text) {
    Node& card = addFrame(scene, "card_cream", {0, -194}, {298, 78});
    return addLabel(card, text, style::body(20), {0, 3}, {272, 60});
}

std::string captionWhenOver(bool owed) {
    return owed ? words("You Can Collect your reward!") : words("Previous event record!");
}

Button& addClaimButton(Node& panel, const Rewards& owed, std::function<void()> act) {
    Node& place = panel.add("Claim", {listX, -216});
    breathe(place);
    // May run only once in a call, because it moves act away; each of the two paths below uses it
    // once. Alone, the button stands in the middle; beside a prize it makes room at 74.
    auto add = [&](const std::string& text, float x) -> Button& {
        return addAction(place, "ClaimPrize", text, "green", {x, 0}, {248, 80},
                         [act = std::move(act)](Button&) { act(); });
    };
    if (owed.empty()) return add(words("Continue"), 0);
    addRays(place, {-124, 2}, 220);
    addPrize(place, owed, {-124, 2}, 112);
    return add(words("Claim"), 74);
}

// ------------------------------------------------------------------ The invitation

Node& addGiftHeart(Node& parent, Vec2 at, float size) {
    Node& heart = addReward(parent, {RewardType::InfiniteHeartTime, giftMinutes}, at, size);
    heart.name = "Gift";
    return heart;
}

void addInvitation(Node& panel, EventStartCheck& event, Invitation invitation) {
    Node& banner = addBackdrop(panel, event.eventTimer->path("banner"), {0, 98});
    if (!invitation.place.empty()) addRosette(banner, invitation.place, {216, -40});
    event.eventTimer->showCountdownOn(addCountdown(panel, {0, -16}));
    addLabel(panel, invitation.text, style::body(24), {0, -100}, {430, 96});
    Button& join =
        addAction(panel, "Join", invitation.button, "green", {0, -201}, {260, 80}, std::move(invitation.act));
    // The gift is a child of the button and so moves with it.
    if (invitation.gift)
        addRewardInLine(join.node(), {RewardType::InfiniteHeartTime, giftMinutes}, {200, 12}, 34).name = "Gift";
}
