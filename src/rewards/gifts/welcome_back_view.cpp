/*
 * Builds the look of the comeback panel around the gift that is due when it opens: cards or a
 * chest, one button that claims, and a watch that closes the panel once IsTimerExpired() no longer
 * holds.
 */
#include "core/text_sound/localised_text.h"
#include "rewards/gifts/welcome_back.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/widgets.h"

void WelcomeBackController::addView(Node& screen) {
    Node& body = addBody(screen, words("Welcome back!"), "orange", {600, 500});
    addRays(body, {0, -48}, 460);
    breathe(addPicture(body, "art/rewards/welcome", {0, 148}, {184, 120}).node());
    addLabel(body, words("We kept something warm for you."), style::body(24), {0, 64}, {520, 32});
    const Rewards rewards = currentRewardDatas();
    // Only a gift of exactly three rewards is laid out as cards; one of two or four shows the
    // chest instead.
    if (rewards.size() == 3)
        addRewardCards(body, rewards, {0, -58}, {540, 190});
    else
        addPicture(body, "art/ui/big/chest", {0, -58}, {190, 190});
    claimButton_ = addAction(body, "ClaimWelcome", words("Claim"), "green", {0, -216}, {248, 80},
                             [this](Button&) { ClaimRewardClicked(); });
    keepTrue(body, IsTimerExpired, [this] { ClosePanel(); });  // another device has claimed it
}

static const TemplateDefinition welcome{"Rewards/WelcomeBack",
                                        [](Node& node) { node.attach<WelcomeBackController>(); }};
