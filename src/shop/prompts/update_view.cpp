// The look of the panel about an update: its rewards, and the way to the store or to them.
#include "shop/prompts/update.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/notices/connectivity.h"
#include "shell/rewards/reward_card.h"
#include "shop/ads_provider.h"

// One layout serves both cases. The gifts are shown either way, as a reward to take or as a reason
// to update, and toClaim chooses the words, the picture and the buttons.
void UpdateChecker::fill(bool toClaim) {
    Node& panel = open(toClaim ? words("Update Rewards") : words("A new version"), "green", {720, 410});
    const std::string text = toClaim ? words("New Version of this app is Upgraded Successfully!")
                                     : words("Update the game, and these gifts are yours!");
    addLabel(panel, text, style::body(26), {0, 126}, {620, 38});
    Node& card = addFrame(panel, "card_cream", {0, -10}, {656, 210});
    addShowpiece(card, toClaim ? "art/ui/big/gift_open" : "art/ui/big/gift", {-258, 0}, 92);
    // These are the plain amounts, even when the button to double them is there.
    addRewardCards(card, rewards(false), {60, 0}, {506, 186});

    const bool withAd = toClaim && offersAds() && !InternetConnection::IsInternetOff();
    if (withAd)
        addButton(panel, words("Double"), "purple", {-138, -171}, {260, 80}, "film").clicked.add([this] {
            WatchAds();
        });
    // Beside the other button this one sits at 138 against its -138, and alone it moves to the
    // middle. Where there is nothing to claim and no link to the store, the panel gets neither.
    if (toClaim)
        addButton(panel, words("Claim"), "green", {withAd ? 138.f : 0.f, -171}, {260, 80}).clicked.add([this] {
            ClaimUpdateReward();
        });
    else if (!ExtentionMethods::GetRateUsLink().empty())
        addButton(panel, words("Update Now"), "green", {0, -171}, {320, 80}).clicked.add(OpenGooglePlaystore);
}

// Attaches the subclass, which brings the check along with the panel it inherits.
static const TemplateDefinition update{"Map/Update", [](Node& node) { node.attach<UpdateCheckFirst>(); }};
