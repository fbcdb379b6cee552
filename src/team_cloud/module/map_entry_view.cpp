/*
 * Builds the social buttons in the map's left menu and ties them to a TeamChatGenerator. The
 * "Map/Teams" template attaches that controller, adds the buttons with their taps leading to it,
 * and hands it the badge picture, the count label and the mark, which it updates from then on.
 */
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/hud/map_marks.h"
#include "shell/rewards/widgets.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/module/map_entry.h"
#include "team_cloud/people/parts.h"

static constexpr int shownFromLevel = 8;  // a little before they unlock

Node& addSocialButton(const char* name, std::string picture, std::string titleKey, std::function<void()> open) {
    Node& button = addPlateButton(*Scenes::first<MainUIHolder>(true)->LeftSideMenu, name, std::move(picture),
                                  [open](Node&) { open(); });
    button.needBelow<Label>().set(words(titleKey));
    // The key is moved away here, so the line above has to use it first.
    button.needBelow<Label>().node().attach<MultiLanguage_TextSet>().SetLocalizationTextKey(std::move(titleKey));
    // The level is read once, as the button is built: at 7 it is hidden, from 8 to 10 it shows as
    // closed, and from 11 it is open.
    button.setActive(highestLevel() >= shownFromLevel);
    showClosed(button, highestLevel() < TeamChatGenerator::UnlockedLevelNumber);
    return button;
}

static void buildEntries(Node& node) {
    // The buttons hang in the side menu, not under this node, and their taps hold `entry` by
    // reference. The node therefore has to live for as long as they can be tapped.
    auto& entry = node.attach<TeamChatGenerator>();
    Node& team = addSocialButton("Teams", "art/ui/icons/team", "Teams", [&entry] { entry.LeaderBoardCommonClick(); });
    entry.TeamsBadgeOnLevelScene = team.at("Emblem").need<Picture>();
    addWaitingCount(addCountCorner(team), {}, CurrentTeam_ChatManager::requestsToAnswer);
    addSocialButton("Leaderboard", "art/ui/icons/crown_stars", "Ranking", [&entry] { entry.NewLeaderBoardClick(); });
    Node& mail = addSocialButton("LivesInbox", "art/ui/icons/heart", "Lives", [&entry] { entry.MailBoxPanelOn(); });
    Label& count = addBadge(addCountCorner(mail), "-", {});
    entry.InboxLivesCountTextAr = {count};
    // The mark is the label's parent, so switching it off hides the number too, and a count of 0
    // isn't seen.
    entry.MailIndicator = count.node().parent();
}
static const TemplateDefinition entries{"Map/Teams", buildEntries};

Node& addViewTeamButton(Node& parent, std::function<void()> open) {
    Button& button = addButton(parent, words("View"), "green", {}, {110, 48});
    button.node().name = "ViewTeam";
    button.clicked.add(std::move(open));
    return button.node();
}
