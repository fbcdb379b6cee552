// The player's balances at the screen's edge while something comes in or is paid: a strip with coins and diamonds, the
// store of boosters, and a tab with the lives. What is gained flies there, and the numbers count up. The panel only
// shows what is saved: who gives or takes writes the balance first. It lies over all scenes and follows real time.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class EventButtonTimer;
enum class RewardType : int;
struct RewardDataType;
namespace engine {
class Label;
}

enum class CoinDiamondMoveEnum { CoinMoveEffect, DiamondMoveEffect, InfiniteHeartType };

// One kind of booster in the store.
struct BoosterClass {
    RewardType rewardType{};
    Ref<Picture> RewardImg;
    Ref<Label> AmountText;
    Ref<Particles> particleEffect;
};

class SideDiamondCoinPanel : public First<SideDiamondCoinPanel> {
  public:
    Ref<Group> SideUICanvasGrp;  // what can be seen of all this
    Ref<Node> flying;            // what is in the air; it shows even while the rest doesn't

    // --- Coins and diamonds
    Ref<Node> LeftStorageParent;
    Ref<Label> CoinsText, DiamondsText;
    Ref<Node> CoinsAddPos, DiamodsAddPos;  // where they land
    Ref<Node> CoinBack, DiamondBack;       // bounce then
    Ref<Particles> CoinsParticle, DiamodsParticle;
    bool IsSidePanelOpen = false;   // fully in view
    int CoinAndDiamondMovectr = 0;  // on their way
    Signal<> UpdateCoinDiamondBalance;

    void CanvasEnable(bool shown);
    bool IsCanvasOn() const { return SideUICanvasGrp->alpha == 1; }
    void OpenSideStorage(bool wantToOnPlusBtn = false);      // if something is on its way
    void ForcedOpenSidePanel(bool wantToOnPlusBtn = false);  // with what is saved now
    void openStrip(bool visible);                            // with what it showed last, for gains that are to land
    void placeStrip();                                       // where it covers least
    void CloseSideStorage();                                 // unless something still needs it
    void ForcedCloseSideStorage();
    void UpdateSideCoinsPanel();
    void UpdateSideDiamondsPanel();
    void UpdateBothCoinsAndDiamondsPanel();
    void NumericAnimation(const Ref<Label>& label, int finalValue, float seconds = .1f);  // counts up to it

    // Flies coins, diamonds or a heart between two places on the screen. The balance is already saved, or gets so in
    // `CompletedAction`, which is called in any case, unless the scene has gone by then.
    void CoinDiamondMove(std::optional<Vec2> StartPos, Vec2 TargetPos, CoinDiamondMoveEnum kind,
                         std::function<void()> CompletedAction = {}, bool wantToOpenSidePanel = true);

    // A reward of any kind, to where it belongs. Its picture is so high.
    static constexpr float flyingHeight = 80;
    void fly(const RewardDataType& reward, Vec2 from, std::function<void()> over = {});

    // --- Boosters
    Ref<Node> BoosterStorage;
    std::vector<BoosterClass> boostersAr;
    bool IsSideBoosterPanelOpen = false, isMoving = false;
    int BoosterMoveCtr = 0;

    void OpenSideBoosterStoragePanel();
    void CloseSideBoosterStoragePanel();
    void UpdateBoosterValues();
    static int GetBoosterPlayerPrefsValue(RewardType type);
    // `DoNotSetPlayerPrefs`: the amount isn't in the save yet, the count goes beyond it.
    void BoosterMove(RewardType type, int RewardAmount, Vec2 StartPos, bool DoNotSetPlayerPrefs);
    void BoosterMove(RewardType type, int RewardAmount, Vec2 StartPos, std::function<void()> CompletedAction,
                     bool DoNotSetPlayerPrefs);
    void AddBoosterValuesWithAnimation(RewardType type, int AddAmount, bool hasNotSetPlayerPrfs);
    Vec2 GetBosterContainerPosition(RewardType type) const;

    // --- Lives
    Ref<Node> HeartTab;
    Ref<Picture> HeartImg;
    Ref<Label> TimnerText;
    Ref<Particles> HeartParticleSystem;
    bool IsHeartTabOpen = false, isHeartMoving = false;
    int HeartMoveCtr = 0;

    void OpenHeartTab();
    void CloseHeartTab();
    void UpdateHeartText();

    // Screens that keep the strip open while they are shown say so here, each in its own file.
    static inline Signal<bool&> isStripNeeded;
    static bool IsSceneLoaderActive();

    void onStart() override;

  private:
    void closeStrip(float x);
    void slide(const Ref<Node>& part, float x, std::function<void()> arrived);
    void hideIfIdle();
    Routine flyMoney(CoinDiamondMoveEnum kind, std::optional<Vec2> from, Vec2 to, std::function<void()> done,
                     bool opensStrip);
    Routine flyHeart(Ref<Node> icon, std::function<void()> done);
    Routine flyBooster(Ref<Node> icon, RewardType type, int amount, bool notSavedYet, std::function<void()> done);
    Ref<Node> addFlying(RewardType type, std::string amount, Vec2 at);

    bool stripOut_ = false, storageOut_ = false, heartTabOut_ = false;  // what was asked for last
    Ref<EventButtonTimer> heartTimer_;  // whose text the heart tab shows; it goes with its scene
    Listening heartTexts_ = 0;
};

// On a screen's own counter of coins, diamonds or lives: the strip comes in its place.
class OwnBalance : public Component {
  public:
    void onShow(Appearance& look) override;
};

// Keeps the panel through all scenes, and closes it when a new one begins.
class SidePanelManager : public First<SidePanelManager> {
  public:
    void onWake() override;

  private:
    Subscriptions listening_;
};
