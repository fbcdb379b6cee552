/*
 * Builds the small parts of which panels with rewards are made: rewards with their amounts, bars,
 * countdowns, buttons, light and confetti. The builders hang nodes under a given parent, and many
 * return the new part for further changes. What must go on after building is done by components on
 * the node itself: one repeats a callback to keep words up to date, one clips light to its panel,
 * one lets a node swell and shrink.
 */
#include "shell/rewards/widgets.h"

#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/time_words.h"
#include "platform/draw/soft_clip.h"
#include "platform/scene/clip.h"
#include "shell/hud/map_marks.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_bubble.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/widgets/free_place.h"

namespace {

// Repeats a callback on enabling, with every second, when rewards change and when the app regains
// focus. The callback must therefore bear being called at any moment and any number of times.
class Fresh : public Component {
  public:
    explicit Fresh(std::function<void()> show) : show_(std::move(show)) {}
    void onEnable() override {
        listening_.add(rewardsChanged, [self = Ref(this)] {
            if (self) self->show_();
        });
        run(everySecond());
    }
    // Undoes the subscription of `onEnable`; without it, each new showing would add one more
    // listener.
    void onDisable() override { listening_.clear(); }
    void onFocus(bool focused) override {  // hours may have passed
        if (focused && node().active()) show_();
    }

  private:
    Routine everySecond() {
        // Shows first and waits afterwards, so nothing stale is seen for the first second. The
        // wait is measured anew each round, which keeps the clocks in step with the second.
        for (;; co_await realSeconds(untilNextSecond())) show_();
    }
    std::function<void()> show_;
    Subscriptions listening_;
};

// Light stays on the panel or picture it falls on: it fades before their rims, and never crosses them.
class StaysOnItsPaper : public Component {
  public:
    void onShow(Appearance& look) override {
        const Node* paper = node().parent();
        // Climbs to the nearest ancestor that draws something and is named "Panel" or "Scene".
        // Renaming such a node frees the light from its edges, as without a paper the clip stays
        // as it was.
        while (paper && !(paper->get<Graphic>() && (paper->name == "Panel" || paper->name == "Scene")))
            paper = paper->parent();
        if (!paper) return;
        constexpr float rim = 18, fading = 30;
        const Affine place = look.toScreen * paper->world();
        auto without = [&](float edge) {
            // The edge comes off on both sides, hence twice. A paper of 400 by 300 lets light
            // reach 364 by 264, and the fading starts outside the inner 304 by 204.
            return place.around(Rect::around(paper->rect().middle(), paper->size() - Vec2{edge, edge} * 2));
        };
        look.clip = look.clip.common(without(rim));
        softenClip(look.clip, look.clip.common(without(rim + fading)));
    }
};

// Only while it is shown.
class Breathing : public Component {
  public:
    void onEnable() override { breath_ = tween::scale(node(), 1.08f, .7f).ease(Ease::sineInOut).loop(-1, true).real(); }
    void onDisable() override {
        // The tween may stop at any size up to 1.08, so the scale is put back for the next
        // showing. A node with another scale of its own would lose it here.
        breath_.stop();
        node().setScale(1);
    }

  private:
    Tween breath_;
};

}  // namespace

void keepFresh(Node& node, std::function<void()> show) { node.attach<Fresh>(std::move(show)); }

// A popup counts as closing as soon as it is no longer on, even while its nodes still exist.
// Outside a popup only a doomed node does.
bool isClosing(const Node& node) {
    auto* popup = node.above<PopOpenCloseAnim>();
    return node.doomed() || (popup && !popup->isPopupOn);
}

// ------------------------------------------------------------------ Rewards

std::string amountText(const RewardDataType& reward) { return amountText(reward.rewardType, reward.granted()); }
std::string amountText(RewardType type, int amount) {
    if (RewardDataType::IsInifiniteType(type) || type == RewardType::InfiniteHeartTime) return minutesText(amount);
    // 10000 becomes "10K", while 12500 and 9000 are written out, so that shortening never hides a
    // remainder.
    return amount >= 10000 && amount % 1000 == 0 ? std::to_string(amount / 1000) + "K" : std::to_string(amount);
}

Node& addReward(Node& parent, const RewardDataType& reward, Vec2 at, float size) {
    Picture& picture =
        addPicture(parent, RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType), at, {size, size});
    picture.keepShape = true;
    Node& node = picture.node();
    node.name = "Reward";
    if (reward.IsInifiniteType()) addPicture(node, "art/ui/boosters/over_endless", {}, {size, size});
    addAmount(node, amountText(reward));
    return node;
}

Label& addAmount(Node& picture, std::string text) {
    const Vec2 size = picture.size();
    // A picture 100 high gets type of 35; one of 40 is raised from 14 to 20, and one of 200 held
    // at 44.
    TextStyle type = style::amount(std::clamp(size.y * .35f, 20.f, 44.f));
    type.wrap = false;
    // For the picture of 100 the label's middle lies at -64 and its top at -39.5, so it overlaps
    // the picture's lower edge a little.
    return addLabel(picture, std::move(text), type, {0, -size.y / 2 - type.size * .4f},
                    {size.x * 1.5f, type.size * 1.4f});
}

Node& addRewardInLine(Node& parent, const RewardDataType& reward, Vec2 at, float size) {
    const std::string text = amountText(reward);
    const TextStyle type = style::amount(size * .85f);
    // With a size of 40 and words 56 wide the line is 100 long: the picture takes -50 to -10 and
    // the words -6 to 50, which leaves the gap of 4.
    const float words = measureText(text, type).x, length = size + 4 + words;
    Node& line = parent.add("Reward", at, {length, size});
    addPicture(line, RewardSpritesData::get().GetSpriteFromRewardType(reward.rewardType), {(size - length) / 2, 0},
               {size, size})
        .keepShape = true;
    addLabel(line, text, type, {(length - words) / 2, 1}, {words + 10, size * 1.2f});
    return line;
}

Node& addRewards(Node& parent, const Rewards& rewards, Vec2 at, float size) {
    if (rewards.size() == 1) return addReward(parent, rewards.front(), at, size);
    Node& parcel = addPicture(parent, "art/rewards/parcel", at - Vec2{0, size * .1f}, Vec2{size, size} * 1.25f).node();
    parcel.name = "Parcel";
    // The handler keeps its own copy of the rewards, as the caller's list may be gone by the time
    // of the tap.
    makeTappable(parcel,
                 [&parcel, rewards] { RewardPopController::ViewRewardsInfo(rewards, parcel, CommonRewardPop::Top); });
    return parcel;
}

// ------------------------------------------------------------------ Bars, clocks and buttons

void ProgressBar::show(int reached, int target) const {
    // `target` is the divisor and has to be above zero. Only the words are held at the target
    // here: 7 of 5 is written as 5 of 5.
    fill->setFillAmount(float(reached) / float(target));
    count->set(outOfText(std::min(reached, target), target));
}

ProgressBar addProgress(Node& parent, const char* colour, Vec2 at, float width) {
    Picture& fill = addBar(parent, colour, at, width);
    return {fill, addLabel(*fill.node().parent(), {}, style::heading(18), {0, 1}, {width - 16, 26})};
}

Node& addCountdown(Node& parent, Vec2 at, float width, std::function<std::string()> text) {
    Node& pill = addFrame(parent, "pill", at, {width, 40});
    pill.name = "Countdown";
    pill.attach<KeptClear>();
    // On a pill 200 wide the clock spans -104 to -64, jutting out by 4, and the label starts at
    // -61, just clear of it.
    addIcon(pill, "clock", {16 - width / 2, 0}, 40);
    TextStyle type = style::heading(19);
    type.wrap = false;
    Label& label = addLabel(pill, {}, type, {15, 1}, {width - 48, 30});
    // The label is built empty and gets its words from here. It may be held by reference because
    // it lives on the pill that carries the callback.
    keepFresh(pill, [&label, text = std::move(text)] { label.set(text()); });
    return pill;
}

Node& addDot(Node& parent, Vec2 at) {
    Node& dot = addPicture(parent, "art/rewards/dot", at, {30, 30}).node();
    dot.name = parent.name + "Waits";
    return dot;
}

Node& addRays(Node& parent, Vec2 at, float size) {
    Node& rays = addPicture(parent, "art/ui/big/rays", at, {size, size}).node();
    rays.attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    rays.attach<StaysOnItsPaper>();
    // They shine behind all words, and on a panel behind its title.
    auto hasWords = [](const Node* part) { return part->name == "Ribbon" || part->get<Label>(); };
    const auto first = std::ranges::find_if(parent.children(), hasWords);
    // Taking the index of the first child with words puts the rays right behind it. If there is
    // none, they stay where they were added.
    if (first != parent.children().end()) rays.setSiblingIndex((*first)->siblingIndex());
    return rays;
}

Button& addAction(Node& parent, const char* name, const std::string& text, const char* colour, Vec2 at, Vec2 size,
                  std::function<void(Button&)> act, const char* icon) {
    Button& button = addButton(parent, text, colour, at, size, icon);
    button.node().name = name;
    button.clicked.add([&button, act = std::move(act)] { act(button); });
    return button;
}

Node& addPlateButton(Node& row, std::string name, std::string picture, std::function<void(Node&)> act) {
    Node& button = row.add(std::move(name));
    addMapSign(button, std::move(picture)).picture->node().name = "Emblem";
    makeTappable(button, [&button, act] { act(button); });
    // `showClosed` looks up this group and the child named "Lock", so both have to stay on the
    // button.
    button.attach<Group>();
    Node& lock = addIcon(button, "lock", MapSign::corner, 24).node();
    lock.name = "Lock";
    lock.setActive(false);
    return button;
}

// Changes only the look. The tap handler stays attached, so `act` must itself decide what a closed
// button does.
void showClosed(Node& plateButton, bool closed) {
    plateButton.need<Group>().grey = closed;
    plateButton.need<Group>().alpha = closed ? .6f : 1;
    plateButton.at("Lock").setActive(closed);
}

void makeTappable(Node& node, std::function<void()> act) {
    node.attach<TouchArea>();
    node.attach<Button>().clicked.add(std::move(act));
}

// ------------------------------------------------------------------ Small delights

void breathe(Node& node) { node.attach<Breathing>(); }

void burst(Node& parent, const char* effect, Vec2 at) {
    // A node of its own, so that the effect can be cleared away after 4 seconds without touching
    // the parent.
    Node& place = parent.add("Burst", at);
    place.attach<Particles>(effect);
    place.destroyAfter(4);
}

void celebrate(Node& panel) {
    Node& sky = panel.parent()->add("Confetti", panel.position() + Vec2{0, panel.size().y / 2 - 40});
    // The confetti is the panel's sibling and takes its index, which puts it behind the panel. It
    // starts 40 below the upper edge and so comes out from behind it.
    sky.setSiblingIndex(panel.siblingIndex());
    sky.destroyAfter(4);
    // On a panel 600 wide the three bursts stand at -210, 0 and 210.
    for (float side : {-.35f, 0.f, .35f}) burst(sky, "confetti", {side * panel.size().x, 0});
    if (Node* scene = panel.find("Scene")) {
        Node& behind = scene->add("Confetti", {0, scene->size().y / 2 - 60});
        // At the back of the scene's children, so that the figures in it stand in front of the
        // confetti.
        behind.toBack();
        behind.destroyAfter(4);
        burst(behind, "confetti");
    }
}

void playSound(const char* name) {
    if (auto& sound = SoundManager::instance) sound->PlayGameplayAudios(name, 1, ApplyMultiFilters::DontApplyAnyFilter);
}
