// What stands between the loading screen and the first customer: a card with the level's target and limits, once in
// each of the first restaurants a welcome, and then the level is handed over to the player.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

class FoodHintCanvasScript : public Component {
  public:
    static inline Ref<FoodHintCanvasScript> instance;  // none once the panel has gone
    static inline bool isGameStarted = false;          // the player may play: true until the next level's panel comes

    Ref<Node> TapDetectObject;  // catches the tap on the welcome
    Ref<Animator> TargetHint;   // of the card: "TargetHint" in, "TargetHintOut" out
    Ref<Node> TargetInfoHolder;
    struct Line {
        Ref<Node> line;
        Ref<Label> text;
        Ref<Picture> image;
    };
    Line mainTarget, mainConstraint, specialConstraint;
    Ref<Node> WelcomeScreen;
    Ref<Label> WelcomeText;
    Ref<Animator> WelcomeScreenAnim;
    Ref<Node> BlockInputObject;
    int TruckIndex = 1;

    void StartAnimation();  // the loading screen has gone
    void StartGame();       // the tap on the welcome
    static bool IsInputBlockerON() {
        return instance && instance->BlockInputObject && instance->BlockInputObject->active();
    }

    void onWake() override;
    void onStart() override;

  private:
    Routine waitForLoadingScreen();
    Routine showWelcome(std::string text);
    Routine rememberWelcome(std::string key);
    Routine showTarget();
    Routine leaveAfter(float seconds);
    void fillCard();
};
