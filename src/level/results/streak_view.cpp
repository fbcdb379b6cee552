// The look of the popup about a row of wins, and of the tag about other players.
#include "level/results/streak.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/text/by_language.h"
#include "platform/ui/ui.h"
#include "shop/prompts/invite.h"

// Builds the popup's card with the streak, a sentence about it, the tag about other players and a
// button that shares the streak. The tag is also usable by itself on any node: it asks for the
// percentage at the highest level reached and turns it into a badge.
void StreakHintPanel::fill(int streak) {
    Node& panel = open(words("Win Streak"), "purple", {600, 400});
    panel.setPosition({0, -56});  // over the results
    Node& card = addFrame(panel, "card_cream", {0, 12}, {536, 252});
    addShowpiece(card, "art/ui/icons/fire", {-150, 4}, 164);
    addLabel(card, std::to_string(streak), style::heading(56), {-150, -26}, {120, 70});
    addLabel(card, withValues(words("I've passed {0} levels in a row"), {std::to_string(streak)}), style::body(30),
             {108, 42}, {280, 100});
    addLabel(card, words("Your streak ends if you lose or leave a level."), style::caption(20), {108, -44}, {270, 56});
    UsersWonPercentage::addTag(card, {108, -104});
    Button& share = addButton(panel, words("Share"), "blue", {0, -166}, {280, 80}, "share");
    share.clicked.add(InviteFriendsNativeShare::ShareStreakScoreWithFriendsThroughNativeShare);
}

void UsersWonPercentage::addTag(Node& parent, Vec2 at) {
    const float share = GetPercentage(highestLevel());
    // With nobody left behind there is no badge, rather than one that boasts of 0%.
    if (share <= 0) return;
    char number[16];
    // The format drops needless zeros, so 40 gives 40% and 37.5 gives 37.5%; the decimal mark is
    // fitted to the language afterwards.
    std::snprintf(number, sizeof number, "%g%%", double(share));
    addBadge(parent, withValues(words("Won by {0} players!"), {withDecimalMark(number)}), at, "green");
}

static const TemplateDefinition streak{"Streak/StreakShare", [](Node& node) { node.attach<StreakHintPanel>(); }};
