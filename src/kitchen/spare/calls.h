// What could be asked of a kitchen's things, of its aids and lessons, and told them. Nobody does.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "kitchen/aids/booster_icons.h"
#include "kitchen/aids/figure_animation.h"
#include "kitchen/aids/help_offer.h"
#include "kitchen/aids/hint_hand.h"
#include "kitchen/kitchen_items.h"
#include "kitchen/lessons/steps.h"
#include "kitchen/lessons/tutorial.h"
#include "kitchen/serving_flight.h"
#include "kitchen/stations/cook_timer.h"
#include "kitchen/stations/manual_station.h"
#include "kitchen/stations/station.h"
#include "shell/popups/menu_hints.h"

// --- Things
void SetTags(TagsController& known, std::string codes);  // between spaces, hyphens and line ends
inline Node* GetGameObjectAt(const Food_Container_For_Hint& kitchen, int index) {
    return kitchen.ObjectPositions.at(size_t(index)).get();
}
inline bool IsItemMoving(const MoveToDestinationItem& dish) { return dish.Move; }
inline bool IsJuice(const CookTimerScript& timer) { return timer.IsAutoMachineItem; }
inline void StartBurnAnimation(CookTimerScript& timer) { timer.isBurnAnimStarted = true; }
inline bool CheckFryreAnimationState(const kitchen::StoveStation& station, std::string_view state) {
    return kitchen::firstIn(station.Fryers, state);
}

// The second of two toppings, also on a plate that has yet to take the first.
bool AddOptionalToppings(NonAutoItemScript& station, std::string_view topping, std::string_view only,
                         std::string_view second, std::string_view final, Node* tapped);

// --- Aids
inline Node& MainParent(const BoosterModule& icon) { return icon.node(); }
void ResetOff(CongratsWatchAdPlayPanel& help);
bool CheckFirstTimeHintPanel();
// Shows the tap on which a step of a recipe depends.
void ShowGameplayTapConditionHintFor(GameplayHintIndicator& hand, const std::string& item, RecepieStepType type);
void LockPointerUpForTime(GameplayHintIndicator& hand, float seconds);

// A figure that goes on moving, or shows its hand.
class RestlessFigure : public MaskAnimationHandle {
  public:
    bool isTapToContinue = false;   // it never shows its hand, which is its second child
    Routine ChangeAnimContinues();  // once more, a little later
    Routine PlayRandomContinues();  // every second
    void SetOnHandAnimation();
    void SetOffHandAnimation();
};

// --- Lessons
inline bool IsTutorialRunning() { return TutorialManager::tutorialRunning; }
void RemoveKey(const Tutorial& lesson);  // it may be played again
inline void RemoveOnSkipBtnListner(Tutorial& lesson) { lesson._OnSkipBtnClick.clear(); }
void CheckForTutorial(Tutorial& lesson, bool wanted);  // of the achievements, once there are any
void testHint(SequentialHintController& hints);        // the same, unless a lesson waits
inline void SetEvent(NonCumpulsoryClickWithEvent& hint, std::function<void()> action) {
    hint.event.add(std::move(action));
}
