// What a pass costs and gives. It stands in for the pass's panel while it is open, and leads back there.
#pragma once
#include "events/season_pass/pass_controller.h"

class PopOpenCloseAnim;
struct Bought;

class SeasonPassPurchaseUIPanel : public Component {
  public:
    Ref<SeasonPassController> seasonPassController;
    Ref<PopOpenCloseAnim> popup;

    static void open(SeasonPassController& pass);
    void OnSeasonPassPurchasePanelCloseButtonClick();
    void OnSeasonPassPurchaseSuccessfull(const Bought& bought);

    void onWake() override;
    void onDestroy() override;

  private:
    static void build(Node& node, SeasonPassController& pass);
    void close();
    Listening changes_ = 0;
    bool closed_ = false;
};
