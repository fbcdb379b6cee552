// The look of the clock over a stove: a green pie, then a red one with a bell, and smoke shortly before the food burns.
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/heat_fryer.h"
#include "platform/draw/draw.h"
#include "platform/scene/clip.h"

static Picture& addPicture(Node& parent, const char* name, const char* sprite) {
    return parent.add(name).attach<Picture>(std::string("art/kitchen/") + sprite);
}

static Picture& addPie(Node& clock, const char* sprite) {
    addPicture(clock, "frame", "timer");
    // CookTimerScript::loadMissingParts looks the pie up by this name, so the two must change
    // together.
    Picture& pie = addPicture(clock, "Filler", sprite);
    pie.fill = Picture::Fill::pie;
    return pie;
}

// Timer must have the part references of CookTimerScript, since they are filled in here.
template <class Timer>
static void buildTimer(Node& node) {
    auto moves = ClipSet::load("art/kitchen/moves/timer");
    node.attach<Animator>(moves, "Idle");
    auto& timer = node.attach<Timer>();

    Node& green = node.add("green");
    green.attach<Group>();  // fades as a whole
    timer.GreenFillerObject = green;
    timer.GreenFiller = addPie(green, "timer_green");

    Node& red = node.add("red");
    // Red has an animator of its own because countDown plays a clip on it, while cook plays
    // "GreenOut" on the whole clock.
    red.attach<Animator>(moves, "Resting");
    timer.RedFillerObject = red;
    timer.RedFiller = addPie(red.add("clock"), "timer_red");
    timer.Bell = addPicture(red, "bell", "bell").node();

    Node& smoke = node.add("smoke");
    // The smoke runs on the game's clock, as the pies do.
    smoke.attach<Particles>("smoke", Clock::game);
    timer.BurnEffectAnim = smoke;
    // Each part waits for its moment: UpdateItemData shows green, countDown red together with its
    // bell, and warn the smoke.
    for (Node* later : {&green, &red, &smoke}) later->setActive(false);
}

// These names are what copyTemplate is asked for. The last two are bare pictures without a timer,
// which loadMissingParts hangs below a clock.
static const TemplateDefinition timers[] = {
    {"TimerPrefabs/CookTimer", buildTimer<CookTimerScript>},
    {ProcessTimerController::Path, buildTimer<ProcessTimerController>},
    {CookTimerScript::InstaCookPath, [](Node& node) { addPie(node, "timer_green"); }},
    {CookTimerScript::NoBurnPath, [](Node& node) { node.attach<Picture>("art/kitchen/no_burn"); }},
};
