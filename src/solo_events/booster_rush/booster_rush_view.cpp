/*
 * Builds what the booster rush shows: the controller's popup, the smaller bar for its info popup,
 * and the notice for the level's panel. buildBoosterRush attaches the controller and makes the
 * hidden notice, while the popup gets its content when addView runs. The functions here create
 * nodes and leave references to them in the controller and the notifier, through which later
 * updates reach the crowns, bars, texts and pointer.
 */
#include "solo_events/booster_rush/booster_rush.h"

#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/popups/info_popups.h"
#include "solo_events/booster_rush/streak.h"

using Streak = BoosterRushEventStaticData;
static const std::string art = "events/booster_rush/";

// A crown on a stand that shows its booster. The stands rise from left to right.
static BoosterRushEventController::Prize addPrize(Node& stage, size_t index) {
    const std::string number = std::to_string(index + 1);
    // From left to right 0, 16 and 32. Crown and rays rise by all of it, the booster's picture by
    // half, so that it stays between foot and crown.
    const float rise = 16 * float(index);
    Node& stand = stage.add("Stand", {240 * (float(index) - 1), -122});
    Picture& rays = addPicture(stand, "art/ui/big/rays", {0, 158 + rise}, {210, 210});
    rays.node().attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    addPicture(stand, art + "stand" + number + "@foot", {});
    addPicture(stand, BoosterKind::of(Streak::boosters[index]).picture(), {0, 50 + rise / 2}, {70, 70});
    Node& crown = addPicture(stand, art + "crown" + number, {0, 152 + rise}, {112, 96}).node();
    crown.name = "Crown" + number;
    // In the order of Prize's fields: the group that can grey the crown, the rays behind it, and
    // the tick.
    return {crown.attach<Group>(), rays.node(), addIcon(stand, "done", {48, 26}, 38).node()};
}

static void addProgress(Node& panel, BoosterRushEventController& rush) {
    constexpr float width = 684;  // as wide as the stage, with the last badge
    Node& steps = panel.add("Steps", {-8, -146});
    rush.progressBar = addBar(steps, "gold", {}, width);
    // The badges split the bar into equal thirds, at x = -114, 114 and 342, though the targets are
    // 10, 25 and 45. A fill of wins divided by 45 would miss them: 10 wins would reach 22% of the
    // bar, and the first badge is at 33%.
    for (size_t i = 0; i < Streak::targetValues.size(); ++i)
        addBadge(steps, std::to_string(Streak::targetValues[i]), {width * (float(i + 1) / 3 - .5f), 0}, "purple");
    rush.progressText = addLabel(steps, {}, style::heading(20), {0, 1}, {110, 26});
    rush.pointer = addPicture(steps, art + "pointer", {0, 60}).node();  // at the foot of the stand that comes next
}

// Uses fields of its own, so that the popup's bar and text keep their references while the hint
// has a second, narrower pair.
void BoosterRushEventController::addProgressTo(HintInfo& hint) {
    progressBarInfo = addBar(*hint.hintParent, "gold", {0, -230}, 400);
    progresssTextInfo = addLabel(*hint.hintParent, {}, style::heading(20), {0, -229}, {120, 26});
}

// Needs mainPanel to be set, and overwrites the references that an earlier call left.
void BoosterRushEventController::addView() {
    Node& panel = mainPanel->open(words("BoosterRushEvent"), "purple", {800, 500});
    Node& stage = addPicture(panel, art + "stage", {0, 46}).node();
    // Behind whatever the opened panel already holds, while the parts added below come in front of
    // it.
    stage.toBack();
    for (size_t i = 0; i < prizes.size(); ++i) prizes[i] = addPrize(stage, i);
    currentAnimation = stage.attach<Animator>(ClipSet::load(art + "moves"), "Crown_BoosterRush1", Clock::real);
    addProgress(panel, *this);
    addLabel(panel, words("Win levels in a row to start every level with free boosters!"), style::body(22), {0, -186},
             {720, 32});
    timerTxt = addCountdown(panel, {0, -238});
    addInfoButton(panel, "BoosterRushInfo", [this] { OpenInfoPanel(); });
    addTesterButtons(panel, {{"plus", [this] { OnTestButton_Clicked(); }},
                             {"restart", [this] { ResetEvent(); }},
                             {"dustbin", [this] { ClearDataKeyTest(); }}});
}

static void addNotice(Node& node) {
    auto& notice = node.attach<BoosterRushEventLevelPanelNotifier>();
    notice.nativeParent = node;
    notice.main = node.add("BoosterRushNotice");
    Node& pill = addFrame(*notice.main, "pill", {0, 280}, {470, 46});
    notice.crown = addPicture(pill, art + "crown1", {-218, 8}, {70, 60});
    addLabel(pill, words("Your win streak brings free boosters!"), style::heading(20), {22, 1}, {390, 32});
    notice.animator = pill.attach<Animator>(ClipSet::load(art + "moves"), "Booster_In", Clock::real);
    pill.attach<Speaks>(Speaks::notice);
    // Only the pill is switched off. The notifier sits on the outer node, which stays active, so
    // it can still wake and listen while nothing is shown.
    pill.setActive(false);
}

void buildBoosterRush(Node& node) {
    node.attach<BoosterRushEventController>();
    addNotice(node.add("Notice"));
}
