#include "core/text_sound/localised_text.h"
#include "map/map_frame.h"
#include "platform/ui/ui.h"
#include "team_cloud/module/map_entry.h"

static Node& addEntry(Node& row, const char* name, const char* colour, const char* icon, std::function<void()> open) {
    Button& button = addButton(row, {}, colour, {}, {58, 58}, icon);
    button.node().name = name;
    button.clicked.add(std::move(open));
    return button.node();
}

static void buildEntries(Node& node) {
    auto& entry = node.attach<TeamChatGenerator>();
    Node& row = *node.parent()->needBelow<MainUIHolder>().LeftBottom;
    Node& team = addEntry(row, "Teams", "blue", "", [&entry] { entry.LeaderBoardCommonClick(); });
    entry.TeamsBadgeOnLevelScene = addIcon(team, "team", {0, 3}, 42);
    addEntry(row, "Leaderboard", "blue", "trophy_gold", [&entry] { entry.NewLeaderBoardClick(); });
    Node& mail = addEntry(row, "LivesInbox", "blue", "heart", [&entry] { entry.MailBoxPanelOn(); });
    Label& count = addBadge(mail, "-", {24, 24});
    entry.InboxLivesCountTextAr = {count};
    entry.MailIndicator = count.node().parent();
}
static const TemplateDefinition entries{"Map/Teams", buildEntries};

Node& addViewTeamButton(Node& parent, std::function<void()> open) {
    Button& button = addButton(parent, words("View"), "green", {}, {110, 48});
    button.node().name = "ViewTeam";
    button.clicked.add(std::move(open));
    return button.node();
}
