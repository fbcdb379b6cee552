/*
 * Lays out the team's page and the player's card, and registers each builder under its template's
 * name. The builders create the nodes, store Refs to them in the popup and wire the taps; the
 * texts and pictures that depend on a record are set later by the popups' `SetData`. Handlers hold
 * the popup by reference, which works because it is attached to the node that the page is built
 * on. Both pages share the same table of facts.
 */
#include "core/text_sound/localised_text.h"
#include "shell/rewards/widgets.h"
#include "social/team/rows.h"
#include "social/team/team_page.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"

// A line of a table 300 wide; returns its value.
static Label& addFact(Node& table, const char* icon, std::string caption) {
    // Icon and value end flush with the line: the 32 wide icon at -134 starts at -150, and the 112
    // wide value at 94 ends at 150, where its text is aligned. Without wrapping a long value can't
    // spill into the next line.
    Node& line = table.add("Fact", {}, {300, 36});
    addIcon(line, icon, {-134, 0}, 32);
    addLabel(line, std::move(caption), style::left(style::caption(20)), {-32, 0}, {160, 28});
    TextStyle value = style::body(22);
    value.align = Align::right;
    value.wrap = false;
    return addLabel(line, {}, value, {94, 0}, {112, 30});
}

static Node& addTable(Node& parent, Vec2 at) {
    // Both users of the table give it six lines; at 36 each they take 216 of the 224, so a seventh
    // wouldn't fit.
    Node& table = parent.add("Facts", at, {300, 224});
    table.attach<Layout>(Layout::column, 1);
    return table;
}

AboutTeam addAboutTeam(Node& parent, Vec2 at) {
    Node& card = addFrame(parent, "card_cream", at, {340, 400});
    Node& head = addFrame(card, "card_gold", {0, 120}, {316, 136});
    Node& table = addTable(card, {0, -68});
    // These two are made ahead of the result because `typeIcon` is looked up from the type's line,
    // where `show` swaps the closed lock for the open one.
    Label& id = addFact(table, "ticket", words("Team ID"));
    Label& type = addFact(table, "lock_open", words("Type"));
    // Braced initialisers run from left to right, so the order here is also the order of the
    // remaining facts in the table. It must match the order of the fields in `AboutTeam`.
    return {.teamIcon = addPicture(head, TeamModuleScriptable::get().TeamIconList[0], {-98, 2}, {100, 100}),
            .typeIcon = type.node().parent()->needBelow<Picture>(),
            .teamName = addLabel(head, {}, style::left(style::onPaper(26)), {52, 32}, {188, 38}),
            .teamSlogan = addLabel(head, {}, style::left(style::body(19)), {52, -20}, {188, 66}),
            .teamID = id,
            .teamType = type,
            .teamScore = addFact(table, "trophy_gold", words("Score")),
            .requiredLevel = addFact(table, "star", words("Required level")),
            .helps = addFact(table, "heart", words("Lives shared")),  // within it; its members may give others, too
            .members = addFact(table, "team", words("Members"))};
}

OwnTeamButtons addOwnTeamButtons(Node& row, PopupView& popup, Vec2 size, bool withWords) {
    // Without words the first two become squares as high as the row: for {192, 64} they are 64 by
    // 64, and with the Leave button the three take 320 of the 340 that the team's page gives them.
    const Vec2 small = withWords ? size : Vec2{size.y, size.y};
    OwnTeamButtons buttons{addAction(
                               row, "EditTeam", withWords ? words("Edit") : "", "green", {}, small,
                               [&popup](Button&) { OwnTeamButtons::ChangeClick(popup); }, "pencil")
                               .node(),
                           addAction(
                               row, "ClearChat", withWords ? words("Clear chat") : "", "orange", {}, small,
                               [&popup](Button&) { OwnTeamButtons::ClearChatHistoryClick(popup); }, "dustbin")
                               .node()};
    // Not kept among the buttons, since `show` hides just the other two.
    addAction(row, "LeaveTeam", words("Leave team"), "red", {}, size, [](Button&) { OwnTeamButtons::LeaveClick(); });
    return buttons;
}

static void buildTeamPage(Node& node) {
    auto& it = node.attach<AboutJoinTeamPopup>();
    Node& panel = buildTeamPopup(it, SelectPopup::AboutJoinTeamPopup, words("Team"), "orange", {1050, 550});
    it.aboutTeam = addAboutTeam(panel, {-326, 32});
    Node& area = addFrame(panel, "card_cream", {174, -10}, {644, 484}).add("Members", {0, 2}, {620, 456});
    // The record is looked up in `members` when a row is filled, so the list's size must not
    // exceed that of `members`.
    it.scrollRect = addRowsOf<TopPlayers_LBUserDetail>(
        area, [&it](auto& row, int index) { row.SetData(it.members[index], index, SelectPopup::AboutJoinTeamPopup); });

    // This block and the player's own lie at the same place; `SetData` activates one and hides the
    // other. Within it, Join and the grey button share a place too, and `showRequesting` swaps
    // them.
    it.otherTeamBlock = panel.add("OtherTeam", {-326, -212});
    it.JoinBtn = addAction(*it.otherTeamBlock, "JoinTeam", words("Join"), "green", {}, {280, 72},
                           [&it](Button&) { it.AboutJoinClick(); });
    it.RequestingBtn = addButton(*it.otherTeamBlock, words("Request sent"), "grey", {}, {280, 72}).node();
    it.ownTeamBlock = panel.add("MyTeam", {-326, -212}, {340, 64});
    it.ownTeamBlock->attach<Layout>(Layout::row, 8);
    it.ownButtons = addOwnTeamButtons(*it.ownTeamBlock, it, {192, 64}, false);
}
static const TemplateDefinition teamPage{"Social/TeamPage", buildTeamPage};

static void buildUserPage(Node& node) {
    auto& it = node.attach<AboutUserPopup>();
    Node& panel = buildTeamPopup(it, SelectPopup::AboutUserPopup, words("Player"), "blue", {720, 470});
    Node& card = addFrame(panel, "card_cream", {0, 46}, {660, 264});
    it.AvtarPic = addProfilePicture(card, {-176, 26}, 180, false);
    it.DisplayName = addName(card, {-176, -90}, {260, 40}, 30);
    // Centred because the name stands below the picture here, not beside it as in the rows.
    it.DisplayName->style.align = Align::middle;
    Node& table = addTable(card, {150, 2});
    it.ID = addFact(table, "person", words("UserID"));
    it.ReachLevel = addFact(table, "star", words("Level"));
    it.Country = addFact(table, "map", words("Country"));
    it.Help = addFact(table, "heart", words("Lives given"));
    it.RequestHeart = addFact(table, "gift", words("Lives received"));
    it.TeamID = addFact(table, "ticket", words("Team ID"));

    // Everything about the team hangs on this one node, so `SetData` can hide it all at once for a
    // player without a team.
    it.teamTab = addFrame(panel, "card_gold", {0, -148}, {660, 108});
    it.teamIcon = addPicture(*it.teamTab, TeamModuleScriptable::get().TeamIconList[0], {-268, 2}, {84, 84});
    it.teamName = addName(*it.teamTab, {-36, 20}, {356, 34}, 26);
    it.teamDescription = addLabel(*it.teamTab, {}, style::left(style::caption(19)), {-36, -16}, {356, 28});
    addAction(*it.teamTab, "ViewTeam", words("View"), "green", {236, 3}, {150, 60},
              [&it](Button&) { it.ShowTeamDetail(); });
}
static const TemplateDefinition userPage{"Social/UserPage", buildUserPage};
