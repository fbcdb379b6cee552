/*
 * Builds the popup that praises a finished restaurant and registers it as a template. The
 * component is attached first, then given its popup, column, cards and buttons, which its methods
 * use without testing for them. Both buttons only pass the click on; the rules for paying stay in
 * the component.
 */
#include "core/text_sound/localised_text.h"
#include "map/restaurants/completion.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_card.h"

static constexpr float columnX = 290;  // beside the restaurant

static void buildPraise(Node& node) {
    auto& praise = node.attach<TruckCompleteNewScript>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    praise.popup = popup;
    popup.byPassAnimaiton = true;  // a whole scene doesn't jump in
    // buildPopup and the Claim button share this action, so both pass the same guards in
    // ClaimClick.
    auto claim = [&praise] { praise.ClaimClick(); };
    Node& panel = buildPopup(popup, claim);
    Node& column = panel.add("Column", {columnX, 0}, {640, 400});
    praise.column = column;
    addRibbon(column, "green", {0, 190});
    setPanelTitle(column, words("Restaurant complete!"));
    addLabel(column, words("Every key is yours!"), style::heading(28), {0, 116}, {500, 40});

    praise.rewardList = {{RewardType::Coin, 500}, {RewardType::Diamond, 10}, {RewardType::MagicBooster, 1}};
    // The cards are stored in the order of rewardList, because the component uses one index for
    // both lists.
    for (const RewardCard& card : addRewardCards(column, praise.rewardList, {0, 0}, {530, 170}))
        praise.RewardUiList.push_back({card.node, card.amount});

    Node& choices = column.add("Choices", {0, -150}, {540, 80});
    choices.attach<Layout>(Layout::row, 12);
    praise.WatchAdClaimButton = addButton(choices, words("Double"), "purple", {}, {250, 80}, "film");
    praise.WatchAdClaimButton->clicked.add([&praise] { praise.WatchAdClick(); });
    praise.ClaimButton = addButton(choices, words("Claim"), "green", {}, {250, 80});
    praise.ClaimButton->clicked.add(claim);
    popup.PanelObjectsForAnimation = {praise.ClaimButton->node(), praise.WatchAdClaimButton->node()};
}
static const TemplateDefinition praise{"Map/RestaurantComplete", buildPraise};
