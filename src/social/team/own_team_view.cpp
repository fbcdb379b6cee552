/*
 * Builds the card of the player's team and three questions, and registers them as templates. The
 * questions share addQuestion, which needs a popup class with a YesClick method. The question
 * about changing teams takes the same notice but puts two badges in place of its words.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/popup.h"  // IWYU pragma: keep
#include "social/team/own_team.h"
#include "team_cloud/people/team_module.h"

static void buildOwnTeam(Node& node) {
    auto& it = node.attach<AboutLeaveTeamPopup>();
    Node& panel = buildTeamPopup(it, SelectPopup::AboutLeaveTeamPopup, words("My team"), "orange", {680, 490});
    it.fieldAboutTeamData = addAboutTeam(panel, {-138, -14});
    Node& column = panel.add("Buttons", {178, -14}, {260, 400});
    column.attach<Layout>(Layout::column, 18);
    it.buttons = addOwnTeamButtons(column, it, {256, 72}, true);
}

template <class Question>
static Node& addQuestion(Question& it, SelectPopup kind, std::string title, const char* icon, std::string text) {
    Node& panel = buildTeamPopup(it, kind);
    // No and the notice's own way out share this action, so neither of them reaches YesClick.
    const auto& close = it.popOpenCloseAnim->BackCloseEvent;
    return addNotice(panel, {std::move(title),
                             "red",
                             icon,
                             std::move(text),
                             {{words("Yes"), "red", [&it] { it.YesClick(); }}, {words("No"), "green", close}},
                             close});
}

static void buildLeave(Node& node) {
    addQuestion(node.attach<LeaveTeamPopup>(), SelectPopup::LeaveTeamPopup, words("Leave team"), "team",
                words("Do you want to leave your team? Your progress in team events will be lost."));
}

static void buildClearChat(Node& node) {
    addQuestion(node.attach<ClearChatPopup>(), SelectPopup::ClearChatPopup, words("Clear chat"), "dustbin",
                words("Do you want to delete the chat history for the whole team?"));
}

static TeamTabClass addTeamTab(Node& card, float x) {
    // The values follow the order of the fields in TeamTabClass, label before picture. Both are
    // placeholders until ChangeTeamPopup::SetData fills them.
    return {addLabel(card, {}, style::body(24), {x, -58}, {210, 34}),
            addPicture(card, TeamModuleScriptable::get().TeamIconList[0], {x, 22}, {112, 112})};
}

static void buildChange(Node& node) {
    auto& it = node.attach<ChangeTeamPopup>();
    // The text is empty, but its node is still used to find the card that holds the notice's
    // contents.
    Node& card =
        *addQuestion(it, SelectPopup::ChangeTeamPopup, words("Change team?"), "team", {}).findBelow("Text")->parent();
    // Has to run before the new node is added, or the badges would be hidden along with the words.
    for (Node* words : card.children()) words->setActive(false);
    Node& change = card.add("Change");
    // The old team stands at the left and the new one at the right, with the arrow pointing from
    // one to the other.
    it.oldBadge = addTeamTab(change, -150);
    addIcon(change, "arrow_right", {0, 20}, 64);
    it.newBadge = addTeamTab(change, 150);
}

static const TemplateDefinition teamPopups[] = {{"Social/OwnTeam", buildOwnTeam},
                                                {"Social/LeaveTeam", buildLeave},
                                                {"Social/ClearChat", buildClearChat},
                                                {"Social/ChangeTeam", buildChange}};
