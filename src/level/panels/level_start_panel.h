// What stands between the loading screen and the first customer: a card with the level's target and limits, once in
// each of the first restaurants a welcome, and then the level is handed over to the player. Game time stands still
// meanwhile.
#pragma once
#include <string>

#include "core/engine.h"
#include "platform/draw/draw.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

class FoodHintCanvasScript : public First<FoodHintCanvasScript> {
  public:
    static inline bool isGameStarted = false;  // the player may play: until the next level's panel comes
    static void MarkWelcomed(int restaurant);

    Ref<Label> levelTxt;
    Ref<Node> TargetInfoHolder;  // the card
    Ref<Animator> TargetHint;    // moves it: "TargetHint" in, "TargetHintOut" out
    struct Line {
        Ref<Node> line;
        Ref<Label> text;
        Ref<Picture> image;
    };
    Line mainTarget, mainConstraint, specialConstraint;

    Ref<Node> WelcomeScreen;
    Ref<Label> WelcomeText;
    Ref<Animator> WelcomeScreenAnim;
    Ref<Node> TapDetectObject;   // catches the tap on the welcome
    Ref<Node> BlockInputObject;  // darkens the kitchen and keeps the finger off it
    int TruckIndex = 1;          // the restaurant

    void StartAnimation();  // the loading screen has gone
    void StartGame();       // the tap on the welcome
    void SetOnTapDetectObject() { TapDetectObject->setActive(true); }
    void SetOffTapDetect() { TapDetectObject->setActive(false); }
    void SetOffWelcomeScreen();
    static bool IsInputBlockerON() {
        return instance && instance->BlockInputObject && instance->BlockInputObject->active();
    }

    void onWake() override;
    void onStart() override;

  private:
    Routine waitForLoadingScreen();
    void showWelcome();
    Routine waitForTap();
    void showTarget(float seconds);
    Routine leaveAfter(float seconds);
    void fillCard();
};

// What the panel looks like, on a screen of its own.
void buildLevelStartPanel(Node& scene);
