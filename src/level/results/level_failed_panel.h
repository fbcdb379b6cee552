// The panel after a lost level. From here the player goes back to the map, to the level's start panel for another try,
// or to the kitchen's upgrades.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}

class LevelFailedScript : public Component {
  public:
    static inline Ref<LevelFailedScript> instance;
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    Ref<Label> levelTxt, LevelTargetText, LevelConstraintText;
    Ref<Picture> LevelTargetImage, LevelConstraintImage;
    Ref<Node> Missing;        // how much of the target; gone when only the rule was broken
    Ref<Node> WithConstaint;  // the special rule's card; none is shown on a level without one
    Ref<Node> upgradeButton;  // shown while there is something to improve
    Ref<Node> brokenRule;     // a cross over the rule that ended the level
    Ref<Node> soClose;        // a comfort, where hardly anything was missing

    void LevelFailed();
    void QuitGamePlay();
    void QutiToUpgrade();
    void tryAgain();

    void onWake() override {
        if (!instance) instance = this;
    }
    void onStart() override;

  private:
    void showAims();
};

// For the makers: how much of the target is missing in a level that is left without a win.
void recordPendingTarget();

void buildLevelFailed(Node& node);
