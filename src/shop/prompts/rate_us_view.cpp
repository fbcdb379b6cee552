// The look of the request for stars: five to choose from, and for few of them the way to the community instead.
#include "shop/prompts/rate_us.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/external_links.h"
#include "shell/widgets/guest.h"

// With currentStar 2 the stars 0, 1 and 2 are full and the last two empty. With -1 all are empty
// and the button is grey, so no rating can be sent without a choice.
void RateUsScript::showStars() {
    for (int i = 0; i < int(m_allStars.size()); ++i)
        m_allStars[size_t(i)]->set(i <= currentStar ? "art/ui/big/star" : "art/ui/big/star_empty");
    RateUsBtn->interactable = currentStar >= 0;
    setButtonLook(*RateUsBtn, RateUsBtn->interactable ? "green" : "grey");
}

// Stars that were given can't be taken back.
void RateUsScript::fill(int rated) {
    Node& panel = open(words("Rate us"), "orange", {600, 370});
    addGuestAtEdge(*panel.parent(), "headwrap_lady", "MusicTime", 430).toBack();

    Node& asking = panel.add("Stars");
    m_4to5StarPanel = asking;
    addLabel(asking, words("How do you like cooking with us?"), style::body(28), {0, 104}, {520, 40});
    Node& card = addFrame(asking, "card_cream", {0, -8}, {536, 150});
    for (int i = 0; i < int(m_allStars.size()); ++i) {
        // The offsets are -200, -100, 0, 100 and 200, which centres the five on the card. The
        // picture is left empty because showStars sets it.
        Picture& star = addPicture(card, {}, {float(i - 2) * 100, 2}, {92, 92});
        star.node().name = "Star" + std::to_string(i + 1);
        star.catchesTouch = true;
        // With a saved rating of 2 just the stars 3 and 4 get a button, so a new choice is higher
        // than the old one.
        if (i > rated) star.node().attach<Button>().clicked.add([this, i] { SetRateUsStar(i); });
        m_allStars[size_t(i)] = star;
    }
    RateUsBtn = addButton(asking, words("Rate"), "green", {0, -151}, {248, 80});
    RateUsBtn->node().name = "Rate";
    RateUsBtn->clicked.add([this] { OpenRateUseForSelectedStar(); });
    // Touches each star and RateUsBtn, so it has to wait until they are all made.
    showStars();
    // Five stars are saved as 4, and showStars has just enabled the button for that. There is
    // nothing left to raise, so it is switched off again.
    if (rated == int(m_allStars.size()) - 1) {
        RateUsBtn->interactable = false;
        setButtonLook(*RateUsBtn, "grey");
    }

    Node& sorry = panel.add("Complaint");
    // Built together with the stars but hidden; OpenRateUseForSelectedStar shows it in their
    // place.
    sorry.setActive(false);
    m_3orLessStarPanel = sorry;
    const std::string link = ExtentionMethods::discordLink();
    Node& note = addFrame(sorry, "card_cream", {0, 14}, {536, 210});
    addIcon(note, "chat", {-190, 4}, 100);
    // Without a link there is nowhere to write to, so the player gets thanks and no button.
    if (link.empty()) {
        addLabel(note, words("Thank you! We'll try to do better."), style::body(28), {60, 0}, {370, 120});
        return;
    }
    addLabel(note, words("Tell us what we could do better!"), style::body(28), {60, 26}, {370, 90});
    addLabel(note, link, style::caption(20), {60, -48}, {370, 30});
    addButton(sorry, words("Write to us"), "blue", {0, -151}, {300, 80}).clicked.add([this] { ComplainButtonClick(); });
}

static const TemplateDefinition rateUs{"UI/RateUs", [](Node& node) { node.attach<RateUsScript>(); }};
