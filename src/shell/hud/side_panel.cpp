/*
 * Runs the panel of balances that slides in over any scene: a strip with coins and diamonds, a
 * storage of boosters and a tab for lives. Each part has a flag that changes as soon as it is told
 * to move (stripOut_, storageOut_, heartTabOut_) and another that follows when it has arrived. The
 * counters of flights hold the parts open: a flight counts itself, opens its part, lands, counts
 * itself off and asks to close. The numbers shown are those of the save less what is still
 * awaited, and the canvas is hidden once all three parts are away.
 */
#include "shell/hud/side_panel.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/questions.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/stored_countdown.h"
#include "platform/text/by_language.h"
#include "platform/text/text.h"
#include "shell/launch/scene_loader.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/widgets/free_place.h"

// Places along x for the strip and the storage, along y for the heart tab.
static constexpr float stripHidden = -1000, stripForcedAway = -580, storageHidden = -250;
static constexpr float heartTabShown = -50, heartTabHidden = 200;

void SideDiamondCoinPanel::onStart() {
    UpdateBothCoinsAndDiamondsPanel();
    UpdateBoosterValues();
}

// ------------------------------------------------------------------ What keeps it open

bool SideDiamondCoinPanel::IsSceneLoaderActive() {
    auto& loader = Sceneloader::instance;
    return loader && loader->IsLoadingShown();
}

void SideDiamondCoinPanel::CanvasEnable(bool shown) { SideUICanvasGrp->alpha = shown; }

// Called as each part arrives outside, so one part that is still out keeps the canvas visible,
// except under the loading screen.
void SideDiamondCoinPanel::hideIfIdle() {
    if ((!stripOut_ && !storageOut_ && !heartTabOut_) || IsSceneLoaderActive()) CanvasEnable(false);
}

void SideDiamondCoinPanel::slide(const Ref<Node>& part, float x, std::function<void()> arrived) {
    // A part may be told to turn round halfway; the old slide would pull against the new one.
    tween::stopAll(*part);
    tween::moveX(*part, x, .15f).real().done(std::move(arrived));
}

// ------------------------------------------------------------------ Coins and diamonds

void SideDiamondCoinPanel::OpenSideStorage(bool) {
    // Without a flight this does nothing. Under the loading screen the strip slides in unseen.
    if (CoinAndDiamondMovectr > 0) openStrip(!IsSceneLoaderActive());
}
// Needs no flight. The balances are brought up to date first, for the strip may have been away
// while they changed.
void SideDiamondCoinPanel::ForcedOpenSidePanel(bool) {
    if (!stripOut_) UpdateBothCoinsAndDiamondsPanel();
    openStrip(true);
}

// At the left edge, best in the upper corner: one below the other, or side by side where that covers less. It doesn't
// move while something flies there.
void SideDiamondCoinPanel::placeStrip() {
    if (IsSidePanelOpen && CoinAndDiamondMovectr > 0) return;
    Node& strip = *LeftStorageParent;
    const Rect screen = Screen::safeArea();
    const auto taken = keptClear(strip);
    auto atEdge = [&](Vec2 size) {
        const Vec2 margin{12, 14};
        // A band as wide as the strip along the left edge, or along the right one for languages
        // read from right to left. The upper end of the band is the place asked for first.
        Rect edge{screen.corner + margin, {size.x, screen.size.y - 2 * margin.y}};
        if (readsRightToLeft()) edge.corner.x = screen.end().x - margin.x - size.x;
        return freePlace({edge.end() - size, size}, edge, taken);
    };
    const Rect column = atEdge({132, 116}), row = atEdge({276, 56});
    // The area covered counts first, then the height of the upper edge. If both are equal, the
    // column stays.
    auto cost = [&](const Rect& place) { return std::pair(covered(place, taken), -place.end().y); };
    const bool inRow = cost(row) < cost(column);
    // The parent is moved, because the strip's own x belongs to the slide.
    strip.parent()->setWorldPosition((inRow ? row : column).middle());
    CoinsText->node().parent()->setPosition(inRow ? Vec2{-72, 0} : Vec2{0, 30});
    DiamondsText->node().parent()->setPosition(inRow ? Vec2{72, 0} : Vec2{0, -30});
}

void SideDiamondCoinPanel::openStrip(bool visible) {
    // Once out, the strip isn't placed or slid again.
    if (std::exchange(stripOut_, true)) return;
    placeStrip();
    LeftStorageParent->need<Floating>().setEnabled(true);
    CanvasEnable(visible);
    // A bounce that was broken off may have left the icons at another size.
    CoinBack->setScale(1);
    DiamondBack->setScale(1);
    slide(LeftStorageParent, 0, [this] {
        IsSidePanelOpen = true;
        // The loading screen may have come or gone during the slide.
        CanvasEnable(!IsSceneLoaderActive());
    });
}

void OwnBalance::onShow(Appearance& look) {
    auto& side = SideDiamondCoinPanel::instance;
    if (!side || !side->IsCanvasOn()) return;
    // Fades a balance shown elsewhere against the strip: at x = 0 it is gone, at -290 half
    // visible, from -580 on fully.
    look.alpha *= std::clamp(side->LeftStorageParent->position().x / stripForcedAway, 0.f, 1.f);
    look.touchable &= look.alpha > 0;
}

// Under the loading screen flights don't hold the strip open; otherwise it stays until the last
// has landed.
void SideDiamondCoinPanel::CloseSideStorage() {
    if (!stripOut_) return;
    if (IsSceneLoaderActive())
        CanvasEnable(false);
    else if (CoinAndDiamondMovectr > 0)
        return;
    bool needed = false;
    // Listeners get the flag by reference, and can set it to keep the strip out.
    isStripNeeded(needed);
    if (!needed) closeStrip(stripHidden);
}
// Asks neither the flights nor the listeners.
void SideDiamondCoinPanel::ForcedCloseSideStorage() {
    if (stripOut_) closeStrip(stripForcedAway);
}

void SideDiamondCoinPanel::closeStrip(float x) {
    stripOut_ = false;
    LeftStorageParent->need<Floating>().setEnabled(false);
    slide(LeftStorageParent, x, [this] {
        IsSidePanelOpen = false;
        // Comes after the flag is cleared, so the numbers are set at once instead of being counted
        // unseen.
        UpdateBothCoinsAndDiamondsPanel();
        hideIfIdle();
    });
}

// What is still to land isn't shown yet.
static void update(SideDiamondCoinPanel& panel, const Ref<Label>& label, const char* key, RewardType type) {
    // With 120 in the save and 50 of them still awaited, 70 is shown. It never falls below 0.
    const int now = std::max(0, SPrefs::GetInt(key) - RewardSpriteController::awaited(type));
    if (!panel.IsSidePanelOpen) return label->set(std::to_string(now));
    panel.NumericAnimation(label, now, panel.CoinAndDiamondMovectr > 0 ? .2f : .1f);  // while the rest lands
    panel.UpdateCoinDiamondBalance();
}
void SideDiamondCoinPanel::UpdateSideCoinsPanel() {
    update(*this, CoinsText, DBKeys::GameTotalCoins, RewardType::Coin);
}
void SideDiamondCoinPanel::UpdateSideDiamondsPanel() {
    update(*this, DiamondsText, DBKeys::GameTotalDiamonds, RewardType::Diamond);
}
void SideDiamondCoinPanel::UpdateBothCoinsAndDiamondsPanel() {
    UpdateSideCoinsPanel();
    UpdateSideDiamondsPanel();
}

void SideDiamondCoinPanel::NumericAnimation(const Ref<Label>& label, int finalValue, float seconds) {
    // Counts on from what the label shows now, even in the middle of an earlier count; a text that
    // is no number counts as 0.
    int shown = std::atoi(label->text().c_str());
    // Must come before the comparison: an old count would otherwise run on past a number that
    // happens to be right.
    tween::stopAll(label.get());
    if (shown == finalValue) return;
    tween::count(shown, finalValue, seconds, [label](int now) { label->set(std::to_string(now)); })
        .id(label.get())
        .with(label->node())
        .real();
    if ((IsSidePanelOpen || IsSideBoosterPanelOpen) && Scenes::current() != "Gameplay")
        playEffect(&SoundManager::DOUBLE_COIN_ADD_SINGLE);
}

// ------------------------------------------------------------------ Boosters

void SideDiamondCoinPanel::OpenSideBoosterStoragePanel() {
    // Done even if the storage is out already, since the canvas may have been hidden meanwhile.
    CanvasEnable(true);
    if (std::exchange(storageOut_, true)) return;
    BoosterStorage->setScale(1);
    slide(BoosterStorage, 0, [this] { IsSideBoosterPanelOpen = true; });
}

void SideDiamondCoinPanel::CloseSideBoosterStoragePanel() {
    if (!storageOut_ || BoosterMoveCtr >= 1) return;
    storageOut_ = false;
    // The panel still counts as open here, so the numbers run to their final values while it
    // slides away.
    UpdateBoosterValues();
    slide(BoosterStorage, storageHidden, [this] {
        IsSideBoosterPanelOpen = false;
        UpdateCoinDiamondBalance();
        UpdateBothCoinsAndDiamondsPanel();
        GameDelegates::onBoostersLanded();
        hideIfIdle();
    });
}

int SideDiamondCoinPanel::GetBoosterPlayerPrefsValue(RewardType type) { return MyDB::GetRewardData(type); }

void SideDiamondCoinPanel::UpdateBoosterValues() {
    for (auto& [type, picture, amount, effect] : boostersAr) {
        // The same rule as for coins: what is on its way isn't shown yet.
        const int now = std::max(0, GetBoosterPlayerPrefsValue(type) - RewardSpriteController::awaited(type));
        IsSideBoosterPanelOpen ? NumericAnimation(amount, now) : amount->set(std::to_string(now));
    }
}

// ------------------------------------------------------------------ Lives

void SideDiamondCoinPanel::OpenHeartTab() {
    // Opens only for a heart in flight, which must have counted itself before.
    if (HeartMoveCtr < 1 || std::exchange(heartTabOut_, true)) return;
    UpdateHeartText();
    CanvasEnable(true);
    tween::stopAll(*HeartTab);
    tween::moveY(*HeartTab, heartTabShown, .15f).real().done([this] { IsHeartTabOpen = true; });
}

void SideDiamondCoinPanel::CloseHeartTab() {
    if (!heartTabOut_ || HeartMoveCtr > 0) return;
    heartTabOut_ = false;
    tween::stopAll(*HeartTab);
    tween::moveY(*HeartTab, heartTabHidden, .15f).real().done([this] {
        IsHeartTabOpen = false;
        HeartParticleSystem->node().setActive(false);
        // The timer outlives the tab's showing, so the listener is taken off; the empty
        // heartTimer_ lets the next opening add it again.
        if (heartTimer_) heartTimer_->onTimerTextChange.remove(heartTexts_);
        heartTimer_ = nullptr;
        hideIfIdle();
    });
}

void SideDiamondCoinPanel::UpdateHeartText() {
    // Endless lives need both the saved key and a timer. Without either, the ordinary lives are
    // shown.
    if (auto* endless = SPrefs::HasKey(DBKeys::UnlimitedPlayTime) ? Questions::endlessLives() : nullptr) {
        // Runs at each landing too, but listens only once while the tab is open.
        if (!heartTimer_) {
            heartTimer_ = endless;
            heartTexts_ = heartTimer_->onTimerTextChange.add([this](auto& time) { TimnerText->set(time); });
        }
        TimnerText->set(endless->displayTimeString);
        return HeartImg->set("art/ui/icons/heart_endless");
    }
    HeartImg->set("art/ui/icons/heart");
    // Lives can be above the most that is stored, and that reads as full as well.
    int lives = SPrefs::GetInt(DBKeys::LifeStorage), most = StaticGameVariables::currentMaxHeartStorage();
    TimnerText->set(lives >= most ? words("Full") : outOfText(lives, most));
}

// ------------------------------------------------------------------ Through all scenes

void SidePanelManager::onWake() {
    // A second panel, woken with another scene, removes itself; the first is kept through all of
    // them.
    if (instance != this) return node().destroy();
    Scenes::keep(node());
    listening_.add(Scenes::loaded(), [](const std::string&) {
        SideDiamondCoinPanel& panel = *SideDiamondCoinPanel::instance;
        // Each of the three decides for itself whether a flight still holds its part open.
        panel.CloseSideStorage();
        panel.CloseSideBoosterStoragePanel();
        panel.CloseHeartTab();
    });
}
