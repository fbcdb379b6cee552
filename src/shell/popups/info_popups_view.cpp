/*
 * Builds the nodes of the speech bubble and the shared panel that carries it. buildBubble makes
 * the parts that any InfoBubble moves about; buildCommonPanels adds the words and rewards inside
 * the content node and hands the finished bubble to CommonPanelHandler.
 */
#include "shell/popups/info_popups.h"

#include "platform/ui/ui.h"
#include "shell/notices/speaks.h"
#include "shell/scene_parts.h"
#include "shell/widgets/free_place.h"

void buildBubble(InfoBubble& bubble) {
    Node& stand = bubble.node().add("Bubble");
    // Has to be set before the bubble's onWake, which switches this node off. The sizes and places
    // given here are provisional: showBeside sets the frame's anew at each showing.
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

static const TemplateDefinition infoPopups[] = {{"FirstScreenObjects/CommonPanelHandler", buildCommonPanels}};
