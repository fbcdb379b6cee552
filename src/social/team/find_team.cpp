/*
 * Lists teams, searches them by name or ID, and sifts a given list by name. The lists start from
 * the teams already held, through teamsWhere, and only the search also asks the server. TeamRows
 * keeps the teams on show; its build must run before its show, which needs the list and the
 * notice. FindTeamPopup keeps its whole sorted list apart from the rows, so that each sifting
 * starts from the full list.
 */
#include "social/team/find_team.h"

#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "social/leaderboards/lists.h"
#include "social/popups/popup_manager.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/user_manager.h"

static bool isReady() { return APIHandler::isOpen() && APIHandler::IsLoadedUsersAndTeams(); }

template <class Test>
static std::vector<TeamPtr> teamsWhere(Test holds, size_t most = SIZE_MAX) {
    // Until users and teams are loaded this gives an empty list, which the rows show as no teams
    // found.
    return isReady() ? AllTeams::Teams().where(holds, most) : std::vector<TeamPtr>();
}

void TeamRows::show(std::vector<TeamPtr> teams) {
    // Set before the reload, because the rows read their team from here by index.
    _contactList = std::move(teams);
    NoRecordFoundText->setActive(_contactList.empty());
    list->reload(int(_contactList.size()));
    list->scroll().setShare({});
}

void JoinTeamScroller::InitData() {
    rows.show(teamsWhere([](auto&) { return true; }));
}

// ------------------------------------------------------------------ The search

bool FindTeamScroller::IsSubStringExist(const std::string& fullName, const std::string& substr) {
    return !isBlank(substr) && containsAnyCase(fullName, substr);
}

void FindTeamScroller::OnActive() {
    // Takes up to 100 teams whose level the player has reached: at level 20 a team that requires
    // 20 is in, one that requires 21 is not.
    auto teams = teamsWhere([](auto& team) { return team.RequiredLevel <= CurrentUser::User().ReachLevel; }, 100);
    RecordCache<TeamDetail>::sortDescending(teams, &TeamDetail::TeamScore);
    rows.show(std::move(teams));
}

void FindTeamScroller::Clear() {
    // A search still waiting for the server would otherwise put its result over the fresh list.
    searching_.stop();
    inpField->set("");
    ClearIcon->setActive(false);
    OnActive();
}

void FindTeamScroller::SearchTeam(std::string keyword) {
    // Cuts blanks and line ends from the end: in "Owls \n" the last other character is at 3, so
    // the cut starts at 4. If there is none, npos + 1 wraps to 0 and the whole text goes.
    keyword.erase(keyword.find_last_not_of(" \n") + 1);
    if (hasEmoji(keyword) || isBlank(keyword)) {
        hasEmoji(keyword) ? showToast("Invalid Characters!") : showToast("Please Enter TeamName or TeamID!");
        return Clear();
    }
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    // Only the latest search may fill the list, so the one before it is stopped.
    searching_.stop();
    searching_ = run(search(std::move(keyword)));
}

Routine FindTeamScroller::search(std::string keyword) {
    auto found = teamsWhere(
        [&](auto& team) { return IsSubStringExist(team.TeamName, keyword) || IsSubStringExist(team.TeamID, keyword); });
    // Skips an absent team and one whose ID is already listed, so the held record wins over the
    // copy just read.
    auto add = [&](const TeamPtr& team) {
        if (team && !std::ranges::count(found, team->TeamID, &TeamDetail::TeamID)) found.push_back(team);
    };
    // Compares case, unlike the search above: "owls" lists a held team "Owls" but still asks the
    // server. An exact name among the held teams saves the request.
    const bool exact = std::ranges::count(found, keyword, &TeamDetail::TeamName);
    if (auto id = wholeNumber(keyword); id && !exact) {
        auto read = LoaderController::during(TeamManager::GetTeamFromServerByTeamID(std::to_string(*id)));
        // A search that is stopped while it waits here never reaches the lines that change the
        // list.
        co_await until([&read] { return read.done(); });
        add(read.result().team);
    } else if (!exact) {
        const std::string name(withoutBlanks(keyword));
        auto read = LoaderController::during(TeamManager::GetTeamsFromServerByTeamName(name));
        co_await until([&read] { return read.done(); });
        for (const TeamPtr& team : read.result())
            if (team->TeamName == name) add(team);
        // Teams that merely contain the word may still be listed; the hint is about the exact
        // name.
        if (!std::ranges::count(found, name, &TeamDetail::TeamName))
            showToast("Please Enter TeamID if not getting Team!");
    }
    rows.show(found);
    ClearIcon->setActive(true);
}

// ------------------------------------------------------------------ Sifting

void FindTeamPopup::Show() {
    PopupView::Show();
    FindNameInputField->set("");
}

void FindTeamPopup::SetData(std::vector<TeamPtr> teams, bool isChooseTopTeams) {
    isChooseTopTeams_ = isChooseTopTeams;
    topTeamList.list->node().parent()->setActive(isChooseTopTeams);
    joinTeamList.list->node().parent()->setActive(!isChooseTopTeams);
    teams_ = HelperFunctions::SortingccordingToReachLevel(std::move(teams));
    // Only the list for joining drops empty teams and those above the player's level. The ranking
    // keeps them, so that places don't shift.
    if (!isChooseTopTeams)
        std::erase_if(teams_, [](auto& team) {
            return team->Member == 0 || team->RequiredLevel > CurrentUser::User().ReachLevel;
        });
    (isChooseTopTeams ? topTeamList : joinTeamList).show(teams_);
}

void FindTeamPopup::SearchClick() {
    const std::string typed = FindNameInputField->text();
    // Starts from the whole list and not from the rows on show, so a second word isn't limited by
    // the first. With no match, the toast comes with an empty list.
    std::vector<TeamPtr> matching = teams_;
    std::erase_if(matching, [&](auto& team) { return !containsAnyCase(team->TeamName, typed); });
    if (matching.empty()) showToast("Please Enter Valid Name!");
    (isChooseTopTeams_ ? topTeamList : joinTeamList).show(matching);
}

// ------------------------------------------------------------------ The look

void TeamRows::build(Node& area, bool ranked) {
    // The handlers made here keep `this`, so the TeamRows must stay at its address once built.
    auto fill = [this](auto& row, int index) { row.SetData(_contactList[index], index); };
    list = ranked ? addRowsOf<TopTeam_LBTeamDetail>(area, fill) : addRowsOf<JoinTeam_LBTeamDetail>(area, fill);
    changes_.add(GameDelegates::onUpdateLeaderBoardTeams, [this] {
        // Swaps in the newest record of each team by ID. Order and number stay the same, so a
        // refresh is enough; a team no longer found keeps its old record.
        for (TeamPtr& team : _contactList)
            if (TeamPtr now = AllTeams::find(team->TeamID)) team = now;
        if (list) list->refresh();
    });
    NoRecordFoundText = addEmptyNotice(area, "team", words("No teams found"));
}

void addAllTeamsList(Node& page) { page.attach<JoinTeamScroller>().rows.build(page, false); }

void addTeamSearch(Node& page) {
    auto& it = page.attach<FindTeamScroller>();
    const float top = page.size().y / 2 - 28;
    it.inpField = addSearchBar(page, top, "SearchField", "SearchTeam", words("Team name or ID"),
                               [&it](const std::string& keyword) { it.SearchTeam(keyword); });
    it.ClearIcon =
        addAction(page, "ClearSearch", {}, "red", {172, top}, {40, 40}, [&it](Button&) { it.Clear(); }, "cross").node();
    // Leaves a strip of 64 at the top for the search bar: on a page 400 high the results reach
    // from -200 to 136, and the bar is centred at 172.
    it.rows.build(page.add("Results", {0, -32}, page.size() - Vec2{0, 64}), false);
}

void FindTeamPopup::build() {
    Node& panel = buildTeamPopup(*this, SelectPopup::FindTeamPopup, words("Search"), "blue", {844, 570});
    Node& page = addFrame(panel, "card_cream", {0, -12}, {792, 500}).add("Page", {0, 2}, {764, 468});
    FindNameInputField =
        addSearchBar(page, 206, "FindNameField", "FindName", words("Team name"), [this](auto&) { SearchClick(); });
    joinTeamList.build(page.add("ToJoin", {0, -32}, {764, 404}), false);
    topTeamList.build(page.add("Ranked", {0, -32}, {764, 404}), true);
    // Replaces the filling set by build, so it must follow it. The place comes from teams_ and not
    // from the row: if only the third team matches, it is still given index 2.
    topTeamList.list->fillCell = [this](Node& cell, int index) {
        const TeamPtr& team = topTeamList._contactList[index];
        cell.need<TopTeam_LBTeamDetail>().SetData(
            team, int(std::ranges::find(teams_, team->TeamID, &TeamDetail::TeamID) - teams_.begin()));
    };
}
static const TemplateDefinition findTeam{"Social/FindTeam", [](Node& node) { node.attach<FindTeamPopup>().build(); }};

void addTopTeamsPage(Node& page) {
    const float top = page.size().y / 2 - 26;
    addLabel(page, words("Top teams"), style::onPaper(28), {0, top}, {500, 44});
    auto find = [](Button&) {
        PopupManager::THIS->WhichPopupOn(SelectPopup::FindTeamPopup, false);
        // The `true` picks the ranked list, where teams that the player can't join are shown too.
        FindTeamPopup::THIS->SetData(teamsWhere([](auto&) { return true; }), true);
    };
    addAction(page, "FindTeam", {}, "blue", {page.size().x / 2 - 48, top}, {52, 52}, find, "magnifier");
    addTeamList(page.add("Ranking", {0, -28}, page.size() - Vec2{0, 56}), TeamListKind::world);
}
