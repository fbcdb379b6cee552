// The bonus level's board: the player rises towards the cup, beside the list of all ten.
#include "core/text_sound/localised_text.h"
#include "events/tester_buttons.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bonus_level/leaderboard.h"
#include "team_events/contest/board.h"
#include "team_events/contest/standings.h"

// Takes the participants in sorted order, so a row's position in the list is its place, and looks
// each one up in `before` for the place and score that the board moves it from.
static Standings listOf(const std::vector<BonusLevelUser>& before) {
    const Prizes prizes = BonusLevelController::prizes();
    Standings list{.rows = {}, .scoreIcon = "events/bonus_level/icon"};
    for (const BonusLevelUser& user : contest.GetSortedParticipantDatas()) {
        const bool own = user.UserID == CurrentUser::loginId();
        const auto earlier = std::ranges::find(before, user.UserID, &BonusLevelUser::UserID);
        Standing row{.user = own ? CurrentUser::record() : std::make_shared<LBUserDetail>(asUser(user)),
                     .score = user.RoundScore(),
                     .own = own,
                     .pace = user.LevelTime,
                     .before = {{int(earlier - before.begin()), earlier->RoundScore()}}};
        // The row isn't in the list yet, so the size is this row's place from 0. With three prizes
        // the fourth row finds 3 < 3 false and gets none, and a row without points gets none at
        // any place.
        if (list.rows.size() < prizes.size() && row.score > 0) row.prize = prizes[list.rows.size()];
        list.rows.push_back(std::move(row));
    }
    return list;
}

static void addOwnScene(Node& scene, const Standing& own, int place) {
    // Maps a place from 0 to a height between 1 and 0: with ten seats, index 0 gives 1, index 3
    // gives 1 - 3/9, about 0.67, and index 9 gives 0. `place` counts from 1, hence the `place - 1`
    // below.
    auto height = [](int index) { return 1 - float(index) / (BonusLevelController::seats - 1); };
    addClimber(scene, *BonusLevelEventStartCheck::instance, *own.user, height(own.before->index), height(place - 1));
    addRosette(scene, std::to_string(place), {104, -96});
    if (!own.prize.empty()) addGoalPrize(scene, own.prize, {104, 10}, true);
}

void BonusLevel_LeaderBoardController::addBoard(Node& panel, const std::vector<BonusLevelUser>& before) {
    const bool isOver = !contest.IsNewRecord, isCounted = contest.eventState == OnlineEventState::NotActivate;
    Standings list = listOf(before);
    list.board = popOpenCloseAnim;

    Node& scene = addScene(panel, *BonusLevelEventStartCheck::instance);
    const auto own = std::ranges::find_if(list.rows, &Standing::own);
    // Taken now, because the list is moved into addStandings() below. Without an own row, show()
    // gets 0.
    const int ownIndex = own == list.rows.end() ? 0 : int(own - list.rows.begin());
    if (own != list.rows.end()) addOwnScene(scene, *own, contest.YourRank);
    addCaption(scene, isOver || isCounted ? captionWhenOver(contest.hasClaimRewardAvailable)
                                          : words("Every round you win lifts you higher."));

    // The list is 105 lower when the week is over, the case in which the claim button is added
    // below.
    const Vec2 size{641, isOver ? 400.f : 505};
    if (isCounted)
        addEmptyNotice(panel, "trophy_gold", words("This week's rounds are being counted. Come back tomorrow!"),
                       standingsAt(size))
            .setActive(true);
    else
        addStandings(panel, standingsAt(size), size, std::move(list)).show(ownIndex);
    const bool owed = isOver && contest.hasClaimRewardAvailable;
    // at() throws for a place outside the prizes, so it is asked only when a reward is owed;
    // otherwise the button gets an empty prize.
    const Rewards prize =
        owed ? BonusLevelController::prizes().at(size_t(contest.GetRank(CurrentUser::loginId()))) : Rewards();
    if (isOver) addClaimButton(panel, prize, [this] { OnClaimButtonClick(); });
    if (owed) celebrate(panel);
    addTesterButtons(panel, {{"plus", [this] { TestAdd2Score(); }},
                             {"clock", [this] { contest.IsTestFinished = true, close(); }},
                             {"dustbin", [this] { contest._Cheat_ClearDataKey(), close(); }}});
}
