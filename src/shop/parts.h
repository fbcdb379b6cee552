// What the shop's panels and offers are made of. Their look is made anew at each opening, so a closed one costs nothing
// and an open one is in the player's language.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "platform/json_fwd.h"
#include "shell/popups/panel_turn.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}

// Opens at once, over whatever is there. If it came as the queue's turn, it gives that back on every way out.
class ShopPopup : public Component, public IBasePanelOpenConditionInterface {
  public:
    PanelCloseCall panelCloseCall;
    bool IsOpen() const { return open_; }
    virtual void ClosePopup() { close(); }  // the cross and the back key
    void InitialPanelOpenCall(std::function<void()> closeCallback) override;

  protected:
    virtual void openByItself() {}  // where that opens nothing, the turn goes back
    Node& open(const std::string& title, const std::string& colour, Vec2 size);  // returns the inside, to be filled
    void close();

  private:
    Ref<PopOpenCloseAnim> popup_;
    bool open_ = false;
};

// A section of a file under assets/store; what is missing or damaged is a line in the log, and `take` doesn't finish.
void readShopData(const char* file, const char* section, const std::function<void(const Json&)>& take);

// Shows what has been banked already in the popup of all rewards.
void showBanked(const std::vector<RewardDataType>& goods, RewardBoxType box, const std::string& header,
                const std::string& granted, std::function<void()> collected = {});

Node& addShowpiece(Node& parent, const std::string& picture, Vec2 at, float size);  // floats before turning light

struct MapButton {
    Ref<Node> node;
    Ref<Label> caption;
};
// In the map's row of offers.
MapButton addMapButton(std::string name, const std::string& picture, std::string caption, std::function<void()> tapped);
