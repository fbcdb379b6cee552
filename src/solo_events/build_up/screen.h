// What lies around the garden: the moons, the bar with its four gifts, and the buttons to play and to leave. It also
// leads through the building of a piece, from the moon that pays for it to the hat that fills the bar.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "platform/draw/draw.h"
#include "solo_events/build_up/build_up.h"
#include "solo_events/build_up/progress.h"

class BuildEventAreaModel;
class TabTBLRHideShowAnimation;
namespace engine {
class Label;
}

class BuildupEventUI : public Single<BuildupEventUI> {
  public:
    Ref<Node> moonIcon, hatIcon, playButton, completeSign;
    Ref<Label> moonText, levelButtonText, scoreText;
    Ref<Picture> sideProgress;
    std::array<Ref<Picture>, BuildupGifts::last> giftImages;
    std::vector<Ref<TabTBLRHideShowAnimation>> tabTBLRs;

    static void build(Node& node);

    bool isBusy() const;  // with a popup or an animation
    void ShowUIObjects(bool shown);
    void OnPlayButtonClicked();
    void ShowRewardInfo(int gift);
    void TestButtonClicked();

    void MoonCollectEffect(std::function<void()> then);
    // Pays and saves at once. The moon flies to `price`, and `paid` is called when it has arrived.
    void AreaUpgraded(BuildEventAreaModel& piece, Node& price, std::function<void()> paid);
    void CheckForAvailableGifts();

    void onWake() override;
    void onStart() override;

  private:
    void followOtherDevices();
    void showMoonsAndLevel();
    void UpdateAreaProgress(int moonsSpent);
    void showGifts(int collected);
    void celebrate();
    Routine MoveAnimation(const char* icon, Vec2 from, Ref<Node> to, float firstWait);
    Routine collectMoon(std::function<void()> then);
    Routine buildPiece(Ref<BuildEventAreaModel> piece, Ref<Node> price, std::function<void()> paid);
    Routine collectHat(Ref<Node> thumb);

    std::function<void()> AreaUpgradeAction;  // waits for the tabs to come back
    CameraHold forLevelPanel_;
    Subscriptions listening_;
};
