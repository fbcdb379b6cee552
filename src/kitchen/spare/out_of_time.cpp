/*
 * Holds the game's time behind a panel until the player watches an advertisement or spends a
 * stored chance. Both ways meet in goOn, which closes the panel, sets the new limit, starts its
 * count and only then releases the hold that Open took. The builder puts the panel together in
 * code, and the definition at the end registers it as a template.
 */
#include "kitchen/spare/out_of_time.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/text_sound/localised_text.h"
#include "level/game_controller.h"
#include "platform/ui/ui.h"
#include "shell/scene_parts.h"
#include "shop/ads_provider.h"

// Open and goOn must pass the same name, so that the release matches the hold.
static constexpr const char* outOfTime = "out of time";
static constexpr int moreSeconds = 10;

void OutOfTimePanel::Open() {
    holdTime(outOfTime);
    Panel->setActive(true);
    OutOfTimeMyChances->set(std::to_string(SPrefs::GetInt(DBKeys::ChancesOutOfTime)));
}

void OutOfTimePanel::WatchAdSuccess() {
    DebugClass::DebugNormalMessage("Watch ad success of time");
    goOn();
}

void OutOfTimePanel::UseChanceSuccessOutOfTime() {
    // Without a stored chance the balance isn't touched, the panel stays open and the time stays
    // held.
    if (SPrefs::GetInt(DBKeys::ChancesOutOfTime) < 1) return DebugClass::DebugNormalMessage("No Chances Left");
    MyDB::ChangeBalance(DBKeys::ChancesOutOfTime, -1);
    DebugClass::DebugNormalMessage("Buy Chance success of time");
    goOn();
}

void OutOfTimePanel::goOn() {
    Panel->setActive(false);
    GameController::instance->SetMainConstraint(moreSeconds);
    run(GameController::instance->MainConstraintTimeCount());
    releaseTime(outOfTime);
}

static void buildOutOfTime(Node& node) {
    node.attach<Screen>(screen_order::popups);
    auto& offer = node.attach<OutOfTimePanel>();
    offer.Panel = node.add("Panel");
    // Only the inner panel is hidden; the component sits on the outer node, where Open can switch
    // the panel on.
    offer.Panel->setActive(false);
    Node& panel = addPanel(*offer.Panel, words("More time"), "blue", {480, 300}, {});
    addPicture(panel, "art/ui/boosters/extra_time", {0, 26}, {120, 120});
    Button& use = addButton(panel, words("Yes"), "green", {-110, -92}, {200, 70});
    use.clicked.add([&offer] { offer.UseChanceSuccessOutOfTime(); });
    offer.OutOfTimeMyChances = addBadge(use.node(), "0", {90, 30});
    addButton(panel, {}, "purple", {110, -92}, {200, 70}, "film").clicked.add([&offer] {
        watchAd(offer, WatchAdTypes::ExtraChance, [&offer] { offer.WatchAdSuccess(); });
    });
}
static const TemplateDefinition outOfTimePanel{"Level/OutOfTime", buildOutOfTime};
