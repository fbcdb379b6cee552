// The panel after a lost level. There is no other try from here: the player goes back to the map, or straight to the
// kitchen's upgrades.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw.h"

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
    Ref<Node> WithConstaint, WithoutConstaint;

    void LevelFailed();
    void QuitGamePlay();
    void QutiToUpgrade();
    void UpdateHeaderText(const std::string& text);

    void onWake() override;
    void onStart() override;
};
