// The shop's list of what money buys: special offers, then diamonds, then behind "More offers" the largest packages and
// the way to be rid of advertisements. Its cards are there while the shop is open.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

struct Bought;
namespace engine {
class Scroll;
}

// One card, as assets/store/shop.json has it.
struct PackageBundleModifier {
    std::string product, title, picture, badge, badgeColour;
};

class PackagePanelHandler : public Component {
  public:
    Ref<Node> panel;
    Ref<Scroll> MyPackageScroller;

    void fill(Node& page);
    void ScrollToSpecialOffer(bool offers, float seconds);  // else to the packages
    void SnapTo(float x, float seconds);
    bool isSnapping() const { return snapping_.running(); }
    void MoreOffersButtonClick();
    void UpdateNoAdsButton();

  private:
    static std::vector<PackageBundleModifier> cardsOf(const char* section);
    static void showPurchase(const Bought& bought, Vec2 from);
    static Node& addCard(Node& row, const PackageBundleModifier& card);

    Ref<Node> firstPackage_, MoreOfferButton, NoAdsPanel;
    std::vector<Ref<Node>> afterMoreBtnSequence;
    Tween snapping_;
};
