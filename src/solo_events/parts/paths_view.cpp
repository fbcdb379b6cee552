/*
 * Builds the window of an event with three paths and remembers which path is chosen for each
 * event. The window is made anew for the path it is given, and a tap on a tab goes to the caller's
 * choose, which decides what happens next. The memory lasts until a level is loaded.
 */
#include "solo_events/parts/paths.h"

#include <map>

#include "core/text_sound/localised_text.h"
#include "events/start_check.h"
#include "shell/rewards/widgets.h"
#include "solo_events/parts/event_popup.h"

// The order has to be that of SidePanels, whose value is the index. A value beyond the three
// throws.
std::string pathName(SidePanels path) { return std::array{"main", "booster", "gem"}.at(size_t(path)); }

static auto& chosenPaths() {
    static std::map<std::string, SidePanels> byEvent;
    return byEvent;
}
// An event that is asked for the first time gets an entry with value 0, the main path.
SidePanels& chosenPath(const std::string& event) { return chosenPaths()[event]; }
static const Listening levels = Scenes::loaded().add([](const std::string& scene) {
    if (scene != "Gameplay") return;
    // The entries are reset in place and not erased, so references from chosenPath stay valid.
    for (auto& [event, path] : chosenPaths()) path = SidePanels::MainPanel;
});

PathWindow PathWindow::open(EventPopup& popup, EventStartCheck& event, SidePanels shown, const Words& texts,
                            std::function<void(SidePanels)> choose) {
    // This list and the next two are indexed by the path's value, in the same order as in
    // pathName.
    const std::string colours[] = {event.look.colour, "orange", "purple"};
    const std::string icons[] = {event.look.icon, "art/ui/boosters/insta_serve", "art/ui/icons/diamonds"};
    const std::string captions[] = {texts.mainTab, words("Boosters"), words("Diamonds")};
    // Has to be read before open, after which the popup is open in either case.
    const bool wasOpen = popup.IsOpen();
    Node& panel = popup.open(texts.title, colours[size_t(shown)], {1040, 572});
    Node& scene = addBackdrop(panel, event.eventTimer->path("scene_" + pathName(shown)), {60, -4}, sceneSize);
    PathWindow window{panel, scene, {}};

    for (SidePanels path : allPaths) {
        // Places the tabs from the top down, at heights 142, -10 and -162.
        const size_t i = size_t(path);
        Node& tab =
            addFrame(panel, path == shown ? "card_gold" : "card_cream", {-440, 142 - 152 * float(i)}, {116, 142});
        tab.name = "Path_" + pathName(path);
        if (path == shown) addRays(tab, {0, 18}, 112);
        addPicture(tab, icons[i], {0, 18}, {74, 74}).keepShape = true;
        addLabel(tab, captions[i], style::body(20), {0, -40}, {96, 28}).style.wrap = false;
        window.dots[i] = addRedDot(tab, {44, 58});
        // Both are captured by value, because the tab is tapped long after this call has returned.
        makeTappable(tab, [choose, path] { choose(path); });
    }
    addInfoButton(panel, "EventInfo", [&event] { event.showHint(); });
    event.eventTimer->showCountdownOn(addCountdown(panel, {60, -268}));

    if (wasOpen) {
        scene.setScale(.96f);
        tween::scale(scene, 1, .4f).ease(Ease::backOut).real();
    }
    return window;
}
