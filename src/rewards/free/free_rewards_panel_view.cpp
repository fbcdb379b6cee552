/*
 * Builds the panel's screen: a row of cards for the coins, the diamonds and the ways to other
 * panels, with two more buttons below when advertisements are offered. Each card is laid out once,
 * and whatever changes later is set in the function it gives to keepFresh(). Taps go back to the
 * panel's own handlers, or through leadTo() when another panel takes over.
 */
#include "core/text_sound/localised_text.h"
#include "core/time/named_timers.h"
#include "core/time/time_words.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/free/mystery_box.h"
#include "rewards/free/watch_ad_panels.h"
#include "rewards/ways_in.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_catalogue.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/free_place.h"
#include "shop/ads_provider.h"

using FreeRewards = FreeRewardPanelHandler;

static constexpr Vec2 cardSize{156, 314}, buttonPlace{0, -112}, buttonSize{136, 62}, notePlace{0, -50};

static Node& addCard(Node& row, const std::string& name, const std::string& title, const std::string& picture) {
    Node& card = addFrame(row, "card_white", {}, cardSize);
    card.name = name + "Card";
    addLabel(card, title, style::body(22), {0, 120}, {126, 54});
    // addWayCard() fetches this picture as child(1) to grey it, so nothing may be added to the
    // card ahead of it without changing that index.
    addPicture(card, picture, {0, 34}, {112, 112}).keepShape = true;
    return card;
}

static void addCoins(Node& row, FreeRewards& panel) {
    Node& card = addCard(row, "FreeCoins", words("Free Coins!"), "art/rewards/coin_pot");
    Label& coins = addLabel(card, {}, style::amount(32), notePlace, {140, 42});
    coins.node().attach<ChangesByItself>();
    Button& collect = addAction(card, "CollectFreeCoins", words("Collect"), "green", buttonPlace, buttonSize,
                                [&panel](Button&) { panel.OnCollectButton_Clicked(); });
    // The countdown has the same place as the button, and the refresh below shows just one of the
    // two.
    Node& countdown = addCountdown(card, buttonPlace, 136, [] {
        return timeLeftText(GlobalTimerScript::GetRemainningTime(FreeCoinTab::timerKey));
    });
    // Half the card is {78, 157}, which puts the dot at {68, 147}, ten units in from the corner on
    // both axes.
    Node& dot = addDot(card, cardSize / 2 - Vec2{10, 10});
    // The captured names are references to nodes and components, so they hold after this function
    // returns, for as long as the card lives. A plain local must be captured by copy, as the bar
    // in addDiamonds() is.
    keepFresh(card, [&] {
        const bool ready = FreeCoinTab::IsCollectButtonAvailable();
        card.need<Frame>().sprite = ready ? "card_gold" : "card_white";
        coins.set(std::to_string(FreeCoinTab::coinsSoFar()));
        collect.node().setActive(ready);
        dot.setActive(ready);
        countdown.setActive(!ready);
    });
}

static void addDiamonds(Node& row, FreeRewards& panel) {
    Node& card = addCard(row, "WatchAd", words("Watch and win"), "art/rewards/television");
    addRewardInLine(card, {RewardType::Diamond, WatchADTab::diamonds}, {-9, 30}, 32);
    const ProgressBar bar = addProgress(card, "blue", notePlace - Vec2{16, 0}, 104);
    Node& offer = card.add("BoosterOnOffer", notePlace + Vec2{48, 2}, {48, 48});
    Picture& booster = offer.attach<Picture>();
    makeTappable(offer, [] { showToast("Once You've seen five ads,you will get this reward."); });
    addAction(
        card, "WatchForDiamonds", words("Free"), "purple", buttonPlace, {136, 52},
        [&panel](Button&) { panel.WatchAdButton_Clicked(); }, "film");
    keepFresh(card, [bar, &booster] {
        // The bar shows 0 to 4 of 5 and never stands full, since the fifth film starts a new row.
        bar.show(WatchADTab::progress(), WatchADTab::adsForBooster);
        booster.set(RewardSpritesData::get().GetSpriteFromRewardType(WatchADTab::boosterOnOffer().rewardType));
    });
}

// The lock is judged once, when the card is built: a locked card gets neither a button nor a
// refresh. The way is kept by reference and has to outlive the card, while the function to open it
// is copied into the button.
void addWayCard(Node& row, const WayIn& way, std::function<void(RewardPanel&)> open) {
    Node& card = addCard(row, way.name, words(way.title), way.picture);
    if (!way.isUnlocked()) {
        card.need<Frame>().sprite = "card_locked";
        card.child(1).need<Picture>().grey = true;
        addIcon(card, "lock", notePlace, 52);
        addLabel(card, way.lockedText(), style::body(20), buttonPlace, {136, 56});
        return;
    }
    Label& note = addLabel(card, {}, style::caption(19), notePlace, {140, 50});
    addAction(card, ("Open" + way.name).c_str(), words("Open"), "orange", buttonPlace, buttonSize,
              [&way, open](Button&) {
                  // The panel is looked up at the tap, and the tap does nothing if there is none.
                  if (RewardPanel* other = way.panel()) open(*other);
              });
    Node& dot = addDot(card, cardSize / 2 - Vec2{10, 10});
    keepFresh(card, [&] {
        card.need<Frame>().sprite = way.waits() ? "card_gold" : "card_white";
        dot.setActive(way.waits());
        note.set(way.note());
    });
}

static void addMoreForAds(Node& body) {
    auto add = [&](const char* name, const std::string& text, float x, std::function<RewardPanel*()> other) {
        addAction(
            body, name, text, "purple", {x, -206}, {290, 62},
            [other](Button&) {
                // This opens the other panel without leadTo(), so the present one is not closed
                // here and its turn is not handed on.
                if (RewardPanel* panel = other()) panel->OpenPanel();
            },
            "film");
    };
    add("MoreCoins", words("More coins"), -154, [] { return ShortOnCoinsControlls::instance.get(); });
    add("MoreDiamonds", words("More diamonds"), 154, [] { return WatchAdMainPanel::instance.get(); });
}

void FreeRewards::addView(Node& screen) {
    Node& body = addBody(screen, words("Free Rewards"), "orange", {offersAds() ? 1056.f : 890.f, 450});
    // Six cards of 156 with five gaps of 10 take 986, just inside this width. Without
    // advertisements there are at most five, taking 820, which fits the narrower body.
    Node& row = body.add("Cards", {0, offersAds() ? 0.f : -12.f}, {1000, cardSize.y});
    row.attach<Layout>(Layout::row, 10);
    addCoins(row, *this);
    if (offersAds()) addDiamonds(row, *this);
    // The mystery box has a card only if its locks can still be filled or a film can open it. The
    // other three ways are shown even while locked.
    for (const WayIn* way : {&WayIn::tasks, &WayIn::wheel, &WayIn::playTime, &WayIn::mysteryBox})
        if (way != &WayIn::mysteryBox || MysteryBoxStaticData::isOffered())
            addWayCard(row, *way, [this](RewardPanel& other) { leadTo(other); });
    if (offersAds()) addMoreForAds(body);
}

static const TemplateDefinition panel{"Rewards/FreeRewards", [](Node& node) { node.attach<FreeRewards>(); }};
