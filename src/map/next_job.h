// Finds what the player should play next, and leads there: a key that was left behind, a star that is missing, wherever
// it is, or an extra shift. Also tells the player when a restaurant has nothing left to do.
#pragma once
#include <optional>
#include <string>

#include "core/engine.h"

class MyTruckButton;
class PopOpenCloseAnim;
namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

class FindLatestLevel : public First<FindLatestLevel> {
  public:
    static inline int levelToTryAgain = 0;  // a lost one: its start panel opens on the next map; 0: none
    struct Target {
        int Item1 = 0, Item2 = 0;  // restaurant and level; 0, 0 for none
        bool Item3 = false;        // an extra shift
        bool operator==(const Target&) const = default;
    };
    Target TargetData;
    Ref<PopOpenCloseAnim> PopAnimInstance, PopAnimInstance2;  // nothing left here; nothing but the extra shift
    Ref<Label> InfokeyTxt, whyText;
    Ref<Picture> wantedIcon;  // keys, or stars when all keys are won
    Ref<Button> findButton;
    Ref<MyTruckButton> TruckButton;  // the restaurant that opens next

    void Init();
    // The last extra-shift level of a restaurant of which all is done; level 0 when it has none.
    static std::optional<Target> FindExtraShift(int restaurant);
    Target FindExtraJob();
    void GoToLatestExtraJobAvailable(bool openLevelPopup);
    void GoOnWithJourney();         // whichever restaurant is shown
    void GoOnFrom(int restaurant);  // an earlier one has its own stars first
    void AutoOpenLevelPanel(int level);

    void LevelButtonClick();
    void OpenNoJobPanel();
    void OpenExtraShiftNoJobPanel();
    void CloseNoJobPanel();
    void CloseExtraShiftNoJobPanel();
    void FindExtraJobsClick();

    void onStart() override;

  private:
    Routine initWhenReady();
    Target nextOnJourney();
};
