/*
 * Builds the shop's view: a stall that shows either the wait or the finished batch, a jar with its
 * price, and the questions asked when room is short. The functions given to keepFresh read the
 * store's static questions again and set texts, colours and visible nodes from them, so a tap
 * needs only to change the saved state. addView keeps two nodes for the store: view_, over which
 * the questions are laid, and tray_, from which collected candies fly.
 */
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "rewards/candy/candy_store.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/in_out_popup.h"
#include "shop/ads_provider.h"

// ------------------------------------------------------------------ When the jar has too little room

static void askOver(Node& view, const std::string& title, const std::string& text, std::function<void()> agreed) {
    // The layer covers the whole view and holds the dimmer and the notice, so destroying it
    // removes the question in one step, whether by the button, the notice's own closing or the
    // back key.
    Node& layer = view.add("Question");
    layer.stretch();
    addDimmer(layer);
    auto dismiss = [&layer] { layer.destroy(); };
    closeOnBack(layer, dismiss);
    // The question is gone before agreed runs. An empty function, as the full jar's notice passes,
    // makes OK merely close it.
    auto agree = [dismiss, agreed = std::move(agreed)] {
        dismiss();
        if (agreed) agreed();
    };
    Node& notice = addNotice(layer, {title, "purple", "candy", text, {{words("OK"), "green", agree}}, dismiss});
    notice.setScale(.6f);
    tween::scale(notice, 1, .25f).ease(Ease::backOut).real();
}

void CandyStore::OpenStorageFullPanel() {
    askOver(*view_, words("The jar is full"), words("Use some candies in a level, or get a larger jar."), {});
}

void CandyStore::OpenNowStoragePanel() {
    // Opened when the jar has some room but less than a batch, so the number named is the one
    // CollectEffectNowStore will pay: 2 for 8 candies of 10.
    askOver(*view_, words("Almost full"),
            withValues(words("You can store {0} CupCake at once. Collect {1} now!"),
                       {std::to_string(StorageCapacity()), std::to_string(StorageCapacity() - candies())}),
            [this] { CollectEffectNowStore(); });
}

// ------------------------------------------------------------------ The store

static bool isFull() { return CandyStore::candies() >= CandyStore::StorageCapacity(); }
std::string CandyStore::state() {
    // The wait is told first, so a full jar is mentioned only once a batch is ready.
    if (!isReady()) return timeLeftText(timeLeft());
    return isFull() ? words("The jar is full") : words("Ready!");
}

static Node& addStall(Node& card, CandyStore& store) {
    addPicture(card, "art/rewards/candy_stall", {0, 56}, {300, 240});
    Node& tray = card.add("Candies", {0, 42});
    // The five lie 40 apart from -80 to 80, tilted by -12 and 18 in turn.
    for (int i = 0; i < CandyStore::batch; ++i)
        addIcon(tray, "candy", {40 * float(i - 2), 0}, 50).node().setRotation(float(i % 2 * 30 - 12));

    Node& waiting = card.add("Waiting");
    addCountdown(waiting, {0, -26}, 200, [] {
        return timeLeftText(CandyStore::timeLeft());
    }).setScale(1.12f);  // over the stall's ornaments
    // Moved to the left to make room for the advertisement's button, or centred when there is
    // none.
    Button& finish = addAction(
        waiting, "FinishCandy", std::to_string(CandyStore::finishPrice), "green", {offersAds() ? -92.f : 0, -138},
        {172, 62}, [&store](Button& button) { store.UpgradeByDiamond(button.node()); }, "diamond");
    addLabel(finish.node(), words("Finish now"), style::caption(18), {0, 45}, {170, 22});
    Button& film = addAction(
        waiting, "HurryCandy", words("Free"), "purple", {92, -138}, {172, 62}, [&store](Button&) { store.WatchAds(); },
        "film");
    addLabel(film.node(), words("2 hours sooner"), style::caption(18), {0, 45}, {170, 22});

    Node& ready = card.add("Ready");
    Label& state = addLabel(ready, {}, style::body(24), {0, -80}, {300, 30});
    Button& collect = addAction(ready, "CollectCandy", words("Collect"), "green", {0, -134}, {248, 80},
                                [&store](Button&) { store.ClaimRewardButtonClick(); });
    breathe(*collect.node().find("Face"));
    // Asked once, while the view is built; the arrow isn't looked at again below.
    if (CandyStore::IsFirstTimeUnlocked()) breathe(addIcon(ready, "arrow_left", {156, -132}, 56).node());

    keepFresh(card, [&] {
        const bool isReady = CandyStore::isReady();
        state.set(CandyStore::state());
        const std::string colour = isFull() ? "grey" : "green";
        // The look is set only when the colour really changes, which the start of the sprite's
        // name tells.
        if (!collect.node().need<Frame>().sprite.starts_with("button_" + colour)) setButtonLook(collect, colour);
        ready.setActive(isReady);
        waiting.setActive(!isReady);
        finish.node().setActive(!isFull());  // the next ones would have no room
        film.node().setActive(offersAds() && !isFull());
        // The candies appear as the time passes: with one of four hours left, 0.75 * 5 = 3.75
        // shows three. A ready batch has no time left and shows all five.
        const double cooked = 1 - CandyStore::timeLeft().inSeconds() / CandyStore::cookingTime.inSeconds();
        for (int i = 0; i < CandyStore::batch; ++i) tray.child(i).setActive(i < int(cooked * CandyStore::batch));
    });
    return tray;
}

static void addJar(Node& card, CandyStore& store) {
    // From the bottom up; as many as there are, until the jar looks full.
    static constexpr Vec2 places[] = {{-32, -46}, {0, -48}, {32, -46}, {-17, -28}, {17, -28},
                                      {-33, -11}, {0, -10}, {33, -11}, {-17, 7},   {17, 7}};
    Label& total = addLabel(card, {}, style::body(24), {0, 156}, {220, 30});
    Node& jar = addPicture(card, "art/rewards/candy_jar", {0, 50}, {150, 170}).node();
    // Each candy leans outwards by its place: 0 stands upright, 32 turns by 64.
    for (Vec2 place : places) addIcon(jar, "candy", place, 42).node().setRotation(place.x * 2);
    const ProgressBar bar = addProgress(card, "pink", {0, -54}, 190);
    Label& larger = addLabel(card, {}, style::caption(18), {0, -93}, {220, 24});
    Button& upgrade = addAction(
        card, "LargerJar", " ", "green", {0, -138}, {170, 62},
        [&store](Button& button) { store.UpgradeStorageByCoins(button.node()); }, "diamond");

    // The bar is a local object and is copied, since this function has returned by the time the
    // view is refreshed; the labels and nodes are references to what the card holds.
    keepFresh(card, [&, bar] {
        const int have = CandyStore::candies(), room = CandyStore::StorageCapacity();
        total.set(withValues(words("You have {0}"), {std::to_string(have)}));
        bar.show(have, room);
        // The jar's children are the candies in the order of places, so it fills from the bottom
        // and looks the same from ten on.
        for (int i = 0; i < jar.childCount(); ++i) jar.child(i).setActive(i < have);
        // The text counts on an upgrade adding room for one batch: 15 after 10.
        larger.set(withValues(words("A jar for {0}"), {std::to_string(room + CandyStore::batch)}));
        setButtonWords(upgrade, std::to_string(CandyStore::upgradePrice()));
    });
}

void CandyStore::addView(Node& screen) {
    // Must be set before a question can open, since askOver is given this node.
    view_ = screen;
    Node& body = addBody(screen, words("Candy Store"), "purple", {724, 476});
    tray_ = addStall(addFrame(body, "card_cream", {-130, -14}, {400, 380}), *this);
    addJar(addFrame(body, "card_white", {208, -14}, {244, 380}), *this);
}

static const TemplateDefinition store{"Rewards/CandyStore", [](Node& node) { node.attach<CandyStore>(); }};
