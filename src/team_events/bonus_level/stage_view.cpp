// The bonus level's stage on the map: a wheel of lights with the drawn restaurant in its middle, and the two buttons.
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "events/event_button.h"
#include "shell/launch/screen_fitting.h"
#include "shell/rewards/widgets.h"
#include "team_events/bonus_level/bonus_view.h"
#include "team_events/bonus_level/leaderboard.h"

// Defined before bonusView, so within this file it is initialised first.
static const std::string art = "events/bonus_level/";

// The picture turns over like a card, from its covered side.
void BonusLevelUIController::reveal() {
    Node& picture = restaurantPicture->node();
    restaurantPicture->set("art/map/places/covered");
    restaurantName->set("?");
    // A sequence still running from an earlier call bears this id. Left alone, it would swap and
    // scale the picture in the middle of the new turn. The scale is reset below because the old
    // turn may have been stopped half way.
    tween::stopAll(this);
    picture.setScale(1);
    sequence()
        .wait(.9f)
        .append(tween::scale(picture, {0, 1}, .2f).ease(Ease::quadIn))
        .call([this] {
            // Swapped when the width is 0, so the change isn't seen. That is 1.1 s after the call
            // (.9 of waiting and .2 of narrowing), and truckIndex is read at this moment, not at
            // the start.
            restaurantPicture->set(numbering().GetTruckTabSprite(truckIndex));
            restaurantName->set(words(numbering().CurrentTruckName(truckIndex)));
            burst(*restaurantPicture->node().parent(), "stars");
            playSound("BonusReveal");
        })
        .append(tween::scale(picture, 1, .3f).ease(Ease::backOut))
        .with(node())
        .id(this);
}

static void addShowcase(Node& stage, BonusLevelUIController& view) {
    Node& showcase = stage.add("Showcase", {0, 282});
    addRays(showcase, {}, 440);
    addPicture(showcase, art + "showcase", {});
    // This picture and the name below start empty; reveal() fills them through the view.
    view.restaurantPicture = addPicture(showcase, {}, {}, {190, 190});
    addPicture(showcase, art + "frame", {});
    Node& ribbon = addFrame(showcase, "ribbon_purple", {0, -128}, {380, 66});
    view.restaurantName = addLabel(ribbon, {}, style::heading(26), {0, 5}, {270, 40});
}

// The labels start blank and are handed to the controls together with their nodes. They are found
// by the path "Face/Words" inside what addAction() builds, so other names there would break these
// lines.
static void addButtons(Node& stage, BonusLevelUIController& view) {
    auto& controls = stage.attach<BonusLevelButtonControls>();
    view.buttonControls = controls;
    Node& play = stage.add("Play", {0, 64});
    play.attach<FadesBehind>(1);
    breathe(play);
    Button& round =
        addAction(play, "PlayRound", " ", "green", {}, {260, 84}, [&view](Button&) { view.OpenLevelPanel(); });
    controls.playButton = play;
    controls.playButtonText = round.node().at("Face/Words").get<Label>();

    Node& rank = stage.add("Rank", {290, 74});
    rank.attach<FadesBehind>(1);
    Button& board = addAction(
        rank, "BonusRank", " ", "purple", {}, {220, 68}, [&controls](Button&) { controls.OnRankButton_Clicked(); },
        "trophy_gold");
    controls.rankButton = rank;
    controls.rankButtonText = board.node().at("Face/Words").get<Label>();
    controls.rankButtonTimerText = addCountdown(rank, {0, -48});
    controls.endedDot = addRedDot(rank, {102, 28});
}

static void buildBonusView(Node& node) {
    node.stretch();
    auto& view = node.attach<BonusLevelUIController>();
    view.startPanel = node.add("Start panel").attach<BonusLevelStartPanel>();
    addPicture(node, art + "arena", {}, {1280, 640}).node().attach<Backdrop>(Backdrop::everywhere);
    // The offset is half the arena's height of 640, and what stands on the stage adds to it: Play
    // at 64 comes to -256 in the view, the showcase at 282 to -38.
    Node& stage = node.add("Stage", {0, -320});
    addShowcase(stage, view);
    addButtons(stage, view);
}
static const TemplateDefinition bonusView{"Map/BonusLevel", buildBonusView};
