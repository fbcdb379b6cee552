// What moves on the team quest's board: the held quest's bar fills after a level, and the star of a completed quest
// flies to the team's bar.
#include "shell/widgets/input_switch.h"
#include "team_events/team_quest/main_popup.h"

// Real seconds, so the board moves even when the game's time stands still.
static constexpr float afterOpening = .5f, scrollSeconds = .4f, fillSeconds = .9f, betweenCards = .05f;

void TeamQuestMainPopUp::playPendingProgress() {
    // Taking the data out means it plays at most once. It is dropped if the player no longer holds
    // that quest.
    const auto data = std::exchange(event_.progressToShow, {});
    if (data && event_.GetActiveTask() && event_.GetActiveTask()->id == data->taskID)
        run(OnPlayProgressAnimation(*data));
}

// The data comes by value, because the caller's copy is gone once this routine first waits.
Routine TeamQuestMainPopUp::OnPlayProgressAnimation(TeamQuestProgressAnimationData data) {
    // Lives as long as the routine, so input is held back to the end; busy_ keeps the board's
    // other actions and refreshes away meanwhile.
    const InputPause pause;
    busy_ = true;
    const TeamSingleQuestData& quest = *event_.teamQuestData.GetQuestOf(data.taskID);
    fillCard(quest, data.previousScoreValue);
    const Ref card = cardOf(quest).node;
    co_await realSeconds(afterOpening);

    // Two lines are in view, and the card's is to be the lower one.
    const int line = int(&cardOf(quest) - cards_.data()) / questsInLine;
    const float below = float(std::max(0, line - 1)) * card->size().y;
    tween::value(0, below, scrollSeconds, [this](float y) { quests_->setScrolled({0, y}); }).real().with(*card);
    // The wait is skipped when the list hasn't moved.
    co_await realSeconds(line > 1 ? scrollSeconds : 0);

    co_await tween::scale(*card, 1.07f, .25f).ease(Ease::backOut).real();
    playSound("TeamQuestProgress");
    // With 4 before and 3 added the bar counts from 4 to 7.
    const Tween filling =
        tween::count(
            data.previousScoreValue, data.previousScoreValue + data.totalAddedProgress, fillSeconds,
            [bar = cardOf(quest).bar, total = data.totalTargetProgress](int progress) { bar.show(progress, total); })
            .real()
            .with(*card);
    co_await filling;
    co_await tween::scale(*card, 1, .25f).delay(.2f).real();
    if (data.isTaskCompleted) {
        playSound("TeamQuestDone");
        burst(*card->parent(), "stars", card->parent()->toLocal(card->worldPosition()));
        co_await tween::punchScale(*card, .12f, .6f, 5).real();
    }
    busy_ = false;
    // A completed quest goes straight to its claim. Otherwise the card is filled again from the
    // event's data, as it has shown the animation's numbers so far.
    data.isTaskCompleted ? claimQuest(quest) : fillCard(quest);
}

void TeamQuestMainPopUp::OnPlayStarCollectAnimation(Vec2 from, int starsBefore) {
    Node& star = addIcon(*trail_->parent(), "star", trail_->parent()->toLocal(from), 46).node();
    // The team's bar changes only when the star lands, starting from the count before the claim.
    auto arrive = [this, &star, starsBefore] {
        star.destroy();
        SetUI(starsBefore);
        playSound("TeamQuestStar");
        burst(*barStar_, "stars");
        tween::punchScale(*barStar_, .3f, .4f, 5).real();
    };
    sequence()
        .append(tween::scale(star, 2.2f, .35f).ease(Ease::backOut))
        .wait(.15f)
        .append(tween::jump(star, barStar_->worldPosition(), (barStar_->worldPosition() - from).y * .3f, 1, .6f)
                    .ease(Ease::sineInOut))
        .join(tween::scale(star, 1.3f, .6f))
        .call(arrive)
        .with(star)
        .real();
}

void TeamQuestMainPopUp::OnEachSingleQuestUIRefresh() {
    float wait = 0;
    for (const TeamSingleQuestData& quest : event_.teamQuestData.teamSingleQuestDatas) {
        Node& card = *cardOf(quest).node;
        fillCard(quest);
        // Whatever still moves the card is stopped and its size put back first, or the new punch
        // would start from a size caught halfway. The cards follow one another at 0, .05, .1
        // seconds and so on.
        tween::stopAll(card);
        card.setScale(1);
        tween::punchScale(card, -.06f, .25f, 2).delay(wait).real();
        wait += betweenCards;
    }
}
