// The map's small popups: a level or restaurant with nothing left to do, a restaurant that wants more keys, and what
// keys are for.
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "events/event_hints.h"
#include "map/next_job.h"
#include "map/restaurants/card.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/restaurant_list.h"  // IWYU pragma: keep
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

// The button's middle lies 34 above the panel's lower edge: a height of 400 gives -166. As the
// button is 80 high, it hangs 6 below that edge.
static Button& addAction(Node& panel, const char* text, float x, std::function<void()> act) {
    float low = 34 - panel.size().y / 2;
    Button& button = addButton(panel, words(text), "green", {x, low}, {260, 80});
    button.clicked.add(std::move(act));
    return button;
}

// One FindLatestLevel serves two popups. Each sits on a child node of its own, so that they open
// and close apart from each other, and the same find action is behind the main button of both.
static void buildNoJob(Node& node) {
    auto& jobs = node.attach<FindLatestLevel>();
    auto close = [&jobs] { jobs.CloseNoJobPanel(); };
    auto find = [&jobs] { jobs.FindExtraJobsClick(); };
    auto& popup = node.add("Nothing left").attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(popup, words("Well done!"), "green", {600, 400}, close);
    jobs.PopAnimInstance = popup;
    Node& next = panel.add("Next restaurant", {-180, -2});
    next.setScale(.72f);
    // The restaurant's card is only a picture here: the group keeps touches from it, so that a tap
    // doesn't act as it would in the list.
    next.attach<Group>().touchable = false;
    jobs.TruckButton = buildRestaurantCard(next);
    jobs.TruckButton->TruckLimitText->visible = false;  // too small to be read here
    Node& side = addFrame(panel, "card_cream", {86, 18}, {320, 210});
    // This label and InfokeyTxt start empty; the component reaches them through these handles.
    jobs.whyText = addLabel(side, {}, style::body(24), {0, 44}, {280, 90});
    jobs.wantedIcon = addIcon(side, "key", {0, -26}, 48);
    jobs.InfokeyTxt = addLabel(side, {}, style::amount(28), {0, -70}, {280, 40});
    jobs.findButton = addAction(panel, "Find a key", 86, find);

    auto& extra = node.add("Extra shifts only").attach<PopOpenCloseAnim>();
    Node& second =
        buildPopupPanel(extra, words("All done!"), "purple", {560, 320}, [&jobs] { jobs.CloseExtraShiftNoJobPanel(); });
    jobs.PopAnimInstance2 = extra;
    addPicture(second, "art/map/world/level_extra", {-196, 14}, {120, 120});
    addLabel(second, words("Every star here is yours. Extra shifts still earn diamonds!"), style::body(24), {62, 16},
             {340, 110});
    addAction(second, "Show me", 0, find);
}

// There is a single popup here, so it shares the node with its controller, which gets handles to
// the parts that depend on the restaurant.
static void buildNotEnoughKeys(Node& node) {
    auto& keys = node.attach<NotEnoughKeysPopupController>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(popup, words("More keys!"), "red", {560, 380});
    keys.PopOpenCloseAnimInstance = popup;
    keys.panel = panel;
    Node& card = addFrame(panel, "card_white", {-142, -4}, {212, 212});
    keys.TruckImg = addPicture(card, "art/map/places/covered", {0, 3}, {184, 184});
    keys.TruckImg->grey = true;
    // The lock has the same place and size as the grey picture and is added after it, so it covers
    // it. It is kept as a node, apart from the picture below, so that it can be switched by
    // itself.
    keys.lock = addPicture(card, "art/map/places/locked", {0, 3}, {184, 184}).node();
    keys.wantedIcon = addIcon(panel, "key", {118, 84}, 68);
    keys.InfoText = addLabel(panel, {}, style::body(26), {118, 8}, {276, 78});
    addIcon(panel, "map", {0, -64}, 40);
    keys.whereText = addLabel(panel, {}, style::left(style::body(24)), {138, -64}, {220, 56});
    keys.findButton = addAction(panel, "Find a key", 0, [&keys] { keys.FindKeyButtonClick(); });
}

static void buildKeyHint(Node& node) {
    std::vector<HintStep> steps{{"art/ui/icons/key", words("Levels that show a key give you one.")},
                                {"art/ui/icons/chest", words("Collect enough keys to open a chest.")}};
    // The third step appears only while there is a restaurant left to open: with 8 in all, it is
    // there at 7 and gone at 8. This is decided when the hint is built.
    if (newestRestaurant() < numbering().TruckLength())
        steps.push_back({"art/ui/icons/map", words("And they open the next restaurant!")});
    buildHintSteps(node.attach<HintInfo>(), words("Keys"), steps);
}

// The builders are static and are reached only by the names in this table.
static const TemplateDefinition templates[] = {
    {"Map/NextJob", buildNoJob}, {"Map/NotEnoughKeys", buildNotEnoughKeys}, {"UI/KeyHint", buildKeyHint}};
