/*
 * Draws the treasure board: the bar with its star, the chests beside it, the team's star count and
 * the list of members. addBoard sums up the stars of the earlier record, and the bar and the
 * counter then run from that number to the present score. SetRewardBoxes draws the chests and the
 * caption and is called again after a chest is opened, so it needs boxes_ and caption_ to be set
 * first.
 */
#include "team_events/team_treasure/treasure_popup.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "shell/rewards/widgets.h"
#include "team_events/contest/board.h"
#include "team_events/teams/team_parts.h"

static constexpr float barX = -104, barFoot = -128, barHeight = 312, chestX = 62;
// Turns a bar filling into a height: 0 gives -128, .5 gives 28 and 1 gives 184. Fill, star, trails
// and chests share it and so stay level with each other.
static float heightAt(float filler) { return barFoot + barHeight * filler; }

// It rises from where the player saw it last.
void TeamTreasurePopupController::addBar(Node& scene, int starsBefore) {
    const float from = treasure_.fillerAt(starsBefore), to = treasure_.fillerAt(treasure_.GetTeamScore());
    const Vec2 middle{barX, heightAt(.5f)};
    addPicture(scene, check->eventTimer->path("bar"), middle);
    Picture& fill = addPicture(scene, check->eventTimer->path("bar_fill"), middle);
    fill.fill = Picture::Fill::up;
    fill.setFillAmount(from);
    // The star below moves with the same delay, length and easing, which keeps it on the edge of
    // the rising fill.
    tween::fill(fill.node(), to, 1).ease(Ease::linear).delay(.4f).real();
    for (const TeamTreasureGiftBox& box : treasure_.boxes)
        addPicture(scene, check->eventTimer->path("trail"), {barX + 56, heightAt(box.FillerAmount)});
    Node& star = addIcon(scene, "star", {barX, heightAt(from)}, 52).node();
    // risen is captured by value because from and to are gone when the animation ends. The stars
    // burst only if the bar has really moved up.
    tween::moveY(star, heightAt(to), 1).ease(Ease::linear).delay(.4f).real().done([&star, risen = to > from] {
        if (risen) burst(star, "stars");
    });
}

void TeamTreasurePopupController::SetRewardBoxes() {
    // The chests are rebuilt from nothing each time, so a second call doesn't stack new ones on
    // the old.
    boxes_->destroyChildren();
    size_t opened = 0;
    for (size_t box = 0; box < treasure_.boxes.size(); ++box) {
        using enum GoalChest::State;
        const std::string number = std::to_string(box + 1);
        opened += treasure_.isClaimed(box);
        // claimed is tested before ready, since a claimed chest is normally unlocked as well. From
        // the third box on, all share the third picture.
        addGoalChest(*boxes_,
                     {.name = "Chest" + number,
                      .picture = "events/contests/chest" + std::to_string(std::min<size_t>(box + 1, 3)),
                      .state = treasure_.isClaimed(box)    ? claimed
                               : treasure_.isUnlocked(box) ? ready
                                                           : locked,
                      .goal = treasure_.boxes[box].GoalScore,
                      .comesWithPrize = isOwed(),
                      .tapped = [this, box](Node& chest) { OpenBox(box, chest); }},
                     {chestX, heightAt(treasure_.boxes[box].FillerAmount) + 8}, 84);
    }
    const int stars = treasure_.GetTeamScore();
    const auto next = std::ranges::upper_bound(treasure_.boxes, stars, {}, &TeamTreasureGiftBox::GoalScore);
    // The first case that fits wins, so a player without a star is told to win a level even if the
    // team has reached every chest. With goals 10, 20 and 40, 12 stars make 20 the next goal and
    // the caption asks for 8 more.
    caption_->set(isOver_                            ? captionWhenOver(isOwed())
                  : opened == treasure_.boxes.size() ? words("You have opened all the chests!")
                  : treasure_.playersGain() == 0     ? words("Win a level to share in the treasure!")
                  : next == treasure_.boxes.end()
                      ? words("Your team has reached every chest!")
                      : withNumbers(words("Collect {0} more stars as a team!"), {next->GoalScore - stars}));
    if (opened == treasure_.boxes.size()) addIcon(*boxes_, "crown", {barX, heightAt(1) + 30}, 48);
}

static void addTeamStars(Node& panel, int from, int to, int goal) {
    Node& pill = addFrame(panel, "pill", {378, 216}, {168, 44});
    addIcon(pill, "star", {-76, 2}, 54);
    Label& label = addLabel(pill, {}, style::heading(25, style::gold), {14, 1}, {120, 34});
    auto show = [&label, goal](int stars) { label.set(outOfText(stars, goal)); };
    // Shown at once, because the count starts only after its delay and the label would be blank
    // until then.
    show(from);
    tween::count(from, to, 1, show).delay(.4f).real().with(pill);
}

void TeamTreasurePopupController::addBoard(Node& panel, const TeamContestRecord& before) {
    const int goal = treasure_.boxes.back().GoalScore;
    int starsBefore = 0;
    // Each member adds at most what is still missing to the last goal. With a goal of 40, gains of
    // 30 and 25 add 30 and then 10. The sum can't overflow and is capped just like GetTeamScore,
    // so the two can be compared.
    for (const TeamContestUser& member : before.eventGrpUsers)
        starsBefore += std::min(member.gain(), goal - starsBefore);

    Node& scene = addScene(panel, *check, isOver_);
    addBar(scene, starsBefore);
    caption_ = addCaption(scene, {});
    boxes_ = scene.add("Chests");
    SetRewardBoxes();

    addOwnTeam(panel, {52, 214}, {430, 52});
    addTeamStars(panel, starsBefore, treasure_.GetTeamScore(), goal);
    Standings list = members(before, 1);
    list.scoreIcon = "star";
    list.opensAtStrip = true;
    list.strip = words("No star yet: no prize");
    // A place within the paid ones shows no prize while its member has no star, in line with
    // closingRewards, which pays nobody without one.
    for (size_t place = 0; place < std::min(list.rows.size(), treasure_.givenRewards.size()); ++place)
        if (list.rows[place].score > 0) list.rows[place].prize = {treasure_.givenRewards[place]};
    const Vec2 size{645, isOver_ ? 346.f : 432};
    addStandings(panel, standingsAt(size) - Vec2{0, 58}, size, std::move(list));
}
