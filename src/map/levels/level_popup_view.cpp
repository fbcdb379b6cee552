/*
 * Builds the popup's tree of nodes and hands NewLevelPanel a reference to each part it changes
 * later. Texts, pictures and card sizes given here are mostly first values, which the panel
 * replaces when it opens. Buttons call back into the panel through references to it. The three aim
 * cards share one explanation bubble, which therefore has to exist before them and is brought to
 * the front at the end.
 */
#include "map/levels/level_popup.h"

#include "core/state/boosters.h"
#include "core/text_sound/localised_text.h"
#include "map/levels/booster_buttons.h"
#include "map/levels/unlocked_items_check.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_marks.h"
#include "shell/notices/speaks.h"
#include "shell/popups/popup.h"
#include "shop/offers/rope_button.h"

// Stars, diamonds and key hang from one node, so a single switch hides them together for extra
// shifts and events. The key gets no place here: SetupUnlockedLevel puts it on a star, which works
// because both have this parent.
static void addStars(Node& panel, NewLevelPanel& popup) {
    Node& stars = panel.add("Stars", {0, 36});
    stars.setScale(.8f);
    popup.NonExtraShiftObj = stars;
    for (int i = 0; i < 3; ++i) {
        bool middle = i == 1;
        // i - 1 gives x values of -74, 0 and 74; the middle star stands 8 higher and is larger.
        Vec2 at{74.f * float(i - 1), middle ? 152.f : 144.f};
        popup.stars[size_t(i)] = addPicture(stars, "art/ui/big/star_empty", at, Vec2{1, 1} * (middle ? 88 : 72));
    }
    for (int i = 0; i < 3; ++i) {
        Vec2 at = popup.stars[size_t(i)]->node().position() - Vec2{0, i == 1 ? 40.f : 34.f};
        addIcon(stars, "diamond", at - Vec2{10, 0}, 28);
        popup.gemsText[size_t(i)] = addLabel(stars, {}, style::onPaper(26), at + Vec2{13, 0}, {30, 32});
    }
    Picture& key = addIcon(stars, "key", {}, 40);
    key.node().name = "Key";
    popup.KeyOnLevel = key.node();
}

static void addExtraShift(Node& panel, NewLevelPanel& popup) {
    // Lies in the same place as the stars and the event logo. SetupLevelDifficultySpritesAndObjs
    // sees to it that they aren't shown together.
    Node& extra = panel.add("Extra shift", {0, 146});
    addPicture(extra, "art/map/world/level_extra", {-92, 0}, {84, 84});
    addLabel(extra, words("Extra shift"), style::amount(34), {40, 0}, {200, 50});
    popup.extraShiftStar = extra;
}

static void addBuildUpLogo(Node& panel, NewLevelPanel& popup) {
    Node& logo = panel.add("Build-up", {0, 140});
    addIcon(logo, "moon", {-130, 0}, 80);
    addLabel(logo, words("Win a moon!"), style::amount(34), {40, 0}, {250, 50});
    popup.buildupLogo = logo;
}

// Flames beside the title.
static void addHardLevel(Node& ribbon, NewLevelPanel& popup) {
    Node& hard = ribbon.add("Hard level");
    for (float x : {-172.f, 172.f}) {
        Node& flame = addIcon(hard, "fire", {x, -16}, 60).node();
        // With the pivot at the foot, the flame stretches upwards and its base stays put.
        flame.setPivot({.5f, 0});
        tween::scale(flame, {.92f, 1.15f}, .35f).ease(Ease::sineInOut).loop(-1, true).real();
    }
    popup.hardLevelAnimation = hard;
}

// The goal is what the panel is about; the limits stand beside it, smaller.
static NewLevelPanel::Aim addAim(Node& row, TextStyle textType, LevelTargetInfoDisplayer& explanation,
                                 bool goal = false) {
    const float large = goal ? 1.3f : 1;
    Node& card = addFrame(row, goal ? "card_gold" : "card_cream", {}, {260, 80});
    card.name = "Aim";
    card.need<Frame>().catchesTouch = true;
    Picture& icon = addIcon(card, "coin", {38 * large, 2}, 50 * large);
    icon.node().setAnchor({0, .5f});
    auto addWords = [&](TextStyle type, float y, float height) {  // as wide as the card leaves them
        type.align = Align::left;
        // The width is relative to the card, as the anchors span it from side to side. On a card
        // of 164 it is 164 - 78 = 86, from 68 to 154, just right of the icon, which ends at 63. So
        // the labels follow when SetTargetDetails resizes the card.
        Label& label = addLabel(card, {}, type, {29 * large, y * large}, {-8 - 70 * large, height * large});
        label.node().setAnchors({0, .5f}, {1, .5f});
        return Ref(label);
    };
    Ref<Label> above = addWords(style::caption(goal ? 22 : 18), 19, 26), below = addWords(textType, -10, 36);
    // The picture itself is passed on, not its name: the explanation reads the sprite at the
    // moment of the tap, so it suits the level shown then.
    card.attach<Button>().clicked.add([&explanation, &icon] { explanation.InitializePopInfos(icon); });
    return {card, icon, above, below};
}

static void addAims(Node& panel, NewLevelPanel& popup, LevelTargetInfoDisplayer& explanation) {
    // The width of 540 and the gap of 8 are what the card widths in SetTargetDetails add up to.
    // Change them together.
    Node& row = panel.add("Aims", {0, 50}, {540, 104});
    row.attach<Layout>(Layout::row, 8);
    popup.target = addAim(row, style::amount(48), explanation, true);
    popup.mainConstraint = addAim(row, style::amount(28), explanation);
    popup.specialConstraint = addAim(row, style::body(20), explanation);
}

static void addBoosters(Node& panel, NewLevelPanel& popup) {
    addLabel(panel, words("Bring a booster?"), style::caption(19), {0, -20}, {360, 26});
    Button& info = addButton(panel, {}, "blue", {164, -20}, {28, 28}, "info");
    info.node().name = "BoosterInfo";
    info.clicked.add([&popup] { popup.OpenBoosterInfoPanel(); });
    Node& row = panel.add("Boosters", {0, -83});
    row.setScale(.8f);
    // The index has to stay equal to the SelectBoosterKey, because the panel finds a button by
    // casting the key to an index.
    for (int i = 0; i < 4; ++i) popup.boosters[size_t(i)] = addBoosterButton(row, SelectBoosterKey(i), 0);

    // The badge begins on the panel and is moved to a booster's button by SetRecommendedBooster.
    // Its pulse runs on without end, wherever it hangs.
    Node& badge = addAdvice(panel);
    tween::scale(badge, 1.15f, .4f).ease(Ease::sineInOut).loop(-1, true).real();
    popup.RecommendedBooster = badge;
}

static void addBoosterInfo(Node& panel, NewLevelPanel& popup) {
    static constexpr std::pair<RewardType, const char*> boosters[] = {
        {RewardType::NoBurn, "Nothing burns in this level"},
        {RewardType::InstaCook, "Food is ready at once"},
        {RewardType::TwoXCoin, "Every coin counts twice"},
        {RewardType::AutoServeBooster, "Finished dishes serve themselves"}};
    Node& info = panel.add("Booster info", {0, 16});
    info.setActive(false);
    Node& card = addFrame(info, "card_cream", {}, {556, 344});
    card.attach<Shade>();  // it has a cross of its own
    card.need<Frame>().catchesTouch = true;
    // The rows lie at 122, 40, -42 and -124, which fills the card's height of 344. A fifth at -206
    // would fall below its edge at -172, so another booster needs a taller card or smaller steps.
    float y = 122;
    for (auto& [booster, text] : boosters) {
        addPicture(card, BoosterKind::of(booster).picture(), {-214, y}, {70, 70});
        addLabel(card, words(text), style::left(style::body(24)), {50, y}, {426, 60});
        y -= 82;
    }
    Button& close = addButton(info, {}, "red", {264, 158}, {52, 52}, "cross");
    close.clicked.add([&popup] { popup.CloseBoosterInfoPanel(); });
    popup.boosterInfo = info;
}

static LevelTargetInfoDisplayer& addExplanation(Node& panel) {
    auto& explanation = panel.attach<LevelTargetInfoDisplayer>();
    Node& bubble = addFrame(panel, "speech", {}, {300, 92});
    bubble.setActive(false);
    explanation.ItemPopText = addLabel(bubble, {}, style::body(20), {0, 10}, {264, 60});
    explanation.InfoPop = bubble;
    return explanation;
}

static void addNote(Node& panel, NewLevelPanel& popup) {
    // The panel is 464 high and ends at -232. The note reaches from -241 to -297, so it hangs just
    // below.
    Node& note = addFrame(panel, "card_cream", {0, -269}, {600, 56});
    popup.noteIcon = addIcon(note, "key", {-268, 2}, 42);
    popup.noteText = addLabel(note, {}, style::left(style::body(20)), {-6, 1}, {474, 50});
    popup.newestButton = addButton(note, "11", "green", {264, 0}, {68, 48});
    popup.newestButton->node().name = "NewestLevel";
    popup.newestButton->clicked.add([&popup] { popup.openOtherLevel(); });
    note.attach<Speaks>(Speaks::note);
    popup.note = note;
}

static void buildLevelPopup(Node& node) {
    auto& popup = node.attach<NewLevelPanel>();
    // PlayGameNow asks this node for the check before it lets a level start.
    node.attach<CheckUnlockDataMissMatch>();
    auto& opening = node.attach<PopOpenCloseAnim>();
    popup.PopAnimInstance = opening;
    Node& panel = buildPopupPanel(opening, "Level : 10 - 1", "orange", {600, 464}, [&popup] { popup.ClosePanel(); });
    // These paths rely on the names that buildPopupPanel gives its parts.
    popup.ribbon = panel.at("Ribbon").get<Frame>();
    popup.LevelHeaderText = panel.at("Ribbon/Title").get<Label>();

    LevelTargetInfoDisplayer& explanation = addExplanation(panel);
    addStars(panel, popup);
    addExtraShift(panel, popup);
    addBuildUpLogo(panel, popup);
    addHardLevel(popup.ribbon->node(), popup);
    addAims(panel, popup, explanation);
    addBoosters(panel, popup);

    popup.playButton = addButton(panel, words("Play"), "green", {0, -196}, {300, 92});
    popup.playButton->node().name = "PlayLevel";
    popup.playButton->clicked.add([&popup] { popup.PlayGameNow(); });
    popup.upgradeButton = addButton(panel, {}, "blue", {-146, -202}, {62, 62}, "arrow_up");
    popup.upgradeButton->node().name = "Upgrades";
    popup.upgradeButton->clicked.add([&popup] { popup.UpgradeNowClick(); });
    addNote(panel, popup);
    // Hangs from the panel's parent, to the right of the panel, whose edge is at 300. Being no
    // child of it, it takes no part in the panel's own changes of scale.
    popup.rope = addRopeButton(*panel.parent(), {380, 230});
    popup.rope->node().setScale(.72f);
    // Added after the other parts, as it has to cover them when it opens.
    addBoosterInfo(panel, popup);
    explanation.InfoPop->toFront();
}
static const TemplateDefinition levelPopup{"Map/LevelPopup", buildLevelPopup};
