/*
 * Puts a tester's buttons on a panel, one below the other, and adds none for other players.
 */
#include "events/tester_buttons.h"

#include "platform/ui/ui.h"
#include "team_cloud/teams/team_manager.h"

void addTesterButtons(Node& panel, const std::vector<TesterButton>& buttons) {
    if (!FirebaseTeamChatAdmin::CheckIsTester()) return;
    // A button reaches 28 to each side, so 32 leaves 4 to the design's left edge, however wide the
    // panel is.
    const float leftmostSeen = 32 - designSize.x / 2 - panel.position().x;
    Vec2 at{std::max(-panel.size().x / 2 - 36, leftmostSeen), 28};  // below the tester's figures
    for (const auto& [icon, act] : buttons) {
        Button& button = addButton(panel, {}, "grey", at, {56, 56}, icon);
        button.node().name = std::string("Tester_") + icon;
        button.clicked.add(act);
        at.y -= 60;
    }
}
