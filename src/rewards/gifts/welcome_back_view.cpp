#include "core/text_sound/localised_text.h"
#include "rewards/gifts/welcome_back.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/widgets.h"

void WelcomeBackController::addView(Node& screen) {
    static constexpr size_t cards = 3;
    Node& body = addBody(screen, words("Welcome back!"), "orange", {600, 500});
    addRays(body, {0, 108}, 340);
    breathe(addPicture(body, "art/rewards/welcome", {0, 116}, {260, 170}).node());
    addLabel(body, words("We kept something warm for you."), style::body(24), {0, 10}, {520, 32});
    const Rewards rewards = currentRewardDatas();
    if (rewards.size() == cards)
        for (size_t i = 0; i < cards; ++i) addRewardCard(body, rewards[i], {168 * (float(i) - 1), -88});
    else
        addPicture(body, "art/ui/big/chest", {0, -88}, {150, 150});
    claimButton_ = addAction(body, "ClaimWelcome", words("Claim"), "green", {0, -216}, {248, 80},
                             [this](Button&) { ClaimRewardClicked(); });
}

static const TemplateDefinition welcome{"Rewards/WelcomeBack",
                                        [](Node& node) { node.attach<WelcomeBackController>(); }};
