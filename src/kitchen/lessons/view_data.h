// What a step of a lesson wants to be seen: which parts of the overlay, where, and with what words. Lengths are design
// units.
#pragma once
#include <string>

#include "core/engine.h"

struct TutorialViewData {
    bool blockBG = true;  // nothing below takes touches, but for a thing of the kitchen in the circle
    bool showBlackBG = true, blockBlackBG = true;
    bool getTapFromScreen = false;

    bool showMsg = true;
    std::string msgTerm;  // a text key
    Ref<Node> transformMsgTarget;
    Vec2 msgOffset;                    // it moves aside where it would cover what the step asks for
    Vec2 transformMsgScale{560, 108};  // its size
    bool hasScale = false;
    Vec2 scaleValue{1, 1};
    bool showTapToContinue = false, isShowChef = true;
    bool isChefSorry = false;  // else she is glad

    bool showCircle = true, showCircleRing = true;  // as large as their target, times the scale
    Ref<Node> transformCircleTarget;
    Vec2 circleOffset, circleScale{1, 1};
    bool showSecondaryCircle = false;
    Ref<Node> transformSecondaryCircleTarget;
    Vec2 secondaryCircleScale{1, 1};

    Ref<Node> leadsTo;  // what the tap is for, as the stove for dough: it stays in sight, too

    bool showHand = true, flipHand = false;
    Ref<Node> transformHandTarget;
    Vec2 handOffset, handScale{1, 1};
    float handRotation = 0;
    bool dustbinTutorial = false;  // the hand taps quickly several times

    bool wantToShowSkipBtn = true;
    bool flipPoss = false;  // that button stands in the left corner

    void pointAt(Node& thing) { transformCircleTarget = transformHandTarget = thing; }
};
