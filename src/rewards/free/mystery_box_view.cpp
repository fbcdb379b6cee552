/*
 * Builds the body of the mystery box popup and keeps it in step with the player's keys. addView
 * makes the box, the row of keys, the bar and three buttons once, then hands keepFresh a step that
 * shows, hides and fills them from the current key count. The buttons lead to GiveReward,
 * CloseMysteryBoxOpenLevelPanel and WatchAdClaim, while springOpen swaps the picture. They share
 * box_, which addView sets, and isOpening_, which freezes the view during the opening.
 */
#include "core/state/journey.h"
#include "core/text_sound/localised_text.h"
#include "rewards/free/mystery_box.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"

using Keys = MysteryBoxStaticData;

void MysteryBoxHandler::springOpen() {
    if (!box_) return;
    playSound("MysteryBoxOpens");
    tween::punchScale(*box_, .14f, .55f, 8).real().done([this] {
        box_->need<Picture>().set("art/rewards/mystery_box_open");
        burst(*box_, "stars", {0, 40});
    });
}

static void explain(Button& button) {
    if (auto& common = CommonPanelHandler::instance)
        common->MessageRewardInfoPopup->OnShowPopUpInformation(
            words("Win levels that show a key. Three keys open the box."), button.node(),
            InfoPopUpLayoutType::HORIZONTAL);
}

void MysteryBoxHandler::addView(Node& screen) {
    Node& body = addBody(screen, words("Mystery Box"), "purple", {600, 490});
    Node& stage = body.add("Stage");
    addRays(stage, {}, 360);
    box_ = addPicture(stage, "art/rewards/mystery_box", {0, 4}, {210, 210}).node();
    Node& locks = body.add("Locks");
    addAction(locks, "MysteryBoxHelp", "", "blue", {-238, 168}, {52, 52}, explain, "question");
    Node& keys = locks.add("Keys", {0, -46});
    // x is 88 * (i - 1): -88, 0 and 88 for three keys. The 1 is fixed, so another number of keys
    // would stand off centre.
    for (int i = 0; i < Keys::totalKeyStorageValue; ++i)
        addIcon(addPicture(keys, "art/rewards/plate", {88 * float(i - 1), 0}, {76, 76}).node(), "key", {0, 2}, 50);
    const ProgressBar bar = addProgress(locks, "gold", {0, -104}, 300);
    Label& text = addLabel(body, {}, style::body(24), {0, -142}, {520, 32});

    Node& row = body.add("Buttons", {0, -211}, {540, 80});
    row.attach<Layout>(Layout::row, 12);
    Button& take =
        addAction(row, "ClaimMysteryBox", words("Claim"), "green", {}, {248, 80}, [this](Button&) { GiveReward(); });
    Button& play = addAction(row, "PlayForKeys", words("Play"), "green", {}, {248, 80},
                             [this](Button&) { CloseMysteryBoxOpenLevelPanel(); });
    Button& film = addAction(
        row, "OpenForFilm", words("Open"), "purple", {}, {248, 80}, [this](Button&) { WatchAdClaim(); }, "film");

    // bar is a local and must be copied in. The other names are references to nodes and widgets
    // that outlive addView, so capturing them by reference is enough.
    keepFresh(body, [&, bar, this] {
        row.setActive(!isOpening_);
        // Leaves the keys, bar and text as they were, so a changed key count doesn't show while
        // the box opens.
        if (isOpening_) return;
        const int have = Keys::GetKeyCount(), missing = Keys::totalKeyStorageValue - have;
        // child(0) is the key icon, so it must stay the plate's first child. With 2 keys, plates 0
        // and 1 are solid and plate 2 is faint.
        for (int i = 0; i < keys.childCount(); ++i)
            keys.child(i).child(0).need<Picture>().color.a = i < have ? 1 : .25f;
        bar.show(have, Keys::totalKeyStorageValue);
        locks.setActive(missing < 1 || Keys::canBeFilled());
        stage.setPosition({0, locks.activeSelf() ? 96.f : 36});
        text.set(missing < 1 ? words("You Can Collect your reward!")
                 : Keys::canBeFilled()
                     ? withValues(words("Collect {0} more keys to get reward"), {std::to_string(missing)})
                 : Journey::keysLeft() > 0 ? words("Opens with a video")  // there are too few left
                                           : words("You have every key: a video opens the box!"));
        take.node().setActive(missing < 1);
        play.node().setActive(missing > 0 && Keys::canBeFilled());
        film.node().setActive(missing > 0 && offersAds());
    });
}

static const TemplateDefinition box{"Rewards/MysteryBox", [](Node& node) { node.attach<MysteryBoxHandler>(); }};
