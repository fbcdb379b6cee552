/*
 * Draws the popup's rows and plays what happens to them after a claim. SetCell() builds a row from
 * a record entry, and celebrate() runs the star's flight and then calls SetCell() again with what
 * the record says by then. A cell's `state` is a copy that steers the button, the sorting and
 * claimAll(), so it has to change together with the look. The rows stand in cellList in the order
 * in which they are shown, and placeOf() turns an index into a position.
 */
#include "core/enum_names.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "rewards/achievements/achievement_toast.h"
#include "rewards/achievements/achievements_popup.h"
#include "shell/rewards/widgets.h"

static constexpr Vec2 cellSize{764, 104};
static constexpr float cellStep = 112;

Node& addTrophy(Node& parent, const AchievemtCellData& achievement, int trophies, Vec2 at, float size) {
    // The count is part of the picture's name, so there has to be a medal for 0 and for each count
    // up to the number of tiers.
    Node& medal = addPicture(parent, "art/rewards/medal_" + std::to_string(trophies), at, {size, size}).node();
    addIcon(medal, achievement.picture, {0, size * .07f}, size * .46f);
    return medal;
}

// ------------------------------------------------------------------ A cell

void AchievementCell::SetCell(const AchivementProgressData& entry, bool animated) {
    // Indexed by AchivementState, as are the captions and colours below: Go, Claim, Claimed. A new
    // state needs an entry in each.
    static constexpr const char* cards[] = {"card_white", "card_gold", "card_green"};
    type = entry.type;
    state = entry.state();
    Node& cell = node();
    // The row is built from nothing each time, so a Ref to one of its earlier children must be
    // checked or fetched anew after this.
    cell.destroyChildren();
    cell.need<Frame>().sprite = cards[int(state)];

    Trophy = addTrophy(cell, entry.data(), entry.trophies(), {-324, 2}, 96);
    addLabel(cell, words(entry.data().header), style::left(style::body(24)), {-108, 30}, {310, 30});
    for (int tier = 0; tier < int(entry.Claimed.size()); ++tier)
        addIcon(cell, tier < entry.trophies() ? "star" : "star_empty", {72 + 27 * float(tier), 30}, 26);
    addLabel(cell, entry.description(), style::left(style::caption(19)), {-60, 4}, {406, 26});

    const int target = entry.nextTier().AchievedTargetAmount;
    // Progress 12 of 10 shows as 10. When all is claimed the bar is shown full, since
    // CurrentProgress then holds what was left after the last claim.
    const int reached = state == AchivementState::Claimed ? target : std::min(entry.CurrentProgress, target);
    const ProgressBar bar = addProgress(cell, state == AchivementState::Go ? "blue" : "green", {-62, -26}, 404);
    bar.show(reached, target);
    if (animated)
        tween::count(0, reached, .5f, [=](int now) { bar.show(now, target); })
            .ease(Ease::linear)
            .with(bar.fill->node())
            .real();

    reward = addReward(cell, entry.nextTier().rewardData, {190, 12}, 50);
    const std::string captions[] = {words("Go"), words("Claim"), words("Claimed")};
    static constexpr const char* colours[] = {"blue", "green", "grey"};
    const std::string name = std::string(nameOf(state)) + std::string(nameOf(type));
    ClaimBtn = addAction(cell, name.c_str(), captions[int(state)], colours[int(state)], {302, 2}, {133, 62},
                         [this](Button&) { AchievementPopupController::instance->ButtonClick(*this); });
    ClaimBtn->interactable = state != AchivementState::Claimed;
    // What follows is for claimable tiers: the button breathes, and the tier is noted as seen, so
    // that the toast doesn't announce it after the popup closes.
    if (state != AchivementState::Claim) return;
    breathe(*ClaimBtn->node().find("Face"));
    if (auto& toast = AchievementPopAnimation::instance)
        toast->AddClaimNotificanString(entry.data().header, entry.trophies());
}

void AchievementCell::celebrate(std::function<void()> over) {
    // A celebration that is still running is dropped, and its `over` isn't called.
    stopRoutines();
    run(SetNextTask(std::move(over)));
}

static const AchivementProgressData& recordOf(Achievements type) {
    return AchievementPopupController::instance->achievementProgressClass.of(type);
}

Routine AchievementCell::SetNextTask(std::function<void()> over) {
    // Taken now, so that the medal matches this claim even if the record changes during the
    // flight. After several tiers at once it goes straight to the last medal.
    const int trophies = recordOf(type).trophies();
    // Stands in until SetCell() below: ButtonClick() does nothing in this state, and claimAll()
    // doesn't start a second celebration.
    state = AchivementState::Claimed;
    ClaimBtn->interactable = false;
    setButtonLook(*ClaimBtn, "grey");
    setButtonWords(*ClaimBtn, words("Claimed"));
    const Vec2 button = ClaimBtn->node().position();
    burst(node(), "sparkle", button);

    Ref<Node> star = addIcon(node(), "star", button, 56).node();
    Sequence flight = sequence();
    // Waits .2 seconds, grows for .3, then flies and turns together for .5: one second in all.
    flight.wait(.2f)
        .append(tween::scale(*star, 1.2f, .3f))
        .append(tween::move(*star, Trophy->position(), .5f).ease(Ease::backIn))
        .join(tween::rotate(*star, 360, .5f))
        .real();
    co_await flight;
    // The star is gone if showRecord() has rebuilt the row during the flight.
    if (star) tween::scale(*star, 0, .3f).real();
    tween::punchScale(*Trophy, .15f, .3f, 3).real();
    Trophy->need<Picture>().set("art/rewards/medal_" + std::to_string(trophies));
    burst(node(), "stars", Trophy->position());
    playEffect(&SoundManager::KEY_ADD_SPARKLE);

    // Leaves the medal's punch of .3 seconds time to end before the row fades.
    co_await realSeconds(.4f);
    tween::fade(node(), 0, .3f).ease(Ease::linear).real();
    co_await realSeconds(.3f);
    // Swapped while the row is invisible. The record is asked again, so the row shows the next
    // tier, which may be claimable at once.
    SetCell(recordOf(type), true);
    tween::fade(node(), 1, .3f).ease(Ease::linear).real();
    // Last, because sortCells() goes by the state that SetCell() has just set.
    if (over) over();
}

// ------------------------------------------------------------------ The list

static Vec2 placeOf(size_t row) { return {0, -cellSize.y / 2 - cellStep * float(row)}; }

void AchievementPopupController::SetDataInUI() {
    cellList.clear();
    for (Achievements type : achievementProgressClass.sorted()) {
        // The list's size before the push is the index of the new row.
        Node& row = addFrame(*scrollView->content, "card_white", placeOf(cellList.size()), cellSize);
        row.setAnchor({.5f, 1});
        row.attach<Group>();
        auto& entry = achievementProgressClass.of(type);
        cellList.push_back(row.attach<AchievementCell>());
        cellList.back()->SetCell(entry, entry.state() == AchivementState::Claim);
    }
    scrollView->content->setSize({cellSize.x, cellStep * float(cellList.size())});
}

// What can still be claimed moves to the top; the rest keeps its order. After the very last trophy all begin anew.
void AchievementPopupController::sortCells() {
    // Loading a record in which all is claimed starts it anew, and showRecord() gives the cells
    // their new states before they are sorted.
    if (achievementProgressClass.CheckIsAllClaimed()) showRecord();
    // The order in cellList is changed first, and the nodes then glide to the places of their new
    // indices.
    std::ranges::stable_partition(cellList, [](auto& cell) { return cell->state == AchivementState::Claim; });
    for (size_t row = 0; row < cellList.size(); ++row) tween::move(cellList[row]->node(), placeOf(row), .3f).real();
    tween::value(scrollView->share().y, 0, .15f, [this](float share) { scrollView->setShare({0, share}); })
        .with(scrollView->node())
        .real();
}

void AchievementPopupController::addView(Node& screen) {
    Node& body = addBody(screen, words("Trophies"), "purple", {860, 540});
    scrollView = addScroll(body, {-12, -14}, {cellSize.x, 444});
    SetDataInUI();
    addScrollBar(*scrollView);
}

// The popup and the toast are made together from one template and reach each other through their
// `instance`.
static const TemplateDefinition achievements{"Rewards/Achievements", [](Node& node) {
                                                 node.add("Popup").attach<AchievementPopupController>();
                                                 node.add("Toast").attach<AchievementPopAnimation>();
                                             }};
