// The frame around the garden, and the moons and hats that fly across it.
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "map/map_camera.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"
#include "shell/widgets/input_switch.h"
#include "shell/widgets/sliding_panels.h"
#include "solo_events/build_up/area.h"
#include "solo_events/build_up/popups.h"
#include "solo_events/build_up/screen.h"
#include "team_cloud/teams/team_manager.h"

// Flies an icon from one place to a node, and takes firstWait plus 1.5 seconds: 2.5 for the moon
// that is collected, 1.5 for the one that pays. The outer node carries the path and the trail, the
// picture inside it the scaling, so the two movements don't disturb each other. Callers await it
// and change their numbers afterwards.
Routine BuildupEventUI::MoveAnimation(const char* icon, Vec2 from, Ref<Node> to, float firstWait) {
    InputPause pause;
    co_await seconds(firstWait);
    const Ref flying = node().add("Flying");
    flying->setOrder(screen_order::balances);
    flying->setWorldPosition(from);
    flying->attach<Particles>("trail");
    const Ref picture = addIcon(*flying, icon, {}, 60).node();
    picture->setScale(0);
    // Growing for .35 and shrinking for .65 seconds adds up to the one second of the jump and of
    // the wait below, so the icon lands at its normal size.
    sequence().append(tween::scale(*picture, 1.7f, .35f).ease(Ease::backOut)).append(tween::scale(*picture, 1, .65f));
    tween::jump(*flying, to->worldPosition(), -40, 1, 1).ease(Ease::cubicIn);
    playSound("BuildUpFlight");
    co_await seconds(1);
    tween::punchScale(*to, -.2f, .2f);
    tween::scale(*picture, 0, .2f);
    burst(*flying, "sparkle");
    playEffect(&SoundManager::COIN_ADD_SPARKLE);
    // Leaves time for the picture to shrink and the sparkle to be seen; both hang on the node that
    // is destroyed next.
    co_await seconds(.5f);
    flying->destroy();
}

// `collected` is the number of the last gift taken, the index starts at 0: with 2, the pictures at
// 0 and 1 get the tick and the others stay gifts. The size is set in both cases, since the two
// icons are drawn at different sizes.
void BuildupEventUI::showGifts(int collected) {
    for (int i = 0; i < BuildupGifts::last; ++i) {
        Picture& gift = *giftImages[size_t(i)];
        gift.set(i < collected ? "art/ui/icons/done" : "art/ui/icons/gift");
        gift.node().setSize(i < collected ? Vec2{40, 40} : Vec2{54, 54});
    }
}

// A last look along the whole garden.
void BuildupEventUI::celebrate() {
    playSound("BuildUpComplete");
    completeSign->setActive(true);
    // Set to nothing before the sequence starts, or the sign would stand there at full size for a
    // moment. It ends at scale 0 again, still active but not to be seen.
    completeSign->setScale(0);
    sequence()
        .append(tween::scale(*completeSign, 1, .4f).ease(Ease::backOut))
        .wait(5)
        .append(tween::scale(*completeSign, 0, .3f).ease(Ease::backIn));
    burst(node(), "confetti");
    MapCamera& camera = *MapCamera::instance;
    // Picks the bound away from the camera's side: from a position of 3 it goes to startBound,
    // from 0 or -3 to endBound.
    camera.ScollToWorldPosition(camera.GetCameraPosition() > 0 ? camera.startBound : camera.endBound, {}, 7);
}

// ------------------------------------------------------------------ What stands where

static Node& addTab(BuildupEventUI& screen, const char* name, Vec2 corner, Vec2 at) {
    Node& tab = screen.node().add(name, at);
    tab.setAnchor(corner);
    auto& slide = tab.attach<TabTBLRHideShowAnimation>();
    // A tab leaves by the edge it is anchored to: with a corner.y of 1 it slides up, with 0 it
    // slides down.
    slide.SetTargetPos(corner.y > .5f ? slide.Up : slide.Down, 200);
    screen.tabTBLRs.push_back(slide);
    return tab;
}

// Whether the screen is busy is asked at the moment of the press, so a button built once stays
// quiet during later animations. The gifts on the bar are made tappable without this check.
static void addTap(Button& button, const char* name, BuildupEventUI& screen, std::function<void()> act) {
    button.node().name = name;
    button.clicked.add([&screen, act = std::move(act)] {
        if (!screen.isBusy()) act();
    });
}

static void addMoons(Node& tab, BuildupEventUI& screen) {
    addTap(addButton(tab, {}, "orange", {}, {56, 56}, "back"), "LeaveGarden", screen,
           [] { BuildupEventController::Instance->OnBackToLevelScreen(); });
    Node& pill = addFrame(tab, "pill", {118, 0}, {120, 44});
    screen.moonIcon = addIcon(pill, "moon", {-50, 1}, 56).node();
    screen.moonText = addLabel(pill, {}, style::heading(28), {12, 1}, {70, 36});
    screen.moonText->node().name = "Moons";
}

static void addGiftBar(Node& tab, BuildupEventUI& screen) {
    constexpr float width = 440;
    tab.attach<ReadingDirection>();
    screen.sideProgress = addBar(tab, "gold", {}, width);
    screen.sideProgress->setFillAmount(0);
    screen.hatIcon = addIcon(tab, "chef_hat", {-width / 2 - 14, 4}, 64).node();
    screen.scoreText = addBadge(tab, "00", {-width / 2 - 14, -28}, "green");
    for (int gift = 1; gift <= BuildupGifts::last; ++gift) {
        // Spreads the gifts evenly, whatever their targets in moons. With four gifts on a width of
        // 440, the first stands at 440 * (.25 - .5) = -110 and the last at 220, the end of the
        // bar.
        const float x = width * (float(gift) / BuildupGifts::last - .5f);
        Picture& picture = addIcon(tab, "gift", {x, 4}, 54);
        picture.node().name = "GardenGift" + std::to_string(gift);
        // The number is copied into the action because the loop variable is gone when the tap
        // comes.
        makeTappable(picture.node(), [&screen, gift] { screen.ShowRewardInfo(gift); });
        screen.giftImages[size_t(gift - 1)] = picture;
        addBadge(picture.node(), std::to_string(BuildupGifts::GiftTarget[size_t(gift - 1)]), {0, -36}, "purple");
    }
}

static void addPlay(Node& tab, BuildupEventUI& screen) {
    Button& play = addButton(tab, " ", "green", {}, {230, 80}, "moon");
    addTap(play, "PlayGardenLevel", screen, [&screen] { screen.OnPlayButtonClicked(); });
    screen.playButton = play.node();
    // The button is made with a blank, and showMoonsAndLevel writes the level into this label
    // later, so it has to be found and kept.
    screen.levelButtonText = play.node().at("Face/Words").get<Label>();
    if (FirebaseTeamChatAdmin::CheckIsTester())
        addTap(addButton(tab, {}, "grey", {84, 78}, {56, 56}, "plus"), "AddMoon", screen,
               [&screen] { screen.TestButtonClicked(); });
}

// The component is attached before the tabs, because they enter themselves in its list. The moons'
// tab comes first and is therefore the one that isBusy looks at.
void BuildupEventUI::build(Node& node) {
    node.attach<Screen>(screen_order::scene + 2, true);
    auto& screen = node.attach<BuildupEventUI>();
    addMoons(addTab(screen, "Moons tab", {0, 1}, {42, -42}), screen);
    addGiftBar(addTab(screen, "Progress tab", {.5f, 1}, {60, -42}), screen);
    addTap(addButton(addTab(screen, "Hint tab", {1, 1}, {-42, -42}), {}, "blue", {}, {56, 56}, "info"), "GardenHint",
           screen, [] { BuildupEventCapHintPopup::instance->OpenPanel(); });
    addPlay(addTab(screen, "Play tab", {1, 0}, {-130, 52}), screen);

    Node& sign = addFrame(addTab(screen, "Complete tab", {.5f, 0}, {0, 35}), "ribbon_purple", {}, {620, 70});
    addLabel(sign, words("The garden shines again!"), style::heading(32), {0, 6}, {480, 48});
    // Stays off until celebrate turns it on after the last gift.
    sign.setActive(false);
    screen.completeSign = sign;
    addBuildUpPopups(node);
}
