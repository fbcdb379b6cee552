/*
 * Shows the ranking popup once users and teams are loaded, and switches between its boards. A
 * signal leads to OpenPopup, which starts WaitForOn; that loads the data, opens the panel and only
 * then sets isActive. The upper tabs choose teams or players, the lower ones the world or the
 * country. CurrentActivateBlock links the two rows: it tells the lower tabs which board they
 * belong to.
 */
#include "social/leaderboards/leaderboard.h"

#include "core/services/network.h"
#include "core/text_sound/localised_text.h"
#include "shell/external_links.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/rope_button.h"
#include "social/leaderboards/lists.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"

using Popup = LeaderBoardNewPopupController;

void Popup::onWake() {
    wanted_.add(TeamScreens::leaderboardWanted, [this] { OpenPopup(); });
    RegisterOpenAction([this] { Topbar1BtnClick(players); });
}

void Popup::OpenPopup() {
    if (isOffline()) return InternetConnection::Instance->OpenNoInternetConnectionPanel();
    // While the data loads the popup isn't open yet, so the running routine has to be checked too;
    // otherwise a second request would start a second load.
    if (!isPopupOn && !WaitForLeaderBoardCoroutine.running()) WaitForLeaderBoardCoroutine = run(WaitForOn());
}

Routine Popup::WaitForOn() {
    co_await APIHandler::LoadUserAndTeamsIfNotLoaded(true);
    // The wait can end without the data, in which case the panel stays closed.
    if (!APIHandler::IsLoadedUsersAndTeams()) co_return showToast("Something Went Wrong! Please Try Again Later!");
    OpenPanel();
    panelRopePackButtonController->SetButton([this] { ClosePopup(); });
    isActive = true;
}

void Popup::ClosePopup() {
    isActive = false;
    ClosePanel();
}

void Popup::Topbar1BtnClick(int index) {
    // Topbar2BtnClick below reads CurrentActivateBlock, so it is set first. The lower tabs go to
    // -1, no tab's index, and then to 0, which chooses the world list afresh.
    Topbar2Btns[CurrentActivateBlock = index].SetTab(-1);
    Topbar1Btns.SetTab(index);
    Topbar2BtnClick(0);
}

// Needs an earlier Topbar1BtnClick, since CurrentActivateBlock starts at -1, which is no place in
// the array.
void Popup::Topbar2BtnClick(int index) { Topbar2Btns[CurrentActivateBlock].SetTab(index); }

void Popup::onFocus(bool focused) {
    // Acts when the game comes back to the front and the connection went in the meantime.
    if (!focused || !isActive || !isOffline()) return;
    InternetConnection::Instance->OpenNoInternetConnectionPanel();
    ClosePopup();
}

// ------------------------------------------------------------------ The look

static Node& addBar(Node& parent, float x) {
    Node& bar = parent.add("Bar", {x, 208}, {380, 56});
    bar.attach<Layout>(Layout::row, 6);
    return bar;
}

static void buildLeaderboard(Node& node) {
    auto& it = node.attach<Popup>();
    Node& panel = buildPopupPanel(it, words("Ranking"), "orange", {860, 570}, [&it] { it.ClosePopup(); });
    panel.setPosition({44, panel.position().y});  // clear of the sign on the rope
    addFrame(panel, "card_cream", {0, -44}, {808, 436});
    Node& boards = addBar(panel, -210);
    auto addBoard = [&](Popup::Board board, const char* name, std::string text, const char* icon) {
        Node& page = it.Topbar1Btns.add(boards, panel, name, std::move(text), icon, {186, 56},
                                        [&it](int index) { it.Topbar1BtnClick(index); });
        Node &bar = addBar(page, 210), &area = page.add("Lists", {0, -42}, {780, 408});
        // The world goes first and so becomes lower tab 0, the one that Topbar1BtnClick selects.
        for (bool local : {false, true}) {
            Node& list = it.Topbar2Btns[board].add(
                bar, area, local ? "OfCountry" : "OfWorld", local ? words("Country") : words("World"),
                local ? "home" : "language", {186, 56}, [&it](int index) { it.Topbar2BtnClick(index); });
            board == Popup::players ? addPlayerList(list, local)
                                    : addTeamList(list, local ? TeamListKind::country : TeamListKind::world);
        }
    };
    // The order must match the enum Board: a tab's index in the upper bar is also the index into
    // Topbar2Btns.
    addBoard(Popup::teams, "TeamsBoard", words("Teams"), "team");
    addBoard(Popup::players, "PlayersBoard", words("Players"), "person");
    it.panelRopePackButtonController = addRopeButton(panel, {-522, 110});
    if (!ExtentionMethods::discordLink().empty())
        addAction(
            panel, "Community", {}, "purple", {-480, -236}, {64, 64},
            [](Button&) { openPage(ExtentionMethods::discordLink()); }, "chat");
}
static const TemplateDefinition leaderboard{"Social/Leaderboard", buildLeaderboard};
