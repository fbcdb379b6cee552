// The offer of one more try when a level is about to be lost: out of time, out of customers, or a rule broken. It is
// paid with diamonds, a stored chance or an advertisement, and the store sells chances in bundles; who declines has
// lost the level.
#pragma once
#include <array>
#include <string>

#include "core/engine.h"
#include "level/panels/extra_chance_bundle.h"
#include "platform/draw/draw.h"
#include "shop/ads_provider.h"

struct Bought;
class ExtraChanceEventWarn;
class PopOpenCloseAnim;
namespace engine {
class Label;
}  // namespace engine

class ExtraChanceScript : public First<ExtraChanceScript>, public IAdRewardProvider {
  public:
    enum class ExtraChanceType { Time, Customer, Constraint };
    static constexpr int price = 50;  // diamonds
    ExtraChanceType currentTypeSelected{};
    bool isBigPanel = false;           // offers diamonds, as there is no stored chance
    std::array<bool, 3> adsWatched{};  // by type, in this level
    int openCount = 0;                 // in this level

    struct More {
        int seconds, customers;
    };
    More paid{}, filmed{};  // by each way: never fewer customers than could bring what is missing

    struct Panel {
        Ref<PopOpenCloseAnim> popup;
        Ref<Node> inside;
        Ref<Label> useText, watchAdText, stock, brokenRule;
        Ref<Picture> chanceIcon, adIcon, ruleSign;
        Ref<Node> targetBar;  // or the rule that was broken
        Ref<Node> watchAdField;
        Ref<ExtraChanceEventWarn> eventWarn;
    };
    Panel extraChanceBigPanel, extraChanceSmallPanel;
    Ref<ExtraChanceBundleDataHandler> extraChanceBundleDataHandler;  // on the big one
    ExtraChanceBundleData currentSelectedBundleData;
    Ref<Group> boosters;  // for the hand: they give way to the player's diamonds

    void OpenExtraChancePanel(ExtraChanceType type);
    bool isOpen() const;
    void PurchaseByDiamonds();
    void UseExtraChance();
    void WatchAd();
    void BuyBundleSucessNew(const Bought& bought);
    void CloseButtonClicked();
    static const char* GetChanceKey(ExtraChanceType type);

    void WatchAds() override;
    void GiveAdWatchReward() override;

  private:
    const Panel& shown() const { return isBigPanel ? extraChanceBigPanel : extraChanceSmallPanel; }
    std::string question(More more) const;
    void ContinueToGamePlay(More more);
    void goOn(More more);
    void ClosePanel();
};

void buildExtraChance(Node& node);
