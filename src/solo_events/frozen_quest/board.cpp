/*
 * Shows the quest's board and plays what has happened since it was last seen. ShowPanel builds the
 * view, and showState draws the present state and then runs playWhatIsDue, which lets the figures
 * hop on, lets the player's own fall or closes the board for a waiting prize. While that routine
 * runs, further calls to show are ignored and the close button does nothing, unless the tutorial
 * is running. The tutorial is a routine of its own that waits for Continue at each step.
 */
#include "solo_events/frozen_quest/board.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "platform/text/text.h"
#include "shell/popups/info_popups.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/input_switch.h"
#include "solo_events/frozen_quest/quest_flow.h"

using Board = FrozenQuestMainPopupUI;
using View = QuestBoardView;

static FrozenQuestEvent& quest() { return FrozenQuestController::quest(); }
static int steps() { return quest().frozenQuestData->totalLevelStreakToCompleteForWin; }
static int field() { return quest().frozenQuestData->totalNumberOfPlayersThatCanJoin; }
static bool isDecided() { return quest().frozenQuestEventState == FrozenQuestEventState::EVENT_RESULT_DECLARED; }

void Board::onWake() {
    popup = EventPopup::add(node(), "QuestBoard", [this] { CloseButtonClick(); });
}

void Board::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // The callback is left with the controller, and the opening takes the same way as a tap on
    // Play.
    FrozenQuestController::Instance->turn = std::move(closeCallback);
    FrozenQuestController::Instance->OnButtonClick_Play();
}

// Neither a hop to show nor a result to tell: the board can wait.
bool Board::canWaitForNextVisit() const { return !quest().canPlayLevelProgressAnimation() && !isDecided(); }

void Board::ShowPanel() {
    // Building the view anew would take the figures away from the routine that is moving them.
    if (playing_.running()) return;
    addView();
    OpenPanel();
    showState();
    keepTrue(
        *view.panel, [] { return std::pair(quest().frozenQuestEventState, quest().step()); }, [this] { showState(); });
}

void Board::showState() {
    if (playing_.running()) return;
    RefreshUI();
    playing_ = run(playWhatIsDue());
}

void Board::CloseButtonClick() {
    // During the tutorial the close button counts as Continue, so the tutorial cannot be left
    // halfway by it.
    if (tutorial_.running())
        OnButtonClick_Continue();
    else if (!playing_.running())
        HidePanel();
}

void Board::HidePanel() {
    if (!isPanelOpen) return;
    popup->close();
    ClosePanel();
    FrozenQuestController::Instance->OnMainLevelPanelVisited();
}

// ------------------------------------------------------------------ As it stands

void Board::showCounters(int step, int players) {
    view.currentLevelsText->set(outOfText(step, steps()));
    view.currentPlayersText->set(outOfText(players, field()));
}

static std::string message() {
    if (quest().hasPrizeWaiting()) return words("Congratulations! You completed the challenge!");
    // A waiting prize has been asked for above, so a declared result means a loss here;
    // playWhatIsDue keeps the same order.
    if (isDecided()) return words("You Lost! Better luck next time!");
    if (quest().step() > 0) return words("Congratulations! You advanced to the next step!");
    return withNumbers(words("Beat {0} levels to complete the challenge!"), {steps()});
}

void Board::RefreshUI() {
    showCounters(quest().step(), quest().GetTotalPlayersLeft(quest().step()));
    // Seven of the ten figures. The last three are there to fall and stand only while a scene is
    // played.
    view.stand(quest().step(), View::staying);
    view.mainMessageText->set(message());
}

// ------------------------------------------------------------------ What has happened since

Routine Board::playWhatIsDue() {
    if (quest().canPlayLevelProgressAnimation()) {
        // Noted before the scene plays and not after it, so a scene that is cut short is not due
        // again.
        quest().markShown();
        co_await advance(quest().step() - 1, quest().step());
        // Back from the ten figures of the scene to the seven that stay.
        RefreshUI();
    }
    if (quest().hasPrizeWaiting())
        HidePanel();
    else if (isDecided())
        co_await eliminate(quest().step());
}

Routine Board::advance(int from, int to) {
    constexpr float afterThePlayer = .2f, betweenHops = .07f, counting = .6f;
    const int before = quest().GetTotalPlayersLeft(from), after = quest().GetTotalPlayersLeft(to);
    // Lives as long as the routine, so input is held until the counters are done.
    InputPause pause;
    showCounters(from, before);
    // RefreshUI has already drawn the new step, so the scene first sets everything back to the old
    // one.
    view.stand(from, View::markerCount);
    co_await realSeconds(1);

    Sequence hops = sequence();
    // The player's figure hops at 0, the next at .27 s and the seventh at .62 s; the player's hop
    // alone is heard.
    for (size_t i = 0; i < View::staying; ++i)
        hops.insert(i == 0 ? 0 : afterThePlayer + betweenHops * float(i),
                    view.hop(i, View::playerPosition(to, i), i == 0));
    co_await hops.real().with(*view.sea);

    Sequence falls = sequence();
    // The falls begin at 0, .14 and .42 s, with a growing gap. The fallen are markers 7 to 9,
    // after those who stay.
    for (size_t k = 0; k < View::numberOfPlayersToThrowOut; ++k)
        falls.insert(betweenHops * float(k * (k + 1)),
                     view.fall(View::staying + k, View::throwOutPosition(to, k), true));
    co_await falls.real().with(*view.sea);

    // The step changes first, beside the old number of players; that number then runs down in its
    // own pop.
    Tween nextStep = sequence().wait(.25f).call([=, this] { showCounters(to, before); }).wait(.25f);
    Tween fewer = tween::count(before, after, counting, [=, this](int players) { showCounters(to, players); });
    Sequence counters = sequence();
    counters.append(View::popCounter(*view.currentLevelsText, nextStep))
        .append(View::popCounter(*view.currentPlayersText, fewer.ease(Ease::linear)))
        .wait(.5f);
    co_await counters.real().with(*view.sea);
}

Routine Board::eliminate(int reached) {
    InputPause pause;
    view.stand(reached, View::markerCount);
    co_await realSeconds(1);
    // The player falls short of the next floe: after step 3 before the fourth. The limit keeps
    // this on the board when the last step was already reached.
    Sequence fall = view.fall(0, View::throwOutPosition(std::min(reached + 1, steps()), 0), false);
    co_await fall.wait(.2f).real();
}

// ------------------------------------------------------------------ The tutorial

void Board::PlayTutorial() { tutorial_ = run(tutorial()); }
void Board::OnButtonClick_Continue() { continued_ = true; }

Routine Board::tutorial() {
    struct Step {
        Ref<Node> highlighted;
        std::string message;
    };
    const Step all[] = {
        {view.markers[0].node, words("This is you. Each level you win is a hop to the next floe.")},
        {view.currentPlayersText->node().parent(), words("Lose a level, and you fall into the sea and are out.")},
        {view.prize, words("Those who reach the treasure share the grand prize!")}};
    // The bubble can be missing; the steps then still light up their parts and wait for Continue.
    Ref<RewardInfoPopUp> bubble =
        CommonPanelHandler::instance ? CommonPanelHandler::instance->MessageRewardInfoPopup : nullptr;
    Ref<Node> backdrop = addTutorialBackdrop();
    view.mainMessageText->visible = false;  // its button lies there
    for (const Step& step : all) {
        {
            // Held just for this block. Input must be free again before the wait below, or
            // Continue could not be pressed.
            InputPause pause;
            // The first step takes .5 s to begin, the later ones .25 s.
            co_await realSeconds(&step == all ? .5f : .25f);
            // Lifts the part one above the board's own screen; clearOrder takes this back when the
            // step is over.
            step.highlighted->setOrder(view.panel->above<Screen>()->order + 1);
            tween::fade(*backdrop, 1, .25f).real();
            if (bubble) {
                bubble->OnShowPopUpInformation(step.message, *step.highlighted, InfoPopUpLayoutType::VERTICAL);
                bubble->stay();
            }
            co_await realSeconds(1);
        }
        // Cleared right before the wait, so an earlier press does not skip the step.
        continued_ = false;
        co_await until([this] { return continued_; });
        if (bubble) bubble->HidePopUp();
        step.highlighted->clearOrder();
    }
    // Awaited, so the backdrop has faded out before it is destroyed.
    co_await tween::fade(*backdrop, 0, .25f).real();
    backdrop->destroy();
    view.mainMessageText->visible = true;
}
