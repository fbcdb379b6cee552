/*
 * Builds the look of the hub and of the popup that explains teams, and registers both as
 * templates. The hub and its tab controller are attached to the same root node, and the builders
 * below it fill their references to labels, buttons and pages, which the hub's logic then updates.
 * Tap handlers capture those two components by reference, so they must live as long as the
 * widgets. Tabs are numbered by the order in which they are added, which ties this layout to the
 * enums of the controller.
 */
#include "accounts/prompts.h"
#include "core/save/save_keys.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/time/event_schedule.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "social/chat/global_chat.h"
#include "social/chat/team_chat.h"
#include "social/friends/invitations.h"
#include "social/leaderboards/lists.h"
#include "social/team/create_team.h"
#include "social/team/find_team.h"
#include "social/team/hub.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"

using Hub = CommunityPopupCotroller;

static void addHeader(Node& panel, Hub& hub) {
    Node& card = addFrame(panel, "card_gold", {-400, 146}, {236, 196});
    card.name = "OwnTeam";
    makeTappable(card, [&hub] { hub.TeamIconClick(); });
    // The badge and the empty labels are placeholders until UpdateTeamIcon writes the player's
    // team into them.
    hub.TeamIcon = addPicture(card, TeamModuleScriptable::get().TeamIconList[0], {0, 36}, {104, 104});
    hub.TeamName = addLabel(card, {}, style::onPaper(26), {0, -36}, {208, 36});
    hub.OnlineUsersText = addLabel(card, {}, style::body(18), {0, -66}, {208, 24});
    hub.OnlineUsersText->node().attach<ChangesByItself>();  // who does nothing for some minutes is away
    addAction(
        panel, "TeamsInfo", {}, "blue", {-486, 212}, {46, 46}, [&hub](Button&) { hub.InfoClick(); }, "info")
        .node()
        .attach<FadesBehind>(1);
}

static void addJoinPage(Node& page, CommunityTabController& tabs) {
    Node& bar = page.add("Bar", {0, page.size().y / 2 - 28}, {page.size().x, 56});
    bar.attach<Layout>(Layout::row, 10);
    // The area is 64 shorter than the page and moved down by half of that, which frees the top for
    // the bar. On a page 468 high the bar spans 234 to 178 and the area 170 to -234, with 8
    // between them.
    Node& area = page.add("Area", {0, -32}, page.size() - Vec2{0, 64});
    auto add = [&](const char* name, std::string text, const char* icon) -> Node& {
        return tabs.TeamsTopbar.add(bar, area, name, std::move(text), icon, {236, 54},
                                    [&tabs](int index) { tabs.TeamsTopbarClick(index); });
    };
    // These three follow the order of TeamsTab. Adding one elsewhere in the row would make
    // TeamsTopbarClick open the wrong page.
    addTeamList(add("SuggestedTeams", words("For you"), "star"), TeamListKind::toJoin);
    addAllTeamsList(add("AllTeams", words("All teams"), "team"));
    addCreateTeamForm(add("CreateTeamTab", words("Create Team"), "plus"));
}

static Node& addSignInBlock(Node& area) {
    Node& block = area.add("SignInBlock");
    // Draws five stickers, 0, 2, 4, 6 and 9, from x -220 to 220 in steps of 110, with every second
    // one 24 higher.
    for (int face = 0; face < 5; ++face)
        addPicture(block, TeamModuleScriptable::get().EmojiList[face == 4 ? 9 : face * 2],
                   {110.f * float(face - 2), face % 2 ? 130.f : 106.f}, {104, 104});
    addLabel(block, words("Sign in to join a team, chat and share lives!"), style::body(28), {0, -10}, {600, 90});
    addAction(block, "OpenSignIn", words("Sign in"), "green", {0, -120}, {280, 76},
              [](Button&) { LoginPopupController::instance->OpenPopup(); });
    return block;
}

static void buildHub(Node& node) {
    auto& hub = node.attach<Hub>();
    auto& tabs = node.attach<CommunityTabController>();
    Node& panel = buildTeamPopup(hub, SelectPopup::CommunityPopup, words("Teams"), "blue", {1090, 570});
    addHeader(panel, hub);
    Node& side = panel.add("SideTabs", {-400, -108}, {236, 300});
    side.attach<Layout>(Layout::column, 3).align = {.5f, 1};
    // Pages and the sign-in block share this area, because SideTabClick shows one in place of the
    // other.
    Node& area = addFrame(panel, "card_cream", {122, -12}, {792, 500}).add("Pages", {0, 2}, {764, 468});
    auto add = [&](const char* name, std::string text, const char* icon) -> Node& {
        return tabs.SideTabs.add(side, area, name, std::move(text), icon, {236, 57},
                                 [&tabs](int index) { tabs.SideTabClick(index); });
    };
    // The five calls follow the order of SideTab, from joinTab at 0 to searchTab at 4.
    // SideTabClick and UpdateTab address tabs by those numbers, so a new tab needs the same place
    // in both.
    addJoinPage(add("JoinTeamTab", words("Join a team"), "team"), tabs);
    add("GlobalChatTab", words("World chat"), "language").attach<GlobalChatUIPanel>().build();
    addTopTeamsPage(add("TopTeamsTab", words("Top teams"), "trophy_gold"));
    add("TeamChatTab", words("Team chat"), "chat").attach<ChatTeamPanel>().build();
    addTeamSearch(add("SearchTeamTab", words("Search"), "magnifier"));
    Node& chatTab = tabs.SideTabs[CommunityTabController::teamChatTab].button->node();
    // Moves the button within the column, not in the list of tabs, so its index stays teamChatTab.
    // It takes turns with the join button, since UpdateTab hides one of the two.
    chatTab.toBack();
    addWaitingCount(chatTab, {106, 16}, CurrentTeam_ChatManager::requestsToAnswer);
    // Sits in the same column as the tabs but isn't one of them: it opens the team's page and
    // leaves the current tab alone.
    hub.membersButton = addAction(
                            side, "TeamMembers", words("Members"), "green", {}, {236, 57},
                            [&hub](Button&) { hub.ViewTeamClick(); }, "friends")
                            .node();
    hub.inviteButton = TeammateInvitePopUp::add(panel, {-314, 212});
    tabs.ConnectFBBlock = addSignInBlock(area);
}
static const TemplateDefinition hub{"Social/Hub", buildHub};

// "From level 64", until then, and how many members it takes.
static std::string teamEventsNeed() {
    // Starts above any real level, so the first event replaces it. With events at 80, 64 and 120
    // the result is 64; the test below is strict, so a player at 64 already sees the members
    // alone.
    int first = INT_MAX;
    for (const std::string& event : std::initializer_list<std::string>{
             DBKeys::TeamTreasureEvent, DBKeys::TeamQuestEvent, DBKeys::TeamTournamentEvent})
        first = std::min(first, EventSchedule::GetUnlockedAt(event));
    const std::string members =
        withNumbers("<icon=art/ui/icons/friends> {0}+", {DBKeys::TeamQuestEvent_RequiredMembers});
    return highestLevel() < first ? withNumbers(words("Unlock at {0}"), {first}) + "\n" + members : members;
}

static void buildInfo(Node& node) {
    Node& panel =
        buildTeamPopup(node.attach<PopupView>(), SelectPopup::InfoPopup, words("Cook together!"), "blue", {820, 420});
    // The third text is a condition and may be empty, which changes the layout of its card.
    const std::tuple<std::string, std::string, std::string> steps[] = {
        {"social/badges/1", words("Join a team, or start your own."), ""},
        {"art/ui/icons/heart", words("Ask for lives, and earn coins by giving them."), ""},
        {"art/ui/icons/trophy_gold", words("Win prizes together in team events."), teamEventsNeed()}};
    float x = -254;
    for (auto& [picture, text, need] : steps) {
        // The exchange hands over the old x and moves on by 254, so the cards stand at -254, 0 and
        // 254. Being 244 wide, they leave gaps of 10.
        Node& card = addFrame(panel, "card_cream", {std::exchange(x, x + 254), -20}, {244, 310});
        addPicture(card, picture, {0, 72}, {130, 130});
        // With a condition the text moves up and its box shrinks from 130 to 84. It then ends at
        // -90, just where the condition's box begins.
        addLabel(card, text, style::body(24), {0, need.empty() ? -72.f : -48.f}, {210, need.empty() ? 130.f : 84.f});
        if (!need.empty()) addLabel(card, need, style::caption(20), {0, -116}, {216, 52});
    }
}
static const TemplateDefinition info{"Social/TeamsInfo", buildInfo};
