// How the reward box falls, shakes and opens, and how its rewards jump out.
#include "core/text_sound/sound_manager.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"
#include "solo_events/spare/reward_box.h"

void EventsBoxSkeltetonController::InitializeBox(RewardBoxType type) {
    // Indexed by the value of RewardBoxType, so the order has to follow that enum, and a further
    // type needs a picture here.
    constexpr const char* pictures[] = {"chest",           "delivery_brown", "delivery_red",
                                        "delivery_yellow", "delivery_blue",  "gift"};
    // Kept for OpenBox(), which adds "_open": art/ui/big/gift becomes art/ui/big/gift_open.
    picture_ = std::string("art/ui/big/") + pictures[size_t(type)];
    // Clears tweens, scale and fading left by an earlier showing. It also hides the node, so
    // setActive(true) has to come after it.
    ResetBox();
    node().need<Picture>().set(picture_);
    node().setActive(true);
    node().setPosition({0, 700});
    playEffect(&SoundManager::REDCHEST_BOX_IN);
    // After one second of falling the box breathes between its plain scale and 1.04 by .96. That
    // loop has no end of its own; OpenBox() or ResetBox() stops it.
    tween::moveY(node(), 0, 1).ease(Ease::bounceOut).real().done([this] {
        tween::scale(node(), {1.04f, .96f}, .6f).ease(Ease::sineInOut).loop(-1, true).real();
    });
}

void EventsBoxSkeltetonController::OpenBox() {
    // The idle loop would otherwise fight the squash below over the scale.
    tween::stopAll(node());
    playEffect(&SoundManager::REDCHEST_BOK_BOUNCE);
    // The shake and the squash both last WaitTimeTillBoxOpen, which is also how long the manager's
    // open() waits. The picture thus changes to the open box just as the rewards jump out.
    tween::punchPosition(node(), {14, 0}, WaitTimeTillBoxOpen, 20).real();
    tween::scale(node(), {1.2f, .8f}, WaitTimeTillBoxOpen).ease(Ease::cubicIn).real().done([this] {
        node().need<Picture>().set(picture_ + "_open");
        tween::scale(node(), 1, .5f).ease(Ease::elasticOut).real();
        burst(*node().parent(), "treasure");
        playEffect(&SoundManager::REDCHEST_BOK_OPEN_WITH_SPARKLE);
    });
}

void EventsBoxSkeltetonController::FadeOut() {
    // ResetBox() runs only once the fade has ended. It hides the node and makes it opaque again
    // for the next showing.
    tween::fade(node(), 0, .5f).real().done([this] { ResetBox(); });
}

void EventsBoxSkeltetonController::ResetBox() {
    tween::stopAll(node());
    node().setActive(false);
    node().setScale(1);
    node().need<Picture>().color.a = 1;
}

// ------------------------------------------------------------------ A reward

void EventReward::SetReward(const RewardInfo& reward, Vec2 from) {
    rewardType = reward.rewardType;
    image->set(RewardSpriteController::GetRewardSprite(rewardType));
    text->set(std::to_string(reward.quantity));
    // A tile may still be flying to the bar from an earlier box, and would be carried off from its
    // new place. The tile stays hidden here; GetOutFromBox() shows it.
    tween::stopAll(node());
    node().setPosition(from);
    node().setScale(.5f);
}

void EventReward::GetOutFromBox() {
    node().setActive(true);
    // pos has to be set by now. backOut shoots a little past it and settles.
    tween::move(node(), pos, .5f).ease(Ease::backOut).real();
    tween::scale(node(), 1.5f, .5f).real();
}

void EventReward::ReachAtCollection() {
    // Without a top bar the tiles fly to x 0 at half the visible height. With one, they go to the
    // coins tab whatever their type.
    auto& bar = TopPanelObjects::instance;
    const Vec2 to = bar ? bar->CoinsTab->worldPosition() : Vec2{0, Screen::visible().y / 2};
    tween::scale(node(), .5f, 1).real();
    // Hidden on arrival. The manager's leave() counts on this flight lasting one second.
    tween::moveWorld(node(), to, 1).ease(Ease::backIn).real().done([this] { ResetReward(); });
}

// ------------------------------------------------------------------ What stands where

static void buildRewardBox(Node& node) {
    node.attach<Screen>(screen_order::balances);
    auto& manager = node.attach<EventRewardBoxManager>();
    Node& dark = node.add("Dark");
    dark.stretch();
    dark.attach<Shade>(2);
    manager.blackBG = dark.attach<Plain>(Color::hex(0x1c0f2e));
    // Starts clear, so that the first ShowBlackBG(true) has something to fade in from.
    manager.blackBG->color.a = 0;

    Picture& box = addPicture(node.add("Box", {0, -130}), {}, {}, {220, 220});
    box.keepShape = true;
    box.node().setActive(false);
    manager.box = box.node().attach<EventsBoxSkeltetonController>();
    for (auto& tile : manager.eventRewards) {
        Node& place = node.add("Reward");
        place.setActive(false);
        tile = place.attach<EventReward>();
        tile->image = addPicture(place, {}, {0, 8}, {64, 64});
        tile->image->keepShape = true;
        tile->text = addLabel(place, {}, style::heading(22), {0, -28}, {80, 30});
    }

    // Stretched over the whole root, so a tap anywhere counts. It starts hidden, and the manager
    // shows it only when a tap has a meaning.
    Node& tap = node.add("RewardBoxTap");
    tap.stretch();
    tap.attach<TouchArea>();
    tap.attach<Button>().clicked.add([&manager] { manager.ScreenButtonAction(); });
    tap.need<Button>().shrinks = false;
    manager.prompt = addLabel(tap, {}, style::heading(30), {0, -276}, {500, 44});
    tap.setActive(false);
    manager.screenButton = tap;
}
// Registers the builder under the name that copyTemplate() is given.
static const TemplateDefinition rewardBox{"MiniEvents/RewardBox", buildRewardBox};
