// The panel after a lost level. From here the player goes back to the map, to the level's start panel for another try,
// or to the kitchen's upgrades.
#pragma once
#include "core/engine.h"
#include "platform/draw/draw.h"

class PopOpenCloseAnim;
namespace engine {
class Label;
}

class LevelFailedScript : public First<LevelFailedScript> {
  public:
    Ref<PopOpenCloseAnim> popOpenCloseAnim;
    struct Rule {  // the level's special one
        Ref<Node> card;
        Ref<Picture> icon;
        Ref<Label> text;
    };
    Ref<Label> levelTxt, LevelTargetText;
    Ref<Picture> LevelTargetImage;
    Ref<Node> missed;         // the goal, shown when that is why the level was lost
    Rule WithConstaint;       // beside it, on a level that has a rule
    Rule brokenRule;          // in the goal's place, when that ended the level
    Ref<Node> upgradeButton;  // shown while there is something to improve
    Ref<Node> soClose;        // a comfort, where hardly anything was missing

    void LevelFailed();
    void QuitGamePlay();
    void QutiToUpgrade();
    void tryAgain();

    void onStart() override;

  private:
    void showAims();
};

// For the makers: how much of the target is missing in a level that is left without a win.
void recordPendingTarget();

void buildLevelFailed(Node& node);
