// The scene in which levels are played: the places of kitchen and customers, the header with target, limits and pause,
// and the level's panels. Customers and what flies about come from the scene's list of parts.
#include "core/services/tester_mode.h"
#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "events/event_definition.h"
#include "kitchen/aids/booster_icons.h"
#include "kitchen/lessons/overlay.h"
#include "level/customers/customer_marks.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/kitchen_spawner.h"
#include "level/panels/extra_chance.h"
#include "level/panels/level_start_panel.h"
#include "level/panels/pause_menus.h"
#include "level/panels/target_flight.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_failed_panel.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/scene_parts.h"
#include "shell/widgets/bonus_look.h"
#include "shell/widgets/free_place.h"

namespace {

constexpr float floorY = -52;  // on which customers stand, behind the counter

// The four spots stand 220 apart and are pushed from left to right, the order that
// CustomerPositions promises. Each starts with the tag that marks it as free; without it a spot
// would count as taken.
void addSpots(Node& world, GameController& level) {
    for (float x : {-318.f, -98.f, 122.f, 342.f}) {
        Node& spot = world.add("Spot", {x, floorY});
        spot.tag = "EmptySpot";
        level.CustomerPositions.push_back(spot);
    }
}

// ------------------------------------------------------------------ Before the first tap

// The kitchen lies in shade until a tap on it counts, whatever has to come before: the card's flight, guests for a
// lesson.
class UntilTapsCount : public Component {
  public:
    void onStart() override { run(lift()); }

  private:
    // Two ways lead to a tap that counts: play has started and the input blocker is off, or a
    // lesson's overlay is showing, which may be so before the start. There may be no overlay at
    // all, hence the null check before its node is asked.
    static bool takesTaps() {
        const GameController& level = *GameController::instance;
        auto* lesson = TutorialView::shared();
        return (level.isGameStarted && !level.BlockInputObject->active()) || (lesson && lesson->node().active());
    }
    Routine lift() {
        co_await until(takesTaps);
        tween::fade(node(), 0, .25f).real().done([this] { node().destroy(); });
    }
};

void addShade(Node& screen) {
    Node& shade = addDimmer(screen);
    shade.name = "Shade";
    // The shade only darkens. Were it to catch touches, it would take those meant for the kitchen
    // beneath for as long as it fades.
    shade.need<Picture>().catchesTouch = false;
    shade.need<Picture>().color.a = .6f;
    shade.attach<UntilTapsCount>();
}

// ------------------------------------------------------------------ The header

Ref<Node> addHeaderIcon(Node& counter, const char* name, const char* icon, float size) {
    // The icon sits 28 in from the counter's left edge: in a counter 200 wide that is x = -72 from
    // its middle.
    Picture& picture = addIcon(counter, icon, {-counter.size().x / 2 + 28, 0}, size);
    picture.node().name = name;
    return picture.node();
}

void addTarget(Node& header, GameController& level) {
    Label& text = addCounter(header, "target", {142, -36});
    Node& counter = *text.node().parent();
    counter.setAnchor({0, 1});
    counter.attach<KeptClear>();
    level.ProgressText = text;
    text.node().attach<BonusLevelTextChanger>();
    // fillProgress moves this picture's fill amount and reads its node's position and width to
    // place the sparks at the end of the filled part. The sparks therefore have to be children of
    // the same counter as the bar.
    level.LevelProgress = counter.at("Fill").get<Picture>();
    // All three icons share one place, as a level has a single target and the header shows just
    // the one that fits.
    level.Coin = addHeaderIcon(counter, "Coins", "coin", 40);
    level.Dishes = addHeaderIcon(counter, "Dishes", "cloche", 40);
    level.Likes = addHeaderIcon(counter, "Likes", "thumb", 40);
    level.TipCoinTarget = level.Coin;
    auto addSparks = [&](const char* effect) {
        auto& sparks = counter.add("Sparks").attach<Particles>(effect);
        // Both effects stay still until fillProgress plays them, rather than starting whenever the
        // header is switched on.
        sparks.playOnEnable = false;
        return Ref(sparks);
    };
    level.progressSpark = addSparks("sparkle");
    level.progressShiner = addSparks("trail");
}

Node& addLimit(Node& header, const char* name, const char* icon, Ref<Label>& text) {
    // Both limits are built at the same place, since a level counts either time or customers. The
    // label goes back through the reference, for SetMainConstraint to write the number left into.
    text = addCounter(header, "count", {350, -36}, {}, icon);
    Node& counter = *text->node().parent();
    counter.name = name;
    counter.setAnchor({0, 1});
    counter.attach<KeptClear>();
    return counter;
}

void addRules(Node& header, GameController& level) {
    Node& rules = header.add("Rules", {454, -36}, {56, 56});
    rules.setAnchor({0, 1});
    rules.attach<KeptClear>();
    level.SpecialConstraint = rules;
    // The badges lie on top of one another in the middle of the node. A level has one special
    // constraint at most, so one badge at most has to show.
    auto addRule = [&](const char* name, const char* icon) {
        Picture& badge = addIcon(rules, icon, {}, 56);
        badge.node().name = name;
        return Ref(badge.node());
    };
    level.SpecialConstraintNoBurn = addRule("No burn", "no_burn");
    level.SpecialConstraintNoDusbin = addRule("No dustbin", "no_dustbin");
    level.SpecialConstraintNoCustomerLeft = addRule("No lost customer", "no_lost_customer");
}

Node& addPauseButton(Node& header) {
    Picture& button = addPicture(header, "art/ui/header/pause", {-38, -38}, {60, 60});
    button.node().name = "PauseBtn";
    button.node().setAnchor({1, 1});
    button.node().attach<KeptClear>();
    button.catchesTouch = true;
    button.node().attach<BonusLevelImageChanger>("events/bonus_level/pause");
    button.node().attach<Button>().clicked.add([] { PauseScript::instance->PauseGamePlay(); });
    return button.node();
}

// ------------------------------------------------------------------ The boosters for the hand

GameController::BoosterButton addBooster(Node& screen, float y, RewardType booster, std::function<void()> use) {
    const BoosterKind& kind = BoosterKind::of(booster);
    GameController::BoosterButton it;
    Node& slot = screen.add(kind.id, {50, y}, {72, 72});
    slot.setAnchor({0, .5f});
    slot.attach<KeptClear>();
    // Both looks are built over each other in the same slot, and SetGameplayBoosters later
    // switches between them by the player's level.
    Node& unlocked = addFrame(slot, "card_white", {}, slot.size());
    addPicture(unlocked, kind.picture(), {-2, 3}, {56, 56});
    it.count = addBadge(unlocked, "0", {28, -26});
    it.unlocked = unlocked;
    Node& locked = addFrame(slot, "card_locked", {}, slot.size());
    addIcon(locked, "lock", {0, 18}, 30);
    it.unlockLevel = addLabel(locked, {}, style::heading(17), {0, -14}, {64, 40});
    it.locked = locked;
    slot.attach<TouchArea>();
    it.button = slot.attach<Button>();
    it.button->clicked.add(std::move(use));
    return it;
}

// The slots are 72 high and stand 80 apart, which leaves a gap of 8. They share one group, which
// buildGameplay later hands to the extra-chance panel.
Node& addBoosters(Node& screen, GameController& level) {
    Node& column = screen.add("Boosters for the hand");
    column.stretch();
    column.attach<Group>();
    level.CandyBooster = addBooster(column, 184, RewardType::CandyBooster, [] {
        CustomerFoodServeHandle::instance->FindCustomerWithLowestFillRateForCandy();
    });
    level.InstaServeBooster =
        addBooster(column, 104, RewardType::InstaServe, [] { CustomerFoodServeHandle::instance->InstaServeBooster(); });
    level.MagicBooster = addBooster(column, 24, RewardType::MagicBooster,
                                    [] { CustomerFoodServeHandle::instance->FindAllActiveCustomersForMagicBooster(); });
    return column;
}

// ------------------------------------------------------------------ What appears now and then

void addWarnings(Node& screen, GameController& level) {
    Picture& red = addPicture(screen, "art/ui/frames/alarm", {});
    red.node().name = "Little time left";
    red.node().stretch();
    red.node().setActive(false);
    tween::fade(red.node(), .3f, .5f).loop(-1, true);
    level.LowTimerRedBlink = red.node();

    Node& banner = addFrame(screen, "ribbon_red", {0, 204}, {380, 78});  // above the guests and what they order
    banner.name = "Warning";
    banner.setActive(false);
    // ShowMainConstrainPopUp and HideMainConstrainPopUp find the banner as this label's parent, so
    // the label has to stay a direct child of it.
    level.MainConstrainPopUpTxt = addLabel(banner, {}, style::heading(36), {0, 6}, {270, 50});

    Node& sign = addFrame(screen, "card_cream", {}, {160, 50});  // as on a shop's door
    sign.name = "Closed";
    sign.setRotation(-4);
    sign.setActive(false);
    sign.attach<KeptClear>();
    addLabel(sign, words("Closed"), style::body(26), {0, 1}, {146, 38});
    level.ClosedTruck = sign;

    if (CheckQOR_STORE::IsTester()) {
        Button& win = addButton(screen, "Win", "purple", {-390, -38}, {120, 56});
        win.node().setAnchor({1, 1});
        win.clicked.add([] { GameCompleteManager::instance->GameCompletedOnEditor(); });
    }

    // The blocker is added after the header's other parts and is left switched on, so neither they
    // nor the kitchen take a touch until SetOffInputBlocker is called. The shade waits for the
    // blocker to go, too.
    Node& blocker = screen.add("Input blocker");
    blocker.stretch();
    blocker.attach<TouchArea>();
    level.BlockInputObject = blocker;
}

// The order counts here. The controller comes first, because the functions below fill in its
// references. The panels come after the header, because their scripts are handed nodes from it:
// where the target flies to, the pause button, the boosters' group.
void buildGameplay(Node& scene) {
    Node& world = scene.add("Level");
    auto& level = world.attach<GameController>();
    level.BGMusic = world.attach<TruckBGMusic>();
    world.attach<GameCompleteManager>();
    addSpots(world, level);
    addSceneParts(scene, "Gameplay");
    scene.add("Kitchen").attach<FoodTrucksSpawner>();

    Node& screen = scene.add("Header");
    screen.attach<engine::Screen>(screen_order::scene, true);
    screen.attach<Group>();
    addShade(screen);
    addTarget(screen, level);
    level.MainConstraintCustomer = addLimit(screen, "Customers", "customer", level.MainConstraintCustomerText);
    level.MainConstraintTime = addLimit(screen, "Time", "clock", level.MainConstraintTimeText);
    addRules(screen, level);
    Node& pause = addPauseButton(screen);
    Node& inForce = addBoosterIcons(screen, {-80, -38});
    Node& forHand = addBoosters(screen, level);
    addWarnings(screen, level);
    // The sign is made by addWarnings and can move into the row of icons only after both exist.
    level.ClosedTruck->setParent(&inForce);  // which makes room for it
    level.ClosedTruck->toBack();

    buildLevelStartPanel(scene);
    // needBelow looks for the component in what the scene holds, so each panel has to be built
    // before its script is given the header's nodes.
    LevelTargetMover& mover = scene.needBelow<LevelTargetMover>();
    mover.mainTargetEndPos = level.ProgressText->node().parent();
    // The customer counter's place serves timed levels too, as the time counter stands at the same
    // spot.
    mover.mainConstraintEndPos = level.MainConstraintCustomer;
    mover.specailConstraintEndPos = level.SpecialConstraint;
    mover.boosterEndPos = inForce;

    buildLevelComplete(scene.add("Level complete"));
    scene.needBelow<LevelCompleteScript>().levelHeader = screen;
    buildLevelFailed(scene.add("Level failed"));
    buildExtraChance(scene.add("Extra chance"));
    scene.needBelow<ExtraChanceScript>().boosters = forHand.get<Group>();
    buildPauseMenus(scene.add("Pause menus"));
    scene.needBelow<PauseScript>().PauseBtn = pause;
    Node& events = scene.add("Events");
    events.attach<EventsIndexGeneratorOnCustomer>();
    addEventsToLevel(events);
}

const SceneDefinition gameplay{"Gameplay", buildGameplay};

}  // namespace
