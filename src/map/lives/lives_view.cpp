// What the lives look like: the tab in the map's header, the panel that offers more, the day's gift, and the popup for
// full lives.
#include "core/text_sound/localised_text.h"
#include "core/time/stored_countdown.h"
#include "core/time/time_words.h"
#include "map/lives/full_lives.h"
#include "map/lives/lives.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/popups/top_bar.h"
#include "shell/rewards/widgets.h"
#include "shop/purchases.h"
#include "team_cloud/module/map_entry.h"

// ------------------------------------------------------------------ The tab

static void addTab(TopPanelObjects& top, HeartRefillTimer& lives) {
    // The tab hangs in the top bar and not below the node of the lives, so its handles are passed
    // on from here: to lives, and the heart, the particles and the tab itself also to top.
    Picture& tab = addPicture(*top.mainTransform, "art/ui/header/lives", {98, -2}, {172, 52});
    tab.catchesTouch = true;
    Node& node = tab.node();
    node.name = "Lives";
    node.setAnchor({0, .5f});
    node.attach<OwnBalance>();
    // The click holds lives by reference, so that component has to live as long as this button,
    // which stands in another branch of the scene.
    node.attach<Button>().clicked.add([&lives] { lives.OpenMainHeartPanel(); });
    lives.ButtonObject = node;
    lives.HearImage = addIcon(node, "heart", {-62, 1}, 54);
    lives.TextOnHeart = addLabel(node, {}, style::heading(24), {-62, 2}, {44, 34});
    lives.TimerTextInTab = addLabel(node, {}, style::heading(20), {11, 0}, {96, 36});
    lives.plusIcon = addPicture(node, "art/ui/header/plus", {68.5f, 0}, {34, 34}).node();
    lives.HeartParticles = node.add("Hearts", {-62, 0}).attach<Particles>("hearts");
    // Without this the hearts would burst out whenever the tab is switched on; now they wait until
    // code plays them.
    lives.HeartParticles->playOnEnable = false;
    top.HeartTab = node;
    top.HeartImage = lives.HearImage->node();
    top.heartParticles = lives.HeartParticles;
}

// ------------------------------------------------------------------ The panel

static constexpr float offerHeight = 250, offerButtonY = -88;

// The card gets no position of its own, since the row's layout places it. It is 250 high, so a
// caption at 99 has its middle 26 below the upper edge, and 8 units stay free on either side of
// it.
static Node& addOffer(Node& row, const char* name, std::string caption, float width) {
    Node& card = addFrame(row, "card_white", {}, {width, offerHeight});
    card.name = name;
    addLabel(card, std::move(caption), style::body(22), {0, 99}, {width - 16, 30});
    return card;
}

static void addPackage(Node& row, HeartRefillTimer& lives) {
    Node& card = addOffer(row, "Package", words("Non-stop cooking"), 356);
    int i = 0;
    for (const RewardDataType& item : goodsOf(HeartRefillTimer::packageProduct)) {
        // Three to a row: i % 3 - 1 gives -1, 0 or 1, so x is -108, 0 or 108. The fifth item (i =
        // 4) lands at {0, -12}. There is room for six, because a seventh would get the place of
        // the fourth.
        addReward(card, item, {108 * float(i % 3 - 1), i < 3 ? 56.f : -12.f}, 44);
        ++i;
    }
    addBuyButton(card, HeartRefillTimer::packageProduct, {0, offerButtonY}, {200, 56},
                 [&lives](const Bought& bought) { lives.PurchaseCompletedWithPayment(bought); });
}

// The three cards fill the row exactly: 150 + 150 + 356 and two gaps of 12 make 680. Whoever
// widens one card has to take the width from another.
static void addOffers(Node& panel, HeartRefillTimer& lives) {
    Node& row = panel.add("Offers", {0, -79}, {680, offerHeight});
    row.attach<Layout>(Layout::row, 12);

    Node& film = addOffer(row, "Film", words("One life"), 150);
    addIcon(film, "heart", {0, 20}, 92);
    addButton(film, words("Free"), "purple", {0, offerButtonY}, {132, 56}, "film").clicked.add([&lives] {
        lives.WatchAdsForEnergy();
    });
    lives.watchADPos = film;

    Node& refill = addOffer(row, "Refill", words("All lives"), 150);
    // The middle heart comes last, so that it lies over the two smaller ones behind it; x == 0
    // picks its larger size and lower place.
    for (float x : {-34.f, 34.f, 0.f}) addIcon(refill, "heart", {x, x == 0 ? 12.f : 28.f}, x == 0 ? 82.f : 62.f);
    // The price becomes text once, while the panel is built, so GemAmoutForLife must have its
    // value by then.
    addButton(refill, std::to_string(lives.GemAmoutForLife), "green", {0, offerButtonY}, {132, 56}, "diamond")
        .clicked.add([&lives] { lives.AddLifesWithGems(); });
    addPackage(row, lives);
}

// The full heart lies exactly over the empty one, with the same place and size. Filled in part
// from below, it lets the empty one show through above, and so the picture can follow the
// countdown.
static void addHeart(Node& panel, HeartRefillTimer& lives) {
    Node& card = addFrame(panel, "card_cream", {0, 128}, {680, 140});
    addPicture(card, "art/ui/big/heart_empty", {-222, 0}, {134, 124});
    lives.HeartMoveFramesOBJ = addPicture(card, "art/ui/big/heart", {-222, 0}, {134, 124});
    lives.HeartMoveFramesOBJ->fill = Picture::Fill::up;
    lives.LivesInPanel = addLabel(card, {}, style::heading(60), {-222, 6}, {90, 74});
    lives.nextLifeIn = addLabel(card, words("Next life in"), style::body(24), {60, 30}, {340, 34}).node();
    lives.TimerTextInPanel = addLabel(card, {}, style::amount(44), {60, -16}, {340, 56});

    lives.InboxLivesBtn = addButton(card, {}, "orange", {292, -2}, {60, 60}, "mail");
    lives.mailLifeCountText = addBadge(lives.InboxLivesBtn->node(), "0", {26, 24});
    lives.InboxLivesBtn->node().name = "InboxLives";
    // The panel closes first, so that the mailbox doesn't open beneath or beside it.
    lives.InboxLivesBtn->clicked.add([&lives] {
        lives.CloseMainHeartPanel();
        TeamChatGenerator::instance->MailBoxPanelOn();
    });
    // The button starts hidden and has to be switched on through InboxLivesBtn.
    lives.InboxLivesBtn->node().setActive(false);
}

// The countdown to the next life drives two things: each tick passes the present and the end to
// UpdatePanelHeartFill, and the end of the time calls OnTimer30MinCompleted.
static void addCountdown(Node& node, HeartRefillTimer& lives) {
    auto& timer = node.attach<EventButtonTimer>();
    timer.storageID = TimerKeys::LifeTimer;
    timer.showMS = true;
    timer.deleteTimerOnComplete = false;  // the next one is set while this one completes
    timer.ActionToDoOnComplete.add([&lives] { lives.OnTimer30MinCompleted(); });
    timer.ActionToDoOnTick.add([&lives](DateTime now, DateTime end) { lives.UpdatePanelHeartFill(now, end); });
    lives.heartTimer = timer;
}

// Unlimited play counts down under its own storage ID and on its own child node, apart from the
// timer for the next life, so that both can run side by side.
static void addUnlimited(Node& node) {
    auto& unlimited = node.attach<HeartInfiniteTimer>();
    auto& timer = node.attach<EventButtonTimer>();
    timer.storageID = TimerKeys::UnlimitedPlayTimeTimer;
    timer.wording = timeLeftText;
    timer.ActionToDoOnTimerRun.add([&unlimited] { unlimited.UnlimitedHeartTimerRun(); });
    timer.ActionToDoOnComplete.add([&unlimited] { unlimited.UnlimitedHeartTimerRunOut(); });
    unlimited.unlimitedHeartTimeTimer = timer;
}

// One panel is for full lives, and one for all others.
static void followLives(Node& panel, bool isForFull, PopOpenCloseAnim& popup, std::function<void()> close) {
    // As long as there is no instance, the lives count as not full.
    auto isFull = [] {
        const auto& lives = HeartRefillTimer::instance;
        return lives && lives->GetLife() >= HeartRefillTimer::maxLifeCanHold();
    };
    // The action checks again before it does anything. With isForFull false and the lives at their
    // maximum, true meets false and an open panel gives way; a panel that is closed, or still the
    // right one, is left alone. The popup is held by reference and must outlive the check, while
    // the rest is copied.
    keepTrue(panel, isFull, [=, &popup] {
        if (isFull() == isForFull || !popup.isPopupOn) return;
        // Close before opening: the other order could leave two panels up, or shut the one just
        // opened.
        close();
        HeartRefillTimer::instance->OpenMainHeartPanel();
    });
}

// The component comes first, as all that follows binds to it. The top bar must already stand below
// the same parent, because addTab looks for it at once.
static void buildLives(Node& node) {
    auto& lives = node.attach<HeartRefillTimer>();
    addCountdown(node, lives);
    addUnlimited(node.add("Unlimited"));
    addTab(node.parent()->needBelow<TopPanelObjects>(), lives);

    auto& popup = node.attach<PopOpenCloseAnim>();
    lives.MainHeartPanel = popup;
    Node& panel = buildPopupPanel(popup, words("Lives"), "red", {744, 488}, [&lives] { lives.CloseMainHeartPanel(); });
    addHeart(panel, lives);
    addOffers(panel, lives);
    followLives(panel, false, *lives.MainHeartPanel, [&lives] { lives.CloseMainHeartPanel(); });
}

// ------------------------------------------------------------------ Full lives

static void buildFullLives(Node& node) {
    auto& full = node.attach<EnergyAlreadyFullPop>();
    auto& popup = node.attach<PopOpenCloseAnim>();
    full.PopOpenCloseAnimInstance = popup;
    auto close = [&full] { full.CloseAlreadyEnergyFullPanel(); };
    Node& panel = buildPopupPanel(popup, words("Lives"), "red", {560, 340}, close);
    Node& card = addFrame(panel, "card_cream", {0, 16}, {496, 190});
    addPicture(card, "art/ui/big/heart", {-150, 0}, {154, 142});
    full.LivesText = addLabel(card, {}, style::heading(66), {-150, 6}, {100, 80});

    Node& column = card.add("Words", {82, 2}, {300, 170});
    column.attach<Layout>(Layout::column, 8);
    addLabel(column, words("Your lives are full. Time to cook!"), style::body(26), {}, {250, 66});
    // The click is a pointer to a method, copied into the handler because the parameter is gone
    // when addOther returns. What is held by reference is full, the component itself.
    auto addOther = [&](const char* text, const char* colour, const char* icon, void (EnergyAlreadyFullPop::*click)()) {
        Button& button = addButton(column, words(text), colour, {}, {230, 48}, icon);
        button.clicked.add([&full, click] { (full.*click)(); });
        return Ref(button.node());
    };
    full.cookPassRedirector =
        addOther("Season pass", "purple", "ticket", &EnergyAlreadyFullPop::OnSeasonPassLimitIncreaseClick);
    full.leaderboardButton = addOther("Teams", "blue", "team", &EnergyAlreadyFullPop::OnSendLifeClick);
    keepFresh(column, [&full] { full.offerMore(); });
    addButton(panel, words("Play"), "green", {0, -136}, {248, 80}).clicked.add([&full] { full.StartClick(); });
    // The mirror of the call in buildLives: this popup gives way as soon as the lives are no
    // longer full.
    followLives(panel, true, popup, close);
}

// Both builders are static, so this table is the one way to reach them.
static const TemplateDefinition templates[] = {{"Map/Lives", buildLives}, {"Map/FullLives", buildFullLives}};
