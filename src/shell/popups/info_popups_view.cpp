#include "shell/popups/info_popups.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

static void buildBubble(InfoBubble& bubble) {
    Node& stand = bubble.node().add("Bubble");
    bubble.mainParent = stand;
    Node& body = addFrame(stand, "card_white", {}, {200, 100});
    body.attach<Explains>();
    bubble.popUpBGImage = body;
    Picture& tail = addPicture(stand, "art/ui/frames/bubble_tail@foot", {}, {30, 22});
    bubble.ArrowImageFollow = tail.node();
    bubble.contentParent = stand.add("Content");
}

// The bubble that all features share, and the lessons' view.
static void buildCommonPanels(Node& node) {
    node.attach<Screen>(screen_order::hints);
    auto& common = node.attach<CommonPanelHandler>();
    auto& info = node.attach<RewardInfoPopUp>();
    buildBubble(info);
    info.mainParent->attach<Speaks>(Speaks::answer);
    info.informationText = addLabel(*info.contentParent, "", style::body(), {}, {});
    info.rewardsContentParent = info.contentParent->add("Rewards");
    common.MessageRewardInfoPopup = info;
    copyTemplate("Lessons/View", &node);
}

static void buildUserActions(Node& node) {
    node.attach<Screen>(screen_order::hints);
    auto& popup = node.attach<UserActionPopup>();
    buildBubble(popup);
    Layout& column = popup.contentParent->attach<Layout>(Layout::column, 8.f);
    column.fit = true;
    using enum UserPossibleAction;
    struct {
        UserPossibleAction type;
        const char *text, *colour;
    } buttons[] = {{block, "Block", "red"},      {kick, "Kick out", "red"},  {promote, "Promote", "green"},
                   {demote, "Demote", "orange"}, {delete_, "Delete", "red"}, {usewildcard, "Use wildcard", "purple"}};
    for (auto& it : buttons)
        popup.AllButtons.push_back(
            {it.type, addButton(*popup.contentParent, words(it.text), it.colour, {}, {160, 56})});
}

static const TemplateDefinition templates[] = {{"FirstScreenObjects/CommonPanelHandler", buildCommonPanels},
                                               {"UI/UserActions", buildUserActions}};
